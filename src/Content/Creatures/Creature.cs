using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Creatures;

/// <summary>
/// A small creature, as one class: half a length high, its face towards z. All have the same bones, so that they share their movements;
/// where a bone sits, and whether anything hangs on it, is the creature's own.
/// </summary>
/// <param name="home">A habitat of the server's; "coast/beach" for one part of town only, "coast/beach/pier" for one spot there.</param>
/// <param name="grade">How rare it is: D, C, B, A, S or SS.</param>
/// <param name="colour">By which it can be looked for: yellow, green or pink.</param>
public abstract class Creature(int number, string id, string english, string chinese, string home, string grade, string colour)
{
    protected const int Ink = 0x3B2A3A, Blush = 0xF7A8A0;

    /// <summary>Each with the bone above it.</summary>
    static readonly (string Name, string Above)[] skeleton =
    [
        ("tdbody_point", ""), ("body", "tdbody_point"), ("foot_l", "tdbody_point"), ("foot_r", "tdbody_point"),
        ("arm_l", "body"), ("arm_r", "body"), ("ear_l", "body"), ("ear_r", "body"), ("top", "body"), ("tail", "body"),
        ("eyes", "body"), ("happy", "body"), ("asleep", "body"), ("mouth", "body"), ("gape", "body"),
    ];

    /// <summary>Parts of the face that show only when a movement asks for them.</summary>
    static readonly string[] hidden = ["happy", "asleep", "gape"];

    readonly List<(Solid Part, int Bone)> parts = [];
    readonly Dictionary<string, Vector3> pivots = [];

    public string Id => id;
    public string English => english;
    public string Chinese => chinese;
    public string Home => home;
    public string Grade => grade;
    public string ColourName => colour;

    /// <summary>The model's name; features that take any creature count them.</summary>
    public string File => $"Bean_{number:00}";

    /// <summary>What it says when it is touched, as notes.</summary>
    public abstract string Voice { get; }

    protected abstract void Make();

    protected Solid Add(string bone, Field field, int colour, Vector3 centre, Vector3 half, int budget, float shine = .1f, float cell = .011f)
    {
        var part = new Solid(field, colour, centre - half, centre + half) { Cell = cell, Shine = shine, Budget = [budget, budget / 2, budget / 4] };
        parts.Add((part, Array.FindIndex(skeleton, b => b.Name == bone)));
        return part;
    }

    /// <summary>Where a bone turns.</summary>
    protected void Pivot(string bone, Vector3 place) => pivots[bone] = place;

    /// <summary>The same on both sides; the field is described for x above zero.</summary>
    protected void Pair(string bones, Field field, int colour, Vector3 pivot, Vector3 centre, Vector3 half, int budget, Func<Solid, Solid> paint = null)
    {
        foreach (int side in new[] { 1, -1 })
        {
            var flip = new Vector3(side, 1, 1);
            string bone = bones + (side > 0 ? "_l" : "_r");
            Pivot(bone, pivot * flip);
            var part = Add(bone, p => field(p * flip), colour, centre * flip, half, budget);
            paint?.Invoke(part);
        }
    }

    protected void Feet(int colour, float apart = .085f, float forward = .03f, float size = .055f) =>
        Pair("foot", Fields.Ellipsoid(new(apart, size * .62f, forward), new(size, size * .68f, size * 1.25f)), colour, new(apart, size, 0),
            new(apart, size * .62f, forward), new(size * 1.5f), 110);

    protected void Arms(int colour, float out_, float high, float size = .04f) =>
        Pair("arm", Fields.Capsule(new(out_ - .03f, high, .03f), new(out_ + .035f, high - .05f, .05f), size, size * .85f), colour, new(out_ - .02f, high, .02f),
            new(out_, high - .02f, .04f), new(size * 2.6f), 90);

    /// <summary>Big eyes, low and far apart, on the front of a body; between them a small mouth, beside them two warm cheeks.</summary>
    protected void Face(Solid skin, float high, float apart, float size, int blush = Blush, int ink = Ink, float mouth = 1, int lips = Ink)
    {
        var field = skin.Field;
        float low = high - size * .95f;
        foreach (string bone in new[] { "eyes", "happy", "asleep" })
            Pivot(bone, field.Front(0, high));
        foreach (string bone in new[] { "mouth", "gape" })
            Pivot(bone, field.Front(0, low));
        foreach (int side in new[] { 1, -1 })
        {
            var at = field.Front(side * apart, high);
            var turn = Towards(field.Normal(at));
            var eye = Fields.At(Fields.Ellipsoid(default, new(size * .8f, size, size * .42f)), at, turn);
            Add("eyes", eye, ink, at, new(size * 1.25f), 170, .75f, size * .13f)
                .Paint(Colour.Mix(ink, 0xA8788E, .55f), Spot(-.02f, -.62f, .56f), .75f)
                .Paint(0xFFFFFF, Fields.Union(Spot(-.26f, .4f, .33f), Spot(.3f, -.34f, .15f)), .75f);
            var corners = new Vector2[] { new(-.85f, -.3f), new(-.45f, .22f), new(0, .42f), new(.45f, .22f), new(.85f, -.3f) };
            Line("happy", 1);
            Line("asleep", -1);
            skin.Paint(blush, Fields.At(Fields.Ellipsoid(default, new(size * .72f, size * .42f, size)), field.Front(side * (apart + size * 1.15f), low), turn), .02f);

            // In parts of the eye, which is looked at from the front.
            Field Spot(float x, float y, float wide) => Fields.Sphere(at + Vector3.Transform(new Vector3(x, y, .42f) * size, turn), wide * size);

            void Line(string bone, int up) => Add(bone, Curve(corners.Select(c => new Vector2(side * apart + c.X * size * .9f, high + (c.Y * up - .1f) * size))), ink,
                at, new(size * 1.4f), 60, .4f, size * .13f);
        }
        float wide = size * .5f * mouth;
        var middle = field.Front(0, low);
        Add("mouth", Curve(new Vector2[] { new(-1, .35f), new(-.55f, -.25f), new(0, .12f), new(.55f, -.25f), new(1, .35f) }
            .Select(c => new Vector2(c.X * wide, low + c.Y * wide))), lips, middle, new(wide * 2), 70, .3f, size * .11f);
        Add("gape", Fields.At(Fields.Ellipsoid(default, new(wide * .95f, wide * 1.15f, wide * .5f)), middle, Towards(field.Normal(middle))), 0x7A3040, middle, new(wide * 1.8f), 80, .3f, size * .12f)
            .Paint(0xF48A8A, Fields.Sphere(middle + new Vector3(0, -wide * .95f, wide * .3f), wide * .8f), .4f);

        // A line that lies on the body.
        Field Curve(IEnumerable<Vector2> points) => Fields.Limb([.. points.Select(p => new Vector4(field.Front(p.X, p.Y), size * .13f))]);
    }

    static Quaternion Towards(Vector3 way) => Angles.Look(way);

    /// <summary>Degrees.</summary>
    protected static Quaternion Angle(float x, float y, float z) => Rig.Euler(x, y, z);

    /// <summary>One mesh for each level of detail, over the bones.</summary>
    public Model Build()
    {
        parts.Clear();
        pivots.Clear();
        Make();
        var model = new Model { Name = File };
        var bones = new Dictionary<string, ModelNode> { [""] = model.Root };
        foreach (var (name, above) in skeleton)
            bones[name] = bones[above].Add(new()
            {
                Name = name, Position = Place(name) - Place(above), Scale = new(hidden.Contains(name) ? .001f : 1),
            });
        model.Root.Name = File;
        model.Root.Add(new() { Name = "tdprops_point" });
        for (int level = 0; level < 3; level++)
            model.Root.Add(new()
            {
                Name = $"{File}_LOD{level}", Mesh = Mesh(level), RootBone = "tdbody_point", Materials = [new() { Name = "Plush", Shading = Shading.Cloth }],
            });
        return model;
    }

    Vector3 Place(string bone) => pivots.GetValueOrDefault(bone);

    /// <summary>Where its bones are while it makes that face.</summary>
    public Func<string, Matrix4x4> Pose(string face = "eyes")
    {
        string[] gone = face == "gape" ? ["happy", "asleep", "mouth"] : [.. new[] { "eyes", "happy", "asleep", "gape" }.Where(p => p != face)];
        return bone => Matrix4x4.CreateScale(gone.Contains(bone) ? .001f : 1) * Matrix4x4.CreateTranslation(Place(bone));
    }

    MeshData Mesh(int level)
    {
        var maker = new MeshMaker();
        var owners = new List<int>();
        foreach (var (part, bone) in parts)
        {
            part.Build(maker, level);
            owners.AddRange(Enumerable.Repeat(bone, maker.Positions.Count - owners.Count));
        }
        // Lines and eyes lie so close to the skin that they would darken it.
        var near = parts.Where(p => Array.IndexOf(skeleton, skeleton[p.Bone]) < 10).Select(p => p.Part.Field).ToArray();
        var mesh = maker.Finish($"{File}_LOD{level}", null, null, p => MathF.Min(p.Y, near.Min(f => f(p))));
        mesh.Weights = [.. owners.Select(b => new BoneWeight { Bone0 = (ushort)b, Weight0 = 1 })];
        mesh.Bones = [.. skeleton.Select(b => b.Name)];
        mesh.BindPoses = [.. skeleton.Select(b => Matrix4x4.CreateTranslation(-Place(b.Name)))];
        return mesh;
    }

    public static IReadOnlyList<Creature> All { get; } =
    [
        .. typeof(Creature).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Creature)) && !t.IsAbstract)
            .Select(t => (Creature)Activator.CreateInstance(t)).OrderBy(c => c.File, StringComparer.Ordinal),
    ];
}

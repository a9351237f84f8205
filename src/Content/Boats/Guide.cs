/*
 * Makes the seagull: its part meshes, five clips, the controller for them, and the prefab with its
 * flight paths. The table of parts drives the build: Write runs each maker, shifts the mesh to its
 * pivot and saves it, and Template hangs the nodes on each other in the same order. Moves names
 * these nodes again by path, such as Body/Head/Eyes, so a part that is renamed or hung elsewhere
 * must change there as well. The makers share one space with the feet at 0, and pivots come in
 * afterwards.
 */
using System;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vector3 = System.Numerics.Vector3;

namespace Content.Boats;

/// <summary>The seagull that sits down on the bow and has something to say. It looks along z, its feet at 0.</summary>
static class Guide
{
    const string Folder = "Assets/GameRes/Boats/Seagull/", Id = "250530113021103100006710";
    const int Ink = 0x33304A, White = 0xFFFBF4, Grey = 0xAEBBD2, Orange = 0xF59B45, Coral = 0xF2776B;

    /// <summary>
    /// The table below takes its pivots from these. Static fields are set from top to bottom, so
    /// these must stay above it, or the parts would get pivots of 0.
    /// </summary>
    static readonly Vector3 neck = new(0, .27f, .06f), shoulder = new(.1f, .25f, .05f), jaw = new(0, .365f, .2f), eyes = new(0, .405f, .17f);

    /// <summary>Each with the one that it hangs on, and where it turns.</summary>
    static readonly (string Name, string Above, Vector3 Pivot, Action<MeshMaker> Make)[] parts =
    [
        ("Body", "", new(0, .1f, 0), Body), ("Head", "Body", neck, Head), ("Eyes", "Head", eyes, Eyes), ("Jaw", "Head", jaw, Jaw),
        ("Folded", "Body", shoulder with { X = 0 }, Folded), ("WingL", "Body", shoulder with { X = -shoulder.X }, mesh => Wing(mesh, -1)), ("WingR", "Body", shoulder, mesh => Wing(mesh, 1)),
        ("Feet", "", new(0, .1f, 0), Feet),
    ];

    static Quaternion Angle(float x, float y, float z) => Rig.Euler(x, y, z);

    /// <summary>
    /// middle and half give the box for Solid in the space of the whole bird, not of the part,
    /// since the pivot is taken off later in Write. The three budgets are alike, and paint may be
    /// left out.
    /// </summary>
    static void Add(MeshMaker mesh, Field shape, int colour, Vector3 middle, Vector3 half, int triangles, float cell = .011f, float shine = .12f, Func<Solid, Solid> paint = null)
    {
        var solid = new Solid(shape, colour, middle - half, middle + half) { Cell = cell, Shine = shine, Budget = [triangles, triangles, triangles] };
        (paint?.Invoke(solid) ?? solid).Build(mesh, 0);
    }

    static void Body(MeshMaker mesh)
    {
        // Trunk, tail and the root of the neck are blended into one skin. The grey of the back is
        // bounded by two limits at once, the height y = .235 and the plane z = -.03.
        Add(mesh, Fields.Blend(.05f, Fields.Ellipsoid(new(0, .2f, -.01f), new(.125f, .125f, .17f)), Fields.At(Fields.Ellipsoid(default, new(.075f, .03f, .13f)), new(0, .225f, -.2f), Angle(12, 0, 0)),
            Fields.Sphere(new(0, .29f, .07f), .075f)), White, new(0, .2f, -.06f), new(.17f, .2f, .3f), 900, paint: solid => solid.Paint(Grey, Fields.Both(Fields.Above(.235f), Fields.Half(new(0, 0, -.03f), Vector3.UnitZ))));
        // A scarf: it is cold at sea.
        Add(mesh, Fields.Union(Fields.Torus(new(0, .3f, .075f), new(0, 1, .18f), .075f, .026f), Fields.At(Fields.Box(default, new(.022f, .055f, .012f), .01f), new(.055f, .24f, .135f), Angle(-14, 20, 14))), Coral,
            new(0, .28f, .08f), new(.13f, .11f, .13f), 420, .009f);
    }

    static void Head(MeshMaker mesh)
    {
        Add(mesh, Fields.Ellipsoid(new(0, .39f, .09f), new(.108f, .103f, .108f)), White, new(0, .39f, .09f), new(.13f), 700,
            paint: solid => solid.Paint(0xFFC9BC, Fields.Mirror(Fields.Sphere(new(.08f, .365f, .165f), .026f))));
        Add(mesh, Fields.Limb(new(0, .385f, .18f, .03f), new(0, .382f, .24f, .023f), new(0, .368f, .277f, .012f)), Orange, new(0, .38f, .23f), new(.045f, .05f, .08f), 220, .007f, .4f);
        // The tuft is not mirrored: its second strand leans to +x, so its box is centred at x =
        // .01.
        Add(mesh, Fields.Blend(.012f, Fields.Capsule(new(0, .49f, .08f), new(0, .525f, .055f), .014f, .007f), Fields.Capsule(new(.012f, .488f, .07f), new(.03f, .515f, .04f), .012f, .006f)), White, new(.01f, .505f, .06f), new(.05f, .04f, .05f), 90, .007f);
    }

    static void Eyes(MeshMaker mesh)
    {
        Field At(Vector3 middle, Vector3 radii) => Fields.Mirror(Fields.Ellipsoid(middle, radii));
        // The box is centred on eyes, which is the pivot too, so a blink shrinks the eyes towards
        // their own height. The white lights are placed one by one and not mirrored: .046 and
        // -.058 both lie .006 to the same side of the eyes at .052 and -.052, as a single lamp
        // would make them.
        Add(mesh, At(new(.052f, .405f, .178f), new(.019f, .024f, .012f)), Ink, eyes, new(.09f, .035f, .035f), 220, .0045f, .8f,
            solid => solid.Paint(0xFFFFFF, Fields.Union(Fields.Sphere(new(.046f, .414f, .19f), .0065f), Fields.Sphere(new(-.058f, .414f, .189f), .0065f)), .8f));
    }

    /// <summary>
    /// The limb begins at z = .19 and the pivot lies at .2, so a turn moves the front of the jaw
    /// and leaves its rear in place.
    /// </summary>
    static void Jaw(MeshMaker mesh) =>
        Add(mesh, Fields.Limb(new(0, .362f, .19f, .018f), new(0, .36f, .23f, .014f), new(0, .358f, .255f, .007f)), 0xE07F35, new(0, .36f, .22f), new(.03f, .03f, .06f), 130, .006f, .4f);

    /// <summary>
    /// Both folded wings are one mesh, since they are shown and hidden together; that is why the
    /// pivot lies at x = 0.
    /// </summary>
    static void Folded(MeshMaker mesh) =>
        Add(mesh, Fields.Mirror(Fields.At(Fields.Ellipsoid(default, new(.028f, .082f, .17f)), new(.118f, .215f, -.045f), Angle(10, 8, -10))), Grey, new(0, .21f, -.05f), new(.19f, .14f, .24f), 520,
            paint: solid => solid.Paint(Ink, Fields.Half(new(0, 0, -.165f), Vector3.UnitZ)));

    /// <summary>
    /// side is 1 for the right wing and -1 for the left. It changes the sign of x in Out and of the
    /// turns about y, while half sizes stay positive. Fields.Mirror would put both wings into one
    /// mesh, but each needs a node of its own to beat about its shoulder.
    /// </summary>
    static void Wing(MeshMaker mesh, int side)
    {
        Vector3 Out(float x, float y, float z) => new(side * x, y, z);
        Add(mesh, Fields.Blend(.04f, Fields.At(Fields.Ellipsoid(default, new(.15f, .016f, .085f)), Out(.22f, .25f, .04f), Angle(0, side * -10, 0)),
                Fields.At(Fields.Ellipsoid(default, new(.19f, .012f, .06f)), Out(.44f, .25f, .01f), Angle(0, side * 16, 0))),
            Grey, Out(.34f, .25f, .01f), new(.34f, .05f, .15f), 360, .013f, .1f, solid => solid.Paint(Ink, Fields.Half(Out(.52f, 0, 0), Out(-1, 0, 0))));
    }

    /// <summary>
    /// The legs reach up to y = .11, into the body, and the pivot lies at .1, so a turn swings them
    /// from the hip. The node hangs beside Body and not under it, so the body can tilt while the
    /// feet stand still.
    /// </summary>
    static void Feet(MeshMaker mesh) =>
        Add(mesh, Fields.Mirror(Fields.Union(Fields.Capsule(new(.045f, .11f, 0), new(.05f, .015f, .005f), .011f, .01f), Fields.Ellipsoid(new(.052f, .008f, .03f), new(.032f, .011f, .042f)))), Orange,
            new(0, .055f, .02f), new(.1f, .075f, .07f), 260, .007f, .3f);

    public static void Write(Stage stage)
    {
        foreach (var (name, _, pivot, make) in parts)
        {
            var mesh = new MeshMaker();
            make(mesh);
            // Taking the pivot off puts it at 0, the point about which a node turns and shrinks.
            // Template gives it back through the positions: for the height of the eyes, .1 of Body
            // + .17 of Head + .135 = .405. It has to happen before Finish makes the mesh to be
            // written.
            for (int i = 0; i < mesh.Positions.Count; i++)
                mesh.Positions[i] -= pivot;
            stage.Write($"{Folder}{name}.mesh", mesh.Finish(name, null, null, null).Write);
        }
        // Moves is called here and again for the controller and builds new clips each time. File
        // names and states agree because both come from its names.
        foreach (var (name, clip) in Moves())
            stage.Write($"{Folder}{name}.anim", clip.ToString(Formatting.None));
        // turn and notice are the two clips that do not loop, so they get a way on to idle; the
        // others have an empty list. A new clip that plays once has to be added to this test.
        stage.Write(Folder + "Seagull.controller", new JObject
        {
            ["start"] = "idle",
            ["states"] = new JObject(Moves().Select(m => new JProperty(m.Name, new JObject
            {
                ["clip"] = $"{Folder}{m.Name}.anim", ["to"] = m.Name is "turn" or "notice" ? new JObject { ["idle"] = new JObject { ["fade"] = .2f } } : [],
            }))),
        }.ToString(Formatting.None));
        stage.Write(Folder + "Seagull.prefab", Template().ToString(Formatting.None));
        stage.Add(Id, new() { Type = EquipmentConfType.FloatingObj, Model = Folder + "Seagull.prefab" });
    }

    /// <summary>
    /// The pivots and points used here have at most three decimals, so rounding takes away no more
    /// than the noise that float subtraction leaves.
    /// </summary>
    static JArray Place(Vector3 p) => new(MathF.Round(p.X, 3), MathF.Round(p.Y, 3), MathF.Round(p.Z, 3));

    static JObject Template()
    {
        // The Animator sits on this node, so the track paths in Moves start below it: Body, not
        // npc_mod/Body.
        var root = new JObject
        {
            ["name"] = "npc_mod", ["layer"] = "Collider",
            ["components"] = new JArray(new JObject { ["type"] = "Animator", ["Controller"] = Folder + "Seagull.controller" },
                new JObject { ["type"] = "SphereCollider", ["Center"] = new JArray(0, .26f, .02f), ["Radius"] = .3f }),
            ["children"] = new JArray(new JObject { ["name"] = "HeadPoint", ["position"] = new JArray(0, .52f, .08f) }),
        };
        // A part must come after the one it hangs on: the parent is looked up among the nodes
        // already placed, and First throws if it is not there.
        foreach (var (name, above, pivot, _) in parts)
        {
            // The search goes through all depths, so names have to be unique. For a part with an
            // empty Above, FirstOrDefault finds no match and gives a tuple whose Pivot is zero, so
            // the position is the pivot itself.
            var parent = above == "" ? root : (JObject)root.SelectTokens("$..children[*]").First(t => (string)t["name"] == above);
            ((JArray)parent["children"]).Add(new JObject
            {
                ["name"] = name, ["position"] = Place(pivot - parts.FirstOrDefault(p => p.Name == above).Pivot), ["children"] = new JArray(),
                ["components"] = new JArray(new JObject { ["type"] = "MeshRenderer", ["Mesh"] = $"{Folder}{name}.mesh", ["SharedMaterials"] = new JArray("Assets/GameRes/Boats/Boat.mat") }),
            });
        }
        // On top of the pole with the lantern, under the open sky.
        Vector3 perch = new(.1f, 1.66f, -1.56f);
        JObject Path(string name, params Vector3[] points) => new()
        {
            ["name"] = name, ["components"] = new JArray(new JObject { ["type"] = "WaypointPath", ["Waypoints"] = new JArray(points.Select(Place)) }),
        };
        // npc_path stands beside npc_mod, so its points do not move with the bird. The ways in end
        // at perch and the ways out start there, which lets any way out follow any way in without
        // a jump; a new path has to keep to this.
        return new()
        {
            ["name"] = "Seagull",
            ["children"] = new JArray(root, new JObject
            {
                ["name"] = "npc_path",
                ["children"] = new JArray(
                    Path("come_1", new(-9, 6.5f, -22), new(-5, 4.6f, -10), new(-2, 2.9f, -5), new(-.3f, 1.95f, -2.7f), new(.06f, 1.7f, -1.95f), perch),
                    Path("come_2", new(8, 7.5f, -20), new(6, 5, -10), new(2.6f, 3.1f, -5), new(.6f, 2, -2.7f), new(.13f, 1.7f, -1.95f), perch),
                    Path("come_3", new(4, 3.6f, 9), new(-2.2f, 3.2f, 3), new(-3.5f, 2.9f, -2.4f), new(-1.4f, 2.4f, -4.6f), new(0, 1.9f, -2.8f), new(.08f, 1.7f, -1.95f), perch),
                    Path("go_1", perch, new(.7f, 2.2f, -1.1f), new(3, 3.2f, .2f), new(5, 4.6f, -5), new(3, 7.5f, -18)),
                    Path("go_2", perch, new(-.4f, 2.3f, -1.2f), new(-2.8f, 3.2f, 0), new(-5, 5, -6), new(-4, 8, -20))),
            }),
        };
    }

    /// <summary>Degrees and sizes at some moments; between them all goes softly.</summary>
    static JObject Keys(params (float At, float X, float Y, float Z)[] keys) => new() { ["rotation"] = new JArray(keys.Select(k => new JArray(k.At, k.X, k.Y, k.Z))) };

    /// <summary>
    /// way is added as the fifth entry of each key: "step" holds a value until the next key,
    /// "linear" goes there evenly. Keys leaves it out.
    /// </summary>
    static JObject Size(string way, params (float At, float X, float Y, float Z)[] keys) => new() { ["scale"] = new JArray(keys.Select(k => new JArray(k.At, k.X, k.Y, k.Z, way))) };

    /// <summary>
    /// All five clips set the same eight nodes, so none depends on how the clip before it left
    /// wings, eyes or feet. The clips that loop end on the values they start with, so nothing jumps
    /// at the seam.
    /// </summary>
    static (string Name, JObject Clip)[] Moves()
    {
        // Parts are hidden by shrinking them to a thousandth, not by switching them off. Folded
        // and open wings take turns in this way, and both stay in the prefab.
        const float gone = .001f;
        JObject Shown(bool isShown) => Size("step", isShown ? (0, 1, 1, 1) : (0, gone, gone, gone));
        // Up is given as for the right wing, and the left one takes its negative, so both rise
        // together. Keys fills rotation and Shown fills scale, so Merge joins them in one track
        // and overwrites nothing.
        JObject Wings(bool isRight, params (float At, float Up)[] keys)
        {
            var track = Keys([.. keys.Select(k => (k.At, 0f, 0f, isRight ? k.Up : -k.Up))]);
            track.Merge(Shown(true));
            return track;
        }
        // A blink is three keys: open .06 before t, a tenth as high at t, open again .08 after.
        // Blinks(.8) has keys at 0, .74, .8 and .88. Times must rise and lie more than .14 apart,
        // or the keys would get out of order. Without times the eyes stay open.
        JObject Blinks(params float[] at) => Size("linear", [(0, 1, 1, 1), .. at.SelectMany(t => new[] { (t - .06f, 1f, 1f, 1f), (t, 1f, .1f, 1f), (t + .08f, 1f, 1f, 1f) })]);
        // Sits, with its wings on its back, and looks at whoever looks at the boat.
        JObject Sitting(float length, bool loop, JObject body, JObject head, JObject eyes, JObject jaw) => new()
        {
            ["length"] = length, ["loop"] = loop,
            ["tracks"] = new JObject
            {
                ["Body"] = body, ["Body/Head"] = head, ["Body/Head/Eyes"] = eyes, ["Body/Head/Jaw"] = jaw, ["Body/Folded"] = Shown(true),
                ["Body/WingL"] = Shown(false), ["Body/WingR"] = Shown(false), ["Feet"] = Keys((0, 0, 0, 0)),
            },
        };
        // Several tracks use this one object: Json.NET copies a token that already has a parent
        // when it is put under another, so the clips do not share it.
        var still = Keys((0, 0, 0, 0));
        // In fly the wings are lowest at .3 and the body tilts furthest at .32, so it seems to
        // answer the stroke. In idle the blinks at 2.5, 3.9 and 5.2 fall into turns of the head.
        // In speak the jaw opens five times within 1.6.
        return
        [
            ("fly", new()
            {
                ["length"] = .64f, ["loop"] = true,
                ["tracks"] = new JObject
                {
                    ["Body"] = Keys((0, 4, 0, 0), (.32f, 9, 0, 0), (.64f, 4, 0, 0)), ["Body/Head"] = Keys((0, -8, 0, 0), (.32f, -13, 0, 0), (.64f, -8, 0, 0)), ["Body/Head/Eyes"] = Blinks(), ["Body/Head/Jaw"] = still,
                    ["Body/Folded"] = Shown(false), ["Body/WingL"] = Wings(false, (0, 38), (.3f, -26), (.64f, 38)), ["Body/WingR"] = Wings(true, (0, 38), (.3f, -26), (.64f, 38)), ["Feet"] = Keys((0, 62, 0, 0)),
                },
            }),
            ("turn", Landing()),
            ("idle", Sitting(6, true, Keys((0, 0, 0, 0), (1.5f, 0, 0, 1.5f), (3, 0, 0, 0), (4.5f, 0, 0, -1.5f), (6, 0, 0, 0)),
                Keys((0, 0, 0, 0), (1, 0, 0, 0), (1.25f, 3, 34, 6), (2.3f, 3, 34, 6), (2.6f, 0, -6, 0), (3.8f, 0, -6, 0), (4, 4, -38, -7), (5, 4, -38, -7), (5.3f, 0, 0, 0), (6, 0, 0, 0)), Blinks(.8f, 2.5f, 3.9f, 5.2f), still)),
            ("speak", Sitting(1.6f, true, Keys((0, 0, 0, 0), (.4f, -4, 0, 2), (.8f, 0, 0, 0), (1.2f, -4, 0, -2), (1.6f, 0, 0, 0)), Keys((0, -4, 0, 0), (.3f, -9, 5, 4), (.7f, -3, 0, 0), (1.1f, -10, -5, -4), (1.6f, -4, 0, 0)), Blinks(1),
                Keys((0, 0, 0, 0), (.1f, 24, 0, 0), (.2f, 4, 0, 0), (.32f, 28, 0, 0), (.46f, 0, 0, 0), (.62f, 20, 0, 0), (.74f, 6, 0, 0), (.88f, 28, 0, 0), (1.02f, 0, 0, 0), (1.2f, 24, 0, 0), (1.4f, 0, 0, 0), (1.6f, 0, 0, 0)))),
            ("notice", Calling()),
        ];

        // Wings up to brake, a small hop, then it folds them.
        JObject Landing() => new()
        {
            ["length"] = .9f, ["loop"] = false,
            ["tracks"] = new JObject
            {
                ["Body"] = Keys((0, -18, 0, 0), (.25f, -24, 0, 0), (.5f, 10, 0, 0), (.7f, -3, 0, 0), (.9f, 0, 0, 0)), ["Body/Head"] = Keys((0, 12, 0, 0), (.5f, -8, 0, 0), (.9f, 0, 0, 0)), ["Body/Head/Eyes"] = Blinks(.6f), ["Body/Head/Jaw"] = still,
                ["Body/Folded"] = Size("step", (0, gone, gone, gone), (.52f, 1, 1, 1)), ["Feet"] = Keys((0, 30, 0, 0), (.25f, -10, 0, 0), (.4f, 0, 0, 0)),
                ["Body/WingL"] = Open(-1), ["Body/WingR"] = Open(1),
            },
        };

        // Two flaps, then from .36 on the wing sweeps back by 60 degrees. At .52 it vanishes, at
        // the moment when Landing shows Folded; the two times must change together, or the bird
        // would have two pairs of wings or none.
        static JObject Open(int side)
        {
            var track = Keys((0, 0, 0, side * 40), (.12f, 0, 0, side * -5), (.24f, 0, 0, side * 55), (.36f, 0, 0, side * 15), (.52f, 0, side * 60, side * 40));
            track.Merge(Size("step", (0, 1, 1, 1), (.52f, gone, gone, gone)));
            return track;
        }

        // Hops and waves both wings: here!
        JObject Calling()
        {
            // Three beats, up at .2, .6 and 1, in step with the hops of the body. At 1.4 the open
            // wings give way to Folded, which leaves .4 with folded wings before the clip ends.
            JObject Wave(int side)
            {
                var track = Keys((0, 0, 0, side * 20), (.2f, 0, 0, side * 70), (.4f, 0, 0, side * 25), (.6f, 0, 0, side * 70), (.8f, 0, 0, side * 25), (1, 0, 0, side * 70), (1.2f, 0, 0, side * 25), (1.4f, 0, 0, side * 60));
                track.Merge(Size("step", (0, 1, 1, 1), (1.4f, gone, gone, gone)));
                return track;
            }
            var body = Keys((0, 0, 0, 0), (.2f, -12, 0, 5), (.6f, -12, 0, -5), (1, -12, 0, 5), (1.4f, 0, 0, 0), (1.8f, 0, 0, 0));
            // The height starts from .1, which is where the prefab puts Body, and adds the hop, so
            // it peaks at .19. If the pivot of Body changes, this has to follow. Feet has no such
            // track and stays down.
            body["position"] = new JArray(new[] { (0f, 0f), (.2f, .09f), (.4f, 0), (.6f, .09f), (.8f, 0), (1, .09f), (1.2f, 0), (1.8f, 0) }.Select(k => new JArray(k.Item1, 0, .1f + k.Item2, 0)));
            return new()
            {
                ["length"] = 1.8f, ["loop"] = false,
                ["tracks"] = new JObject
                {
                    ["Body"] = body, ["Body/Head"] = Keys((0, 0, 0, 0), (.3f, -12, 0, 8), (.7f, -12, 0, -8), (1.1f, -12, 0, 8), (1.5f, 0, 0, 0)), ["Body/Head/Eyes"] = Blinks(1.5f),
                    ["Body/Head/Jaw"] = Keys((0, 0, 0, 0), (.15f, 30, 0, 0), (.35f, 5, 0, 0), (.55f, 30, 0, 0), (.75f, 5, 0, 0), (.95f, 30, 0, 0), (1.3f, 0, 0, 0)),
                    ["Body/Folded"] = Size("step", (0, gone, gone, gone), (1.4f, 1, 1, 1)), ["Body/WingL"] = Wave(-1), ["Body/WingR"] = Wave(1), ["Feet"] = Keys((0, 0, 0, 0)),
                },
            };
        }
    }
}

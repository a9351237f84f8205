using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Content.Modelling;
using Vector3 = System.Numerics.Vector3;

namespace Content.Rooms;

/// <summary>Where somebody sits, turned by degrees; the place is that of the feet of a standing avatar.</summary>
public sealed record Seat(Vector3 Place, float Turn = 0, string Clip = "sit");

/// <summary>How an avatar holds something, one clip after the other, and where the model's foot is below the joint in its hand.</summary>
public sealed record Grip(Vector3 Place, float Scale, params string[] Clips);

/// <summary>Where small creatures sit, and what they do there, by the number of their movement. One in a hollow jumps out to <see cref="Exit"/>.</summary>
public sealed record Perch(long Movement, params Vector3[] Places)
{
    public Vector3? Exit { get; init; }
}

/// <summary>The same piece in other colours, as a thing of its own.</summary>
public sealed record Dye(string Id, string English, string Chinese, params int[] Colours);

/// <summary>
/// A thing for a room, as one class. Its front looks along z. Its origin is the middle of its foot, and of its back if it hangs.
/// Sizes are in cells of a quarter metre.
/// </summary>
public abstract class Furniture(string id, string english, string chinese, string category, int price, int x, int y, int z)
{
    public const float Cell = .25f;

    public string Id => dye == null ? id : $"{id}_{dye.Id}";
    public string English => dye?.English ?? english;
    public string Chinese => dye?.Chinese ?? chinese;
    public string Category => category;
    public int Price => price;
    public (int X, int Y, int Z) Size => (x, y, z);

    Dye dye;

    /// <summary>Null for what isn't another piece in other colours.</summary>
    public string DyedFrom => dye == null ? null : id;

    /// <summary>What <see cref="Dyes"/> change.</summary>
    protected virtual int[] UsualColours => [];
    protected int[] Colours => dye?.Colours ?? UsualColours;

    protected virtual IReadOnlyList<Dye> Dyes => [];

    /// <summary>On a wall, rather than on the floor.</summary>
    public virtual bool Hangs => false;

    /// <summary>Other things can stand on it.</summary>
    public virtual bool Carries => false;

    /// <summary>It can stand on other things.</summary>
    public virtual bool GoesOnTop => false;

    /// <summary>What the program treats specially: "carpet", "windows".</summary>
    public virtual string Kind => "";

    public virtual IReadOnlyList<Seat> Seats => [];

    /// <summary>Null for what nobody can take into their hand.</summary>
    public virtual Grip Held => null;

    /// <summary>The clip in which an avatar shows it in a post. Such a thing isn't for rooms.</summary>
    public virtual string Shown => null;

    /// <summary>It is offered for posts.</summary>
    public virtual bool IsForPosts => Shown != null;

    /// <summary>What else it does, as the program numbers it, and how.</summary>
    public virtual (int Type, string How) Function => (IsSwitched ? Switch : 0, "");

    /// <summary>A tap switches it on and off.</summary>
    public virtual bool IsSwitched => Glow != null || Tube != null;

    /// <summary>What of it moves, or looks different from one moment to the next.</summary>
    public virtual IReadOnlyList<MovingPart> Moving => [];

    /// <summary>Places that the program asks for by name.</summary>
    public virtual IReadOnlyList<(string Name, Vector3 Place)> Points => [];

    /// <summary>Where notes hang on it, one after the other, each a little crooked.</summary>
    public virtual IReadOnlyList<(Vector3 Place, float Tilt)> Pins => [];

    /// <summary>A lamp's light comes from here: a little in front, so that it falls on the lamp, too.</summary>
    public virtual Vector3? Glow => null;

    /// <summary>The glass of a window.</summary>
    public virtual WindowGlass Glass => null;

    /// <summary>The effect that goes up in the room when it is used up.</summary>
    public virtual string Launches => null;

    /// <summary>Grains of it fall over the room when it is used up.</summary>
    public virtual bool IsStrewn => false;

    /// <summary>What it brings to the room when it is used up.</summary>
    public virtual Weather Weather => null;

    /// <summary>Null for what nobody writes on.</summary>
    public virtual Writing Writing => null;

    /// <summary>Null for what no creature uses.</summary>
    public virtual Perch Perch => null;

    /// <summary>The middle of a little sign with its title; null for what has none.</summary>
    public virtual Vector3? Sign => null;
    public virtual float SignSize => 1.5f;

    /// <summary>Null for what shows no pictures.</summary>
    public virtual Opening Opening => null;

    /// <summary>A lamp that is a long tube: from its foot to its top.</summary>
    public virtual (Vector3 Foot, Vector3 Top)? Tube => null;

    const int Switch = 5;

    readonly List<IPart> parts = [];

    protected abstract void Make();

    /// <summary>A part within a box; the budget is its triangles when seen from near.</summary>
    protected Solid Add(Field field, int colour, Vector3 centre, Vector3 half, int budget, float shine = .12f, float cell = .022f)
    {
        var part = Shape(field, colour, centre, half, budget, shine, cell);
        parts.Add(part);
        return part;
    }

    /// <summary>The same for what moves: around the origin of its own.</summary>
    protected static Solid Shape(Field field, int colour, Vector3 centre, Vector3 half, int budget, float shine = .12f, float cell = .022f) =>
        new(field, colour, centre - half, centre + half) { Cell = cell, Shine = shine, Budget = [budget, budget / 2, budget / 4] };

    /// <summary>Cloth that lies on the floor in rings, from the middle outwards.</summary>
    protected void Rings(params (float Radius, int Colour)[] rings) => parts.Add(new RoundCloth(rings));

    /// <summary>The same with so many lobes, each as deep as a part of the radius.</summary>
    protected void Rings(int lobes, float deep, params (float Radius, int Colour)[] rings) => parts.Add(new RoundCloth(rings) { Lobes = lobes, Deep = deep });

    /// <summary>A soft box: cushions, seats. Its edges are wide and round.</summary>
    protected Solid Block(Vector3 centre, Vector3 half, float round, int colour, int budget, float shine = .12f, Quaternion? turn = null) =>
        Add(Fields.Box(centre, half, round, turn), colour, centre, half + new Vector3(turn == null ? .04f : .14f), budget, shine, MathF.Min(.022f, MathF.Max(.008f, round * .7f)));

    /// <summary>A hard box: boards, drawers, books.</summary>
    protected void Board(Vector3 centre, Vector3 half, int colour, float round = .02f, float shine = .25f, Quaternion? turn = null) =>
        parts.Add(new Board(centre, half, round, Colour.Of(colour, shine), turn ?? Quaternion.Identity));

    /// <summary>Legs that stand a little apart, mirrored to all four corners.</summary>
    protected Solid Legs(float x, float z, float high, float thick, int colour, int budget)
    {
        Field one = Fields.Capsule(new(x, high, z), new(x + .03f, thick * .8f, z + .03f), thick, thick * .75f);
        Field four = p => MathF.Max(one(new(MathF.Abs(p.X), p.Y, MathF.Abs(p.Z))), -p.Y);
        return Add(four, colour, new(0, high / 2, 0), new(x + .12f, high / 2 + .08f, z + .12f), budget, .25f, .018f);
    }

    /// <summary>The model, with a mesh for each level of detail.</summary>
    public Model Build()
    {
        parts.Clear();
        Make();
        var piece = new Piece(Id + "_mod", null) { Shade = Near };
        piece.Parts.AddRange(parts);
        piece.Materials.Add(new() { Name = "Soft" });
        var model = new Model { Name = Id };
        foreach (var level in piece.Levels())
            model.Root.Add(level);
        return model;
    }

    /// <summary>How far a place is from what the thing stands on, or hangs on.</summary>
    protected virtual float Ground(Vector3 p) => Hangs ? p.Z : p.Y;

    // What stands close keeps light away, the floor or the wall too.
    float Near(Vector3 p)
    {
        float least = Ground(p);
        foreach (var part in parts.OfType<Solid>())
            least = MathF.Min(least, part.Field(p));
        return least;
    }

    // What hangs is seen from the wall: its depth comes first.
    public PrivateRoomItem Row() => new()
    {
        XSize = Hangs ? z : x, YSize = y, ZSize = Hangs ? x : z, blockXSize = x, blockYSize = y, blockZSize = z,
        FaceDirection = Hangs ? 5 : 2, FurnitureType = Kind, TypeId = category, FunctionType = Function.Type, FunctionParams = Function.How,
        CanRotation = !Hangs, CanStackBelow = Carries, CanStackUpper = GoesOnTop, CanInteraction = Seats.Count > 0, SeatsNum = Seats.Count,
        Thickness = z * Cell, ZThickness = z * Cell, isShowFloorShadow = !Hangs, compatibleFireworksAssetId = Launches, associatedLightAssetId = Weather?.Light,
        Glows = Glass == null ? null : new() { ["Night"] = "FFFFFF", ["Morning"] = "000000", ["default"] = "000000" },
        BeansPlace = Perch?.Places.Length ?? 0, BeansAnimType = Perch?.Movement.ToString(System.Globalization.CultureInfo.InvariantCulture),
    };

    static IEnumerable<Furniture> InAllColours(Type type)
    {
        var usual = New(null);
        return usual.Dyes.Select(New).Prepend(usual);

        Furniture New(Dye dye)
        {
            var made = (Furniture)Activator.CreateInstance(type);
            made.dye = dye;
            return made;
        }
    }

    public static IReadOnlyList<Furniture> All { get; } =
    [
        .. typeof(Furniture).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Furniture)) && !t.IsAbstract)
            .SelectMany(InAllColours).OrderBy(f => f.Moving.Count > 0 && !f.Hangs).ThenBy(f => f.Id, StringComparer.Ordinal),
    ];
}

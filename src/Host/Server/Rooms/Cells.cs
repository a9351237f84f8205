using System;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>A place or a size in cells: four are a metre, and a room's cube has sixteen.</summary>
public readonly record struct Cells(int X, int Y, int Z)
{
    public const int PerCube = 16;

    /// <summary>Further away nothing can be; sums stay far from the edge of the numbers.</summary>
    const int Farthest = 1_000_000;

    public static Cells Read(JToken from)
    {
        var place = from as JObject ?? [];
        return new(Part("x"), Part("y"), Part("z"));

        int Part(string axis) => (int)Math.Clamp(place.Get(axis, 0L), -Farthest, Farthest);
    }

    public JObject Write() => new() { ["x"] = X, ["y"] = Y, ["z"] = Z };

    public static Cells operator +(Cells a, Cells b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
}

/// <summary>What something takes up. Flat things take up nothing: a chair stands on a rug.</summary>
public readonly record struct Box(Cells Low, Cells Size)
{
    public Cells High => Low + Size;

    public bool Meets(Box other) =>
        Low.X < other.High.X && other.Low.X < High.X
        && Low.Y < other.High.Y && other.Low.Y < High.Y
        && Low.Z < other.High.Z && other.Low.Z < High.Z
        && Size is { X: > 0, Y: > 0, Z: > 0 } && other.Size is { X: > 0, Y: > 0, Z: > 0 };
}

/// <summary>How something stands or hangs.</summary>
/// <param name="At">Its lowest corner.</param>
/// <param name="Turn">In degrees, by quarters.</param>
/// <param name="Side">On what: 2 the floor or another thing, 1 and 4 the two walls, with 8 for their backs.</param>
public readonly record struct Stand(Cells At, int Turn = 0, int Side = Stand.Up)
{
    public const int Up = 2, AlongX = 4, AlongZ = 1, Back = 8;

    public static Stand Read(JObject from) => new(
        Cells.Read(from["position"]),
        from.Get("rotation", 0) is var turn and (90 or 180 or 270) ? turn : 0,
        from.Get("direction", Up) is var side and (AlongZ or AlongX or AlongZ + Back or AlongX + Back) ? side : Up);

    public void Write(JObject to)
    {
        to["position"] = At.Write();
        to["rotation"] = Turn;
        to["direction"] = Side;
    }

    /// <summary>A thing's own size turned the way it stands.</summary>
    public Box Over(Cells size) => new(At, (Side & AlongX) != 0 || Side == Up && Turn is 90 or 270 ? new(size.Z, size.Y, size.X) : size);
}

using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

/// <summary>Stands in the garden, before the room's floor, and shows one thing that its owner is proud of.</summary>
sealed class Pier() : Furniture("pier_garden", "Garden pier", "花园展台", "pier", 80, 8, 3, 8)
{
    const int ShowsThings = 22;
    const float High = .62f;

    public override (int Type, string How) Function => (ShowsThings, "1");

    public override IReadOnlyList<(string Name, Vector3 Place)> Points => [("floortable_point", new(0, High, 0)), ("props_point", new(0, High + .07f, 0))];

    // It goes on below the ground, so that its sides darken evenly.
    protected override void Make() => Block(new(0, High / 2 - .17f, 0), new(.86f, High / 2 + .15f, .86f), .07f, 0xF6E7DA, 900);
}

/*
 * Models a die with painted dots and puts it into the template six times, one copy for each
 * number. Make builds the box, and Dots tells the paint where the dots of a side are. Template
 * turns each copy by its entry in turns and adds a controller whose keys 1-1 to 1-6 choose
 * children 0 to 5, so the order of turns has to follow the numbers. All copies start inactive.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Modelling;
using Newtonsoft.Json.Linq;

namespace Content.Skills.Props;

/// <summary>As large as a face, so that everybody can read it. It is six times there, each turned with another side towards whoever looks.</summary>
sealed class Die() : Prop("die")
{
    const float Half = .125f, Dot = .031f, Apart = .068f;

    /// <summary>How to turn it, by the number that looks ahead.</summary>
    static readonly (int Y, int Z)[] turns = [(0, 0), (0, 90), (90, 0), (-90, 0), (0, -90), (180, 0)];

    public override float Grip => Half;

    protected override void Make()
    {
        var all = new Vector3(Half + .02f);
        Add(Fields.Box(default, new(Half), .032f), 0xFFFBF4, -all, all, .008f, .35f, 2400)
            .Paint(0xF2776B, p => Math.Min(Dots(p, Math.Max(-p.X, p.X), p.X < 0 ? 1 : 6, new(p.Y, p.Z)), Math.Min(
                Dots(p, Math.Abs(p.Y), p.Y > 0 ? 2 : 5, new(p.X, p.Z)), Dots(p, Math.Abs(p.Z), p.Z < 0 ? 3 : 4, new(p.X, p.Y)))), .35f);
    }

    /// <summary>
    /// Negative inside a dot, which is where the paint goes; 1 means far from any.
    /// </summary>
    static float Dots(Vector3 p, float outwards, int number, Vector2 at)
    {
        // Only points within .012 of the side's plane count, so dots don't run through to other
        // sides.
        if (outwards < Half - .012f)
            return 1;
        // Odd numbers have a dot in the middle.
        float nearest = number % 2 == 1 ? at.Length() : 1;
        foreach (int side in new[] { -1, 1 })
        {
            // One diagonal from 2 on, the other from 4 on, and the middle pair for 6: 5 is the
            // middle and both diagonals.
            if (number > 1)
                nearest = Math.Min(nearest, (at - new Vector2(Apart, Apart) * side).Length());
            if (number > 3)
                nearest = Math.Min(nearest, (at - new Vector2(Apart, -Apart) * side).Length());
            if (number == 6)
                nearest = Math.Min(nearest, (at - new Vector2(Apart, 0) * side).Length());
        }
        return nearest - Dot;
    }

    protected override JObject Template(JObject drawn) => new()
    {
        ["components"] = new JArray(new JObject
        {
            ["type"] = "ChildSwitchController",
            ["switchRules"] = new JArray(turns.Select((_, i) => new JObject { ["key"] = $"1-{i + 1}", ["parent"] = "#sides", ["childIndex"] = i })),
        }),
        ["children"] = new JArray(new JObject
        {
            ["name"] = "Sides", ["id"] = "sides",
            ["children"] = new JArray(turns.Select((turn, i) => new JObject
            {
                ["name"] = (i + 1).ToString(), ["active"] = false, ["rotation"] = new JArray(0, turn.Y, turn.Z), ["components"] = new JArray(drawn.DeepClone()),
            })),
        }),
    };
}

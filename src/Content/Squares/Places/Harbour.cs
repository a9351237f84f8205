/*
 * Sets up the pier's edge, the boats beyond it and what lies on the planks. The line z = 7.7 ties
 * these together: the sea begins there, beam and posts stand on it, boats have a greater z and
 * crates a smaller one. Strewn fills a separate mesh with coils of rope, up to z = 7.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Squares.Places;

/// <summary>Old Harbour: planks, and boats that wait at their edge.</summary>
sealed class Harbour() : Place("harbour")
{
    protected override void Make()
    {
        Sea(_ => 7.7f, 0x9AD8E4, 0x6FB4D6);
        // The pier ends in a beam, with posts to tie boats to.
        Box(new(0, .05f, 7.7f), new(42, .10f, .10f), 0xA9745A, .03f);
        for (int i = -9; i <= 9; i++)
        {
            float x = i * 1.7f + .35f;
            Plant.Turned(At(x, 7.7f), 0x8F5F4C, 10, (.11f, 0), (.11f, .46f), (.15f, .48f), (.15f, .58f), (0, .6f));
            // A little wider than the post, .125 to .11, or the band would be hidden in it.
            Plant.Turned(At(x, 7.7f), 0xFFF7F1, 10, (.125f, .26f), (.125f, .34f));
            if (i % 2 == 0)
                Shining(() => Plant.Ball(At(x, 7.7f), new(0, .70f, 0), new(.12f, .13f, .12f), 0xFFE9A0, 10, 7));
        }
        new Boat(0xF2776B, 0xFFE3A6).Put(this, -.6f, 9.5f, 1.15f);
        new Boat(0x7CCDB2, 0xFFFFFF).Put(this, 2.75f, 9.9f, 1.05f);
        new Boat(0x7DB4EA, 0xFBD0C6).Put(this, -3.3f, 10.8f);
        new Boat(0xFFC94D, 0xFFFFFF).Put(this, 6.5f, 10.4f);
        new Boat(0xB79CE8, 0xFFF1C9).Put(this, -7.4f, 9.9f);
        // A buoy, and crates with the day's catch.
        Striped(new(1.2f, .1f, 8.5f), 0xF2776B, 0xFFFFFF, 10, (.0f, -.1f), (.2f, 0), (.24f, .14f), (.12f, .38f), (0, .42f));
        // A crate's top is at .36 and its filling reaches .37, so that it shows.
        foreach (var (x, z, colour) in new[] { (3.3f, 7.25f, 0xDDAE7C), (3.75f, 7.2f, 0xC98F63), (-4.6f, 7.2f, 0xDDAE7C) })
        {
            Box(new(x, .19f, z), new(.21f, .17f, .17f), colour, .03f);
            Box(new(x, .35f, z), new(.17f, .02f, .13f), 0xBFD9E8, 0);
        }
    }

    /// <summary>
    /// Each ring is .05 narrower than the one before: the first goes from .17 to .23 and the second
    /// from .12 to .18, so they touch.
    /// </summary>
    public override Action<MeshMaker> Strewn => mesh =>
    {
        // Coils of rope
        foreach (var (at, turn, size, _) in MeadowPlan.Scattered(5, 16))
            for (int ring = 0; ring < 3; ring++)
                Plant.Turned(new(mesh, at, turn, size), ring == 1 ? 0xEBD3A8 : 0xDFC08D, 12, (.20f - ring * .05f, .02f), (.23f - ring * .05f, .05f), (.20f - ring * .05f, .08f), (.17f - ring * .05f, .05f));
    };
}

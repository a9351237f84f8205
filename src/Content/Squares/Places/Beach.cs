/*
 * Adds the beach's solid shapes in Make and scatters small things over the sand in Strewn, which
 * gets a mesh of its own. Parasol, Towel and Palm each take a foot point on the ground and set
 * their parts relative to it. Strewn ends at z = 7, where MeadowPlan.Scattered stops, and so stays
 * short of the shore, which swings between 8.3 and 9.5.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Squares.Places;

/// <summary>Long Beach: sand, parasols, a palm and the sea.</summary>
sealed class Beach() : Place("beach")
{
    protected override void Make()
    {
        Sea(x => 8.9f + .4f * MathF.Sin(x * .7f + 1) + .2f * MathF.Sin(x * 1.9f), 0xA5E6EA, 0x7DCBE6);
        Parasol(-.6f, 7.9f, 0xF2776B);
        Parasol(-5.4f, 8.0f, 0x7DB4EA);
        Parasol(6.2f, 7.9f, 0xFFC94D);
        Towel(.55f, 7.8f, 0x7CCDB2);
        Towel(-4.3f, 7.8f, 0xFFC94D);
        Towel(7.3f, 7.8f, 0xB79CE8);
        Striped(new(1.15f, .24f, 7.6f), 0xFFFFFF, 0xF2776B, 8, (0, -.24f), (.17f, -.17f), (.24f, 0), (.17f, .17f), (0, .24f));
        Palm(3.25f, 8.3f);
        Palm(-9, 8.5f);
        new Boat(0xFFFFFF, 0xF2A08F).Put(this, -2.4f, 12.6f);
    }

    void Parasol(float x, float z, int colour)
    {
        Box(new(x, 1, z), new(.035f, 1, .035f), 0xFFF7F1, 0);
        Striped(new(x, 0, z), colour, 0xFFFFFF, 10, (1.12f, 1.62f), (.82f, 1.92f), (.4f, 2.10f), (0, 2.16f));
        Plant.Ball(At(x, z), new(0, 2.2f, 0), new(.06f), colour, 8, 5);
        // Ten balls, .628 or a tenth of a turn apart, hang round the rim. The lambda reads the
        // loop's own i, so Shining has to run it before i moves on.
        for (int i = 0; i < 10; i++)
            Shining(() => Plant.Ball(At(x, z), new(1.1f * MathF.Cos(i * .628f), 1.55f, 1.1f * MathF.Sin(i * .628f)), new(.055f), 0xFFE9A0, 7, 5));
    }

    void Towel(float x, float z, int colour)
    {
        // Its top is at .04 and that of the stripes at .045, so that they show.
        Box(new(x, .02f, z), new(.28f, .02f, .62f), colour, .01f);
        for (int i = -1; i <= 1; i++)
            Box(new(x, .035f, z + i * .36f), new(.28f, .01f, .07f), 0xFFFFFF, 0);
    }

    void Palm(float x, float z)
    {
        var top = new Vector3(x - .35f, 2.7f, z);
        Soft(Fields.Limb(new(x + .1f, -.05f, z, .15f), new(x + .12f, 1, z, .115f), new(x - .08f, 2, z, .10f), new(top, .10f)), 0xC99A72, new(x - .1f, 1.35f, z), new(.5f, 1.5f, .3f), 260);
        for (int i = 0; i < 9; i++)
            Frond(top, i * .698f, 1.25f + .1f * (i % 3), .42f, .26f, 0x5DB38B, 0xA3DBA0);
        for (int i = 0; i < 3; i++)
            Plant.Ball(new(Mesh, new(top.X, top.Z), i * 2.1f, 1), new(.13f, top.Y - .1f, 0), new(.1f), 0x9A6A4E, 8, 6);
    }

    public override Action<MeshMaker> Strewn => mesh =>
    {
        // The kind is the running number: of 90 spots, 23 get a tuft, 23 a star and 44 a flattened
        // ball.
        foreach (var (at, turn, size, kind) in MeadowPlan.Scattered(9, 90))
        {
            var spot = new Spot(mesh, at, turn, size);
            if (kind % 4 == 0)
                Plant.Tuft(spot, 2);
            else if (kind % 4 == 1)
                for (int i = 0; i < 5; i++)
                    Leaf(mesh, Colour.Of(i % 2 == 0 ? 0xF2A08F : 0xF4AE9E), Vector3.UnitY, spot.Place(new(0, .03f, 0)), Star(spot, i * 1.257f - .6f, .05f), Star(spot, i * 1.257f, .16f), Star(spot, i * 1.257f + .6f, .05f));
            else
                Plant.Ball(spot, new(0, .02f, 0), new(.09f, .05f, .07f), kind % 4 == 2 ? 0xFFFFFF : 0xF7C9D4, 7, 4);
        }
    };

    /// <summary>
    /// An arm's tip lies .16 out and the notches beside it .05, .6 radians to either side; arms are
    /// a fifth of a turn apart.
    /// </summary>
    static Vector3 Star(Spot spot, float angle, float way) => spot.Place(new(MathF.Cos(angle) * way, .02f, MathF.Sin(angle) * way));
}

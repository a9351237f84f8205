/*
 * Gives shoe classes their building blocks: Pair, Socks and Strap add parts to the garment. Pair
 * and Socks also report how far up the leg is covered; Hides keeps the greatest height and writes
 * it as a fact, so their order doesn't matter.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Shoes, with the socks that belong to them.</summary>
public abstract class Footwear(string name, params int[] colours) : Garment(name, "shoes", colours)
{
    protected Shoe Pair(Shoe shoe)
    {
        Hides(.070f + shoe.Platform);
        // Stops .03 below the rim, so a shaft of .30 hides up to .27 and the leg still reaches
        // into the opening.
        if (shoe.Shaft > 0)
            Hides(shoe.Shaft - .03f);
        return Add(shoe);
    }

    protected Tube Socks(int rgb, float high, float ease = .007f)
    {
        Hides(high - .03f);
        for (int side = -1; side <= 1; side += 2)
            Add(new Ball(new(.087f * side, .043f, .012f), Vector3.UnitY, .040f) { Colour = Colour.Of(rgb, .05f), Squash = .95f });
        return Add(new Tube(rgb, .055f, high, ease));
    }

    /// <summary>A band over the instep of both shoes, close to the sock.</summary>
    protected void Strap(int rgb, float z, float half = .011f, int? button = null)
    {
        for (int side = -1; side <= 1; side += 2)
        {
            // Lies below and behind the band, so that normals pointing away from it follow the
            // curve of the instep.
            var middle = new Vector3(.087f * side, .036f, z - .012f);
            // Multiplying by side mirrors the points: x = .053 lands at .140 on one foot and -.140
            // on the other.
            Vector4 At(float x, float y) => new((.087f + x) * side, y, z, half);
            Add(new Strand(p => Vector3.Normalize(p - middle), At(-.053f, .038f), At(-.050f, .056f), At(-.039f, .073f), At(-.021f, .083f), At(0, .086f), At(.021f, .083f), At(.039f, .073f), At(.050f, .056f), At(.053f, .038f))
            {
                Root = Colour.Of(rgb, .4f), Tip = Colour.Of(rgb, .4f), Flat = .35f, Ridge = 0, Steps = 24,
            });
            if (button is int metal)
                Add(new Ball(new((.087f + .052f) * side, .056f, z), new(side, .35f, 0), .0075f) { Colour = Colour.Of(metal, .9f), Squash = .6f, Small = true });
        }
    }

    float hidden;

    void Hides(float below)
    {
        if (below <= hidden)
            return;
        hidden = below;
        // Counted from the top of the leg down: covering half of LegTop gives 0.5, and all of it
        // 0.
        Fact("FootThres", 1 - below / BodyZones.LegTop);
    }
}

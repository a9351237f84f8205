/*
 * Puts a small ball in the last colour at both ear lobes, then calls Hang with the lobe's place so
 * that a derived class adds its own parts, for which Charm makes flat solids.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>A pair that hangs from the ears.</summary>
public abstract class Earrings(string name, params int[] colours) : HeadWear(name, "ears", colours)
{
    protected override void Make()
    {
        CastsShadow = false;
        for (int side = -1; side <= 1; side += 2)
        {
            var lobe = new Vector3(.256f * side, 1.824f, -.010f);
            Add(new Ball(lobe, Vector3.UnitZ, .0085f) { Colour = Colour.Of(Colours[^1], .9f), Small = true });
            Hang(lobe, side);
        }
    }

    /// <param name="lobe">Where the ear ends.</param>
    protected abstract void Hang(Vector3 lobe, int side);

    /// <summary>A flat figure that looks ahead.</summary>
    protected void Charm(Field figure, int rgb, Vector3 at, float half)
    {
        // Negative means inside, so this keeps what lies both in the figure and in a slab, with a
        // soft edge; for half = .02 the slab reaches .0056 to either side.
        Field flat = p => -Fields.SoftMin(-figure(new(p.X - at.X, p.Y - at.Y, 1)), half * .28f - System.MathF.Abs(p.Z - at.Z), half * .25f);
        Add(new Solid(flat, rgb, at - new Vector3(half * 1.4f), at + new Vector3(half * 1.4f)) { Cell = half * .16f, Budget = [220, 90, 40], Shine = .7f });
    }
}

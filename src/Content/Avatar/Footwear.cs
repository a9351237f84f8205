using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Shoes, with the socks that belong to them.</summary>
public abstract class Footwear(string name, params int[] colours) : Garment(name, "shoes", colours)
{
    protected Shoe Pair(Shoe shoe)
    {
        Hides(.070f + shoe.Platform);
        if (shoe.Shaft > 0)
            Hides(shoe.Shaft - .03f);
        return Add(shoe);
    }

    protected Tube Socks(int rgb, float high, float ease = .007f)
    {
        Hides(high - .03f);
        for (int side = -1; side <= 1; side += 2)
            Add(new Ball(new(.087f * side, .036f, .012f), Vector3.UnitY, .044f) { Colour = Colour.Of(rgb, .05f), Squash = .95f, Low = true });
        return Add(new Tube(rgb, .055f, high, ease));
    }

    /// <summary>A band over the instep of both shoes.</summary>
    protected void Strap(int rgb, float y, float z, float half = .0085f, int? button = null)
    {
        for (int side = -1; side <= 1; side += 2)
        {
            Vector4 At(float x, float up, float dz = 0) => new((.086f + x) * side, y + up, z + dz, half);
            Add(new Strand(p => Vector3.Normalize(p - new Vector3(.086f * side, y - .05f, z)), At(-.050f, -.030f), At(-.044f, -.008f), At(-.022f, .008f), At(0, .012f), At(.022f, .008f), At(.045f, -.008f), At(.051f, -.030f))
            {
                Root = Colour.Of(rgb, .4f), Tip = Colour.Of(rgb, .4f), Flat = .35f, Ridge = 0, Steps = 10,
            });
            if (button is int metal)
                Add(new Ball(new((.086f + .049f) * side, y - .012f, z), new(side, .2f, 0), .0075f) { Colour = Colour.Of(metal, .9f), Squash = .6f, Small = true });
        }
    }

    float hidden;

    void Hides(float below)
    {
        if (below <= hidden)
            return;
        hidden = below;
        Fact("FootThres", 1 - below / BodyZones.LegTop);
    }
}

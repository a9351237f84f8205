using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

/// <summary>What singers on the karaoke's stage hear themselves with. Nobody buys it: it comes with the song.</summary>
[OnlyWon]
sealed class EarMonitor() : Earrings("ears_monitor", 0xF2776B, 0xFFF3E4)
{
    protected override void Hang(Vector3 lobe, int side) =>
        Add(new Ball(lobe + new Vector3(.006f * side, .052f, .012f), Vector3.UnitX * side, .019f) { Colour = Colour.Of(Colours[0], .8f), Squash = .7f, Low = true });
}

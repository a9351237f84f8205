/*
 * Builds a pair of strapped shoes over socks, then gives each foot a tapering heel of its own,
 * modelled at a slant so that it is upright once the foot stretches.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

/// <summary>Made around a flat foot; worn, the foot stretches and the heel stands upright.</summary>
sealed class PartyHeels() : Footwear("shoes_party_heels", 0xF2776B, 0xF6D98A, 0xFFF6EC)
{
    public override (string, int[])[] Variants => [("ink", [0x4B3B5E, 0xDDE3EE, 0xD9CFF2]), ("cream", [0xFFF1DC, 0xF6D98A, 0xFFFFFF])];

    protected override void Make()
    {
        Socks(Colours[2], .165f);
        Pair(new() { Rgb = Colours[0], SoleRgb = Deeper(.35f), LiningRgb = Colours[0], Sole = .012f, Shine = .75f, Front = .040f, Back = .078f, Wide = .013f, SoleOut = .002f, OpenWide = .050f, OpenLong = .066f, Forward = -.014f });
        Strap(Colours[0], -.002f, .007f, Colours[1]);
        for (int side = -1; side <= 1; side += 2)
        {
            // Only the ground end goes through OnHeels; the top stays where it is on the flat
            // foot.
            var ground = HandPoses.OnHeels(new(.085f * side, .002f, -.060f));
            var top = new Vector3(.085f * side, .012f, -.044f);
            var colour = Colour.Of(Colours[0], .75f);
            // Most of the narrowing, .024 to .0165, falls in the upper 45 per cent; the rest goes
            // only from .0165 to .013.
            Add(new Strand(_ => Vector3.UnitZ, new(top, .024f), new(Vector3.Lerp(top, ground, .45f), .0165f), new(Vector3.Lerp(top, ground, .97f), .0150f), new(ground, .0130f)) { Root = colour, Tip = colour, Flat = 1, Ridge = 0, Steps = 6, Around = 10 });
        }
        Fact("FootType", "foot_heel");
    }
}

/*
 * Shapes the boxes out of distance fields, which are negative inside a shape and positive outside.
 * BoxModel makes what the boxes share: Down gives the hollow lower part with its face, Up the lid,
 * Sets the stickers. The subclasses supply colours, paint on the lid through Decorate and things
 * on top through UpExtras. Mesh turns a list of parts into one mesh at a chosen level of detail.
 * Lengths are in the units of the scene, with the ground at y = 0 and the face at z = -Half.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Boxes;

/// <summary>
/// A box with a face: its lower part, its lid, the strip between them, and what is stuck on it. It stands on the ground and looks against z.
/// </summary>
abstract class BoxModel
{
    /// <summary>
    /// Used by the scenes and effects for placing things too, and Seam is repeated as text in
    /// BoxClips. The box is .26 wide and .282 high.
    /// </summary>
    public const float Half = .130f, Seam = .172f, Top = .282f;
    const float Round = .034f, Wall = .012f;
    protected const int Ink = 0x3B2A3A, White = 0xFFFFFF;

    public abstract string Name { get; }

    protected abstract int Body { get; }
    protected abstract int Lid { get; }
    protected abstract int Cheek { get; }
    public abstract int Tape { get; }

    /// <summary>
    /// The half extents mark out the region searched for the shape, so they must reach a little
    /// beyond it or it is cut off. The budget shrinks for the plainer levels in whole numbers: 2400
    /// gives 2400, 960 and 400.
    /// </summary>
    protected static Solid Part(Field shape, int colour, Vector3 centre, Vector3 half, int budget, float cell = .0055f, float shine = .3f) =>
        new(shape, colour, centre - half, centre + half) { Cell = cell, Budget = [budget, budget * 2 / 5, budget / 6], Shine = shine };

    /// <summary>
    /// Both the lower part and the lid are cut from this one shape, so their sides stay flush.
    /// </summary>
    static readonly Field whole = Fields.Box(new(0, Top / 2, 0), new(Half, Top / 2, Half), Round);

    /// <summary>Of the front only.</summary>
    protected static Field Front(Func<Vector3, float> figure) => p => MathF.Max(figure(p), p.Z + .05f);

    /// <summary>
    /// Leaves z out, so by itself it is a rod through the whole box; Front keeps such a figure off
    /// the back.
    /// </summary>
    protected static float Dot(Vector3 p, float x, float y, float radius) => new Vector2(p.X - x, p.Y - y).Length() - radius;

    /// <summary>
    /// A ring, cut to what lies more than .3 of the radius below its middle, which leaves the lower
    /// arc. With y = .084 and radius .021 the mouth reaches from about .078 down to .063.
    /// </summary>
    static float Smile(Vector3 p, float y, float radius, float half) => MathF.Max(MathF.Abs(Dot(p, 0, y, radius)) - half, p.Y - y + radius * .3f);

    public IEnumerable<IPart> Down()
    {
        // Raised by two walls, so the floor is .024 thick, and it reaches up to .306, above the
        // rim, so the box is open at the top.
        var inside = Fields.Box(new(0, Top / 2 + Wall * 2, 0), new(Half - Wall, Top / 2, Half - Wall), Round - Wall);
        // The rim is at .162 and the lid begins at .182, which leaves .020 between them for the
        // tape.
        var shape = Fields.Cut(Fields.Both(whole, Fields.Below(Seam - .010f), .006f), inside, .003f);
        var body = Part(shape, Body, new(0, Seam / 2, 0), new(Half + .01f, Seam / 2 + .01f, Half + .01f), 2400);
        body.Paint(Cheek, Front(p => MathF.Min(Dot(p, -.082f, .066f, .017f), Dot(p, .082f, .066f, .017f))));
        body.Paint(Ink, Front(p => Smile(p, .084f, .021f, .0042f)), .6f);
        // as if it were lit from within
        body.Paint(0xFFF0CF, p => Fields.Box(new(0, Top / 2 + Wall, 0), new(Half - Wall * .6f, Top / 2, Half - Wall * .6f), Round - Wall)(p));
        // Both glints are shifted by +.0035 from their eyes, not mirrored, as if one light shone
        // on both.
        return [body, Eye(-.050f), Glint(-.0465f), Eye(.050f), Glint(.0535f), .. DownExtras()];
    }

    static Avatar.Ball Eye(float x) => new(new(x, .092f, -Half + .0005f), -Vector3.UnitZ, .0125f) { Colour = Colour.Of(Ink, .6f), Squash = .25f };

    /// <summary>
    /// Its middle is .0025 further forward than the eye's and .0045 higher.
    /// </summary>
    static Avatar.Ball Glint(float x) => new(new(x, .0965f, -Half - .0020f), -Vector3.UnitZ, .0040f) { Colour = Colour.Of(White, .6f), Squash = .4f };

    public IEnumerable<IPart> Up()
    {
        // Unlike the lower part it is not hollowed out. The region goes from .152 to .302, beyond
        // the lid at both ends.
        var lid = Part(Fields.Both(whole, Fields.Above(Seam + .010f), .006f), Lid, new(0, (Seam + Top) / 2, 0), new(Half + .01f, (Top - Seam) / 2 + .02f, Half + .01f), 1500);
        Decorate(lid);
        return [lid, .. UpExtras()];
    }

    /// <summary>
    /// Paints the lid before Up returns it; a box with a plain lid, such as ForestBox, leaves this
    /// alone.
    /// </summary>
    protected virtual void Decorate(Solid lid) { }

    protected virtual IEnumerable<IPart> DownExtras() => [];

    protected abstract IEnumerable<IPart> UpExtras();

    /// <summary>One of them is stuck on each box.</summary>
    public IEnumerable<IPart[]> Sets()
    {
        // A spot low on the front, beside the face. The order of the sets below matters, because
        // BoxFiles numbers them as they come: heart, star, dots.
        var at = new Vector3(.086f, .030f, -Half - .002f);
        yield return [Part(Fields.Both(p => Heart(p, at), Fields.Inside(at, .05f, p => MathF.Abs(p.Z - at.Z) - .006f), .003f), Cheek, at, new(.03f, .03f, .014f), 220, .003f)];
        yield return [Part(p => MathF.Max(Star(p, at), MathF.Abs(p.Z - at.Z) - .006f), 0xFFC94D, at, new(.03f, .03f, .014f), 260, .003f, .7f)];
        yield return [.. new[] { (0f, 0f, .010f), (-.020f, .012f, .007f), (.016f, .018f, .006f) }.Select(d => new Avatar.Ball(at + new Vector3(d.Item1, d.Item2, 0), -Vector3.UnitZ, d.Item3) { Colour = Colour.Of(White, .8f), Squash = .5f, Small = true })];
    }

    static float Heart(Vector3 p, Vector3 at)
    {
        // Works in units of .022 with the tip at zero, and the absolute value mirrors one half
        // onto the other.
        float u = MathF.Abs(p.X - at.X) / .022f, v = (p.Y - at.Y) / .022f + .55f;
        // Beyond the line u + v = 1 the nearest edge is the round lobe; below it, the nearer of
        // the notch at (0, 1) and the slanting side. The sign makes the inside negative: u = 0, v
        // = .5 gives about -.354, or -.0078 after scaling back.
        float d = u + v > 1 ? MathF.Sqrt((u - .25f) * (u - .25f) + (v - .75f) * (v - .75f)) - MathF.Sqrt(2) / 4
            : MathF.Min(MathF.Sqrt(u * u + (v - 1) * (v - 1)), (new Vector2(u, v) - new Vector2(.5f * MathF.Max(u + v, 0))).Length()) * MathF.Sign(u - v);
        return d * .022f;
    }

    static float Star(Vector3 p, Vector3 at)
    {
        // Runs through five units in a full turn, with a tip at each whole number and one of them
        // pointing up.
        float u = p.X - at.X, v = p.Y - at.Y, a = MathF.Atan2(u, v) / MathF.Tau * 5;
        // The edge is .021 from the middle at a tip and about .011 halfway between two tips. The
        // power below 1 makes it fall off quickly beside a tip, so the tips are slender. This is a
        // difference along the ray, not the true distance to the edge.
        return MathF.Sqrt(u * u + v * v) - .021f * (1 - .48f * MathF.Pow(MathF.Abs(a - MathF.Round(a)) * 2, .8f));
    }

    /// <summary>
    /// All parts go into one mesh and get the same level. The shade is optional and is only passed
    /// on.
    /// </summary>
    public static MeshData Mesh(string name, int level, IEnumerable<IPart> parts, Field shade = null)
    {
        var maker = new MeshMaker();
        foreach (var part in parts)
            part.Build(maker, level);
        return maker.Finish(name, null, null, shade);
    }
}

/// <summary>A cake with icing that runs down, and a cherry.</summary>
sealed class SweetBox : BoxModel
{
    public override string Name => "sweets";
    protected override int Body => 0xF9B3C2;
    protected override int Lid => 0xFFF3E4;
    protected override int Cheek => 0xF27F96;
    public override int Tape => 0xE8566C;

    /// <summary>
    /// Negative above a wavy line, so the icing covers the top and its edge runs between .210 and
    /// .238. The 8 must stay whole, or the wave would break at the back where the angle jumps.
    /// </summary>
    protected override void Decorate(Solid lid) => lid.Paint(0xF27F96, p =>
        Seam + .052f + .014f * MathF.Sin(MathF.Atan2(p.X, p.Z) * 8) - p.Y);

    protected override IEnumerable<IPart> UpExtras()
    {
        // Its middle is lower than its radius, so it sinks into the lid instead of balancing on
        // it; the stalk in turn starts inside it.
        yield return new Avatar.Ball(new(0, Top + .024f, 0), Vector3.UnitY, .032f) { Colour = Colour.Of(0xD63F52, .95f), Squash = .95f };
        yield return new Strand(_ => Vector3.UnitZ, new(0, Top + .045f, 0, .004f), new(.012f, Top + .075f, 0, .003f), new(.034f, Top + .095f, 0, .003f)) { Root = Colour.Of(0x7FA35A), Tip = Colour.Of(0x5C8A48), Flat = 1, Ridge = 0, Steps = 6, Around = 6 };
        int[] colours = [0x7CCDE8, 0xFFC94D, 0x8CCBB0, 0xB79CE8];
        for (int i = 0; i < 12; i++)
        {
            // A spiral of sprinkles from .040 to about .100 from the middle, which keeps them
            // clear of the cherry with its radius of .032.
            float a = i * 2.39996f, r = .040f + .018f * MathF.Sqrt(i);
            yield return new Avatar.Ball(new(MathF.Sin(a) * r, Top + .001f, MathF.Cos(a) * r), Vector3.UnitY, .0065f) { Colour = Colour.Of(colours[i % 4], .5f), Squash = .7f, Small = true };
        }
    }
}

/// <summary>A bear in moss green with a leaf on its head.</summary>
sealed class ForestBox : BoxModel
{
    public override string Name => "forest";
    protected override int Body => 0xA8D5B0;
    protected override int Lid => 0x7FBF92;
    protected override int Cheek => 0xF6A9A0;
    public override int Tape => 0xB5713F;

    protected override IEnumerable<IPart> UpExtras()
    {
        // Takes -1 and 1 only, one ear on each side; the paler inner ear sits .018 further
        // forward.
        for (int side = -1; side <= 1; side += 2)
        {
            yield return new Avatar.Ball(new(.088f * side, Top + .012f, 0), Vector3.UnitZ, .044f) { Colour = Colour.Of(Lid, .1f), Squash = .55f };
            yield return new Avatar.Ball(new(.088f * side, Top + .010f, -.018f), Vector3.UnitZ, .024f) { Colour = Colour.Of(0xF4E6C8, .1f), Squash = .5f };
        }
        // The fourth number swells from .004 to .024 and shrinks again, which gives the leaf its
        // breadth. A smaller leaf starts a little higher and bends the other way.
        yield return new Strand(_ => Vector3.UnitY, new(0, Top - .004f, 0, .004f), new(.01f, Top + .035f, 0, .006f), new(.035f, Top + .060f, -.004f, .024f), new(.075f, Top + .070f, -.004f, .004f)) { Root = Colour.Of(0x5C8A48), Tip = Colour.Of(0xBFE07A), Flat = .25f, Ridge = .3f, Steps = 10 };
        yield return new Strand(_ => Vector3.UnitY, new(0, Top + .010f, 0, .004f), new(-.018f, Top + .034f, 0, .010f), new(-.034f, Top + .046f, -.004f, .017f), new(-.060f, Top + .046f, -.004f, .003f)) { Root = Colour.Of(0x5C8A48), Tip = Colour.Of(0x9CCB6A), Flat = .25f, Ridge = .3f, Steps = 8 };
    }
}

/// <summary>The night with a moon and stars on its lid.</summary>
sealed class NightBox : BoxModel
{
    public override string Name => "night";
    protected override int Body => 0x8E97E0;
    protected override int Lid => 0x4E57A8;
    protected override int Cheek => 0xF2A3C4;
    public override int Tape => 0xFFD873;

    protected override void Decorate(Solid lid) => lid.Paint(0xFFE7A0, p =>
    {
        // Holds the distance to the nearest spot so far; 1 is further than the lid is large, so
        // the first spot replaces it near the lid.
        float d = 1;
        for (int i = 0; i < 11; i++)
        {
            // The fraction of i * .618 spreads the heights without a pattern between .202 and
            // .267, within the lid: index 1 gives about .242 and index 2 about .217.
            float a = i * 2.39996f, y = Seam + .030f + .065f * (i * .618f % 1);
            d = MathF.Min(d, (p - new Vector3(MathF.Sin(a) * Half, y, MathF.Cos(a) * Half)).Length() - .007f);
        }
        return d;
    }, .6f);

    protected override IEnumerable<IPart> UpExtras()
    {
        var at = new Vector3(0, Top + .050f, 0);
        // A disc less a smaller disc shifted up and to one side leaves a crescent, and the z term
        // makes it a slab. Taking off .004 grows it all round, to .060 in radius, so its foot at
        // .272 is sunk into the lid, whose top is at .282.
        Field moon = p => MathF.Max(MathF.Max(new Vector2(p.X - at.X, p.Y - at.Y).Length() - .056f, .046f - new Vector2(p.X - at.X - .026f, p.Y - at.Y - .014f).Length()), MathF.Abs(p.Z) - .012f) - .004f;
        yield return Part(moon, 0xFFE08A, at, new(.07f, .07f, .03f), 700, .0042f, .7f);
        // Lies in the hollow of the crescent, close to the middle of the disc that was taken away.
        yield return new Avatar.Ball(at + new Vector3(.030f, .016f, 0), Vector3.UnitZ, .013f) { Colour = Colour.Of(White, .9f), Squash = .6f, Small = true };
    }
}

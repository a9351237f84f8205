/*
 * Lays waving falls around the back and beside the face, then sweeps the front to one side.
 */
namespace Content.Avatar.Wardrobe;

sealed class WavyBob() : HairStyle("hair_wavy_bob")
{
    protected override void Make()
    {
        Cap(2.09f);
        // The last value changes sign with the side, mirroring the waves; the middle lock takes
        // the positive one.
        for (int i = -6; i <= 6; i++)
            Fall(180 + i * 6, 180 + i * 18.5f, 1.560f + (i & 1) * .022f, .072f, .034f, .060f, i < 0 ? -.040f : .040f);
        Fall(26, 68, 1.600f, .052f, .034f, .055f, .034f);
        Fall(-24, -70, 1.600f, .052f, .034f, .055f, -.034f);
        // swept to one side
        Sweep(30, -12, 18, .052f, .030f, 78);
        Sweep(30, -40, 6, .054f, .032f, 80);
        Sweep(28, -64, -12, .046f, .034f, 82);
        Sweep(30, 40, 10, .048f, .030f, 78);
        Sweep(30, 62, -10, .046f, .032f, 80);
    }
}

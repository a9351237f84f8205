namespace Content.Avatar.Wardrobe;

sealed class LongWaves() : HairStyle("hair_long_waves")
{
    protected override void Make()
    {
        Cap(2.09f);
        for (int i = -6; i <= 6; i++)
            Fall(180 + i * 6, 180 + i * 18f, 1.30f + .0042f * i * i + (i & 1) * .022f, .066f, .026f, -.078f + .0008f * i * i, i % 2 == 0 ? .020f : -.020f);
        Fall(24, 72, 1.45f, .047f, .030f, -.055f, .018f);
        Fall(-20, -74, 1.45f, .047f, .030f, -.055f, -.018f);
        Sweep(24, -18, 16, .052f, .030f, 78);
        Sweep(24, -44, 4, .054f, .032f, 80);
        Sweep(22, -66, -14, .046f, .034f, 82);
        Sweep(24, 32, 12, .046f, .028f, 78);
        Sweep(24, 56, -8, .048f, .032f, 80);
    }
}

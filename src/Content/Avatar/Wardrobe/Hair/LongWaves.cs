namespace Content.Avatar.Wardrobe;

sealed class LongWaves() : HairStyle("hair_long_waves")
{
    protected override void Make()
    {
        Cap(2.09f);
        // all of a side swing the same way, so that waves run around the head
        for (int i = -6; i <= 6; i++)
            Fall(180 + i * 6, 180 + i * 18f, 1.27f + .0042f * i * i + (i & 1) * .030f, .070f, .030f, -.070f + .0008f * i * i, i < 0 ? -.046f : .046f);
        Fall(24, 72, 1.43f, .052f, .032f, -.045f, .040f);
        Fall(-20, -74, 1.43f, .052f, .032f, -.045f, -.040f);
        Sweep(24, -18, 16, .052f, .030f, 78);
        Sweep(24, -44, 4, .054f, .032f, 80);
        Sweep(22, -66, -14, .046f, .034f, 82);
        Sweep(24, 32, 12, .046f, .028f, 78);
        Sweep(24, 56, -8, .048f, .032f, 80);
    }
}

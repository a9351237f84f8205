namespace Content.Avatar.Wardrobe;

sealed class LongWaves() : HairStyle("hair_long_waves")
{
    protected override void Make()
    {
        Cap(1.76f);
        for (int i = -6; i <= 6; i++)
            Fall(180 + i * 5, 180 + i * 18f, 1.31f + .012f * i * i * .35f, .066f, .028f, .020f, .010f * (i % 2 == 0 ? 1 : -1));
        Fall(20, 70, 1.42f, .050f, .030f, .010f, .010f);
        Fall(-40, -72, 1.42f, .050f, .030f, .010f, -.010f);
        Sweep(24, -18, 16, .052f, .030f, 78);
        Sweep(24, -44, 4, .054f, .032f, 80);
        Sweep(22, -66, -14, .046f, .034f, 82);
        Sweep(24, 32, 12, .046f, .028f, 78);
        Sweep(24, 56, -8, .048f, .032f, 80);
    }
}

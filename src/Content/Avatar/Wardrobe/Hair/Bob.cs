namespace Content.Avatar.Wardrobe;

sealed class Bob() : HairStyle("hair_bob")
{
    protected override void Make()
    {
        Cap(1.76f);
        for (int i = -6; i <= 6; i++)
            Fall(180 + i * 6, 180 + i * 19.5f, 1.690f + .004f * (i & 1), .064f, .030f, -.016f);
        Fall(30, 68, 1.700f, .046f, .030f, -.012f);
        Fall(-30, -68, 1.700f, .046f, .030f, -.012f);
        for (int i = -3; i <= 3; i++)
            Sweep(i * 6, i * 15.5f, 6 - i * i * 1.1f, .046f, .026f);
    }
}

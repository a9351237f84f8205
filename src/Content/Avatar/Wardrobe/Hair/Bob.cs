/*
 * Lays a fan of falls around the back, one at each side of the face, and a fringe.
 */
namespace Content.Avatar.Wardrobe;

sealed class Bob() : HairStyle("hair_bob")
{
    protected override void Make()
    {
        Cap();
        // The bit test gives 1 for negative odd i too, so both sides alternate alike.
        for (int i = -6; i <= 6; i++)
            Fall(180 + i * 7, 180 + i * 19.5f, 1.695f + .006f * (i & 1), .062f, .024f, -.052f);
        Fall(34, 70, 1.712f, .044f, .026f, -.040f);
        Fall(-34, -70, 1.712f, .044f, .026f, -.040f);
        for (int i = -3; i <= 3; i++)
            Sweep(i * 6, i * 15.5f, 6 - i * i * 1.1f, .046f, .026f);
    }
}

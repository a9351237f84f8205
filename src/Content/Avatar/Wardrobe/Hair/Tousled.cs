/*
 * Covers back and sides with upward sweeps, the crown with a ring, and the front with locks placed
 * one by one.
 */
namespace Content.Avatar.Wardrobe;

sealed class Tousled() : HairStyle("hair_tousled")
{
    protected override void Make()
    {
        Cap();
        for (int i = -6; i <= 6; i++)
            Sweep(180 + i * 12, 180 + i * 17, -56 + i * i * 1.1f, .058f, .026f, 70, i % 2 == 0 ? 5 : -5);
        // The remainder scatters the heights: 0, 7, 3, 10, 6 and so on, without a repeat in nine
        // locks.
        for (int i = 0; i < 9; i++)
            Sweep(i * 40, i * 40 + 34, 34 + i * 7 % 11, .050f, .044f, 86);
        Sweep(-52, -8, 17, .044f, .036f, 70);
        Sweep(-44, 14, 11, .046f, .040f, 74);
        Sweep(-36, 36, 8, .046f, .040f, 76);
        Sweep(-20, 58, -4, .044f, .034f, 76);
        Sweep(-56, -32, 10, .044f, .034f, 68);
        Sweep(-64, -60, -6, .042f, .030f, 68);
        Sweep(84, 80, -18, .036f, .024f, 50);
        Sweep(-84, -80, -18, .036f, .024f, 50);
    }
}

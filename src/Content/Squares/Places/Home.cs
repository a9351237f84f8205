/*
 * Builds a row of 27 houses along z = 10.7 and a tree with a swing in front of it. Trunk, crown,
 * fruit and swing are measured from one foot point, x and z, and the swing's place also depends on
 * the branch that reaches out to x - 1.05.
 */
using Content.Modelling;

namespace Content.Squares.Places;

/// <summary>Tiong Bahru: white houses with round corners and striped awnings, and the old tree with its swing.</summary>
sealed class Home() : Place("home")
{
    static readonly int[] walls = [0xFFF9F0, 0xFFF1E2, 0xFDF6EA], awnings = [0xF2776B, 0x7CCDB2, 0xFFC94D, 0x7DB4EA];

    protected override void Make()
    {
        // 15 and 16 keep the indexes above 0 from i = -13 on; with 3 walls and 4 awnings, a pair
        // comes back after 12 houses.
        for (int i = -13; i <= 13; i++)
            House(i * 2.35f - 1.2f, 10.7f, 1.08f, i % 2 == 0 ? 1.8f : 2.05f, walls[(i + 15) % walls.Length], awnings[(i + 16) % awnings.Length], true);
        const float x = .85f, z = 8.8f;
        Soft(Fields.Blend(.12f, Fields.Limb(new(x, -.05f, z, .26f), new(x - .02f, .7f, z, .17f), new(x + .05f, 1.5f, z, .15f)),
                Fields.Limb(new(x, 1.1f, z, .13f), new(x - .5f, 1.75f, z, .10f), new(x - 1.05f, 1.95f, z, .08f))),
            0xB98266, new(x - .3f, 1, z), new(1.1f, 1.2f, .4f), 500);
        Soft(Fields.Blend(.18f, Fields.Ellipsoid(new(x, 2.45f, z), new(.95f, .75f, .8f)), Fields.Ellipsoid(new(x - .85f, 2.25f, z + .1f), new(.62f, .48f, .55f)),
                Fields.Ellipsoid(new(x + .75f, 2.2f, z), new(.62f, .5f, .55f)), Fields.Ellipsoid(new(x + .1f, 3.0f, z), new(.6f, .45f, .55f))),
            0x86CB92, new(x, 2.5f, z), new(1.7f, 1.1f, 1), 900, (0x6DB98F, p => p.Y - 2.12f));
        // 7 and 5 share no factor with 12, so each of twelve columns and each of twelve heights is
        // used once.
        for (int i = 0; i < 12; i++)
            Plant.Ball(At(x + ((i * 7) % 12 - 5.5f) * .2f, z - .66f + .03f * (i % 4)), new(0, 2.2f + ((i * 5) % 12) * .075f, 0), new(.055f), i % 2 == 0 ? 0xF2A08F : 0xFFC94D, 6, 4);
        for (int side = -1; side <= 1; side += 2)
            Box(new(x - .95f + side * .17f, 1.15f, z - .05f), new(.012f, .75f, .012f), 0xE8CFA8, 0);
        Box(new(x - .95f, .42f, z - .05f), new(.24f, .025f, .10f), 0xF2776B, .01f);
    }
}

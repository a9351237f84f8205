/*
 * Builds a wall panel with a framed opening for photos, a name plate and a string of lamps.
 * Function, Opening and Sign describe the places to be filled, and Make builds frame and plate
 * around the same numbers, so change them together.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

/// <summary>A whole wall of a room, on which one photo follows the other.</summary>
sealed class PhotoWall() : Furniture("wall_photos", "Photo wall", "照片墙", "picture", 120, 16, 16, 0)
{
    const int TurnsThroughPhotos = 21;
    const float Side = 2, Thick = .06f;

    public override bool Hangs => true;
    public override string Kind => "photowall";
    public override (int Type, string How) Function => (TurnsThroughPhotos, "4,3");
    /// <summary>
    /// Half sizes of 1.2 and .9 give the 4 to 3 shape named in Function. The inner edges of the
    /// frame boards in Make fall exactly on them.
    /// </summary>
    public override Opening Opening => new(new(0, .35f, .05f), 1.2f, .9f) { Turns = true };

    public override Vector3? Sign => new(0, 1.35f, .146f);

    // Its back stands in the wall that was there.
    protected override float Ground(Vector3 p) => 1;

    protected override void Make()
    {
        // Set back by its own half depth, so the front is at z = 0 and the rest lies behind.
        Board(new(0, 0, -Thick), new(Side, Side, Thick), 0xF3E9FB, .01f, .05f);
        for (int i = 0; i < 8; i++)
            Board(new(-1.75f + i * .5f, -1.5f, .006f), new(.235f, .42f, .006f), 0xFFF9F4, .004f, .1f);
        Board(new(0, -1.02f, .02f), new(Side, .035f, .02f), 0xFFF9F4, .012f, .2f);
        Board(new(0, -1.94f, .018f), new(Side, .06f, .018f), 0xFFF9F4, .012f, .2f);
        foreach (int side in new[] { -1, 1 })
        {
            Board(new(side * 1.25f, .35f, .05f), new(.05f, 1, .05f), Tints.Wood, .025f, .35f);
            Board(new(0, .35f + side * .95f, .048f), new(1.2f, .05f, .048f), Tints.Wood, .025f, .35f);
        }
        Board(new(0, 1.35f, .115f), new(.78f, .1f, .025f), 0x7A5A4C, .02f, .3f);
        // Little lamps on a string, from corner to corner.
        static float Sag(float x) => 1.78f - .2f * (1 - x * x / 3.61f);
        int[] tones = [Tints.Sun, Tints.Coral, Tints.Mint, Tints.Sky, Tints.Lilac];
        for (int i = 0; i < 9; i++)
        {
            // Lamps hang .06 below the string at their own x, so they follow it if Sag changes.
            var lamp = new Vector3(-1.7f + i * .425f, Sag(-1.7f + i * .425f) - .06f, .05f);
            Add(Fields.Ellipsoid(lamp, new(.04f, .055f, .04f)), tones[i % tones.Length], lamp, new(.07f), 46, .6f, .022f);
        }
        // The string is a tube around the curve, cut off at x = 1.9 on both sides. There Sag gives
        // 1.78, and 1.58 in the middle.
        Add(p => MathF.Max(new Vector2(p.Y - Sag(p.X), p.Z - .03f).Length() - .018f, MathF.Abs(p.X) - 1.9f), 0xB98A6A, new(0, 1.68f, .03f), new(1.94f, .16f, .05f), 260, .1f, .022f);
    }
}

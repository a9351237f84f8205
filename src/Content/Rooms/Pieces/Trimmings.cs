/*
 * Builds decorations that span a whole four-metre wall, modelled in metres with x along the wall
 * and y up. The base class fixes their category, zero sizes and Kind, and the subclasses add their
 * shapes in Make. Both measure down from High and space their parts along Wide.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

/// <summary>Takes a whole wall. It is made for the left one: along x, from the corner, on a wall four metres wide and high.</summary>
abstract class Trimming(string id, string english, string chinese, int price) : Furniture(id, english, chinese, "picture", price, 0, 0, 0)
{
    protected const float Wide = 4, High = 4;

    public override string Kind => "ornament";
}

sealed class FairyLights() : Trimming("trim_lights", "Fairy lights", "小彩灯", 70)
{
    const int Swags = 4;

    /// <summary>
    /// The remainder restarts the sine at each whole metre: the cord is at 3.92 there and sinks to
    /// 3.66 at x = .5.
    /// </summary>
    static float Height(float x) => High - .08f - .26f * MathF.Sin(x * Swags / Wide % 1 * MathF.PI);

    protected override void Make()
    {
        // Max cuts the endless cord off 1.97 either side of the middle, so it runs from .03 to
        // 3.97.
        Add(p => MathF.Max(new Vector2(p.Y - Height(p.X), p.Z - .05f).Length() - .013f, MathF.Abs(p.X - Wide / 2) - 1.97f), 0x8A6A5C, new(Wide / 2, High - .2f, .05f),
            new(2, .2f, .04f), 420, .2f, .02f);
        int[] tones = [0xFFD97A, 0xF9A79C, 0xA9E0C8, 0xFFD97A, 0xB9D7F3, 0xD2C2F0];
        for (int i = 0; i < Swags * 4; i++)
        {
            // Half steps keep bulbs off the high points: .125, .375, .625 and .875 in the first
            // swag.
            float x = (i + .5f) * Wide / (Swags * 4), y = Height(x) - .06f;
            Add(Fields.Ellipsoid(new(x, y, .06f), new(.042f, .06f, .042f)), tones[i % tones.Length], new(x, y, .06f), new(.07f, .09f, .07f), 56, .6f, .016f);
        }
    }
}

sealed class WallIvy() : Trimming("trim_ivy", "Ivy over the wall", "墙头常春藤", 60)
{
    protected override void Make()
    {
        // In four parts: each has its own triangles.
        for (int part = 0; part < 4; part++)
        {
            float from = part * Wide / 4;
            List<Field> leaves = [];
            for (int i = 0; i < 6; i++)
            {
                // Counts on through the parts, 0 to 23, so tilt and drop don't restart at a seam:
                // 1 gives .4 radians and .175.
                int n = part * 6 + i;
                var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, (n * 3 % 5 - 2) * .4f);
                leaves.Add(Fields.At(Fields.Ellipsoid(default, new(.115f, .15f, .07f)), new(from + .13f + i * .148f, High - .02f - n * 5 % 7 * .035f, .05f), turn));
            }
            Add(Fields.Blend(.015f, [.. leaves]), part % 2 == 0 ? Tints.Leaf : 0x74C09A, new(from + .5f, High - .12f, .05f), new(.62f, .36f, .13f), 370, .2f, .024f)
                .Paint(0x93D5AC, p => High - .06f - p.Y + .06f * MathF.Sin(p.X * 19), .2f);
        }
    }
}

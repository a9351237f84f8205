/*
 * Draws a flower pot, its soil and a small face by way of the brush. Draw turns the outlines of
 * pot and soil about the upright axis and then, except at the coarsest level, calls Face, which
 * sets eyes, cheeks and mouth on the wall. Face relies on the belly's slope, so a change to the
 * pot's outline has to be carried over to it.
 */
using System;
using System.Numerics;

namespace Content.Garden;

/// <summary>Every flower lives in a pot that feels as it does: asleep while it sprouts, happy in bloom, sad when it withers.</summary>
static class Pot
{
    public enum Mood { Asleep, Awake, Happy, Sad }

    /// <summary>The soil's height; the ground is a little below the origin.</summary>
    public const float Soil = .17f, Ground = -.125f;

    const float Radius = .285f, Rim = .2f;
    const int Ink = 0x4A3038, Earth = 0x7A5546, DarkEarth = 0x5E4038;

    public static void Draw(Brush brush, int colour, Mood mood)
    {
        int light = Modelling.Colour.Mix(colour, 0xFFFFFF, .45f), dark = Modelling.Colour.Mix(colour, 0x7A4A50, .22f);
        // The outline runs from the middle of the bottom up the outside, over the rim and down
        // inside to the soil.
        brush.Turned(16, .3f, (0, Ground, dark), (.17f, Ground, dark), (.205f, Ground + .02f, colour), (.255f, .04f, colour),
            (Radius - .01f, .125f, colour),
            (Radius + .02f, .135f, light), (Radius + .028f, .17f, light), (Radius + .015f, Rim, light), (Radius - .03f, Rim, light),
                (Radius - .045f, Soil, dark));
        // The soil's edge starts at radius .265 and height .14, within the wall, so no gap shows
        // beside it. Its middle rises to .19 and stays below the rim at .2.
        brush.Turned(12, .02f, (Radius - .02f, Soil - .03f, DarkEarth), (Radius - .05f, Soil - .006f, DarkEarth),
            (.14f, Soil + .014f, Earth), (0, Soil + .02f, Earth));
        if (brush.Level < 2)
            Face(brush, mood);
    }

    static void Face(Brush brush, Mood mood)
    {
        // Where the belly is at that height, and how it leans.
        Matrix4x4 On(float angle, float height) =>
            Matrix4x4.CreateRotationX(.26f) * Matrix4x4.CreateTranslation(0, height, .2f + (height - Ground) * .315f)
                * Matrix4x4.CreateRotationY(angle);
        foreach (int side in new[] { -1, 1 })
        {
            float angle = side * .3f;
            // The turn about the upright axis comes last in On, so an angle slides a feature
            // around the pot without lifting it off. At a height of .035 it lies .25 from the
            // axis, just within the wall.
            brush.In(On(angle, .035f), () =>
            {
                if (mood is Pot.Mood.Awake or Pot.Mood.Happy)
                {
                    brush.Ball(default, new(.022f, .029f, .009f), Ink, Ink, 8, 5, .6f);
                    brush.Ball(new(-.007f, .011f, .008f), new(.007f, .008f, .004f), 0xFFFFFF, 0xFFFFFF, 5, 3, .6f);
                }
                else
                {
                    // The ends go half as far the other way as the middle. A positive bend thus
                    // arches the closed eye upwards for Sad, and a negative one lets it hang like
                    // a sleeper's lid.
                    float bend = mood == Pot.Mood.Sad ? .012f : -.012f;
                    brush.Stalk(Ink, Ink, new(-.024f, -bend / 2, 0, .005f), new(0, bend, .006f, .006f), new(.024f, -bend / 2, 0, .005f));
                }
            });
            brush.In(On(side * .47f, -.005f), () => brush.Ball(default, new(.024f, .015f, .004f), 0xF7A3A0, 0xF7A3A0, 7, 3));
        }
        brush.In(On(0, .005f), () =>
        {
            if (mood == Pot.Mood.Happy)
                brush.Ball(new(0, -.004f, 0), new(.02f, .017f, .006f), 0xC9485A, 0x8E3146, 7, 4);
            else
            {
                // Asleep and Awake share the smile: its corners are at .0045 and its middle at
                // -.009. Sad turns this round.
                float bend = mood == Pot.Mood.Sad ? .01f : -.009f;
                brush.Stalk(Ink, Ink, new(-.018f, -bend / 2, 0, .004f), new(0, bend, .004f, .005f), new(.018f, -bend / 2, 0, .004f));
            }
        });
    }
}

/*
 * Turns a view's name into a camera for the preview stage: a table gives the orbit round the
 * avatar, which becomes an eye and a target point, and a name without a row, null included,
 * throws.
 */
using System;
using System.Numerics;
using Content.Modelling.Preview;

namespace Content.Avatar;

static class View
{
    public static Stage Stage(string name)
    {
        var (turn, height, at, far, wide) = name switch
        {
            "front" => (0f, 1.45f, 1.14f, 5.6f, 26f),
            "side" => (90f, 1.45f, 1.14f, 5.6f, 26f),
            "back" => (180f, 1.45f, 1.14f, 5.6f, 26f),
            "headback" => (150f, 1.98f, 1.80f, 2.6f, 24f),
            "quarter" => (35f, 1.5f, 1.14f, 5.6f, 26f),
            "face" => (8f, 1.98f, 1.90f, 2.4f, 22f),
            "faceside" => (55f, 1.98f, 1.90f, 2.4f, 22f),
            "top" => (14f, 1.75f, 1.42f, 2.6f, 20f),
            "hips" => (14f, 1.2f, 1.10f, 2.6f, 20f),
            "lap" => (30f, 2.2f, 1.02f, 2.6f, 14f),
            "lapfront" => (0f, 1.35f, 1.02f, 2.6f, 22f),
            "armpit" => (75f, 1.3f, 1.35f, 2.6f, 14f),
            "lapside" => (80f, 1.35f, 1.02f, 2.6f, 22f),
            "feet" => (30f, .55f, .14f, 2.2f, 18f),
            "shoe" => (30f, .40f, .07f, 1.3f, 17f),
            "palm" => (-75f, 1.05f, 1.02f, 1.3f, 14f),
            "forearm" => (0f, 1.2f, 1.12f, 1.2f, 16f),
            "arm" => (0f, 1.2f, 1.15f, 2.6f, 16f),
            "hand" => (-40f, 1.15f, 1.0f, 2.2f, 14f),
            _ => throw new ArgumentException("no view \"" + name + "\""),
        };
        float a = turn * MathF.PI / 180, aside = name is "forearm" ? -.31f : name is "palm" ? -.36f : 0;
        // Turn 0 looks from +Z and 90 from +X, so "side" puts the eye at (5.6, 1.45, 0) and the
        // target at (0, 1.14, 0). Aside moves both by the same amount, which leaves the direction
        // of view unchanged.
        return new() { Eye = new(MathF.Sin(a) * far + aside, height, MathF.Cos(a) * far), Target = new(aside, at, 0), FieldOfView = wide };
    }
}

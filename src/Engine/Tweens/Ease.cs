/*
 * Turns the linear progress of a tween into eased progress. Easing.Evaluate splits an Ease into a
 * curve family and a direction by arithmetic, and In holds just the accelerating form of each
 * family, from which the other two directions are mirrored.
 */
using System;

namespace Engine;

/// <summary>How a tween gets from its start to its end.</summary>
public enum Ease
{
    /// <summary>
    /// Evaluate computes with these positions: Linear stays 0 and each family keeps the order In,
    /// Out, InOut, with families in the order of the cases of In.
    /// </summary>
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,
}

public static class Easing
{
    const float Overshoot = 1.70158f;

    /// <summary>From 0 at 0 to 1 at 1; some go beyond on the way.</summary>
    public static float Evaluate(Ease ease, float t)
    {
        if (t <= 0)
            return 0;
        if (t >= 1)
            return 1;
        if (ease == Ease.Linear)
            return t;
        // InOutCubic is 9, so kind is 2 and the remainder 2; at t = 0.25 that gives In(2, 0.5) / 2
        // = 0.0625.
        int kind = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => In(kind, t),
            1 => 1 - In(kind, 1 - t),
            _ => t < 0.5f ? In(kind, t * 2) / 2 : 1 - In(kind, 2 - t * 2) / 2,
        };
    }

    static float In(int kind, float t) => kind switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => MathF.Pow(2, 10 * (t - 1)),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        8 => t * t * ((Overshoot + 1) * t - Overshoot),
        _ => 1 - Bounce(1 - t),
    };

    static float Bounce(float t)
    {
        // This is 2.75 squared, so the first arc reaches exactly 1 at t = 1 / 2.75.
        const float Height = 7.5625f;
        if (t < 1 / 2.75f)
            return Height * t * t;
        if (t < 2 / 2.75f)
            return Height * (t -= 1.5f / 2.75f) * t + 0.75f;
        if (t < 2.5f / 2.75f)
            return Height * (t -= 2.25f / 2.75f) * t + 0.9375f;
        return Height * (t -= 2.625f / 2.75f) * t + 0.984375f;
    }
}

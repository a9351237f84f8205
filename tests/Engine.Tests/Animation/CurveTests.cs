/*
 * Checks curve and gradient evaluation against values worked out independently: Bezier easing,
 * wrapping outside the keys, stepped keys, and gradients whose colour and alpha have separate
 * keys.
 */
using System;
using Xunit;

namespace Engine.Tests;

public class CurveTests
{
    [Theory]
    [InlineData(0.25f, 0.1f, 0.25f, 1f, 0.5f)]
    [InlineData(0.42f, 0f, 0.58f, 1f, 0.25f)]
    [InlineData(0.32f, 1.25f, 0.2f, 1f, 0.1f)]
    public void A_bezier_easing_goes_through_its_points(float x1, float y1, float x2, float y2, float time)
    {
        // Walked along the curve itself, in small steps.
        double best = 1, expected = 0;
        // The curve gives x and y by parameter t, but easing asks for y by x. The walk keeps the y
        // of the point whose x lies nearest to the wanted time.
        for (double t = 0; t <= 1; t += 1e-5)
        {
            double s = 1 - t, x = 3 * s * s * t * x1 + 3 * s * t * t * x2 + t * t * t;
            if (Math.Abs(x - time) < best)
                (best, expected) = (Math.Abs(x - time), 3 * s * s * t * y1 + 3 * s * t * t * y2 + t * t * t);
        }
        Assert.Equal(expected, AnimationCurve.Bezier(x1, y1, x2, y2).Evaluate(time), 3);
    }

    [Theory]
    [InlineData(WrapMode.Clamp, 2.5f, 10f)]
    [InlineData(WrapMode.Loop, 2.5f, 5f)]
    [InlineData(WrapMode.PingPong, 1.25f, 7.5f)]
    [InlineData(WrapMode.Loop, -0.25f, 7.5f)]
    public void Outside_its_keys_a_curve_wraps(WrapMode mode, float time, float value)
    {
        // With keys at 0 and 1 the value is ten times the wrapped time: Loop takes 2.5 to 0.5 and
        // -0.25 to 0.75, PingPong reflects 1.25 to 0.75.
        var curve = AnimationCurve.Linear(0, 0, 1, 10);
        curve.Before = curve.After = mode;
        Assert.Equal(value, curve.Evaluate(time), 4);
    }

    [Fact]
    public void An_infinite_slope_is_a_step()
    {
        // The infinite outgoing slope holds the value 1 right up to the next key, where 2 applies
        // at once.
        var curve = new AnimationCurve(new CurveKey(0, 1, 0, float.PositiveInfinity), new CurveKey(1, 2));
        Assert.Equal(1, curve.Evaluate(0.99f));
        Assert.Equal(2, curve.Evaluate(1));
    }

    [Fact]
    public void A_gradient_blends_colour_and_alpha_by_their_own_keys()
    {
        var gradient = new Gradient { Colors = [new(Color.Black, 0.5f), new(Color.White, 1)], Alphas = [new(0, 0), new(1, 1)] };
        // Time 0.25 lies before the first colour key, so black holds while alpha is already a
        // quarter. At 0.75 colour is halfway from 0.5 to 1.
        Assert.Equal(new Color(0, 0, 0, 0.25f), gradient.Evaluate(0.25f));
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f, 0.75f), gradient.Evaluate(0.75f));
    }
}

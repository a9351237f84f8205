using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>What a curve answers outside its first and last key.</summary>
public enum WrapMode { Clamp, Loop, PingPong }

/// <summary>Which sides of a key pull with their own weight instead of a third of the way.</summary>
[Flags]
public enum WeightedMode { None = 0, In = 1, Out = 2, Both = 3 }

/// <summary>A point of a curve. Tangents are slopes (value per time); an infinite one makes a step. Weights are fractions of the way to the neighbour.</summary>
[Serializable]
public struct CurveKey(float time, float value, float inTangent = 0, float outTangent = 0)
{
    public float Time = time, Value = value;
    public float InTangent = inTangent, OutTangent = outTangent;
    public float InWeight, OutWeight;
    public WeightedMode Weighted;
}

/// <summary>A value over time through keys, each with its own slopes.</summary>
[Serializable]
public sealed class AnimationCurve
{
    const float Third = 1 / 3f;

    /// <summary>By time. Use <see cref="Add"/> to keep the order.</summary>
    public List<CurveKey> Keys = [];
    public WrapMode Before, After;

    public AnimationCurve() { }

    public AnimationCurve(params ReadOnlySpan<CurveKey> keys)
    {
        foreach (var key in keys)
            Add(key);
    }

    public static AnimationCurve Linear(float fromTime, float from, float toTime, float to)
    {
        float slope = fromTime == toTime ? 0 : (to - from) / (toTime - fromTime);
        return new(new CurveKey(fromTime, from, slope, slope), new CurveKey(toTime, to, slope, slope));
    }

    public static AnimationCurve EaseInOut(float fromTime, float from, float toTime, float to) =>
        new(new CurveKey(fromTime, from), new CurveKey(toTime, to));

    /// <summary>From 0 to 1 with the two control points of a cubic Bézier easing.</summary>
    public static AnimationCurve Bezier(float x1, float y1, float x2, float y2) =>
        new(
            new CurveKey(0, 0) { OutTangent = x1 == 0 ? 0 : y1 / x1, OutWeight = x1, Weighted = WeightedMode.Out },
            new CurveKey(1, 1) { InTangent = x2 == 1 ? 0 : (1 - y2) / (1 - x2), InWeight = 1 - x2, Weighted = WeightedMode.In });

    public float Duration => Keys.Count == 0 ? 0 : Keys[^1].Time;

    /// <summary>Puts the key at its time, after those of the same time; answers its index.</summary>
    public int Add(CurveKey key)
    {
        int at = Keys.Count;
        while (at > 0 && Keys[at - 1].Time > key.Time)
            at--;
        Keys.Insert(at, key);
        return at;
    }

    public float Evaluate(float time)
    {
        int count = Keys.Count;
        if (count == 0)
            return 0;
        float first = Keys[0].Time, last = Keys[count - 1].Time;
        if (time < first)
            time = Wrap(time, first, last, Before);
        else if (time > last)
            time = Wrap(time, first, last, After);
        if (time <= first)
            return Keys[0].Value;
        if (time >= last)
            return Keys[count - 1].Value;

        int low = 0, high = count - 1;
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (Keys[middle].Time <= time)
                low = middle;
            else
                high = middle;
        }
        return Between(Keys[low], Keys[high], time);
    }

    static float Wrap(float time, float first, float last, WrapMode mode)
    {
        float length = last - first;
        if (mode == WrapMode.Clamp || length <= 0)
            return Math.Clamp(time, first, last);
        float turns = (time - first) / length;
        float whole = MathF.Floor(turns);
        float part = turns - whole;
        if (mode == WrapMode.PingPong && ((long)whole & 1) != 0)
            part = 1 - part;
        return first + part * length;
    }

    static float Between(in CurveKey a, in CurveKey b, float time)
    {
        float length = b.Time - a.Time;
        if (float.IsInfinity(a.OutTangent) || float.IsInfinity(b.InTangent))
            return a.Value;
        float outWeight = (a.Weighted & WeightedMode.Out) != 0 ? Math.Clamp(a.OutWeight, 0, 1) : Third;
        float inWeight = (b.Weighted & WeightedMode.In) != 0 ? Math.Clamp(b.InWeight, 0, 1) : Third;
        float x = (time - a.Time) / length;
        float t = outWeight == Third && inWeight == Third ? x : Solve(x, outWeight, 1 - inWeight);
        return Cubic(t, a.Value, a.Value + a.OutTangent * length * outWeight, b.Value - b.InTangent * length * inWeight, b.Value);
    }

    static float Cubic(float t, float a, float b, float c, float d)
    {
        float s = 1 - t;
        return s * s * s * a + 3 * s * s * t * b + 3 * s * t * t * c + t * t * t * d;
    }

    /// <summary>Where the Bézier curve's x is <paramref name="x"/>.</summary>
    static float Solve(float x, float x1, float x2)
    {
        float low = 0, high = 1, t = x;
        for (int i = 0; i < 24; i++)
        {
            float error = Cubic(t, 0, x1, x2, 1) - x;
            if (MathF.Abs(error) < 1e-6f)
                break;
            if (error > 0)
                high = t;
            else
                low = t;
            float s = 1 - t;
            float slope = 3 * s * s * x1 + 6 * s * t * (x2 - x1) + 3 * t * t * (1 - x2);
            float next = t - error / slope;
            t = next > low && next < high ? next : (low + high) / 2;
        }
        return t;
    }
}

/*
 * Holds colour keys and alpha keys in two separate lists and reads one colour out of them for a
 * given time. Evaluate walks both lists from the front to the first key at or after that time, so
 * they must stand in time order. It doesn't sort them itself: after keys were added or moved out
 * of order, Sort has to run first.
 */
using System;
using System.Collections.Generic;

namespace Engine;

public enum GradientMode { Blend, Steps }

[Serializable]
public struct ColorKey(Color color, float time)
{
    public Color Color = color;
    public float Time = time;
}

[Serializable]
public struct AlphaKey(float alpha, float time)
{
    public float Alpha = alpha;
    public float Time = time;
}

/// <summary>Colours over 0 to 1; alpha has keys of its own. Keys stand by time.</summary>
[Serializable]
public sealed class Gradient
{
    public List<ColorKey> Colors = [];
    public List<AlphaKey> Alphas = [];

    /// <summary>Steps hold each key's value up to its time.</summary>
    public GradientMode Mode;

    public Gradient() { }

    /// <summary>Evenly spread colours with their alphas.</summary>
    public Gradient(params ReadOnlySpan<Color> colors)
    {
        for (int i = 0; i < colors.Length; i++)
        {
            // Three colours land at 0, 0.5 and 1. A single one goes to 0, since the division would
            // be 0 / 0.
            float time = colors.Length > 1 ? i / (colors.Length - 1f) : 0;
            Colors.Add(new(colors[i], time));
            Alphas.Add(new(colors[i].A, time));
        }
    }

    public void Sort()
    {
        Colors.Sort((a, b) => a.Time.CompareTo(b.Time));
        Alphas.Sort((a, b) => a.Time.CompareTo(b.Time));
    }

    /// <summary>White where it has no colours, opaque where it has no alphas.</summary>
    public Color Evaluate(float time)
    {
        var color = Color.White;
        int next = 0;
        // Stops at the first key that is not before the time. At 0 nothing lies before it and at
        // Count nothing after, and there the outermost key's value holds.
        while (next < Colors.Count && Colors[next].Time < time)
            next++;
        if (Colors.Count > 0)
            color = next == 0 ? Colors[0].Color
                : next == Colors.Count ? Colors[^1].Color
                : Mode == GradientMode.Steps ? Colors[next].Color
                : Color.Lerp(Colors[next - 1].Color, Colors[next].Color, Part(Colors[next - 1].Time, Colors[next].Time, time));

        float alpha = 1;
        next = 0;
        while (next < Alphas.Count && Alphas[next].Time < time)
            next++;
        if (Alphas.Count > 0)
            alpha = next == 0 ? Alphas[0].Alpha
                : next == Alphas.Count ? Alphas[^1].Alpha
                : Mode == GradientMode.Steps ? Alphas[next].Alpha
                : float.Lerp(Alphas[next - 1].Alpha, Alphas[next].Alpha, Part(Alphas[next - 1].Time, Alphas[next].Time, time));
        return color.WithAlpha(alpha);
    }

    /// <summary>
    /// The loops in Evaluate leave the time after one key and not after the next, so 0.3 between
    /// keys at 0.2 and 0.6 gives 0.25.
    /// </summary>
    static float Part(float from, float to, float time) => to > from ? (time - from) / (to - from) : 1;
}

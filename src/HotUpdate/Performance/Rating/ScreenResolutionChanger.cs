/*
 * Turns a wanted factor or picture size into the engine's render scale, never above 1. Request
 * only notes the wish; ChangeScreenResolution without arguments carries it out and clears it, and
 * the overloads with arguments work at once. The resolution properties calculate the drawn size
 * from the scale in force.
 */
using System;
using System.Collections.Generic;

namespace Script.Benchmark;

/// <summary>How many of the window's pixels the 3D part draws. The window's size is the person's own.</summary>
public static class ScreenResolutionChanger
{
    /// <summary>
    /// Stands for no request; sizes and factors of 0 or less change nothing when applied.
    /// </summary>
    const int NoSize = int.MinValue;
    const float NoFactor = float.MinValue;

    static ScreenResolutionChanger() => TestReset.Register(static () => Request(NoSize, NoSize, NoFactor));

    /// <summary>
    /// Each read builds a new dictionary, so changes to a returned one don't last.
    /// </summary>
    public static Dictionary<DeviceLevel, float> LevelFactorMapping => new()
    {
        [DeviceLevel.Super] = 1, [DeviceLevel.High] = 1, [DeviceLevel.Medium] = .8f, [DeviceLevel.Low] = .5f, [DeviceLevel.None] = 1,
    };

    public static int RequestWidth { get; private set; } = NoSize;
    public static int RequestHeight { get; private set; } = NoSize;
    public static float RequestFactor { get; private set; } = NoFactor;

    /// <summary>Waits for <see cref="ChangeScreenResolution()"/>.</summary>
    public static void Request(int width, int height, float factor) => (RequestWidth, RequestHeight, RequestFactor) = (width, height, factor);

    public static void ChangeScreenResolution()
    {
        // The factor goes first, so a valid size in the same request has the last word.
        ChangeScreenResolutionByFactor(RequestFactor);
        ChangeScreenResolution(RequestWidth, RequestHeight);
    }

    public static void ChangeScreenResolutionByFactor(float factor)
    {
        if (factor > 0)
            Drawing.RenderScale = Math.Min(factor, 1);
        // Cleared even when the factor was ignored, so an old wish can't come back later.
        RequestFactor = NoFactor;
    }

    /// <summary>As much of it as the window's shape allows.</summary>
    public static void ChangeScreenResolution(int width, int height)
    {
        // The smaller ratio wins, so the picture exceeds neither side: 1920 × 720 in a window of
        // 2560 × 1440 gives 0.75 and 0.5, hence 0.5.
        if (width > 0 && height > 0)
            Drawing.RenderScale = Math.Min(Math.Min((float)width / Screen.Width, (float)height / Screen.Height), 1);
        RequestWidth = RequestHeight = NoSize;
    }

    /// <summary>The window's width and height, then the picture's.</summary>
    public static int[] ResolutionInteger => [Screen.Width, Screen.Height, Drawn(Screen.Width), Drawn(Screen.Height)];

    /// <summary>
    /// At a scale of 0.8, 1920 pixels become 1536.
    /// </summary>
    static int Drawn(int pixels) => (int)MathF.Round(pixels * Drawing.RenderScale);

    public static string ResolutionString => ResolutionInteger is var r ? $"{r[0]}x{r[1]};;{r[2]}x{r[3]}" : "";
}

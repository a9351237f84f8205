using System;
using System.Collections.Generic;

/// <summary>What is drawn over itself many times, and how much that costs.</summary>
public interface IQuantifiableOverdraw
{
    float GetRelativeHeight(Camera camera);
    float GetFurLength();
}

public enum FurQuality { VeryLow, Low, Medium, High, Ultra }

/// <summary>How often fur may be drawn over itself.</summary>
public class FurOverdrawTest : Behaviour
{
    public float maxOverdraw = 5;
}

/// <summary>All fur that grows just now.</summary>
public static class FurLayerBalancer
{
    public static readonly List<SkinnedShellBasedFur> s_SkinnedShellBasedFurObjects = [];
    public static readonly List<StaticShellBasedFur> s_StaticShellBasedFurObjects = [];

    static FurLayerBalancer() => TestReset.Register(static () =>
    {
        s_SkinnedShellBasedFurObjects.Clear();
        s_StaticShellBasedFurObjects.Clear();
    });

    public static void RegisterSkinned(SkinnedShellBasedFur fur) => s_SkinnedShellBasedFurObjects.Add(fur);

    public static void UnregisterSkinned(SkinnedShellBasedFur fur) => s_SkinnedShellBasedFurObjects.Remove(fur);

    public static void RegisterStatic(StaticShellBasedFur fur) => s_StaticShellBasedFurObjects.Add(fur);

    public static void UnregisterStatic(StaticShellBasedFur fur) => s_StaticShellBasedFurObjects.Remove(fur);

    /// <summary>Of half the view's height.</summary>
    public static float DistanceToRelativeHeight(Camera camera, float distance, float size) =>
        size / 2 / (camera.Orthographic ? camera.OrthographicSize : MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2) * distance);
}

using System;
using System.Numerics;

/// <summary>Sizes in the scene that stay readable.</summary>
static class ScreenScale
{
    public const float DesignHeight = 1624;

    public static float Depth(Camera camera, Vector3 point) => Vector3.Dot(point - camera.Transform.Position, camera.Transform.Forward);

    /// <summary>How long one unit of the screen's design is at that depth.</summary>
    public static float UnitAt(Camera camera, float depth) =>
        (camera.Orthographic ? 2 * camera.OrthographicSize : 2 * MathF.Max(depth, camera.Near) * MathF.Tan(camera.FieldOfView / 2 * Angles.ToRadians)) / DesignHeight;
}

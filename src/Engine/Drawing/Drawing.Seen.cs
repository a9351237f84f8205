using System;
using System.Numerics;

namespace Engine;

/// <summary>A picture that rests is no larger than what stands in it: the processor pays for every pixel.</summary>
public static partial class Drawing
{
    /// <summary>So many steps make the window's width, and its height: a picture that moves a little keeps its size.</summary>
    const int Steps = 12;

    static readonly Rect Whole = new(0, 0, 1, 1);

    /// <summary>What of the window is drawn, as a part of its size, from the lower left.</summary>
    static Rect seen = Whole;

    static Rect FindSeen()
    {
        Vector2 min = new(1), max = default;
        foreach (var camera in cameras)
        {
            if (camera.Target != null)
                continue;
            var (toClip, place) = (camera.View * camera.Projection, camera.Viewport);
            foreach (var renderer in Renderer.Live)
            {
                if ((camera.CullingMask >> renderer.SceneObject.Layer & 1) == 0)
                    continue;
                var b = renderer.Bounds;
                if (renderer.FillsPicture || !float.IsFinite(b.Extents.LengthSquared()))
                    return Whole;
                Vector2 low = new(float.MaxValue), high = new(float.MinValue);
                for (int i = 0; i < 8; i++)
                {
                    var corner = Vector4.Transform(b.Center + b.Extents * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1), toClip);
                    if (corner.W <= 0)
                        return Whole;
                    var at = place.Min + (new Vector2(corner.X, corner.Y) / corner.W + Vector2.One) / 2 * place.Size;
                    (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
                }
                if (low.X < 1 && low.Y < 1 && high.X > 0 && high.Y > 0)
                    (min, max) = (Vector2.Min(min, low), Vector2.Max(max, high));
            }
            foreach (var canvas in canvases)
                if (canvas.Space == CanvasSpace.World && canvas.Geometry != null && (camera.CullingMask >> canvas.DrawLayer & 1) != 0)
                    return Whole;
        }
        min = new(Step(min.X, MathF.Floor), Step(min.Y, MathF.Floor));
        max = new(Step(max.X, MathF.Ceiling), Step(max.Y, MathF.Ceiling));
        return max.X > min.X && max.Y > min.Y ? Rect.Between(min, max) : new(0, 0, 1f / Steps, 1f / Steps);
    }

    static float Step(float at, Func<float, float> round) => Math.Clamp(round(at * Steps) / Steps, 0, 1);
}

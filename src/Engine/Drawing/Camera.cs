using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace Engine;

public enum CameraClear { Sky = 1, Color, Depth, Nothing }

/// <summary>Looks along its z axis and draws what it sees, lower <see cref="Depth"/> first.</summary>
public sealed class Camera : Component
{
    internal static readonly List<Camera> Live = [];

    public CameraClear Clear = CameraClear.Color;

    /// <summary>What it clears to; transparent shows the phone app below.</summary>
    public Color Background = Engine.Color.Clear;

    public float Depth;
    public bool Orthographic;

    /// <summary>Half of the height that an orthographic camera sees.</summary>
    public float OrthographicSize = 5;

    /// <summary>Degrees from bottom to top.</summary>
    public float FieldOfView = 60;

    /// <summary>May be negative for an orthographic camera.</summary>
    public float Near = 0.3f;
    public float Far = 1000;

    /// <summary>Layers that it sees.</summary>
    public int CullingMask = Layers.Usual;

    /// <summary>Null draws to the screen.</summary>
    public RenderTexture Target;

    /// <summary>The part of the picture that it fills, 0 to 1 from the lower left.</summary>
    public Rect Viewport = new(0, 0, 1, 1);

    /// <summary>Takes part in tone, bloom and other effects over the picture.</summary>
    public bool PostProcessing = true;

    public bool Shadows = true;

    /// <summary>Light of its own instead of <see cref="RenderEnvironment.Current"/>.</summary>
    [Runtime] public RenderEnvironment? Environment;

    /// <summary>Replaces the one made from the numbers above.</summary>
    [Runtime] public Matrix4x4? CustomProjection;

    float aspect;

    /// <summary>The first live one tagged "MainCamera".</summary>
    public static Camera Main
    {
        get
        {
            foreach (var camera in Live)
                if (camera.SceneObject.Tag == "MainCamera")
                    return camera;
            return null;
        }
    }

    public static IReadOnlyList<Camera> All => Live;

    void OnEnable() => Live.Add(this);

    void OnDisable() => Live.Remove(this);

    /// <summary>Pixels that it fills.</summary>
    public int PixelWidth => Math.Max((int)((Target == null ? Screen.Width : Target.Width) * Viewport.Width + 0.5f), 1);
    public int PixelHeight => Math.Max((int)((Target == null ? Screen.Height : Target.Height) * Viewport.Height + 0.5f), 1);

    /// <summary>Width by height; 0 follows the target again.</summary>
    public float Aspect
    {
        get => aspect > 0 ? aspect : PixelWidth / (float)PixelHeight;
        set => aspect = value;
    }

    /// <summary>From the world to the camera, z ahead.</summary>
    public Matrix4x4 View
    {
        get
        {
            var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));
            return Matrix4x4.CreateTranslation(-Transform.Position) * turn;
        }
    }

    public Matrix4x4 Projection
    {
        get
        {
            if (CustomProjection is { } custom)
                return custom;
            float far = Far > Near ? Far : Near + 1;
            if (Orthographic)
                return ForBox(OrthographicSize * Aspect, OrthographicSize, Near, far);
            float near = Math.Max(Near, 0.001f), y = 1 / MathF.Tan(FieldOfView * Angles.ToRadians / 2);
            return new(
                y / Aspect, 0, 0, 0,
                0, y, 0, 0,
                0, 0, (far + near) / (far - near), 1,
                0, 0, -2 * far * near / (far - near), 0);
        }
    }

    internal static Matrix4x4 ForBox(float halfWidth, float halfHeight, float near, float far) => new(
        1 / halfWidth, 0, 0, 0,
        0, 1 / halfHeight, 0, 0,
        0, 0, 2 / (far - near), 0,
        0, 0, -(far + near) / (far - near), 1);

    /// <summary>0 to 1 from the lower left of its picture; z is the distance ahead.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var p = Vector4.Transform(seen, Projection);
        float w = MathF.Abs(p.W) < 1e-6f ? 1e-6f : p.W;
        return new(p.X / w / 2 + 0.5f, p.Y / w / 2 + 0.5f, seen.Z);
    }

    public Vector3 WorldToScreen(Vector3 point)
    {
        var v = WorldToViewport(point);
        return new((Viewport.X + v.X * Viewport.Width) * FullWidth, (Viewport.Y + v.Y * Viewport.Height) * FullHeight, v.Z);
    }

    /// <summary>Some of the box may be in the picture.</summary>
    public bool Sees(in Bounds box)
    {
        var toClip = View * Projection;
        int outside = 63;
        for (int i = 0; i < 8; i++)
        {
            var p = Vector4.Transform(box.Center + box.Extents * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1), toClip);
            outside &= (p.X < -p.W ? 1 : 0) | (p.X > p.W ? 2 : 0) | (p.Y < -p.W ? 4 : 0) | (p.Y > p.W ? 8 : 0) | (p.Z < -p.W ? 16 : 0) | (p.Z > p.W ? 32 : 0);
        }
        return outside == 0;
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        float x = point.X * 2 - 1, y = point.Y * 2 - 1;
        var p = Projection;
        // Both kinds of projection scale x and y only.
        var seen = Orthographic
            ? new Vector3((x - p.M41) / p.M11, (y - p.M42) / p.M22, point.Z)
            : new Vector3((x - p.M31) / p.M11 * point.Z, (y - p.M32) / p.M22 * point.Z, point.Z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(ScreenToViewport(point));

    public Vector3 ScreenToViewport(Vector3 point) => new(
        (point.X / FullWidth - Viewport.X) / Viewport.Width,
        (point.Y / FullHeight - Viewport.Y) / Viewport.Height,
        point.Z);

    public Ray ViewportRay(Vector2 point)
    {
        var from = ViewportToWorld(new(point, Orthographic ? Near : Math.Max(Near, 0.001f)));
        return new(from, Orthographic ? Transform.Forward : from - Transform.Position);
    }

    /// <summary>From a place in pixels, origin bottom left.</summary>
    public Ray ScreenRay(Vector2 point)
    {
        var v = ScreenToViewport(new(point, 0));
        return ViewportRay(new(v.X, v.Y));
    }

    float FullWidth => Target == null ? Screen.Width : Target.Width;
    float FullHeight => Target == null ? Screen.Height : Target.Height;

    /// <summary>Draws now into its target, also when it is switched off, with the bones and shapes of this moment.</summary>
    public void Render()
    {
        Posing.Apply();
        Drawing.Render(this, Target);
    }

    /// <summary>
    /// A picture of what it sees now, at any size, with alpha, in full light whatever the quality; nothing of the camera changes.
    /// Destroy it when done.
    /// </summary>
    /// <param name="plain">Quickly, because only the alpha matters.</param>
    public Texture2D Capture(int width, int height, bool plain = false)
    {
        var target = RenderTexture.Borrow(width, height, samples: plain ? 1 : 4);
        try
        {
            DrawAside(target, plain, Drawing.Render);
            return target.Read();
        }
        finally
        {
            target.Return();
        }
    }

    /// <summary>
    /// Like <see cref="Capture"/>, but nothing waits for it: the picture shows what the camera sees now and comes some frames later.
    /// </summary>
    /// <param name="into">A picture of that size that this one may replace, so that a film needn't take memory for each.</param>
    /// <param name="showsSmall">It will be seen at half its size or less: without a graphics card it needn't look better than the screen, and takes a tenth of the time.</param>
    public async Task<Texture2D> CaptureInTime(int width, int height, bool plain = false, Texture2D into = null, bool showsSmall = false)
    {
        bool isQuick = showsSmall && Drawing.IsSoftware;
        var target = RenderTexture.Borrow(width, height, samples: plain || isQuick ? 1 : 4);
        try
        {
            Task<uint[]> drawn = null;
            DrawAside(target, plain, (camera, aside) => drawn = Drawing.RenderInTime(camera, aside, into?.Pixels), isQuick);
            var pixels = await drawn;
            return await Task.Run(() => target.ToTexture(pixels, width, height, into: into));
        }
        finally
        {
            target.Return();
        }
    }

    void DrawAside(RenderTexture target, bool plain, Action<Camera, RenderTexture> draw, bool isQuick = false)
    {
        var kept = (Target, PostProcessing, Shadows);
        (Target, PostProcessing, Shadows) = (target, false, Shadows && !plain && !isQuick);
        try
        {
            Posing.Apply();
            if (isQuick)
            {
                draw(this, target);
                return;
            }
            using (Drawing.InFullLight())
            {
                Drawing.SimpleShading = plain;
                draw(this, target);
            }
        }
        finally
        {
            (Target, PostProcessing, Shadows) = kept;
        }
    }
}

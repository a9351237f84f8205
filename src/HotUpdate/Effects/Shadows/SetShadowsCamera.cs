using System;
using System.Numerics;

/// <summary>
/// Places the camera that says what the sun's shadow covers, and tells all shaders its matrices.
/// It hangs below the light, so that without a turn of its own it looks along it.
/// </summary>
public class SetShadowsCamera : Behaviour
{
    protected const float Back = 15;

    public Camera shadowCam;

    /// <summary>Whose view the shadow has to cover.</summary>
    public Camera renderingCam;

    /// <summary>Covers all ground that the camera sees; otherwise a place.</summary>
    public bool isUsingCustomShadowSize = true;
    public float ShadowScaleX = 1, ShadowScaleY = 1;
    public bool followingWithRenderingCamera;
    public Vector3 avatarBirthPosition;

    /// <summary>The shadow stays as it is when this goes.</summary>
    public bool dontReleaseMatrix;

    void LateUpdate()
    {
        if (shadowCam == null)
            return;
        Place();
        SetMatrix();
    }

    protected virtual void Place()
    {
        if (!isUsingCustomShadowSize)
            PlaceSimply();
        else if (renderingCam != null)
            GetCoordinate();
    }

    void OnDisable()
    {
        if (!dontReleaseMatrix)
            ReleaseMatrix();
    }

    void ReleaseMatrix()
    {
        SetMatrices(default, default);
        if (FindLight() is { } light && light.ShadowCamera == shadowCam)
            light.ShadowCamera = null;
    }

    void SetMatrix()
    {
        SetMatrices(shadowCam.View, shadowCam.Projection);
        if (FindLight() is { } light)
            light.ShadowCamera = shadowCam;
    }

    static void SetMatrices(in Matrix4x4 view, in Matrix4x4 projection)
    {
        ShaderGlobals.SetMatrix("_CustomShadowMaticesView", view);
        ShaderGlobals.SetMatrix("_CustomShadowMaticesProject", projection);
    }

    Light FindLight()
    {
        for (var above = shadowCam == null ? null : shadowCam.Transform.Parent; above != null; above = above.Parent)
            if (above.Get<Light>() is { } light && light != null)
                return light;
        return Light.Sun == null ? null : Light.Sun;
    }

    protected void Move(float distance) => shadowCam.Transform.Position += shadowCam.Transform.Forward * distance;

    protected void PlaceSimply()
    {
        if (followingWithRenderingCamera && renderingCam != null)
        {
            shadowCam.Transform.Position = renderingCam.Transform.Position + new Vector3(0, 5, 0);
        }
        else
        {
            shadowCam.Transform.Position = avatarBirthPosition;
            shadowCam.Transform.LocalEuler = Vector3.Zero;
            Move(-Back);
        }
        shadowCam.Aspect = 1;
    }

    /// <summary>Covers the ground that the camera sees.</summary>
    protected void GetCoordinate()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        var along = Corners(renderingCam, renderingCam.Far, corners);
        // A level camera never meets the ground: the shadow stays where it is.
        if (MathF.Abs(along.Y) < 1e-4f)
            return;
        var from = renderingCam.Transform.Position;
        for (int i = 0; i < 4; i++)
            corners[i] = GetInterection(from + corners[i], from + corners[i] + along);
        shadowCam.Transform.LocalEuler = Vector3.Zero;
        var forward = shadowCam.Transform.Forward;
        float slant = MathF.Abs(MathF.Sin(AngleBetween(Vector3.UnitX, -forward) / 57.3f));
        shadowCam.Transform.Rotation = Angles.About(forward, -AngleBetween(ConstructCam(), shadowCam.Transform.Up)) * shadowCam.Transform.Rotation;
        float depth = slant * Vector3.Distance(corners[0], corners[1]);
        if (depth < 1e-4f)
            return;
        shadowCam.OrthographicSize = depth / 2 * ShadowScaleY;
        shadowCam.Transform.Position = GetInterection(from, from + along);
        Move(-Back);
        float scale = ShadowScaleX + (1 - ShadowScaleX) * Math.Clamp((shadowCam.OrthographicSize - 9.5f) / 15, 0, 1);
        shadowCam.Aspect = Vector3.Distance(corners[1], corners[2]) / (depth * scale);
    }

    /// <summary>From the camera to the corners of its view at a distance, from the lower left clockwise.</summary>
    /// <returns>The way to their middle.</returns>
    protected static Vector3 Corners(Camera camera, float distance, Span<Vector3> corners)
    {
        var from = camera.Transform.Position;
        corners[0] = camera.ViewportToWorld(new(0, 0, distance)) - from;
        corners[1] = camera.ViewportToWorld(new(0, 1, distance)) - from;
        corners[2] = camera.ViewportToWorld(new(1, 1, distance)) - from;
        corners[3] = camera.ViewportToWorld(new(1, 0, distance)) - from;
        return (corners[0] + corners[1] + corners[2] + corners[3]) / 4;
    }

    /// <summary>Where the line through two points meets the ground.</summary>
    public static Vector3 GetInterection(Vector3 from, Vector3 to)
    {
        var way = from - to;
        return new(from.X - from.Y * way.X / way.Y, 0, from.Z - from.Y * way.Z / way.Y);
    }

    /// <summary>Across the shadow camera's view.</summary>
    public Vector3 ConstructCam()
    {
        var forward = shadowCam.Transform.Forward;
        return forward.X > 0 ? Vector3.Cross(forward, Vector3.UnitX) : forward.X < 0 ? Vector3.Cross(forward, -Vector3.UnitX) : Vector3.Zero;
    }

    static float AngleBetween(Vector3 a, Vector3 b)
    {
        float size = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return size < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / size, -1, 1)) * 180 / MathF.PI;
    }
}

using System;
using System.Numerics;

/// <summary>Keeps a thing at one place of the picture, facing the camera, as wide as a phone's screen.</summary>
public class Fixed3DWorldCanvas : Behaviour
{
    /// <summary>In a wider window it stays as wide as on the widest phone: it would cover the stage.</summary>
    const float WidestPhone = 9 / 16f;

    public Camera mainCamera;
    public Vector2 viewportPos = new(0.5f);
    public float zOffset = 5, scaleMultiplier = 1;
    public Vector3 customEulerAngles;
    public Collider customBoundsCollider;

    [Runtime] public Bounds modelBounds;
    [Runtime] public Vector3 baseSize;

    void Start()
    {
        if (customBoundsCollider != null)
        {
            modelBounds = customBoundsCollider.Bounds;
        }
        else
        {
            var drawn = SceneObject.GetAllInChildren<Renderer>();
            if (drawn.Count > 0)
                modelBounds = drawn[0].Bounds;
            foreach (var part in drawn)
                modelBounds.Include(part.Bounds);
        }
        var size = modelBounds.Size;
        baseSize = new(size.X == 0 ? 1 : size.X, size.Y == 0 ? 1 : size.Y, size.Z == 0 ? 1 : size.Z);
        Place();
    }

    void LateUpdate() => Place();

    public void SetDepth(float depth)
    {
        // Nobody sits there to measure it by.
        if (!float.IsFinite(depth) || depth == float.MinValue)
            return;
        zOffset = depth;
        Place();
    }

    void Place()
    {
        if (mainCamera == null)
            mainCamera = Camera.Main;
        if (mainCamera == null || !mainCamera.Orthographic || baseSize.X == 0)
            return;
        float scale = 2 * mainCamera.OrthographicSize * MathF.Min(mainCamera.Aspect, WidestPhone) / baseSize.X * scaleMultiplier;
        Transform.LocalScale = new(scale);
        Transform.Position = mainCamera.ViewportToWorld(new(viewportPos, zOffset));
        Transform.Rotation = mainCamera.Transform.Rotation * Angles.ToRotation(customEulerAngles);
    }
}

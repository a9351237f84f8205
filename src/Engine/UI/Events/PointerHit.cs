using System.Numerics;

namespace Engine;

/// <summary>Something under the pointer.</summary>
public struct PointerHit
{
    public SceneObject SceneObject;

    /// <summary>Null for what lies on no canvas.</summary>
    public Graphic Graphic;
    public Canvas Canvas;

    /// <summary>Place in its canvas's drawing order.</summary>
    public int Order;

    /// <summary>From the camera; 0 on an overlay canvas.</summary>
    public float Distance;
    public Vector2 ScreenPosition;
    public Vector3 WorldPosition;

    public readonly bool IsValid => SceneObject != null;
}

/// <summary>Finds what lies under the pointer beside the canvases: the scene's own objects, say.</summary>
public interface IRaycaster
{
    /// <summary>Adds its hits, the nearest first.</summary>
    void Raycast(Vector2 screenPosition, System.Collections.Generic.List<PointerHit> hits);
}

using System.Numerics;

/// <summary>Faces the camera.</summary>
public class LookAtCameraTool : Behaviour
{
    void Update()
    {
        if (Camera.Main is { } camera && camera != null)
            Transform.Rotation = Angles.Look(-camera.Transform.Forward);
    }
}

/// <summary>Faces a camera of its own choice, beside somebody whom it follows.</summary>
public class LookAtCam : Behaviour
{
    public Camera cam;
    public Transform targetTrans;

    /// <summary>As the camera sees it.</summary>
    public Vector3 offset;

    void LateUpdate()
    {
        if (cam == null)
            return;
        Transform.Rotation = cam.Transform.Rotation;
        if (targetTrans != null)
            Transform.Position = targetTrans.Position + Vector3.Transform(offset, Transform.Rotation);
    }
}

/// <summary>Turns to the camera, and goes along with something.</summary>
public class LookAtCamera : Behaviour
{
    /// <summary>The main one, if none is given.</summary>
    public Camera cam;
    public SceneObject targetTrans;

    /// <summary>From what it goes along with, as it is turned itself.</summary>
    public Vector3 offset;

    /// <summary>It stays upright.</summary>
    public bool isYOnly;

    /// <summary>As the camera looks, rather than at it.</summary>
    public bool isCamDirection;

    void Update()
    {
        if (cam == null)
            cam = Camera.Main;
        if (cam != null)
            Transform.Rotation = Angles.Look(Way(cam.Transform));
        if (targetTrans != null)
            Transform.Position = targetTrans.Transform.Position + Vector3.Transform(offset, Transform.Rotation);
    }

    Vector3 Way(Transform camera)
    {
        var way = isCamDirection ? camera.Forward : Transform.Position - camera.Position;
        return isYOnly && !isCamDirection ? way with { Y = 0 } : way;
    }
}

/// <summary>Grows with what the camera sees, so that it stays as large on the screen.</summary>
public class SimpleCameraScale : Behaviour
{
    void Update()
    {
        if (Camera.Main is { } camera && camera != null)
            Transform.LocalScale = Vector3.One * ((camera.OrthographicSize - 8.4f) * .11111112f + 1);
    }
}

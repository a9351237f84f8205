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

/// <summary>Grows with what the camera sees, so that it stays as large on the screen.</summary>
public class SimpleCameraScale : Behaviour
{
    void Update()
    {
        if (Camera.Main is { } camera && camera != null)
            Transform.LocalScale = Vector3.One * ((camera.OrthographicSize - 8.4f) * .11111112f + 1);
    }
}

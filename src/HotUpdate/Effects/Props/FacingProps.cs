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

/// <summary>Grows with what the camera sees, so that it stays as large on the screen.</summary>
public class SimpleCameraScale : Behaviour
{
    void Update()
    {
        if (Camera.Main is { } camera && camera != null)
            Transform.LocalScale = Vector3.One * ((camera.OrthographicSize - 8.4f) * .11111112f + 1);
    }
}

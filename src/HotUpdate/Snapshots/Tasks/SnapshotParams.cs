/*
 * Holds what one picture is taken with: where camera and lamp stand, and the size, path and
 * quality of the image. Building the camera or lamp value moves the real scene object at once, so
 * making one is an action and not just a note of it.
 */
using System;
using System.Numerics;

/// <summary>A camera, and where it was put when this was made.</summary>
public readonly struct CameraParams
{
    public readonly Camera Camera;
    public readonly Vector3 LocalPosition, LocalEulerAngles;
    public readonly float OrthographicSize;

    public CameraParams(Camera camera, Vector3 localPosition, Vector3 localEulerAngles, float orthographicSize)
    {
        // Refused before anything is moved. A default value skips this constructor, so its Camera
        // is null.
        if (camera == null)
        {
            YLog.Error("Camera is null. Please provide a valid camera.");
            throw new ArgumentNullException(nameof(camera), "Camera cannot be null.");
        }
        Camera = camera;
        // The field takes the argument and the same value goes on to the transform, so nothing is
        // read back from the scene.
        camera.Transform.LocalPosition = LocalPosition = localPosition;
        camera.Transform.LocalEuler = LocalEulerAngles = localEulerAngles;
        camera.OrthographicSize = OrthographicSize = orthographicSize;
    }
}

public class ImageParams((int Width, int Height) imageSize, string imagePath, int jpgQuality, bool hasTransparency)
{
    public (int Width, int Height) ImageSize { get; } = imageSize;
    public string ImagePath { get; set; } = imagePath;
    public int JpgQuality { get; } = jpgQuality;
    public bool HasTransparency { get; } = hasTransparency;

    /// <summary>
    /// Changes this very object and returns it for chaining, so whoever else holds it sees the new
    /// path too.
    /// </summary>
    public ImageParams UpdateImagePath(string path)
    {
        ImagePath = path;
        return this;
    }
}

/// <summary>A lamp, turned when this was made.</summary>
public readonly struct LightParams
{
    public readonly Vector3 LocalEulerAngles;
    public readonly Light Light;

    public LightParams(Light light, Vector3 localEulerAngles)
    {
        Light = light;
        light.Transform.LocalEuler = LocalEulerAngles = localEulerAngles;
    }
}

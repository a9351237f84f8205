using System;
using System.Numerics;

/// <summary>Looks at whoever stands behind the home page, in windows of every shape.</summary>
public static class HomeCamera
{
    /// <summary>With hair and a small hat.</summary>
    const float Tall = 2.36f;

    const float Beside = .3f;

    /// <summary>With the whole window to themselves.</summary>
    public static readonly HomeSpace Whole = new() { Top = .26f, Ground = .72f };

    /// <summary>What the two say stands below their days and hearts.</summary>
    public static readonly HomeSpace ForTwo = new() { Top = .32f, Ground = .72f };

    /// <summary>Fills the space with them. The ground stays where it is, whatever they do.</summary>
    /// <param name="wide">How much room they take side by side.</param>
    public static CameraConfigModel In(HomeSpace space, float wide)
    {
        var camera = new CameraConfigModel();
        var (sin, cos) = MathF.SinCos(camera.CameraRotation.X * Angles.ToRadians);
        float aspect = (float)Screen.Width / Math.Max(Screen.Height, 1);
        float sideways = Math.Max(.5f - MathF.Abs(space.Middle - .5f), .1f) * 2 * aspect;
        float size = Math.Max(Tall * cos / 2 / Math.Max(space.Ground - space.Top, .05f), (wide / 2 + Beside) / sideways);
        float feet = (1 - 2 * space.Ground) * size, high = camera.CameraPosition.Y;
        camera.CameraSize = size;
        camera.CameraPosition = new((1 - 2 * space.Middle) * size * aspect, high, -(feet + high * cos) / sin);
        return camera;
    }
}

using System;
using System.Numerics;

/// <summary>How the device is held. Where it has no sensor, the pointer's place tilts it.</summary>
public static class Gyroscope
{
    const float Widest = 60;

    /// <summary>No turn when it stands upright before its user.</summary>
    public static Quaternion Attitude
    {
        get
        {
            var down = Input.Gravity;
            if (down != Vector3.Zero)
                return Angles.ToRotation(MathF.Atan2(down.Z, -down.Y) * Angles.ToDegrees, 0, MathF.Atan2(down.X, -down.Y) * Angles.ToDegrees);
            var place = Input.PointerPosition / new Vector2(Math.Max(Screen.Width, 1), Math.Max(Screen.Height, 1)) - new Vector2(0.5f);
            return Angles.ToRotation(-place.Y * Widest, place.X * Widest, 0);
        }
    }
}

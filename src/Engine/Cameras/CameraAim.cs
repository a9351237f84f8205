using System;
using System.Numerics;

namespace Engine;

/// <summary>Turns the <see cref="VirtualCamera"/> beside it to <see cref="VirtualCamera.LookAt"/>, upright.</summary>
public sealed class CameraAim : Behaviour
{
    /// <summary>From the target to the point that is looked at, in the world's directions.</summary>
    public Vector3 Offset;

    /// <summary>Where that point is in the picture: 0 at the top, 0.5 in the middle, 1 at the bottom.</summary>
    public float ScreenY = 0.5f;

    /// <summary>Seconds to turn; 0 is at once.</summary>
    public float Damping;

    float velocity;

    internal void Turn(VirtualCamera camera, float seconds, bool atOnce)
    {
        if (camera.LookAt == null)
            return;
        var way = camera.LookAt.Position + Offset - camera.Transform.Position;
        if (way.LengthSquared() < 1e-8f)
            return;
        float up = 1 - 2 * ScreenY;
        float below = camera.Orthographic
            ? MathF.Asin(Math.Clamp(up * camera.OrthographicSize / way.Length(), -1, 1))
            : MathF.Atan(up * MathF.Tan(camera.FieldOfView * Angles.ToRadians / 2));
        var wanted = Angles.Look(way) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, below);
        var now = camera.Transform.Rotation;
        float angle = 2 * MathF.Acos(Math.Min(MathF.Abs(Quaternion.Dot(now, wanted)), 1)) * Angles.ToDegrees;
        if (atOnce)
            angle = velocity = 0;
        float left = Engine.Damping.Settle(angle, ref velocity, Damping, seconds);
        camera.Transform.Rotation = left <= 0 ? wanted : Quaternion.Slerp(wanted, now, left / angle);
    }
}

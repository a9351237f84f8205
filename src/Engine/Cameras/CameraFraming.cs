using System.Numerics;

namespace Engine;

/// <summary>Keeps <see cref="VirtualCamera.Follow"/> in the middle of the picture without turning the camera.</summary>
public sealed class CameraFraming : CameraBody
{
    /// <summary>From the target to the point in the middle, in the world's directions.</summary>
    public Vector3 Offset;

    public float Distance = 10;

    /// <summary>Seconds to catch up to the right, up and ahead; 0 is at once.</summary>
    public Vector3 Damping;

    Vector3 velocity;

    protected internal override void Move(VirtualCamera camera, float seconds, bool atOnce)
    {
        if (camera.Follow == null)
            return;
        var turn = camera.Transform.Rotation;
        var place = camera.Follow.Position + Offset - Vector3.Transform(Vector3.UnitZ, turn) * Distance;
        var behind = Vector3.Transform(camera.Transform.Position - place, Quaternion.Conjugate(turn));
        if (atOnce)
            behind = velocity = default;
        behind = new(
            Engine.Damping.Settle(behind.X, ref velocity.X, Damping.X, seconds),
            Engine.Damping.Settle(behind.Y, ref velocity.Y, Damping.Y, seconds),
            Engine.Damping.Settle(behind.Z, ref velocity.Z, Damping.Z, seconds));
        camera.Transform.Position = place + Vector3.Transform(behind, turn);
    }
}

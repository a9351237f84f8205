using System;

namespace Engine;

/// <summary>Stands at a place of a path.</summary>
public sealed class CameraOnPath : CameraBody
{
    public WaypointPath Path;

    /// <summary>In waypoints: 7 is the eighth, 7.5 half-way to the ninth. Looped paths take any number.</summary>
    public float Position;

    /// <summary>Seconds to catch up along the path; 0 is at once.</summary>
    public float Damping;

    float behind, velocity, seen;

    protected internal override void Move(VirtualCamera camera, float seconds, bool atOnce)
    {
        if (Path == null || Path.Count == 0)
            return;
        if (atOnce)
            behind = velocity = 0;
        else
            behind += seen - Position;
        // The same place by another number is no way to go.
        if (Path.Looped)
            behind -= MathF.Round(behind / Path.Count) * Path.Count;
        seen = Position;
        behind = Engine.Damping.Settle(behind, ref velocity, Damping, seconds);
        camera.Transform.Position = Path.PointAt(Position + behind);
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Carries its object along a path and holds it there, turned ahead, also when it stands and the path moves.</summary>
public sealed class PathCart : Behaviour
{
    [Authored] WaypointPath path;
    [Authored] float position;

    /// <summary>Units a second. An open path's end stops it, however fast it is.</summary>
    public float Speed;

    public WaypointPath Path
    {
        get => path;
        set
        {
            path = value;
            Hold();
        }
    }

    /// <summary>Distance from the path's beginning.</summary>
    public float Position
    {
        get => position;
        set
        {
            position = value;
            Hold();
        }
    }

    void OnEnable() => Hold();

    void Update()
    {
        position += Speed * Time.Delta;
        Hold();
    }

    void Hold()
    {
        if (!IsLive || path == null)
            return;
        position = path.Clamp(position);
        if (path.Count == 0)
            return;
        float waypoint = path.WaypointAt(position);
        Transform.Position = path.PointAt(waypoint);
        var way = path.DirectionAt(waypoint);
        if (way != Vector3.Zero)
            Transform.Rotation = Angles.Look(way, path.Transform.Up);
    }
}

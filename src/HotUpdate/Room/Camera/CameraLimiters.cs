using System.Collections.Generic;
using System.Numerics;

/// <summary>How far the point that the camera looks at may go from the centre.</summary>
/// <remarks>The factors shrink the room: with the zoom (1 the whole, 0 the centre only) and, upwards, with the tilt.</remarks>
public interface ICameraLimiter
{
    bool ChedkPosition(Vector3 position, float pFactor, float aFactor);
    void ClampPosition(ref Vector3 position, ref Vector3 mmt, Vector3 forward, float pFactor, float aFactor);
}

public class RoomCameraLimiter(Vector3 min, Vector3 max) : ICameraLimiter
{
    const float Tolerance = 0.01f;

    protected Vector3 _minPosition = min, _maxPosition = max;

    public RoomCameraLimiter() : this(new(-2), new(2)) { }

    public Vector3 Min => _minPosition;
    public Vector3 Max => _maxPosition;

    public virtual bool ChedkPosition(Vector3 position, float pFactor, float aFactor) =>
        Check(position.Y, _minPosition.Y * pFactor * aFactor, _maxPosition.Y * pFactor * aFactor)
        && Check(position.X, _minPosition.X * pFactor, _maxPosition.X * pFactor)
            && Check(position.Z, _minPosition.Z * pFactor, _maxPosition.Z * pFactor);

    public virtual void ClampPosition(ref Vector3 position, ref Vector3 mmt, Vector3 forward, float pFactor, float aFactor)
    {
        float low = _minPosition.Y * pFactor * aFactor, high = _maxPosition.Y * pFactor * aFactor;
        AdjustY(ref position, forward, low, high);
        Clamp(ref position.Y, ref mmt.Y, low, high);
        ClampGround(ref position, ref mmt, pFactor);
    }

    protected virtual void ClampGround(ref Vector3 position, ref Vector3 mmt, float pFactor)
    {
        Clamp(ref position.X, ref mmt.X, _minPosition.X * pFactor, _maxPosition.X * pFactor);
        Clamp(ref position.Z, ref mmt.Z, _minPosition.Z * pFactor, _maxPosition.Z * pFactor);
    }

    // Along the view, so that the point stays where it is on the screen. A level view never gets there.
    static void AdjustY(ref Vector3 position, Vector3 forward, float low, float high)
    {
        if (position.Y >= low && position.Y <= high)
            return;
        float bound = position.Y < low ? low : high;
        if (forward.Y < -0.0001f)
            position += forward * ((bound - position.Y) / forward.Y);
        position.Y = bound;
    }

    public static void Clamp(ref float value, ref float mmt, float min, float max) => CameraHelper.Clamp(ref value, ref mmt, min, max);

    public static bool Check(float value, float min, float max) => value >= min - Tolerance && value <= max + Tolerance;
}

/// <summary>Measures x and z along the diagonals, which are the screen's axes.</summary>
public class POICameraLimiter : RoomCameraLimiter
{
    const float Half = 0.70710677f;

    /// <param name="center">Becomes the middle of the points.</param>
    public POICameraLimiter(IReadOnlyList<Vector3> points, ref Vector3 center)
    {
        if (points.Count == 0)
            return;
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var point in points)
        {
            var turned = Convert(point);
            (min, max) = (Vector3.Min(min, turned), Vector3.Max(max, turned));
        }
        (min.Y, max.Y) = (0, 4);
        var middle = (min + max) / 2;
        (_minPosition, _maxPosition) = (min - middle, max - middle);
        center = Convert(middle);
    }

    /// <summary>There and back.</summary>
    public static Vector3 Convert(Vector3 v) => new((v.X + v.Z) * Half, v.Y, (v.X - v.Z) * Half);

    public override bool ChedkPosition(Vector3 position, float pFactor, float aFactor) =>
        base.ChedkPosition(Convert(position), pFactor, aFactor);

    protected override void ClampGround(ref Vector3 position, ref Vector3 mmt, float pFactor)
    {
        position = Convert(position);
        base.ClampGround(ref position, ref mmt, pFactor);
        position = Convert(position);
    }
}

/*
 * Steers a cart along paths made on the way. Init builds the first circle; from then on Update
 * waits until the cart passes m_RandomPos and swaps in a new circle or line through Follow, which
 * sets the cart back to the start. m_NeedBack and m_NeedForward carry the plan onwards: a
 * requested run is followed by half a circle and a long run back. The sign of angle flips with
 * each new path, so that a piece leaves in the direction in which the last one ended.
 */
using System;
using System.Numerics;

/// <summary>Lets the boats wander: circles that touch each other, and now and then a straight run.</summary>
[Requires(typeof(PathCart))]
public class MoveRandom : Behaviour
{
    const float Quarter = 90, LongRun = 1000;

    float m_RadiusMax, m_BoatRandRangeMin, m_BoatRandRangeMax, m_RandomPos, angle = Quarter;
    WaypointPath m_CurPath, m_LastPath;
    PathCart m_DollyCart;
    Vector3 m_Point, m_Direction, m_Center;
    bool m_NeedBack, m_NeedForward, m_Init;
    Action OnMoveFowardComplete;

    static float Draw(float from, float to) => float.Lerp(from, to, Random.Shared.NextSingle());

    public void Init(float range, (int Min, int Max) radii)
    {
        (m_RadiusMax, m_BoatRandRangeMin, m_BoatRandRangeMax) = (range, radii.Min, radii.Max);
        m_Center = new(radii.Max, 0, 0);
        m_Direction = m_Center - m_Point;
        CreateNewCirclePath(m_Point, m_Direction);
        m_DollyCart = Get<PathCart>();
        m_DollyCart.Path = m_CurPath;
        m_RandomPos = m_CurPath.Length / 2;
        m_Init = true;
    }

    void Update()
    {
        if (!m_Init || m_DollyCart.Position < m_RandomPos)
            return;
        var complete = OnMoveFowardComplete;
        // Cleared before the next piece is chosen and called after it, so a callback that starts
        // another run replaces that piece, and its own callback is kept.
        OnMoveFowardComplete = null;
        if (m_NeedForward)
        {
            MoveForward(LongRun, null);
            // MoveForward has just set m_NeedBack; left so, half circles and long runs would
            // follow each other without end.
            m_NeedBack = m_NeedForward = false;
        }
        else
        {
            MoveOnCircle();
        }
        complete?.Invoke();
    }

    /// <param name="complete">Called at the end of the run.</param>
    public void MoveForward(float length, Action complete)
    {
        Follow(() => CreateNewLinePath(length));
        // One short of the end, so that the cart is sure to pass the mark: a run of 20 is over at
        // about 19.
        m_RandomPos = m_CurPath.Length - 1;
        // A null keeps a callback that still waits; another one replaces it uncalled.
        OnMoveFowardComplete = complete ?? OnMoveFowardComplete;
        (m_NeedBack, m_NeedForward) = (true, false);
    }

    void MoveOnCircle()
    {
        m_Point = Transform.Position;
        // Taken from the old centre before Follow overwrites it: the new centre lies beyond the
        // boat on the same line, so the circles touch.
        m_Direction = m_Point - m_Center;
        Follow(() => CreateNewCirclePath(m_Point, m_Direction));
        float length = m_CurPath.Length;
        if (m_NeedBack)
        {
            m_RandomPos = length / 2;
            (m_NeedBack, m_NeedForward) = (false, true);
        }
        else if (m_Center.Length() > m_RadiusMax)
        {
            // Too far from the origin: three quarters round, a circle whose centre lay towards +X
            // heads for -X, so the long run leads back inwards.
            m_RandomPos = Draw(length * 0.75f, length * 0.875f);
            m_NeedForward = true;
        }
        else
        {
            m_RandomPos = Draw(length * 0.25f, length * 0.875f);
        }
    }

    void Follow(Action create)
    {
        if (m_LastPath != null)
            Destroy(m_LastPath.SceneObject);
        m_LastPath = m_CurPath;
        create();
        m_DollyCart.Path = m_CurPath;
        m_DollyCart.Position = 0;
    }

    /// <summary>The next circle turns away from its end.</summary>
    void CreateNewLinePath(float length)
    {
        Vector3 from = Transform.Position, way = Transform.Forward * length, end = from + way;
        m_Center = RotateRound(end + way, end);
        angle = -angle;
        CreatePath(false, from, end);
    }

    Vector3 RotateRound(Vector3 point, Vector3 center) => center + Vector3.Transform(point - center, Angles.About(Vector3.UnitY, angle));

    void CreateNewCirclePath(Vector3 from, Vector3 direction)
    {
        float radius = Draw(m_BoatRandRangeMin, m_BoatRandRangeMax);
        m_Center = from + (direction.Length() > 0.00001f ? Vector3.Normalize(direction) : default) * radius;
        Span<Vector3> points = [from, default, default, default];
        // Each point is a quarter turn further: from X 0 around a centre at X 4, the third lies at
        // X 8.
        for (int i = 1; i < points.Length; i++)
            points[i] = RotateRound(points[i - 1], m_Center);
        CreatePath(true, points);
        angle = -angle;
    }

    void CreatePath(bool looped, params ReadOnlySpan<Vector3> points)
    {
        m_CurPath = new SceneObject("Path").Add<WaypointPath>();
        (m_CurPath.Looped, m_CurPath.Waypoints) = (looped, points.ToArray());
    }

    /// <summary>
    /// The paths are scene objects of their own and would outlive the boat.
    /// </summary>
    void OnDestroy()
    {
        foreach (var path in new[] { m_CurPath, m_LastPath })
            if (path != null)
                Destroy(path.SceneObject);
    }
}

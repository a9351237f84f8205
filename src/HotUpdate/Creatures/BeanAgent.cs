/*
 * Keeps a creature's body and its entry in the crowd in step. Each frame Update reads place and
 * wish by sid, puts the place on the body's x and z while keeping its height, and lets Head send
 * back a new wish. In the crowd's Vector2, Y is the world's z.
 */
using System;
using System.Numerics;

/// <summary>Takes a creature where it is in the crowd, and tells the crowd where it wants to go.</summary>
public class BeanAgent : Behaviour
{
    /// <summary>
    /// None marks a goal that is not set: targetPos has it in both parts, lookAtPos only in X.
    /// </summary>
    const float None = -9999, NudgeLength = .0001f, Aside = .5f;

    /// <summary>Followed wherever it goes.</summary>
    [Runtime] public Transform target;

    /// <summary>Its number in the crowd.</summary>
    [Runtime] public int sid = -1;

    /// <summary>On the ground, x and z.</summary>
    [Runtime] public Vector2 targetPos = new(None);
    [Runtime] public bool isPause, isLookAt;
    [Runtime] public Vector3 lookAtPos = new(None, 0, 0);

    readonly Random m_random = new();

    void Update()
    {
        var crowd = Crowd.Instance;
        if (sid < 0 || !crowd.Has(sid))
            return;
        var (place, wish) = (crowd.GetPosition(sid), crowd.GetWish(sid));
        if (isPause)
            crowd.SetWish(sid, default);
        if (float.IsNaN(place.X) || float.IsNaN(place.Y))
        {
            // A NaN must not reach the body. The body still has its last good position, so it
            // steps half a unit aside and the crowd takes that.
            YLog.Error(sid + (isPause ? " posPause is NaN" : " pos is NaN"));
            Transform.Position += new Vector3(Aside, 0, Aside);
            crowd.SetPosition(sid, new(Transform.Position.X, Transform.Position.Z));
            return;
        }
        // Comes before Head, which may turn the creature again towards where it walks.
        if (!isPause && isLookAt && lookAtPos.X != None)
            LookAt(lookAtPos - Transform.Position);
        if (Transform.Position is var now && (now.X != place.X || now.Z != place.Y))
            Transform.Position = new(place.X, now.Y, place.Y);
        if (!isPause)
            Head(crowd, place, wish);
    }

    void Head(Crowd crowd, Vector2 place, Vector2 wish)
    {
        // When the target is gone, its last position stays the goal.
        if (target != null)
            targetPos = new(target.Position.X, target.Position.Z);
        if (MathF.Abs(wish.X) > .01f && MathF.Abs(wish.Y) > .01f)
            LookAt(new(wish.X, 0, wish.Y));
        if (targetPos == new Vector2(None))
            return;
        var way = targetPos - place;
        // From 5 away the wish has length 1; from 0.3 away it stays 0.3, so the creature slows
        // down as it arrives.
        if (way.LengthSquared() > 1)
            way = Vector2.Normalize(way);
        // Two who meet exactly head on would wait for each other.
        var (sin, cos) = MathF.SinCos(MathF.Tau * m_random.NextSingle());
        crowd.SetWish(sid, way + NudgeLength * m_random.NextSingle() * new Vector2(cos, sin));
    }

    public void LookAt(Vector3 way)
    {
        // A way shorter than 0.0001 on the ground has no usable direction, so the rotation stays.
        if (way with { Y = 0 } is var flat && flat.LengthSquared() > 1e-8f)
            Transform.Rotation = Angles.Look(flat);
    }
}

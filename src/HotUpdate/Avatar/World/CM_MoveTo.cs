/*
 * Moves an entity at a steady speed: MoveTo stores target, direction and callback, and DoUpdate
 * takes a step each time it runs until the target is reached.
 */
using System;
using System.Numerics;

/// <summary>Takes its entity to a place in a straight line.</summary>
public class CM_MoveTo : CM_Component
{
    Vector3 targetPos, dir;
    Action<ET_Entity> callback;
    float speed = 5;

    public bool isMove { get; private set; }

    public void MoveTo(Vector3 pos, float speed, Action<ET_Entity> callback)
    {
        if (DT_Transform.AreSame(owner.Transform.Position, pos))
            return;
        targetPos = pos;
        this.speed = speed;
        dir = Direction(owner.GetPosition(), pos);
        this.callback = callback;
        isMove = true;
    }

    /// <summary>Zero between two places that are nearly one.</summary>
    public static Vector3 Direction(Vector3 from, Vector3 to)
    {
        float distance = Vector3.Distance(from, to);
        return distance <= 1e-5f ? Vector3.Zero : (to - from) / distance;
    }

    public override void DoUpdate(float deltaTime)
    {
        if (!isMove)
            return;
        float step = speed * deltaTime, left = Vector3.Distance(owner.GetPosition(), targetPos);
        // The last step is cut to what is left: at speed 5, 0.1 seconds allow 0.5, but with 0.3
        // left it goes 0.3.
        if (left <= step)
        {
            isMove = false;
            step = left;
        }
        owner.SetPosition(owner.GetPosition() + dir * step);
        // isMove is off by now, so the callback can start the next move.
        if (!isMove)
            callback?.Invoke(owner);
    }
}

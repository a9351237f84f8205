/*
 * Moves queues of creatures between the StartPoint and EndPoint of a wall. A new walker is put at
 * StartPoint; the head is ready at once, while the others wait in ProcessTail until the one ahead
 * is ready, so readiness passes from front to back. After that UpdateWallBean moves the head each
 * frame while isPause is false, and the others move only in the event of their own hop, towards
 * the "tail" child of the one ahead. At an end TurnAround links the queue anew in the other order
 * and gives out the move events again.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>
/// Leads queues of creatures along the tops of the walls. The first one walks, the others jump after its tail; at an end the last one leads back.
/// </summary>
public class SPlimmoOnWall(WorldBase world) : RoomSystemBase(world)
{
    /// <summary>
    /// Arrived is a distance, the other two are seconds: how long a follower's jump lasts, and how
    /// far apart the first hops of a queue are after a turn.
    /// </summary>
    const float Arrived = .001f, JumpSeconds = .1f, SecondsBetween = .1f;

    static ECSRoomWorld Room => RoomMgr.Instance.ECSRoomWorld;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoOnWall), nameof(CPlimmoView), nameof(CPlimmoAnim)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach<CPlimmoOnWall, CPlimmoView, CPlimmoAnim>(
        group.MetaGroupIndex, Componenttypes, _worldBase, static (_, walker, view, anim) =>
        {
            if (!view.IsComplete() || !anim.IsComplete() || view.Go == null)
                return;
            // Initialising takes an update of its own; walking or joining the queue starts with
            // the next one.
            if (!walker.IsComplete())
            {
                InitPlimmoOnWall(walker, view);
                walker.CurComState = COMPONENTSTATE.Done;
            }
            else if (walker.isInited)
            {
                UpdateWallBean(walker, view);
            }
            else if (!walker.IsHead && Room.GetCPlimmoOnWall(walker.prePlimmoId, walker.SpaceId) is { } leader)
            {
                ProcessTail(walker, view, leader);
            }
        });

    public static void InitPlimmoOnWall(CPlimmoOnWall walker, CPlimmoView view)
    {
        view.Go.Transform.KillTweens();
        view.Go.Transform.Position = walker.StartPoint;
        view.IsSetPositon = true;
        if (!walker.IsHead)
            return;
        BeanSingle.AddTail(view.Go);
        // isBornTarget uses up the first TurnAround. A head whose goal is the point it stands on
        // arrives at once, and without the flag the queue would turn before it had walked. isPause
        // holds the head still until its first move event.
        walker.isBornTarget = walker.isPause = walker.isInited = true;
        Lead(walker, false);
    }

    /// <summary>
    /// Does nothing until the one ahead is ready, and is tried again with each update. The walker
    /// then gets its tail, so the next one can follow in turn.
    /// </summary>
    public static void ProcessTail(CPlimmoOnWall walker, CPlimmoView view, CPlimmoOnWall leader)
    {
        if (!leader.isInited)
            return;
        view.Go.Transform.Position = walker.StartPoint;
        BeanSingle.AddTail(view.Go);
        walker.isInited = view.IsSetPositon = true;
        Follow(walker, false);
    }

    /// <summary>
    /// The pattern tests only the reference, while the second test uses the type's own comparison,
    /// if it has one. Callers get either a usable body or null.
    /// </summary>
    static BeanAnimationController BodyOf(CPlimmoOnWall walker) =>
        Room.GetCPlimmoAnim(walker.BussinessId, walker.SpaceId)?.beanAnimationController is { } body && body != null ? body : null;

    static SceneObject ShownOf(CPlimmoOnWall walker) => Room.GetCPlimmoView(walker.BussinessId, walker.SpaceId)?.Go;

    static void Hop(BeanAnimationController body) => body.SwitchStateByID(BeanManager.Instance.GetRandomIDByState(BeanManager.AniState.Move), false);

    /// <summary>It walks by itself from now on, as long as it is in the air.</summary>
    public static void Lead(CPlimmoOnWall walker, bool atOnce)
    {
        if (BodyOf(walker) is not { } body)
            return;
        // UpdateWallBean moves the head only while isPause is false, so these two handlers decide
        // when it gets ahead.
        body.SetMoveEvent(() => walker.isPause = false, () => walker.isPause = true);
        if (atOnce)
            Hop(body);
    }

    /// <summary>With each hop it gets to the tail of the one ahead.</summary>
    public static void Follow(CPlimmoOnWall walker, bool atOnce)
    {
        if (BodyOf(walker) is not { } body)
            return;
        body.SetMoveEvent(() => JumpBehind(walker), null);
        if (atOnce)
            Hop(body);
    }

    /// <summary>
    /// Runs in a follower's move event. Nothing moves if either model or the tail is missing; the
    /// next hop tries again.
    /// </summary>
    static void JumpBehind(CPlimmoOnWall walker)
    {
        if (Room?.GetCPlimmoView(walker.prePlimmoId, walker.SpaceId)?.Go is not { } leader || leader.Transform.Find("tail") is not { } tail
            || ShownOf(walker) is not { } shown)
            return;
        var (start, end, place) = (walker.StartPoint, walker.EndPoint, tail.Position);
        float far = Vector3.Distance(start, end);
        // The place must be nearer to both ends than they are to each other. On a wall from 0 to
        // 4, a tail at 3 passes with distances 3 and 1; one at 4.3 is 4.3 from the start and is
        // refused, as is one at -0.2, which is 4.2 from the end. This keeps followers from jumping
        // off the wall.
        if (Vector3.Distance(place, start) >= far || Vector3.Distance(place, end) >= far)
            return;
        shown.Transform.TweenPosition(place, JumpSeconds);
        shown.Transform.Rotation = leader.Transform.Rotation;
    }

    public static void UpdateWallBean(CPlimmoOnWall walker, CPlimmoView view)
    {
        if (walker.isPause || !walker.IsHead)
            return;
        if (walker.needTurnAround)
        {
            // A requested turn is used up before it is carried out, and it is forced so that a
            // creature walking alone turns too.
            walker.needTurnAround = false;
            TurnAround(walker, true);
            return;
        }
        var transform = view.Go.Transform;
        var goal = walker.movingToEnd ? walker.EndPoint : walker.StartPoint;
        var (way, step) = (goal - transform.Position, walker.speed * Time.Delta * 2);
        // The last step lands exactly on the goal. With a step of 0.02 and 0.015 left, it goes to
        // the goal instead of past it. This also keeps a way of length zero out of Normalize.
        transform.Position = way.Length() <= step ? goal : transform.Position + Vector3.Normalize(way) * step;
        if (Vector3.Distance(transform.Position, goal) >= Arrived)
            return;
        // Flipped before Face, which reads it. For a creature alone this is the whole turn, as the
        // unforced TurnAround returns early for it.
        walker.movingToEnd = !walker.movingToEnd;
        Face(view.Go, walker);
        TurnAround(walker, false);
    }

    static void Face(SceneObject shown, CPlimmoOnWall walker)
    {
        // The height is dropped below, so that the model stays upright on a sloping wall top.
        var way = walker.movingToEnd ? walker.EndPoint - walker.StartPoint : walker.StartPoint - walker.EndPoint;
        shown.Transform.Rotation = Angles.Look(way with { Y = 0 });
    }

    /// <summary>The queue goes back the way it came, led by its other end.</summary>
    public static void TurnAround(CPlimmoOnWall head, bool force)
    {
        if (head.isBornTarget)
        {
            head.isBornTarget = false;
            return;
        }
        bool isAlone = head.AllPlimmoInfos.Count == 1;
        if (!force && isAlone)
            return;
        // A queue led by index 0 is sent to StartPoint and its list is run backwards, so the last
        // entry leads; under a leader with another index the list runs forwards, towards EndPoint.
        // With three creatures the order is 2, 1, 0 on the way back and 0, 1, 2 on the next way
        // out. A creature alone just reverses.
        bool toEnd = isAlone ? !head.movingToEnd : head.index != 0;
        CPlimmoOnWall ahead = null;
        int place = 0;
        foreach (var creature in toEnd ? head.AllPlimmoInfos : Enumerable.Reverse(head.AllPlimmoInfos))
        {
            // One without component, model or body is left out, and the next one follows the last
            // that was found.
            if (Room.GetCPlimmoOnWall(creature.object_id, head.SpaceId) is not { } walker || ShownOf(walker) is not { } shown || BodyOf(walker) is not { } body)
                continue;
            place++;
            body.SwitchToBaseIdle();
            // It may still have waited for one that hasn't come.
            BeanSingle.AddTail(shown);
            (walker.isInited, walker.isPause, walker.movingToEnd) = (true, true, toEnd);
            // Who leads may not have left that end yet.
            walker.isBornTarget = Vector3.Distance(shown.Transform.Position, toEnd ? walker.EndPoint : walker.StartPoint) < Arrived;
            Face(shown, walker);
            // The leader gets an empty id, the others the id of the one just handled, which is why
            // ahead is set at the very end of the round.
            walker.prePlimmoId = ahead?.BussinessId ?? "";
            if (ahead == null)
            {
                Lead(walker, true);
            }
            else
            {
                Follow(walker, false);
                // The leader is place 1 and hops at once; the second waits 0.2 seconds, the third
                // 0.3, so the queue sets off as a wave. The body may be gone by then and is tested
                // again.
                Timers.After(place * SecondsBetween, () =>
                {
                    if (body != null)
                        Hop(body);
                });
            }
            ahead = walker;
        }
    }
}

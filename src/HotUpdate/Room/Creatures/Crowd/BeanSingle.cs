/*
 * Walks a crowd creature round a ring of ground points, or lets it stand, and keeps its animation
 * in step. On prepares a scene object and adds the component; Init must follow, since Update does
 * nothing until there are an agent and a body. From then on Update calls OnMove for move and
 * Stroll for auto, which takes rest and walk by turns, and leaves the other kinds alone. The
 * body's move events release and pause the agent, so it gets on in hops.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static BeanManager;

public enum BeanSingleType { idle, move, idleGroup, moveGroup, auto }

/// <summary>A creature around the house. One that is alone rests and strolls by turns, counted in frames.</summary>
public class BeanSingle : Behaviour
{
    const float Near = .01f;
    const int Resting = 0, Walking = 1;

    static readonly Vector3 TailPlace = new(0, 0, -.6f);

    [Runtime] public BeanAgent agent;
    [Runtime] public BeanAnimationController beanAnimationController;

    /// <summary>As what it moves; before it was touched in the second.</summary>
    [Runtime] public BeanSingleType type, preType;
    /// <summary>
    /// Ground points: a vector's Y is the world's z.
    /// </summary>
    [Runtime] public List<Vector2> listPos;
    [Runtime] public List<Block> listBlock;
    /// <summary>
    /// autoState and preState hold Resting or Walking; both durations count calls of Update.
    /// </summary>
    [Runtime] public int index, groupId = -1, groupIndex, autoState, preState, durationAuto, nextDurationAuto;
    [Runtime] public bool isInCharging;

    /// <summary>Feet are half a length below the room's floor.</summary>
    public const float floorOffset = -.5f;

    /// <summary>Its number in the crowd.</summary>
    public int sid { get; private set; }

    /// <summary>What moves it; null once its model has gone.</summary>
    public BeanAnimationController Body => beanAnimationController != null ? beanAnimationController : null;

    /// <summary>Makes a creature fit for the crowd; null for one without a body.</summary>
    public static BeanSingle On(SceneObject creature)
    {
        if (creature == null || creature.Transform.ChildCount == 0)
            return null;
        creature.Transform.GetChild(0).SceneObject.GetOrAdd<BeanAnimationController>();
        creature.GetOrAdd<BoxCollider>().IsTrigger = true;
        return creature.Add<BeanSingle>();
    }

    /// <summary>Where whoever follows it walks.</summary>
    public static Transform AddTail(SceneObject creature)
    {
        // A tail that is there already is used again, so several followers share one.
        var tail = creature.Transform.Find("tail") ?? new SceneObject("tail", creature.Transform).Transform;
        tail.LocalPosition = TailPlace;
        return tail;
    }

    public void Init(BeanSingleType kind, List<Vector2> points)
    {
        (listPos, index, groupId, type, autoState) = (points, 0, -1, kind, Resting);
        var crowd = Crowd.Instance;
        bool isInLine = kind is BeanSingleType.move or BeanSingleType.moveGroup;
        // points needs at least one entry. Those who walk in line pass null here, the others the
        // usual settings at speed .2.
        sid = crowd.Add(points[0], isInLine ? null : crowd.Usual with { Speed = .2f });
        agent = SceneObject.Add<BeanAgent>();
        agent.sid = sid;
        Transform.Position = new(points[0].X, floorOffset, points[0].Y);
        beanAnimationController = SceneObject.GetInChildren<BeanAnimationController>();
        if (Body == null)
            return;
        HopAlong();
        // Paused until the first hop; HopAlong has just tied its release to the animation.
        agent.isPause = true;
        if (kind is BeanSingleType.move or BeanSingleType.auto)
            agent.targetPos = points[0];
        // The upper bound is never drawn, so the first rest is set to 120 to 179.
        if (kind == BeanSingleType.auto)
            (preState, durationAuto, nextDurationAuto) = (Resting, 0, Random.Shared.Next(120, 180));
        if (kind != BeanSingleType.moveGroup)
            Body.Init(kind switch
            {
                BeanSingleType.move => AniState.Move,
                BeanSingleType.idleGroup => AniState.Together,
                _ => AniState.Idle,
            }, Body.isPlayAudio);
    }

    /// <summary>It gets on only while it is in the air.</summary>
    public void HopAlong() => Body.SetMoveEvent(() => agent.isPause = false, () => agent.isPause = true);

    public void Play(AniState state, bool randomDelay = false) => Body.SwitchStateByID(BeanManager.Instance.GetRandomIDByState(state), randomDelay);

    public void Follow(BeanSingle leader) => agent.target = AddTail(leader.SceneObject);

    public void PutAt(Vector3 place)
    {
        // The crowd keeps its own position under sid, so both are set, or the two would disagree
        // on where it stands.
        Crowd.Instance.SetPosition(sid, new(place.X, place.Z));
        Transform.Position = place with { Y = floorOffset };
    }

    /// <summary>
    /// index goes back to 0 with the new list, as the old one could lie past its end.
    /// </summary>
    public void ReTarget(List<Vector2> points, List<Block> blocks)
    {
        (listBlock, listPos, index) = (blocks, points, 0);
        agent.targetPos = points[0];
    }

    /// <summary>Null when it strolls within one.</summary>
    public Block GetCurBlock() => listBlock is not { Count: > 0 } ? null : listBlock.Count < 2 ? listBlock[0] : listBlock[Math.Min(index, listBlock.Count - 1)];

    public void OnMove()
    {
        if (listPos == null)
            return;
        var (place, goal) = (Transform.Position, listPos[index]);
        if (MathF.Abs(place.X - goal.X) > Near || MathF.Abs(place.Z - goal.Y) > Near)
            return;
        // After the last point comes the first: of 4 points, 3 is followed by 0. A single point
        // stays its own goal.
        index = (index + 1) % listPos.Count;
        agent.targetPos = listPos[index];
    }

    void Update()
    {
        if (agent == null || Body == null)
            return;
        if (type == BeanSingleType.move)
            OnMove();
        else if (type == BeanSingleType.auto)
            Stroll();
    }

    void Stroll()
    {
        // Only rest is enforced at each update; on a walk it is the hops that release the agent.
        if (autoState == Walking)
            OnMove();
        else
            agent.isPause = true;
        // Only on a change, or a new animation would be picked at each update.
        if (preState != autoState)
        {
            Play(autoState == Walking ? AniState.Move : AniState.Idle);
            preState = autoState;
        }
        // Counted first, then compared: with nextDurationAuto at 120 the state flips on the 121st
        // call, and the other animation starts on the call after.
        if (++durationAuto <= nextDurationAuto)
            return;
        (autoState, nextDurationAuto) = autoState == Walking ? (Resting, Random.Shared.Next(120, 180)) : (Walking, Random.Shared.Next(60, 100));
        durationAuto = 0;
    }
}

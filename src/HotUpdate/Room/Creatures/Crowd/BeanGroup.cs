/*
 * Holds creatures that belong together around the house and moves them as one: in a ring each has
 * a place about a middle, in a line they follow one another. AddSingleAgent gives a newcomer the
 * lowest free place, and RemoveAgent links a line anew in the order of listBeanSingle, whose first
 * member becomes its head. A tap comes in through OnClickGroup: a line stops until the tapped one
 * has been poked and then gets a new way, while a gathered ring scatters and returns.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static BeanManager;

public enum BeanGroupType { idle, move }

/// <summary>Creatures that stand in a ring, or walk in a line.</summary>
public class BeanGroup(int groupId, BeanGroupType type, List<Vector2> listPos)
{
    const int Places = 10;

    /// <summary>From the middle of the ring.</summary>
    public static readonly Vector2[] aryPosIdle =
    [
        new(-.665f, .056f), new(-.32f, -.558f), new(.48f, -.33f), new(.61f, .46f), new(-.05f, .61f),
        new(-1, .056f), new(-.32f, -1), new(1, -.33f), new(.61f, 1), new(-.55f, .61f),
    ];

    public readonly BeanGroupType type = type;
    public readonly int groupId = groupId;

    /// <summary>Where the line goes, round and round, or the middle of the ring.</summary>
    public List<Vector2> listPos = listPos;
    public List<Block> listBlock;
    public readonly List<BeanSingle> listBeanSingle = [];
    public BeanRVOManager beanRvoManager;

    public int Count => listBeanSingle.Count;

    /// <summary>All have gathered.</summary>
    public bool IsTogether => listBeanSingle.TrueForAll(b => b.Body is { currentState: AniState.Together });

    /// <summary>The first place that nobody has; the last one when all are taken.</summary>
    public int GetAryPosIndex()
    {
        // With places 0, 1 and 3 taken this gives 2. Places don't move up when somebody leaves, so
        // the number may differ from the index in listBeanSingle.
        for (int i = 0; i < Places; i++)
            if (!listBeanSingle.Exists(b => b.groupIndex == i))
                return i;
        return Places - 1;
    }

    public void AddSingleAgent(SceneObject creature)
    {
        if (BeanSingle.On(creature) is not { } bean)
            return;
        int place = GetAryPosIndex();
        if (type == BeanGroupType.move)
        {
            bean.Init(BeanSingleType.move, listPos);
            bean.listBlock = listBlock;
            bean.agent.isPause = true;
            BeanSingle.AddTail(creature);
            if (place != 0 && place <= listBeanSingle.Count)
            {
                // Following comes first, because agent.target is read right after it to put the
                // newcomer where its target is.
                bean.Follow(listBeanSingle[place - 1]);
                bean.PutAt(bean.agent.target.Position);
            }
        }
        else
        {
            bean.Init(BeanSingleType.idleGroup, [listPos[0] + aryPosIdle[place]]);
            bean.agent.lookAtPos = new(listPos[0].X, 0, listPos[0].Y);
        }
        (bean.groupId, bean.groupIndex) = (groupId, place);
        listBeanSingle.Add(bean);
        YLog.Debug($"add {type} id: {bean.sid}  groupId: {groupId}");
    }

    public void RemoveAgent(int sid)
    {
        if (Count == 0)
            return;
        YLog.Debug($"remove {type} id: {sid} groupId: {groupId}  cout: {Count}");
        // Noted before the removal, as the first may be the one that leaves. In a line A, B, C
        // without A, B gets A's way and index and follows nobody, and C follows B. When another
        // one leaves, A just gets its own values back.
        var first = listBeanSingle[0];
        var (target, way, index) = (first.agent.targetPos, first.listPos, first.index);
        if (listBeanSingle.RemoveAll(b => b.sid == sid) == 0 || type != BeanGroupType.move || Count == 0)
            return;
        var head = listBeanSingle[0];
        (head.agent.target, head.agent.targetPos, head.listPos, head.index) = (null, target, way, index);
        for (int i = 1; i < Count; i++)
            listBeanSingle[i].Follow(listBeanSingle[i - 1]);
    }

    public void OnClickGroup(BeanSingle tapped)
    {
        if (tapped != null && tapped.Body is { isInGroupMove: false } body)
            body.PlayMusic();
        if (type == BeanGroupType.move)
            StopLine(tapped);
        else if (IsTogether)
            Scatter();
    }

    void StopLine(BeanSingle tapped)
    {
        foreach (var bean in listBeanSingle)
        {
            bean.agent.isPause = true;
            bean.Body.SwitchToBaseIdle();
        }
        // Comes after the loop, which puts the tapped one to idle as well. The line may have
        // emptied by the time the callback runs; if not, the new way starts from the block of
        // whoever is first by then.
        tapped.Body.SwitchStateByID_CallBack(BeanRVOManager.Poked, null, () =>
        {
            if (Count == 0)
                return;
            (listPos, listBlock) = beanRvoManager.GetRandomPath(listBeanSingle[0].GetCurBlock());
            foreach (var bean in listBeanSingle)
            {
                bean.Play(AniState.Move);
                bean.ReTarget(listPos, listBlock);
            }
        }, false);
    }

    /// <summary>They run apart, stop, come back and turn to each other again.</summary>
    void Scatter()
    {
        // The place is the index in the list here. Place 0 runs to the middle plus (-1.33, .112),
        // twice its usual distance. While isInGroupMove is set, a tap neither plays music nor
        // pokes.
        Each((bean, place) =>
        {
            bean.agent.targetPos = listPos[0] + 2 * aryPosIdle[place];
            bean.agent.isLookAt = false;
            bean.HopAlong();
            bean.Play(AniState.Move, true);
            bean.Body.isInGroupMove = true;
        });
        Timers.After(1, () =>
        {
            Each((bean, place) =>
            {
                bean.agent.targetPos = listPos[0] + aryPosIdle[place];
                bean.agent.isPause = true;
                bean.Body.SwitchToBaseIdle();
            });
            // Both inner timers start when the first has fired: counted from the tap, the
            // creatures run back at 2 seconds and turn to each other at 3.
            Timers.After(1, () => Each((bean, place) =>
            {
                bean.agent.targetPos = listPos[0] + aryPosIdle[place];
                bean.Play(AniState.Move, true);
            }));
            Timers.After(2, () => Each((bean, _) =>
            {
                bean.Play(AniState.Together, true);
                bean.agent.isLookAt = true;
                bean.Body.isInGroupMove = false;
            }));
        });
    }

    // Some may have gone since.
    void Each(Action<BeanSingle, int> act)
    {
        // Stops at ten, since aryPosIdle has no more places.
        for (int i = 0; i < Count && i < Places; i++)
            if (listBeanSingle[i] != null && listBeanSingle[i].Body != null)
                act(listBeanSingle[i], i);
    }
}

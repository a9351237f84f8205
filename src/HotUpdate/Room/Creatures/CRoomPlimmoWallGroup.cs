/*
 * Keeps the stretches of wall of a room with the queue of creatures on each, and mends a queue
 * when one of them leaves. A stretch is picked with FindWallGroup and filled with AddPlimmoInfo.
 * How a creature walks is held in its CPlimmoOnWall component, which names the one ahead and
 * shares the queue's list. RemovePlimmoInfo first lets ProcessPlimmoWallGroup pass on the leaver's
 * role and only then takes it out of that list.
 */
using System.Collections.Generic;
using System.Linq;
using KivoroFramework.RoomECS;
using static SRoomPlimmoWallGroup;

/// <summary>A stretch of wall and the queue that walks on it, in the order in which they came.</summary>
public class PlimmoWallGroup
{
    public LineSegment LineSegment;
    public readonly List<PlimmoInfo> AllPlimmoInfos = [];
    public int MaxCount = 3;

    /// <summary>0 until the first one comes.</summary>
    public float speed;
}

public class CRoomPlimmoWallGroup(string uid) : RoomBaseComponent(uid)
{
    readonly List<PlimmoWallGroup> groups = [];

    public override void InitParam()
    {
        Reset();
        // Reset alone leaves the stretches and their queues in place; here they are dropped too.
        groups.Clear();
    }

    public override bool IsRefresh() => CurComState == COMPONENTSTATE.None;
    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;

    /// <summary>The stretches are looked for again.</summary>
    public void Reset() => CurComState = COMPONENTSTATE.None;

    public IReadOnlyList<PlimmoWallGroup> WallGroups => groups;
    public void AddWallGroup(PlimmoWallGroup group) => groups.Add(group);
    public int GetWallGroupCount() => groups.Count;

    /// <summary>The first with room for one more.</summary>
    public PlimmoWallGroup FindWallGroup() => groups.Find(g => g.AllPlimmoInfos.Count < g.MaxCount);

    /// <summary>
    /// The limit isn't checked here, so the group should come from FindWallGroup, which gives null
    /// when all queues are full.
    /// </summary>
    public void AddPlimmoInfo(PlimmoInfo creature, PlimmoWallGroup group) => group.AllPlimmoInfos.Add(creature);

    public void Clear()
    {
        foreach (var group in groups)
            group.AllPlimmoInfos.Clear();
    }

    /// <summary>Those behind go on without it.</summary>
    public void RemovePlimmoInfo(string id)
    {
        foreach (var group in groups)
            if (group.AllPlimmoInfos.Find(c => c.object_id == id) is { } creature)
            {
                ProcessPlimmoWallGroup(group.AllPlimmoInfos, creature);
                group.AllPlimmoInfos.Remove(creature);
                foreach (var other in group.AllPlimmoInfos)
                    if (WalkerOf(other.object_id) is { } walker)
                        walker.AllPlimmoInfos = group.AllPlimmoInfos;
                return;
            }
    }

    static CPlimmoOnWall WalkerOf(string id) => World?.GetCPlimmoOnWall(id, DataManager.Instance.RoomDataModule.SpaceId);

    /// <summary>The queue still holds the one that leaves.</summary>
    public void ProcessPlimmoWallGroup(List<PlimmoInfo> queue, PlimmoInfo gone)
    {
        if (WalkerOf(gone.object_id) is not { } left)
            return;
        var behind = queue.Select(c => WalkerOf(c.object_id)).Where(w => w?.prePlimmoId == gone.object_id).ToArray();
        if (left.IsHead)
        {
            // With A ahead, B behind A and C behind B, A's leaving gives B an empty prePlimmoId
            // and A's stretch, direction and speed, while C still names B and isn't touched. The
            // pause isn't taken over: B starts unpaused even if A stood.
            foreach (var head in behind)
            {
                head.prePlimmoId = "";
                (head.needTurnAround, head.isBornTarget, head.index, head.speed) = (left.needTurnAround, left.isBornTarget, left.index, left.speed);
                (head.startPos, head.targetPos, head.movingToEnd) = (left.startPos, left.targetPos, left.movingToEnd);
                (head.AllPlimmoInfos, head.isInited, head.isPause) = (left.AllPlimmoInfos, left.isInited, false);
                SPlimmoOnWall.Lead(head, true);
            }
        }
        else if (left.index != 0)
        {
            // Without a head in the queue there is nobody to walk behind, so the followers are
            // left as they are.
            if (queue.Exists(c => WalkerOf(c.object_id) is { IsHead: true }))
                foreach (var follower in behind)
                    SPlimmoOnWall.Follow(follower, true);
        }
        else if (WalkerOf(left.prePlimmoId) is { } first)
        {
            // A follower with index 0 hands that 0 to the one it follows.
            first.index = 0;
        }
    }
}

/*
 * Plays the skill timelines of furniture, boards and frames and ties avatars to them. PlayWith is
 * the way in: it reads the config row and either lets the avatar hold the thing or starts the
 * seats' timelines and binds the avatar to one seat. Thing and avatar share the same SkillGraph,
 * which keeps them in step, so a timeline has to be known to the thing's player before an avatar
 * can be bound to it. The subclasses only say which component holds the data.
 */
using System;
using System.Collections.Generic;
using AssetCfg;

/// <summary>A thing that moves by itself and that avatars can sit on.</summary>
public abstract class ET_AnimatedThing : ET_Entity
{
    const int HasSeats = 1;

    CM_FurnitureSkillPlayController Player => RequireCom<CM_FurnitureSkillPlayController>();

    protected abstract CM_Thing Component { get; }

    /// <summary>Whatever kind of thing it is.</summary>
    public abstract DT_AnimatedThing AnimatedData { get; }

    public override bool IsSkinComplete() => Component.isSkinComplete;

    public SkillTimeline PlaySkillTimeline(string nodId, bool reset = false, int count = -1, float blendTime = 0, bool hideOther = true, bool isMirror = false) =>
        Player.PlaySkillTimeline(nodId, reset, count, blendTime, hideOther, isMirror);

    public void StopSkillTimeline(string nodeId) => Player.StopSkillTimeline(nodeId);

    /// <summary>Null for what nobody can sit on.</summary>
    public List<SeatData> GetSeatDatas() => AssetConfig<AssetConfArtItem>.Get(AnimatedData.assetId) is { AnimType: HasSeats } row ? row.Seats : null;

    public Transform GetSeatTrans(string seatName) => AnimatedData.skillGraphGroup.GetSeatTrans(this, seatName);

    public SkinEntity GetSkinEntity() => AnimatedData._entity;

    public void ForceLodLevel(int level) => Component.lODGroup.forceLevel = level;

    /// <summary>The avatar moves as the seat's animation says, in step with the thing.</summary>
    public void BindAvatarToSeat(ET_Avatar avatar, string seatName, string nodeId, Action<bool, SkillGraph> onCallBack = null)
    {
        if (Find(nodeId) is not { } timeline)
            return;
        var seat = GetSeatTrans(seatName);
        if (seat == null)
        {
            YLog.Error("Bind fail because " + seatName + " find fail");
            return;
        }
        avatar.BindTrans(seat);
        avatar.RequireCom<CM_AvatarSkillPlayController>().AddGraph(timeline.SkillGraph, -1);
        // Called before this method returns, and after the graph was added, so the callback can
        // play the node on the avatar at once.
        onCallBack?.Invoke(timeline.SkillGraph != null, timeline.SkillGraph);
    }

    public void UnBindAvatar(ET_Avatar avatar, string nodeId)
    {
        // Find runs first, so an unknown node is logged even when the avatar has already gone. An
        // avatar without a scene object has nothing left to detach.
        if (Find(nodeId) is not { } timeline || avatar == null || avatar.SceneObject == null)
            return;
        // Undoes BindAvatarToSeat in the same order: first the seat, then the shared graph. Pass
        // the node id that was used for binding, or another graph is taken off.
        avatar.BindTrans(null);
        avatar.RequireCom<CM_AvatarSkillPlayController>().RemoveGraph(timeline.SkillGraph, false, true);
    }

    SkillTimeline Find(string nodeId)
    {
        var timeline = Player.GetSkillTimeline(nodeId);
        if (timeline == null)
            YLog.Error("Bind fail because " + nodeId + " find fail");
        return timeline;
    }

    /// <summary>The avatar holds the thing, or sits down on its first seat.</summary>
    internal void PlayWith(ET_Avatar avatar, Action completeCallback)
    {
        if (RoomAnimHelper.GetAssetConf(AnimatedData.assetId) is not { } row)
            return;
        var group = AnimatedData.skillGraphGroup;
        if (row.Seats.Count == 0)
        {
            Hold(avatar, row, group, completeCallback);
            return;
        }
        // Starts at 1 because seat 0 is left out of the default animations. With three seats,
        // seats 1 and 2 play theirs, and the node looked up for the avatar's seat is played below.
        for (int i = 1; i < row.Seats.Count; i++)
            PlaySkillTimeline(row.Seats[i].SeatDefaultPropAnim?.DefaultNodeId);
        string seat = RoomAnimHelper.GetFirstSeatName(row);
        var (_, node) = RoomAnimHelper.GetGraphBySeatName(seat, group, row, 0);
        // Must come before BindAvatarToSeat, which finds the timeline only once the player has it.
        PlaySkillTimeline(node);
        BindAvatarToSeat(avatar, seat, node, (isBound, _) =>
        {
            if (!isBound)
                return;
            avatar.PlaySkillTimeline(node, false, false, -1, 0, 0, 1, false);
            completeCallback?.Invoke();
        });
    }

    void Hold(ET_Avatar avatar, AssetConfArtItem row, SkillGraphGroup group, Action completeCallback)
    {
        const int heldItem = 2;
        // All three have to hold: the row is of the held kind, it names a graph with a non-empty
        // node, and the thing has a timeline for that node. Otherwise nothing plays and
        // completeCallback is not called.
        if (row.AnimType != heldItem || RoomAnimHelper.GetHeldItemGraph(group, row, 0) is not ({ }, { Length: > 0 } node) || AnimatedData.GetSkillTimeLine(node) is not { } timeline)
            return;
        var player = avatar.RequireCom<CM_AvatarSkillPlayController>();
        // The avatar's player gets the thing's graph first, so that it can find the node it is
        // told to play next.
        player.AddGraph(timeline.SkillGraph, -1);
        player.PlaySkillTimeline(node, true, -1, 0, 0, true, 1, false);
        completeCallback?.Invoke();
    }
}

public class ET_Furniture : ET_AnimatedThing
{
    protected override CM_Thing Component => GetCom<CM_Furniture>();
    public override DT_AnimatedThing AnimatedData => GetCom<CM_Furniture>().data;
}

public class ET_PhotoBoard : ET_AnimatedThing
{
    protected override CM_Thing Component => GetCom<CM_PhotoBoard>();
    public override DT_AnimatedThing AnimatedData => GetCom<CM_PhotoBoard>().data;
}

public class ET_PhotoFrame : ET_AnimatedThing
{
    protected override CM_Thing Component => GetCom<CM_PhotoFrame>();
    public override DT_AnimatedThing AnimatedData => GetCom<CM_PhotoFrame>().data;
}

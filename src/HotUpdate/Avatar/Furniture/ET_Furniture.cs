/*
 * Lets furniture play its timelines and lends its seats to avatars. Playback is passed on to the
 * skill controller, while the model component supplies the data and the state of the skin.
 * BindAvatarToSeat ties an avatar to a seat's transform and adds the timeline's graph to the
 * avatar's own controller; UnBindAvatar undoes both and needs the same nodeId to find that graph
 * again.
 */
using System;
using System.Collections.Generic;
using AssetCfg;

/// <summary>A thing with moving parts, on whose seats avatars may act.</summary>
public class ET_Furniture : ET_Entity
{
    CM_Furniture Model => GetCom<CM_Furniture>();
    CM_FurnitureSkillPlayController Player => RequireCom<CM_FurnitureSkillPlayController>();

    public override bool IsSkinComplete() => Model?.isSkinComplete == true;

    public SkillTimeline PlaySkillTimeline(string nodId, bool reset = false, int count = -1, float blendTime = 0, bool hideOther = true, bool isMirror = false) =>
        Player.PlaySkillTimeline(nodId, reset, count, blendTime, hideOther, isMirror);

    public void StopSkillTimeline(string nodeId) => Player.StopSkillTimeline(nodeId);

    /// <summary>Null when nobody can sit on it.</summary>
    public List<SeatData> GetSeatDatas() => AssetConfig<AssetConfArtItem>.Get(Model.data.assetId) is { AnimType: 1 } row ? row.Seats : null;

    public Transform GetSeatTrans(string seatName) => string.IsNullOrEmpty(seatName) ? null : SceneObject.Transform.FindDeep(seatName);

    public void BindAvatarToSeat(ET_Avatar avatar, string seatName, string nodeId, Action<bool, SkillGraph> onCallBack)
    {
        // Node and seat are both looked up before the avatar is touched. If either is missing, the
        // avatar stays as it was and onCallBack isn't called.
        if (Player.GetSkillTimeline(nodeId) is not { } node)
        {
            YLog.Error("Bind fail because " + nodeId + " find fail");
            return;
        }
        var seat = GetSeatTrans(seatName);
        if (seat == null)
        {
            YLog.Error("Bind fail because " + seatName + " find fail");
            return;
        }
        avatar.BindTrans(seat);
        avatar.RequireCom<CM_AvatarSkillPlayController>().AddGraph(node.SkillGraph);
        // Called once the avatar has its seat; the flag tells whether the node belongs to a graph.
        onCallBack?.Invoke(node.SkillGraph != null, node.SkillGraph);
    }

    public void UnBindAvatar(ET_Avatar avatar, string nodeId)
    {
        if (Player.GetSkillTimeline(nodeId) is not { } node)
        {
            YLog.Error("Bind fail because " + nodeId + " find fail");
            return;
        }
        // An avatar that is gone, or has lost its scene object, has nothing left to unbind.
        if (avatar == null || avatar.SceneObject == null)
            return;
        avatar.BindTrans(null);
        avatar.RequireCom<CM_AvatarSkillPlayController>().RemoveGraph(node.SkillGraph, false, true);
    }

    public SkinEntity GetSkinEntity() => Model.data._entity;

    public void ForceLodLevel(int level) => Model.lODGroup.forceLevel = level;
}

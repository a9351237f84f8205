using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using static RoomEntityFactory;

/// <summary>Whose it is. Animations count as another's.</summary>
public enum BagType { Self, Other, Space }

public enum AvatarChange { NoTouch, SitToStand, StandToSit }

/// <summary>Something that an avatar has to let go.</summary>
/// <param name="Entity">Null for an animation.</param>
public record struct ConflictItem(string Entity, BagType FromBag, bool IsSeat, AnimType AnimType, string AssetId, string FurnitureType);

/// <summary>What a new thing costs an avatar. Place it with the two lists, remove what is in its way, then tell the server.</summary>
public partial struct ConflictResult
{
    public List<ConflictItem> Conflicts;
    public AvatarChange AvatarChange;

    /// <summary>What the avatar leaves, or keeps; null when it stands.</summary>
    public string OldSeat;
    public CRoomAvatar AvatarEntity;
    public CRoomAvatarView AvatarView;
    public CRoomAvatarData AvatarData;

    /// <summary>The new thing.</summary>
    public string Entity;
    public AssetConfArtItem AssetConf;
    public bool IsOwned;
    public int SeatId;

    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    /// <summary>What makes way for it on the grid.</summary>
    public readonly IEnumerable<string> ReplaceList
    {
        get
        {
            var given = this;
            return given.Conflicts.Where(c => c is { FromBag: BagType.Self, IsSeat: true }).Select(c => c.Entity)
                .Concat(given.AvatarChange == AvatarChange.StandToSit ? [given.AvatarEntity.UID] : []);
        }
    }

    /// <summary>What comes back into the room, and needs its place.</summary>
    public readonly IEnumerable<GridItemInfo> AvoidList => Conflicts.Where(c => c is { FromBag: BagType.Space, IsSeat: false })
        .Select(c => World.GetCFurnitureData(GetObjectIdByUID(c.Entity), Store.SpaceId))
        .Where(d => d != null).Select(d => d.GetGridItemInfo());

    /// <param name="restored">The records of the room's own things that went back to their places.</param>
    /// <returns>What went back into the bag: assets by entity.</returns>
    public readonly Dictionary<string, string> RemoveConflicted(ref List<FurnitureInfo> restored)
    {
        (restored ??= []).Clear();
        var removed = new Dictionary<string, string>();
        int playing = AvatarView.avatar?.GetCom<CM_AvatarSkillPlayController>()?.GetAllSkillGraph().Count ?? 0;
        foreach (var conflict in Conflicts)
            if (conflict.FromBag != BagType.Self)
            {
                LetGo(conflict, restored);
            }
            else if (conflict.Entity != null)
            {
                removed[conflict.Entity] = conflict.AssetId;
                TakeAway(conflict, Conflicts.Count == playing);
            }
        if (AvatarChange == AvatarChange.SitToStand)
            AvatarData.SetAvatarAnimIndex(HumanAnimGroup.APoseAnimIndex);
        return removed;
    }

    readonly void LetGo(ConflictItem conflict, List<FurnitureInfo> restored)
    {
        if (conflict.IsSeat)
            AvatarData.StopInteract(conflict.Entity);
        else if (conflict.AnimType == AnimType.Pose)
            AvatarData.StopPoseAnim(conflict.AssetId);
        else if (conflict.AnimType == AnimType.Expression)
            AvatarData.StopPersistentAnim(conflict.AssetId);
        else if (AvatarData.StopHold(conflict.Entity, conflict.FromBag == BagType.Space) is { } thing)
            restored.Add(thing);
        AvatarView.StopObjInteract(conflict.Entity, false, true);
    }

    readonly void TakeAway(ConflictItem conflict, bool resetSkill)
    {
        string id = GetObjectIdByUID(conflict.Entity), space = GetSpaceIdByUID(conflict.Entity);
        AvatarData.Info?.RemoveOwned(id, space);
        AvatarView.StopObjInteract(conflict.Entity, true, resetSkill);
        AvatarData.StopInteractOrHold(conflict.Entity, false);
        if (conflict.IsSeat)
            foreach (string other in World.GetCFurnitureData(id, space)?.FurnitureInfo?.hold_with?.Keys.ToArray() ?? [])
                if (World.GetCRoomAvatarView(other, space) is { } view && view != AvatarView)
                {
                    World.GetCRoomAvatarData(other, space)?.StopInteract(conflict.Entity);
                    view.StopObjInteract(conflict.Entity, true, true);
                    RoomUtil.SetFurnitureToRoot(view.Go?.Transform, space);
                }
        Store.RoomInfo?.DeleteFurnitureInfo(id);
        World.DestroyEntity(conflict.Entity);
    }
}

/*
 * Turns what the user did into change records for the server. The single builders end in Make,
 * which wraps type and payload and, if asked, posts that one change. The list builders gather
 * their parts with posting off and send them in one request, because a second post soon after the
 * first would be refused. They therefore return their changes whether or not anything was posted,
 * and the avatar parts are read from the store or the world at the moment of the call.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

// Each makes a change for the others and, when asked to, posts it alone. Several go together with PostSyncData2ServerMain.
public abstract partial class RoomSyncBase
{
    static string Me => DataManager.GetMyUid();

    UserAvatarInfo MyAvatar => RoomDataModule.RoomInfo?.FindUserAvatarInfo(Me);

    PostDynamicData Make(RoomDataSyncType type, object data, bool isPost)
    {
        // The change comes back even if the post was refused for coming too soon, and the wait
        // object is dropped. A caller who must know the outcome passes false and posts the change
        // itself.
        var change = new PostDynamicData { opt_type = (int)type, opt_data = data };
        if (isPost)
            PostSyncData2ServerMain([change]);
        return change;
    }

    /// <summary>
    /// The type travels as the name of the enum member, not its number. ProcessSingleMsg looks for
    /// furn_data under this same key, so the two have to agree.
    /// </summary>
    static Dictionary<string, object> Typed(string furnitureType, object data) =>
        new() { ["furn_type"] = GetSyncFurnitureTypeByFurnitureType(furnitureType).ToString(), ["furn_data"] = data };

    /// <summary>
    /// The names don't all match: lightwindows becomes window. Null and anything unlisted become
    /// normal.
    /// </summary>
    public static SyncFurnitureType GetSyncFurnitureTypeByFurnitureType(string furnitureType) => furnitureType switch
    {
        nameof(FURNITURETYPE.cube) => SyncFurnitureType.cube,
        nameof(FURNITURETYPE.ornament) => SyncFurnitureType.ornament,
        nameof(FURNITURETYPE.lightwindows) => SyncFurnitureType.window,
        _ => SyncFurnitureType.normal,
    };

    public PostDynamicData PostDynamicData2Server_FurnitureInfoDataChange(FurnitureInfo info, string furnitureType, bool isPost) =>
        Make(RoomDataSyncType.FurnitureDataChange, Typed(furnitureType, info), isPost);

    public PostDynamicData PostDynamicData2Server_RemoveDynamicFurniture(
        string assetId, string objectId, bool isPost, string furnitureType)
    {
        var removed = new PostRemoveDynamicFurniture { asset_id = assetId, object_id = objectId };
        return Make(RoomDataSyncType.FurnitureRecycle, Typed(furnitureType, removed), isPost);
    }

    /// <summary>The record itself, as it is when the post leaves.</summary>
    public PostDynamicData PostDynamicData2Server_UserAvatarInfo(bool isPost)
    {
        var avatar = MyAvatar;
        // If the avatar in the world carries other info than the store, the world's wins and is
        // written back, so that store and post agree.
        if (World?.GetCRoomAvatarData(Me, SpaceId)?.Info is { } shown && shown != avatar)
            RoomDataModule.RoomInfo?.UpdateAvatarInfo(avatar = shown);
        return Make(RoomDataSyncType.AvatarDataChange, avatar, isPost);
    }

    /// <summary>
    /// A deep copy, unlike the avatar record above: what happens to the seat afterwards doesn't
    /// alter a change still waiting in a list.
    /// </summary>
    public PostDynamicData PostDynamicData2Server_AvatarInteractFurniture(bool isPost) =>
        Make(RoomDataSyncType.AvatarInteractFurniture, new PostInteractStaticFurniture
    {
        userid = Me, interact_type = PostInteractStaticFurniture.Interacts,
        interacted_by = CloneUtility.DeepCopyWithJsonConvert(MyAvatar?.interacted_by),
    }, isPost);

    /// <summary>
    /// Goes out under the same type as the seat. Only the payload tells them apart, hold_with here
    /// and interacted_by there, and OnAvatarInteract looks at which of them is filled.
    /// </summary>
    public PostDynamicData PostDynamicData2Server_AvatarHoldFurniture(bool isPost) =>
        Make(RoomDataSyncType.AvatarInteractFurniture, new PostHeldStaticFurniture
    {
        userid = Me, hold_with = CloneUtility.DeepCopyWithJsonConvert(MyAvatar?.hold_with),
    }, isPost);

    /// <summary>
    /// Never posts by itself. SitItem and State count as interacting, any other type as holding.
    /// </summary>
    public virtual PostDynamicData PostDynamicData2Server_AddDynamicFurniture(FurnitureInfo info, AnimType type) =>
        Make(RoomDataSyncType.PlaceDynamicFurniture, new PostAddDynamicFurniture
        {
            userid = Me, furniture_info = info,
            interact_type = type is AnimType.SitItem or AnimType.State
                ? PostInteractStaticFurniture.Interacts : PostInteractStaticFurniture.Holds,
        }, false);

    /// <summary>In place of those the user had out.</summary>
    public List<PostDynamicData> PostDynamicData2Server_AddDynamicFurniture(
        FurnitureInfo info, List<FurnitureInfo> owned, bool isPost, AnimType type)
    {
        // The removals stand before the new thing in the list. Two known things out and one new
        // one make three changes in a single request; a null info only clears away.
        var changes = PostDynamicData2Server_RemoveOwnDynamicFurniture(owned);
        if (info != null)
            changes.Add(PostDynamicData2Server_AddDynamicFurniture(info, type));
        if (isPost)
            PostSyncData2ServerMain(changes);
        return changes;
    }

    public void PostDontNeedGridData2Server(string otherType, object otherData)
    {
        if (!string.IsNullOrEmpty(otherType) && otherData != null)
            Make(RoomDataSyncType.OtherRoomData, new PostDontNeedGridData { other_type = otherType, other_data = otherData }, true);
    }

    /// <summary>
    /// Carries just the ids, because the receiving side removes by object_id. RestoreHeld sends the
    /// whole record, since there the furniture is refreshed from it.
    /// </summary>
    public PostDynamicData PostDynamicData2Server_RemoveBagHeld(string objectId, string assetId, string userId, bool isPost) =>
        Make(RoomDataSyncType.RemoveBagHeld,
            Stop(userId, new() { object_id = objectId, asset_id = assetId, owner_userid = userId }), isPost);

    public PostDynamicData PostDynamicData2Server_RestoreHeld(FurnitureInfo info, string userId, bool isPost) =>
        Make(RoomDataSyncType.RestoreHeld, Stop(userId, info), isPost);

    static PostStopHeld Stop(string userId, FurnitureInfo info) =>
        new() { userid = userId, furn_type = nameof(SyncFurnitureType.normal), furn_data = info };

    /// <summary>Null for an asset that isn't known.</summary>
    public PostDynamicData PostDynamicData2Server_RemoveOwnDynamicFurniture(string objectId, string assetId)
    {
        // The kind of prop decides the message: held items are taken from the user's hand, the
        // rest is recycled like furniture. An asset without a PrivateRoomItem config gives a null
        // furniture type, which is sent as normal.
        switch (RoomSyncFacade.GetAnimType(assetId))
        {
            case null:
                YLog.Error("no such prop: " + assetId);
                return null;
            case AnimType.HeldItem:
                return PostDynamicData2Server_RemoveBagHeld(objectId, assetId, Me, false);
            default:
                return PostDynamicData2Server_RemoveDynamicFurniture(assetId, objectId, false,
                    AssetConfig<PrivateRoomItem>.Get(assetId)?.FurnitureType);
        }
    }

    /// <summary>
    /// Unknown assets give null and are dropped, so the result can be shorter than the input. Null
    /// input gives an empty list, which the caller above can go on adding to.
    /// </summary>
    public List<PostDynamicData> PostDynamicData2Server_RemoveOwnDynamicFurniture(List<FurnitureInfo> infos) =>
        [.. (infos ?? []).Select(i => PostDynamicData2Server_RemoveOwnDynamicFurniture(i.object_id, i.asset_id)).Where(c => c != null)];

    /// <summary>
    /// Ids without furniture data in the world are skipped, but the avatar change is added
    /// regardless: if none is found, the list still holds that one change. The id list itself must
    /// not be null.
    /// </summary>
    public List<PostDynamicData> RemoveDynamicFurnitureAndUpdateAvatarInfo(List<string> objectIds, bool isInterAct, bool isPost) =>
        RemoveDynamicFurnitureAndUpdateAvatarInfo(
            [.. objectIds.Select(id => World?.GetCFurnitureData(id, SpaceId)).Where(d => d?.FurnitureInfo != null)
                .Select(d => new RemoveDynamicFurnitureAndUpdateAvatarInfo_Data
                {
                    asset_id = d.FurnitureInfo.asset_id, object_id = d.FurnitureInfo.object_id,
                    furniture_type = d.FurnitureConf?.furnitureType,
                })],
            isInterAct, isPost);

    /// <summary>
    /// The avatar change comes last and is read while the list is built, so the avatar's record has
    /// to be up to date before this is called. isInterAct sends only what the user interacts with,
    /// otherwise the whole record goes.
    /// </summary>
    public List<PostDynamicData> RemoveDynamicFurnitureAndUpdateAvatarInfo(
        List<RemoveDynamicFurnitureAndUpdateAvatarInfo_Data> things, bool isInterAct, bool isPost)
    {
        List<PostDynamicData> changes =
        [
            .. things.Select(t => PostDynamicData2Server_RemoveDynamicFurniture(t.asset_id, t.object_id, false, t.furniture_type)),
            isInterAct ? PostDynamicData2Server_AvatarInteractFurniture(false) : PostDynamicData2Server_UserAvatarInfo(false),
        ];
        if (isPost)
            PostSyncData2ServerMain(changes);
        return changes;
    }
}

/*
 * Puts avatars into the stored room, takes them out or swaps their record, and keeps their ties to
 * furniture in step. A tie is written on both sides: a furniture id in the avatar's interacted_by
 * answers to the user id in that furniture's hold_with, and the avatar's hold_with to the
 * furniture's interacted_by. Unlink and Link handle the furniture's side alone, so a record has to
 * be unlinked before it is replaced and linked after.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

// The two maps cross over: see FurnitureInfo.
public static partial class RoomSyncFacade
{
    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    static FurnitureInfo Furniture(string id, string spaceId) => World.GetCFurnitureData(id, spaceId)?.FurnitureInfo;

    public static void AddAvatar(UserAvatarInfo avatar, room_user_info user, Action<bool> loadDone, bool refreshAvatarInfo)
    {
        if (avatar == null)
            return;
        if (refreshAvatarInfo)
            Store.RoomData?.Add2UserAvatarList(avatar, user);
        // Who only looked on until now has a place.
        Store.RemoveOffStageInfos(avatar.userid);
        RoomEntityFactory.CreateAvatarEntity(avatar.userid, Store.SpaceId, avatar, RoomNewDataUtil.GetAvatarConf(avatar.userid), false);
    }

    /// <summary>
    /// The ties are cut only if both the guest record and the scene data are found, while the
    /// stored record goes either way. It goes last, since Unlink reads the ties from it.
    /// </summary>
    public static void RemoveAvatar(string userId)
    {
        var store = Store;
        string spaceId = store.SpaceId;
        if (store.GetGuestInfoByUid(userId) is { } avatar && World.GetCRoomAvatarData(userId, spaceId) is { } data)
        {
            data.StopAllHold_NotBag(out var held, spaceId);
            if (World.GetCRoomAvatarView(userId, spaceId) is { } view)
                foreach (var thing in held)
                {
                    data.StopInteractOrHold(thing.UID, true);
                    view.StopObjInteract(thing.UID, true, true);
                }
            Unlink(avatar, spaceId);
            World.GetCRoomSync(spaceId)?.RoomSyncModuel?.RemoveUserAvatar(avatar, spaceId);
        }
        store.RoomData?.RemoveUserAvatarList(userId);
    }

    /// <summary>The record takes the place of the stored one, and everything that the avatar uses learns of it.</summary>
    public static void RefreshAvatar(UserAvatarInfo avatar, string spaceId)
    {
        if (avatar == null)
            return;
        string id = avatar.userid;
        if (World.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo is { } info)
        {
            // The stored record still knows the old ties. If it sits on a and the new one on b,
            // Unlink takes the user out of a's hold_with and Link enters him in b's; without this
            // step he would stay in both.
            Unlink(info.FindUserAvatarInfo(id), spaceId);
            Unshare(avatar);
            info.UpdateAvatarInfo(avatar);
        }
        Link(avatar, spaceId);
        World.GetCRoomGrid(spaceId)?.Remove(RoomEntityFactory.GetEntityUid(spaceId, id));
        World.GetCRoomAvatarData(id, spaceId)?.SetData(avatar);
        World.GetCRoomAvatarDefaultAnim(id, spaceId)?.SetAnimIndex(avatar.AvatarAnimIndex.ToString(CultureInfo.InvariantCulture));
        World.GetCAvatarTransform(id, spaceId)?.Place();
    }

    // It may come out of another record, or be the stored one.
    static void Unshare(UserAvatarInfo avatar)
    {
        // With its own maps and list, a prop that AddProp later enters in one record doesn't turn
        // up in the other.
        avatar.interacted_by = CloneUtility.DeepCopyWithJsonConvert(avatar.interacted_by);
        avatar.hold_with = CloneUtility.DeepCopyWithJsonConvert(avatar.hold_with);
        avatar.OwnFurnitureID = avatar.OwnFurnitureID == null ? null : [.. avatar.OwnFurnitureID];
    }

    /// <summary>
    /// A null avatar has no keys, so neither loop body runs. The avatar's own maps stay as they
    /// are, which lets RefreshAvatar pass in the stored record itself and link it again.
    /// </summary>
    static void Unlink(UserAvatarInfo avatar, string spaceId)
    {
        foreach (string id in KeysOf(avatar?.interacted_by))
            Furniture(id, spaceId)?.hold_with?.Remove(avatar.userid);
        foreach (string id in KeysOf(avatar?.hold_with))
            Furniture(id, spaceId)?.interacted_by?.Remove(avatar.userid);
    }

    /// <summary>
    /// Furniture that isn't in the scene is passed over, and a missing map is made. Linking twice
    /// leaves one entry.
    /// </summary>
    static void Link(UserAvatarInfo avatar, string spaceId)
    {
        foreach (string id in KeysOf(avatar.interacted_by))
            if (Furniture(id, spaceId) is { } seat)
                (seat.hold_with ??= [])[avatar.userid] = new();
        foreach (string id in KeysOf(avatar.hold_with))
            if (Furniture(id, spaceId) is { } thing)
                (thing.interacted_by ??= [])[avatar.userid] = new();
    }

    static IEnumerable<string> KeysOf<T>(Dictionary<string, T> links) => links == null ? [] : links.Keys;
}

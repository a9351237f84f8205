// What the server answers when an avatar goes on stage or off it.
public static partial class RoomUtil
{
    /// <summary>
    /// Whoever has to leave the stage goes first, then the newcomer is added. Without
    /// off_stage_info only the newcomer is handled.
    /// </summary>
    public static void AvatarEnterRoomMsgDataResponse(string text, string spaceId)
    {
        if (Json.Read<AvatarEnterRoomMsgData>(text) is not { } reply)
            return;
        ApplyChanges(reply.off_stage_info, spaceId);
        RoomSyncFacade.AddAvatar(reply.user_avatar_info, reply.room_user_info, null, true);
    }

    public static void AvatarExitRoomMsgDataResponse(string text, string spaceId)
    {
        if (Json.Read<RoomMateRemoveMsgData>(text) is not { } reply)
            return;
        UpdateInteractionFlowerInfo(reply.space_opt_res, true);
        ApplyChanges(reply, spaceId);
    }

    static void ApplyChanges(AvatarExitRoomMsgDataResponse changes, string spaceId)
    {
        if (changes == null)
            return;
        if (changes.off_stage_avatar_info is { } watcher)
        {
            DataManager.Instance.RoomDataModule.AddOffStageInfos(watcher);
            RoomSyncFacade.RemoveAvatar(watcher.userid);
        }
        // Furniture comes before avatars because RefreshAvatar ties each avatar to the furniture
        // it finds in the scene: removed things are no longer found, and the others have their new
        // values by then.
        RoomSyncFacade.RemoveFurniture(changes.remove_furn_list, spaceId);
        RoomSyncFacade.RefreshFurniture(changes.affect_furn_list, spaceId, true);
        foreach (var avatar in changes.affect_avatar_infos ?? [])
            RoomSyncFacade.RefreshAvatar(avatar, spaceId);
    }
}

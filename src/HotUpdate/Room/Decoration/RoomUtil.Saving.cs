/*
 * Saves the room at the end of decorating and posts it to the server. ExistEditStateShowAvatar
 * notes what the cached room held, saves, and uses these notes once the reply is there. A snapshot
 * is scheduled twice, at the start and again after the reply.
 */
using System;
using System.Linq;

// The room as it is now goes to the server.
public static partial class RoomUtil
{
    const int FramesToCover = 30, FramesAfterReply = 3;

    // Written where notes and walls of photos are.
    static partial void CheckNoteBoardChange(string previousId, string userId);
    static partial void CheckPhotoWallChange();

    public static void ExistEditStateShowAvatar()
    {
        var store = Store;
        RefreshRoomMasterAvatar();
        TakeCoverIn(FramesToCover);
        // This and the board's id are read from the cached room before SaveRoom, so that they
        // describe the state before this save.
        var before = store.GetFurnitureOutOfRoomFromCatch().Select(f => f.object_id).ToHashSet();
        bool isNewOutside = store.RoomInfo?.GetAllFurnitureOffRoom()?.Exists(f => !before.Contains(f.object_id)) == true;
        string me = DataManager.GetMyUid(), board = store.GetCacheRoomInfoNew()?.GetNoteBoardFurnitureInfo(me)?.object_id;
        store.SaveRoom();
        NetManager.Instance.RoomNet.PostRoomMsg(success =>
        {
            if (success && isNewOutside)
                BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageMySpace").SetCard("dunzi_card").SetActionID("complete"));
            // From here on everything runs after a failed post, too; success decides just about
            // the statistics.
            TakeCoverIn(FramesAfterReply);
            Messenger.Broadcast(MsgType.ToggleEnergyBubbleDisplay, true);
            CheckPhotoWallChange();
            CheckNoteBoardChange(board, me);
        });
    }

    static void TakeCoverIn(int frames) =>
        FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, UIFuncCenter.SendRoomSnapshotToServer, frames, 0, true);
}

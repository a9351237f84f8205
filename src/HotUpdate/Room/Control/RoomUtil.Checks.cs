using System.Collections.Generic;
using System.Linq;
using KivoroFramework.RoomECS;

// What the owner's page is told of a room that has changed.
public static partial class RoomUtil
{
    /// <summary>A note shows on the owner's board.</summary>
    public static bool HaveNote() => World?.GetCRoomNote(Store.SpaceId)?.GetCoverNoteMsg() != null;

    static partial void CheckNoteBoardChange(string previousId, string userId)
    {
        if (Store.GetNoteBoardFurnitureInfo(userId)?.object_id != previousId)
            Messenger.Broadcast(MsgType.NoteChanged, World?.GetCRoomNote(Store.SpaceId)?.GetCoverNoteMsg());
    }

    /// <summary>The ids of all walls of photos that hang in the room.</summary>
    public static List<string> GetPhotoWallIds()
    {
        List<(string, CPhotoWallData)> walls = [];
        if (World is { } world)
            ECSUtil.All(world, walls, nameof(CPhotoWallData));
        return [.. walls.Select(w => w.Item2.BussinessId)];
    }

    /// <summary>One taken off while another comes changes nothing for the page.</summary>
    static partial void CheckPhotoWallChange()
    {
        string here = Store.SpaceId;
        if (World?.GetCRoomDataModuleData(here)?.RoomDataModule is not { } room)
        {
            YLog.Error("CRoomDataModuleData is null in CheckPhotoWallChange");
            return;
        }
        var (now, known) = (GetPhotoWallIds(), room.PhotoWallObjectIds.ToArray());
        if (now.Count < known.Length)
            foreach (string gone in known.Except(now))
            {
                NetManager.Instance.RoomNet.NotifyPersonalHomePageWhenPhotoWallInfoChange(here, gone, false);
                room.RemovePhotoWallObjectId(gone);
            }
        if (room.PhotoWallObjectIds.Count >= now.Count)
            return;
        foreach (string added in now.Except(known))
        {
            NetManager.Instance.RoomNet.NotifyPersonalHomePageWhenPhotoWallInfoChange(here, added, true);
            room.AddPhotoWallObjectId(added);
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageMySpace").SetCard("photowall_card").SetActionID("complete"));
        }
    }
}

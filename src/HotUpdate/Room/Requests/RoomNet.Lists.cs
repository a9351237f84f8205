using System;

// Lists of rooms, a page at a time.
public partial class RoomNet
{
    /// <summary>Rooms that the user keeps at hand. Null when they can't be had.</summary>
    public void GetRequestRoomPinList(long lastId, Action<bool, RoomData.RoomPinListInfo> action) =>
        Get(Us + "roommate/pin_list_v2", new() { ["last_id"] = lastId }, reply =>
        {
            var page = reply.Success ? Read<RoomData.RoomPinListInfo>(reply.ResultStr) : null;
            action?.Invoke(page != null, page);
        });
}

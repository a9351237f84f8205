// What a server's answer or a save changes besides the room itself.
public static partial class RoomUtil
{
    /// <summary>The room was opened from a profile, for its notes.</summary>
    public static bool ProfileEnterNote { get; set; }

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    public static void OpenRoomOperateStatePanel()
    {
        if (UIManager.Instance.GetUI(UIType.RoomOperateStatePanel) == null)
            UIManager.Instance.ShowUI(UIType.RoomOperateStatePanel);
    }

    /// <summary>Counts once, and only when newer than what is known.</summary>
    public static void UpdateInteractionFlowerInfo(InterActionResultMsg result, bool refreshEnergyBubbles)
    {
        // An equal timestamp is dropped too: with 50 known, an answer of 50 is ignored and one of
        // 51 is taken.
        if (result == null || Store.PersonalRoomData is not { } room || room.get_space_timestamp >= result.get_space_timestamp)
            return;
        // The server tells of a new level once; it stays news until a panel has shown it.
        if (result.space_level_info is { } level)
        {
            // The old flag must be merged in before the next line replaces the record that holds
            // it: old 1 and new 0 stay 1.
            level.HasRoomNewLv |= room.SpaceLevelInfo?.HasRoomNewLv ?? 0;
            room.SpaceLevelInfo = level;
        }
        if (result.space_buff_info != null)
        {
            room.SpaceBuffInfo = result.space_buff_info;
            RoomDiskCacheHelper.HasBuffUpdate = true;
            Messenger.Broadcast(MsgType.UpdateRoomBuffValue);
        }
        // Created when missing, so the comparisons below start from a count of zero.
        var garden = room.FlowerInfos ??= new();
        // The total only grows, and the number of new slots is replaced only along with it: with 4
        // known, an answer of 3 changes neither.
        if (garden.flower_slot_count < result.flower_slot_count)
            (garden.flower_slot_count, garden.new_slot_count) = (result.flower_slot_count, result.new_slot_count);
        if (room.UnLockSpaceCount < result.room_count)
            (room.UnLockSpaceCount, room.HasNewSpace) = (result.room_count, result.new_room_count > 0);
        garden.flower_detail_new ??= [];
        foreach (var (id, flower) in result.change_flower ?? [])
        {
            // Asked before the write, which makes every id known. Only flowers that were there
            // already are announced as changed.
            bool isKnown = garden.flower_detail_new.ContainsKey(id);
            garden.flower_detail_new[id] = flower;
            if (isKnown)
                Messenger.Broadcast(MsgType.FlowerStateChanged, id);
        }
        Messenger.Broadcast(MsgType.UpdateRoomGrowthValue);
        if (result.add_points > 0 && UIManager.Instance.GetUI(UIType.RoomOperateStatePanel) != null)
            Messenger.Broadcast(MsgType.ShowRoomAddGrowthAnim, result.add_points);
        // Reads the stored flag rather than the answer, so a new space noted earlier is announced
        // again until the flag is cleared.
        if (room.HasNewSpace)
            Messenger.Broadcast(MsgType.RoomUnlockSpaceCountChanged);
        if (result.new_slot_count > 0)
            World?.AddRoomComponent(Store.SpaceId, nameof(CNewFlowerSlote));
        // Set once the values are in; from here on the same answer is turned away at the top.
        room.get_space_timestamp = result.get_space_timestamp;
        if (refreshEnergyBubbles)
            Messenger.Broadcast(MsgType.RefreshRoomEnergyBubble);
    }

    /// <summary>Before a template is applied: what finds no place among the things before it goes.</summary>
    public static void CheckRoomInfo(RoomInfoNew info)
    {
        if (info is not { AllFurnitureInfos: not null, SpaceInfos.Count: > 0 })
            return;
        // The grid starts with the spaces alone, and the furniture fills it one by one.
        var grid = new RoomGrid(new RoomCell(info.SpaceInfos.ConvertAll(FurnitureHelper.SpacePos2CellPos), true));
        // The test itself takes up cells when a thing fits, so list order decides: of two that
        // claim the same cells the earlier stays. A thing without configuration is kept and takes
        // no cells.
        info.AllFurnitureInfos.RemoveAll(f => RoomNewDataUtil.GetConf(f.asset_id) is { } conf
            && !grid.Place(f.object_id, new() { Position = f.Position, Direction = f.Direction, Rotation = f.Rotation }, new() { Size = conf.size, StackType = conf.StackType }, false));
    }

    /// <summary>Here and on the server.</summary>
    public static void RemoveWeatherStick()
    {
        if (Store.GetRoomInfo<RoomInfoNew>()?.weather_stick is not { } stick)
            return;
        // Listeners hear of it without waiting for the server. The ids come from the stick fetched
        // above, so the request still has them if a listener clears the record.
        Messenger.Broadcast(MsgType.CancleCurWeatherStick, stick.object_id, Store.SpaceId);
        NetManager.Instance.RoomNet.CancleInteractiveProps(Store.SpaceId, stick.object_id, stick.asset_id, null);
    }

    // Where the error panel's content lies.
    public static void TopBig(RectTransform rect) => Lay(rect, 0.3f);
    public static void Center(RectTransform rect) => Lay(rect, 0);
    public static void Top(RectTransform rect) => Lay(rect, 0.5f);

    /// <summary>
    /// The value from is the lower edge as a share of the parent's height: 0.3 leaves the upper 70
    /// percent, 0.5 the upper half, 0 the whole. Zero position and size delta make the rect fill
    /// its anchors exactly.
    /// </summary>
    static void Lay(RectTransform rect, float from) =>
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.SizeDelta) = (new(0, from), new(1, 1), default, default);
}

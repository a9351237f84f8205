/*
 * Empties the room during decorating: its items are announced as free, the store is refreshed, the
 * room is rebuilt, and the wish returns to the state before. The announcement has to come first,
 * since it reads the items from the data that RoomRefresh then works on.
 */
using System.Collections.Generic;

/// <summary>Everything goes back to its owner, and decorating goes on in an empty room.</summary>
public class RoomRefreshResetState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    BaseRoomStateMachine.StateType _prevStateType;

    public override void Enter(params object[] args)
    {
        Panels.CloseUI(UIType.RoomFurniturePanel);
        if (!Panels.GetUIIsOpenning(UIType.RoomEditPanel))
            Panels.ShowUI(UIType.RoomEditPanel, new RoomEditPanelInfo { extraInfo = "NoSetData" });
        _prevStateType = _cRoomStateMachine.PreState;
        Messenger.Broadcast(MsgType.ResetColor, RoomConst.DefaultColorCache);
        TellFree(Store.RoomInfo);
        Store.RoomRefresh(out var kept, SpaceId);
        // What RoomRefresh hands out as kept is put back into the furniture before the room is
        // built anew.
        if (Store.RoomInfo?.GetAllFurnitureInfos() is { } furniture)
            furniture.AddRange(kept);
        RoomUtil.ChangeSize(Store.RoomInfo?.GetSpaceInfos(), SpaceId);
        RoomResMgr.Instance.RefreshRoom(SpaceId);
        Store.BroadcastSelectedIds();
        Messenger.Broadcast(MsgType.FurnitureColorsChanged);
        RoomUtil.RefreshAllWalls(SpaceId);
        Wish = _prevStateType;
    }

    /// <summary>All that the room holds can be placed anew.</summary>
    public static void TellFree(IRoomInfo room)
    {
        List<(string, string, bool)> freed = [];
        foreach (var info in room?.GetAllRoomObjInfos(true) ?? [])
            freed.Add((info.object_id, info.asset_id, info is OrnamentInfo));
        // A room without items sends no message.
        if (freed.Count > 0)
            Messenger.Broadcast(MsgType.RecoveryItemIdsChanged, freed);
    }

    public override void Exit()
    {
        Panels.CloseUI(UIType.PersonalSpaceLoadingPanel);
        Messenger.Broadcast(MsgType.LoadingPanelShowFlag, false);
    }
}

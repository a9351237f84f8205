/*
 * Lets the user pick one of the room's cubes: a tap selects it through RoomTool.SelectSpace, and a
 * press in one's own room may start dragging it if it can be removed. The chosen index lives in
 * Store.CurSelectSpaceIndex, outside this state. Enter replaces an index that names no cube, and
 * Exit removes the outlines.
 */
using static BaseRoomStateMachine;

/// <summary>Choosing one of the cubes that the room is made of.</summary>
public class RoomHardDecorationState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    readonly RoomWaitInputSpace _roomWaitInput = new();

    public override void Enter(params object[] args)
    {
        _roomWaitInput.Initial();
        // The stored cube may be gone by now; another is chosen then.
        if (Store.GetSpaceInfoByIndex(Store.CurSelectSpaceIndex) == null)
            Store.CurSelectSpaceIndex = Store.SelectOneRoom();
        Panels.CloseUI(UIType.RoomPlayerPanel);
        RoomTool.SelectSpace(Store.CurSelectSpaceIndex);
    }

    public override void Update()
    {
        _roomWaitInput.WaitInput(out var tapped, out var pressed, out _);
        if (tapped is SpaceSign chosen)
        {
            Panels.CloseUI(UIType.RoomPlayerPanel);
            Panels.CloseUI(UIType.RoomFurniturePanel);
            Store.CurSelectSpaceIndex = chosen.spaceIndex;
            RoomTool.SelectSpace(chosen.spaceIndex);
        }
        else if (pressed is SpaceSign sign && Store.IsMeRoom
            && Store.CanRemoveSpace(Store.GetSpaceInfoByIndex(sign.spaceIndex), Store.RoomInfo.GetSpaceInfos()))
        {
            // A cube for which this holds can't be dragged; the user gets a message and the choice
            // stays as it was.
            if (RoomTool.IsNoteBoardInTwoSpace(sign.spaceIndex, false))
            {
                Panels.ShowMessageWithKey("mine_kzone_toast_note_cannot");
                return;
            }
            Store.CurSelectSpaceIndex = sign.spaceIndex;
            Panels.CloseUI(UIType.RoomPlayerPanel);
            World.GetCRoom(SpaceId).RoomBrushController.PressedSpace = sign;
            Wish = StateType.SpaceDragState;
        }
    }

    public override void Exit()
    {
        Panels.CloseUI(UIType.RoomFurniturePanel);
        RoomTool.RemoveAllOutline();
    }
}

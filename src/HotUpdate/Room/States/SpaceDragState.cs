/// <summary>A cube of the room follows the finger.</summary>
public class SpaceDragState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    /// <summary>
    /// Looked up anew at each use from the current SpaceId, so the room must still be in World when
    /// Exit runs.
    /// </summary>
    RoomBrushController Brushes => World.GetCRoom(SpaceId).RoomBrushController;

    public override void Enter(params object[] args)
    {
        RoomTool.SelectSpace(Store.CurSelectSpaceIndex);
        BeginDrag(Brushes, RoomCamera, World.GetCRoomGrid(SpaceId));
    }

    public override void Exit()
    {
        Brushes.End();
        Brushes.Clear();
    }
}

/// <summary>The modes of a room. Ask for one by setting <see cref="CRoomStateMachine.CurState"/>; it begins with the next frame.</summary>
public class BaseRoomStateMachine(BaseRoomStateMachine.StateType start) : StateMachine<BaseRoomStateMachine.StateType>(start, false, false)
{
    /// <summary>
    /// Names more modes than the machines below fill: RoomStateMachine and CoupleRoomStateMachine
    /// add nothing for the PoiRoom, NativeMap and FootPrint values, nor for NoteLoadState or
    /// RoomMutterLoadState. Before wishing for a value, see that the machine in use has added it.
    /// </summary>
    public enum StateType
    {
        RoomInitState, RoomErrorState, RoomWaitDataState, RoomVersionCheckState, RoomLoadState, RoomAtHomeState, WaitInputEditState, HardDecorationState,
        SpaceDragState, WaitInputOperateState, DragEditState, RoomRefreshUseTemplateState, RoomRefreshUseTemplateNoteState, RoomRefreshCancelSaveState,
        RoomRefreshResetState, RoomQuitState, NoteLoadState, RoomGuestEditorState, RoomNearCameraState, RoomPropInteractState, RoomAttachState,
        RoomMutterLoadState, RoomKnapsackState, RoomStatusState, RoomExpressionState, PoiRoomSpaceFocusState, PoiRoomGuestFocusState,
        PoiRoomGuestWaitFocusDataState, PoiRoomSpaceWaitFocusDataState, PoiRoomSpaceFocusReloadDataState, PoiRoomSpaceFocusNearCameraState,
        PoiRoomSpaceFocusSwitchState, PoiRoomGuestFocusSwitchState, PoiRoomFocusErrorState, PoiRoomSpaceFocusReloadLoadState, PoiRoomFocusQuitState,
        NativeMapNearInitState, NativeMapNearLoadState, NativeMapNearState, FootPrintInitState, FootPrintWaitDataState, FootPrintLoadState,
        FootPrintState, FootPrintSwitchState, FootPrintClearState, FootPrintEmptyState, RoomPlimmoEditState, RoomEditFlowerState,
        RoomEditFlowerCancelSaveState, RoomFlowerDetailState,
    }
}

public class RoomStateMachine : BaseRoomStateMachine
{
    /// <summary>
    /// Begins in RoomInitState, so AddStates has to add that one; AddCommonStates does. The call is
    /// virtual and runs during construction: an override works before the constructor body of its
    /// own class, and should rely on its argument alone.
    /// </summary>
    public RoomStateMachine(CRoomStateMachine machine) : base(StateType.RoomInitState) => AddStates(machine);

    /// <summary>Comes before a derived constructor.</summary>
    protected virtual void AddStates(CRoomStateMachine machine)
    {
        // The shared modes come first, then the three that depend on who owns the room. An
        // override has to supply these three itself.
        AddCommonStates(machine);
        AddState(StateType.WaitInputOperateState, new RoomWaitInputOperateState(machine));
        AddState(StateType.RoomGuestEditorState, new RoomGuestEditorState(machine));
        AddState(StateType.RoomRefreshUseTemplateState, new RoomRefreshUseTemplateState(machine));
    }

    /// <summary>
    /// Leaves out WaitInputOperateState, RoomGuestEditorState and RoomRefreshUseTemplateState on
    /// purpose of choice: each machine adds its own class for them. A mode added here appears in
    /// rooms with one owner and with two.
    /// </summary>
    protected void AddCommonStates(CRoomStateMachine machine)
    {
        // Each mode is made once and kept, so its fields last from one entry to the next and have
        // to be set again in Enter or Exit. They are given the CRoomStateMachine, through which
        // they wish for other modes, and not this object.
        AddState(StateType.RoomInitState, new RoomInitState(machine));
        AddState(StateType.RoomErrorState, new RoomErrorState(machine));
        AddState(StateType.RoomWaitDataState, new RoomWaitDataState(machine));
        AddState(StateType.RoomVersionCheckState, new RoomVersionCheckState(machine));
        AddState(StateType.RoomLoadState, new RoomLoadState(machine));
        AddState(StateType.RoomAtHomeState, new RoomAtHomeState(machine));
        AddState(StateType.RoomPropInteractState, new RoomPropInteractState(machine));
        AddState(StateType.SpaceDragState, new SpaceDragState(machine));
        AddState(StateType.WaitInputEditState, new RoomWaitInputEditState(machine));
        AddState(StateType.RoomRefreshCancelSaveState, new RoomRefreshCancelSaveState(machine));
        AddState(StateType.RoomRefreshResetState, new RoomRefreshResetState(machine));
        AddState(StateType.DragEditState, new RoomDragEditState(machine));
        AddState(StateType.RoomQuitState, new RoomQuitState(machine));
        AddState(StateType.RoomNearCameraState, new RoomNearCameraState(machine));
        AddState(StateType.RoomAttachState, new RoomAttachState(machine));
        AddState(StateType.RoomKnapsackState, new RoomKnapsackState(machine));
        AddState(StateType.RoomStatusState, new RoomStatusState(machine));
        // Added as it is, since this base class isn't abstract; the other modes here have a class
        // of their own.
        AddState(StateType.RoomExpressionState, new BaseExpressionState(machine));
        AddState(StateType.RoomPlimmoEditState, new RoomPlimmoEditState(machine));
        AddState(StateType.RoomEditFlowerState, new RoomEditFlowerState(machine));
        AddState(StateType.HardDecorationState, new RoomHardDecorationState(machine));
        AddState(StateType.RoomEditFlowerCancelSaveState, new RoomEditFlowerCancelSaveState(machine));
        AddState(StateType.RoomFlowerDetailState, new RoomFlowerDetailState(machine));
    }
}

/// <summary>Two owners.</summary>
public class CoupleRoomStateMachine(CRoomStateMachine machine) : RoomStateMachine(machine)
{
    protected override void AddStates(CRoomStateMachine machine)
    {
        // Calls AddCommonStates and not the inherited AddStates, which would also add the classes
        // for one owner under the same three keys.
        AddCommonStates(machine);
        // The key is the same as for one owner, so a mode that wishes for WaitInputOperateState
        // needn't know which kind of room it is in; the machine decides which class answers.
        AddState(StateType.WaitInputOperateState, new CoupleRoomWaitInputOperateState(machine));
        AddState(StateType.RoomGuestEditorState, new CoupleRoomGuestEditorState(machine));
        AddState(StateType.RoomRefreshUseTemplateState, new CoupleRoomRefreshUseTemplateState(machine));
    }
}

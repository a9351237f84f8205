/// <summary>Close to something that one can sit on or take.</summary>
public class RoomPropInteractState(CRoomStateMachine machine) : TouchingState(machine)
{
    const float PressSeconds = 0.3f;

    /// <summary>
    /// What is shown now; Exit needs it to name the panel to be closed.
    /// </summary>
    string selectObjectId = "";

    public override void Enter(params object[] args)
    {
        _roomWaitInput.Initial(PressSeconds);
        // With fewer than two arguments or a null id nothing is focused, but taps are still read.
        if (args is not [{ } id, var prop, ..])
            return;
        selectObjectId = id.ToString();
        FocusAndShowUI(prop as Transform, selectObjectId);
    }

    static void FocusAndShowUI(Transform prop, string objectId)
    {
        // Without a Transform the camera stays where it is and the panel still opens.
        if (prop != null && RoomCamera is { } camera)
            camera.FocusOnAvatar(prop, true);
        Panels.ShowUI(UIType.RoomFurniturePanel, objectId);
    }

    public override void Update()
    {
        _roomWaitInput.WaitInput(out var tapped, out var pressed, out _);
        // Furniture with a close-up of its own replaces the present one and ends the frame;
        // otherwise the same tap falls through to OpenContent.
        if (tapped is Furniture thing && MoveOn(thing))
            return;
        if (tapped is Furniture shown)
            OpenContent(shown);
        else if (tapped is RoomPlayer avatar)
            Tap(avatar);
        else if (tapped is Flower flower)
            SelectFlower(flower);
        // Read apart from the tap, so both can be handled in one frame.
        if (pressed is RoomPlayer self)
            Press(self);
        else if (pressed is Furniture moved)
            Press(moved);
    }

    /// <summary>
    /// False when data or configuration is missing or CheckOpenInteractPropPage declines; the
    /// close-up then stays on what it showed.
    /// </summary>
    bool MoveOn(Furniture thing)
    {
        if (World.GetCFurnitureData(thing.furnitureInsId, thing.SpaceId) is not { FurnitureConf: { } conf, RoomObjInfo: { } info }
            || !RoomTool.CheckOpenInteractPropPage(info.asset_id, thing.furnitureInsId, conf.functionType, conf.furnitureType))
            return false;
        selectObjectId = thing.furnitureInsId;
        FocusAndShowUI(RoomTool.GetFurnitureTransform(selectObjectId, SpaceId), selectObjectId);
        RoomTool.TrackProp(info.asset_id);
        return true;
    }

    public override void Exit()
    {
        Messenger.Broadcast(MsgType.CloseRoomFurniturePanel, selectObjectId);
        selectObjectId = "";
    }
}

/// <summary>On stage in a friend's room: one's own avatar moves, and what can be held.</summary>
public class RoomGuestEditorState(CRoomStateMachine machine) : TouchingState(machine)
{
    const float PressSeconds = 0.3f;

    string _curFoucsFlowerObjectId;

    public override void Enter(params object[] args)
    {
        // The flag holds back the panel for one entry into somebody else's room and is then
        // cleared; in one's own room it stays set.
        if (!RoomUtil.ProfileEnterNote)
            Panels.ShowUI(UIType.RoomOperateStatePanel, true);
        else if (!Store.IsMeRoom)
            RoomUtil.ProfileEnterNote = false;
        Panels.CloseUI(UIType.RoomFurniturePanel);
        _roomWaitInput.Initial(PressSeconds);
        Messenger.AddListener<bool, string>(MsgType.SetCurSelectedFlowerId, OnSetCurSelectedFlowerId);
    }

    public override void Exit()
    {
        // The operate panel stays open as long as CommonIMActionPanel is showing.
        if (!Panels.GetUIIsOpenning(UIType.CommonIMActionPanel))
            Panels.CloseUI(UIType.RoomOperateStatePanel, immediately: true);
        Messenger.RemoveListener<bool, string>(MsgType.SetCurSelectedFlowerId, OnSetCurSelectedFlowerId);
    }

    public override void Update()
    {
        PlimmoMgr.Instance.UpdatePlimmoSeed();
        _roomWaitInput.WaitInput(out var tapped, out var pressed, out _);
        switch (tapped)
        {
            // A tap on furniture or an avatar ends the frame's input, whereas a tap on a flower
            // still lets a press be handled below.
            case Furniture thing:
                Tap(thing);
                return;
            case RoomPlayer avatar:
                Select(avatar.Uid);
                return;
            case Flower flower:
                SelectFlower(flower);
                break;
        }
        if (pressed is RoomPlayer self)
            Press(self);
        else if (pressed is Furniture moved && CanTake(moved))
        {
            // The thing is announced as chosen before it is taken.
            Messenger.Broadcast(MsgType.SelectEquip, moved.furnitureInsId);
            Take(moved);
        }
    }

    /// <summary>
    /// Closes the old panels, then goes through the possible answers in order: missing data or a
    /// CDefaultBoxView ends the tap, Switch runs next, and an OpenProp that returns true keeps the
    /// content from opening.
    /// </summary>
    void Tap(Furniture thing)
    {
        Panels.CloseUI(UIType.RoomPlayerPanel);
        Panels.CloseUI(UIType.RoomFurniturePanel);
        string id = thing.furnitureInsId;
        if (World.GetCFurnitureData(id, thing.SpaceId) is not { } data)
        {
            YLog.Error("furniture Entity is null" + id);
            return;
        }
        if (World.GetCFurnitureView(id, thing.SpaceId) is CDefaultBoxView)
        {
            Panels.ShowMessageWithKey("mine_ootd_cloth_toast_update");
            return;
        }
        Switch(thing);
        if (OpenProp(thing))
            return;
        // Interaction is offered after the content, and only in somebody else's room, if the
        // configuration allows it and the thing isn't being interacted with already.
        OpenContent(thing);
        if (!IsMeRoom && data.FurnitureConf?.canInteraction == true && !Store.FurnitureIsInteracting(id))
            Messenger.Broadcast(MsgType.SelectInteractionFurniture, id);
    }

    void Select(string userId)
    {
        Store.CurSelectUserId = userId;
        // A tap on oneself may set off fireworks instead; then no panel opens and GoNear is
        // skipped.
        if (userId == Me && LaunchesFireworks(Me))
            return;
        Panels.ShowUI(UIType.RoomPlayerPanel, userId, userId == Me ? RoomPlayerPanel_SubType.Self : RoomPlayerPanel_SubType.Friend);
        Panels.ShowUI(UIType.RoomFurniturePanel, userId);
        GoNear(userId);
    }

    /// <summary>
    /// The bool goes back to the sender of the message: false for a null or empty id, true once the
    /// panel was asked for.
    /// </summary>
    bool OnSetCurSelectedFlowerId(string flowerId)
    {
        if (string.IsNullOrEmpty(flowerId))
        {
            YLog.Debug("_curSelectFlowerObjectId is null");
            return false;
        }
        _curFoucsFlowerObjectId = flowerId;
        Panels.ShowUI(UIType.RoomFurniturePanel, flowerId);
        return true;
    }
}

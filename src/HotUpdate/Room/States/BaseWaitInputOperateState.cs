/*
 * Handles touches while someone looks around, once entry is granted. Enter shuts input off;
 * EnterSuccess turns it on and sets up the input reader, while EnterFaile shows an error instead.
 * Each Update first settles a waiting flower tap, then looks for wishes to edit, then hands what
 * was tapped or pressed to the fitting method. Flower taps are held back in _pendingFlower to tell
 * one from two.
 */
using static BaseRoomStateMachine;

/// <summary>Looking around in the full window.</summary>
public abstract class BaseWaitInputOperateState(CRoomStateMachine machine) : TouchingState(machine)
{
    const float PressSeconds = 0.3f, DOUBLE_CLICK_INTERVAL = 0.3f;

    /// <summary>Until the server has let one in nothing can be touched.</summary>
    protected bool _canTick;

    // A tap on a flower counts when no second one follows it.
    Flower _pendingFlower;
    /// <summary>
    /// Means something only while _pendingFlower is set.
    /// </summary>
    double _lastFlowerClickTime;

    public override void Enter(params object[] args)
    {
        _canTick = false;
        // A tap left from an earlier stay must not select a flower now.
        _pendingFlower = null;
    }

    /// <summary>
    /// The derived mode has to call this when entry is granted, or Update keeps returning at once.
    /// </summary>
    protected virtual void EnterSuccess()
    {
        _canTick = true;
        Messenger.Broadcast(MsgType.OnRoomSpaceChange);
        _roomWaitInput.Initial(PressSeconds);
    }

    protected virtual void EnterFaile(int errorCode, string codeKey) =>
        _cRoomStateMachine.ShowError(RoomUtil.ErrorOf(errorCode, codeKey, RoomUtil.IsLater()));

    public override void Update()
    {
        if (!_canTick)
            return;
        // Tested before new input is read: a second tap after 0.35 seconds finds the first already
        // selected and starts a new wait, while one after 0.2 seconds pokes.
        if (_pendingFlower != null && Time.UnscaledNow - _lastFlowerClickTime >= DOUBLE_CLICK_INTERVAL)
        {
            SelectFlower(_pendingFlower);
            _pendingFlower = null;
        }
        if (Store.CanEnterEditState)
            Wish = StateType.WaitInputEditState;
        // Comes after the wish for editing, so with both flags set this wish is made last. The
        // flag is cleared here, so it counts once.
        if (Store.CanEnterPlimmoEditState)
        {
            Store.CanEnterPlimmoEditState = false;
            Wish = StateType.RoomPlimmoEditState;
        }
        // Still read in the frame in which another mode was wished for.
        _roomWaitInput.WaitInput(out var tapped, out var pressed, out _);
        switch (tapped)
        {
            case Furniture thing:
                Tap(thing);
                break;
            case RoomPlayer avatar:
                // Tracked only when Tap reports that it took the touch.
                if (Tap(avatar))
                    TrackClickAvatar();
                break;
            case NewFlowerSlot:
                Messenger.Broadcast(MsgType.EnterFlowerEditState);
                break;
            case Flower flower:
                Tap(flower);
                break;
        }
        if (pressed is Furniture moved)
            Press(moved);
        else if (pressed is RoomPlayer self)
            Press(self);
    }

    protected virtual void TrackClickAvatar() =>
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageMySpace").SetCard("virtual_image_card"));

    void Tap(Furniture thing)
    {
        Panels.CloseUI(UIType.RoomPlayerPanel);
        Panels.CloseUI(UIType.RoomFurniturePanel);
        // Without a view nothing more happens, and a default box only gives a message; neither is
        // switched or opened.
        switch (World.GetCFurnitureView(thing.furnitureInsId, thing.SpaceId))
        {
            case null:
                return;
            case CDefaultBoxView:
                Panels.ShowMessageWithKey("mine_ootd_cloth_toast_update");
                return;
        }
        if (IsMeRoom)
            Switch(thing);
        // Content opens only when the thing isn't a prop that opened.
        if (!OpenProp(thing))
            OpenContent(thing);
    }

    void Tap(Flower flower)
    {
        // Compared by id. A tap on a different flower replaces the waiting one, which is then
        // never selected.
        if (_pendingFlower != null && _pendingFlower.flowerInsId == flower.flowerInsId)
        {
            _pendingFlower = null;
            Messenger.Broadcast(MsgType.PokeRoomFlower);
            return;
        }
        (_pendingFlower, _lastFlowerClickTime) = (flower, Time.UnscaledNow);
    }

    protected override void OnMoveSelfAvatar(RoomPlayer avatar)
    {
        // Closed before the inherited move begins, so the player panel isn't open during it.
        Panels.CloseUI(UIType.RoomPlayerPanel);
        base.OnMoveSelfAvatar(avatar);
        Messenger.Broadcast(MsgType.RoomMoveSelfAvatar);
    }
}

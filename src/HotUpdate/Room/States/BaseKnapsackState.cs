/*
 * Runs one chosen asset at a time for the menus that derive from it. A derived class names its
 * message in Chosen and handles it in OnReceiveAsset, which has to call EndLast before Begin, so
 * that the old use is stopped and its handler taken off. Update then drives plCurrent while it
 * runs and clears it afterwards. Exit drops whatever is still held.
 */
using framework.common;

/// <summary>A menu is open, and what is chosen there is used in the room: one thing at a time.</summary>
public abstract class BaseKnapsackState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    /// <summary>
    /// Null when nothing is in use. OnAsync hangs on it from Begin until Forget.
    /// </summary>
    protected PLUseAssetBase plCurrent;
    protected ICallbackWait lastAsync;

    /// <summary>By which the menu tells what was chosen.</summary>
    protected abstract int Chosen { get; }

    public override void Enter(params object[] args)
    {
        Messenger.AddListener<string, string>(Chosen, OnReceiveAsset);
        Messenger.AddListener(MsgType.RoomSwitchAnim, OnSwitchAnim);
    }

    public override void Exit()
    {
        Drop();
        Messenger.RemoveListener<string, string>(Chosen, OnReceiveAsset);
        Messenger.RemoveListener(MsgType.RoomSwitchAnim, OnSwitchAnim);
    }

    protected abstract void OnReceiveAsset(string assetId, string objectId);

    protected void Begin(PLUseAssetBase use, string assetId, string objectId)
    {
        plCurrent = use;
        use.SetID(assetId, objectId);
        // Attached before Start, so that a wait raised during Start isn't missed.
        use.Async += OnAsync;
        use.Start();
    }

    /// <summary>False when the last one can't be stopped any more.</summary>
    protected bool EndLast(string assetId)
    {
        // Only a running use can block the next choice; one that has ended is simply forgotten.
        if (plCurrent is { Running: true } && !plCurrent.Cancel())
        {
            PLUseAssetBase.BroadcastLoadFailed(assetId);
            YLog.Error("RoomKnapsackState last running!");
            return false;
        }
        Forget();
        return true;
    }

    void Forget()
    {
        if (plCurrent != null)
            plCurrent.Async -= OnAsync;
        plCurrent = null;
    }

    void Drop()
    {
        // Kept in a local because Forget clears the field. The handler comes off before Cancel, so
        // nothing Cancel raises can reach OnAsync while the mode ends.
        var use = plCurrent;
        Forget();
        use?.Cancel();
    }

    protected static void Refuse(string assetId, string why)
    {
        PLUseAssetBase.BroadcastLoadFailed(assetId);
        YLog.Error(why + assetId);
    }

    protected virtual void OnAsync(ICallbackWait wait) => lastAsync = wait;

    /// <summary>Only the last answer counts.</summary>
    protected void KeepOnly(ICallbackWait wait)
    {
        // The wait before must be cancelled here, while lastAsync still holds it; the next line
        // overwrites it.
        World?.GetCRoomSync(SpaceId)?.RoomSyncModuel?.CancelPostSyncData2ServerMain(lastAsync);
        lastAsync = wait;
    }

    public override void Update()
    {
        if (plCurrent is { Running: true })
        {
            plCurrent.Update();
            return;
        }
        // Reached once the use no longer runs. With ExitState the menu closes, the camera goes
        // back and looking around is asked for; otherwise the menu stays open for another choice.
        if (plCurrent is { ExitState: true })
        {
            Messenger.Broadcast(MsgType.DirectCloseKnapsackPanel);
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
            Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, 0f);
            RoomTool.EnterWaitInputOperateState();
        }
        Forget();
    }

    /// <summary>Another way to do the same.</summary>
    void OnSwitchAnim()
    {
        if (RoomTool.GetRoomAvatarView(SpaceId) is not { } view)
        {
            YLog.Error("RoomKnapsackState ne avatarView!");
            return;
        }
        view.NextAnim();
        // The view has moved to its next animation by now, so what is posted comes after the
        // change.
        if (World.GetCRoomSync(SpaceId)?.RoomSyncModuel is { } sync)
            RoomHands.Tell([sync.PostDynamicData2Server_UserAvatarInfo(false)]);
    }
}

/*
 * Opens the status panel over what RoomKnapsackState sets up, and turns a chosen asset into one of
 * three outcomes: it is reported as used, refused, or begun as a PLUseStatus.
 */
using System.Collections.Generic;
using framework.common;

/// <summary>The menu of how one is just now.</summary>
public class RoomStatusState(CRoomStateMachine machine) : RoomKnapsackState(machine)
{
    protected override int Chosen => MsgType.RoomStatusClick;
    protected override UIType Menu => UIType.RoomStatusPanel;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        Panels.ShowUI(UIType.RoomStatusPanel);
    }

    protected override void OnReceiveAsset(string assetId, string objectId)
    {
        if (string.IsNullOrEmpty(assetId) || !EndLast(assetId))
            return;
        // Asked first, so an object that can be used this way needs no asset config.
        if (RoomTool.CanUseInteractFurniture(DataManager.GetMyUid(), objectId))
            PLUseAssetBase.BroadcastIsUsed(assetId);
        else if (RoomAnimHelper.GetAssetConf(assetId) == null)
            Refuse(assetId, "RoomKnapsackState unknown conf ");
        else
            Begin(new PLUseStatus(), assetId, objectId);
    }

    protected override void OnAsync(ICallbackWait wait) => KeepOnly(wait);
}

/*
 * Uses the expressions picked in the menu, on top of the one-at-a-time handling in
 * BaseKnapsackState. A RoomExpressionClick reaches OnReceiveAsset, which ends the use before it
 * and begins a new one; the inherited Update then drives that one until it stops running.
 */
using framework.common;

/// <summary>The phone app's line to write in is open, with expressions above it.</summary>
public class BaseExpressionState(CRoomStateMachine machine) : BaseKnapsackState(machine)
{
    protected override int Chosen => MsgType.RoomExpressionClick;

    public override void Enter(params object[] args)
    {
        Panels.ShowUI(UIType.RoomOperateStatePanel);
        // Comes after the operate panel is shown, so that the menu stays last in order.
        if (Panels.GetUI(UIType.CommonIMActionPanel) is { } menu)
            menu.Transform.SetLast();
        base.Enter(args);
        Messenger.AddListener<string, string>(MsgType.DeleteFurnitureEntity, OnDeleteFurnitureEntity);
    }

    public override void Exit()
    {
        base.Exit();
        Messenger.RemoveListener<string, string>(MsgType.DeleteFurnitureEntity, OnDeleteFurnitureEntity);
        Panels.CloseUI(UIType.CommonIMActionPanel);
    }

    protected override void OnReceiveAsset(string assetId, string objectId)
    {
        // An empty id is turned away before EndLast, so it leaves a running use alone. When
        // EndLast gives false it has already reported the failure.
        if (string.IsNullOrEmpty(assetId) || !EndLast(assetId))
            return;
        if (RoomAnimHelper.GetAssetConf(assetId) == null)
            Refuse(assetId, "RoomKnapsackState unknown conf ");
        else
            Begin(new PLUsePersistentAnim(), assetId, objectId);
    }

    /// <summary>
    /// The post of the pick before is cancelled, so quick picks leave one answer to wait for.
    /// </summary>
    protected override void OnAsync(ICallbackWait wait) => KeepOnly(wait);

    static void OnDeleteFurnitureEntity(string uid, string spaceId)
    {
        if (DataManager.IsMe(RoomEntityFactory.GetObjectIdByUID(uid)))
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, false);
    }
}

/*
 * Switches the mode of the room being shown and decides what the user may do with a thing there.
 * Plain changes of mode go through ChangeRoomState; EnterRoomPropInteractState also hands
 * arguments to the state machine. OpenInteractPropPage leads to a thing: AsksForPlace lets a
 * watcher in, CheckOpenInteractPropPage refuses what can't be used or is in the user's use
 * already, then panels close and the machine moves to the interact state.
 */
using System.Collections.Generic;
using static BaseRoomStateMachine;

// The mode of the room being shown, and what the user's avatar can do there.
public partial class RoomTool
{
    static CRoomStateMachine Machine => World?.GetCRoomStateMachine(Here);
    static string Me => DataManager.GetMyUid();

    /// <summary>
    /// This asks GetCurrentStateType, while IsRoomExpressionState reads CurState, the property that
    /// ChangeRoomState sets.
    /// </summary>
    public static bool RoomIsAtHomeState() => Machine?.GetCurrentStateType() == StateType.RoomAtHomeState;
    public static bool IsRoomExpressionState() => Machine?.CurState == StateType.RoomExpressionState;

    /// <summary>False when that is wished for already.</summary>
    public static bool ChangeRoomState(StateType state)
    {
        // False also comes back when there is no state machine, so it doesn't prove that the room
        // is in the wanted mode.
        if (Machine is not { } machine || machine.CurState == state)
            return false;
        machine.CurState = state;
        return true;
    }

    public static void RoomEnterWaitInputOperateState() => ChangeRoomState(StateType.WaitInputOperateState);
    public static void EnterWaitInputOperateState() => ChangeRoomState(StateType.WaitInputOperateState);
    public static void EnterRoomRefreshCancelSaveState() => ChangeRoomState(StateType.RoomRefreshCancelSaveState);
    public static void EnterRoomKnapsackState() => ChangeRoomState(StateType.RoomKnapsackState);
    public static void EnterRoomStatusState() => ChangeRoomState(StateType.RoomStatusState);

    public static void EnterRoomPropInteractState(string objectId, Transform target)
    {
        if (Machine is not { } machine)
            return;
        // Args are set before CurState, so that they are in place once the change takes effect.
        // ChangeRoomState isn't used, so the state is set even if it is the current one.
        machine.Args = [objectId, target];
        machine.CurState = StateType.RoomPropInteractState;
    }

    public static void RoomNetHideKeyBoard() => RoomNet.SwitchKeyboard(RoomNet.SwitchKeyboardType.HideKeyBoard);

    /// <summary>The camera is close to somebody or something.</summary>
    public static bool IsNear() => Machine?.CurState is StateType.RoomNearCameraState or StateType.RoomPropInteractState;

    public static void LeaveNear()
    {
        // The near view is left before the normal camera is asked for;
        // POIRoomMainPanelBackBtnClick sends its messages the other way round, with the no-swing
        // variant.
        Messenger.Broadcast<bool, Transform>(MsgType.ChangeRoomNearCameraState, false, null);
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
    }

    public static void POIRoomMainPanelBackBtnClick(string spaceId)
    {
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormalNoSwing, true);
        Messenger.Broadcast<bool, Transform>(MsgType.ChangeRoomNearCameraState, false, null);
    }

    /// <summary>
    /// Looks only among the room's avatars; whoever watches from off stage is found through
    /// GetRoomOffStageInfo instead.
    /// </summary>
    public static bool IsInHome(string userId) => Store.RoomInfo?.FindUserAvatarInfo(userId) != null;

    /// <summary>What the user's avatar brought.</summary>
    public static List<string> GetOwnFurnitureID(string userId) =>
        Store.RoomInfo?.FindUserAvatarInfo(Me) is { } me ? me.OwnFurnitureID ??= [] : [];

    /// <summary>It sits on that, or lies.</summary>
    public static bool CanUseInteractFurniture(string userId, string objectId) =>
        World?.GetCRoomAvatarData(userId, Here)?.Info?.interacted_by?.ContainsKey(objectId) == true;

    public static CRoomAvatarView GetRoomAvatarView(string spaceId) => World?.GetCRoomAvatarView(Me, spaceId);
    public static int GetAllExtraAnimCount(string spaceId) => GetRoomAvatarView(spaceId)?.AllExtraAnimCount() ?? 0;

    /// <summary>One can sit on it or hold it, and doesn't yet.</summary>
    public static bool CheckOpenInteractPropPage(string assetId, string objectId, int functionType, string furnitureType)
    {
        // Only assets to sit on or to hold pass, and a thing with an off-room id is refused.
        if (RoomAnimHelper.GetAssetConf(assetId) is not { AnimType: (int)AnimType.SitItem or (int)AnimType.HeldItem }
            || Store.GetRoomInfo<RoomInfoNew>()?.GetOffRoomFurnitureIdByObjectId(objectId) != null)
            return false;
        // Comparing with true lets a missing dictionary count as not in use.
        if (World?.GetCRoomAvatarData(Me, Here) is { Info: { } me })
            return me.hold_with?.ContainsKey(objectId) != true && me.interacted_by?.ContainsKey(objectId) != true;
        YLog.Debug("the user isn't on stage here");
        return false;
    }

    /// <summary>Whoever only looks on, as the room was full, comes in onto a seat that is free now.</summary>
    static bool AsksForPlace(string assetId, string objectId)
    {
        // Goes on only if the user is off stage, the asset is a seat and the seat isn't in use; an
        // item to hold won't do.
        if (Store.GetRoomOffStageInfo(Me) == null || RoomAnimHelper.GetAssetConf(assetId)?.AnimType != (int)AnimType.SitItem
            || Store.FurnitureIsInteracting(objectId))
            return false;
        RoomUtil.GuestEnterFun(objectId, null);
        return true;
    }

    /// <summary>Comes near to it, with what one can do.</summary>
    public static bool OpenInteractPropPage(string assetId, string objectId, int functionType, string furnitureType)
    {
        // Has to come first: a watcher isn't on stage, so the check below would turn them away.
        if (AsksForPlace(assetId, objectId))
            return true;
        if (!CheckOpenInteractPropPage(assetId, objectId, functionType, furnitureType))
            return false;
        // The panel shows this very thing already: that counts as success, and nothing is closed
        // or tracked again.
        if (UIManager.Instance.GetUI<RoomFurniturePanel>(UIType.RoomFurniturePanel)?.IsCurSelectObjectId(objectId) == true)
            return true;
        UIManager.Instance.CloseUI(UIType.RoomPlayerPanel);
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
        if (Machine?.CurState != StateType.RoomPropInteractState)
            EnterRoomPropInteractState(objectId, GetFurnitureTransform(objectId, Here));
        TrackProp(assetId);
        return true;
    }

    internal static void TrackProp(string assetId) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder()
        .SetPage(Store.IsMeRoom ? "PageMySpace" : "PageFriendSpace").SetParam("space_id", Here).SetParam("asset_id", assetId));
}

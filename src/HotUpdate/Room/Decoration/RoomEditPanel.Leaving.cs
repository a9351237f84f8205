/*
 * Ends or resets the editing of a room and switches the full view on and off. Done goes through
 * WithCubesKnown to Save, which sends UISave unless AsksToBuy opens the cart instead. Keeping a
 * look takes the same two steps, so both paths ask for payment before anything is stored. Closing
 * asks first when something was changed, and Leave then gives the edits up.
 */
using System;
using System.Linq;
using System.Numerics;

namespace KivoroFramework;

// Done, away, back to empty, and a look at the whole room.
public partial class RoomEditPanel
{
    void BtnDoneClick()
    {
        // Unscaled time, so a slowed or paused game doesn't stretch the rest.
        if (Time.UnscaledNow - _btnDoneClickTime < DoneRest)
            return;
        // Noted before the network check, so a tap without network starts the rest, too.
        _btnDoneClickTime = Time.UnscaledNow;
        if (!NetUtility.IsNetworkReachability())
        {
            Toast("global_toast_network_popup_error");
            return;
        }
        RoomUIBuryPoint.PageDecorateSave();
        WithCubesKnown(Save);
        // Runs at once, even while Save still waits for the answer about cubes.
        Room.isInitPlimmoSpaceInfo = false;
    }

    /// <summary>Whoever wants to save isn't kept waiting for longer than the first answer takes.</summary>
    void WithCubesKnown(Action then)
    {
        // Fresh info, or a count at its highest, needs no question, and the action runs before
        // this method returns.
        if (!Room.IsCubeInfoOld || Room.GetCubeCountIsMax)
        {
            then();
            return;
        }
        // Whoever leaves meanwhile doesn't save.
        var question = Life.Part();
        // The waiting sign is tied to the question, so it goes as well when the panel's Life ends
        // first.
        question.Pair(() => UIManager.Instance.showWaiting(), () => UIManager.Instance.hideWaiting());
        Net.GetCubeMsg(question, Me, Room.SpaceId, _ =>
        {
            // Ended before the action, which may raise a waiting sign of its own, as
            // SaveCollection does. The answer isn't looked at, so a failed question lets the
            // action run, too.
            question.End();
            then();
        });
    }

    void Save()
    {
        if (AsksToBuy())
            return;
        RoomOperateStatePanel.ClickShareBtnTime = 0;
        // What one sees is what is saved.
        if (IsPaletteOpen)
            BtnCheckColorCloseClick();
        Messenger.Broadcast(MsgType.UISave);
        ContainerDataCacheHelper.ClearCache();
    }

    /// <summary>Opens the phone app's cart when something in the room isn't paid.</summary>
    bool AsksToBuy()
    {
        // What was declined or covered since isn't asked for.
        Room.BroadcastSelectedIds();
        var cart = RoomTool.IsHaveItemNeedToBuy() ? RoomResMgr.Instance.GetTheNeedBuySkuInfos(curSelectedList) : null;
        var members = Room.GetSelectedVipAssetIds().Where(Menus.IsForMembers).ToList();
        // Things for members count against someone who isn't one, also when nothing else is
        // unpaid: the cart is then made here with vipIds alone.
        if (members.Count > 0 && !DataManager.GetMyModel().GetUserIsVip(out _))
        {
            cart ??= new() { previousPage = Page };
            cart.vipIds = members;
        }
        // A cart object alone doesn't mean that there is something to buy. With its lists null or
        // empty and no space to unlock, the caller goes on.
        if (cart == null || cart is { skuInfos: null or [], bSkuInfos: null or [], activityInfos: null or [], vipIds: null or [], unlockSpaceCount: <= 0 })
            return false;
        NativeUtil.ShowShoppingCart(cart);
        return true;
    }

    void BtnCloseClick()
    {
        // True while nothing was changed.
        if (RoomTool.RoomInfoIsChanged())
        {
            Leave();
            return;
        }
        RoomResMgr.Ask(UIType.CommonConfirmPanel2, "mine_personalspace_decorate_popup_ifabandonediting",
            "mine_personalspace_decorate_popup_abandonediting", "global_popupbutton_general_center_confirm", "global_popupbutton_general_center_think", Leave);
    }

    /// <summary>
    /// The energy bubbles come back on both paths. In a popped scene the module is taken off and
    /// that is all; otherwise the camera returns, the edits are cancelled over the bus and the
    /// server is told.
    /// </summary>
    static void Leave()
    {
        Messenger.Broadcast(MsgType.ToggleEnergyBubbleDisplay, true);
        if (RoomTool.IsPopSceneInEditState())
        {
            NAModuleMgr.Instance.PopModule(null);
            return;
        }
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
        Messenger.Broadcast(MsgType.UICancelSave);
        Net.OnPostRoomDecoratingSet(Room.SpaceId, 0, null);
    }

    public override bool OnEscape()
    {
        if (viewRef.InviteFriend.IsActive || viewRef.WaitNew.IsActive || viewRef.BuyNewSpace.IsActive || !UIManager.Instance.isShowWaiting())
            return true;
        // The full view is left first, before closing is thought of.
        if (isFull)
            BtnFullClick();
        else
            BtnCloseClick();
        return true;
    }

    void BtnResetClick()
    {
        Click("clear_card");
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL_CLOSE, "mine_personalspace_decorate_reset_popup_text", "",
            (Action)Reset, (Action)(static () => TrackReset("cancel")), "room_decorate_reset_yes", "global_popupbutton_general_center_think");

        // Runs on a yes; a no is just tracked. Loading is cancelled first, so that nothing under
        // way lands in the room after its reset. The cart list is emptied along with the things it
        // stood for.
        void Reset()
        {
            CancelLoading();
            Messenger.Broadcast(MsgType.UIReset, isFull);
            SetCamera();
            SetSelectFuncBtnActive(false);
            curSelectedList.Clear();
            TrackReset("confirm");
        }
    }

    static void TrackReset(string answer) => BusinessTrackHelper.ClickWidget(
        new BusinessTrackHelper.Builder().SetPreviousPage(Page).SetCard("clear_confirm_popup_card").SetActionID(answer));

    static BusinessTrackHelper.Builder On(string card) => new BusinessTrackHelper.Builder().SetPage(Page).SetCard(card);
    static void Click(string card) => BusinessTrackHelper.ClickWidget(On(card));

    /// <summary>A type of its own, since the bus goes by it.</summary>
    static void CancelLoading() => Messenger.Broadcast<System.Collections.Generic.List<(ItemCategory, string)>>(MsgType.CancelItemDownLoad, null);

    void BtnFullClick()
    {
        // Flipped first, as all that follows reads the new state.
        isFull = !isFull;
        Messenger.Broadcast(isFull ? MsgType.UIFullScreen : MsgType.UIFullScreenToBefore);
        // A slide still running from the last tap would pull against the new one.
        viewRef.DownArea.KillTweens();
        viewRef.DownArea.TweenAnchoredPosition(new Vector2(0, isFull ? HiddenBelow : 0), SlideSeconds);
        // Moved by a difference, not to a fixed place, so each step out needs its step back. Two
        // runs with the same isFull would shift the rows twice.
        foreach (var row in new[] { viewRef.LeftBtnArea, viewRef.RightBtnArea, viewRef.MidBtnArea })
            ((RectTransform)row.Transform).AnchoredPosition += new Vector2(0, isFull ? BottomBtnPadding : -BottomBtnPadding);
        Show(IsCubes, viewRef.BtnReturnSpace.SceneObject);
        _btnSpace.SetActive(IsCubes, isFull);
        Show(!isFull, viewRef.Full, viewRef.CategoryArea);
        Show(isFull, viewRef.Recovery);
        Click("full_screen_card");
    }
}

/*
 * Runs the panel in which a room's creatures are edited, working directly on the live list in
 * Info.PlimmoInfos. RoomPlimmoEditState._plimmoInfosCopy is what that list is measured against,
 * and what it goes back to when the user gives up. SetData resets the view for each opening; from
 * there OK posts the list and leaves once it is saved, while Back asks first and then runs GiveUp,
 * which puts the copy back. Both ways out go through Leave, which closes the panels and sets the
 * room's state machine waiting for input again. RoomSceneMsg carries the wish of the page that
 * opened the room, and Forget clears it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using static BaseRoomStateMachine;

namespace KivoroFramework;

/// <summary>Which creatures live in one's room: they are invited, turned and taken back here, and saved together.</summary>
public partial class PlimmoEditPanel : UIPanelViewRef<APP.PlimmoEditPanelRef>
{
    const string Confirm = "global_popupbutton_general_center_confirm", Think = "global_popupbutton_general_center_think";

    [Runtime] string _autoSelectPlimmoId = "";

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static RoomInfoNew Info => Room.GetRoomInfo<RoomInfoNew>();
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static PlimmoDataModule Recent => DataManager.Instance.PlimmoDataModule;
    static UIManager Panels => UIManager.Instance;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
    static void Show(bool isShown, SceneObject element) => element.SetActive(isShown);

    /// <summary>
    /// No field holds this state: it is read from the Recovery button's visibility. SetData and
    /// OnBtnSwitch therefore show Recovery and Full as opposites, and hiding Recovery for another
    /// reason would also change what Leave passes to Close.
    /// </summary>
    bool IsExpanded => viewRef.Recovery.ActiveSelf;

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.BackBtn.OnClick.Add(OnBackBtnClick);
        viewRef.OKBtn.OnClick.Add(OnOkBtnClick);
        viewRef.BtnClear.OnClick.Add(OnClearBtnClick);
        viewRef.BtnReturn.OnClick.Add(OnBtnReturen);
        viewRef.BtnRotate.OnClick.Add(OnBtnRotate);
        viewRef.BtnSwitch.OnClick.Add(OnBtnSwitch);
        viewRef.BtnSort.OnClick.Add(OnBtnSort);
        viewRef.BtnNear.OnClick.Add(OnBtnNear);
        viewRef.PlimmoScrollRect.provideData = Provide;
        viewRef.PlimmoScrollRect.onScrollEndDrag = AskForMore;
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear<string>(MsgType.OnClickPlimmo, OnClickPlimmo);
        Life.Hear(MsgType.CanclePlimmoFocesState, DropFocus);
        // The back key leads away from the chosen one first.
        Life.Hear(MsgType.EscapeRoomFurniturePanel, DropFocus);
    }

    /// <summary>
    /// Without a RoomSceneMsg the id to preselect becomes an empty string, not null. isTurned is
    /// cleared along with it, so that a turn made in an earlier opening doesn't make OnBtnNear ask
    /// about changes.
    /// </summary>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        (_autoSelectPlimmoId, isTurned) = (Room.RoomSceneMsg?.SelectPlimmoAssetId ?? "", false);
        Show(false, viewRef.FurnitureOperationArea.SceneObject);
        Show(false, viewRef.BtnSort.SceneObject);
        Show(false, viewRef.NoneTip2);
        Show(true, viewRef.Recovery);
        Show(false, viewRef.Full);
        menuList.Clear();
        menuList_2.Clear();
        LoadMenu();
        RefreshList();
        BusinessTrackHelper.ClickWidget(Card(null).SetActionID("invite_to_K-zone"));
    }

    /// <summary>
    /// With null the card is left unset, for events that belong to the page as a whole.
    /// </summary>
    static BusinessTrackHelper.Builder Card(string card)
    {
        var page = new BusinessTrackHelper.Builder().SetPage("PageMySpace");
        return card == null ? page : page.SetCard(card);
    }

    // The room comes and goes with its panels.
    public override void OnShowInScreen() => SceneObject.SetActive(true);
    public override void OnHideInScreen() => SceneObject.SetActive(false);

    public override void OnClose()
    {
        ChatCover.Remove(this);
        base.OnClose();
    }

    /// <summary>
    /// Without room info there is nothing to post, so the panel just leaves. Otherwise it stays
    /// open until the answer comes, and a failed save keeps it open with the edits still in the
    /// list.
    /// </summary>
    void OnOkBtnClick()
    {
        if (Info is not { } info)
        {
            Leave();
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
            return;
        }
        var waiting = Life.Part();
        Panels.ShowLoading();
        waiting.OnEnd(Panels.HideLoading);
        // The assignment also stores the empty list in the room info, so counting it in the
        // callback can't meet null.
        NetManager.Instance.RoomNet.PostRoomPlimmoSaveMsg(info.PlimmoInfos ??= [], isSaved =>
        {
            // Ended before the check below, because the loading sign has to go even when the panel
            // was destroyed while the request ran.
            waiting.End();
            if (this == null)
                return;
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
            if (!isSaved)
            {
                Panels.ShowMessageWithKey("global_toast_network_popup_error");
                return;
            }
            Forget();
            // Compared before Leave changes the state of the room. With 3 creatures in the copy
            // and 4 now, the toast speaks of an invitation; with 4 and 4, or with fewer than
            // before, it only says that the room was saved.
            bool hasMore = info.PlimmoInfos.Count > RoomPlimmoEditState._plimmoInfosCopy.Count;
            Leave();
            Panels.ShowMessageWithKey(hasMore ? "plimmo_invitation_panel_toast_success" : "global_share_chat_toast_saved");
        });
    }

    public override bool OnEscape()
    {
        // Not while it is being saved.
        if (Panels.isShowWaiting())
            OnBackBtnClick();
        return true;
    }

    /// <summary>
    /// Nothing is undone yet: the room changes only when the dialog is confirmed. Each answer is
    /// tracked once, "cancel" from here and "ensure" from GiveUp.
    /// </summary>
    void OnBackBtnClick()
    {
        AskToGiveUp(GiveUp, () => Answer("cancel"));
        BusinessTrackHelper.ViewDialog(Card("plimmo_waive_card"));
    }

    static void AskToGiveUp(Action yes, Action no) => Panels.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL,
        "plimmo_invitation_panel_popup_giveup", "plimmo_invitation_panel_popup_giveup_instruction", yes, no, Confirm, Think);

    /// <summary>Another page: whoever comes back finds the room as it was saved.</summary>
    void OnBtnNear()
    {
        // Creatures are compared by object id as sets, so neither order nor duplicates count: a, b
        // against b, a opens the page at once. A turn leaves the ids as they were, which is why
        // isTurned is asked separately.
        if (isTurned || !Ids(Info?.PlimmoInfos).SetEquals(Ids(RoomPlimmoEditState._plimmoInfosCopy)))
            AskToGiveUp(LookAround, null);
        else
            LookAround();

        static void LookAround() => PlimmoMgr.Instance.OpenNearPanel("DovSpace");
        // A missing list counts as an empty one, so no room info and an empty copy are equal.
        static HashSet<string> Ids(List<PlimmoInfo> creatures) => [.. (creatures ?? []).Select(one => one.object_id)];
    }

    static void Answer(string action) => BusinessTrackHelper.ClickDialog(Card("plimmo_waive_card").SetActionID(action));

    /// <summary>
    /// Takes the shown creatures away, puts the saved list back and resets the room's creature
    /// loader, in this order, so that the loader is reset with the old list already in place.
    /// Someone who came from the creature page is also led back there by popping the module; anyone
    /// else stays in the room.
    /// </summary>
    void GiveUp()
    {
        Answer("ensure");
        RoomUtil.DestroyAllPlimmo(true);
        DropFocus();
        // Also when nobody was chosen there.
        bool isFromCreaturePage = Room.RoomSceneMsg is { OpenPlimmoEditPanel: true };
        if (Info is { } info)
            info.PlimmoInfos = RoomPlimmoEditState._plimmoInfosCopy;
        // The room info now owns the list that was the copy. A new list is put here so that later
        // edits to one don't show up in the other.
        RoomPlimmoEditState._plimmoInfosCopy = [];
        World?.GetCRoomLoadPlimmo(Room.SpaceId)?.Reset();
        Leave();
        if (!isFromCreaturePage)
            return;
        Forget();
        NAModuleMgr.Instance.PopModule(null);
    }

    /// <summary>What the creature page wished for was done, or isn't wanted any more.</summary>
    static void Forget()
    {
        if (Room.RoomSceneMsg is { } opened)
            (opened.SelectPlimmoAssetId, opened.OpenPlimmoEditPanel) = (null, false);
    }

    /// <summary>
    /// Close is told whether the list was folded away, so Recovery must keep its state until then.
    /// The world or its state machine may be missing, and then only the panels are closed.
    /// </summary>
    void Leave()
    {
        Show(false, viewRef.BackBtn.SceneObject);
        Show(false, viewRef.OKBtn.SceneObject);
        Panels.CloseUI(UIType.RoomFurniturePanel);
        Close(!IsExpanded);
        if (World?.GetCRoomStateMachine(Room.SpaceId) is { } machine)
            machine.CurState = StateType.WaitInputOperateState;
    }

    void OnClearBtnClick() => Panels.ShowUI(UIType.CommonConfirmPanel, Text("plimmo_invitation_panel_popup_regain"),
        (Action)TakeAllBack, null, Text(Confirm), Text(Think));

    /// <summary>
    /// Empties the room on the user's confirmation, but saves nothing: OK still has to post the
    /// result, and Back can still undo it.
    /// </summary>
    void TakeAllBack()
    {
        string me = DataManager.GetMyUid();
        bool isOfOthers = false;
        // Loops over a copy, because Return broadcasts a message for each creature, and a handler
        // that removes it from the list would otherwise break the loop.
        foreach (var creature in (Info?.PlimmoInfos ?? []).ToArray())
        {
            Return(creature);
            // A creature without an owner id counts as the user's own, so one with a different,
            // non-empty id is enough for the closing toast.
            isOfOthers |= !string.IsNullOrEmpty(creature.OwnerId) && creature.OwnerId != me;
        }
        RoomUtil.DestroyAllPlimmo(true);
        DropFocus();
        // The one for whom one came here was taken back, too.
        if (Room.RoomSceneMsg is { } entered)
            entered.SelectPlimmoAssetId = null;
        // Return has just added each asset to the recent ones, so a list that shows them is out of
        // date and is asked for again.
        if (IsRecent)
            AskRecent();
        if (isOfOthers)
            Panels.ShowMessageWithKey("mine_kzone_toast_takeback");
    }

    /// <summary>Back among those who can be invited.</summary>
    void Return(PlimmoInfo creature)
    {
        // The creature may not be in the list loaded at the moment. Then there is no entry to mark
        // as free, but the message and the recent ids still follow.
        _curPlimmoDataList.Find(c => c.asset_id == creature.asset_id)?.SetCollectPlimmoUsed(creature.object_id, false);
        Messenger.Broadcast(MsgType.OnClickReturnPlimmo, creature.object_id, creature.asset_id);
        Recent.AddIdToRecentPlimmoIds(creature.asset_id);
    }

    /// <summary>The whole room, or the list below it.</summary>
    void OnBtnSwitch()
    {
        // Taken before Recovery is switched below, since IsExpanded would give the opposite answer
        // afterwards.
        bool expands = !IsExpanded;
        if (expands)
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
        else
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateFullScreen);
        Show(expands, viewRef.Recovery);
        Show(!expands, viewRef.Full);
        // The bottom area holds tweens for both directions, so they are picked by trigger: Enter
        // when the list comes back, Exit when it goes.
        foreach (var tween in viewRef.BottomArea.GetAllInChildren<PositionTween>())
            if (tween.triggerType == (expands ? UITweenTriggerType.Enter : UITweenTriggerType.Exit))
                tween.PlayTween();
    }
}

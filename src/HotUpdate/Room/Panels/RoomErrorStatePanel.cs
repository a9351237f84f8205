/*
 * Explains why a room can't be shown and offers the fitting way on: reload, the app store or back.
 * SetData takes the reason, lays the panel out, shows one group of views and, for a passing
 * failure, starts a timer that asks the server again. WaitForServer repeats itself through that
 * timer until it reloads the room. The timer and its requests hang on the lifetime in waiting,
 * which each new reason replaces, so that an old answer doesn't act on a newer state.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Over a room that can't be shown: why, and what one can do about it.</summary>
public class RoomErrorStatePanel : UIPanelViewRef<APP.RoomErrorStatePanelRef>
{
    const string Later = "kzone_personalspace_spacepage_toast_comebacklater";
    const float TryAgainAfter = 3;

    /// <summary>
    /// Null until SetData has been given a reason, which is why the members that can run earlier
    /// read it with a null check.
    /// </summary>
    RoomErrorStatePanelParams _panelParams;
    ScreenType _screenType = ScreenType.Top;
    Lifetime waiting;

    public bool CanReload => _panelParams is { LoadFailed: true } or { IsLater: true };
    public bool IsUpdateApp => _panelParams?.IsUpdateApp == true;

    /// <summary>Half the screen was shown before: back to it, rather than off the page.</summary>
    public bool CanBackToTop => DataManager.Instance.RoomDataModule.RoomSceneMsg?.cameraFovType == 0 && _screenType == ScreenType.Center;

    public override void OnAwake()
    {
        base.OnAwake();
        InitLanguage();
        viewRef.BatckBtn.SceneObject.SetActive(false);
        viewRef.BatckBtn.OnClick.Add(OnClickBackBtn);
        viewRef.NetErrorButton.OnClick.Add(OnReload);
        viewRef.IsLaterButton.OnClick.Add(TryEnterRoom);
        viewRef.LoadFailedButton.OnClick.Add(OnReload);
        viewRef.RoomCommonErrorButton.OnClick.Add(GotoAppStore);
        Life.Back(OnHandleBack);
        // A new reason can reach an open panel this way, so SetData has to cope with being called
        // repeatedly.
        Life.Hear<object[]>(MsgType.RefreshRoomErrorStatePanel, SetData);
    }

    void InitLanguage()
    {
        viewRef.LoadFailedText.Text = Text("global_toast_server_popup_error");
        viewRef.IsKickOutText.Text = Text("mine_personalspace_spacepage_move_noentryretry");
        viewRef.IsPrivateText.Text = Text("mine_profile_otherprofile_top_privateaccount");
        viewRef.IsBlockText.Text = Text("mine_profile_otherprofile_center_blacklistunview");
        viewRef.NetErrorText.Text = Text("global_networkerrorpage_network_popup_error");
        viewRef.SuspendedPermanentlyText.Text = Text("mine_profile_otherprofile_center_disableaccount");
        viewRef.CancelledText.Text = Text("mine_profile_otherprofile_center_deteledaccount");
        viewRef.IsLaterText.Text = Text(Later);
        viewRef.LoadFailedButtonText.Text = viewRef.NetErrorButtonText.Text = viewRef.IsLaterButtonText.Text = Text("global_content_general_tryagain");
    }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is not { Length: > 0 })
            return;
        SceneObject[] groups =
        [
            viewRef.BgImageIsLater, viewRef.BgImageIsPrivate, viewRef.BgImageIsKickOut, viewRef.BgImageIsBlock,
            viewRef.BgImageSuspendedPermanently,
            viewRef.BgImageCancelled, viewRef.BgImageLoadFailed, viewRef.RoomCommonError,
            viewRef.BgImageNetError,
        ];
        // An earlier reason may still be showing, so all groups go off first. A new group has to
        // join this list, or it would stay visible under the next reason.
        foreach (var group in groups)
            group.SetActive(false);
        if (args[0] is not RoomErrorStatePanelParams error)
            return;
        _panelParams = error;
        MoveTo(error.ScreenType);
        GroupOf(error).Alive()?.SetActive(true);
        // The wait is replaced even if the new reason isn't passing; otherwise a retry from the
        // former reason could still reload the room.
        var wait = Life.Instead(ref waiting);
        if (error.IsPassing)
            wait.After(TryAgainAfter, () => WaitForServer(wait));
    }

    /// <summary>Whoever does nothing comes in, too, or reads why not.</summary>
    void WaitForServer(Lifetime wait)
    {
        var (room, net) = (DataManager.Instance.RoomDataModule, NetManager.Instance.RoomNet);
        net.FetchRoom(wait, room.Uid, room.RoomSceneMsg?.targetSpaceId, answer =>
        {
            if (answer.IsUnknown)
                return;
            // Only a refusal for now needs the question below whether one may enter. For other
            // passing failures it is enough that the server answers.
            if (!_panelParams.IsLater)
            {
                OnReload();
                return;
            }
            // The room isn't built before one is sure to be let in, or it would come and go.
            net.UserPostEnterOrOutRoom("enter", room.SpaceId, room.Uid, 0, (_, code) =>
            {
                // A passing code starts the round again after 3 seconds, beginning with FetchRoom.
                // Any other code, a refusal included, goes on to TryEnterRoom, unless a newer
                // reason has ended this wait.
                if (PatientCall.IsPassing(new() { code = code }))
                    wait.After(TryAgainAfter, () => WaitForServer(wait));
                else if (!wait.HasEnded)
                    TryEnterRoom();
            }, getData: true);
        });
    }

    void MoveTo(ScreenType type)
    {
        switch (type)
        {
            case ScreenType.Center:
                MoveToCenter();
                break;
            case ScreenType.Top:
                MoveToTop();
                break;
            case ScreenType.TopBig:
                MoveToCenter710();
                break;
            // This type keeps the layout that is already there, along with _screenType and the
            // back button.
            case ScreenType.Center_BackBtn:
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(type), type, null);
        }
    }

    /// <summary>
    /// The order is the priority, as several flags may be set: with IsLater and LoadFailed both
    /// true, the group for later is shown. It also writes the texts that depend on the reason. Null
    /// means that no case fits, and SetData then shows no group.
    /// </summary>
    SceneObject GroupOf(RoomErrorStatePanelParams error)
    {
        if (error.IsLater)
        {
            // Written each time, because the same label serves both cases and may still hold the
            // other text.
            viewRef.IsLaterText.Text = Text(error.IsPassing ? "global_toast_server_popup_error" : Later);
            return viewRef.BgImageIsLater;
        }
        if (error.IsPrivate)
            return viewRef.BgImageIsPrivate;
        if (error.IsKickOut)
            return viewRef.BgImageIsKickOut;
        if (error.IsBlock)
        {
            // 0 means that the signed-in user did the blocking, any other value that the other one
            // did.
            viewRef.IsBlockText.Text = Text(error.BlockType == 0
                ? "mine_profile_otherprofile_center_blackother_view" : "mine_profile_otherprofile_center_blacklistunview");
            return viewRef.BgImageIsBlock;
        }
        if (error.AccountState == AccountState.Cancelled)
            return viewRef.BgImageCancelled;
        if (error.AccountState == AccountState.SuspendedPermanently)
            return viewRef.BgImageSuspendedPermanently;
        // The network is checked at this moment, so the same failure can show either the server's
        // or the network's group.
        if (error.LoadFailed)
            return NetUtility.IsNetworkReachability() ? viewRef.BgImageLoadFailed : viewRef.BgImageNetError;
        if (!error.IsUpdateApp)
            return null;
        viewRef.RoomCommonErrorText.Text = Text(error.LaguageKey);
        return viewRef.RoomCommonError;
    }

    public void MoveToCenter() => Lay(ScreenType.Center, RoomUtil.Center);
    public void MoveToTop() => Lay(ScreenType.Top, RoomUtil.Top);
    public void MoveToCenter710() => Lay(ScreenType.TopBig, RoomUtil.TopBig);

    void Lay(ScreenType type, Action<RectTransform> lay)
    {
        // If the bar is already gone, _screenType keeps its value, so CanBackToTop goes by the
        // layout last applied.
        if (viewRef.BarContent.Alive()?.Rect is { } bar)
        {
            _screenType = type;
            lay(bar);
        }
        // Only the centre layout shows its own back button.
        viewRef.BatckBtn.SceneObject.SetActive(type == ScreenType.Center);
    }

    public void OnReload() => RoomMgr.Instance.ReloadRoom();

    /// <summary>
    /// The permission is stored before the reload, so that it is already set when the reload
    /// starts. Without a world or a state machine only the reload happens.
    /// </summary>
    public void TryEnterRoom()
    {
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(DataManager.Instance.CurRoomSpaceId)?.RoomDataModule is { } store)
            store.CanEnterRoomOperateState = true;
        OnReload();
    }

    public void GotoAppStore() => NetManager.Instance.GlobalNet.OpenMarket();

    /// <summary>
    /// The two checks are separate, so both messages appear if both flags are set.
    /// </summary>
    public void ShowToast()
    {
        if (_panelParams?.IsKickOut == true)
            UIManager.Instance.ShowMessageWithKey("kzone_personalspace_spacepage_toast_ubeenmoveout");
        if (_panelParams?.IsLater == true)
            UIManager.Instance.ShowMessageWithKey(Later);
    }

    public void OnClickBackBtn()
    {
        // The room is left first, whichever way back follows: to the half-high view, or off the
        // page altogether.
        RoomMgr.Instance.QuitRoomDetaile(true);
        if (CanBackToTop)
        {
            RoomMgr.Instance.BackRoomAtHomeFromCenter();
            return;
        }
        // The panel may already be gone when the module has been popped, hence Alive() before
        // closing.
        NAModuleMgr.Instance.PopModule(() => this.Alive()?.Close());
        if (_panelParams?.IsBlock == true)
            DeleteGroupMessage();
    }

    /// <summary>
    /// Despite its name it asks the native side to clear the unread status of the room's group
    /// conversation. OnClickBackBtn calls it when the reason was a block and the page is left.
    /// </summary>
    public void DeleteGroupMessage()
    {
        string targetId = DataManager.Instance.RoomDataModule.RoomSceneMsg?.conversationId;
        // Without a conversation there is nothing to clear, so it only leaves a line in the log.
        if (string.IsNullOrEmpty(targetId))
            YLog.Debug("RoomErrorStatePanel | targetId is null");
        else
            NativeManager.SendNativeService("UnityImService", "unityClearMessagesUnreadStatus",
                new { conversationType = "group", targetId });
    }

    public bool OnHandleBack()
    {
        OnClickBackBtn();
        return true;
    }

    public override bool OnEscape() => false;
}

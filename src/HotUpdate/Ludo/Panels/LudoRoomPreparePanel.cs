/*
 * Keeps the room screen in step with the room model before a round. SetData builds the seats and
 * then subscribes to the manager and the node, so a room change leads to RefreshButtons, which
 * derives buttons, hint, seats and the waiting tip from the current status. While the room is
 * matching, a chain of timers may ask the owner whether strangers can join. OnBeginRotate clears
 * the controls and starts the headshot animation, and OnEndRotate stops it and names the one who
 * begins. Subscriptions live in shown and the timers in waiting; OnClose ends both.
 */
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using App.KivoroFramework.Extension;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserBan;
using KivoroGame;
using Newtonsoft.Json.Linq;
using RoomStatus = KivoroGame.LudoRoomPrepareNode.RoomStatus;

namespace KivoroFramework;

/// <summary>The room before a round: who sits where and is ready, what one can say, and for the owner the way to begin.</summary>
public class LudoRoomPreparePanel : LudoBasePanel<APP.LudoRoomPreparePanelRef, LudoRoomPrepareNode>
{
    const int SeatInterval = 5000, ButtonInterval = 3000;
    const float MaxWaitTimePlayerJoin = 5, VolumeSeconds = .3f, BelowButton = 250;

    /// <summary>Between the buttons, where nobody's words cover what is told; below the seats there is room for an answer.</summary>
    const float TipsPlace = 150, BelowSeats = 486;

    static readonly Color open = Color.Parse("#FFFFFF"), speaking = Color.Parse("#F2776B"), ink = Color.Parse("#3B2A3A");

    /// <summary>
    /// Keyed by seat number but filled in display order, from the first player's seat on.
    /// OnBeginRotate relies on that order.
    /// </summary>
    readonly Dictionary<int, LudoAvatarStateItem> _avatarStateItems = [];

    LudoPrepareHeadshotAnim _ludoPrepareHeadshotAnim;
    Lifetime shown, waiting;

    /// <summary>Nobody has to be asked any more whether strangers may come.</summary>
    bool _isNeedAcceptGlobal;

    LudoLiveRoomInfo Room => LudoMdu.Model.LudoLiveRoomInfo;
    GameRoomMgr Manager => LudoMdu.GameRoomMgr;
    LudoTipsCtrl Tips => LudoMdu.CtrlGroup.LudoTipsCtrl;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(() => CurrentNode?.OnClickBtnClose());
        Limited(viewRef.BtnStart, () => CurrentNode?.OnClickBtnStart());
        Limited(viewRef.BtnGo, () => CurrentNode?.OnClickBtnGo());
        Limited(viewRef.BtnCancelReady, () => CurrentNode?.OnClickBtnCancelReady());
        viewRef.BtnInput.OnClick.Add(() => CurrentNode?.OnClickBtnInput());
        viewRef.TogMessage.OnClick.Add(() => CurrentNode?.OnClickTogMessage());
        viewRef.TogBGM.OnClick.Add(LudoRoomPrepareNode.OnClickTogBGM);
        // Being muted now means the click asks for an open microphone, so the current mute state
        // serves as the wanted one.
        viewRef.TogMic.OnClick.Add(() => OnTogMicValueChanged(Manager.IsMute));
        this.Life.HearHost("MuteAudioEvent", MuteAudioEvent);
        this.Life.HearHost("kKeyboardAndInputBarHeightUpdate", OnKeyboardAndInputBarHeight);
        viewRef.LudoAvatarStateItem.SceneObject.SetActive(false);
    }

    static void Limited(Button button, System.Action action) =>
        button.OnClick.AddThrottleListener(action, ButtonInterval, () => UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent"));

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The question is settled from the start for anyone but the owner (Role 1), and also when
        // somebody else is already in the room.
        _isNeedAcceptGlobal = Room.SelfMember is not { Role: 1 } || Room.Members.Count > 1;
        InitUI();
        LudoBusinessTrackHelper.ExposePreparePage(Room.RoomId, Room.HomeOwnerMember?.Uid);
        // After the node, which changes the room's picture first.
        this.Life.Instead(ref shown).Hear(Manager.OnRoomChanged, RefreshButtons);
        shown.Hear(Manager.OnUserVoiceVolume, OnUserVoiceVolume);
        shown.Hear(Manager.OnUserVoiceMute, OnUserVoiceMute);
        shown.Hear(Manager.OnWarningUserBan, OnWarningUserBan);
        shown.Hear(CurrentNode.OnBeginRotate, OnBeginRotate);
        shown.Hear(CurrentNode.OnEndRotate, OnEndRotate);
    }

    /// <summary>Whoever moves first sits at the left.</summary>
    void InitUI()
    {
        // InitUI runs with each SetData, so the seats of an earlier showing have to go before new
        // ones are added under the same keys.
        foreach (var old in _avatarStateItems.Values)
            EngineObject.DestroyNow(old.SceneObject);
        _avatarStateItems.Clear();
        for (int i = 0; i < LdCore.Seats; i++)
        {
            // Starts at the first player's seat and wraps around: with four seats and
            // FirstPlayerSeat 2 the order is 2, 3, 0, 1.
            int seat = (i + Room.FirstPlayerSeat) % LdCore.Seats;
            var made = EngineObject.Instantiate(viewRef.LudoAvatarStateItem.SceneObject);
            made.Name = "Seat" + seat;
            made.Transform.SetParent(viewRef.PanelStatus, false);
            made.SetActive(true);
            var item = made.Get<LudoAvatarStateItem>();
            item.Init(() => OnSeat(item), SeatInterval, () => UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent"));
            _avatarStateItems.Add(seat, item);
        }
        Tips.PlaceTips(TipsPlace);
        ShowMicrophone(!Manager.IsMute);
        RefreshButtons();
    }

    void OnSeat(LudoAvatarStateItem item)
    {
        if (CurrentNode is not { } node)
            return;
        // An empty seat invites and somebody else's opens their profile; a click on one's own seat
        // does nothing.
        if (item.CurrentMember is not { } member)
        {
            node.Invite();
            node.Track("invite");
        }
        else if (!member.IsMe)
        {
            LudoMdu.CtrlGroup.LudoComponentCtr.OpenLudoProfilePage(member.Uid);
            node.Track("head", member.Uid);
        }
    }

    void RefreshButtons()
    {
        if (CurrentNode is not { } node)
            return;
        var (me, status) = (Room.SelfMember, node.CurrentRoomStatus);
        // In any other status all three buttons are off. Otherwise exactly one shows: start for
        // the owner, go for a guest who isn't ready, cancel for one who is. A missing SelfMember
        // counts as a guest who isn't ready.
        bool isOpen = status is RoomStatus.Preparing or RoomStatus.Locking, isOwner = me is { Role: 1 }, isReady = me is { IsPrepare: true };
        viewRef.BtnStart.SceneObject.SetActive(isOpen && isOwner);
        viewRef.BtnGo.SceneObject.SetActive(isOpen && !isOwner && !isReady);
        viewRef.BtnCancelReady.SceneObject.SetActive(isOpen && !isOwner && isReady);
        viewRef.TxtDesc.Text = !isOpen ? "" : Text(
            !isOwner ? isReady ? "ludo_roompage_button_hint_cancel" : "ludo_roompage_button_hint_waityou"
            : Room.Members.Count < LdCore.Seats ? "ludo_roompage_button_hint_matching" : "ludo_roompage_button_hint_readygo");
        // The owner has no ready button and counts as ready, so the lines move once the seats are
        // full and the guests have all confirmed.
        viewRef.ImgMoveLines.Enabled = Room.Members.Count(m => m.IsPrepare || m.Role == 1) >= LdCore.Seats;
        foreach (var (seat, item) in _avatarStateItems)
            RefreshSeat(seat, item, status is not (RoomStatus.Matching or RoomStatus.Locking));
        // Room changes come repeatedly while matching; a wait that is still running is left alone,
        // or its timer would start over with each of them. Null and ended both count as not
        // running.
        if (status == RoomStatus.Matching && waiting is not { HasEnded: false })
            WaitForOthers();
        else if (status != RoomStatus.Matching && waiting is { HasEnded: false })
        {
            // Ends the pending question along with the wait, so it can't appear after matching is
            // over.
            waiting.End();
            Tips.HideTips();
        }
    }

    /// <param name="mayInvite">Where nobody sits.</param>
    void RefreshSeat(int seat, LudoAvatarStateItem item, bool mayInvite)
    {
        // Members are looked up by seat on each refresh, so someone who left or moved clears the
        // old place without further bookkeeping.
        if (Room.Members.Find(m => m.Player.PlayerSeats == seat) is not { } member)
        {
            item.Reset(mayInvite);
            return;
        }
        item.SetData(member);
        item.SetPlayerTag(member.IsPrepare || member.Role == 1);
        item.SetIsOpenMic(Manager.HasOpenMicrophone(member.Uid));
    }

    void WaitForOthers()
    {
        Tips.ShowTipP2(Text("ludo_roompage_match_hint_waiting"));
        OfferStrangers(this.Life.Instead(ref waiting));
    }

    /// <summary>As soon as nobody comes any more, the owner is asked whether strangers may.</summary>
    void OfferStrangers(Lifetime wait)
    {
        // Compared with the count after the wait: if 2 became 3, another round of five seconds
        // begins from 3; if it is still 3 then, the question is asked.
        int before = Room.Members.Count;
        wait.After(MaxWaitTimePlayerJoin, () =>
        {
            // Checked when the time is up, not when the wait began, because the room may have
            // filled or the user's role changed meanwhile.
            if (_isNeedAcceptGlobal || Room.SelfMember is not { Role: 1 } || Room.Members.Count >= LdCore.Seats)
                return;
            if (Room.Members.Count > before)
            {
                OfferStrangers(wait);
                return;
            }
            // Set on asking, not on answering, so the question comes up at most once per SetData.
            _isNeedAcceptGlobal = true;
            LudoBusinessTrackHelper.ViewDialogAcceptGlobal(Room.RoomId, Room.HomeOwnerMember?.Uid);
            Tips.PlaceTips(BelowSeats);
            Tips.ShowTipP2(Text("ludo_roompage_match_hint_waiting_wholeworld"), () => Answer(true), () => Answer(false));
        });
    }

    void Answer(bool isWelcome)
    {
        // A refusal changes nothing in the room; in both cases the tip returns to its usual place
        // with the waiting text, and the answer is reported.
        if (isWelcome)
            CurrentNode?.AcceptGlobal();
        Tips.PlaceTips(TipsPlace);
        Tips.ShowTipP2(Text("ludo_roompage_match_hint_waiting"));
        LudoBusinessTrackHelper.ClickDialogAcceptGlobal(Room.RoomId, Room.HomeOwnerMember?.Uid, isWelcome);
    }

    /// <summary>
    /// The button's look is not changed here but in ShowMicrophone, which is handed to the node as
    /// a callback and bound to this panel's life.
    /// </summary>
    void OnTogMicValueChanged(bool isOn) => CurrentNode?.OnTogMicValueChanged(isOn, this.Life.Guard<bool>(ShowMicrophone));

    /// <summary>
    /// Just an explicit false opens the microphone; true or a missing value closes it.
    /// </summary>
    void MuteAudioEvent(JToken body) => OnTogMicValueChanged((bool?)JObject.Parse(Json.TextOf(body))["mute"] == false);

    /// <summary>The phone's own bar takes the place.</summary>
    void OnKeyboardAndInputBarHeight(JToken body)
    {
        // A missing height counts as 0, the bar being away. For the start button it is converted
        // from screen to panel units: 600 on a screen 2400 high, in a panel of 1200, is 300, which
        // is not below 250 and hides the button group.
        int height = (int?)JObject.Parse(Json.TextOf(body))["height"] ?? 0;
        viewRef.BtnInput.Transform.Parent.SceneObject.SetActive(height < 1);
        // In a wide window it reaches up to the button.
        viewRef.BtnStart.Transform.Parent.SceneObject.SetActive(height * ((RectTransform)Transform).Rect.Height / Screen.Height < BelowButton);
    }

    void OnWarningUserBan(IMRoomGameUserBanMsg ban)
    {
        // A lifted ban does not open the microphone again; the user has to do that.
        if (ban.BanState)
            OnTogMicValueChanged(false);
    }

    void ShowMicrophone(bool isOn)
    {
        viewRef.TogMic.Get<Image>().Color = isOn ? speaking : open;
        viewRef.TogMic.Transform.Find("Sign").Get<Image>().Color = isOn ? open : ink;
        viewRef.ImgMicHandle.FillAmount = 0;
        if (Room.SelfMember is { } me)
            SeatOf(me.Uid)?.SetIsOpenMic(isOn);
    }

    /// <summary>
    /// Null when nobody with that id is seated, which is why callers use a null check.
    /// </summary>
    LudoAvatarStateItem SeatOf(string uid) => _avatarStateItems.Values.FirstOrDefault(i => i.CurrentMember?.Uid == uid);

    void OnUserVoiceVolume(IReadOnlyList<(string Uid, float Volume)> told)
    {
        foreach (var (uid, volume) in told)
        {
            SeatOf(uid)?.SetVoiceVolume(volume);
            // Seats show everyone's volume, while the fill on the button belongs to the user alone
            // and stays put when muted.
            if (!DataManager.IsMe(uid) || Manager.IsMute)
                continue;
            var fill = viewRef.ImgMicHandle;
            // The running tween has to stop first, or two would write the same fill. SetTarget
            // ties the new one to the image, so that the next call finds it here.
            fill.KillTweens();
            Tween.Between(fill.FillAmount, volume, VolumeSeconds, amount => fill.FillAmount = amount).SetTarget(fill);
        }
    }

    void OnUserVoiceMute(IReadOnlyList<(string Uid, bool IsMute)> told)
    {
        foreach (var (uid, isMute) in told)
            SeatOf(uid)?.SetIsOpenMic(!isMute);
    }

    void OnBeginRotate(int seat)
    {
        viewRef.TxtDesc.Text = "";
        viewRef.ImgMoveLines.Enabled = false;
        // Stops the timer that could otherwise put the question about strangers over the spinning.
        waiting?.End();
        foreach (var button in new[] { viewRef.BtnStart, viewRef.BtnGo, viewRef.BtnCancelReady, viewRef.BtnClose })
            button.SceneObject.SetActive(false);
        Tips.PlaceTips(BelowSeats);
        Tips.ShowTipP2(Text("ludo_gamepage_top_tip_decidingfirst"));
        _ludoPrepareHeadshotAnim = SceneObject.GetOrAdd<LudoPrepareHeadshotAnim>();
        // The animation wants a position in the list, not a seat number: in the order 2, 3, 0, 1
        // seat 3 is position 1. Faces and keys come from the same dictionary and so line up.
        _ludoPrepareHeadshotAnim.Begin([.. _avatarStateItems.Values.Select(i => i.Transform)], _avatarStateItems.Keys.ToList().IndexOf(seat), LudoMdu.LudoPlatformMgr.PlatformMotion);
    }

    void OnEndRotate(int seat)
    {
        // Relies on OnBeginRotate having run before, as the animation is fetched there.
        _ludoPrepareHeadshotAnim.Stop();
        Tips.ShowTipP1(Text("ludo_gamepage_top_tip_someonefirst").Replace("%s", TextLooks.Plain(Room.GetUserInfoByPlayerSeat(seat)?.NickName ?? "")));
    }

    public override void OnClose()
    {
        base.OnClose();
        // Ending the subscriptions and the wait before hiding the tip keeps a late event or timer
        // from showing another one.
        shown?.End();
        waiting?.End();
        Tips.HideTips();
    }

    /// <summary>
    /// Without a node the key counts as handled.
    /// </summary>
    public override bool OnEscape() => CurrentNode?._HandleBackKey() ?? true;
}

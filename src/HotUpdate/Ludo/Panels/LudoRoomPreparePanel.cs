using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using App.KivoroFramework.Extension;
using Google.Protobuf;
using KivoroGame;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

/// <summary>The room before a round: who sits where and is ready, what one can say, and for the owner the way to begin.</summary>
public class LudoRoomPreparePanel : LudoBasePanel<APP.LudoRoomPreparePanelRef, LudoRoomPrepareNode>
{
    const int SeatInterval = 5000, ButtonInterval = 3000;
    const float MaxWaitTimePlayerJoin = 5, VolumeSeconds = .3f, TipsPlace = 486;

    static readonly Color open = Color.Parse("#FFFFFF"), ink = Color.Parse("#3B2A3A");

    readonly Dictionary<int, LudoAvatarStateItem> _avatarStateItems = [];
    Lifetime shown, waiting;
    bool hasOffered;

    LudoLiveRoomInfo Room => CurrentNode.LudoMdu.Model.LudoLiveRoomInfo;
    GameRoomMgr Manager => CurrentNode.LudoMdu.GameRoomMgr;
    LudoTipsCtrl Tips => CurrentNode.LudoMdu.CtrlGroup.LudoTipsCtrl;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(() => CurrentNode.OnClickBtnClose());
        Limited(viewRef.BtnStart, () => CurrentNode.OnClickBtnStart());
        Limited(viewRef.BtnGo, () => CurrentNode.OnClickBtnGo());
        Limited(viewRef.BtnCancelReady, () => CurrentNode.OnClickBtnCancelReady());
        viewRef.BtnInput.OnClick.Add(() => CurrentNode.LudoMdu.CtrlGroup.MessageCtrl.OpenKeyBoard(CurrentNode.LudoMdu.Model.LudoLiveRoomInfo.RoomInfo, LudoGameConst.MaxLengthWordOnPrepare));
        viewRef.TogMessage.OnClick.Add(() => CurrentNode.OnClickTogMessage());
        viewRef.TogBGM.OnClick.Add(LudoVolumeCtr.ShowVolumeSettingPage);
        viewRef.TogMic.OnClick.Add(() => CurrentNode.OnTogMicValueChanged(Manager.IsMute, this.Life.Guard<bool>(ShowMicrophone)));
        this.Life.HearHost("MuteAudioEvent", body => CurrentNode.OnTogMicValueChanged((bool?)JObject.Parse(Json.TextOf(body))["mute"] == false, this.Life.Guard<bool>(ShowMicrophone)));
        this.Life.HearHost("kKeyboardAndInputBarHeightUpdate", body => viewRef.BtnInput.Transform.Parent.SceneObject.SetActive(((int?)JObject.Parse(Json.TextOf(body))["height"] ?? 0) < 1));
        viewRef.LudoAvatarStateItem.SceneObject.SetActive(false);
    }

    static void Limited(Button button, Action action) =>
        button.OnClick.AddThrottleListener(action, ButtonInterval, () => UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent"));

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        foreach (var old in _avatarStateItems.Values)
            EngineObject.DestroyNow(old.SceneObject);
        _avatarStateItems.Clear();
        for (int i = 0; i < LdCore.Seats; i++)
        {
            int seat = (i + Room.FirstPlayerSeat) % LdCore.Seats;
            var item = EngineObject.Instantiate(viewRef.LudoAvatarStateItem.SceneObject);
            item.Name = "Seat" + seat;
            item.Transform.SetParent(viewRef.PanelStatus, false);
            item.SetActive(true);
            _avatarStateItems.Add(seat, item.Get<LudoAvatarStateItem>());
            _avatarStateItems[seat].Init(() => OnSeat(seat), SeatInterval, () => UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent"));
        }
        Tips.PlaceTips(TipsPlace);
        ShowMicrophone(!Manager.IsMute);
        Refresh();
        // After the node, which changes the room's picture first.
        this.Life.Instead(ref shown).Hear(Manager.OnRoomChanged, Refresh);
        shown.Hear(Manager.OnUserVoiceVolume, OnUserVoiceVolume);
        shown.Hear(Manager.OnUserVoiceMute, OnUserVoiceMute);
        shown.Hear(Manager.OnWarningUserBan, ban =>
        {
            if (ban.BanState)
                CurrentNode.OnTogMicValueChanged(false, this.Life.Guard<bool>(ShowMicrophone));
        });
        LudoBusinessTrackHelper.ExposePreparePage(Room.RoomId, Room.HomeOwnerMember?.Uid);
        shown.Hear(CurrentNode.OnBeginRotate, BeginToChoose);
        shown.Hear(CurrentNode.OnEndRotate, Chosen);
    }

    void OnSeat(int seat)
    {
        if (_avatarStateItems[seat].CurrentMember is { } member)
        {
            CurrentNode.OpenProfile(member.Uid);
            CurrentNode.Track("head", member.Uid);
            return;
        }
        CurrentNode.Invite();
        CurrentNode.Track("invite");
    }

    void Refresh()
    {
        var me = Room.SelfMember;
        int status = Room.RoomInfo?.Status ?? LudoLiveRoomInfo.Preparing;
        bool isOpen = status is LudoLiveRoomInfo.Preparing or LudoLiveRoomInfo.Locking, isOwner = me is { Role: 1 }, isReady = me is { IsPrepare: true };
        foreach (var (seat, item) in _avatarStateItems)
            if (Room.Members.Find(m => m.Player.PlayerSeats == seat) is { } member)
            {
                item.SetData(member);
                item.SetPlayerTag(member.IsPrepare || member.Role == 1);
                item.SetIsOpenMic(Manager.HasOpenMicrophone(member.Uid));
            }
            else
            {
                item.Reset(isOpen);
            }
        viewRef.BtnStart.SceneObject.SetActive(isOpen && isOwner);
        viewRef.BtnGo.SceneObject.SetActive(isOpen && !isOwner && !isReady);
        viewRef.BtnCancelReady.SceneObject.SetActive(isOpen && !isOwner && isReady);
        viewRef.TxtDesc.Text = !isOpen ? "" : Text(
            !isOwner ? isReady ? "ludo_roompage_button_hint_cancel" : "ludo_roompage_button_hint_waityou"
            : Room.Members.Count < LdCore.Seats ? "ludo_roompage_button_hint_matching" : "ludo_roompage_button_hint_readygo");
        if (status == LudoLiveRoomInfo.Matching && waiting is not { HasEnded: false })
            WaitForOthers(isOwner);
        else if (status != LudoLiveRoomInfo.Matching && waiting is { HasEnded: false })
        {
            waiting.End();
            Tips.HideTips();
        }
    }

    /// <summary>Whoever stays alone is asked whether strangers may come.</summary>
    void WaitForOthers(bool isOwner)
    {
        int before = Room.Members.Count;
        Tips.ShowTipP2(Text("ludo_roompage_match_hint_waiting"));
        this.Life.Instead(ref waiting).After(MaxWaitTimePlayerJoin, () =>
        {
            if (hasOffered || !isOwner || Room.Members.Count > before || Room.Members.Count >= LdCore.Seats)
                return;
            hasOffered = true;
            LudoBusinessTrackHelper.ViewDialogAcceptGlobal(Room.RoomId, Room.HomeOwnerMember?.Uid);
            Tips.ShowTipP2(Text("ludo_roompage_match_hint_waiting_wholeworld"), () => Answer(true), () => Answer(false));
        });
    }

    void Answer(bool isWelcome)
    {
        LudoBusinessTrackHelper.ClickDialogAcceptGlobal(Room.RoomId, Room.HomeOwnerMember?.Uid, isWelcome);
        if (isWelcome)
            CurrentNode.LudoMdu.Net.AcceptGlobal(Room.RoomId);
        Tips.ShowTipP2(Text("ludo_roompage_match_hint_waiting"));
    }

    void ShowMicrophone(bool isOn)
    {
        viewRef.TogMic.Get<Image>().Color = isOn ? Color.Parse("#F2776B") : open;
        viewRef.TogMic.Transform.Find("Sign").Get<Image>().Color = isOn ? open : ink;
        viewRef.ImgMicHandle.FillAmount = 0;
        if (Room.SelfMember is { } me && _avatarStateItems.TryGetValue(me.Player.PlayerSeats, out var item))
            item.SetIsOpenMic(isOn);
    }

    void OnUserVoiceVolume(IReadOnlyList<(string Uid, float Volume)> told)
    {
        foreach (var (uid, volume) in told)
        {
            _avatarStateItems.Values.FirstOrDefault(i => i.CurrentMember?.Uid == uid)?.SetVoiceVolume(volume);
            if (!DataManager.IsMe(uid) || Manager.IsMute)
                continue;
            var fill = viewRef.ImgMicHandle;
            fill.KillTweens();
            Tween.Between(fill.FillAmount, volume, VolumeSeconds, amount => fill.FillAmount = amount).SetTarget(fill);
        }
    }

    void OnUserVoiceMute(IReadOnlyList<(string Uid, bool IsMute)> told)
    {
        foreach (var (uid, _) in told)
            _avatarStateItems.Values.FirstOrDefault(i => i.CurrentMember?.Uid == uid)?.SetIsOpenMic(Manager.HasOpenMicrophone(uid));
    }

    void BeginToChoose(int seat)
    {
        viewRef.TxtDesc.Text = "";
        waiting?.End();
        foreach (var button in new[] { viewRef.BtnStart, viewRef.BtnGo, viewRef.BtnCancelReady, viewRef.BtnClose })
            button.SceneObject.SetActive(false);
        Tips.ShowTipP2(Text("ludo_gamepage_top_tip_decidingfirst"));
        SceneObject.GetOrAdd<LudoPrepareHeadshotAnim>().Begin([.. _avatarStateItems.Values.Select(i => i.Transform)], _avatarStateItems.Keys.ToList().IndexOf(seat));
    }

    void Chosen(int seat)
    {
        SceneObject.GetOrAdd<LudoPrepareHeadshotAnim>().Stop();
        string name = Room.Members.Find(m => m.Player.PlayerSeats == seat)?.UserInfo.NickName ?? "";
        Tips.ShowTipP1(Text("ludo_gamepage_top_tip_someonefirst").Replace("%s", TextLooks.Plain(name)));
    }

    public override void OnClose()
    {
        base.OnClose();
        shown?.End();
        Tips.HideTips();
    }

    /// <summary>The back key asks as the button does.</summary>
    public override bool OnEscape()
    {
        CurrentNode.OnClickBtnClose();
        return true;
    }
}

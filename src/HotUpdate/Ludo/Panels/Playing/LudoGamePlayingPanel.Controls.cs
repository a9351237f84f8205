/*
 * Connects talking, the microphone, the sound settings and the avatar's actions to the playing
 * panel. InitListener attaches buttons and host events, InitMicrophone the room's reports about
 * voices and bans. Clicks, host events and bans all ask for a microphone state through
 * OnTogMicValueChanged; CurrentNode carries it out and ShowMicrophone paints the result. The
 * action dialog shares the space with the pocket, so opening one closes the other.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;
using App.KivoroFramework.Extension;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserBan;
using KivoroGame;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

// What one says and does beside the game.
public partial class LudoGamePlayingPanel
{
    const string Page = "PageRumbaloInGame";
    const int ButtonInterval = 300;
    const float VolumeSeconds = .3f;

    static readonly Color silent = Color.Parse("#FFFFFF"), speaking = Color.Parse("#F2776B"), ink = Color.Parse("#3B2A3A"), pale = Color.Parse("#8C8497");

    GameRoomMgr Room => LudoMdu.GameRoomMgr;

    void InitListener()
    {
        viewRef.BtnInput.OnClick.Add(OnClickBtnInput);
        viewRef.TogIMMessage.OnClick.Add(OnClickTogMessage);
        viewRef.BtnMusic.OnClick.AddThrottleListener(OnClickBtnMusic, ButtonInterval);
        // Being muted now means that the click asks for sound, so IsMute is passed on as the
        // wanted state. It is read at the click, not when connecting.
        viewRef.TogMic.OnClick.Add(() => OnTogMicValueChanged(Room.IsMute));
        viewRef.ActionBtn.OnClick.Add(OnClickActionListBtn);
        this.Life.HearHost("MuteAudioEvent", MuteAudioEvent);
        this.Life.HearHost("DisplayEmojBoardEvent", DisplayEmojBoardEvent);
        // The bar gives way to the keyboard: a height of 260 hides it, while 0 or a missing height
        // shows it.
        this.Life.HearHost("kKeyboardAndInputBarHeightUpdate", body => viewRef.TalkBar.SetActive(((int?)JObject.Parse(Json.TextOf(body))["height"] ?? 0) < 1));
    }

    /// <summary>Whoever is silenced reads so.</summary>
    bool IsClickInvalid()
    {
        // Besides answering, this shows the message, so it belongs only where somebody has really
        // pressed something.
        if (Room.MayTalk)
            return false;
        UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_muted");
        return true;
    }

    void OnClickBtnInput()
    {
        if (!IsClickInvalid())
            LudoMdu.CtrlGroup.LudoGamePlayingCtrl.OpenKeyBoard(LudoMdu.Model.LudoLiveRoomInfo.RoomInfo);
    }

    void OnClickTogMessage()
    {
        LudoGamePlayingTrackHelper.ClickWidget("chat_history", "");
        Room.ShowConversation(true, Page);
    }

    static void OnClickBtnMusic() => LudoVolumeCtr.ShowVolumeSettingPage(Page, true);

    /// <summary>
    /// Only an explicit false opens the microphone; if the field is missing, it is closed.
    /// </summary>
    void MuteAudioEvent(JToken body) => OnTogMicValueChanged((bool?)JObject.Parse(Json.TextOf(body))["mute"] == false);

    void DisplayEmojBoardEvent(JToken body) => OnClickActionListBtn();

    void InitMicrophone()
    {
        ShowMicrophone(!Room.IsMute);
        shown.Hear(Room.OnUserVoiceVolume, OnReceiveOnUserVoiceVolume);
        shown.Hear(Room.OnWarningUserBan, OnWarningUserBan);
    }

    void OnReceiveOnUserVoiceVolume(IReadOnlyList<(string Uid, float Volume)> told)
    {
        foreach (var (uid, volume) in told)
        {
            // Reports about others are skipped, and one's own too while muted, so a late one
            // cannot fill the meter again.
            if (!DataManager.IsMe(uid) || Room.IsMute)
                continue;
            // Opened in the last moment before the round.
            if (!viewRef.TogMic.Get<Image>().Color.Equals(speaking))
                ShowMicrophone(true);
            ShowVolume(volume);
        }
    }

    void OnWarningUserBan(IMRoomGameUserBanMsg ban)
    {
        // Only the start of a ban acts; its end does not open the microphone by itself.
        if (ban.BanState)
            OnTogMicValueChanged(false);
    }

    void OnTogMicValueChanged(bool isOn)
    {
        LudoGamePlayingTrackHelper.ClickWidget(isOn ? "mic" : "unmic", "");
        // The button is not painted here but by the callback, with the state it is given. Without
        // a CurrentNode nothing but the tracking happens.
        CurrentNode?.OnTogMicValueChanged(isOn, this.Life.Guard<bool>(ShowMicrophone));
    }

    void ShowMicrophone(bool isOn)
    {
        // This colour is also read back: OnReceiveOnUserVoiceVolume compares it with speaking to
        // learn whether the button already shows an open microphone.
        viewRef.TogMic.Get<Image>().Color = isOn ? speaking : silent;
        viewRef.TogMic.Transform.Find("Sign").Get<Image>().Color = isOn ? silent : ink;
        ShowVolume(0);
    }

    void ShowVolume(float volume)
    {
        var fill = viewRef.ImgMicHandle;
        // Reports may come faster than the .3 seconds a movement takes, so the old one is stopped
        // and the new one starts from the present fill.
        Tween.KillAll(fill);
        Tween.Between(fill.FillAmount, volume, VolumeSeconds, amount => fill.FillAmount = amount).SetTarget(fill);
    }

    void FillActionListData()
    {
        viewRef.LudoGameActionDialog.MoveActionDialog(false);
        if (LudoMdu.Model.CommonAnimAssetListMsg is { } actions)
            viewRef.LudoGameActionDialog.InitData(actions, Act);
        else
            YLog.Warning("What avatars can do isn't known yet");
    }

    void Act(CommonAnimAssetItemInfo action)
    {
        string asset = action.GetAssetIdByIndex(0);
        LudoGamePlayingTrackHelper.ClickWidget("switch_action", asset);
        Room.SendAnimMsg(asset, GameUtility.GetAssetConfArtFirstNodeId(asset));
        MoveActionDialog(false);
    }

    /// <summary>What one's avatar can do, or what one has: one of the two.</summary>
    void OnClickActionListBtn()
    {
        // The button switches to the opposite of what is on screen. Closing the dialog leaves the
        // pocket as it is.
        bool opens = !viewRef.LudoGameActionDialog.IsInScreen;
        MoveActionDialog(opens);
        if (opens)
            SwitchPropExpandBtn(false);
    }

    void MoveActionDialog(bool isInScreen)
    {
        viewRef.LudoGameActionDialog.MoveActionDialog(isInScreen);
        ChangeImage(isInScreen);
    }

    void ChangeImage(bool isExpand)
    {
        var button = viewRef.ActionBtn.Transform;
        button.Find("Sign").SceneObject.SetActive(!isExpand);
        button.Find("Close").SceneObject.SetActive(isExpand);
    }
}

/*
 * Runs the panel of a meeting in a boat: a clock, names over the seats, a list of messages, an
 * action menu and the steps to make oneself known. SetData wires buttons to the current node and
 * the node's events to the methods here, so a tap goes out through the node and its effect comes
 * back as an event. Meeting is read afresh from the model each time, and ShowWho and Tick redraw
 * from it. The text panel adds nothing to the base; the voice panel adds the microphone and who
 * speaks.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using App.KivoroFramework.Extension;
using HotUpdate.Application.Module.Floating.MVC.Model;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace KivoroFramework;

/// <summary>The talk over the water: few things, so that one sees who sits there.</summary>
public abstract class FloatingChatPanel : FloatingBasePanel<APP.FloatingChatPanelRef, FloatingChatRoomSubNode>
{
    protected const int Throttle = 300;
    const int BetweenQuestions = 5000;
    const float BarAt = 46, AboveKeyboard = 16, RiseSeconds = 0.3f, HeadHeight = 1.95f, ViewOverMenu = -1.5f, TipFade = 0.333f, TipSeconds = 5, ReminderSeconds = 20;

    static readonly Color calm = Color.Parse("#3B2A3AA6"), urgent = Color.Parse("#F2776BF0");

    /// <summary>
    /// Set by the first late tick and not taken back, so the sound and the reminder come at most
    /// once for a panel.
    /// </summary>
    bool _isCountdownAlarm;
    /// <summary>
    /// The other's last photo that came while photos were locked; the next one takes its place in
    /// the list.
    /// </summary>
    FloatingChatModel covered;

    FloatingStateInfo Meeting => FloatingMdu.Model?.CurrentFloatingStateInfo;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The node must be there by now, since its handlers are taken from it directly. Later
        // callbacks ask CurrentNode again, as the page may have gone on by then.
        var node = CurrentNode;
        Music(viewRef.BtnMusic, viewRef.MusicOn, viewRef.MusicOff, static plays => FloatingBusinessTrackHelper.ClickWidgetFloatingRoomWidget(plays ? "bgm_open" : "bgm_close"));
        viewRef.BtnClose.OnClick.AddThrottleListener(node.OnClickBtnClose, Throttle);
        viewRef.BtnReport.OnClick.AddThrottleListener(node.OnClickBtnMore, Throttle);
        if (node is FloatingTextChatRoomSubNode writing)
            viewRef.BtnInput.OnClick.AddThrottleListener(writing.OnClickBtnInput, Throttle);
        viewRef.BtnPublicIdentity.OnClick.AddThrottleListener(Reveal, Throttle);
        viewRef.BtnInviteIdentity.OnClick.AddThrottleListener(node.OnClickBtnInviteIdentity, Throttle);
        viewRef.BtnChangeUser.OnClick.AddThrottleListener(node.OnClickBtnChangeUser, Throttle);
        viewRef.BtnExchangeAnswer.OnClick.AddThrottleListener(
            node.OnClickBtnExchangeAnswer, BetweenQuestions, static () => UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent"));
        viewRef.BtnOtherName.OnClick.AddThrottleListener(OpenProfile, Throttle);
        viewRef.BtnExchangeImage.OnClick.AddThrottleListener(node.OnClickBtnExchangeCamera, Throttle);
        viewRef.BtnAction.OnClick.Add(() => ShowActions(true));
        viewRef.BtnCloseActions.OnClick.Add(() => ShowActions(false));
        Life.Hear(node.OnReceivedMessage, Show);
        Life.Hear(node.OnPublicIdentity, ShowWho);
        Life.Hear(node.OnStageChange, _ => ShowWho());
        Life.Hear(node.OnRefreshFloatingState, _ => ShowWho());
        Life.Hear(node.OnInvitePublicIdentity, OnInvitePublicIdentity);
        Life.Hear(MsgType.FloatingShowPrivateUserInfoDialog, OpenProfile);
        Life.Hear(MsgType.FloatingShowTheSweepEffect, ShowWho);
        Life.Hear(FloatingMdu.FloatingCtrlGroup.FloatingMessageCtrl.OnKeyboardHeight, MakeRoom);
        // Cells work out while being filled whether a photo is covered, so filling them again is
        // enough to uncover it.
        Life.Hear(node.OnUnLockStateChanged, _ => viewRef.MessageArea.RefreshCells());
        Life.Hear<EnterSceneryData>(MsgType.FloatingEnterScenery, ShowSight);
        Life.Every(1, Tick);
        Follow(viewRef.SelfName, true);
        Follow(viewRef.OtherName, false);
        viewRef.MessageArea.RegisterPrefabs(
        [
            viewRef.FloatingTagTitleCellItem, viewRef.FloatingTextCellItem, viewRef.FloatingQuestionCardItem, viewRef.FloatingImageCardItem, viewRef.FloatingActionCellItem,
        ]);
        ShowLikings();
        ShowWho();
        Tick();
    }

    void Follow(UIFollow3D plate, bool isSelf)
    {
        plate.offset = new(0, HeadHeight);
        if (FloatingMdu.FloatingBoatMgr.GetAvatarParentGo(isSelf) is { } seat && seat != null)
            plate.SetFollow(seat.Transform);
    }

    /// <summary>Something to begin with.</summary>
    void ShowLikings()
    {
        FloatingBusinessTrackHelper.ViewCardFloatingRoomPanel(Meeting.OtherInfo.Uid, Meeting.OtherInfo.Tags ?? [], Meeting.FloatingId);
        // Without tags nothing is pushed; two tags a and b fill the %s as "a · b".
        if (Meeting.OtherInfo.Tags is { Length: > 0 } tags)
            Push(viewRef.FloatingTagTitleCellItem, Text("world_floating_matching_tag_guide").Replace("%s", string.Join(" · ", tags)), static (text, cell) => cell.Get<FloatingNoteCellItem>().SetData(text));
    }

    void Push<T>(EngineObject template, T data, Action<T, Transform> fill) => viewRef.MessageArea.PushData(template, data, fill, isRefillCellsFromEnd: true);

    void Show(FloatingChatModel message)
    {
        switch (message.ImType)
        {
            case FloatingImType.Text:
                Push(viewRef.FloatingTextCellItem, message, static (line, cell) => cell.Get<FloatingTextChatCellItem>().SetData(line));
                break;
            case FloatingImType.Action:
                Push(viewRef.FloatingActionCellItem, message, static (done, cell) => cell.Get<FloatingActionCellItem>().SetData(done));
                break;
            case FloatingImType.Image:
                ShowPhoto(message);
                break;
            case FloatingImType.Question:
                ShowQuestion(message.Content);
                break;
        }
    }

    /// <summary>Of the other's photos only the newest waits for one in exchange.</summary>
    void ShowPhoto(FloatingChatModel photo)
    {
        // An unlocked room keeps the photos it gets. While locked, a second photo of the other
        // removes the first; one's own photos don't touch this.
        if (!photo.IsMe && CurrentNode?.IsUnLock == false)
        {
            if (covered != null)
                viewRef.MessageArea.RemoveDataByData(covered);
            covered = photo;
        }
        Push(viewRef.FloatingImageCardItem, photo, (shown, cell) => cell.Get<FloatingImageCardItem>().SetData(
            shown, !shown.IsMe && !FloatingMdu.FloatingCtrlGroup.FloatingChatCtrl.IsUnLock, one => CurrentNode?.OnClickBtnReply(one)));
    }

    /// <summary>All that one can do in a boat, below the boats, so that one sees it done.</summary>
    void ShowActions(bool isOpen)
    {
        viewRef.ActionMenu.SetActive(isOpen);
        ShowAround(!isOpen);
        viewRef.TextBar.SceneObject.SetActive(!isOpen);
        FloatingMdu.FloatingBoatMgr.CameraController.OnKeyboardStateChanged(isOpen, isOpen ? ViewOverMenu : -1);
        if (isOpen)
            viewRef.InteractiveMenuItem.SetData(new()
            {
                uiType = uiType, assetClickCallBack = Life.Guard<Card>(card => CurrentNode?.OnClickBtnActionPanel(card, 0)),
                CommonAnimCategoryListUrl = FloatingNet.ActionMenuUrl, CommonAnimCategoryAssetListUrl = FloatingNet.ActionAssetUrl,
            });
    }

    public override bool OnEscape()
    {
        // With the menu open, going back closes only the menu; true says that this has been dealt
        // with.
        if (!viewRef.ActionMenu.ActiveSelf)
            return base.OnEscape();
        ShowActions(false);
        return true;
    }

    readonly Dictionary<string, FloatingQuestionModel> questions = [];

    /// <summary>A question stands once; later answers change it where it is.</summary>
    void ShowQuestion(FloatingQuestionModel question)
    {
        // The dictionary holds the very object that was pushed to the list, so new answers set on
        // it show up with RefreshCells. Pushing the second message instead would put the same
        // question there twice.
        if (questions.TryGetValue(question.QuestionId, out var shown))
        {
            shown.Answers = question.Answers;
            viewRef.MessageArea.RefreshCells();
            return;
        }
        questions.Add(question.QuestionId, question);
        (question.User1, question.User2) = (Meeting.User1, Meeting.User2);
        Push(viewRef.FloatingQuestionCardItem, question, (asked, cell) => cell.Get<FloatingQuestionCardItem>().SetData(asked, (one, _) => CurrentNode?.OnClickBtnExchangeAnswer(one)));
    }

    void Reveal() => CurrentNode?.OnClickBtnOpenIdentity(Life.Guard<bool>(_ => ShowWho()));

    void OpenProfile()
    {
        if (CurrentNode is not { } node)
            return;
        // While the profile is closed to one, the hint depends on the other: if they have shown
        // themselves, it's one's own turn to reveal, otherwise they are still hidden.
        if (node.IsOtherKnown)
            node.ParentNode.OpenProfilePage();
        else
            UIManager.Instance.ShowMessageWithKey(Meeting.OtherInfo.IsPublic ? "world_floating_matching_reveal_first" : "world_floating_matching_still_hidden");
    }

    void OnInvitePublicIdentity()
    {
        CurrentNode?.CloseKeyBoard();
        // Kept for the answer, which may come when another meeting is in the model; then it must
        // not reveal anything there.
        string id = Meeting.FloatingId;
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.FloatingInviteDialog, FloatingMdu, new FloatingInviteDialog.DialogFloatingInviteDialogParam
        {
            FloatingStateInfo = Meeting,
            Action = Life.Guard(() =>
            {
                if (Meeting?.FloatingId == id)
                    Reveal();
            }),
        });
    }

    void ShowWho()
    {
        if (CurrentNode is not { } node || Meeting is not { } meeting)
            return;
        bool isHidden = meeting.Stage == FloatingStateInfo.Hidden, amKnown = meeting.MySelfInfo.IsPublic;
        // On stage nobody is themselves, unless both know better.
        var play = node.IsOtherKnown ? null : FloatingMdu.Model.CampaignScriptData;
        // play is null without a script and also once the other is known, and then the names below
        // take over. The other's NickName needs IsOtherKnown or FiveFlag; otherwise the label only
        // says whether they have gone public.
        viewRef.TxtSelfName.Text = play?.OwnInfo.RoleInfo.RoleNameAbbr ?? Text("world_floating_matching_nickname_me");
        viewRef.TxtOtherName.Text = play != null ? play.OppositeInfo.RoleInfo.RoleNameAbbr : node.IsOtherKnown || meeting.OtherInfo.FiveFlag ? meeting.OtherInfo.NickName : Text(
            meeting.OtherInfo.IsPublic ? "world_floating_matching_nickname_public" : "world_floating_matching_nickname_secrecy");
        // At most one of the two shows, and only in the hidden stage: first to reveal oneself,
        // then, with that done, to invite the other as long as they aren't public.
        viewRef.BtnPublicIdentity.SceneObject.SetActive(isHidden && !amKnown);
        viewRef.BtnInviteIdentity.SceneObject.SetActive(isHidden && amKnown && !meeting.OtherInfo.IsPublic);
    }

    /// <summary>Something passes by, and whoever writes would miss it.</summary>
    void ShowSight(EnterSceneryData sight)
    {
        // Needs a meeting, a stage of at least Hidden and one item or more; the first item names
        // the tip, while the report lists them all.
        if (Meeting is not { } meeting || sight.CurrentStageID < FloatingStateInfo.Hidden || sight.AssetItems is not [var first, ..])
            return;
        var tip = viewRef.TxtTipScenery;
        tip.GetInChildren<Label>().Text = Text("floating_sight_" + FloatingConf.GetFloatingSceneryData(first.asset_id)?.ScenaryType);
        // A tip still fading is cut off first, or its end would hide the new one early. SetTarget
        // ties the whole sequence to the tip so that KillTweens finds it.
        tip.KillTweens();
        new Sequence().Append(tip.TweenAlpha(1, TipFade)).AppendInterval(TipSeconds).Append(tip.TweenAlpha(0, TipFade)).SetTarget(tip);
        VibrateNativeService.RequestVibrateService(VibrateNativeService.VibrateStrength.StrengthOneForSlight);
        // Each id gets a comma in front, so 3 and 7 become ",3,7". The time is in minutes, with a
        // point whatever the phone's language: 90 seconds give "1.5".
        FloatingBusinessTrackHelper.ViewCardFloatingScenery(
            string.Concat(sight.AssetItems.ConvertAll(item => "," + item.asset_id)), ((ServerTimeTool.GetServerTime() - meeting.StartTime / 1000) / 60f).ToString(CultureInfo.InvariantCulture), meeting.FloatingId);
    }

    void Tick()
    {
        if (Meeting is not { } meeting)
            return;
        // StartTime is in milliseconds, the rest in seconds. In the hidden stage the clock runs
        // down: with 180 to disclose and 170 passed it shows 00 : 10. Otherwise it runs up, so 75
        // passed shows 01 : 15. Neither goes below zero, even if the server's time lies before the
        // start.
        long passed = ServerTimeTool.GetServerTime() - meeting.StartTime / 1000, left = Math.Max(meeting.DisclosureLeftTime - passed, 0);
        bool isHidden = meeting.Stage == FloatingStateInfo.Hidden, isLate = isHidden && left <= meeting.CountdownReminderTime;
        long shown = isHidden ? left : Math.Max(passed, 0);
        viewRef.TxtPositiveTimer.Text = $"{shown / 60:00} : {shown % 60:00}";
        viewRef.PanelCountdown.Color = isLate ? urgent : calm;
        if (!isLate || _isCountdownAlarm || meeting.MySelfInfo.IsPublic)
            return;
        _isCountdownAlarm = true;
        FloatingMdu.FloatingCtrlGroup.FloatingSoundCtrl.PlayFloatingMatchCountdown();
        // Whoever is being asked already needs no reminder.
        if (UIManager.Instance.GetUI<FloatingInviteDialog>(UIType.FloatingInviteDialog) == null)
            Remind(meeting.FloatingId);
    }

    void Remind(string id)
    {
        FloatingBusinessTrackHelper.ViewCardFloatingRemindCard(id);
        // The id is held from the start, so both reports name the meeting the reminder was about.
        // Only consent goes on to Reveal.
        FloatingMdu.FloatingCtrlGroup.FloatingNpcCtrl.Ask(Life, "world_floating_matching_public_remind_time", ReminderSeconds, () =>
        {
            FloatingBusinessTrackHelper.ClickDialogFloatingRemindCard("ensure", id);
            Reveal();
        }, () => FloatingBusinessTrackHelper.ClickDialogFloatingRemindCard("cancel", id));
    }

    /// <param name="pixels">What the phone's line to write in takes of the screen.</param>
    void MakeRoom(int pixels)
    {
        float high = UIManager.GetRealHeightByNAHeight(pixels);
        // A running move would pull against the new one. Open, the bar stands 16 above the
        // keyboard, so a height of 300 gives 316; at 0 pixels it goes back to 46 and the input row
        // returns.
        viewRef.TextBar.KillTweens();
        viewRef.TextBar.TweenAnchoredY(pixels > 0 ? high + AboveKeyboard : BarAt, RiseSeconds);
        viewRef.InputRow.SetActive(pixels <= 0);
        ShowAround(pixels <= 0);
    }

    /// <summary>Whoever writes or acts sees the boats at the top, where the buttons are.</summary>
    void ShowAround(bool isShown)
    {
        viewRef.SelfName.SceneObject.SetActive(isShown);
        viewRef.OtherName.SceneObject.SetActive(isShown);
    }
}

public class FloatingTextChatPanel : FloatingChatPanel;

/// <summary>One hears each other, and sees who speaks.</summary>
public class FloatingVoiceChatPanel : FloatingChatPanel
{
    const float Heard = 0.2f;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var node = (FloatingVoiceChatRoomSubNode)CurrentNode;
        viewRef.TogMic.SceneObject.SetActive(true);
        bool isOn = true;
        viewRef.TogMic.OnClick.AddThrottleListener(Switch, Throttle);
        Life.Hear(node.OnUserVoiceVolume, ShowWhoSpeaks);
        // Switch turns the value over, so false here makes the panel start with the microphone on,
        // by the same path as a tap and with the same way back if the node calls it off.
        isOn = false;
        Switch();

        void Switch()
        {
            isOn = !isOn;
            ShowMicrophone();
            // The icon changes before the node has answered; the callback puts both flag and icon
            // back to off.
            node.OnTogMicrophone(isOn, Life.Guard(() =>
            {
                isOn = false;
                ShowMicrophone();
            }));
        }

        void ShowMicrophone()
        {
            viewRef.MicOn.SetActive(isOn);
            viewRef.MicOff.SetActive(!isOn);
            viewRef.SelfVoice.SetActive(false);
        }

        void ShowWhoSpeaks(List<(string Uid, float Volume)> all)
        {
            string me = DataManager.GetMyUid();
            // Volumes below 0.2 count as silence. One's own sign also needs the microphone on,
            // since a report can still arrive after switching off.
            viewRef.SelfVoice.SetActive(isOn && all.Exists(one => one.Uid == me && one.Volume >= Heard));
            viewRef.OtherVoice.SetActive(all.Exists(one => one.Uid != me && one.Volume >= Heard));
        }
    }
}

/*
 * Shows a text chat between two in a boat, with a timer, name plates and the buttons for making
 * oneself known. SetData binds the buttons and events to the current node and then draws the first
 * state. Messages, questions and notes all reach the list through Push. ShowWho derives names and
 * buttons from the stage of the meeting, and Tick reads the time once a second. The panel keeps
 * only whether the alarm has sounded; all else is read from node and model.
 */
using System;
using App.KivoroFramework.Extension;
using HotUpdate.Application.Module.Floating.MVC.Model;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

namespace KivoroFramework;

/// <summary>The talk over the water: few things, so that one sees who sits there.</summary>
public class FloatingTextChatPanel : FloatingBasePanel<APP.FloatingChatPanelRef, FloatingTextChatRoomSubNode>
{
    const int Throttle = 300;
    const float BarAt = 46, AboveKeyboard = 16, RiseSeconds = 0.3f, HeadHeight = 1.95f;

    static readonly Color calm = Color.Parse("#3B2A3A99"), urgent = Color.Parse("#F2776BF0");

    /// <summary>
    /// Set once and not taken back, so that the sound and the note come a single time.
    /// </summary>
    bool _isCountdownAlarm;

    FloatingStateInfo Meeting => FloatingMdu.Model?.CurrentFloatingStateInfo;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The handlers are bound to this very node, so it must exist when SetData runs; later
        // callbacks check for it anew.
        var node = CurrentNode;
        Music(viewRef.BtnMusic, viewRef.MusicOn, viewRef.MusicOff);
        viewRef.BtnClose.OnClick.AddThrottleListener(node.OnClickBtnClose, Throttle);
        viewRef.BtnReport.OnClick.AddThrottleListener(node.OnClickBtnMore, Throttle);
        viewRef.BtnInput.OnClick.AddThrottleListener(node.OnClickBtnInput, Throttle);
        viewRef.BtnPublicIdentity.OnClick.AddThrottleListener(node.OnClickBtnOpenIdentity, Throttle);
        viewRef.BtnInviteIdentity.OnClick.AddThrottleListener(node.OnClickBtnInviteIdentity, Throttle);
        viewRef.BtnChangeUser.OnClick.AddThrottleListener(node.OnClickBtnChangeUser, Throttle);
        viewRef.BtnExchangeAnswer.OnClick.AddThrottleListener(node.OnClickBtnExchangeAnswer, Throttle);
        viewRef.BtnOtherName.OnClick.AddThrottleListener(node.OpenProfile, Throttle);
        Life.Hear(node.OnReceivedMessage, Show);
        Life.Hear(node.OnPublicIdentity, ShowWho);
        Life.Hear(node.OnQuestion, ShowQuestion);
        Life.Hear(FloatingMdu.FloatingCtrlGroup.FloatingMessageCtrl.OnKeyboardHeight, MakeRoom);
        // The clock is worked out from server time at each call, so a late or missed tick does not
        // make it drift.
        Life.Every(1, Tick);
        Follow(viewRef.SelfName, true);
        Follow(viewRef.OtherName, false);
        // Has to precede ShowLikings, which may already push a cell made from one of these.
        viewRef.MessageArea.RegisterPrefabs([viewRef.FloatingTagTitleCellItem, viewRef.FloatingTextCellItem, viewRef.FloatingQuestionCardItem]);
        ShowLikings();
        ShowWho();
        Tick();
    }

    void Follow(UIFollow3D plate, bool isSelf)
    {
        plate.offset = new(0, HeadHeight);
        // Without a seat the plate keeps its offset but follows nothing.
        if (FloatingMdu.FloatingBoatMgr.GetAvatarParentGo(isSelf) is { } seat && seat != null)
            plate.SetFollow(seat.Transform);
    }

    /// <summary>Something to begin with.</summary>
    void ShowLikings()
    {
        // With no tags, null or empty, the list begins without a note.
        if (Meeting.OtherInfo.Tags is { Length: > 0 } tags)
            Push(viewRef.FloatingTagTitleCellItem, Text("world_floating_matching_tag_guide").Replace("%s", string.Join(" · ", tags)), static (text, cell) => cell.Get<FloatingNoteCellItem>().SetData(text));
    }

    /// <summary>
    /// The data is handed to fill along with the cell, so callers can pass static lambdas that
    /// capture nothing.
    /// </summary>
    void Push<T>(EngineObject template, T data, Action<T, Transform> fill) => viewRef.MessageArea.PushData(template, data, fill, isRefillCellsFromEnd: true);

    void Show(FloatingChatModel message)
    {
        // Other kinds are passed over here; questions arrive through their own event.
        if (message.ImType == FloatingImType.Text)
            Push(viewRef.FloatingTextCellItem, message, static (line, cell) => cell.Get<FloatingTextChatCellItem>().SetData(line));
    }

    /// <summary>A question stands once; later answers change it where it is.</summary>
    void ShowQuestion(FloatingQuestionModel question)
    {
        if (viewRef.MessageArea.Exists(question))
            viewRef.MessageArea.RefreshCells();
        else
            Push(viewRef.FloatingQuestionCardItem, question, (asked, cell) => cell.Get<FloatingQuestionCardItem>().SetData(asked, (one, value) => CurrentNode?.Answer(one, value)));
    }

    void ShowWho()
    {
        if (CurrentNode is not { } node || Meeting is not { } meeting)
            return;
        bool isHidden = meeting.Stage == FloatingStateInfo.Hidden, amKnown = meeting.MySelfInfo.IsPublic;
        // The nickname appears when the node knows the other or FiveFlag is set. Otherwise a text
        // stands in for it, which tells whether the other has already gone public.
        viewRef.TxtOtherName.Text = node.IsOtherKnown || meeting.OtherInfo.FiveFlag ? meeting.OtherInfo.NickName : Text(
            meeting.OtherInfo.IsPublic ? "world_floating_matching_nickname_public" : "world_floating_matching_nickname_secrecy");
        // The two buttons exclude each other: first one makes oneself known, and only then can one
        // invite the other, as long as they are still hidden. After the hidden stage both are
        // gone.
        viewRef.BtnPublicIdentity.SceneObject.SetActive(isHidden && !amKnown);
        viewRef.BtnInviteIdentity.SceneObject.SetActive(isHidden && amKnown && !meeting.OtherInfo.IsPublic);
    }

    void Tick()
    {
        if (Meeting is not { } meeting)
            return;
        // StartTime is in milliseconds, the rest in seconds. With 300 seconds to disclosure and
        // 250 passed, 50 are left; once the time is over it stays at 0.
        long passed = ServerTimeTool.GetServerTime() - meeting.StartTime / 1000, left = Math.Max(meeting.DisclosureLeftTime - passed, 0);
        bool isHidden = meeting.Stage == FloatingStateInfo.Hidden, isLate = isHidden && left <= meeting.CountdownReminderTime;
        // Counts down while hidden and up from the start of the meeting afterwards, never below 0.
        long shown = isHidden ? left : Math.Max(passed, 0);
        // Minutes are not folded into hours: 75 seconds give 01 : 15, and 3900 give 65 : 00.
        viewRef.TxtPositiveTimer.Text = $"{shown / 60:00} : {shown % 60:00}";
        viewRef.PanelCountdown.Color = isLate ? urgent : calm;
        // Colour and time are already updated at this point; only the alarm is held back, once it
        // has sounded or when one is public anyway.
        if (!isLate || _isCountdownAlarm || meeting.MySelfInfo.IsPublic)
            return;
        _isCountdownAlarm = true;
        FloatingMdu.FloatingCtrlGroup.FloatingSoundCtrl.PlayFloatingMatchCountdown();
        Push(viewRef.FloatingTagTitleCellItem, Text("world_floating_matching_public_remind_time"), static (text, cell) => cell.Get<FloatingNoteCellItem>().SetData(text));
    }

    /// <param name="pixels">What the phone's line to write in takes of the screen.</param>
    void MakeRoom(int pixels)
    {
        // Brings the phone's pixels into the units of the layout, in which the bar's position is
        // given.
        float high = UIManager.GetRealHeightByNAHeight(pixels);
        // The height can change while the bar is still moving, and two tweens would pull it to
        // different places.
        viewRef.TextBar.KillTweens();
        // A converted height of 300 puts the bar at 316; with the keyboard gone it returns to 46.
        viewRef.TextBar.TweenAnchoredY(pixels > 0 ? high + AboveKeyboard : BarAt, RiseSeconds);
        // Whoever writes sees the boats at the top, where the buttons are.
        foreach (var shown in new Component[] { viewRef.BtnInput, viewRef.SelfName, viewRef.OtherName })
            shown.SceneObject.SetActive(pixels <= 0);
    }
}

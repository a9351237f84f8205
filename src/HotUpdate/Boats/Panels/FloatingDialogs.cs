/*
 * Two dialogs of a meeting, both able to close by themselves. The invitation counts down to the
 * meeting's time of disclosure and gets one answer, through Answer, from a button, the back key or
 * the clock. The card at the end counts its own time in Update, offers a rating and, to friends, a
 * greeting, and is left through Leave. Both check IsCloseing before they report, close and then
 * run the action that the caller passed in, so only the first way out counts.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using Extension;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

namespace KivoroFramework;

/// <summary>The other one would like to know whom they talk to. It declines by itself when the time for it is over.</summary>
public class FloatingInviteDialog : UIPanelViewRef<APP.FloatingInviteDialogRef>, IModulePanel
{
    public class DialogFloatingInviteDialogParam : ActionParam
    {
        public FloatingStateInfo FloatingStateInfo;
    }

    DialogFloatingInviteDialogParam parameter;

    void IModulePanel.SetModule(object module) { }

    /// <summary>
    /// Seconds until disclosure, below zero once it's over; StartTime is in milliseconds. A start
    /// of 1000000 with 180 to disclose ends at 1180, so at 1150 there are 30 left.
    /// </summary>
    long Left => parameter.FloatingStateInfo.DisclosureLeftTime + parameter.FloatingStateInfo.StartTime / 1000 - ServerTimeTool.GetServerTime();

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        parameter = (DialogFloatingInviteDialogParam)args[0];
        // Too late to ask: it closes with no report, and neither action is run.
        if (Left < 1)
        {
            Close();
            return;
        }
        viewRef.BtnSure.OnClick.Add(() => Answer("ensure", parameter.Action));
        viewRef.BtnCancel.OnClick.Add(() => Answer("cancel", parameter.OnDismissAction));
        Count();
        Life.Every(1, Count);
        FloatingBusinessTrackHelper.ViewDialogFloatingInviteOpenDialog(parameter.FloatingStateInfo.FloatingId, Left);
    }

    void Count()
    {
        long left = Math.Max(Left, 0);
        viewRef.TxtMsgDes.Text = LanguageManager.Instance.GetStringForKey("world_floating_matching_popup_invite_time").Replace("%s", $"{left / 60 % 60:00}:{left % 60:00}");
        // The timer may tick again while the dialog closes; Answer lets that pass.
        if (left == 0)
            Answer("cancel", parameter.OnDismissAction);
    }

    public override bool OnEscape()
    {
        Answer("cancel", parameter.OnDismissAction);
        return true;
    }

    void Answer(string action, Action then)
    {
        if (IsCloseing)
            return;
        FloatingBusinessTrackHelper.ClickDialogFloatingInviteOpenDialog(action, parameter.FloatingStateInfo.FloatingId);
        Close();
        then?.Invoke();
    }
}

/// <summary>The card at the end: how long it was, and who it was, if that is known.</summary>
public class FloatingSettlementDialog : UIPanelViewRef<APP.FloatingSettlementDialogRef>, IModulePanel
{
    public class DialogFloatingSettlementParam : ActionParam
    {
        public FloatingStateInfo FloatingStateInfo;
        public bool IsKnown;

        /// <summary>Seconds.</summary>
        public long Duration;
        public Action ReportAction, PositiveFeedbackAction;
        public Action<Action<bool>> AskIfFriends;

        /// <summary>Tells whether the words have gone out.</summary>
        public Action<string, Action<bool>> Greet;

        /// <summary>Enough for today.</summary>
        public Action BackAction;
    }

    const int _countDown = 15, ShownFrom = 5;

    DialogFloatingSettlementParam parameter;
    /// <summary>
    /// Seconds counted by Update; a tap on report sets it back to zero.
    /// </summary>
    float passed;
    int greeting;
    /// <summary>
    /// isSending holds off a second greeting and stays set once one has gone out; isRating stops
    /// the countdown while the evaluation page is open.
    /// </summary>
    bool isSending, isRating;

    void IModulePanel.SetModule(object module) { }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        parameter = (DialogFloatingSettlementParam)args[0];
        var other = parameter.FloatingStateInfo.OtherInfo;
        // Written as hours, minutes and seconds: 75 gives 00:01:15.
        viewRef.TxtTime.Text = $"{Text("world_floating_matching_end_popup_time")} {TimeSpan.FromSeconds(parameter.Duration):c}";
        viewRef.TxtAvatarName.Text = parameter.IsKnown ? other.NickName : Text("world_floating_matching_nickname_secrecy");
        viewRef.TxtChatDes.Text = Text(parameter.IsKnown ? "world_floating_matching_end_popup_known" : "world_floating_matching_end_popup_hidden");
        viewRef.ImgHidden.SetActive(!parameter.IsKnown);
        if (parameter.IsKnown)
            _ = viewRef.ImgHead.LoadImageFromUrlAsync(other.Profile);
        viewRef.TxtCloseDes.Text = "";
        viewRef.ChatArea.SetActive(false);
        // Friendship is asked for and the answer can come later, so the area stays hidden until
        // OfferGreeting opens it.
        if (parameter.IsKnown && parameter.FloatingStateInfo.MessageTemplates is { Count: > 0 } greetings)
            parameter.AskIfFriends?.Invoke(Life.Guard<bool>(areFriends => OfferGreeting(areFriends, greetings)));
        viewRef.BtnClose.OnClick.Add(Leave);
        viewRef.BtnReport.OnClick.Add(() =>
        {
            Count("report");
            // Time to say what was wrong.
            passed = 0;
            viewRef.TxtCloseDes.Text = "";
            parameter.ReportAction?.Invoke();
        });
        viewRef.BtnLike.OnClick.Add(() => Rate("world_floating_matching_end_popup_appraise_satisfied", parameter.PositiveFeedbackAction));
        viewRef.BtnDislike.OnClick.Add(() => Rate("world_floating_matching_end_popup_appraise_dissatisfied", () =>
        {
            // Set before the page opens; the message that it has closed, heard below, lets the
            // countdown go on.
            isRating = true;
            NativeUtil.OpenFloatingEvaluationPopUps(parameter.FloatingStateInfo.FloatingId);
        }));
        Life.Hear(MsgType.CloseFloatingEvaluationPopUps, () => isRating = false);
        FloatingBusinessTrackHelper.ViewDialogFloatingSettlementDialog(
            parameter.FloatingStateInfo.RouteType, parameter.FloatingStateInfo.RouteLeftNum, parameter.FloatingStateInfo.FloatingId, other.Uid, parameter.IsKnown);
    }

    void OfferGreeting(bool areFriends, List<string> greetings)
    {
        if (!areFriends)
            return;
        viewRef.ChatArea.SetActive(true);
        viewRef.TxtChatDes.Text = Text("world_floating_matching_end_popup_message_tips");
        // Starts anywhere and goes round: of three greetings, index 2 is followed by 3 % 3, the
        // first again.
        greeting = Random.Shared.Next(greetings.Count);
        viewRef.BtnRefresh.OnClick.Add(() =>
        {
            Count("change");
            greeting++;
            ShowGreeting();
        });
        viewRef.BtnSend.OnClick.Add(Send);
        ShowGreeting();

        void ShowGreeting() => viewRef.TxtMessage.Text = greetings[greeting % greetings.Count];
    }

    void Send()
    {
        if (isSending)
            return;
        isSending = true;
        // Taken now, since a tap on refresh could change the label before the answers are in.
        // Friendship is asked again because it may have ended since the offer.
        string words = viewRef.TxtMessage.Text;
        parameter.AskIfFriends(Life.Guard<bool>(areFriends =>
        {
            if (areFriends)
                parameter.Greet(words, Life.Guard<bool>(Sent));
            else
                Refuse("message_chat_bottom_textfeild_onlyfriend");
        }));

        void Sent(bool isSent)
        {
            if (!isSent)
            {
                Refuse("global_networkerrorpage_network_popup_error");
                return;
            }
            FloatingBusinessTrackHelper.ClickDialogFloatingSettlementDialog("send", parameter.FloatingStateInfo.FloatingId, words);
            viewRef.ChatArea.SetActive(false);
            viewRef.TxtChatDes.Text = Text("world_floating_matching_end_popup_message_finish");
        }

        void Refuse(string why)
        {
            // Only a refusal frees the button for another try.
            isSending = false;
            UIManager.Instance.ShowMessageWithKey(why);
        }
    }

    void Rate(string thanks, Action then)
    {
        // Goes away with the first rating, so that a second can't follow.
        viewRef.FeedbackArea.SetActive(false);
        viewRef.TxtFeedbackDes.Text = Text(thanks);
        then?.Invoke();
    }

    /// <summary>It goes on by itself, but not while a page of the phone lies over it.</summary>
    void Update()
    {
        // The parameter is null until SetData. While any of these holds, no time is added, so the
        // countdown later goes on where it stood.
        if (parameter == null || IsCloseing || isRating || !FloatingMdu.GetInstance().MduRunning)
            return;
        // Whole seconds are compared before and after, so the text is set only when the number
        // changes. From 9.99 to 10.01 what is left goes from 6 to 5, and the hint appears for the
        // first time; at 15 the card leaves.
        int before = _countDown - (int)passed;
        passed += Time.Delta;
        int left = _countDown - (int)passed;
        if (left != before && left <= ShownFrom)
            viewRef.TxtCloseDes.Text = Text("world_floating_matching_end_popup_close_tips").Replace("%s", left.ToString());
        if (passed >= _countDown)
            Leave();
    }

    void Leave() => Leave("goon", parameter.Action);

    /// <summary>Whoever goes back doesn't look for anybody else.</summary>
    public override bool OnEscape()
    {
        Leave("back", parameter.BackAction);
        return true;
    }

    void Leave(string action, Action then)
    {
        if (IsCloseing)
            return;
        // The report comes first and the action last, after Close, so that whatever the action
        // opens follows this card.
        Count(action);
        Close();
        then?.Invoke();
    }

    void Count(string action) => FloatingBusinessTrackHelper.ClickDialogFloatingSettlementDialog(action, parameter.FloatingStateInfo.FloatingId, "");
}

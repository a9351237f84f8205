/*
 * Lets the seagull propose a joint activity during a meeting that has a campaign, either a play
 * with roles or a voice activity. OnResume_Activity starts a timer and listens for taps; both lead
 * to ShowActivity, which picks the proposal by campaign. Propose shows it once no dialog is open,
 * and a yes goes through CanBoth and Ask to the server, whose result comes back in OnAsked.
 */
using Boot.Module.Floating.MVC.Model;

// The seagull proposes what two could do together.
public partial class FloatingRoomNode
{
    const float ProposedAfter = 20;

    /// <summary>The last version of the app without plays, and that without voices.</summary>
    const int WithoutActivities = 102410;

    /// <summary>
    /// A field, so that the next resume can replace it and an invitation or a tap can end it.
    /// </summary>
    Lifetime _activityBubbleTimer;
    bool _meetingOtherAnimFinish;

    void OnResume_Activity()
    {
        if (Campaign == null)
            return;
        Model.IsRoleDrawAnimFinished = Model.IsVoiceDrawAnimFinished = false;
        Front.Instead(ref _activityBubbleTimer).After(ProposedAfter, ShowActivity);
        // Who is asked needs no proposal.
        Front.Hear(Ctrls.FloatingMessageCtrl.FloatingScriptRoleSelectionInviteNotice, _ => _activityBubbleTimer.End());
        Front.Hear(Ctrls.FloatingMessageCtrl.FloatingVoiceInvitationNotice, _ => _activityBubbleTimer.End());
        Front.Hear(MsgType.FloatingMeetingOtherAnimFinish, () => _meetingOtherAnimFinish = true);
        Front.Hear(Ctrls.FloatingNpcCtrl.OnClickNpc, _ =>
        {
            // Taps count only after the other boat's arrival has played; then the timer is ended,
            // or the same proposal could come a second time.
            if (!_meetingOtherAnimFinish)
                return;
            _activityBubbleTimer.End();
            ShowActivity();
        });
    }

    void ShowActivity()
    {
        if (Ctrls.FloatingNpcCtrl.IsNpcFlyOut() || !IsNodeActive())
            return;
        // GoOn is asked first: if it returns true, nothing is proposed.
        if (Campaign == FloatingActivityType.Script && !Ctrls.FloatingCampaignScriptCtrl.GoOn())
            ScripActivity();
        else if (Campaign == FloatingActivityType.Voice && !Ctrls.FloatingVoiceActivityCtrl.GoOn())
            VoiceActivity();
    }

    void ScripActivity()
    {
        if (Ctrls.FloatingCampaignScriptCtrl is { IsOwnRoleSelected: true, IsOpponentRoleSelected: true })
            return;
        Propose("world_floating_matching_activity_couple_tips", () =>
        {
            // Checked ahead of CanBoth, so at most one refusal is shown; past both, a role is
            // chosen before the invitation is sent.
            if (Model.CurrentFloatingStateInfo.OtherInfo.FiveFlag)
                UIManager.Instance.ShowMessageWithKey("backend_content_view_viewpage_toast_cannotinteractive");
            else if (CanBoth())
                Ctrls.FloatingCampaignScriptCtrl.ChooseRole(() => Ask(() => Net.FloatingCampaignScriptInviteRole(Front, Model.CurrentFloatingStateInfo.FloatingId, Campaign, OnAsked)));
        });
    }

    void VoiceActivity()
    {
        if (Ctrls.FloatingVoiceActivityCtrl is not { IsOwnVoiceSelected: true, IsOpponentVoiceSelected: true })
            Propose("world_floating_matching_activity_voice_tips", () =>
            {
                if (CanBoth())
                    Ask(() => Net.FloatingVoiceInvite(Front, Model.CurrentFloatingStateInfo.FloatingId, Campaign, OnAsked));
            });
    }

    /// <summary>Not while one is asked something else, such as whether to row home.</summary>
    void Propose(string key, System.Action confirm) => Front.Play(async () =>
    {
        await Front.Until(static () => !NativeDialogWidget.Instance.IsAsking, int.MaxValue);
        // Read after the wait and kept, so that showing and declining are tracked under the same
        // meeting.
        string id = Model.CurrentFloatingStateInfo.FloatingId;
        FloatingBusinessTrackHelper.ShowInviteBubble(false, Campaign, id);
        Ctrls.FloatingNpcCtrl.Ask(Front, key, FloatingConst.LongBubbleDisplayTime, confirm, () => FloatingBusinessTrackHelper.ClickTheCancelButton(false, Campaign, id));
    });

    bool CanBoth()
    {
        var meeting = Model.CurrentFloatingStateInfo;
        // 102411 here and 102410 there shows the message and stops; 102411 there, or 102410 on
        // both sides, passes.
        if (meeting.OtherInfo.Version > WithoutActivities || meeting.MySelfInfo.Version <= WithoutActivities)
            return true;
        UIManager.Instance.ShowMessageWithKey("world_floating_matching_button_photo_toast_version");
        return false;
    }

    void Ask(System.Action ask)
    {
        // Shown before the request, since OnAsked hides it again when the request fails.
        Ctrls.FloatingNpcCtrl.ShowLoadingMessage();
        ask();
        FloatingBusinessTrackHelper.ClickTheConfirmButton(false, Campaign, Model.CurrentFloatingStateInfo.FloatingId);
    }

    /// <summary>The other one's answer ends the waiting; without a question there is none.</summary>
    void OnAsked(bool isAsked)
    {
        if (!isAsked)
            Ctrls.FloatingNpcCtrl.HideMessage();
    }
}

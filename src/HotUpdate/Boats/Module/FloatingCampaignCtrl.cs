/*
 * Runs the campaign of a meeting, a script with costumes or a change of voice, from proposal to
 * end. Begin waits and then lets the gull propose; the answers go to the server, and the notice of
 * agreement that reaches Hear opens the panel for the draw. Drawn stores the result and either
 * polls for the script or changes the voice at once. Questions, requests and polls hang on the
 * lifetime play, and hasBegun keeps out a second start. End undoes it all at settlement, with the
 * room and with the controller, so it must bear being run more than once.
 */
using System;
using System.Linq;
using Boot.Module.Floating.MVC.Model;
using KivoroFramework;

/// <summary>Theatre for those who write, other voices for those who speak: one proposes it, both draw, and it lasts until the boats part.</summary>
public class FloatingCampaignCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    const float ProposedAfter = 20, TimeToAnswer = 12, Told = 5, BetweenQuestions = 1;
    /// <summary>
    /// Requests are counted from 0 to 20, so up to 21 go out, with 20 pauses between them.
    /// </summary>
    const int MostQuestions = 20;

    bool hasBegun;
    /// <summary>
    /// Exists from the start, so that End can run even if Begin never did.
    /// </summary>
    Lifetime play = new();

    /// <summary>The parts or the voice have come, or it is over.</summary>
    public readonly Signal OnChange = new();

    /// <summary>
    /// Without a meeting this is false, and the campaign counts as a script.
    /// </summary>
    bool IsVoice => Model.CurrentFloatingStateInfo?.RouteType == FloatingConst.Voice;
    string FloatingId => Model.CurrentFloatingStateInfo?.FloatingId;
    FloatingNpcCtrl Gull => Ctrls.FloatingNpcCtrl;

    public override void Init()
    {
        Life.Hear(Ctrls.FloatingMessageCtrl.OnCampaign, Hear);
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingSettlement, _ => End());
        Life.OnEnd(End);
    }

    /// <summary>When two have had time to say hello.</summary>
    public void Begin(Lifetime room)
    {
        // End closes the lifetime of the earlier play, so each room needs a new one.
        Life.Instead(ref play);
        room.OnEnd(End);
        // Without campaign info this side proposes nothing, but an invitation from the other is
        // still heard.
        if (Model.FloatingCampaignInfo != null)
            room.After(ProposedAfter, () =>
            {
                // Asked when the time is up: a campaign under way or a gull that is speaking drops
                // the proposal, and this timer does not try again.
                if (hasBegun || Gull.IsSpeaking)
                    return;
                FloatingBusinessTrackHelper.ShowInviteBubble(false, Campaign, FloatingId);
                Gull.Ask(play, IsVoice ? "world_floating_matching_activity_voice_propose" : "world_floating_matching_activity_couple_propose", TimeToAnswer, Propose, () =>
                    FloatingBusinessTrackHelper.ClickTheCancelButton(false, Campaign, FloatingId));
            });
    }

    string Campaign => IsVoice ? FloatingActivityType.Voice : FloatingActivityType.Script;

    void Propose()
    {
        FloatingBusinessTrackHelper.ClickTheConfirmButton(false, Campaign, FloatingId);
        // Nothing starts yet; the panel waits for the notice of agreement in Hear.
        FloatingMdu.FloatingNet.InviteToCampaign(play, FloatingId, Campaign);
        Gull.Ask(play, "world_floating_matching_activity_asked", Told);
    }

    void Hear(CampaignNotice notice)
    {
        if (notice.IsInvitation)
        {
            if (hasBegun)
                return;
            FloatingBusinessTrackHelper.ShowInviteBubble(true, Campaign, FloatingId);
            Gull.Ask(
                play, IsVoice ? "world_floating_matching_activity_voice_invite" : "world_floating_matching_activity_couple_invite", TimeToAnswer, () => Reply(true), () => Reply(false));
        }
        else if (notice.Agree && !hasBegun)
        {
            // Set before the panel opens, so that a repeated agreement matches no branch and opens
            // no second one.
            hasBegun = true;
            Gull.HideMessage();
            UIManager.Instance.ShowBusinessNodeBindUI(IsVoice ? UIType.FloatingSelectVoicePanel : UIType.FloatingSelectCharacterPanel, FloatingMdu);
            if (IsVoice)
                FloatingBusinessTrackHelper.ShowFloatingSelectVoicePanel(FloatingId);
            else
                FloatingBusinessTrackHelper.ShowFloatingSelectCharacterPanel(FloatingId);
        }
        else if (!notice.Agree && notice.Uid != DataManager.GetMyUid())
        {
            // Reached for the other's refusal; one's own passes without a bubble.
            Gull.Ask(play, "world_floating_matching_activity_npc_bubble_refuse", Told);
        }
    }

    void Reply(bool agrees)
    {
        if (agrees)
            FloatingBusinessTrackHelper.ClickTheConfirmButton(true, Campaign, FloatingId);
        else
            FloatingBusinessTrackHelper.ClickTheCancelButton(true, Campaign, FloatingId);
        FloatingMdu.FloatingNet.ReplyToCampaign(play, FloatingId, Campaign, agrees);
    }

    /// <summary>The wheel has come to rest.</summary>
    public void Drawn(RoleInfo role)
    {
        Model.SelfRoleInfo = role;
        FloatingBusinessTrackHelper.ShowFloatingSelectCharacterPanelFinish(role.RoleId, FloatingId);
        AskForScript(0);
    }

    /// <summary>The other wheel may still turn.</summary>
    void AskForScript(int asked) => FloatingMdu.FloatingNet.GetFloatingCampaignScriptData(play, FloatingId, answer =>
    {
        // An answer that is not good is taken to mean that the other has not drawn yet; a failed
        // request looks the same and is repeated too.
        if (answer.IsGood)
        {
            // Stored before OnChange, so that listeners find the script in the model.
            Model.CampaignScriptData = answer.Value;
            FloatingBusinessTrackHelper.TheScriptBeginsToBubbleUp();
            Ctrls.FloatingAvatarComponentCtrl.ChangeOutfit(true, answer.Value.OwnInfo.RoleInfo.RoleClothingIds);
            Ctrls.FloatingAvatarComponentCtrl.ChangeOutfit(false, answer.Value.OppositeInfo.RoleInfo.RoleClothingIds);
            OnChange.Invoke();
        }
        else if (asked < MostQuestions)
        {
            play.After(BetweenQuestions, () => AskForScript(asked + 1));
        }
        else
        {
            GiveUp();
        }
    });

    public void Drawn(VoiceCategory voice)
    {
        Model.SelfVoiceCategory = voice;
        FloatingBusinessTrackHelper.ShowFloatingSelectVoicePanelFinish(voice.VoiceId, FloatingId);
        // Must follow the assignment above, because ChangeVoice reads the id from the model.
        // Unlike a role, a voice does not wait for the other side.
        ChangeVoice(true);
        OnChange.Invoke();
    }

    /// <summary>Both may be asked again.</summary>
    public void GiveUp()
    {
        hasBegun = false;
        UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
    }

    /// <summary>
    /// An id of "7" gives voice 7; switched off, with no voice drawn or with an id that is no
    /// number, it gives 0.
    /// </summary>
    public void ChangeVoice(bool isOn) => Ctrls.FloatingChatCtrl.ChangeVoice(isOn && int.TryParse(Model.SelfVoiceCategory?.VoiceId, out int voice) ? voice : 0);

    void End()
    {
        // Comes first, so that pending questions and polls stop before their results are cleared
        // away.
        play.End();
        hasBegun = false;
        // The rest needs the model, which may be gone by the time the controller ends.
        if (Model == null)
            return;
        Gull.Leave();
        // Closes both panels without asking which was opened.
        foreach (var type in new[] { UIType.FloatingSelectCharacterPanel, UIType.FloatingSelectVoicePanel })
            UIManager.Instance.CloseUI(type);
        (Model.CampaignScriptData, Model.SelfRoleInfo, Model.SelfVoiceCategory) = (null, null, null);
        Ctrls.FloatingAvatarComponentCtrl.RestoreClothing();
        OnChange.Invoke();
    }
}

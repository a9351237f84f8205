/*
 * Runs the voice change on top of FloatingActivityCtrl: notices mark who has a voice, the finished
 * draw animation completes IsReady, and the base then calls Enter. One's own voice arrives in a
 * notice and waits in Model.SelfVoiceCategory until the sheet opens with it. EndCurActivity clears
 * the flags and the voice.
 */
using Boot.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;

/// <summary>Other voices: both draw one and speak with it.</summary>
public class FloatingVoiceActivityCtrl(FloatingMdu mdu) : FloatingActivityCtrl(mdu)
{
    public bool IsOwnVoiceSelected { get; private set; }
    public bool IsOpponentVoiceSelected { get; private set; }

    protected override string Campaign => FloatingActivityType.Voice;
    protected override UIType Selection => UIType.FloatingSelectVoicePanel;
    protected override (string, string) Texts => ("world_floating_matching_activity_voice_invite", "world_floating_matching_activity_voice_start");
    protected override bool IsReady => IsOwnVoiceSelected && IsOpponentVoiceSelected && Model.IsVoiceDrawAnimFinished;

    public override void Init()
    {
        base.Init();
        var told = Ctrls.FloatingMessageCtrl;
        Life.Hear(told.FloatingVoiceSelectionNotice, OnSelected);
        Life.Hear(told.FloatingVoiceInvitationNotice, OnInvited);
        Life.Hear(told.FloatingVoiceInvitationReplyNotice, OnReplied);
    }

    protected override void Select(bool isOwn, JObject notice)
    {
        if (!isOwn)
        {
            IsOpponentVoiceSelected = true;
            return;
        }
        // A missing or empty voiceInfo, such as {}, is logged, but the flag below is still set:
        // the draw can finish, and if no voice was stored before, Enter opens no sheet.
        if (notice["voiceInfo"] is JObject { Count: > 0 } voice)
            Model.SelfVoiceCategory = Json.Read<VoiceCategory>(voice);
        else
            YLog.Error("my voiceInfo is null");
        IsOwnVoiceSelected = true;
    }

    /// <summary>Which voice it is comes with the notice.</summary>
    protected override void Reply(bool agree) => FloatingMdu.FloatingNet.GetFloatingVoiceReplyDrawInfo(Run, FloatingId, Campaign, agree, null);

    /// <summary>
    /// The voices are fetched first, so the seagull's message stays until the panel can open.
    /// </summary>
    protected override void ShowSelection(bool isInvited) => Ctrls.FloatingDataCtrl.GetFloatingVoiceCategory(Run, voices =>
    {
        Seagull.HideMessage();
        UIManager.Instance.ShowUI(Selection, FloatingMdu, voices, isInvited);
        FloatingBusinessTrackHelper.ShowFloatingSelectVoicePanel(FloatingId);
    });

    /// <summary>Without a voice there is nothing to switch.</summary>
    protected override void Enter()
    {
        if (Model.SelfVoiceCategory is { } voice)
            OpenSheet(voice);
    }

    protected override void EndCurActivity()
    {
        // IsReady turns false with these, so the base does not enter again on its next update.
        IsOwnVoiceSelected = IsOpponentVoiceSelected = Model.IsVoiceDrawAnimFinished = false;
        Model.SelfVoiceCategory = null;
    }
}

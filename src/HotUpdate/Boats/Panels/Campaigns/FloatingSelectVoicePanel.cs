/*
 * Fills the shared drawing panel with the voices that can be borrowed. The base takes the voice
 * from Given if one was invited and has it, else asks through Draw, and stops the wheel at the
 * candidate with the same VoiceId.
 */
using System;
using Boot.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>Which voice one borrows. That it is one's own now comes as a notice.</summary>
public class FloatingSelectVoicePanel : FloatingSelectPanel<APP.FloatingSelectVoicePanelRef, VoiceCategory>
{
    protected override Label Description => viewRef.TxtDes;
    /// <summary>
    /// Paired with the candidates in order, so at most three are pictured.
    /// </summary>
    protected override Image[] Pictures => [viewRef.ImgVoice1, viewRef.ImgVoice2, viewRef.ImgVoice3];
    protected override FloatingSelectAnim Wheel => viewRef.FloatingSelectAnim;
    protected override (string, string) Keys => ("world_floating_matching_activity_voice_lottery_ing", "world_floating_matching_activity_voice_lottery_results");
    protected override VoiceCategory Given => Model.SelfVoiceCategory;
    protected override void Draw(Action<Answer<VoiceCategory>> then) => FloatingMdu.FloatingNet.GetFloatingVoiceDrawInfo(Life, FloatingId, CampaignId, then);
    protected override (string, string, string) Describe(VoiceCategory one) => (one.VoiceId, one.VoiceName, one.VoiceIcon);
    /// <summary>
    /// Counts the result but leaves the model's SelfVoiceCategory as it is, unlike the role panel,
    /// which stores what was drawn.
    /// </summary>
    protected override void Select(VoiceCategory drawn) => FloatingBusinessTrackHelper.ShowFloatingSelectVoicePanelFinish(drawn.VoiceId, FloatingId);
    protected override void Finish() => Model.IsVoiceDrawAnimFinished = true;
}

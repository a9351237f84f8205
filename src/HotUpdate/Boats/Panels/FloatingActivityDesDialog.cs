/*
 * Fills a dialog about one activity of the boats from the message and campaign id handed to
 * SetData: title, text and up to three places, each for a voice or a role. Where a voice has a
 * sample, its button leads to Play, which runs one sample at a time under a Lifetime of its own.
 * Stop ends that Lifetime and the sound, and is also hung on the dialog's Life, so that the sound
 * ends with the dialog.
 */
using Boot.Module.Floating.MVC.Model;
using Extension;

namespace KivoroFramework;

/// <summary>What two in boats can do together tonight: the parts of a play, or voices that one can listen to.</summary>
public class FloatingActivityDesDialog : UIPanelViewRef<APP.FloatingActivityDesDialogRef>
{
    public class DialogFloatingActivityParam : ActionParam
    {
        public FloatingActivityDesDialogMsg Msg;
        public string CampaignId;

        /// <summary>It opened over a search, which goes on.</summary>
        public bool ShowTxtClosingPrompt;
    }

    const int Layer = 11;
    const float SampleSeconds = 4;

    Lifetime sample;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var parameter = (DialogFloatingActivityParam)args[0];
        var (about, campaign) = (parameter.Msg, parameter.CampaignId);
        viewRef.TxtTitle.Text = about.Title;
        viewRef.TxtMsgDes.Text = about.Content;
        viewRef.BtnSure.OnClick.Add(() => Close());
        Life.OnEnd(Stop);
        bool isVoice = campaign == FloatingActivityType.Voice;
        (Button Button, Image Picture, Label Name, SceneObject Ring)[] places =
        [
            (viewRef.BtnVoice1, viewRef.ImgVoice1, viewRef.TxtVoiceName1, viewRef.ImgCircle1), (viewRef.BtnVoice2, viewRef.ImgVoice2, viewRef.TxtVoiceName2, viewRef.ImgCircle2),
            (viewRef.BtnVoice3, viewRef.ImgVoice3, viewRef.TxtVoiceName3, viewRef.ImgCircle3),
        ];
        for (int i = 0; i < places.Length; i++)
        {
            var place = places[i];
            // Only one of the two can be set, as the campaign is either Voice or not. A missing
            // list makes the comparison with its Count false, so the place is hidden: with two
            // roles, places 0 and 1 show and place 2 is off.
            var voice = isVoice && i < about.CampaignJson?.VoiceCategories?.Count ? about.CampaignJson.VoiceCategories[i] : null;
            var role = !isVoice && i < about.CampaignJson?.Roles?.Count ? about.CampaignJson.Roles[i] : null;
            place.Button.SceneObject.SetActive(voice != null || role != null);
            place.Name.Text = voice?.VoiceName ?? role?.RoleName ?? "";
            _ = place.Picture.LoadImageFromUrlAsync(voice?.VoiceIcon ?? role?.RoleIcon ?? "", isShowDefaultImage: false);
            if (!string.IsNullOrEmpty(voice?.VoiceContent))
                place.Button.OnClick.Add(() => Play(voice.VoiceContent, place.Ring));
        }
        // Who has read about it needs no hint during the search.
        FloatingDiskCacheHelper.CheckFloatingActivityDesDialogDisplay(campaign);
        FloatingBusinessTrackHelper.ShowFloatingActivityDesDialog(campaign);
    }

    /// <summary>One at a time; a second tap ends it.</summary>
    void Play(string address, SceneObject ring)
    {
        // Read before Stop, which puts the ring out through the sample's end; read after it, a
        // second tap would start the sound again instead of ending it.
        bool wasPlaying = ring.ActiveSelf;
        Stop();
        if (wasPlaying)
            return;
        sample = Life.Part();
        ring.SetActive(true);
        sample.OnEnd(() => ring.Alive()?.SetActive(false));
        sample.After(SampleSeconds, sample.End);
        NativeAudioService.PlayAudio(AudioSession.Floating, new([new() { music_url = address }], true), Layer);
    }

    void Stop()
    {
        sample?.End();
        sample = null;
        NativeAudioService.StopAudio(AudioSession.Floating, Layer);
    }
}

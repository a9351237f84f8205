/*
 * Describes one activity, picked by CampaignId: a script shows up to three lines and a picture,
 * the voice changer up to three samples to play. SetData keeps the parameter and InitUI fills the
 * part that fits. The sample buttons are wired in OnAwake, before there is any data, so they look
 * at Voices only when tapped. _currentPlayingIndex and ringing belong to the sample started last,
 * and StopVoiceAudio resets both before another one begins.
 */
using System.Collections.Generic;
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;
using Extension;

namespace KivoroFramework;

/// <summary>What two in boats can do together tonight: a little play, or other voices, which one can listen to.</summary>
public class FloatingActivityDesDialog : UIPanelViewRef<APP.FloatingActivityDesDialogRef>
{
    public class DialogFloatingActivityParam : ActionParam
    {
        public FloatingActivityDesDialogMsg Msg;
        public string CampaignId;

        /// <summary>It opened over a search, which goes on.</summary>
        public bool ShowTxtClosingPrompt;
    }

    const int Layer = 11, None = -1;
    const float SampleSeconds = 4, Spoken = 1, Silent = 0.6f;

    DialogFloatingActivityParam _param;
    int _currentPlayingIndex = None;
    Lifetime ringing;

    /// <summary>A sample's button with its name, and what shows while it plays.</summary>
    readonly record struct Sample(Button Button, Label Name, SceneObject Ring, SceneObject Sound);

    /// <summary>
    /// Built anew at each read, but over the same controls of the view, so what is set through a
    /// Sample lasts. The order is that of Voices: Samples[0] plays Voices[0].
    /// </summary>
    Sample[] Samples =>
    [
        new(viewRef.BtnVoice1, viewRef.TxtVoiceName1, viewRef.ImgCircle1, viewRef.VfxSound1), new(viewRef.BtnVoice2, viewRef.TxtVoiceName2, viewRef.ImgCircle2, viewRef.VfxSound2),
        new(viewRef.BtnVoice3, viewRef.TxtVoiceName3, viewRef.ImgCircle3, viewRef.VfxSound3),
    ];

    /// <summary>
    /// Empty when any link on the way is null, so a check against Voices.Count is enough before an
    /// index is used.
    /// </summary>
    List<VoiceCategory> Voices => _param?.Msg?.CampaignJson?.VoiceCategories ?? [];

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnSure.OnClick.Add(OnClickSureBtn);
        for (int i = 0; i < Samples.Length; i++)
        {
            // Each handler needs its own copy. The loop has one i for all rounds, and every button
            // would pass 3 after it ended.
            int index = i;
            Samples[i].Button.OnClick.Add(() => OnClickVoiceBtn(index));
        }
        HideRings();
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Without a message nothing is filled in and _param stays null; BtnSure still closes the
        // dialog.
        if (args is not [DialogFloatingActivityParam { Msg: not null } parameter, ..])
            return;
        _param = parameter;
        InitUI();
        // The sound is played by the native service and not by the panel, so it has to be stopped
        // when the panel's life ends.
        Life.OnEnd(() => NativeAudioService.StopAudio(AudioSession.Floating, Layer));
        // Who has read about it needs no hint during the search.
        FloatingDiskCacheHelper.CheckFloatingActivityDesDialogDisplay(_param.CampaignId);
        FloatingBusinessTrackHelper.ShowFloatingActivityDesDialog(_param.CampaignId);
    }

    void InitUI()
    {
        viewRef.TxtTitle.Text = Text(_param.Msg.Title);
        viewRef.TxtTime.Text = Text(_param.Msg.TimeTip);
        viewRef.TxtMsgDes.Text = Text(_param.Msg.Content);
        viewRef.TxtClosingPrompt.SetActive(_param.ShowTxtClosingPrompt);
        bool isScript = _param.CampaignId == FloatingActivityType.Script, isVoice = _param.CampaignId == FloatingActivityType.Voice;
        viewRef.PretendCouple.SetActive(isScript);
        viewRef.VoiceChanger.SetActive(isVoice);
        // Any other activity keeps the template's shading and shows title, time and text only,
        // since both parts above are hidden.
        if (isScript || isVoice)
            viewRef.ImgShading.Sprite = isScript ? viewRef.Shading1 : viewRef.Shading2;
        if (_param.Msg.CampaignJson is { } about)
        {
            if (isScript)
                ShowScript(about);
            else if (isVoice)
                ShowVoices(about);
        }
        Layout.Rebuild(viewRef.ImgBackground);
    }

    void ShowScript(CampaignJson about)
    {
        Label[] lines = [viewRef.TxtScriptDetails1, viewRef.TxtScriptDetails2, viewRef.TxtScriptDetails3];
        // A null ScriptDetails makes the second comparison false, so the loop doesn't run. With
        // two details the third line keeps the template's text.
        for (int i = 0; i < lines.Length && i < about.ScriptDetails?.Count; i++)
            lines[i].Text = Text(about.ScriptDetails[i]);
        viewRef.ImgScriptPicture.SceneObject.SetActive(!string.IsNullOrEmpty(about.ScriptPicture));
        _ = viewRef.ImgScriptPicture.LoadImageFromUrlAsync(about.ScriptPicture, isShowDefaultImage: false);
    }

    void ShowVoices(CampaignJson about)
    {
        viewRef.TxtVoiceDesc.Text = Text(about.VoiceDesc);
        for (int i = 0; i < Samples.Length; i++)
        {
            var sample = Samples[i];
            // The button's whole parent goes when there is no voice for it: with two voices, the
            // one at index 2.
            sample.Button.Transform.Parent.SceneObject.SetActive(i < Voices.Count);
            if (i >= Voices.Count)
                continue;
            sample.Name.Text = Text(Voices[i].VoiceName);
            sample.Name.SetColorAlpha(Silent);
            _ = sample.Button.Get<Image>().LoadImageFromUrlAsync(Voices[i].VoiceIcon, isShowDefaultImage: false);
        }
    }

    void OnClickSureBtn() => Close();

    /// <summary>One at a time; a second tap ends it.</summary>
    void OnClickVoiceBtn(int index)
    {
        // Read before StopVoiceAudio resets the index. If sample 1 is the current one, a tap on it
        // only stops it, while a tap on sample 2 stops it and starts 2.
        bool wasPlaying = _currentPlayingIndex == index;
        StopVoiceAudio();
        if (!wasPlaying && index < Voices.Count && !string.IsNullOrEmpty(Voices[index].VoiceContent))
            PlayVoiceAudio(index);
    }

    void StopVoiceAudio()
    {
        if (_currentPlayingIndex != None)
            Samples[_currentPlayingIndex].Name.SetColorAlpha(Silent);
        _currentPlayingIndex = None;
        // The old timer must not reach the next sample. Started at second 0, it would fire at
        // second 4 and hide the rings of a sample begun at second 3.
        ringing?.End();
        HideRings();
        NativeAudioService.StopAudio(AudioSession.Floating, Layer);
    }

    void PlayVoiceAudio(int index)
    {
        _currentPlayingIndex = index;
        var sample = Samples[index];
        sample.Ring.SetActive(true);
        sample.Sound.SetActive(true);
        sample.Name.SetColorAlpha(Spoken);
        Life.Instead(ref ringing).After(SampleSeconds, HideRings);
        // Session and layer have to be the same as in the StopAudio calls, or those would miss
        // this sound.
        NativeAudioService.PlayAudio(AudioSession.Floating, new([new() { music_url = Voices[index].VoiceContent }], true), Layer);
    }

    void HideRings()
    {
        foreach (var sample in Samples)
        {
            sample.Ring.SetActive(false);
            sample.Sound.SetActive(false);
        }
    }
}

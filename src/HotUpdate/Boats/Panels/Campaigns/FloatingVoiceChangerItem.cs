/*
 * Shows the borrowed voice and applies it: SetData switches it on, and the toggle then changes
 * between it and one's own.
 */
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;
using Extension;

namespace KivoroFramework;

/// <summary>The voice that one has borrowed, and a switch back to one's own.</summary>
public class FloatingVoiceChangerItem : UIItemViewRef<APP.FloatingVoiceChangerItemRef>
{
    const float Off = 0.5f;
    const int Own = 0;

    VoiceCategory _data;

    public override void Awake()
    {
        base.Awake();
        viewRef.ToggleVoice.OnValueChanged.Add(OnToggleVoiceChanged);
    }

    public void SetData(VoiceCategory voice)
    {
        // Set before the toggle's handler runs, which reads the id from it.
        _data = voice;
        var texts = LanguageManager.Instance;
        viewRef.TxtVoiceDes.Text = texts.GetStringForKey("world_floating_matching_activity_voice_lottery_results").Replace("%s", texts.GetStringForKey(voice.VoiceName));
        // Set silently and then applied by hand, so the voice is changed exactly once, even if the
        // toggle was on already.
        viewRef.ToggleVoice.SetWithoutNotice(true);
        OnToggleVoiceChanged(true);
        _ = viewRef.ImgVoice.LoadImageFromUrlAsync(voice.VoiceIcon, isShowDefaultImage: false);
    }

    void OnToggleVoiceChanged(bool isOn)
    {
        viewRef.CanvasGroup.Alpha = isOn ? 1 : Off;
        // On with the id "3" gives 3; off, or with an id that is no number, gives Own.
        FloatingChangeVoiceHelper.ChangeVoice(isOn && int.TryParse(_data?.VoiceId, out int type) ? type : Own);
    }
}

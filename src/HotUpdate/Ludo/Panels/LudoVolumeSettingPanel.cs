/*
 * Shows two volumes as percentages beside sliders that run from 0 to 100. OnAwake connects the
 * sliders and hides their areas and descriptions; SetData brings the areas back through InitUI,
 * which also turns the three toggles on. A moved slider changes only its label here.
 */
using System;

namespace KivoroFramework;

/// <summary>Two volumes and their switches. The game itself opens the phone app's page.</summary>
public class LudoVolumeSettingPanel : UIPanelViewRef<APP.LudoVolumeSettingPanelRef>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.CallVolumeSlider.OnValueChanged.Add(OnCallVolumeSliderChanged);
        viewRef.BGMVolumeSlider.OnValueChanged.Add(OnBGMVolumeSliderChanged);
        foreach (var hidden in new[] { viewRef.TxtCallVolumeDes.SceneObject, viewRef.TxtBGMVolumeDes.SceneObject, viewRef.CallVolumeSliderArea, viewRef.BGMVolumeSliderArea })
            hidden.SetActive(false);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        InitUI();
    }

    void InitUI()
    {
        viewRef.CallVolumeSliderArea.SetActive(true);
        viewRef.BGMVolumeSliderArea.SetActive(true);
        foreach (var toggle in new[] { viewRef.CallVolumeToggle, viewRef.BGMVolumeToggle, viewRef.VibrationToggle })
            toggle.IsOn = true;
        foreach (var slider in new[] { viewRef.CallVolumeSlider, viewRef.BGMVolumeSlider })
            (slider.MinValue, slider.MaxValue) = (0, 100);
        // Written by hand, because setting the range need not change a value, and then no event
        // would fill the label.
        OnCallVolumeSliderChanged(viewRef.CallVolumeSlider.Value);
        OnBGMVolumeSliderChanged(viewRef.BGMVolumeSlider.Value);
    }

    /// <summary>
    /// Rounded to a whole number, with the same format in every culture: 49.6 reads "50%".
    /// </summary>
    void OnCallVolumeSliderChanged(float value) => viewRef.TxtCallVolume.Text = FormattableString.Invariant($"{value:F0}%");

    void OnBGMVolumeSliderChanged(float value) => viewRef.TxtBGMVolume.Text = FormattableString.Invariant($"{value:F0}%");

    public override bool OnEscape()
    {
        Close();
        return true;
    }
}

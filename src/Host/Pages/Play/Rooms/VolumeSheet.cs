/*
 * Shows a sheet with sliders for voices and music and a switch for vibration. Moves and taps are
 * written to the screen's volumes at once, so there is nothing to confirm.
 */
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>How loud it is where people play.</summary>
static class VolumeSheet
{
    /// <param name="hasVoices">Others can be heard there.</param>
    public static void Show(PhoneScreen screen, bool hasVoices = true)
    {
        // Without volumes to set, no sheet opens.
        if (screen.Volumes is not { } volumes) return;
        View[] rows = hasVoices ? [Row(VolumeType.Call, "people", "phone_volume_voices")] : [];
        screen.Show(new Popup(PhoneScreen.Sheet(Say.Of("phone_volume"), [.. rows, Row(VolumeType.Music, "sound", "phone_volume_music"), Shakes()]), true) { Body = { Name = "VolumeSheet" } });

        // The slider runs from 0 to 1 and the volume from 0 to 100: a volume of 70 stands at 0.7,
        // and 0.555 is cut down to 55.
        View Row(VolumeType type, string icon, string name) => new Stack { Sideways = true, Gap = 14, Height = 56 }.Add(
            new Icon(icon, 22, Theme.Ink, 2.2f) { Down = Align.Centre }, new Label(Say.Of(name), Theme.Strong, lines: 1) { Width = 84, Down = Align.Centre },
            new Slider(volumes[type] / 100f, value => volumes[type] = (int)(value * 100)) { Name = "Volume" + type, Grow = 1, Down = Align.Centre });

        View Shakes()
        {
            var state = new Switch { IsOn = volumes.IsOn(VolumeType.Vibration) };
            return new Stack
            {
                Name = "Vibration", Sideways = true, Gap = 14, Height = 56, Tapped = () =>
                {
                    // The switch is set from what the volumes say afterwards, not from the tap, so
                    // it shows the state that was really taken.
                    volumes.Switch(VolumeType.Vibration, !volumes.IsOn(VolumeType.Vibration));
                    state.IsOn = volumes.IsOn(VolumeType.Vibration);
                },
            }.Add(new Icon("sparkle", 22, Theme.Ink, 2.2f) { Down = Align.Centre }, new Label(Say.Of("phone_volume_shakes"), Theme.Strong, lines: 1) { Grow = 1, Down = Align.Centre }, state);
        }
    }
}

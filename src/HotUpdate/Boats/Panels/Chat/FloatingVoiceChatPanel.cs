/*
 * Sets the shared chat panel up for a call, with the voice bar in place of the text bar, both
 * toggles on and no message list. AddMessageHandlers ties the toggles to the room, and the room's
 * volume reports to OnUserVoiceVolume, which lights the own volume mark and both avatars.
 */
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>One hears each other, and sees who speaks.</summary>
public class FloatingVoiceChatPanel : FloatingChatPanel<FloatingVoiceChatRoomSubNode>
{
    const float Heard = 0.2f, FadeSeconds = 0.4f;

    protected override void OnSetData()
    {
        viewRef.TextBar.SetActive(false);
        viewRef.VoiceBar.SetActive(true);
        MessagePanel.SceneObject.SetActive(false);
        viewRef.TogEarpiece.IsOn = true;
        viewRef.TogMic.IsOn = true;
    }

    protected override void AddMessageHandlers()
    {
        Life.Hear(Room.OnUserVoiceVolume, OnUserVoiceVolume);
        viewRef.TogEarpiece.OnValueChanged.Add(Room.OnTogEarpiece);
        viewRef.TogMic.OnValueChanged.Add(OnTogMicrophone);
        base.AddMessageHandlers();
    }

    void OnTogMicrophone(bool isOn)
    {
        ShowMicrophone(isOn);
        // The switch shows at once. If the room calls back, the toggle goes off without notice, or
        // OnTogMicrophone would run again and ask the room once more.
        Room.OnTogMicrophone(isOn, Life.Guard(() =>
        {
            viewRef.TogMic.SetWithoutNotice(false);
            ShowMicrophone(false);
        }));
    }

    void ShowMicrophone(bool isOn)
    {
        viewRef.MicOn.KillTweens();
        viewRef.MicOn.TweenAlpha(isOn ? 1 : 0, FadeSeconds);
        viewRef.ImgVolume.SetActive(false);
    }

    void OnUserVoiceVolume(List<(string Uid, float Volume)> all)
    {
        string me = DataManager.GetMyUid();
        // A report that comes after the microphone went off must not light the mark again.
        bool amHeard = viewRef.TogMic.IsOn && IsHeard(me);
        viewRef.ImgVolume.SetActive(amHeard);
        Ctrls.FloatingAvatarComponentCtrl.SetIsSpeaking(true, amHeard);
        Ctrls.FloatingAvatarComponentCtrl.SetIsSpeaking(false, IsHeard(Meeting.OtherInfo.Uid));

        // Whoever is missing from the list counts as silent; a volume of 0.2 is heard, 0.19 isn't.
        bool IsHeard(string uid) => all.Exists(one => one.Uid == uid && one.Volume >= Heard);
    }
}

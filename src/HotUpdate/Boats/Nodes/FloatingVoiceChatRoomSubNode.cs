/*
 * Runs the voice room: BeginTalk joins the conference and lowers or raises the music to the room's
 * level, and the end of Front stops the conference. The panel's two switches come in through
 * OnTogEarpiece and OnTogMicrophone, which count the tap before acting on it. Volumes are passed
 * straight from the message controller.
 */
using System;
using System.Collections.Generic;
using Boot.Module.Floating.MVC.Model;

/// <summary>Those in the boats speak.</summary>
public class FloatingVoiceChatRoomSubNode : FloatingChatRoomSubNode
{
    const string Page = "PageFloatingMatchRoom";

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.VoiceChatRoomSubNode;

    protected override UIType Panel => UIType.FloatingVoiceChatPanel;

    /// <summary>Who is how loud.</summary>
    public Signal<List<(string Uid, float Volume)>> OnUserVoiceVolume => Ctrls.FloatingMessageCtrl.OnUserVoiceVolume;

    protected override void BeginTalk()
    {
        var chat = Ctrls.FloatingChatCtrl;
        chat.StartConference(CurrentFloatingStateInfo.FloatingRoomInfo.FloatingStreamInfo);
        // Tied to Front, so that the conference stops however the room is left.
        Front.OnEnd(chat.StopConference);
        Front.MusicVolume(FloatingConst.VoiceRoomDefaultMusicVolume);
    }

    public void OnTogEarpiece(bool isEarpiece)
    {
        CountAloud(isEarpiece ? "NHF" : "HF");
        Ctrls.FloatingChatCtrl.SetAudioRoute(isEarpiece);
    }

    /// <param name="isHasVolume">One wants to be heard.</param>
    /// <param name="refused">There is no microphone, or it may not be used.</param>
    public void OnTogMicrophone(bool isHasVolume, Action refused = null) => Front.Play(async () =>
    {
        CountAloud(isHasVolume ? "mic" : "unmic");
        // Kept from before the awaits: the question to the user can outlast this front, and the
        // later checks must ask about the one that was tapped in.
        var front = Front;
        // The user is asked only if permission isn't there already.
        if (!await FloatingAuthorizationHelper.QueryAuthorizationMicrophone() && !await FloatingAuthorizationHelper.RequestAuthorizationMicrophone(Page))
        {
            Refuse();
            return;
        }
        // MuteAudio takes the opposite of the switch, and may return null, in which case there is
        // no failure to wait for.
        if (!front.HasEnded)
            Ctrls.FloatingChatCtrl.MuteAudio(!isHasVolume)?.AddCallback(static _ => { }, _ => Refuse());

        void Refuse()
        {
            // Switching off, or having left, calls for no message.
            if (front.HasEnded || !isHasVolume)
                return;
            refused?.Invoke();
            UIManager.Instance.ShowMessageWithKey("world_floating_matching_no_microphone");
        }
    });

    void CountAloud(string action) =>
        FloatingBusinessTrackHelper.ClickWidgetFloatingRoomWidget(FloatingConst.Voice, action, CurrentFloatingStateInfo.OtherInfo.Uid, CurrentFloatingStateInfo.FloatingId);
}

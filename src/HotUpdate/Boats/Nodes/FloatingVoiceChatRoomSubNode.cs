using Boot.Module.Floating.MVC.Model;

/// <summary>Those in the boats speak.</summary>
public class FloatingVoiceChatRoomSubNode : FloatingChatRoomSubNode
{
    /// <summary>Whether one's own microphone is open.</summary>
    public readonly Signal OnMicrophone = new();

    public bool IsMicrophoneOn { get; private set; }

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.VoiceChatRoomSubNode;

    protected override UIType Panel => UIType.FloatingVoiceChatPanel;

    public override void OnResume()
    {
        var chat = Ctrls.FloatingChatCtrl;
        chat.StartConference(CurrentFloatingStateInfo.FloatingRoomInfo.FloatingStreamInfo);
        base.OnResume();
        Front.MusicVolume(FloatingConst.VoiceRoomDefaultMusicVolume);
        Front.OnEnd(chat.StopConference);
        SwitchMicrophone(true);
    }

    public void OnTogMicrophone()
    {
        Count(IsMicrophoneOn ? "unmic" : "mic");
        SwitchMicrophone(!IsMicrophoneOn);
    }

    void SwitchMicrophone(bool isOn)
    {
        Show(isOn);
        var front = Front;
        Ctrls.FloatingChatCtrl.MuteAudio(!isOn)?.AddCallback(static _ => { }, _ =>
        {
            if (front.HasEnded || !isOn)
                return;
            Show(false);
            UIManager.Instance.ShowMessageWithKey("world_floating_matching_no_microphone");
        });
    }

    void Show(bool isOn)
    {
        IsMicrophoneOn = isOn;
        OnMicrophone.Invoke();
    }
}

/// <summary>Other apps are quieter while an action can be heard.</summary>
public class ChatActionSound
{
    string _audioFocusId;

    public void Request() => _audioFocusId = AudioFocusManager.Instance.RequestAudioFocus(AudioFocusManager.AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK, null);

    public void Abandon()
    {
        if (string.IsNullOrEmpty(_audioFocusId))
            return;
        AudioFocusManager.Instance.AbandonAudioFocus(_audioFocusId);
        _audioFocusId = null;
    }
}

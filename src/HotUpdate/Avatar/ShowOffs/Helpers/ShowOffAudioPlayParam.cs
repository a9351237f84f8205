/// <summary>How a post's voice is played.</summary>
public class ShowOffAudioPlayParam
{
    public string audioUrl;
    public bool isPlayAudio;
    public AudioSession audioSession;
    public float minDb, maxDb;
}

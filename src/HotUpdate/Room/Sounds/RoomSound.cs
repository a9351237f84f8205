/// <summary>What people in a room let hear besides what they say.</summary>
public static class RoomSound
{
    const string Folder = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/",
        SomebodyComes = Folder + "come_in.wav", SomebodySits = Folder + "sit_down.wav", Lifted = Folder + "pick_up.wav", LaidDown = Folder + "put_down.wav";

    public static void ComeIn() => AudioPlay.Instance.PlayByPath(SomebodyComes, false);

    public static void SitDown() => AudioPlay.Instance.PlayByPath(SomebodySits, false);

    /// <summary>A thing follows the finger from here on.</summary>
    public static void PickUp() => AudioPlay.Instance.PlayByPath(Lifted, false);

    public static void PutDown() => AudioPlay.Instance.PlayByPath(LaidDown, false);
}

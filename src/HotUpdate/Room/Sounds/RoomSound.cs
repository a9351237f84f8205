/// <summary>What people in a room let hear besides what they say.</summary>
public static class RoomSound
{
    const string SomebodyComes = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/come_in.wav", SomebodySits = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/sit_down.wav";

    public static void ComeIn() => AudioPlay.Instance.PlayByPath(SomebodyComes, false);

    public static void SitDown() => AudioPlay.Instance.PlayByPath(SomebodySits, false);
}

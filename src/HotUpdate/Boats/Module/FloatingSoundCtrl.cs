/// <summary>The music on the water, and its switch on the boats' pages.</summary>
public class FloatingSoundCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    const string Switch = "IsPlayFloatingMusic", Sounds = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/";

    Lifetime music;

    /// <summary>Only of the boats' own music, and never louder than the user's settings allow.</summary>
    public bool IsPlayMusic
    {
        get => SharePreference.GetInt(Switch, 1) == 1;
        set
        {
            SharePreference.SaveInt(Switch, value ? 1 : 0);
            music?.End();
            music = null;
            if (value)
                (music = Life.Part()).Music("Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_music/boats.wav");
        }
    }

    public void PlayFloatingMatchSuccess() => AudioPlay.Instance.PlayByPath(Sounds + "FloatingMatchSuccess.wav", false);

    public void PlayFloatingMatchCountdown() => AudioPlay.Instance.PlayByPath(Sounds + "FloatingMatchCountdown.wav", false);
}

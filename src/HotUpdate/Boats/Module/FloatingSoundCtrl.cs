/// <summary>The music on the water, and its switch on the boats' pages.</summary>
public class FloatingSoundCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    public const string Switch = "IsPlayFloatingMusic";
    const string Sounds = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/";

    const string NpcFlySoundPath = "Assets/LocalShare/ExportBundle/ab_audio/ab_audio_common/Kiv_floating_seagull_02_fly/seagull_02_fly.MP3";

    Lifetime music, flying;
    AudioSource _npcSfxSource;

    /// <summary>Only of the boats' own music, and never louder than the user's settings allow.</summary>
    public bool IsPlayMusic
    {
        // Counts as on until the user has chosen, since 1 is the default.
        get => SharePreference.GetInt(Switch, 1) == 1;
        set
        {
            SharePreference.SaveInt(Switch, value ? 1 : 0);
            // Ended even when the value is true again, so that the music starts afresh instead of
            // sounding twice.
            music?.End();
            music = null;
            if (value)
                (music = Life.Part()).Music("Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_music/boats.wav");
            // Told on each assignment, also when the value is the same as before.
            Messenger.Broadcast(MsgType.MusicOpenChange, value);
        }
    }

    public void PlayFloatingMatchSuccess() => AudioPlay.Instance.PlayByPath(Sounds + "FloatingMatchSuccess.wav", false);

    public void PlayFloatingMatchCountdown() => AudioPlay.Instance.PlayByPath(Sounds + "FloatingMatchCountdown.wav", false);

    /// <summary>Wings, until they are stopped or the page is covered.</summary>
    public void PlayNpcFlySound()
    {
        var life = Life.Instead(ref flying);
        ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(NpcFlySoundPath).Completed += handle =>
        {
            // Stands before the checks, so the early return leaves the handle to be released too.
            life.OnEnd(handle.Release);
            // Loading takes time: meanwhile the wings may have been stopped or replaced, or the
            // page paused, and then nothing may begin to sound.
            if (life.HasEnded || !Running || handle.GetAssetObject<AudioClip>() is not { IsDestroyed: false } clip)
                return;
            AudioPlay.Instance.PlaySFX(clip, true, 0, AudioFocusManager.AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK, source => _npcSfxSource = source);
            life.OnEnd(() =>
            {
                AudioPlay.Instance.StopSFX(_npcSfxSource);
                _npcSfxSource = null;
            });
        };
    }

    public void SetNpcVolume(float volume)
    {
        // There is no source until the clip has been loaded and started; a volume set earlier has
        // no effect.
        if (_npcSfxSource != null)
            _npcSfxSource.Volume = volume;
    }

    public void StopNpcFlySound() => flying?.End();

    public override void OnPause()
    {
        // The wings stop here, but the music's lifetime isn't ended.
        base.OnPause();
        StopNpcFlySound();
    }
}

/*
 * Plays weather sounds through AudioPlay and remembers the source of the effect, so that it can be
 * muted or stopped later. Stop ends the lifetime: nothing new starts after it, while StopPlaySfx
 * still works for what is playing.
 */
using AudioFocusGainType = AudioFocusManager.AudioFocusGainType;

/// <summary>Plays the weather for as long as the boats' music switch and the user's own allow it. Nobody else's sound is touched.</summary>
public class WeatherSoundAdapter
{
    readonly Lifetime life = new();
    AudioSource m_AudioSource, m_curSFXSource;

    public WeatherSoundAdapter() => life.Hear<bool>(MsgType.MusicOpenChange, OnMusicOpenChange);

    public void PlayMusic(AudioSource source, bool looping)
    {
        m_AudioSource = source;
        if (life.HasEnded || source == null || !SoundPlay.isMusicOpen || source.Clip == null)
            return;
        AudioPlay.Instance.PlayMusic(source.Clip, looping, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK);
        SetMusicMute();
    }

    public void PlaySfx(AudioClip clip, bool looping)
    {
        if (!life.HasEnded)
            AudioPlay.Instance.PlaySFX(clip, looping, 0, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK, source => m_curSFXSource = source);
        SetMusicMute();
    }

    public void StopPlaySfx()
    {
        if (m_curSFXSource != null)
            AudioPlay.Instance.StopSFX(m_curSFXSource);
        // Forgotten, so that SetMusicMute no longer touches a source that was given back.
        m_curSFXSource = null;
    }

    /// <summary>
    /// The value passed isn't used; SetMusicMute reads the switches afresh.
    /// </summary>
    public void OnMusicOpenChange(bool isOpen) => SetMusicMute();

    public void SetMusicMute()
    {
        // Silent if either switch says so; a boat switch that was never stored counts as on.
        if (m_curSFXSource != null)
            m_curSFXSource.Mute = AudioManager.Instance.SfxMute || SharePreference.GetInt(FloatingSoundCtrl.Switch, 1) != 1;
    }

    /// <summary>For good.</summary>
    public void Stop() => life.End();
}

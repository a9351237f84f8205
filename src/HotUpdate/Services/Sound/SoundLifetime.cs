using AudioFocusGainType = AudioFocusManager.AudioFocusGainType;

/// <summary>Sound that belongs to a life: at its end all is as it was.</summary>
public static class SoundLifetime
{
    static readonly Lent<float>
        volume = new(() => AudioManager.Instance.Volume, value => AudioManager.Instance.Volume = value),
        musicVolume = new(() => AudioManager.Instance.MusicVolume, value => AudioManager.Instance.MusicVolume = value);

    static readonly Lent<bool>
        musicMute = new(() => AudioManager.Instance.MusicMute, value => AudioManager.Instance.MusicMute = value),
        effectsMute = new(() => AudioManager.Instance.SfxMute, value => AudioManager.Instance.SfxMute = value);

    extension(Lifetime life)
    {
        /// <summary>The music that plays pauses, and goes on afterwards. Until then <see cref="AudioPlay"/> plays this life's.</summary>
        public void TakeMusic() => AudioManager.Instance.TakeMusic(life);

        /// <summary>Plays this for as long as the life lasts.</summary>
        public void Music(string path)
        {
            life.TakeMusic();
            var playing = life.Part();
            ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path).Completed += handle =>
            {
                playing.OnEnd(handle.Release);
                if (!playing.HasEnded && handle.GetAssetObject<AudioClip>() is { IsDestroyed: false } clip)
                    AudioPlay.Instance.PlayMusic(clip, true, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK_FREE);
            };
        }

        /// <summary>Goes on around everything else for as long as the life lasts, beside any music.</summary>
        public void Surround(string path, float volume = 1)
        {
            ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path).Completed += handle =>
            {
                life.OnEnd(handle.Release);
                if (!life.HasEnded && handle.GetAssetObject<AudioClip>() is { IsDestroyed: false } clip && SoundPlay.PlaySFX(clip, true, 0, volume) is { } source)
                    life.OnEnd(() => SoundPlay.StopSFX(source));
            };
        }

        /// <summary>Of everything that sounds, 0 to 1.</summary>
        public void Volume(float value) => volume.Take(life, value);

        public void MusicVolume(float value) => musicVolume.Take(life, value);

        /// <summary>The user's own switches stay as they are.</summary>
        public void Mute(bool music, bool effects)
        {
            musicMute.Take(life, music || !SoundPlay.isMusicOpen);
            effectsMute.Take(life, effects || !SoundPlay.isSoundOpen);
        }
    }
}

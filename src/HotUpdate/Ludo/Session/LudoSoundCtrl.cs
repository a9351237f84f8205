using System.Collections.Generic;
using Framework;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using AudioFocusGainType = AudioFocusManager.AudioFocusGainType;

namespace KivoroGame;

/// <summary>One piece of music at a time, and effects by their keys. What played before the game goes on after it.</summary>
public class LudoSoundCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const string LudoSoundStateCacheKey = "IsPlayLudoMusic";
    const string LudoBgmTeamWaitingKey = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ludo/sound_flying_bgm1.ogg";
    const string LudoBgmInGameKey = "sound_flying_bgm2", LudoBgmFunnyItemFocusKey = "sound_flying_bgm2_1", LudoBgmTensionDrumbeatKey = "sound_flying_bgm2_2",
        LudoBgmFinaleAccelerateKey = "sound_flying_bgm2_3", LudoBgmArriveDestinationKey = "sound_flying_bgm3", LudoBgmEndSceneKey = "sound_flying_bgm3_1";

    Lifetime playing, switched;
    AudioSource loop;
    bool isLooping;

    /// <summary>As the user has set it, 0 to 1.</summary>
    public float MusicVolume { get; set; } = 1;

    /// <summary>The user's choice for this game; it stays for the next time.</summary>
    public bool IsPlayMusic
    {
        get => SharePreference.GetInt(LudoSoundStateCacheKey, 1) == 1;
        set
        {
            SharePreference.SaveInt(LudoSoundStateCacheKey, value ? 1 : 0);
            bool mute = !value || !SoundPlay.isMusicOpen;
            var part = Life.Instead(ref switched);
            part.Mute(mute, mute);
            bool before = SkillTrackAudio.GlobalMute;
            part.Pair(() => SkillTrackAudio.GlobalMute = mute, () => SkillTrackAudio.GlobalMute = before);
        }
    }

    public override void Init()
    {
        Life.TakeMusic();
        Life.OnEnd(StopLoop);
    }

    /// <summary>Everything is as loud as <see cref="MusicVolume"/> from now on.</summary>
    public void SetVolume() => Life.Volume(MusicVolume);

    public void SetVolumeMusic(float volume) => Life.MusicVolume(volume);

    /// <summary>Effects are as loud as everything.</summary>
    public void SetVolumeSFX(float volume) => Life.Volume(volume);

    public void PlayLudoBgmTeamWaiting() => Play(LudoBgmTeamWaitingKey);
    public void PlayLudoBgmInGame() => Play(PathOf(LudoBgmInGameKey));
    public void PlayLudoBgmFunnyItemFocus() => Play(PathOf(LudoBgmFunnyItemFocusKey));
    public void PlayLudoBgmTensionDrumbeat() => Play(PathOf(LudoBgmTensionDrumbeatKey));
    public void PlayLudoBgmFinaleAccelerate() => Play(PathOf(LudoBgmFinaleAccelerateKey));
    public void PlayLudoBgmArriveDestination() => Play(PathOf(LudoBgmArriveDestinationKey));
    public void PlayLudoBgmEndScene() => Play(PathOf(LudoBgmEndSceneKey));

    void Play(string path)
    {
        if (string.IsNullOrEmpty(path) || Life.HasEnded)
            return;
        var now = Life.Instead(ref playing);
        ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path).Completed += handle =>
        {
            now.OnEnd(handle.Release);
            if (!now.HasEnded && handle.GetAssetObject<AudioClip>() is { IsDestroyed: false } clip)
                AudioPlay.Instance.PlayMusic(clip, true, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK_FREE);
        };
    }

    /// <param name="looping">Until <see cref="StopLoop"/>.</param>
    public void PlayLudoSfxByKey(string key, bool looping = false)
    {
        if (Sounds is { } sounds && !sounds.Exists(s => s.SoundKey == key))
            YLog.Error("Ludo Sound Ctrl Not Found key: " + key);
        isLooping |= looping;
        AudioPlay.Instance.PlayByPath(PathOf(key), looping, looping ? Keep : null);
    }

    void Keep(AudioSource source)
    {
        loop = source;
        // Let go before it was there.
        if (!isLooping)
            StopLoop();
    }

    public void StopLoop()
    {
        isLooping = false;
        if (loop != null)
            AudioPlay.Instance.StopSFX(loop);
        loop = null;
    }

    List<GameSoundInfo> Sounds => LudoMdu.Model.LudoEnvironmentInfo?.GameSoundInfos;

    string PathOf(string key)
    {
        var found = Sounds?.Find(s => s.SoundKey == key);
        return found == null ? "" : found.AssetPath is { Length: > 0 } path ? path : AssetUtility.LoadAssetItemResourcePath(found.AssetId);
    }
}

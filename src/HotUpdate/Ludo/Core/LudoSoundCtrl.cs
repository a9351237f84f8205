/*
 * Plays the game's background music and its effects, finding most of them by key in the
 * environment's sound list. Music goes through Play, where each piece has its own lifetime, so
 * that a clip which loads too late is not started. Effects go straight to AudioPlay; only a
 * looping one is remembered, through Keep, until StopLoop or the end of the given lifetime stops
 * it.
 */
using System;
using AudioFocusGainType = AudioFocusManager.AudioFocusGainType;

namespace KivoroGame;

/// <summary>One piece of music at a time, and effects by their keys. What played before the game goes on after it.</summary>
public class LudoSoundCtrl
{
    /// <summary>
    /// A whole path, not a key, so it needs no entry in the environment's sound list.
    /// </summary>
    public const string LudoBgmTeamWaitingPath = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ludo/sound_flying_bgm1.ogg";
    public const string LudoBgmInGameKey = "sound_flying_bgm2", LudoBgmFunnyItemFocusKey = "sound_flying_bgm2_1", LudoBgmTensionDrumbeatKey = "sound_flying_bgm2_2",
        LudoBgmFinaleAccelerateKey = "sound_flying_bgm2_3", LudoBgmArriveDestinationKey = "sound_flying_bgm3", LudoBgmEndSceneKey = "sound_flying_bgm3_1";

    readonly Lifetime life;
    /// <summary>
    /// Asked at each lookup, so a LudoEnvironmentInfo that is set later is found without a new
    /// controller.
    /// </summary>
    readonly Func<LudoEnvironmentInfo> environment;
    Lifetime playing;
    AudioSource loop;
    bool isLooping;

    public LudoSoundCtrl(Lifetime life, Func<LudoEnvironmentInfo> environment)
    {
        (this.life, this.environment) = (life, environment);
        life.TakeMusic();
        life.OnEnd(StopLoop);
    }

    public void PlayLudoBgmTeamWaiting() => Play(LudoBgmTeamWaitingPath);

    public void PlayLudoBgm(string key) => Play(PathOf(key));

    void Play(string path)
    {
        if (string.IsNullOrEmpty(path) || life.HasEnded)
            return;
        var now = life.Instead(ref playing);
        ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path).Completed += handle =>
        {
            // Comes before the check below, so the handle is tied to this piece's end whether or
            // not the clip is ever played.
            now.OnEnd(handle.Release);
            if (!now.HasEnded && handle.GetAssetObject<AudioClip>() is { IsDestroyed: false } clip)
                AudioPlay.Instance.PlayMusic(clip, true, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK_FREE);
        };
    }

    public void PlayLudoSfxByKey(string key, bool looping)
    {
        // Set before the sound is asked for, because Keep reads it when the source arrives. A
        // single effect leaves a running loop's flag as it is.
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
        // Also reaches a loop whose source is not there yet: Keep finds the flag down and stops it
        // on arrival. A second call finds no source and does nothing.
        isLooping = false;
        if (loop != null)
            AudioPlay.Instance.StopSFX(loop);
        loop = null;
    }

    string PathOf(string key)
    {
        var found = environment()?.GameSoundInfos.Find(s => s.SoundKey == key);
        if (found == null)
            YLog.Warning("Ludo Sound Ctrl Not Found key: " + key);
        return found?.AssetPath;
    }
}

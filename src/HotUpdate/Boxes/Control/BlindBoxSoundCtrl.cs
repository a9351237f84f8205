/*
 * Looks sounds up by key in the config, loads and plays them, and carries the visit's switch for
 * sound and vibration. Both play methods go through WithClip, which finds the path, loads the clip
 * through a handle cached by path, and plays it once loaded. The constructor takes over the music
 * and applies the saved switch; OnDispose releases the handles and puts the three global mutes
 * back.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Framework;
using static AudioFocusManager;

/// <summary>Music and sounds of the boxes. What the music switch mutes here sounds again when the visit is over.</summary>
public class BlindBoxSoundCtrl : BlindBoxBaseCtrl
{
    readonly Dictionary<string, AssetHandleWrapper> _audioHandles = [];
    /// <summary>
    /// Field initialisers run before the constructor's body, so this holds the mutes as they were
    /// before IsPlayMusic changes them.
    /// </summary>
    readonly (bool, bool, bool) _mutedBefore = (AudioManager.Instance.MusicMute, AudioManager.Instance.SfxMute, SkillTrackAudio.GlobalMute);

    public bool IsPlayBGM { get; private set; } = true;
    public bool IsVibrationEnabled { get; private set; } = true;

    public BlindBoxSoundCtrl(BlindBoxMdu mdu) : base(mdu)
    {
        mdu.Life.TakeMusic();
        // The stored value means off, not on, so without one the music is switched on.
        IsPlayMusic = !CacheStorageUtil.Load(MusicKey, false);
    }

    public static string MusicKey => $"bbox{DataManager.GetMyUid()}isMusicOff";

    public bool IsPlayMusic
    {
        get => IsPlayBGM;
        set
        {
            IsVibrationEnabled = IsPlayBGM = value;
            CacheStorageUtil.Save(MusicKey, !value);
            // SoundPlay.isMusicOpen being false mutes as well, but only the switch here is saved
            // and returned by the getter.
            Mute(!value || !SoundPlay.isMusicOpen);
        }
    }

    static void Mute(bool isMuted) => AudioManager.Instance.MusicMute = AudioManager.Instance.SfxMute = SkillTrackAudio.GlobalMute = isMuted;

    public override void Init() { }

    public void PlayBgmByKey(string key) => WithClip(key, clip => AudioPlay.Instance.PlayMusic(clip, true, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK_FREE));

    /// <param name="callback">Gets how many seconds it takes.</param>
    public void PlaySfxByKey(string key, bool looping = false, Action<float> callback = null) => WithClip(key, clip =>
    {
        AudioPlay.Instance.PlaySFX(clip, looping, 0, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK);
        // Runs only if the clip plays; with an unknown key, an empty path or a visit that has
        // ended, the caller hears nothing back.
        callback?.Invoke(clip.Length);
    });

    void WithClip(string key, Action<AudioClip> play)
    {
        if (BlindBoxMdu.Life.HasEnded || BlindBoxMdu.Model.APIGameResourcesConfigData?.GameSoundInfos is not { } sounds)
            return;
        if (sounds.FirstOrDefault(s => s.SoundKey == key) is not { } sound)
        {
            YLog.Error("BlindBox Sound Ctrl Not Found key: " + key);
            return;
        }
        string path = BlindBoxModel.PathOf(sound.AssetPath, sound.AssetId);
        if (string.IsNullOrEmpty(path))
            return;
        if (!_audioHandles.TryGetValue(path, out var handle))
            _audioHandles[path] = handle = ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path);
        handle.Completed += loaded =>
        {
            // The visit may be over by now.
            if (_audioHandles.ContainsKey(path) && loaded.GetAssetObject<AudioClip>() is { IsDestroyed: false } clip)
                play(clip);
        };
    }

    public void RequestVibrate(VibrateNativeService.VibrationLevel level)
    {
        if (IsVibrationEnabled)
            VibrateNativeService.RequestVibrateService(level);
        else
            YLog.Debug("Vibration is disabled!");
    }

    public override void OnDispose()
    {
        // The music has gone with the visit's life, and what played before it goes on.
        SoundPlay.StopSFX();
        foreach (var handle in _audioHandles.Values)
            ResourcesMgr.ReleaseAssetHandle(handle, "");
        // Emptying this also stops late loads: the Completed handler plays nothing once its path
        // is gone.
        _audioHandles.Clear();
        (AudioManager.Instance.MusicMute, AudioManager.Instance.SfxMute, SkillTrackAudio.GlobalMute) = _mutedBefore;
    }
}

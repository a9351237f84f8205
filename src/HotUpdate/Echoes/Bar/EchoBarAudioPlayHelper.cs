/*
 * Plays prop sounds by asset path, loading a clip when it is first needed and taking it from the
 * dictionary afterwards, until ReleaseEchoBarAudio gives up clips and pool together.
 */
using System;
using System.Collections.Generic;

/// <summary>The sounds of props, kept until the bar goes.</summary>
public class EchoBarAudioPlayHelper : Singleton<EchoBarAudioPlayHelper>
{
    public const string EchoBear = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/echoBear.MP3",
        echoCool = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/echoCool.mp3",
        echoSmailCry = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/echoSmailCry.MP3";

    readonly Dictionary<string, AudioClip> _audioClips = [];
    AssetHandleWrapperPool tool = new();

    /// <summary>Of the first three props; others bring their own.</summary>
    public void PlayEchoBarAudio(int echoItemListIndex)
    {
        // The numbers are those of Duck, Cat and Flower in EBtnType; 5 and above play nothing
        // here.
        switch (echoItemListIndex)
        {
            case 2: PlayByPath(EchoBear, false); break;
            case 3: PlayByPath(echoCool, false); break;
            case 4: PlayByPath(echoSmailCry, false); break;
        }
    }

    public void PlayByPath(string audioFilePath, bool looping, Action<AudioSource> onPlay = null)
    {
        if (string.IsNullOrEmpty(audioFilePath))
            return;
        if (_audioClips.TryGetValue(audioFilePath, out var known))
        {
            Play(known);
            return;
        }
        // A second play before the clip arrives loads it again, so the entry is set by index,
        // which accepts a duplicate where Add would throw.
        tool.LoadAssetAsync<AudioClip>(audioFilePath, clip =>
        {
            if (clip != null)
                Play(_audioClips[audioFilePath] = clip);
        });

        void Play(AudioClip clip) => AudioPlay.Instance.PlaySFX(clip, looping, 0, AudioFocusManager.AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK, onPlay);
    }

    public void ReleaseEchoBarAudio()
    {
        // Clips go together with the pool that loaded them. This singleton outlives the bar, so it
        // needs a fresh pool for the next one.
        _audioClips.Clear();
        tool.Destroy();
        tool = new();
    }
}

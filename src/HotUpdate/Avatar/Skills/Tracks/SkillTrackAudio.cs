using System;

namespace Framework;

public enum AudioTimeLinePlayType { Once, FollowTimeline, Many }

[Serializable]
public class AudioData
{
    public AudioClip source;
    public AudioTimeLinePlayType type;
    public float volume = .75f;
    public int maxPlayCount = 2;
}

public class SkillTrackAudio : TimelineTrack
{
    /// <summary>Silences the sounds of all skills.</summary>
    public static bool GlobalMute;

    AudioSource audioSource;
    AudioData audioData;
    Skill skill;

    static SkillTrackAudio() => TestReset.Register(static () => GlobalMute = false);

    public void Init(AudioData _audioData, Skill _skill)
    {
        (audioData, skill) = (_audioData, _skill);
        if (audioData == null)
            return;
        audioSource = SceneObject.GetOrAdd<AudioSource>();
        audioSource.PlayOnAwake = false;
    }

    public void PlayAudio()
    {
        if (audioSource == null)
            return;
        audioSource.Clip = audioData.source;
        audioSource.Volume = audioData.volume;
        SetMute();
        audioSource.Play();
    }

    public void StopAudioSource()
    {
        if (audioSource != null)
            audioSource.Stop();
    }

    void SetMute()
    {
        bool mute = skill == null || skill.isMuted || GlobalMute;
        if (audioSource.Mute != mute)
            audioSource.Mute = mute;
    }

    public override void UpdateTrack(float runningTime, float deltaTime, bool stepUpdate, bool reset)
    {
        base.UpdateTrack(runningTime, deltaTime, stepUpdate, reset);
        if (audioSource != null)
            SetMute();
    }

    public override void Pause()
    {
        if (audioSource != null)
            audioSource.Pause();
    }

    public override void Resume()
    {
        if (audioSource != null)
            audioSource.Resume();
    }

    public override void Stop()
    {
        base.Stop();
        StopAudioSource();
    }
}

public class SkillEventAudio : TimelineEvent
{
    public AudioData audioData;

    SkillTrackAudio _track;

    public override void Initialize()
    {
        _track = TimelineTrack as SkillTrackAudio;
        _track.Alive()?.Init(audioData, Skill);
    }

    public override void Trigger() => _track.Alive()?.PlayAudio();
}

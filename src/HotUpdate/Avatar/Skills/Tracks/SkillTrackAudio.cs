/*
 * Plays one sound on an AudioSource of the track's own object. The event hands its data and the
 * skill to the track in Initialize, which has to come before Trigger, and Trigger then only tells
 * the track to play. Muting is worked out anew at each start and each update, so a change is heard
 * while the sound runs.
 */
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

    /// <summary>Somebody laughs, sighs or the like: all in their own voice.</summary>
    public bool isVoice;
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
        // Without data no source is fetched, and the other methods do nothing as long as there is
        // none.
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
        audioSource.Pitch = audioData.isVoice ? PitchOf((skill.Alive()?.owner as ET_Avatar)?.Person) : 1;
        SetMute();
        audioSource.Play();
    }

    /// <summary>Also those whose ids are neighbours sound apart.</summary>
    public static float PitchOf(string person)
    {
        const float Deepest = .8f, Highest = 1.2f;
        const double Apart = .618034;
        if (string.IsNullOrEmpty(person))
            return 1;
        // Each character shifts the place and only the fraction is kept. For "1", code 49, 49 *
        // 0.618034 leaves about 0.28 and a pitch of 0.91; for "2" it leaves about 0.90 and a pitch
        // of 1.16.
        double place = 0;
        foreach (char sign in person)
            place = (place * 10 + sign * Apart) % 1;
        return float.Lerp(Deepest, Highest, (float)place);
    }

    public void StopAudioSource()
    {
        if (audioSource != null)
            audioSource.Stop();
    }

    void SetMute()
    {
        // A sound whose skill is gone is silent too.
        bool mute = skill == null || skill.isMuted || GlobalMute;
        if (audioSource.Mute != mute)
            audioSource.Mute = mute;
    }

    public override void UpdateTrack(float runningTime, float deltaTime, bool stepUpdate, bool reset)
    {
        // The base comes first, since it may trigger the event that starts the sound.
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

/// <summary>
/// Not a RepeatedEvent: a new cycle does not sound it again, only a Stop of the track makes it
/// ready.
/// </summary>
public class SkillEventAudio : TimelineEvent
{
    public AudioData audioData;

    SkillTrackAudio _track;

    public override void Initialize()
    {
        // Null on a track of another kind; the event then does nothing.
        _track = TimelineTrack as SkillTrackAudio;
        _track.Alive()?.Init(audioData, Skill);
    }

    public override void Trigger() => _track.Alive()?.PlayAudio();
}

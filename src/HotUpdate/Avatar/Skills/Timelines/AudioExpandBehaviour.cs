/*
 * Starts a sound when its clip becomes active, pauses it when the clip is left and resumes it on
 * return. The source is either the track's bound one or one lent by the sound effects, and
 * isBorrowed remembers which, because a lent one has to be given back. Shortly before the clip's
 * end the sound is stopped, which makes a new start possible as far as the type and playCount
 * allow.
 */
using System;
using Framework;

namespace KivoroFramework.Timelines;

/// <summary>A sound of a timeline, through the app's sound effects unless the track is bound to a source.</summary>
[Serializable]
public class AudioExpandBehaviour : TimelineAction
{
    /// <summary>Before the clip's end, so that a looping timeline can start it anew.</summary>
    const double Rest = .04;

    public AudioClip source;
    public AudioTimeLinePlayType type;
    public float volume = .75f;
    public int maxPlayCount = 2;

    AudioSource audioSource;
    bool isBorrowed, isStarted, isMuted;
    int playCount;

    public override void OnCreated(in TimelineMoment moment) => isMuted = moment.Player.Get<AudioMuteComponent>() != null;

    bool MayStart => type switch
    {
        AudioTimeLinePlayType.Once => playCount < 1,
        AudioTimeLinePlayType.Many => playCount < maxPlayCount,
        _ => true,
    };

    public override void OnFrame(in TimelineMoment moment)
    {
        if (isMuted || source == null)
            return;
        // This clears isStarted but not playCount: after a loop, Once stays silent, and Many with
        // a maxPlayCount of 2 sounds one more time.
        if (moment.Clip.End - moment.Time < Rest)
            StopAudioSource();
        else if (isStarted)
            audioSource.Alive()?.Resume();
        else if (MayStart)
            Start(moment.Bound as AudioSource);
    }

    void Start(AudioSource bound)
    {
        if (bound != null)
        {
            (audioSource, isBorrowed) = (bound, false);
            (bound.Clip, bound.Volume) = (source, volume);
            bound.Play();
        }
        else
        {
            SoundPlayDelegate.instance.PlaySFXSound(source, true, 0, volume, lent => (audioSource, isBorrowed) = (lent, lent != null));
        }
        // Without a source the start is not counted, and the next frame tries again.
        isStarted = audioSource != null;
        playCount += isStarted ? 1 : 0;
    }

    public override void OnInactive(in TimelineMoment moment)
    {
        // isStarted stays set, so the next frame resumes the sound instead of counting another
        // start.
        if (audioSource != null)
            audioSource.Pause();
    }

    public void StopAudioSource()
    {
        isStarted = false;
        if (audioSource == null)
            return;
        audioSource.Stop();
        if (isBorrowed)
            SoundPlay.StopSFX(audioSource);
        audioSource = null;
    }

    public override void OnDestroyed() => StopAudioSource();
}

/*
 * Gives an avatar's voice to two sides: ShowOffAudioManager gets the url to sound, and a
 * TalkingMouth on the head gets the clip to move to. PlayVoice keeps the clip, and
 * ProcessVoiceSample keeps its samples and raises the peak that the mouth is measured against.
 * CalAmplitude reads clip and samples until StopMouthAndVoice drops them.
 */
using System;

/// <summary>An avatar's voice: the phone app sounds it, the mouth follows, and others may ask how loud it is.</summary>
public class CM_MouthVoice : CM_Component
{
    const float UnknownLength = 10, Step = 0.2f;

    public float[] samples;

    /// <summary>The loudest moment so far.</summary>
    public float maxAmplitude;

    public AudioSession audioSession;

    AudioClip clip;

    Transform headTM => owner?.GetCom<CM_DressUp>()?.data?.headTM;

    /// <summary>
    /// Adds the mouth to the head when it is first asked for; null as long as there is no head.
    /// </summary>
    TalkingMouth Mouth => headTM is { } head && head != null ? head.SceneObject.GetOrAdd<TalkingMouth>() : null;

    public void FindShapes()
    {
        var mouth = Mouth;
        if (mouth != null)
            mouth.FindShapes();
    }

    public void PlayVoice((AudioClip audioClip, float duration) voice, string url, bool isPlayAudio)
    {
        if (!isPlayAudio)
            return;
        var mouth = Mouth;
        if (mouth == null)
        {
            YLog.Error("Mouth Salsa is null");
            return;
        }
        if (!owner.IsSkinComplete())
            YLog.Error("dress up is not complete in play voice!!!!!");
        clip = voice.audioClip;
        // It was late, or can't be had: whoever fetched it has said why.
        if (clip == null)
            YLog.Warning("audioClip is null in PlayVoice");
        // Has to come before mouth.Play, which takes the maxAmplitude found here. Without a clip
        // the sound is still asked for, and only the mouth stays still.
        ProcessVoiceSample(clip);
        ShowOffAudioManager.Instance.PlayAudio(audioSession, url, owner.data.uid, voice.duration > 0 ? voice.duration : UnknownLength, true);
        if (clip != null)
            mouth.Play(clip, maxAmplitude);
    }

    public void ProcessVoiceSample(AudioClip voice)
    {
        if (voice == null)
            return;
        samples = voice.Samples;
        // Looks at one sample for each 0.2 seconds, spread evenly: 2.5 seconds give 13. The
        // product below is a long because index times sample count can outgrow an int.
        int count = (int)MathF.Ceiling(voice.Length / Step);
        for (int i = 0; i < count; i++)
            maxAmplitude = MathF.Max(maxAmplitude, MathF.Abs(samples[(int)((long)i * samples.Length / count)]));
    }

    /// <summary>The sample at that second.</summary>
    public float CalAmplitude(float time)
    {
        if (clip == null || samples == null)
            return 0;
        // At the clip's very end the index would equal samples.Length, so it is clamped to the
        // last sample. The value keeps its sign.
        if (clip.Length > 0 && samples.Length > 0)
            return samples[Math.Clamp((int)(MathF.Min(time, clip.Length) / clip.Length * samples.Length), 0, samples.Length - 1)];
        YLog.Error("audioLength is <=0 in CalAmplitude");
        return 0;
    }

    /// <summary>
    /// Ends the sound only; the mouth and CalAmplitude keep their clip.
    /// </summary>
    public void StopVoice() => ShowOffAudioManager.Instance.StopAudio(audioSession, owner.data.uid, true);

    public void StopMouthAndVoice()
    {
        samples = null;
        clip = null;
        // Uses Get, not the Mouth property, so that stopping doesn't add a mouth to a head that
        // has none.
        if (headTM is { } head && head != null && head.Get<TalkingMouth>() is var mouth && mouth != null)
            mouth.Stop();
        StopVoice();
    }
}

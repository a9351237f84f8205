/*
 * Plays a voice twice over: through ShowOffAudioManager for the ear and, muted, on the AudioSource
 * of the head, whose LipSync reads the clip at the playing position. PlayVoice starts both,
 * StopMouthAndVoice ends both. The head can change, so MouthSalsa compares its LipSync with the
 * present one at each use. CalAmplitude needs the samples that ProcessVoiceSample stored.
 */
using System;

/// <summary>Speaks a recording: the phone app lets it be heard, and the same sound, muted here, moves the mouth.</summary>
public class CM_MouthVoice : CM_Component
{
    const float LengthWhenUnknown = 10, WindowSeconds = .2f;

    LipSync _mouthSalsa;

    public float[] samples { get; private set; }
    public float maxAmplitude { get; private set; }
    public AudioSession audioSession { get; set; }

    Transform headTM => owner?.GetCom<CM_DressUp>()?.data.headTM;

    /// <summary>On the avatar's present head; null while it has none.</summary>
    public LipSync MouthSalsa
    {
        get
        {
            var head = headTM;
            if (head == null)
                return null;
            if (_mouthSalsa == null || _mouthSalsa.Transform != head)
                _mouthSalsa = head.SceneObject.GetOrAdd<LipSync>();
            return _mouthSalsa;
        }
    }

    public AudioSource MouthAudioSource => MouthSalsa is { } mouth ? mouth.Get<AudioSource>() : null;

    public void PlayVoice((AudioClip audioClip, float duration) voice, string url, bool isPlayAudio)
    {
        if (!isPlayAudio)
            return;
        // Without a head nothing is heard either, as the app's sound starts further down.
        if (MouthAudioSource is not { } source)
        {
            YLog.Error("Mouth Salsa is null");
            return;
        }
        if (!owner.IsSkinComplete())
            YLog.Error("dress up is not complete in play voice!!!!!");
        if (voice.audioClip == null)
            YLog.Error("audioClip is null in PlayVoice");
        ProcessVoiceSample(voice.audioClip);
        // Starts even without a clip, since the app is given the url; only the part for the mouth
        // needs the clip.
        ShowOffAudioManager.Instance.PlayAudio(audioSession, url, owner.data.uid, voice.duration <= 0 ? LengthWhenUnknown : voice.duration, true);
        if (voice.audioClip == null)
            return;
        source.Clip = voice.audioClip;
        source.Loop = false;
        source.Mute = true;
        source.Play();
    }

    public void ProcessVoiceSample(AudioClip clip)
    {
        if (clip == null)
            return;
        samples = clip.Samples;
        // One sample stands for each window of 0.2 seconds: 0.7 seconds give 4 windows, so 5600
        // samples are looked at in places 0, 1400, 2800 and 4200.
        int windows = (int)MathF.Ceiling(clip.Length / WindowSeconds);
        for (int i = 0; i < windows; i++)
            maxAmplitude = MathF.Max(maxAmplitude, MathF.Abs(samples[(int)((float)i / windows * samples.Length)]));
    }

    /// <summary>The sample at a time of the recording.</summary>
    public float CalAmplitude(float time)
    {
        if (samples == null || MouthAudioSource is not { } source)
            return 0;
        float length = source.Clip == null ? 0 : source.Clip.Length;
        if (length <= 0 || samples.Length == 0)
        {
            YLog.Error("audioLength is <=0 in CalAmplitude");
            return 0;
        }
        // Half a second into a clip of 2 seconds with 16000 samples gives place 4000; the very end
        // would give 16000 and is held at 15999.
        return samples[Math.Clamp((int)(time / length * samples.Length), 0, samples.Length - 1)];
    }

    public void StopVoice() => ShowOffAudioManager.Instance.StopAudio(audioSession, owner.data.uid, true);

    public void StopMouthAndVoice()
    {
        samples = null;
        MouthAudioSource?.Stop();
        StopVoice();
    }

    public override void DoRelease()
    {
        // The field is used, not the property, which could add a LipSync to the head during
        // release.
        if (_mouthSalsa != null)
            _mouthSalsa.Get<AudioSource>().Stop();
    }
}

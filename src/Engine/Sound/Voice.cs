using System;

namespace Engine;

/// <summary>One sounding of a clip. Main thread and sound thread share it under the mixer's lock.</summary>
sealed class Voice(AudioClip clip)
{
    public readonly AudioClip Clip = clip;
    public float Volume = 1, Pitch = 1, Pan;
    public bool Loop, IsPaused, IsMuted, IsOver;
    public SoundGroup Group;

    /// <summary>It has been stopped and dies away.</summary>
    public bool IsLeaving;

    /// <summary>In how many seconds it comes and goes when it is stopped, paused or muted.</summary>
    public float Fade = 0.01f;

    /// <summary>Seconds until it begins.</summary>
    public double Delay;

    /// <summary>In moments of the clip.</summary>
    public double Position;

    float left, right, presence = 1;
    bool begun;

    // What of the clip is at hand.
    float[] samples;
    int start, end;

    public bool IsSounding => !IsOver && !IsPaused && !IsMuted && !IsLeaving && Volume > 0;

    public bool IsHeard => begun && !IsOver && (left > 0 || right > 0);

    /// <summary>Adds its sound to interleaved stereo, and moves on. Without a buffer it only moves on.</summary>
    public void Mix(Span<float> stereo, int frames, int rate, float master)
    {
        if (IsOver || IsPaused && (stereo.IsEmpty || !IsHeard))
            return;
        int first = 0;
        if (Delay > 0)
        {
            first = (int)Math.Min(Delay * rate, frames);
            Delay -= frames / (double)rate;
            if (first == frames)
                return;
        }
        double step = Clip.SampleRate / (double)rate * Pitch;
        if (stereo.IsEmpty)
        {
            Position += step * (frames - first);
            Wrap();
            return;
        }
        bool isSilent = IsMuted || IsPaused || IsLeaving;
        presence = begun ? Math.Clamp(presence + (isSilent ? -1 : 1) * (frames - first) / (rate * Fade), 0, 1) : isSilent ? 0 : 1;
        float gain = Volume * master * presence;
        float toLeft = gain * Math.Min(1 - Pan, 1), toRight = gain * Math.Min(1 + Pan, 1);
        if (!begun)
            (left, right, begun) = (toLeft, toRight, true);
        // Changes of volume glide, or they would click.
        float leftStep = (toLeft - left) / (frames - first), rightStep = (toRight - right) / (frames - first);
        int channels = Clip.Channels, count = Clip.FrameCount;
        for (int i = first; i < frames && !IsOver; i++)
        {
            int moment = (int)Position;
            if (moment < start || moment >= end)
                (samples, start, end) = Clip.Around(moment, samples);
            int at = moment - start, next = moment + 1 < end ? at + 1 : Loop && end - start == count ? 0 : at;
            float part = (float)(Position - moment);
            float a = samples[at * channels], b = samples[next * channels];
            float l = a + (b - a) * part, r = l;
            if (channels == 2)
            {
                a = samples[at * 2 + 1];
                b = samples[next * 2 + 1];
                r = a + (b - a) * part;
            }
            stereo[i * 2] += l * (left += leftStep);
            stereo[i * 2 + 1] += r * (right += rightStep);
            Position += step;
            Wrap();
        }
        IsOver |= IsLeaving && presence == 0;
    }

    void Wrap()
    {
        int count = Clip.FrameCount;
        if (Position < count)
            return;
        if (Loop && count > 0)
            Position %= count;
        else
            IsOver = true;
    }
}

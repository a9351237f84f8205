using System;

namespace Engine;

/// <summary>One sounding of a clip. Main thread and sound thread share it under the mixer's lock.</summary>
sealed class Voice(AudioClip clip)
{
    public readonly AudioClip Clip = clip;
    public float Volume = 1, Pitch = 1, Pan;
    public bool Loop, IsPaused, IsMuted, IsOver;
    public SoundGroup Group;

    /// <summary>It has been stopped and dies away, for a moment.</summary>
    public bool IsLeaving;

    /// <summary>Seconds until it begins.</summary>
    public double Delay;

    /// <summary>In moments of the clip.</summary>
    public double Position;

    float left, right;
    bool begun;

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
        float gain = IsMuted || IsPaused || IsLeaving ? 0 : Volume * master;
        float toLeft = gain * Math.Min(1 - Pan, 1), toRight = gain * Math.Min(1 + Pan, 1);
        if (!begun)
            (left, right, begun) = (toLeft, toRight, true);
        // Changes of volume glide, or they would click.
        float leftStep = (toLeft - left) / (frames - first), rightStep = (toRight - right) / (frames - first);
        float[] samples = Clip.Samples;
        int channels = Clip.Channels, count = Clip.FrameCount;
        for (int i = first; i < frames && !IsOver; i++)
        {
            int at = (int)Position, next = at + 1 < count ? at + 1 : Loop ? 0 : at;
            float part = (float)(Position - at);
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
        IsOver |= IsLeaving;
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

using System;

namespace Engine;

/// <summary>A sound in memory: one or two channels of numbers from -1 to 1, interleaved.</summary>
public sealed class AudioClip : EngineObject
{
    public AudioClip(float[] samples, int channels, int sampleRate)
    {
        if (channels is < 1 or > 2)
            throw new ArgumentOutOfRangeException(nameof(channels), "one or two channels");
        Samples = samples;
        Channels = channels;
        SampleRate = sampleRate;
    }

    public float[] Samples { get; }
    public int Channels { get; }
    public int SampleRate { get; }

    /// <summary>Moments, whatever the number of channels.</summary>
    public int FrameCount => Samples.Length / Channels;

    /// <summary>In seconds.</summary>
    public float Length => FrameCount / (float)SampleRate;

    internal sealed class Loader : AssetLoader
    {
        public override object Prepare(string path, byte[] bytes) => SoundFile.Read(bytes);

        public override EngineObject Create(AssetSource source, object prepared)
        {
            var (samples, channels, rate) = ((float[], int, int))prepared;
            return new AudioClip(samples, channels, rate);
        }
    }
}

using System;
using System.IO;

namespace Engine;

/// <summary>A sound in memory: one or two channels of numbers from -1 to 1, interleaved, or music that stays packed.</summary>
public sealed class AudioClip : EngineObject
{
    readonly PackedSound packed;

    public AudioClip(float[] samples, int channels, int sampleRate)
    {
        if (channels is < 1 or > 2)
            throw new ArgumentOutOfRangeException(nameof(channels), "one or two channels");
        Samples = samples;
        Channels = channels;
        SampleRate = sampleRate;
    }

    public AudioClip(PackedSound packed)
    {
        this.packed = packed;
        (Channels, SampleRate) = (packed.Channels, packed.SampleRate);
    }

    /// <summary>Null for packed music.</summary>
    public float[] Samples { get; }
    public int Channels { get; }
    public int SampleRate { get; }

    /// <summary>Moments, whatever the number of channels.</summary>
    public int FrameCount => packed?.FrameCount ?? Samples.Length / Channels;

    /// <summary>In seconds.</summary>
    public float Length => FrameCount / (float)SampleRate;

    /// <summary>Samples around a moment, and which moments they are. What was at hand before may be used again.</summary>
    internal (float[] Samples, int From, int To) Around(int moment, float[] before)
    {
        if (packed == null)
            return (Samples, 0, FrameCount);
        before ??= new float[PackedSound.Block * Channels];
        int block = moment / PackedSound.Block, from = block * PackedSound.Block;
        packed.Unpack(block, before);
        return (before, from, Math.Min(from + PackedSound.Block, FrameCount));
    }

    internal sealed class Loader : AssetLoader
    {
        public override object Prepare(string path, Stream file) => SoundFile.Open(ReadAll(file));

        public override EngineObject Create(AssetSource source, object prepared) => ((Func<AudioClip>)prepared)();
    }
}

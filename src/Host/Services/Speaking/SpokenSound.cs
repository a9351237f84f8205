using System;
using Host.Bridge;

namespace Host.Services.Speaking;

/// <summary>A sound that is played to whoever listens, each time from its beginning, and silence after it.</summary>
public sealed class SpokenSound(float[] samples, TimeProvider clock) : IMicrophone
{
    long began;
    int heard;

    public bool Open()
    {
        (began, heard) = (clock.GetTimestamp(), 0);
        return true;
    }

    public float[] Read()
    {
        var from = heard;
        heard = (int)Math.Min(int.MaxValue, clock.GetElapsedTime(began).TotalSeconds * IMicrophone.Rate);
        var part = new float[heard - from];
        if (from < samples.Length) samples.AsSpan(from, Math.Min(part.Length, samples.Length - from)).CopyTo(part);
        return part;
    }

    public void Close() { }
}

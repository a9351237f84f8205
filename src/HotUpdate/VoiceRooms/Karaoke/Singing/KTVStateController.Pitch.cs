using System;
using System.Collections.Generic;
using System.Linq;

namespace VoiceRooms;

// From which note on somebody sings high, and filters for unsteady voices.
public partial class KTVStateController
{
    const float Concert = 440, ConcertNote = 69, HighestNote = 127, LowestLine = 440, HighestLine = 698, Below = 0.9f;

    public float peakThreshold = 2, peakGain = 0.6f, dropRelativeThreshold = 0.4f, dropHoldSeconds = 0.45f, minAcceptLowSeconds = 0.2f, energyThreshold = 0.01f;
    public bool useEnergyCheck;

    float kalmanX, kalmanP = 1, lastGoodPitch, dropTimer, lowTimer;
    bool kalmanInit;
    float[] processedSpectrum;

    /// <summary>The line below which most of this song lies.</summary>
    public void CalculatePitchThreshold()
    {
        var notes = core.DataMgr.CurrentKivkaraPitchData?.PitchDatas?.FindAll(static n => n.Duration > 0 && n.Pitch > 0) ?? [];
        if (notes.Count == 0)
        {
            // Said once for each song, not for each note.
            if (lastWithout != curSingTime)
                YLog.Warning("没有有效的 pitch 数据");
            lastWithout = curSingTime;
            return;
        }
        bool isHertz = notes.Count(static n => n.Pitch > HighestNote) > notes.Count / 2f;
        float note = WeightedPercentile([.. notes.Select(n => (isHertz ? HzToMidi(n.Pitch) : n.Pitch, n.Duration))], Below);
        BodyAnimatorContral.highLine = Math.Clamp(MidiToHz(note), LowestLine, HighestLine);
        isInitPitchThreshold = true;
    }

    double lastWithout = -1;

    public static float HzToMidi(float hz) => hz <= 0 ? -999 : (float)(12 * Math.Log2(hz / (double)Concert) + ConcertNote);

    public static float MidiToHz(float midi) => Concert * MathF.Pow(2, (midi - ConcertNote) / 12);

    public static float WeightedPercentile(List<(float Value, float Weight)> items, float q)
    {
        if (items is not { Count: > 0 })
            return 0;
        var sorted = items.OrderBy(static i => i.Value).ToList();
        float total = sorted.Sum(static i => i.Weight);
        if (total <= 0)
            return sorted[^1].Value;
        double target = q * (double)total, sum = 0;
        float previous = sorted[0].Value;
        foreach (var (value, weight) in sorted)
        {
            double next = sum + weight;
            if (next >= target)
                return next - sum <= 0 ? value : (float)(previous + (target - sum) / (next - sum) * (value - previous));
            (previous, sum) = (value, next);
        }
        return sorted[^1].Value;
    }

    /// <summary>Smooth, but quick to follow a rise.</summary>
    public float KalmanPeakSensitiveUpdate(float measurement)
    {
        if (Begin(measurement))
            return measurement;
        Follow(measurement);
        return kalmanX;
    }

    /// <summary>Holds a note through short drops.</summary>
    public float KalmanPeakSensitiveWithDropHold(float measurement, float deltaTime, float? energy = null)
    {
        if (Begin(measurement))
            return measurement;
        Follow(measurement);
        if (HasDropped(measurement, energy))
        {
            (lowTimer, dropTimer) = (0, dropTimer + deltaTime);
            if (dropTimer < dropHoldSeconds)
                return lastGoodPitch;
            dropTimer = 0;
            return lastGoodPitch = kalmanX;
        }
        dropTimer = 0;
        if (lastGoodPitch > 1e-6f && kalmanX < lastGoodPitch * (1 - dropRelativeThreshold) && (lowTimer += deltaTime) < minAcceptLowSeconds)
            return kalmanX;
        lowTimer = 0;
        return lastGoodPitch = kalmanX;
    }

    /// <summary>Lets a note sink slowly through drops.</summary>
    public float KalmanPeakSensitiveMixed(float measurement, float deltaTime, float? energy = null)
    {
        const float sinking = 0.8f;
        if (Begin(measurement))
            return measurement;
        Follow(measurement);
        if (!HasDropped(measurement, energy))
        {
            dropTimer = 0;
            return lastGoodPitch = kalmanX;
        }
        kalmanX = MathF.Max(lastGoodPitch * (1 - sinking * deltaTime), kalmanX);
        dropTimer += deltaTime;
        if (dropTimer >= minAcceptLowSeconds)
            (lastGoodPitch, dropTimer) = (kalmanX, 0);
        return kalmanX;
    }

    bool Begin(float measurement)
    {
        if (kalmanInit)
            return false;
        (kalmanInit, kalmanX, lastGoodPitch, dropTimer, lowTimer) = (true, measurement, measurement, 0, 0);
        return true;
    }

    void Follow(float measurement)
    {
        const float q = 0.01f, r = 0.5f;
        float spread = kalmanP + q, gain = spread / (spread + r), x = kalmanX + gain * (measurement - kalmanX);
        kalmanP = spread * (1 - gain);
        kalmanX = measurement - x > peakThreshold ? x + (measurement - x) * peakGain : x;
    }

    bool HasDropped(float measurement, float? energy) =>
        lastGoodPitch > 1e-6f && (lastGoodPitch - measurement) / lastGoodPitch >= dropRelativeThreshold || useEnergyCheck && energy < energyThreshold;

    /// <summary>The level of the highest tone that sounds at all.</summary>
    public float NormalizeSpectrumData(float[] spectrum)
    {
        const float silence = -300;
        if (spectrum is not { Length: > 0 })
            return 0;
        if (processedSpectrum?.Length != spectrum.Length)
            processedSpectrum = new float[spectrum.Length];
        float last = 0;
        for (int i = 0; i < spectrum.Length; i++)
        {
            bool isSilent = MathF.Abs(spectrum[i] - silence) <= 1e-6f * MathF.Max(MathF.Abs(spectrum[i]), -silence);
            processedSpectrum[i] = isSilent ? 0 : Math.Clamp((spectrum[i] - silence) / -silence, 0, 1);
            if (!isSilent)
                last = processedSpectrum[i];
        }
        return last;
    }
}

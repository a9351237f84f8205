/*
 * SetSoundWaveData sets a target for each band, its mean loudness relative to a slowly forgotten
 * peak, and Update eases the visible bands towards these targets and hands them to the material.
 */
using System;
using System.Numerics;

namespace VoiceRooms;

/// <summary>Turns what one hears of the music into four bands, from bass to treble, that the waves around the stage follow.</summary>
public class SetSoundWave : Behaviour
{
    const int barCount = 4;
    const float Quietest = -80, Forgetting = 0.98f, Sinking = 0.96f;

    static readonly float[] riseSpeeds = [15, 8, 5, 5], fallSpeeds = [5, 3, 2, 2];

    readonly float[] bandMax = new float[barCount], bandSmooth = new float[barCount], targetValue = new float[barCount];
    Material soundWaveMaterial;

    public ReadOnlySpan<float> Bands => bandSmooth;

    void Start() => soundWaveMaterial = Get<Renderer>() is { } renderer && renderer != null ? renderer.Material : null;

    /// <summary>
    /// 0 dB gives 1, -20 gives 0.1, and anything from -80 down gives 0.0001.
    /// </summary>
    public static float ConvertDbToLinear(float db) => MathF.Pow(10, Math.Clamp(db, Quietest, 0) / 20);

    /// <param name="spectrumData">Loudness, evenly from 0 to half the sample rate.</param>
    public void SetSoundWaveData(ReadOnlySpan<float> spectrumData, float sampleRate, float minFreq, float maxFreq)
    {
        // Both frequencies must be above 0 for the logarithm.
        float logMin = MathF.Log10(minFreq), logMax = MathF.Log10(maxFreq), nyquist = sampleRate * 0.5f;
        int count = spectrumData.Length;
        for (int i = 0; i < barCount; i++)
        {
            // Rounding outwards gives even a narrow bass band a bin. With 128 bins, 48000 Hz and
            // 20 to 20000 Hz, the bands read bins 0, 0 to 3, 3 to 18 and 18 to 105.
            int start = Math.Clamp((int)MathF.Floor(Place(i)), 0, Math.Max(count - 1, 0)), end = Math.Clamp((int)MathF.Ceiling(Place(i + 1)), 0, count);
            float sum = 0;
            for (int k = start; k < end; k++)
                sum += spectrumData[k];
            float mean = end > start ? sum / (end - start) : 0;
            // The peak loses 2 % per call, so steady quiet music at half the old peak fills the
            // range again after about 35 calls.
            bandMax[i] = mean > bandMax[i] ? mean : bandMax[i] * Forgetting;
            targetValue[i] = bandMax[i] > 1e-6f ? mean / bandMax[i] : 0;
        }

        float Place(int band) => MathF.Pow(10, logMin + (logMax - logMin) * Math.Clamp(band / (float)barCount, 0, 1)) / nyquist * (count - 1);
    }

    void Update()
    {
        for (int i = 0; i < barCount; i++)
        {
            float speed = targetValue[i] > bandSmooth[i] ? riseSpeeds[i] : fallSpeeds[i];
            // The clamp keeps a long frame from overshooting: speed 15 over 0.1 seconds would be
            // 1.5, and lands on the target instead.
            bandSmooth[i] += (targetValue[i] - bandSmooth[i]) * Math.Clamp(speed * Time.Delta, 0, 1);
            targetValue[i] *= Sinking;
        }
        if (soundWaveMaterial != null)
            soundWaveMaterial.SetVector("_AudioBands", new Vector4(bandSmooth));
    }
}

using System;
using System.Collections.Generic;

/// <summary>
/// Moves the mouth of the head that it is on: to the sound of the source beside it, heard or muted, or as loudly as somebody says.
/// While it speaks, the mouth is its own; before and after, the animation's.
/// </summary>
[Requires(typeof(AudioSource))]
[UpdateOrder(50)]
public class LipSync : Behaviour
{
    /// <summary>From dark to bright sounds.</summary>
    static readonly string[] shapes = ["o", "a", "e", "s"];

    /// <summary>How bright each of them sounds: the step from one sample to the next, over the samples.</summary>
    static readonly float[] brightness = [.16f, .42f, .75f, 1.15f];

    /// <summary>From this loudness on each of them begins to show.</summary>
    static readonly float[] thresholds = [.15f, .21f, .08f, .02f];

    /// <summary>Samples a second that are looked at, and how many at a time.</summary>
    const int Rate = 8000, Window = 400;

    const float Opening = .04f, Closing = .09f;

    readonly List<(SkinnedRenderer Renderer, int Shape, int Index)> places = [];
    readonly float[] wanted = new float[4], weights = new float[4];
    AudioSource source;
    float? loudness;

    bool IsSpeaking => loudness != null || source != null && source.IsPlaying;

    void Awake() => source = Get<AudioSource>();

    /// <summary>Speaks without a sound, until <see cref="Close"/>.</summary>
    public void Speak(float loudness) => this.loudness = loudness;

    public void Close() => loudness = null;

    /// <summary>How far a mouth shape opens at a loudness, from 0 to 1.</summary>
    public static float Opened(string shape, float loudness)
    {
        float threshold = thresholds[Array.IndexOf(shapes, shape)];
        return Math.Clamp(loudness - threshold, 0, 1) / (1 - threshold);
    }

    void LateUpdate()
    {
        bool isOpen = weights[0] + weights[1] + weights[2] + weights[3] > 0;
        if (!IsSpeaking && !isOpen)
            return;
        Array.Clear(wanted);
        if (loudness is { } level)
            for (int i = 0; i < shapes.Length; i++)
                wanted[i] = Opened(shapes[i], level);
        else if (source.IsPlaying)
            Listen(source.Clip, source.Time);
        for (int i = 0; i < weights.Length; i++)
        {
            float pace = wanted[i] > weights[i] ? Opening : Closing;
            weights[i] += (wanted[i] - weights[i]) * (1 - MathF.Exp(-Time.Delta / pace));
            if (weights[i] < .002f)
                weights[i] = 0;
        }
        if (!isOpen)
            Collect();
        foreach (var (renderer, shape, index) in places)
            if (renderer != null)
                renderer.SetShapeWeight(index, weights[shape] * 100);
    }

    /// <summary>Loud sounds open the mouth, and their brightness says into which shape.</summary>
    void Listen(AudioClip clip, float time)
    {
        int stride = Math.Max(clip.SampleRate / Rate, 1) * clip.Channels;
        int from = Math.Clamp((int)(time * clip.SampleRate) * clip.Channels - Window / 2 * stride, 0, clip.Samples.Length);
        float before = 0, sum = 0, steps = 0;
        int count = 0;
        for (int i = from; i < clip.Samples.Length && count < Window; i += stride, count++)
        {
            float sample = clip.Samples[i];
            sum += MathF.Abs(sample);
            steps += MathF.Abs(sample - before);
            before = sample;
        }
        if (count == 0 || sum / count < .006f)
            return;
        float open = MathF.Min(MathF.Sqrt(sum / count * 4), 1), bright = steps / sum;
        int next = 0;
        while (next < brightness.Length && brightness[next] < bright)
            next++;
        if (next is 0 or 4)
        {
            wanted[next == 0 ? 0 : 3] = open;
            return;
        }
        float part = (bright - brightness[next - 1]) / (brightness[next] - brightness[next - 1]);
        wanted[next - 1] = open * (1 - part);
        wanted[next] = open * part;
    }

    void Collect()
    {
        places.Clear();
        foreach (var renderer in GetAllInChildren<SkinnedRenderer>(true))
            for (int shape = 0; renderer.Mesh != null && shape < shapes.Length; shape++)
                for (int level = 0; level < 3; level++)
                    if (renderer.Mesh.ShapeIndex(NameOf(shapes[shape], level)) is >= 0 and var index)
                        places.Add((renderer, shape, index));
    }

    static string NameOf(string shape, int level) => level == 0 ? "QV_mod_BS.QV_mod_" + shape : $"QV_mod_LOD{level}_BS.QV_mod_LOD{level}_{shape}";
}

using System;
using System.Collections.Generic;

/// <summary>
/// Moves an avatar's mouth to a voice, or as loudly as somebody says. Whoever is heard, the mouth only needs the samples.
/// While it talks, the mouth is its own; before and after, the animation's.
/// </summary>
[UpdateOrder(50)]
public class TalkingMouth : Behaviour
{
    /// <summary>From dark to bright sounds.</summary>
    static readonly string[] shapes = ["o", "a", "e", "s"];

    /// <summary>How bright each of them sounds: the steps from one sample to the next, over the samples.</summary>
    static readonly float[] brightness = [.16f, .42f, .75f, 1.15f];

    /// <summary>From this loudness on each of them shows.</summary>
    static readonly float[] thresholds = [.15f, .21f, .08f, .02f];

    /// <summary>Samples a second that are looked at, and how many at a time.</summary>
    const int Rate = 8000, Window = 400;

    const float Quiet = .015f, Opening = .04f, Closing = .09f;

    readonly List<(SkinnedRenderer Mesh, int Shape, int Index)> places = [];
    readonly float[] wanted = new float[4], weights = new float[4];
    AudioClip clip;
    float time, peak;
    float? loudness;

    /// <summary>For a singer: what <see cref="Speak"/> is told is a note then.</summary>
    [Runtime] public MouthLadder Ladder;

    public bool IsTalking => clip != null || loudness != null;

    /// <param name="peak">The loudest sample that opens the mouth wide.</param>
    public void Play(AudioClip voice, float peak) => (clip, time, this.peak, loudness) = (voice, 0, peak, null);

    /// <summary>At a loudness from 0 to 1, until the next one or <see cref="Stop"/>.</summary>
    public void Speak(float loudness) => (clip, this.loudness) = (null, loudness);

    public void Stop() => (clip, loudness) = (null, null);

    void LateUpdate()
    {
        bool isShut = weights[0] + weights[1] + weights[2] + weights[3] == 0;
        if (isShut && !IsTalking)
            return;
        if (isShut)
            FindShapes();
        Array.Clear(wanted);
        if (loudness is { } note && Ladder != null)
            Ladder.Find(note, wanted);
        else if (loudness is { } level)
            for (int i = 0; i < shapes.Length; i++)
                wanted[i] = Math.Clamp(level - thresholds[i], 0, 1) / (1 - thresholds[i]);
        else if (clip != null)
            Hear();
        for (int i = 0; i < weights.Length; i++)
        {
            float pace = wanted[i] > weights[i] ? Opening : Closing;
            weights[i] = Ladder?.Move(weights[i], wanted[i]) ?? weights[i] + (wanted[i] - weights[i]) * (1 - MathF.Exp(-Time.Delta / pace));
            if (weights[i] < .002f)
                weights[i] = 0;
        }
        foreach (var (mesh, shape, index) in places)
            if (mesh != null)
                mesh.SetShapeWeight(index, weights[shape] * 100);
    }

    /// <summary>Loud moments open the mouth; how bright they sound tells its shape.</summary>
    void Hear()
    {
        int stride = Math.Max(clip.SampleRate / Rate, 1) * clip.Channels;
        int from = Math.Max((int)(time * clip.SampleRate) * clip.Channels - Window / 2 * stride, 0);
        time += Time.Delta;
        float before = 0, sum = 0, steps = 0;
        int count = 0;
        for (int i = from; i < clip.Samples.Length && count < Window; i += stride, count++)
        {
            float sample = clip.Samples[i];
            sum += MathF.Abs(sample);
            steps += MathF.Abs(sample - before);
            before = sample;
        }
        if (time >= clip.Length)
            clip = null;
        if (peak <= 0 || sum < count * peak * Quiet)
            return;
        float open = MathF.Min(MathF.Sqrt(sum / count / peak * 2), 1), bright = steps / sum;
        int next = 0;
        while (next < brightness.Length && brightness[next] < bright)
            next++;
        if (next == 0 || next == brightness.Length)
        {
            wanted[next == 0 ? 0 : wanted.Length - 1] = open;
            return;
        }
        float part = (bright - brightness[next - 1]) / (brightness[next] - brightness[next - 1]);
        wanted[next - 1] = open * (1 - part);
        wanted[next] = open * part;
    }

    /// <summary>On the meshes of all levels of detail. Teeth of their own hang beside the head.</summary>
    public void FindShapes()
    {
        places.Clear();
        var scope = GetInParents<ShapeScope>(true) as Component ?? this;
        foreach (var mesh in scope.GetAllInChildren<SkinnedRenderer>(true))
            for (int shape = 0; mesh.Mesh != null && shape < shapes.Length; shape++)
                for (int level = 0; level < 3; level++)
                    if (mesh.Mesh.ShapeIndex(NameAt(level, shapes[shape])) is >= 0 and var index)
                        places.Add((mesh, shape, index));
    }

    static string NameAt(int level, string shape) =>
        level == 0 ? $"QV_mod_BS.QV_mod_{shape}" : $"QV_mod_LOD{level}_BS.QV_mod_LOD{level}_{shape}";
}

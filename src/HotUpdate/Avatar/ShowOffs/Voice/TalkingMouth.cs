using System;
using System.Collections.Generic;

/// <summary>
/// Moves an avatar's mouth to a voice: wide for a loud moment, round for a dark one, narrow for a hiss.
/// Whoever is heard, the mouth only needs the samples.
/// </summary>
public class TalkingMouth : Behaviour
{
    const float Window = 0.04f, Loud = 0.7f, Follow = 18, Open = 100, Hiss = 0.22f, Dark = 0.05f;

    static readonly string[] shapes = ["a", "o", "e", "s"];

    readonly List<(SkinnedRenderer Mesh, string[] Names)> meshes = [];
    readonly float[] weights = new float[shapes.Length];
    AudioClip clip;
    float time, peak;

    public bool IsTalking => clip != null;

    public void Play(AudioClip voice, float peak)
    {
        (clip, time, this.peak) = (voice, 0, peak);
        meshes.Clear();
        foreach (var mesh in GetAllInChildren<SkinnedRenderer>(true))
            meshes.Add((mesh, Array.ConvertAll(shapes, s => NameAt(LevelOf(mesh.Name), s))));
    }

    public void Stop() => clip = null;

    static int LevelOf(string mesh) => mesh.IndexOf("LOD", StringComparison.Ordinal) is var at and >= 0 && at + 3 < mesh.Length ? mesh[at + 3] - '0' : 0;

    static string NameAt(int level, string shape) =>
        level == 0 ? $"QV_mod_BS.QV_mod_{shape}" : $"QV_mod_LOD{level}_BS.QV_mod_LOD{level}_{shape}";

    void LateUpdate()
    {
        if (meshes.Count == 0)
            return;
        time += Time.Delta;
        if (clip != null && time >= clip.Length)
            clip = null;
        Span<float> wanted = stackalloc float[shapes.Length];
        if (clip != null)
            Hear(wanted);
        float step = Math.Min(Follow * Time.Delta, 1), sum = 0;
        for (int i = 0; i < weights.Length; i++)
            sum += weights[i] += (wanted[i] - weights[i]) * step;
        bool isShut = clip == null && sum < 0.5f;
        foreach (var (mesh, names) in meshes)
            if (mesh != null)
                for (int i = 0; i < names.Length; i++)
                    mesh.SetShapeWeight(names[i], isShut ? 0 : weights[i]);
        if (isShut)
            meshes.Clear();
    }

    /// <summary>Loudness opens the mouth; how often the sound crosses zero tells its shape.</summary>
    void Hear(Span<float> wanted)
    {
        int count = (int)(Window * clip.SampleRate), first = Math.Clamp((int)(time * clip.SampleRate), 0, Math.Max(clip.FrameCount - count, 0));
        double power = 0;
        int crossings = 0;
        float before = 0;
        for (int i = first; i < first + count && i < clip.FrameCount; i++)
        {
            float sample = clip.Samples[i * clip.Channels];
            power += sample * sample;
            if (sample * before < 0)
                crossings++;
            before = sample;
        }
        float open = peak <= 0 ? 0 : Math.Clamp((float)Math.Sqrt(power / count) / (peak * Loud) * 1.4f, 0, 1) * Open, tone = crossings / (float)count;
        int shape = tone > Hiss ? 3 : tone < Dark ? 1 : open > Open / 2 ? 0 : 2;
        wanted[shape] = open;
    }
}

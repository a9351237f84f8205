/*
 * Turns clip descriptions into engine clips. Read passes the text files through one ClipReader and
 * returns drafts; Make has Motion work a draft out into moments, each a row of control values, and
 * fills two clips from the same moments. The body clip gets joint tracks by posing a Figure moment
 * by moment, the face clip gets blend shape weights straight from the row. Both share name stem,
 * length and loop, so they can play side by side.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Avatar;
using Engine;

namespace Content.Animation;

/// <summary>The avatar's animations: for each description one clip for the body and one for the head.</summary>
public static class AvatarClips
{
    public const string Source = "content/animation", Folder = "Assets/GameRes/Animation/Avatar";

    /// <summary>Behind the name of a clip: the same for whoever stands on the other side.</summary>
    public const string Mirrored = "_mirrored";

    public static string BodyPath(string name) => $"{Folder}/{name}.anim";
    public static string FacePath(string name) => $"{Folder}/{name}_face.anim";

    /// <summary>All descriptions; mistakes go to the given place, with file and line.</summary>
    public static IReadOnlyList<ClipDraft> Read(string repository, Action<string, int, string> report)
    {
        // One reader gathers the poses and clips of all files, and a pose must be read before it
        // is used. Ordinal order makes the sequence independent of the machine's language.
        var reader = new ClipReader(report);
        // Poses that several files use stand in the first one.
        foreach (var file in Directory.GetFiles(Path.Combine(repository, Source), "*.txt").Order(StringComparer.Ordinal))
            reader.Read(file, File.ReadAllText(file));
        return reader.Clips;
    }

    public static (AnimationClip Body, AnimationClip Face) Make(ClipDraft draft)
    {
        var moments = Motion.Of(draft);
        var clips = (new AnimationClip { Name = draft.Name, Length = draft.Length, Loop = draft.Loop }, new AnimationClip { Name = draft.Name + "_face", Length = draft.Length, Loop = draft.Loop });
        AddBody(clips.Item1, moments);
        AddFace(clips.Item2, moments);
        // Events go to the body clip alone, so a call is not made twice when both clips play.
        foreach (var (time, function) in draft.Events)
            clips.Item1.Events.Add(new(time, function));
        return clips;
    }

    static void AddBody(AnimationClip clip, float[][] moments)
    {
        var rig = AvatarRig.Rig;
        var figure = new Figure();
        int root = rig["Root_M"];
        var turns = new float[rig.Joints.Count][];
        // Joints before the root keep a null array; the loops below start at the root too and
        // don't touch them.
        for (int j = root; j < turns.Length; j++)
            turns[j] = new float[moments.Length * 4];
        var places = new float[moments.Length * 3];
        for (int i = 0; i < moments.Length; i++)
        {
            figure.Set(moments[i]);
            figure.Root.CopyTo(places, i * 3);
            for (int j = root; j < turns.Length; j++)
            {
                var q = new Vector4(figure.Turns[j].X, figure.Turns[j].Y, figure.Turns[j].Z, figure.Turns[j].W);
                // A quaternion and its negative are the same rotation, but blending between
                // opposite signs would go the long way round. Each sample takes the sign that lies
                // nearer to the sample before it.
                if (i > 0 && Vector4.Dot(q, new(turns[j].AsSpan(i * 4 - 4))) < 0)
                    q = -q;
                q.CopyTo(turns[j], i * 4);
            }
        }
        clip.Tracks.Add(new(PathOf(root), TrackKind.Position, "", 3, Motion.Rate, Still(places, 3)));
        for (int j = root; j < turns.Length; j++)
            if (!rig.Joints[j].Name.EndsWith("_point"))
                clip.Tracks.Add(new(PathOf(j), TrackKind.Rotation, "", 4, Motion.Rate, Still(turns[j], 4)));
    }

    static void AddFace(AnimationClip clip, float[][] moments)
    {
        foreach (var (word, shape) in Controls.Faces)
        {
            int at = Controls.Find(word).At;
            var weights = Array.ConvertAll(moments, m => Math.Clamp(m[at], 0, 100));
            // A shape that stays under half a percent gets no track. Blink and smile keep theirs
            // even when still.
            if (weights.Max() < .5f && word is not ("blink" or "smile"))
                continue;
            // One track drives the three levels of a shape together, their names joined by a bar.
            string names = string.Join('|', Enumerable.Range(0, 3).Select(level => FaceShapes.Name(shape, level)));
            clip.Tracks.Add(new("", TrackKind.Shape, names, 1, Motion.Rate, Still(weights, 1)));
        }
    }

    /// <summary>One moment is enough for what doesn't move.</summary>
    static float[] Still(float[] samples, int width)
    {
        // Compares each number with the same component of the first moment: with width 3, sample 7
        // is held against sample 1. One difference above the tolerance keeps the whole track.
        for (int i = width; i < samples.Length; i++)
            if (MathF.Abs(samples[i] - samples[i % width]) > 1e-4f)
                return samples;
        return samples[..width];
    }

    public static string PathOf(int joint)
    {
        var joints = AvatarRig.Rig.Joints;
        string path = joints[joint].Name;
        // Climbs until the parent index is negative, putting each name in front, so the path runs
        // from the topmost joint down.
        for (int above = joints[joint].Parent; above >= 0; above = joints[above].Parent)
            path = joints[above].Name + "/" + path;
        return path;
    }
}

using System;
using System.Collections.Generic;
using System.IO;

namespace Engine;

/// <summary>
/// How things below an object change over time. Read from "*.anim" files: compact ones that the content build writes, or text
/// (see docs/animation.md).
/// </summary>
public sealed class AnimationClip : EngineObject
{
    public AnimationClip() { }

    public AnimationClip(float length, bool loop, params ReadOnlySpan<ClipTrack> tracks)
    {
        Length = length;
        Loop = loop;
        Tracks.AddRange(tracks);
    }

    /// <summary>In seconds.</summary>
    public float Length;

    /// <summary>Starts over at its end; otherwise the last moment holds.</summary>
    public bool Loop;

    public readonly List<ClipTrack> Tracks = [];

    /// <summary>By time.</summary>
    public readonly List<ClipEvent> Events = [];

    /// <summary>The moment of the clip that shows after so many seconds of playing.</summary>
    public float Wrap(double time)
    {
        if (Length <= 0)
            return 0;
        if (!Loop)
            return (float)Math.Clamp(time, 0, Length);
        double inside = time % Length;
        return (float)(inside < 0 ? inside + Length : inside);
    }

    protected internal override EngineObject CopyAsset()
    {
        var copy = new AnimationClip(Length, Loop, [.. Tracks]) { Name = Name };
        copy.Events.AddRange(Events);
        return copy;
    }

    /// <summary>Puts a moment of the clip on an object at once, for editors and still pictures.</summary>
    public void Apply(SceneObject root, float time)
    {
        var pose = PoseBuffer.Of(root);
        pose.Begin();
        pose.AddLayer(1, null);
        pose.AddClip(this, Wrap(time), 1);
        pose.Write();
    }

    internal sealed class Loader : AssetLoader
    {
        public override object Prepare(string path, Stream file)
        {
            var bytes = ReadAll(file);
            var clip = ClipFile.IsBinary(bytes) ? ClipFile.Read(bytes) : ClipText.Read(System.Text.Encoding.UTF8.GetString(bytes));
            clip.Name = System.IO.Path.GetFileNameWithoutExtension(path);
            return clip;
        }

        public override EngineObject Create(AssetSource source, object prepared) => (AnimationClip)prepared;
    }
}

/// <summary>Calls the function of that name on the components beside the player.</summary>
public readonly struct ClipEvent(float time, string function, string argument = null)
{
    public readonly float Time = time;
    public readonly string Function = function;
    public readonly string Argument = argument;
}

using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Runs its clips' actions. Kinds that do more override the steps.</summary>
[Serializable]
public class TimelineTrack
{
    /// <summary>Also the name of its output.</summary>
    public string Name = "";

    /// <summary>What it is bound to unless the player is told otherwise.</summary>
    public EngineObject Target;

    public bool Muted;
    public List<TimelineClip> Clips = [];

    /// <summary>Called once before a run, before the clips' actions are made.</summary>
    protected internal virtual void Prepare(TimelinePlayer player) { }

    protected internal virtual void Frame(TimelinePlayer player, double time) { }

    protected internal virtual void Stop(TimelinePlayer player) { }

    protected static SceneObject ObjectOf(EngineObject bound) => bound == null ? null : bound as SceneObject ?? ((Component)bound).SceneObject;
}

/// <summary>Plays animations on the bound object. Between its clips the last one holds.</summary>
[Serializable]
public sealed class AnimationTrack : TimelineTrack, IPoseSource
{
    public BodyMask Mask;

    PoseBuffer pose;
    double time;

    protected internal override void Frame(TimelinePlayer player, double time)
    {
        this.time = time;
        var target = ObjectOf(player.GetBinding(this));
        var wanted = target == null ? null : PoseBuffer.Of(target);
        if (wanted != pose)
        {
            pose?.Remove(this);
            pose = wanted;
            pose?.Add(this);
        }
        pose?.Touch();
    }

    protected internal override void Stop(TimelinePlayer player)
    {
        pose?.Remove(this);
        pose = null;
    }

    void IPoseSource.Describe(PoseBuffer pose)
    {
        TimelineClip last = null;
        float sum = 0;
        pose.AddLayer(1, Mask);
        // Later clips come first and leave the rest of the weight to those that they overlap.
        for (int i = Clips.Count - 1; i >= 0; i--)
        {
            var clip = Clips[i];
            if (time < clip.Start)
                continue;
            if (time > clip.End)
            {
                if (last == null || clip.End > last.End)
                    last = clip;
                continue;
            }
            float weight = clip.WeightAt(time);
            for (int k = 0; k < i; k++)
                if (Clips[k].End > clip.Start && Clips[k].End > time && Clips[k].End < clip.End)
                    weight = MathF.Min(weight, (float)(time - clip.Start) / (Clips[k].End - clip.Start));
            Add(pose, clip, time, weight * (1 - sum));
            sum += weight * (1 - sum);
        }
        if (sum == 0 && last != null)
            Add(pose, last, last.End, last.FadeOut > 0 ? 0 : 1);
    }

    static void Add(PoseBuffer pose, TimelineClip clip, double time, float weight)
    {
        if (clip.Action is PlayAnimation { Clip: { } played } action && played)
        {
            double local = clip.LocalTime(time);
            pose.AddClip(played, action.Repeat && played.Length > 0 ? (float)(local % played.Length) : played.Wrap(local), weight);
        }
    }
}

/// <summary>What an <see cref="AnimationTrack"/> plays.</summary>
[Serializable]
public sealed class PlayAnimation : TimelineAction
{
    public AnimationClip Clip;

    /// <summary>Starts over when the timeline's clip is longer, even if the animation itself doesn't loop.</summary>
    public bool Repeat;
}

/// <summary>Shows the bound object while one of its clips is active, and only then. Afterwards the object is as it was.</summary>
[Serializable]
public sealed class ActivationTrack : TimelineTrack
{
    SceneObject changed;
    bool before;

    protected internal override void Frame(TimelinePlayer player, double time)
    {
        var target = ObjectOf(player.GetBinding(this));
        if (target == null)
            return;
        if (changed == null)
            (changed, before) = (target, target.ActiveSelf);
        target.SetActive(Clips.Exists(c => time >= c.Start && time < c.End));
    }

    protected internal override void Stop(TimelinePlayer player)
    {
        if (changed != null)
            changed.SetActive(before);
        changed = null;
    }
}

/// <summary>Plays a sound with the bound source, or with one on the player's object.</summary>
[Serializable]
public sealed class PlaySound : TimelineAction
{
    public AudioClip Clip;
    public float Volume = 1;

    AudioSource source;
    bool started;

    public override void OnFrame(in TimelineMoment moment)
    {
        if (started || Clip == null)
            return;
        started = true;
        source = moment.Bound as AudioSource ?? moment.Player.SceneObject.GetOrAdd<AudioSource>();
        source.Clip = Clip;
        source.Volume = Volume;
        source.Play();
    }

    public override void OnInactive(in TimelineMoment moment)
    {
        started = false;
        if (source != null)
            source.Stop();
    }
}

/// <summary>Hangs the bound object under another one while the clip is active.</summary>
[Serializable]
public sealed class ChangeParent : TimelineAction
{
    public Transform Parent;
    public bool KeepWorld;

    Transform moved, before;

    public override void OnFrame(in TimelineMoment moment)
    {
        if (moved != null || Parent == null || moment.Bound == null)
            return;
        moved = moment.Bound is SceneObject o ? o.Transform : ((Component)moment.Bound).Transform;
        before = moved.Parent;
        moved.SetParent(Parent, KeepWorld);
    }

    public override void OnInactive(in TimelineMoment moment)
    {
        if (moved != null)
            moved.SetParent(before == null ? null : before, KeepWorld);
        moved = null;
    }
}

/// <summary>Calls a function of the components beside the bound one, once as the clip begins.</summary>
[Serializable]
public sealed class CallFunction : TimelineAction
{
    public string Function = "", Argument = "";

    bool isDone;

    public override void OnFrame(in TimelineMoment moment)
    {
        if (isDone)
            return;
        isDone = true;
        NamedCalls.Call(moment.Bound as SceneObject ?? (moment.Bound as Component)?.SceneObject, Function, Argument);
    }

    public override void OnInactive(in TimelineMoment moment) => isDone = false;
}

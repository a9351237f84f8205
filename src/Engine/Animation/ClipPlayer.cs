/*
 * Plays clips on its object, by name or the default one, and leaves times, weights and fades to a
 * ClipMix. Frame moves the mix on and touches the pose buffer; Describe then gives the buffer the
 * mix as one layer of full weight without a mask. The buffer is fetched at first use, so Play can
 * come before OnEnable.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>Plays single clips, by name if there are several.</summary>
public sealed class ClipPlayer : AnimationPlayer, IPoseSource
{
    public AnimationClip Clip;
    public List<AnimationClip> Clips = [];
    public bool PlayOnAwake = true;

    readonly ClipMix mix = new();
    PoseBuffer pose;

    public bool IsPlaying
    {
        // A state's own flag stays set past the end of its clip, so the time decides for clips
        // that don't loop: one of 2 seconds counts as playing only below 2.
        get
        {
            foreach (var state in mix.States)
                if (state.IsPlaying && (state.Clip.Loop || state.Time < state.Clip.Length))
                    return true;
            return false;
        }
    }

    /// <summary>Time, speed and weight of a clip; null for one that it doesn't have.</summary>
    public ClipState this[string name] => mix.Find(name) ?? (Clips.Find(c => c != null && c.Name == name) is { } clip ? mix.GetState(clip) : null);

    public ClipState Current => mix.Current;

    /// <summary>
    /// The same clip can be added under several names, each with its own time and weight.
    /// </summary>
    public void Add(AnimationClip clip, string name) => mix.GetState(clip, name);

    /// <summary>Without a name the default clip. False when there is no such clip.</summary>
    public bool Play(string name = null, float fade = 0)
    {
        var state = name != null ? this[name] : Clip != null ? mix.GetState(Clip) : null;
        if (state == null)
            return false;
        // ClipMix.Play rewinds only in some cases, here the clip restarts each time. Setting Time
        // also holds it for this frame, so the clip shows from its very start.
        state.Time = 0;
        mix.Play(state, fade);
        Pose.Touch();
        return true;
    }

    public void Stop() => mix.Stop();

    PoseBuffer Pose
    {
        get
        {
            if (pose == null)
                (pose = PoseBuffer.Of(SceneObject)).Add(this);
            return pose;
        }
    }

    void OnEnable()
    {
        Join();
        Pose.Add(this);
        if (PlayOnAwake && Clip != null)
            Play();
    }

    void OnDisable()
    {
        Leave();
        Pose.Remove(this);
    }

    internal override void Frame(float delta)
    {
        if (mix.States.Count == 0)
            return;
        mix.Advance(delta, SceneObject);
        pose.Touch();
    }

    void IPoseSource.Describe(PoseBuffer pose)
    {
        pose.AddLayer(1, null);
        mix.Describe(pose);
    }
}

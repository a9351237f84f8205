/*
 * Keeps a time, a speed and a fading weight for each clip of a player, and mixes the clips.
 * ClipMix.Play fades one state in and the others out, Advance moves all of them on, and Describe
 * passes clips, times and weights to the pose buffer. A state only marks itself as removed;
 * ClipMix takes it off the list in its next Advance.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>One clip in a player, with its own time, speed and weight.</summary>
public sealed class ClipState
{
    double time;
    /// <summary>
    /// The frame in which Time was last set; Advance leaves the time alone during that frame.
    /// </summary>
    int timeSet = -1;
    Fade fade;

    internal ClipState(AnimationClip clip, string name)
    {
        Clip = clip;
        Name = name;
    }

    public AnimationClip Clip { get; }
    public string Name { get; }
    public float Speed = 1;
    public bool IsPlaying { get; internal set; }

    /// <summary>A time set from outside is what shows in this frame.</summary>
    public double Time
    {
        get => time;
        set
        {
            time = value;
            timeSet = Engine.Time.Frame;
        }
    }

    public double NormalizedTime
    {
        // Not limited to 1: 5 seconds into a clip of 2 is 2.5. A clip without length gives 0
        // instead of a division by 0.
        get => Clip.Length > 0 ? time / Clip.Length : 0;
        set => Time = value * Clip.Length;
    }

    public float Weight => fade.Weight;

    internal bool IsRemoved { get; private set; }
    bool removeAfter;

    /// <summary>
    /// Each call replaces the pending removal, so a new fade without thenRemove cancels it. A
    /// removal already marked in IsRemoved stays until Revive.
    /// </summary>
    public void FadeTo(float weight, float seconds, bool thenRemove = false)
    {
        removeAfter = thenRemove;
        fade.To(weight, seconds);
        if (seconds <= 0)
            IsRemoved |= thenRemove;
    }

    public void Remove() => FadeTo(0, 0, thenRemove: true);

    internal void Revive() => IsRemoved = removeAfter = false;

    internal void Advance(float delta, SceneObject target)
    {
        if (fade.Advance(delta))
        {
            IsRemoved |= removeAfter;
            if (Weight == 0)
                IsPlaying = false;
        }
        // Comes after the fade, so weights go on changing while the time is held or the state is
        // stopped.
        if (!IsPlaying || timeSet == Engine.Time.Frame)
            return;
        double before = time;
        // Changes the field, since the property would mark the time as set from outside. The time
        // isn't wrapped here; Describe does that.
        time += delta * Speed;
        AnimationPlayer.CallEvents(target, Clip, before, time);
    }
}

/// <summary>States that fade into each other.</summary>
public sealed class ClipMix
{
    readonly List<ClipState> states = [];

    public IReadOnlyList<ClipState> States => states;

    /// <summary>The one that was played last.</summary>
    public ClipState Current { get; private set; }

    public ClipState Find(string name) => states.Find(s => s.Name == name);

    /// <summary>The clip's state; made when there is none.</summary>
    public ClipState GetState(AnimationClip clip, string name = null)
    {
        foreach (var state in states)
            if (state.Clip == clip && (name == null || state.Name == name))
                return state;
        var made = new ClipState(clip, name ?? clip.Name);
        states.Add(made);
        return made;
    }

    /// <summary>The others fade out meanwhile. A state that was out starts at its beginning.</summary>
    public void Play(ClipState state, float fade = 0)
    {
        // A caller may still hold a state that Advance took off the list; it joins again, and
        // Revive clears the mark that would drop it once more.
        if (!states.Contains(state))
            states.Add(state);
        state.Revive();
        // Rewinds only a stopped state of weight 0 whose wrapped time has reached the clip's end.
        // One stopped halfway goes on from there.
        if (state.Weight == 0 && !state.IsPlaying && state.Clip.Wrap(state.Time) >= state.Clip.Length)
            state.Time = 0;
        state.IsPlaying = true;
        foreach (var other in states)
            if (other != state && other.Weight > 0)
                other.FadeTo(0, fade);
        state.FadeTo(1, fade);
        Current = state;
    }

    /// <summary>
    /// The states stay on the list with weight 0, so references to them remain usable.
    /// </summary>
    public void Stop()
    {
        foreach (var state in states)
        {
            state.FadeTo(0, 0);
            state.IsPlaying = false;
            state.Time = 0;
        }
        Current = null;
    }

    internal void Advance(float delta, SceneObject target)
    {
        // Goes by index because events called during a state's Advance may play another clip and
        // so change the list.
        for (int i = 0; i < states.Count; i++)
        {
            states[i].Advance(delta, target);
            if (i >= states.Count || !states[i].IsRemoved)
                continue;
            if (Current == states[i])
                Current = null;
            // The next state moves into this place, so the index steps back to not skip it.
            states.RemoveAt(i--);
        }
    }

    internal void Describe(PoseBuffer pose)
    {
        float sum = 0;
        for (int i = 0; i < states.Count; i++)
            sum += states[i].Weight;
        // Weights of 1 and 0.6 add up to 1.6 and become 0.625 and 0.375. A sum below 1 stays as it
        // is.
        float scale = sum > 1 ? 1 / sum : 1;
        for (int i = 0; i < states.Count; i++)
            pose.AddClip(states[i].Clip, states[i].Clip.Wrap(states[i].Time), states[i].Weight * scale);
    }
}

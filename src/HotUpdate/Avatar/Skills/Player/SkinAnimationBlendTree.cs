/*
 * Mixes the clips of one animation layer, each on its own input of a mixer. PlayAnimation picks
 * the current clip and records the weights of the others; DoUpdate then raises the current one
 * while the rest sink in proportion, and handles its end or next round. The layer as a whole has a
 * second weight, blendTreeWeight, which falls once isFinish is set. DoUpdate only sets weights and
 * times, so the owner must evaluate the graph afterwards.
 */
using System;
using System.Collections.Generic;

namespace Framework;

/// <summary>A clip in a blend tree. It keeps its place there until it has been unloaded and another one needs a place.</summary>
public sealed class SkinAnimationData
{
    /// <summary>
    /// weight is what the mixer uses now; backupWeight is what the clip had when the latest fade
    /// began, and zero in both means that it takes no part.
    /// </summary>
    public float weight, backupWeight, curTime, length, blendTime;
    public bool isLoop;
    public int slot;
    public Action callback;
    public ClipNode clipPlayable;

    /// <summary>
    /// Length, slot and clipPlayable stay, so the clip can be played again from the same place.
    /// </summary>
    public void ResetData()
    {
        callback = null;
        weight = backupWeight = curTime = 0;
    }
}

/// <summary>The clips of one layer: fades from those that play to the latest.</summary>
public sealed class SkinAnimationBlendTree
{
    const float LeaveTime = .2f;

    readonly List<SkinAnimationData> slots = [];
    /// <summary>
    /// Null before the first clip, after the layer has left, and after Reset.
    /// </summary>
    SkinAnimationData current;

    public SkinAnimationBlendTree(ClipGraph graph)
    {
        playableGraph = graph;
        mixerPlayable = graph.AddMixer(1);
    }

    public readonly Dictionary<AnimationClip, SkinAnimationData> animations = [];
    public readonly ClipGraph playableGraph;
    public readonly MixerNode mixerPlayable;

    public AnimationClip curAnimationClip => current?.clipPlayable.Clip;

    public float playSpeed { get; private set; } = 1;

    /// <summary>Its layer is on the way out.</summary>
    public bool isFinish { get; private set; }

    /// <summary>How much of the layer shows.</summary>
    public float blendTreeWeight { get; private set; } = 1;

    /// <summary>Stands still while other layers move.</summary>
    public bool isPaused { get; private set; }

    public BodyMask avatarMask { get; internal set; }

    /// <summary>Places for clips, which only get more.</summary>
    public int validSlotCount => slots.Count;

    public SkinAnimationData GetOrCreateAnimationData(AnimationClip clip)
    {
        if (animations.TryGetValue(clip, out var data))
            return data;
        data = slots.Find(IsFree);
        if (data != null)
        {
            // The old key has to go, or two clips would lead to the same place.
            animations.Remove(data.clipPlayable.Clip);
        }
        else
        {
            // The slot is the index in the list and also the mixer input, so entries must not be
            // removed or reordered.
            slots.Add(data = new() { slot = slots.Count });
            // One doubling is enough, as the list grows by one: the third clip finds 2 inputs and
            // makes them 4. It must happen before Connect uses the new slot.
            if (mixerPlayable.InputCount < slots.Count)
                mixerPlayable.InputCount *= 2;
        }
        (data.length, data.clipPlayable) = (clip.Length, playableGraph.AddClip(clip));
        animations.Add(clip, data);
        mixerPlayable.Connect(data.slot, data.clipPlayable);
        return data;
    }

    /// <summary>
    /// The current clip is ruled out explicitly, because it has weight 0 between PlayAnimation and
    /// the next update.
    /// </summary>
    bool IsFree(SkinAnimationData data) => data != current && data.weight == 0 && data.backupWeight == 0 && data.clipPlayable.Clip == null;

    /// <param name="offsetTime">Where the clip that plays already goes on; -1 leaves it alone. Another clip starts at its beginning.</param>
    public void PlayAnimation(AnimationClip clip, bool loop, Action callback, float offsetTime, float blendTime, bool forceBeginPlay, float speed)
    {
        if (clip == null)
        {
            Log.Error("clip is null in SkinPlayable::PlayAnimation");
            return;
        }
        SetPaused(false);
        // Three cases: another clip or a forced start begins at 0; the same clip with -1 returns
        // and keeps its callback, loop and speed; the same clip with 1.5 jumps to 1.5 without a
        // fade.
        bool isSame = clip == curAnimationClip;
        if (!isSame || forceBeginPlay)
            offsetTime = 0;
        else if (offsetTime == -1)
            return;
        if (isSame || current == null)
            blendTime = 0;

        // The search for a place runs while current is still the outgoing clip, which therefore
        // can't lose its own.
        current = GetOrCreateAnimationData(clip);
        isFinish = false;
        playSpeed = speed;
        current.callback = callback;
        // Zeroed before the loop below, so that the new clip gets a backupWeight of 0 while the
        // others record where their fade starts.
        current.curTime = current.weight = 0;
        current.isLoop = loop;
        current.blendTime = blendTime;
        foreach (var data in slots)
            data.backupWeight = data.weight;
        current.clipPlayable.Time = offsetTime;
        current.clipPlayable.Speed = speed;
        current.clipPlayable.Play();
    }

    /// <summary>Another speed, or another answer to whether it starts over, for what plays already.</summary>
    public void Adjust(bool loop, float speed)
    {
        if (current == null)
            return;
        if (!loop && current.isLoop)
        {
            // The last round begins. A clip past its middle has yet to end the one before.
            current.curTime = 0;
            // With a length of 2, a clip at 1.6 goes back to 0, while one at .3 simply goes on. A
            // clip that loops by itself needs neither.
            if (!curAnimationClip.Loop && current.clipPlayable.Time > current.length / 2)
                current.clipPlayable.Time = 0;
        }
        current.isLoop = loop;
        current.clipPlayable.Speed = playSpeed = speed;
    }

    public void DoUpdate(float deltaTime)
    {
        if (current == null)
            return;
        // Without a blend time the step is 1, which completes the fade in one update and avoids
        // dividing by zero.
        float step = current.blendTime > 0 ? deltaTime / current.blendTime : 1;
        if (isFinish)
        {
            // After RemoveFromLayer(false) the blend time is .2, so updates of .05 take off a
            // quarter each and the layer is gone after about four.
            blendTreeWeight = MathF.Max(blendTreeWeight - step, 0);
            if (blendTreeWeight == 0)
            {
                current = null;
                return;
            }
        }
        else
        {
            blendTreeWeight = MathF.Min(blendTreeWeight + step, 1);
        }

        SetWeight(current, MathF.Min(current.weight + step, 1));
        foreach (var data in slots)
        {
            if (data == current || data.weight == 0 && data.backupWeight == 0)
                continue;
            // Scaling the recorded weights keeps the sum at 1 even if a fade was interrupted. With
            // A at .6 and B at .4 when C starts, C at .5 leaves A .3 and B .2.
            SetWeight(data, (1 - current.weight) * data.backupWeight);
            if (data.weight > 0)
                continue;
            data.ResetData();
            data.clipPlayable.Pause();
        }

        current.curTime += deltaTime;
        if (current.curTime < current.length)
            return;
        if (current.isLoop)
        {
            if (curAnimationClip.Loop)
                return;
            // With a deltaTime of .02 and speed 2 the time becomes -.04, which the coming
            // evaluation brings to 0.
            current.curTime = 0;
            // The graph is about to move on by this step.
            current.clipPlayable.Time = -deltaTime * current.clipPlayable.Speed;
            current.clipPlayable.Play();
        }
        else if (slots.Count > 1 && !isFinish)
        {
            // The flag is set and the callback taken out before the call, because the callback may
            // play another clip here. That clears isFinish and stores a new callback, and neither
            // may be overwritten afterwards.
            isFinish = true;
            var call = current.callback;
            current.callback = null;
            call?.Invoke();
        }
    }

    void SetWeight(SkinAnimationData data, float weight)
    {
        data.weight = weight;
        mixerPlayable.SetWeight(data.slot, weight);
    }

    /// <param name="atOnce">With the next update instead of a short fade.</param>
    public void RemoveFromLayer(bool atOnce)
    {
        isFinish = true;
        SetPaused(false);
        if (current == null)
            return;
        // The slow way keeps current, since DoUpdate needs it to lower the layer's weight and
        // drops it at 0.
        if (!atOnce)
        {
            current.blendTime = LeaveTime;
            return;
        }
        SetWeight(current, 0);
        blendTreeWeight = 0;
        current = null;
    }

    /// <summary>
    /// Clips keep their places and connections. As current is null afterwards, the next clip gets
    /// no fade here and has full weight with its first update.
    /// </summary>
    public void Reset()
    {
        current = null;
        playSpeed = blendTreeWeight = 1;
        isFinish = isPaused = false;
        foreach (var data in slots)
        {
            SetWeight(data, 0);
            data.clipPlayable.Time = 0;
            data.ResetData();
        }
    }

    /// <summary>
    /// Leaves isPaused alone, so pausing the whole player doesn't change which layers were paused
    /// singly.
    /// </summary>
    public void Pause()
    {
        foreach (var data in slots)
            data.clipPlayable.Pause();
    }

    public void Play()
    {
        // Clips that have faded out stay paused.
        foreach (var data in slots)
            if (data == current || data.weight > 0)
                data.clipPlayable.Play();
    }

    public void SetPaused(bool paused)
    {
        if (isPaused == paused)
            return;
        isPaused = paused;
        if (paused)
            Pause();
        else
            Play();
    }
}

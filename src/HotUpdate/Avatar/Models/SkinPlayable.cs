/*
 * Plays clips through a mixer, the current one fading in while the others fade out. Awake builds
 * one SkinAnimation per clip, keyed by its type. PlayAnimation only records what is wanted; each
 * step of DoUpdate then connects or disconnects clips, works out the weights and evaluates the
 * graph, in that order. A clip whose weight falls to 0 is marked invalid and leaves the mixer with
 * the next step.
 */
using System;
using System.Collections.Generic;

public enum ANIMATION_TYPE { none = -1, idle, run, walk, attack }

public class SkinAnimation
{
    public float weight, backWeight, curTime, length;
    /// <summary>
    /// isValid says whether the clip should be in the mixer, isConnected whether it is;
    /// CheckConnect brings the second into line.
    /// </summary>
    public bool isValid, isLoop, isConnected;
    public Action callback;
    public int type, slot;
    public ClipNode clipPlayable;

    public void Reset(MixerNode mixer)
    {
        callback = null;
        isValid = isConnected = false;
        curTime = weight = backWeight = 0;
        mixer.Disconnect(slot);
    }
}

/// <summary>Plays one of a model's few clips and fades between them.</summary>
public class SkinPlayable : Behaviour
{
    const int None = (int)ANIMATION_TYPE.none;

    public ANIMATION_TYPE[] clipNames = [];
    public AnimationClip[] clips = [];
    public float blendTime = 0.1f;
    [Runtime] public bool isPlaying = true;
    [Runtime] public int curAnim = None;

    public readonly SortedDictionary<int, SkinAnimation> animationMap = [];
    public ClipGraph playableGraph { get; private set; }
    public MixerNode mixerPlayable { get; private set; }

    void Awake()
    {
        playableGraph = new(SceneObject);
        playableGraph.Source = mixerPlayable = playableGraph.AddMixer(clips.Length);
        // clipNames[i] belongs to clips[i], and i is also the mixer slot. Two clips of one type
        // make Add throw.
        for (int i = 0; i < clips.Length; i++)
        {
            int type = (int)clipNames[i];
            animationMap.Add(type, new() { type = type, slot = i, isLoop = clips[i].Loop, length = clips[i].Length, clipPlayable = playableGraph.AddClip(clips[i]) });
        }
    }

    void OnDestroy() => playableGraph.Destroy();

    /// <param name="offsetTime">Seconds into the clip, which then begins anew; -1 leaves a playing one alone.</param>
    /// <param name="weight">-1 fades it in.</param>
    public void PlayAnimation(int anim, float offsetTime = -1, float weight = -1, Action _callback = null)
    {
        // With -1 for offsetTime, asking for the current clip returns here, so its callback isn't
        // replaced either.
        if (anim == None || offsetTime == -1 && anim == curAnim)
            return;
        var chosen = animationMap[anim];
        curAnim = anim;
        chosen.isValid = true;
        if (offsetTime != -1)
            chosen.clipPlayable.Time = offsetTime;
        if (weight != -1)
            chosen.weight = weight;
        chosen.callback = _callback;
        chosen.curTime = 0;
        // The weight at the start of the fade is kept, because DoUpdateWeight scales it down from
        // there.
        foreach (var other in animationMap.Values)
            if (other != chosen && other.isValid)
                other.backWeight = other.weight;
    }

    public void PlayIdle() => PlayAnimation((int)ANIMATION_TYPE.idle);
    public void PlayWalk() => PlayAnimation((int)ANIMATION_TYPE.walk);
    public void PlayRun() => PlayAnimation((int)ANIMATION_TYPE.run, 0.5f);
    public void PlayAttack01() => PlayAnimation((int)ANIMATION_TYPE.attack, 0, -1, PlayIdle);

    public void Reset()
    {
        // Before Awake, or without clips, there is nothing to start; a model that has clips needs
        // an idle one, or the lookup throws.
        if (animationMap.Count > 0)
            PlayAnimation((int)ANIMATION_TYPE.idle, 0, 1);
    }

    /// <summary>The second time it goes on.</summary>
    public void Stop() => isPlaying = !isPlaying;

    void Update()
    {
        if (isPlaying)
            DoUpdate(Time.Delta);
    }

    public void DoUpdate() => DoUpdate(0.1f);

    public void DoUpdate(float deltaTime)
    {
        if (curAnim == None)
            return;
        CheckConnect();
        DoUpdateWeight(deltaTime);
        playableGraph.Evaluate(deltaTime);
    }

    public void CheckConnect()
    {
        foreach (var animation in animationMap.Values)
        {
            if (animation.isValid == animation.isConnected)
                continue;
            animation.isConnected = animation.isValid;
            if (animation.isValid)
                mixerPlayable.Connect(animation.slot, animation.clipPlayable);
            else
                mixerPlayable.Disconnect(animation.slot);
        }
    }

    public void DoUpdateWeight(float deltaTime)
    {
        var current = animationMap[curAnim];
        // With blendTime 0.1 a step of 0.02 seconds adds 0.2, so a full fade takes five steps.
        current.weight = MathF.Min(current.weight + deltaTime / blendTime, 1);
        mixerPlayable.SetWeight(current.slot, current.weight);
        foreach (var other in animationMap.Values)
        {
            if (other == current || !other.isValid)
                continue;
            // A clip that began the fade at 0.5 stands at 0.2 once the current one has 0.6. When
            // the current one has 1, it gets exactly 0 and turns invalid.
            other.weight = (1 - current.weight) * other.backWeight;
            mixerPlayable.SetWeight(other.slot, other.weight);
            other.isValid = other.weight != 0;
        }
        current.curTime += deltaTime;
        // A looping clip returns here each time, so its callback isn't called.
        if (current.isLoop || current.curTime < current.length)
            return;
        var callback = current.callback;
        // Cleared before the call, since the callback may play this same clip with a callback of
        // its own, which would otherwise be lost.
        current.callback = null;
        callback?.Invoke();
    }
}

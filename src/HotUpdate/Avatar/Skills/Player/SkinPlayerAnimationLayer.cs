using System;

namespace Framework;

public enum AnimationLayerType { Body, Layer1, Layer2, Layer3, Layer4, Layer5, Layer6 }

/// <summary>
/// Plays clips on a model, on layers that lie over each other. It has no time of its own: whoever plays on it calls
/// <see cref="DoUpdate"/>, and of several such calls in one frame the first counts.
/// </summary>
public sealed class SkinPlayerAnimationLayer : Behaviour
{
    static readonly int layerCount = Enum.GetNames<AnimationLayerType>().Length;

    int _lastFrame = -1;
    bool isShowing;
    float heldWeight, heldTime;

    public SkinAnimationBlendTree[] skinAnimationBlendTrees { get; } = new SkinAnimationBlendTree[layerCount];
    public ClipGraph playableGraph { get; private set; }
    public LayerNode layerMix { get; private set; }
    public bool isPause { get; private set; }

    /// <summary>Updates itself with every frame.</summary>
    [Runtime] public bool useMonoUpdate;

    /// <summary>Counts how often everything was taken off, so that whoever still plays can put it on again.</summary>
    public int ResetCount { get; private set; }

    bool IsValid => playableGraph is { IsValid: true };

    public void Create()
    {
        if (IsValid)
            return;
        playableGraph = new(SceneObject);
        playableGraph.Source = layerMix = playableGraph.AddLayers(layerCount);
    }

    public void AddLayer(int layer)
    {
        if (skinAnimationBlendTrees[layer] != null)
            return;
        if (!IsValid)
        {
            YLog.Error("SkinPlayerAnimationLayer.AddLayer error  playableGraph is UnValid !!");
            return;
        }
        var tree = skinAnimationBlendTrees[layer] = new(playableGraph);
        layerMix.Connect(layer, tree.mixerPlayable);
    }

    public SkinAnimationBlendTree GetSkinAnimationBlendTree(int layer) => layer >= 0 && layer < layerCount ? skinAnimationBlendTrees[layer] : null;

    /// <param name="avatarMask">What the layer may move; null leaves that as it was.</param>
    /// <param name="nullNotPlay">Plays nothing without a mask.</param>
    public void PlayAnimation(int layer, AnimationClip clip, BodyMask avatarMask, bool loop, float offsetTime, float blendTime, bool forceBeginPlay, float speed, bool nullNotPlay)
    {
        if (layer < 0 || layer >= layerCount)
        {
            YLog.Error($"PlayAnimation error layer:{layer} is out of range");
            return;
        }
        AddLayer(layer);
        if (skinAnimationBlendTrees[layer] is not { } tree)
            return;
        if (avatarMask != null)
        {
            layerMix.SetMask(layer, avatarMask);
            tree.avatarMask = avatarMask;
        }
        else if (nullNotPlay)
        {
            return;
        }
        tree.PlayAnimation(clip, loop, null, offsetTime, blendTime, forceBeginPlay, speed);
        heldTime = MathF.Max(heldTime, blendTime);
        GoOn();
    }

    public void DoUpdate(float deltaTime, bool stepUpdate = false)
    {
        if (!stepUpdate && _lastFrame == Time.Frame)
            return;
        _lastFrame = Time.Frame;
        if (!IsValid || isPause && !stepUpdate)
            return;
        isShowing = false;
        for (int i = 0; i < layerCount; i++)
            if (skinAnimationBlendTrees[i] is { } tree)
            {
                if (!tree.isPaused)
                    tree.DoUpdate(deltaTime);
                layerMix.SetWeight(i, tree.blendTreeWeight);
                isShowing |= tree.curAnimationClip is not null;
            }
        if (heldWeight > 0)
            heldWeight = heldTime > 0 ? MathF.Max(heldWeight - deltaTime / heldTime, 0) : 0;
        playableGraph.KeptWeight = heldWeight;
        playableGraph.Evaluate(deltaTime);
    }

    /// <summary>Exactly one step, whatever happened in this frame; then it stands still.</summary>
    public void StepUpdate(float deltaTime)
    {
        Resume();
        DoUpdate(deltaTime, true);
        Pause();
    }

    public void RemoveFromLayer(int layer) => GetSkinAnimationBlendTree(layer)?.RemoveFromLayer(true);

    /// <summary>What shows now stays, until what is played next has faded in.</summary>
    public void Hold()
    {
        if (!isShowing || !IsValid)
            return;
        playableGraph.Keep();
        (heldWeight, heldTime) = (1, 0);
    }

    /// <summary>Takes all clips off, but leaves the pose to what is played next.</summary>
    public void Clear()
    {
        Hold();
        TakeOff();
    }

    /// <summary>Back to the rest pose.</summary>
    public void Reset()
    {
        TakeOff();
        heldWeight = 0;
        if (!IsValid)
            return;
        playableGraph.KeptWeight = 0;
        playableGraph.Evaluate();
    }

    void TakeOff()
    {
        ResetCount++;
        _lastFrame = -1;
        isShowing = false;
        for (int i = 0; i < layerCount; i++)
            if (skinAnimationBlendTrees[i] is { } tree)
            {
                tree.Reset();
                layerMix.SetWeight(i, 0);
            }
        Pause();
    }

    public void Pause()
    {
        isPause = true;
        foreach (var tree in skinAnimationBlendTrees)
            tree?.Pause();
    }

    public void Resume()
    {
        GoOn();
        if (IsValid)
            playableGraph.Evaluate();
    }

    void GoOn()
    {
        if (!isPause)
            return;
        isPause = false;
        foreach (var tree in skinAnimationBlendTrees)
            if (tree is { isPaused: false })
                tree.Play();
    }

    /// <summary>The other layers move on.</summary>
    public void Pause(int layer) => GetSkinAnimationBlendTree(layer)?.SetPaused(true);

    public void Resume(int layer)
    {
        GetSkinAnimationBlendTree(layer)?.SetPaused(false);
        Resume();
    }

    public void Release()
    {
        if (IsValid)
            playableGraph.Destroy();
    }

    void Update()
    {
        if (useMonoUpdate)
            DoUpdate(Time.Delta);
    }

    void OnDestroy() => Release();
}

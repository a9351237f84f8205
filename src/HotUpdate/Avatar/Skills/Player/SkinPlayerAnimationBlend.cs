using System;

namespace Framework;

/// <summary>Plays clips on a model, the whole body at a time, and fades from one to the next. Moves on by <see cref="DoUpdate"/>.</summary>
public sealed class SkinPlayerAnimationBlend : Behaviour
{
    SkinAnimationBlendTree tree;

    public void Create()
    {
        if (tree is { playableGraph.IsValid: true })
            return;
        tree = new(new(SceneObject));
        tree.playableGraph.Source = tree.mixerPlayable;
    }

    public void PlayAnimation(AnimationClip clip, bool loop, Action callback, float offsetTime, float blendTime) =>
        tree?.PlayAnimation(clip, loop, callback, offsetTime, blendTime, false, 1);

    public void DoUpdate(float deltaTime)
    {
        if (tree == null)
            return;
        tree.DoUpdate(deltaTime);
        tree.playableGraph.Evaluate(deltaTime);
    }

    public void Release() => tree?.playableGraph.Destroy();

    void OnDestroy() => Release();
}

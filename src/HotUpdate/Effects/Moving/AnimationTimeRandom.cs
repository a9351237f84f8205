using System;

/// <summary>Begins its animation somewhere in the middle, another time each: several copies of a thing don't move in step.</summary>
public class AnimationTimeRandom : Behaviour
{
    public string animationStateName = "swim";

    /// <summary>Its particles have been flying for as long.</summary>
    public SceneObject effectRoot;

    [Runtime] Animator _animator;

    void OnEnable()
    {
        _animator = Get<Animator>();
        if (_animator == null)
            return;
        float part = Random.Shared.NextSingle(), length = _animator.GetState().Length;
        _animator.Play(animationStateName, 0, part);
        if (effectRoot == null)
            return;
        foreach (var effect in effectRoot.GetAllInChildren<ParticleSystem>())
        {
            effect.Simulate(length * part, restart: true);
            effect.Play();
        }
    }
}

/// <summary>Lets an animation call something on another object.</summary>
public class AnimEventForwarder : Behaviour
{
    public SceneObject target;
    public string methodName;

    public void ForwardEvent()
    {
        if (target != null)
            NamedCalls.Call(target, methodName, null);
    }
}

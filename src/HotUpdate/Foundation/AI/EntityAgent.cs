/*
 * Serves as the target of an entity's actions on its loaded model. Awake picks up the transform
 * and another component that plays animations; afterwards position calls go to the first and
 * animation calls to the second. EntityView finds or adds it once the model has loaded and gives
 * it the entity's Id, and BaseEntityAI fills in OpenDoor.
 */
using System;
using System.Numerics;

namespace AI;

/// <summary>On an entity's model: lets actions move it, and animate it through whatever component there plays animations.</summary>
public class EntityAgent : Behaviour, ITransformAgent, IAnimatorAgent
{
    public new string Id = "";
    [Runtime] public Func<string, float, bool> OpenDoor;

    [Runtime] Transform mTransorm;
    [Runtime] IAnimatorAgent mAnimator;

    void Awake()
    {
        mTransorm = Transform;
        // Leaves itself out, as it is an IAnimatorAgent too and would otherwise forward calls to
        // itself without end. Of several others the last one wins, and one added later is not
        // noticed.
        foreach (var component in SceneObject.Components)
            if (component is IAnimatorAgent animator && component != this)
                mAnimator = animator;
    }

    public void Init(string id) => Id = id;

    public void Clear() => Id = "";

    /// <summary>
    /// Position, Rotation and Scale are local values, so they are relative to the parent.
    /// </summary>
    public Vector3 Position { get => mTransorm.LocalPosition; set => mTransorm.LocalPosition = value; }
    public Quaternion Rotation { get => mTransorm.LocalRotation; set => mTransorm.LocalRotation = value; }
    public Vector3 Scale { get => mTransorm.LocalScale; set => mTransorm.LocalScale = value; }
    public Vector3 Forward => mTransorm.Forward;

    public void PlayAnimation(int stateId, float normalizedTransitionDuration, int layer, float normalizedTimeOffset, float normalizedTransitionTime) =>
        mAnimator?.PlayAnimation(stateId, normalizedTransitionDuration, layer, normalizedTimeOffset, normalizedTransitionTime);

    /// <summary>
    /// Without an animator the result is a zeroed AnimatorStateInfo, as a struct cannot be null.
    /// </summary>
    public AnimatorStateInfo GetCurrentAnimatorStateInfo(int layer) => mAnimator?.GetCurrentAnimatorStateInfo(layer) ?? default;
    public AnimatorStateInfo GetNextAnimatorStateInfo(int layer) => mAnimator?.GetNextAnimatorStateInfo(layer) ?? default;
    public void SetAnimatorBool(int id, bool value) => mAnimator?.SetAnimatorBool(id, value);
    public void SetAnimatorInt(int id, int value) => mAnimator?.SetAnimatorInt(id, value);
    public void SetAnimatorFloat(int id, float value) => mAnimator?.SetAnimatorFloat(id, value);
    public void SetAnimatorSpeed(float speed) => mAnimator?.SetAnimatorSpeed(speed);
}

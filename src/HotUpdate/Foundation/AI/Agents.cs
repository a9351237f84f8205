/*
 * Draws the line between the AI and the scene. Actions move and animate a target through the first
 * two interfaces, both implemented by EntityAgent. The AI drives its entity through the third,
 * implemented by EntityView, whose ActionAgent is the target that BaseEntityAI creates actions
 * with.
 */
using System.Numerics;

namespace AI;

/// <summary>What an animation controller tells about the state it plays.</summary>
public struct AnimatorStateInfo
{
    /// <summary>
    /// ActionPlayAnimation compares ShortNameHash with the hash it asked for and reads 0 as no
    /// state seen yet.
    /// </summary>
    public int ShortNameHash, FullPathHash;
    public float NormalizedTime, Length, Speed, SpeedMultiplier;
    public int TagHash;
    public bool Loop;
}

public interface ITransformAgent
{
    Vector3 Position { get; set; }
    Quaternion Rotation { get; set; }
    Vector3 Scale { get; set; }
    Vector3 Forward { get; }
}

public interface IAnimatorAgent
{
    void PlayAnimation(int stateId, float normalizedTransitionDuration, int layer, float normalizedTimeOffset, float normalizedTransitionTime);
    AnimatorStateInfo GetCurrentAnimatorStateInfo(int layer);
    AnimatorStateInfo GetNextAnimatorStateInfo(int layer);
    void SetAnimatorBool(int id, bool value);
    void SetAnimatorInt(int id, int value);
    void SetAnimatorFloat(int id, float value);
    void SetAnimatorSpeed(float speed);
}

public interface IEntityAIAgent
{
    FSM FSM { get; }

    /// <summary>What the actions work on.</summary>
    object ActionAgent { get; }

    void SetPos(Vector3 position);
    void SetYaw(float angle);
    void SetYaw(Vector3 direction);
    uint PlaySFX(string name, int slot);
    void StopSFX(uint id);
    void SetAnimatorSpeed(float speed);
}

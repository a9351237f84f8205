/*
 * Joins one entity's model, state machine and AI, and is the agent through which the AI acts on
 * it. Init only sets up a view; when the model has loaded, OnLoadComplete finds or adds the
 * EntityAgent, readies the FSM and lets the AI build its states. Until then position and yaw calls
 * are dropped, and WaitViewValid is the way to act once the model is there.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace AI;

/// <summary>An entity: its model, its states and the AI that built them.</summary>
public class EntityView : IReference, IEntityAIAgent
{
    const string Model = "character/prefab/xxx";

    public string Id = "";
    public BaseEntityAI AIInstance;

    readonly List<uint> mSfxIds = [];
    EntityManager mManager;
    EntityAgent mActionAgent;
    SceneObjectView mView;

    public FSM FSM { get; } = new();
    public object ActionAgent => mActionAgent;

    public bool Init(EntityManager manager, Transform parent)
    {
        mManager = manager;
        // AIInstance has to be set before Init; without one no view is made.
        if (AIInstance == null)
            return false;
        mView = new SceneObjectView();
        mView.Init(Model, parent);
        mView.OnLoadComplete += OnLoadComplete;
        return true;
    }

    public virtual void Clear()
    {
        mSfxIds.Clear();
        // The AI goes first, while the FSM it reaches through this entity still has its states.
        if (AIInstance != null)
            ReferencePool.Release(AIInstance);
        AIInstance = null;
        FSM.Clear();
        if (mActionAgent != null)
            mActionAgent.Clear();
        if (mView != null)
        {
            // Unhooked before the view goes, so a load that finishes late does not set up an
            // entity already cleared.
            mView.OnLoadComplete -= OnLoadComplete;
            mView.Destroy();
        }
        mView = null;
        mManager = null;
    }

    public void SetPos(Vector3 position)
    {
        if (mView is { Valid: true })
            mView.Transform.LocalPosition = position;
    }

    /// <summary>
    /// Replaces the whole rotation: the angles about the other two axes become 0.
    /// </summary>
    public void SetYaw(float angle)
    {
        if (mView is { Valid: true })
            mView.Transform.Euler = new(0, angle, 0);
    }

    public void SetYaw(Vector3 direction)
    {
        if (mView is { Valid: true })
            mView.Transform.Rotation = Angles.Look(direction);
    }

    /// <summary>Entities make no sound.</summary>
    public uint PlaySFX(string name, int slot) => 0;

    public void StopSFX(uint id) => mSfxIds.Remove(id);

    public void SetAnimatorSpeed(float speed)
    {
        if (mActionAgent != null)
            mActionAgent.SetAnimatorSpeed(speed);
    }

    public void WaitViewValid(Action<Transform> callback)
    {
        if (mView.Valid)
        {
            callback(mView.Transform);
            return;
        }
        // Kept in a local, as mView may be null or another view by the time Once runs. Once is
        // hooked up after the entity's own OnLoadComplete, so the callback comes when the agent
        // and the AI are set up.
        var view = mView;
        view.OnLoadComplete += Once;

        void Once()
        {
            view.OnLoadComplete -= Once;
            callback(view.Transform);
        }
    }

    public void OnClick() { }

    void OnLoadComplete()
    {
        mActionAgent = (EntityAgent)mView.GetOrAddComponent(typeof(EntityAgent));
        mActionAgent.Init(Id);
        // Goes before the AI's Init, because it sets CurState to -1 and would undo a Startup made
        // there.
        FSM.Init();
        AIInstance.Init(this);
    }
}

/*
 * Carries a scene object and its components through one life. Components and data are put in
 * before Create, which makes the scene object and initialises them; each DoUpdate then initialises
 * late arrivals before it updates the components. SetDestroy only marks the entity and moves it
 * away, while DoRelease releases the components and destroys the scene object. Position, angles
 * and scale live in the data of CM_Transform, and some setters can also write them straight to the
 * scene object. ET_Unit runs its state machine, if it has one, ahead of that same update.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>One thing in a feature's world: a scene object with components, at most one of each class.</summary>
public class ET_Entity : Framework.IEntity
{
    /// <summary>Out of everybody's sight.</summary>
    static readonly Vector3 gone = new(-99999);

    /// <summary>
    /// Keyed by the type argument given to AddCom, so a lookup by a base class does not find a
    /// derived component. The order of adding is the order of initialising, updating and releasing.
    /// </summary>
    protected readonly System.Collections.Generic.OrderedDictionary<Type, CM_Component> components = [];
    readonly List<CM_Component> list = [];
    List<ET_Entity> _childEntities;

    public DT_Entity data { get; } = new();
    public LogicWorld world { get; set; }
    public WorldSnapshot snapshot { get; set; }
    public ET_Entity parentEntity { get; set; }
    public List<ET_Entity> childEntities => _childEntities ??= [];

    /// <summary>Null before <see cref="Create"/>, destroyed after the release.</summary>
    public SceneObject SceneObject { get; private set; }

    public Transform Transform => SceneObject.Transform;

    public T AddCom<T>() where T : CM_Component, new()
    {
        var component = new T();
        // Throws if the class is already present, before the new component gets an owner. Use
        // RequireCom where it may exist.
        components.Add(typeof(T), component);
        component.owner = this;
        return component;
    }

    public T GetCom<T>() where T : CM_Component => components.TryGetValue(typeof(T), out var component) ? (T)component : null;

    public T RequireCom<T>() where T : CM_Component, new() => GetCom<T>() ?? AddCom<T>();

    public void RemoveCom<T>() where T : CM_Component
    {
        if (GetCom<T>() is not { } component)
            return;
        component.DoRelease();
        components.Remove(typeof(T));
    }

    public virtual void Create()
    {
        // The name is read once here, so data.name has to be set before Create; LogicWorld.Finish
        // does so.
        SceneObject = new SceneObject(data.name);
        // With its owner set, the checker can mark this entity if something else destroys the
        // scene object.
        SceneObject.Add<EntityDestroyChecker>().owner = this;
        DoInitAllComponent();
        OnInitComponent();
    }

    public virtual void OnInitComponent() { }

    public void DoInitAllComponent()
    {
        // Goes by index and reads Count anew each round, so a component that another one adds in
        // its DoInit is initialised in the same pass.
        for (int i = 0; i < components.Count; i++)
        {
            var component = components.GetAt(i).Value;
            if (component.isDoInit)
                continue;
            component.DoInit();
            // Set only after DoInit has returned: if it throws, the next DoUpdate tries that
            // component again.
            component.isDoInit = true;
        }
    }

    /// <summary>Marks it; the world releases it once its model has settled.</summary>
    public virtual void SetDestroy(bool unbind)
    {
        if (data.isDestroy)
            return;
        if (SceneObject != null)
        {
            // Detached first, so that the local position below is a place in the world and not one
            // relative to the parent.
            if (unbind)
                Transform.SetParent(null);
            Transform.LocalPosition = gone;
        }
        data.isDestroy = true;
    }

    public virtual void DoUpdate(float deltaTime)
    {
        DoInitAllComponent();
        // Updates run over a copy, because a component may add or remove others meanwhile. One
        // added during the loop waits for the next call.
        for (int i = 0; i < components.Count; i++)
            list.Add(components.GetAt(i).Value);
        try
        {
            foreach (var component in list)
                component.DoUpdate(deltaTime);
        }
        finally
        {
            // Also emptied after an exception; otherwise the next call would update the leftover
            // components twice.
            list.Clear();
        }
    }

    /// <summary>Its model is there, clothes and textures included.</summary>
    public virtual bool IsSkinComplete() => false;

    public virtual void DoRelease()
    {
        // Set before the scene object goes, so that EntityDestroyChecker takes its destruction as
        // expected and stays silent.
        data.isDestroy = true;
        YLog.Debug($"entity{data.uid} release");
        for (int i = 0; i < components.Count; i++)
        {
            var component = components.GetAt(i).Value;
            // One failing component is logged and must not keep the others, or the scene object,
            // from being released.
            try
            {
                component.DoRelease();
            }
            catch (Exception e)
            {
                YLog.Error(e, data.name);
            }
        }
        components.Clear();
        EngineObject.Destroy(SceneObject);
    }

    public virtual void SetPosition(Vector3 position, bool updateAtOnce = false)
    {
        var transform = RequireCom<CM_Transform>().data;
        transform.Pos = position;
        if (!updateAtOnce)
            return;
        // The value is written to the scene object right here, so its change bit is taken back.
        transform.mask.SetBit((int)DT_TransformType.Pos, false);
        if (SceneObject != null)
            Transform.Position = position;
    }

    /// <summary>As it was set, not as the scene object stands.</summary>
    public virtual Vector3 GetPosition() => RequireCom<CM_Transform>().data.Pos;

    public virtual void SetLocalPosition(Vector3 position, bool updateAtOnce = false)
    {
        var transform = RequireCom<CM_Transform>().data;
        transform.LocalPos = position;
        if (!updateAtOnce)
            return;
        transform.mask.SetBit((int)DT_TransformType.LocalPos, false);
        if (SceneObject != null)
            Transform.LocalPosition = position;
    }

    public virtual Vector3 GetLocalPosition() => RequireCom<CM_Transform>().data.LocalPos;

    public virtual Vector3 GetEulerAngles() => RequireCom<CM_Transform>().data.EulerAngles;

    public virtual void SetScale(Vector3 scale, bool updateAtOnce = false)
    {
        var transform = RequireCom<CM_Transform>().data;
        transform.Scale = scale;
        if (!updateAtOnce)
            return;
        transform.mask.SetBit((int)DT_TransformType.Scale, false);
        if (SceneObject != null)
            Transform.LocalScale = scale;
    }

    public virtual void FaceTo(Vector3 direction) => RequireCom<CM_Transform>().FaceTo(direction);

    public virtual void SetEulerAngles(Vector3 angles) => RequireCom<CM_Transform>().data.EulerAngles = angles;

    /// <summary>Whoever calls puts the scene objects together.</summary>
    public void AddChildEntity(ET_Entity entity)
    {
        childEntities.Add(entity);
        entity.parentEntity = this;
    }
}

/// <summary>An entity that a state machine may drive.</summary>
public class ET_Unit : ET_Entity
{
    public override void DoUpdate(float deltaTime)
    {
        // The state machine goes first, so the components see in the same update what it has
        // decided.
        GetFSM()?.DoUpdate(deltaTime);
        base.DoUpdate(deltaTime);
    }

    public virtual IFsm GetFSM() => null;
}

public interface IFsm
{
    void DoUpdate(float deltaTime);
}

using System.Collections.Generic;

namespace Engine;

/// <summary>
/// A part of a scene object. Its callbacks are found by name on the most derived class that declares them, private ones too:
/// Awake, OnEnable, Start (may be a routine), FixedUpdate, Update, LateUpdate, OnDisable, OnDestroy,
/// OnPause(bool), OnFocus(bool), OnQuit.
/// </summary>
public abstract class Component : EngineObject
{
    internal SceneObject Owner;
    internal ComponentState State;
    internal Callbacks Callbacks;

    public SceneObject SceneObject
    {
        get
        {
            ThrowIfDestroyed();
            return Owner;
        }
    }

    public Transform Transform
    {
        get
        {
            ThrowIfDestroyed();
            return Owner.Transform;
        }
    }

    /// <summary>A component carries its object's name.</summary>
    public override string Name
    {
        get => Owner is null ? "" : Owner.Name;
        set
        {
            if (Owner is not null)
                Owner.Name = value;
        }
    }

    /// <summary>Switched on and its object active.</summary>
    public bool IsLive => (State & ComponentState.Enabled) != 0;

    /// <summary>Its own switch. Only behaviours, renderers and colliders care.</summary>
    public bool Enabled
    {
        get => !switchedOff;
        set
        {
            if (switchedOff != value)
                return;
            switchedOff = !value;
            if (Owner is not null && !IsDestroyed)
                Owner.Refresh(this);
        }
    }

    [Authored] bool switchedOff;

    public T Get<T>() where T : class => SceneObject.Get<T>();
    public T GetInChildren<T>(bool includeInactive = false) where T : class => SceneObject.GetInChildren<T>(includeInactive);
    public T GetInParents<T>(bool includeInactive = false) where T : class => SceneObject.GetInParents<T>(includeInactive);
    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class => SceneObject.GetAllInChildren<T>(includeInactive);

    protected override void OnDestroying()
    {
        if (Owner is not null)
            Owner.Detach(this);
    }

    /// <summary>Copies authored state that no field shows (a copy's fields are set already).</summary>
    protected internal virtual void CopyTo(Component copy, Cloner cloner) { }

    /// <summary>Called when the object's parent, or a parent further up, has changed.</summary>
    protected internal virtual void OnParentChanged() { }
}

[System.Flags]
enum ComponentState
{
    None = 0,
    Awake = 1,
    Enabled = 2,
    Started = 4,
    Queued = 8,
    HasRoutines = 16,
}

/// <summary>A component with routines: the base of everything that acts over frames.</summary>
public abstract class Behaviour : Component
{
    /// <summary>It has been destroyed, whether it ever woke or not.</summary>
    public event System.Action Ended;

    /// <summary>Runs the first step at once; ends with this component.</summary>
    public Routine StartRoutine(System.Collections.IEnumerator steps) => Routines.Start(this, steps);

    public void StopRoutine(Routine routine) => routine?.Stop();

    public void StopAllRoutines() => Routines.StopAll(this);

    protected override void OnDestroyed() => Ended?.Invoke();
}

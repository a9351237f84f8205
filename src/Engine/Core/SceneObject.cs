/*
 * Holds an object's components and decides when their callbacks run. IsActive is worked out from
 * the object's own switch, its scene, the template and forming flags and its parent; RefreshActive
 * updates it and passes the change to the components, then to the children. Refresh takes one
 * component through Awake, the queueing of Start and OnEnable, or puts it to sleep. Destruction
 * has two steps: OnDestroying sends the notices while the tree still stands, and OnDestroyed then
 * empties the component list. Callbacks may change the object while it is being worked on, so
 * these loops go by index and check the state again.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A named node of a scene with its components. Its place in the tree is its <see cref="Transform"/>.</summary>
public sealed class SceneObject : EngineObject
{
    /// <summary>
    /// The transform is the first entry from the constructor on, and ExchangeTransform keeps it
    /// there.
    /// </summary>
    readonly List<Component> components = [];
    Transform transform;
    string name;
    /// <summary>
    /// The flag dying is set once destruction begins. It stops a second pass and lets Detach accept
    /// the transform.
    /// </summary>
    bool activeSelf = true, dying;

    /// <summary>Part of a template: nothing in it wakes.</summary>
    internal bool IsTemplate;

    /// <summary>Being put together: its components wake when it is finished.</summary>
    internal bool IsForming;

    public SceneObject(string name = "", Transform parent = null, bool ui = false) : this(name, ui)
    {
        Scene.Place(this, parent);
    }

    /// <summary>Without a place: for templates and copies.</summary>
    internal SceneObject(string name, bool ui)
    {
        this.name = name;
        // Set up by hand and not through Attach, so it is not registered with Loop here.
        transform = ui ? new RectTransform() : new Transform();
        transform.Owner = this;
        transform.Callbacks = Callbacks.Of(transform.GetType());
        components.Add(transform);
    }

    public override string Name
    {
        get => name;
        set => name = value ?? "";
    }

    public Transform Transform
    {
        get
        {
            ThrowIfDestroyed();
            return transform;
        }
    }

    /// <summary>The UI rectangle, or null for an object that has none.</summary>
    public RectTransform Rect => Transform as RectTransform;

    /// <summary>0 to 31, see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public string Tag { get; set; } = "Untagged";

    /// <summary>Its own and every descendant's, inactive ones too.</summary>
    public void SetLayerOfAll(int layer)
    {
        Layer = layer;
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.SetLayerOfAll(layer);
    }

    public Scene Scene { get; internal set; }

    public bool ActiveSelf => activeSelf;

    /// <summary>Itself and all its parents are active.</summary>
    public bool IsActive { get; private set; }

    public void SetActive(bool active)
    {
        ThrowIfDestroyed();
        if (activeSelf == active)
            return;
        // Kept even below an inactive parent. RefreshActive then finds IsActive unchanged and
        // calls nothing; the switch takes effect when the parent becomes active.
        activeSelf = active;
        RefreshActive();
    }

    /// <summary>Survives a scene load that replaces the others.</summary>
    public void KeepAcrossLoads()
    {
        // Root lists hold only objects without a parent, so the call does nothing on a child.
        if (Transform.Parent == null)
            Scene.Persistent.Take(this);
    }

    public IReadOnlyList<Component> Components => components;

    public T Add<T>() where T : Component => (T)Add(typeof(T));

    /// <summary>On an active object the component has woken when this returns.</summary>
    public Component Add(Type type)
    {
        ThrowIfDestroyed();
        // An object has one transform, so asking for a rectangle returns the present one or
        // replaces the plain transform instead of adding a second.
        if (type == typeof(RectTransform))
            return transform as RectTransform ?? ExchangeTransform();
        // Required components are added first, with their own requirements, so that they are there
        // when this one's Awake runs. One of a derived type satisfies the requirement too.
        foreach (RequiresAttribute requires in type.GetCustomAttributes(typeof(RequiresAttribute), true))
            if (Get(requires.Component) == null)
                Add(requires.Component);
        var component = (Component)Activator.CreateInstance(type, nonPublic: true);
        Attach(component);
        // On an inactive object Awake does not run here; it waits until RefreshActive finds the
        // object active.
        if (!IsForming && !IsTemplate)
            Refresh(component);
        return component;
    }

    internal void Attach(Component component)
    {
        // Owner and Callbacks are filled in before the component is registered or refreshed, as
        // Refresh reads Callbacks without a check.
        component.Owner = this;
        component.Callbacks = Callbacks.Of(component.GetType());
        components.Add(component);
        if (!IsTemplate)
            Loop.Register(component);
    }

    internal void Detach(Component component)
    {
        if (ReferenceEquals(component, transform) && !IsDestroyed && !dying)
            throw new InvalidOperationException("a transform goes with its object");
        // OnDisable and OnDestroy run while the component is still listed, so its code can still
        // reach its neighbours through Get. Only then is it removed and its routines stopped.
        Sleep(component);
        NotifyDestroy(component);
        components.Remove(component);
        Loop.Unregister(component);
        Routines.StopAll(component);
    }

    RectTransform ExchangeTransform()
    {
        var old = transform;
        var rect = new RectTransform { Owner = this, Callbacks = Callbacks.Of(typeof(RectTransform)) };
        // Takes over the old one's index, and the field is switched before HandOver, so Transform
        // already returns the rectangle during it.
        components[components.IndexOf(old)] = rect;
        transform = rect;
        old.HandOver(rect);
        return rect;
    }

    public T Get<T>() where T : class
    {
        // T may be an interface. Components are tried in list order and the first match wins.
        ThrowIfDestroyed();
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    public Component Get(Type type)
    {
        ThrowIfDestroyed();
        foreach (var component in components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    public T GetOrAdd<T>() where T : Component => Get<T>() ?? Add<T>();

    public void GetAll<T>(List<T> into) where T : class
    {
        ThrowIfDestroyed();
        foreach (var component in components)
            if (component is T found)
                into.Add(found);
    }

    /// <summary>
    /// Depth first, the object itself before its children. Whether a child counts as inactive is judged by the
    /// switches below this object only, never by its own or its parents'.
    /// </summary>
    public T GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (Get<T>() is { } own)
            return own;
        for (int i = 0; i < transform.ChildCount; i++)
        {
            var child = transform.GetChild(i).Owner;
            // A child that is switched off hides its whole branch, even grandchildren whose own
            // switch is on.
            if ((includeInactive || child.activeSelf) && child.GetInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetAllInChildren(found, includeInactive);
        return found;
    }

    public void GetAllInChildren<T>(List<T> into, bool includeInactive = false) where T : class
    {
        // Appends without clearing the list; Scene.FindAll relies on this to gather the finds of
        // many roots in one list.
        GetAll(into);
        for (int i = 0; i < transform.ChildCount; i++)
        {
            var child = transform.GetChild(i).Owner;
            if (includeInactive || child.activeSelf)
                child.GetAllInChildren(into, includeInactive);
        }
    }

    /// <summary>This object first, then upwards.</summary>
    public T GetInParents<T>(bool includeInactive = false) where T : class
    {
        // Inactive objects are passed over but do not end the walk: from a switched-off child, a
        // component on its active parent is still found.
        for (var t = Transform; t != null; t = t.Parent)
            if ((includeInactive || t.Owner.IsActive) && t.Owner.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>An active object of any scene, by name or by path ("/" between the names).</summary>
    public static SceneObject Find(string nameOrPath) => Scene.Find(nameOrPath);

    internal void RefreshActive()
    {
        // Reads the parent's stored IsActive, so a parent has to be updated before its children. A
        // root needs only its own conditions.
        bool active = activeSelf && Scene is not null && !IsTemplate && !IsForming
            && (transform.Parent is not { } parent || parent.Owner.IsActive);
        if (active == IsActive)
            return;
        // Set before anything is called, because Refresh and the children read it.
        IsActive = active;
        for (int i = 0; i < components.Count; i++)
        {
            Refresh(components[i]);
            // A callback may have switched the object back. If OnEnable calls SetActive(false),
            // the nested call sets IsActive to false and refreshes everything itself, so this
            // outer pass must stop or it would work with an outdated value.
            if (IsActive != active)
                return;
        }
        // Children follow after all components of this object, so a parent's Awake and OnEnable
        // come before theirs.
        for (int i = 0; i < transform.ChildCount; i++)
        {
            transform.GetChild(i).Owner.RefreshActive();
            if (IsActive != active)
                return;
        }
    }

    /// <summary>Brings a component's state in line with its object and its own switch.</summary>
    internal void Refresh(Component component)
    {
        // Depends on the object alone: a component whose own switch is off still gets Awake. The
        // flag is set before the call, so a nested Refresh does not wake it twice.
        if (IsActive && (component.State & ComponentState.Awake) == 0)
        {
            component.State |= ComponentState.Awake;
            Loop.Guard(component.Callbacks.Awake, component, "Awake");
            if (component.IsDestroyed)
                return;
        }
        // Worked out after Awake, which may have switched off the object or the component.
        bool live = IsActive && component.Enabled;
        if (live == component.IsLive)
            return;
        if (live)
        {
            component.State |= ComponentState.Enabled;
            // The Started and Queued bits prevent a second entry when a component goes off and on
            // again.
            if (component.Callbacks.Start != null && (component.State & (ComponentState.Started | ComponentState.Queued)) == 0)
                Loop.QueueStart(component);
            Loop.Guard(component.Callbacks.OnEnable, component, "OnEnable");
        }
        else
        {
            Sleep(component);
        }
    }

    static void Sleep(Component component)
    {
        if (!component.IsLive)
            return;
        // Only the Enabled bit goes. Awake and Started stay, so the next time it comes on it gets
        // OnEnable but no second Awake or Start.
        component.State &= ~ComponentState.Enabled;
        Loop.Guard(component.Callbacks.OnDisable, component, "OnDisable");
    }

    /// <summary>The parent hears first, with its children still there; a child that is moved out meanwhile survives.</summary>
    protected override void OnDestroying()
    {
        if (dying)
            return;
        dying = true;
        // Every component gets its OnDisable before the first OnDestroy runs, so none is still
        // enabled because of its place in the list.
        for (int i = 0; i < components.Count; i++)
            Sleep(components[i]);
        for (int i = 0; i < components.Count; i++)
            NotifyDestroy(components[i]);
        while (transform.ChildCount > 0)
        {
            // Taken from the end, and the count is read anew because callbacks may move children
            // out.
            var child = transform.GetChild(transform.ChildCount - 1).Owner;
            DestroyNow(child);
            // A child already being destroyed returns early from OnDestroying and does not detach
            // itself. Dropping it here lets the loop end; the field is used because the Transform
            // property throws on a destroyed object.
            if (transform.ChildCount > 0 && ReferenceEquals(transform.GetChild(transform.ChildCount - 1).Owner, child))
                transform.Drop(child.transform);
        }
        Scene.Remove(this);
    }

    protected override void OnDestroyed()
    {
        for (int i = components.Count - 1; i >= 0; i--)
        {
            var component = components[i];
            components.RemoveAt(i);
            Loop.Unregister(component);
            Routines.StopAll(component);
            component.State = ComponentState.None;
            // Owner is null only while DestroyNow runs; afterwards the destroyed component refers
            // to its former object again.
            component.Owner = null;
            DestroyNow(component);
            component.Owner = this;
        }
        IsActive = false;
    }

    static void NotifyDestroy(Component component)
    {
        // A component that never woke gets no OnDestroy unless its callbacks ask for it
        // regardless. Clearing the Awake bit keeps the others from hearing it twice.
        if ((component.State & ComponentState.Awake) == 0 && !component.Callbacks.AlwaysNotifyDestroy)
            return;
        component.State &= ~ComponentState.Awake;
        Loop.Guard(component.Callbacks.OnDestroy, component, "OnDestroy");
    }
}

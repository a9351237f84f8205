using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Place, turn and size of a scene object, and its place in the tree.
/// Left-handed, x right, y up, z forward; angles in degrees, applied about z, then x, then y.
/// Matrices are for row vectors: the translation stands in the last row.
/// </summary>
public class Transform : Component
{
    readonly List<Transform> children = [];
    Transform parent;

    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;

    Matrix4x4 world = Matrix4x4.Identity;
    bool dirty = true;

    /// <summary>Counts up when the placement in the world may have changed since <see cref="LocalToWorld"/> was last read.</summary>
    public int Version { get; private set; }

    public Transform Parent => parent;

    public Transform Root => parent is null ? this : parent.Root;

    public int ChildCount => children.Count;

    public Transform GetChild(int index) => children[index];

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            Touch();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;
            localRotation = value;
            Touch();
        }
    }

    /// <summary>Degrees, read back as 0 to 360.</summary>
    public Vector3 LocalEuler
    {
        get => Angles.FromRotation(localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;
            localScale = value;
            Touch();
        }
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = parent is null ? value : parent.ToLocalPoint(value);
    }

    public Quaternion Rotation
    {
        get => parent is null ? localRotation : Quaternion.Normalize(parent.Rotation * localRotation);
        set => LocalRotation = parent is null ? value : Quaternion.Normalize(Quaternion.Conjugate(parent.Rotation) * value);
    }

    public Vector3 Euler
    {
        get => Angles.FromRotation(Rotation);
        set => Rotation = Angles.ToRotation(value);
    }

    /// <summary>The scale in the world, as far as a turned child of a stretched parent has one.</summary>
    public Vector3 WorldScale
    {
        get
        {
            var m = LocalToWorld;
            var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Rotation));
            var s = m * turn;
            return new(s.M11, s.M22, s.M33);
        }
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (dirty)
            {
                world = LocalMatrix;
                if (parent is not null)
                    world *= parent.LocalToWorld;
                dirty = false;
            }
            return world;
        }
    }

    /// <summary>All zero where the object has no extent.</summary>
    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out var inverse) ? inverse : default;

    public Matrix4x4 LocalMatrix
    {
        get
        {
            var m = Matrix4x4.CreateFromQuaternion(localRotation);
            m.M11 *= localScale.X; m.M12 *= localScale.X; m.M13 *= localScale.X;
            m.M21 *= localScale.Y; m.M22 *= localScale.Y; m.M23 *= localScale.Y;
            m.M31 *= localScale.Z; m.M32 *= localScale.Z; m.M33 *= localScale.Z;
            m.Translation = LocalPosition;
            return m;
        }
    }

    public Vector3 ToWorldPoint(Vector3 local) => Vector3.Transform(local, LocalToWorld);
    public Vector3 ToLocalPoint(Vector3 world) => Vector3.Transform(world, WorldToLocal);

    /// <summary>Turned only: length stays.</summary>
    public Vector3 ToWorldDirection(Vector3 local) => Vector3.Transform(local, Rotation);
    public Vector3 ToLocalDirection(Vector3 world) => Vector3.Transform(world, Quaternion.Conjugate(Rotation));

    public void Place(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    /// <summary>Turns about the object's own axes (or the world's), in degrees.</summary>
    public void Turn(Vector3 euler, bool inWorld = false)
    {
        var turn = Angles.ToRotation(euler);
        if (inWorld)
            Rotation = Quaternion.Normalize(turn * Rotation);
        else
            LocalRotation = Quaternion.Normalize(localRotation * turn);
    }

    public void LookAt(Vector3 target, Vector3? up = null) => Rotation = Angles.Look(target - Position, up);

    /// <summary>
    /// Moves below another object, or to the top of its scene. Keeping the world placement moves the local values;
    /// a parent without extent keeps them as they are.
    /// </summary>
    public void SetParent(Transform to, bool keepWorld = true)
    {
        if (ReferenceEquals(to, parent) || to is null && parent is null)
            return;
        if (to == null && to is not null)
            throw new MissingObjectException("the new parent has been destroyed");
        for (var t = to; t is not null; t = t.parent)
            if (ReferenceEquals(t, this))
                throw new InvalidOperationException($"{Name} can't go below itself");

        var before = keepWorld ? LocalToWorld : default;
        var rotation = keepWorld ? Rotation : default;
        var scene = Owner.Scene;
        Loosen();
        if (to is null)
        {
            scene ??= Scene.Active;
            scene.Take(Owner);
        }
        else
        {
            if (scene is not null)
                Scene.Leave(Owner);
            parent = to;
            to.children.Add(this);
            Scene.Assign(Owner, to.Owner.Scene);
        }
        if (keepWorld)
            Restore(before, rotation);
        Touch();
        TellParentChanged();
        Owner.RefreshActive();
    }

    void Restore(Matrix4x4 before, Quaternion rotation)
    {
        var inverse = Matrix4x4.Identity;
        if (parent is not null && !Matrix4x4.Invert(parent.LocalToWorld, out inverse))
            return;
        Rotation = rotation;
        var local = before * inverse;
        var s = local * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(localRotation));
        var scale = new Vector3(s.M11, s.M22, s.M33);
        // What comes out from under a parent without extent has none to keep.
        if (scale.X != 0 && scale.Y != 0 && scale.Z != 0)
            LocalScale = scale;
        LocalPosition = local.Translation;
    }

    internal void Attach(Transform to)
    {
        parent = to;
        to.children.Add(this);
        Scene.Assign(Owner, to.Owner.Scene);
        Touch();
        TellParentChanged();
        Owner.RefreshActive();
    }

    void Loosen()
    {
        var old = parent;
        parent = null;
        if (old is null)
            return;
        old.children.Remove(this);
        old.OnChildrenChanged();
    }

    internal void Drop(Transform child)
    {
        children.Remove(child);
        child.parent = null;
        OnChildrenChanged();
    }

    /// <summary>Position among its siblings; the last is drawn on top in a canvas.</summary>
    public int SiblingIndex
    {
        get => parent is not null ? parent.children.IndexOf(this) : Owner.Scene?.IndexOf(Owner) ?? 0;
        set
        {
            if (parent is null)
            {
                Owner.Scene?.Move(Owner, value);
                return;
            }
            int now = parent.children.IndexOf(this);
            int then = Math.Clamp(value, 0, parent.children.Count - 1);
            if (now == then)
                return;
            parent.children.RemoveAt(now);
            parent.children.Insert(then, this);
            parent.OnChildrenChanged();
        }
    }

    public void SetFirst() => SiblingIndex = 0;
    public void SetLast() => SiblingIndex = int.MaxValue;

    /// <summary>A direct child by name, or a path "a/b/c"; inactive ones too.</summary>
    public Transform Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            if (name == "..")
            {
                at = at.parent;
            }
            else if (name != "")
            {
                var from = at;
                at = null;
                foreach (var child in from.children)
                    if (child.Name == name)
                    {
                        at = child;
                        break;
                    }
            }
            if (at is null)
                return null;
        }
        return at;
    }

    /// <summary>Itself or any descendant by name, depth first; inactive ones too.</summary>
    public Transform FindDeep(string name)
    {
        if (Name == name)
            return this;
        foreach (var child in children)
            if (child.FindDeep(name) is { } found)
                return found;
        return null;
    }

    public bool IsBelow(Transform other)
    {
        for (var t = this; t is not null; t = t.parent)
            if (ReferenceEquals(t, other))
                return true;
        return false;
    }

    /// <summary>This placement, or one above it, has changed.</summary>
    protected void Touch()
    {
        // A dirty node's children are dirty too.
        if (dirty)
            return;
        dirty = true;
        Version++;
        OnMoved();
        foreach (var child in children)
            child.Touch();
    }

    protected virtual void OnMoved() { }

    protected virtual void OnChildrenChanged() { }

    void TellParentChanged()
    {
        parent?.OnChildrenChanged();
        TellParentChanged(this);
    }

    static void TellParentChanged(Transform t)
    {
        var components = t.Owner.Components;
        for (int i = 0; i < components.Count; i++)
            components[i].OnParentChanged();
        foreach (var child in t.children)
            TellParentChanged(child);
    }

    /// <summary>Another transform takes this one's place in the tree.</summary>
    internal void HandOver(Transform to)
    {
        to.localPosition = localPosition;
        to.localRotation = localRotation;
        to.localScale = localScale;
        to.parent = parent;
        if (parent is not null)
            parent.children[parent.children.IndexOf(this)] = to;
        foreach (var child in children)
        {
            child.parent = to;
            to.children.Add(child);
        }
        children.Clear();
        parent = null;
        to.Touch();
        TellParentChanged(to);
    }

    protected internal override void CopyTo(Component copy, Cloner cloner)
    {
        var t = (Transform)copy;
        t.localPosition = localPosition;
        t.localRotation = localRotation;
        t.localScale = localScale;
        t.dirty = true;
    }
}

using System;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Engine;

/// <summary>
/// Anything the engine can destroy: scene objects, components, textures, materials and so on.
/// A destroyed object equals null. <c>?.</c>, <c>??</c> and <c>is null</c> don't know that: compare with <c>== null</c>, or ask
/// for <see cref="EngineObjects.Alive"/>.
/// </summary>
public abstract class EngineObject
{
    static int lastId;

    public int Id { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    public ObjectFlags Flags { get; set; }

    public bool IsDestroyed { get; private set; }

    public static bool operator ==(EngineObject a, EngineObject b)
    {
        bool noA = a is null || a.IsDestroyed;
        bool noB = b is null || b.IsDestroyed;
        return noA || noB ? noA == noB : ReferenceEquals(a, b);
    }

    public static bool operator !=(EngineObject a, EngineObject b) => !(a == b);

    public static implicit operator bool(EngineObject o) => o is not null && !o.IsDestroyed;

    // By identity, so that a destroyed object can still be found as a key.
    public sealed override bool Equals(object other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => Id;

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>Destroys at the end of the frame, or some seconds of game time later. Nothing happens to what is gone already.</summary>
    public static void Destroy(EngineObject o, float delay = 0)
    {
        if (o)
            Graveyard.Bury(o, delay);
    }

    /// <summary>Destroys before the call returns, callbacks included.</summary>
    public static void DestroyNow(EngineObject o)
    {
        if (!o)
            return;
        o.OnDestroying();
        o.IsDestroyed = true;
        o.OnDestroyed();
    }

    /// <summary>
    /// A copy with its children and components; references that point inside the original point inside the copy.
    /// A copied scene object is named after its template with "(Clone)" behind.
    /// </summary>
    public static T Instantiate<T>(T original, Transform parent = null, bool keepWorld = false) where T : EngineObject =>
        (T)Cloner.Copy(original, parent, keepWorld);

    /// <summary>Everything still works here.</summary>
    protected virtual void OnDestroying() { }

    /// <summary>Frees what only this object holds.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>A copy of an asset object (material, mesh, font...); scene objects and components are copied by the engine.</summary>
    protected internal virtual EngineObject CopyAsset() =>
        throw new InvalidOperationException($"{GetType().Name} can't be copied");

    protected void ThrowIfDestroyed([CallerMemberName] string member = "")
    {
        if (IsDestroyed)
            throw new MissingObjectException($"{member} of {this}, which has been destroyed");
    }
}

public static class EngineObjects
{
    /// <summary>Null when it has been destroyed, so that <c>?.</c>, <c>??</c> and <c>is</c> see it: <c>bubble.Alive()?.Hide()</c>.</summary>
    public static T Alive<T>(this T o) where T : EngineObject => o ? o : null;
}

[Flags]
public enum ObjectFlags
{
    None = 0,
    Hidden = 1,
    DontSave = 2,
}

/// <summary>Touching a destroyed object.</summary>
public sealed class MissingObjectException(string message) : NullReferenceException(message);

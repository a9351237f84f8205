/*
 * Moves one value from a start to an end through a setter. Tween calls Show with the eased way,
 * which blends the two and hands the result out; the blend function is chosen once for each T. The
 * start is given or read at the first Show, and then kept for rewinding.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>Changes one value. Without a given start it begins at what the getter answers when its delay is over.</summary>
public sealed class ValueTween<T> : Tween
{
    /// <summary>
    /// For a type that Blend doesn't know, this initializer fails, and the exception arrives
    /// wrapped in a TypeInitializationException.
    /// </summary>
    static readonly Func<T, T, float, T> blend = (Func<T, T, float, T>)Blend();

    readonly Func<T> get;
    readonly Action<T> set;
    readonly T to;
    readonly float duration;
    T from;
    bool hasStart;

    internal ValueTween(Func<T> get, Action<T> set, T to, float duration)
    {
        this.get = get;
        this.set = set;
        this.to = to;
        this.duration = MathF.Max(duration, 0);
    }

    internal ValueTween(T from, T to, float duration, Action<T> set) : this(null, set, to, duration)
    {
        this.from = from;
        hasStart = true;
    }

    public override float Duration => duration;

    /// <summary>a + (b - a) * t, beyond 0 and 1 too. With a "b" from zero it scales.</summary>
    static Delegate Blend()
    {
        if (typeof(T) == typeof(float))
            return (Func<float, float, float, float>)((a, b, t) => a + (b - a) * t);
        if (typeof(T) == typeof(Vector2))
            return (Func<Vector2, Vector2, float, Vector2>)((a, b, t) => a + (b - a) * t);
        if (typeof(T) == typeof(Vector3))
            return (Func<Vector3, Vector3, float, Vector3>)((a, b, t) => a + (b - a) * t);
        if (typeof(T) == typeof(Vector4))
            return (Func<Vector4, Vector4, float, Vector4>)((a, b, t) => a + (b - a) * t);
        if (typeof(T) == typeof(Color))
            return (Func<Color, Color, float, Color>)((a, b, t) => a * (1 - t) + b * t);
        throw new NotSupportedException($"no tween of {typeof(T).Name}");
    }

    /// <summary>a + b.</summary>
    static T Add(T a, T b) => blend(default, blend(a, b, 0.5f), 2);

    protected override void Show(float way, int rounds)
    {
        // A restart doesn't read the start again, since hasStart stays set.
        if (!hasStart)
        {
            from = get();
            hasStart = true;
        }
        set(blend(from, IsRelative ? Add(from, to) : to, way + rounds));
    }

    internal override void Rewind()
    {
        base.Rewind();
        // Before the first Show a tween with a getter has changed nothing, so there is nothing to
        // put back.
        if (hasStart && (Target is null || !Target.IsDestroyed))
            set(from);
    }
}

using System;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Movements around a value that stays what it was, however they end.</summary>
static class Wobble
{
    public static readonly ConditionalWeakTable<Transform, Tween> Scales = [], Places = [];

    /// <param name="running">One at a time for each object.</param>
    public static Tween Start(
        ConditionalWeakTable<Transform, Tween> running, Transform target, Func<Vector3> get, Action<Vector3> set, float seconds, Func<float, Vector3> offset)
    {
        if (running.TryGetValue(target, out var before))
            before.Kill();
        Vector3? rest = null;
        void Return()
        {
            if (rest is { } value && !target.IsDestroyed)
                set(value);
            rest = null;
        }

        void Show(float t)
        {
            rest ??= get();
            if (t < 1)
                set(rest.Value + offset(t));
            else
                Return();
        }

        var tween = Tween.Between(0f, 1f, seconds, Show).SetEase(Ease.Linear).SetTarget(target).OnKill(Return);
        running.AddOrUpdate(target, tween);
        return tween;
    }

    /// <summary>-1 to 1, another way each time that the whole number changes.</summary>
    public static float Noise(float at, int axis)
    {
        float from = MathF.Floor(at), t = at - from;
        return float.Lerp(Random(from), Random(from + 1), t * t * (3 - 2 * t));

        float Random(float step)
        {
            float v = MathF.Sin(step * 12.9898f + axis * 78.233f) * 43758.547f;
            return step == 0 ? 0 : (v - MathF.Floor(v)) * 2 - 1;
        }
    }
}

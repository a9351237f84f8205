using System.Numerics;

namespace Engine;

public static class Axes
{
    /// <summary>The vector with another value on one axis. Writing through a changing index (<c>v[axis] = x</c>) can hit the wrong axis once the runtime has optimised a loop.</summary>
    public static Vector2 With(this Vector2 v, int axis, float value) => axis == 0 ? new(value, v.Y) : new(v.X, value);
}

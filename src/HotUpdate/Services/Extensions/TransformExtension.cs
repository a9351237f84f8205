/*
 * Reads and sets a component's transform in calls that can be chained, because a setter writes at
 * once and returns the component it was given. The single-axis and single-number forms build a
 * whole vector first. For local values they pass it to the vector overload, which does the
 * writing; PositionY writes for itself.
 */
using System.Numerics;

public static partial class TransformExtension
{
    public static Vector3 GetLocalPosition<T>(this T component) where T : Component => component.Transform.LocalPosition;

    /// <summary>The origin for nothing.</summary>
    public static Vector3 GetPosition<T>(this T o) where T : EngineObject => TransformOf(o)?.Position ?? Vector3.Zero;

    public static T LocalPosition<T>(this T component, Vector3 position) where T : Component
    {
        component.Transform.LocalPosition = position;
        return component;
    }

    public static T LocalPosition<T>(this T component, float x, float y, float z) where T : Component => component.LocalPosition(new Vector3(x, y, z));

    /// <summary>
    /// X and Z are read back from the transform, so (1, 2, 3) with y = 5 becomes (1, 5, 3).
    /// </summary>
    public static T LocalPositionY<T>(this T component, float y) where T : Component =>
        component.LocalPosition(component.Transform.LocalPosition with { Y = y });

    public static T LocalPositionZ<T>(this T component, float z) where T : Component =>
        component.LocalPosition(component.Transform.LocalPosition with { Z = z });

    /// <summary>
    /// Sets the height in world space; under a parent that is moved or turned the result differs
    /// from LocalPositionY.
    /// </summary>
    public static T PositionY<T>(this T component, float y) where T : Component
    {
        component.Transform.Position = component.Transform.Position with { Y = y };
        return component;
    }

    public static T LocalRotation<T>(this T component, Quaternion rotation) where T : Component
    {
        component.Transform.LocalRotation = rotation;
        return component;
    }

    public static T LocalRotationIdentity<T>(this T component) where T : Component => component.LocalRotation(Quaternion.Identity);

    public static T LocalScale<T>(this T component, float scale) where T : Component => component.LocalScale(new Vector3(scale));

    public static T LocalScale<T>(this T component, Vector3 scale) where T : Component
    {
        component.Transform.LocalScale = scale;
        return component;
    }

    /// <summary>
    /// Lines the component up with its parent: no offset, no turn, scale 1 on all axes.
    /// </summary>
    public static T LocalIdentity<T>(this T component) where T : Component =>
        component.LocalPosition(Vector3.Zero).LocalRotationIdentity().LocalScale(1);
}

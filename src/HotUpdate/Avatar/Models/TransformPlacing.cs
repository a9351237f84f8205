using System.Numerics;

static class TransformPlacing
{
    /// <summary>To the place of a new parent itself, whatever its placement was.</summary>
    public static void PutBelow(this Transform transform, Transform parent, Vector3 position = default)
    {
        transform.SetParent(parent, false);
        transform.LocalPosition = position;
        transform.LocalRotation = Quaternion.Identity;
        transform.LocalScale = Vector3.One;
    }
}

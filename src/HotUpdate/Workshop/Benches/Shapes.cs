using System.Numerics;

/// <summary>Stand-ins for things that have no model yet.</summary>
public static class Shapes
{
    public static SceneObject Add(Transform parent, PlainShapeKind kind, Vector3 size, Color color, Vector3 place)
    {
        var made = new SceneObject(kind.ToString(), parent);
        made.Transform.LocalPosition = place;
        // It reads its numbers when it wakes.
        made.SetActive(false);
        var shape = made.Add<PlainShape>();
        (shape.Kind, shape.Size, shape.Color) = (kind, size, color);
        made.SetActive(true);
        return made;
    }
}

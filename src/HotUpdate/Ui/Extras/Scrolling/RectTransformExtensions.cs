/// <summary>
/// Fetches the first or last child of a transform, giving null for one without children instead of
/// asking for an index that does not exist.
/// </summary>
public static class RectTransformExtensions
{
    public static RectTransform GetFirstChild(this RectTransform rect) => rect.ChildCount == 0 ? null : rect.GetChild(0).GetRectTransform();

    public static RectTransform GetLastChild(this RectTransform rect) => rect.ChildCount == 0 ? null : rect.GetChild(rect.ChildCount - 1).GetRectTransform();
}

/// <summary>
/// On a RectTransform C# prefers the more specific overloads, so these serve callers that hold a
/// plain Transform.
/// </summary>
public static class TransformExtensions
{
    public static Transform GetFirstChild(this Transform transform) => transform.ChildCount == 0 ? null : transform.GetChild(0);

    public static Transform GetLastChild(this Transform transform) => transform.ChildCount == 0 ? null : transform.GetChild(transform.ChildCount - 1);
}

namespace Engine;

/// <summary>
/// Blend shapes that animations move on a whole object, not on one mesh, reach every mesh below this one.
/// For figures whose face is made of parts in different places of the tree.
/// </summary>
public sealed class ShapeScope : Component;

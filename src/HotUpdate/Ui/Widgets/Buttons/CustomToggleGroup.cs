/*
 * Brings a row of toggles to a wanted count: surplus children are destroyed from the end, missing
 * ones are instantiated from the item's template and joined to this group. EnsureSize looks the
 * template's path up when path is empty and then keeps it, so a path that is already set wins over
 * the item type. Clear empties the row but leaves path as it is.
 */
using System;

/// <summary>A row of toggles that grows and shrinks from an item's template.</summary>
public class CustomToggleGroup : ToggleGroup
{
    [Runtime] public string path;

    /// <summary>Told the index of every <see cref="CustomToggle"/> that is tapped, also of the one that is on.</summary>
    [Runtime] public Action<int> OnToggleClick;

    public int childCount => Transform.ChildCount;

    public void EnsureSize<T>(int totalCount) => EnsureSize(typeof(T), totalCount);

    public void EnsureSize(Type item, int totalCount)
    {
        if (string.IsNullOrEmpty(path))
            path = UITypeConst.GetPrefabUrl(item);
        while (childCount > Math.Max(totalCount, 0))
            Drop(Transform.GetChild(childCount - 1));
        for (int missing = totalCount - childCount; missing > 0; missing--)
        {
            var made = ResourcesMgr.InstantiateSync(UITypeConst.Folder + path + ".prefab");
            if (made == null)
                return;
            made.Transform.SetParent(Transform);
            made.Transform.LocalScale = System.Numerics.Vector3.One;
            if (made.Get<Toggle>() is { } toggle)
                toggle.Group = this;
            else
                YLog.Error($"Prefab: ({item.Name}) toggle component is missing!");
        }
    }

    public T GetChild<T>(int index) where T : class => Transform.GetChild(index).Get<T>();

    public void Clear()
    {
        while (childCount > 0)
            Drop(Transform.GetChild(childCount - 1));
    }

    static void Drop(Transform child)
    {
        if (child.Get<Toggle>() is { } toggle)
            toggle.Group = null;
        // Has to take effect at once: both loops that call Drop read childCount again, and a child
        // that lingered would keep them running.
        EngineObject.DestroyNow(child.SceneObject);
    }
}

using System;
using System.Collections.Generic;

/// <summary>
/// A list of any length that makes its cells from an item class's template and keeps those that scroll out of view for the next ones.
/// Set <see cref="provideData"/>, then call EnsureSize.
/// </summary>
public abstract class CustomLoopScrollRect : LoopScrollList, ICellProvider, ICellSource
{
    readonly Dictionary<UIType, Stack<SceneObject>> pools = [];
    readonly Dictionary<Transform, UIType> types = [];

    [Runtime] public UIType itemType = UIType.None;

    /// <summary>Copied for each item, where the item class has no template of its own.</summary>
    public SceneObject Cell;

    /// <summary>Fills a cell for an item.</summary>
    [Runtime] public Action<Transform, int> provideData;

    /// <summary>Cells of the present item class that wait for their next use, the last returned one first.</summary>
    public Stack<SceneObject> pool => PoolOf(itemType);

    /// <summary>A refresh fills the visible cells where they are; else the list begins at its first item again.</summary>
    public void EnsureSize<T>(int totalCount, bool isRefresh) => Ensure(typeof(T), totalCount, isRefresh);

    public void EnsureSize<T>(int totalCount, bool isRefresh, UIType uIType) => Ensure(typeof(T), totalCount, isRefresh);

    protected void Ensure(Type item, int totalCount, bool isRefresh)
    {
        if (Enum.TryParse(item.Name, out UIType found) && UITypeConst.UIUrl.ContainsKey(found))
            itemType = found;
        FitWidth();
        CellProvider = this;
        DataSource = this;
        TotalCount = totalCount;
        if (isRefresh)
            RefreshCells();
        else
            RefillCells();
    }

    /// <summary>Before the cells find their places.</summary>
    protected virtual void FitWidth() { }

    public SceneObject GetObject(int index)
    {
        var waiting = PoolOf(itemType);
        while (waiting.TryPop(out var cell))
        {
            if (cell == null)
                continue;
            cell.SetActive(true);
            return cell;
        }
        if (itemType == UIType.None && Cell != null)
        {
            var copy = EngineObject.Instantiate(Cell);
            copy.SetActive(true);
            return copy;
        }
        var made = ResourcesMgr.InstantiateSync(UITypeConst.Folder + UITypeConst.UIUrl[itemType] + ".prefab");
        types[made.Transform] = itemType;
        return made;
    }

    public void ReturnObject(Transform trans)
    {
        trans.SceneObject.SetActive(false);
        trans.SetParent(Transform, keepWorld: false);
        PoolOf(types.GetValueOrDefault(trans, itemType)).Push(trans.SceneObject);
    }

    public void ProvideData(Transform transform, int idx) => provideData?.Invoke(transform, idx);

    protected override bool CanKeep(Transform cell, int index) => types.GetValueOrDefault(cell, itemType) == itemType;

    Stack<SceneObject> PoolOf(UIType type)
    {
        if (!pools.TryGetValue(type, out var found))
            pools[type] = found = new();
        return found;
    }
}

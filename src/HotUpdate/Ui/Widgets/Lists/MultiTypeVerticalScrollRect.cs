/*
 * Feeds an upright list with cells of several templates, each known by its name. GetObject asks
 * PrefabTypeSource for the name at an index, then takes a waiting cell from that name's pool or
 * copies the registered template. ReturnObject reads the template's name back from the cell's own
 * name to find the pool. Register the templates and set PrefabTypeSource before EnsureSize, which
 * makes this object the base's provider and source.
 */
using System;
using System.Collections.Generic;

public interface MultiTypeScrollPrefabTypeSource
{
    string GetPrefabName(int index);
}

/// <summary>An upright list whose items have different templates; each template's cells are kept apart.</summary>
public class MultiTypeVerticalScrollRect : LoopScrollList, ICellProvider, ICellSource
{
    const string CopyMark = "(Clone)";

    readonly Dictionary<string, SceneObject> _prefabDict = [];
    readonly Dictionary<string, Stack<SceneObject>> _prefabReuseDict = [];

    [Runtime] public Action<Transform, int> provideData;
    [Runtime] public Action<PointerEvent> onEndDragDelegate;
    [Runtime] public MultiTypeScrollPrefabTypeSource PrefabTypeSource;

    public void RegisterPrefab(SceneObject prefab, string prefabName)
    {
        if (prefab != null && !string.IsNullOrEmpty(prefabName))
            _prefabDict[prefabName] = prefab;
    }

    /// <summary>
    /// Cells already waiting in the pool of that name stay there and are still handed out.
    /// </summary>
    public void UnRegisterPrefab(string prefabName) => _prefabDict.Remove(prefabName);

    public void EnsureSize(int totalCount, bool isRefresh)
    {
        CellProvider = this;
        DataSource = this;
        TotalCount = totalCount;
        if (isRefresh)
            RefreshCells();
        else
            RefillCells();
    }

    public SceneObject GetObject(int index)
    {
        string name = PrefabTypeSource?.GetPrefabName(index);
        var pool = GetPrefabReusePool(name);
        while (pool.TryPop(out var cell))
        {
            // Entries that compare as null are dropped and the next one is tried.
            if (cell == null)
                continue;
            cell.SetActive(true);
            return cell;
        }
        var made = EngineObject.Instantiate(GetRegisteredPrefab(name));
        // The name carries the pool's key: a template "Text" gives "Text(Clone)", which TemplateOf
        // turns back into "Text". Code that fills a cell must not rename it, or it ends up in
        // another pool.
        made.Name = name + CopyMark;
        return made;
    }

    public void ReturnObject(Transform trans)
    {
        trans.SceneObject.SetActive(false);
        trans.SetParent(Transform, keepWorld: false);
        GetPrefabReusePool(TemplateOf(trans)).Push(trans.SceneObject);
    }

    public void ProvideData(Transform transform, int idx) => provideData?.Invoke(transform, idx);

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        onEndDragDelegate?.Invoke(e);
    }

    /// <summary>
    /// Kept from the last OnScroll, because OnWheelEnded gets no event to pass on.
    /// </summary>
    PointerEvent wheel;

    public override void OnScroll(PointerEvent e)
    {
        wheel = e;
        base.OnScroll(e);
    }

    /// <summary>The wheel counts as a drag.</summary>
    protected override void OnWheelEnded() => onEndDragDelegate?.Invoke(wheel);

    /// <summary>
    /// A refresh may put another item at this index; the cell can stay only if that item uses the
    /// same template.
    /// </summary>
    protected override bool CanKeep(Transform cell, int index) => TemplateOf(cell) == PrefabTypeSource?.GetPrefabName(index);

    /// <summary>A cell that has left the view may be of another template: it goes back to its pool first.</summary>
    protected override Transform GetFromTempPool(int index)
    {
        if (RemovedAtStart > 0)
        {
            // The counter and the child go together: ReturnObject moves the cell out of Content,
            // so the next removed one becomes child 0. At the other end the last child takes that
            // part.
            RemovedAtStart--;
            ReturnObject(Content.GetChild(0));
        }
        else if (RemovedAtEnd > 0)
        {
            RemovedAtEnd--;
            ReturnObject(Content.GetChild(Content.ChildCount - 1));
        }
        var cell = GetObject(index).Transform;
        cell.SetParent(Content, keepWorld: false);
        cell.SceneObject.SetActive(true);
        provideData?.Invoke(cell, index);
        return cell;
    }

    SceneObject GetRegisteredPrefab(string name) => _prefabDict[name];

    Stack<SceneObject> GetPrefabReusePool(string name)
    {
        // A dictionary takes no null key, so cells without a name share the empty one.
        name ??= "";
        if (!_prefabReuseDict.TryGetValue(name, out var pool))
            _prefabReuseDict[name] = pool = new();
        return pool;
    }

    static string TemplateOf(Transform cell)
    {
        string name = cell.Name;
        return name.Contains(CopyMark) ? name.Replace(CopyMark, "") : name;
    }
}

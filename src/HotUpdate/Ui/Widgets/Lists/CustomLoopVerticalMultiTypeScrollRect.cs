/*
 * Holds the items of a mixed list and feeds them to the base list, which asks GetPrefabName for
 * the template of an index and fills the cell through provideData, hooked up in Awake. Changes to
 * _cacheData are followed by EnsureSize, so that the base's count matches the items. PushAll and
 * the removals by data or prefab go through Refresh, which leaves an inactive list to OnEnable.
 * Insert doesn't jump to the end itself but leaves that to the next Update.
 */
using System;
using System.Collections.Generic;

/// <summary>Keeps its items itself, each with its template and its way to fill a cell: the list behind chats.</summary>
public class CustomLoopVerticalMultiTypeScrollRect : MultiTypeVerticalScrollRect, MultiTypeScrollPrefabTypeSource
{
    readonly List<ItemData> _cacheData = [];
    readonly List<EngineObject> _cachePrefabs = [];
    /// <summary>
    /// Insert sets the first and Update uses it up; Refresh sets the second while the object is
    /// inactive, and OnEnable acts on it.
    /// </summary>
    bool isRefillQueued, isStale;

    public class ItemData(EngineObject prefab, object obj, Action<object, Transform> onProvideData)
    {
        public EngineObject Prefab = prefab;
        public object Obj = obj;
        public Action<object, Transform> OnProvideData = onProvideData;

        /// <summary>
        /// Only for an item that has left the list, since GetPrefabName reads Prefab.Name of those
        /// still in it.
        /// </summary>
        public void Dispose()
        {
            Prefab = null;
            Obj = null;
            OnProvideData = null;
        }
    }

    public RectTransform rectTransform => (RectTransform)Transform;

    protected override void Awake()
    {
        base.Awake();
        PrefabTypeSource = this;
        provideData += OnProvideData;
    }

    void OnDestroy() => provideData -= OnProvideData;

    void OnProvideData(Transform cell, int index)
    {
        if (_cacheData.Count == 0)
            return;
        var item = _cacheData[index];
        item.OnProvideData?.Invoke(item.Obj, cell);
    }

    public string GetPrefabName(int index) => _cacheData[index].Prefab.Name;

    public void RegisterPrefabs(EngineObject[] prefabs)
    {
        foreach (var prefab in prefabs)
        {
            // The name is the key for templates and for pools, so a second prefab of the same name
            // is skipped and its items get cells of the first.
            if (_cachePrefabs.Exists(p => p != null && p.Name == prefab.Name))
            {
                YLog.Warning("Prefab " + prefab.Name + " already registered.");
                continue;
            }
            if (prefab is SceneObject o)
                RegisterPrefab(o, prefab.Name);
            else if (prefab is Component component)
                RegisterPrefab(component.SceneObject, prefab.Name);
            else
                YLog.Error($"Unsupport type for prefab: {prefab.GetType()}");
            _cachePrefabs.Add(prefab);
        }
    }

    public void UnRegisterPrefabs(EngineObject[] prefabs)
    {
        foreach (var prefab in prefabs)
        {
            // Take the items of these prefabs out as well: when no pooled cell is left for such an
            // item, the lookup of its template by name throws.
            _cachePrefabs.Remove(prefab);
            UnRegisterPrefab(prefab.Name);
        }
    }

    /// <summary>Adds an item, at the end unless an index says otherwise; answers where it stands.</summary>
    public int PushData<T>(
        EngineObject prefab, T data, Action<T, Transform> onProvideData, bool isRefresh = false, bool isRefillCellsFromEnd = false, int index = -1) =>
        Insert(index < 0 ? _cacheData.Count : index, prefab, data, onProvideData, isRefresh, isRefillCellsFromEnd);

    public int Insert<T>(
        int index, EngineObject prefab, T data, Action<T, Transform> onProvideData, bool isRefresh = false, bool isRefillCellsFromEnd = false)
    {
        if (!_cachePrefabs.Contains(prefab))
            RegisterPrefabs([prefab]);
        // The wrapper lets items with different T stand in one list. Data that is null reaches the
        // callback as the default of T.
        var item = new ItemData(prefab, data, (value, cell) => onProvideData?.Invoke(value is T typed ? typed : default, cell));
        // The index must be from 0 to Count, or this throws; only PushData turns a negative one
        // into the end.
        _cacheData.Insert(index, item);
        // Until then the list stays where it is, or its beginning would flash up.
        EnsureSize(_cacheData.Count, isRefresh || isRefillCellsFromEnd);
        // Or-ed, so that a later insert without the wish doesn't cancel an earlier one, and
        // several in one frame cost a single refill.
        isRefillQueued |= isRefillCellsFromEnd;
        return _cacheData.IndexOf(item);
    }

    /// <summary>Several at once, at the end.</summary>
    /// <returns>False for who reads further up: nothing moves then.</returns>
    public bool PushAll(IReadOnlyList<ItemData> items)
    {
        // Asked before the new items raise the count: with 10 items, a last visible index of 9 is
        // at the end and 8 is not.
        bool isAtEnd = LastVisibleItem >= _cacheData.Count - 1;
        foreach (var item in items)
            if (!_cachePrefabs.Contains(item.Prefab))
                RegisterPrefabs([item.Prefab]);
        _cacheData.AddRange(items);
        Refresh();
        // While the list is stale its cells must wait, and OnEnable goes to the end anyway.
        if (isAtEnd && !isStale)
            RefillCellsFromEnd();
        return isAtEnd;
    }

    /// <summary>A list that isn't shown is filled when it is: cells that were never active couldn't tidy up.</summary>
    public void Refresh()
    {
        isStale = !SceneObject.IsActive;
        if (!isStale)
            EnsureSize(_cacheData.Count, isRefresh: true);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (!isStale)
            return;
        Refresh();
        RefillCellsFromEnd();
    }

    void Update()
    {
        if (!isRefillQueued)
            return;
        isRefillQueued = false;
        RefillCellsFromEnd();
    }

    /// <summary>
    /// Compares references, so an equal copy isn't found, nor is a struct, which is boxed anew for
    /// the comparison.
    /// </summary>
    public bool Exists<T>(T data) => _cacheData.Exists(item => ReferenceEquals(item.Obj, data));

    public bool RemoveDataByIndex(int index)
    {
        if (index < 0 || index >= _cacheData.Count)
            return false;
        _cacheData.RemoveAt(index);
        EnsureSize(_cacheData.Count, true);
        return true;
    }

    /// <summary>False only when there was nothing at all.</summary>
    public bool RemoveDataByData<T>(T data) => Remove(item => ReferenceEquals(item.Obj, data));

    public bool RemoveDataByPrefab(EngineObject[] prefabs) => Remove(item => Array.IndexOf(prefabs, item.Prefab) >= 0);

    bool Remove(Predicate<ItemData> match)
    {
        if (_cacheData.Count == 0)
            return false;
        _cacheData.RemoveAll(match);
        Refresh();
        return true;
    }

    public void Clear()
    {
        // The base keeps its templates and pooled cells. Only the record of known prefabs goes, so
        // the next Insert registers its prefab again.
        _cachePrefabs.Clear();
        _cacheData.Clear();
        EnsureSize(0, true);
    }
}

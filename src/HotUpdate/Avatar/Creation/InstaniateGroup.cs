/*
 * Loads sets of resources over several frames and reports when a whole set is done. A group comes
 * from MgrInstianteGroup, is filled with Add and started with StartInstantiate, all in one frame.
 * The manager's Update then calls DoUpdate, which requests everything that waits; Arrive stores
 * each result or gives it back if it is no longer wanted. A key moves from _tempInstantiateData to
 * loading and then out, and when both are empty the final callback runs once. Failures count as
 * done, so one bad resource doesn't hold up the rest.
 */
using System;
using System.Collections.Generic;
using System.Linq;

public struct InstantiateResData
{
    /// <summary>The resource's path, or several with "," between them.</summary>
    public string name;

    /// <summary>Null until loaded, and when it failed.</summary>
    public EngineObject instObj;

    public object data;
    public AssetHandleWrapper AssetHandle;
}

/// <summary>Resources that are wanted together, each for somebody's data. Tells once, when each has loaded or failed.</summary>
public class InstaniateGroup(E_ResLoadType loadType, uint priority)
{
    const string ModelError = "instance skin part model ";

    /// <summary>Two may want a copy of the same resource.</summary>
    readonly System.Collections.Generic.OrderedDictionary<(string Name, object Data), InstantiateResData> _result = [];
    /// <summary>
    /// Added but not yet requested; loading holds those requested and not yet answered.
    /// </summary>
    readonly List<(string Name, object Data)> _tempInstantiateData = [];
    readonly HashSet<(string Name, object Data)> loading = [];
    Action<InstaniateGroup> _instantiateAllCallback;
    float _instantiateInterval, _curIntervalTime;
    Type instanceType;

    public Action<InstantiateResData> OnInstanceEachCallback;

    public IReadOnlyCollection<InstantiateResData> result => _result.Values;
    /// <summary>
    /// Also true before the start, which is how the manager recognises groups to forget.
    /// </summary>
    public bool isAllInstantiated { get; private set; } = true;

    /// <summary>Some of it hasn't been asked for yet.</summary>
    public bool IsWaiting => !isAllInstantiated && _tempInstantiateData.Count > 0;

    public bool defaultVisible { get; set; } = true;

    public void Add(string name, object data)
    {
        // The same name for the same data is loaded once, however often it is added.
        if (_result.TryAdd((name, data), new() { name = name, data = data }))
            _tempInstantiateData.Add((name, data));
    }

    /// <summary>
    /// Requests nothing yet; that happens in DoUpdate. T decides which way InstantiateEach loads.
    /// </summary>
    public void StartInstantiate<T>(Action<InstaniateGroup> callback = null) where T : EngineObject
    {
        _instantiateAllCallback = callback;
        isAllInstantiated = false;
        instanceType = typeof(T);
    }

    public void SetIntervalTime(float intervalTime)
    {
        _instantiateInterval = intervalTime;
        _curIntervalTime = 0;
    }

    public bool CheckIntervalTime()
    {
        // An interval of 0 never waits. With 0.5 and frames of 0.2, the third frame passes, at
        // 0.6.
        if (_instantiateInterval != 0 && _curIntervalTime < _instantiateInterval)
            return false;
        _curIntervalTime = 0;
        return true;
    }

    public void DoUpdate(float deltaTime)
    {
        if (isAllInstantiated)
            return;
        _curIntervalTime += deltaTime;
        if (_tempInstantiateData.Count > 0 && CheckIntervalTime())
        {
            // Copied and cleared before any request, because answers can come at once and their
            // callbacks may add or forget entries.
            var batch = _tempInstantiateData.ToArray();
            _tempInstantiateData.Clear();
            // The whole batch is marked before the first request, so an early answer finds its key
            // here.
            loading.UnionWith(batch);
            foreach (var key in batch)
                InstantiateEach(key);
        }
        if (_tempInstantiateData.Count > 0 || loading.Count > 0)
            return;
        // The state is settled before the callback runs, so the callback may clear the group or
        // start it again.
        isAllInstantiated = true;
        _instantiateInterval = _curIntervalTime = 0;
        var callback = _instantiateAllCallback;
        _instantiateAllCallback = null;
        callback?.Invoke(this);
    }

    void InstantiateEach((string Name, object Data) key)
    {
        try
        {
            // Null for other kinds of data. The skill group and model branches need a part;
            // without one they throw, and the catch counts that as a failure.
            var part = key.Data as DT_DressUpPart;
            if (instanceType == typeof(SceneObject))
                ResourcesMgr.Instantiate(key.Name, o => Arrive(key, o, "instance ", static gone => EngineObject.Destroy(gone)), loadType, priority);
            else if (instanceType == typeof(SkinDressPartSkillGraphGroup))
                SkinDressPartSkillGraphGroupMgr.Instance.Create(
                    part.skinID, key.Name, default, o => Arrive(key, o, "instance skin part skill group ", GiveBack), loadType, priority);
            else if (instanceType.IsAssignableTo(typeof(Texture)))
                LoadTexture(key);
            else if (part.isMultiModelPart)
                LoadModel<SkinMultiDressPartModel>(key, part.skinID, false, (model, done) => model.CreateMultiModel(key.Name, done, priority));
            else
                LoadModel<SkinDressPartModel>(key, part.skinID, true, (model, done) => model.HandleEffectMounts(part, priority, done));
        }
        catch (Exception e)
        {
            YLog.Error(e, key.Name);
            OnInstantiateEachFail(key);
        }
    }

    /// <summary>
    /// Creates the model, then lets complete load what belongs to it, and only then reports. A
    /// model with a prefab stays hidden meanwhile, so it isn't seen half done.
    /// </summary>
    void LoadModel<T>((string Name, object Data) key, int id, bool hasPrefab, Action<T, Action> complete) where T : SkinDressPartModel =>
        SkinDressPartModelMgr.Instance.Create<T>(id, key.Name, default, model =>
        {
            if (model == null)
            {
                Arrive(key, null, ModelError, null);
                return;
            }
            if (hasPrefab)
                model.Hide();
            // Somebody may have given it back while the rest of it loaded, and the pool handed it on.
            complete(model, () => Arrive(key, model != null && model.ID == id && !model.IsDead() ? model : null, ModelError, GiveBack));
        }, loadType, hasPrefab, priority);

    void LoadTexture((string Name, object Data) key)
    {
        var handle = loadType == E_ResLoadType.Async ? ResourcesMgr.LoadAssetAsyncByHandle<Texture>(key.Name, priority) : ResourcesMgr.LoadAssetSyncByHandle<Texture>(key.Name);
        handle.Completed += _ =>
        {
            var texture = handle.GetAssetObject<Texture>();
            // A failed or forgotten texture has its handle released here, which is why Arrive gets
            // no dispose action. Otherwise the handle goes into the entry with the texture.
            if (texture == null || !_result.ContainsKey(key))
                ResourcesMgr.ReleaseAssetHandle(handle, texture == null ? "InstantiateEach-Texture2D-Failed" : "InstantiateEach-Texture2D");
            Arrive(key, texture, "instance tex2d ", null, handle);
        };
    }

    static void GiveBack(EngineObject model) => ((SkinEntity)model).SetDead(0, -1);

    /// <summary>
    /// Three ways out: nothing came, which is a failure; the key is still wanted, so it is stored;
    /// or it was forgotten meanwhile, so it is given back.
    /// </summary>
    void Arrive((string Name, object Data) key, EngineObject o, string error, Action<EngineObject> dispose, AssetHandleWrapper handle = null)
    {
        if (o == null)
        {
            YLog.Error(error + key.Name + " failed");
            OnInstantiateEachFail(key);
        }
        else if (_result.ContainsKey(key))
        {
            OnInstantiateEachOk(key, o, handle);
        }
        else
        {
            dispose?.Invoke(o);
        }
    }

    void OnInstantiateEachOk((string Name, object Data) key, EngineObject o, AssetHandleWrapper handle)
    {
        loading.Remove(key);
        var entry = _result[key];
        entry.instObj = o;
        entry.AssetHandle = handle;
        // The entry is a copy of a struct, so it has to be stored back.
        _result[key] = entry;
        if (o is SceneObject sceneObject)
            sceneObject.SetActive(defaultVisible);
        else if (o is SkinEntity model && defaultVisible)
            model.Show();
        else if (o is SkinEntity hidden)
            hidden.Hide();
        // Visibility is already set when the listener gets the entry.
        OnInstanceEachCallback?.Invoke(entry);
    }

    void OnInstantiateEachFail((string Name, object Data) key)
    {
        loading.Remove(key);
        // The listener hears of a failure through an entry whose instObj is null; for a forgotten
        // key it hears nothing.
        if (_result.TryGetValue(key, out var entry))
            OnInstanceEachCallback?.Invoke(entry);
    }

    /// <summary>
    /// Empties a finished group for reuse. It only lets go of the entries: instances and handles
    /// aren't destroyed or released here.
    /// </summary>
    public void Clear()
    {
        if (!isAllInstantiated)
        {
            YLog.Error("can not release before all instantiated");
            return;
        }
        _instantiateAllCallback = null;
        _tempInstantiateData.Clear();
        _result.Clear();
        _instantiateInterval = 0;
    }

    /// <summary>Nobody waits for this any more; what still arrives is given back.</summary>
    public void Forget(object data)
    {
        // Copied to an array because the loop removes from the dictionary it reads.
        foreach (var key in _result.Keys.Where(k => ReferenceEquals(k.Data, data)).ToArray())
        {
            _result.Remove(key);
            _tempInstantiateData.Remove(key);
            loading.Remove(key);
        }
    }

    /// <summary>Calls it off: the group ends empty, and what still arrives is given back.</summary>
    public void ClearPrefab()
    {
        // The group still counts as running until the next DoUpdate, which finds nothing left and
        // calls the final callback with an empty result.
        _result.Clear();
        _tempInstantiateData.Clear();
        loading.Clear();
    }
}

/// <summary>Drives the groups. One that isn't started in the frame it was made in is forgotten.</summary>
public class MgrInstianteGroup : SingletonBehaviour<MgrInstianteGroup>
{
    /// <summary>Begun in one frame; all that want the same resource get their copies at once.</summary>
    const int MostStarts = 4;

    readonly List<InstaniateGroup> instantiateGroups = [], addInstantiateGroups = [];
    bool _isRelesed;

    public InstaniateGroup CreateInstantiateGroup(uint priority, E_ResLoadType loadType = E_ResLoadType.Async)
    {
        var group = new InstaniateGroup(loadType, priority);
        addInstantiateGroups.Add(group);
        return group;
    }

    void Update()
    {
        // New groups join only here, so a callback that creates one during the loop below doesn't
        // change the list being walked.
        instantiateGroups.AddRange(addInstantiateGroups);
        addInstantiateGroups.Clear();
        instantiateGroups.RemoveAll(static g => g.isAllInstantiated);
        int starts = 0;
        // Groups that only await answers are always updated; of those with requests to make, four
        // get a turn. Six new ones without an interval start as four in this frame and two in the
        // next.
        foreach (var group in instantiateGroups)
            if (!group.IsWaiting || starts++ < MostStarts)
                group.DoUpdate(Time.Delta);
    }

    public void Release()
    {
        if (_isRelesed)
            return;
        // Set before Destroy, since OnDestroy calls Release again.
        _isRelesed = true;
        instantiateGroups.Clear();
        Destroy(SceneObject);
    }

    protected override void OnDestroy()
    {
        Release();
        base.OnDestroy();
    }
}

using System;
using System.Collections.Generic;
using System.Threading.Tasks;

public struct InstantiateResData
{
    /// <summary>The resource's path, or several with "," between them.</summary>
    public string name;

    /// <summary>Null until loaded, and when it failed.</summary>
    public EngineObject instObj;

    public object data;
    public AssetHandleWrapper AssetHandle;
}

/// <summary>Resources that are wanted together. Tells once, when each has loaded or failed.</summary>
public class InstaniateGroup(E_ResLoadType loadType, uint priority)
{
    readonly System.Collections.Generic.OrderedDictionary<string, InstantiateResData> _result = [];
    readonly System.Collections.Generic.OrderedDictionary<string, object> _tempInstantiateData = [];
    readonly HashSet<string> loading = [];
    Action<InstaniateGroup> _instantiateAllCallback;
    float _instantiateInterval, _curIntervalTime;
    Type instanceType;

    public Action<InstantiateResData> OnInstanceEachCallback;

    public System.Collections.Generic.OrderedDictionary<string, InstantiateResData> result => _result;
    public bool isAllInstantiated { get; private set; } = true;

    /// <summary>Some of it hasn't been asked for yet.</summary>
    public bool IsWaiting => !isAllInstantiated && _tempInstantiateData.Count > 0;

    public bool defaultVisible { get; set; } = true;

    public void Add(string name, object data)
    {
        if (_tempInstantiateData.TryAdd(name, data))
            _result.TryAdd(name, new() { name = name, data = data });
    }

    public void StartInstantiate<T>(Action<InstaniateGroup> callback) where T : EngineObject
    {
        _instantiateAllCallback = callback;
        isAllInstantiated = false;
        instanceType = typeof(T);
    }

    public Task<InstaniateGroup> StartInstantiate<T>() where T : EngineObject
    {
        var done = new TaskCompletionSource<InstaniateGroup>();
        StartInstantiate<T>(done.SetResult);
        return done.Task;
    }

    public void SetIntervalTime(float intervalTime)
    {
        _instantiateInterval = intervalTime;
        _curIntervalTime = 0;
    }

    public bool CheckIntervalTime()
    {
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
            var batch = new List<KeyValuePair<string, object>>(_tempInstantiateData);
            _tempInstantiateData.Clear();
            foreach (var (name, _) in batch)
                loading.Add(name);
            foreach (var (name, data) in batch)
                InstantiateEach(name, data);
        }
        if (_tempInstantiateData.Count > 0 || loading.Count > 0)
            return;
        isAllInstantiated = true;
        _instantiateInterval = _curIntervalTime = 0;
        var callback = _instantiateAllCallback;
        _instantiateAllCallback = null;
        callback?.Invoke(this);
    }

    void InstantiateEach(string name, object data)
    {
        try
        {
            if (instanceType == typeof(SceneObject))
                ResourcesMgr.Instantiate(name, o => Arrive(name, o, "instance ", static gone => EngineObject.Destroy(gone)), loadType, priority);
            else if (instanceType == typeof(SkinDressPartSkillGraphGroup))
                SkinDressPartSkillGraphGroupMgr.Instance.Create(
                    ((DT_DressUpPart)data).skinID, name, default, o => Arrive(name, o, "instance skin part skill group ", GiveBack), loadType, priority);
            else if (instanceType.IsAssignableTo(typeof(Texture)))
                LoadTexture(name);
            else if (((DT_DressUpPart)data).isMultiModelPart)
                LoadPieces(name, (DT_DressUpPart)data);
            else
                LoadModel(name, (DT_DressUpPart)data);
        }
        catch (Exception e)
        {
            YLog.Error(e, name);
            OnInstantiateEachFail(name);
        }
    }

    const string ModelError = "instance skin part model ";

    void LoadModel(string name, DT_DressUpPart part) => SkinDressPartModelMgr.Instance.Create<SkinDressPartModel>(part.skinID, name, default, model =>
    {
        if (model == null)
        {
            Arrive(name, null, ModelError, null);
            return;
        }
        model.Hide();
        model.HandleEffectMounts(part, priority, () => Arrive(name, model, ModelError, GiveBack));
    }, loadType, true, priority);

    void LoadPieces(string name, DT_DressUpPart part) => SkinDressPartModelMgr.Instance.Create<SkinMultiDressPartModel>(part.skinID, name, default, model =>
    {
        if (model == null)
            Arrive(name, null, ModelError, null);
        else
            model.CreateMultiModel(name, () => Arrive(name, model, ModelError, GiveBack), priority);
    }, loadType, false, priority);

    void LoadTexture(string name)
    {
        var handle = loadType == E_ResLoadType.Async ? ResourcesMgr.LoadAssetAsyncByHandle<Texture>(name, priority) : ResourcesMgr.LoadAssetSyncByHandle<Texture>(name);
        handle.Completed += _ =>
        {
            var texture = handle.GetAssetObject<Texture>();
            if (texture == null || !_result.ContainsKey(name))
                ResourcesMgr.ReleaseAssetHandle(handle, texture == null ? "InstantiateEach-Texture2D-Failed" : "InstantiateEach-Texture2D");
            Arrive(name, texture, "instance tex2d ", null, handle);
        };
    }

    static void GiveBack(EngineObject model) => ((SkinEntity)model).SetDead(0, -1);

    void Arrive(string name, EngineObject o, string error, Action<EngineObject> dispose, AssetHandleWrapper handle = null)
    {
        if (o == null)
        {
            YLog.Error(error + name + " failed");
            OnInstantiateEachFail(name);
        }
        else if (_result.ContainsKey(name))
        {
            OnInstantiateEachOk(name, o, handle);
        }
        else
        {
            dispose?.Invoke(o);
        }
    }

    void OnInstantiateEachOk(string name, EngineObject o, AssetHandleWrapper handle)
    {
        loading.Remove(name);
        var entry = _result[name];
        entry.instObj = o;
        entry.AssetHandle = handle;
        _result[name] = entry;
        if (o is SceneObject sceneObject)
            sceneObject.SetActive(defaultVisible);
        else if (o is SkinEntity model && defaultVisible)
            model.Show();
        else if (o is SkinEntity hidden)
            hidden.Hide();
        OnInstanceEachCallback?.Invoke(entry);
    }

    void OnInstantiateEachFail(string name)
    {
        loading.Remove(name);
        if (_result.TryGetValue(name, out var entry))
            OnInstanceEachCallback?.Invoke(entry);
    }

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

    /// <summary>Calls it off: the group ends empty, and what still arrives is given back.</summary>
    public void ClearPrefab()
    {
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
        instantiateGroups.AddRange(addInstantiateGroups);
        addInstantiateGroups.Clear();
        instantiateGroups.RemoveAll(static g => g.isAllInstantiated);
        int starts = 0;
        foreach (var group in instantiateGroups)
            if (!group.IsWaiting || starts++ < MostStarts)
                group.DoUpdate(Time.Delta);
    }

    public void Release()
    {
        if (_isRelesed)
            return;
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

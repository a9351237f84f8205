using System;
using System.Collections.Generic;
using AssetCfg;

/// <summary>The model of something worn. Keeps the names of its bones and its mounted effects through the pool.</summary>
public class SkinDressPartModel : SkinEntity
{
    [Runtime] public Dictionary<SkinnedRenderer, List<string>> boneMapping;
    [Runtime] public List<string> rootBones;
    [Runtime] readonly List<GameObjectHandle> _handles = [];

    public Dictionary<EffectMountInfo, Transform> EffectMountList { get; } = [];

    public override void OnAlloc()
    {
        base.OnAlloc();
        SceneObject.SetActive(true);
    }

    public override void SetDead(float deadTime = 0, float cachTime = -1)
    {
        if (IsGivenBack)
            return;
        base.SetDead(deadTime, cachTime);
        foreach (var mount in EffectMountList.Values)
            if (mount != null)
                mount.SetParent(Transform, false);
        SceneObject.SetActive(false);
    }

    /// <summary>Loads the effects that are mounted on bones while the piece is worn; calls back whatever comes of it.</summary>
    public async void HandleEffectMounts(DT_DressUpPart part, uint priority, Action callback)
    {
        try
        {
            var mounts = AssetConfig<ClothArtItem>.Get(part.AssetId)?.EffectMountInfoList;
            if (mounts is { Count: > 0 } && EffectMountList.Count == 0)
            {
                foreach (var mount in mounts)
                {
                    var handle = ResourcesMgr.InstantiateHandle(mount.assetPrefabPath, mount, E_ResLoadType.Async, default, priority);
                    handle.callback = made =>
                    {
                        if (made != null && this != null)
                            made.Transform.SetParent(Transform, false);
                    };
                    _handles.Add(handle);
                }
                while (_handles.Exists(h => !h.isComplete))
                    await Loop.NextFrame();
                EffectMountList.Clear();
                foreach (var handle in _handles)
                {
                    if (handle.gameObject == null)
                        YLog.Error("gameObj == null, there may be error");
                    else
                        EffectMountList.TryAdd((EffectMountInfo)handle.data, handle.gameObject.Transform);
                }
            }
        }
        catch (Exception e)
        {
            YLog.Error(e, ResName);
        }
        callback?.Invoke();
    }
}

/// <summary>Several templates that make one model.</summary>
sealed class ModelPieces(SkinEntity model)
{
    readonly List<GameObjectHandle> handles = [];
    Action callback;

    public readonly List<SceneObject> Objects = [];
    public bool IsAllComplete { get; private set; } = true;

    public void Load(string resPath, Action callback, uint priority)
    {
        if (!IsAllComplete)
        {
            YLog.Warning("Warning, isAllComplete == false in CreateMultiModel");
            return;
        }
        IsAllComplete = false;
        handles.Clear();
        this.callback = callback;
        foreach (string path in resPath.Split(','))
        {
            if (path == "")
                YLog.Error("string is null or empty!!! in create multi model " + resPath);
            else
                handles.Add(ResourcesMgr.InstantiateHandle(path, null, E_ResLoadType.Async, default, priority));
        }
    }

    /// <returns>All pieces have just come.</returns>
    public bool Check()
    {
        if (IsAllComplete || handles.Exists(static h => !h.isComplete))
            return false;
        IsAllComplete = true;
        Objects.Clear();
        foreach (var handle in handles)
        {
            if (handle.gameObject == null)
            {
                YLog.Error("handle.gameObject == null, there may be error");
                continue;
            }
            handle.gameObject.Transform.PutBelow(model.Transform);
            Objects.Add(handle.gameObject);
        }
        return true;
    }

    public void Tell()
    {
        var call = callback;
        callback = null;
        call?.Invoke();
    }
}

public class SkinMultiDressPartModel : SkinDressPartModel
{
    [Runtime] ModelPieces pieces;

    ModelPieces Pieces => pieces ??= new(this);

    public List<SceneObject> gameObjects => Pieces.Objects;
    public bool isAllComplete => Pieces.IsAllComplete;

    public void CreateMultiModel(string resPath, Action callback, uint priority) => Pieces.Load(resPath, callback, priority);

    void Update()
    {
        if (pieces?.Check() != true)
            return;
        FindQualityComponents();
        SkinEntityMgr.Instance.ApplyQuality(this);
        pieces.Tell();
    }
}

public class SkinMultiFurnitureModel : SkinFurnitureModel
{
    [Runtime] ModelPieces pieces;

    ModelPieces Pieces => pieces ??= new(this);

    public List<SceneObject> gameObjects => Pieces.Objects;
    public bool isAllComplete => Pieces.IsAllComplete;

    public void CreateMultiModel(string resPath, Action callback) => Pieces.Load(resPath, callback, 0);

    void Update()
    {
        if (pieces?.Check() != true)
            return;
        FindQualityComponents();
        SkinEntityMgr.Instance.ApplyQuality(this);
        pieces.Tell();
    }
}

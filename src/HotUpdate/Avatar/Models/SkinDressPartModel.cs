/*
 * Lets worn models and models of several pieces load their parts late and go through the pool
 * without keeping traces of the last user. SkinDressPartModel loads effects and fur, then records
 * itself with Remember, and OnRecycle restores that record. ModelPieces does the loading for the
 * two multi-piece classes, which differ in their base class. Their Update asks Check each frame,
 * and once all pieces have come it records the model, applies the quality and calls back, in that
 * order.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using AssetCfg;

/// <summary>The model of something worn. Keeps the names of its bones and its mounted effects through the pool.</summary>
public class SkinDressPartModel : SkinEntity
{
    [Runtime] public Dictionary<SkinnedRenderer, List<string>> boneMapping;
    [Runtime] public List<string> rootBones;
    /// <summary>
    /// Filled only while effects are loading. A second call in that time starts no loads of its own
    /// and waits for these.
    /// </summary>
    [Runtime] readonly List<GameObjectHandle> _handles = [];
    /// <summary>
    /// Null until the model is complete; OnRecycle then has nothing to restore.
    /// </summary>
    [Runtime] ModelState fresh;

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
        // The effects hang on bones while the piece is worn, so they are fetched back first and go
        // into the pool with it.
        foreach (var mount in EffectMountList.Values)
            if (mount != null)
                mount.SetParent(Transform, false);
        SceneObject.SetActive(false);
    }

    /// <summary>Loads the effects that are mounted on bones while the piece is worn, unless it has them; calls back whatever comes of it.</summary>
    public async void HandleEffectMounts(DT_DressUpPart part, uint priority, Action callback)
    {
        // Nobody can await or catch from an async void method. Failures are logged here, and the
        // callback stands after the block so that it runs in spite of them.
        try
        {
            var mounts = AssetConfig<ClothArtItem>.Get(part.AssetId)?.EffectMountInfoList ?? [];
            if (_handles.Count == 0)
                foreach (var mount in mounts)
                {
                    // An effect that was destroyed counts as missing too and is loaded again.
                    if (EffectMountList.GetValueOrDefault(mount) != null)
                        continue;
                    var handle = ResourcesMgr.InstantiateHandle(mount.assetPrefabPath, mount, E_ResLoadType.Async, default, priority);
                    // Hangs each effect on the model as soon as it comes, not when the last one is
                    // there. The model itself may be gone by then.
                    handle.callback = made =>
                    {
                        if (made != null && this != null)
                            made.Transform.SetParent(Transform, false);
                    };
                    _handles.Add(handle);
                }
            // Complete doesn't mean loaded: a handle without an object also ends the wait and is
            // sorted out below.
            while (_handles.Exists(static h => !h.isComplete))
                await Loop.NextFrame();
            foreach (var handle in _handles)
            {
                if (handle.gameObject == null)
                {
                    YLog.Error("gameObj == null, there may be error");
                    continue;
                }
                // The model was destroyed during the wait, so nobody else would clear away the
                // effect.
                if (this == null)
                {
                    Destroy(handle.gameObject);
                    continue;
                }
                EffectMountList[(EffectMountInfo)handle.data] = handle.gameObject.Transform;
                // An older record doesn't know this effect, and Restore would take it off.
                // Remember makes a new one below.
                fresh = null;
            }
            _handles.Clear();
            // Fur grows before Remember, so that its components are part of the record and survive
            // Restore. The invariant culture reads "0.05" alike on every device.
            if (this != null && AssetConfig<ClothArtItem>.Get(part.AssetId)?.FurLength is { Length: > 0 } fur)
                ShellBasedFur.Grow(SceneObject, float.Parse(fur, CultureInfo.InvariantCulture));
            // Bodies and heads don't come back.
            if (this != null && part is not DT_DressUpPartBodyHead)
                Remember();
        }
        catch (Exception e)
        {
            YLog.Error(e, ResName);
        }
        callback?.Invoke();
    }

    /// <summary>Complete: this is how the next wearer gets it.</summary>
    protected void Remember() => fresh ??= new(SceneObject);

    public override void OnRecycle()
    {
        base.OnRecycle();
        if (fresh == null)
            return;
        // Entities of others that still hang on the model land beside it, under its parent.
        fresh.Restore(Transform.Parent);
        // Restoring changed the renderers, so the quality has to be applied anew.
        ForgetQuality();
    }

    internal Material[] FreshMaterials(Renderer renderer) => fresh?.MaterialsOf(renderer);
}

/// <summary>Several templates that make one model.</summary>
sealed class ModelPieces(SkinEntity model)
{
    /// <summary>
    /// One slot for each path that isn't empty, in their order, kept for the next Load.
    /// </summary>
    readonly List<GameObjectHandle> handles = [];
    Action callback;
    bool isHandedOn;

    public readonly List<SceneObject> Objects = [];
    /// <summary>
    /// True at first, so that the first Load is let through.
    /// </summary>
    public bool IsAllComplete { get; private set; } = true;

    /// <summary>One from the pool still has its pieces: only what is missing is loaded.</summary>
    public void Load(string resPath, Action callback, uint priority)
    {
        // While pieces are on their way a further call is turned away together with its callback,
        // unless HandOn came in between.
        if (!IsAllComplete && !isHandedOn)
        {
            YLog.Warning("Warning, isAllComplete == false in CreateMultiModel");
            return;
        }
        IsAllComplete = isHandedOn = false;
        this.callback += callback;
        string[] paths = resPath.Split(',');
        for (int i = 0, place = 0; i < paths.Length; i++)
        {
            // An empty path takes no slot: "a,,b" fills slots 0 and 1, which leaves no null handle
            // for Check to trip over.
            if (paths[i] == "")
            {
                YLog.Error("string is null or empty!!! in create multi model " + resPath);
                continue;
            }
            if (place == handles.Count)
                handles.Add(null);
            // Loads if the slot is new or its object is gone; a piece still on its way is kept.
            // Paths are not compared, so one model must be given the same list each time.
            if (handles[place] is not { } known || known.isComplete && known.gameObject == null)
                handles[place] = ResourcesMgr.InstantiateHandle(paths[i], null, E_ResLoadType.Async, default, priority);
            place++;
        }
    }

    /// <summary>Out of the pool: whoever had the model before may have given it back while its pieces were on their way.</summary>
    public void HandOn() => isHandedOn = true;

    /// <summary>What is on its way, or has come and hangs nowhere yet, goes with the model.</summary>
    public void Drop()
    {
        foreach (var handle in handles)
            if (!handle.isComplete)
                handle.Cancel();
            else if (!IsAllComplete)
                EngineObject.Destroy(handle.gameObject);
    }

    /// <returns>All pieces have just come.</returns>
    public bool Check()
    {
        // Also false once the pieces have been reported, so true comes once for each Load.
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
            // Pieces kept through the pool already hang here; only new ones are put in place.
            if (handle.gameObject.Transform.Parent != model.Transform)
                handle.gameObject.Transform.PutBelow(model.Transform);
            // Pieces that failed are left out, so this list can be shorter than the paths and its
            // indexes may not match theirs.
            Objects.Add(handle.gameObject);
        }
        return true;
    }

    public void Tell()
    {
        // Emptied before the call, so that a callback which starts another Load doesn't have its
        // new one wiped.
        var call = callback;
        callback = null;
        call?.Invoke();
    }
}

public class SkinMultiDressPartModel : SkinDressPartModel
{
    [Runtime] ModelPieces pieces;

    /// <summary>
    /// Made at first use. The methods that the engine or the pool calls use the field, so a model
    /// without pieces doesn't get one.
    /// </summary>
    ModelPieces Pieces => pieces ??= new(this);

    public List<SceneObject> gameObjects => Pieces.Objects;
    public bool isAllComplete => Pieces.IsAllComplete;

    public void CreateMultiModel(string resPath, Action callback, uint priority) => Pieces.Load(resPath, callback, priority);

    void Update()
    {
        if (pieces?.Check() != true)
            return;
        // Recorded before quality and callback change anything, so the next wearer gets the pieces
        // as their templates made them. The quality components are looked for after the pieces
        // have come, as they may have brought some.
        Remember();
        FindQualityComponents();
        SkinEntityMgr.Instance.ApplyQuality(this);
        pieces.Tell();
    }

    public override void OnAlloc()
    {
        base.OnAlloc();
        // Must come before the new user's CreateMultiModel, which would be refused if the last
        // user's pieces were still loading.
        pieces?.HandOn();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        pieces?.Drop();
    }
}

public class SkinMultiFurnitureModel : SkinFurnitureModel
{
    [Runtime] ModelPieces pieces;

    ModelPieces Pieces => pieces ??= new(this);

    public List<SceneObject> gameObjects => Pieces.Objects;
    public bool isAllComplete => Pieces.IsAllComplete;

    /// <summary>
    /// Has no priority to choose and loads with 0.
    /// </summary>
    public void CreateMultiModel(string resPath, Action callback) => Pieces.Load(resPath, callback, 0);

    void Update()
    {
        if (pieces?.Check() != true)
            return;
        // The same order as in SkinMultiDressPartModel, for the same reasons; keep the two alike.
        Remember();
        FindQualityComponents();
        SkinEntityMgr.Instance.ApplyQuality(this);
        pieces.Tell();
    }

    public override void OnAlloc()
    {
        base.OnAlloc();
        pieces?.HandOn();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Without this, pieces still loading would arrive for a model that no longer exists.
        pieces?.Drop();
    }
}

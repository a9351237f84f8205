/*
 * Animates and shows a model while it is in use: Awake gathers the playable and the renderers,
 * OnAlloc restarts and shows them, OnRecycle pauses and hides them, and SkinDynamicModelMgr makes
 * such models through the shared Make.
 */
using System;
using System.Numerics;

/// <summary>A model that moves by itself.</summary>
public class SkinDynamicModel : SkinModel
{
    [Runtime] public SkinPlayable skinPlayable;

    protected override void Awake()
    {
        skinPlayable = Get<SkinPlayable>();
        renderers = [.. SceneObject.GetAllInChildren<Renderer>()];
    }

    public override void OnAlloc()
    {
        base.OnAlloc();
        SetPlaying(true);
        SetVisible(true);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        SetPlaying(false);
        SetVisible(false);
    }

    void SetPlaying(bool isPlaying)
    {
        if (skinPlayable == null)
            return;
        // Reset starts idle at time 0 and full weight, so a reused model doesn't fade out of its
        // former clip.
        if (isPlaying)
            skinPlayable.Reset();
        skinPlayable.isPlaying = isPlaying;
    }
}

public class SkinDynamicModelMgr : SkinKindMgr<SkinDynamicModelMgr>
{
    protected override PoolType _poolType => PoolType.CommonPrefab;
    protected override bool PoolsByDefault => false;

    public void Create(int guid, string resName, Vector3 pos, E_ResLoadType loadType, Action<SkinDynamicModel> callback) => Make(guid, resName, pos, callback, loadType, true, 0);
}

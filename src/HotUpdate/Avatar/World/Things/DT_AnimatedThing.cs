/*
 * Ties a thing's data to its loaded model, its bounds and its skill graphs. Link must come first,
 * because owner is reached through the component. After a load, IsWanted discards the model if the
 * entity has gone; otherwise Settle binds it, builds the graphs and measures it. Changes of place
 * are noted in mask until ClearMask, and Release gives the model back and disposes of the graphs.
 */
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>Data of a thing with animations of its own, and perhaps seats.</summary>
public abstract class DT_AnimatedThing(int skinId, string assetId) : DT_SkillAnimGroupAbs(skinId, assetId), IThingData, DT_Base
{
    /// <summary>
    /// Bit 0 stands for Pos and bit 1 for Rotation, as passed to Tracked.Set below.
    /// </summary>
    public Bit64Array mask;
    Vector3 _pos;
    float _rotation;
    Bounds boundingBox;

    internal CM_Thing Component { get; private set; }
    public ET_Entity owner => Component.owner;

    /// <summary>Of the model, from the entity.</summary>
    public Vector3 Pos { get => _pos; set => Tracked.Set(ref mask, 0, ref _pos, value); }
    public float Rotation { get => _rotation; set => Tracked.Set(ref mask, 1, ref _rotation, value); }

    /// <summary>Seconds that the model is kept for the next one like it.</summary>
    protected abstract float CacheTime { get; }

    public bool HasChanged => mask != Bit64Array.Zero;

    void IThingData.Link(CM_Thing component) => Component = component;

    public void ClearMask() => mask = Bit64Array.Zero;

    /// <summary>
    /// The result of the last RecalculateBounds; it does not follow later changes of the model.
    /// </summary>
    public Bounds GetBounds() => boundingBox;

    public void RecalculateBounds() => GameUtility.RecalculateBounds(owner.SceneObject, out boundingBox);

    public SkillTimeline GetSkillTimeLine(string nodeId) => string.IsNullOrEmpty(nodeId) ? null : skillGraphGroup.GetSkillTimeline(nodeId);

    public override void Bind()
    {
        BindModel();
        BuildSkillGraph();
    }

    public void BindModel() => _entity?.Transform.SetParent(owner.Transform, false);

    public void BuildSkillGraph()
    {
        // Without a model, or without a config row further down, the group gets no graphs.
        if (_entity is not { } model)
        {
            YLog.Debug("skill entity is null");
            return;
        }
        skillGraphGroup.name = model.SceneObject.Name;
        if (AssetConfig<AssetConfArtItem>.Get(assetId) is not { } row)
            return;
        row.ID = assetId;
        SkillGraphUtility.BuildSkillGraph(skillGraphGroup, row, model.FindChildByName("Timelines")?.Transform, model.FindChildByName("Statics"), model.FindChildByName("Handles"), true);
    }

    /// <returns>False when the entity went meanwhile; the model goes with it.</returns>
    protected bool IsWanted(SkinEntity model)
    {
        // Loading takes time, so this is to be asked after the wait and before the model is used.
        if (!Component.IsGone)
            return true;
        model.SetDead(0, -1);
        return false;
    }

    /// <summary>The model is there.</summary>
    protected void Settle()
    {
        // Binding comes first: the bounds are taken from the owner's scene object, and the model
        // is only part of it once parented.
        Bind();
        RecalculateBounds();
        GameUtility.AddSkinEntityLOD(skinId, Component.lODGroup);
    }

    public override void Release()
    {
        // If the manager no longer exists, the model is left alone, but the graphs are still
        // disposed of.
        if (SkinEntityMgr.Instance != null)
            _entity?.SetDead(0, CacheTime);
        skillGraphGroup.Dispose();
    }
}

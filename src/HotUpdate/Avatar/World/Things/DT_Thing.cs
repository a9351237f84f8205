using System.Numerics;
using System.Threading.Tasks;

/// <summary>Data of a thing whose model is a plain prop.</summary>
public abstract class DT_Thing<T> : IThingData where T : CM_Thing
{
    public Bit64Array mask;

    public T com { get; set; }
    public ET_Entity owner => com.owner;
    public int skinId { get; set; }

    protected SkinEntity Model => SkinEntityMgr.Instance is { } models && models.GetEntity(skinId) is { } model && model != null ? model : null;

    public bool HasChanged => mask != Bit64Array.Zero;

    void IThingData.Link(CM_Thing component) => com = (T)component;

    public void ClearMask() => mask = Bit64Array.Zero;

    public abstract void OnChange(object param = null);

    /// <summary>Below the entity, where the model's own placement has it.</summary>
    public virtual void Bind()
    {
        if (Model is { } model)
            model.Transform.SetParent(owner.Transform, false);
    }

    /// <summary>Waits for the model; false when there is none, or the entity went meanwhile.</summary>
    protected async Task<bool> Load(string path, Vector3 position = default)
    {
        var model = await SkinGamePrefabMgr.Instance.CreateUni<SkinGamePrefab>(skinId, path, position, E_ResLoadType.Async, 0);
        if (com.IsGone)
        {
            if (model != null)
                model.SetDead(0, -1);
            return false;
        }
        if (model == null)
            return false;
        Bind();
        return true;
    }

    public virtual void Release() => Model?.SetDead(0, -1);
}

/// <summary>Data that is given once, when the thing is made.</summary>
public abstract class DT_FixedThing<T> : DT_Thing<T> where T : CM_Thing
{
    protected string path;

    /// <summary>Of the model, from the entity.</summary>
    public Vector3 pos { get; set; }

    public override void OnChange(object param = null) => com.Run(() => Load(path ?? "", pos));
}

/// <summary>Data of a thing of the catalogue.</summary>
public abstract class DT_CatalogueThing<T> : DT_FixedThing<T> where T : CM_Thing
{
    readonly string _assetId;

    protected DT_CatalogueThing(int skinId, string assetId) => (this.skinId, _assetId) = (skinId, assetId);

    public override void OnChange(object param = null)
    {
        path = AssetUtility.LoadAssetItemResourcePath(_assetId, 0);
        base.OnChange(param);
    }
}

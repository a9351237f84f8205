using System.Numerics;
using Wait = KivoroFramework.TaskControl.CallbackWaitResult<IShopView>;

/// <summary>What a view is to show, and as what.</summary>
public class ViewParam
{
    public FurnitureInfo Info;

    /// <summary>Null for flowers, and for what the catalogue doesn't have.</summary>
    public FurnitureConf Conf;
    public string AssetId;
    public ItemCategory ItemCategory;
}

/// <summary>One thing on the shop's stage.</summary>
public interface IShopView : IIndependent3DItemProvider
{
    IShopView Create(ViewParam param);

    /// <summary>Ends when there is something to see, or never will be.</summary>
    Wait GetWaitResult();

    ViewParam GetViewParam();
    bool IsComplete();
    void Destroy();
}

/// <summary>Its model is made at once, out of sight, and comes before the camera when all of them have loaded.</summary>
public abstract class ShopView<T>(ViewParam param) : IShopView where T : ET_Entity
{
    protected static readonly Vector3 outOfSight = new(-9999);

    protected readonly Wait Completed = new();
    bool _isLoadModelDone;

    public string ID => param.AssetId;

    protected ViewParam ViewParam => param;
    protected T Entity { get; private set; }
    protected SceneObject Go => Entity?.SceneObject;

    protected static ItemShopWorld World => Game.ItemShopWorld;

    protected abstract (T Entity, CM_Thing Model) Make();

    public virtual IShopView Create(ViewParam param)
    {
        (Entity, var model) = Make();
        if (model == null)
            return this;
        model.onSkinComplete = ResLoadDone;
        model.onSkinFailed = () =>
        {
            YLog.Warning($"The shop can't show {ID}: it has no model");
            Completed.SetError("no model");
        };
        return this;
    }

    protected virtual void ResLoadDone()
    {
        _isLoadModelDone = true;
        Completed.SetResult(this);
    }

    public virtual Wait GetWaitResult() => Completed;

    public ViewParam GetViewParam() => param;

    public virtual bool IsComplete() => Entity != null && _isLoadModelDone;

    public SceneObject GetItem() => Go;

    public virtual void Destroy()
    {
        // The model goes back to a pool: it must not bring the stage's layer to where it is used next.
        if (Go != null)
            Go.SetLayerOfAll(0);
        Entity?.SetDestroy(true);
    }
}

public class WallView(ViewParam param) : ShopView<ET_WallFloor>(param)
{
    protected virtual E_EntityType Type => E_EntityType.Wall;

    protected override (ET_WallFloor, CM_Thing) Make()
    {
        var tile = World.CreateWallFloor(ID, Type, outOfSight);
        return (tile, tile.GetCom<CM_WallFloor>());
    }
}

public class FloorView(ViewParam param) : WallView(param)
{
    protected override E_EntityType Type => E_EntityType.Floor;
}

public class BackgroundView(ViewParam param) : ShopView<ET_BackGround>(param)
{
    protected override (ET_BackGround, CM_Thing) Make()
    {
        var background = World.CreateBackGround(ID, Color.White);
        return (background, background.GetCom<CM_BackGround>());
    }
}

/// <summary>Weather, over the corner of a room.</summary>
public class ClimateView(ViewParam param) : ShopView<ET_CommonEntity>(param)
{
    protected override (ET_CommonEntity, CM_Thing) Make()
    {
        var weather = World.CreateCommonEntity(ID, outOfSight);
        return (weather, weather.GetCom<CM_CommonSkin>());
    }
}

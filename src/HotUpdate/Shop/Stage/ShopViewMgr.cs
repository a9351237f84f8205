/*
 * Holds the views on the shop's stage and picks a view class for each thing by category, furniture
 * type and function. Init must run first, as it makes the list and opens the panels. Create then
 * records the parameters, adds the view and returns a wait that ShopResMgr collects; LoadFinish
 * starts the framing once these are done. ViewParam and CameraTargetType are overwritten along the
 * way, so the framing goes by the latest values.
 */
using System;
using System.Collections.Generic;
using Category = App.Data.Models.ItemCategory;
using Wait = KivoroFramework.TaskControl.CallbackWaitResult<IShopView>;

/// <summary>What stands on the shop's stage, each thing with the view that suits it.</summary>
public partial class ShopViewMgr : Singleton<ShopViewMgr>
{
    /// <summary>
    /// Listeners receive this very set, not a copy, so what they keep of it changes with the next
    /// call.
    /// </summary>
    readonly HashSet<string> _loadingItems = [];

    public List<IShopView> Views { get; private set; }

    public bool ViewLoadFinish { get; private set; }

    /// <summary>How the last thing wants to be seen.</summary>
    public ShopCameraTargetType CameraTargetType { get; set; }

    /// <summary>Of the last one that was made.</summary>
    public ViewParam ViewParam { get; private set; }

    static ShopDataModule Data => DataManager.Instance.ShopDataModule;

    public void Init()
    {
        // Made before the panels open, because the preview panel is given this manager and reads
        // Views.
        Views = [];
        UIManager.Instance.ShowUI(UIType.ShopPreviewPanel, this);
        UIManager.Instance.ShowUI(UIType.ItemShopPanel, Data.ShopPanelInfo);
    }

    public void Clear()
    {
        ViewLoadFinish = false;
        if (Views == null)
            return;
        // Goes through a copy, so a Destroy that takes its view out of the list can't break the
        // loop.
        foreach (var view in Views.ToArray())
            view.Destroy();
        Views.Clear();
    }

    /// <summary>Marks the card whose thing is on its way.</summary>
    public void ShowLoading(ShopItemUIItem item)
    {
        _loadingItems.Clear();
        // The second kind of id is used only when the first is null. The set was emptied just
        // before, so one card is marked at a time.
        _loadingItems.Add(item.GetFirstSkuId() ?? item.GetFirstBSkuId());
        Messenger.Broadcast(MsgType.ItemShopLoadingItemChange, _loadingItems);
    }

    public void HideLoading()
    {
        _loadingItems.Clear();
        Messenger.Broadcast(MsgType.ItemShopLoadingItemChange, _loadingItems);
    }

    public void LoadFinish()
    {
        ViewLoadFinish = true;
        HideLoading();
        // Comes last: the views are complete here, and framing needs their models.
        UpdateShopCameraTargetType();
    }

    /// <summary>Null when there is nothing to see.</summary>
    public Wait Create(ViewParam param)
    {
        // Set even when no view follows, and before the view is made, since Show passes it on to
        // the view's Create.
        ViewParam = param;
        return param.ItemCategory switch
        {
            Category.Flower => Show(new FlowerView(param), ShopCameraTargetType.Model),
            Category.InteractiveProp => ForToy(param),
            _ => ForRoom(param),
        };
    }

    Wait Show(IShopView view, ShopCameraTargetType target)
    {
        CameraTargetType = target;
        // While Views is null the argument isn't evaluated either, so the view's Create doesn't
        // run, though its wait is still returned.
        Views?.Add(view.Create(ViewParam));
        return view.GetWaitResult();
    }

    Wait Model(IShopView view) => Show(view, ShopCameraTargetType.Model);

    Wait Corner(IShopView view) => Show(view, ShopCameraTargetType.Template);

    /// <summary>
    /// A category that exists but has no view here, such as Light or ExternalEnvironment, gives
    /// null, which the caller logs and passes over. A number outside the enum throws.
    /// </summary>
    Wait ForRoom(ViewParam param) => param.ItemCategory switch
    {
        Category.Ornament or Category.Furniture or Category.HangingObject or Category.Carpet => ByType(param),
        Category.Weather => Corner(new ClimateView(param)),
        Category.LeftWall or Category.RightWall or Category.Wall => Corner(new WallView(param)),
        Category.NewFloor or Category.Floor => Corner(new FloorView(param)),
        _ when Enum.IsDefined(param.ItemCategory) => null,
        _ => throw new ArgumentOutOfRangeException(nameof(param), param.ItemCategory, null),
    };

    /// <summary>
    /// A name the enum doesn't know gives null rather than an error; ByType then goes on to the
    /// function.
    /// </summary>
    static FURNITURETYPE? TypeOf(FurnitureConf conf) => Enum.TryParse<FURNITURETYPE>(conf.furnitureType, out var type) ? type : null;

    /// <summary>
    /// Walls, floors and the like are shown as a corner of a room even when their category says
    /// furniture. Without a Conf there is nothing to choose by, so nothing is shown.
    /// </summary>
    Wait ByType(ViewParam param) => param.Conf is not { } conf ? null : TypeOf(conf) switch
    {
        FURNITURETYPE.wall or FURNITURETYPE.wallleft or FURNITURETYPE.wallright => Corner(new WallView(param)),
        FURNITURETYPE.floor => Corner(new FloorView(param)),
        FURNITURETYPE.background => Corner(new BackgroundView(param)),
        FURNITURETYPE.climate => Corner(new ClimateView(param)),
        FURNITURETYPE.dispayboard or FURNITURETYPE.lullen or FURNITURETYPE.fireworks => null,
        _ => ByFunction(param, conf),
    };

    Wait ByFunction(ViewParam param, FurnitureConf conf)
    {
        switch ((FunctionType)conf.functionType)
        {
            case FunctionType.Lullen:
                return null;
            case FunctionType.video:
                return Model(new VideoView(param));
            // "and" binds tighter than "or": TextBoard, or anything from PicBoard to
            // MusicContainer. These are only warned about and still appear as plain furniture.
            case FunctionType.TextBoard or >= FunctionType.PicBoard and <= FunctionType.MusicContainer:
                YLog.Warning($"The shop shows {param.AssetId} without what it does ({(FunctionType)conf.functionType})");
                break;
        }
        return Model(new FurnitureView(param));
    }

    Wait ForToy(ViewParam param)
    {
        var conf = param.Conf;
        // A toy without a Conf isn't refused: type stays null, both tests fail and it gets the
        // InteractivePropView.
        var type = conf == null ? null : TypeOf(conf);
        if (type == FURNITURETYPE.weatherstick)
            return Model(new WeatherStickView(param));
        // Either mark is enough, the type or the function. The Lullen target has no framing in
        // ChooseParam.
        if (type == FURNITURETYPE.lullen || conf?.functionType == (int)FunctionType.Lullen)
            return Show(new LullenView(param), ShopCameraTargetType.Lullen);
        return Show(new InteractivePropView(param), ShopCameraTargetType.InteractiveProp);
    }
}

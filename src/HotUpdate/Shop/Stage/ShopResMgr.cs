/*
 * Turns the chosen shop item into the list of things to load, and follows that load to its end.
 * Load marks the item's card, picks the pieces by shop type and category, and LoadShop has
 * ShopViewMgr make a view for each. When the waits are over, either LoadFinish starts the framing
 * or the card is freed and a message shown. Loading adds to the views already there;
 * ShopViewMgr.Clear is what empties the stage. ShopHelper looks up furniture and asset paths.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Category = App.Data.Models.ItemCategory;

public static class ShopHelper
{
    /// <summary>Null for what the catalogue of rooms doesn't have.</summary>
    public static FurnitureConf GetFurniture(string assetId) =>
        string.IsNullOrEmpty(assetId) ? null : AssetConfig<PrivateRoomItem>.Get(assetId).ConvertToFurniture();

    public static string GetAssetResPath(string assetId)
    {
        string path = AssetUtility.LoadAssetItemResourcePath(assetId);
        // The error is only logged; the caller still gets the empty path.
        if (path == "")
            YLog.Error("warning!!! asset path is empty:");
        return path;
    }

    /// <summary>Nothing: what the shop shows is loaded by its views.</summary>
    public static ET_Entity LoadJsonUrl(string assetId, ResourcePool.LodLevel lodLevel, LoadAssetDefine.BusinessType businessType) => null;
}

/// <summary>Decides what stands on the stage with a thing: nothing, or a corner of a room.</summary>
public class ShopResMgr : Singleton<ShopResMgr>
{
    /// <summary>
    /// The standard pieces of a room, each an asset id with its category. LoadForRoom puts them
    /// around a thing that makes sense only in a corner, and leaves out the piece that the thing
    /// itself replaces.
    /// </summary>
    static readonly (string, Category) around = (RoomConst.background_mod().Item1, Category.ExternalEnvironment);
    static readonly (string, Category) floor = (RoomConst.new_floor_mod().Item1, Category.NewFloor);
    static readonly (string, Category) left = (RoomConst.wall_left_mod().Item1, Category.LeftWall);
    static readonly (string, Category) right = (RoomConst.wall_right_mod().Item1, Category.RightWall);

    CallbackWaitList<CallbackWaitResult<IShopView>> _loadCallbackList;

    static ShopViewMgr Views => ShopViewMgr.Instance;

    public void Init() { }

    public void Load() => Load(DataManager.Instance.ShopDataModule.ShopItemUIItem);

    public void Load(ShopItemUIItem item)
    {
        if (item == null)
            return;
        Views.ShowLoading(item);
        _loadCallbackList = [];
        switch (DataManager.Instance.ShopDataModule.ShopType)
        {
            // Flower and toy shops fix the category themselves; only the furniture shop asks the
            // item for it.
            case ShopType.FlowerShop:
                LoadShop((item.GetPreviewId(), Category.Flower));
                break;
            case ShopType.ToyShop:
                LoadShop((item.GetPreviewId(), Category.InteractiveProp));
                break;
            case ShopType.FurnitureShop:
                LoadForRoom(item, item.GetFirstItemCategoryThree());
                break;
        }
    }

    void LoadForRoom(ShopItemUIItem item, Category category)
    {
        string id = item.GetPreviewId();
        switch (category)
        {
            case Category.Ornament or Category.Furniture or Category.HangingObject or Category.Carpet or Category.InteractiveProp or Category.BackgroundMusic:
                LoadShop((id, category));
                break;
            case Category.Light or Category.Weather:
                // The order counts: ShopViewMgr keeps the parameters of the last thing created and
                // the camera target of the last one shown. Here that is the right wall, so the
                // whole corner is framed.
                LoadShop((id, category), around, floor, left, right);
                break;
            case Category.LeftWall or Category.RightWall or Category.Wall:
                // Both, when they are sold as a pair.
                LoadShop([around, floor, .. item.GetAssetIds() is { Count: > 1 } pair ? pair.Select(wall => (wall, Category.Wall)) : [(id, Category.Wall)]]);
                break;
            case Category.Floor:
                LoadShop((id, Category.Floor), left, right);
                break;
            case Category.NewFloor:
                // The new floor goes in as Floor, which gets the same FloorView, with the standard
                // surroundings added.
                LoadShop(around, (id, Category.Floor), left, right);
                break;
            case Category.ExternalEnvironment:
                LoadShop((id, category), floor, left, right);
                break;
            // Colours and the like.
            case < Category.Ornament and not Category.KnapsackDefaultItem:
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(category), category, null);
        }
    }

    void LoadShop(params (string Id, Category Category)[] things)
    {
        // The callback below captures this local, so it judges its own load even after the field
        // has been given another list or null.
        var list = _loadCallbackList;
        foreach (var (id, category) in things)
        {
            // A flower has no furniture row; ChooseParam relies on the null Conf to look up its
            // property by asset id.
            var wait = Views.Create(new()
            {
                AssetId = id, ItemCategory = category, Info = new FurnitureInfo { asset_id = id }, Conf = category == Category.Flower ? null : ShopHelper.GetFurniture(id),
            });
            // A thing without a view doesn't hold up the rest, as only real waits join the list.
            if (wait != null)
                list.Add(wait);
            else
                YLog.Debug($"ShopResMgr: {category} {id} isn't seen");
        }
        list.completed += () =>
        {
            // One missing or incomplete result fails the whole load, so a room with a wall lacking
            // isn't framed.
            if (!list.IsValid || list.Any(wait => wait?.Result?.IsComplete() != true))
            {
                // What can't be shown keeps nobody waiting: its card is free again.
                Views.HideLoading();
                UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
                return;
            }
            Views.LoadFinish();
        };
    }

    /// <summary>One that is still under way counts as finished.</summary>
    public void Clear()
    {
        // Taken out of the field first, so whatever Clear sets off finds no current load there.
        var list = _loadCallbackList;
        _loadCallbackList = null;
        list?.Clear();
        Views.HideLoading();
    }
}

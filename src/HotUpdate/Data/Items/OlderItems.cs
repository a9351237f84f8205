/*
 * Holds records of menu cards, purchases and orders, mostly plain fields under the names of their
 * JSON keys. Two of them work something out: UIItemDataBase compares min_uv with the program's
 * version when first asked and keeps the answer, and AssetUIDataItem prepares a count and a set of
 * ids when asset_object is assigned, which RemainCount then reads.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace App.Data.Models;

// Records of older menus and orders, which today's replies no longer fill.

[Obsolete("This class is obsolete, use class BaseUIItemInfo instead.")]
public abstract class UIItemDataBase
{
    const int Undecided = -1;

    public int category;
    public string thumb_path, min_uv;
    public bool is_vip;
    [JsonProperty("is_new")] public bool IsNew;
    int isSupport = Undecided;

    /// <summary>Whether this program is new enough for it.</summary>
    public bool GetIsSupport()
    {
        // An empty min_uv leaves the field at -1, which counts as supported. Once 0 or 1 is
        // stored, a later change of min_uv has no effect.
        if (isSupport == Undecided && !string.IsNullOrEmpty(min_uv))
            isSupport = CacheUtility.AppVersionNumber.LessThan(min_uv) ? 0 : 1;
        return isSupport != 0;
    }
}

#pragma warning disable CS0618 // They are as old.
public class VipAssetUIItem2 : UIItemDataBase
{
    public string asset_id, file_path;
}
#pragma warning restore CS0618

public class VipAssetListMsg2
{
    [JsonProperty("menu_id")] public int menuType;
    public long last_id;
    public List<VipAssetUIItem2> asset_list;
    public string cdn_domain;
}

public class VipAssetUIDataListMsg
{
    public List<VipAssetUIItem2> asset_list;
}

public class UIItemInfo
{
    public string object_id;
}

public class AssetUIDataItem
{
    readonly HashSet<string> objectIdSet = [];
    List<UIItemInfo> objects;
    /// <summary>
    /// Stays 1 until asset_object is assigned, so a card without a list of objects has one
    /// remaining.
    /// </summary>
    int _totalCount = 1;

    public bool is_vip, is_new;
    public RoomUIItemTag tag;
    public string asset_id, file_path, thumb_path;
    public int category;

    public List<UIItemInfo> asset_object
    {
        get => objects;
        set
        {
            objects = value;
            objectIdSet.UnionWith(value.Select(one => one.object_id));
            // Three objects, two of them selected, leave 3 - 2 = 1.
            _totalCount = value.Count;
        }
    }

    /// <summary>How many aren't chosen yet.</summary>
    public int RemainCount(HashSet<string> selected) => Math.Max(0, _totalCount - (selected == null ? 0 : objectIdSet.Count(selected.Contains)));
}

public class AssetUIDataListMsg
{
    public List<AssetUIDataItem> asset_list;
}

public class OrderInfo
{
    public string spu_id, sku_id;
    public int cnt;
    public string snapshot_id;
}

public class GoodsPurchase
{
    public OrderInfo order_info;
    public string risk;
}

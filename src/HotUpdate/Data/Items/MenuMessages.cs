/*
 * Supplies the fields that menus and pages of cards have in common. The action, decoration and bag
 * menus derive from MenuBaseItem, and those that form a tree add their own child list. The pages
 * derived from BaseAssetListMsg differ in the type of card they carry.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>One menu of a tree of menus.</summary>
public abstract class MenuBaseItem
{
    [JsonProperty("menu_id")] public int menuId;
    [JsonProperty("icon_list")] public IconItem iconList;

    /// <summary>It shows what the user owns.</summary>
    [JsonProperty("is_bag_menu")] public bool isBagMenu;

    [JsonProperty("name_key")] public string nameKey;
    /// <summary>
    /// For a child menu, CommonAnimData.GetMenuTypeByMenuId reports the type of the top menu and
    /// not this one.
    /// </summary>
    [JsonProperty("menu_type")] public int menuType;
    [JsonProperty("show_app")] public int showApp;
    /// <summary>
    /// CommonAnimData copies this into a table by menu id, so a later change here doesn't reach
    /// that table.
    /// </summary>
    [JsonProperty("show_asset_name")] public bool showAssetName;
    [JsonProperty("menu_unit_version")] public long menuUnitVersion;
    [JsonProperty("is_default_menu")] public bool isDefaultMenu;
    /// <summary>
    /// Json.NET fills it under its own name; 1 stands if the reply has no level.
    /// </summary>
    public int level = 1;
}

public class IconItem
{
    [JsonProperty("default")] public string unCheckedIcon;
    [JsonProperty("checked")] public string checkedIcon;
}

/// <summary>A page of a menu's cards.</summary>
public abstract class BaseAssetListMsg
{
    [JsonProperty("menu_id")] public int menuId;
    [JsonProperty("last_id")] public long lastId;
    [JsonProperty("cdn_domain")] public string cdnDomain;
    [JsonProperty("userspace_domain")] public string userspaceDomain;
}

public class CategoryAssetListMsg : BaseAssetListMsg
{
    public List<AssetUIItem> list;
}

public class SpaceAssetListMsg : BaseAssetListMsg
{
    public List<SpaceAssetUIItem> list;
}

public class ShowOffListMsg : BaseAssetListMsg
{
    public List<AssetUIItem> list;
}

/// <summary>Movements and emotions for a post.</summary>
public class ShowOffPropAssetListMsg : BaseAssetListMsg
{
    public List<ShowOffPropItemInfo> list;
}

public class ShowOffSuitListMsg : BaseAssetListMsg
{
    public List<DressUpUIItemInfo> list = [];

    /// <summary>
    /// JSON can set the list to null in spite of its initial value. The new list is stored as well,
    /// so what a caller adds to it isn't lost.
    /// </summary>
    public List<DressUpUIItemInfo> GetList() => list ??= [];
}

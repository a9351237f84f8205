/*
 * The menus, cards and extra data of the posting panel as read from JSON, and the record of a
 * post. StatusPostMsg joins the two halves of the answer: menus in MenuInfo and their cards in
 * AssetList, linked by menu id. Its lookups bear missing halves and give null, or -1 for an id.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json;

/// <summary>All that one can be, by menus.</summary>
public class StatusPostMsg
{
    [JsonProperty("menu_info")] public MenuInfo MenuInfo;
    [JsonProperty("asset_list")] public List<AssetList> AssetList;

    public AssetList GetAssetListByMenuId(int menuId) => AssetList?.Find(list => list.MenuId == menuId);

    /// <summary>Of several the last; -1 without one.</summary>
    public int GetMenuIdByCardId(string cardId) => AssetList?.FindLast(list => list.List?.Exists(card => card.cardId == cardId) == true)?.MenuId ?? -1;

    StatusPostMenuItem Menu(int menuId) => MenuInfo?.List?.Find(menu => menu.menuId == menuId);

    /// <summary>
    /// The extra data is JSON inside a JSON string, so it is read a second time here, at each call.
    /// An unknown menu or an empty string gives null.
    /// </summary>
    public AppExtInfo GetAppExtInfoByMenuId(int menuId) => Menu(menuId)?.AppExtInfo is { Length: > 0 } text ? Json.Read<AppExtInfo>(text) : null;

    public string GetMenuNameByMenuId(int menuId) => Menu(menuId)?.nameKey;
}

public class MenuInfo
{
    [JsonProperty("cdn_domain")] public string CdnDomain;
    [JsonProperty("list")] public List<StatusPostMenuItem> List;
}

public class StatusPostMenuItem : MenuBaseItem
{
    [JsonProperty("app_ext_info")] public string AppExtInfo;
}

public class AppExtInfo
{
    [JsonProperty("color_value")] public List<string> ColorValue;
}

public class AssetList
{
    [JsonProperty("menu_id")] public int MenuId;
    [JsonProperty("list")] public List<StatusPostAssetListItem> List;
    [JsonProperty("last_id")] public string LastId;
    [JsonProperty("cdn_domain")] public string CdnDomain;
}

public class StatusPostAssetListItem : BaseUIItemInfo<BaseItemInfo>
{
    /// <summary>
    /// 0 when the answer has none; the panel then finds the menu through GetMenuIdByCardId.
    /// </summary>
    [JsonProperty("ref_menu_id")] public int RefMenuId;

    /// <summary>What the field for words suggests.</summary>
    [JsonProperty("content_key")] public string ContentKey;

    /// <summary>
    /// The first of the item's asset ids, or null if there are none. It is worked out anew at each
    /// reading.
    /// </summary>
    [JsonIgnore] public string AssetId => GetAssetIds().FirstOrDefault();

    /// <summary>
    /// The card type alone decides; the place where the card is shown makes no difference.
    /// </summary>
    public override bool GetIsSupport(UIType uiType) => cardType != "disable";
}

/// <summary>What goes out. A name and its menu stay on the device.</summary>
public class PostStatusParameters
{
    public string uniq_key;
    public int show_type = 3, show_scene;
    public string show_off_image;
    public ShowData show_data;
    public int privacy_status;
    public Dictionary<string, object> ext_data;
    public Equipments dress_data;
    public AIMatchResult_Action action_data;
    public string state_name, desc_key;
    public bool need_num;
}

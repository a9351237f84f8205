/*
 * Describes the server's answers as they are read from JSON, and the list in which the pages of
 * cards are gathered. JsonProperty gives the name used in the JSON; fields without it go by their
 * own.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace KivoroFramework;

/// <summary>
/// The first kind keeps a card list for each menu id; the other two share a single one.
/// </summary>
public enum CategoryType { ThreeLevelMenu, OnlyAssetItem, LocalAssetItem }

/// <summary>The tree of an action menu.</summary>
public class CommonAnimMenuMsg
{
    public string cdn_domain;
    public List<CommonAnimListItem> list;
}

public class CommonAnimListItem
{
    [JsonProperty("menu_id")] public int menuId;
    [JsonProperty("menu_type")] public int menuType;
    [JsonProperty("name_key")] public string nameKey;
    [JsonProperty("show_asset_name")] public bool showAssetName;
    [JsonProperty("menu_unit_version")] public long menuUnitVersion;
    /// <summary>
    /// Null or empty means that the menu leads straight to cards.
    /// </summary>
    [JsonProperty("child_list")] public List<CommonAnimListItem> childList;
}

/// <summary>A page of one menu's cards.</summary>
public class CommonAnimAssetListMsg
{
    [JsonProperty("menu_id")] public int menuId;
    /// <summary>
    /// The cursor to send for the next page.
    /// </summary>
    [JsonProperty("last_id")] public long lastId;
    [JsonProperty("cdn_domain")] public string cdnDomain;
    public List<CommonAnimAssetItemInfo> list;
}

/// <summary>A page of the cards of a menu without categories.</summary>
public class CommonAnimOnlyAssetListMsg
{
    [JsonProperty("last_id")] public long lastId;
    [JsonProperty("cdn_domain")] public string cdnDomain;
    public List<CommonAnimAssetItemInfo> list;
    [JsonProperty("contain_not_online")] public bool containNotOnline;
}

public class CommonAnimAssetItemInfo
{
    [JsonProperty("card_id")] public string cardId;
    /// <summary>
    /// This text stays when the answer has no such field.
    /// </summary>
    [JsonProperty("push_msg_key")] public string push_msg_key = "backend_message_push_im_norecognition_backup";
}

public class CategoryAssetItemData
{
    /// <summary>0 before the first page, -1 behind the last.</summary>
    public long lastId;

    public bool containNotOline;
    /// <summary>
    /// The lists can be emptied but not replaced, so whoever holds one sees later changes.
    /// </summary>
    public readonly List<CommonAnimAssetItemInfo> assetList = [], disappearAssetList = [];

    /// <summary>
    /// The place of the first null card, or -1 if there is none.
    /// </summary>
    public int GetAssetListEmptyIndex() => assetList.IndexOf(null);
}

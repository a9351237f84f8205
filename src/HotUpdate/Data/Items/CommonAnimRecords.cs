/*
 * Holds the action menu, the pages of its cards and the state of what has been loaded.
 * CommonAnimData keeps the menu tree, a flat table of which menus show names, card data under
 * integer keys, and one separate set for a menu without categories. SetCommonAnimMenuData replaces
 * the tree and rebuilds the name table but leaves the loaded cards, so call Clear first when those
 * must go too. The getters hand out the stored collections themselves, and what a caller changes
 * there changes the state.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace App.Data.Models;

public enum CategoryType { ThreeLevelMenu, OnlyAssetItem, LocalAssetItem }

/// <summary>The tree of an action menu.</summary>
public class CommonAnimMenuMsg
{
    public string cdn_domain;
    public List<CommonAnimListItem> list;
}

public class CommonAnimListItem : MenuBaseItem
{
    [JsonProperty("child_list")] public List<CommonAnimListItem> childList;
}

/// <summary>A page of one menu's cards.</summary>
public class CommonAnimAssetListMsg
{
    [JsonProperty("menu_id")] public int menuId;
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

/// <summary>A card with an animation.</summary>
public class CommonAnimAssetItemInfo : BaseUIItemInfo<BaseItemInfo>
{
    public string push_msg_key = "backend_message_push_im_norecognition_backup";

    /// <summary>
    /// Worked out anew at each access from the first content of the first item, and kept out of the
    /// JSON because it has no value of its own.
    /// </summary>
    [JsonIgnore] public Tag tag => GetTag();

    public Tag GetTag() => itemList?.FirstOrDefault()?.contentList?.FirstOrDefault()?.tag;

    /// <summary>
    /// The displayType test applies to the four card types together, since the "or" chain is a
    /// single pattern. The uiType has no influence, and its default works just for calls through
    /// this type, not through the base.
    /// </summary>
    public override bool GetIsSupport(UIType uiType = UIType.None) =>
        cardType is UICardOrItemType.Free or UICardOrItemType.Bag or UICardOrItemType.Sku or UICardOrItemType.BSku && displayType < 1;

    /// <summary>
    /// Gives an empty text, not null, both for an index out of range and for an item without an
    /// asset.
    /// </summary>
    public string GetAssetIdByIndex(int index) => index >= 0 && index < itemList?.Count ? itemList[index].GetContentFirstAssetId() ?? "" : "";
}

/// <summary>The cards of one menu, as far as they have come.</summary>
public class CategoryAssetItemData
{
    /// <summary>0 before the first page, -1 behind the last.</summary>
    public long lastId;

    public bool containNotOline;
    public readonly List<BaseUIItemInfo<BaseItemInfo>> assetList = [], disappearAssetList = [];

    /// <summary>
    /// A null entry marks an empty place in the list: card, null, null gives 1. Without one the
    /// result is -1.
    /// </summary>
    public int GetAssetListEmptyIndex() => assetList.IndexOf(null);

    public void Clear()
    {
        // Emptied in place, so whoever holds the list sees it empty too. lastId must go back to 0
        // along with it, or the empty list would claim to have pages already.
        assetList.Clear();
        lastId = 0;
        containNotOline = false;
    }
}

/// <summary>What the action menu on screen has loaded, and from where.</summary>
public class CommonAnimData
{
    readonly Dictionary<int, CategoryAssetItemData> assetItemDataDic = [];
    readonly Dictionary<int, bool> muneNeedShowNameDic = [];
    readonly CategoryAssetItemData assetItemData = new();
    CommonAnimMenuMsg menuMsg;

    public CategoryType CategoryType { get; set; }
    public string CommonAnimCategoryListUrl { get; set; } = "";
    public string CommonAnimCategoryAssetListUrl { get; set; } = "";
    public string CommonAnimCategoryOnlyAssetListUrl { get; set; } = "";

    public void SetCommonAnimMenuData(CommonAnimMenuMsg msg)
    {
        menuMsg = msg;
        // Without this, menus that are missing from the new tree would keep their old entries.
        muneNeedShowNameDic.Clear();
        NoteNames(msg?.list);
    }

    void NoteNames(List<CommonAnimListItem> menus)
    {
        foreach (var menu in menus ?? [])
        {
            // Entered before the children are visited, so if an id occurs twice, the one visited
            // last decides.
            muneNeedShowNameDic[menu.menuId] = menu.showAssetName;
            NoteNames(menu.childList);
        }
    }

    public CommonAnimMenuMsg GetCommonAnimMenuMsg() => menuMsg;
    public Dictionary<int, CategoryAssetItemData> GetAssetItemData() => assetItemDataDic;
    public CategoryAssetItemData GetOnlyAssetItemData() => assetItemData;
    public Dictionary<int, bool> GetMenuNeedShowNameCache() => muneNeedShowNameDic;

    /// <summary>Of the top menu that has it, or whose child it is; -1 for an unknown one.</summary>
    public int GetMenuTypeByMenuId(int menuId) =>
        menuMsg?.list?.Find(m => m.menuId == menuId || m.childList?.Exists(c => c.menuId == menuId) == true)?.menuType ?? -1;

    /// <summary>
    /// The category type and the three addresses stay as they were set.
    /// </summary>
    public void Clear()
    {
        menuMsg = null;
        assetItemDataDic.Clear();
        muneNeedShowNameDic.Clear();
        ClearNoMenuAssetId();
    }

    /// <summary>
    /// Resets the separate set alone; the tree and the cards under integer keys remain.
    /// </summary>
    public void ClearNoMenuAssetId() => assetItemData.Clear();
}

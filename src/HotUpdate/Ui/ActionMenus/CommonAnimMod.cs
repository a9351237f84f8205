using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>What the action menu on screen has loaded. Switched off between menus, when late answers are dropped.</summary>
public partial class CommonAnimMod : Singleton<CommonAnimMod>
{
    const int WithoutCategories = -1;

    readonly Dictionary<int, CategoryAssetItemData> assetItemDataDic = [];
    readonly Dictionary<int, bool> muneNeedShowNameDic = [];
    readonly CategoryAssetItemData assetItemData = new();
    CommonAnimMenuMsg menuMsg;
    CategoryType categoryType;
    string listUrl = "", assetListUrl = "", onlyAssetListUrl = "";
    bool enabled;

    public void SetCateGoryType(CategoryType type) => categoryType = type;
    public CategoryType GetCategoryType() => categoryType;
    public void SetCommonAnimCategoryListUrl(string url) => listUrl = url;
    public string GetCommonAnimCategoryListUrl() => listUrl;
    public void SetCommonAnimCategoryAssetListUrl(string url) => assetListUrl = url;
    public string GetCommonAnimCategoryAssetListUrl() => assetListUrl;
    public void SetCommonAnimCategoryOnlyAssetListUrl(string url) => onlyAssetListUrl = url;
    public string GetCommonAnimCategoryOnlyAssetListUrl() => onlyAssetListUrl;

    public void SetEnable(bool on)
    {
        enabled = on;
        if (!on)
            Clear();
    }

    public void Clear()
    {
        menuMsg = null;
        assetItemDataDic.Clear();
        muneNeedShowNameDic.Clear();
        ClearNoMenuData();
    }

    public void ClearNoMenuData()
    {
        assetItemData.assetList.Clear();
        assetItemData.lastId = 0;
        assetItemData.containNotOline = false;
    }

    public void CacheCategoryList(CommonAnimMenuMsg msg)
    {
        if (!enabled)
            return;
        menuMsg = msg;
        muneNeedShowNameDic.Clear();
        NoteNames(msg.list);
        Messenger.Broadcast(MsgType.CommonAnimCategoryListUpdate);
    }

    public CommonAnimMenuMsg GetCommonAnimMenuMsg() => menuMsg;

    public void CacheCategoryAssetListItem(CommonAnimAssetListMsg msg)
    {
        if (!enabled || msg == null)
            return;
        if (!assetItemDataDic.TryGetValue(msg.menuId, out var data))
            assetItemDataDic.Add(msg.menuId, data = new CategoryAssetItemData());
        Merge(data, msg.list, msg.lastId);
        Messenger.Broadcast(MsgType.CommonAnimCategoryAssetListUpdate, msg.menuId);
    }

    public void CacheCategoryOnlyAssetListItem(CommonAnimOnlyAssetListMsg msg)
    {
        if (!enabled || msg == null)
            return;
        Merge(assetItemData, msg.list, msg.lastId);
        assetItemData.containNotOline = msg.containNotOnline;
        Messenger.Broadcast(MsgType.CommonAnimCategoryAssetListUpdate, WithoutCategories);
    }

    public void ClearAssetItemCache(int menuId)
    {
        if (categoryType == CategoryType.ThreeLevelMenu)
        {
            assetItemDataDic.Remove(menuId);
        }
        else if (categoryType == CategoryType.OnlyAssetItem)
        {
            assetItemData.assetList.Clear();
            assetItemData.lastId = 0;
        }
    }

    public CategoryAssetItemData GetAssetItemData(int menuId) =>
        categoryType == CategoryType.ThreeLevelMenu ? assetItemDataDic.GetValueOrDefault(menuId) ?? new() : assetItemData;

    public Dictionary<int, CategoryAssetItemData> GetThreeLevelAssetItemDatas() => assetItemDataDic;

    public bool CheckIsItemNeedShowName(int menuId) => muneNeedShowNameDic.GetValueOrDefault(menuId);

    /// <summary>Of the top menu that has it, or whose child it is; -1 for an unknown one.</summary>
    public int GetMenuTypeByMenuId(int menuId) =>
        menuMsg?.list?.Find(m => m.menuId == menuId || m.childList?.Exists(c => c.menuId == menuId) == true)?.menuType ?? -1;

    void NoteNames(List<CommonAnimListItem> menus)
    {
        foreach (var menu in menus ?? [])
        {
            muneNeedShowNameDic[menu.menuId] = menu.showAssetName;
            NoteNames(menu.childList);
        }
    }

    static void Merge(CategoryAssetItemData data, List<CommonAnimAssetItemInfo> page, long lastId)
    {
        if (page is not { Count: > 0 })
        {
            data.lastId = -1;
            return;
        }
        data.lastId = lastId;
        foreach (var card in page)
            if (!data.assetList.Exists(known => known != null && card != null && known.cardId == card.cardId))
                data.assetList.Add(card);
    }
}

using System;
using System.Collections.Generic;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>How a screen wants its action menu.</summary>
public class CommonAnimCateGoryItemParam
{
    /// <summary>Server paths of the tree, of a menu's pages, and of the pages of a menu without categories.</summary>
    public string CommonAnimCategoryListUrl = "", CommonAnimCategoryAssetListUrl = "", CommonAnimCategoryOnlyAssetListUrl = "";

    public UIType uiType;
    public CategoryType categoryType;
    public Action<BaseUIItemInfo<BaseItemInfo>> assetClickCallBack;

    /// <summary>Sent with every request of a menu without categories.</summary>
    public Dictionary<string, object> param;

    /// <summary>Stands in place of the categories.</summary>
    public string noMenuText;

    /// <summary>Told the first asset ids and the cards whenever the shown list changes.</summary>
    public Action<List<string>, bool, List<BaseUIItemInfo<BaseItemInfo>>> refreshMenu;

    public float height;
    public bool isShowCount;

    /// <summary>A line behind the first category.</summary>
    public bool isHaveLine = true;

    /// <summary>Of the top categories; 0 takes the usual size.</summary>
    public int firstOrderIconSize;
}

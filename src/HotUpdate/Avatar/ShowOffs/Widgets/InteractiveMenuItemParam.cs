using System;
using System.Collections.Generic;
using App.Data.Models;

/// <summary>How a screen wants its menu of things to do.</summary>
public class InteractiveMenuItemParam
{
    /// <summary>Server paths of the tree, of a menu's pages, and of the pages of a menu without categories.</summary>
    public string CommonAnimCategoryListUrl = "", CommonAnimCategoryAssetListUrl = "", CommonAnimCategoryOnlyAssetListUrl = "";

    /// <summary>Which cards can be used there.</summary>
    public UIType uiType;
    public CategoryType categoryType;

    /// <summary>Gets the card, and which of its movements.</summary>
    public Action<BaseUIItemInfo<BaseItemInfo>, int> assetClickCallBack;

    /// <summary>Sent with every request of a menu without categories.</summary>
    public Dictionary<string, object> requsetParam;
}

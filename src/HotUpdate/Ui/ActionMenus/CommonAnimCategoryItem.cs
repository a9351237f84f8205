using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Data.Models;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace KivoroFramework;

/// <summary>A menu of actions: categories, their children, and a grid of cards that loads on as it is scrolled.</summary>
public partial class CommonAnimCategoryItem : UIItemViewRef<APP.CommonAnimCategoryItemRef>
{
    const int UsualIconSize = 80;

    public string subTitleText;

    int curSelectedMenuId, firstOrderSize = UsualIconSize;
    long curSelectedMenuVersion;
    CommonAnimAssetItemInfo _curSelectedAssetItemItemValue, _preSelectedAssetItemItemValue;
    CategoryType categoryType;
    Dictionary<string, object> param;
    UIType uiType;
    Action<Card> assetClickCallBack;
    string noMenuText;
    Action<List<string>, bool, List<Card>> refreshMenu;
    float height;
    bool isShowCount, isHaveLine = true, isShowDefaultPage;
    HashSet<string> selectedAssetIdList = [], loadingAssetList = [];
    FadeInOutScrollBar fadeInOutScrollBar;

    static CommonAnimMod Menus => CommonAnimMod.Instance;

    /// <summary>Setting the one that was current before leaves nothing to go back to.</summary>
    public CommonAnimAssetItemInfo CurSelectedAssetItemItem
    {
        get => _curSelectedAssetItemItemValue;
        set
        {
            _preSelectedAssetItemItemValue = value == _preSelectedAssetItemItemValue ? null : _curSelectedAssetItemItemValue;
            _curSelectedAssetItemItemValue = value;
        }
    }

    public override void Awake()
    {
        base.Awake();
        fadeInOutScrollBar = new(viewRef.Handle, viewRef.Scrollbar, viewRef.ScrollRect, ScrollToBottomCallBack);
        viewRef.ScrollRect.provideData = ProvideData;
        Menus.SetEnable(true);
        viewRef.RetryBtn.OnClick.Add(RetryGetAssetList);
        Messenger.AddListener(MsgType.CommonAnimCategoryListUpdate, BuildCategories);
        Messenger.AddListener<int>(MsgType.CommonAnimCategoryAssetListUpdate, RenderList);
        Messenger.AddListener(MsgType.GetAssetListError, ShowNetworkError);
    }

    void Update() => fadeInOutScrollBar.OnUpdate();

    void OnDestroy()
    {
        Messenger.RemoveListener(MsgType.CommonAnimCategoryListUpdate, BuildCategories);
        Messenger.RemoveListener<int>(MsgType.CommonAnimCategoryAssetListUpdate, RenderList);
        Messenger.RemoveListener(MsgType.GetAssetListError, ShowNetworkError);
        fadeInOutScrollBar.Dispose();
        Menus.SetEnable(false);
    }

    public void SetData(CommonAnimCateGoryItemParam settings)
    {
        if (settings == null)
        {
            YLog.Error("CommonAnimCateGoryItemParam is null!");
            return;
        }
        (categoryType, param, uiType, assetClickCallBack, noMenuText) = (settings.categoryType, settings.param, settings.uiType, settings.assetClickCallBack, settings.noMenuText);
        (refreshMenu, height, isShowCount, isHaveLine) = (settings.refreshMenu, settings.height, settings.isShowCount, settings.isHaveLine);
        firstOrderSize = settings.firstOrderIconSize == 0 ? UsualIconSize : settings.firstOrderIconSize;
        Menus.SetCommonAnimCategoryListUrl(settings.CommonAnimCategoryListUrl);
        Menus.SetCommonAnimCategoryAssetListUrl(settings.CommonAnimCategoryAssetListUrl);
        Menus.SetCommonAnimCategoryOnlyAssetListUrl(settings.CommonAnimCategoryOnlyAssetListUrl);
        Menus.SetCateGoryType(categoryType);

        bool hasMenus = categoryType == CategoryType.ThreeLevelMenu;
        viewRef.TopRoot.SetActive(hasMenus);
        viewRef.ChildClassRoot.SetActive(hasMenus);
        viewRef.TextTitle.SetActive(!hasMenus);
        if (hasMenus)
        {
            BuildCategories();
            return;
        }
        viewRef.TextMessage.Text = noMenuText;
        viewRef.SubTitle.Text = subTitleText;
        if (categoryType == CategoryType.OnlyAssetItem)
            RefreshSingleList();
    }

    /// <summary>Marks the cells with these assets as selected, and as loading.</summary>
    public void RefreshAssetItemState(HashSet<string> selected, HashSet<string> loading)
    {
        (selectedAssetIdList, loadingAssetList) = (selected ?? [], loading ?? []);
        Resize(Shown.assetList.Count, isRefresh: true);
    }

    public void SetAssetItemIsUsed(string assetId, string objectId, bool isUsed, bool isRefresh)
    {
        var card = Menus.GetAssetItemByAssetId(assetId);
        if (card == null)
        {
            YLog.Error("CommonAnimCategoryItem | Not found AssetItem");
            return;
        }
        card.SetUsedObject(objectId, isUsed);
        if (isRefresh)
            viewRef.ScrollRect.RefreshCells();
    }

    public CommonAnimAssetItemInfo GetItemByAssetId(string assetId) => categoryType == CategoryType.LocalAssetItem ? null : Menus.GetAssetItemByAssetId(assetId);

    public int GetMenuId() => curSelectedMenuId;

    public int GetCurrentMenuType() => Menus.GetMenuTypeByMenuId(curSelectedMenuId);

    /// <summary>The shown cards anew, after something was bought.</summary>
    public void RefreshPanelWithSkuAsset()
    {
        if (Shown.assetList.Count > 0)
            Menus.ClearAssetItemCache(curSelectedMenuId);
        AskForPage(0);
    }

    public void SetCommonAnimCategoryItemAnim(float x, float y, float duration, Ease ease)
    {
        var rect = (RectTransform)Transform;
        rect.KillTweens();
        rect.TweenAnchoredPosition(new Vector2(x, y), duration).SetEase(ease);
    }

    public int GetAssetCount() => ((string)param["asset_id"]).Split(',').Length;

    public int ReturnAssetListCount() => param?.GetValueOrDefault("asset_id") is string { Length: > 0 } ? GetAssetCount() : 0;

    public bool RenderDefaultList(int menuId) => isShowDefaultPage = false;
}

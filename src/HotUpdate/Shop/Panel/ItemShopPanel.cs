/*
 * Runs the shop panel from opening to closing and ties cards, cart and menus to buttons and
 * messages. OnAwake sets the callbacks and registers the listeners; SetData takes the opening
 * parameters and ends in InitCategoryList, from which menus and cards follow. Update drives the
 * scroll bar and the tail tip each frame. OnClose ends the listeners, reports the time spent and
 * clears the state kept in ItemShopMod.
 */
using System.Collections.Generic;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>The shop over its stage: menus, cards, what the chosen one costs, and a cart that the phone app takes to the till.</summary>
public partial class ItemShopPanel : UIPanelViewRef<APP.ItemShopPanelRef>
{
    /// <summary>
    /// SheetWay is how far the lower sheet slides down for the full view, BottomBtnPadding how far
    /// the side bars are shifted meanwhile.
    /// </summary>
    const float SlideSeconds = 0.35f, SheetWay = 800, BottomBtnPadding = 108;

    bool isFull;
    /// <summary>
    /// Seconds since SetData or the last pause or return, added up by Update.
    /// </summary>
    float stayTime;
    ItemShopSceneOpenParam _itemShopParam;
    FadeInOutScrollBar _fadeInOutScrollBar;

    static ShopType Shop => ItemShopMod.Instance.GetShopType();
    static ItemShopNet Net => NetManager.Instance.ItemShopNet;

    /// <summary>
    /// Page names for the reports; the toy and flower shops share the second one.
    /// </summary>
    static string Store => Shop == ShopType.FurnitureShop ? "PageDecorateStore" : "PageBackpackStore";
    static string Sample => Shop == ShopType.FurnitureShop ? "PageDecorateSample" : "PageBackpackSample";

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ClassRoot.onAdsorptiveTarget = OnAdsorptiveTarget;
        viewRef.ScrollRect.provideData = ProvideData;
        // Gets ScrollToBottomCallBack, through which further pages are asked for.
        _fadeInOutScrollBar = new(viewRef.Handle, viewRef.Scrollbar, viewRef.ScrollRect, ScrollToBottomCallBack);
        Life.OnEnd(_fadeInOutScrollBar.Dispose);
        Reg();
    }

    void Reg()
    {
        viewRef.BtnClose.OnClick.Add(() => Close());
        viewRef.BtnDetail.OnClick.Add(BtnDetailClick);
        viewRef.BtnCoin.OnClick.Add(BtnDetailClick);
        viewRef.BtnDone.OnClick.Add(BtnDoneClick);
        viewRef.Button3.OnClick.Add(NativeUtil.CreditCheck);
        viewRef.BtnAddShoppingCart.OnClick.Add(OnClickAddShoppingCart);
        viewRef.BtnAdd.OnClick.Add(OnClickAddItemCount);
        viewRef.BtnMinus.OnClick.Add(OnClickMinusItemCount);
        viewRef.BtnPropPanelRetry.OnClick.Add(OnPropPanelRetryClick);
        // false skips the layout rebuild, as this runs on every scroll move.
        viewRef.ScrollRect.OnValueChanged.Add(_ => RefreshTailTip(false));
        // This manager outlives the panel, so the handler is taken off when Life ends; otherwise
        // Escape would still reach a closed panel.
        SystemEventManager.Instance.AddAction(OnEscape);
        Life.OnEnd(() => SystemEventManager.Instance.RemoveAction(OnEscape));
        Life.Hear(MsgType.ItemShopCategoryListUpdate, InitCategoryList);
        Life.Hear<bool, int>(MsgType.ItemShopCategoryAssetListUpdate, ItemShopCategoryAssetListUpdate);
        Life.Hear<HashSet<string>>(MsgType.ItemShopLoadingItemChange, OnLoadingItemChange);
        Life.Hear<List<ShopOrderInfo>>(MsgType.ShoppingCartItemCountUpdate, RefreshAllShoppingCartData);
        Life.Hear<List<ShopOrderInfo>, List<ShopObjectOrderInfo>>(MsgType.ShoppingCartPurchaseSuccess, RefreshOwnCount);
        Life.Hear<CategoryAssetData>(MsgType.TempFittingAssetListUpdate, TempFittingAssetListUpdate);
    }

    /// <param name="args">An <see cref="ItemShopPanelInfo"/> or an <see cref="ItemShopSceneOpenParam"/>.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        stayTime = 0;
        viewRef.CoinTipItem.Init(Store);
        // With no card chosen yet this hides the detail area until one is.
        ShowChosen();
        string previousPage = null;
        switch (args is [var first, ..] ? first : null)
        {
            case ItemShopPanelInfo info:
                _forceSelectFirstMenuId = info.menuId;
                previousPage = info.previousPage;
                break;
            case ItemShopSceneOpenParam param:
                _itemShopParam = param;
                // Never null, so this way of opening is always reported, while an info without a
                // previous page reports nothing.
                previousPage = param.previousPage ?? "";
                break;
        }
        if (previousPage != null)
            BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(_itemShopParam?.isTemporary == true ? Sample : Store).SetPreviousPage(previousPage));
        // Has to come last, since it reads the menu id and the trial parameters stored above.
        InitCategoryList();
    }

    void Update()
    {
        stayTime += Time.Delta;
        _fadeInOutScrollBar?.OnUpdate();
        PlaceTailTip();
    }

    /// <summary>The thing has the whole window, or the panel is back. The template's buttons call it.</summary>
    public void BtnFullClick()
    {
        isFull = !isFull;
        var sheet = viewRef.DownArea;
        // Without this, a second tap during the slide would leave two tweens pulling at the sheet.
        sheet.KillTweens();
        sheet.TweenAnchoredPosition(new(0, isFull ? -SheetWay : 0), SlideSeconds);
        // A relative move, unlike the sheet's fixed target. The bars get back to their place only
        // because isFull turns on each call, so +108 and -108 alternate.
        foreach (var bar in new[] { viewRef.LeftBtnArea, viewRef.RightBtnArea })
            bar.Rect.AnchoredPosition += new System.Numerics.Vector2(0, isFull ? BottomBtnPadding : -BottomBtnPadding);
        viewRef.Full.SetActive(!isFull);
        viewRef.Recovery.SetActive(isFull);
        // Coming back must not show the left bar in the toy and flower shops, which
        // InitCategoryList keeps without it.
        viewRef.LeftBtnArea.SetActive(!isFull && Shop == ShopType.FurnitureShop);
        viewRef.BtnDetail.SceneObject.SetActive(!isFull);
        Messenger.Broadcast(isFull ? MsgType.ShopUIFullScreen : MsgType.ShopUIFullScreenToBefore);
    }

    /// <summary>Back to the panel, then out of the shop, whoever opened it.</summary>
    public override bool OnEscape()
    {
        // In full view the first Escape only brings the panel back; the next one closes it.
        if (isFull)
            BtnFullClick();
        else
            Close();
        return true;
    }

    public override void OnAppPause(bool pauseStatus)
    {
        if (pauseStatus)
            BuryPointStayTime();
        // Set to 0 on pausing and on return, so time in the background isn't counted and the part
        // already reported isn't sent twice.
        stayTime = 0;
    }

    void BuryPointStayTime()
    {
        // 12.5 seconds become 12500. The flower shop reports no time.
        long milliseconds = (long)(stayTime * 1000);
        if (Shop == ShopType.FurnitureShop)
            ShopUIBuryPoint.PageDecorateStoreStayTime(milliseconds);
        else if (Shop == ShopType.ToyShop)
            ShopUIBuryPoint.PageBackpackStoreStayTime(milliseconds);
    }

    public override void OnClose()
    {
        base.OnClose();
        Life.End();
        // Comes before Clear, as Shop is read from ItemShopMod and decides which report is sent.
        BuryPointStayTime();
        viewRef.CoinTipItem.Dispose();
        ItemShopMod.Instance.Clear();
        sprites.Destroy();
        Messenger.Broadcast(MsgType.ShopUIQuit);
    }

    static void Toast(string key) => UIManager.Instance.ShowMessageWithKey(key);

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
}

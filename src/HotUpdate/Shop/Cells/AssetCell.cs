/*
 * The base of the cells that show cards for rooms in a reusable list. SetData is the entry: it
 * shows either the end-of-list tip or the card, and for a card clears the cell and rebuilds face,
 * offer, selection, loading sign, count and activity in that order. Derived cells supply ShowOffer
 * and IsSold and may override the virtual steps. Taps and AutoSelected report the current card
 * through the callback from SetData, while the activity button uses the one from
 * SetGoClickCallBack. OnDisable lets go of card and callbacks; OnDestroy releases pictures and
 * sprites.
 */
using System;
using System.Numerics;
using App.Common.Localization;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

/// <summary>A card of things for rooms. The same cell stands at the end of the list and says so.</summary>
public abstract partial class AssetCell<T> : UIItemViewRef<T> where T : class, IPrefabRef, IAssetCellRef
{
    const string RoomSprites = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_room_editorPanel_Sprites/roomEditorPanel/";
    protected const string ShopSprites = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_common_sprites/ItemShopPanel/";
    const string LightIcons = "Assets/IncludeRes/ExportBundle/ui/ui_spriteTexture/aba_ui_otherPanel/LightIcon/";
    const float LeaveSeconds = 0.3f, LoadingDelay = 0.15f;

    static readonly Color usedUp = Color.White.WithAlpha(0.2f), nameColor = new(0.04f, 0.04f, 0.04f);

    /// <summary>The card shown; null while there is none.</summary>
    [Runtime] public Card itemData;

    /// <summary>
    /// Sprites and textures of this cell are loaded through this pool, so that OnDestroy can
    /// release them together.
    /// </summary>
    protected readonly AssetHandleWrapperPool sprites = new();
    UIBasePanel rootPanel;
    Action<Card, bool> _callBack;
    Action<Card> _goCallBack;
    WebPicture icon;

    public override void Awake()
    {
        base.Awake();
        viewRef.Button.OnClick.Add(OnClick);
        viewRef.CheckTip.OnClick.Add(OnGoClick);
        HideAll();
    }

    /// <param name="clickCallBack">Told the card, and whether it was chosen without a tap.</param>
    /// <param name="count">How many are left to place.</param>
    /// <param name="isDisappearItem">It is used up when none is left.</param>
    /// <param name="isForceShowActivity">An activity's card leads there also while another one is chosen.</param>
    public void SetData(
        UIBasePanel panel, Card data, Action<Card, bool> clickCallBack, bool isSelected, bool isLoading, int count, int addShoppingCartItemCount,
        bool isDisappearItem, bool isForceShowActivity, PropItemState state)
    {
        rootPanel = panel;
        var (body, tips) = (viewRef.ItemRoot, viewRef.EndingTips);
        bool isEnd = state is PropItemState.LoadingTips or PropItemState.NoMoreTips;
        tips.SceneObject.SetActive(isEnd);
        // Any state but Normal hides the body and leaves itemData and the callbacks as they were.
        if (state != PropItemState.Normal)
        {
            body.SetActive(false);
            if (state == PropItemState.LoadingTips)
                tips.ShowLoadingTips();
            else if (isEnd)
                tips.ShowNoMoreTips();
            return;
        }
        // Has to be read before the next line overwrites the card, as it decides whether an empty
        // cell shrinks away.
        bool wasFilled = itemData != null;
        (itemData, _callBack) = (data, clickCallBack);
        body.SetActive(true);
        // Stops a shrink or move still running from the previous use, which would otherwise go on
        // under the new card.
        body.Transform.KillTweens();
        // A new card stands at full size, and so does one about to leave, to shrink from there. A
        // cell that was empty and stays so is at zero right away.
        body.Transform.LocalScale = data != null || wasFilled ? Vector3.One : Vector3.Zero;
        if (data == null)
        {
            // The old face is still in place, since HideAll hasn't run, so the leaving card is
            // seen shrinking.
            if (wasFilled)
                body.Transform.TweenScale(Vector3.Zero, LeaveSeconds).SetEase(Ease.InBack);
            return;
        }
        // Must precede the steps below, which mostly only switch parts on.
        HideAll();
        ShowFace();
        viewRef.UnSupport.SetActive(!data.GetIsSupport(panel == null ? UIType.None : panel.uiType));
        ShowOffer(count, addShoppingCartItemCount);
        SetSelected(isSelected);
        SetLoading(isLoading);
        // After ShowFace, which resets the picture's tint to white.
        ShowCount(count, isDisappearItem);
        if (data.cardType == UICardOrItemType.Activity)
            ShowActivity(isSelected, isForceShowActivity);
    }

    /// <summary>Its picture, and what it costs.</summary>
    protected abstract void ShowOffer(int count, int inCart);

    /// <summary>
    /// Things from the shop and assets have a price without further conditions. A space needs all
    /// three: official, price not hidden, and not free.
    /// </summary>
    protected static bool HasPrice(Card data) =>
        data is ShopItemUIItem or AssetUIItem || data is SpaceAssetUIItem { cardType: UICardOrItemType.OfficialSpace, isHidePrice: false } space && !space.IsFree();

    /// <summary>
    /// Lists what SetData may switch on. A new optional part belongs here too, or it stays visible
    /// when the cell is reused. SelectedIcon, UnSupport and LoadingRoot are absent because SetData
    /// sets them either way.
    /// </summary>
    protected virtual void HideAll()
    {
        foreach (var part in new[]
        {
            viewRef.Image.SceneObject, viewRef.Add, viewRef.Text.SceneObject, viewRef.ColorBg.SceneObject, viewRef.PhotoFrameMask, viewRef.PosterMask,
            viewRef.NewTag, viewRef.ObjSellingPrice, viewRef.ObjSellingDiscountPrice, viewRef.ObjCurSelCount, viewRef.ActivityTip,
            viewRef.CheckTip.SceneObject, viewRef.UnCheckTip, viewRef.TxtCountRoot, viewRef.TagIcon, viewRef.Loading,
        })
            part.SetActive(false);
    }

    public void SetSelected(bool isSelected)
    {
        viewRef.SelectedIcon.SetActive(isSelected);
        viewRef.Text.Color = nameColor.WithAlpha(isSelected ? 1 : 0.5f);
    }

    /// <summary>What it stands for is being fetched; shown when that takes a moment.</summary>
    public void SetLoading(bool isLoading)
    {
        var overlay = viewRef.LoadingRoot;
        // Drops a fade still waiting from an earlier call; SetTarget below ties it to the overlay
        // so that it is found here.
        overlay.KillTweens();
        overlay.SceneObject.SetActive(isLoading);
        if (!isLoading)
            return;
        // Invisible at first, then set to full at once after 0.15 seconds, as the tween has no
        // duration. Loading that ends sooner shows nothing.
        overlay.Alpha = 0;
        Tween.Between(0f, 1f, 0, alpha => overlay.Alpha = alpha).SetDelay(LoadingDelay).SetTarget(overlay);
    }

    /// <summary>Of a card that stands for a colour.</summary>
    public void SetColor(Color color) => viewRef.ColorBg.Color = color;

    public void RoomEditorPanelItemColorChange(int category, Color color, bool flag)
    {
        // In an empty cell the left side is null, which equals no category.
        if (itemData?.GetCategory() == category)
            SetColor(color);
    }

    public void AutoSelected() => _callBack?.Invoke(itemData, true);

    /// <summary>
    /// SetData doesn't touch this callback but OnDisable clears it, so it has to be set again once
    /// the cell was disabled.
    /// </summary>
    public void SetGoClickCallBack(Action<Card> callBack) => _goCallBack = callBack;

    /// <summary>
    /// Compares the object itself, not its content. Null is never the same, not even for an empty
    /// cell.
    /// </summary>
    public bool CheckIsSame(Card card) => card != null && ReferenceEquals(card, itemData);

    public bool IsEmpty() => itemData == null;

    public void MoveTarget(Vector3 position, float duration, float delay)
    {
        var body = viewRef.ItemRoot.Transform;
        // Also ends a shrink in progress, as one body carries both animations.
        body.KillTweens();
        body.TweenPosition(position, duration).SetDelay(delay);
    }

    void OnClick() => _callBack?.Invoke(itemData, false);

    void OnGoClick() => _goCallBack?.Invoke(itemData);

    /// <summary>
    /// A disabled cell keeps no card alive and reports no taps. It also counts as empty afterwards,
    /// so filling it with null next time skips the shrinking.
    /// </summary>
    void OnDisable()
    {
        itemData = null;
        _callBack = null;
        _goCallBack = null;
    }

    /// <summary>
    /// Overrides must call this one, or the pictures and the pool are not released.
    /// </summary>
    protected virtual void OnDestroy()
    {
        icon?.Dispose();
        tagPicture?.Dispose();
        tagIcon?.Dispose();
        sprites.Destroy();
    }
}

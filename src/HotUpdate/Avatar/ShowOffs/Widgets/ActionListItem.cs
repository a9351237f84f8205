/*
 * Opens a strip of one card's movements over the tapped cell, which stays pale until the strip
 * closes. SetData shows the icon, lets the scroll rect fill its cells through ProvideData, then
 * sizes the strip and places it. Each cell gets OnActionListBgClick as its way to close, so a
 * choice and a tap beside the strip both lead to OnDisable, which frees the card.
 */
using System;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

/// <summary>The movements of one card, in a strip above it. A tap beside the strip closes it.</summary>
public class ActionListItem : UIItemViewRef<APP.ActionListItemRef>
{
    /// <summary>Of a cell, of the widest row, and between the strip and the screen's edge.</summary>
    public int IconSize = 80, MaxLength = 496, Offset = 30;

    string _imageDomain;
    Card _baseItemInfo;
    Action<Card, int> _assetClickCallBack;
    UIType _uiType;
    SceneObject _cardObj;
    WebPicture icon;

    public override void Awake()
    {
        base.Awake();
        viewRef.ActionListBg.OnClick.Add(OnActionListBgClick);
    }

    /// <param name="clickCallBack">Gets the card, and which of its movements.</param>
    public void SetData(Card itemInfo, Action<Card, int> clickCallBack, UIType type, SceneObject cardObj, string imageDomain)
    {
        // A null card, a null list and an empty one all close the strip.
        if (itemInfo?.itemList is not { Count: > 0 } movements)
        {
            SceneObject.SetActive(false);
            YLog.Error("ActionListItem | SetData | " + (itemInfo == null ? "itemInfo is null" : "baseItemInfos is null or empty"));
            return;
        }
        _imageDomain = string.IsNullOrEmpty(imageDomain) ? GlobalNet.imageDomain : imageDomain;
        icon ??= new(viewRef.ActionIcon);
        icon.Show(_imageDomain, itemInfo.thumbPath);
        (_assetClickCallBack, _baseItemInfo, _uiType) = (clickCallBack, itemInfo, type);
        // Works on the card kept from last time, so it must run before _cardObj changes; otherwise
        // that card would stay pale when the strip moves straight to another.
        Pale(false);
        _cardObj = cardObj;
        Pale(true);
        viewRef.ActionScrollRect.provideData = ProvideData;
        viewRef.ActionScrollRect.EnsureSize<ActionAssetItem>(movements.Count, false);
        // The width has to be settled before the strip is placed, since SetActionListPos reads it.
        SetScrollRectLength(movements.Count);
        SetActionListPos(cardObj);
    }

    void Pale(bool isOpen)
    {
        if (_cardObj == null)
            return;
        // The card may carry either kind of item; the kind that is missing is passed over.
        _cardObj.Get<ShowOffPropItem>().Alive()?.SetOpacity(isOpen);
        // That one turned pale by itself.
        if (!isOpen)
            _cardObj.Get<InteractivePropItem>().Alive()?.LetGo();
    }

    void ProvideData(Transform cell, int index)
    {
        cell.Get<ActionAssetItem>().SetData(_baseItemInfo, _assetClickCallBack, OnActionListBgClick, index, _uiType, _imageDomain);
        ((RectTransform)cell).SizeDelta = new(IconSize);
    }

    void SetScrollRectLength(int count)
    {
        var content = viewRef.Content;
        // Gaps lie only between cells, hence count - 1. Seven cells of 80 already make 560, so the
        // row stops at 496 and the rest has to be scrolled to.
        float width = content.Spacing * (count - 1) + count * IconSize + content.Padding.Left + content.Padding.Right;
        var row = (RectTransform)viewRef.ActionScrollRect.Transform;
        row.SizeDelta = row.SizeDelta with { X = Math.Min(width, MaxLength) };
        Layout.Rebuild(viewRef.ActionList);
    }

    void SetActionListPos(SceneObject target)
    {
        var (arrow, list, card) = (viewRef.Arrow, viewRef.ActionList, target.Rect);
        float up = card.Size.Y / 2, half = list.Size.X / 2, screen = ((RectTransform)list.Parent).Size.X;
        // Both start on the card's own position; the anchored offsets after this lift them above
        // it.
        arrow.Position = list.Position = card.Position;
        arrow.AnchoredPosition += new System.Numerics.Vector2(0, up);
        var place = list.AnchoredPosition;
        // Centred on the card unless an edge is in the way. With a strip 496 wide on a screen of
        // 750, a card at 100 puts it at 248 + 30 = 278, and a card at 600 puts it at 750 - 248 -
        // 30 = 472.
        list.AnchoredPosition = new(
            place.X - half < 0 ? half + Offset : place.X + half > screen ? screen - half - Offset : place.X, place.Y + up + arrow.Size.Y - 1.5f);
    }

    public void OnActionListBgClick() => SceneObject.SetActive(false);

    void OnDisable()
    {
        // Done here so that the card is freed however the strip came to be disabled.
        Pale(false);
        (_baseItemInfo, _assetClickCallBack) = (null, null);
    }

    void OnDestroy() => icon?.Dispose();
}

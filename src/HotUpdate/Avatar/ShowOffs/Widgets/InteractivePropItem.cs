/*
 * Fills one cell of a menu grid, which is a card, an empty place or a tip. SetData picks the form
 * from the state, and just the Normal one goes on to ShowCard, which keeps the card with its
 * callback and loads the thumbnail. A tap later hands the kept card to that callback, so a cell
 * without a card ignores it. Selection, loading and name can be changed afterwards without another
 * SetData.
 */
using System;
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

/// <summary>A card of an <see cref="InteractiveMenuItem"/>. The same cell fills up the last row, and says at the end that there is no more.</summary>
public class InteractivePropItem : UIItemViewRef<APP.InteractivePropItemRef>
{
    const float LoadingDelay = 0.15f, GoneSeconds = 0.3f, Pressed = 0.5f;

    Card itemData;
    Action<Card, SceneObject> _callBack;
    WebPicture icon;

    /// <summary>Null for a cell without a card.</summary>
    public string AssetId => itemData?.GetFirstAssetId();

    public override void Awake()
    {
        base.Awake();
        viewRef.Button.OnClick.Add(OnBtnClick);
    }

    /// <summary>
    /// Forgets the card, so a cell that is enabled again and gets null is hidden at once instead of
    /// playing the shrink of a lost card.
    /// </summary>
    void OnDisable() => (itemData, _callBack) = (null, null);

    void OnDestroy() => icon?.Dispose();

    /// <param name="tipHeight">Of the words at the end, above the cell's middle.</param>
    public void SetData(Card data, Action<Card, SceneObject> callBack, bool isSelected, bool isLoading, UIType type, PropItemState state, float tipHeight)
    {
        var tips = viewRef.EndingTips;
        tips.SceneObject.SetActive(state is PropItemState.LoadingTips or PropItemState.NoMoreTips);
        viewRef.ItemRoot.SetActive(state == PropItemState.Normal);
        if (state == PropItemState.Normal)
        {
            ShowCard(data, callBack, type);
            SetSelected(isSelected);
            SetLoading(isLoading);
            return;
        }
        (itemData, _callBack) = (null, null);
        if (state == PropItemState.LoadingTips)
            tips.ShowLoadingTips();
        // The tip about loading keeps its place; tipHeight applies to the closing words alone.
        if (state != PropItemState.NoMoreTips)
            return;
        tips.ShowNoMoreTips();
        tips.text.Transform.LocalPosition = new(0, tipHeight, 0);
    }

    void ShowCard(Card data, Action<Card, SceneObject> callBack, UIType type)
    {
        // Read before itemData is overwritten, because it tells a cell that has just lost its card
        // from one that was empty already.
        bool wasShown = itemData != null;
        (itemData, _callBack) = (data, callBack);
        var item = viewRef.ItemRoot.Transform;
        // A shrink may still be running from an earlier call and would go on scaling the new card
        // down to 0.
        item.KillTweens();
        if (data == null)
        {
            // One that has just lost its card lets it go.
            if (wasShown)
                item.TweenScale(0, GoneSeconds).SetEase(Ease.InBack);
            else
                item.LocalScale = default;
            return;
        }
        item.LocalScale = Vector3.One;
        viewRef.UnSupport.SetActive(!data.GetIsSupport(type));
        viewRef.Image.SetColorAlpha(1);
        // The picture stays hidden behind the loading sign until the callback below reports it, so
        // a reused cell doesn't show its previous card's thumbnail.
        viewRef.Image.SceneObject.SetActive(false);
        viewRef.Loading.SetActive(true);
        icon ??= new(viewRef.Image);
        icon.Show(GlobalNet.imageDomain, data.thumbPath, () =>
        {
            viewRef.Image.SceneObject.SetActive(true);
            viewRef.Loading.SetActive(false);
        });
    }

    public void ShowName(bool isShown)
    {
        viewRef.Name.SceneObject.SetActive(isShown);
        // Reads the card kept by SetData, so call it afterwards; SetData itself leaves the name
        // alone.
        if (isShown && itemData != null)
            viewRef.Name.Text = LanguageManager.Instance.GetStringForKey(itemData.showNameKey);
    }

    public void SetSelected(bool isSelected) => viewRef.SelectedIcon.SetActive(isSelected);

    /// <summary>What is quick shows no wait.</summary>
    public void SetLoading(bool isLoading)
    {
        var overlay = viewRef.LoadingRoot;
        overlay.KillTweens();
        overlay.SceneObject.SetActive(isLoading);
        if (!isLoading)
            return;
        overlay.Alpha = 0;
        // The fade takes 0 seconds, so after the delay of 0.15 the overlay jumps from 0 to 1. A
        // load that ends after 0.1 seconds kills the waiting tween through its target, and the
        // overlay isn't seen.
        Tween.Between(0f, 1f, 0, alpha => overlay.Alpha = alpha).SetDelay(LoadingDelay).SetTarget(overlay);
    }

    /// <summary>What it stands for was chosen, or left.</summary>
    public void LetGo() => viewRef.Image.SetColorAlpha(1);

    void OnBtnClick()
    {
        if (itemData == null)
            return;
        // Such a card stays half pale until LetGo, or until the cell is filled with a card again.
        if (itemData.cardType == "animation")
            viewRef.Image.SetColorAlpha(Pressed);
        _callBack?.Invoke(itemData, SceneObject);
    }
}

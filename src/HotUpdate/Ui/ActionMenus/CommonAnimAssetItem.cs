/*
 * Draws one cell of a card grid: a card, a notice at the end of the list, or nothing. The grid
 * uses its cells again for other cards, so SetData sets each part anew, including what the last
 * card left behind. SetSelected and SetLoading change one aspect and can also be called alone.
 */
using System;
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>A cell with a card of an action or a prop. The same cell stands at the end of the list and says so.</summary>
public class CommonAnimAssetItem : UIItemViewRef<APP.CommonAnimAssetItemRef>
{
    const float LoadingDelay = 0.15f;

    public Color SelectColor = new(0, 0, 0), UnSelectColor = new(11 / 255f, 11 / 255f, 11 / 255f, 0.6f);

    UIType uiType;
    BaseUIItemInfo<BaseItemInfo> itemData;
    Action<BaseUIItemInfo<BaseItemInfo>> callBack;
    WebPicture picture;

    public override void Awake()
    {
        base.Awake();
        viewRef.Button.OnClick.Add(OnBtnClick);
    }

    public void SetData(
        UIType uiType, BaseUIItemInfo<BaseItemInfo> data, Action<BaseUIItemInfo<BaseItemInfo>> clickCallBack, bool isSelected, bool isLoading, bool isShowName,
        bool isShowCount, PropItemState state)
    {
        var tips = viewRef.EndingTips;
        bool isEnd = state is PropItemState.LoadingTips or PropItemState.NoMoreTips;
        tips.SceneObject.SetActive(isEnd);
        viewRef.ItemRoot.SetActive(!isEnd && state != PropItemState.Empty);
        if (isEnd)
        {
            if (state == PropItemState.LoadingTips)
                tips.ShowLoadingTips();
            else
                tips.ShowNoMoreTips();
            tips.Transform.LocalPosition = tips.Transform.LocalPosition with { Y = 0 };
            return;
        }
        if (state == PropItemState.Empty)
            return;
        // A cell without data keeps its place in the grid but is scaled to nothing.
        viewRef.ItemRoot.Transform.LocalScale = data == null ? Vector3.Zero : Vector3.One;
        if (data == null)
            return;

        (this.uiType, itemData, callBack) = (uiType, data, clickCallBack);
        // The icon stays hidden until its picture has loaded, or a reused cell would show that of
        // the card before.
        viewRef.IconRoot.SceneObject.SetActive(false);
        picture ??= new(viewRef.Icon);
        picture.Show(GlobalNet.imageDomain, data.thumbPath, () => viewRef.IconRoot.SceneObject.SetActive(true));
        viewRef.Name.SceneObject.SetActive(isShowName);
        if (isShowName)
            viewRef.Name.Text = LanguageManager.Instance.GetStringForKey(data.showNameKey);
        viewRef.PriceText.Text = "";
        viewRef.PriceArea.SetActive(false);
        viewRef.UnSupport.SetActive(!data.GetIsSupport(uiType));
        SetSelected(isSelected);
        SetLoading(isLoading);
        // Without isShowCount the number is hidden and the icon is not dimmed. With it, 3 left
        // shows "3", while 0 left hides the number and dims the icon. This must follow SetLoading,
        // which sets the icon's colour itself.
        int left = isShowCount ? data.GetLeftCount() : 0;
        viewRef.AssetCount.SetActive(left > 0);
        if (left > 0)
            viewRef.CountText.Text = left.ToString();
        else if (isShowCount)
            viewRef.Icon.Color = Color.White.WithAlpha(0.4f);
    }

    public void SetSelected(bool isSelected)
    {
        viewRef.SelectedIcon.SetActive(isSelected);
        viewRef.Name.Color = isSelected ? SelectColor : UnSelectColor;
    }

    /// <summary>
    /// Tweens of an earlier call are stopped first, or they would go on changing the overlay.
    /// </summary>
    public void SetLoading(bool isLoading)
    {
        var overlay = viewRef.LoadingRoot;
        overlay.KillTweens();
        overlay.SceneObject.SetActive(isLoading);
        viewRef.Icon.Color = Color.White.WithAlpha(isLoading ? 0.5f : 1);
        if (!isLoading)
            return;
        // Starts unseen and appears after LoadingDelay, so a load that ends within 0.15 seconds
        // doesn't flicker.
        overlay.Alpha = 0;
        Tween.Between(0f, 1f, 0, alpha => overlay.Alpha = alpha).SetDelay(LoadingDelay).SetTarget(overlay);
    }

    public void OnBtnClick() => callBack?.Invoke(itemData);

    void OnDestroy()
    {
        viewRef.Button.OnClick.Remove(OnBtnClick);
        // The picture is made at the first card, so a cell that never had one has nothing to
        // dispose of.
        picture?.Dispose();
    }
}

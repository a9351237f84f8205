/*
 * Fills one cell of the post editor's prop list with a card, with nothing, or with a tip at the
 * end. SetData keeps the card and its callback, then loads the thumbnail and sets the marks. A tap
 * and AutoSelected both hand the kept card to that callback and differ in the flag they pass. The
 * callback behind OnCheckTipBtnClick is set separately and outlasts a change of card.
 */
using System;
using System.Numerics;

/// <summary>A card of the post editor's props. The same cell stands at the end of the list and says so.</summary>
public class ShowOffPropItem : UIItemViewRef<APP.ShowOffPropItemRef>
{
    public enum State { Normal, Empty, NoMoreTips, LoadingTips }

    const float LoadingDelay = 0.15f, LeaveSeconds = 0.3f;

    BaseUIItemInfo<BaseItemInfo> itemData;
    Action<BaseUIItemInfo<BaseItemInfo>, SceneObject, bool> _callBack;
    Action<BaseUIItemInfo<BaseItemInfo>> _goCallBack;
    WebPicture thumbnail;

    public override void Awake()
    {
        base.Awake();
        viewRef.Button.OnClick.Add(OnBtnClick);
    }

    /// <param name="clickCallBack">Gets the card, this cell, and whether it was chosen without a tap.</param>
    public void SetData(
        UIBasePanel panel, BaseUIItemInfo<BaseItemInfo> data, Action<BaseUIItemInfo<BaseItemInfo>, SceneObject, bool> clickCallBack, bool isSelected, bool isLoading, State state)
    {
        var (body, tips) = (viewRef.ItemRoot, viewRef.EndingTips);
        tips.SceneObject.SetActive(state is State.LoadingTips or State.NoMoreTips);
        body.SetActive(state == State.Normal);
        if (state == State.LoadingTips)
            tips.ShowLoadingTips();
        else if (state == State.NoMoreTips)
            tips.ShowNoMoreTips();
        // The other states end here and leave the kept card and callback as they were.
        if (state != State.Normal)
            return;
        // Must be read before itemData is replaced, since it decides below whether an empty cell
        // shrinks away or is simply invisible.
        bool wasFilled = itemData != null;
        (itemData, _callBack) = (data, clickCallBack);
        // Stops a shrink from an earlier call, which would otherwise carry on and hide the new
        // card.
        body.Transform.KillTweens();
        body.Transform.LocalPosition = Vector3.Zero;
        // A cell that has just lost its card also starts at full size, because the shrink below
        // begins there. One that was empty before starts at 0.
        body.Transform.LocalScale = data != null || wasFilled ? Vector3.One : Vector3.Zero;
        if (data == null)
        {
            if (wasFilled)
                body.Transform.TweenScale(Vector3.Zero, LeaveSeconds).SetEase(Ease.InBack);
            return;
        }
        // Hidden until the thumbnail has arrived, so that a reused cell doesn't show the previous
        // picture meanwhile.
        viewRef.Image.SceneObject.SetActive(false);
        viewRef.Loading.SetActive(true);
        // Without a panel, support is checked against UIType.None.
        viewRef.UnSupport.SetActive(!data.GetIsSupport(panel == null ? UIType.None : panel.uiType));
        // Made with the first card and reused for later ones; OnDestroy disposes of it.
        thumbnail ??= new(viewRef.Image);
        thumbnail.Show(GlobalNet.imageDomain, data.thumbPath, () =>
        {
            viewRef.Image.SceneObject.SetActive(true);
            viewRef.Loading.SetActive(false);
        });
        SetSelected(isSelected);
        SetLoading(isLoading);
    }

    public void SetSelected(bool isSelected) => viewRef.SelectedIcon.SetActive(isSelected);

    /// <summary>What it stands for is being fetched.</summary>
    public void SetLoading(bool isLoading)
    {
        var overlay = viewRef.LoadingRoot;
        // Ends a delayed appearance from an earlier call, which would otherwise still set the
        // alpha.
        overlay.KillTweens();
        overlay.SceneObject.SetActive(isLoading);
        if (!isLoading)
            return;
        overlay.Alpha = 0;
        // Lasts 0 seconds, so the overlay stays clear for 0.15 seconds and then appears at once. A
        // fetch that ends sooner shows no overlay.
        Tween.Between(0f, 1f, 0, alpha => overlay.Alpha = alpha).SetDelay(LoadingDelay).SetTarget(overlay);
    }

    /// <summary>Pale while its actions are offered beside it.</summary>
    public void SetOpacity(bool isActive) => viewRef.Image.SetColorAlpha(isActive ? 0.5f : 1);

    public void SetGoClickCallBack(Action<BaseUIItemInfo<BaseItemInfo>> callBack) => _goCallBack = callBack;

    /// <summary>
    /// Passes true, so the receiver can tell this choice from a tap. The card it gets is null if
    /// the cell is empty.
    /// </summary>
    public void AutoSelected() => _callBack?.Invoke(itemData, SceneObject, true);

    public void OnCheckTipBtnClick() => _goCallBack?.Invoke(itemData);

    void OnBtnClick() => _callBack?.Invoke(itemData, SceneObject, false);

    void OnDestroy()
    {
        (itemData, _callBack, _goCallBack) = (null, null, null);
        viewRef.Button.OnClick.Remove(OnBtnClick);
        thumbnail?.Dispose();
    }
}

using System;
using System.Globalization;
using System.Numerics;

/// <summary>A card of the bag. The same cell stands at the end of the list and says so.</summary>
public class RoomToyLoopScrollItem : UIItemViewRef<APP.RoomToyLoopScrollItemRef>
{
    const float LoadingDelay = .15f, NewSeconds = 2;

    static readonly Color usedUp = Color.White.WithAlpha(.5f);

    KnapsackListItem itemData;
    Action<KnapsackListItem> _callBack;
    WebPicture icon;
    int seen;

    public override void Awake()
    {
        base.Awake();
        viewRef.Button.OnClick.Add(() =>
        {
            if (itemData != null)
                _callBack?.Invoke(itemData);
        });
    }

    /// <param name="count">How many are left; null for what is never used up.</param>
    public void SetData(KnapsackListItem data, Action<KnapsackListItem> clickCallBack, bool isLoading, bool isInUse, int? count, PropItemState state)
    {
        bool isOther = itemData != data;
        (itemData, _callBack) = (data, clickCallBack);
        var tips = viewRef.EndingTips;
        tips.SceneObject.SetActive(state is PropItemState.LoadingTips or PropItemState.NoMoreTips);
        if (state == PropItemState.LoadingTips)
            tips.ShowLoadingTips();
        else if (state == PropItemState.NoMoreTips)
            tips.ShowNoMoreTips();
        tips.Transform.LocalPosition = tips.Transform.LocalPosition with { Y = 0 };
        viewRef.ItemRoot.SetActive(data != null);
        if (data == null)
            return;
        viewRef.ItemRoot.Transform.LocalScale = Vector3.One;
        viewRef.UnSupport.SetActive(!data.GetIsSupport(UIType.KnapsackPanel));
        viewRef.SelectedIcon.SetActive(isInUse);
        viewRef.TxtCountRoot.SetActive(count > 0);
        viewRef.TxtCount.Text = count?.ToString(CultureInfo.InvariantCulture) ?? "";
        viewRef.Image.Color = count == 0 ? usedUp : Color.White;
        SetLoading(isLoading);
        if (isOther)
        {
            ShowPicture();
            ShowNew();
        }
    }

    void ShowPicture()
    {
        viewRef.Image.SceneObject.SetActive(false);
        viewRef.Loading.SetActive(true);
        icon ??= new(viewRef.Image);
        icon.Show(RoomNet.UserSpaceImageDomain, itemData.thumbPath, () =>
        {
            viewRef.Image.SceneObject.SetActive(true);
            viewRef.Loading.SetActive(false);
        });
    }

    void SetLoading(bool isLoading)
    {
        var overlay = viewRef.LoadingRoot;
        if (isLoading == overlay.SceneObject.ActiveSelf)
            return;
        overlay.KillTweens();
        overlay.SceneObject.SetActive(isLoading);
        if (!isLoading)
            return;
        overlay.Alpha = 0;
        Tween.Between(0f, 1f, 0, alpha => overlay.Alpha = alpha).SetDelay(LoadingDelay).SetTarget(overlay);
    }

    /// <summary>For a moment; then it has been seen.</summary>
    void ShowNew()
    {
        Timers.Cancel(seen);
        viewRef.NewTag.SetActive(itemData.GetIsNew());
        if (!itemData.GetIsNew())
            return;
        var shown = itemData;
        seen = Timers.After(NewSeconds, () =>
        {
            viewRef.NewTag.SetActive(false);
            shown.SetIsNew(shown.GetFirstAssetId(), false);
            NetManager.Instance.RoomNet.UpdateItemReaded(shown.GetFirstAssetId());
        });
    }

    void OnDestroy()
    {
        Timers.Cancel(seen);
        icon?.Dispose();
    }
}

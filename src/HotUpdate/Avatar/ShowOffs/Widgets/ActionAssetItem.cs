/*
 * Fills one cell with a movement's picture and marks, and reports a tap with the card and the
 * movement's index. SetData may run again on the same cell, and the card kept from the last time
 * decides how an emptied cell goes away. Disabling the cell forgets that card.
 */
using System;
using System.Numerics;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

/// <summary>One movement of a card with several.</summary>
public class ActionAssetItem : UIItemViewRef<APP.ActionAssetItemRef>
{
    const float LeaveSeconds = 0.3f;

    Card baseItemInfo;
    Action<Card, int> assetClickCallBack;
    Action closeActionList;
    int index;
    WebPicture picture;

    public override void Awake()
    {
        base.Awake();
        viewRef.Button.OnClick.Add(OnBtnClick);
    }

    public void SetData(Card data, Action<Card, int> clickCallBack, Action closeActionList, int index, UIType uiType, string imageDomain)
    {
        // Read before the next line overwrites the card.
        bool wasFilled = baseItemInfo != null;
        (baseItemInfo, assetClickCallBack, this.closeActionList, this.index) = (data, clickCallBack, closeActionList, index);
        var body = viewRef.ItemRoot.Transform;
        // A shrinking tween still under way would otherwise go on and take the new content with
        // it.
        body.KillTweens();
        body.LocalPosition = Vector3.Zero;
        // A cell that was filled stays whole here so that it can be seen to shrink; one that
        // wasn't vanishes at once.
        body.LocalScale = data != null || wasFilled ? Vector3.One : Vector3.Zero;
        viewRef.Loading.SetActive(data != null);
        if (data == null)
        {
            if (wasFilled)
                body.TweenScale(Vector3.Zero, LeaveSeconds).SetEase(Ease.InBack);
            return;
        }
        viewRef.Image.SceneObject.SetActive(false);
        viewRef.UnSupport.SetActive(!data.GetIsSupport(uiType));
        picture ??= new(viewRef.Image);
        picture.Show(imageDomain, data.itemList[index].thumbPath, () =>
        {
            viewRef.Image.SceneObject.SetActive(true);
            viewRef.Loading.SetActive(false);
        });
    }

    void OnBtnClick()
    {
        // The card goes out first, because closing the list can disable this cell, and OnDisable
        // clears the card.
        assetClickCallBack?.Invoke(baseItemInfo, index);
        closeActionList?.Invoke();
    }

    void OnDisable() => (baseItemInfo, assetClickCallBack) = (null, null);

    void OnDestroy() => picture?.Dispose();
}

/*
 * Shows one background card with its thumbnail, badges, outline and loading sign. SetData fills it
 * and takes the click action from the list, OnClick starts the spinner and passes the click on,
 * and the owner then sets selection and loading. The message that a background change has finished
 * ends the loading sign on the card with that id.
 */
using System;
using Extension;
using System.Linq;

namespace KivoroFramework;

using Item = (bool isVip, bool isNew, string id, string thumbUrl, string color);

/// <summary>One background in the page's list.</summary>
public class IMBackgroundItem : UIPanelViewRef<APP.IMBackgroundItemRef>
{
    const float Turn = 1;

    Action _clicked;

    public Item CurrentData { get; private set; }

    protected override void AddMessageHandlers() => Life.Hear<string, bool>(MsgType.PrivateChatBgChangeFinished, OnPrivateChatBgChangeFinished);

    /// <summary>
    /// Expects the item first and the click action second. Anything else in first place counts as
    /// no item, and the card then stops after hiding its loading sign.
    /// </summary>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        CurrentData = args.FirstOrDefault() is Item item ? item : default;
        _clicked = args.ElementAtOrDefault(1) as Action;
        SetIsShowLoading(false);
        if (CurrentData == default)
            return;
        viewRef.ImgNew.SceneObject.SetActive(CurrentData.isNew);
        // Says what membership would open.
        viewRef.ImgVIP.SceneObject.SetActive(CurrentData.isVip && !DataManager.IsVip());
        _ = viewRef.ImgContent.LoadImageFromUrlAsync(CurrentData.thumbUrl);
        viewRef.BtnSelect.onClick = OnClick;
    }

    void OnClick()
    {
        var spinner = viewRef.ImgProcess.Transform;
        // The tween below loops without end, so an earlier one is stopped first; otherwise a
        // second tap would leave two running on the same spinner.
        spinner.KillTweens();
        Tween.To(() => 0f, angle => spinner.Turn(new(0, 0, angle)), 360, Turn).SetEase(Ease.Linear).SetLoops(-1).SetTarget(spinner);
        _clicked?.Invoke();
    }

    public void SetIsSelect(bool isSelect)
    {
        viewRef.ImgOutline.Color = viewRef.ImgOutline.Color with { A = isSelect ? 1 : 0 };
        // Losing the selection also ends the loading sign, while gaining it leaves the sign as the
        // caller set it.
        if (!isSelect)
            SetIsShowLoading(false);
    }

    public void SetIsShowLoading(bool isShown) => viewRef.ImgLoading.SceneObject.SetActive(isShown);

    void OnPrivateChatBgChangeFinished(string assetId, bool success)
    {
        // The message carries the id of one background but reaches every card that listens, so the
        // others have to ignore it.
        if (CurrentData.id != assetId)
            return;
        SetIsShowLoading(false);
        viewRef.ImgProcess.Transform.KillTweens();
    }
}

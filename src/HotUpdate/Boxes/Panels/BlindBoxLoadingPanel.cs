/*
 * Shows progress as a gliding bar with a percentage, fed through SetProgress. ShowRetry swaps that
 * view for a retry layout and keeps the caller's action, which the button runs after bringing the
 * bar back. SetData starts the bar from zero.
 */
using System;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>How far it is, or a button to try again.</summary>
public class BlindBoxLoadingPanel : BlindBoxBasePanel<APP.BlindBoxLoadingPanelRef, BlindBoxLoadingNode>
{
    Tween progressTween;
    Action actionRetry;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.RetryBtn.OnClick.Add(OnRetryBtn);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // SetProgress glides from where the slider stands, so without this a panel shown again
        // would run backwards from its old value.
        viewRef.Slider.Value = 0;
        SetProgress(0);
    }

    public void SetProgress(float progress)
    {
        // Two tweens would both write the slider, so the running one ends first.
        progressTween?.Kill();
        string words = LanguageManager.Instance.GetStringForKey(BlindBoxConst.KEY_LOADING);
        progressTween = Tween.Between(viewRef.Slider.Value, progress, 0.3f, value =>
        {
            viewRef.Slider.Value = value;
            // The cast cuts off decimals: 0.456 reads 45%.
            viewRef.TextProgress.Text = $"{words} {(int)(value * 100)}%";
        }).SetEase(Ease.OutQuad).SetTarget(this);
    }

    public async void UpdateLoadingImage()
    {
        var image = viewRef.Image;
        await image.LoadImageFromUrlAsync(BlindBoxMdu.Model.APIGameResourcesConfigData.LogicShow?.LoadingImgUrl, isShowDefaultImage: false);
        // The panel may have gone during the await, and without a sprite the image keeps the alpha
        // it had.
        if (image != null && image.Sprite != null)
            image.Color = image.Color with { A = 1 };
    }

    public void ShowRetry(Action action)
    {
        actionRetry = action;
        viewRef.UIRoot.SetActive(false);
        viewRef.RetryLayout.SetActive(true);
    }

    void OnRetryBtn()
    {
        viewRef.UIRoot.SetActive(true);
        viewRef.RetryLayout.SetActive(false);
        actionRetry?.Invoke();
    }

    public override void OnClose()
    {
        progressTween?.Kill();
        base.OnClose();
    }
}

public class BlindBoxGetCardPanel : BlindBoxBasePanel<APP.BlindBoxGetCardPanelRef, BlindBoxLotteryNode>;

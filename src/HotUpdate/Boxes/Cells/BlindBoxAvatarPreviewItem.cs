/*
 * Shows one outfit on a 3D stage with its texts, and saves it as the user's dress or leads to the
 * fitting room. Init opens the stage; UpdateData fills the texts and starts LoadAvatar, which
 * waits for the stage before it dresses the avatar. OnDressUpComplete then reveals the picture.
 * Saving runs from SaveDressup through a coroutine to WaitDressUpCompleted, with dressUpResult
 * carrying the outcome. Init has to come before UpdateData.
 */
using System;
using System.Threading.Tasks;
using Extension;

namespace KivoroFramework;

/// <summary>One outfit: worn, named, and put on for good if it is the user's.</summary>
public class BlindBoxAvatarPreviewItem : UIItemViewRef<APP.BlindBoxAvatarPreviewItemRef>
{
    const float Size = 1.7f, Height = 1.4f, FromTheSide = 90, TurnSeconds = 1.5f;

    static readonly (float Keep, float Info) elementAdjustAnchoredY = (0, 76);

    BlindBoxMdu blindBoxMdu;
    BlindBoxModel.BlindBoxAvatarPreviewData previewData;
    /// <summary>
    /// Completed when the stage is ready, or by OnDestroy so that nobody waits forever. Both may
    /// happen, hence TrySetResult.
    /// </summary>
    TaskCompletionSource uniTcs = new();
    BlindBoxStage stage;
    ServiceBusCaller.Result dressUpResult;
    Tween animWaitingTween, rotatePromptSequence;
    /// <summary>
    /// The outfit last saved from here; saving it again only repeats the message, without a
    /// request.
    /// </summary>
    string lastDressUpSucceedGoodsId = "";
    Func<bool> onSaveDressUpBegin;
    Action onSaveDressUpFinish;
    /// <summary>
    /// Stays true until the opening turn has finished, so an outfit that is dressed before then
    /// starts the turn again.
    /// </summary>
    bool isFirst = true;

    public override void Awake()
    {
        base.Awake();
        viewRef.BtnDressup.OnClick.Add(() =>
        {
            if (previewData == null)
                return;
            if (previewData.Collected)
                SaveDressup();
            else
                Skip2FittingRoom();
        });
        viewRef.WaitingRectTrans.SceneObject.SetActive(false);
    }

    public void Init(BlindBoxMdu mdu, Func<bool> saveBegins, Action saveEnded)
    {
        (blindBoxMdu, onSaveDressUpBegin, onSaveDressUpFinish) = (mdu, saveBegins, saveEnded);
        // The stage is opened once; a later Init only exchanges the callbacks.
        if (stage != null)
            return;
        stage = new(mdu);
        stage.Open(viewRef.RawImage, Size, Height, FromTheSide, () => uniTcs.TrySetResult(), OnDressUpComplete);
    }

    public void AdjustElementsAnchoredPos()
    {
        viewRef.GoKeepNode.AnchoredPosition = viewRef.GoKeepNode.AnchoredPosition with { Y = elementAdjustAnchoredY.Keep };
        viewRef.GoInfoNode.AnchoredPosition = viewRef.GoInfoNode.AnchoredPosition with { Y = elementAdjustAnchoredY.Info };
        if (viewRef.RawImage.Transform.Parent is RectTransform frame)
            frame.AnchoredPosition = frame.AnchoredPosition with { Y = 0 };
    }

    public void SetOrder(int number, int count)
    {
        viewRef.TmpOrder.Text = $"{number}/{count}";
        viewRef.TmpOrder.SceneObject.SetActive(count != 1);
    }

    public void UpdateData(BlindBoxModel.BlindBoxAvatarPreviewData data)
    {
        previewData = data;
        // Null leaves the old texts in place, but the button does nothing, since its handler
        // checks previewData.
        if (data == null)
            return;
        bool isBonus = data.Category == BlindBoxConst.CATEGORY_BONUS;
        viewRef.TmpName.Text = BlindBoxConst._(data.NameKey);
        viewRef.TmpDesc.Text = BlindBoxConst._(data.SloganKey);
        viewRef.TmpInfo.Text = isBonus ? "" : BlindBoxConst.SeriesLine(data.SeriesNameKey, data.SeriesDescKey);
        viewRef.TagCollect.Alpha = data.Collected ? 1 : 0;
        viewRef.TagNotCollect.Alpha = data.Collected ? 0 : 1;
        viewRef.TmpDressUp.Text = BlindBoxConst._(data.Collected ? BlindBoxConst.KEY_SAVE_DRESSUP : BlindBoxConst.KEY_SKIP_FITTINGROOM);
        viewRef.ImgQuality.Sprite = blindBoxMdu.CtrlGroup.ResourceCtrl.GetGoodsQualitySprite(EGoodsQualityType.Tag, data.Quality);
        viewRef.ImgBgQuality.Sprite = blindBoxMdu.CtrlGroup.ResourceCtrl.GetGoodsQualitySprite(EGoodsQualityType.Bg, data.Quality);
        // Two logos share the job: the one not used turns transparent, and the picture is loaded
        // only into the other.
        viewRef.ImgSeriesLogo.Color = viewRef.ImgSeriesLogo.Color with { A = isBonus ? 0 : 1 };
        viewRef.ImgSeriesLogoEasterEgg.Color = viewRef.ImgSeriesLogoEasterEgg.Color with { A = isBonus ? 1 : 0 };
        _ = (isBonus ? viewRef.ImgSeriesLogoEasterEgg : viewRef.ImgSeriesLogo).LoadImageFromUrlAsync(isBonus ? data.EasterEggLogo : data.SeriesLogo);
        LoadAvatar();
    }

    async void LoadAvatar()
    {
        ShowAvatar(false);
        // Several calls may wait here while the stage opens. They read previewData only
        // afterwards, so all of them dress the latest outfit.
        await uniTcs.Task;
        // The wait may have outlived this item; OnDestroy clears stage before it releases the
        // waiters.
        if (this == null || stage == null)
            return;
        if (!isFirst)
            rotatePromptSequence?.Complete();
        if (previewData.GoodsAsset != null)
            stage.Wear(previewData.GoodsAsset);
    }

    void ShowAvatar(bool isThere)
    {
        viewRef.Loading.SceneObject.SetActive(!isThere);
        viewRef.RawImage.Color = viewRef.RawImage.Color with { A = isThere ? 1 : 0 };
    }

    void OnDressUpComplete()
    {
        if (this == null || stage == null)
            return;
        ShowAvatar(true);
        stage.Appear(isFirst ? OnAppearCallback : null);
    }

    void OnAppearCallback()
    {
        if (this == null || stage?.Avatar?.SceneObject == null)
            return;
        // No touch during the turn, or finger and tween would both rotate the avatar.
        stage.IsTouchable = false;
        rotatePromptSequence?.Complete();
        rotatePromptSequence = stage.Avatar.Transform.TweenEuler(new(0, 180, 0), TurnSeconds).SetEase(Ease.OutQuart).OnComplete(() =>
        {
            if (stage != null)
                stage.IsTouchable = true;
            isFirst = false;
        });
    }

    void SaveDressup()
    {
        if (lastDressUpSucceedGoodsId == previewData.GoodsId)
        {
            UIManager.Instance.ShowMessageWithKey(BlindBoxConst.KEY_SAVE_DRESSUP_SUCCESS);
            return;
        }
        // Only an explicit false stops the save. Without a callback the expression is null, which
        // isn't equal to false, so the save goes on.
        if (onSaveDressUpBegin?.Invoke() == false)
            return;
        // UpdateData may bring another outfit while the save runs, so the outfit is captured here
        // and its id handed to the completion.
        var saved = previewData;
        string goodsId = saved.GoodsId;
        blindBoxMdu.CtrlGroup.TrackCtrl.PageDressUp4PreviewClickWidgetTrack(goodsId, 1);
        ShowWaiting(true);
        // A new result for each attempt, so that an earlier error can't be taken for this one.
        dressUpResult = new();
        CoroutineManager.Instance.StartSafeCoroutine(
            blindBoxMdu.CtrlGroup.DressupCtrl.SaveDress(saved.CardId, saved.GoodsAsset, dressUpResult), error => WaitDressUpCompleted(error, goodsId));
    }

    void ShowWaiting(bool isWaiting)
    {
        // Label and icon only turn transparent, and the spinner takes their place. An old spin is
        // killed first, so two never run on the same transform.
        viewRef.TmpDressUp.Color = viewRef.TmpDressUp.Color with { A = isWaiting ? 0 : 1 };
        viewRef.ImgDressUpIcon.Color = viewRef.ImgDressUpIcon.Color with { A = isWaiting ? 0 : 1 };
        viewRef.WaitingRectTrans.SceneObject.SetActive(isWaiting);
        animWaitingTween?.Kill();
        if (isWaiting)
            animWaitingTween = viewRef.WaitingRectTrans.Spin();
    }

    void WaitDressUpCompleted(Exception error, string goodsId)
    {
        // A save can fail in two ways: the coroutine throws, or it ends and leaves an error in the
        // result. Null means neither happened.
        string problem = error?.Message ?? dressUpResult.Error?.Message;
        if (problem == null)
        {
            lastDressUpSucceedGoodsId = goodsId;
            Messenger.Broadcast(MsgType.DressUpCompleted);
        }
        else
        {
            YLog.Error(problem);
        }
        UIManager.Instance.ShowMessageWithKey(problem == null ? BlindBoxConst.KEY_SAVE_DRESSUP_SUCCESS : BlindBoxConst.KEY_SAVE_DRESSUP_FAIL);
        // Message and broadcast have gone out by now even if the item is destroyed, because the
        // save itself doesn't depend on it. Only the work on the view and the finish callback are
        // skipped.
        if (this == null)
            return;
        ShowWaiting(false);
        onSaveDressUpFinish?.Invoke();
    }

    void Skip2FittingRoom()
    {
        blindBoxMdu.CtrlGroup.TrackCtrl.PageDressUp4PreviewClickWidgetTrack(previewData.GoodsId, 0);
        NativeUtil.OpenDressUpPage("BlindBox", "");
    }

    void OnDestroy()
    {
        rotatePromptSequence?.Kill();
        stage?.Close();
        // Cleared before the task completes, since the code waiting in LoadAvatar may run on at
        // once and checks stage.
        stage = null;
        uniTcs.TrySetResult();
    }
}

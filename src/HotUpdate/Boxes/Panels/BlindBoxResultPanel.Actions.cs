/*
 * Handles the buttons of the result page: draw again, preview, wear the prize, exchange duplicates
 * for cards, or leave. OnRegisterEvents wires them through On, which ignores clicks while an
 * outfit is being saved. Saving runs as a coroutine that leaves its outcome in dressUpResult, and
 * WaitDressUpCompleted reads it there. An exchange goes to the server under the order id noted
 * when its dialog was opened.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;

namespace KivoroFramework;

// Once more, wear it, change what one has already, or go back.
public partial class BlindBoxResultPanel
{
    ServiceBusCaller.Result dressUpResult;
    /// <summary>
    /// lastDressupSucceed makes further clicks on the dress button repeat the success message
    /// instead of saving again.
    /// </summary>
    bool isWaitingDressUp, lastDressupSucceed;
    Tween animWaitingTween;

    void OnRegisterEvents()
    {
        On(viewRef.BtnClose, OnClick2ClosePanel);
        On(viewRef.BtnReceive, OnClick2ClosePanel);
        On(viewRef.BtnOne, () => DrawAgain(viewRef.BtnOne, 1));
        On(viewRef.BtnTen, () => DrawAgain(viewRef.BtnTen, 10));
        On(viewRef.BtnExchangeCard, OnClick2ExchangeBoostCard);
        On(viewRef.BtnPostNewbie, () => CurrentNode?.Replace(BlindBoxBusinessNodeType.BlindBoxNewUserTipNode, null));
        // A single prize is previewed through the same path as the whole list, which drops it if
        // its goods data is missing.
        On(viewRef.BtnPreview, () => Preview([GoodsOf(0)], -1));
        On(viewRef.BtnDressup, OnClick2Dressup);
        Life.Hear(MsgType.UpdatePlayerBoxStatus, ShowPrices);
    }

    /// <summary>More boxes are paid without another question, so their buttons say what they take.</summary>
    void ShowPrices()
    {
        foreach (var (button, key, boxes) in new[] { (viewRef.BtnOne, "box_again", 1), (viewRef.BtnTen, "box_again_ten", 10) })
        {
            var (toBuy, needed) = Ctrl.PayCtrl.GetNeedAccCardNum(boxes, false);
            // Coins are named if any card must be bought, else the cards to be spent, else
            // nothing. With 4 cards to buy at 30 coins, it shows 120.
            string price = toBuy > 0 ? "<sprite name=\"kivoroCoin\">" + BlindBoxConst.GetI18Num((float)toBuy * Model.APIGameResourcesConfigData.BoosterCard.PriceBeans)
                : needed > 0 ? $"{BlindBoxConst._("box_cards")} {BlindBoxConst.GetI18Num(needed)}" : "";
            button.GetInChildren<Label>(true).Text = $"{BlindBoxConst._(key)}  <size=24>{price}</size>";
        }
    }

    /// <summary>Nothing while prizes come out.</summary>
    public override bool OnEscape()
    {
        // Invoking the button rather than its action keeps the check in On, so escape also waits
        // for an outfit being saved. Where the close button is hidden, the newcomer's button
        // stands in for it.
        if (viewRef.CgPostResultNode.BlocksRaycasts)
            (viewRef.BtnClose.SceneObject.ActiveSelf ? viewRef.BtnClose : viewRef.BtnPostNewbie).OnClick.Invoke();
        return true;
    }

    /// <summary>
    /// The flag is read at each click, not when the button is wired.
    /// </summary>
    void On(Button button, Action action) => button.OnClick.Add(() =>
    {
        if (!isWaitingDressUp)
            action();
    });

    void OnClick2ClosePanel() => CurrentNode?.Replace(BlindBoxBusinessNodeType.BlindBoxMainNode, null);

    void DrawAgain(Button button, int boxes)
    {
        // Off until the answer comes, so one tap cannot start two draws. Success and failure both
        // turn it on again.
        button.Interactable = false;
        Ctrl.GotchaCtrl.GetCardWithoutConfirm(boxes, Life.Guard<bool>(_ => button.Interactable = true));
    }

    void OnClick2Preview(string goodsId, int index) => Preview([.. Enumerable.Range(0, openBoxRewards.Count).Select(GoodsOf)], index);

    void Preview(List<BlindBoxGoods> goods, int index)
    {
        // Prizes whose goods data was not found come as null and cannot be previewed. If none are
        // left, no page opens.
        goods.RemoveAll(g => g == null);
        if (goods.Count == 0)
            return;
        Model.DataFactory.BlindBoxGoods2PreviewData(goods, null, index);
        CurrentNode?.Push(BlindBoxBusinessNodeType.BlindBoxPreviewNode, null);
    }

    void OnClick2ExchangeBoostCard()
    {
        string cards = BlindBoxConst.GetI18Num(openBoxResult.CanExchangeBoosterCards);
        // The next boxes may come while one thinks about these.
        string order = Model.APIPlayerOpenBoxData.OpenBoxOrderId;
        UIManager.Instance.CreateCommonDialog()
            .SetTitle(IsTen
                ? BlindBoxConst._(BlindBoxConst.KEY_EXCHANGE_TITLE_Ten, openBoxResult.DuplicateGoodsNum.ToString(CultureInfo.InvariantCulture), cards)
                : BlindBoxConst._(BlindBoxConst.KEY_EXCHANGE_TITLE_ONE, cards))
            .SetPositiveTextKey(BlindBoxConst.KEY_EXCHANGE_CONFIRM).SetNegativeTextKey(BlindBoxConst.KEY_EXCHANGE_CANCEL).SetShowCancel(true)
            .SetPositiveCallBack(() => RequestExchangeTicks(order)).Show();
    }

    void RequestExchangeTicks(string order)
    {
        // Whoever leaves the page takes the waiting view along.
        var asked = BlindBoxMdu.Life.Part();
        // Ending this life hides the loading view. That happens in End when the server answers, or
        // earlier if the life it is part of ends.
        asked.Pair(static () => UIManager.Instance.ShowLoading(true, false), UIManager.Instance.HideLoading);
        Ctrl.NetCtrl.RequestExchangeBoosterCard("", order, _ => End(BlindBoxConst.KEY_EXCHANGE_SUCCESS, true), _ => End("backend_system_charm_exchangefail", false));

        // Both answers come here. The message is shown even if the panel has gone, but only a live
        // panel goes back to the main page, and only after success.
        void End(string message, bool isDone)
        {
            asked.End();
            UIManager.Instance.ShowMessageWithKey(message);
            if (isDone && this != null)
                OnClick2ClosePanel();
        }
    }

    void OnClick2Dressup()
    {
        if (lastDressupSucceed)
        {
            UIManager.Instance.ShowMessageWithKey(BlindBoxConst.KEY_SAVE_DRESSUP_SUCCESS);
            return;
        }
        // Only the first prize is worn, so there must be one and its goods data must be known.
        if (openBoxRewards.Count == 0)
        {
            YLog.Error("openBox rewards is Empty.");
            return;
        }
        if (GoodsOf(0) is not { } goods)
        {
            YLog.Error("not found goods data, goodsId:" + openBoxRewards[0].GoodsId);
            return;
        }
        Ctrl.TrackCtrl.PageDressUp4ResultClickWidgetTrack(goods.GoodsId);
        ShowWaiting(true);
        // A fresh result each time, so an error from an earlier try is not read as this one's.
        dressUpResult = new();
        CoroutineManager.Instance.StartSafeCoroutine(Ctrl.DressupCtrl.SaveDress(goods.CardId, goods.GoodsAsset, dressUpResult), WaitDressUpCompleted);
    }

    void ShowWaiting(bool isWaiting)
    {
        isWaitingDressUp = isWaiting;
        viewRef.DressupWaiting.SceneObject.SetActive(isWaiting);
        // The icon and the label are made transparent, not inactive, while the spinner shows in
        // their place.
        viewRef.ImgDressup.Color = viewRef.ImgDressup.Color with { A = isWaiting ? 0 : 1 };
        viewRef.TmpDressup.Color = viewRef.TmpDressup.Color with { A = isWaiting ? 0 : 1 };
        // The spin loops without end, so the old one is stopped before a new one starts and when
        // the waiting is over.
        animWaitingTween?.Kill();
        if (isWaiting)
            animWaitingTween = viewRef.DressupWaiting.Spin();
    }

    void WaitDressUpCompleted(Exception error)
    {
        // Worn all the same when this page has gone.
        string problem = error?.Message ?? dressUpResult.Error?.Message;
        // Saving can fail in two ways, by an exception in the coroutine or by an error left in the
        // result. It counts as done if there is neither.
        lastDressupSucceed = problem == null;
        if (lastDressupSucceed)
            Messenger.Broadcast(MsgType.DressUpCompleted);
        else
            YLog.Error(problem);
        UIManager.Instance.ShowMessageWithKey(lastDressupSucceed ? BlindBoxConst.KEY_SAVE_DRESSUP_SUCCESS : BlindBoxConst.KEY_SAVE_DRESSUP_FAIL);
        // The views can be touched only while the panel still exists. This also lets the buttons
        // work again.
        if (this != null)
            ShowWaiting(false);
    }
}

/*
 * Drives the main page: the series list, the countdown to free boxes, the bonus bar, and the
 * buttons that open boxes or lead to other pages. OnAwake wires buttons and messages, SetData
 * fetches the controllers and model that nearly everything else reads, and OnStart brings up the
 * menu panel and starts the series list. After that Update moves the clocks each frame, while
 * messages refresh the parts that depend on box status or on the chosen series. Clicks that open
 * boxes or change page are tracked before they act.
 */
using System;
using System.Globalization;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;

namespace KivoroFramework;

/// <summary>Where one chooses a series, and opens one box of it or ten.</summary>
public partial class BlindBoxMainPanel : BlindBoxBasePanel<APP.BlindBoxMainPanelRef, BlindBoxMainNode>
{
    const string
        BT_CARD_PREVIEW = "preview", BT_CARD_EASTER_EGG = "easter_egg", BT_CARD_FIELD_GUIDE = "field_guide", BT_CARD_OPEN_ONE = "open_one", BT_CARD_OPEN_TEN = "open_ten",
        Page = "PageBlindBoxMain", Pressed = "sound_blindbox_button";

    BlindBoxCtrlGroup ctrlGroup;
    BlindBoxModel model;
    /// <summary>
    /// The chosen series if it is a limited one, otherwise null. Update leaves the end time alone
    /// while this is null.
    /// </summary>
    BlindBoxSeries curLimitBox;

    public override void OnAwake()
    {
        base.OnAwake();
        // The lambda reads ctrlGroup when clicked, because SetData has not filled it yet when the
        // buttons are wired.
        viewRef.ButtonOne.OnClick.Add(() => Open(BT_CARD_OPEN_ONE, ctrlGroup.GotchaCtrl.GetOne));
        viewRef.ButtonTen.OnClick.Add(() => Open(BT_CARD_OPEN_TEN, ctrlGroup.GotchaCtrl.GetTen));
        viewRef.ButtonBook.OnClick.Add(() => Go(BT_CARD_FIELD_GUIDE, BlindBoxBusinessNodeType.BlindBoxCollectionGalleryNode));
        viewRef.ButtonSp.OnClick.Add(() => Go(BT_CARD_EASTER_EGG, BlindBoxBusinessNodeType.BlindBoxEasterEggNode));
        viewRef.ButtonPreview.OnClick.Add(Preview);
        viewRef.ButtonHistory.OnClick.Add(() =>
            NativeUtil.OpenHtmlPage(BlindBoxConst.URL_HISTORY, "BlindBoxMainPanel", BlindBoxConst._("store_blindbox_gacha_button_history"), false));
        viewRef.ButtonInfo.OnClick.Add(() => NativeUtil.OpenBlindBoxInstructionPage());
        Life.Hear(MsgType.UpdatePlayerBoxStatus, OnUpdatePlayerBoxStatus);
        Life.Hear<BlindBoxSeries>(MsgType.UpdateSelectBlindBoxSeries, OnUpdateSelectBlindBoxSeries);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        (ctrlGroup, model) = (BlindBoxMdu.CtrlGroup, BlindBoxMdu.Model);
        // Tracking reads the model, so this must come after the assignment above.
        BTExpose();
        ctrlGroup.GotchaCtrl.InitCollectionUI(viewRef.ScrollViewLeftToRight);
        InitProgress();
        InitBonusTip();
        UpdateButtonState();
        // The card effect plays once: the flag is cleared below, so coming back to this page does
        // not repeat it.
        if (!model.hasGetAccCard)
            return;
        viewRef.FXCardGet.Restart();
        model.hasGetAccCard = false;
    }

    public override void OnStart()
    {
        base.OnStart();
        // The menu panel hides Empty in its own SetData, so it is switched on after the panel has
        // been shown.
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.BlindBoxMenuPanel, BlindBoxMdu);
        (UIManager.Instance.GetUI(UIType.BlindBoxMenuPanel) as BlindBoxMenuPanel).Alive()?.viewRef.Empty.SetActive(true);
        ctrlGroup.GotchaCtrl.CollectionUIStart();
    }

    void Update()
    {
        // Frames may pass before SetData has supplied the model.
        if (model == null)
            return;
        UpdateProgress();
        if (curLimitBox != null)
            UpdateLimitBoxEndTime();
    }

    void OnUpdatePlayerBoxStatus()
    {
        InitProgress();
        UpdateButtonState();
        UpdateBonus();
    }

    /// <summary>
    /// Draws up to two free boxes as filled icons. With 1 free box the first is filled, the second
    /// is empty and the timer still shows; with 2 or more the timer is hidden.
    /// </summary>
    void InitProgress()
    {
        int free = model.gotchaNum;
        viewRef.MaxPanel.SetActive(false);
        viewRef.TimePanel.SetActive(free < 2);
        viewRef.Image1.Sprite = (free > 0 ? viewRef.IconBox : viewRef.IconBoxNone).Sprite;
        viewRef.Image2.Sprite = (free > 1 ? viewRef.IconBox : viewRef.IconBoxNone).Sprite;
        viewRef.TextCardNum.Text = BlindBoxConst.GetI18Num(model.accCardNum);
        UpdateProgress();
    }

    void UpdateProgress()
    {
        var (progress, clock) = ctrlGroup.GotchaCtrl.GetCountdown();
        viewRef.TextTime.Text = clock;
        viewRef.SliderProgress.Value = (float)progress;
    }

    /// <summary>
    /// Brings the free label, the tip above the buttons and the highlight in line with the model.
    /// It depends on the current series through RareTip, so it runs on a change of series as well
    /// as of status.
    /// </summary>
    void UpdateButtonState()
    {
        viewRef.TextFree.SceneObject.SetActive(model.CanFreeGotcha());
        ParentOf(viewRef.TextFree).SetActive(model.CanFreeGotcha());
        viewRef.TextFree.Text = BlindBoxConst._(BlindBoxConst.KEY_GET_ONE_FREE_TIP, model.gotchaNum.ToString(CultureInfo.InvariantCulture));
        // The text has just changed width, so its parent is laid out again.
        Layout.Rebuild(viewRef.TextFree.Transform.Parent as RectTransform);
        ParentOf(viewRef.TextDiscount).SetActive(false);
        ParentOf(viewRef.TextAwardNum).SetActive(false);
        // The rare prize tip goes before the discount. With neither, the bubble is hidden.
        string tip = RareTip() ?? DiscountTip();
        ParentOf(viewRef.TextGotchaTip).SetActive(tip != null);
        viewRef.TextGotchaTip.Text = tip ?? "";
        // The light falls on one button at a time: on ten if there is no free box or if ten can be
        // had without coins, otherwise on one.
        bool isTen = !model.CanFreeGotcha() || model.CanTenGotchaWithoutBeans(BlindBoxMdu);
        viewRef.FXFlowLightTen.SetActive(isTen);
        viewRef.FXFlowLightOne.SetActive(!isTen);
    }

    static SceneObject ParentOf(Component part) => part.Transform.Parent.SceneObject;

    /// <summary>Soon one is certain to hold something rare.</summary>
    string RareTip() => model.listGainGoods.FindLast(g => g.SeriesId == model.curSeriesId) is { LeftOpenBoxsToGainSLevelGoods: >= 1 and <= 10 and var left }
        ? BlindBoxConst._(BlindBoxConst.KEY_GET_ONE_AWARD_TIP, left.ToString(CultureInfo.InvariantCulture)) : null;

    /// <summary>
    /// The rate arrives as text, and a missing, unreadable or non-positive one gives no tip. The
    /// division is whole: 95 passes 9 on.
    /// </summary>
    string DiscountTip() => int.TryParse(model.APIGameResourcesConfigData.GameLogic.TenDrawBoosterCardsDiscountRate, out int rate) && rate > 0
        ? BlindBoxConst.GetDiscountTip(rate / 10) : null;

    /// <summary>
    /// Sets curLimitBox before anything else, since the end time's visibility and the work in
    /// Update follow from it.
    /// </summary>
    void OnUpdateSelectBlindBoxSeries(BlindBoxSeries series)
    {
        curLimitBox = series.CategoryId == BlindBoxConst.CATEGORY_LIMIT ? series : null;
        viewRef.TextEndTime.SceneObject.SetActive(curLimitBox != null);
        UpdateButtonState();
        ctrlGroup.GotchaCtrl.ShowDuplicateSeriesTip(series);
    }

    void UpdateLimitBoxEndTime()
    {
        var text = viewRef.TextEndTime;
        // A limited series without both a start and an end has nothing to count, so the text is
        // emptied.
        if (curLimitBox is not { AvailableStartTime: > 0 and var from, AvailableEndTime: > 0 and var to })
        {
            text.Text = "";
            return;
        }
        var (start, end) = (BlindBoxModel.LocalTime(from), BlindBoxModel.LocalTime(to));
        // Measured against the server's date, so the clock of the device does not decide when a
        // series ends.
        var left = end - model.GetServerDateNow();
        bool isLast = left > TimeSpan.Zero && left.TotalDays <= 1;
        text.Color = text.Color with { A = isLast ? 1 : 0.75f };
        // The cases are tried in order. With 10 days left the dates are shown, with 30 hours left
        // "1" day, with 20 hours left a clock such as 20:00:00, and after the end zeros. Exactly 7
        // days still counts as days, and exactly 24 hours as a clock.
        text.Text = left <= TimeSpan.Zero ? "00:00:00"
            : left.TotalDays > 7 ? $"{start:yyyy.MM.dd} - {end:yyyy.MM.dd}"
            : isLast ? BlindBoxConst._(BlindBoxConst.KEY_END_DAY, $"{(int)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}")
            : BlindBoxConst._(BlindBoxConst.KEY_END_WEEK, ((int)left.TotalDays).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Sound and tracking come first, so the click is reported with the numbers from before the
    /// boxes are opened.
    /// </summary>
    void Open(string card, Action open)
    {
        ctrlGroup.SoundCtrl.PlaySfxByKey(Pressed);
        BTClick(card);
        open();
    }

    void Go(string card, BlindBoxBusinessNodeType node)
    {
        BTClick(card);
        CurrentNode?.Push(node, null);
    }

    void Preview()
    {
        // The preview page is pushed without arguments, so its data has to be in the factory
        // before Go.
        model.DataFactory.BlindBoxGoods2PreviewData(model.GetBlendSeriesGoodsBySeriesId(model.curSeriesId), null, -1);
        Go(BT_CARD_PREVIEW, BlindBoxBusinessNodeType.BlindBoxPreviewNode);
    }

    /// <summary>
    /// Fields that the page view and the clicks share. It is built anew for each event, so the
    /// numbers are those of that moment.
    /// </summary>
    BusinessTrackHelper.Builder Track() => new BusinessTrackHelper.Builder().SetPage(Page)
        .SetPreviousPage(model.isFromNewUser ? "PageNewBlindBoxEnd" : model.previousPage)
        .SetParam("current_progress", BTGetBonusProcess()).SetParam("accelerator_card_num", model.accCardNum).SetParam("num", model.gotchaNum);

    /// <summary>
    /// A whole percentage from the bonus counts, capped at 100: 50 of 200 gives 25, and 250 of 200
    /// gives 100.
    /// </summary>
    int BTGetBonusProcess() => model.bonusNeedNum == 0 ? 0 : Math.Min((int)((float)model.bonusCurNum / model.bonusNeedNum * 100), 100);

    void BTExpose() => BusinessTrackHelper.ExposePage(Track());

    void BTClick(string card) => BusinessTrackHelper.ClickWidget(Track().SetCard(card).SetParam("series_id", model.curSeriesId));

    public override void OnClose()
    {
        viewRef.NoticeBubbleItem.Dispose();
        // OnStart brought the menu panel up for this page, so it goes with it.
        UIManager.Instance.CloseUI(UIType.BlindBoxMenuPanel, null, true);
        base.OnClose();
    }
}

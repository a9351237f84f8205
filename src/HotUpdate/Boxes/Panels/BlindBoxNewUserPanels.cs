/*
 * Two panels for somebody's first box. The first lets them choose a series and asks the gotcha
 * controller for one box of it; the second shows how long the next free box takes and leads on to
 * the main page. Both take their state from the module's model and controllers, and the second
 * reads them afresh each frame.
 */
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;

namespace KivoroFramework;

/// <summary>Somebody's first box: they choose a series, and it costs nothing.</summary>
public class BlindBoxNewUserSelectPanel : BlindBoxBasePanel<APP.BlindBoxNewUserSelectPanelRef, BlindBoxNewUserNode>
{
    const string Page = "PageNewBlindBoxSelect";

    BlindBoxCtrlGroup ctrlGroup;
    BlindBoxModel model;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ButtonSelect.OnClick.Add(OnBtnSelect);
        // The lambda looks ctrlGroup up when a message comes, as SetData fills it only after this.
        Life.Hear<BlindBoxSeries>(MsgType.UpdateSelectBlindBoxSeries, series => ctrlGroup.GotchaCtrl.ShowDuplicateSeriesTip(series));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        (ctrlGroup, model) = (BlindBoxMdu.CtrlGroup, BlindBoxMdu.Model);
        ctrlGroup.GotchaCtrl.InitCollectionUI(viewRef.ScrollViewLeftToRight);
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(Page));
    }

    public override void OnStart()
    {
        base.OnStart();
        ctrlGroup.GotchaCtrl.CollectionUIStart();
    }

    // The controller goes on to the boxes by itself.
    void OnBtnSelect()
    {
        // Disabled before the request, so a second tap cannot ask for another box while the first
        // is under way. The callback enables it again whatever the outcome.
        viewRef.ButtonSelect.Interactable = false;
        ctrlGroup.GotchaCtrl.GetCardImmediately(1, Life.Guard<bool>(_ => viewRef.ButtonSelect.Interactable = true));
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("select_card").SetParam("series_id", model.curSeriesId));
    }

    public override void OnClose()
    {
        UIManager.Instance.CloseUI(UIType.BlindBoxMenuPanel, null, true);
        base.OnClose();
    }
}

/// <summary>When the next box comes for nothing.</summary>
public class BlindBoxNewUserEndInfoPanel : BlindBoxBasePanel<APP.BlindBoxNewUserEndInfoPanelRef, BlindBoxNewUserTipNode>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ButtonClose.OnClick.Add(OnBtnClose);
        viewRef.ButtonExchange.OnClick.Add(OnBtnClose);
    }

    void Update() => UpdateProgress();

    void UpdateProgress()
    {
        // Update can run before the module or its controllers are there.
        if (BlindBoxMdu?.CtrlGroup == null)
            return;
        var (progress, _, hours, minutes) = BlindBoxMdu.CtrlGroup.GotchaCtrl.GetCountdownMinutes();
        // The countdown shows with at most one box in hand and progress below 1. With two boxes,
        // or once the time is up, it is hidden and its text is left alone.
        bool isWaiting = BlindBoxMdu.Model.gotchaNum <= 1 && progress < 1;
        viewRef.GameObjectProgress.SetActive(isWaiting);
        if (!isWaiting)
            return;
        viewRef.TextProgress.Text = BlindBoxConst._(BlindBoxConst.KEY_PROGRESS_MINUTES, hours, minutes);
        viewRef.Slider.Value = (float)progress;
    }

    /// <summary>
    /// Escape leaves by the same way as both buttons, on to the main page.
    /// </summary>
    public override bool OnEscape()
    {
        OnBtnClose();
        return true;
    }

    void OnBtnClose() => CurrentNode?.Push(BlindBoxBusinessNodeType.BlindBoxMainNode, null);
}

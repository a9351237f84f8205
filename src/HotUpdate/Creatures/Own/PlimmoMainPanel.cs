using App.Common.Localization;

namespace KivoroFramework;

/// <summary>One's own creatures: those who wait to be called, and those who came, by where they came from.</summary>
public class PlimmoMainPanel : UIPanelViewRef<APP.PlimmoMainPanelRef>
{
    public enum TabEnum { None, LeftTab, RightTab }

    const float GreyColor = 0.4f, MenuSeconds = 0.3f, MenuBelow = -500;

    /// <summary>Where one is; the page keeps it.</summary>
    PlimmoMainPanelParams place = new();
    Lifetime asking;
    int waiting, called;

    /// <summary>What the buttons of the empty areas do: ask again, or look around.</summary>
    bool isErrorRetry;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
    static void Track(string action) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageMyPlimmo").SetActionID(action));

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.TxtTitle.Text = Text("plimmo_myplimmo_haveset_center_title");
        viewRef.BtnClose.OnClick.Add(() => NAModuleMgr.Instance.PopModule(null));
        viewRef.BtnItem1.OnClick.Add(() =>
        {
            Track("wait_call_tab");
            InitTab(TabEnum.LeftTab);
        });
        viewRef.BtnItem2.OnClick.Add(() =>
        {
            Track("called_tab");
            InitTab(TabEnum.RightTab);
        });
        viewRef.NetErrorButtonLeft.OnClick.Add(OnErrorButton);
        viewRef.NetErrorButtonRight.OnClick.Add(OnErrorButton);
        viewRef.BtnMenu.OnClick.Add(() => ShowMenu(true));
        viewRef.BtnMenuClose.OnClick.Add(() => ShowMenu(false));
        viewRef.MaskMenuClose.OnClick.Add(() => ShowMenu(false));
        viewRef.BtnBook.OnClick.Add(() =>
        {
            Track("plimmo_book");
            viewRef.PanelMenu.SetActive(false);
            NativeUtil.OpenPlimmoIllustrated();
        });
        viewRef.ButtonBook.OnClick.Add(() =>
        {
            viewRef.PanelMenu.SetActive(false);
            PlimmoMgr.Instance.OpenNearPanel(null);
        });
        viewRef.BtnAbout.OnClick.Add(() =>
        {
            Track("plimmo_introduce");
            viewRef.PanelMenu.SetActive(false);
            viewRef.PanelAbout.SetActive(true);
        });
        viewRef.BtnCloseAbout.OnClick.Add(() => viewRef.PanelAbout.SetActive(false));
        var list = viewRef.PlimmoUnlockListCell;
        list.Counted = (left, right) =>
        {
            (waiting, called) = (left, right);
            ShowCounts();
            viewRef.NetLeft.SetActive(false);
            if (waiting == 0)
                ShowNothing(viewRef.NetLeft, true);
        };
        list.Failed = () => ShowNothing(viewRef.NetLeft, false);
        viewRef.PlimmoCardListCellCore.Chosen = OpenBook;
        Life.Hear<string>(MsgType.PlimmoUnlockSuccess, _ =>
        {
            (waiting, called) = (System.Math.Max(0, waiting - 1), called + 1);
            ShowCounts();
            if (waiting == 0 && place.TabEnum == TabEnum.LeftTab)
                ShowNothing(viewRef.NetLeft, true);
        });
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is [PlimmoMainPanelParams known, ..])
            place = known;
        InitTab(place.TabEnum);
        if (place.bookPanelParams == null)
            ShowCard();
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage("PageMyPlimmo"));
    }

    void ShowCounts()
    {
        viewRef.Item1TxtTitle.Text = Text("plimmo_myplimmo_status_center_waitsetnumber").Replace("%s", $"{waiting}");
        viewRef.Item2TxtTitle.Text = Text("plimmo_myplimmo_status_center_havesetnumber").Replace("%s", $"{called}");
    }

    void InitTab(TabEnum tab)
    {
        place.TabEnum = tab;
        bool isLeft = tab == TabEnum.LeftTab;
        isErrorRetry = false;
        viewRef.KivImageBar.SetActive(isLeft);
        viewRef.VisitorImageBar.SetActive(!isLeft);
        viewRef.Item1TxtTitle.SetColorAlpha(isLeft ? 1 : GreyColor);
        viewRef.Item2TxtTitle.SetColorAlpha(isLeft ? GreyColor : 1);
        viewRef.BottomLeft.SceneObject.SetActive(isLeft);
        viewRef.BottomRight.SceneObject.SetActive(!isLeft);
        viewRef.NetLeft.SetActive(false);
        viewRef.NetRight.SetActive(false);
        viewRef.Loading.SetActive(!isLeft);
        asking?.End();
        if (isLeft)
            viewRef.PlimmoUnlockListCell.Begin();
        else
            RequestTabRight();
    }

    void RequestTabRight() => Life.Instead(ref asking).Fetch<TabRightURLMsg>(PlimmoNet.Creatures + "menu", new { }, answer =>
    {
        viewRef.Loading.SetActive(false);
        viewRef.NetRight.SetActive(false);
        if (!answer.IsGood)
        {
            ShowNothing(viewRef.NetRight, false);
            return;
        }
        called = answer.Value.own_total_count;
        ShowCounts();
        viewRef.PlimmoCardListCellCore.SetData(answer.Value.poi_summary, answer.Value.region_summary);
        if (answer.Value.menu_type == 0)
            ShowNothing(viewRef.NetRight, true);
        if (place.bookPanelParams is { } book)
            OpenBook(book);
        ShowCard();
    }, byPost: true);

    /// <summary>Above the book from which it came.</summary>
    void ShowCard()
    {
        if (place.OpenDetailCellParams is not { } card)
            return;
        place.OpenDetailCellParams = null;
        PlimmoMgr.Instance.OpenDetail(card, null);
    }

    /// <summary>One goes to the room from that card.</summary>
    public void ComeBackTo(PlimmoMgr.OpenDetailParams card) => place.OpenDetailCellParams = card;

    void OpenBook(PlimmoBookPanelParams book)
    {
        place.bookPanelParams = book;
        UIManager.Instance.ShowUI(UIType.PlimmoBookPanel, book, (System.Action)(() => place.bookPanelParams = null));
    }

    /// <param name="isEmpty">There are none; else nobody knows.</param>
    void ShowNothing(SceneObject area, bool isEmpty)
    {
        isErrorRetry = !isEmpty;
        area.SetActive(true);
        string line = Text(isEmpty ? "plimmo_no_noplimmo_instruction" : "global_networkerrorpage_network_popup_error");
        string button = Text(isEmpty ? "plimmo_no_noplimmo_bottom_nearby" : "global_content_general_tryagain");
        (viewRef.NetErrorTextLeft.Text, viewRef.NetErrorTextRight.Text) = (line, line);
        (viewRef.NetErrorButtonTextLeft.Text, viewRef.NetErrorButtonTextRight.Text) = (button, button);
    }

    void OnErrorButton()
    {
        if (isErrorRetry)
            InitTab(place.TabEnum);
        else
            PlimmoMgr.Instance.OpenNearPanel(null);
    }

    void ShowMenu(bool isShown)
    {
        viewRef.PanelMenu.SetActive(true);
        viewRef.BgMenu.KillTweens();
        if (isShown)
            viewRef.BgMenu.AnchoredPosition = new(0, MenuBelow);
        viewRef.BgMenu.TweenAnchoredY(isShown ? 0 : MenuBelow, MenuSeconds).SetEase(isShown ? Ease.OutCubic : Ease.InQuad).OnComplete(() => viewRef.PanelMenu.SetActive(isShown));
    }

    public override bool OnEscape()
    {
        if (viewRef.PanelAbout.ActiveSelf)
            viewRef.PanelAbout.SetActive(false);
        else if (viewRef.PanelMenu.ActiveSelf)
            ShowMenu(false);
        else
            return base.OnEscape();
        return true;
    }
}

/*
 * Shows one's own creatures in two tabs, those still waiting on the left and those that have come
 * on the right. SetData takes over the page's parameter object, and the panel writes the tab, the
 * open book and the card to return to into it, so the place outlasts the panel. InitTab switches
 * and reloads: it ends the request in flight, resets the view and asks for the tab's data. The
 * left tab is handed to a list cell that reports back through callbacks, while the right one is
 * requested here. A PlimmoUnlockSuccess message corrects the counts in the titles without a
 * reload.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>One's own creatures: those who wait to be called, and those who came, by where they came from.</summary>
public partial class PlimmoMainPanel : UIPanelViewRef<APP.PlimmoMainPanelRef>
{
    public enum TabEnum { None, LeftTab, RightTab }

    const float GreyColor = 0.6f, BlackColor = 1;
    static readonly Color ink = Color.Parse("#3B2A3A");

    /// <summary>Where one is; the page keeps it.</summary>
    PlimmoMainPanelParams _params = new();
    /// <summary>
    /// Carries the request of the right tab. InitTab ends it, so that a late answer can't open a
    /// book or an error area over the left tab.
    /// </summary>
    Lifetime asking;
    /// <summary>
    /// The last known number of those who wait, kept so that an unlock can count down from it
    /// without asking.
    /// </summary>
    int LeftTabNumTxt;

    /// <summary>What the buttons of the empty areas do: ask again, or look around.</summary>
    bool isErrorRetry;

    TabEnum _tabEnum { get => _params.TabEnum; set => _params.TabEnum = value; }

    static PlimmoNet Net => PlimmoNet.Instance;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
    /// <summary>
    /// An empty count leaves only the words: the placeholder is cut out and Trim takes the blanks
    /// it leaves at either end.
    /// </summary>
    static string Counted(string key, string count) => Text(key).Replace("%s", count).Trim();
    static BusinessTrackHelper.Builder Page => new BusinessTrackHelper.Builder().SetPage("PageMyPlimmo");
    static void Track(string action) => BusinessTrackHelper.ClickWidget(Page.SetActionID(action));

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.TxtTitle.Text = Text("plimmo_myplimmo_haveset_center_title");
        // Until somebody has counted them.
        viewRef.Item1TxtTitle.Text = Counted("plimmo_myplimmo_status_center_waitsetnumber", "");
        viewRef.Item2TxtTitle.Text = Counted("plimmo_myplimmo_status_center_havesetnumber", "");
        viewRef.BtnClose.OnClick.Add(() => NAModuleMgr.Instance.PopModule(null));
        viewRef.BtnItem1.OnClick.Add(OnBtnItem1);
        viewRef.BtnItem2.OnClick.Add(OnBtnItem2);
        viewRef.NetErrorButtonLeft.OnClick.Add(OnErrorButton);
        viewRef.NetErrorButtonRight.OnClick.Add(OnErrorButton);
        viewRef.PlimmoCardListCellCore.Chosen = OpenBook;
        InitPlimmoExchange();
        Life.Hear<string>(MsgType.PlimmoUnlockSuccess, OnPlimmoUnlockSuccess);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is [PlimmoMainPanelParams known, ..])
        {
            _params = known;
            InitTab(_tabEnum);
            // When a book is remembered, the answer of the right tab opens the book first and the
            // card after it, so the card must not open here already.
            if (_params.bookPanelParams == null)
                ShowCard();
        }
        BusinessTrackHelper.ExposePage(Page);
    }

    void OnBtnItem1()
    {
        InitTab(TabEnum.LeftTab);
        Track("wait_call_tab");
    }

    void OnBtnItem2()
    {
        InitTab(TabEnum.RightTab);
        Track("called_tab");
    }

    /// <summary>
    /// Whatever isn't LeftTab, None included, is treated as the right tab.
    /// </summary>
    void InitTab(TabEnum tab)
    {
        _tabEnum = tab;
        asking?.End();
        ShowTab(tab == TabEnum.LeftTab);
        if (tab == TabEnum.LeftTab)
            RequestTabLeft();
        else
            RequestTabRight();
    }

    /// <summary>The chosen tab's words lie on a dark ground.</summary>
    internal static void MarkTab(Label title, bool isChosen) => title.Color = isChosen ? Color.White.WithAlpha(BlackColor) : ink.WithAlpha(GreyColor);

    void ShowTab(bool isLeft)
    {
        isErrorRetry = false;
        viewRef.KivImageBar.SetActive(isLeft);
        viewRef.VisitorImageBar.SetActive(!isLeft);
        MarkTab(viewRef.Item1TxtTitle, isLeft);
        MarkTab(viewRef.Item2TxtTitle, !isLeft);
        viewRef.BottomLeft.SceneObject.SetActive(isLeft);
        viewRef.BottomRight.SceneObject.SetActive(!isLeft);
        viewRef.NetLeft.SetActive(false);
        viewRef.NetRight.SetActive(false);
        // Only the right tab waits behind this sign; its answer takes it away, whether good or
        // not.
        viewRef.Loading.SetActive(!isLeft);
    }

    void RequestTabLeft() => viewRef.PlimmoUnlockListCell.SetData(new()
    {
        ErrorAction = InitErrorLeft, LeftTabNumTxtAction = SetLeftTabNumTxt, RightTabNumTxtAction = SetRightTabNumTxt,
    });

    void RequestTabRight() => Net.TabRight.Post(Life.Instead(ref asking), new { }, answer =>
    {
        viewRef.Loading.SetActive(false);
        viewRef.NetRight.SetActive(false);
        if (!answer.IsGood)
        {
            // Empties the list, so that the cards of an earlier answer don't stay behind the
            // error.
            viewRef.PlimmoCardListCellCore.SetData(new());
            InitErrorRight(false);
            return;
        }
        SetRightTabNumTxt(answer.Value.GetRightTabNumTxt());
        viewRef.PlimmoCardListCellCore.SetData(new() { PoiList = answer.Value.GetPoiList(), RegionSummaryMenuList = answer.Value.GetRegionSummaryMenuList() });
        // No return here: even with the empty area shown, a remembered book or card still opens
        // below.
        if (answer.Value.IsError)
            InitErrorRight(true);
        if (_params.bookPanelParams is { TitleKey: { Length: > 0 } } book)
            OpenBook(book);
        ShowCard();
    });

    void SetLeftTabNumTxt(int count)
    {
        LeftTabNumTxt = count;
        viewRef.Item1TxtTitle.Text = Counted("plimmo_myplimmo_status_center_waitsetnumber", $"{count}");
        viewRef.NetLeft.SetActive(false);
    }

    void SetRightTabNumTxt(int count) => viewRef.Item2TxtTitle.Text = Counted("plimmo_myplimmo_status_center_havesetnumber", $"{count}");

    /// <summary>One has come.</summary>
    void OnPlimmoUnlockSuccess(string creature)
    {
        // Never goes below zero: a message that comes before any count is known gives max(0, 0 -
        // 1) = 0. The call also hides the empty area, so InitErrorLeft has to come after it. From
        // 3 the title goes to 2; from 1 it goes to 0 and the empty area appears.
        SetLeftTabNumTxt(Math.Max(0, LeftTabNumTxt - 1));
        if (LeftTabNumTxt == 0 && _tabEnum == TabEnum.LeftTab)
            InitErrorLeft(true);
        // The other tab may have counted it already.
        Net.GetUnlockList.Post(Life, new() { last_id = "" }, answer =>
        {
            if (answer.IsGood)
                SetRightTabNumTxt(answer.Value.GetOwnTotalCount());
        });
        RequestRedPoint();
    }

    /// <summary>Above the book from which it came.</summary>
    void ShowCard()
    {
        if (_params.OpenDetailCellParams is not { } card)
            return;
        // Forgotten before it opens, so that a later answer of the right tab doesn't open the same
        // card again. ComeBackTo puts one back.
        _params.OpenDetailCellParams = null;
        PlimmoMgr.Instance.OpenDetail(card, null);
    }

    /// <summary>One goes to the room from that card.</summary>
    public void ComeBackTo(PlimmoMgr.OpenDetailParams card) => _params.OpenDetailCellParams = card;

    void OpenBook(PlimmoBookPanelParams book)
    {
        _params.bookPanelParams = book;
        // The action handed along forgets the book. Until it runs, the next answer of the right
        // tab opens this book again.
        UIManager.Instance.ShowUI(UIType.PlimmoBookPanel, book, (Action)(() => _params.bookPanelParams = null));
    }

    /// <param name="isEmpty">There are none; else nobody knows.</param>
    void InitErrorLeft(bool isEmpty) => ShowNothing(viewRef.NetLeft, viewRef.NetErrorTextLeft, viewRef.NetErrorButtonLeft, viewRef.NetErrorButtonTextLeft, isEmpty);

    /// <inheritdoc cref="InitErrorLeft"/>
    void InitErrorRight(bool isEmpty) => ShowNothing(viewRef.NetRight, viewRef.NetErrorTextRight, viewRef.NetErrorButtonRight, viewRef.NetErrorButtonTextRight, isEmpty);

    void ShowNothing(SceneObject area, Label line, Button button, Label buttonText, bool isEmpty)
    {
        EmptyArea.Show(area, line, button, buttonText, isEmpty, "🐣", "plimmo_no_noplimmo_instruction", "plimmo_no_noplimmo_bottom_nearby");
        // The other tab may be answered while one looks at this one.
        if (area.IsActive)
            isErrorRetry = !isEmpty;
    }

    void OnErrorButton()
    {
        // True after a failed request, so the same tab is asked again; false after an empty
        // answer, so the button leads to the creatures nearby.
        if (isErrorRetry)
            InitTab(_tabEnum);
        else
            PlimmoMgr.Instance.OpenNearPanel(null);
    }
}

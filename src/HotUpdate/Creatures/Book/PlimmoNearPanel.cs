/*
 * Asks the server once for the creatures around a position and draws all else from that answer.
 * SetData keeps the request and calls RequestGetPlimmoNear; its answer goes into _plimmoNearMsg,
 * sets the title and leads to InitTab, which builds one PlimmoNearListCell for each group with
 * wanted creatures. Changing the tab or the filter runs InitTab again on the kept answer. The
 * filter is the wish in PlimmoMgr, which the book uses too, so it is reset when this panel wakes
 * and when a tab is tapped.
 */
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>The creatures around a place, by where they live there.</summary>
public class PlimmoNearPanel : UIPanelViewRef<APP.PlimmoNearPanelRef>
{
    public enum TabEnum { None, LeftTab, RightTab }

    const int LongestName = 6;

    /// <summary>
    /// Kept so that the button of the error notice can ask for the same position again.
    /// </summary>
    PlimmoNearRequest request;

    /// <summary>Null until it has come. Tabs and filters ask for nothing more.</summary>
    PlimmoNet.GetPlimmoNearMsg _plimmoNearMsg;
    Lifetime asking;
    /// <summary>
    /// Lands show first. Kept apart from the answer, so trying again comes back to the same tab.
    /// </summary>
    TabEnum _tabEnum = TabEnum.RightTab;

    static PlimmoNet.RequestGetHandBookListMsg.RequestParam Wish => PlimmoMgr.Instance.handBookSortParam;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
    static BusinessTrackHelper.Builder Page => new BusinessTrackHelper.Builder().SetPage("PagePlimmoNearby");
    static void Track(string action) => BusinessTrackHelper.ClickWidget(Page.SetActionID(action));

    public override void OnAwake()
    {
        base.OnAwake();
        PlimmoMgr.Instance.InitHandBookSortParam();
        viewRef.Item1TxtTitle.Text = Text("plimmo_myplimmo_haveset_center_placeplimmo");
        viewRef.Item2TxtTitle.Text = Text("plimmo_myplimmo_haveset_center_areaplimmo");
        viewRef.BtnClose.OnClick.Add(() => NAModuleMgr.Instance.PopModule(null));
        viewRef.BtnItem1.OnClick.Add(OnBtnItem1);
        viewRef.BtnItem2.OnClick.Add(OnBtnItem2);
        viewRef.NetErrorButtonLeft.OnClick.Add(RequestGetPlimmoNear);
        viewRef.MyIllustratedBookBtn.OnClick.Add(OnClickMyIllustratedBookBtn);
        viewRef.MyPlimmoEntranceBtn.OnClick.Add(OnClickMyPlimmoEntranceBtn);
        viewRef.BtnSort.OnClick.Add(OnSortButton);
        viewRef.ButtonTipTitle.OnClick.Add(() => viewRef.PanelTipTitle.SceneObject.SetActive(true));
        viewRef.PanelTipTitle.OnClick.Add(() => viewRef.PanelTipTitle.SceneObject.SetActive(false));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Without a request the position is an empty one, so the call below still has something to
        // send.
        request = args.FirstOrDefault() as PlimmoNearRequest ?? new() { pos = new() };
        RequestGetPlimmoNear();
        BusinessTrackHelper.ExposePage(Page);
    }

    void RequestGetPlimmoNear()
    {
        viewRef.Loading.SetActive(true);
        viewRef.NetLeft.SetActive(false);
        viewRef.PanelTipTitle.SceneObject.SetActive(false);
        PlimmoNet.Instance.RequestGetPlimmoNear(Life.Instead(ref asking), request.pos, answer =>
        {
            viewRef.Loading.SetActive(false);
            if (!answer.IsGood)
            {
                // _plimmoNearMsg stays as it was. If none has come yet, the tabs do nothing until
                // another try succeeds.
                ShowNothing(false);
                return;
            }
            // Has to be stored before InitTab, which reads its groups from the field.
            _plimmoNearMsg = answer.Value;
            // The name of the place itself goes first; the key of a default name is translated
            // only where there is none.
            SetSelfName(string.IsNullOrEmpty(_plimmoNearMsg.place_name) ? Text(_plimmoNearMsg.place_default_name_key) : _plimmoNearMsg.place_name);
            InitTab(_tabEnum);
        });
    }

    /// <summary>A long name stands whole behind a tap on the title.</summary>
    void SetSelfName(string name)
    {
        viewRef.TxtTitle.Text = Text("plimmo_plimmonearby_list_top_title").Replace("%s", LimitStringLength(name, LongestName));
        viewRef.PanelTipTxtTitle.Text = name;
    }

    /// <summary>
    /// Null and empty come back as they are. With 6, "Garden" stays whole and "Riverside" becomes
    /// "Rivers...": the dots come on top of the limit, so the result can have 9 characters.
    /// </summary>
    public static string LimitStringLength(string text, int longest) => string.IsNullOrEmpty(text) || text.Length <= longest ? text : text[..longest] + "...";

    void OnBtnItem1() => Choose(TabEnum.LeftTab, "place_plimmo_tab");

    void OnBtnItem2() => Choose(TabEnum.RightTab, "area_plimmo_tab");

    void Choose(TabEnum tab, string action)
    {
        // InitTab would find no answer to read its groups from.
        if (_plimmoNearMsg == null)
            return;
        Track(action);
        // Before InitTab, which reads the wish for the creatures and for the mark on the sort
        // button. A tap on the tab already open drops the filters too.
        PlimmoMgr.Instance.InitHandBookSortParam();
        InitTab(tab);
    }

    static void OnClickMyIllustratedBookBtn()
    {
        Track("plimmo_book");
        NativeUtil.OpenPlimmoIllustrated();
    }

    static void OnClickMyPlimmoEntranceBtn()
    {
        Track("my_plimmo");
        NativeUtil.OpenPlimmo(null);
    }

    void OnSortButton()
    {
        Track("select_plimmo");
        // False and the two nulls ask for state, grade and colour instead of a part of a land. The
        // callback first reports what was chosen, then draws the list again without a new request.
        UIManager.Instance.ShowUI(UIType.PlimmoAllSortPanel, false, null, null, (System.Action)(() =>
        {
            BusinessTrackHelper.ClickWidget(Page.SetParam("is_called", Wish.owned switch { PlimmoNet.PlimmoInfo.Missing => "uncalled", PlimmoNet.PlimmoInfo.Called => "called", _ => "" })
                .SetParam("rarity", Wish.rarity).SetParam("color", Wish.color));
            // What isn't there yet is filtered when it comes.
            if (_plimmoNearMsg != null)
                InitTab(_tabEnum);
        }));
    }

    /// <summary>Grades and colours are compared whole: who wants SS doesn't get S.</summary>
    static bool IsWanted(PlimmoNet.PlimmoInfo creature)
    {
        // All three have to fit, and a wish left empty lets everyone through. For "SS,A" the parts
        // are "SS" and "A". A creature without a colour drops out as soon as colours are chosen.
        return (Wish.owned == 0 || Wish.owned == creature.owned) && Has(Wish.rarity, creature.rarity) && Has(Wish.color, creature.color);

        static bool Has(string choices, string one) => string.IsNullOrEmpty(choices) || choices.Split(',').Contains(one);
    }

    void InitTab(TabEnum tab)
    {
        _tabEnum = tab;
        bool isLeft = tab == TabEnum.LeftTab;
        viewRef.KivImageBar.SetActive(isLeft);
        viewRef.VisitorImageBar.SetActive(!isLeft);
        PlimmoMainPanel.MarkTab(viewRef.Item1TxtTitle, isLeft);
        PlimmoMainPanel.MarkTab(viewRef.Item2TxtTitle, !isLeft);
        viewRef.BtnSort.Transform.Find("On").SceneObject.SetActive(PlimmoMgr.Instance.IsSortFilter);
        // A notice from an earlier tab or filter would otherwise stay over the new list.
        viewRef.NetLeft.SetActive(false);
        var groups = (RectTransform)viewRef.ListScrollViewLeftContent.Transform;
        // Ends only because DestroyNow takes the child out at once. With a delayed removal
        // ChildCount wouldn't fall and this would loop forever; the check for an empty list below
        // relies on it too.
        while (groups.ChildCount > 0)
            DestroyNow(groups.GetChild(0).SceneObject);
        // Either list may be null, and so may the creatures of a group; both count as empty.
        IEnumerable<PlimmoNet.RegionPlimmoNearInfo> here = isLeft ? _plimmoNearMsg.poi_plimmo : _plimmoNearMsg.region_plimmo;
        foreach (var group in here ?? [])
        {
            var wanted = (group.plimmos ?? []).Where(IsWanted).ToList();
            // A group of which the filter leaves nobody gets no heading. With two groups and all
            // of the second filtered out, one cell is made.
            if (wanted.Count == 0)
                continue;
            var cell = Instantiate(viewRef.PlimmoNearListCell.SceneObject, groups);
            cell.SetActive(true);
            cell.Get<PlimmoNearListCell>().SetData(new() { name_key = group.name_key, icon = group.icon, plimmos = wanted });
        }
        // Reached when nobody lives here and also when the filter has removed everyone; both show
        // the same notice.
        if (groups.ChildCount == 0)
            ShowNothing(true);
    }

    /// <summary>
    /// True means an answer with nobody to show, false that the request failed.
    /// </summary>
    void ShowNothing(bool isEmpty) => EmptyArea.Show(
        viewRef.NetLeft, viewRef.NetErrorTextLeft, viewRef.NetErrorButtonLeft, viewRef.NetErrorButtonTextLeft, isEmpty, "🍃", "plimmo_plimmonearbyno_no_plimmo_instruction");
}

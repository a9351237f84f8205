/*
 * Runs the book: two tabs, a filter button, a counter and a grid that loads its own pages. SetData
 * and the tab buttons go through InitTab, which resets the wish and the menu, and then through
 * SortRefreshRequestList, which hands the grid a copy of the wish and the callbacks for total,
 * menu, error and tap. The wish itself lives in PlimmoMgr, where the sort panel and the menu half
 * of this class work on the same object. Whether menuList is null decides if the next request asks
 * for menus.
 */
using System;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>The book of all creatures: those of places on the left, those of lands on the right.</summary>
public partial class PlimmoIllustratedPanel : UIPanelViewRef<APP.PlimmoIllustratedPanelRef>
{
    public enum TabEnum { None, LeftTab, RightTab }

    const int PlaceType = 1, LandType = 2;

    PlimmoIllustratedParams _params = new();

    static PlimmoMgr Manager => PlimmoMgr.Instance;
    /// <summary>
    /// Looked up at each use, so a wish that PlimmoMgr puts in its place is seen at once.
    /// </summary>
    static PlimmoNet.RequestGetHandBookListMsg.RequestParam Wish => Manager.handBookSortParam;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
    static BusinessTrackHelper.Builder Page => new BusinessTrackHelper.Builder().SetPage("PagePlimmoBook");

    public override void OnAwake()
    {
        base.OnAwake();
        Manager.InitHandBookSortParam();
        viewRef.TxtTitle.Text = Text("plimmo_plimmobook_list_top_title");
        viewRef.Item1TxtTitle.Text = Text("plimmo_myplimmo_haveset_center_placeplimmo");
        viewRef.Item2TxtTitle.Text = Text("plimmo_myplimmo_haveset_center_areaplimmo");
        viewRef.BtnClose.OnClick.Add(() => NAModuleMgr.Instance.PopModule(null));
        viewRef.BtnItem1.OnClick.Add(() => InitTab(TabEnum.LeftTab));
        viewRef.BtnItem2.OnClick.Add(() => InitTab(TabEnum.RightTab));
        // Trying again goes through InitTab, so it drops the filters and asks for the menus anew.
        viewRef.NetErrorButtonLeft.OnClick.Add(() => InitTab(_params.tabEnum));
        viewRef.BtnSort.OnClick.Add(OnSortButton);
        viewRef.RootContent.OnToggleClick = OnMenuTapped;
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args.FirstOrDefault() is PlimmoIllustratedParams known)
            _params = known;
        InitTab(_params.tabEnum);
    }

    void InitTab(TabEnum tab)
    {
        _params.tabEnum = tab;
        // Whatever isn't LeftTab counts as right: None shows the lands too, with plimmo_type 2.
        bool isLeft = tab == TabEnum.LeftTab;
        viewRef.KivImageBar.SetActive(isLeft);
        viewRef.VisitorImageBar.SetActive(!isLeft);
        PlimmoMainPanel.MarkTab(viewRef.Item1TxtTitle, isLeft);
        PlimmoMainPanel.MarkTab(viewRef.Item2TxtTitle, !isLeft);
        Manager.InitHandBookSortParam();
        // Written after InitHandBookSortParam, so that nothing the reset does can undo it.
        Wish.plimmo_type = isLeft ? PlaceType : LandType;
        // Must come before the request below: null is what makes NeedMenu true, and without it the
        // new tab would keep the entries of the old one.
        menuList = null;
        viewRef.RootContent.Clear();
        SortRefreshRequestList();
    }

    /// <summary>One request for each wish; a newer one replaces it.</summary>
    void SortRefreshRequestList()
    {
        viewRef.NetLeft.SetActive(false);
        viewRef.Loading.SetActive(true);
        viewRef.TxtCollectNum.Text = "";
        viewRef.BtnSort.Transform.Find("On").SceneObject.SetActive(Manager.IsSortFilter);
        // The grid writes last_id and need_menu into the wish it is given, page by page. The copy
        // keeps those out of the shared wish, and keeps later changes of the filter out of pages
        // still being loaded.
        viewRef.PlimmollustratedListCell.SetData(new()
        {
            Wish = Wish.Copy(), NeedMenu = menuList == null, ErrorAction = InitErrorLeft, CoreClickButtonAction = Look, UpdateMenuAction = UpdatePoiList,
            TotalAction = (owned, all) =>
            {
                // Runs for every page that comes, and before the grid reports an empty first page,
                // so the notice that InitErrorLeft shows isn't hidden again. Called 3 of 40 gives
                // "3/40" after the label; 0 of 0 leaves the line empty.
                viewRef.Loading.SetActive(false);
                viewRef.NetLeft.SetActive(false);
                viewRef.TxtCollectNum.Text = owned == 0 && all == 0 ? "" : $"{Text("plimmo_myplimmo_details_top_haveset")} {owned}/{all}";
            },
        });
    }

    /// <param name="isEmpty">There is nobody like that; else nobody knows.</param>
    void InitErrorLeft(bool isEmpty)
    {
        // A request that failed doesn't reach TotalAction, so the spinner has to be stopped here
        // as well.
        viewRef.Loading.SetActive(false);
        EmptyArea.Show(viewRef.NetLeft, viewRef.NetErrorTextLeft, viewRef.NetErrorButtonLeft, viewRef.NetErrorButtonTextLeft, isEmpty, "🍃", "global_page_content_nocontent");
    }

    void OnSortButton()
    {
        ShowSort(false, null, null);
        BusinessTrackHelper.ExposePage(Page);
    }

    /// <param name="isRegion">Where on a land; else of which state, grade and colour.</param>
    void ShowSort(bool isRegion, string region, string regionName) =>
        UIManager.Instance.ShowUI(UIType.PlimmoAllSortPanel, isRegion, region, regionName, (Action)UpdateMenuSortData);

    void Look(PlimmoNet.PlimmoInfo creature)
    {
        // Remembered while the detail panel is open: if the first page of a tab comes meanwhile,
        // UpdatePoiList calls Look again with it. The callback below forgets it when one leaves.
        _params.plimmoInfo = creature;
        UIManager.Instance.ShowUI(UIType.PlimmoIllustratedDetailPanel, new PlimmoIllustratedDetailPanelParams { plimmoInfo = creature },
            (Action)(() => _params.plimmoInfo = null));
    }
}

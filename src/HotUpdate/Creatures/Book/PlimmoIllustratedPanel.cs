using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>The book of all creatures: those of places on the left, those of lands on the right.</summary>
public class PlimmoIllustratedPanel : UIPanelViewRef<APP.PlimmoIllustratedPanelRef>
{
    public enum TabEnum { None, LeftTab, RightTab }

    const int PlaceType = 1, LandType = 2, TabSize = 30;
    const float GreyColor = 0.4f;

    PlimmoIllustratedParams place = new();
    List<PlimmoEditMenuItem> menuList = [];
    CardPages<PlimmoNet.RequestGetHandBookListMsg, PlimmoNet.PlimmoInfo> pages;
    bool hasMenu;

    static PlimmoMgr Manager => PlimmoMgr.Instance;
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
        viewRef.NetErrorButtonTextLeft.Text = Text("global_content_general_tryagain");
        viewRef.BtnClose.OnClick.Add(() => NAModuleMgr.Instance.PopModule(null));
        viewRef.BtnItem1.OnClick.Add(() => InitTab(TabEnum.LeftTab));
        viewRef.BtnItem2.OnClick.Add(() => InitTab(TabEnum.RightTab));
        viewRef.NetErrorButtonLeft.OnClick.Add(Ask);
        viewRef.BtnSort.OnClick.Add(() =>
        {
            UIManager.Instance.ShowUI(UIType.PlimmoAllSortPanel, false, null, null, (System.Action)Ask);
            BusinessTrackHelper.ExposePage(Page);
        });
        pages = new(Life, viewRef.PlimmollustratedListCell.ListScrollView, one => one.asset_id, Fill) { Came = Come, Failed = () => ShowNothing(false) };
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args.FirstOrDefault() is PlimmoIllustratedParams known)
            place = known;
        InitTab(place.tabEnum);
    }

    void InitTab(TabEnum tab)
    {
        place.tabEnum = tab;
        bool isLeft = tab == TabEnum.LeftTab;
        viewRef.KivImageBar.SetActive(isLeft);
        viewRef.VisitorImageBar.SetActive(!isLeft);
        viewRef.Item1TxtTitle.SetColorAlpha(isLeft ? 1 : GreyColor);
        viewRef.Item2TxtTitle.SetColorAlpha(isLeft ? GreyColor : 1);
        Manager.InitHandBookSortParam();
        Wish.plimmo_type = isLeft ? PlaceType : LandType;
        hasMenu = false;
        viewRef.RootContent.Clear();
        Ask();
    }

    /// <summary>One request for each wish; a newer one replaces it.</summary>
    void Ask()
    {
        viewRef.NetLeft.SetActive(false);
        viewRef.Loading.SetActive(true);
        viewRef.TxtCollectNum.Text = "";
        viewRef.BtnSort.Transform.Find("On").SceneObject.SetActive(Manager.IsSortFilter);
        var wish = Wish.Copy();
        pages.Show(PlimmoNet.Creatures + "handbook", last =>
        {
            (wish.last_id, wish.need_menu) = (last, hasMenu ? 0 : 1);
            return wish;
        });
    }

    void Come(PlimmoNet.RequestGetHandBookListMsg reply, bool isFirst)
    {
        viewRef.Loading.SetActive(false);
        viewRef.NetLeft.SetActive(false);
        viewRef.TxtCollectNum.Text = $"{Text("plimmo_myplimmo_details_top_haveset")} {reply.own_plimmo_num}/{reply.plimmo_total}";
        if (pages.Count == 0)
            ShowNothing(true);
        if (!hasMenu)
            ShowMenu(reply.menus ?? []);
        // The one at which one looked before another page came; not again with every further page of the list.
        if (isFirst && place.plimmoInfo is { } looked)
            Look(looked);
    }

    void ShowNothing(bool isEmpty)
    {
        viewRef.Loading.SetActive(false);
        viewRef.NetLeft.SetActive(true);
        viewRef.NetErrorTextLeft.Text = Text(isEmpty ? "global_page_content_nocontent" : "global_networkerrorpage_network_popup_error");
        viewRef.NetErrorButtonLeft.SceneObject.SetActive(!isEmpty);
    }

    void ShowMenu(List<PlimmoNet.PlimmoMenuInfo> menus)
    {
        hasMenu = true;
        bool isPlace = Wish.plimmo_type == PlaceType;
        menuList = [.. menus.Select(menu => new PlimmoEditMenuItem { nameKey = menu.name_key, Region = menu.country_code, PoiKey = menu.poi_key })];
        if (isPlace)
            menuList.Insert(0, new() { nameKey = "global_content_gerenal_all", PoiKey = "", Region = "" });
        viewRef.RootContent.EnsureSize<CommonAnimTextItem>(menuList.Count);
        foreach (var (i, menu) in menuList.Index())
            viewRef.RootContent.GetChild<CommonAnimTextItem>(i).SetData(new CommonAnimTextItemParam
            {
                index = i, item = menu, action = OnMenuSelected, selectFontSize = TabSize, UnSelectFontSize = TabSize,
            });
        Layout.Rebuild((RectTransform)viewRef.RootContent.Transform);
        if (menuList.Count > 0)
            viewRef.RootContent.GetChild<CommonAnimTextItem>(0).SelectItem();
    }

    void OnMenuSelected(MenuBaseItem item, int index)
    {
        var menu = (PlimmoEditMenuItem)item;
        BusinessTrackHelper.ClickWidget(Page.SetCard(Wish.plimmo_type == PlaceType ? "place_plimmo_tab" : "area_plimmo_tab").SetParam("tag", menu.PoiKey + menu.Region));
        if (Wish.plimmo_type == PlaceType)
        {
            if ((Wish.poi_plimmo?.poi_key ?? "") == menu.PoiKey)
                return;
            Wish.poi_plimmo = menu.PoiKey == "" ? null : new() { poi_key = menu.PoiKey };
            Ask();
            return;
        }
        // The first land is what the server shows without a wish.
        bool isShown = Wish.region_plimmo == null ? index == 0 : Wish.region_plimmo.country_code == menu.Region;
        Wish.region_plimmo = isShown && Wish.region_plimmo != null ? Wish.region_plimmo : new() { country_code = menu.Region };
        if (!isShown)
            Ask();
    }

    void Fill(SceneObject card, PlimmoNet.PlimmoInfo creature)
    {
        var cell = card.Get<PlimmollustratedCell>();
        cell.CoreClickButtonAction = Look;
        cell.SetPanel(creature);
    }

    void Look(PlimmoNet.PlimmoInfo creature)
    {
        place.plimmoInfo = creature;
        UIManager.Instance.ShowUI(UIType.PlimmoIllustratedDetailPanel, new PlimmoIllustratedDetailPanelParams { plimmoInfo = creature },
            (System.Action)(() => place.plimmoInfo = null));
    }
}

/// <summary>The grid of the book.</summary>
public class PlimmollustratedListCellNew : Behaviour
{
    public CustomLoopVerticalScrollRect ListScrollView;
}

using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>The creatures around a place, by where they live there.</summary>
public class PlimmoNearPanel : UIPanelViewRef<APP.PlimmoNearPanelRef>
{
    public enum TabEnum { None, LeftTab, RightTab }

    const int LongestName = 12;
    const float GreyColor = 0.4f;

    PlimmoNearRequest request;
    PlimmoNet.GetPlimmoNearMsg _plimmoNearMsg;
    Lifetime asking;
    TabEnum _tabEnum = TabEnum.LeftTab;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
    static void Track(string action) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PagePlimmoNearby").SetActionID(action));

    public override void OnAwake()
    {
        base.OnAwake();
        PlimmoMgr.Instance.InitHandBookSortParam();
        viewRef.Item1TxtTitle.Text = Text("plimmo_myplimmo_haveset_center_placeplimmo");
        viewRef.Item2TxtTitle.Text = Text("plimmo_myplimmo_haveset_center_areaplimmo");
        viewRef.BtnClose.OnClick.Add(() => NAModuleMgr.Instance.PopModule(null));
        viewRef.BtnItem1.OnClick.Add(() => Choose(TabEnum.LeftTab));
        viewRef.BtnItem2.OnClick.Add(() => Choose(TabEnum.RightTab));
        viewRef.NetErrorButtonLeft.OnClick.Add(Ask);
        viewRef.MyIllustratedBookBtn.OnClick.Add(() =>
        {
            Track("plimmo_book");
            NativeUtil.OpenPlimmoIllustrated();
        });
        viewRef.MyPlimmoEntranceBtn.OnClick.Add(() =>
        {
            Track("my_plimmo");
            NativeUtil.OpenPlimmo(null);
        });
        viewRef.BtnSort.OnClick.Add(() =>
        {
            Track("select_plimmo");
            UIManager.Instance.ShowUI(UIType.PlimmoAllSortPanel, false, null, null, (System.Action)(() =>
            {
                // What isn't there yet is filtered when it comes.
                if (_plimmoNearMsg != null)
                    InitTab(_tabEnum);
            }));
        });
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        request = args.FirstOrDefault() as PlimmoNearRequest ?? new() { pos = new() };
        Ask();
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage("PagePlimmoNearby"));
    }

    void Ask()
    {
        viewRef.Loading.SetActive(true);
        viewRef.NetLeft.SetActive(false);
        Life.Instead(ref asking).Fetch<PlimmoNet.GetPlimmoNearMsg>(PlimmoNet.Creatures + "nearby", new Dictionary<string, object>
        {
            ["lon"] = request.pos.Lon, ["lat"] = request.pos.Lat, ["country_code"] = request.pos.CountryCode ?? "",
        }, answer =>
        {
            viewRef.Loading.SetActive(false);
            if (!answer.IsGood)
            {
                ShowNothing(false);
                return;
            }
            _plimmoNearMsg = answer.Value;
            string name = string.IsNullOrEmpty(_plimmoNearMsg.place_name) ? Text(_plimmoNearMsg.place_default_name_key) : _plimmoNearMsg.place_name;
            viewRef.TxtTitle.Text = Text("plimmo_plimmonearby_list_top_title").Replace("%s", LimitStringLength(name, LongestName));
            InitTab(_tabEnum);
        });
    }

    public static string LimitStringLength(string text, int longest) => string.IsNullOrEmpty(text) || text.Length <= longest ? text : text[..longest] + "...";

    void Choose(TabEnum tab)
    {
        Track(tab == TabEnum.LeftTab ? "place_plimmo_tab" : "area_plimmo_tab");
        if (_plimmoNearMsg == null)
            return;
        PlimmoMgr.Instance.InitHandBookSortParam();
        InitTab(tab);
    }

    /// <summary>Grades and colours are compared whole: who wants SS doesn't get S.</summary>
    static bool IsWanted(PlimmoNet.PlimmoInfo creature)
    {
        var wish = PlimmoMgr.Instance.handBookSortParam;
        return (wish.owned == 0 || wish.owned == creature.owned) && Has(wish.rarity, creature.rarity) && Has(wish.color, creature.color);

        static bool Has(string choices, string one) => string.IsNullOrEmpty(choices) || choices.Split(',').Contains(one);
    }

    void InitTab(TabEnum tab)
    {
        _tabEnum = tab;
        bool isLeft = tab == TabEnum.LeftTab;
        viewRef.KivImageBar.SetActive(isLeft);
        viewRef.VisitorImageBar.SetActive(!isLeft);
        viewRef.Item1TxtTitle.SetColorAlpha(isLeft ? 1 : GreyColor);
        viewRef.Item2TxtTitle.SetColorAlpha(isLeft ? GreyColor : 1);
        viewRef.BtnSort.Transform.Find("On").SceneObject.SetActive(PlimmoMgr.Instance.IsSortFilter);
        viewRef.NetLeft.SetActive(false);
        var groups = (RectTransform)viewRef.ListScrollViewLeftContent.Transform;
        while (groups.ChildCount > 0)
            DestroyNow(groups.GetChild(0).SceneObject);
        foreach (var group in (isLeft ? _plimmoNearMsg.poi_plimmo : _plimmoNearMsg.region_plimmo) ?? [])
        {
            var wanted = (group.plimmos ?? []).Where(IsWanted).ToList();
            if (wanted.Count == 0)
                continue;
            var cell = Instantiate(viewRef.PlimmoNearListCell.SceneObject, groups);
            cell.SetActive(true);
            cell.Get<PlimmoNearListCell>().SetData(group, wanted);
        }
        if (groups.ChildCount == 0)
            ShowNothing(true);
    }

    void ShowNothing(bool isEmpty)
    {
        viewRef.NetLeft.SetActive(true);
        viewRef.NetErrorTextLeft.Text = Text(isEmpty ? "plimmo_plimmonearbyno_no_plimmo_instruction" : "global_networkerrorpage_network_popup_error");
        viewRef.NetErrorButtonTextLeft.Text = Text("global_content_general_tryagain");
        viewRef.NetErrorButtonLeft.SceneObject.SetActive(!isEmpty);
    }
}

/// <summary>Those who live in one place, or on one land.</summary>
public class PlimmoNearListCell : Behaviour
{
    public Image Icon;
    public Label TxtCollectNum, Title;
    public RectTransform Content;
    public SceneObject PlimmoCell;

    public void SetData(PlimmoNet.PoiPlimmoNearInfo group, List<PlimmoNet.PlimmoInfo> creatures)
    {
        SceneObject.Name = group.name_key;
        Title.Text = LanguageManager.Instance.GetStringForKey(group.name_key);
        TxtCollectNum.Text = $"{creatures.Count(one => one.owned == PlimmoNet.PlimmoInfo.Called)}/{creatures.Count}";
        _ = Icon.LoadImageFromUrlAsync(group.icon, isShowDefaultImage: false);
        foreach (var creature in creatures)
        {
            var card = Instantiate(PlimmoCell, Content);
            card.Name = creature.asset_id;
            card.SetActive(true);
            var cell = card.Get<PlimmollustratedCell>();
            cell.CoreClickButtonAction = one => UIManager.Instance.ShowUI(UIType.PlimmoIllustratedDetailPanel, new PlimmoIllustratedDetailPanelParams { plimmoInfo = one });
            cell.SetPanel(creature);
        }
    }
}

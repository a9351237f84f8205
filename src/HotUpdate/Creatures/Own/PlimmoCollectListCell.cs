/*
 * Shows a paged list of creature kinds with a sort order, an optional menu of regions and a notice
 * when there is nothing to show. SetData, a menu choice and Sort each change the state and then
 * call RequestList, which starts the pages anew with that state. Replies arrive in Come and
 * failures in ShowNothing, while Fill dresses the single cards. The menu is taken from the first
 * reply after SetData and then kept.
 */
using System;
using System.Linq;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>Kinds of creatures that one has called, in an order that one has chosen.</summary>
public class PlimmoCollectListCell : Behaviour
{
    const int TabSize = 28, Land = 2;

    public CustomLoopVerticalScrollRect CollectCellListScrollView;
    public SceneObject Loading, BottomLeft, MenuScrollView;
    public CustomToggleGroup MenuContent;
    public Button BottomBtn, NetErrorButton;
    public Label NetErrorText, NetErrorButtonText;

    /// <summary>Told of each page that came.</summary>
    [Runtime] public Action RequestSuccess;

    /// <summary>
    /// Made in Awake, so SetData must not run before that.
    /// </summary>
    CardPages<GetCollectListURLMsg, Collect> pages;
    PlimmoCollectListCellParams _params = new();
    /// <summary>
    /// Sent with each request; 0 until a menu entry with another level is chosen.
    /// </summary>
    int regionLevel;
    /// <summary>
    /// The first decides what the button in the notice does. The second tells whether a reply has
    /// been searched for a menu since SetData.
    /// </summary>
    bool isFailed, hasMenu;

    static UIManager Panels => UIManager.Instance;

    /// <summary>From 1.</summary>
    public int CurSortType { get; private set; } = 1;

    /// <summary>The same whatever part of the list one looks at.</summary>
    string SortKey => $"PlimmoBookSort_{_params.plimmo_type}_{_params.region}{_params.poi_key}";

    void Awake()
    {
        pages = new(this.Life, CollectCellListScrollView, kind => kind.asset_id, Fill) { Came = Come, Failed = () => ShowNothing(false) };
        BottomBtn.OnClick.Add(OnBottomBtn);
        NetErrorButton.OnClick.Add(() =>
        {
            // One button with two duties: after a failure it asks again, and on an empty list it
            // opens the panel of what is near.
            if (isFailed)
                RequestList();
            else
                BtnNear();
        });
    }

    static void OnBottomBtn() => PlimmoMgr.Instance.InviteToKZone(null);

    static void BtnNear() => PlimmoMgr.Instance.OpenNearPanel(null);

    /// <summary>
    /// A null wish becomes an empty one. Level and menu start over, since they belong to the
    /// previous place.
    /// </summary>
    public void SetData(PlimmoCollectListCellParams wish)
    {
        (_params, regionLevel, hasMenu) = (wish ?? new(), 0, false);
        // Needs the new _params, as the key is built from them: type 2 and region "XX" without a
        // poi give "PlimmoBookSort_2_XX". A stored value below 1, such as 0, becomes 1.
        CurSortType = Math.Max(1, CacheStorageUtil.Load<int>(SortKey));
        MenuScrollView.SetActive(false);
        RequestList();
    }

    void RequestList()
    {
        Loading.SetActive(true);
        BottomLeft.SetActive(false);
        BottomBtn.SceneObject.SetActive(false);
        // The fields are read when a page is asked for, so need_menu turns from 1 to 0 once a
        // reply has been through ShowMenu.
        pages.Show((life, last, then) => PlimmoNet.Instance.GetCollectList.Post(life, new()
        {
            country_code = _params.region, poi_key = _params.poi_key, plimmo_type = _params.plimmo_type, region_level = regionLevel, sort_type = CurSortType, last_id = last,
            need_menu = hasMenu ? 0 : 1,
        }, then));
    }

    void Come(GetCollectListURLMsg reply, bool isFirst)
    {
        Loading.SetActive(false);
        // It may have said before that there is no network.
        BottomLeft.SetActive(false);
        // The count of the pages decides, not the reply. The notice was hidden just before, so
        // ShowNothing can bring it back for an empty list.
        BottomBtn.SceneObject.SetActive(pages.Count > 0);
        if (pages.Count == 0)
            ShowNothing(true);
        if (!hasMenu)
            ShowMenu(reply);
        RequestSuccess?.Invoke();
    }

    void ShowMenu(GetCollectListURLMsg reply)
    {
        // Set even if the reply has no usable menu, so later requests don't ask for it again.
        hasMenu = true;
        // A single entry leaves nothing to choose, so the menu stays hidden as SetData left it.
        if (reply.MenuList is not { Count: > 1 } parts)
            return;
        MenuScrollView.SetActive(true);
        MenuContent.EnsureSize<CommonAnimTextItem>(parts.Count);
        foreach (var (i, part) in parts.Index())
            MenuContent.GetChild<CommonAnimTextItem>(i).SetData(new CommonAnimTextItemParam
            {
                index = i, item = new PlimmoEditMenuItem { nameKey = part.menu_region_key, SubMenuType = part.region_level }, action = SelectMenuAction,
                selectFontSize = TabSize, UnSelectFontSize = TabSize,
            });
        Layout.Rebuild((RectTransform)MenuContent.Transform);
        MenuContent.GetChild<CommonAnimTextItem>(0).SelectItem();
    }

    void SelectMenuAction(MenuBaseItem item, int index)
    {
        int chosen = ((PlimmoEditMenuItem)item).SubMenuType;
        // Choosing the current level again, such as 0 right after SetData, must not load the list
        // a second time.
        if (chosen == regionLevel)
            return;
        regionLevel = chosen;
        RequestList();
        if (_params.plimmo_type == Land)
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PagePlimmoCalledX").SetCard(_params.region).SetActionID(PlimmoConst.LevelName(chosen)));
    }

    /// <summary>
    /// True means that an answer came without creatures, false that the request failed; the
    /// button's handler later relies on this difference.
    /// </summary>
    void ShowNothing(bool isEmpty)
    {
        isFailed = !isEmpty;
        Loading.SetActive(false);
        EmptyArea.Show(BottomLeft, NetErrorText, NetErrorButton, NetErrorButtonText, isEmpty, "🐣", "plimmo_no_noplimmo_instruction", "plimmo_no_noplimmo_bottom_nearby");
    }

    void Fill(SceneObject card, Collect kind)
    {
        var cell = card.Get<PlimmoCollectCell>();
        // The handler gets the chosen kind passed in and captures nothing, so it stays right when
        // a card is filled with another kind.
        cell.Chosen = static chosen =>
        {
            Panels.ShowLoading();
            PlimmoMgr.Instance.OpenDetail(new() { NeedFlip = true, AssetID = chosen.asset_id, UrlImage = chosen.image }, Panels.HideLoading);
        };
        cell.SetData(kind);
    }

    public void Sort(int order)
    {
        // The choice comes back through a callback given to the sort dialog, so this cell may be
        // gone by then. The same order again needs no request.
        if (this == null || order == CurSortType)
            return;
        // Set before RequestList, which sends it; the saved copy is what the next SetData for this
        // place loads.
        CurSortType = order;
        CacheStorageUtil.Save(SortKey, order);
        RequestList();
    }
}

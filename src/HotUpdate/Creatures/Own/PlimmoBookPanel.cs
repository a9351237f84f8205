using System;
using System.Linq;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>The creatures that came from one place, or one land.</summary>
public class PlimmoBookPanel : UIPanelViewRef<APP.PlimmoBookPanelRef>
{
    const int Land = 2;

    Action left;
    PlimmoCollectListCellParams shown;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(() =>
        {
            left?.Invoke();
            Close();
        });
        viewRef.BtnSort.OnClick.Add(viewRef.PlimmoCollectListCell.ChooseOrder);
        viewRef.RightButton.OnClick.Add(OnRightButton);
    }

    /// <param name="args">What to show, and what to do when one leaves it.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is not [PlimmoBookPanelParams book, ..])
            return;
        left = args.ElementAtOrDefault(1) as Action;
        viewRef.TxtTitle.Text = LanguageManager.Instance.GetStringForKey(book.TitleKey);
        shown = book.PlimmoCollectListCellParams;
        viewRef.PlimmoCollectListCell.SetData(shown);
    }

    void OnRightButton() => Life.Ask<ShareURLMsg>(PlimmoNet.Creatures + "share", new { country_code = shown?.plimmo_type == Land ? shown.region : null }, answer =>
    {
        if (answer.IsGood)
            PlimmoMgr.Instance.GroupShare(new()
            {
                GroupName = DataManager.GetMyName() ?? "", PlimmoCount = answer.Value.own_count, PlimmoIcons = answer.Value.recent_image_list,
            });
        else
            UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
    }, again: true);
}

/// <summary>Kinds of creatures that one has called, in an order that one has chosen.</summary>
public class PlimmoCollectListCell : Behaviour
{
    public CustomLoopVerticalScrollRect CollectCellListScrollView;
    public SceneObject Loading, BottomLeft, MenuScrollView;
    public CustomToggleGroup MenuContent;
    public Button BottomBtn, NetErrorButton;
    public Label NetErrorText, NetErrorButtonText;

    const int TabSize = 28;

    CardPages<GetCollectListURLMsg, Collect> pages;
    PlimmoCollectListCellParams wish = new();
    int level, order = 1;
    bool isFailed, hasMenu;

    static UIManager Panels => UIManager.Instance;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <summary>The same whatever part of the list one looks at.</summary>
    string OrderKey => $"PlimmoBookSort_{wish.plimmo_type}_{wish.region}{wish.poi_key}";

    void Awake()
    {
        pages = new(this.Life, CollectCellListScrollView, kind => kind.asset_id, Fill) { Came = Come, Failed = () => ShowNothing(true) };
        BottomBtn.OnClick.Add(() => PlimmoMgr.Instance.InviteToKZone(null));
        NetErrorButton.OnClick.Add(() =>
        {
            if (isFailed)
                Ask();
            else
                PlimmoMgr.Instance.OpenNearPanel(null);
        });
    }

    public void SetData(PlimmoCollectListCellParams wish)
    {
        (this.wish, level, hasMenu) = (wish ?? new(), 0, false);
        order = Math.Max(1, CacheStorageUtil.Load<int>(OrderKey));
        MenuScrollView.SetActive(false);
        Ask();
    }

    void Ask()
    {
        Loading.SetActive(true);
        BottomLeft.SetActive(false);
        BottomBtn.SceneObject.SetActive(false);
        pages.Show(PlimmoNet.Creatures + "own_list", last => new GetCollectListURLMsg.RequestParam
        {
            country_code = wish.region, poi_key = wish.poi_key, plimmo_type = wish.plimmo_type, region_level = level, sort_type = order, last_id = last,
            need_menu = hasMenu ? 0 : 1,
        });
    }

    void Come(GetCollectListURLMsg reply, bool isFirst)
    {
        Loading.SetActive(false);
        // It may have said before that there is no network.
        BottomLeft.SetActive(false);
        BottomBtn.SceneObject.SetActive(pages.Count > 0);
        if (pages.Count == 0)
            ShowNothing(false);
        if (!hasMenu)
            ShowMenu(reply);
    }

    void ShowMenu(GetCollectListURLMsg reply)
    {
        hasMenu = true;
        if (reply.MenuList is not { Count: > 1 } parts)
            return;
        MenuScrollView.SetActive(true);
        MenuContent.EnsureSize<CommonAnimTextItem>(parts.Count);
        foreach (var (i, part) in parts.Index())
            MenuContent.GetChild<CommonAnimTextItem>(i).SetData(new CommonAnimTextItemParam
            {
                index = i, item = new PlimmoEditMenuItem { nameKey = part.menu_region_key, SubMenuType = part.region_level }, action = Choose,
                selectFontSize = TabSize, UnSelectFontSize = TabSize,
            });
        Layout.Rebuild((RectTransform)MenuContent.Transform);
        MenuContent.GetChild<CommonAnimTextItem>(0).SelectItem();
    }

    void Choose(MenuBaseItem item, int index)
    {
        int chosen = ((PlimmoEditMenuItem)item).SubMenuType;
        if (chosen == level)
            return;
        level = chosen;
        Ask();
    }

    void ShowNothing(bool isFailed)
    {
        this.isFailed = isFailed;
        Loading.SetActive(false);
        BottomLeft.SetActive(true);
        NetErrorText.Text = Text(isFailed ? "global_networkerrorpage_network_popup_error" : "plimmo_no_noplimmo_instruction");
        NetErrorButtonText.Text = Text(isFailed ? "global_content_general_tryagain" : "plimmo_no_noplimmo_bottom_nearby");
    }

    void Fill(SceneObject card, Collect kind)
    {
        var cell = card.Get<PlimmoCollectCell>();
        cell.Chosen = chosen =>
        {
            Panels.ShowLoading();
            PlimmoMgr.Instance.OpenDetail(new() { NeedFlip = true, AssetID = chosen.asset_id, UrlImage = chosen.image }, Panels.HideLoading);
        };
        cell.SetData(kind);
    }

    public void ChooseOrder() => PlimmoMgr.Instance.Sort(chosen =>
    {
        if (this == null || chosen == order)
            return;
        order = chosen;
        CacheStorageUtil.Save(OrderKey, order);
        Ask();
    }, order);
}

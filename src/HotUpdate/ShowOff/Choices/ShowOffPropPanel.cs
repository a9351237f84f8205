/*
 * Shows movements and emotions in a scrolling menu and adds or removes them at a tap. The cards
 * come from ShowOffMainPanelMod, whose updates enter through the two callback methods.
 * ItemClickCallBack opens the photo editor or loads the asset and then hands it to the main panel.
 * A tap doesn't mark a card as chosen: OnPropSelectedItemIdsChanged does, from what the avatar
 * plays, less what was proposed. Changes raise _isRefreshMenu, and OnLateUpdate redraws the menu
 * once for all of them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;
using State = ShowOffPropItem.State;

namespace KivoroFramework;

/// <summary>Movements and emotions to add to a post. A second tap takes one off again.</summary>
public class ShowOffPropPanel
{
    /// <summary>
    /// NoMorePages has to equal the -1 that ShowOffMainPanelMod stores after an empty page. NoMenu
    /// means that there are no categories yet.
    /// </summary>
    const int FewCards = 36, NoMorePages = -1, NoMenu = 0;
    const float CellSize = 156;

    readonly ShowOffMainPanel _basePanel;
    readonly Action<AnimIdsInfo> _setRemoveTheContentItem;
    readonly MultiLevelScrollAreaWidget menu;
    readonly ActionListItem actions;

    /// <summary>What the server has proposed doesn't count as chosen.</summary>
    readonly List<AnimIdsInfo> _curBanSelectPropAssetid = [];
    readonly List<AnimIdsInfo> _curSelectPropAssetid = [];

    /// <summary>What is being fetched; one at a time.</summary>
    (AnimIdsInfo Ids, PackageDownloader Operation) loading;
    bool _isRefreshMenu;

    static ShowOffMainPanelMod Menus => ShowOffMainPanelMod.Instance;
    static ShowOffNet Net => NetManager.Instance.ShowOffNet;

    public ShowOffPropPanel(APP.ShowOffMainPanelRef viewRef, ShowOffMainPanel editor, Action<AnimIdsInfo> setRemoveTheContentItem)
    {
        (_basePanel, _setRemoveTheContentItem) = (editor, setRemoveTheContentItem);
        (menu, actions) = (viewRef.PropMultiLevelScrollAreaWidget, viewRef.ActionListItem);
        menu.loopItemName = nameof(ShowOffPropItem);
        menu.viewRef.ContentLayout.CellSize = new(CellSize);
        menu.Init(Menus, OnMenuShown, PropPanelProvideData, null, GetCategoryAssetListFromService);
    }

    /// <summary>Each time it is opened.</summary>
    public void Init()
    {
        // Categories already held are used again, so reopening sends no request.
        if (!Menus.CheckCategoryListDataIsExist())
            Net.GetCategoryListFromService();
    }

    public void OnUpdate() => menu.OnUpdate();

    public void OnLateUpdate()
    {
        if (!_isRefreshMenu)
            return;
        // Lowered before the redraw, so that a request raised during it is kept for the next time.
        _isRefreshMenu = false;
        menu.RefreshCurMenuPanel();
    }

    public void OnDispose()
    {
        CancelLoading();
        menu.OnDispose();
    }

    public void CategoryListCallBackMethod(DecorationMenuMsg list)
    {
        if (list?.list == null)
        {
            // Tells the widget of the failure. A request it makes for NoMenu fetches the
            // categories again.
            menu.CategoryAssetListCallBackMethod(false, NoMenu, 0);
            return;
        }
        menu.SetDefaultSelectedInfo((int)ShowOffMenuType.RecentlyUsed, 0);
        menu.CategoryListCallBackMethod(list);
    }

    public void CategoryAssetListCallBackMethod(bool success, int menuId, int count) => menu.CategoryAssetListCallBackMethod(success, menuId, count);

    static void GetCategoryAssetListFromService(long lastId, int menuId, int menuType, long menuVersion, (string Id, string Type) topCard)
    {
        if (menuId == NoMenu)
            Net.GetCategoryListFromService();
        else if (menuType == (int)ShowOffMenuType.RecentlyUsed)
            Net.GetRecentCategoryAssetListFromService(menuId);
        else
            Net.GetCategoryAssetListFromService(lastId, menuId, menuType, menuVersion, topCard.Id, topCard.Type);
    }

    /// <summary>
    /// Rebuilt at each opening, because taps in other menus change the stored order.
    /// </summary>
    static void OnMenuShown(int menuId, bool isOpened)
    {
        if (isOpened && Menus.GetMenuType(menuId) == (int)ShowOffMenuType.RecentlyUsed)
            Menus.ShowRecentlyUsed(menuId);
    }

    void PropPanelProvideData(Transform cell, int index, bool isAutoSelected)
    {
        int menuId = menu.CurSelectedMenuId, count = Menus.GetAssetListCount(menuId), columns = menu.viewRef.ScrollRect.ContentConstraintCount;
        var view = cell.Get<ShowOffPropItem>();
        if (index < count)
        {
            var card = Menus.GetAssetItemData(menuId, index);
            var animations = (card as ShowOffPropItemInfo)?.GetTotalAnimIds() ?? [];
            view.SetData(_basePanel, card, ScrollItemClickCallBack, GetIsSelected(animations, out _), GetIsLoading(animations), State.Normal);
            return;
        }
        // Rounds up to a full row: 10 cards in 4 columns give 12, so cells 10 and 11 are empty and
        // cell 12 carries the tip.
        int end = (count + columns - 1) / columns * columns;
        // Loading shows while pages remain. Otherwise the closing tip needs at least 36 cells: in
        // 4 columns, 30 cards give end 32 and 33 cells, so it stays empty; 34 cards give end 36
        // and 37 cells, so it appears.
        var state = index != end ? State.Empty
            : Menus.GetMenuLastId(menuId) != NoMorePages ? State.LoadingTips
            : end + 1 < FewCards ? State.Empty : State.NoMoreTips;
        view.SetData(_basePanel, null, null, false, false, state);
    }

    // Cards name the first node by "0" or not at all, what plays by its id.
    static bool IsSame(AnimIdsInfo a, AnimIdsInfo b) =>
        a.AssetId == b.AssetId && a.SkillType == b.SkillType && ShowOffUtility.NodeOf(a.AssetId, a.NodeId) == ShowOffUtility.NodeOf(b.AssetId, b.NodeId);

    /// <summary>
    /// The matches come in a new list, so the caller can remove them one by one while
    /// _curSelectPropAssetid is rebuilt.
    /// </summary>
    public bool GetIsSelected(List<AnimIdsInfo> animations, out List<AnimIdsInfo> chosen)
    {
        chosen = animations.FindAll(a => _curSelectPropAssetid.Exists(b => IsSame(a, b)));
        return chosen.Count > 0;
    }

    public bool GetIsLoading(List<AnimIdsInfo> animations) => loading.Ids != null && animations.Exists(a => IsSame(a, loading.Ids));

    public void ScrollItemClickCallBack(Card tapped, SceneObject cell, bool isAutoSelected)
    {
        if (tapped is not ShowOffPropItemInfo card)
            return;
        if (!card.GetIsSupport(UIType.ShowOffMainPanel))
        {
            UIManager.Instance.ShowMessageWithKey("mine_ootd_cloth_toast_update");
            return;
        }
        var animations = card.GetTotalAnimIds();
        if (animations.Count == 0)
            YLog.Error("ShowOff | ShowOffPropPanel ScrollItemClickCallBack animCount is 0");
        else
        {
            bool isNew = false;
            // A card being fetched is cancelled and a chosen one is taken off; only an untouched
            // one counts as new.
            if (GetIsLoading(animations))
                CancelLoading();
            else if (GetIsSelected(animations, out var chosen))
                chosen.ForEach(_setRemoveTheContentItem);
            else
                isNew = true;
            // The choice opens even after a removal, so that another movement of the card can be
            // taken at once. Emotions skip it and use their first animation.
            if (animations.Count > 1 && card.menuType != ShowOffMenuType.Emotion)
                Offer(card, cell);
            else if (isNew)
                ItemClickCallBack(card, 0);
        }
    }

    /// <summary>A card with several movements lets one choose among them.</summary>
    void Offer(ShowOffPropItemInfo card, SceneObject cell)
    {
        actions.SceneObject.SetActive(true);
        actions.SetData(card, ItemClickCallBack, _basePanel.uiType, cell, ShowOffNet.ImageDomain);
    }

    public void ItemClickCallBack(Card tapped, int index)
    {
        if (tapped is not ShowOffPropItemInfo card || card.GetAnimIdInfo(index) is not { } ids)
            return;
        // Once tapped, a proposed movement counts as chosen, so it leaves the list of those held
        // back.
        if (_curBanSelectPropAssetid.FindIndex(banned => IsSame(banned, ids)) is var known and >= 0)
            _curBanSelectPropAssetid.RemoveAt(known);
        // Done before loading, so the card is remembered even if the fetch fails or is cancelled.
        AddToRecentlyUsed(card);
        // A photo prop needs its picture first. It is loaded later, through
        // ShowOffPhotoUpLoadCallBack.
        if (ShowOffAnimHelper.IsPhotoProp(ids.AssetId))
        {
            ContainerMod.EnterEdit(new ShowOffEditStrategy().BuilderPhotoStrategy(ids, card.cardId));
            return;
        }
        Load(ids, () =>
        {
            _basePanel.SetAddTheContentItem(ids, null);
            var show = Game.ShowOffWorld.curShowData;
            (show.props_id, show.assest_id, show.props_data, show.props_type) = (null, ids.AssetId, null, 2);
        });
    }

    public void ShowOffPhotoUpLoadCallBack(AnimIdsInfo ids, string picture) => Load(ids, () => _basePanel.SetAddTheContentItem(ids, picture));

    /// <summary>
    /// Ends any earlier fetch, then runs ready at once for a cached asset or after a successful
    /// download. Without a cache or a downloader ready never runs.
    /// </summary>
    void Load(AnimIdsInfo ids, Action ready)
    {
        CancelLoading();
        if (Game.ShowOffWorld.HasLocalCache(ids.AssetId, out var download))
        {
            ready();
            return;
        }
        if (download == null)
            return;
        loading = (ids, download);
        _isRefreshMenu = true;
        download.Finished = success =>
        {
            // A download that was cancelled or replaced may still report; it must not clear or
            // complete the newer one.
            if (loading.Operation != download)
                return;
            loading = default;
            _isRefreshMenu = true;
            if (success)
                ready();
        };
        // Started last, so that a download finishing at once already finds its handler and its
        // entry in loading.
        download.Begin();
    }

    void CancelLoading()
    {
        if (loading.Operation is not { } running)
            return;
        // Cleared before Cancel, so that if cancelling calls Finished, the check in Load ignores
        // it.
        loading = default;
        _isRefreshMenu = true;
        running.Cancel();
    }

    /// <summary>Movements only: emotions are few.</summary>
    public static void AddToRecentlyUsed(ShowOffPropItemInfo card)
    {
        if (card.menuType is ShowOffMenuType.Emotion or ShowOffMenuType.None || string.IsNullOrEmpty(card.cardId))
            return;
        Menus.CacheUsedItem(card);
        var used = CacheUtility.LoadListFromPlayerPrefs(ShowOffConst.recentlyUsedKey);
        // Removing the id first moves a repeated card to the front instead of listing it twice:
        // with a, b, c stored, using c gives c, a, b. Take then drops the oldest beyond the limit.
        used.Remove(card.cardId);
        CacheUtility.SaveListToPlayerPrefs(ShowOffConst.recentlyUsedKey, used.Prepend(card.cardId).Take(ShowOffConst.MaxRecentlyCacheCount));
    }

    /// <summary>What the avatar plays now.</summary>
    public void OnPropSelectedItemIdsChanged(List<ShowOffSkillData> playing)
    {
        // Rebuilt whole each time, so what has stopped playing is no longer marked. Only preceding
        // and resident skills count.
        _curSelectPropAssetid.Clear();
        _curSelectPropAssetid.AddRange(playing.Where(skill => skill.type is SequenceSkillType.Preceding or SequenceSkillType.Resident)
            .Select(skill => new AnimIdsInfo(skill.assetId, skill.nodeId, skill.type, skill.data))
            .Where(ids => !_curBanSelectPropAssetid.Exists(banned => IsSame(banned, ids))));
        _isRefreshMenu = true;
    }

    /// <summary>A new proposal, or back to it.</summary>
    public void ResetBanSelectPropAssetid(ShowOffInfos info)
    {
        // A fetch begun for the former state would otherwise still add its movement to the new
        // one.
        CancelLoading();
        _curBanSelectPropAssetid.Clear();
        if (info?.preceding_action is { } before)
            _curBanSelectPropAssetid.Add(new(before.AssetId, before.NodeId, SequenceSkillType.Preceding));
        // The proposal gets the same skill types that playing skills carry, because IsSame
        // compares them too. Null info leaves the list empty.
        _curBanSelectPropAssetid.AddRange((info?.action_list ?? []).Select(ids => new AnimIdsInfo(ids.AssetId, ids.NodeId, SequenceSkillType.Resident)));
    }
}

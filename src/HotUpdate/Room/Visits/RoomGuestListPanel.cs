/*
 * Lists the visits page by page and fills a row for each from _dataSource. OnAwake prepares the
 * scroll view and its row template before asking for the first page; later pages are asked for
 * when a drag ends at the list's end. _lastId carries the position from one answer to the next
 * request. The gallery shares the static CdnDomain, and its refresh message makes this panel drop
 * a visit left without photos.
 */
using System.Collections.Generic;
using System.Linq;
using static UnityRedBadgeManager;

namespace KivoroFramework;

/// <summary>Photos that guests took in one's room, by visit.</summary>
public class RoomGuestListPanel : UIPanelViewRef<APP.PersonalRoomGuestPanelRef>, MultiTypeScrollPrefabTypeSource
{
    const string GetGuestList = "api/proxy/userspace/moment/list", Page = "PageGuestMoments", Cells = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/commonItem/";
    const int _pageCount = 10, End = -1;

    /// <summary>Before the paths of the photos.</summary>
    public static string CdnDomain { get; private set; }

    [Runtime] readonly List<GuestScrollItem> _dataSource = [];
    [Runtime] SceneObject _guestScrollCell;
    Sprite _defaultPortrait;
    bool _isLoading;
    /// <summary>
    /// Starts at 0, which marks the first page, then holds the last_id of the latest good answer;
    /// End stops the paging.
    /// </summary>
    int _lastId;
    long _stayTimeMs;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    bool HasMore => _lastId != End;

    public override void OnAwake()
    {
        base.OnAwake();
        _stayTimeMs = TimeUtility.GetTimeStamp();
        var list = viewRef.ScrollRect;
        list.PrefabTypeSource = this;
        list.provideData = ProvideData;
        list.onEndDragDelegate = OnEndDrag;
        viewRef.EmptyView.SetActive(false);
        viewRef.ImageBackBtn.Get<Button>().OnClick.Add(() => Close());
        _guestScrollCell = ResourcesMgr.InstantiateSync(Cells + "GuestScrollCell.prefab");
        _guestScrollCell.Transform.SetParent(Transform, keepWorld: false);
        // A hidden template, registered under its own name, which GetPrefabName must return for
        // the rows.
        _guestScrollCell.SetActive(false);
        list.RegisterPrefab(_guestScrollCell, _guestScrollCell.Name);
        LoadFirstPageFromServer();
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(Page));
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear(MsgType.RoomGuestListPanelRefresh, RefreshScrollView);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // RoomVisitorListPanel reads this same badge for its "New" mark.
        UnityRedBadgeManager.Instance.ConsumeRedBadge(RedBadgeType.Visitor, 0);
    }

    void LoadFirstPageFromServer() => LoadPage();
    void LoadMore() => LoadPage();

    void LoadPage()
    {
        _isLoading = true;
        // Kept from before the request, since _lastId has already moved on when CdnDomain is set.
        bool isFirst = _lastId == 0;
        Life.Fetch<GuestListMsg>(GetGuestList, new { space_id = Room.SpaceId, last_id = _lastId, num = _pageCount }, answer =>
        {
            // An unknown outcome still counts as loading, so no drag starts another request
            // meanwhile.
            _isLoading = answer.IsUnknown;
            if (!answer.IsGood)
            {
                viewRef.EmptyView.Tell(false, answer.IsUnknown && _dataSource.Count == 0);
                // Only a definite failure of the first page shows a message. A failed later page
                // leaves _lastId alone, so the next drag asks for the same page.
                if (isFirst && !answer.IsUnknown && answer.Error.tips is { Length: > 0 } tips)
                    UIManager.Instance.ShowMessage(tips);
                return;
            }
            var page = answer.Value;
            _lastId = page.last_id;
            if (isFirst)
                CdnDomain = page.cdn_domain;
            _dataSource.AddRange(page.list?.Where(visit => visit != null) ?? []);
            viewRef.ScrollRect.EnsureSize(_dataSource.Count, true);
            viewRef.EmptyView.Tell(_dataSource.Count == 0);
        });
    }

    void OnEndDrag(PointerEvent e)
    {
        // Without the loading check two drags could send the same last_id and append one page
        // twice.
        if (!_isLoading && HasMore && viewRef.ScrollRect.NormalizedPosition.Y >= 1)
            LoadMore();
    }

    public string GetPrefabName(int index) =>
        index < _dataSource.Count ? _guestScrollCell.Name : throw new System.ArgumentOutOfRangeException(nameof(index), "list index is invalid.");

    void ProvideData(Transform row, int index) => row.Get<GuestScrollCell>().SetData(_dataSource[index], _defaultPortrait);

    /// <summary>Photos have been seen, or deleted: a visit without any goes.</summary>
    void RefreshScrollView()
    {
        // No empty visit gives -1, and the list is then only redrawn.
        int emptied = _dataSource.FindLastIndex(visit => visit.Photos.Count == 0);
        if (emptied >= 0)
            _dataSource.RemoveAt(emptied);
        viewRef.ScrollRect.EnsureSize(_dataSource.Count, true);
        viewRef.EmptyView.SetActive(_dataSource.Count == 0);
    }

    public override void OnClose()
    {
        BusinessTrackHelper.PageTime(new BusinessTrackHelper.Builder().SetPage(Page).SetDurationTime(TimeUtility.GetTimeStamp() - _stayTimeMs));
        base.OnClose();
    }
}

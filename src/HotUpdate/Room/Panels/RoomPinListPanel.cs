/*
 * Shows the pinned rooms page by page. SetData asks for the first page, and scrolling to the end
 * asks for the next one from the last id received. Answers go through Take, which updates the
 * paging state before it appends the new entries.
 */
using System.Numerics;

namespace KivoroFramework;

/// <summary>Rooms that the user keeps at hand.</summary>
public class RoomPinListPanel : UIPanelViewRef<APP.RoomPinListPanelRef>
{
    const long NoMore = -1;
    const float AtEnd = 0.01f;

    RoomData.RoomPinListInfo _pinListInfo;
    long _lastId;
    /// <summary>
    /// Both gate RequestPinListData, as scrolling can call it many times near the end.
    /// </summary>
    bool _isLoading, _hasMore = true;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ImgEmpty.SetActive(false);
        viewRef.BtnClose.OnClick.Add(() => Close());
        viewRef.ScrollRect.OnValueChanged.Add(OnScrollValueChanged);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        RequestPinListData();
    }

    void RequestPinListData()
    {
        if (_isLoading || !_hasMore)
            return;
        _isLoading = true;
        NetManager.Instance.RoomNet.GetRequestRoomPinList(Life, _lastId, answer =>
        {
            // An unknown answer leaves the request counted as running, so scrolling asks nothing
            // more meanwhile. A known failure clears both flags, which ends the paging.
            _isLoading = answer.IsUnknown;
            if (answer.IsGood)
                Take(answer.Value);
            else
            {
                _hasMore = _isLoading;
                viewRef.ImgEmpty.Tell(false, _isLoading && _pinListInfo == null);
            }
        });
    }

    void Take(RoomData.RoomPinListInfo page)
    {
        _hasMore = page.LastId != NoMore;
        // _pinListInfo is still null while the first page is judged, so it has to be stored after
        // the empty notice is set.
        bool isEmpty = page.PinRoomInfos is not { Count: > 0 };
        // A last page may be empty, too.
        viewRef.ImgEmpty.Tell(isEmpty && _pinListInfo == null);
        (_pinListInfo, _lastId) = (page, page.LastId);
        if (!isEmpty)
            CreateItems();
    }

    void CreateItems()
    {
        // Holds the newest page alone; entries of earlier pages stay in Content.
        foreach (var room in _pinListInfo.PinRoomInfos)
        {
            var item = EngineObject.Instantiate(viewRef.RoomPinListItem, viewRef.Content);
            item.SceneObject.SetActive(true);
            item.Transform.LocalScale = new(1);
            item.SetData(room);
        }
    }

    void OnScrollValueChanged(Vector2 position)
    {
        if (position.Y <= AtEnd)
            RequestPinListData();
    }
}

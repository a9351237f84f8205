/*
 * Lists the requests to move into the room and sends the owner's answers. Pages are fetched one by
 * one and merged into _roommateRequestResultData; a RequestRoommateListDone broadcast then sizes
 * the list, and IVisitProvideData fills its rows and asks for the next page at the last one. A
 * click on a row goes through Answer, which stores the result in the request before the row is
 * updated. An agreed request is also broadcast, so that the avatar can enter the room.
 */
using App.Common.Localization;
using static BusinessTrackHelper;

namespace KivoroFramework;

/// <summary>Who wants to move in, and the owner's answers.</summary>
public class RoommateRequestListPanel : UIPanelViewRef<APP.RoommateRequestListPanelRef>
{
    const int Agree = 1, Refuse = 0, Online = 1, Yes = 1;

    [Runtime] string previousPage = "";
    /// <summary>
    /// The last_id of the latest page, sent to get the next one. 0 asks for the first page, and a
    /// negative value means there are no more.
    /// </summary>
    [Runtime] long _pageIndex;
    [Runtime] RoommateRequestResultData _roommateRequestResultData;
    [Runtime] Lifetime asking;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static RoomNet Net => NetManager.Instance.RoomNet;
    static UIManager Panels => UIManager.Instance;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BackBtn.OnClick.Add(() => Close());
        viewRef.VisitMeScrollView.provideData = IVisitProvideData;
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        previousPage = args is [string page, ..] ? page : null;
        _pageIndex = 0;
        viewRef.EmptyFlagImage.SetActive(false);
        RequestRoommateRequestList(true, false);
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear<string, bool>(MsgType.RequestRoommateListDone, RequestRoommateListDone);
        Life.Hear<string, string>(MsgType.RoommateApplyHandleDone, OnRoommateApplyHandleDone);
    }

    void RequestRoommateRequestList(bool isShowWaiting, bool isRefresh)
    {
        var wish = Life.Instead(ref asking);
        var sign = wish.Part();
        if (isShowWaiting)
            sign.Pair(static () => Panels.showWaiting(), static () => Panels.hideWaiting());
        Net.PostRequestRoommateList(wish, _pageIndex, answer =>
        {
            // Comes before the check, so the waiting sign goes away after a failure too.
            sign.End();
            if (!answer.IsGood)
            {
                // A failure is reported only when no page has ever arrived; otherwise the rows
                // already there stay.
                viewRef.EmptyFlagImage.Tell(false, answer.IsUnknown && _roommateRequestResultData == null);
                return;
            }
            var page = answer.Value;
            var all = _roommateRequestResultData ??= new();
            all.last_id = _pageIndex = page.last_id;
            foreach (var request in page.user_list ?? [])
            {
                // The newer request of a user replaces the older and moves to the end: A, B
                // followed by a page with A, C gives B, A, C. This also keeps the first page from
                // doubling when SetData asks for it again.
                all.user_list.RemoveAll(r => r.user_info?.userid == request.user_info?.userid);
                all.user_list.Add(request);
            }
            Messenger.Broadcast(MsgType.RequestRoommateListDone, Room.SpaceId, isRefresh);
        });
    }

    void RequestRoommateListDone(string spaceId, bool isRefresh)
    {
        var all = _roommateRequestResultData;
        // True as well when there is no data at all.
        bool isEmpty = all is not { user_list.Count: > 0 };
        viewRef.EmptyFlagImage.Tell(isEmpty);
        // The last page adds one row that marks the end: 12 requests with last_id -1 make 13 rows,
        // and index 12 has no request behind it.
        if (!isEmpty)
            viewRef.VisitMeScrollView.EnsureSize<RoomMateRequestItem>(all.user_list.Count + (all.last_id < 0 ? 1 : 0), isRefresh);
    }

    void IVisitProvideData(Transform cell, int index)
    {
        var row = cell.SceneObject.GetOrAdd<RoomMateRequestItem>();
        var all = _roommateRequestResultData;
        if (index >= all.user_list.Count)
        {
            row.SetData("", "", "", "", false, false, false, 0, true, null, null);
            return;
        }
        var request = all.user_list[index];
        var who = request.user_info;
        row.SetData(who?.userid, who?.nickname, who?.notename, who?.profile, who?.online_status?.status == Online, who?.vip_type == Yes, who?.is_bff == Yes,
            request.apply_result, false, OnClickRefuse, OnClickAgree);
        // Filling the last request's row fetches the next page, without a waiting sign.
        if (index == all.user_list.Count - 1 && all.last_id >= 0)
            RequestRoommateRequestList(false, true);
    }

    void OnClickRefuse(string userId, RoomMateRequestItem row) => Answer(userId, Refuse, reply =>
    {
        if (Json.Read<RoommateApllyHndleMsgData>(reply) is { } answered)
            RoomUtil.UpdateInteractionFlowerInfo(answered.space_opt_res, true);
        // The row may have scrolled on to another user before the reply came.
        if (row != null && row.IsOf(userId))
            row.ClickRefuseDone();
    });

    void OnClickAgree(string userId, RoomMateRequestItem row)
    {
        // Taken before the request, as the user may be in another room when the reply comes.
        string spaceId = Room.SpaceId;
        Answer(userId, Agree, reply =>
        {
            Messenger.Broadcast(MsgType.RoommateApplyHandleDone, reply, spaceId);
            if (Json.Read<RoommateApllyHndleMsgData>(reply) is { } answered)
            {
                RoomUtil.UpdateInteractionFlowerInfo(answered.space_opt_res, true);
                // Marks the new roommate in the room's data too, if their avatar is found there.
                if (answered.user_avatar_info is { } avatar && Room.RoomInfo?.FindUserAvatarInfo(avatar.userid) is { } here)
                    here.IsRoommate = Yes;
            }
            if (row != null && row.IsOf(userId))
                row.ClickAgreeDone();
        });
    }

    /// <summary>The row remembers it, also when it scrolls out and comes back.</summary>
    void Answer(string userId, int operation, System.Action<string> done)
    {
        ClickWidget(new Builder().SetPage("PageSpaceApplyChum").SetPreviousPage(previousPage).SetActionID(operation == Agree ? "agree" : "refuse").SetFriendId(userId));
        Panels.showWaiting();
        Net.PostRoomOwnerApplyHandleRoomate(userId, operation, Room.SpaceId, (success, reply) =>
        {
            Panels.hideWaiting();
            if (!success)
                return;
            // Looked up by user and not by index, since pages that arrive in between can reorder
            // the list.
            if (_roommateRequestResultData?.user_list.Find(r => r.user_info?.userid == userId) is { } request)
                request.apply_result = operation == Agree ? RoomMateRequestItem.Agreed : RoomMateRequestItem.Refused;
            done(reply);
        });
    }

    static void OnRoommateApplyHandleDone(string reply, string spaceId)
    {
        // The avatar enters only if that room exists in the world at this moment.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoom(spaceId) != null)
            RoomUtil.AvatarEnterRoomMsgDataResponse(reply, spaceId);
    }
}

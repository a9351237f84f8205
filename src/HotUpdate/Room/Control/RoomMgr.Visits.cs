/*
 * Reports how long a guest stayed in someone else's room, and picks the reaction to an account's
 * state. GuestStateTrackFun takes the two start times from the room's data module, reports the
 * time since each, and sets them to 0 so that a second call doesn't report them again.
 */
using System;
using System.Linq;

// Visits, as the statistics want them, and what an account may do.
public partial class RoomMgr
{
    /// <summary>
    /// Cuts off the last three digits but keeps the unit: 1234567 becomes 1234000.
    /// </summary>
    static long NowInSeconds => TimeUtils.GetUtcTimeStamp() / 1000 * 1000;

    /// <summary>A visit, or the time on the page, ends.</summary>
    public void GuestStateTrackFun()
    {
        var store = Store;
        // In one's own room nothing is reported, and the start times stay as they are.
        if (store.IsMeRoom)
            return;
        if (store.VisitRoomTime > 0)
        {
            if (store.GetGuestInfoByUid(DataManager.GetMyUid()) is { } guest)
                OnLineVisit(NowInSeconds - store.VisitRoomTime, guest.userid);
            // Cleared even if the user isn't among the guests and nothing was reported.
            store.VisitRoomTime = 0;
        }
        if (store.EnterRoomTime < 1)
            return;
        OnpageTime(NowInSeconds - store.EnterRoomTime);
        store.EnterRoomTime = 0;
    }

    public void OnLineVisit(long online_visit_time, string visit_id) => BusinessTrackHelper.OnlineVisit(new BusinessTrackHelper.Builder()
        .SetPage("PageFriendSpace").SetParam("online_visit_time", online_visit_time).SetParam("visit_id", visit_id));

    public void OnpageTime(long duration_time) => BusinessTrackHelper.PageTime(new BusinessTrackHelper.Builder()
        .SetPage("PageFriendSpace").SetDurationTime(duration_time).SetFriendId(Store.Uid));

    /// <summary>Says why a closed or frozen account may not act.</summary>
    public void OnAccountStateTipsAction(
        string uid, Action normal, Action muzzled = null, Action suspended = null, Action suspendedPermanently = null, Action cancelled = null)
    {
        // The first two refusals show their message even without a callback; the last two are
        // handed on as they came, null included.
        AccountStateMgr.Instance.OnAccountStateAction(uid, normal, Say("global_toast_account_banned", muzzled),
            Say("mine_ootd_profile_toast_frozen", suspended), suspendedPermanently, cancelled);

        static Action Say(string key, Action then) => () =>
        {
            UIManager.Instance.ShowMessageWithKey(key);
            then?.Invoke();
        };
    }
}

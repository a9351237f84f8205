/*
 * Keeps the present meeting and the meetings left per route in the shared Model, and fetches lists
 * that go with a meeting. Init hooks it to membership changes and to two signals of
 * FloatingMessageCtrl, whose notices arrive as raw JSON. Counts from notices and from the server
 * both go through UpdateRouteCount, so the route list and the present meeting stay in step. Once a
 * count notice has come, the membership path no longer writes counts.
 */
using System;
using System.Collections.Generic;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>How many meetings are left, and the present one.</summary>
public class FloatingDataCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    /// <summary>A member's count that membership didn't raise.</summary>
    const int NoMore = -1;

    /// <summary>
    /// Set by a count notice, whoever it is about, and not reset in this class.
    /// </summary>
    bool _isOnFloatingChangesNumberRoute;
    /// <summary>
    /// Null means not fetched yet; an empty list counts as known and isn't asked for again.
    /// </summary>
    List<RoleInfo> _roleInfos;
    List<VoiceCategory> _voiceCategories;

    public override void Init()
    {
        Life.Hear(MsgType.OnMembershipSubscribeChange, OnMembershipSubscribeSuccess);
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingChangesNumberRoute, OnFloatingChangesNumberRoute);
        Life.Hear(Ctrls.FloatingMessageCtrl.FloatingUpdateMatchReasonAndTag, UpdateMatchReasonAndTag);
    }

    RouteInfo Route(int routeType) => Model.FloatingEnvironmentInfo?.RouteList?.Find(r => r.RouteType == routeType);

    public bool CheckIfUserCanJoinOtherRoutes(int routeType) => Route(routeType)?.CanJoinOther == 1;

    public int GetRouteCount(int routeType) => Route(routeType)?.RouteCount ?? 0;

    /// <summary>
    /// Without a meeting this looks up route type 0, which gives 0 unless such a route is listed.
    /// </summary>
    public int GetCurrentRouteCount() => GetRouteCount(Model.CurrentFloatingStateInfo?.RouteType ?? 0);

    public void UpdateRouteCount(int routeType, int count)
    {
        // An unlisted route ends here, so the meeting's RouteLeftNum isn't touched either.
        if (Route(routeType) is not { } route)
            return;
        route.RouteCount = count;
        if (Model.CurrentFloatingStateInfo is { } meeting && meeting.RouteType == routeType)
            meeting.RouteLeftNum = count;
    }

    public void UpdateDataWhenMatchSuccess(FloatingStateInfo state)
    {
        if (state == null)
            return;
        state.WeatherInfo = Model.FloatingEnvironmentInfo?.WeatherInfo;
        // The same id means newer news of the same meeting, so the former one is handed over to be
        // kept from. This must come before the assignment below, which drops it.
        if (Model.CurrentFloatingStateInfo is { } former && former.FloatingId == state.FloatingId)
            state.KeepWhatIsKnown(former);
        Model.CurrentFloatingStateInfo = state;
    }

    public void UpdateDataWhenQuit() => Model.CurrentFloatingStateInfo = null;

    void OnFloatingChangesNumberRoute(JObject notice)
    {
        if ((string)notice["uid"] == DataManager.GetMyUid())
            foreach (var route in notice["routeInfo"] as JArray ?? [])
                UpdateRouteCount((int)route["routeType"], (int)route["routeCount"]);
        _isOnFloatingChangesNumberRoute = true;
    }

    void OnMembershipSubscribeSuccess()
    {
        if (_isOnFloatingChangesNumberRoute || !DataManager.GetMyModel().GetUserIsVip(out _))
            return;
        FloatingMdu.FloatingNet.GetFloatingEnvironmentInfo(Life, answer =>
        {
            // The server may have told the counts meanwhile.
            if (!answer.IsGood || _isOnFloatingChangesNumberRoute)
                return;
            // Compares the stored count with the server's before overwriting it: stored 3 and told
            // 10 gives 10, stored 3 and told 3 gives -1.
            foreach (var route in answer.Value.RouteList ?? [])
                UpdateRouteCount(route.RouteType, GetRouteCount(route.RouteType) < route.RouteCount ? route.RouteCount : NoMore);
        });
    }

    /// <summary>Of the present meeting; nothing is told when there are none.</summary>
    public void GetFloatingQuestions(Lifetime life, Action<List<FloatingQuestionModel>> then)
    {
        // Needs a present meeting. The local keeps it, so a late answer is stamped with the
        // meeting that was asked about, even if Model has moved on.
        var meeting = Model.CurrentFloatingStateInfo;
        FloatingMdu.FloatingNet.GetFloatingQuestion(life, meeting.FloatingId, answer =>
        {
            FloatingNet.ShowWhy(answer);
            if (!answer.IsGood)
                return;
            foreach (var question in answer.Value)
                (question.FloatingId, question.User1, question.User2) = (meeting.FloatingId, meeting.User1, meeting.User2);
            then(answer.Value);
        });
    }

    /// <summary>All parts that there are; asked for once.</summary>
    public void GetFloatingRoleInfo(Lifetime life, Action<List<RoleInfo>> then) => Once(_roleInfos, then, told => FloatingMdu.FloatingNet.GetFloatingRoleInfo(life, told), known => _roleInfos = known);

    public void GetFloatingVoiceCategory(Lifetime life, Action<List<VoiceCategory>> then) =>
        Once(_voiceCategories, then, told => FloatingMdu.FloatingNet.GetFloatingVoiceCategory(life, told), known => _voiceCategories = known);

    /// <summary>
    /// Hands out the kept list at once, or asks and keeps a good answer. After a failure nothing is
    /// kept and then isn't called, so the next call asks again. Callers share one list, so a change
    /// by one is seen by the others.
    /// </summary>
    static void Once<T>(List<T> known, Action<List<T>> then, Action<Action<Answer<List<T>>>> ask, Action<List<T>> keep)
    {
        if (known != null)
        {
            then(known);
            return;
        }
        ask(answer =>
        {
            FloatingNet.ShowWhy(answer);
            if (!answer.IsGood)
                return;
            keep(answer.Value);
            then(answer.Value);
        });
    }

    void UpdateMatchReasonAndTag(JObject notice)
    {
        if (Model.CurrentFloatingStateInfo is not { } meeting || (string)notice["uid"] != DataManager.GetMyUid())
            return;
        if (notice["matchReasons"] is JArray reasons)
            meeting.MySelfInfo.DefaultMatchReasons = [.. reasons.Values<string>()];
        // An empty matchReasons clears the reasons, while an empty displayTags leaves the tags and
        // the flag as they were.
        if (notice["displayTags"] is JArray { Count: > 0 } tags)
        {
            meeting.OtherInfo.Tags = [.. tags.Values<string>()];
            Model.IsMatchingReason = true;
        }
    }
}

using Newtonsoft.Json.Linq;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>How many meetings are left, and the present one.</summary>
public class FloatingDataCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    /// <summary>A member's count that membership didn't raise.</summary>
    const int NoMore = -1;

    bool _isOnFloatingChangesNumberRoute;

    public override void Init()
    {
        Life.Hear(MsgType.OnMembershipSubscribeChange, OnMembershipSubscribeSuccess);
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingChangesNumberRoute, OnFloatingChangesNumberRoute);
        Life.Hear(Ctrls.FloatingMessageCtrl.FloatingUpdateMatchReasonAndTag, UpdateMatchReasonAndTag);
    }

    RouteInfo Route(int routeType) => Model.FloatingEnvironmentInfo?.RouteList?.Find(r => r.RouteType == routeType);

    public bool CheckIfUserCanJoinOtherRoutes(int routeType) => Route(routeType)?.CanJoinOther == 1;

    public int GetRouteCount(int routeType) => Route(routeType)?.RouteCount ?? 0;

    public int GetCurrentRouteCount() => GetRouteCount(Model.CurrentFloatingStateInfo?.RouteType ?? 0);

    public void UpdateRouteCount(int routeType, int count)
    {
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
        // Of a meeting that goes on the server doesn't say how often one may still invite.
        if (Model.CurrentFloatingStateInfo is { } former && former.FloatingId == state.FloatingId)
            state.InviteDiscloseResponse = former.InviteDiscloseResponse;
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
            foreach (var route in answer.Value.RouteList ?? [])
                UpdateRouteCount(route.RouteType, GetRouteCount(route.RouteType) < route.RouteCount ? route.RouteCount : NoMore);
        });
    }

    void UpdateMatchReasonAndTag(JObject notice)
    {
        if (Model.CurrentFloatingStateInfo is not { } meeting || (string)notice["uid"] != DataManager.GetMyUid())
            return;
        if (notice["matchReasons"] is JArray reasons)
            meeting.MySelfInfo.DefaultMatchReasons = [.. reasons.Values<string>()];
        if (notice["displayTags"] is JArray { Count: > 0 } tags)
        {
            meeting.OtherInfo.Tags = [.. tags.Values<string>()];
            Model.IsMatchingReason = true;
        }
    }
}

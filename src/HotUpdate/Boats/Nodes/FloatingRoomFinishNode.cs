/*
 * Sees the other boat off and then decides where to go. To packs the wish to search on and its
 * route into the intent, OnCreate reads them and starts the departure, and the finish message
 * brings _ToNextNode. That searches again only if the user still wants to, has tries left on the
 * route and a valid account; otherwise the start page opens. Quit can withdraw the wish until
 * then.
 */
using Boot.Module.Floating.MVC.Model;

/// <summary>The other boat leaves; then one searches on, or is back at the start.</summary>
public class FloatingRoomFinishNode : FloatingBaseBusinessNode
{
    const string ContinueMatching = "continueMatching", ContinueRouteType = "continueRouteType";

    bool _continueMatchingFlag;
    int _continueRouteType;

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.RoomFinishNode;

    public static BusinessNodeIntent To(bool continueMatching, int routeType) => new() { [ContinueMatching] = continueMatching, [ContinueRouteType] = routeType };

    public override void OnCreate()
    {
        base.OnCreate();
        _continueMatchingFlag = GetIntent()?.GetExtraWithDefault(ContinueMatching, false) ?? false;
        _continueRouteType = GetIntent()?.GetExtraWithDefault(ContinueRouteType, 0) ?? 0;
        Life.Hear(MsgType.FloatingMeetingDismissAnimFinish, _ToNextNode);
        // The listener is already in place when the dismissal starts. In Single no departure is
        // started that could report back, so _ToNextNode is called a frame later instead.
        if (Boats.State is FloatingBoatMgr.MeetingState.Join or FloatingBoatMgr.MeetingState.Together)
            Boats.DismissOtherPlayer();
        else if (Boats.State == FloatingBoatMgr.MeetingState.Single)
            Life.AfterFrames(1, _ToNextNode);
    }

    public override void OnResume()
    {
        base.OnResume();
        ShowBindUI(UIType.FloatingRoomFinishPanel);
    }

    /// <summary>Back to the start as soon as the other one has gone.</summary>
    public void Quit() => _continueMatchingFlag = false;

    void _ToNextNode()
    {
        Ctrls.FloatingDataCtrl.UpdateDataWhenQuit();
        // Searching on with a count of 0 shows the toast and drops the wish, so the next test
        // leads home.
        if (_continueMatchingFlag && Ctrls.FloatingDataCtrl.GetRouteCount(_continueRouteType) < 1)
        {
            UIManager.Instance.ShowMessageWithKey("world_floating_homepage_frequency_toast_none");
            _continueMatchingFlag = false;
        }
        if (!AccountPermissionHelper.Instance.IsValid(true) || !_continueMatchingFlag)
        {
            Go(FloatingBusinessNodeType.HomeNode);
            return;
        }
        if (Campaign == FloatingActivityType.Voice)
            Ctrls.FloatingNpcCtrl.FollowRoute(_continueRouteType);
        FloatingBusinessTrackHelper.GetFloatingSession(true, static _ => { });
        Go(FloatingBusinessNodeType.MatchingNode, FloatingBaseMatchingNode.On(_continueRouteType));
    }
}

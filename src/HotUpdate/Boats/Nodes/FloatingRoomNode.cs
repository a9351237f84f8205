using System.Collections.Generic;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>A meeting, from the other boat's coming to the farewell.</summary>
public class FloatingRoomNode : FloatingBaseBusinessNode
{
    /// <summary>How all stands, after the program was away.</summary>
    public readonly Signal OnRefreshFloatingState = new();

    /// <summary>What is said while the boats still draw together.</summary>
    public List<FloatingChatModel> Early { get; } = [];

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.RoomNode;

    public override void OnResume()
    {
        base.OnResume();
        // Who reports or blocks somebody has nothing more to say to them.
        Front.HearHost("ReportNotification", body => EndIf((bool?)body?["status"] == true));
        Front.HearHost("blockStatusDidChangeNotification", body => EndIf((bool?)body?["block_status"] == true));
        SubBusinessNodeManager = new FloatingRoomBusinessNodeManager(FloatingMdu, this);
        SubBusinessNodeManager.Start();
    }

    void EndIf(bool isSo)
    {
        if (isSo && Model.CurrentFloatingStateInfo is { } meeting)
            Net.InterruptFloating(Life, meeting.FloatingId);
    }

    public override void OnPause()
    {
        base.OnPause();
        SubBusinessNodeManager.Clear();
    }

    public override void Update() => SubBusinessNodeManager.OnUpdate();

    public void RefreshFloatingState(FloatingStateInfo state)
    {
        if (!IsNodeActive())
            return;
        Ctrls.FloatingDataCtrl.UpdateDataWhenMatchSuccess(state);
        OnRefreshFloatingState.Invoke();
    }

    /// <param name="searchOn">The route on which the next one is looked for at once; 0 for none.</param>
    public void Finish(bool continueMatching, int searchOn = 0) => Go(FloatingBusinessNodeType.RoomFinishNode, FloatingRoomFinishNode.To(continueMatching, searchOn));

    public void OpenProfilePage()
    {
        var meeting = Model.CurrentFloatingStateInfo;
        if (IsNodeActive() && meeting?.OtherInfo is { IsPublic: true } other)
            NativeUtil.OpenFloatProfilePage(
                other.Uid, other.Profile, null, null, true, meeting.FloatingRoomInfo?.RoomId, meeting.FloatingRoomInfo?.GroupId, Model.GreetingKeys, "PageFloatingMatchRoom");
    }
}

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
        FloatingBusinessTrackHelper.GetFloatingSession(true, static _ => { });
        Go(FloatingBusinessNodeType.MatchingNode, FloatingMatchingNode.On(Model, _continueRouteType));
    }
}

/*
 * Searches for a partner on one route and leads to the room or back to the start. OnCreate
 * subscribes to the match messages before it sends the request; a success goes through
 * HandleMatchingSuccess, which stores the meeting and opens RoomNode, while a failure message or a
 * refused request returns to HomeNode. Meanwhile the other route or a robot can be asked for too.
 * Quitting asks the user, then the server, and leaves only if that succeeds while the search is
 * still the active node.
 */
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>The boat sails, and somebody may come.</summary>
public class FloatingMatchingNode : FloatingBaseBusinessNode
{
    const string RouteType = "routeType";

    bool isLeaving;

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.MatchingNode;

    /// <summary>What it is opened with.</summary>
    public static BusinessNodeIntent On(FloatingModel model, int routeType)
    {
        model.HomePageRouteType = routeType;
        return new() { [RouteType] = routeType };
    }

    public override void OnCreate()
    {
        base.OnCreate();
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingMatchSuccess, HandleMatchingSuccess);
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingMatchFailed, () =>
        {
            UIManager.Instance.ShowMessageWithKey("world_floating_searching_toast_retry");
            Go(FloatingBusinessNodeType.HomeNode);
        });
        // Tied to the node's end, so an open quit dialog can't outlive the search, whichever way
        // it ends.
        Life.OnEnd(() =>
        {
            UIManager.Instance.CancelAllDialog();
            UIManager.Instance.CloseUI(UIType.FloatingActivityDesDialog);
        });
        // An intent without a route searches in writing.
        Model.UserSelectedRouteType = GetIntent().GetExtraWithDefault(RouteType, FloatingConst.Text);
        Net.StartFloatingMatch(Life, Model.UserSelectedRouteType, Model.EnterFloatingParams?.EnterType, answer =>
        {
            if (!answer.IsGood)
            {
                FloatingNet.ShowWhy(answer);
                Go(FloatingBusinessNodeType.HomeNode);
                return;
            }
            Propose(answer.Value);
            Model.FloatingCampaignInfo = answer.Value?.FloatingCampaignInfo;
        });
        Boats.EnterFloatingState();
    }

    void Propose(SuggestRobotWrapper answer)
    {
        // A missing robot, or one without a name, leaves the present suggestion as it is.
        if (!string.IsNullOrEmpty(answer?.SuggestRobot?.NickName))
            Model.SuggestRobot = answer.SuggestRobot;
    }

    public override void OnResume()
    {
        base.OnResume();
        (Model.TheMatchWasSuccessful, Model.IsMatchingReason, Model.SuggestRobot) = (false, false, null);
        // Opened after the reset, so that the panel doesn't meet a success or robot from an
        // earlier search.
        ShowBindUI(UIType.FloatingMatchingPanel);
    }

    /// <summary>Whoever comes first, by voice or in writing.</summary>
    public void _StartMatchingOtherRoute(System.Action<bool> then) => Net.StartFloatingMatchOtherRoute(Life, answer =>
    {
        FloatingNet.ShowWhy(answer);
        if (answer.IsGood)
            Propose(answer.Value);
        // Called on success and failure alike, and after Propose, so the caller can already read
        // Model.SuggestRobot.
        then(answer.IsGood);
    });

    public void _StartMatchingAI() => Net.FloatingMatchingRobot(Life);

    public void HandleMatchingSuccess(FloatingStateInfo state)
    {
        // An incomplete state is only logged, and this node stays where it is.
        if (state?.User1 == null || state.User2 == null)
        {
            YLog.Error("A match without its two people");
            return;
        }
        // The room works from the meeting's data, so it has to be stored before Go.
        Ctrls.FloatingDataCtrl.UpdateDataWhenMatchSuccess(state);
        Ctrls.FloatingDataCtrl.UpdateRouteCount(state.RouteType, state.RouteLeftNum);
        Model.TheMatchWasSuccessful = true;
        Go(FloatingBusinessNodeType.RoomNode);
    }

    public void QuitMatching()
    {
        // While the server is being asked to stop, a second dialog would only repeat the request.
        if (isLeaving)
            return;
        FloatingBusinessTrackHelper.ViewDialogFloatingMatchingExitDialog();
        UIManager.Instance.CreateCommonDialog()
            .SetTitleKey("world_floating_searching_leave_title").SetContentKey("world_floating_searching_leave_content")
            .SetPositiveTextKey("world_floating_searching_leave_button_leave").SetNegativeTextKey("world_floating_searching_leave_button_wait").SetShowCancel(false)
            .SetNegativeCallBack(() => FloatingBusinessTrackHelper.ClickDialogFloatingMatchingExitDialog("cancle"))
            .SetPositiveCallBack(Life.Guard(Leave))
            .Show();
    }

    void Leave()
    {
        FloatingBusinessTrackHelper.ClickDialogFloatingMatchingExitDialog("ensure");
        isLeaving = true;
        Net.InterruptFloating(Life, "", isDone =>
        {
            isLeaving = false;
            // A refusal leaves the user in the search, and isLeaving is already down for another
            // try. If a match has opened the room meanwhile, returning here keeps
            // UpdateDataWhenQuit from touching its data.
            if (!isDone || !IsNodeActive())
                return;
            Ctrls.FloatingDataCtrl.UpdateDataWhenQuit();
            Push(FloatingBusinessNodeType.HomeNode, null);
        });
    }
}

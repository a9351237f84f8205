/*
 * Searches for somebody to talk to: a base node with the shared course of a search, and the
 * concrete node for an ordinary one. OnCreate subscribes to the match message, settles the route
 * and calls the subclass's StartMatching, whose good answer comes back through OnStarted. OnResume
 * clears the former result, opens the panel and, if there is a campaign, brings in the seagull.
 * HandleMatchingSuccess stores a match and moves on to the room, while QuitMatching and Leave stop
 * the search on the server before going home.
 */
using System;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>The boat sails, and somebody may come.</summary>
public abstract class FloatingBaseMatchingNode : FloatingBaseBusinessNode
{
    const string RouteType = "routeType";
    const float HintAfter = 3;

    /// <summary>
    /// The seagull's pending hint. ShowSeagull replaces it, and HideNpc ends it so that a seagull
    /// already sent away doesn't advertise.
    /// </summary>
    Lifetime hint;
    /// <summary>
    /// True from the confirmed wish to leave until the server has answered; QuitMatching opens no
    /// further dialog in that time.
    /// </summary>
    bool isLeaving;

    /// <summary>1 by voice, 2 in writing.</summary>
    protected int _routeType { get; private set; }

    protected abstract UIType Panel { get; }

    /// <summary>
    /// Called last in the base OnCreate, when _routeType is already set. Whatever a subclass adds
    /// after base.OnCreate() runs only once this has been called.
    /// </summary>
    protected abstract void StartMatching();

    /// <summary>Which of the two kinds of search found somebody, and which machine was offered meanwhile.</summary>
    protected abstract void Found(bool isFound);
    /// <summary>
    /// OnResume passes null to clear the former offer, so an implementation has to accept it.
    /// </summary>
    protected abstract void Suggest(SuggestRobot robot);

    /// <summary>What it is opened with.</summary>
    public static BusinessNodeIntent On(int routeType) => new() { [RouteType] = routeType };

    public override void OnCreate()
    {
        base.OnCreate();
        // Subscribed before StartMatching, so that a quick match isn't missed.
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingMatchSuccess, state =>
        {
            FloatingProcessLogHelper.MatchingSucess(state);
            HandleMatchingSuccess(state);
        });
        Life.OnEnd(UIManager.Instance.CancelAllDialog);
        // An intent without a route means writing. The choice is also kept in the model, because
        // the talk later reads it to count what is left and to search again.
        Model.UserSelectedRouteType = _routeType = GetIntent().GetExtraWithDefault(RouteType, FloatingConst.Text);
        Boats.EnterFloatingState();
        StartMatching();
    }

    /// <summary>The search is on: somebody may keep company meanwhile, and something may be played later.</summary>
    protected void OnStarted(SuggestRobotWrapper answer)
    {
        SuggestNamed(answer);
        if (answer?.FloatingCampaignInfo is { } campaign)
            Model.FloatingCampaignInfo = campaign;
        else
            HideNpc();
    }

    void SuggestNamed(SuggestRobotWrapper answer)
    {
        // An offer without a nickname is passed over, and the one shown before stays.
        if (!string.IsNullOrEmpty(answer?.SuggestRobot?.NickName))
            Suggest(answer.SuggestRobot);
    }

    public override void OnResume()
    {
        base.OnResume();
        // Cleared before the panel opens, so that it doesn't start with the last result or offer.
        Found(false);
        Suggest(null);
        Model.IsMatchingReason = false;
        ShowBindUI(Panel);
        // ShowBindUI closes only the panel it opened, so this dialog needs its own closing.
        Front.OnEnd(() => UIManager.Instance.CloseUI(UIType.FloatingActivityDesDialog, immediately: true));
        if (Campaign != null)
            ShowSeagull();
    }

    void ShowSeagull()
    {
        var seagull = Ctrls.FloatingNpcCtrl;
        Front.Hear(seagull.OnClickNpc, _ =>
        {
            seagull.HideMessage();
            ShowFloatingActivityDesDialog(true);
        });
        seagull.HideMessage();
        // Whoever writes has no use for other voices.
        if (Campaign == FloatingActivityType.Voice && _routeType == FloatingConst.Text)
        {
            HideNpc();
            return;
        }
        Front.Play(async () =>
        {
            await seagull.ShowNpc();
            await seagull.PlayAnimaFlyIn(-1, float.MaxValue, false);
        });
        // Whether the hint may be displayed is checked when the delay is over, not when it is set.
        // HideNpc can call it off until then.
        Front.Instead(ref hint).After(HintAfter, () =>
        {
            if (FloatingDiskCacheHelper.CheckFloatingActivityDesDialogDisplay(Campaign))
                seagull.Advertise(
                    Campaign == FloatingActivityType.Voice ? "world_floating_searching_activity_voice_tips" : "world_floating_searching_activity_couple_tips",
                    () => ShowFloatingActivityDesDialog(true), FloatingConst.ShortBubbleDisplayTime, false);
        });
    }

    void HideNpc()
    {
        hint?.End();
        Life.Play(() => Ctrls.FloatingNpcCtrl.PlayAnimaFlyOut(FloatingConst.NpcFlySpeed));
    }

    /// <summary>Whoever comes first, by voice or in writing.</summary>
    public void _StartMatchingOtherRoute(Action<bool> then) => Net.StartFloatingMatchOtherRoute(Life, answer =>
    {
        // The offer is renewed before the caller is told, and the caller is told of failure, too.
        FloatingNet.ShowWhy(answer);
        if (answer.IsGood)
            SuggestNamed(answer.Value);
        then(answer.IsGood);
    });

    public void _StartMatchingAI() => Net.FloatingMatchingRobot(Life);

    public void HandleMatchingSuccess(FloatingStateInfo state)
    {
        // Both users are needed for a meeting. Without them the message is only logged, and the
        // search stays as it is.
        if (state?.User1 == null || state.User2 == null)
        {
            YLog.Error($"{GetType().Name} _MatchingSuccess data parse error. jToken: {(state == null ? "" : Json.Write(state))}");
            return;
        }
        // The meeting and the remaining count are stored before Go, so that the room doesn't begin
        // with old data.
        Ctrls.FloatingDataCtrl.UpdateDataWhenMatchSuccess(state);
        Ctrls.FloatingDataCtrl.UpdateRouteCount(state.RouteType, state.RouteLeftNum);
        Found(true);
        // The match may come on the other route: a search begun in writing (2) can end by voice
        // (1), and under a voice campaign the seagull then follows.
        if (Campaign == FloatingActivityType.Voice && state.RouteType != _routeType)
            Ctrls.FloatingNpcCtrl.FollowRoute(state.RouteType);
        Go(FloatingBusinessNodeType.RoomNode);
        if (state.PhotoInfo != null)
            FloatingPhotoService.Instance.HandleMessage(state.PhotoInfo);
    }

    public void QuitMatching()
    {
        if (isLeaving)
            return;
        FloatingBusinessTrackHelper.ViewDialogFloatingMatchingExitDialog();
        // The positive button is the one that leaves; the negative one only records the click, and
        // the search goes on.
        UIManager.Instance.CreateCommonDialog()
            .SetTitleKey("world_floating_searching_leave_title").SetContentKey("world_floating_searching_leave_content")
            .SetPositiveTextKey("settings_appeal_popup_cancel").SetNegativeTextKey("world_floating_searching_leave_button_wait").SetShowCancel(false)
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
            // After a failure one stays and may try again, as isLeaving is already cleared. If a
            // match has meanwhile led on to the room, the node is no longer active, and its data
            // mustn't be reset here.
            if (!isDone || !IsNodeActive())
                return;
            Ctrls.FloatingDataCtrl.UpdateDataWhenQuit();
            Push(FloatingBusinessNodeType.HomeNode, null);
        });
    }
}

/// <summary>From the start page, or from the meeting before.</summary>
public class FloatingMatchingNode : FloatingBaseMatchingNode
{
    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.MatchingNode;

    protected override UIType Panel => UIType.FloatingMatchingPanel;

    public override void OnCreate()
    {
        base.OnCreate();
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingMatchFailed, () =>
        {
            UIManager.Instance.ShowMessageWithKey("world_floating_searching_toast_retry");
            Go(FloatingBusinessNodeType.HomeNode);
        });
    }

    protected override void StartMatching() => Net.StartFloatingMatch(Life, _routeType, BaiscService.BoopLanguage, true, Model.EnterFloatingParams?.EnterType, answer =>
    {
        // A failed start never reaches OnStarted; it shows the reason and goes home.
        if (!answer.IsGood)
        {
            FloatingNet.ShowWhy(answer);
            Go(FloatingBusinessNodeType.HomeNode);
            return;
        }
        OnStarted(answer.Value);
        FloatingProcessLogHelper.StartMatching(answer.Value);
    });

    protected override void Found(bool isFound) => Model.TheMatchWasSuccessful = isFound;

    protected override void Suggest(SuggestRobot robot) => Model.SuggestRobot = robot;
}

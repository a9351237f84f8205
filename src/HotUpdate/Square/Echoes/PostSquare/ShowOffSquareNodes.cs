/*
 * Drives the square of a single post as a stack of nodes: the first goes straight on to the
 * overview, from there one post can be focused, and the quit node takes leave and closes the page.
 * The overview node does most of the work. Its Update reacts to flags in the shared SquareModel,
 * which start loading, move the camera and lead from a chat to an answer. While the recording
 * stage is open, it also hides the figures that are still on it, until a message for each hands
 * them over. Focusing goes through TryPush, which holds back as long as the user's fresh answer is
 * on stage.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using static KivoroFramework.NodeStartupMode;
using Photos = HotUpdate.Application.Module._Common.Container.Module.Square.SquareShowOffPreviewStrategy;
using Node = SquareBusinessNodeType;

public class ShowOffSquareInitNodeConfig() : SquareNodeConfig(Standard, false);
public class ShowOffSquareFocusNodeConfig() : SquareNodeConfig(SingleTop, true);
public class ShowOffSquareWaitInputNodeConfig() : SquareNodeConfig(SingleInstance, true);
public class ShowOffSquareQuitNodeConfig() : SquareNodeConfig(Standard, false);

/// <summary>One post, with a few who answered it.</summary>
public class ShowOffSquareBusinessNodeManager : SquareBaseBusinessNodeManager
{
    public ShowOffSquareBusinessNodeManager(SquareMdu mdu) : base(mdu)
    {
        RegisterNode<ShowOffSquareInitNode>(Node.ShowOffSquareInitNode, new ShowOffSquareInitNodeConfig());
        RegisterNode<ShowOffSquareFocusNode>(Node.ShowOffSquareFocusNode, new ShowOffSquareFocusNodeConfig());
        RegisterNode<ShowOffSquareWaitInputNode>(Node.ShowOffSquareWaitInputNode, new ShowOffSquareWaitInputNodeConfig());
        RegisterNode<ShowOffSquareQuitNode>(Node.ShowOffSquareQuitNode, new ShowOffSquareQuitNodeConfig());
    }

    public override void Start() => Push(Node.ShowOffSquareInitNode, null);
}

/// <summary>Goes on at once.</summary>
public class ShowOffSquareInitNode : SquareBusinessNode
{
    public override Node NodeType => Node.ShowOffSquareInitNode;

    public override void OnResume()
    {
        base.OnResume();
        Push(Node.ShowOffSquareWaitInputNode, null);
    }
}

/// <summary>Near the post, or one of those who answered it.</summary>
public class ShowOffSquareFocusNode : SquareFocusNode<EchoListInfo>
{
    public override Node NodeType => Node.ShowOffSquareFocusNode;
    protected override UIType Panel => UIType.ShowOffSquarePanel;
    protected override Node Home => Node.ShowOffSquareWaitInputNode;
    protected override (CameraZoomGear, CameraZoomGear) Gears => (CameraZoomGear.Middle, CameraZoomGear.Middle);

    SquareShowOffAgent Post => Agent as SquareShowOffAgent;

    /// <summary>
    /// An absent intent gives a null post, and the gesture is always a click.
    /// </summary>
    protected override (EchoListInfo, GestureType) Read(BusinessNodeIntent intent) =>
        (intent?.GetExtraWithDefault<EchoListInfo>(SquareFocus.Post, null), GestureType.click);

    protected override bool GoNear(ISquareItemBase item, GestureType gesture) => TryPush(SquareMdu, item);

    /// <summary>Not while the user's own answer is still on its stage.</summary>
    public static bool TryPush(SquareMdu square, ISquareItemBase item)
    {
        if (item is not EchoListInfo)
            return false;
        // The push is held back only if all three hold: the answer is finished, m_nBornCount is at
        // most 1, and the stage is open. With a count of 2 it goes through even while the stage is
        // open.
        if (square.Model.showOffInfo is not { echo_type: EchoType.echofinish, m_nBornCount: <= 1 } || !Game.EchoRecordWorld.IsOpen)
            square.BusinessNodeManager.Push(Node.ShowOffSquareFocusNode, new BusinessNodeIntent().PutExtra(SquareFocus.Post, item));
        // True says that the item was of the right kind, even if the push was held back.
        return true;
    }

    protected override void ShowBubble(bool isShown) => (Agent?.View as SquareShowOffView)?.SetBubbleOnlyActive(isShown);

    protected override object[] PanelData => [SquareMdu, MDataInfo];

    public override void OnResume()
    {
        base.OnResume();
        // Tracked only if an agent for the post was found.
        if (Agent != null)
            MapSquareBusinessTrackHelper.ClickCardEchoList(MDataInfo);
    }

    public override void OnPause()
    {
        CurrentShowOffStopVoice();
        Messenger.Broadcast(MsgType.SquareShowOffShowHead, false);
        base.OnPause();
    }

    public void CurrentShowOffPlayOnce() => Post?.PlayShowOffOnce(true);

    public void CurrentShowOffStopVoice() => Post?.StopShowOffVoice();
}

/// <summary>Looks at all of them, and lets the user's own answer join.</summary>
public class ShowOffSquareWaitInputNode : SquareBusinessNode
{
    const float Settle = 0.1f;

    /// <summary>More room is needed on the left.</summary>
    static readonly Vector2 toTheMiddle = new(-0.5f, 0);

    /// <summary>
    /// Holds the listener and the delayed focus of one stay in this node; OnPause ends it, and
    /// OnResume begins a new one.
    /// </summary>
    Lifetime life = new();
    /// <summary>
    /// Ids that the stage has handed over. HideWhoIsOnStage runs each frame and would hide them
    /// again if they weren't remembered here.
    /// </summary>
    readonly HashSet<string> fromStage = [];
    bool hasShownAnswer;

    public override Node NodeType => Node.ShowOffSquareWaitInputNode;

    SquareModel SquareModel => SquareMdu.Model;
    SquareDataCtr SquareDataCtrl => SquareMdu.ControllerGroup.SquareDataCtr;
    SquareAgentCtr Agents => SquareMdu.ControllerGroup.SquareAgentCtr;

    public override void OnCreate()
    {
        base.OnCreate();
        SquareMdu.ControllerGroup.SquareAgentActorBoundsCtrl.SetIsEnable(false);
    }

    public override void OnResume()
    {
        base.OnResume();
        life.End();
        life = new();
        life.Hear<EchoRecordWorldToEchoListMsg>(MsgType.EchoRecordWorldToEchoList, EchoRecordWorldToEchoListFunc);
        ShowSquareUI(UIType.ShowOffSquareUnselectedPanel);
        SquareMdu.ControllerGroup.SquareInputCtr.SetCallBack(OnSingleClick, OnDoubleClick, null);
        // With the stage open the camera is left alone here; Update moves it once loading is done
        // and the type is echolist.
        if (!Game.EchoRecordWorld.IsOpen)
            LookAtAll();
    }

    /// <summary>The post in the middle, and those to its right and left, too.</summary>
    void LookAtAll() => SquareMdu.ControllerGroup.SquareCameraCtrl.FocusToSquareItem(
        SquareModel.squareShowOffInfoOwn?.UniqueId, CameraZoomGear.Far, false, toTheMiddle);

    public override void OnPause()
    {
        base.OnPause();
        life.End();
        Agents.GetSquareAgent<SquareShowOffAgent>(SquareModel?.squareShowOffInfoOwn?.UniqueId)?.StopShowOffVoice();
        CloseSquareUI(UIType.ShowOffSquareUnselectedPanel, true);
        CloseSquareUI(UIType.ShowOffSquareTipPanel, true);
        // The input controller is shared by the square, so the callbacks are taken back, or clicks
        // would still reach this node while it is paused.
        SquareMdu.ControllerGroup.SquareInputCtr.SetCallBack(null, null, null);
    }

    public override void Update()
    {
        if (SquareModel is not { showOffInfo: { } shown })
            return;
        if (!SquareModel.GetShowOffSquareDataDone)
        {
            // Set before the load starts, so that the following frames don't start it again.
            // OnClickRefreshBtn clears it to ask for the next load.
            SquareModel.GetShowOffSquareDataDone = true;
            SquareDataCtrl.LoadOwn();
        }
        if (SquareModel.LoadOk && shown.echo_type == EchoType.echolist)
        {
            // Used up at once, so the camera moves a single time for each finished load and not on
            // each frame.
            SquareModel.LoadOk = false;
            LookAtAll();
        }
        if (shown._isIMfirsh && !hasShownAnswer)
            FocusToEchoPlayer(shown);
        if (shown is { echo_type: EchoType.echofinish, m_nBornCount: <= 1 } && Game.EchoRecordWorld.IsOpen)
            HideWhoIsOnStage();
    }

    /// <summary>The post's writer and the user stand here twice until the stage hands them over.</summary>
    void HideWhoIsOnStage()
    {
        // Slots 0 and 1 are the post's writer and the user's answer. Agents can appear at any
        // frame, so this is repeated while the stage is open instead of done once.
        foreach (var agent in Agents.GetAllActiveSquareAgent().Where(agent => agent.SquareItemBase.SlotsIndex <= 1 && !fromStage.Contains(agent.UniqueId)))
            agent.View?.RootObject.Alive()?.SetActive(false);
    }

    /// <summary>A chat leads to its answer, as soon as that one stands there.</summary>
    void FocusToEchoPlayer(ShowoffRetOfSingleShowoff shown)
    {
        var answer = Agents.GetAllActiveSquareAgent().Find(agent => agent.SquareItemBase.SlotsIndex == 1);
        // No answer yet, or one in another state, such as still arriving, returns here with the
        // flags untouched, so the next frame tries again.
        if (answer?.StateMachine.CurrentStateType is not (SquareItemStateType.ShowOffStay or SquareItemStateType.ShowOffCustom or SquareItemStateType.ShowOffWalking))
            return;
        // Both flags are put out before the push, so the chat leads to its answer only once.
        hasShownAnswer = true;
        shown._isIMfirsh = false;
        ShowOffSquareFocusNode.TryPush(SquareMdu, answer.SquareItemBase);
    }

    void OnSingleClick(Transform touched, ISquareView view, ISquareItemBase item)
    {
        // A touched photo opens its preview and goes no further; only what isn't a photo is tried
        // as a post.
        if (touched != null && view != null && !Photos.TryOpen(touched))
            ShowOffSquareFocusNode.TryPush(SquareMdu, item);
    }

    void OnDoubleClick(Transform touched, ISquareView view, ISquareItemBase item)
    {
        SquareAudioPlayHelper.PlayPoke();
        SquareVibrateHelper.PlayVibrate();
        Agents.GetSquareAgent<SquareShowOffAgent>(item?.UniqueId)?.Poke();
    }

    /// <summary>The next ones who answered.</summary>
    public void OnClickRefreshBtn()
    {
        // Tells the model that this refresh comes after a finished answer, not from the plain
        // list.
        if (SquareModel.showOffInfo?.echo_type == EchoType.echofinish)
            SquareModel.IsEchoFinishRefresh = true;
        // Loads nothing itself: with the first flag down, Update starts the load on its next run,
        // and with LoadOk down an older result can't move the camera.
        SquareModel.GetShowOffSquareDataDone = SquareModel.LoadOk = false;
    }

    /// <summary>Somebody of the answer's stage steps over to the square.</summary>
    void EchoRecordWorldToEchoListFunc(EchoRecordWorldToEchoListMsg message)
    {
        if (Agents.GetSquareAgent<SquareShowOffAgent>(message.Uqid) is not { SquareItemBase: EchoListInfo item } agent)
            return;
        // Remembered before the figure is shown, so that Update doesn't hide it again.
        fromStage.Add(message.Uqid);
        agent.View?.RootObject.Alive()?.SetActive(true);
        // Only the user's own answer, in slot 1, brings words and an action. They are written to
        // the item first, because the bubble made next and the voice played after it are to use
        // them.
        if (item.SlotsIndex == 1 && message is { showData: { } words, action: { } action })
        {
            (action.recording_id, action.force_close_record) = ("", true);
            item.SetAnswer(words, action);
            item.echo_id = message.echo_id;
            (agent.View as SquareShowOffView)?._CreateShowOffBubble();
            agent.PlayShowOffOnce(false);
        }
        // Only the writer's arrival, in slot 0, moves the camera on; for the others the handover
        // ends here.
        if (item.SlotsIndex != 0)
            return;
        (agent.View as SquareShowOffView)?.OnUpdatePrivate();
        // Bound to life, so leaving this node within the 0.1 seconds cancels the focus. The item's
        // isPlayAudio is cleared before the push, so the focus node already finds it false.
        life.After(Settle, () =>
        {
            item.isPlayAudio = false;
            ShowOffSquareFocusNode.TryPush(SquareMdu, item);
        });
    }
}

/// <summary>Takes leave: all but the post go, and then the page.</summary>
public class ShowOffSquareQuitNode : SquareBusinessNode
{
    /// <summary>
    /// In seconds. Shrinking takes 0.4 and the page goes after 0.5, so the figures are gone before
    /// the module is popped.
    /// </summary>
    const float Shrink = 0.4f, Leave = 0.5f;

    readonly Lifetime life = new();

    public override Node NodeType => Node.ShowOffSquareQuitNode;

    public override void OnResume()
    {
        base.OnResume();
        foreach (var panel in new[] { UIType.ShowOffSquarePanel, UIType.ShowOffSquareTipPanel, UIType.VisibleRangePanel, UIType.CommonHandlePanel })
            CloseSquareUI(panel, false);
        var shown = SquareMdu.Model.showOffInfo;
        // The camera stays far for a plain post or one opened from a chat, and goes near for the
        // rest.
        SquareMdu.ControllerGroup.SquareCameraCtrl.FocusToSquareItem(SquareMdu.Model.squareShowOffInfoOwn?.UniqueId,
            shown is { echo_type: EchoType.showoff } or { _isFromIM: true } ? CameraZoomGear.Far : CameraZoomGear.Near, false, default);
        // Slot 0, the post itself, keeps its size; agents without a view or root object are
        // skipped.
        foreach (var root in SquareMdu.ControllerGroup.SquareAgentCtr.GetAllActiveSquareAgent()
                     .Where(agent => agent.SquareItemBase.SlotsIndex != 0).Select(agent => agent.View?.RootObject).Where(root => root != null))
            root.Transform.TweenScale(Vector3.Zero, Shrink);
        life.After(Leave, () => NAModuleMgr.Instance.PopModule(null));
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        // Cancels the delayed pop if the node is destroyed before its time is up, so no module is
        // popped afterwards.
        life.End();
    }
}

/*
 * Leads a new user over the map square in steps, each a node that pushes the next. The first picks
 * a post, the second shows it through a camera of its own, and the third shows the bubble that the
 * server sent. They hand things on through SquareMdu.Model: GuideItemUniqueId, GuideItemShowing,
 * GuideProcessing and BubbleData. Where the post or the bubble is missing, the normal node is
 * pushed instead, and its new intent broadcasts that the guide is finished.
 */
using System.Linq;
using Node = SquareBusinessNodeType;

/// <summary>Steps of the map square's main screen: a guide for who is new, and then nothing special. Whoever shows the guide starts it.</summary>
public class MapSquareWaitInputBusinessNodeManager : SquareBaseBusinessNodeManager
{
    /// <summary>
    /// Start and the steps push by node type alone, so a type must be registered here before
    /// anybody pushes it.
    /// </summary>
    public MapSquareWaitInputBusinessNodeManager(SquareMdu mdu) : base(mdu)
    {
        RegisterNode<MapSquareWaitInputNormalSubNode>(Node.MapSquareWaitInputNormalSubNode, new MapSquareWaitInputNormalSubNodeConfig());
        RegisterNode<MapSquareWaitInputGuideFirstSubNode>(Node.MapSquareWaitInputGuideFirstSubNode, new MapSquareWaitInputGuideFirstSubNodeConfig());
        RegisterNode<MapSquareWaitInputGuideSecondSubNode>(Node.MapSquareWaitInputGuideSecondSubNode, new MapSquareWaitInputGuideSecondSubNodeConfig());
        RegisterNode<MapSquareWaitInputGuideThirdSubNode>(Node.MapSquareWaitInputGuideThirdSubNode, new MapSquareWaitInputGuideThirdSubNodeConfig());
        RegisterNode<MapSquareWaitInputGuideFourthSubNode>(Node.MapSquareWaitInputGuideFourthSubNode, new MapSquareWaitInputGuideFourthSubNodeConfig());
    }

    public override void Start() => Push(Node.MapSquareWaitInputNormalSubNode, null);
}

/// <summary>No guide. It tells when one has ended.</summary>
public class MapSquareWaitInputNormalSubNode : SquareBusinessNode
{
    public override Node NodeType => Node.MapSquareWaitInputNormalSubNode;

    public override void OnNewIntent(BusinessNodeIntent intent)
    {
        base.OnNewIntent(intent);
        // Nothing here checks whether a guide has run, so listeners must bear hearing this without
        // one.
        Messenger.Broadcast(MsgType.MapSquareUserGuideFinish, true);
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.userTutorial);
    }
}

/// <summary>Says hello, when there is a post to show next.</summary>
public class MapSquareWaitInputGuideFirstSubNode : SquareBusinessNode
{
    public override Node NodeType => Node.MapSquareWaitInputGuideFirstSubNode;

    public override void OnCreate()
    {
        base.OnCreate();
        var (mdu, model) = (SquareMdu, SquareMdu.Model);
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.userTutorial);
        var posts = mdu.ControllerGroup.SquareAgentCtr.GetAllActiveSquareAgent().OfType<SquareShowOffAgent>();
        // The post in the lowest slot is taken: of slots 4, 1 and 7, the one in 1. MinBy gives
        // null when there are no posts, so that case and a user who isn't new both skip the guide.
        var first = model.IsNewUser ? posts.MinBy(agent => agent.SquareItemBase.SlotsIndex) : null;
        model.GuideProcessing = first != null;
        if (first != null)
            model.GuideItemUniqueId = first.UniqueId;
        else
            Push(Node.MapSquareWaitInputNormalSubNode, null);
        // Asked for even when the guide is skipped. ToFourthStep looks at BubbleData only once, so
        // an answer that comes after that is too late for the third step.
        mdu.SquareNetGroup.MapSquareNet.GetNewUserGuideQaData((isSuccess, bubble) =>
        {
            if (!isSuccess)
                return;
            model.BubbleData = bubble;
            // Its picture is there when the last step shows it.
            if (!string.IsNullOrEmpty(bubble.icon_url))
                WebImagePool.SetImage(bubble.icon_url, static (Texture2D _) => { }, null);
        });
    }

    public void ToNextStep() => Push(Node.MapSquareWaitInputGuideSecondSubNode, null);
}

/// <summary>Shows a post alone, in a picture of its own; then goes near, and it is acted out.</summary>
public class MapSquareWaitInputGuideSecondSubNode : SquareBusinessNode
{
    const string OwnLayer = "UI3D", UsualLayer = "Default";
    const float ZoomTime = 0.8f;

    SquareShowOffAgent _agent;
    Camera _rtCamera;
    RenderTexture _rt;

    public override Node NodeType => Node.MapSquareWaitInputGuideSecondSubNode;

    SquareCameraController MainCamera => SquareMdu.ControllerGroup.SquareCameraCtrl;
    SquareShowOffView View => _agent?.View as SquareShowOffView;

    public override void OnCreate()
    {
        base.OnCreate();
        // The camera comes first because _SetAgentLayer may give up and push the normal node; the
        // clean-up then still finds a camera and a texture to give back.
        _CreateRTCamera();
        _SetAgentLayer();
    }

    /// <summary>Sees what the square's camera sees, but only the post.</summary>
    void _CreateRTCamera()
    {
        var main = SquareMdu.ControllerGroup.SquareILCtrl.GetSquareMainCamera();
        var made = new SceneObject("GuideCamera");
        // As a child without an offset it moves along with the main camera. The orthographic size
        // is only copied once below and doesn't follow.
        made.Transform.SetParent(main.Transform, keepWorld: false);
        var size = UIManager.Instance.CanvasScaler.ReferenceSize;
        // Borrowed at the canvas's reference size, not the screen's. RecoverMapSquare has to
        // return it.
        _rt = RenderTexture.Borrow((int)size.X, (int)size.Y);
        _rtCamera = made.Add<Camera>();
        (_rtCamera.Orthographic, _rtCamera.OrthographicSize) = (main.Orthographic, main.OrthographicSize);
        (_rtCamera.Near, _rtCamera.Far, _rtCamera.Background) = (main.Near, main.Far, Color.Clear);
        (_rtCamera.CullingMask, _rtCamera.Target) = (Layers.Mask(OwnLayer), _rt);
    }

    void _SetAgentLayer()
    {
        _agent = SquareMdu.ControllerGroup.SquareAgentCtr.GetSquareAgent<SquareShowOffAgent>(SquareMdu.Model.GuideItemUniqueId);
        if (_agent == null)
        {
            Push(Node.MapSquareWaitInputNormalSubNode, null);
            return;
        }
        SquareMdu.Model.GuideItemShowing = true;
        // The guide camera's mask holds this layer alone, so the post is in its picture only once
        // its view has been moved there.
        View?.SetShowOffLayer(OwnLayer);
        View?.SetBubbleTheme(1);
        Focus(CameraZoomGear.Far);
    }

    void Focus(CameraZoomGear gear) => MainCamera.BeginFocusToSquareItem(_agent.UniqueId, gear, 1, false, default);

    public RenderTexture GetRT() => _rt;

    public void ToNextStep()
    {
        Focus(CameraZoomGear.Near);
        // Focus zooms the main camera only. The guide camera has its own copy of the size, so it
        // is brought to the near size separately, in 0.8 seconds.
        Tween.To(() => _rtCamera.OrthographicSize, size => _rtCamera.OrthographicSize = size,
            SquareCameraController.CalculateCamaraSize(CameraZoomGear.Near), ZoomTime).SetTarget(_rtCamera);
        View?.SetBubbleActive(false);
        View?.SetBubbleTheme(0);
        CurrentShowOffPlayOnce();
    }

    public void CurrentShowOffPlayOnce() => _agent?.PlayShowOffOnce(true);

    public void CurrentShowOffStopVoice() => _agent?.StopShowOffVoice();

    public SquareShowOffInfo GetShowOffInfo() => _agent?.SquareItemBase as SquareShowOffInfo;

    /// <summary>
    /// Goes to the third step, or to the normal node when no bubble has come. The model forgets the
    /// post first, but _agent stays, since the clean-up still needs its view.
    /// </summary>
    public void ToFourthStep()
    {
        SquareMdu.Model.GuideItemUniqueId = null;
        SquareMdu.Model.GuideItemShowing = false;
        Push(SquareMdu.Model.BubbleData != null ? Node.MapSquareWaitInputGuideThirdSubNode : Node.MapSquareWaitInputNormalSubNode, null);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        CurrentShowOffStopVoice();
        RecoverMapSquare();
    }

    /// <summary>
    /// Undoes what OnCreate and ToNextStep changed. It also runs when no post was found, hence the
    /// null checks on the view.
    /// </summary>
    void RecoverMapSquare()
    {
        // The main camera may be gone before this node when the whole square closes.
        if (MainCamera.Alive() is { } camera)
            camera.EndFocusToSquareItem(false, CameraZoomGear.Far);
        // The camera goes before the texture that it draws into is returned for others to borrow.
        if (_rtCamera != null)
            EngineObject.Destroy(_rtCamera.SceneObject);
        _rt.Return();
        View?.SetShowOffLayer(UsualLayer);
        View?.SetBubbleActive(true);
    }
}

/// <summary>Shows a question of the server's. Whoever comes back to it has seen it.</summary>
public class MapSquareWaitInputGuideThirdSubNode : SquareBusinessNode
{
    bool _firstEnter = true;

    public override Node NodeType => Node.MapSquareWaitInputGuideThirdSubNode;

    public override void OnResume()
    {
        base.OnResume();
        if (!_firstEnter)
            ClickCloseBtn();
        _firstEnter = false;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        // However this step is left, the guide counts as running until here.
        SquareMdu.Model.GuideProcessing = false;
    }

    public void ClickCloseBtn() => Push(Node.MapSquareWaitInputNormalSubNode, null);

    public void ClickBubble() { }
}

public class MapSquareWaitInputGuideFourthSubNode : SquareBusinessNode
{
    public override Node NodeType => Node.MapSquareWaitInputGuideFourthSubNode;
}

/*
 * Runs the avatar screen behind the phone's home page: it loads the data, frames the avatar, tells
 * the phone app when the scene can be seen and opens the focus screen on a tap. OnCreate
 * subscribes and starts the load; OnResume and OnForeground bring the screen up to date, and
 * OnPause takes back what they started. Data messages set _UIState, which the tap handler reads to
 * decide on a retry. When the host gives a Space, the loading panel is left out, the camera is
 * framed for that space and drawing slows down at rest.
 */
using System.Collections;
using System.Numerics;

/// <summary>The avatar behind the phone's home page, whose buttons cover the lower half.</summary>
public class IntimateSquareHomePageNode : IntimateSquareStageNode
{
    const string Half2FullScreenAction = "Half2FullScreenAction";
    const string HomeScene = "HomePageScene";
    const float Padding = .6f, WidePair = 3.5f;

    // It lies there for long: without a graphics card every picture costs.
    const int FramesAPicture = 4;

    public enum UIState { LoadingSmile, LoadDataSuccess, LoadDataFail }

    /// <summary>
    /// Kept up to date even while the node is inactive; the tap handler asks it whether the last
    /// load failed.
    /// </summary>
    UIState _UIState = UIState.LoadingSmile;
    /// <summary>
    /// The first says whether this node has opened the loading panel, so HideUI closes it only
    /// once. The second turns true with the first framing, after which the camera glides instead of
    /// jumping.
    /// </summary>
    bool _IsShowLoading, hasShown;
    Routine iconLoad;

    /// <summary>Seconds after which nobody minds that something is loaded.</summary>
    const float QuietAfter = 8;

    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.IntimateSquareHomePageNode;

    (bool Mine, bool Partners) IsHasStateGroup => (SquareModel.CachedStatePostInfo is { HasState: true }, SquareModel.CachedStatePostInfo?.Partner is { HasState: true });

    public override void OnCreate()
    {
        base.OnCreate();
        Life.Hear(MsgType.IntimateSquareDataLoadedSuccess, OnIntimateSquareDataLoadedSuccess);
        Life.Hear(MsgType.IntimateSquareDataLoadedFailed, OnIntimateSquareDataLoadedFailed);
        SquareDataCtrl.OnReceiveIntimateSquareData += OnReceiveIntimateSquareData;
        // The plain event does not end with Life by itself; without this the controller would go
        // on calling a node that has ended.
        Life.OnEnd(() => SquareDataCtrl.OnReceiveIntimateSquareData -= OnReceiveIntimateSquareData);
        // Asked last, so that the handlers are in place even if the answer comes at once.
        SquareDataCtrl.LoadIntimateSquareData();
    }

    public override void OnResume()
    {
        base.OnResume();
        MapSquareService.Instance.AddServicesCallBack(Half2FullScreenAction, OnReceiveIntimateHomePageService);
        ShowBubble(IsHasStateGroup.Mine, IsHasStateGroup.Partners);
        if (SquareModel.CachedStatePostInfo == null && Space == null)
        {
            _IsShowLoading = true;
            ShowSquareUI(UIType.IntimateSquareHomePageLoadingPanel);
        }
        // Stamps the time too, so the refresh on the next line finds no time passed and picks no
        // new random action.
        InitCameraParams();
        _TryRefreshActionAnim();
        SetIsShowPlayerNameBubble(false);
        // Without items there is nothing to show yet; the data handlers then report readiness
        // themselves.
        if (SquareModel.SquareItemsDataDic.Count > 0)
            CallNaHomePageReady();
        Rest(true);
        LoadFloatingIcon();
    }

    void LoadFloatingIcon()
    {
        // Resume and foreground may follow each other closely; stopping the earlier wait leaves
        // one pending load, counted from the latest call.
        iconLoad?.Stop();
        iconLoad = Life.After(QuietAfter, () =>
        {
            // The node may have become inactive during the wait.
            if (!IsNodeActive())
                return;
            FloatingIcon.LoadFloatingIcon(Life, SquareMdu, FloatingIcon.TellHost);
            // What the start, or the page before, has left.
            SpareMemory.Ask();
        });
    }

    void Rest(bool isResting)
    {
        // Without a Space the drawing pace and the render scale are left untouched, both on
        // resting and on waking.
        if (Space == null)
            return;
        Drawing.FramesAtRest = isResting ? FramesAPicture : 1;
        SkinEntityMgr.Instance.ResetRenderScaleCancelInvoke();
        if (!isResting)
            SkinEntityMgr.Instance.ResetRenderScale();
    }

    public override void OnForeground()
    {
        base.OnForeground();
        AskForNews();
        // Unlike OnResume this does not stamp the time, so a long stay in the background can bring
        // a new action. The camera is reframed only in that case.
        _TryRefreshActionAnim(UpdateCameraParams);
        SetIsShowPlayerNameBubble(false);
        if (SquareModel.SquareItemsDataDic.Count > 0)
            CallNaHomePageReady();
        Rest(true);
        LoadFloatingIcon();
    }

    public override void OnPause()
    {
        base.OnPause();
        iconLoad?.Stop();
        MapSquareService.Instance.RemoveServicesCallBack(Half2FullScreenAction, OnReceiveIntimateHomePageService);
        ShowBubble(false, false);
        HideUI();
        Rest(false);
    }

    public void ChangeUIState(UIState state) => _UIState = state;

    public void HideUI()
    {
        if (!_IsShowLoading)
            return;
        _IsShowLoading = false;
        CloseSquareUI(UIType.IntimateSquareHomePageLoadingPanel, true);
    }

    void InitCameraParams()
    {
        _lastRefreshActionAnimTimeStamp = TimeUtility.GetTimeStamp();
        UpdateCameraParams();
    }

    void UpdateCameraParams()
    {
        // Until the user's post exists nothing moves and hasShown stays false, so the first real
        // framing still jumps.
        if (MyPost is not { } post)
            return;
        MoveCamera(CameraFor(post), !hasShown);
        hasShown = true;
    }

    protected override CameraConfigModel CameraFor(SquareStatePostInfo post)
    {
        var couple = ControllerGroup.SquareCoupleCtrl;
        if (Space is { } space)
            return HomeCamera.In(space, couple.WidthOf(post));
        // The action the two do together goes before the user's own, since the camera has to suit
        // what is really played.
        string action = couple.TryGetTogetherAnima(out string together) ? together : post.CurrentActionAssetInfo?.AssetId;
        var camera = StatePostConfigHelper.GetCamera(FromType.IntimateHomePage, action, null);
        if (couple.TryGetCameraSizeByCurrentCoupleView(out float size, Padding))
            camera.CameraSize = size;
        // A wide pair moves the camera down by a sixth of its width: 4.2 wide gives 0.7, while 3.4
        // is under the limit and changes nothing.
        if (couple.TryGetTotalBoundsInfo(out var bounds) && bounds.Size.X >= WidePair)
            camera.CameraPosition -= Vector3.UnitY * (bounds.Size.X / 6);
        return camera;
    }

    void OnIntimateSquareDataLoadedSuccess()
    {
        // Set before the activity check, so a success that arrives during a pause still clears an
        // earlier failure.
        _UIState = UIState.LoadDataSuccess;
        if (!IsNodeActive())
            return;
        HideUI();
        InitCameraParams();
        ShowBubble(IsHasStateGroup.Mine, IsHasStateGroup.Partners);
        CallNaHomePageReady();
        _TryRefreshActionAnim();
    }

    void OnIntimateSquareDataLoadedFailed()
    {
        _UIState = UIState.LoadDataFail;
        CallNaHomePageReady();
    }

    /// <summary>
    /// Waits a frame and checks only then, as the node may have been paused in between.
    /// </summary>
    void OnReceiveIntimateSquareData(SquareStatePostInfo post) => Life.AfterFrames(1, () =>
    {
        if (IsNodeActive())
            UpdateCameraParams();
    });

    /// <summary>A tap on the home page: the avatar gets the whole window.</summary>
    IEnumerator OnReceiveIntimateHomePageService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        if (!NetUtility.IsNetworkReachability())
        {
            if (result != null)
                result.Value = false;
            yield break;
        }
        if (result == null)
            yield break;
        // The host learns whether there is an avatar to show. The focus screen opens only if there
        // is one, the request carries EnterModel 1 and this node is active.
        bool isThere = MyPost != null;
        result.Value = isThere;
        if (isThere && SquarePositionCtr.Read<EnterIntimateSquareParams>(request.param) is { EnterModel: 1 } && IsNodeActive())
            Push(SquareBusinessNodeType.IntimateSquareFocusNode, null);
        if (_UIState != UIState.LoadDataFail)
            yield break;
        // With a Space this node opens no loading panel that could hear the message, so it loads
        // directly; otherwise the panel's retry button is pressed through the broadcast.
        if (Space != null)
            Retry();
        else
            Messenger.Broadcast(MsgType.IntimateSquareRetryClick);
    }

    /// <summary>The phone app shows the scene from now on.</summary>
    void CallNaHomePageReady()
    {
        if (IsNodeActive())
            NativeManager.SendNativeService(
                ServiceConstant.SceneUiUpdateService, "visible_ui", new { background = 1 }, new { sceneName = HomeScene });
    }
}

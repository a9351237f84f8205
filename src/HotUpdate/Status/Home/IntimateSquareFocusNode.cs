/*
 * Gives the avatar, or the pair, the whole window, with a panel of its own over it. OnResume opens
 * the panel, aims the camera and listens for new data; OnPause closes the panel and ends the
 * subscription to the data controller. Whenever data comes, the camera is aimed again, as its
 * place depends on the post and on how wide the pair is. Update moves the panel's names and words
 * along with the two in each frame.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>The avatar with the whole window to itself.</summary>
public class IntimateSquareFocusNode : IntimateSquareStageNode
{
    public const string PageName = "PageIntimateSquare";
    const string HomeScene = "HomePageScene";
    const float LeastSize = 4, WidePair = 3.5f;

    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.IntimateSquareFocusNode;

    public override void OnResume()
    {
        base.OnResume();
        ShowSquareUI(UIType.IntimateSquareFocusPanel);
        CameraFocusOnAvatar();
        Front.Back(OnHandleBack);
        Front.Hear(MsgType.IntimateSquareDataLoadedSuccess, OnIntimateSquareDataLoadedSuccess);
        // Taken off first, so that a second OnResume without an OnPause in between doesn't leave
        // two subscriptions, each of which would reopen the panel.
        SquareDataCtrl.OnReceiveIntimateSquareData -= OnReceiveIntimateSquareData;
        SquareDataCtrl.OnReceiveIntimateSquareData += OnReceiveIntimateSquareData;
        AskForNews();
        SetIsShowPlayerNameBubble(true);
    }

    public override void OnPause()
    {
        base.OnPause();
        CloseSquareUI(UIType.IntimateSquareFocusPanel, true);
        SquareDataCtrl.OnReceiveIntimateSquareData -= OnReceiveIntimateSquareData;
    }

    public override void OnForeground()
    {
        base.OnForeground();
        Panel?.CheckSkin();
        SetIsShowPlayerNameBubble(true);
        _TryRefreshActionAnim();
    }

    public override void Update()
    {
        base.Update();
        SetBubblePos();
    }

    static IntimateSquareFocusPanel Panel => UIManager.Instance.GetUI(UIType.IntimateSquareFocusPanel) as IntimateSquareFocusPanel;

    public void Back()
    {
        NativeUtil.ReturnBackKeyToNative(HomeScene);
        Push(SquareBusinessNodeType.IntimateSquareHomePageNode, null);
    }

    bool OnHandleBack()
    {
        Back();
        return true;
    }

    public void OpenStatusPostPageByPath(string previousPage) => Open("show_off_page", new() { ["previousPage"] = previousPage });

    public void OpenSimilarStatusPage(string previousPage, string showOffId) =>
        Open("similar_status_page", new() { ["previousPage"] = previousPage, ["show_off_id"] = showOffId });

    static void Open(string page, Dictionary<string, object> parameters) => NativeManager.SendNativeService(
        ServiceConstant.PageRouterService, ServiceConstant.OpenPageAction, new PageRouterObjParams { routePath = page, @params = parameters });

    void CameraFocusOnAvatar() => Life.AfterFrames(1, () =>
    {
        // A frame has passed since the call: the node may have been left meanwhile, or there may
        // be no post to look at.
        if (IsNodeActive() && MyPost is { } post)
            MoveCamera(CameraFor(post), false, SetBubblePos);
    });

    protected override CameraConfigModel CameraFor(SquareStatePostInfo post)
    {
        var couple = ControllerGroup.SquareCoupleCtrl;
        // Only the presence of Space counts here. Its measures describe the room the home page
        // leaves, while this node has the fixed ones for one or for two.
        if (Space != null)
            return HomeCamera.In(post.HaveCouple ? HomeCamera.ForTwo : HomeCamera.Whole, couple.WidthOf(post));
        var camera = StatePostConfigHelper.GetCamera(FromType.IntimateFocus, post.CurrentActionAssetInfo?.AssetId, "0");
        camera.CameraSize = System.MathF.Max(camera.CameraSize, LeastSize);
        // A pair at least 3.5 wide sets the size by its width, in place of the configured one: at
        // 4 wide the camera goes down by .04 and its size becomes 5.2. The narrowest such pair
        // gives 4.55, which is still above LeastSize.
        if (couple.TryGetTotalBoundsInfo(out var bounds) && bounds.Size.X >= WidePair)
        {
            camera.CameraPosition -= Vector3.UnitY * (bounds.Size.X / 100);
            camera.CameraSize = bounds.Size.X * 1.3f;
        }
        return camera;
    }

    void OnIntimateSquareDataLoadedSuccess()
    {
        CameraFocusOnAvatar();
        // PlayPostState shows the small bubble on the home page only; here the views are brought
        // in line with that after a load.
        foreach (var view in SquareMdu.SquareDisplayGroup.SquareStatePostDisplay.GetAllSquareStatePostView().Values)
            view.SetSmallBubbleActive((false, false));
    }

    void OnReceiveIntimateSquareData(SquareStatePostInfo post)
    {
        // The panel is closed and opened anew, not changed in place, and the camera follows
        // because the new post may need another view.
        CloseSquareUI(UIType.IntimateSquareFocusPanel, true);
        ShowSquareUI(UIType.IntimateSquareFocusPanel);
        CameraFocusOnAvatar();
    }

    /// <summary>Names and words of the two stay with them.</summary>
    void SetBubblePos()
    {
        // Runs in each frame, so it has to bear the states in between: no panel, no view yet, a
        // view that isn't a couple's, or a pair of which only one avatar is there.
        if (Panel is not { } panel || panel == null
            || ControllerGroup.SquareAgentCtr.GetSquareAgentFirst<SquareStatePostAgent>()?.View is not SquareCoupleView { AvatarGroup: { Mine: not null, Others: not null } } couple)
            return;
        panel.FollowCouple(SquareMdu.Camera, couple);
    }
}

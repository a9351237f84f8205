/*
 * Holds the camera on one person or post of a square and finds the next one from a swipe or a tap.
 * Read turns the intent into MDataInfo, and OnResume looks up the agent for it, hooks up camera
 * and input, and opens the panel. OnPause undoes all this in turn, and a null Agent marks the time
 * in which nothing is hooked up. Another target goes through GoNear to SquareFocus.Push, which
 * picks the node by the kind of item; leaving pushes Home.
 */
using System;
using System.Linq;
using System.Numerics;
using Photos = HotUpdate.Application.Module._Common.Container.Module.Square.SquareShowOffPreviewStrategy;
using Node = SquareBusinessNodeType;

/// <summary>
/// The focus panel sends these names to tracking with ToString, so renaming one changes what is
/// reported.
/// </summary>
public enum GestureType { click, swipe }

/// <summary>Near somebody: a swipe goes on to their neighbour, two taps poke, back leads to the whole square.</summary>
/// <typeparam name="TItem">What they are on the square.</typeparam>
public abstract class SquareFocusNode<TItem> : SquareBusinessNode where TItem : class, ISquareItemBase
{
    const float PanelShift = -0.5f, SwipeReach = 0.02f * SquareCameraController.UsualWidth, InFront = 1.5f;
    /// <summary>
    /// The first two are lengths on the ground, measured after SwipeReach has been applied;
    /// WideAngle is the full opening of the sector in degrees, so 50 to either side.
    /// </summary>
    const float ShortestSwipe = 0.5f, NextRing = 8, WideAngle = 100;

    static readonly Vector3 tagPlace = new(0, 1.6f, 0);

    /// <summary>
    /// The latest swipe as a way on the ground. Each swiping event replaces it, and the end of the
    /// swipe uses it up.
    /// </summary>
    Vector3 _targetDirection;
    string _InvisibleAreaId;
    SceneObject _tag;

    protected SquareBaseAgent Agent { get; private set; }

    public TItem MDataInfo { get; private set; }
    public GestureType GestureType { get; private set; }

    /// <summary>Where they are; panels in the scene stand there.</summary>
    public SceneObject TargetWorldPosition { get; private set; }

    protected SquareControllerGroup Controllers => SquareMdu.ControllerGroup;
    SquareCameraController Camera => Controllers.SquareCameraCtrl;

    protected abstract UIType Panel { get; }
    protected abstract (TItem Item, GestureType Gesture) Read(BusinessNodeIntent intent);
    protected abstract void ShowBubble(bool isShown);

    /// <summary>Where back leads to.</summary>
    protected virtual Node Home => Node.MapSquareWaitInputNode;

    /// <summary>How near it goes, and how far away afterwards.</summary>
    protected virtual (CameraZoomGear Near, CameraZoomGear After) Gears => (CameraZoomGear.Near, CameraZoomGear.Far);

    protected virtual object[] PanelData => [];

    /// <summary>False for what nobody looks at from near.</summary>
    protected virtual bool GoNear(ISquareItemBase item, GestureType gesture) => SquareFocus.Push(SquareMdu.BusinessNodeManager, item, gesture);

    public override void OnCreate()
    {
        base.OnCreate();
        (MDataInfo, GestureType) = Read(Intent);
    }

    /// <summary>
    /// A node that is used again gets its new target here. OnResume and the click handler go by
    /// MDataInfo, so without this they would stay with the former one.
    /// </summary>
    public override void OnNewIntent(BusinessNodeIntent intent)
    {
        base.OnNewIntent(intent);
        (MDataInfo, GestureType) = Read(intent);
    }

    public override void OnResume()
    {
        base.OnResume();
        // Without an agent there is nobody to look at. The node goes home before it has subscribed
        // to anything, and OnPause relies on that when it returns early.
        Agent = Controllers.SquareAgentCtr.GetSquareAgent(MDataInfo?.UniqueId);
        if (Agent == null)
        {
            PopToMapSquareWaitInputNode();
            return;
        }
        TargetWorldPosition = Agent.View?.RootObject;
        Camera.OnSquareSwiping += OnSquareSwiping;
        Camera.OnSquareEndSwipe += OnSquareEndSwipe;
        Camera.OnExitNearZoomGear += ClosePanel;
        Camera.BeginFocusToSquareItem(MDataInfo.UniqueId, Gears.Near, 1, false, new(0, PanelShift));
        Controllers.SquareInputCtr.SetCallBack(OnSingleClick, OnDoubleClick, null);
        ShowBubble(false);
        ShowSquareUI(Panel, PanelData);
        ShowTags();
        Front.Back(OnHandleBack);
        // The area needs Agent and the camera's scope, so it is made after both are in use; Update
        // moves it along by the id kept here.
        _InvisibleAreaId = Controllers.SquareAgentActorBoundsCtrl.CreateInvisibleArea(MDataInfo.UniqueId, _GetInviableBounds());
    }

    void ShowTags()
    {
        if (TargetWorldPosition == null)
            return;
        // Posts and users both carry a user and tags; any other item hands on default values.
        var (userId, tags) = MDataInfo switch
        {
            SquareShowOffInfo post => (post.UserId, post.TagNames),
            SquareUserInfo user => (user.UserId, user.TagNames),
            _ => default,
        };
        _tag = SquareTagHelper.CreateAvatarTag(userId, TargetWorldPosition.Transform, SquareMdu.Camera, tags, tagPlace, true);
    }

    public override void OnPause()
    {
        base.OnPause();
        // OnResume found nobody, so there is nothing to take back.
        if (Agent == null)
            return;
        if (_tag != null)
            EngineObject.Destroy(_tag);
        Controllers.SquareAgentActorBoundsCtrl.DeleteInvisibleArea(_InvisibleAreaId);
        Controllers.SquareInputCtr.SetCallBack(null, null, null);
        ShowBubble(true);
        CloseSquareUI(UIType.CommonHandlePanel2, true);
        CloseSquareUI(Panel, true);
        Camera.OnSquareSwiping -= OnSquareSwiping;
        Camera.OnSquareEndSwipe -= OnSquareEndSwipe;
        Camera.OnExitNearZoomGear -= ClosePanel;
        Camera.EndFocusToSquareItem(false, Gears.After);
        // Stops Update, and lets a late end of a swipe find nobody to start from.
        Agent = null;
    }

    public override void Update()
    {
        if (Agent == null)
            return;
        Controllers.SquareAgentActorBoundsCtrl.UpdateInvisibleArea(_InvisibleAreaId, _GetInviableBounds());
        (Agent.View as SquareAvatarView)?.CheckNameBubble();
    }

    bool OnHandleBack()
    {
        ClosePanel();
        return true;
    }

    /// <summary>Back, and whoever follows the selection hears of it.</summary>
    public void ClosePanel()
    {
        // Goes by what the model has selected, not by MDataInfo, and tells listeners only if that
        // is a post.
        if (SquareMdu.Model.SelectItem.Item is SquareShowOffInfo post)
            Messenger.Broadcast(MsgType.SquareShowOffUnSelected, post.UniqueId);
        PopToMapSquareWaitInputNode();
    }

    public void PopToMapSquareWaitInputNode() => SquareMdu.BusinessNodeManager.Push(Home, null);

    /// <summary>Whoever would stand between them and the camera.</summary>
    Bounds _GetInviableBounds()
    {
        // Spans the scope from its near edge to 1.5 in front of the agent. With X from -4 to 4, Y
        // from -2 to 10 and the agent at Z 5, depth is 3.5, so the centre is (0, 0, 0.75) and the
        // size (8, 0, 5.5). If the agent stands nearer than the edge, the size stops at 0 instead
        // of turning negative.
        var (min, max) = Camera.GetScope();
        float depth = Agent.SquareActor.GetPosition().Z - InFront;
        return new(new((min.X + max.X) / 2, 0, (min.Y + depth) / 2), new(max.X - min.X, 0, Math.Max(depth - min.Y, 0)));
    }

    /// <summary>
    /// Up and down on the screen becomes Z on the ground, scaled by the screen's height against
    /// PhoneWidth.
    /// </summary>
    void OnSquareSwiping(Vector2 way) => _targetDirection = new Vector3(way.X, 0, way.Y * Screen.Height / SquareCameraController.PhoneWidth) * SwipeReach;

    void OnSquareEndSwipe()
    {
        var way = _targetDirection;
        // Cleared before any return, so that an end without a new swipe counts as length 0 and is
        // ignored.
        _targetDirection = Vector3.Zero;
        float reach = way.Length();
        // Below 0.5 it was no swipe. Above that the way is stretched to at least 8: a length of 2
        // is multiplied by 4, while 12 stays 12. This also keeps the division from meeting a zero.
        if (reach < ShortestSwipe || Agent?.View is not { } view)
            return;
        // A quick flick hardly moves the camera, and still means the neighbour.
        way *= Math.Max(reach, NextRing) / reach;
        var others = Controllers.SquareAgentCtr.GetAllActiveSquareAgent().Where(other => other != Agent && other.View != null).ToList();
        // The nearest within the sector wins, not the one closest to the swipe's direction. The
        // narrow sector is asked first, and the wide one only if it holds nobody.
        SquareBaseAgent Nearest(float angle) => others.Where(other => SquareFocus.IsPointInSector(other.View.Position, view.Position, way, angle))
            .MinBy(other => Vector3.DistanceSquared(other.View.Position, view.Position));
        // Nobody stands straight above or below.
        if ((Nearest(SquareConstant.SwitchAvatarSectorAngle) ?? Nearest(WideAngle)) is { } next)
            GoNear(next.SquareItemBase, GestureType.swipe);
    }

    void OnSingleClick(Transform touched, ISquareView view, ISquareItemBase item)
    {
        // A tap on the ground, on a photo that opens, or on the one already in focus leaves the
        // node as it is.
        if (item == null || Photos.TryOpen(touched) || item.UniqueId == MDataInfo.UniqueId)
            return;
        if (!GoNear(item, GestureType.click))
            PopToMapSquareWaitInputNode();
    }

    void OnDoubleClick(Transform touched, ISquareView view, ISquareItemBase item)
    {
        SquareAudioPlayHelper.PlayPoke();
        SquareVibrateHelper.PlayVibrate();
        switch (Controllers.SquareAgentCtr.GetSquareAgent(item?.UniqueId))
        {
            case SquareUserAgent user:
                user.Poke();
                break;
            case SquareShowOffAgent post:
                post.Poke();
                break;
        }
    }
}

public static class SquareFocus
{
    /// <summary>
    /// Keys of the intent's extras; whoever reads the intent has to use the same ones.
    /// </summary>
    public const string Post = "SquareShowOffInfo", Person = "SquareUserInfo";

    /// <summary>False for what nobody looks at from near.</summary>
    public static bool Push(BusinessNodeManager<Node> nodes, ISquareItemBase item, GestureType gesture, bool needOpenEchoDetailPanel = false)
    {
        // The item's type decides on the node and the data it gets. The echo flag reaches posts
        // only.
        if (item is SquareUserInfo user)
            nodes.Push(Node.MapSquareUserFocusNode, new BusinessNodeIntent().PutExtra(Person,
                new MapSquareUserFocusNodeCreateData { SquareUserInfo = user, GestureType = gesture }));
        else if (item is SquareShowOffInfo post)
            nodes.Push(Node.MapSquareFocusNode, new BusinessNodeIntent().PutExtra(Post,
                new MapSquareFocusNodeCreateData { SquareShowOffInfo = post, GestureType = gesture, NeedOpenEchoDetailPanel = needOpenEchoDetailPanel }));
        else
            return false;
        return true;
    }

    /// <param name="way">Where to, and how far.</param>
    public static bool IsPointInSector(Vector3 point, Vector3 centre, Vector3 way, float sector = SquareConstant.SwitchAvatarSectorAngle)
    {
        var to = point - centre;
        float far = to.Length(), reach = way.Length();
        // The length of way is the radius, so whoever stands beyond it is out whatever the angle.
        if (far > reach)
            return false;
        float both = far * reach;
        // Angle between the two in degrees. For a point 3 across and 3 ahead and a way straight
        // ahead it is 45, which fits a sector of 100 but not one of 80. The clamp keeps rounding
        // from pushing the cosine past 1, where Acos gives NaN; a point on the centre counts as
        // straight ahead.
        float angle = both < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(to, way) / both, -1, 1)) / Angles.ToRadians;
        return angle <= sector / 2;
    }
}

/*
 * Holds what the screens with the avatar share: access to controllers and data, the camera move,
 * the status bubbles and the change of idle actions. A subclass supplies CameraFor, and TakeSpace
 * uses it to frame the avatar anew when the host reports another space. There is one camera tween
 * per node, replaced by each new move and killed on pause. The time stamp of the last action
 * change is shared with subclasses, which may set it to hold the next change back.
 */
using System;
using System.Numerics;
using Newtonsoft.Json.Linq;

/// <summary>What both screens of the square of two have in common: they look at whoever stands there, and give them something to do.</summary>
public abstract class IntimateSquareStageNode : SquareBusinessNode
{
    const string SpaceEvent = "XEventHomePageSpace";
    const long RefreshActionAnimInterval = 300000;
    const float CameraSeconds = 1;

    protected long _lastRefreshActionAnimTimeStamp;
    Sequence cameraTween;

    public SquareControllerGroup ControllerGroup => SquareMdu.ControllerGroup;
    public SquareDataCtr SquareDataCtrl => ControllerGroup.SquareDataCtr;
    public SquareILCtrl SquareILCtrl => ControllerGroup.SquareILCtrl;
    public SquareModel SquareModel => SquareMdu.Model;

    /// <summary>
    /// Null while the user's item is not loaded or is of another type, so callers test it before
    /// use.
    /// </summary>
    protected SquareStatePostInfo MyPost => SquareModel.GetSquareItemByKey(DataManager.GetMyUid()) as SquareStatePostInfo;

    /// <summary>What the phone app leaves free; null when it says nothing.</summary>
    protected HomeSpace Space => SquareModel.EnterIntimateSquareParams?.Space;

    protected abstract CameraConfigModel CameraFor(SquareStatePostInfo post);

    public override void OnCreate()
    {
        base.OnCreate();
        Life.HearHost(SpaceEvent, TakeSpace);
    }

    /// <summary>The window has another shape.</summary>
    void TakeSpace(JToken body)
    {
        // A message that cannot be read as a space is dropped and the last one stays in force.
        if (SquarePositionCtr.Read<HomeSpace>(body) is not { } space)
            return;
        SquareModel.EnterIntimateSquareParams.Space = space;
        // Jumps, since a glide would show the wrong framing for the new window. An inactive node
        // only stores the space.
        if (IsNodeActive() && MyPost is { } post)
            MoveCamera(CameraFor(post), true);
    }

    public override void OnPause()
    {
        base.OnPause();
        // The camera is shared, so a paused screen must not go on moving it under the next one.
        cameraTween?.Kill();
        cameraTween = null;
    }

    /// <summary>The data of the square; the pending question goes on.</summary>
    public void Retry() => SquareDataCtrl.LoadIntimateSquareData();

    /// <summary>Statuses, partners and their hearts change on other pages, too.</summary>
    protected void AskForNews()
    {
        // With nothing cached there is nothing to refresh, so the whole load runs again.
        if (SquareModel.CachedStatePostInfo == null)
            Retry();
        else
            SquareDataCtrl.RefreshViewByCouple();
    }

    protected void SetIsShowPlayerNameBubble(bool isShow) =>
        ControllerGroup.SquareAgentCtr.GetSquareAgentFirst<SquareStatePostAgent>()?.SetIsShowPlayerNameBubble(isShow);

    protected void ShowBubble(bool mine, bool partners)
    {
        if (SquareMdu.SquareDisplayGroup.SquareStatePostDisplay.TryGetSquareStatePostView(DataManager.GetMyUid(), out var view))
            view.SetSmallBubbleActive((mine, partners));
    }

    /// <param name="isAtOnce">Nobody has seen anything yet.</param>
    protected void MoveCamera(CameraConfigModel to, bool isAtOnce, Action moved = null)
    {
        // A running move would pull the camera against the new one.
        cameraTween?.Kill();
        cameraTween = null;
        var (rotation, controller) = (Angles.ToRotation(to.CameraRotation), ControllerGroup.SquareCameraCtrl);
        controller.Enabled = false;
        var camera = SquareMdu.Camera;
        if (isAtOnce)
        {
            (camera.Transform.Position, camera.Transform.Rotation, camera.OrthographicSize) = (to.CameraPosition, rotation, to.CameraSize);
            Follow();
            return;
        }
        // Already there within .001 in place and size: no tween starts, and moved is not called
        // either.
        if (Vector3.Distance(camera.Transform.Position, to.CameraPosition) < .001f && MathF.Abs(camera.OrthographicSize - to.CameraSize) < .001f)
            return;
        cameraTween = controller.TweenCameraTo(to.CameraPosition, rotation, to.CameraSize, CameraSeconds);
        // The floor has to fit the view at each step, not just at the end; moved therefore runs
        // many times during one tween.
        cameraTween.OnUpdate(Follow);
        cameraTween.OnComplete(Follow);

        void Follow()
        {
            ControllerGroup?.SquareGroundCtrl.UpdateFloorSize();
            moved?.Invoke();
        }
    }

    /// <summary>Whoever has nothing to say does something else after some minutes.</summary>
    /// <param name="changed">Runs when they do.</param>
    protected void _TryRefreshActionAnim(Action changed = null)
    {
        // A status with an action of its own, or with a partner's ResidentID, keeps its action. A
        // post without a status, or with a status that has neither, may change.
        if (MyPost is not { } post || post.HasState && (!string.IsNullOrEmpty(post.ActionAssetId) || !string.IsNullOrEmpty(post.Partner?.ResidentID)))
            return;
        long now = TimeUtility.GetTimeStamp();
        // The difference must exceed the interval: 300000 changes nothing, 300001 does.
        if (now - _lastRefreshActionAnimTimeStamp > RefreshActionAnimInterval)
        {
            // If no random action is found, the old one stays. It is set before changed runs, so
            // that a camera update there already sees the new action.
            post._randomAction = ControllerGroup.SquareRandomAnimCtr.GetRandomAnim(post.HaveCouple) ?? post._randomAction;
            _lastRefreshActionAnimTimeStamp = now;
            changed?.Invoke();
        }
        // Runs even when no new action was picked, so the avatar is refreshed with the one it has.
        ControllerGroup.SquareAgentCtr.GetSquareAgent<SquareStatePostAgent>(post.UniqueId)?.RefreshActionAnim();
    }
}

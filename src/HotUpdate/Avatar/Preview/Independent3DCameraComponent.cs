/*
 * Passes the gestures made on a picture to an Independent3DCameraController and moves that
 * controller on once a frame. Update feeds the input handling of the base class, which calls the
 * Handle methods here; these forward swipes, pinches and clicks, and the controller turns them
 * into targets. LateUpdate then lets the controller bring the subject nearer to those targets.
 * SetCameraController has to be called before gestures have any effect.
 */
using System.Numerics;

/// <summary>Feeds the gestures on a preview's picture to its controller.</summary>
public class Independent3DCameraComponent : BaseIndependent3DSceneController
{
    /// <summary>
    /// Null until SetCameraController is called; gestures that come earlier are dropped.
    /// </summary>
    [Runtime] Independent3DCameraController _cameraController;
    [Runtime] bool _noNeedCheckUI;

    protected override bool HandleTap => true;

    public void SetCameraController(Independent3DCameraController cameraController, Camera mCamera)
    {
        // Limits, switches and angles live in the controller, so those set on a former one have to
        // be set again.
        _cameraController = cameraController;
        MainCamera = mCamera;
    }

    public void SetInitRotate(float rotate) => _cameraController?.SetInitRotate(rotate);
    public void SetRotate(float rotate) => _cameraController?.SetRotate(rotate);
    public void SetSize(float size) => _cameraController?.SetSize(size);
    public void SetEnableScale(bool enable) => _cameraController?.SetEnableScale(enable);
    public void SetEnableRotate(bool enable) => _cameraController?.SetEnableRotate(enable);
    public void SetEnableSwipe(bool enable) => _cameraController?.SetEnableSwipe(enable);
    /// <summary>
    /// Unlike the setters above, this one and SetNeedLimitRotate throw when no controller is set.
    /// </summary>
    public void SetRotateRange(Vector2 range) => _cameraController.SetRotateRange(range);
    public void SetNeedLimitRotate(bool b) => _cameraController.NeedLimitRotate = b;
    public void SetNoNeedCheckUI(bool value) => _noNeedCheckUI = value;

    /// <summary>
    /// With the flag set a touch counts as beside the UI wherever it lands, and no raycast is made.
    /// </summary>
    protected override bool IsOverUI() => !_noNeedCheckUI && RaycastUtility.IsPointerOverUIObject();

    /// <summary>
    /// While a tap is under way GestureDelta is at most 1/15 s, so a frame of 0.4 s does not by
    /// itself use up the 0.3 s a tap may last.
    /// </summary>
    void Update() => HandleInput(GestureDelta);

    /// <summary>
    /// Runs after Update, so the gestures of this frame already count, and with the full frame
    /// time, not the shortened one.
    /// </summary>
    void LateUpdate() => _cameraController?.OnUpdate(Time.Delta);

    public override bool HandleSwipeGesture(float dx, float dy, Vector2 pos)
    {
        _cameraController?.OnSwipe(dx, dy);
        // True reports the gesture as used, even when there is no controller to take it.
        return true;
    }

    public override bool HandleSwipeEndGesture()
    {
        _cameraController?.OnSwipeEnd();
        return true;
    }

    public override bool HandlePinchGesture(float dp, float dx, float dy)
    {
        _cameraController?.OnPinch(dp, dx, dy);
        return true;
    }

    public override bool HandlePinchEndedGesture()
    {
        _cameraController?.OnPinchEnd();
        return true;
    }

    public override bool HandleSceneClickEvent(SceneObject picked)
    {
        _cameraController?.OnClick(picked);
        return true;
    }

    public override bool HandleSceneDoubleClickEvent(SceneObject picked)
    {
        _cameraController?.OnDoubleClick(picked);
        return true;
    }

    public override bool HandleSceneClickEvent(RaycastHit[] hits)
    {
        _cameraController?.OnClickAll(hits);
        // The base gets the hits as well and gives the answer, so its own handling of them still
        // takes place.
        return base.HandleSceneClickEvent(hits);
    }

    public override void HandleSwipeUpGesture() => _cameraController?.OnHandleSwipeUp();

    public override void HandleSwipeDownGesture() => _cameraController?.OnHandleSwipeDown();
}

/*
 * Gives SubjectController the behaviour of a preview box: gestures can be switched off, turning
 * can be limited, and a released swipe turns back to a default angle. The overrides check the
 * switches and leave it to the base to set targets, which OnUpdate then approaches frame by frame.
 * During OnUpdate the base calls back into SizeMoved and LimitRotation, where the callbacks about
 * scaling and the limits of turning have their place.
 */
using System;
using System.Numerics;

/// <summary>Shows the subject of a preview box. Let go, it turns back.</summary>
public class Independent3DCameraController(
    Transform cameraTransform, Action<SceneObject> onClickCallback = null, Action<SceneObject> onDoubleClickCallback = null,
    Action onSwipeDownCallback = null, Action onSwipeUpCallback = null, Action<RaycastHit[]> onClickAllCallback = null, bool fullRebound = false)
    : SubjectController(cameraTransform)
{
    static readonly SwitchParameter[] Parameters =
    [
        new(1, 0.999f, 1.78f, 2, 1.999f, 2.001f),
        new(1.6f, 1.599f, 2.56f, 0.7f, 0.699f, 0.701f),
        new(1.78f, 1.779f, 1.781f, 0.41f, 0.409f, 3),
        new(1, 1, 1, 2, 1.999f, 2.001f),
    ];

    float _defaultRotate, _minLimitedRotate = -90, _maxLimitedRotate = 90;
    /// <summary>
    /// Filled when a pinch starts; SizeMoved runs and clears it.
    /// </summary>
    Action _scaleEndCallback;

    public bool EnableRotate { get; set; } = true;
    public bool EnableScale { get; set; } = true;

    /// <summary>Whether quick moves up and down are told.</summary>
    public bool EnableSwipe { get; set; } = true;
    public bool NeedLimitRotate { get; set; }

    public Action OnEnterScale { get; set; }

    /// <summary>Once after a pinch, when the size has settled.</summary>
    public Action OnExistScale { get; set; }
    public Action OnUpdateScale { get; set; }

    /// <summary>
    /// Row 0 lets a released size stay between 0.999 and 1.78. Row 3 has 1 for both ends, so with
    /// fullRebound a size of 1.5 goes back to 1.
    /// </summary>
    protected override SwitchParameter Row => Parameters[fullRebound ? 3 : 0];

    public void SetEnableRotate(bool enable) => EnableRotate = enable;
    public void SetEnableScale(bool enable) => EnableScale = enable;
    public void SetEnableSwipe(bool enable) => EnableSwipe = enable;
    /// <summary>
    /// X is the lower end and Y the upper, in degrees. They count only while NeedLimitRotate is
    /// set.
    /// </summary>
    public void SetRotateRange(Vector2 range) => (_minLimitedRotate, _maxLimitedRotate) = (range.X, range.Y);
    public virtual void SetInitRotate(float rotate) => _defaultRotate = _shadow.Rotate = rotate;

    public void SetRotate(float rotate)
    {
        // Shown angle, target and resting angle become the same and the speed 0, so nothing
        // glides. The transform itself follows with the next OnUpdate.
        _shadow.Rotate = _currentParam.Rotate = _defaultRotate = rotate;
        _currentMmt.Rotate = 0;
    }

    public void SetSize(float size)
    {
        _shadow.Size = _currentParam.Size = size;
        _currentMmt.Size = 0;
    }

    public Vector3 GetScaleMultiple() => new(_shadow.Size);

    public void OnClick(SceneObject picked) => onClickCallback?.Invoke(picked);
    public void OnDoubleClick(SceneObject picked) => onDoubleClickCallback?.Invoke(picked);
    public void OnClickAll(RaycastHit[] hits) => onClickAllCallback?.Invoke(hits);

    public void OnHandleSwipeUp()
    {
        if (EnableSwipe)
            onSwipeUpCallback?.Invoke();
    }

    public void OnHandleSwipeDown()
    {
        if (EnableSwipe)
            onSwipeDownCallback?.Invoke();
    }

    public override void OnSwipe(float dx, float dy)
    {
        // Switched off, this stops raising and lowering by a swipe too, as the base handles both
        // directions in one call.
        if (EnableRotate)
            base.OnSwipe(dx, dy);
    }

    public override void OnPinch(float dp, float dx, float dy)
    {
        if (EnableScale)
            base.OnPinch(dp, dx, dy);
    }

    public override void OnSwipeEnd()
    {
        // The base checks _swiping as well, but that ends only its own method; without the check
        // here an end with no swipe would still send the subject home.
        if (!EnableRotate || !_swiping)
            return;
        base.OnSwipeEnd();
        // Has to follow the base call, which sets the mode to Free and would undo Target. Only the
        // angle goes home: with a default of 30, a subject swiped to 100 turns back to 30, while
        // its height stays free.
        _currentParam.Rotate = _defaultRotate;
        _rotateMode = CameraHelper.UpdateMode.Target;
    }

    public override void OnPinchEnd()
    {
        if (EnableScale)
            base.OnPinchEnd();
    }

    protected override void PinchStarted()
    {
        OnEnterScale?.Invoke();
        // Read after OnEnterScale has run, so a handler that is set in there still counts for this
        // pinch.
        _scaleEndCallback = OnExistScale;
    }

    protected override void SizeMoved(bool moved)
    {
        if (moved)
        {
            OnUpdateScale?.Invoke();
            return;
        }
        var ended = _scaleEndCallback;
        // Cleared before the call, so the callback runs once for each pinch although SizeMoved
        // reports every still frame.
        _scaleEndCallback = null;
        ended?.Invoke();
    }

    protected override void LimitRotation(ref float rotate, ref float mmt)
    {
        if (NeedLimitRotate)
            CameraHelper.Clamp(ref rotate, ref mmt, _minLimitedRotate, _maxLimitedRotate);
    }
}

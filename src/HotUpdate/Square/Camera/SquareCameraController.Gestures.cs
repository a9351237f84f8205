/*
 * Turns swipes, pinches and taps into goals for the camera and events for its listeners. The
 * handlers don't move the camera themselves: they write _currentParam and a mode, and Smooth
 * brings the picture there in LateUpdate. A swipe pans over the square, but only nudges the view
 * while somebody is followed or the gear is Near. The first step of a pan or a pinch takes over
 * what is on screen, and the end handler chooses where the camera comes to rest, so a gesture that
 * has begun must also be ended.
 */
using System;
using System.Numerics;

// What fingers do.
public partial class SquareCameraController
{
    const float FarWay = 15, NearWay = 7.5f, DepthWay = 1.9f, LongestStep = 15, UsualRate = 30, Resistance = 0.3f;
    const float NudgeSpeed = 0.7f, NudgePart = 0.15f, BackInside = 0.1f;

    /// <summary>Of a phone in pixels: a finger's way near somebody counts the same on every screen.</summary>
    public const float UsualWidth = 1080;

    /// <summary>Of a phone as high as the window, in pixels. A wide window shows more, and moves as a phone does.</summary>
    public static float PhoneWidth => MathF.Min(Screen.Width, Screen.Height * (6 / 13f));

    const float NearMax = 0.1f, LimitDamping = 0.875f, LeastPinch = 0.95f, MostPinch = 2;

    [Runtime] bool _isPanning, _swipingPosition, _isZooming;
    /// <summary>
    /// The broadCast flags hold what listeners were last told, so that a message goes out on a
    /// change and not on each step.
    /// </summary>
    [Runtime] bool isOutSize, broadCastZoomEnterLimit, broadCastZoomMax;

    bool IsInGesture => _isPanning || _swipingPosition || _isZooming;

    protected override bool HandleTap => true;

    protected override bool IsOverUI(int fingerId, Vector2 position) => RaycastUtility.IsPointerOverUIObject(position);

    void Update() => HandleInput(GestureDelta);

    protected override void OnUpdate()
    {
        // The cheap questions come first: without a listener, or over the UI, no ray is cast.
        if (Input.IsPointerPressed && PressClick != null && !RaycastUtility.IsPointerOverUIObject()
            && ProcessRaycast(targetCamera.ScreenRay(Input.PointerPosition), out var hit) && hit.Collider != null)
            PressClick(hit.Collider.Transform);
    }

    /// <summary>
    /// Judged by _lastStartPos, not by where the pointer is now. Over the UI it still returns true,
    /// but tells nobody.
    /// </summary>
    public override bool HandleSceneClickEvent(SceneObject picked)
    {
        if (!RaycastUtility.IsPointerOverUIObject(_lastStartPos))
            SingleClick?.Invoke(picked.Transform);
        return true;
    }

    public override bool HandleSceneDoubleClickEvent(SceneObject picked)
    {
        if (!RaycastUtility.IsPointerOverUIObject(_lastStartPos))
            DoubleClick?.Invoke(picked.Transform);
        return true;
    }

    public override bool HandleSwipeGesture(float dx, float dy, Vector2 pos)
    {
        OnSquareBeginSwipe?.Invoke(new(dx, dy));
        if (_moveMode != CameraHelper.UpdateMode.Follow && TargetZoomGear != CameraZoomGear.Near)
        {
            if (!_isPanning)
            {
                _isPanning = true;
                // The goal may still be ahead of the picture. Without this the first step would
                // add to that goal, and the camera would run on to it.
                _currentParam.Position = _shadow.Position;
            }
            OnMove(dx, dy);
        }
        else
        {
            Nudge(dx, dy);
        }
        return true;
    }

    void OnMove(float dx, float dy)
    {
        isReturnEdge = false;
        _moveMode = isOutRange ? CameraHelper.UpdateMode.KalmanKey : CameraHelper.UpdateMode.Target;
        _currentMoveFactors = MoveFactorsFast;
        // Beyond the soft edge only the way across that edge is hard: at the left or right, 50
        // pixels of dx count as 15, and dy stays whole.
        if (isOutRange && _refreshDirection is RefreshDirection.Left or RefreshDirection.Right)
            dx *= Resistance;
        else if (isOutRange)
            dy *= Resistance;
        // Asks where this step would lead, and notes the edge in _refreshDirection if that is
        // outside. Only then is the step cut, to 15 pixels at 30 frames a second or more, and to
        // 45 at 10.
        if (CalculateRefreshDirection(_currentParam.Position + WayOf(dx, dy), GetSoftRange()))
        {
            // On a slow computer a step takes longer, and may lead farther.
            float longest = LongestStep * MathF.Max(1, Time.Delta * UsualRate);
            (dx, dy) = (Math.Clamp(dx, -longest, longest), Math.Clamp(dy, -longest, longest));
        }
        _currentParam.Position += WayOf(dx, dy);
    }

    Vector2 WayOf(float dx, float dy)
    {
        // On a screen of 1080 x 2340, 108 pixels are a tenth of PhoneWidth: 1.5 units sideways in
        // Far and 0.75 otherwise, and 1.9 times that in depth. The sign is turned because the
        // ground goes with the finger.
        float way = (TargetZoomGear == CameraZoomGear.Far ? FarWay : NearWay) / PhoneWidth;
        return new(-way * dx, -way * DepthWay * dy);
    }

    void Nudge(float dx, float dy)
    {
        // While this is set, Smooth doesn't put the goal back on the followed one, so the nudge
        // can add up. HandleSwipeEndGesture clears it, and the view returns.
        _swipingPosition = true;
        _currentMoveFactors = MoveFactorsSlow;
        // With PhoneWidth 1080 and a frame of 1/30 s, 60 pixels give 1.4, of which NudgePart lets
        // 0.21 units through.
        var way = -new Vector2(dx, dy) * (UsualWidth / PhoneWidth * Time.Delta * NudgeSpeed);
        if (_followTarget == null || way == Vector2.Zero)
            return;
        _currentParam.Position += NudgePart * way;
        var ahead = _cameraTransform.Forward;
        // Where the camera would stand with the followed one in the middle. Listeners get the
        // distance from there, with this step already added.
        var centered = GroundOf(_followTarget.GetPosition()) + _focusSquareItemOffset - CameraDistance * new Vector2(ahead.X, ahead.Z);
        // Of a quick flick the camera hasn't followed anything yet.
        OnSquareSwiping?.Invoke(GroundOf(_cameraTransform.Position) + NudgePart * way - centered);
    }

    public override bool HandleSwipeEndGesture()
    {
        OnSquareEndSwipe?.Invoke();
        _swipingPosition = false;
        if (!_isPanning)
            return true;
        // Has to be cleared before ClampPosition, which otherwise allows the hard scope and tells
        // of the edge as during a pull.
        _isPanning = false;
        _moveMode = CameraHelper.UpdateMode.Free;
        _currentMoveFactors = MoveFactorsSlow;
        if (ClampPosition(ref _currentParam.Position))
        {
            _moveMode = CameraHelper.UpdateMode.Target;
            var (min, max) = GetSoftRange();
            // The goal lies 0.1 inside the soft edge, so that the way back doesn't end on the edge
            // itself.
            _currentParam.Position = Clamp(_currentParam.Position, min + new Vector2(BackInside), max - new Vector2(BackInside));
            // Lets ClampPosition keep to the hard scope on the way back. Otherwise the picture
            // would jump to the soft edge in the next frame.
            isReturnEdge = true;
        }
        // A direction stays noted after the point has come inside again, so None means that no
        // edge was passed since the last reset.
        if (_refreshDirection == RefreshDirection.None)
            return true;
        broadCastOutOfRange = broadCastAtEdge = false;
        var direction = _refreshDirection;
        if (isOutRangeNeedRefreshSquare)
            Messenger.Broadcast(MsgType.SquareBoundaryStopsSliding, direction);
        Messenger.Broadcast(MsgType.SquareSlidesEnterTheBorders, direction);
        isOutRangeNeedRefreshSquare = false;
        _refreshDirection = RefreshDirection.None;
        return true;
    }

    public override bool HandlePinchGesture(float dp, float dx, float dy)
    {
        if (!_isZooming)
        {
            _isZooming = true;
            // As with a pan, begins at the size on screen and not at one still being approached.
            _currentParam.Size = _shadow.Size;
        }
        _scaleMode = CameraHelper.UpdateMode.KalmanKey;
        // Clamps what earlier steps have led to. The division below may pass the limits again
        // until the next step; the size on screen is clamped by Smooth.
        if (!IsLockZoomGear)
            _currentParam.Size = Math.Clamp(_currentParam.Size, MinSize, MaxSize);
        isOutSize = _currentParam.Size >= FarSize;
        if (isOutSize != broadCastZoomEnterLimit)
            Messenger.Broadcast((broadCastZoomEnterLimit = isOutSize) ? MsgType.SquareCameraZoomEnterLimit : MsgType.SquareCameraZoomExitLimit);
        bool isMost = MathF.Abs(_currentParam.Size - MaxSize) < NearMax;
        if (isMost != broadCastZoomMax)
            Messenger.Broadcast((broadCastZoomMax = isMost) ? MsgType.SquareCameraZoomMax : MsgType.SquareCameraZoomReturn);
        // Fingers moving apart give dp above 1 and a smaller size: 8 / 1.25 = 6.4. From FarSize
        // on, only an eighth of the change counts: 0.8 becomes 0.975. One step can at most halve
        // the size or enlarge it by about 5%.
        _currentParam.Size /= Math.Clamp(isOutSize ? dp + (1 - dp) * LimitDamping : dp, LeastPinch, MostPinch);
        return true;
    }

    public override bool HandlePinchEndedGesture()
    {
        if (!_isZooming)
            return true;
        _isZooming = false;
        var gear = CalculateCamaraGear(_currentParam.Size);
        // A pinch alone doesn't lead into Near; from the other gears it stops at Middle.
        if (gear == CameraZoomGear.Near && TargetZoomGear != CameraZoomGear.Near)
            gear = CameraZoomGear.Middle;
        // Comes before TargetZoomGear changes, because LeaveNear still needs the old gear.
        if (gear > TargetZoomGear)
            LeaveNear();
        if (broadCastZoomMax)
            Messenger.Broadcast(MsgType.OpenNativeMapFromSquare);
        if (broadCastZoomEnterLimit)
            Messenger.Broadcast(MsgType.SquareCameraZoomExitLimit);
        broadCastZoomMax = broadCastZoomEnterLimit = isOutSize = false;
        if (!IsLockZoomGear)
        {
            TargetZoomGear = gear;
            OnChangeCameraGear?.Invoke(gear);
        }
        _scaleMode = CameraHelper.UpdateMode.Target;
        // Springs to the size of the gear, whatever the fingers left. With a locked zoom that is
        // the size from before the pinch.
        _currentParam.Size = CurrentSize;
        return true;
    }

    /// <summary>Whoever was looked at goes out of the middle.</summary>
    void LeaveNear()
    {
        bool isFollowing = _moveMode == CameraHelper.UpdateMode.Follow;
        if (isFollowing)
        {
            // Follow must end together with its target, since Smooth asks _followTarget for a
            // position in that mode without a null check.
            _moveMode = CameraHelper.UpdateMode.Free;
            _followTarget = null;
            _angleMode = CameraHelper.UpdateMode.Target;
            _currentParam.Angle = Vector2.Zero;
            _currentParam.UIOffset = 0;
        }
        if (isFollowing || TargetZoomGear == CameraZoomGear.Near)
            OnExitNearZoomGear?.Invoke();
    }

    /// <summary>Ends what the fingers have begun.</summary>
    public void CheckGesture()
    {
        if (_isPanning)
            HandleSwipeEndGesture();
        if (_isZooming)
            HandlePinchEndedGesture();
    }
}

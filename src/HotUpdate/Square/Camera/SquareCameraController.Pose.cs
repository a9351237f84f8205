/*
 * Brings the picture from where it is to the goal, frame by frame in Smooth or at once in
 * ApplyTarget. Both start from a copy of _shadow, the pose last shown, and hand the result to
 * SetCameraParam, which stores it and places the camera. Each placing ends in ReportRange, which
 * decides whether listeners must hear of a new range. Since that costs time, it waits until the
 * camera is nearly still and has gone far enough.
 */
using System;
using System.Numerics;
using static CameraHelper;

// How it comes to where it is to be.
public partial class SquareCameraController
{
    const float LowestPitch = 19, PitchOfSize = 10, StatusTangent = 0.36397f;
    const float Moving = 0.1f, StillFor = 0.3f;

    [Runtime] double _lastMoving;

    void LateUpdate()
    {
        // Before Init there is no goal to go to, and in a frame without time nothing may move.
        if (SquareMdu != null && Time.Delta > 0)
            Smooth(Time.Delta);
    }

    public CameraParameter GetCameraParam()
    {
        // The angles are wrapped in _shadow itself, but the caller gets a copy of the struct;
        // changes to it count only after SetCameraParam.
        _shadow.Angle = new(Angles.Wrap(_shadow.Angle.X), Angles.Wrap(_shadow.Angle.Y));
        return _shadow;
    }

    void Smooth(float delta)
    {
        var shown = GetCameraParam();
        UpdateValue(_scaleMode, ref shown.Size, ref _currentMmt.Size, _currentParam.Size, delta, ScaleFactors, KalmanFactor);
        // The goal goes along with the followed one, so it is read anew each frame, before the
        // position is brought closer. A nudge holds it still.
        if (_moveMode == UpdateMode.Follow && !_swipingPosition)
            _currentParam.Position = GroundOf(_followTarget.GetPosition()) + _focusSquareItemOffset;
        UpdateValue(_moveMode, ref shown.Position.X, ref _currentMmt.Position.X, _currentParam.Position.X, delta, _currentMoveFactors, KalmanFactor);
        UpdateValue(_moveMode, ref shown.Position.Y, ref _currentMmt.Position.Y, _currentParam.Position.Y, delta, _currentMoveFactors, KalmanFactor);
        UpdateValue(_angleMode, ref shown.Angle, ref _currentMmt.Angle, _currentParam.Angle, delta, AngleFactors, KalmanFactor);
        // Has to come before the approach to StatusOffset, whose goal it writes.
        ApplyStatusOffset();
        Approach(ref shown.UIOffset, ref _currentMmt.UIOffset, _currentParam.UIOffset);
        Approach(ref shown.StatusOffset.X, ref _currentMmt.StatusOffset.X, _currentParam.StatusOffset.X);
        Approach(ref shown.StatusOffset.Y, ref _currentMmt.StatusOffset.Y, _currentParam.StatusOffset.Y);
        Approach(ref shown.StatusSize, ref _currentMmt.StatusSize, _currentParam.StatusSize);
        CameraHelper.Clamp(ref shown.Size, ref _currentMmt.Size, MinSize, MaxSize);
        // Also sets isOutRange for the next drag and, during a pan, sends the messages about the
        // edge. They therefore depend on the place shown, not on the goal.
        ClampPosition(ref shown.Position);
        CameraHelper.Clamp(ref shown.Angle.X, ref _currentMmt.Angle.X, MinAngleX, MaxAngleX);
        CameraHelper.Clamp(ref shown.Angle.Y, ref _currentMmt.Angle.Y, MinAngleY, MaxAngleY);
        var left = Vector2.Abs(shown.Position - _currentParam.Position);
        if (focusOnAvatar && left.X < Moving && left.Y < Moving)
        {
            // Cleared before the event, so one focus is reported once. Listeners run before this
            // frame's pose is set.
            focusOnAvatar = false;
            OnSquareFocusAvatarEnd?.Invoke();
        }
        SetCameraParam(shown, false);

        void Approach(ref float value, ref float momentum, float target) =>
            UpdateValue(UpdateMode.Target, ref value, ref momentum, target, delta, UIFactors, KalmanFactor);
    }

    /// <summary>Is there at once.</summary>
    public void ApplyTarget()
    {
        // Only what is in Target mode jumps; a position in Follow or Free stays. Momentum goes to
        // zero so that nothing glides on afterwards.
        var next = GetCameraParam();
        bool hasChanged = false;
        if (_angleMode == UpdateMode.Target)
        {
            (next.Angle, _currentMmt.Angle, _angleMode) = (_currentParam.Angle, Vector2.Zero, UpdateMode.Free);
            hasChanged = true;
        }
        if (_scaleMode == UpdateMode.Target)
        {
            (next.Size, _currentMmt.Size, _scaleMode) = (_currentParam.Size, 0, UpdateMode.Free);
            hasChanged = true;
        }
        if (_moveMode == UpdateMode.Target)
        {
            (next.Position, _currentMmt.Position, _moveMode) = (_currentParam.Position, Vector2.Zero, UpdateMode.Free);
            _currentMoveFactors = MoveFactorsSlow;
            hasChanged = true;
        }
        // The panel values have no mode of their own, so the difference from the goal decides.
        if (next.UIOffset != _currentParam.UIOffset)
        {
            (next.UIOffset, _currentMmt.UIOffset) = (_currentParam.UIOffset, 0);
            hasChanged = true;
        }
        ApplyStatusOffset();
        if (!TooSmall(next.StatusOffset - _currentParam.StatusOffset))
        {
            next.StatusOffset = _currentParam.StatusOffset;
            hasChanged = true;
        }
        if (!hasChanged && next.StatusSize == _currentParam.StatusSize)
            return;
        next.StatusSize = _currentParam.StatusSize;
        // A jump of more than 0.1 counts here as moving and isn't reported. The call after it says
        // 0, so the new range can be told without waiting for another frame.
        SetCameraParam(next, false);
        // It stands still already.
        ReportRange(0, false);
    }

    void SetCameraParam(in CameraParameter p, bool isFirst)
    {
        // Must be measured before _shadow is overwritten.
        float moved = Vector2.Distance(p.Position, _shadow.Position);
        _shadow = p;
        // With Size 4 and StatusSize 0.8, a UIOffset of 1 shows 3.2, 0.5 shows 3.6, and 0 leaves
        // 4.
        targetCamera.OrthographicSize = p.Size * (1 - p.UIOffset + p.UIOffset * p.StatusSize);
        // The farther out, the steeper: 19 degrees up to size 4, 24 at 6.2, and 29 from 8.4 on,
        // plus the angle's own X.
        float pitch = p.Angle.X + LowestPitch + Math.Clamp((p.Size - NearSize) / (FarSize - NearSize), 0, 1) * PitchOfSize;
        _cameraTransform.Rotation = Angles.ToRotation(pitch, p.Angle.Y, 0);
        float k = StatusTangent / MathF.Tan(pitch * Angles.ToRadians) * p.UIOffset * p.StatusOffset.Y, u = p.UIOffset * p.StatusOffset.X;
        var (sin, cos) = MathF.SinCos(p.Angle.Y * Angles.ToRadians);
        // Turns the panel's shift by the yaw, so that it stays sideways and in depth as the viewer
        // sees it. The rotation must be set by now, because Forward is read from it.
        _cameraTransform.Position = new Vector3(u * cos + k * sin + p.Position.X, TargetHeight, k * cos - u * sin + p.Position.Y)
            - CameraDistance * _cameraTransform.Forward;
        ReportRange(moved, isFirst);
    }

    /// <summary>Somebody in sight is missing.</summary>
    public void LookAgain()
    {
        // During a gesture ReportRange sees to it, once the fingers rest.
        if (IsInGesture)
            return;
        (_lastPosition, _lastRadius) = (_shadow.Position, new(_xRadius, _yRadius));
        BroadcastRangeChange();
    }

    void ReportRange(float moved, bool isFirst)
    {
        bool isTime = moved <= Moving;
        if (IsInGesture)
        {
            if (moved > Moving)
                _lastMoving = Time.Now;
            // In a gesture one slow frame isn't enough: there must have been no step above 0.1 for
            // 0.3 seconds.
            isTime = moved <= Moving && Time.Now - _lastMoving >= StillFor;
        }
        var way = Vector2.Abs(_shadow.Position - _lastPosition);
        var radius = new Vector2(_xRadius, _yRadius);
        // Half a radius is enough in depth: with a _yRadius of 8, more than 4 units. A changed
        // radius, as after resizing the window, counts without any way.
        bool isFar = isTime && (way.X > radius.X || way.Y > radius.Y * 0.5f || radius != _lastRadius);
        // The first pose is remembered even when it isn't reported, so later ways are measured
        // from it.
        if (!isFar && !isFirst)
            return;
        (_lastPosition, _lastRadius) = (_shadow.Position, radius);
        if (isFar)
            BroadcastRangeChange();
    }
}

/*
 * Moves the angle, height and size of a subject smoothly towards targets. Gestures and
 * SwitchSpriteCamera change only the targets in _currentParam and the modes; OnUpdate, meant to
 * run once a frame, carries the shown values in _shadow after them, with their speeds in
 * _currentMmt. A mode is KalmanKey while fingers move, Free once they let go and Target on the way
 * to a fixed value. SetCameraParam writes the outcome to the transform, and derived classes supply
 * Row and may narrow the limits.
 */
using System;
using System.Numerics;
using static CameraHelper;

/// <summary>
/// Serves for targets, speeds and shown values alike. Rotate is in degrees and Size is a scale
/// factor.
/// </summary>
public struct CameraParameter
{
    public float Rotate, Height, Size;
}

/// <summary>A view of the subject, and how far a person may leave it.</summary>
public readonly record struct SwitchParameter(float Size, float MinSize, float MaxSize, float Height, float MinHeight, float MaxHeight);

public enum LookMode { BODY, FULL, HEAD, MIDDLE, FEET }

/// <summary>Turns, raises and zooms one subject before a camera that stands still.</summary>
public abstract class SubjectController(Transform cameraTransform)
{
    protected const float KalmanFactor = 0.8f, MinLimitedSize = 0.625f, MaxLimitedSize = 3;
    const float DegreesAScreen = -1320, HeightAScreen = 12, Still = 0.00001f;

    static readonly Factors ScaleFactors = new(80, 0.01f, 1), RotateFactors = new(80, 0.015f, 1), HeightFactors = new(80, 0.01f, 1);

    protected readonly Transform _transform = cameraTransform;

    /// <summary>Where it goes, how fast, and where it is.</summary>
    protected CameraParameter _currentParam, _currentMmt, _shadow;
    protected UpdateMode _rotateMode, _heightMode, _scaleMode;
    protected bool _swiping, _piching;

    protected abstract SwitchParameter Row { get; }

    public CameraParameter GetCameraParam() => _shadow;

    public virtual void OnSwipe(float dx, float dy)
    {
        // The first step starts from what is shown, so what was left of an earlier glide does not
        // make the subject jump.
        if (!_swiping)
        {
            _swiping = true;
            (_currentParam.Rotate, _currentParam.Height) = (_shadow.Rotate, _shadow.Height);
        }
        OnMove(dx, dy);
    }

    public void OnMove(float dx, float dy)
    {
        _rotateMode = _heightMode = UpdateMode.KalmanKey;
        // Both directions are measured against the screen's height, so its width does not matter.
        // On a screen 1080 high a dx of 54 turns by 54 / 1080 * -1320 = -66 degrees, and a dy of
        // 54 raises by 0.6.
        _currentParam.Rotate += dx / Screen.Height * DegreesAScreen;
        _currentParam.Height += dy / Screen.Height * HeightAScreen;
    }

    public virtual void OnPinch(float dp, float dx, float dy)
    {
        if (!_piching)
        {
            _piching = true;
            _currentParam = _shadow;
            PinchStarted();
        }
        // Each step multiplies: two steps of 1.1 take a size of 1 to 1.21.
        _currentParam.Size *= dp;
        _scaleMode = UpdateMode.KalmanKey;
        // A pinch whose fingers travel together also turns and raises the subject.
        OnMove(dx, dy);
    }

    public virtual void OnSwipeEnd()
    {
        if (!_swiping)
            return;
        _swiping = false;
        _rotateMode = _heightMode = UpdateMode.Free;
    }

    public virtual void OnPinchEnd()
    {
        if (!_piching)
            return;
        _piching = false;
        _rotateMode = _heightMode = _scaleMode = UpdateMode.Free;
    }

    protected virtual void PinchStarted() { }

    protected virtual void SizeMoved(bool moved) { }

    protected virtual (float Min, float Max) HeightLimits(float size) => (Row.MinHeight, Row.MaxHeight);

    protected virtual void LimitRotation(ref float rotate, ref float mmt) { }

    public virtual void OnUpdate(float deltaTime)
    {
        if (deltaTime <= 0)
            return;
        // A copy: _shadow keeps the values of the last frame, against which the change in size is
        // measured below.
        var now = _shadow;
        // The short way round.
        while (_currentParam.Rotate < now.Rotate - 180)
            _currentParam.Rotate += 360;
        // With 350 shown and 0 wanted the loop above makes 360, ten degrees onward; with 10 shown
        // and 350 wanted this one makes -10.
        while (_currentParam.Rotate > now.Rotate + 180)
            _currentParam.Rotate -= 360;
        UpdateValue(_rotateMode, ref now.Rotate, ref _currentMmt.Rotate, _currentParam.Rotate, deltaTime, RotateFactors, KalmanFactor);

        UpdateValue(_scaleMode, ref now.Size, ref _currentMmt.Size, _currentParam.Size, deltaTime, ScaleFactors, KalmanFactor);
        SizeMoved(MathF.Abs(now.Size - _shadow.Size) >= Still);
        var row = Row;
        SpringBack(ref _scaleMode, ref _currentParam.Size, now.Size, row.MinSize, row.MaxSize, row.Size);

        UpdateValue(_heightMode, ref now.Height, ref _currentMmt.Height, _currentParam.Height, deltaTime, HeightFactors, KalmanFactor);
        // Asked with the size just reached, since an override may let the height depend on it.
        var (lowest, highest) = HeightLimits(now.Size);
        SpringBack(ref _heightMode, ref _currentParam.Height, now.Height, lowest, highest, lowest);

        // Holds in every mode, even in the middle of a pinch, whereas the limits of Row work only
        // after release. With a MaxSize of 1.78 a pinch can show 2.5, which then glides back to
        // 1.78.
        Clamp(ref now.Size, ref _currentMmt.Size, MinLimitedSize, MaxLimitedSize);
        LimitRotation(ref now.Rotate, ref _currentMmt.Rotate);
        SetCameraParam(now);
    }

    /// <param name="home">Where it goes from below its limit.</param>
    static void SpringBack(ref UpdateMode mode, ref float target, float now, float min, float max, float home)
    {
        // While fingers lead the value, it may go past its limits.
        if (mode is not (UpdateMode.Free or UpdateMode.Target))
            return;
        // A free value is judged by where it is, one under way by where it is going, so a target
        // out of range is corrected too.
        float value = mode == UpdateMode.Free ? now : target;
        if (value >= min && value <= max)
            return;
        // With limits 0.999 and 1.78 and a home of 1, a size of 0.7 goes to 1 and one of 2.5 to
        // 1.78.
        target = value < min ? home : max;
        mode = UpdateMode.Target;
    }

    public virtual void SwitchSpriteCamera(LookMode mode, bool immediately)
    {
        _rotateMode = _heightMode = _scaleMode = UpdateMode.Target;
        _currentParam = new() { Rotate = 0, Height = Row.Height, Size = Row.Size };
        // Otherwise the following calls of OnUpdate glide there.
        if (immediately)
            AplyTarget();
    }

    /// <summary>What was on its way arrives.</summary>
    public void AplyTarget()
    {
        var now = _shadow;
        bool any = Arrive(ref _rotateMode, ref now.Rotate, _currentParam.Rotate, ref _currentMmt.Rotate);
        // The call is made even when any is already true; with || the height and size would stay
        // on their way.
        any |= Arrive(ref _heightMode, ref now.Height, _currentParam.Height, ref _currentMmt.Height);
        any |= Arrive(ref _scaleMode, ref now.Size, _currentParam.Size, ref _currentMmt.Size);
        if (any)
            SetCameraParam(now);
    }

    static bool Arrive(ref UpdateMode mode, ref float value, float target, ref float mmt)
    {
        // A value that is free or led by fingers keeps its place and speed.
        if (mode != UpdateMode.Target)
            return false;
        (mode, value, mmt) = (UpdateMode.Free, target, 0);
        return true;
    }

    public virtual void SetCameraParam(CameraParameter param)
    {
        // Once the subject is gone _shadow stays as it was, too.
        if (_transform == null)
            return;
        _shadow = param;
        _transform.LocalScale = new Vector3(param.Size);
        // Rotate 0 means 180 degrees around Y; the other two angles are left alone. Height is kept
        // only in _shadow here and does not move the transform.
        _transform.Euler = _transform.Euler with { Y = param.Rotate + 180 };
    }
}

using System;
using System.Numerics;

/// <summary>Makes taps, double taps, swipes and pinches out of the fingers of each frame.</summary>
public abstract class TouchGestures : Behaviour
{
    const float DoubleTapSeconds = 0.3f, LongestTapFrame = 1 / 15f;

    static float __maxTapMove;

    static TouchGestures() => TestReset.Register(static () => __maxTapMove = 0);

    [Runtime] protected bool _idel, _swiping, _piching, _tapping, _doubleClickTrap, _interupted;
    [Runtime] protected float _timer;
    [Runtime] protected Vector2 _lastStartPos, _pos1, _pos2;
    [Runtime] Camera __mainCamera;

    /// <summary>The longest way in pixels that is still a tap. Measured once.</summary>
    public static float MaxTapMove => __maxTapMove > 0.000001f ? __maxTapMove
        : __maxTapMove = MathF.Sqrt(Screen.Width * Screen.Width + Screen.Height * Screen.Height) * 0.05f;

    /// <summary>Picks what is tapped.</summary>
    public Camera MainCamera
    {
        get
        {
            if (__mainCamera == null)
                __mainCamera = Camera.Main;
            return __mainCamera;
        }
        set => __mainCamera = value;
    }

    /// <summary>Whether taps are recognised.</summary>
    protected abstract bool HandleTap { get; }

    protected abstract void Pick(Vector2 position, bool isDouble);

    /// <summary>What a frame adds to the time that a finger is down: on a slow computer, too, a tap stays a tap.</summary>
    public static float HeldDelta => MathF.Min(Time.Delta, LongestTapFrame);

    protected float GestureDelta => _tapping ? HeldDelta : Time.Delta;

    protected void Tick(float deltaTime)
    {
        if (HandleTap && _timer < 1)
            _timer += deltaTime;
    }

    protected virtual void OneFinger(Vector2 pos, bool isOnUI)
    {
        bool wasIdle = _idel;
        _interupted |= isOnUI && wasIdle;
        var before = _pos1;
        _idel = false;
        _pos1 = pos;
        if (_interupted)
            return;
        if (wasIdle && !isOnUI && HandleTap && !_tapping)
        {
            _tapping = true;
            TapStart();
        }
        if (_swiping)
        {
            var move = (pos - before) * 0.5f;
            HandleSwipeGesture(move.X, move.Y, pos);
        }
        else if (!isOnUI)
        {
            _swiping = true;
        }
        EndPinch();
    }

    protected virtual void TowFinger(Vector2 pos1, Vector2 pos2, bool isOnUI)
    {
        _interupted |= isOnUI && _idel;
        var (before1, before2) = (_pos1, _pos2);
        (_idel, _pos1, _pos2) = (false, pos1, pos2);
        if (_interupted)
            return;
        if (_piching)
        {
            float apart = Vector2.Distance(before1, before2);
            var move = (pos1 - before1 + pos2 - before2) / 2 * 0.5f;
            HandlePinchGesture(apart > 0 ? Vector2.Distance(pos1, pos2) / apart : 1, move.X, move.Y);
        }
        else if (!isOnUI)
        {
            _piching = true;
        }
        if (_tapping)
            _tapping = _doubleClickTrap = false;
        EndSwipe();
    }

    /// <summary>No finger is down.</summary>
    protected virtual void Idel()
    {
        var last = _pos1;
        _idel = true;
        _interupted = false;
        _pos1 = _pos2 = Vector2.Zero;
        if (_tapping)
        {
            _tapping = false;
            TapEnd(true, last);
        }
        EndPinch();
        EndSwipe();
        // Only now is it clear that no second tap follows.
        if (!HandleTap || _timer <= DoubleTapSeconds || !_doubleClickTrap)
            return;
        Click(_lastStartPos, false);
        // No finger is down that it could have interrupted.
        _interupted = false;
    }

    protected virtual void TapStart()
    {
        _lastStartPos = _pos1;
        if (_doubleClickTrap && _timer <= DoubleTapSeconds)
            Click(_pos1, true);
        else
            _timer = 0;
        _doubleClickTrap = false;
    }

    void TapEnd(bool idle, Vector2 last)
    {
        _doubleClickTrap = false;
        if (!idle || _timer > DoubleTapSeconds)
            return;
        var travel = last - _lastStartPos;
        if (travel.Length() > MaxTapMove)
        {
            Flick(travel);
            return;
        }
        _lastStartPos = last;
        _doubleClickTrap = true;
    }

    /// <summary>A quick move that was too long for a tap.</summary>
    protected virtual void Flick(Vector2 travel) { }

    void Click(Vector2 position, bool isDouble)
    {
        Interupt();
        if (MainCamera != null)
            Pick(position, isDouble);
    }

    /// <summary>Ends the gesture; what the fingers do until all are lifted counts no more.</summary>
    public void Interupt()
    {
        if (!_interupted)
        {
            _interupted = true;
            EndPinch();
            EndSwipe();
            _tapping = false;
        }
        _doubleClickTrap = false;
    }

    void EndPinch()
    {
        if (!_piching)
            return;
        _piching = false;
        HandlePinchEndedGesture();
    }

    void EndSwipe()
    {
        if (!_swiping)
            return;
        _swiping = false;
        HandleSwipeEndGesture();
    }

    // Each answers whether it used the gesture.
    public virtual bool HandleSwipeGesture(float dx, float dy, Vector2 pos) => false;
    public virtual bool HandleSwipeEndGesture() => false;
    public virtual bool HandlePinchGesture(float dp, float dx, float dy) => false;
    public virtual bool HandlePinchEndedGesture() => false;
}

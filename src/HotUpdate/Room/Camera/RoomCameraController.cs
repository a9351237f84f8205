using System;
using System.Numerics;
using static CameraHelper;

/// <summary>
/// Frames a room: an orthographic camera on the room's diagonal, each of whose values moves towards its target by a way of its own.
/// <see cref="Current"/> sets the targets of a mode of the room, gestures change them, <see cref="OnUpdate"/> moves the camera.
/// </summary>
public partial class RoomCameraController
{
    public enum State { Unknown, HomePage, Normal, FullScreen, Decoration, Dragging, DecorationFocus, NormalFocus }

    /// <summary>Whether one looks at the room or at the murmurs above it.</summary>
    public enum NormalState { Unknown, High, Low }

    public enum View { Far, Near, Keep }

    public const float CameraDistence = 30, MinAngleX = -18, MaxAngleX = 30, MinAngleY = -30, MaxAngleY = 30,
        LullenHighBound = 0, LullenLowBound = -3, LullenHeightOffset = -17.1f, LullenHomePageHeight = 2, LullenHomePageSize = 1.1857143f,
        LullenNormalSize = 1.1428572f, HeightHomePage = -7.5f, HeightHigh = 0, HeightLow = 6.6f, HeightDecoration = -6.9f,
        SizeHomePage = 8, SizeNormal = 8, SizeDecoration = 8;

    /// <summary>Of what a phone shows of a room, a wide window needs less above and below it.</summary>
    const float WidePart = 0.7f;

    const float Filter = 0.8f, HeightStep = 0.07f, LeastMove = 0.001f;

    static readonly Factors PositionFactors = new(20, 0.015f, 1), ScaleFactors = PositionFactors, AngleFactors = PositionFactors,
        HeightFactors = PositionFactors;

    public float MaxSize = 8, MinSize = 2;

    /// <summary>One finger always moves the view and never turns it. Stays on.</summary>
    public bool NoSwing;

    /// <summary>Whether a mode begins with the whole room.</summary>
    public bool ResetCamera = true;

    /// <summary>How far the view goes in each frame of a drag near the edge, in pixels.</summary>
    public Vector2 DragMove;
    public bool KeyboardShowing;
    public LullenHeightParam LullenHeightParam;

    readonly Camera _camera;
    readonly Transform _cameraTransform;
    readonly Vector3 _originEuler;
    readonly int _furnitureLayer = Layers.Mask("Furniture", "Default");

    State _current;
    NormalState _currentNormal;
    Transform _focuseTarget;
    float _lookAtSize = -1, _switchSize = -1, _lullenHeightMax, _baseScale = 1, _sizeWhole = SizeWhole;
    Vector3 _center = new(2);
    ICameraLimiter _limiter = new RoomCameraLimiter();
    LullenCameraParam _lullenParam;
    UpdateMode _lullenMode = UpdateMode.Target, _heightMode = UpdateMode.Target, _positionMode = UpdateMode.Target,
        _angleMode = UpdateMode.Target, _scaleMode = UpdateMode.Target;

    // Where to, how fast, and what the camera shows.
    CameraParameter _currentParam, _currentMmt, _shadow;

    public RoomCameraController(Transform cameraTransform, Camera camera) =>
        (_cameraTransform, _camera, _originEuler) = (cameraTransform, camera, cameraTransform.Euler);

    static float QualityScale => Script.Benchmark.QualitySettingMgr.ScaleCameraSize;

    public Camera Camera => _camera;
    public LullenCameraParam LullenParam => _lullenParam;
    public Vector3 Center => _center;
    public float BaseScale => _baseScale;
    public ICameraLimiter Limiter => _limiter;
    public NormalState CurrentNormal => _currentNormal;
    public CameraParameter TargetParam => _currentParam;

    static float SizeWhole => Screen.Width > Screen.Height ? SizeNormal * WidePart : SizeNormal;

    public float MiddleSize => 0.8f * MaxSize;
    public float LimitMaxSize => 1.5f * MaxSize;
    public float LimitMinSize => 0.6666f * MinSize;

    /// <summary>Of a close-up.</summary>
    public float LookAtSize => _lookAtSize > 0 ? _lookAtSize : _lookAtSize = 4 * QualityScale;

    /// <summary>A pinch beyond it leaves the close-up.</summary>
    public float SwitchSize => _switchSize > 0 ? _switchSize : _switchSize = 5.3f * QualityScale;

    bool IsFocus => _current is State.DecorationFocus or State.NormalFocus;

    public State Current
    {
        get => _current;
        set
        {
            if (value != _current)
                Change(value);
            else if (value == State.Decoration && ResetCamera)
                ShowAll(SizeDecoration);
        }
    }

    void Change(State to)
    {
        var from = _current;
        DragMove = default;
        if (from == State.HomePage)
        {
            _currentParam.LullenSize = LullenNormalSize;
            _currentParam.LullenHeight = LullenLow;
            _lullenHeightMax = 0;
        }
        bool reset = from == State.Unknown || ResetCamera;
        switch (to)
        {
            case State.HomePage:
                (_currentParam.LullenHeight, _currentParam.LullenSize, _lullenHeightMax) = (LullenHomePageHeight, LullenHomePageSize, 2);
                ShowMiddle(HeightHomePage, SizeHomePage);
                break;
            case State.FullScreen:
                ShowMiddle(0, SizeWhole);
                break;
            case State.Normal:
                if (_currentNormal == NormalState.Unknown)
                    _currentNormal = NormalState.High;
                _currentParam.CameraHeight = _currentNormal == NormalState.Low ? HeightLow : HeightHigh;
                if (reset)
                    ShowAll(SizeWhole);
                break;
            case State.Decoration:
                _currentParam.CameraHeight = HeightDecoration;
                if (reset)
                    ShowAll(SizeDecoration);
                break;
        }
        if (from == State.Unknown)
            FovImmediately();
        _current = to;
    }

    float LullenLow => _currentNormal == NormalState.Low ? LullenLowBound : LullenHighBound;

    void ShowMiddle(float height, float size)
    {
        (_currentParam.CameraHeight, _currentParam.Size, _currentParam.Position) = (height, size, default);
        _heightMode = _positionMode = _scaleMode = UpdateMode.Target;
    }

    void ShowAll(float size)
    {
        (_currentParam.Size, _currentParam.Position, _currentParam.Angle) = (size, default, default);
        _heightMode = _positionMode = _angleMode = _scaleMode = UpdateMode.Target;
    }

    public void NormalInit()
    {
        var state = _current;
        Current = State.HomePage;
        _currentNormal = NormalState.Unknown;
        Current = state;
    }

    public void SetSize(float size) => _currentParam.Size = size;

    public void SetHeight(float h) => (_heightMode, _currentParam.CameraHeight) = (UpdateMode.Target, h);

    public float GetHeight() => _currentParam.CameraHeight;

    public void FovImmediately()
    {
        _currentMmt = default;
        SetCameraParam(_currentParam);
    }

    /// <summary>A kick upwards that springs back.</summary>
    public void Shake()
    {
        _heightMode = UpdateMode.FreeTarget;
        _currentMmt.CameraHeight += 10;
    }

    public void OnChangeRoomCameraFovAction(RoomCameraParam param)
    {
        _current = State.Normal;
        _currentParam.Position = default;
        if (param?.needAnim != true)
            FovImmediately();
    }

    public void OnUpdate(float deltaTime)
    {
        // A second one in a frame without time would divide by it.
        if (deltaTime <= 0)
            return;
        FollowWindow();
        if (IsFocus && _focuseTarget != null)
            _currentParam.Position = _focuseTarget.Position - _center + _cameraTransform.Up;
        var now = _shadow;
        SpringBack(now);
        if (_current == State.Dragging && _positionMode == UpdateMode.Target)
        {
            _currentParam.Position -= GetMoveVector(DragMove.X, DragMove.Y);
            _limiter.ClampPosition(ref _currentParam.Position, ref _currentMmt.Position, _cameraTransform.Forward,
                GetPositionFactor(_currentParam.Size), GetYRangeFactor(_currentParam.Angle.X));
        }
        Smooth(ref now, deltaTime);
        CameraHelper.Clamp(ref now.Size, ref _currentMmt.Size, LimitMinSize, LimitMaxSize);
        CameraHelper.Clamp(ref now.Angle.X, ref _currentMmt.Angle.X, MinAngleX, MaxAngleX);
        CameraHelper.Clamp(ref now.Angle.Y, ref _currentMmt.Angle.Y, MinAngleY, MaxAngleY);
        if (!IsFocus)
            Limit(ref now);
        SetCameraParam(now);
    }

    // Whoever saw the whole room goes on seeing it in a window of another shape.
    void FollowWindow()
    {
        if (SizeWhole == _sizeWhole)
            return;
        if ((_current is State.Normal or State.FullScreen || _current == State.Decoration && !ResetCamera) && _currentParam.Size == _sizeWhole)
            (_currentParam.Size, _scaleMode) = (SizeWhole, UpdateMode.Target);
        _sizeWhole = SizeWhole;
    }

    // What was let go outside its range returns into it.
    void SpringBack(in CameraParameter now)
    {
        if (_scaleMode == UpdateMode.Free && (now.Size > MaxSize || now.Size < MinSize))
            (_currentParam.Size, _scaleMode) = (now.Size > MaxSize ? MaxSize : MinSize, UpdateMode.Target);
        float low = LullenLow, high = low + _lullenHeightMax;
        if (_lullenMode == UpdateMode.Free && (now.LullenHeight < low || now.LullenHeight > high))
            (_currentParam.LullenHeight, _lullenMode) = (now.LullenHeight < low ? low : high, UpdateMode.Target);
    }

    void Smooth(ref CameraParameter now, float deltaTime)
    {
        ref var target = ref _currentParam;
        ref var mmt = ref _currentMmt;
        UpdateValue(_positionMode, ref now.Position.X, ref mmt.Position.X, target.Position.X, deltaTime, PositionFactors, Filter);
        UpdateValue(_positionMode, ref now.Position.Y, ref mmt.Position.Y, target.Position.Y, deltaTime, PositionFactors, Filter);
        UpdateValue(_positionMode, ref now.Position.Z, ref mmt.Position.Z, target.Position.Z, deltaTime, PositionFactors, Filter);
        UpdateValue(_angleMode, ref now.Angle.X, ref mmt.Angle.X, target.Angle.X, deltaTime, AngleFactors, Filter);
        UpdateValue(_angleMode, ref now.Angle.Y, ref mmt.Angle.Y, target.Angle.Y, deltaTime, AngleFactors, Filter);
        UpdateValue(_scaleMode, ref now.Size, ref mmt.Size, target.Size, deltaTime, ScaleFactors, Filter);
        UpdateValue(_heightMode, ref now.CameraHeight, ref mmt.CameraHeight, target.CameraHeight, deltaTime, HeightFactors, Filter);
        UpdateValue(_lullenMode, ref now.LullenHeight, ref mmt.LullenHeight, target.LullenHeight, deltaTime, HeightFactors, Filter);
        UpdateValue(UpdateMode.Target, ref now.LullenSize, ref mmt.LullenSize, target.LullenSize, deltaTime, HeightFactors, Filter);
    }

    void Limit(ref CameraParameter now)
    {
        float p = GetPositionFactor(now.Size), a = GetYRangeFactor(now.Angle.X);
        if (_positionMode == UpdateMode.Target)
        {
            if (_current == State.Dragging && _limiter.ChedkPosition(now.Position, p, a))
                _positionMode = UpdateMode.Free;
        }
        else if (_positionMode != UpdateMode.KalmanKey)
        {
            if (_current == State.Dragging)
                now.Position -= GetMoveVector(DragMove.X, DragMove.Y);
            _limiter.ClampPosition(ref now.Position, ref _currentMmt.Position, _cameraTransform.Forward, p, a);
        }
    }

    public CameraParameter GetCameraParam() => _shadow;

    public void SetCameraParam(CameraParameter param)
    {
        var before = _shadow;
        _shadow = param;
        SetCameraParamStatic(_center, _originEuler, _baseScale, param, _cameraTransform, _camera);
        if (!LullenHeightParam.HasLullen)
            return;
        var p = param.Position;
        _lullenParam = new()
        {
            Size = param.LullenSize, BaseScale = _baseScale,
            Scroll = new(-0.7f * (0.7071f * p.Z - 0.7071f * p.X),
                -HeightStep * param.Size * _baseScale * (param.LullenHeight + LullenHeightOffset + param.CameraHeight)
                - 0.7f * (0.8661f * p.Y - 0.3535f * p.X - 0.3535f * p.Z)),
            Moving = MathF.Abs(param.LullenHeight - before.LullenHeight) > LeastMove
                || MathF.Abs(param.LullenSize - before.LullenSize) > LeastMove
                || Vector3.Distance(p, before.Position) > LeastMove,
        };
    }

    public static void SetCameraParamStatic(Vector3 center, Vector3 originEuler, float baseScale, CameraParameter param,
        Transform transform, Camera camera)
    {
        float size = param.Size * baseScale;
        camera.OrthographicSize = size;
        transform.Euler = new(originEuler.X + param.Angle.X, originEuler.Y + param.Angle.Y, transform.Euler.Z);
        transform.Position = center + param.Position - CameraDistence * transform.Forward + param.CameraHeight * size * HeightStep * transform.Up;
    }

    /// <summary>Lets another camera see the whole room.</summary>
    public void SetCameraDefault(Transform transform, Camera camera, float sizeFactor) =>
        SetCameraParamStatic(_center, _originEuler, _baseScale, new() { Size = sizeFactor }, transform, camera);

    public void SetLullenHeightParam(float height, bool hasLullen) => LullenHeightParam = new() { Height = height, HasLullen = hasLullen };
}

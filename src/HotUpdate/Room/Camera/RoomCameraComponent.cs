using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Numerics;

/// <summary>On a room's cameras. The one whose name begins with "Camera" follows what the room's modes broadcast.</summary>
public partial class RoomCameraComponent : BaseSceneController
{
    const float ShakeDelay = 0.33f;

    static readonly (float Up, float Seconds)[] jump = [(0.6f, 0.2f), (-0.225f, 0.18f), (0.075f, 0.18f), (0, 0.1f)];

    [Runtime] RoomCameraController _cameraController;
    [Runtime] Sequence _sequence;
    [Runtime] bool _playingShakeAni, _isMain;

    protected override bool HandleTap => false;

    public RoomCameraController Controller => _cameraController;
    public Camera Camera => _cameraController?.Camera;
    public LullenCameraParam LullenParam => _cameraController?.LullenParam ?? default;

    public LullenHeightParam LullenHeightParam
    {
        get => _cameraController?.LullenHeightParam ?? default;
        set
        {
            if (_cameraController != null)
                _cameraController.LullenHeightParam = value;
        }
    }

    public Vector2 DragMove
    {
        set => _cameraController.DragMove = value;
    }

    void Awake()
    {
        _isMain = SceneObject.Name.StartsWith("Camera", StringComparison.Ordinal);
        _cameraController = new(Transform, SceneObject.Get<Camera>());
        if (_isMain)
            Listen();
    }

    void Update() => HandleInput(GestureDelta);

    void LateUpdate()
    {
        if (!_playingShakeAni)
            _cameraController.OnUpdate(Time.Delta);
    }

    protected override bool IsOverUI(int fingerId, Vector2 position) => RaycastUtility.IsPointerOverUIObject(position);

    public override bool HandleSwipeGesture(float dx, float dy, Vector2 pos)
    {
        _cameraController.OnSwipe(dx, dy, pos);
        return true;
    }

    public override bool HandleSwipeEndGesture()
    {
        _cameraController.OnSwipeEnd();
        return true;
    }

    public override bool HandlePinchGesture(float dp, float dx, float dy)
    {
        _cameraController.OnPinch(dp, dx, dy);
        return true;
    }

    public override bool HandlePinchEndedGesture()
    {
        _cameraController.OnPinchEnd();
        return true;
    }

    void To(RoomCameraController.State state, bool? reset = null)
    {
        Interupt();
        _cameraController.ResetCamera = reset ?? _cameraController.ResetCamera;
        _cameraController.Current = state;
    }

    public void ToHomePagelState() => To(RoomCameraController.State.HomePage);
    public void ToNormalState(bool reset) => To(RoomCameraController.State.Normal, reset);
    public void ToNormalState() => To(RoomCameraController.State.Normal);
    public void ToDecorationState(bool reset) => To(RoomCameraController.State.Decoration, reset);
    public void ToDecorationState() => To(RoomCameraController.State.Decoration);
    public void ToFullScreenState() => To(RoomCameraController.State.FullScreen);
    public void ToDraggingState() => To(RoomCameraController.State.Dragging);

    public void ToNormalNoSwingState(bool reset)
    {
        _cameraController.NoSwing = true;
        ToNormalState(reset);
    }

    public void ToNormalNoSwingStateWithSize(bool reset, float size)
    {
        ToNormalNoSwingState(reset);
        _cameraController.SetSize(size);
    }

    public void InitNormalState()
    {
        ToNormalState();
        _cameraController.NormalInit();
    }

    public void FovImmediately()
    {
        Interupt();
        _cameraController.FovImmediately();
    }

    public void FocusOnAvatar(Transform target, bool isNear)
    {
        Interupt();
        _cameraController.FocusOnAvatar(target, isNear);
    }

    public void FocusOnAvatar(Transform target, bool isNear, float cameraSize)
    {
        Interupt();
        _cameraController.FocusOnAvatar(target, isNear, cameraSize);
    }

    public void FocusOnAvatar(Vector3 point, RoomCameraController.View view)
    {
        Interupt();
        _cameraController.FocusOnAvatar(point, view);
    }

    public void FocusOnAvatar(Vector3 point, float cameraSize)
    {
        Interupt();
        _cameraController.FocusOnAvatar(point, cameraSize);
    }

    public void SetTagetNull() => _cameraController.SetFocusTargetNull();
    public void SetHeight(float h) => _cameraController.SetHeight(h);
    public float GetHeight() => _cameraController?.GetHeight() ?? 0;
    public void SetRoomCameraFOVMin(float min) => _cameraController.MinSize = min;
    public void RefreshCenterData() => _cameraController.RefreshCenterData();
    public void LimitRect(List<Vector3> points) => _cameraController.LimitRect(points);
    public void SetCameraDefault(Transform transform, Camera camera, float sizeFactor) =>
        _cameraController.SetCameraDefault(transform, camera, sizeFactor);
    public void SetLullenHeightParam(float height, bool hasLullen) => _cameraController?.SetLullenHeightParam(height, hasLullen);

    public DragSession CreateDragSession() => new(this);

    /// <summary>The whole view jumps twice for joy.</summary>
    public void Shake() => new Sequence().AppendInterval(ShakeDelay).OnComplete(StartShake).SetTarget(this);

    public void RealShake() => _cameraController.Shake();

    void StartShake()
    {
        if (Camera.Main == null)
            return;
        EndShake();
        var moved = Camera.Main.Transform;
        float height = moved.Position.Y;
        _sequence = new();
        for (int i = 0; i < 2; i++)
        {
            foreach (var (up, seconds) in jump)
                _sequence.Append(Tween.To(
                    () => moved.Position.Y, y => moved.Position = moved.Position with { Y = y }, height + up, seconds));
            if (i == 0)
                _sequence.AppendInterval(ShakeDelay);
        }
        _sequence.SetTarget(this).OnComplete(() => _playingShakeAni = false);
        _playingShakeAni = true;
    }

    void EndShake()
    {
        if (_playingShakeAni)
            _sequence.Kill(true);
    }

    void OnFovAction(RoomCameraParam param)
    {
        long start = Stopwatch.GetTimestamp();
        UIManager.Instance.CloseUI(UIType.RoomPlayerPanel);
        Interupt();
        EndShake();
        _cameraController.OnChangeRoomCameraFovAction(param);
        YLog.Debug($"ChangeRoomCameraFovAction {Stopwatch.GetElapsedTime(start).TotalMilliseconds} ms");
    }

    void OnSpaceChange()
    {
        var room = DataManager.Instance.RoomDataModule;
        _cameraController.SetRoomRange(room.RoomRange, room.RoomSize);
        SetAvatarBirthPosition();
    }

    void OnKeyboard(bool isShown, float height) => _cameraController.KeyboardShowing = isShown;
}

/*
 * Holds the state of the camera over the square and the calls by which other code sends it to a
 * gear, a place or a person. Such a call sets goals in _currentParam and modes that say how to get
 * there; the picture changes in the next LateUpdate, or at once through ApplyTarget if the caller
 * asks for it. Init has to come first, as it sets the first pose and lets the frame updates begin.
 * Following somebody lasts until EndFocusToSquareItem, another move or a pinch outwards ends it.
 */
using System;
using System.Numerics;
using Script.Benchmark;

/// <summary>
/// The order counts: HandlePinchEndedGesture takes a greater gear as farther out.
/// </summary>
public enum CameraZoomGear { Near, Middle, Far }

/// <summary>Looks down on the square: drags, pinches, and goes near somebody. Every frame it comes closer to where it is to be.</summary>
public partial class SquareCameraController : BaseSceneController
{
    const float CameraDistance = 24, TargetHeight = 1.6f, CameraPreferredSize = 4.2f, KalmanFactor = 0.8f, CenterUIOffsetX = 127.5f;
    const float MinAngleX = -20, MaxAngleX = 20, MinAngleY = -30, MaxAngleY = 30;
    public const float MinSize = 2.7f, MaxSize = 9.5f, NearSize = 4, MiddleSize = 6.5f, FarSize = 8.4f;
    /// <summary>
    /// Borders between gears, as parts of CameraPreferredSize: Near below about 3.8, Middle below
    /// 6.3.
    /// </summary>
    const float NearGearBelow = 0.9045f, MiddleGearBelow = 1.5f;
    const float StatusOffsetUnit = 0.008f;

    static readonly CameraHelper.Factors
        MoveFactorsFast = new(100, 0.001f, 1),
        MoveFactorsSlow = new(20, 0.03f, 0.8f),
        ScaleFactors = new(20, 0.015f, 0.8f),
        AngleFactors = new(20, 0.03f, 0.8f),
        UIFactors = new(20, 0.03f, 0.8f);

    public struct CameraParameter
    {
        /// <summary>What it looks at, as (x, z).</summary>
        public Vector2 Position;

        /// <summary>Added to the pitch of the size, and the yaw; in degrees.</summary>
        public Vector2 Angle;

        public float Size;

        /// <summary>How much of the next two counts, from 0 to 1: room for a panel.</summary>
        public float UIOffset;

        public Vector2 StatusOffset;
        public float StatusSize;
    }

    public SquareMdu SquareMdu { get; private set; }

    [Runtime] Transform _cameraTransform;
    /// <summary>
    /// The goal, the momentum towards it, and the pose last shown. Only SetCameraParam may put a
    /// new pose into _shadow, or camera and record drift apart.
    /// </summary>
    [Runtime] CameraParameter _currentParam, _currentMmt, _shadow;
    /// <summary>
    /// OnMove makes it fast for a finger; whoever sets another goal for the position has to make it
    /// slow again.
    /// </summary>
    [Runtime] CameraHelper.Factors _currentMoveFactors = MoveFactorsSlow;
    [Runtime] CameraHelper.UpdateMode _moveMode, _scaleMode, _angleMode;
    /// <summary>
    /// The first is in ground units and moves the point looked at; the second counts only as far as
    /// UIOffset lets it.
    /// </summary>
    [Runtime] Vector2 _focusSquareItemOffset, statusOffset;
    [Runtime] float _followOffset;
    [Runtime] IPositionProvider _followTarget;
    [Runtime] bool focusOnAvatar;

    public CameraZoomGear TargetZoomGear { get; private set; }

    /// <summary>A pinch changes the size only for its own time.</summary>
    public bool IsLockZoomGear { get; private set; }

    public Action<Transform> PressClick, SingleClick, DoubleClick;

    /// <summary>Told now and then while it moves: who comes and goes costs time.</summary>
    public event Action<Bounds> OnBoundsRangeChange;

    public event Action<CameraZoomGear> OnChangeCameraGear;
    public event Action OnExitNearZoomGear, OnSquareEndSwipe, OnSquareFocusAvatarEnd;
    public event Action<Vector2> OnSquareBeginSwipe, OnSquareSwiping;

    void Awake()
    {
        targetCamera = Get<Camera>();
        // SetCameraParam needs this, so Awake must have run before Init.
        _cameraTransform = targetCamera.Alive()?.Transform;
    }

    public void Init(SquareMdu mdu, CameraZoomGear gear, Vector3 centerPoint, bool isLockZoomGear)
    {
        (SquareMdu, TargetZoomGear, IsLockZoomGear) = (mdu, gear, isLockZoomGear);
        MainCamera = targetCamera;
        _currentParam.Position = new(centerPoint.X, centerPoint.Z);
        _currentParam.Size = CalculateCamaraSize(gear);
        // 1 leaves the size as it is, whatever UIOffset says.
        _currentParam.StatusSize = 1;
        // Placed without any approach, and marked as first so that its position is remembered for
        // later reports.
        SetCameraParam(_currentParam, true);
        OnChangeCameraGear?.Invoke(gear);
    }

    public Camera GetCurrentCamera() => targetCamera;

    /// <summary>
    /// The scale applies to each gear: at 1.1, Middle is 7.15 and not 6.5.
    /// </summary>
    public static float CalculateCamaraSize(CameraZoomGear gear) => QualitySettingMgr.ScaleCameraSize * gear switch
    {
        CameraZoomGear.Far => FarSize,
        CameraZoomGear.Middle => MiddleSize,
        _ => NearSize,
    };

    /// <summary>
    /// Not the reverse of CalculateCamaraSize: 4, the unscaled size of Near, gives 4 / 4.2 = 0.952
    /// and so Middle. A pinch that begins in Near has to end below about 3.8 to stay there.
    /// </summary>
    public static CameraZoomGear CalculateCamaraGear(float size) => (size / CameraPreferredSize) switch
    {
        < NearGearBelow => CameraZoomGear.Near,
        < MiddleGearBelow => CameraZoomGear.Middle,
        _ => CameraZoomGear.Far,
    };

    public float CurrentSize => CalculateCamaraSize(TargetZoomGear);

    /// <summary>
    /// At once means all that is in Target mode, so a move still under way is finished too.
    /// </summary>
    public void SetCameraZoomGear(CameraZoomGear gear, bool immediately)
    {
        SetGearTarget(gear);
        if (immediately)
            ApplyTarget();
    }

    /// <summary>
    /// Works with a locked zoom as well, and doesn't raise OnChangeCameraGear. A turned view goes
    /// back to angle zero.
    /// </summary>
    public void SetGearTarget(CameraZoomGear gear)
    {
        _scaleMode = _angleMode = CameraHelper.UpdateMode.Target;
        TargetZoomGear = gear;
        _currentParam.Size = CalculateCamaraSize(gear);
        _currentParam.Angle = Vector2.Zero;
    }

    /// <summary>
    /// Ends Follow by changing the mode, but leaves _followTarget as it is. The point isn't clamped
    /// here; Smooth keeps the shown position in range.
    /// </summary>
    public void SetMoveTarget(float x, float z)
    {
        _moveMode = CameraHelper.UpdateMode.Target;
        _currentParam.Position = new(x, z);
        _currentMoveFactors = MoveFactorsSlow;
    }

    static Vector2 GroundOf(Vector3 position) => new(position.X, position.Z);

    /// <summary>
    /// Takes the place once and doesn't follow. The offset of the last focus still counts, and the
    /// gear stays.
    /// </summary>
    public void LookAt(IPositionProvider target, bool immediately)
    {
        var point = GroundOf(target.GetPosition()) + _focusSquareItemOffset;
        SetMoveTarget(point.X, point.Y);
        if (immediately)
            ApplyTarget();
    }

    public void FocusToSquareItem(string uniqueId, bool immediately) => FocusToSquareItem(uniqueId, TargetZoomGear, immediately, Vector2.Zero);

    public void FocusToSquareItem(string uniqueId, CameraZoomGear gear, bool immediately, Vector2 offset)
    {
        // An id that finds nobody changes nothing, not even the gear.
        if (ActorOf(uniqueId) is { } actor)
            FocusToSquareItem(actor, gear, immediately, offset);
    }

    public void FocusToSquareItem(IPositionProvider target, CameraZoomGear gear, bool immediately, Vector2 offset) =>
        FocusToSquareItem(target.GetPosition(), gear, immediately, offset);

    public void FocusToSquareItem(Vector3 position, CameraZoomGear gear, bool immediately, Vector2 offset)
    {
        SetGearTarget(gear);
        _focusSquareItemOffset = offset;
        var point = GroundOf(position) + offset;
        // The range comes from the size on screen now, not from that of the new gear, which may
        // not be reached yet.
        ClampPosition(ref point);
        SetMoveTarget(point.X, point.Y);
        if (immediately)
            ApplyTarget();
    }

    public void FocusToFirstItem(CameraZoomGear gear, bool immediately, Vector2 offset)
    {
        // Takes whoever the collection gives first; when it is empty, the camera stays as it is.
        foreach (var actor in SquareMdu.ControllerGroup.SquarePatrolCtr.AllSquareActors.Values)
        {
            FocusToSquareItem(actor, gear, immediately, offset);
            return;
        }
    }

    SquareAgentActor ActorOf(string uniqueId) => SquareMdu.ControllerGroup.SquarePatrolCtr.FindSquareAgentByUid(uniqueId);

    public void BeginFocusToSquareItem(string uniqueId, CameraZoomGear gear, float statusSize, bool immediately, Vector2 offset)
    {
        if (ActorOf(uniqueId) is { } actor)
            BeginFocusToSquareItem(actor, gear, statusSize, immediately, offset);
    }

    /// <summary>Goes near somebody, and along with them.</summary>
    /// <param name="statusSize">Smaller than 1 is nearer.</param>
    public void BeginFocusToSquareItem(IPositionProvider target, CameraZoomGear gear, float statusSize, bool immediately, Vector2 offset)
    {
        // Lets the status offset and size count in full, once Smooth has brought UIOffset to 1.
        _currentParam.UIOffset = 1;
        // Forgets the shift for the previous person, so SetStatusOffset has to be called after
        // this and not before.
        statusOffset = Vector2.Zero;
        _currentParam.StatusSize = statusSize;
        _focusSquareItemOffset = offset;
        if (immediately)
            FocusToSquareItem(target, gear, true, Vector2.Zero);
        else
            SetGearTarget(gear);
        // Comes after the calls above, because FocusToSquareItem sets a mode of its own, which
        // would end Follow again.
        _moveMode = CameraHelper.UpdateMode.Follow;
        _followTarget = target;
        _currentMoveFactors = MoveFactorsSlow;
        // Smooth clears this and raises OnSquareFocusAvatarEnd when the position is within 0.1 of
        // its goal on both axes.
        focusOnAvatar = true;
    }

    public void EndFocusToSquareItem(bool immediately, CameraZoomGear gear)
    {
        _focusSquareItemOffset = Vector2.Zero;
        SetGearTarget(gear);
        // If a pinch has already let go of the person, the position stays where the user brought
        // it. Otherwise the goal becomes the place where they are now, kept inside the range.
        if (_moveMode == CameraHelper.UpdateMode.Follow)
        {
            var point = GroundOf(_followTarget.GetPosition());
            ClampPosition(ref point);
            SetMoveTarget(point.X, point.Y);
            _currentParam.UIOffset = 0;
        }
        if (immediately)
            ApplyTarget();
    }

    /// <summary>Also after the camera has left them, until somebody else is looked at.</summary>
    public bool TryGetCurrentFocusItem(out SquareAgentActor actor) => (actor = _followTarget as SquareAgentActor) != null;

    public void SetStatusOffset(Vector2 offset, float statusSize) => (statusOffset, _currentParam.StatusSize) = (offset, statusSize);

    /// <summary>
    /// A value of 0 gives -127.5, which ApplyStatusOffset turns into -1.02 in depth; 22.5 gives
    /// -1.2. Until it is first set, there is no such shift.
    /// </summary>
    public float FocusOffset { set => _followOffset = -(CenterUIOffsetX + value); }

    /// <summary>
    /// Adds up both shifts as a goal only. Smooth and ApplyTarget call it themselves, so a changed
    /// offset needs no further call.
    /// </summary>
    public void ApplyStatusOffset() => _currentParam.StatusOffset = statusOffset + new Vector2(0, _followOffset * StatusOffsetUnit);

    /// <summary>Moves the camera alone; what it is to look at stays.</summary>
    /// <param name="size">-1 keeps it.</param>
    public Sequence TweenCameraTo(Vector3 position, Quaternion rotation, float size, float duration)
    {
        // Taken when the tween is made, so each step turns from this fixed start and not from the
        // last step.
        var from = _cameraTransform.Rotation;
        var sequence = new Sequence();
        // Writes to the transform past _shadow, so the next SetCameraParam puts the camera back
        // into the pose recorded there.
        sequence.Append(_cameraTransform.TweenPosition(position, duration).SetEase(Ease.OutExpo));
        sequence.Join(Tween.Between(0f, 1f, duration, t => _cameraTransform.Rotation = Quaternion.Slerp(from, rotation, t)));
        // Compared with a tolerance, since -1 is a float here; then the size has no tween at all.
        if (MathF.Abs(size + 1) > 1e-5f)
            sequence.Join(Tween.To(() => targetCamera.OrthographicSize, value => targetCamera.OrthographicSize = value, size, duration));
        sequence.SetTarget(targetCamera);
        return sequence;
    }
}

using System;
using System.Collections;
using System.Numerics;

/// <summary>
/// A row or column without an end: children that leave on one side come back on the other. It can pull the nearest child,
/// or a chosen one, into the middle. Switching <see cref="ScrollRect.Vertical"/> on makes a column of a row, and the other way round.
/// </summary>
public partial class InfiniteScroll : ScrollRect
{
    // Of the content's size; nearer than that a child is in the middle.
    const float CloseEnough = 0.001f;

    [Authored] float _snapStrength = 10;
    [Authored] bool _useSnapping, _disableInfiniteScroll;

    LineLayout _horizontalOrVerticalLayoutGroup;
    Vector2 _contentPositionPrevious;
    RectTransform _scrollTarget;
    bool isLaidOut, _previousHorizontal, _previousVertical;

    /// <summary>Of the child on its way to the middle; -1 without children.</summary>
    public Action<int> OnTargetIndexChange;

    public Action OnAfterScrollUpdate;

    /// <summary>As it was asked for.</summary>
    [Runtime] public int curTargetIndex;

    public float SnapStrength { get => _snapStrength; set => _snapStrength = value; }
    public bool UseSnapping { get => _useSnapping; set => _useSnapping = value; }
    public bool DisableInfiniteScroll { get => _disableInfiniteScroll; set => _disableInfiniteScroll = value; }

    int Axis => (_horizontalOrVerticalLayoutGroup == null ? Horizontal : _horizontalOrVerticalLayoutGroup is HorizontalLayout) ? 0 : 1;

    protected override void Awake()
    {
        base.Awake();
        Listen();
    }

    internal void Listen()
    {
        OnValueChanged.Add(OnScroll);
        (_previousHorizontal, _previousVertical) = (Horizontal, Vertical);
    }

    protected override void Start()
    {
        base.Start();
        _horizontalOrVerticalLayoutGroup = Content.Get<LineLayout>();
        if (_horizontalOrVerticalLayoutGroup == null)
        {
            _horizontalOrVerticalLayoutGroup = Horizontal ? Content.SceneObject.Add<HorizontalLayout>() : Content.SceneObject.Add<VerticalLayout>();
            _horizontalOrVerticalLayoutGroup.Alignment = ChildAlignment.MiddleCenter;
        }
        StartRoutine(LayOutOnce());
    }

    IEnumerator LayOutOnce()
    {
        yield return null;
        _horizontalOrVerticalLayoutGroup.Enabled = false;
        isLaidOut = true;
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        _scrollTarget = null;
    }

    protected virtual void Update()
    {
        // The ends that the content had lose their meaning.
        if (UseSnapping || !DisableInfiniteScroll)
            Movement = ScrollMovement.Unrestricted;
        FollowSwitches();
        if (_scrollTarget != null)
        {
            OnTargetIndexChange?.Invoke(curTargetIndex);
            if (StepByDistance(DistanceToMiddle(_scrollTarget)))
                _scrollTarget = null;
        }
        else if (UseSnapping && !IsDragging)
        {
            FindElementClosestToCentreOfViewport(Axis, out var closest, out float distance, out int index);
            OnTargetIndexChange?.Invoke(index);
            if (closest != null)
                StepByDistance(distance);
        }
        OnAfterScrollUpdate?.Invoke();
    }

    /// <summary>Of two at the same distance the earlier one.</summary>
    public void FindElementClosestToCentreOfViewport(int axis, out RectTransform element, out float distance, out int index)
    {
        (element, distance, index) = (null, float.MaxValue, -1);
        for (int i = 0; i < Content.ChildCount; i++)
        {
            var child = (RectTransform)Content.GetChild(i);
            float away = DistanceToMiddle(child, axis);
            if (MathF.Abs(away) < MathF.Abs(distance))
                (element, distance, index) = (child, away, i);
        }
    }

    float DistanceToMiddle(RectTransform child) => DistanceToMiddle(child, Axis);

    float DistanceToMiddle(RectTransform child, int axis) =>
        View.ToLocalPoint(child.Position)[axis] - View.Rect.Center[axis];

    /// <summary>Covers a part of the way; true once there is none left.</summary>
    bool StepByDistance(float distance)
    {
        if (MathF.Abs(distance) <= CloseEnough * Content.Rect.Size[Axis])
            return true;
        var position = Content.AnchoredPosition;
        position[Axis] -= distance * Math.Clamp(Time.Delta * SnapStrength, 0, 1);
        Content.AnchoredPosition = position;
        return false;
    }

    /// <summary>Brings a child to the middle; beyond the ends, the outermost one.</summary>
    public void SetTarget(int index)
    {
        curTargetIndex = index;
        if (Content.ChildCount > 0)
            _scrollTarget = (RectTransform)Content.GetChild(Math.Clamp(index, 0, Content.ChildCount - 1));
    }

    public void SetTargetImmediately(int index)
    {
        SetTarget(index);
        if (_scrollTarget == null)
            return;
        var position = Content.AnchoredPosition;
        position[Axis] -= DistanceToMiddle(_scrollTarget);
        Content.AnchoredPosition = position;
    }

    public void Next(bool instant) => Move(1, instant);

    public void Previous(bool instant) => Move(-1, instant);

    void Move(int by, bool instant)
    {
        FindElementClosestToCentreOfViewport(Axis, out var closest, out _, out int index);
        int to = index + by;
        if (closest == null || to < 0 || to >= Content.ChildCount)
            return;
        if (!instant)
        {
            SetTarget(to);
            return;
        }
        var position = Content.AnchoredPosition;
        position[Axis] -= (((RectTransform)Content.GetChild(to)).AnchoredPosition - closest.AnchoredPosition)[Axis];
        Content.AnchoredPosition = position;
    }
}

/*
 * Records, for each counted item, the local position of the content that puts this item in the
 * middle. SetUp measures and fills m_ContentPositions; GoTo or the end of a drag then picks
 * m_LerpTarget, and a routine moves the content there unless it jumps. Update compares
 * CurrentIndex with the index announced last and informs listeners and page dots. Derived classes
 * decide which item is current, where a release leads and how a dot looks. While
 * m_ContentPositions is empty, GoTo, Update and drags do nothing.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Makes the horizontal scroll view beside it a pager: its content always comes to rest with one item in the middle.</summary>
public abstract class ContentScrollSnap : Behaviour, IBeginDrag, IEndDrag
{
    const float FollowSpeed = 7.5f, CloseEnough = 1;

    /// <summary>Where to go, and whether at once or within some seconds.</summary>
    [Serializable]
    public struct MoveInfo(MoveInfo.IndexType indexType, int index, bool jump, float duration)
    {
        /// <summary>By the order of the children, or from left to right.</summary>
        public enum IndexType { ChildIndex, PositionIndex }

        public IndexType indexType = indexType;
        public int index = index;
        public bool jump = jump;
        public float duration = duration;

        public MoveInfo(IndexType indexType, int index) : this(indexType, index, true, 0) { }
    }

    public bool ignoreInactiveItems = true;
    public MoveInfo startInfo = new(MoveInfo.IndexType.PositionIndex, 0);

    /// <summary>Its children show which page it is.</summary>
    public SceneObject pagination;

    /// <summary>A released content slows down to this before it settles.</summary>
    public int snappingVelocityThreshold = 50;

    [Authored] Signal m_StartMovementEvent = new();
    [Authored] Signal<int> m_CurrentItemChangeEvent = new(), m_FoundItemToSnapToEvent = new(), m_SnappedToItemEvent = new();

    /// <summary>
    /// Positions of the content, not of the items. They follow the children's order under a
    /// HorizontalLayout and run from left to right otherwise.
    /// </summary>
    protected readonly List<Vector3> m_ContentPositions = [];
    protected ScrollRect m_ScrollRect;
    protected RectTransform m_ScrollRectTransform, m_ContentTransform;
    protected Vector3 m_LerpTarget;
    protected float m_TotalScrollableWidth;

    readonly DrivenRects m_Tracker = new();
    readonly List<RectTransform> counted = [];
    float mLerpTime;
    int current;
    Routine movement;

    public Signal MovementStarted => m_StartMovementEvent;
    public Signal<int> CurrentItemChanged => m_CurrentItemChangeEvent;
    public Signal<int> ItemFoundToSnap => m_FoundItemToSnapToEvent;
    public Signal<int> ItemSnappedTo => m_SnappedToItemEvent;

    public bool Moving => Sliding || Lerping;
    public bool Sliding { get; private set; }
    public bool Lerping { get; private set; }

    public bool IsScrollRectAvailable => m_ScrollRect != null && m_ContentTransform != null && m_ContentTransform.ChildCount > 0;

    protected HorizontalLayout Line => m_ContentTransform == null ? null : m_ContentTransform.Get<HorizontalLayout>();

    protected abstract int CurrentIndex { get; }
    protected abstract int TargetIndex { get; }

    protected abstract void ShowPage(Transform dot, bool isCurrent);

    /// <summary>Chooses the item that a release leads to.</summary>
    protected abstract void ChooseTarget();

    /// <summary>The target is now this item.</summary>
    protected virtual void SetTarget(int index) => m_LerpTarget = m_ContentPositions[index];

    protected virtual void Awake()
    {
        m_ScrollRect = Get<ScrollRect>();
        m_ScrollRectTransform = (RectTransform)Transform;
        m_ContentTransform = m_ScrollRect == null ? null : m_ScrollRect.Content;
        if (!IsScrollRectAvailable)
            return;
        SetUp();
        if (m_ContentPositions.Count == 0)
            return;
        m_ScrollRect.HorizontalNormalizedPosition = 0;
        current = 0;
        GoTo(startInfo);
    }

    protected void SetUp()
    {
        // Emptied before the check, so that a view without items also loses its old positions.
        m_ContentPositions.Clear();
        if (!IsScrollRectAvailable)
            return;
        for (int i = 0; i < m_ContentTransform.ChildCount; i++)
        {
            var child = (RectTransform)m_ContentTransform.GetChild(i);
            m_Tracker.Add(this, child, Driven.Anchors);
            // New anchors would shift the child, so its place is kept and put back. With the
            // anchors at the left edge, Left can count from there.
            var place = child.LocalPosition;
            child.AnchorMin = child.AnchorMax = new(0, 1);
            child.LocalPosition = place;
        }
        Count();
        if (counted.Count == 0)
            return;
        if (Line is { } line)
            MeasureLine(line);
        else
            MeasureFree();
    }

    void Count()
    {
        counted.Clear();
        for (int i = 0; i < m_ContentTransform.ChildCount; i++)
            if (!ignoreInactiveItems || m_ContentTransform.GetChild(i).SceneObject.ActiveSelf)
                counted.Add((RectTransform)m_ContentTransform.GetChild(i));
    }

    /// <summary>
    /// Adds up the layout's own numbers: padding of 10 on each side, spacing of 10 and three items
    /// of 100 give 20 + 20 + 300 = 340. The view becomes as wide as the narrower of the first and
    /// the last child, counted or not, here 100, which leaves 240 to scroll.
    /// </summary>
    void MeasureLine(HorizontalLayout line)
    {
        float width = line.Padding.Along(0) + line.Spacing * (counted.Count - 1);
        foreach (var item in counted)
            width += item.Size.X;
        float Width(int child) => ((RectTransform)m_ContentTransform.GetChild(child)).Size.X;
        Resize(width, MathF.Min(Width(0), Width(m_ContentTransform.ChildCount - 1)));
        float left = line.Padding.Left;
        foreach (var item in counted)
        {
            Record(left, item.Size.X);
            left += item.Size.X + line.Spacing;
        }
    }

    /// <summary>
    /// Sorts by the left edge, so that position indexes run from left to right; items with the same
    /// edge keep the children's order.
    /// </summary>
    void MeasureFree()
    {
        var sorted = new List<RectTransform>();
        foreach (var item in counted)
        {
            int at = sorted.FindIndex(other => Left(other) > Left(item));
            sorted.Insert(at < 0 ? sorted.Count : at, item);
        }
        Resize(Left(sorted[^1]) + sorted[^1].Size.X, MathF.Min(sorted[0].Size.X, sorted[^1].Size.X));
        foreach (var item in sorted)
            Record(Left(item), item.Size.X);
    }

    /// <summary>
    /// AnchoredPosition tells where the pivot is: at 150, with a width of 100 and a pivot of 0.5,
    /// the left edge is at 100.
    /// </summary>
    static float Left(RectTransform item) => item.AnchoredPosition.X - item.Size.X * item.Pivot.X;

    void Resize(float content, float view)
    {
        m_ContentTransform.SetSize(0, content);
        m_ScrollRectTransform.SetSize(0, view);
        m_TotalScrollableWidth = content - view;
    }

    /// <summary>
    /// Lets the scroll view work out the position by really scrolling there. The content is left at
    /// the item recorded last, so Awake and UpdateLayoutAndMoveTo move it afterwards.
    /// </summary>
    void Record(float left, float width)
    {
        Centre(left, width);
        m_ContentPositions.Add(m_ContentTransform.LocalPosition);
    }

    /// <summary>
    /// Scrolls to the share at which the item's middle meets the view's: left 200, width 140, view
    /// 100 and 400 to scroll give (200 + 20) / 400 = 0.55. With nothing to scroll it leaves the
    /// content alone, which also avoids dividing by zero.
    /// </summary>
    void Centre(float left, float width)
    {
        if (m_TotalScrollableWidth > 0)
            m_ScrollRect.HorizontalNormalizedPosition = (left + (width - m_ScrollRectTransform.Size.X) * 0.5f) / m_TotalScrollableWidth;
    }

    void Update()
    {
        if (!IsScrollRectAvailable || m_ContentPositions.Count == 0 || CurrentIndex == current)
            return;
        current = CurrentIndex;
        m_CurrentItemChangeEvent.Invoke(current);
        if (pagination == null)
            return;
        for (int i = 0; i < pagination.Transform.ChildCount; i++)
            ShowPage(pagination.Transform.GetChild(i), i == current);
    }

    public void GoTo(MoveInfo info)
    {
        if (m_ContentPositions.Count == 0)
            return;
        // Asked before StopMovement clears the flags, so a move that replaces a running one
        // doesn't announce another start.
        if (!Moving && info.index != CurrentIndex)
            m_StartMovementEvent.Invoke();
        mLerpTime = info.duration;
        int index = Math.Clamp(info.index, 0, m_ContentPositions.Count - 1);
        SetTarget(index);
        // Without a layout the positions are sorted by place, so a child's index can't be looked
        // up there. The content is scrolled to the child to learn the target and then put back, so
        // that a glide starts from where it was.
        if (info.indexType == MoveInfo.IndexType.ChildIndex && Line == null)
        {
            Count();
            if (index >= counted.Count)
                return;
            var before = m_ContentTransform.LocalPosition;
            Centre(Left(counted[index]), counted[index].Size.X);
            m_LerpTarget = m_ContentTransform.LocalPosition;
            m_ContentTransform.LocalPosition = before;
        }
        if (info.jump)
        {
            m_ContentTransform.LocalPosition = m_LerpTarget;
            return;
        }
        StopMovement();
        movement = StartRoutine(LerpToTarget());
    }

    /// <summary>
    /// Moves evenly from a fixed start: with a duration of 0.4 s, a quarter of the way is done
    /// after 0.1 s. The clamp makes the last step end on the target, not beyond it.
    /// </summary>
    IEnumerator LerpToTarget()
    {
        m_FoundItemToSnapToEvent.Invoke(TargetIndex);
        Lerping = true;
        var from = m_ContentTransform.LocalPosition;
        for (float elapsed = 0; elapsed < mLerpTime;)
        {
            elapsed += Time.Delta;
            m_ContentTransform.LocalPosition = Vector3.Lerp(from, m_LerpTarget, Math.Clamp(elapsed / mLerpTime, 0, 1));
            yield return null;
        }
        m_SnappedToItemEvent.Invoke(TargetIndex);
        Lerping = false;
    }

    IEnumerator SlideAndLerp()
    {
        Sliding = true;
        while (MathF.Abs(m_ScrollRect.Velocity.X) > snappingVelocityThreshold)
            yield return null;
        ChooseTarget();
        m_FoundItemToSnapToEvent.Invoke(TargetIndex);
        // Each frame covers a share of what is left: at 0.02 s it is 7.5 * 0.02 = 0.15, so 40
        // units shrink to 34. As this gets ever slower, the last unit is covered at once after the
        // loop.
        while (Vector3.Distance(m_ContentTransform.LocalPosition, m_LerpTarget) > CloseEnough)
        {
            m_ContentTransform.LocalPosition = Vector3.Lerp(m_ContentTransform.LocalPosition, m_LerpTarget, Math.Clamp(FollowSpeed * Time.Delta, 0, 1));
            yield return null;
        }
        Sliding = false;
        m_ScrollRect.StopMovement();
        m_ContentTransform.LocalPosition = m_LerpTarget;
        m_SnappedToItemEvent.Invoke(TargetIndex);
    }

    public void StopMovement()
    {
        m_ScrollRect.StopMovement();
        Halt();
    }

    /// <summary>
    /// Unlike StopMovement it leaves the scroll view its velocity, which lets a released content
    /// glide on in SlideAndLerp.
    /// </summary>
    void Halt()
    {
        movement?.Stop();
        Sliding = Lerping = false;
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (m_ContentPositions.Count < 2)
            return;
        // Read before StopMovement clears it; catching a content that still moves is not a new
        // start.
        bool wasMoving = Moving;
        StopMovement();
        if (!wasMoving)
            m_StartMovementEvent.Invoke();
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (m_ContentPositions.Count < 2 || !IsScrollRectAvailable)
            return;
        Halt();
        movement = StartRoutine(SlideAndLerp());
    }

    /// <summary>Hidden in the middle of a movement, it isn't found between two items later.</summary>
    void OnDisable()
    {
        m_Tracker.Clear();
        if (!Moving || !IsScrollRectAvailable)
            return;
        // A slide may not have chosen its target yet. This must be asked before StopMovement,
        // which clears Sliding.
        if (Sliding)
            ChooseTarget();
        StopMovement();
        m_ContentTransform.LocalPosition = m_LerpTarget;
    }
}

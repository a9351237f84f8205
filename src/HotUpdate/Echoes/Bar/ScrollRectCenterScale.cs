/*
 * Keeps one cell of a scrolling row in the middle, enlarges it and passes its presses on. SetParam
 * must come before SetAllUIItems, which uses the bar while it picks the first middle cell;
 * SetBusinessParam then numbers the cells and gives them their callbacks. Later changes come from
 * drags, wheel notches, taps on cells and the base class's target callback, and they meet in
 * m_centerItem and curUIIndex. After each scroll update the cells read the pointer, unless a drag
 * is on, and are then resized.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>A row whose cell in the middle is larger than the others, and the only one that can be pressed.</summary>
public class ScrollRectCenterScale : InfiniteScroll
{
    const string CenterPoint = "centerPoint";
    /// <summary>
    /// Growth is the share of the remaining difference in size made up per second, see Resize.
    /// </summary>
    const float Snap = 5, Growth = 18;

    [Runtime] public bool m_initFinish, m_dragging;
    public float m_maxScale = 1.5f;

    /// <summary>In canvas units; from there on cells have their own size.</summary>
    public float m_maxDistance = 337.5f;
    [Runtime] public List<ScrollContentItem> _AllUIItems = [];

    /// <summary>Of the cells in the middle, now and before.</summary>
    [Runtime] public int curUIIndex, preUIIndex;
    [Runtime] public int CenterBtnType = 2;

    Action CancelShootAction;
    Action<int> ClickCallback;
    Action<int, bool> PressCallback;
    Action<int, int> StopTheWorld;
    RectTransform CenterPointCircle;
    ScrollContentItem m_centerItem;
    EchoBar _echoBar;
    bool _interactable = true;

    /// <summary>
    /// Hides the base property: a drag that this row refused does not count as one.
    /// </summary>
    public new bool IsDragging => m_dragging;

    /// <summary>No cell can be pressed: the finger moves them, or another one comes to the middle.</summary>
    public bool IsMoving(int i) => m_dragging || i != curUIIndex;

    /// <summary>
    /// Blocks drags and wheel notches only; a tap on a cell still goes through CenterToTarget.
    /// </summary>
    public void SetInteractable(bool interactable) => _interactable = interactable;

    public void SetParam(EchoBar echoBar, int centerType, Action<int, int> stopTheWorld, Action cancelShootAction) =>
        (_echoBar, CenterBtnType, StopTheWorld, CancelShootAction) = (echoBar, centerType, stopTheWorld, cancelShootAction);

    public void SetAllUIItems(List<ScrollContentItem> allUIItems, int centerType)
    {
        // Inactive cells are left out, so an index is a place among the active ones.
        _AllUIItems = [.. allUIItems.Where(item => item.SceneObject.ActiveSelf)];
        CenterBtnType = centerType;
        InitDefaultTarget(centerType);
        StartRoutine(StartUpdating());
    }

    IEnumerator StartUpdating()
    {
        (OnTargetIndexChange, OnAfterScrollUpdate) = (TargetIndexChange, AfterScrollUpdate);
        (Inertia, Movement, UseSnapping, DisableInfiniteScroll, SnapStrength) = (false, ScrollMovement.Unrestricted, true, true, Snap);
        // Until a frame has passed, target changes do not vibrate and cells read no presses.
        yield return null;
        m_initFinish = true;
    }

    void InitDefaultTarget(int type)
    {
        // Looks for the cell's own number, not its place in the list, so cells have to be numbered
        // beforehand. If none matches, no cell is shown as the middle one.
        m_centerItem = _AllUIItems.Find(item => item.SelfIndex == CenterBtnType);
        _echoBar.MoveToSecondChildImmediately();
        curUIIndex = CenterBtnType;
        SetTarget(curUIIndex);
        UpdateItemSizeWhenSwitch();
        if (type == 0)
            _echoBar.PlayEnterAlphaAnim();
    }

    public void SetBusinessParam(int centerType, Action<int> clickFunc, Action<int, bool> pressFunc, Action<int, bool> pressLongFunc)
    {
        if (centerType != CenterBtnType)
        {
            CenterBtnType = centerType;
            InitDefaultTarget(centerType);
        }
        (ClickCallback, PressCallback) = (clickFunc, pressFunc);
        CenterPointCircle = Transform.FindDeep(CenterPoint) as RectTransform;
        for (int i = 0; i < _AllUIItems.Count; i++)
        {
            var item = _AllUIItems[i];
            // Makes each cell's number equal to its place in the list, which OnClick and OnPress
            // rely on. Long presses go straight to the caller, without the check for the middle
            // cell.
            item.SetParam(i, OnClick, OnPress, pressLongFunc, StopTheWorld);
            item.SetScrollRectCenterScale(this);
            // Cells before FirstProp have no effect prefab to load.
            if (i >= EchoBar.FirstProp)
                _echoBar.LoadOneEffectPropPrefab(i, item.AssetUIItem);
        }
    }

    void OnClick(int index)
    {
        if (m_centerItem != null && m_centerItem.SelfIndex == index)
            ClickCallback?.Invoke(index);
    }

    void OnPress(int index, bool isPressEnd)
    {
        if (m_centerItem != null && m_centerItem.SelfIndex == index)
            PressCallback?.Invoke(index, isPressEnd);
    }

    /// <param name="centerType">-1 for the usual one.</param>
    public void ResetCenter(int centerType, bool isTween, Action callback) => CenterToTarget(centerType < 0 ? CenterBtnType : centerType);

    /// <summary>
    /// Moves the row and settles the new middle cell at once, before the scrolling gets there. A
    /// later TargetIndexChange with the same index therefore returns early, without a vibration.
    /// </summary>
    public void CenterToTarget(int m_index)
    {
        if (_AllUIItems.Count == 0)
            return;
        SetTarget(m_index);
        // With five cells, 9 becomes 4 and -1 becomes 0.
        int index = Math.Clamp(m_index, 0, _AllUIItems.Count - 1);
        // Choosing the same cell again keeps the memory of the one before.
        if (index != curUIIndex)
            preUIIndex = curUIIndex;
        (m_centerItem, curUIIndex) = (_AllUIItems[index], index);
        UpdateItemSizeWhenSwitch();
    }

    public ScrollContentItem GetCurCenterScrollContentItem() => m_centerItem.Alive();
    public SceneObject GetCurCenterItemGo() => m_centerItem.Alive()?.SceneObject;
    public AssetUIItem GetCurCenterAssetItem() => m_centerItem.Alive()?.AssetUIItem;
    public RectTransform GetCenterPointCircle() => CenterPointCircle;

    bool IsHeld => m_centerItem != null && m_centerItem.IsPressLong;

    /// <summary>Ends what is being thrown.</summary>
    public void ClearInput() => CancelShootAction?.Invoke();

    /// <summary>
    /// Chooses the middle cell by where the cells are now and leaves curUIIndex alone, so during a
    /// drag the two may differ.
    /// </summary>
    public void ForceReSize()
    {
        FindCenterItem();
        UpdateItemSizeWhenSwitch();
    }

    /// <summary>
    /// False as long as there is no middle cell or SetBusinessParam has not found the marker.
    /// </summary>
    public bool IsLeaveCenterViewPort() =>
        m_centerItem != null && CenterPointCircle != null && !CenterPointCircle.Rect.Contains(InMarker(m_centerItem.Transform.Position));

    Vector2 InMarker(Vector3 place) => CenterPointCircle.ToLocalPoint(place) is var local ? new(local.X, local.Y) : default;

    void TargetIndexChange(int i)
    {
        // A negative index is ignored, while one past the end means the last cell.
        if (i < 0 || _AllUIItems.Count == 0)
            return;
        i = Math.Min(i, _AllUIItems.Count - 1);
        if (i == curUIIndex)
            return;
        if (m_initFinish)
            SquareVibrateHelper.PlayVibrate();
        (preUIIndex, curUIIndex) = (curUIIndex, i);
        ForceReSize();
    }

    void FindCenterItem()
    {
        if (_AllUIItems.Count == 0)
            return;
        FindElementClosestToCentreOfViewport(0, out var closest, out _, out _);
        // If the closest element is not a cell, the former middle cell stays.
        if (closest != null && closest.Get<ScrollContentItem>() is { } item)
            m_centerItem = item;
    }

    void UpdateItemSizeWhenSwitch()
    {
        foreach (var item in _AllUIItems)
            item.OnCenter(item == m_centerItem);
    }

    void AfterScrollUpdate()
    {
        if (!m_initFinish || _AllUIItems.Count == 0)
            return;
        if (!m_dragging)
            // A cell may answer by closing the bar.
            for (int i = 0; i < _AllUIItems.Count; i++)
                _AllUIItems[i].AfterScrollUpdateItem();
        Resize();
    }

    /// <summary>Under the finger by their distance to the middle, else to their size within a moment.</summary>
    void Resize()
    {
        // Positions divided by the canvas scale give canvas units, the measure of m_maxDistance.
        // Without a marker the middle is that of the view.
        float unit = View.Canvas is { } canvas ? canvas.ScaleFactor : 1, middle = Along(CenterPointCircle != null ? CenterPointCircle : View);
        foreach (var item in _AllUIItems)
        {
            if (item == null || item.Transform.ChildCount == 0)
                continue;
            // The first child is scaled, not the cell, whose own scale Reset keeps at one.
            var visual = item.Transform.GetChild(0);
            if (m_dragging)
                visual.LocalScale = new(ScaleAt(MathF.Abs(middle - Along(item.Transform)) / unit));
            else
                visual.LocalScale = Vector3.Lerp(visual.LocalScale, new(item == m_centerItem ? m_maxScale : 1), Math.Min(Time.Delta * Growth, 1));
        }
    }

    float Along(Transform place) => Vertical ? place.Position.Y : place.Position.X;

    /// <summary>
    /// Falls evenly from the middle: with the default values 0 gives 1.5, 168.75 gives 1.25 and
    /// 337.5 gives 1. The distance must not be negative. A maximum of zero never reaches the
    /// division.
    /// </summary>
    public float ScaleAt(float distance) => distance >= m_maxDistance ? 1 : (1 - distance / m_maxDistance) * (m_maxScale - 1) + 1;

    public override void OnBeginDrag(PointerEvent e)
    {
        // A finger that trembles still holds.
        if (!_interactable || IsHeld)
            return;
        // What was thrown until now is told: a cell that has been reset says no more of it.
        ClearInput();
        foreach (var item in _AllUIItems)
            item.Reset();
        base.OnBeginDrag(e);
        // The base class may decline the drag, so its answer is taken over instead of assuming
        // true.
        m_dragging = base.IsDragging;
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!_interactable || !m_dragging)
            return;
        base.OnDrag(e);
        ForceReSize();
    }

    public override void OnEndDrag(PointerEvent e)
    {
        // Does not ask for _interactable: a drag that has begun must end even if the row was
        // blocked meanwhile, or m_dragging would stay set and the cells would read no presses.
        if (!m_dragging)
            return;
        base.OnEndDrag(e);
        m_dragging = false;
        ForceReSize();
    }

    /// <summary>A notch is a cell.</summary>
    public override void OnScroll(PointerEvent e)
    {
        float way = e.ScrollDelta.X + e.ScrollDelta.Y;
        if (!_interactable || way == 0 || IsHeld)
            return;
        // Only the direction counts: from cell 3, a way of 0.1 leads to 2 and one of -4 leads to
        // 4. The inner Max keeps the upper bound from falling below zero in an empty row, for
        // which Clamp would throw.
        int to = Math.Clamp(curUIIndex - Math.Sign(way), 0, Math.Max(_AllUIItems.Count - 1, 0));
        if (to == curUIIndex)
            return;
        // Told before the change, as curUIIndex is still the cell being left.
        StopTheWorld?.Invoke(curUIIndex, to);
        CenterToTarget(to);
    }

    protected virtual void OnDestroy()
    {
        // Tweens of the content must not run on after the row is gone.
        if (Content != null)
            Content.KillTweens();
    }
}

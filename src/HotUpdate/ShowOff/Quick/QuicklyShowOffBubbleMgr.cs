/*
 * Lines the posts up in a row and brings the chosen one to the middle, enlarged. Enter creates the
 * items; each calls SizeSet once it is measured, and the last of them sets off the layout and the
 * first focus. A click or the end of a drag leads to FocusItemBegin, whose tween ends in
 * FocusItemEnd; there the focus changes hands and the avatar is told to play. _pendingFocusItem is
 * the item on its way, _focusItem the one that has arrived. Exist releases the items and resets
 * count and focus for the next Enter.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>A row of ready-made posts, of which the one in the middle has the focus. Each is a text that stands in the scene, behind an element of the row.</summary>
public class QuicklyShowOffBubbleMgr : Behaviour, IBeginDrag, IDrag, IEndDrag
{
    const float TweenDuration = 0.2f, TweenEndScale = 1.777f;

    public RectTransform canvasRectTransform, layoutTrans;
    public SceneObject template;

    readonly List<QuicklyShowOffBubbleItem> _bubbleItemList = [];
    Vector3 _layoutInitialLocalPos, _dragStartLayoutPos;
    TabQuicklyShowOffMgr _mgr;
    QuicklyShowOffBubbleItem _pendingFocusItem, _focusItem;
    Tween move;
    int _bubbleItemSizeSetCount;
    float _dragStartX;

    /// <summary>The items still grow or shrink until then.</summary>
    double settledAt;
    bool _isDragging;

    /// <summary>-1 while none has the focus.</summary>
    public int FocusIndex { get; private set; } = -1;

    public SceneObject TextBubbleParent { get; private set; }

    RectTransform CanvasRect => canvasRectTransform.Alive() ?? GetInParents<Canvas>(true).RootCanvas.Rect;

    void Awake() => _layoutInitialLocalPos = layoutTrans.LocalPosition;

    public void Enter(TabQuicklyShowOffMgr mgr)
    {
        _mgr = mgr;
        TextBubbleParent = mgr.QuicklyShowoffBubbleParentGo;
        TextBubbleParent.SetActive(true);
        SceneObject.SetActive(true);
        foreach (var post in mgr.Templates.conf_list)
        {
            var item = Instantiate(template, layoutTrans).Get<QuicklyShowOffBubbleItem>();
            item.Init(this, new(post.TranslateText, post.activity_info?.iconUrl, Color.TryParse(post.activity_info?.topicColor, out var colour) ? colour : Color.White));
            item.SceneObject.SetActive(true);
            _bubbleItemList.Add(item);
        }
    }

    public void Exist()
    {
        SceneObject.SetActive(false);
        _isDragging = false;
        // This and EndFocus still scale the items and stop their playing, so both come before the
        // release.
        StopMoving();
        EndFocus();
        foreach (var item in _bubbleItemList)
            item.Release();
        _bubbleItemList.Clear();
        _bubbleItemSizeSetCount = 0;
        if (layoutTrans != null && _layoutInitialLocalPos != default)
            layoutTrans.LocalPosition = _layoutInitialLocalPos;
        if (TextBubbleParent != null)
            TextBubbleParent.SetActive(false);
    }

    /// <summary>The row can be laid out when all its texts have been measured.</summary>
    public void SizeSet()
    {
        // Enter fills the list in one go, before any item measures itself in LateUpdate, so the
        // count can be held against it: of 3 items, the third call gets through.
        if (++_bubbleItemSizeSetCount != _bubbleItemList.Count)
            return;
        Place();
        FocusItemBegin(_bubbleItemList[0]);
    }

    void Place()
    {
        Layout.Rebuild(layoutTrans);
        foreach (var item in _bubbleItemList)
            item.Place();
    }

    void LateUpdate()
    {
        // The texts aren't children of the elements, so they are placed again each frame while the
        // row slides or items change size.
        if (_pendingFocusItem != null || Time.UnscaledNow < settledAt)
            Place();
    }

    public void FocusItemBegin(QuicklyShowOffBubbleItem item)
    {
        if (item == _pendingFocusItem)
            return;
        // Ends a drag in progress: OnDrag and OnEndDrag then return early and can't work against
        // the tween.
        _isDragging = false;
        StopMoving();
        _pendingFocusItem = item;
        // This makes 0.4 s: the slide takes 0.2 s, and EndFocus, called at its end, starts another
        // 0.2 s of shrinking.
        settledAt = Time.UnscaledNow + 2 * TweenDuration;
        move = layoutTrans.TweenLocalPosition(layoutTrans.LocalPosition with { X = -OffsetOf(item) }, TweenDuration).OnComplete(FocusItemEnd);
        item.ScaleTo(TweenEndScale, TweenDuration);
        if (_focusItem != null && _focusItem != item)
            _focusItem.ScaleTo(1, TweenDuration);
    }

    void StopMoving()
    {
        move?.Kill();
        move = null;
        if (_pendingFocusItem != null)
            _pendingFocusItem.ScaleTo(1, TweenDuration);
        _pendingFocusItem = null;
    }

    /// <summary>To the middle of the item when it is large, from where the row begins.</summary>
    float OffsetOf(QuicklyShowOffBubbleItem item)
    {
        float spacing = layoutTrans.SceneObject.Get<LineLayout>().Spacing;
        // Widths of 100, 80 and 120 with a spacing of 10 give the third item 110 + 90 + 120 *
        // 1.777 / 2 = 306.62, so the row slides to X = -306.62. Earlier items count at their plain
        // width, as they aren't enlarged when the slide is over.
        return _bubbleItemList.TakeWhile(one => one != item).Sum(one => one.Rect.Size.X + spacing) + item.Rect.Size.X * TweenEndScale / 2;
    }

    void FocusItemEnd()
    {
        var item = _pendingFocusItem;
        (_pendingFocusItem, move) = (null, null);
        if (item == null)
            return;
        // An item that has the focus already, as after a short drag, is only brought back to the
        // middle; its playing doesn't start over.
        if (item != _focusItem)
        {
            // Has to come before the new values are set, as it clears _focusItem and FocusIndex.
            EndFocus();
            _focusItem = item;
            item.SetPlaying(true);
            FocusIndex = _bubbleItemList.IndexOf(item);
            _mgr.PlayAvatarShowoffAnimationInterface(FocusIndex);
        }
        Place();
    }

    void EndFocus()
    {
        if (_focusItem != null)
        {
            _focusItem.SetPlaying(false);
            _focusItem.ScaleTo(1, TweenDuration);
        }
        _focusItem = null;
        FocusIndex = -1;
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (_pendingFocusItem != null)
            return;
        _isDragging = true;
        (_dragStartX, _dragStartLayoutPos) = (e.Position.X, layoutTrans.LocalPosition);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_isDragging)
            return;
        // Reckoned from where the drag began and not from the last event, so rounding doesn't add
        // up.
        layoutTrans.LocalPosition = _dragStartLayoutPos with { X = _dragStartLayoutPos.X + ScreenToCanvasLength(e.Position.X - _dragStartX, CanvasRect) };
        Place();
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!_isDragging)
            return;
        _isDragging = false;
        // MinBy gives null for an empty row, and then nothing gets the focus.
        if (_bubbleItemList.MinBy(item => Math.Abs(item.Transform.Position.X - Transform.Position.X)) is { } nearest)
            FocusItemBegin(nearest);
    }

    public float WorldToCanvasLength(float length, Camera camera) => ScreenToCanvasLength(WorldToScreenLength(length, camera), CanvasRect);

    public static float WorldToScreenLength(float length, Camera camera)
    {
        var (from, to) = (camera.WorldToScreen(Vector3.Zero), camera.WorldToScreen(new(length, 0, 0)));
        return Vector2.Distance(new(from.X, from.Y), new(to.X, to.Y));
    }

    /// <summary>
    /// A canvas 1080 wide on a screen of 720 pixels turns 100 pixels into 1080 * 100 / 720 = 150
    /// units.
    /// </summary>
    public static float ScreenToCanvasLength(float length, RectTransform canvas) => canvas.Size.X * length / Screen.Width;
}

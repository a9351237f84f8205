/*
 * Moves a panel down with the pointer and decides on release whether it closes or slides back.
 * OnBeginDrag fixes the place it belongs to, OnDrag turns movement into _offset, the distance
 * below that place, and OnEndDrag compares it with GetCloseThreshold. TriggerClose invokes onClose
 * and, if deactivateOnClose is set, slides the target out before closing the panel. Both routines
 * move the target through Slide, and once _isClosing is set, drags are ignored.
 */
using System;
using System.Collections;
using System.Numerics;

/// <summary>The grip of a panel that can be pulled down to close it.</summary>
public class DragHandle : Behaviour, IBeginDrag, IDrag, IEndDrag
{
    const float ShortestSlide = 0.01f;

    /// <summary>The nearest one upwards when none is set.</summary>
    public UIBasePanel uiBasePanel;

    /// <summary>What moves; the panel when none is set.</summary>
    public RectTransform targetRectTransform;

    /// <summary>Part of the target's height.</summary>
    public float closeThresholdPercent = 0.4f;

    /// <summary>0 for any.</summary>
    public float maxDragDistance;

    /// <summary>Without waiting for the release.</summary>
    public bool closeOnCrossThreshold;

    /// <summary>How the panel is closed.</summary>
    public bool immediately = true;

    /// <summary>Slides the panel out and closes it.</summary>
    public bool deactivateOnClose = true;
    public Signal onClose = new();
    public float returnDuration = 0.2f;

    CanvasScaler _canvasScaler;
    Vector2 _startAnchoredPos;
    float _offset;
    Routine _returnCoroutine, _closeCoroutine;
    bool _isClosing;

    void Start()
    {
        if (uiBasePanel == null)
            uiBasePanel = GetInParents<UIBasePanel>(includeInactive: true);
        if (uiBasePanel == null)
            return;
        if (targetRectTransform == null)
            targetRectTransform = (RectTransform)uiBasePanel.Transform;
        if (_canvasScaler == null && UIManager.Instance != null)
            _canvasScaler = UIManager.Instance.CanvasScaler;
    }

    bool IsIdle => _isClosing || uiBasePanel == null || targetRectTransform == null;

    /// <summary>In the units that the target moves in; negative downwards.</summary>
    float GetLocalDragDeltaY(PointerEvent e)
    {
        // The pointer's places before and after the movement are both brought into the parent's
        // space, so their difference is in the target's units whatever the scale or rotation.
        if (targetRectTransform.Parent is RectTransform parent && parent.ScreenToLocal(e.Position, out var now) && parent.ScreenToLocal(e.Position - e.Delta, out var before))
            return now.Y - before.Y;
        // Without such a parent, screen pixels are divided by the canvas factor: -30 at a factor
        // of 1.5 becomes -20.
        return _canvasScaler == null ? e.Delta.Y : e.Delta.Y / _canvasScaler.Factor;
    }

    /// <summary>
    /// A target 800 high with 0.4 closes from an offset of 320. At 0 any release closes it, and a
    /// maxDragDistance below the result keeps a drag from reaching it.
    /// </summary>
    public float GetCloseThreshold() =>
        uiBasePanel == null || targetRectTransform == null ? 0 : MathF.Max(Math.Clamp(closeThresholdPercent, 0, 1) * targetRectTransform.Size.Y, 0);

    public void OnBeginDrag(PointerEvent e)
    {
        if (IsIdle)
            return;
        // The return would go on writing the position against the drag.
        StopReturnCoroutine();
        // A panel caught on its way back still belongs where it started.
        if (_offset > 0)
            _offset = _startAnchoredPos.Y - targetRectTransform.AnchoredPosition.Y;
        else
            _startAnchoredPos = targetRectTransform.AnchoredPosition;
    }

    public void OnDrag(PointerEvent e)
    {
        if (IsIdle)
            return;
        // Downward movement is negative, so subtracting it lets the offset grow: 50 and -20 give
        // 70. The lower limit of 0 keeps the panel from rising above its start.
        _offset = MathF.Max(0, _offset - GetLocalDragDeltaY(e));
        if (maxDragDistance > 0)
            _offset = MathF.Min(_offset, maxDragDistance);
        targetRectTransform.AnchoredPosition = _startAnchoredPos - new Vector2(0, _offset);
        if (closeOnCrossThreshold && _offset >= GetCloseThreshold())
            TriggerClose();
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (IsIdle)
            return;
        if (_offset >= GetCloseThreshold())
            TriggerClose();
        else
            StartReturnCoroutine();
    }

    public void TriggerClose()
    {
        if (_isClosing)
            return;
        // Set before the listeners run, so one that calls TriggerClose again starts no second
        // round.
        _isClosing = true;
        onClose.Invoke();
        // With deactivateOnClose off, closing the panel is left to the listeners of onClose.
        if (deactivateOnClose && uiBasePanel != null)
            StartCloseCoroutine();
    }

    void StartReturnCoroutine()
    {
        StopReturnCoroutine();
        _returnCoroutine = StartRoutine(ReturnToStart());
    }

    void StopReturnCoroutine()
    {
        _returnCoroutine?.Stop();
        _returnCoroutine = null;
    }

    void StartCloseCoroutine()
    {
        StopReturnCoroutine();
        _closeCoroutine?.Stop();
        _closeCoroutine = StartRoutine(SlideOutAndClose());
    }

    IEnumerator ReturnToStart()
    {
        foreach (var step in Slide(_startAnchoredPos, returnDuration))
            yield return step;
        _returnCoroutine = null;
        // Cleared only when the way back is finished; a return that was stopped leaves it above 0,
        // which is how OnBeginDrag recognises a panel caught midway.
        _offset = 0;
    }

    IEnumerator SlideOutAndClose()
    {
        if (targetRectTransform != null)
        {
            // Its own height and the parent's together carry the target past the lower edge from
            // any place inside: 600 in a parent of 1000 moves down by 1600.
            float way = targetRectTransform.Size.Y + (targetRectTransform.Parent is RectTransform parent ? parent.Size.Y : 0);
            foreach (var step in Slide(targetRectTransform.AnchoredPosition - new Vector2(0, way), MathF.Max(returnDuration, ShortestSlide)))
                yield return step;
        }
        _closeCoroutine = null;
        uiBasePanel.Close(immediately);
    }

    /// <summary>
    /// Runs on unscaled time, so a paused game doesn't hold it up. With 0 seconds the loop and its
    /// division are skipped and the target jumps to the end.
    /// </summary>
    IEnumerable Slide(Vector2 to, float seconds)
    {
        var from = targetRectTransform.AnchoredPosition;
        for (float elapsed = 0; elapsed < seconds; elapsed += Time.UnscaledDelta)
        {
            targetRectTransform.AnchoredPosition = Vector2.Lerp(from, to, elapsed / seconds);
            yield return null;
        }
        // The last step in the loop falls short of the end, so the exact place is set here.
        targetRectTransform.AnchoredPosition = to;
    }
}

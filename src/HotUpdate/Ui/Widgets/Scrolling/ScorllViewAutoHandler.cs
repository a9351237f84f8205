/*
 * Passes drags on to the ScrollRect two levels up and, on release, puts a glide to a multiple of
 * itemSizeY in place of its inertia. OnBeginDrag notes the position and step, and OnEndDrag adds
 * the steps dragged since. Select gets the result as the glide starts.
 */
using System;

/// <summary>On the content of a picker's column: comes to rest on whole steps and tells which one.</summary>
public class ScorllViewAutoHandler : Behaviour, IPrepareDrag, IBeginDrag, IDrag, IEndDrag
{
    /// <summary>Height of a step.</summary>
    public float itemSizeY = 100;
    public float duration = 0.3f;

    SceneObject _content;
    ScrollRect _scrollRect;
    int _curIndex;
    float _originPosY, _offsetY;

    [Runtime] public Action<int> Select;

    void Start()
    {
        _curIndex = 0;
        _content = SceneObject;
        // Expects the usual nesting of content, viewport and scroll view.
        _scrollRect = Transform.Parent.Parent.Get<ScrollRect>();
    }

    RectTransform Rect => (RectTransform)Transform;

    float Y => Rect.AnchoredPosition.Y;

    public void OnPrepareDrag(PointerEvent e)
    {
        // A glide still running would move the column under the finger.
        _content.KillTweens();
        _scrollRect.OnPrepareDrag(e);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        _scrollRect.OnBeginDrag(e);
        _originPosY = Y;
        // Rounded down: 250 with steps of 100 is step 2.
        _curIndex = (int)(MathF.Abs(Y) / itemSizeY);
        _offsetY = 0;
    }

    public void OnDrag(PointerEvent e) => _scrollRect.OnDrag(e);

    public void OnEndDrag(PointerEvent e)
    {
        _scrollRect.OnEndDrag(e);
        _scrollRect.StopMovement();
        _offsetY = Y - _originPosY;
        float way = MathF.Abs(_offsetY);
        // Half a step or more counts as a whole one: 140 gives 1 step, 160 gives 2.
        int steps = (int)(way / itemSizeY) + (way % itemSizeY >= itemSizeY * 0.5f ? 1 : 0);
        // Keeps to the existing children, and to 0 when there are none.
        int target = Math.Clamp(_curIndex + (_offsetY < 0 ? -steps : steps), 0, Math.Max(Transform.ChildCount - 1, 0));
        YLog.Debug($"This displacement target{target}initial{_curIndex}");
        Rect.TweenAnchoredPosition(Rect.AnchoredPosition with { Y = itemSizeY * target }, duration).SetEase(Ease.OutBack);
        Select?.Invoke(target);
    }

    public void CenterChild(int childIndex) { }
}

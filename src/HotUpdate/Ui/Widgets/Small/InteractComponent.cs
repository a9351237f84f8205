/*
 * OnBeginDrag notes where the finger and the cards are, and OnDrag shifts all three cards by the
 * finger's offset. At SwitchDistance the drag ends itself through OnEndDrag, which starts
 * PlaySwitchAnimation; a shorter drag glides back through ResetPosition. The cards stand in the
 * order interaction, text, image, matching currentIndex 0, 1 and 2. That index picks the animation
 * and changes only when the glide has finished.
 */
using System;
using System.Numerics;

/// <summary>Three cards in a row, one of them large; a swipe brings the next one to the middle.</summary>
public class InteractComponent : Behaviour, IBeginDrag, IDrag, IEndDrag
{
    public enum DragDirection { Left = -1, Right = 1 }

    /// <summary>
    /// Compared with the offset in the pointer's units: 49 springs back, 50 switches.
    /// </summary>
    const float SwitchDistance = 50;

    public CommonKivIdleEditItem TextItem, ImageItem, InteractItem;
    public float TotalDistance;

    /// <summary>The interaction card hints at itself while the image card is large.</summary>
    public bool NeedShowInteractIcon = true;

    float _offset, _initX;
    Vector2 _initTextPosition, _initImagePosition, _initInteractPosition;
    DragDirection _direction;
    bool _isDragging;

    /// <summary>The large card: interaction, text or image.</summary>
    [Runtime] public int currentIndex = 1;

    void Start()
    {
        currentIndex = 1;
        ImageItem.InitStatus();
        TextItem.InitStatus();
        InteractItem.InitStatus();
    }

    /// <summary>
    /// No card is left to bring in: dragging right from the interaction card, or left from the
    /// image card.
    /// </summary>
    bool IsAtEnd => currentIndex == 0 && _direction == DragDirection.Right || currentIndex == 2 && _direction == DragDirection.Left;

    public void OnBeginDrag(PointerEvent e)
    {
        _isDragging = true;
        _initX = e.Position.X;
        _initTextPosition = TextItem.anchoredPosition;
        _initImagePosition = ImageItem.anchoredPosition;
        _initInteractPosition = InteractItem.anchoredPosition;
    }

    public void OnDrag(PointerEvent e)
    {
        if (_isDragging)
            SetDraggedPosition(e);
    }

    void SetDraggedPosition(PointerEvent e)
    {
        _offset = e.Position.X - _initX;
        // An offset of exactly 0 counts as Right.
        _direction = _offset >= 0 ? DragDirection.Right : DragDirection.Left;
        if (IsAtEnd)
            return;
        if (MathF.Abs(_offset) >= SwitchDistance)
        {
            // Clears _isDragging, so further moves and the real end of this drag are ignored and
            // the switch plays once.
            OnEndDrag(e);
            return;
        }
        // Counted from the position at the start of the drag, so the offsets of successive events
        // don't add up.
        TextItem.anchoredPosition = TextItem.anchoredPosition with { X = _initTextPosition.X + _offset };
        ImageItem.anchoredPosition = ImageItem.anchoredPosition with { X = _initImagePosition.X + _offset };
        InteractItem.anchoredPosition = InteractItem.anchoredPosition with { X = _initInteractPosition.X + _offset };
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!_isDragging)
            return;
        _isDragging = false;
        if (IsAtEnd)
            return;
        if (MathF.Abs(_offset) >= SwitchDistance)
            PlaySwitchAnimation();
        else
            ResetPosition();
    }

    void PlaySwitchAnimation()
    {
        const DragDirection Left = DragDirection.Left, Right = DragDirection.Right;
        // The pairs (0, Right) and (2, Left) have no case; IsAtEnd has already turned them away.
        switch (currentIndex, _direction)
        {
            case (2, Right):
                Move(-300, 0, 300, () => currentIndex = 1);
                Swipe(Right, Right, Right);
                // The hint goes as soon as the image card starts to leave, but appears only after
                // that card has arrived.
                ShowHint(false);
                break;
            case (1, Right):
                Move(0, 280, 496, () => currentIndex = 0);
                // Interaction grows on Left, while text shrinks on Left and image shrinks on
                // Right.
                Swipe(Left, Left, Right);
                break;
            case (1, Left):
                Move(-496, -248, 0, () =>
                {
                    currentIndex = 2;
                    ShowHint(true);
                });
                Swipe(Right, Left, Left);
                break;
            case (0, Left):
                Move(-308, 0, 308, () => currentIndex = 1);
                Swipe(Right, Right, Right);
                break;
        }
    }

    void Move(float interact, float text, float image, Action completed)
    {
        Glide(InteractItem, interact, 0.3f).SetEase(Ease.InOutCubic);
        Glide(TextItem, text, 0.3f).SetEase(Ease.InOutCubic);
        // The three glides last equally long, so one callback on the image card stands for all.
        // Until it runs, currentIndex still names the old card.
        Glide(ImageItem, image, 0.3f).SetEase(Ease.InOutCubic).OnComplete(completed);
    }

    void Swipe(DragDirection interact, DragDirection text, DragDirection image)
    {
        InteractItem.SwipeAnimation(interact);
        TextItem.SwipeAnimation(text);
        ImageItem.SwipeAnimation(image);
    }

    void ShowHint(bool shown)
    {
        // A card without a child of that name simply shows no hint.
        if (NeedShowInteractIcon && InteractItem.BigItem.FindChildByName("Image") is { } hint)
            hint.SetActive(shown);
    }

    static Tween Glide(CommonKivIdleEditItem item, float x, float seconds) => item.MRect.TweenAnchoredX(x, seconds);

    void ResetPosition()
    {
        // With a side card in the middle the targets are the fixed places PlaySwitchAnimation uses
        // for that state; with the text card they are the positions noted when the drag began.
        switch (currentIndex)
        {
            case 0:
                Glide(TextItem, 280, 0.25f);
                Glide(ImageItem, 496, 0.25f);
                Glide(InteractItem, 0, 0.25f);
                break;
            case 1:
                Glide(TextItem, _initTextPosition.X, 0.25f);
                Glide(ImageItem, _initImagePosition.X, 0.25f);
                Glide(InteractItem, _initInteractPosition.X, 0.25f);
                ImageItem.MRect.TweenScale(1, 0.25f);
                break;
            default:
                Glide(TextItem, -248, 0.3f).SetEase(Ease.InOutCubic);
                Glide(InteractItem, -496, 0.3f).SetEase(Ease.InOutCubic);
                Glide(ImageItem, 0, 0.3f).SetEase(Ease.InOutCubic);
                break;
        }
    }
}

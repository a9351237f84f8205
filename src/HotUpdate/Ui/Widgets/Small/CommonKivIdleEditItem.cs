/*
 * A card holds two views, NormalItem for the small state and BigItem for the large one, and fades
 * between them. InteractComponent calls InitStatus once at the start, then SwipeAnimation at each
 * switch, and moves the card through MRect. SetAlpha, OnChangeSamll and OnChangeBig set a state
 * directly, without a tween.
 */
using System;
using System.Numerics;

/// <summary>A card of the switcher, small at the side or large in the middle.</summary>
public class CommonKivIdleEditItem : Behaviour
{
    public enum ItemType { Text, Image, Interaction }

    /// <summary>
    /// Scales of a shrunken BigItem: narrow for text and for the interaction card at the start,
    /// small for the image, tiny for the interaction card after a swipe.
    /// </summary>
    static readonly Vector3 narrow = new(0.27f, 0.74f, 1), small = new(0.535f, 0.409f, 1), tiny = new(0.344f, 0.344f, 1);

    public int Index;
    public ItemType CurrType;
    public RectTransform NormalItem, BigItem, MRect;

    public Vector2 anchoredPosition
    {
        get => MRect.AnchoredPosition;
        set => MRect.AnchoredPosition = value;
    }

    public int GetBigWidth() => (int)BigItem.Size.X;

    /// <summary>The text card rests large, the others small.</summary>
    public void InitStatus()
    {
        if (CurrType == ItemType.Text)
        {
            NormalItem.Get<Image>().SetColorAlpha(0);
            return;
        }
        BigItem.Get<Image>().SetColorAlpha(0);
        if (CurrType != ItemType.Interaction)
            return;
        BigItem.FindChildByName<Label>("InteractionIdleTxt")?.SetColorAlpha(0);
        BigItem.LocalScale = narrow;
    }

    public void SwipeAnimation(InteractComponent.DragDirection direction)
    {
        // Text grows on Right, the other two on Left, so the caller picks the direction for its
        // effect on the card, which need not be the way the finger went.
        bool grows = direction == InteractComponent.DragDirection.Right == (CurrType == ItemType.Text);
        // The small view fades out at once when the card grows, but comes back only after 0.2
        // seconds, when the large view is mostly or wholly gone.
        Fade(NormalItem.Get<Image>(), grows ? 0 : 1, CurrType == ItemType.Image ? 0.2f : 0.1f, grows ? 0 : 0.2f);
        switch (CurrType)
        {
            case ItemType.Text:
                BigItem.TweenAnchoredX(0, 0.2f).SetDelay(0.2f).SetEase(Ease.InOutCubic);
                Scale(grows ? Vector3.One : narrow, 0.2f, grows);
                var bubble = BigItem.FindChildByName("TextVerBgImage");
                // Fade skips null, so a card without these parts still animates the rest.
                Fade(bubble == null ? null : bubble.Get<Image>(), grows ? 1 : 0, 0.2f, grows ? 0.2f : 0);
                Fade(BigItem.FindChildByName<Image>("PopTail"), grows ? 1 : 0, 0.2f, grows ? 0.2f : 0);
                Fade(bubble == null ? null : bubble.GetInChildren<Label>(includeInactive: true), grows ? 1 : 0, 0.2f, grows ? 0.2f : 0);
                break;
            case ItemType.Image:
                Scale(grows ? Vector3.One : small, grows ? 0.2f : 0.3f, grows);
                Fade(BigItem.Get<Image>(), grows ? 1 : 0, grows ? 0.2f : 0.3f, grows ? 0.2f : 0);
                break;
            default:
                Scale(grows ? Vector3.One : tiny, 0.2f, grows);
                Fade(BigItem.GetInChildren<Image>(includeInactive: true), grows ? 1 : 0, 0.2f, grows ? 0.2f : 0);
                Fade(BigItem.GetInChildren<Label>(includeInactive: true), grows ? 1 : 0, 0.2f, grows ? 0.2f : 0);
                break;
        }
    }

    /// <summary>
    /// Growing waits 0.2 seconds, the same delay as the fade-in of the large view; shrinking starts
    /// at once.
    /// </summary>
    void Scale(Vector3 to, float seconds, bool grows) => BigItem.TweenScale(to, seconds).SetDelay(grows ? 0.2f : 0).SetEase(Ease.OutCubic);

    static void Fade(Graphic graphic, float to, float seconds, float delay)
    {
        if (graphic != null)
            graphic.TweenAlpha(to, seconds).SetDelay(delay).SetEase(Ease.InOutCubic);
    }

    public void SetAlpha(float alpha)
    {
        // The two views get opposite shares: 0.3 for the large one leaves 0.7 for the small one.
        alpha = Math.Clamp(alpha, 0, 1);
        BigItem.SceneObject.GetOrAdd<CanvasGroup>().Alpha = alpha;
        NormalItem.Get<Image>().SetColorAlpha(1 - alpha);
    }

    public void OnChangeSamll()
    {
        BigItem.SceneObject.SetActive(false);
        NormalItem.SceneObject.SetActive(true);
        // Needed after OnChangeBig, whose SetAlpha(1) leaves this image at alpha 0.
        NormalItem.Get<Image>().SetColorAlpha(1);
    }

    public void OnChangeBig()
    {
        SetAlpha(1);
        BigItem.SceneObject.SetActive(true);
        NormalItem.SceneObject.SetActive(false);
    }

    public void Draging() { }
}

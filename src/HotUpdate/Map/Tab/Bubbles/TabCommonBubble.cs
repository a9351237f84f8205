/*
 * Shows one translated line over the avatar and fits the bubble's width to it. ReInit comes first,
 * with pictures and callbacks; then SetIconAnim if a finger is wanted, since ReInit takes it away;
 * then ShowBubble. The two buttons tell the owner about taps but hide nothing, so the owner has to
 * call HideBubble.
 */
using System;
using App.Common.Localization;
using Extension;

/// <summary>One line over the user's avatar, with a picture if there is one.</summary>
public class TabCommonBubble : Behaviour
{
    const float PointSeconds = 0.5f, ShowSeconds = 0.6f, HideSeconds = 0.3f, FadeSeconds = 0.18f, Widest = 494, Narrowest = 330;

    public SceneObject bubbleBgGo;
    public Image bubbleIconImage;
    public Label bubbleText;
    public Button bubbleCloseImage;

    /// <summary>A finger that points somewhere.</summary>
    public Image newUserHand;

    /// <summary>
    /// Replaced by each ReInit, and null where a tap should do nothing.
    /// </summary>
    Action clicked, closed;

    void Awake()
    {
        // Hooked up once and reading the field at the tap, so callbacks of earlier bubbles do not
        // pile up.
        bubbleBgGo.Get<Button>().OnClick.Add(() => clicked?.Invoke());
        bubbleCloseImage.OnClick.Add(() => closed?.Invoke());
        bubbleBgGo.SetActive(false);
    }

    /// <param name="icon">The address of its picture; empty for none.</param>
    /// <param name="background">Another picture, for all behind the line.</param>
    public void ReInit(string icon, Action onClicked, Action onClosed, string background = "")
    {
        (clicked, closed) = (onClicked, onClosed);
        // Not awaited: the line can show while its pictures are still loading.
        _ = bubbleBgGo.Get<Image>().LoadImageFromUrlAsync(background, isShowDefaultImage: false);
        SetIconAnim(0);
        bubbleIconImage.SceneObject.SetActive(!string.IsNullOrEmpty(icon));
        if (!string.IsNullOrEmpty(icon))
            _ = bubbleIconImage.LoadImageFromUrlAsync(icon);
    }

    /// <param name="pointing">1 up, -1 down, 0 nowhere.</param>
    public void SetIconAnim(int pointing)
    {
        var finger = newUserHand.Transform;
        newUserHand.SceneObject.SetActive(pointing != 0);
        // The blinking has no end of its own. It is stopped before the alpha goes back to 1, or it
        // would go on changing it.
        newUserHand.KillTweens();
        newUserHand.Color = newUserHand.Color.WithAlpha(1);
        // 1 turns the finger to 90 degrees, -1 to -90.
        finger.LocalEuler = new(0, 0, 90 * pointing);
        if (pointing != 0)
            newUserHand.TweenAlpha(0.3f, PointSeconds).SetLoops(-1, LoopKind.BackAndForth);
    }

    public void ShowBubble(string key)
    {
        bubbleText.Text = LanguageManager.Instance.GetStringForKey(key);
        // Switched on before the layout is measured below.
        bubbleBgGo.SetActive(true);
        var line = bubbleText.SceneObject.GetOrAdd<LayoutElement>();
        // Takes back the width that an earlier line was given, so that this one is measured at its
        // own.
        line.PreferredWidth = -1;
        Layout.Rebuild(bubbleBgGo.Rect);
        float wide = bubbleBgGo.Rect.Rect.Width, wanted = Math.Clamp(wide, Narrowest, Widest);
        // The label takes up the whole difference. A bubble 600 wide with a label of 540 gives 540
        // + 494 - 600 = 434; one of 250 with a label of 190 gives 190 + 330 - 250 = 270.
        if (wide != wanted)
            line.PreferredWidth = bubbleText.Rect.Rect.Width + wanted - wide;
        Layout.Rebuild(bubbleBgGo.Rect);
        var (body, group) = (bubbleBgGo.Transform, bubbleBgGo.GetOrAdd<CanvasGroup>());
        // A hiding that is still under way would otherwise switch the bubble off at its end, after
        // it has been shown again.
        body.KillTweens();
        group.KillTweens();
        (group.Alpha, body.LocalScale) = (0, default);
        group.TweenAlpha(1, FadeSeconds);
        body.TweenScale(1, ShowSeconds).SetEase(Ease.OutBack);
    }

    public void HideBubble(bool immediate)
    {
        var (body, group) = (bubbleBgGo.Transform, bubbleBgGo.GetOrAdd<CanvasGroup>());
        body.KillTweens();
        group.KillTweens();
        if (immediate)
        {
            // Alpha and scale may stay halfway; ShowBubble sets both back to zero before it
            // starts.
            bubbleBgGo.SetActive(false);
            return;
        }
        group.TweenAlpha(0, HideSeconds);
        // Switched off when the shrinking is done, as it could not be seen otherwise.
        body.TweenScale(0, HideSeconds).OnComplete(() => bubbleBgGo.SetActive(false));
    }
}

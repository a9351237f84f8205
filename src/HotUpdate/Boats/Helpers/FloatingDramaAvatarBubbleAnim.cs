/*
 * Lets the user pick one of up to five bubbles, whose parts lie in parallel arrays: the same index
 * means the same bubble. SetBubbleText and SetBubbleAvatar fill them; Update then raycasts a
 * pointer press and calls Select for an avatar or Clear for a tap beside them. A press on a
 * confirm button is kept in confirmIndex and told to OnConfirm on the next Update. Once the button
 * of a named bubble is pressed, the choice no longer changes.
 */
using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Parts to choose from. A tap lifts one out of the row, its button takes it.</summary>
public class FloatingDramaAvatarBubbleAnim : Behaviour
{
    const int None = -1, Long = 1, Lowered = 2, MostBubbles = 5;
    const float Step = 40, LongBorder = 1.8f;

    public Image[] bubbleAvatars = [], confirmButtons = [], yellowBubbleNames = [], selectedBubbles = [];
    public Label[] bubbleTexts = [];

    /// <summary>Of each bubble: they let it grow with its name.</summary>
    public ContentSizeFitter[] contentSizeFitters = [], contentSizeFitters1 = [];

    /// <summary>0 for a short name, 1 for a long one, 2 when its button has made room.</summary>
    public int[] needRefreshIndexs = new int[MostBubbles];
    public float fadeDuration = 0.15f, fadeOutAlpha = 0.5f, targetScale = 1.25f, widthThreshold = 300;

    /// <summary>
    /// True once SetBubbleText has given the bubble a name.
    /// </summary>
    readonly bool[] validIndexs = new bool[MostBubbles];
    readonly List<PointerHit> hits = [];
    int confirmIndex = None, previousSelectedIndex = None;
    bool isConfirmButtonClicked;

    /// <summary>Told which one it is.</summary>
    [Runtime] public Action<int> OnConfirm;

    Transform Head(int i) => bubbleAvatars[i].Transform.Parent;

    /// <summary>
    /// From the head one level up, then the second child's first child, so the order of children in
    /// the hierarchy matters.
    /// </summary>
    Transform Body(int i) => Head(i).Parent.GetChild(1).GetChild(0);

    static bool Has<T>(T[] parts, int index, string name, string one) where T : Component
    {
        if (index < 0 || index >= parts.Length)
            YLog.Error($"Index out of bounds for {name} array.");
        else if (parts[index] == null)
            YLog.Error($"{one} component is not assigned at index: {index}");
        else
            return true;
        return false;
    }

    public void SetBubbleText(string text, int index)
    {
        if (!Has(bubbleTexts, index, nameof(bubbleTexts), "Bubble text"))
            return;
        validIndexs[index] = true;
        bubbleTexts[index].Text = yellowBubbleNames[index].Transform.GetChild(0).Get<Label>().Text = text;
        // With the default of 300, a name 320 wide is long and one of exactly 300 is short.
        bool isLong = bubbleTexts[index].PreferredWidth > widthThreshold;
        foreach (var fitter in new[] { contentSizeFitters[index], contentSizeFitters1[index] })
        {
            // For a long name the fitter has to let go of the width, or it would overwrite the
            // fixed size set below.
            fitter.Horizontal = isLong ? FitMode.Unconstrained : FitMode.Preferred;
            if (!isLong)
                continue;
            fitter.Get<Image>().BorderScale = 1 / LongBorder;
            ((RectTransform)fitter.Transform).SizeDelta = new(150, 48);
            needRefreshIndexs[index] = Long;
        }
    }

    public void SetBubbleAvatar(Sprite picture, int index)
    {
        if (Has(bubbleAvatars, index, nameof(bubbleAvatars), "Bubble avatar"))
            bubbleAvatars[index].Sprite = picture;
    }

    public void PlayStartAnim() => Get<Animator>().Enabled = true;

    void Update()
    {
        // Left by an earlier press: it is told before a new press is read, then cleared so that it
        // goes out once.
        if (confirmIndex != None)
        {
            OnConfirm?.Invoke(confirmIndex);
            confirmIndex = None;
        }
        if (!Input.IsPointerPressed)
            return;
        EventSystem.RaycastAll(Input.PointerPosition, hits);
        int avatar = Touched(bubbleAvatars), button = Touched(confirmButtons);
        if (avatar != None)
            Select(avatar);
        if (button != None)
        {
            confirmIndex = button;
            EventSystem.Answer();
            // The |= keeps an earlier confirmation, which a press on a button without a name must
            // not undo.
            isConfirmButtonClicked |= validIndexs[button];
        }
        if (avatar == None && !isConfirmButtonClicked)
            Clear();
    }

    /// <summary>
    /// FindIndex gives -1 when nothing was hit, which is None.
    /// </summary>
    int Touched(Image[] parts) => Array.FindIndex(parts, part => hits.Exists(hit => hit.SceneObject == part.SceneObject));

    void Select(int chosen)
    {
        if (isConfirmButtonClicked || chosen == previousSelectedIndex)
            return;
        previousSelectedIndex = chosen;
        EventSystem.Answer();
        for (int i = 0; i < bubbleAvatars.Length; i++)
        {
            bool isChosen = i == chosen;
            // Moves the button of a long name. Choosing one in state 1 lowers it by 40 and sets 2;
            // choosing another raises it by 40 and sets 1. A short name stays at 0 and matches
            // neither. Clear leaves the state as it is, so a lowered button is not lowered twice.
            if (needRefreshIndexs[i] == (isChosen ? Long : Lowered))
            {
                confirmButtons[i].Transform.Position += new System.Numerics.Vector3(0, isChosen ? -Step : Step, 0);
                needRefreshIndexs[i] = isChosen ? Lowered : Long;
            }
            ShowChosen(i, isChosen);
            Fade(Head(i), isChosen ? 1 : fadeOutAlpha);
            if (!isChosen)
                Fade(Body(i), fadeOutAlpha);
        }
    }

    /// <summary>Whoever taps beside them may look at all again.</summary>
    void Clear()
    {
        previousSelectedIndex = None;
        for (int i = 0; i < bubbleAvatars.Length; i++)
        {
            ShowChosen(i, false);
            Fade(Head(i), 1);
            Fade(Body(i), 1);
        }
    }

    void ShowChosen(int i, bool isShown)
    {
        Head(i).TweenScale(isShown ? targetScale : 1, fadeDuration);
        Image[] frames = [confirmButtons[i], yellowBubbleNames[i], selectedBubbles[i]];
        // Already hidden: going on would switch the frames on at full alpha just to fade them out.
        if (!isShown && !confirmButtons[i].SceneObject.ActiveSelf)
            return;
        foreach (var part in frames.SelectMany(static frame => frame.SceneObject.GetAllInChildren<Graphic>(true)))
        {
            // An older fade would go on pulling at the alpha set below.
            part.KillTweens();
            part.SceneObject.SetActive(true);
            part.Color = part.Color.WithAlpha(isShown ? 0 : 1);
            part.TweenAlpha(isShown ? 1 : 0, fadeDuration);
        }
        if (!isShown)
            this.Life.After(fadeDuration, () =>
            {
                // The bubble may have been chosen again during the fade, and then its frames must
                // stay.
                if (previousSelectedIndex != i)
                    Array.ForEach(frames, static frame => frame.SceneObject.SetActive(false));
            });
    }

    void Fade(Transform group, float alpha)
    {
        var faded = group.Get<CanvasGroup>();
        faded.KillTweens();
        faded.TweenAlpha(alpha, fadeDuration);
    }
}

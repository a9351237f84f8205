/*
 * Hides the screen behind two banks of puffs that meet in the middle and part again. OnAwake fills
 * both banks once from the same rows, mirrored; afterwards PlayCloseAnim and PlayOpenAnim only
 * slide the banks. Both go through Place, which keeps the two sides symmetrical, and opening ends
 * by closing the panel.
 */
namespace KivoroFramework;

/// <summary>Clouds from both sides, as wide as the window.</summary>
public class LudoTransitionView : UIPanelViewRef<APP.LudoTransitionViewRef>
{
    public const float Closing = .4f;
    const float Opening = .9f, Fluff = 270;

    /// <summary>From behind to the front: width, colour, how far they reach out, and how many there are.</summary>
    static readonly (float Size, string Colour, float Out, int Count)[] rows = [(420, "#E3EEFC", 50, 5), (330, "#EEF4FE", 10, 7), (250, "#FFFFFF", -40, 9)];

    float Aside => viewRef.Left.Rect.Width + Fluff;

    public override void OnAwake()
    {
        base.OnAwake();
        AddPuffs(viewRef.Left, 1);
        AddPuffs(viewRef.Right, -1);
    }

    void AddPuffs(RectTransform side, int outwards)
    {
        foreach (var (size, colour, reach, count) in rows)
            for (int i = 0; i < count; i++)
            {
                var puff = (RectTransform)EngineObject.Instantiate(viewRef.Puff).Transform;
                puff.SetParent(side, false);
                puff.AnchorMin = puff.AnchorMax = new(outwards > 0 ? 1 : 0, (i + .5f) / count);
                // The remainders scatter the puffs the same way each time: i = 1 moves 37 outwards
                // and 21 up, i = 2 moves 24 and 2.
                puff.AnchoredPosition = new((reach + i * 37 % 50) * outwards, i * 61 % 40);
                puff.LocalScale = new(size / puff.Rect.Width * (1 + i * 7 % 5 * .05f));
                puff.Get<Image>().Color = Color.Parse(colour);
                puff.SceneObject.SetActive(true);
            }
    }

    public void PlayCloseAnim()
    {
        // Move starts from where the right bank stands, so both must be put aside first.
        Place(Aside);
        Move(0, Closing, Ease.OutCubic);
    }

    public void PlayOpenAnim() => Move(Aside, Opening, Ease.InOutCubic).OnComplete(() => Close(true));

    Tween Move(float to, float seconds, Ease ease)
    {
        // The one tween that moves both banks has Left as its target, so stopping it there stops
        // both.
        viewRef.Left.KillTweens();
        return Tween.Between(viewRef.Right.AnchoredPosition.X, to, seconds, Place).SetEase(ease).SetTarget(viewRef.Left);
    }

    void Place(float aside) => (viewRef.Left.AnchoredPosition, viewRef.Right.AnchoredPosition) = (new(-aside, 0), new(aside, 0));
}

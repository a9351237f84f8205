/*
 * Takes the item whose recorded position is nearest to the content as the current one, so the page
 * changes while the content passes by. The buttons lead through Step to GoTo of the base class.
 * When the items change, one of the layout methods must run, since the positions are recorded and
 * don't follow by themselves.
 */
using System.Numerics;

/// <summary>Settles on whichever item is nearest when it is let go.</summary>
public class CustomContentScrollSnapHorizontal : ContentScrollSnap
{
    public SceneObject prevButton, nextButton;

    /// <summary>The buttons jump instead of gliding.</summary>
    public bool jumpToItem;
    public float lerpTime = 0.3f;

    public bool ContentIsHorizontalLayoutGroup => Line != null;

    public int ClosestItemIndex => Closest(m_ContentTransform.LocalPosition);

    /// <summary>
    /// Finds only an exactly equal position, otherwise -1.
    /// </summary>
    public int LerpTargetIndex => m_ContentPositions.IndexOf(m_LerpTarget);

    protected override int CurrentIndex => ClosestItemIndex;
    protected override int TargetIndex => LerpTargetIndex;

    protected override void Awake()
    {
        if (nextButton != null)
            nextButton.Get<Button>().OnClick.Add(NextItem);
        if (prevButton != null)
            prevButton.Get<Button>().OnClick.Add(PreviousItem);
        base.Awake();
    }

    /// <summary>
    /// The first of two equally near positions wins; without positions the result is -1.
    /// </summary>
    int Closest(Vector3 place)
    {
        int closest = -1;
        for (int i = 0; i < m_ContentPositions.Count; i++)
            if (closest < 0 || Vector3.Distance(place, m_ContentPositions[i]) < Vector3.Distance(place, m_ContentPositions[closest]))
                closest = i;
        return closest;
    }

    protected override void ChooseTarget() => SetTarget(ClosestItemIndex);

    protected override void ShowPage(Transform dot, bool isCurrent)
    {
        if (dot.Get<Toggle>() is { } toggle)
            toggle.IsOn = isCurrent;
    }

    public void NextItem() => Step(1);

    public void PreviousItem() => Step(-1);

    /// <summary>
    /// During a slide the target may still be the old one, so the step counts from the nearest
    /// item. Otherwise it counts from the target: two quick presses at item 1 lead to 3, not 2.
    /// GoTo clamps a step past the end.
    /// </summary>
    void Step(int by) =>
        GoTo(new(MoveInfo.IndexType.PositionIndex, (Sliding ? ClosestItemIndex : LerpTargetIndex) + by, jumpToItem, lerpTime));

    /// <summary>After items were added, removed, shown or hidden.</summary>
    public void UpdateLayout() => SetUp();

    public void UpdateLayoutAndMoveTo(MoveInfo info)
    {
        SetUp();
        GoTo(info);
    }
}

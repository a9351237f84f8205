/*
 * Hands the scene's two roots to the interactor when it is set and again on each update, and
 * passes the timelines' signals on to it. During an opening boxId counts up from box to box; the
 * end of the opening sets it back to 0 and pushes the rewards node.
 */
using KivoroFramework;

/// <summary>Places of the scene with ten boxes.</summary>
public class BlindBoxInteractorTenReference : Behaviour
{
    public SceneObject root, timelineRoot;

    [Runtime] public BlindBoxInteractorTen blindBoxInteractorTen;

    /// <summary>Boxes that have opened so far.</summary>
    [Runtime] public int boxId;

    public void SetInteractor(BlindBoxInteractorTen interactor)
    {
        blindBoxInteractorTen = interactor;
        SetParams();
    }

    void Update() => SetParams();

    public void SetParams()
    {
        if (blindBoxInteractorTen is { } to)
            (to.root, to.timelineRoot) = (root, timelineRoot);
    }

    // For the scene's timelines to call.
    public void OnTimelineEnd() => BlindBoxState.IsTimelinePlaying = false;

    /// <summary>
    /// The first call plays effect 0. Without an interactor the argument isn't evaluated either, so
    /// boxId stays where it is.
    /// </summary>
    public void OnOpenBoxStart() => blindBoxInteractorTen?.PlayOpenBoxEffectById(boxId++);

    public void OnOpenBoxEnd()
    {
        boxId = 0;
        blindBoxInteractorTen?.mdu.BusinessNodeManager.Push(BlindBoxBusinessNodeType.BlindBoxRewardsNode, new BusinessNodeIntent().PutExtra("openBoxType", 2));
    }
}

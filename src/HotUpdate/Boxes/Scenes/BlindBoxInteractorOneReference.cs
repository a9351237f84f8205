/*
 * Carries the scene's settings to the interactor of the ring and takes the calls of its timelines.
 * SetInteractor copies the settings at once, so Init can find timelineRoot without waiting for a
 * frame, and Update copies them again each frame, so a changed setting works while the scene runs.
 * StencilMaterial is not copied; the interactor reads it from here.
 */
using KivoroFramework;

/// <summary>Settings and places of the scene with the ring of boxes.</summary>
public class BlindBoxInteractorOneReference : Behaviour
{
    public float rotationSpeed = 3, smoothTime = 0.1f;
    public bool invertRotation;
    public int clickableLayer = Physics.AllLayers;
    public float selectedFrontAngle;

    /// <summary>Pixels between two frames from which on a finger draws.</summary>
    public float clickThreshold = 10;
    public float maxSelectableAngle = 30;
    public SceneObject root, timelineRoot;
    public Material teartapeTips, StencilMaterial;

    [Runtime] public BlindBoxInteractorOne blindBoxInteractorOne;

    public void SetInteractor(BlindBoxInteractorOne interactor)
    {
        blindBoxInteractorOne = interactor;
        SetParams();
    }

    void Update() => SetParams();

    public void SetParams()
    {
        // Before SetInteractor there is nobody to copy to, and the updates pass without effect.
        if (blindBoxInteractorOne is not { } to)
            return;
        (to.root, to.timelineRoot, to.rotationSpeed, to.smoothTime) = (root, timelineRoot, rotationSpeed, smoothTime);
        (to.invertRotation, to.clickableLayer, to.selectedFrontAngle) = (invertRotation, clickableLayer, selectedFrontAngle);
        (to.clickThreshold, to.maxSelectableAngle, to.teartapeTips) = (clickThreshold, maxSelectableAngle, teartapeTips);
    }

    // For the scene's timelines to call.
    public void OnTimelineEnd() => BlindBoxState.IsTimelinePlaying = false;

    /// <summary>
    /// Does nothing without an interactor, through which the node manager is reached.
    /// </summary>
    public void OnOpenBoxEnd() =>
        blindBoxInteractorOne?.mdu.BusinessNodeManager.Push(BlindBoxBusinessNodeType.BlindBoxRewardsNode, new BusinessNodeIntent().PutExtra("openBoxType", 1));

    public void OnShakeBoxEnd() { }
}

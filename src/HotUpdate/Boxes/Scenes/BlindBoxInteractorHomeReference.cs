/*
 * Carries the tuning values and scene objects for BlindBoxInteractorHome and copies them into it.
 * SetInteractor does so at once, and Update repeats it each frame, so a change made here takes
 * effect in the running scene.
 */
using System.Numerics;

/// <summary>Settings and places of the scene in which a box is chosen. They can be changed while it runs.</summary>
public class BlindBoxInteractorHomeReference : Behaviour
{
    public float rotationSpeed = 30, autoRotationSpeed = 5, smoothTime = 0.5f, baseShakeScale = 1.15f, shakeDuration = 0.25f, maxShakeScale = 1.4f;
    public Vector3 rotationShakeRange = new(3, 5, 3);
    public AnimationCurve scaleCurve = new(), rotationCurve = new();
    public Transform modelPoint;
    public SceneObject autoRotTarget, shakeTarget, root, easterEggPoint, timelineRoot;
    public float minPitch = -45, maxPitch = 45;

    [Runtime] public BlindBoxInteractorHome blindBoxInteractorHome;

    /// <summary>
    /// The copy can't wait for Update: the interactor's Init reads root and timelineRoot, so this
    /// call has to come before it.
    /// </summary>
    public void SetInteractor(BlindBoxInteractorHome interactor)
    {
        blindBoxInteractorHome = interactor;
        SetParams();
    }

    void Update() => SetParams();

    /// <summary>
    /// Copying goes one way: a value set on the interactor itself is overwritten at the next
    /// Update. A new setting needs a field in both classes and a place in these assignments.
    /// </summary>
    public void SetParams()
    {
        if (blindBoxInteractorHome is not { } to)
            return;
        (to.modelPoint, to.autoRotTarget, to.shakeTarget, to.root) = (modelPoint, autoRotTarget, shakeTarget, root);
        (to.easterEggPoint, to.timelineRoot) = (easterEggPoint, timelineRoot);
        (to.rotationSpeed, to.autoRotationSpeed, to.smoothTime) = (rotationSpeed, autoRotationSpeed, smoothTime);
        (to.minPitch, to.maxPitch) = (minPitch, maxPitch);
        (to.baseShakeScale, to.shakeDuration, to.maxShakeScale) = (baseShakeScale, shakeDuration, maxShakeScale);
        (to.rotationShakeRange, to.scaleCurve, to.rotationCurve) = (rotationShakeRange, scaleCurve, rotationCurve);
    }
}

/*
 * Turns, tilts and shakes the box of the current series. SetMdu and the scene's fields come first,
 * then Init, then Setup each time the stage is shown, and Update once a frame. Touch and gravity
 * only set targets, and Update moves the current angles towards them. A short tap starts a jump as
 * a routine on the reference, while a drag turns the box and decides which way it turns by itself.
 */
using System;
using System.Collections;
using System.Numerics;

/// <summary>One large box on a stage: it turns under the finger and jumps when it is tapped.</summary>
public partial class BlindBoxInteractorHome
{
    const float DragPixels = 10, LeastGravity = 0.1f, SpinSeconds = 0.5f, RestAngle = 25;

    public float rotationSpeed = 30, autoRotationSpeed = 5, smoothTime = 0.5f, baseShakeScale = 1.15f, shakeDuration = 0.25f, maxShakeScale = 1.4f;
    public Vector3 rotationShakeRange = new(3, 5, 3);
    public AnimationCurve scaleCurve, rotationCurve;
    public Transform modelPoint;
    public SceneObject autoRotTarget, shakeTarget, root, easterEggPoint, timelineRoot;
    public float minPitch = -45, maxPitch = 45;
    public BlindBoxMdu mdu;

    /// <summary>
    /// Degrees. The targets are set by touch and tilt, the current values follow in Update, and
    /// initialPitch is the pitch that counts as level.
    /// </summary>
    float currentAngle, targetAngle, currentPitch, targetPitch, initialPitch;
    /// <summary>
    /// isHitTarget means that the press began on the box, isClickCandidate that the finger hasn't
    /// moved far since. isTurnRight also decides how the next box spins in.
    /// </summary>
    bool hasInitial, isClickCandidate, isHitTarget, isTurnRight = true, isInit;
    SceneObject currentBlindBox, easterEggBlindBox;
    Collider collider;
    Vector3 originalScale = Vector3.One;
    float currentScaleFactor = 1;
    Routine shakeRoutine;
    Vector2 lastInputPos, pressDownPos;
    BlindBoxInteractorHomeReference _reference;
    BlindBoxTimelineManager _timelineManager;
    WebImagePool.ImageRCResource irc;

    BlindBoxCtrlGroup Ctrl => mdu.CtrlGroup;

    public void SetMdu(BlindBoxMdu mdu) => this.mdu = mdu;

    /// <summary>
    /// mdu and timelineRoot must be set by now, as the timeline manager is built from them. Setup
    /// does nothing until this has run.
    /// </summary>
    public void Init(BlindBoxInteractorHomeReference reference)
    {
        _reference = reference;
        if (root != null)
            originalScale = root.Transform.LocalScale;
        if (autoRotTarget == null)
            YLog.Debug("No AutoRot Target");
        if (shakeTarget == null)
            YLog.Debug("No Shake Target");
        if (modelPoint == null)
            YLog.Debug("No Model Point");
        _timelineManager = new(reference, mdu);
        _timelineManager.Init(timelineRoot);
        isInit = true;
    }

    public void Setup()
    {
        if (!isInit)
            return;
        Reset();
        EndTouch();
        SwitchBlindBoxSeries(BlindBoxState.SeriesId, false);
        _timelineManager.PlayTimeline("Timeline_Start");
        _reference.Alive()?.StartRoutine(FitBackground());
    }

    /// <summary>The scene may have gone in the middle of a jump or a turn.</summary>
    void EndTouch()
    {
        // A touch may have begun before the scene went and never been released; left set, the flag
        // would stop the automatic turn.
        isHitTarget = isClickCandidate = false;
        if (shakeRoutine == null)
            return;
        shakeRoutine.Stop();
        Rest(shakeTarget.Transform);
    }

    IEnumerator FitBackground()
    {
        yield return null;
        Ctrl.MapCtrl.SetupBg();
    }

    public void Update()
    {
        if (root == null)
            return;
        HandleInput();
        Tilt();
        // The share of the remaining way for this frame: 0.02 s with a smoothTime of 0.5 gives
        // 0.04, so 1 degree of a gap of 25. The limit of 1 keeps a long frame from overshooting.
        float step = Math.Clamp(Time.Delta / smoothTime, 0, 1);
        currentAngle += step * Angles.Delta(currentAngle, targetAngle);
        currentPitch += step * Angles.Delta(currentPitch, targetPitch);
        // Tilt goes to the parent and turn to the root, so neither overwrites the other. The root
        // therefore needs a parent.
        var stage = root.Transform.Parent;
        stage.LocalEuler = stage.LocalEuler with { X = currentPitch };
        root.Transform.LocalEuler = new(0, currentAngle, 0);
        if (!isHitTarget && autoRotTarget != null)
            autoRotTarget.Transform.Turn(new(0, (isTurnRight ? 1 : -1) * autoRotationSpeed * Time.Delta, 0));
    }

    // The mouse is the first finger.
    void HandleInput()
    {
        // A finger over the UI is ignored unless it already holds the box; otherwise a drag that
        // ends over a button would never be released.
        if (Input.TouchCount == 0 || !isHitTarget && RaycastUtility.IsPointerOverUIObject())
            return;
        var touch = Input.GetTouch(0);
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                Press(touch.Position);
                break;
            case TouchPhase.Moved or TouchPhase.Stationary:
                Move(touch.Position);
                break;
            default:
                Release(touch.Position);
                break;
        }
    }

    void Press(Vector2 at)
    {
        if (Camera.Main is not { IsDestroyed: false } camera || !Physics.Raycast(camera.ScreenRay(at), out var hit) || hit.Collider != collider)
            return;
        lastInputPos = pressDownPos = at;
        isHitTarget = isClickCandidate = true;
    }

    void Move(Vector2 to)
    {
        // Small moves add up, as lastInputPos only changes past the limit: 6 pixels and 6 more the
        // same way count as one move of 12. A purely vertical move also ends the click.
        if (Vector2.Distance(to, lastInputPos) <= DragPixels)
            return;
        isClickCandidate = false;
        if (!isHitTarget)
            return;
        // A finger going right lowers the angle: 20 pixels * 30 * 0.02 s = 12 degrees.
        targetAngle -= (to.X - lastInputPos.X) * rotationSpeed * Time.Delta;
        lastInputPos = to;
    }

    void Release(Vector2 at)
    {
        if (isHitTarget && isClickCandidate)
        {
            Shake();
            Vibrate();
            Ctrl.SoundCtrl.PlaySfxByKey("sound_blindbox_playbox");
        }
        else if (isHitTarget)
        {
            // Pressed at x 300 and let go at 200, it turns right from now on. Only start and end
            // count, not the way between.
            isTurnRight = at.X < pressDownPos.X;
        }
        isHitTarget = isClickCandidate = false;
    }

    /// <summary>The stage follows the phone, from how it is held at first.</summary>
    void Tilt()
    {
        var g = Input.Gravity;
        // A vector this short gives no usable direction. The limit is for the square, so it means
        // a length of about 0.32.
        if (g.LengthSquared() < LeastGravity)
            return;
        // In degrees: gravity (0, 0, -1) gives 0 and (0, -1, 0) gives -90.
        float pitch = MathF.Atan2(g.Y, -g.Z) * 57.29578f;
        if (!hasInitial)
            (initialPitch, hasInitial) = (pitch, true);
        // With a first pitch of -50, a later one of -30 gives a target of -20.
        targetPitch = Math.Clamp(-(pitch - initialPitch), minPitch, maxPitch);
    }

    /// <summary>
    /// currentPitch is left alone, so the stage eases back instead of jumping.
    /// </summary>
    public void ResetPitchCalibration() => (hasInitial, initialPitch, targetPitch) = (false, 0, 0);

    public void Vibrate() => Ctrl.SoundCtrl.RequestVibrate(VibrateNativeService.VibrationLevel.Level4);

    /// <summary>Higher each time, while it still jumps.</summary>
    public void Shake()
    {
        // Quick taps give 1.15, then 1.32, then the limit of 1.4. A stopped jump doesn't reach
        // Rest, so the factor is kept; a finished one sets it back to 1.
        currentScaleFactor = MathF.Min(currentScaleFactor * baseShakeScale, maxShakeScale);
        shakeRoutine?.Stop();
        shakeRoutine = _reference.StartRoutine(Jump(shakeTarget.Transform));
    }

    IEnumerator Jump(Transform target)
    {
        // Measured from originalScale, not from the present scale, so an interrupted jump doesn't
        // make the box grow for good.
        var size = originalScale * currentScaleFactor;
        float Any(float range) => (Random.Shared.NextSingle() * 2 - 1) * range;
        var start = target.LocalEuler;
        var offset = new Vector3(Any(rotationShakeRange.X), Any(rotationShakeRange.Y), Any(rotationShakeRange.Z));
        // The last pass can go beyond t = 1, so Rest sets the exact end. With a duration of 0 the
        // loop is skipped.
        for (float elapsed = 0; elapsed < shakeDuration;)
        {
            elapsed += Time.Delta;
            float t = elapsed / shakeDuration;
            target.LocalScale = Vector3.Lerp(originalScale, size, Math.Clamp(scaleCurve.Evaluate(t), 0, 1));
            target.LocalEuler = start + offset * Math.Clamp(rotationCurve.Evaluate(t), 0, 1);
            yield return null;
        }
        Rest(target);
    }

    void Rest(Transform target)
    {
        (target.LocalScale, target.LocalEuler) = (originalScale, Vector3.Zero);
        shakeRoutine = null;
        currentScaleFactor = 1;
    }

    public void DelayInvoke(float seconds, Action callback) => _reference.DelayInvoke(seconds, callback);

    /// <summary>
    /// Touches only the exchange's box and its picture, not the series' box. It can be called again
    /// at any time, as the fields are null afterwards.
    /// </summary>
    public void Reset()
    {
        EngineObject.DestroyNow(easterEggBlindBox);
        easterEggBlindBox = null;
        irc?.Dispose();
        irc = null;
    }

    public void OnDispose()
    {
        Reset();
        EngineObject.Destroy(currentBlindBox);
    }
}

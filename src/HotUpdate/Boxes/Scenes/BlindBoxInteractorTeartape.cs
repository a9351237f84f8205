/*
 * Turns the way of a finger along the strip of one box into a progress from 0 to 1 that never
 * falls, and shows it by curling the mesh, sliding the mask of the effect and lighting its lights.
 * Setup must find the strip, its collider and its renderer before Update takes any touch.
 * BeginInput takes hold near the start, MoveInput tears, and beyond Open the box opens at once. A
 * finger lifted past GoesOn leaves the rest to a tween that ends in the same Finish; lifted
 * earlier, the strip stays as it is.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>The strip that seals a box: it tears under the finger, and by itself once more than half of it is off.</summary>
public class BlindBoxInteractorTeartape
{
    const float StartsWithin = 0.2f, Open = 0.9f, GoesOn = 0.5f, FinishSeconds = 0.2f, MaskWay = -0.24f;
    const int Lights = 5;

    /// <summary>
    /// One threshold for each light, in rising order, which Check relies on.
    /// </summary>
    static readonly float[] positions = [0.1f, 0.2f, 0.3f, 0.7f, 0.8f];

    /// <summary>
    /// Goes by the same index as turnOnLights once those are sorted.
    /// </summary>
    readonly bool[] triggered = new bool[Lights];
    readonly List<Renderer> turnOnLights = [];
    bool isSetup, isPeeling, inAutoProces, isPlaySfx;
    SceneObject goBlindBox, goTeartape, turnOnEffectMask;
    Collider collider_Teartape;
    SkinnedRenderer smr;
    Action action_Start, action_Open;
    /// <summary>
    /// The two ends are measured along the strip's local x, whatever their names say. A progress of
    /// -1 means that nobody has taken the strip yet.
    /// </summary>
    float stripMinZ, stripMaxZ, initProgress, progress = -1;
    Tween tipsTween, autoProcesTween;
    BlindBoxTimelineManager _timelineManager;
    BlindBoxMdu mdu;
    Behaviour host;

    /// <param name="startAction">It begins to tear.</param>
    /// <param name="openAction">The box is to open.</param>
    public void Setup(
        SceneObject blindbox, BlindBoxResStructCache cache, Action startAction, Action openAction, BlindBoxTimelineManager timelineManager, SceneObject turnOnEffect,
        BlindBoxMdu mdu, Behaviour host)
    {
        (action_Start, action_Open, this.mdu, this.host) = (startAction, openAction, mdu, host);
        // Comes before the checks and accepts null: without an effect the strip still tears, just
        // with no mask or lights.
        FindLights(turnOnEffect);
        if (blindbox == null)
        {
            YLog.Debug("Interactor Teartape No BlindBox!");
            return;
        }
        goBlindBox = blindbox;
        goTeartape = cache.First("teartape_mod").Alive()?.SceneObject;
        if (goTeartape == null)
        {
            YLog.Debug("BlindBox No Teartape!");
            return;
        }
        collider_Teartape = cache.First("Collider_Teartape").Alive()?.Get<Collider>();
        if (collider_Teartape == null)
        {
            YLog.Debug("Teartape No Collider!");
            return;
        }
        // The ring turns this collider off, and without it RaycastStrip could not hit the strip.
        collider_Teartape.Enabled = true;
        smr = goTeartape.Get<SkinnedRenderer>();
        if (smr == null)
        {
            YLog.Debug("Teartape No SkinnedMeshRenderer!");
            return;
        }
        _timelineManager = timelineManager;
        OpenTips();
        if (mdu.Model.isNewUser)
            UIManager.Instance.ShowMessageWithKey("box_tear");
        Measure();
        // Set last, so a Setup that gave up above does not switch the input on.
        isSetup = true;
    }

    void FindLights(SceneObject effect)
    {
        turnOnEffectMask = null;
        turnOnLights.Clear();
        if (effect == null)
            return;
        turnOnEffectMask = effect.Transform.FindDeep("mask_01").SceneObject;
        for (int n = 1; n <= Lights; n++)
            if (effect.Transform.FindDeep("light_00" + n).Alive()?.Get<Renderer>() is { IsDestroyed: false } light)
            {
                light.SetTint(0);
                triggered[turnOnLights.Count] = false;
                turnOnLights.Add(light);
            }
        // Sorted from left to right, so that the light at index 0 belongs to the lowest threshold.
        // All flags of the lights found are still false here, so sorting cannot mix them up.
        turnOnLights.Sort((a, b) => a.Transform.Position.X.CompareTo(b.Transform.Position.X));
    }

    // The box may stand anywhere; along the strip is its own x.
    void Measure()
    {
        var bounds = collider_Teartape.Bounds;
        // The corners are in world space, and on a box that is turned round the lesser one can
        // come out with the greater local x; hence the sorting below.
        float a = goTeartape.Transform.ToLocalPoint(bounds.Min).X, b = goTeartape.Transform.ToLocalPoint(bounds.Max).X;
        (stripMinZ, stripMaxZ) = (MathF.Min(a, b), MathF.Max(a, b));
    }

    public void Reset()
    {
        CloseTips();
        autoProcesTween?.Kill();
        goBlindBox = goTeartape = null;
        collider_Teartape = null;
        action_Open = null;
        progress = -1;
        isSetup = isPeeling = inAutoProces = isPlaySfx = false;
    }

    public void Update()
    {
        if (isSetup)
            HandleInput();
    }

    // The mouse is the first finger.
    void HandleInput()
    {
        // While a tween finishes the strip, touches are ignored, so the two do not both set the
        // shapes.
        if (BlindBoxState.IsTimelinePlaying || inAutoProces || Input.TouchCount == 0)
            return;
        var touch = Input.GetTouch(0);
        var (x, y) = (touch.Position.X, touch.Position.Y);
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                BeginInput(x, y);
                break;
            case TouchPhase.Moved:
                MoveInput(x, y);
                break;
            case TouchPhase.Stationary:
                Silence();
                break;
            default:
                EndInput(x, y);
                break;
        }
    }

    void Silence()
    {
        // StopSFX acts on the shared player, so it is called only while the strip's own sound is
        // taken to be playing.
        if (!isPlaySfx)
            return;
        isPlaySfx = false;
        AudioPlay.Instance.StopSFX();
    }

    /// <param name="at">0 where it begins, 1 at its end.</param>
    public bool RaycastStrip(float x, float y, out RaycastHit hit, out float local, out float at)
    {
        (hit, local, at) = (default, 0, 0);
        if (Camera.Main is not { IsDestroyed: false } camera || !Physics.Raycast(camera.ScreenRay(new(x, y)), out hit) || hit.Collider != collider_Teartape)
            return false;
        local = goTeartape.Transform.ToLocalPoint(hit.Point).X;
        // Tearing runs from the greatest x to the least. With ends at 0.5 and -0.5, a hit at 0.3
        // gives -0.2 / -1 = 0.2. A strip without length gives 0 instead of a division by zero.
        at = stripMaxZ == stripMinZ ? 0 : Math.Clamp((local - stripMaxZ) / (stripMinZ - stripMaxZ), 0, 1);
        return true;
    }

    public void BeginInput(float x, float y)
    {
        // Only the first fifth of the strip can be taken hold of.
        if (!RaycastStrip(x, y, out _, out _, out float at) || at >= StartsWithin)
            return;
        isPeeling = true;
        initProgress = at;
        // Lifts the -1 of an untouched strip to 0 and keeps what an earlier touch has torn.
        progress = MathF.Max(progress, 0);
        // The waving tween sets the same shape as the tearing and would pull against it.
        CloseTips();
        action_Start?.Invoke();
    }

    public void MoveInput(float x, float y)
    {
        if (!isPeeling || !RaycastStrip(x, y, out _, out _, out float at))
            return;
        // Counts from where the finger took hold, so the strip does not jump: taken at 0.1 and now
        // at 0.55, it is 0.45 / 0.9 = 0.5 torn. The outer Max keeps a finger that goes back from
        // closing it.
        progress = MathF.Max(progress, initProgress == 1 ? 0 : Math.Clamp((at - initProgress) / (1 - initProgress), 0, 1));
        if (turnOnEffectMask != null)
            turnOnEffectMask.Transform.LocalPosition = turnOnEffectMask.Transform.LocalPosition with { X = Math.Clamp(progress, 0, 1) * MaskWay };
        // With a light missing, the indices would no longer match the thresholds, so none is lit.
        if (turnOnLights.Count == Lights)
            Check(progress);
        SetBlendShape(progress);
        if (!isPlaySfx)
        {
            // Stops the wait for an earlier sound, which would otherwise clear isPlaySfx in the
            // middle of the new one.
            host.StopAllRoutines();
            mdu.CtrlGroup.SoundCtrl.PlaySfxByKey("sound_blindbox_teartape", callback: seconds => host.Alive()?.StartRoutine(WaitSoundPlay(seconds)));
            isPlaySfx = true;
        }
        mdu.CtrlGroup.SoundCtrl.RequestVibrate(VibrateNativeService.VibrationLevel.Level1);
        if (progress <= Open)
            return;
        isPeeling = false;
        Finish();
    }

    void Finish()
    {
        // Ends the input first, so no later touch can open the box a second time.
        isSetup = false;
        action_Open?.Invoke();
    }

    public void EndInput(float x, float y)
    {
        if (!isPeeling)
            return;
        if (progress > GoesOn)
            KeepOn(progress);
        else
            Silence();
    }

    IEnumerator WaitSoundPlay(float seconds)
    {
        yield return new WaitSeconds(seconds);
        // The sound has run out, so the next move may start it again.
        isPlaySfx = false;
    }

    void Check(float at)
    {
        // Finds the last threshold passed: at 0.25 the first one not passed is 0.3 at index 2, so
        // light 1 is lit. Up to 0.1 there is none, and beyond 0.8 it is the last light.
        int next = Array.FindIndex(positions, p => at <= p), last = (next < 0 ? Lights : next) - 1;
        if (last < 0 || triggered[last])
            return;
        triggered[last] = true;
        turnOnLights[last].TweenTint(0, 1, FinishSeconds);
    }

    public void SetBlendShape(float at)
    {
        if (smr == null || smr.Mesh.ShapeCount <= 2)
            return;
        // The three shapes follow one another: 0.4 gives (1, 0.5, 0) and 0.75 gives (1, 1, 0.5).
        // The mesh needs all three, hence the check above.
        var (a, b, c) = GetABC(at);
        smr.SetShapeWeight(0, a * 100);
        smr.SetShapeWeight(1, b * 100);
        smr.SetShapeWeight(2, c * 100);
    }

    /// <summary>How far its beginning, its middle and its end are curled.</summary>
    public static (float, float, float) GetABC(float x) => x switch
    {
        < 0 => (0, 0, 0),
        > 1 => (1, 1, 1),
        < 0.3f => (x / 0.3f, 0, 0),
        < 0.5f => (1, (x - 0.3f) / (0.5f - 0.3f), 0),
        _ => (1, 1, (x - 0.5f) * 2),
    };

    public void AutoProces(float current, float target, float duration, Action callback = null)
    {
        autoProcesTween?.Kill();
        isPeeling = false;
        inAutoProces = true;
        // The tween moves the shapes alone; progress, mask and lights stay as they were. Input is
        // free again before the callback runs, so Finish has the last word on it.
        autoProcesTween = Tween.Between(current, target, duration, SetBlendShape).SetTarget(smr).OnComplete(() =>
        {
            inAutoProces = false;
            callback?.Invoke();
        });
    }

    public void KeepOn(float at) => AutoProces(at, 1, FinishSeconds, Finish);

    public void TurnBack(float at) => AutoProces(at, 0, FinishSeconds);

    public void Keep(float at) { }

    public void ShakeBox() => _timelineManager.PlayTimeline("Timeline_ShakeBox", goBlindBox);

    /// <summary>Its beginning waves, until somebody takes it.</summary>
    public void OpenTips()
    {
        if (smr == null || smr.Mesh.ShapeCount == 0)
            return;
        CloseTips();
        // Kept apart from the field, so the tween stays with this renderer even if a later Setup
        // puts another one in smr.
        var strip = smr;
        void Curl(float at) => strip.SetShapeWeight(0, at * 100);
        // Lifts the beginning to 0.4, then sways between 0.4 and 0.6 without end. Both tweens are
        // kept in tipsTween in turn, so CloseTips can stop whichever is running.
        tipsTween = Tween.Between(0f, 0.4f, 1, Curl).SetEase(Ease.OutBack).SetTarget(strip).OnComplete(() =>
            tipsTween = Tween.Between(0.4f, 0.6f, 1, Curl).SetEase(Ease.InOutSine).SetTarget(strip).SetLoops(-1, LoopKind.BackAndForth));
    }

    public void CloseTips() => tipsTween?.Kill();
}

/*
 * Builds a ring of boxes under the "assemble" places of root, turns it with the finger and hands a
 * tapped box to Select. SetMdu and the copied settings must come before Init, because the timeline
 * manager is made from them, and Init before Setup, whose Reset already uses that manager. Setup
 * empties the ring, fills it anew and starts the first timeline, the sound and the hints. From
 * then on Update reads the touch, lets currentAngle follow targetAngle and, once a drawn ring has
 * almost stopped, snaps it to the nearest place.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;

/// <summary>A ring of boxes to choose one of. The prize is decided already, whichever it is.</summary>
public partial class BlindBoxInteractorOne
{
    const float BetweenBoxes = 22.5f, FocusAngle = 10, RestSpeed = 0.8f, BeforeHint = 6, BetweenHints = 10, WakeLater = 0.3125f, FocusedFollow = 0.2f, Reach = 100;

    static readonly string[] parts =
    [
        "Collider_Box", "Collider_Teartape", "down_mod", "teartape_mod", "top_mod", "Point_Bottom", "Point_Teartape", "Point_Top", "Point_Content",
        "Point_ContentEffect", "Goods",
    ];

    /// <summary>
    /// The reference writes its own values over these settings in each of its updates, so one set
    /// here directly does not last.
    /// </summary>
    public float rotationSpeed = 3, smoothTime = 0.1f, selectedFrontAngle, clickThreshold = 10, maxSelectableAngle = 30;
    public bool invertRotation;
    public int clickableLayer = Physics.AllLayers;
    public SceneObject root, timelineRoot;
    public Material teartapeTips;
    public BlindBoxMdu mdu;

    readonly List<(Transform Box, BlindBoxResStructCache Parts)> itemStructCache = [];
    /// <summary>
    /// Holds the bodies of the boxes only, so a ray that hits anything else picks nothing.
    /// </summary>
    readonly Dictionary<Collider, Transform> itemColliders = [];
    readonly List<SceneObject> stencilMasks = [];
    readonly List<int> wakings = [];
    /// <summary>
    /// In degrees: currentAngle is what root shows, targetAngle is where it is heading, and
    /// lastAngle is the frame before, kept to work out the speed.
    /// </summary>
    float currentAngle, targetAngle, lastAngle, angularVelocity;
    Vector2 lastInputPos;
    /// <summary>
    /// Drawing arms canSnap and one snap uses it up; isSnap then keeps the fixed follow of Update
    /// until the ring is drawn again.
    /// </summary>
    bool isClickCandidate, canFocusOn, isFucosOn, canSnap, isSnap;
    Transform selectedItem;
    BlindBoxInteractorTeartape _blindBoxInteractorTeartape;
    BlindBoxTimelineManager _timelineManager;
    BlindBoxInteractorOneReference _reference;

    BlindBoxCtrlGroup Ctrl => mdu.CtrlGroup;

    public void SetMdu(BlindBoxMdu mdu) => this.mdu = mdu;

    public void Init(BlindBoxInteractorOneReference reference)
    {
        _reference = reference;
        _timelineManager = new(reference, mdu);
        _timelineManager.Init(timelineRoot);
    }

    /// <summary>
    /// Null as long as there is no result or it holds no reward; of several rewards the first
    /// counts.
    /// </summary>
    BlindBoxGoods Prize => mdu.Model.APIPlayerOpenBoxData?.OpenBoxResult?.OpenBoxRewards.FirstOrDefault() is { } reward
        ? mdu.Model.GetBlindBoxGoodsByGoodsId(reward.GoodsId) : null;

    void Reset()
    {
        // This walks the list that Clear empties, so it has to come first. It also drops
        // selectedItem, which Clear leaves alone.
        ShowAll();
        _timelineManager.SetTimelineTime("Timeline_OpenBox", 0);
        isFucosOn = canSnap = isSnap = false;
        currentAngle = targetAngle = lastAngle = 0;
        if (root != null)
            root.Transform.LocalEuler = Vector3.Zero;
        Clear();
    }

    void Clear()
    {
        // Cancelled before the boxes go, so that no timer is left to wake an animator of a
        // destroyed box.
        wakings.ForEach(Timers.Cancel);
        wakings.Clear();
        foreach (var (box, _) in itemStructCache)
            if (box != null)
                EngineObject.DestroyNow(box.SceneObject);
        itemStructCache.Clear();
        itemColliders.Clear();
        // The masks hang below their boxes and go with them, so only the list needs emptying.
        stencilMasks.Clear();
        ForgetPrize();
    }

    void ShowAll()
    {
        selectedItem = null;
        foreach (var (box, _) in itemStructCache)
            box.SceneObject.SetActive(true);
    }

    public void Setup(BlindBoxInteractorTeartape teartape)
    {
        Reset();
        // The old ring is gone by now, so leaving here means an empty ring and no timeline.
        if (mdu == null || BlindBoxState.SeriesId < 0 || root == null)
            return;
        PrepareStencil();
        var places = root.GetAllInChildren<Transform>();
        var boxes = Ctrl.ResourceCtrl.goBoxList;
        // Without a usable model for the series no box is added, but the timeline, the hints and
        // the prize still go ahead.
        if (BlindBoxState.SeriesId < boxes.Count && boxes[BlindBoxState.SeriesId].Alive() is { } model)
            foreach (var place in places.Where(p => p.SceneObject.Name.Contains("assemble")))
                Add(place, model, places.IndexOf(place));
        _blindBoxInteractorTeartape = teartape;
        _timelineManager.PlayTimeline("Timeline_Start");
        _reference.DelayInvoke(3, Slip);
        _reference.DelayInvoke(BeforeHint, HintAtChoice);
        _reference.Alive()?.StartRoutine(FitBackground());
        FetchPrize();
    }

    /// <summary>Again and again: nothing else on the page says what to do.</summary>
    void HintAtChoice()
    {
        // Ends the chain for good, as only a call that gets past this point plans the next one.
        // While a box is in focus just the message is left out, and the chain goes on.
        if (root == null || !mdu.Model.isNewUser)
            return;
        if (!isFucosOn)
            UIManager.Instance.ShowMessageWithKey("box_pick");
        _reference.DelayInvoke(BetweenHints, HintAtChoice);
    }

    IEnumerator FitBackground()
    {
        yield return null;
        yield return null;
        Ctrl.MapCtrl.SetupBg();
    }

    void Slip()
    {
        Ctrl.SoundCtrl.PlaySfxByKey("sound_blindbox_slip");
        Ctrl.SoundCtrl.RequestVibrate(VibrateNativeService.VibrationLevel.Level4);
    }

    void PrepareStencil()
    {
        if (_reference.Alive()?.StencilMaterial is not { IsDestroyed: false } stencil)
            return;
        // Set on the material itself, which all masks share, so one pass here serves the whole
        // ring.
        stencil.SetTexture("_Mask", new Texture2D(1, 1));
        stencil.SetFloat("_ZWrite", 0);
        stencil.SetFloat("_StencilComp", 8);
        stencil.SetInt("_CullMode", 0);
        stencil.RenderQueue = 1999;
    }

    void Add(Transform place, SceneObject template, int index)
    {
        var box = EngineObject.Instantiate(Ctrl.ResourceCtrl.goBoxStruct, place);
        var mod = box.Transform.FindDeep("Mod");
        var model = EngineObject.Instantiate(template, mod);
        var cache = new BlindBoxResStructCache(box.Transform, parts);
        itemStructCache.Add((box.Transform, cache));
        if (_reference.Alive()?.StencilMaterial is { IsDestroyed: false } stencil)
        {
            var mask = EngineObject.Instantiate(template, mod);
            // The mask is a second copy of the model. It keeps its number of material slots, so a
            // renderer with three materials gets the stencil three times and no part of its mesh
            // is left out.
            foreach (var renderer in mask.GetAllInChildren<Renderer>())
                renderer.SharedMaterials = [.. renderer.SharedMaterials.Select(_ => stencil)];
            stencilMasks.Add(mask);
            if (mask.Get<BlindboxRandomizer>() is { IsDestroyed: false } hidden)
            {
                hidden.Init();
                hidden.HideAllSets();
            }
        }
        model.PutOnParts(cache);
        if (cache.First("Collider_Box").Alive()?.Get<Collider>() is { IsDestroyed: false } body)
            itemColliders[body] = box.Transform;
        else
            YLog.Debug("盲盒本体没有 Collider！");
        // Off while the ring is shown: a ray that met the strip first would find no box in
        // itemColliders. The strip's own Setup turns it on again.
        if (cache.First("Collider_Teartape").Alive()?.Get<Collider>() is { IsDestroyed: false } strip)
            strip.Enabled = false;
        else
            YLog.Debug("盲盒撕条没有 Collider！");
        if (box.Get<Animator>() is { IsDestroyed: false } animator)
        {
            animator.Enabled = false;
            // The index counts all transforms found under root, not just the places, so a place at
            // index 4 wakes after 4 * 0.3125 = 1.25 seconds. The animator may be gone by then,
            // hence the check inside.
            wakings.Add(Timers.After(index * WakeLater, () =>
            {
                if (animator != null)
                    animator.Enabled = true;
            }));
        }
    }

    public void Update()
    {
        if (root == null)
            return;
        HandleInput();
        // The share of the remaining way covered in this frame. At 60 frames a second and
        // smoothTime 0.1 it is about 0.17; in a frame longer than smoothTime the clamp makes it 1,
        // so the ring arrives and does not overshoot.
        float step = isFucosOn || isSnap ? FocusedFollow : Time.Delta / smoothTime;
        currentAngle += Math.Clamp(step, 0, 1) * Angles.Delta(currentAngle, targetAngle);
        // Degrees per second; the lower bound avoids dividing by zero in a frame without duration.
        angularVelocity = Angles.Delta(lastAngle, currentAngle) / MathF.Max(Time.Delta, 1e-4f);
        lastAngle = currentAngle;
        root.Transform.LocalEuler = new(0, currentAngle, 0);
        // Worked out after the input was handled, so EndInput goes by the value of the previous
        // frame.
        canFocusOn = MathF.Abs(Angles.Delta(currentAngle, targetAngle)) < FocusAngle;
        // The ring must have been drawn and be slower than RestSpeed. Clearing canSnap below keeps
        // the snap and its sound to one for each arming.
        if (MathF.Abs(angularVelocity) >= RestSpeed || !canSnap)
            return;
        Snap();
        isSnap = true;
        Slip();
        canSnap = false;
    }

    void Snap()
    {
        // Rounds where the ring is, not where it was heading: 50 / 22.5 is 2.2, so it goes to 45,
        // while 60 goes to 67.5.
        if (itemStructCache.Count > 0 && Camera.Main != null)
            targetAngle = MathF.Round(currentAngle / BetweenBoxes) * BetweenBoxes;
    }

    // The mouse is the first finger.
    void HandleInput()
    {
        if (BlindBoxState.IsTimelinePlaying || isFucosOn || Input.TouchCount == 0)
            return;
        var touch = Input.GetTouch(0);
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                BeginInput(touch.Position.X, touch.Position.Y);
                break;
            case TouchPhase.Moved or TouchPhase.Stationary:
                MoveInput(touch.Position);
                break;
            default:
                EndInput();
                break;
        }
    }

    public void BeginInput(float x, float y) => (lastInputPos, isClickCandidate) = (new(x, y), true);

    void MoveInput(Vector2 to)
    {
        // lastInputPos moves along with each call, so this is the way since the last frame, not
        // since the touch began. A finger that creeps 9 pixels a frame never turns the ring and
        // still counts as a click.
        if (Vector2.Distance(lastInputPos, to) > clickThreshold)
        {
            if (isClickCandidate)
                (canSnap, isSnap) = (true, false);
            isClickCandidate = false;
            // Only the sideways part turns the ring: 30 pixels at speed 3 in a sixtieth of a
            // second give 1.5 degrees, negative unless inverted.
            targetAngle += (to.X - lastInputPos.X) * rotationSpeed * Time.Delta * (invertRotation ? 1 : -1);
        }
        lastInputPos = to;
    }

    void EndInput()
    {
        // A click counts only if the finger never drew, the ring is within FocusAngle of its
        // target, and the first thing hit within Reach is the body of a box.
        if (!isClickCandidate || !canFocusOn || Camera.Main is not { IsDestroyed: false } camera
            || !Physics.Raycast(camera.ScreenRay(Input.PointerPosition), out var hit, Reach, clickableLayer) || !itemColliders.TryGetValue(hit.Collider, out var box))
            return;
        var centre = root.Transform.Position;
        // Seen from the centre of the ring, the box must lie towards the camera, which rules out
        // those at the sides and the back. Height counts too, as the angle is taken in space.
        if (AngleBetween(hit.Collider.Transform.Position - centre, camera.Transform.Position - centre) <= maxSelectableAngle)
            Select(box);
    }

    /// <summary>
    /// A vector of almost no length has no direction and gives 0, which passes as straight ahead.
    /// The clamp keeps rounding from pushing the product past 1, where Acos gives NaN.
    /// </summary>
    static float AngleBetween(Vector3 a, Vector3 b) => a.Length() < 1e-5f || b.Length() < 1e-5f
        ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Normalize(a), Vector3.Normalize(b)), -1, 1)) * 180 / MathF.PI;

    public void DelayInvoke(float seconds, Action callback) => _reference.DelayInvoke(seconds, callback);

    public void OnDispose() => Clear();
}

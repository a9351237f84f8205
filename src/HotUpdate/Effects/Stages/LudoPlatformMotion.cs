/*
 * Turns a platform in a loop until SetFirstAvatar names the seat that begins. That call stops the
 * loop, changes the lights, swings root and child into place, plays the choice animation and looks
 * up the seat's effects. The animation calls PickFinish, which shows those effects, while a
 * routine watches the animator and raises OnAnimEnd when the state is left. Until the choice
 * LateUpdate holds the camera; with an animator present, the choice releases it.
 */
using System;
using System.Collections;
using System.Numerics;

/// <summary>The platform that players wait on: it turns until one of them is chosen to begin, and then swings that seat to the front.</summary>
public class LudoPlatformMotion : Behaviour
{
    /// <summary>
    /// Degrees about Y for the child, by seat.
    /// </summary>
    static readonly float[] seatTurns = [270, 180, 90, 0];

    public SceneObject platformRoot, platformChild;

    /// <summary>Degrees a second.</summary>
    public float loopSpeed = 30;
    public float duration = 0.5f, delay = 0.5f;

    /// <summary>The state that shows the choice. It calls <see cref="PickFinish"/> and has to end.</summary>
    public string animName = "";

    [Runtime] public bool isRotating, isCameraCtrl = true;

    /// <summary>How much of the choice has been shown, 0 to 1; 0 before it.</summary>
    public float PickProgress => _animator != null && _animator.GetState() is var state && state.Is(animName) ? state.NormalizedTime : 0;

    public event Action OnPickFinish, OnAnimStart, OnAnimEnd;

    Animator _animator;
    Camera _camera;
    SceneObject vfx_1st, startFxRoot;
    ParticleSystem startFx;

    void Start()
    {
        isRotating = true;
        _animator = GetInChildren<Animator>();
        _camera = GetInChildren<Camera>();
        startFxRoot = Transform.Find("Start") is { } start ? start.SceneObject : null;
        if (platformRoot == null)
            Log.Error("Root object is not assigned or does not have a transform.");
        if (_camera == null)
            Log.Error("Camera object is not assigned or does not have a transform.");
    }

    void Update()
    {
        // Scaled by the frame time: 30 degrees a second over 0.02 seconds adds 0.6.
        if (isRotating && platformRoot != null)
            platformRoot.Transform.LocalEuler += new Vector3(0, loopSpeed * Time.Delta, 0);
    }

    void LateUpdate()
    {
        // Runs after every Update and so overrides what has moved the camera there. SetFirstAvatar
        // clears the flag before it plays the animation, so that these fixed values don't hold the
        // camera during it.
        if (!isCameraCtrl || _camera == null)
            return;
        _camera.OrthographicSize = 3.8f;
        _camera.Transform.Position = new(0.02f, 5.35f, 10.937f);
        _camera.Transform.Euler = new(21, -180, 0);
    }

    public void StartRotateLoop() => isRotating = true;

    public void StopRotateLoop() => isRotating = false;

    /// <param name="index">The seat of whoever begins: 0 to 3.</param>
    public void SetFirstAvatar(int index)
    {
        // Must stop first, or Update would keep adding degrees to the turn that the tween below
        // sets.
        isRotating = false;
        if (Transform.Find("LightGroup") is { } lights)
        {
            lights.Find("Daylight")?.SceneObject.SetActive(false);
            lights.Find("Dark")?.SceneObject.SetActive(true);
        }
        else
        {
            Log.Error("No LightGroup.");
        }
        // The root goes to zero while the child takes the seat's angle. With the same duration and
        // delay both arrive together, and the result doesn't depend on where the loop stopped.
        if (platformRoot != null)
            platformRoot.Transform.TweenEuler(Vector3.Zero, duration).SetDelay(delay);
        else
            Log.Error("Root object is not assigned or does not have a transform.");
        if (_animator != null)
        {
            isCameraCtrl = false;
            OnAnimStart?.Invoke();
            _animator.Play(animName);
            StartRoutine(UntilPicked());
        }
        else
        {
            Log.Error("not find animator");
        }
        if (platformChild == null)
        {
            Log.Error("Child object is not assigned or does not have a transform.");
            return;
        }
        // Seat 2 gives 90. Seat 0 and any index outside 1 to 3 take the first entry, 270.
        float turn = index is > 0 and < 4 ? seatTurns[index] : seatTurns[0];
        platformChild.Transform.TweenLocalEuler(new(0, turn, 0), duration).SetDelay(delay).SetEase(Ease.Linear);
        // Names count from one: index 2 looks for "vfx_1st03". The start effect is instead found
        // by its place among the children of "Start".
        vfx_1st = FindDeepChildTransformContainsName(platformChild, "vfx_1st0" + (index + 1));
        startFx = GetStartFxByIndex(index);
    }

    IEnumerator UntilPicked()
    {
        // The new state may not be current right after Play. Without this first wait the second
        // loop could end at once and report the end too early.
        while (!_animator.GetState().Is(animName))
            yield return null;
        while (_animator.GetState().Is(animName))
            yield return null;
        OnAnimEnd?.Invoke();
    }

    /// <summary>The animation calls it at the moment of the choice.</summary>
    public void PickFinish()
    {
        OnPickFinish?.Invoke();
        if (vfx_1st != null)
        {
            // Off and on again, so that an effect which starts on activation plays from its
            // beginning even if it was active.
            vfx_1st.SetActive(false);
            vfx_1st.SetActive(true);
        }
        if (startFx != null)
            startFx.Play();
    }

    /// <summary>The first object by that part of its name, itself included.</summary>
    public SceneObject FindDeepChildTransformContainsName(SceneObject from, string name) =>
        from.GetAllInChildren<Transform>(true).Find(t => t.Name.Contains(name)) is { } found ? found.SceneObject : null;

    /// <summary>
    /// Null for an index without a child or when there is no "Start" object; PickFinish then plays
    /// nothing.
    /// </summary>
    public ParticleSystem GetStartFxByIndex(int index) =>
        startFxRoot != null && index >= 0 && index < startFxRoot.Transform.ChildCount ? startFxRoot.Transform.GetChild(index).Get<ParticleSystem>() : null;
}

/*
 * Turns the engine's callbacks on one scene object into the Action fields that body controllers
 * subscribe to. CreateContext makes the object and hands it out with empty fields. Start keeps it
 * across scene loads and joins the end-of-frame phase, which OnDestroy leaves again.
 */
using System;
using System.Numerics;

/// <summary>The one scene object through which all bodies hear of the frame.</summary>
public class BodyControllerMonoContext : Behaviour
{
    public Action EventAwake, EventEnable, EventDisable, EventStart, EventUpdate, EventLateUpdate, EventFixedUpdate, EventDestroy, EventEndFrameRendering;

    public static BodyControllerMonoContext CreateContext()
    {
        var holder = BodyUtils.CreateGameObject("BodyController", null, null, Vector3.Zero, Quaternion.Identity, Vector3.One);
        var context = BodyUtils.GetOrAddMono<BodyControllerMonoContext>(holder, true);
        context.Clear();
        return context;
    }

    public void Clear() =>
        EventAwake = EventEnable = EventDisable = EventStart = EventUpdate = EventLateUpdate = EventFixedUpdate = EventDestroy = EventEndFrameRendering = null;

    void Awake() => EventAwake?.Invoke();

    void OnEnable() => EventEnable?.Invoke();

    void OnDisable() => EventDisable?.Invoke();

    void Start()
    {
        SceneObject.KeepAcrossLoads();
        EventStart?.Invoke();
        // Registered by hand, unlike the callbacks around it, so OnDestroy has to remove it or the
        // loop would go on calling a destroyed object.
        Loop.Add(FramePhase.EndOfFrame, EndFrame);
    }

    void Update() => EventUpdate?.Invoke();

    void LateUpdate() => EventLateUpdate?.Invoke();

    void FixedUpdate() => EventFixedUpdate?.Invoke();

    void EndFrame() => EventEndFrameRendering?.Invoke();

    void OnDestroy()
    {
        Loop.Remove(FramePhase.EndOfFrame, EndFrame);
        EventDestroy?.Invoke();
        // Comes last, since emptying the fields earlier would leave EventDestroy nobody to tell.
        Clear();
    }
}

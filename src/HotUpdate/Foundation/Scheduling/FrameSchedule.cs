/*
 * Hands out repeating or delayed callbacks counted in frames or fixed steps. Each registration
 * goes to one of five lists per clock, picked by priority, and the returned handle can cancel it.
 * Inst builds the schedule on first use, along with a scene object carrying a Binder, whose engine
 * callbacks start FixedPass and FramePass; these tick the lists from P0 to Other. When the Binder
 * is destroyed the schedule stops and Inst forgets it, together with what was registered there.
 */
using System;

namespace KivoroFramework;

/// <summary>
/// The values double as array indexes, so NewLists has to build one list for each, and their order
/// is the running order.
/// </summary>
public enum eFrameActionPriority { P0, P1, P2, P3, Other }

/// <summary>Runs actions after some frames or fixed steps, or every so many. The handle ends them early.</summary>
public class FrameSchedule
{
    static FrameSchedule _inst;

    readonly FrameTickList[] m_fixupdateLst = NewLists(), m_updateLst = NewLists();
    SceneObject holder;

    static FrameSchedule() => TestReset.Register(static () => _inst = null);

    /// <summary>Counts fixed steps.</summary>
    public int FrameCount { get; private set; }

    public float FixedDeltaTime { get; } = Time.FixedDelta;

    public static FrameSchedule Inst => _inst ?? Create();

    public static float FrameToSeconds(int frame) => frame * Time.FixedDelta;

    public static int GetFrame(float second)
    {
        float frames = second / Time.FixedDelta;
        // Cuts the fraction: with a step of 0.02 s, 0.05 s is 2 steps. An infinite or undefined
        // quotient, as from a step of zero, gives int.MinValue.
        return float.IsFinite(frames) ? (int)frames : int.MinValue;
    }

    public IFrameActionIndex RegisterAction(eFrameActionPriority priority, Action action, int deltaFrame, bool isFixed) =>
        Register(priority, action, 0, 0, deltaFrame, isFixed);

    public IFrameActionIndex RegisterAction(eFrameActionPriority priority, Action action, int callbackTimes, int deltaFrame, bool isFixed) =>
        Register(priority, action, 0, callbackTimes, deltaFrame, isFixed);

    /// <summary>Once.</summary>
    public IFrameActionIndex RegisterDelayAction(eFrameActionPriority priority, Action action, int delayFrame, int deltaFrame, bool isFixed) =>
        Register(priority, action, delayFrame, 1, deltaFrame, isFixed);

    public IFrameActionIndex RegisterDelayAction(
        eFrameActionPriority priority, Action action, int delayFrame, int callbackTimes, int deltaFrame, bool isFixed) =>
        Register(priority, action, delayFrame, callbackTimes, deltaFrame, isFixed);

    /// <summary>
    /// An interval of n lets n ticks pass between runs, and the frame clock gets one more:
    /// deltaFrame 2 means every third fixed step but every fourth frame, and -1 means every frame.
    /// A callbackTimes of 0 or less repeats without end.
    /// </summary>
    IFrameActionIndex Register(eFrameActionPriority priority, Action action, int delayFrame, int callbackTimes, int deltaFrame, bool isFixed) =>
        isFixed
            ? m_fixupdateLst[(int)priority].RegisterAction(action, delayFrame, callbackTimes, deltaFrame)
            : m_updateLst[(int)priority].RegisterAction_Update(action, delayFrame, callbackTimes, deltaFrame + 1);

    static FrameSchedule Create()
    {
        // Inst gives null in this case, when a Binder is in the scene but no schedule is known.
        if (Scene.FindFirst<Binder>(includeInactive: true) != null)
            return null;
        _inst = new FrameSchedule { holder = new SceneObject("FrameSchedule") };
        _inst.holder.Add<Binder>().Inst = _inst;
        _inst.holder.KeepAcrossLoads();
        return _inst;
    }

    static FrameTickList[] NewLists() => [new(), new(), new(), new(), new()];

    /// <summary>
    /// Switching the holder off pauses both clocks, and FrameCount with them.
    /// </summary>
    bool IsRunning => holder != null && holder.ActiveSelf;

    void FixedPass()
    {
        if (!IsRunning)
            return;
        FrameCount++;
        foreach (var list in m_fixupdateLst)
            list.Tick();
    }

    void FramePass()
    {
        if (!IsRunning)
            return;
        foreach (var list in m_updateLst)
            list.Update_Tick();
    }

    /// <summary>Brings the engine's two clocks.</summary>
    public class Binder : Behaviour
    {
        [Runtime] public FrameSchedule Inst;

        void FixedUpdate() => _inst?.FixedPass();

        void Update() => _inst?.FramePass();

        void OnDestroy()
        {
            // Code may still hold this schedule; without a holder its passes do nothing.
            Inst.holder = null;
            _inst = null;
        }
    }
}

/*
 * Passes isScan on to the animator when it changes; once isBomb is set it calls animComplete a
 * single time, after the current state has played through.
 */
using System;

namespace TA.KivCollect;

/// <summary>A battery that looks for creatures, and bursts.</summary>
public class CollectKivBatteryAnim : Behaviour
{
    const string Scanning = "IsScan";

    public Animator animator;

    [Runtime] public bool isScan, isBomb;
    [Runtime] public Action animComplete;

    /// <summary>
    /// Starting as true makes a first isScan of false reach the animator too.
    /// </summary>
    bool wasScanning = true, isInvoke;

    void Update()
    {
        if (isBomb)
        {
            if (isInvoke || animator.GetState().NormalizedTime <= 1)
                return;
            isInvoke = true;
            animComplete?.Invoke();
            return;
        }
        if (isScan == wasScanning)
            return;
        wasScanning = isScan;
        animator.SetBool(Scanning, isScan);
    }
}

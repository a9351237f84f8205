using System;
using System.Collections.Generic;

/// <summary>
/// While the platform spins, one face after the other comes forward, the quicker the faster it turns. Near the end it goes on to the one who begins,
/// and stays there.
/// </summary>
public class LudoPrepareHeadshotAnim : Behaviour
{
    const float pickSpeed = .01f, EndingSpeed = 10, endingProgress = .72f, Bigger = 1.18f, Growing = .12f;

    /// <summary>Degrees in a thirtieth of a second; what turns slower stands still.</summary>
    const float Slowest = 5, Frames = 30;

    IReadOnlyList<Transform> headshotTargets = [];
    LudoPlatformMotion platform;
    int stopHeadshotIndex, curPickIndex = -1;
    float curProgress, lastFrameRotY;
    bool isEnding;

    /// <param name="platform">Null when nothing spins: then it goes there at once.</param>
    public void Begin(IReadOnlyList<Transform> faces, int seat, LudoPlatformMotion platform)
    {
        (headshotTargets, stopHeadshotIndex, this.platform, curProgress, isEnding) = (faces, seat, platform, 0, false);
        lastFrameRotY = Yaw;
        Enabled = true;
    }

    /// <summary>It has been chosen.</summary>
    public void Stop() => isEnding = true;

    float Yaw => platform.Alive()?.platformChild.Alive()?.Transform.Euler.Y ?? 0;

    void Update()
    {
        isEnding |= platform == null || platform.PickProgress >= endingProgress;
        if (headshotTargets.Count == 0 || isEnding && curPickIndex == stopHeadshotIndex)
            return;
        curProgress += Time.Delta * (RotSpeed() + (isEnding ? EndingSpeed : pickSpeed));
        int pick = headshotTargets.Count - 1 - (int)curProgress % headshotTargets.Count;
        if (pick == curPickIndex)
            return;
        curPickIndex = pick;
        for (int i = 0; i < headshotTargets.Count; i++)
            headshotTargets[i].TweenScale(i == pick ? Bigger : 1, Growing);
    }

    /// <summary>Faces a second, as many as the platform turns by degrees in a frame.</summary>
    float RotSpeed()
    {
        float turned = MathF.Abs(MathF.IEEERemainder(Yaw - lastFrameRotY, 360));
        lastFrameRotY = Yaw;
        return turned / MathF.Max(Time.Delta * Frames, 1e-4f) is >= Slowest and var speed ? speed : pickSpeed;
    }
}

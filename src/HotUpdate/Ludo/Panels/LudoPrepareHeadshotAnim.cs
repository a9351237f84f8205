using System.Collections.Generic;

/// <summary>While the platform chooses who begins, one face after the other comes forward, and in the end the right one stays there.</summary>
public class LudoPrepareHeadshotAnim : Behaviour
{
    const float Fast = 9, Slow = 5, Bigger = 1.18f, Growing = .12f;

    IReadOnlyList<Transform> headshotTargets = [];
    int stopHeadshotIndex, curPickIndex = -1;
    float curProgress;
    bool isEnding;

    public void Begin(IReadOnlyList<Transform> faces, int seat)
    {
        (headshotTargets, stopHeadshotIndex, curProgress, isEnding) = (faces, seat, 0, false);
        Enabled = true;
    }

    /// <summary>At the next time that it comes by.</summary>
    public void Stop() => isEnding = true;

    void Update()
    {
        if (headshotTargets.Count == 0 || isEnding && curPickIndex == stopHeadshotIndex)
            return;
        curProgress += Time.Delta * (isEnding ? Fast : Slow);
        int pick = headshotTargets.Count - 1 - (int)curProgress % headshotTargets.Count;
        if (pick == curPickIndex)
            return;
        curPickIndex = pick;
        for (int i = 0; i < headshotTargets.Count; i++)
            headshotTargets[i].TweenScale(i == pick ? Bigger : 1, Growing);
    }
}

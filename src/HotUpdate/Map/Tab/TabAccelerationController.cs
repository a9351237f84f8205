using System;
using System.Numerics;

/// <summary>A phone is shaken; here a pointer that rubs to and fro over the avatar does the same.</summary>
/// <param name="isOver">Whether the pointer is on the avatar.</param>
public class TabAccelerationController(Func<bool> isOver, Action shaken)
{
    /// <summary>So many turns within so many seconds, each after so much of the way across the avatar.</summary>
    const int Turns = 4;
    const float Within = 1.2f, Least = 0.03f;

    float from, way, since;
    int turns;

    public void UpdateAcceleration()
    {
        float now = Input.WatchedPointer.X / Screen.Height;
        since += Time.Delta;
        if (since > Within || !isOver())
            (turns, since, from, way) = (0, 0, now, 0);
        float moved = now - from;
        if (MathF.Abs(moved) < Least)
            return;
        if (way != 0 && MathF.Sign(moved) != MathF.Sign(way))
            turns++;
        (from, way) = (now, moved);
        if (turns < Turns)
            return;
        turns = 0;
        shaken();
    }
}

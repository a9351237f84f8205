/*
 * Imitates a pinch from wheel notches. Turn only moves the wanted spread, while Advance, run by
 * Input each frame after the real touches, eases the actual spread towards it and writes two
 * touches into the shared list. Once the spread has rested long enough both are marked Ended, and
 * Input removes them in the next frame.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Two fingers that spread or close while the wheel turns over something that doesn't scroll.</summary>
static class WheelFingers
{
    /// <summary>
    /// Uses 20 and 21, apart from the mouse's finger 0 and its mirror finger 10.
    /// </summary>
    const int FirstFinger = 20;
    const float PauseBeforeLift = 0.2f;
    const float StepPerNotch = 1.12f;

    static Vector2 middle;
    static float spread, wanted, idle;
    static bool isDown;

    public static void Turn(Vector2 at, float notches)
    {
        if (!isDown)
        {
            isDown = true;
            middle = at;
            spread = wanted = Screen.Width * 0.15f;
            // Negative means that the fingers have yet to be reported as Began.
            idle = -1;
        }
        else
        {
            idle = 0;
        }
        // Multiplying lets opposite notches cancel out within the limits: 150 pixels become 168
        // after one notch, and 150 again after one back.
        wanted = Math.Clamp(wanted * MathF.Pow(StepPerNotch, notches), 4, Screen.Width * 2);
    }

    public static void Advance(List<Touch> touches)
    {
        if (!isDown)
            return;
        var phase = TouchPhase.Moved;
        float before = spread;
        if (idle < 0)
        {
            phase = TouchPhase.Began;
            idle = 0;
        }
        else
        {
            // Covers half the remaining way each frame: from 150 towards 168 it goes to 159, then
            // 163.5. Rest time adds up only within half a pixel of the goal.
            spread += (wanted - spread) * 0.5f;
            idle = MathF.Abs(wanted - spread) > 0.5f ? 0 : idle + Time.UnscaledDelta;
            if (idle > PauseBeforeLift)
            {
                phase = TouchPhase.Ended;
                isDown = false;
            }
            else if (spread == before)
            {
                phase = TouchPhase.Stationary;
            }
        }
        for (int side = -1; side <= 1; side += 2)
        {
            int finger = FirstFinger + (side + 1) / 2;
            var touch = new Touch
            {
                FingerId = finger,
                Phase = phase,
                Position = middle + new Vector2(side * spread, 0),
                Delta = new(side * (spread - before), 0),
                PressPosition = middle + new Vector2(side * Screen.Width * 0.15f, 0),
                IsFromWheel = true,
            };
            int at = touches.FindIndex(t => t.FingerId == finger);
            if (at < 0)
            {
                touches.Add(touch);
                continue;
            }
            // Input has already added this frame's time to the old entry, so it is carried over.
            touch.Seconds = touches[at].Seconds;
            touches[at] = touch;
        }
    }
}

using System;

namespace Engine;

/// <summary>Values that follow a target like a heavily damped spring.</summary>
public static class Damping
{
    /// <param name="time">About the seconds that it takes.</param>
    public static float Follow(float current, float target, ref float velocity, float time, float delta)
    {
        if (delta <= 0)
            return current;
        float omega = 2 / MathF.Max(time, 1e-4f);
        float change = current - target;
        float push = (velocity + omega * change) * delta;
        float fade = MathF.Exp(-omega * delta);
        float next = target + (change + push) * fade;
        if (target - current > 0 == next > target)
        {
            velocity = 0;
            return target;
        }
        velocity = (velocity - omega * push) * fade;
        return next;
    }

    /// <summary>What is left of a distance that closes smoothly; one percent after that many seconds, at once for none.</summary>
    public static float Settle(float left, ref float velocity, float seconds, float delta)
    {
        if (seconds > 0)
            left = Follow(left, 0, ref velocity, seconds * 0.3f, delta);
        if (seconds > 0 && MathF.Abs(left) > 1e-4f)
            return left;
        velocity = 0;
        return 0;
    }
}

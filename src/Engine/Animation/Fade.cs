using System;

namespace Engine;

/// <summary>A weight on its way to another one.</summary>
struct Fade
{
    float goal, rate;

    public float Weight { get; private set; }

    /// <summary>Asking again for the same weight while it is on its way there changes nothing.</summary>
    public void To(float weight, float seconds)
    {
        if (seconds <= 0)
        {
            (Weight, goal, rate) = (weight, weight, 0);
            return;
        }
        if (goal == weight && rate > 0)
            return;
        goal = weight;
        rate = MathF.Abs(weight - Weight) / seconds;
    }

    /// <summary>True in the step in which it arrives.</summary>
    public bool Advance(float delta)
    {
        if (rate <= 0)
            return false;
        Weight = Weight < goal ? MathF.Min(Weight + rate * delta, goal) : MathF.Max(Weight - rate * delta, goal);
        if (Weight != goal)
            return false;
        rate = 0;
        return true;
    }
}

/*
 * Eases a number or a pair towards a target by keeping a momentum beside the value. UpdateValue
 * chooses the method: a spring whose momentum fades, a blend with a key value, or mere coasting
 * that ignores the target. Value and momentum are both changed by reference and must be handed in
 * again next frame.
 */
using System;
using System.Numerics;

/// <summary>Moves a value towards its target frame by frame. The caller keeps the value and its momentum.</summary>
public static class CameraHelper
{
    const float Tiny = 0.00001f, LongestStep = 0.2f;

    public enum UpdateMode { Free, Follow, Target, FreeTarget, KalmanKey }

    /// <param name="AttenuationFactor">What is left of a momentum after a second of coasting.</param>
    public readonly record struct Factors(float SpringFactor, float AttenuationFactor, float RelaxationFactor)
    {
        /// <summary>How far a momentum of one carries.</summary>
        public float EstablishFactor => -RelaxationFactor / MathF.Log(AttenuationFactor);
    }

    public static void UpdateValue(UpdateMode model, ref float value, ref float mmt, float target, float deltaTime, Factors factors, float kalmanFactor)
    {
        switch (model)
        {
            case UpdateMode.Follow or UpdateMode.Target or UpdateMode.FreeTarget:
                // A long frame counts as 0.2 seconds at most, so that the spring can't throw the
                // value far in one step.
                float step = Math.Min(deltaTime, LongestStep);
                mmt = UpdateMmt(mmt, target - value, step, model == UpdateMode.FreeTarget, factors);
                value += mmt * step;
                break;
            case UpdateMode.KalmanKey:
                KalmanStep(ref value, ref mmt, target, deltaTime, kalmanFactor);
                break;
            default:
                // With an AttenuationFactor of 0.25, half a second leaves half of the momentum.
                mmt *= MathF.Pow(factors.AttenuationFactor, deltaTime);
                value += mmt * deltaTime;
                break;
        }
    }

    public static void UpdateValue(UpdateMode model, ref Vector2 value, ref Vector2 mmt, Vector2 target, float deltaTime, Factors factors, float kalmanFactor)
    {
        switch (model)
        {
            case UpdateMode.Follow or UpdateMode.Target or UpdateMode.FreeTarget:
                float step = Math.Min(deltaTime, LongestStep);
                mmt = UpdateMmt(mmt, target - value, step, model == UpdateMode.FreeTarget, factors);
                value += mmt * step;
                break;
            case UpdateMode.KalmanKey:
                KalmanStep(ref value, ref mmt, target, deltaTime, kalmanFactor);
                break;
            default:
                mmt *= MathF.Pow(factors.AttenuationFactor, deltaTime);
                value += mmt * deltaTime;
                break;
        }
    }

    /// <param name="target">What is left to go.</param>
    public static float UpdateMmt(float m, float target, float deltaTime, bool free, Factors factors)
    {
        m = MathF.Pow(factors.AttenuationFactor, deltaTime) * m + factors.SpringFactor * target * deltaTime;
        if (free)
            return m;
        if (MathF.Abs(target) <= Tiny)
            return 0;
        float carry = factors.EstablishFactor * m;
        // Slows a momentum that would coast past the target. With an EstablishFactor of 0.5, m at
        // 10 and 3 left to go, carry is 5, so m becomes 6 and carries exactly 3. EstablishFactor
        // must be positive for this, as it is with an AttenuationFactor between 0 and 1 and a
        // positive RelaxationFactor.
        return target > 0 && carry > target || target < 0 && carry < target ? m * target / carry : m;
    }

    public static Vector2 UpdateMmt(Vector2 m, Vector2 target, float deltaTime, bool free, Factors factors)
    {
        m = MathF.Pow(factors.AttenuationFactor, deltaTime) * m + factors.SpringFactor * deltaTime * target;
        if (free)
            return m;
        float left = target.Length();
        if (left < Tiny)
            return Vector2.Zero;
        // Only the part of m that points to the target counts, but the whole of m is scaled.
        // Moving away makes carry negative and leaves m alone.
        float carry = factors.EstablishFactor * Vector2.Dot(m, target) / left;
        return carry > left ? m * left / carry : m;
    }

    /// <summary>Follows a key value, and never passes it.</summary>
    public static void KalmanStep(ref float x, ref float mmt, float currenX, float deltaTime, float kalmanFactor)
    {
        float next = currenX, way = currenX - x;
        if (MathF.Abs(way) >= Tiny)
        {
            // Blends the key with where the momentum leads. From 0 to 10 with mmt 10, a step of
            // 0.1 and a factor of 0.5, the guess is 5 + 0.5 = 5.5; with mmt 200 it is 15, past the
            // key, so the key itself is taken.
            float guess = currenX * kalmanFactor + (1 - kalmanFactor) * (x + mmt * deltaTime);
            if (way * (currenX - guess) >= 0)
                next = guess;
        }
        // Divides by deltaTime, which must therefore be above 0.
        mmt = (1 - kalmanFactor) * mmt + kalmanFactor * (next - x) / deltaTime;
        x = next;
    }

    public static void KalmanStep(ref Vector2 x, ref Vector2 mmt, Vector2 currenX, float deltaTime, float kalmanFactor)
    {
        var next = currenX;
        var way = currenX - x;
        if (!TooSmall(way))
        {
            next = currenX * kalmanFactor + (1 - kalmanFactor) * (x + mmt * deltaTime);
            var step = next - x;
            // From (0, 0) with the key at (10, 0), a next of (12, 4) has gone past and comes back
            // to (9, 3).
            if (Vector2.Dot(way, currenX - next) < 0 && !TooSmall(step))
            {
                // The place on the line of travel that is nearest to the key.
                var along = Vector2.Normalize(step);
                next += along * Vector2.Dot(currenX - next, along);
            }
        }
        mmt = (1 - kalmanFactor) * mmt + kalmanFactor * (next - x) / deltaTime;
        x = next;
    }

    public static void Clamp(ref float value, ref float mmt, float min, float max)
    {
        // Momentum that pushes further out is dropped and one that leads back in is kept: at 12
        // with a maximum of 10, a momentum of 3 becomes 0 and -3 stays.
        if (value < min)
            (value, mmt) = (min, Math.Max(mmt, 0));
        else if (value > max)
            (value, mmt) = (max, Math.Min(mmt, 0));
    }

    public static bool TooSmall(Vector2 f) => (double)f.X * f.X + (double)f.Y * f.Y < 1e-10;
}

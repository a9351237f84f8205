using System;

/// <summary>How a mouth follows one number, such as a note: from each trigger on one shape shows whole.</summary>
public class MouthLadder
{
    /// <summary>One for each shape of <see cref="TalkingMouth"/>, the lowest first.</summary>
    public readonly float[] Triggers = [0.024f, 0.08f, 0.152f, 0.234f];

    /// <summary>Seconds until a shape shows whole.</summary>
    public float On = 0.15f;

    /// <summary>How much longer it takes to go, as a part of that.</summary>
    public float OffBalance;

    /// <summary>0 shows shapes whole, 1 only as far as the number is on its way to the next trigger.</summary>
    public float NuanceBalance;

    public void Find(float level, float[] wanted)
    {
        int shape = Array.FindLastIndex(Triggers, trigger => trigger <= level);
        if (shape < 0)
            return;
        float next = shape + 1 < Triggers.Length ? Triggers[shape + 1] : 1, part = Math.Clamp((level - Triggers[shape]) / MathF.Max(next - Triggers[shape], 1e-3f), 0, 1);
        wanted[shape] = float.Lerp(1, part, NuanceBalance);
    }

    /// <summary>Goes evenly, so that a short note still opens the mouth.</summary>
    public float Move(float from, float to) => from < to ? MathF.Min(from + Time.Delta / On, to) : MathF.Max(from - Time.Delta / (On * MathF.Max(1 + OffBalance, 0.1f)), to);
}

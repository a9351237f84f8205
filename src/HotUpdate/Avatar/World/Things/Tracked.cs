/*
 * Writes a field by reference and sets its bit in the mask, but leaves both alone when the new
 * value counts as equal, so an unchanged value does not raise a bit.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>Stores a value and notes it in the mask, if it really is another one.</summary>
static class Tracked
{
    /// <summary>
    /// Measured against a squared distance: about 1e-10 here is about 1e-5 between two colours.
    /// </summary>
    const float Same = 9.9999994e-11f;

    public static void Set<T>(ref Bit64Array mask, int bit, ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        mask.SetBit(bit, true);
    }

    public static void Set(ref Bit64Array mask, int bit, ref Vector3 field, Vector3 value)
    {
        if (DT_Transform.AreSame(field, value))
            return;
        field = value;
        mask.SetBit(bit, true);
    }

    public static void Set(ref Bit64Array mask, int bit, ref Color field, Color value)
    {
        if (Vector4.DistanceSquared(new(field.R, field.G, field.B, field.A), new(value.R, value.G, value.B, value.A)) < Same)
            return;
        field = value;
        mask.SetBit(bit, true);
    }
}

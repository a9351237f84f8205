/*
 * Packs sixty-four flags into one ulong, with position 0 as the lowest bit. SetBit and GetBit
 * reach single flags through a shifted mask, while equality and hash code take the number as a
 * whole. It is a mutable struct, so a change reaches only the copy it is made on.
 */
using System;
using Engine;

namespace framework.common;

/// <summary>Sixty-four marks of what has changed.</summary>
public struct Bit64Array(ulong value) : IEquatable<Bit64Array>
{
    public static readonly Bit64Array Zero = new(0);

    public ulong longValue = value;

    /// <summary>
    /// On a value of 0, setting position 3 gives 8; clearing it again leaves the other bits alone.
    /// </summary>
    public void SetBit(int pos, bool value)
    {
        Check(pos, nameof(SetBit));
        if (value)
            longValue |= 1ul << pos;
        else
            longValue &= ~(1ul << pos);
    }

    public readonly bool GetBit(int pos)
    {
        Check(pos, nameof(GetBit));
        return (longValue >> pos & 1) != 0;
    }

    static void Check(int pos, string operation)
    {
        if (pos is < 0 or > 63)
            Log.Error("pos is not valid in Bit64Array::" + operation);
    }

    public static bool operator ==(Bit64Array a, Bit64Array b) => a.longValue == b.longValue;
    public static bool operator !=(Bit64Array a, Bit64Array b) => a.longValue != b.longValue;
    public readonly bool Equals(Bit64Array other) => this == other;
    public override readonly bool Equals(object other) => other is Bit64Array bits && this == bits;
    public override readonly int GetHashCode() => longValue.GetHashCode();
}

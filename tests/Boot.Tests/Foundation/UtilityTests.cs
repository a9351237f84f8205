/*
 * Checks small helpers against worked values: size texts, file access by kind of folder, taking
 * matrices apart, a 64-bit flag set and a ring buffer. The tests are independent of one another;
 * where a helper reports misuse by logging, the test looks at Errors or announces the message
 * through Expect.
 */
using System;
using System.IO;
using System.Numerics;
using Engine;
using framework.common;
using Xunit;

namespace Boot.Tests.Foundation;

public class UtilityTests : FreshStart
{
    /// <summary>
    /// The unit is chosen before rounding: 1,048,575 bytes is one short of a megabyte, so it stays
    /// in KB and 1023.999 rounds to 1024.00.
    /// </summary>
    [Theory]
    [InlineData(1536, "1.50 KB")]
    [InlineData(1_048_575, "1024.00 KB")]
    [InlineData(1_048_576, "1.00 MB")]
    [InlineData(1_073_741_824, "1.00 GB")]
    public void Sizes_read_well(long size, string text)
    {
        Assert.Equal(text, Utility.FormatSize(size));
        Assert.Equal(text.Replace('.', ','), Utility.FormatSize(size, true));
    }

    [Fact]
    public void Files_are_written_where_that_is_allowed()
    {
        // A refused folder is reported as false, not as an exception.
        Assert.False(Utility.SafeWriteAllText("a/b.txt", UnityPathType.abResourcePath, "x"));
        Assert.False(Utility.SafeWriteAllText("a/b.txt", UnityPathType.streamingAssetsPath, "x"));
        Assert.True(Utility.SafeWriteAllText("a/b.txt", UnityPathType.persistentDataPath, "one", append: true));
        Assert.True(Utility.SafeWriteAllText("a/b.txt", UnityPathType.persistentDataPath, " two", append: true));
        Assert.Equal("one two", Utility.SafeReadAllText("a/b.txt", UnityPathType.persistentDataPath));
        Assert.Null(Utility.SafeReadAllText("none.txt", UnityPathType.persistentDataPath));
        File.WriteAllText(Path.Combine(Runtime.PackagedFolder, "p.txt"), "packaged");
        Assert.Equal("packaged", Utility.SafeReadAllText("p.txt", UnityPathType.streamingAssetsPath));
    }

    [Fact]
    public void A_mirrored_placement_comes_apart_with_the_rotation_that_fits()
    {
        Matrix4x4.CreateScale(-1, 1, 1).Decompose(out _, out var rotation, out var scale);
        // Mirroring X alone comes back as -1 on each axis plus a half turn about X: the turn
        // negates Y and Z, and the scale negates them back.
        Assert.Equal(new Vector3(-1), scale);
        Assert.True(MathF.Abs(rotation.X) > 0.999f);

        var turn = Quaternion.CreateFromYawPitchRoll(1, 0.5f, 0.2f);
        var matrix = Matrix4x4.CreateScale(2, 3, 4) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(5, 6, 7);
        matrix.Decompose(out var place, out rotation, out scale);
        Assert.Equal(new Vector3(5, 6, 7), place);
        // A quaternion and its negative describe the same rotation, hence the absolute value of
        // the dot product.
        Assert.True((scale - new Vector3(2, 3, 4)).Length() < 1e-5f && MathF.Abs(Quaternion.Dot(turn, rotation)) > 0.99999f);
    }

    [Fact]
    public void Change_marks_are_single_bits()
    {
        var bits = new Bit64Array();
        bits.SetBit(3, true);
        bits.SetBit(5, true);
        bits.SetBit(5, false);
        // Only bit 3 is left, and 1 shifted by 3 is 8.
        Assert.Equal(new Bit64Array(8), bits);
        // Index 64 is out of range: it logs one error and wraps round to bit 0.
        bits.SetBit(64, true);
        Assert.True(bits.GetBit(0));
        Assert.Single(Errors);
    }

    [Fact]
    public void A_ring_refuses_when_full_and_hands_out_batches()
    {
        Expect("the type:Int32 ring buffer is full");
        var ring = new UnlockVaribleRingBuffer<int>(4);
        for (int round = 0; round < 3; round++)
        {
            // A ring of size 4 takes three items and refuses the fourth. Three rounds push nine
            // items, so the positions wrap past the end of the storage.
            Assert.True(ring.Push(1) && ring.Push(2) && ring.Push(3) && !ring.Push(4));
            Assert.Equal(3, ring.TakeSnapShot());
            Assert.Equal([1, 2, 3], ring.m_resultBuffer);
            Assert.Equal(0, ring.TakeSnapShot());
        }
    }
}

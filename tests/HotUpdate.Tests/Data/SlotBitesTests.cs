/*
 * Checks the slot mask, a pair of 64-bit numbers: how it is parsed from hexadecimal text, and how
 * two masks are compared and combined.
 */
namespace HotUpdate.Tests.Data;

public class SlotBitesTests : RunningTest
{
    /// <summary>
    /// The first 16 digits make the first number and the rest the second, so in the 17-digit case
    /// the final 1 stands alone. A half that can't be read becomes 0 and is logged, while the other
    /// half still counts.
    /// </summary>
    [Theory]
    [InlineData(null, 0, 0)]
    [InlineData("nosense", 0, 0)]
    [InlineData("80", 0x80, 0)]
    [InlineData("0800000000600000", 0x0800000000600000, 0)]
    [InlineData("00000000000000FF1", 0xFF, 1)]
    [InlineData("0000000000000000abcd", 0, 0xABCD)]
    [InlineData("zz", 0, 0, "zz")]
    [InlineData("NOSENSE", 0, 0, "NOSENSE")]
    [InlineData("0000000000000zzz0003", 0, 3, "0000000000000zzz")]
    public void Masks_are_written_in_two_numbers(string text, ulong first, ulong second, string unreadable = null)
    {
        Assert.Equal(new SlotBites(first, second), SlotBites.FromString(text));
        Assert.Equal(unreadable == null ? [] : ["SlotBites parse error:" + unreadable], Errors);
    }

    [Fact]
    public void Masks_are_compared_over_all_slots()
    {
        // In binary 6 is 110 and 2 is 010, so "both" shares a bit with each of the others, which
        // share none.
        SlotBites low = new(6, 0), high = new(0, 6), both = new(2, 2);
        Assert.True(both.Conflict(low) && both.Conflict(high) && low.Compatible(high));
        Assert.True((low | high).Contains(both) && !low.Contains(both) && low.Contains(SlotBites.Zero));
        Assert.True(SlotBites.Full.Conflict(high) && !SlotBites.Full.Conflict(SlotBites.Zero));
        Assert.Equal(new(4, 4), both ^ (low | high));
    }
}

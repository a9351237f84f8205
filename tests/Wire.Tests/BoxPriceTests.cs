/*
 * Checks the two numbers from BoxPrice.Cards: cards still to buy and cards needed. Held cards
 * lower only the first, and neither falls below zero. One free box among ten gives 192 - 24 = 168,
 * while isOrigin gives 10 * 24 = 240.
 */
using Xunit;

namespace Wire.Tests;

/// <summary>
/// With fewer than 24 hours left a box is cheaper, 12 cards at 12 hours and 1 at half an hour, but
/// 0 hours gives the full 24.
/// </summary>
public class BoxPriceTests
{
    // A box costs 24 cards, ten cost 192.
    [Theory]
    [InlineData(1, 1, 0, 24, false, 0, 0)]
    [InlineData(1, 0, 0, 24, false, 24, 24)]
    [InlineData(1, 0, 0, 12, false, 12, 12)]
    [InlineData(1, 0, 0, 0.5, false, 1, 1)]
    [InlineData(1, 0, 0, 0, false, 24, 24)]
    [InlineData(1, 0, 5, 24, false, 19, 24)]
    [InlineData(1, 0, 50, 24, false, 0, 24)]
    [InlineData(10, 0, 0, 24, false, 192, 192)]
    [InlineData(10, 1, 0, 24, false, 168, 168)]
    [InlineData(10, 0, 0, 24, true, 240, 240)]
    [InlineData(10, 9, 0, 24, false, 0, 0)]
    [InlineData(10, 12, 0, 24, false, 0, 0)]
    public void What_boxes_cost(int boxes, ulong free, ulong held, double hoursLeft, bool isOrigin, int toBuy, int needed) =>
        Assert.Equal((toBuy, needed), BoxPrice.Cards(boxes, free, held, hoursLeft, 24, 192, isOrigin));
}

/*
 * Checks two layout calculations: LudoPlatformPlayerHUD.Apart, which places bubbles side by side
 * within a room centred on zero, and LudoGamePlayingEffectPanel.Lifts, which raises name plates
 * that would overlap. Both are called directly with plain numbers, so no scene is needed.
 */
using System.Linq;
using System.Numerics;
using KivoroFramework;
using Xunit;

namespace HotUpdate.Tests;

public sealed class SpeechOfManyTests
{
    [Theory]
    [InlineData(new[] { 0f, 10 }, new[] { 300f, 300 })]
    [InlineData(new[] { -200f, 200 }, new[] { 300f, 300 })]
    [InlineData(new[] { 190f, 195, 200 }, new[] { 200f, 250, 200 })]
    [InlineData(new[] { -200f, -190, 195, 200 }, new[] { 100f, 200, 300, 90 })]
    public void Who_speak_at_once_are_read_side_by_side(float[] at, float[] wide)
    {
        const float room = 720;
        float[] placed = LudoPlatformPlayerHUD.Apart([.. at.Zip(wide)], room);
        // Sweeps from the left edge, -360: each bubble must start at or after the previous one's
        // right end, with .01 for rounding.
        float free = -room / 2;
        for (int i = 0; i < placed.Length; i++)
        {
            Assert.True(placed[i] - wide[i] / 2 >= free - .01f, $"{i} at {placed[i]}");
            free = placed[i] + wide[i] / 2;
        }
        Assert.True(free <= room / 2 + .01f);
    }

    [Fact]
    public void Who_speaks_apart_from_others_stays_where_they_stand() => Assert.Equal([-180, 190], LudoPlatformPlayerHUD.Apart([(-180, 300), (190, 300)], 720));

    [Theory]
    [InlineData("0 0 44", "10 20 44", "20 30 44", "0 44 88")]
    [InlineData("0 0 112", "10 20 44", "150 30 44", "0 112 30")]
    public void Names_of_pawns_that_stand_close_together_are_read_one_above_the_other(params string[] plates)
    {
        // A plate is "x y height", 100 wide; the last string holds the expected heights after
        // lifting. In the second case the plate at y 20 rises by 92 to 112, while the one at x 150
        // keeps 30.
        float[][] numbers = [.. plates.Select(one => one.Split(' ').Select(float.Parse).ToArray())];
        (Vector2 At, Vector2 Size)[] row = [.. numbers[..^1].Select(n => (new Vector2(n[0], n[1]), new Vector2(100, n[2])))];
        Assert.Equal(numbers[^1], LudoGamePlayingEffectPanel.Lifts(row).Zip(row, (lift, one) => one.At.Y + lift));
    }
}

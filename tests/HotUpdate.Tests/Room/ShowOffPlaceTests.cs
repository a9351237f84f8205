/*
 * Checks how the places of a stage are handed out, freed and taken over, and how seconds become
 * text.
 */
using System.Linq;
using Xunit;

namespace HotUpdate.Tests.Room;

public class ShowOffPlaceTests
{
    [Fact]
    public void Eight_find_a_place_and_the_first_one_is_for_whoever_comes_last()
    {
        var places = new SShowOffPos(null);
        // The ninth person finds places 1 to 8 taken and gets 0, which means none.
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 0], Enumerable.Range(1, 9).Select(i => places.SetStagePos(i, "person " + i)));
        Assert.Equal(1, places.SetStagePos(1, "host"));
        // The host takes place 1 from its holder, who is left with 0.
        Assert.Equal((1, 0), (places.GetLocalPos("host"), places.GetLocalPos("person 1")));
        places.RemovePos("person 5");
        // Place 8 is still held, so the newcomer gets 5, which was just freed.
        Assert.Equal(5, places.SetStagePos(8, "late"));
    }

    /// <summary>
    /// 125 is 2 * 60 + 5, and the blanks of the absent parts stay in front. 90061 is 86400 + 3600 +
    /// 60 + 1.
    /// </summary>
    [Theory]
    [InlineData(125, "  2m 5s")]
    [InlineData(90061, "1Day 1h 1m 1s")]
    public void Durations_leave_out_days_and_hours_that_there_are_none_of(int seconds, string text) =>
        Assert.Equal(text, TimerUtility.SecondsToTime(seconds, new()));
}

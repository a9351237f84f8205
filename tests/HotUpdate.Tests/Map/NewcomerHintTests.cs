/*
 * Follows the sequence of newcomer hints by time and checks that hiding their object halfway
 * neither finishes nor skips the last one. The steps depend on the time that has passed before
 * them, so changing one wait shifts what later checks see.
 */
namespace HotUpdate.Tests.Map;

/// <summary>The lines over the user's avatar for whoever sees the map for the first time.</summary>
public class NewcomerHintTests : WidgetTest
{
    [Fact]
    public void Whoever_looks_at_a_neighbour_meanwhile_still_reads_the_last_one()
    {
        BeginCanvas();
        var over = ResourcesMgr.InstantiateSync("Assets/GameRes/Map/TabBubbles.prefab");
        over.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
        var hints = over.Get<TabNewUserBubbleMgr>();
        var line = hints.tabCommonBubble;
        Frame();
        hints.StartWork();
        hints.OneSquareAvatarShowed();
        Pass(2);
        Assert.Equal("map_welcometo_kivoro_bubble_firsttime", line.bubbleText.Text);
        Pass(6.5f);
        Assert.Equal("map_others_showoff_bubble_firsttime", line.bubbleText.Text);

        // Three seconds pass while the object is inactive; the last hint must still be shown after
        // it returns.
        over.SetActive(false);
        Pass(3);
        Assert.False(hints.Finished);
        over.SetActive(true);
        Pass(2);
        Assert.Equal(("map_boop_longpress_bubble_firsttime", true), (line.bubbleText.Text, line.bubbleBgGo.IsActive));
        Pass(5);
        Assert.True(hints.Finished);
    }

    /// <summary>
    /// Turns seconds into whole frames of Time.Delta, dropping any fraction.
    /// </summary>
    static void Pass(float seconds) => Frame((int)(seconds / Time.Delta));
}

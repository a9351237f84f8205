/*
 * Checks that a campaign bubble appears over the avatar and that its activity id can be consumed
 * once. The UI manager and a known location are set up before the bubbles start work.
 */
namespace HotUpdate.Tests.Map;

/// <summary>What the bubbles over the user's avatar on the map tell, with the server that has something to tell.</summary>
public class MapBubbleTests : JoinedTest, IClassFixture<HiddenWindow>
{
    [Fact]
    public void Whoever_comes_again_hears_of_a_campaign_and_joins_it_once()
    {
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        LocationMgr.Instance.RequestLocation();
        Until(() => LocationMgr.Instance.LocationDetail != null);
        // Marks the newcomer's bubble as already shown, so this user counts as one who returns.
        TabNewUserBubbleMgr.SetNewUserBubbleShowed(Me);
        var over = ResourcesMgr.InstantiateSync("Assets/GameRes/Map/TabBubbles.prefab");
        over.Transform.SetParent(UIManager.Instance.CommonLayer, keepWorld: false);
        var bubbles = over.Get<TabActivityOrSystemBubbleMgr>();
        bubbles.StartWork();
        Until(() => TabActivityOrSystemBubbleMgr.CurrentShowingActivityId != "");
        Assert.True(bubbles.tabCommonBubble.bubbleBgGo.IsActive);
        Assert.NotEqual("", TabActivityOrSystemBubbleMgr.ConsumeActivityIdWhenClickTabAvatar());
        // The first call hands out the id and clears it, so a second click gets an empty string
        // and the bubble is hidden.
        Assert.Equal("", TabActivityOrSystemBubbleMgr.ConsumeActivityIdWhenClickTabAvatar());
        Assert.False(bubbles.tabCommonBubble.bubbleBgGo.IsActive);
    }
}

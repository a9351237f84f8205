/*
 * Sends the tracking events of the park. Each method builds a fresh event for a page, mostly with
 * a card that tells what was touched, and hands it to the matching call of BusinessTrackHelper. No
 * state is kept between calls.
 */
using static BusinessTrackHelper;

/// <summary>What people do in the park.</summary>
public static class AmusementParkBusinessTrackHelper
{
    /// <summary>
    /// Without a card SetCard isn't called at all, which is how the page as a whole is meant.
    /// </summary>
    static Builder Page(string card = null) => card == null ? new Builder().SetPage("PageHomeAggregate") : new Builder().SetPage("PageHomeAggregate").SetCard(card);

    public static void ShowAmusementParkMainPanel() => ExposePage(Page());
    public static void AmusementParkNearbyPeopleExposure(string userId) => ExposePage(Page("mapfind").SetParam("friend_id", userId));
    public static void ShowAmusementParkMainPanelErrorUI() => ExposePage(Page("load_fail"));
    public static void ClickSquareEntrBtn() => ClickWidget(Page("map_find"));
    /// <summary>
    /// The card names are what gets sent and often differ from the method names, so renaming a
    /// method leaves the events as they are.
    /// </summary>
    public static void ClickFloatingBtn() => ClickWidget(Page("floating"));
    public static void ClickLoveBellBtn() => ClickWidget(Page("amoret"));
    public static void ClickRumbaloBtn() => ClickWidget(Page("rumbalo_card"));
    public static void ClickRetryBtn() => ClickWidget(Page("reload"));
    public static void ClickOpenPositioningBtn() => ClickWidget(Page("open_position"));
    public static void ClickFocusAvatarBtn() => ClickWidget(Page("haunt"));
    public static void AmusementParkMainPanelDwellTime(double duration) => PageTime(Page().SetParam("duration_time", duration));
    public static void ClickAmuPkPlimmoActivityBtn(string activityId) => ClickWidget(Page("activity_card").SetParam("activity_id", activityId));

    /// <summary>
    /// Goes out under the page of the map square and not of the park, so it can't use Page.
    /// </summary>
    public static void ClickSquarePlimmoActivityBtn(string activityId) =>
        ClickWidget(new Builder().SetPage("PageMapFind").SetCard("activity_card").SetParam("activity_id", activityId));
}

/*
 * Sends the tracking events of the map square and the timing traces of its opening. Page, shared
 * with the other half of this class, starts an event on PageMapFind; Post, User and Boundary add
 * what several events have in common. Distances are sent as the same short text that the map
 * shows, and not as a number. A trace runs from StartTrace through AddMetrics to StopTrace, tied
 * together by the id that StartTrace gives.
 */
using System.Collections.Generic;
using System.Globalization;
using static BusinessTrackHelper;

/// <summary>What people do on the map square.</summary>
public static partial class MapSquareBusinessTrackHelper
{
    /// <summary>
    /// With no card the event is about the page itself and SetCard isn't called.
    /// </summary>
    static Builder Page(string card = null) => card == null ? new Builder().SetPage("PageMapFind") : new Builder().SetPage("PageMapFind").SetCard(card);

    /// <summary>
    /// Takes longitude first, like the events here, and swaps the two for the helper, which wants
    /// latitude first. Both are doubles, so the compiler won't notice a mix-up. The text is empty
    /// while the phone's place is unknown.
    /// </summary>
    static string Distance(double longitude, double latitude) => SquareLocationStringHelper.GetMapSquareDistanceStr(latitude, longitude);

    /// <summary>
    /// The action id is the enum member's name in lower case, so renaming a member of
    /// RefreshDirection changes what is sent. The invariant form keeps it the same in every
    /// language.
    /// </summary>
    static Builder Boundary(RefreshDirection direction) => Page("boundary_card").SetActionID(direction.ToString().ToLowerInvariant());

    /// <summary>
    /// Gray and black arrows share card and action; the first counts as a view and the second as a
    /// swipe.
    /// </summary>
    public static void ShowGrayArrow(RefreshDirection direction) => ViewWidget(Boundary(direction));
    public static void ShowBlackArrow(RefreshDirection direction) => SwipeWidget(Boundary(direction));

    public static void ShowSquareMainPanel(int standUserNum, int boopUserNum, int fiveFlagNum) => ExposePage(Page()
        .SetParam("stand_user_num", standUserNum).SetParam("boop_user_num", boopUserNum).SetParam("five_flag_num", fiveFlagNum));

    public static void ShowPoiSpace(string spaceId) => ViewCard(Page("space_icon_card").SetParam("poi_space_id", spaceId));
    public static void ClickPoiSpace(string spaceId) => ClickCard(Page("space_icon_card").SetParam("poi_space_id", spaceId));
    public static void ShowFloating() => ViewCard(Page("floating"));
    public static void ClickFloating(string text) => ClickCard(Page("floating").SetParam("floating_text", text));

    /// <summary>
    /// Seeing and clicking a post both go through Post, so a parameter added there reaches both
    /// events.
    /// </summary>
    public static void ShowShowoff(string friendId, string showOffId, string fiveFlag, string onlineType, double longitude, double latitude) =>
        ViewCard(Post(friendId, showOffId, fiveFlag, onlineType, longitude, latitude));

    public static void ClickShowoff(string friendId, string showOffId, string fiveFlag, string onlineType, double longitude, double latitude) =>
        ClickCard(Post(friendId, showOffId, fiveFlag, onlineType, longitude, latitude));

    /// <summary>
    /// fiveFlag is a text here, while the focus panel's event takes a bool under the same key.
    /// </summary>
    static Builder Post(string friendId, string showOffId, string fiveFlag, string onlineType, double longitude, double latitude) =>
        Page("show_off_icon_card").SetParam("friend_id", friendId).SetParam("five_flag", fiveFlag).SetParam("show_off_id", showOffId)
            .SetParam("online_type", onlineType).SetParam("distance", Distance(longitude, latitude));

    public static void ClickArBtn() => ClickWidget(Page("ar_entrance_card"));
    public static void ClickHeadPortrait() => ClickWidget(Page("head_card"));
    public static void ClickRefreshBtn() => ClickWidget(Page("refresh_card"));
    /// <summary>
    /// The names of the cards are what the data knows; this one is back_card, not a name with
    /// location in it.
    /// </summary>
    public static void ClickLocationBtn() => ClickWidget(Page("back_card"));
    public static void ClickOpenPositioningBtn() => ClickWidget(Page("request_permission_card"));
    public static void SquareMainPanelDwellTime(double duration) => PageTime(Page().SetParam("duration_time", duration));

    /// <summary>
    /// Reads the place directly, so it must not be null. The coordinates go out under ar_longitude
    /// and ar_latitude.
    /// </summary>
    public static void ViewCardPlaceInfo(PlaceInfo place, bool isPermissions) => ViewCard(Page("place_name_card")
        .SetParam("is_permissions", isPermissions).SetParam("ar_longitude", place.Lon).SetParam("ar_latitude", place.Lat)
        .SetParam("place_id", place.PlaceId).SetParam("place_name", place.PlaceName).SetParam("place_type", place.PlaceType)
        .SetParam("city", place.City).SetParam("state", place.State).SetParam("present_place", place.PresentPlace));

    /// <summary>
    /// Goes out through BusinessAfTrackHelper under an event name of its own, with just the page in
    /// the builder.
    /// </summary>
    public static void AfClickShowOff() => BusinessAfTrackHelper.SendAfTrackMessage("af_click_show_off", Page());

    public static void ShowSquareUser(SquareMdu mdu, int onlineType, double longitude, double latitude) => ViewCard(User(onlineType, longitude, latitude));

    /// <summary>
    /// Carries friend_id, which ShowSquareUser doesn't send; card, online type and distance are the
    /// same in both.
    /// </summary>
    public static void ClickSquareUser(string userId, int onlineType, double longitude, double latitude) => ClickCard(
        Page("avatar_icon_card").SetParam("friend_id", userId).SetParam("online_type", onlineType.ToString(CultureInfo.InvariantCulture))
            .SetParam("distance", Distance(longitude, latitude)));

    /// <summary>
    /// The number is written with the invariant culture, so its text doesn't depend on the phone's
    /// language.
    /// </summary>
    static Builder User(int onlineType, double longitude, double latitude) => Page("avatar_icon_card")
        .SetParam("online_type", onlineType.ToString(CultureInfo.InvariantCulture)).SetParam("distance", Distance(longitude, latitude));

    public static void ClickBoopBtn(string actionId) => ClickWidget(Page("show_off_card").SetActionID(actionId));
    /// <summary>
    /// An echo is logged on the same card as a boop and told apart by its action id alone.
    /// </summary>
    public static void ClickEchoBtn() => ClickBoopBtn("show_off_avatar_echo");
    public static void OpenEchoDetailPanel(string source) => ViewDialog(Page("echo_list").SetParam("source_from", source));
    public static void ViewDialogFloatingForceCloseDialog(string floatingId) => ViewDialog(Page("floating_breakdown_card").SetParam("floating_id", floatingId));

    /// <summary>Gives the id under which the times that follow belong together.</summary>
    public static ICallbackWaitResult<string> StartTrace(string bizType, string bizPage, string bizModule, Dictionary<string, long> metrics = null) =>
        BusinessTrackHelper.StartTrace(new Builder().SetTraceName("openPage").SetBizType(bizType).SetBizPage(bizPage).SetBizModule(bizModule).SetMetrics(metrics));

    /// <summary>
    /// Takes seconds and sends whole milliseconds; the cast cuts off the rest, so 0.25 gives 250
    /// and 1.9999 gives 1999. The class name is needed in the call, because this method hides the
    /// imported one of the same name.
    /// </summary>
    public static void AddMetrics(string traceId, string metricsKey, double duration) =>
        BusinessTrackHelper.AddMetrics(new Builder().SetTraceId(traceId).SetMetricsKey(metricsKey).SetMetricsValue((long)(duration * 1000)));

    /// <summary>
    /// Needs the id from StartTrace, or the metrics can't be matched with what was begun there.
    /// </summary>
    public static void StopTrace(string traceId, Dictionary<string, long> metrics) =>
        BusinessTrackHelper.StopTrace(new Builder().SetTraceId(traceId).SetMetrics(metrics));
}

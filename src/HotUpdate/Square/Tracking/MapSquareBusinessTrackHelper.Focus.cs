/*
 * Sends the map square's events for looking at one person or post, for the list of echoes and for
 * the search for a match. Of starts an event on any page, FocusPage works out which focus page is
 * meant, and Near and Entry fill in the parameters that a view and a click have in common. The
 * matching events go through Page instead, which puts them on PageMapFind. Views and clicks built
 * by the same helper carry the same parameters and can be set against each other.
 */
using System.Collections.Generic;
using static BusinessTrackHelper;

// Near somebody, and what comes of it.
public static partial class MapSquareBusinessTrackHelper
{
    static Builder Of(string page) => new Builder().SetPage(page);

    /// <summary>
    /// Joins kind and owner: a person who isn't the user gives PageAvatarFocusFriend, the user's
    /// own post PageShowOffFocusHost.
    /// </summary>
    static string FocusPage(bool isSquareUser, bool isMe) => (isSquareUser ? "PageAvatarFocus" : "PageShowOffFocus") + (isMe ? "Host" : "Friend");

    /// <summary>
    /// The caller gives the whole page name here; FocusPage isn't used. The key previouse_page is
    /// sent as spelled, so changing it would split the data.
    /// </summary>
    public static void ShowSquareFocusPanel(
        string page, string showOffId, bool fiveFlag, string actionId, string userId, List<string> tags, string onlineType) => ExposePage(Of(page)
        .SetParam("show_off_id", showOffId).SetParam("five_flag", fiveFlag).SetActionID(actionId).SetParam("friend_id", userId)
        .SetTags(userId, tags).SetParam("online_type", onlineType).SetParam("previouse_page", "PageMapFind"));

    public static void ShowSquareUserFocusPanel(string page, string actionId, string userId, List<string> tags, string onlineType) => ExposePage(Of(page)
        .SetActionID(actionId).SetParam("friend_id", userId).SetTags(userId, tags).SetParam("online_type", onlineType)
        .SetParam("previouse_page", "PageMapFind"));

    /// <summary>
    /// Passes false for isMe, so this is filed under a friend's page whoever userId is. The same
    /// goes for ClickReportBtn.
    /// </summary>
    public static void ClickMoreBtn(bool isSquareUser, string userId) =>
        ClickCard(Of(FocusPage(isSquareUser, false)).SetCard("more_card").SetParam("friend_id", userId));

    /// <summary>
    /// The id goes out as reported_user_id, not as friend_id like in the events around it.
    /// </summary>
    public static void ClickReportBtn(bool isSquareUser, string userId) =>
        ClickCard(Of(FocusPage(isSquareUser, false)).SetCard("report_card").SetParam("reported_user_id", userId));

    public static void ClickAvatarAreaBtn(bool isSquareUser, bool isMe, string userId) =>
        ClickCard(Of(FocusPage(isSquareUser, isMe)).SetCard("profile_card").SetParam("friend_id", userId));

    /// <summary>Somebody's post is looked at from near.</summary>
    public static void ClickShowOffIcon(SquareShowOffInfo post) => ClickCard(Near(post, "show_off_icon_card")
        .SetParam("activity_id", post.ShowData?.activity_info?.activityId).SetParam("activity_name", post.ShowData?.activity_info?.nameText));

    public static void ClickEchoListOf(SquareShowOffInfo post) => ClickWidget(Near(post, "echo_list"));

    /// <summary>
    /// Names what the tap does and not the state before it: a bubble that is playing sends "stop".
    /// </summary>
    public static void ClickPostBubble(SquareShowOffInfo post, bool isPlaying) => ClickWidget(Near(post, "bubble_card").SetActionID(isPlaying ? "stop" : "play"));

    /// <summary>
    /// Works out from the writer's id whether the page is the host's or a friend's, so callers
    /// needn't pass it. The post must not be null.
    /// </summary>
    static Builder Near(SquareShowOffInfo post, string card) =>
        Of(FocusPage(false, DataManager.IsMe(post.UserId))).SetCard(card).SetParam("friend_id", post.UserId).SetParam("show_off_id", post.ShowOffId);

    public static void ViewCardEchoList(EchoListInfo entry) => ViewCard(Entry(entry));
    public static void ClickCardEchoList(EchoListInfo entry) => ClickCard(Entry(entry));

    static Builder Entry(EchoListInfo entry)
    {
        var builder = Of(entry.IsHostShowOff ? "PageEchoListHost" : "PageEchoListFriend");
        return entry.echo_type == 1
            ? builder.SetCard("show_off_icon_card").SetParam("friend_id", entry.UserId).SetParam("show_off_id", entry.echo_show_off_id)
            : builder.SetCard("echo_card").SetParam("friend_id", entry.UserId).SetParam("echo_id", entry.echo_id).SetParam("show_off_id", entry.TODO_show_off_id);
    }

    public static void ViewDialogEchoMatching(string showOffId) => ViewDialog(Page("match_card").SetParam("show_off_id", showOffId));

    /// <summary>
    /// The outcome goes out as text, "1" for a match and "0" for none.
    /// </summary>
    public static void ViewDialogEchoMappingResult(string showOffId, bool isMatched) =>
        ViewDialog(Page("match_result").SetParam("card_type", isMatched ? "1" : "0").SetParam("show_off_id", showOffId));

    public static void ClickDialogEchoMappingResult(string showOffId) => ClickDialog(Page("match_result").SetParam("show_off_id", showOffId));
    /// <summary>
    /// Reports the match's own post id, not the one on its echo card.
    /// </summary>
    public static void ShowOffClickBtn(SquareModel.EchoMatchingModel match) => ClickDialogEchoMappingResult(match.ShowOffID);
    public static void ViewPageFastShowOff(SquareModel.EchoMatchingModel match) => ViewDialog(FastShowOff(match));
    public static void QuickShowOffClickBtn(SquareModel.EchoMatchingModel match) => ClickWidget(FastShowOff(match));

    /// <summary>
    /// Shared by the view and the click. show_off_id comes from the match itself, while friend_id
    /// and friend_show_off_id come from its echo card and are null when it has none.
    /// </summary>
    static Builder FastShowOff(SquareModel.EchoMatchingModel match) => new Builder().SetActionID("echo").SetPage("PageMapFind")
        .SetCard("fastshowoff_match_result").SetParam("echo_id", match.EchoId).SetParam("show_off_id", match.ShowOffID)
        .SetParam("friend_id", match.EchoData?.UserId).SetParam("friend_show_off_id", match.EchoData?.ShowOffId);
}

/*
 * Sends the tracking events of the screens that show a post and its echoes. Most methods take
 * isHost, which picks the host or the friend version of the page name through List or Focus, and
 * add a card and parameters before handing the event on. A few use a fixed page name instead,
 * because they take no isHost. Each event starts from a new builder, so nothing carries over from
 * one to the next.
 */
using System.Collections.Generic;
using static BusinessTrackHelper;

/// <summary>What people do where a post was answered. Its writer is the host there.</summary>
public static class EchoSquareBusinessTrackHelper
{
    static Builder Page(string name) => new Builder().SetPage(name);
    /// <summary>
    /// List is for the list of echoes, Focus for a single post seen from near. Using the wrong one
    /// files the event under another page: for a host they give PageEchoListHost and
    /// PageEchoShowOffHost.
    /// </summary>
    static Builder List(bool isHost) => Page(isHost ? "PageEchoListHost" : "PageEchoListFriend");
    static Builder Focus(bool isHost) => Page(isHost ? "PageEchoShowOffHost" : "PageEchoShowOffFriend");

    public static void ShowEchoSquareMainPanel(bool isHost, string showOffId, string userId) =>
        ExposePage(List(isHost).SetParam("show_off_id", showOffId).SetParam("friend_id", userId));

    /// <summary>
    /// Uses PageEchoList, which is neither the host's nor the friend's page, and goes through
    /// ClickFollow rather than ClickWidget.
    /// </summary>
    public static void ClickFollowBtn(string showOffId, string userId) =>
        ClickFollow(Page("PageEchoList").SetParam("show_off_id", showOffId).SetParam("friend_id", userId));

    public static void ShowEchoSquareDetailPanel() => ViewDialog(Page("PageEchoList").SetCard("friend_list"));
    /// <summary>
    /// This and the two below differ just in the card, which is all that tells refresh, report and
    /// delete apart in the data.
    /// </summary>
    public static void ClickRefreshBtn(bool isHost, string userId) => ClickWidget(List(isHost).SetCard("refresh_card").SetParam("friend_id", userId));
    public static void ClickReportBtn(bool isHost, string userId) => ClickWidget(List(isHost).SetCard("report").SetParam("friend_id", userId));
    public static void ClickDeleteBtn(bool isHost, string userId) => ClickWidget(List(isHost).SetCard("delete").SetParam("friend_id", userId));
    public static void ShowEchoSquareMainPanelTime(bool isHost, long duration) => PageTime(List(isHost).SetParam("duration_time", duration));

    public static void ShowEchoSquareShowoff(bool isHost, string showOffId, string friendId, string userLabel) => ViewCard(List(isHost)
        .SetCard("show_off_icon_card").SetParam("show_off_id", showOffId).SetParam("friend_id", friendId).SetParam("user_label", userLabel));

    /// <summary>
    /// Takes its ids from the post, which must not be null. The user_label sent is the post's
    /// MatchReason.
    /// </summary>
    public static void ClickEchoShowOff(bool isHost, EchoSquareShowOffInfo post) => ClickCard(List(isHost)
        .SetParam("friend_id", post.UserId).SetCard("echo_card").SetParam("echo_id", post.EchoShowOffId).SetParam("show_off_id", post.ShowOffId)
        .SetParam("user_label", post.MatchReason));

    /// <summary>
    /// Shares the card friend_list with ShowEchoSquareDetailPanel, but counts one entry as a widget
    /// where that counts the dialog.
    /// </summary>
    public static void ShowEchoDetailItem(bool isHost, string friendId, string userLabel) =>
        ViewWidget(List(isHost).SetCard("friend_list").SetParam("friend_id", friendId).SetParam("user_label", userLabel));

    /// <summary>
    /// Here the reason goes out as match_reason, while the list events send theirs as user_label.
    /// </summary>
    public static void ShowEchoSquareFocusPanel(
        bool isHost, string showOffId, string actionId, string userId, bool fiveFlag, List<string> tags, string matchReason) => ExposePage(Focus(isHost)
        .SetParam("five_flag", fiveFlag).SetParam("show_off_id", showOffId).SetActionID(actionId).SetParam("friend_id", userId)
        .SetParam("match_reason", matchReason).SetTags(userId, tags));

    /// <summary>
    /// The same event as MainPanelShowEchoSquareDetailPanel, but from the focus page; the page name
    /// is the one thing that tells where the tap was made.
    /// </summary>
    public static void FocusPanelShowEchoSquareDetailPanel(bool isHost, string showOffId, string userId, bool fiveFlag, int isNewPlimmo) =>
        ClickCard(EchoNumber(Focus(isHost), showOffId, userId, fiveFlag, isNewPlimmo));

    public static void MainPanelShowEchoSquareDetailPanel(bool isHost, string showOffId, string userId, bool fiveFlag, int isNewPlimmo) =>
        ClickCard(EchoNumber(List(isHost), showOffId, userId, fiveFlag, isNewPlimmo));

    /// <summary>
    /// Adds to the builder it is given, so the caller has to set the page first. Keeping the
    /// parameters here makes both taps comparable.
    /// </summary>
    static Builder EchoNumber(Builder page, string showOffId, string userId, bool fiveFlag, int isNewPlimmo) => page.SetCard("echo_num")
        .SetParam("five_flag", fiveFlag).SetParam("show_off_id", showOffId).SetParam("friend_id", userId).SetParam("is_new_plimmo", isNewPlimmo);

    /// <summary>
    /// Fixed to the host's page, like the click below, which adds the action "go" to the same card.
    /// </summary>
    public static void ShowEchoSquarePlimmoDetailPanel() => ViewDialog(Page("PageEchoListHost").SetCard("plimmo_card"));
    public static void OnClickToSeeBtn() => ClickDialog(Page("PageEchoListHost").SetCard("plimmo_card").SetActionID("go"));
}

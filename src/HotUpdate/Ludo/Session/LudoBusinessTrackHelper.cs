/*
 * Describes what the user sees and presses around a round, and sends it through
 * BusinessTrackHelper. The public methods start from On, or from In when a room is involved, add
 * their own parameters and pass the builder to the call for the kind of event: page, dialog, card
 * or widget. Nothing is kept between calls, so whatever belongs to an event, such as room, owner
 * or round, has to come from the caller each time.
 */
using Builder = BusinessTrackHelper.Builder;

namespace KivoroGame;

/// <summary>Pages, dialogs and buttons around a round, for the phone app's statistics.</summary>
public static class LudoBusinessTrackHelper
{
    /// <summary>
    /// These go out as they are, so renaming one changes what the statistics receive.
    /// LudoComponentCtr spells out the room and in-game page names itself and has to be changed
    /// along with them.
    /// </summary>
    const string Home = "PageRumbalo", Room = "PageRumbaloRoom", Playing = "PageRumbaloInGame", End = "PageRumbaloEnd", Loading = "PageRumbaloLoading",
        Card = "rumbalo_card", User = "user_info";

    /// <summary>
    /// Sets the default card unless another is named: On(Home) gives the page PageRumbalo with the
    /// card rumbalo_card.
    /// </summary>
    static Builder On(string page, string card = Card) => new Builder().SetPage(page).SetCard(card);

    /// <summary>
    /// Room and owner are set here without a check for empty, unlike the values that pass through
    /// If.
    /// </summary>
    static Builder In(string page, string card, string room, string owner) => On(page, card).SetParam("room_id", room).SetParam("homeowner_user_id", owner);

    /// <summary>
    /// Leaves the parameter out altogether when the value is null or empty, instead of sending a
    /// blank, and returns the builder either way so that the chain goes on. With the default friend
    /// "" of ClickWidgetPreparePage, no friend_id is set.
    /// </summary>
    static Builder If(this Builder told, string name, string value) => string.IsNullOrEmpty(value) ? told : told.SetParam(name, value);

    /// <summary>
    /// The button sits on another page, hence the page name that isn't among the constants; no
    /// action is set.
    /// </summary>
    public static void ClickRumbaloBtn() => BusinessTrackHelper.ClickWidget(On("PageHomeAggregate"));
    /// <summary>
    /// Built without On, which would add a card to a page event.
    /// </summary>
    public static void ShowLudoHomePanel() => BusinessTrackHelper.ExposePage(new Builder().SetPage(Home));
    public static void ClickStartBtn() => BusinessTrackHelper.ClickWidget(On(Home).SetActionID("start"));
    public static void ClickInviteBtn() => BusinessTrackHelper.ClickWidget(On(Home).SetActionID("invite_friend"));
    public static void ClickBgmOffBtn() => BusinessTrackHelper.ClickWidget(On(Home).SetActionID("close_bgm"));
    public static void ClickBgmOnBtn() => BusinessTrackHelper.ClickWidget(On(Home).SetActionID("open_bgm"));
    public static void ClickIntroduceBtn() => BusinessTrackHelper.ClickWidget(On(Home).SetActionID("rumbalo_details"));

    /// <summary>
    /// The page sent is Home although a round is named. The click below uses the same page, card
    /// and round, and adds ensure or cancel.
    /// </summary>
    public static void ViewDialogHostingPopUp(string round) => BusinessTrackHelper.ViewDialog(On(Home, "hosting_pop_up").SetParam("round_id", round));
    public static void ClickDialogHostingPopUp(string round, bool ensure) => BusinessTrackHelper.ClickDialog(On(Home, "hosting_pop_up").SetActionID(ensure ? "ensure" : "cancel").SetParam("round_id", round));

    public static void ExposePageRumbaloLoading(int isFirstEnter) => BusinessTrackHelper.ExposePage(new Builder().SetPage(Loading).SetParam("is_first_enter", isFirstEnter));

    /// <param name="seconds">Since it began.</param>
    /// <param name="pageStatus">"success", "loading", "fail" or "back_loading".</param>
    public static void PageTimePageRumbaloLoading(float seconds, string pageStatus) => BusinessTrackHelper.PageTime(new Builder().SetPage(Loading).SetDurationTime((long)seconds).SetParam("page_status", pageStatus));

    /// <param name="seconds">Since it began.</param>
    public static void ClickWidgetRumbaloLoading(int isFirstEnter, string fetched, string all, float seconds) => BusinessTrackHelper.ClickWidget(
        On(Loading).SetActionID("close").SetParam("is_first_enter", isFirstEnter).SetParam("loading_num", fetched).SetParam("loading_dur", seconds).SetParam("all_loading_num", all));

    /// <summary>
    /// The duration goes out as text with two decimals and a point, whatever the language of the
    /// device: 7.5 becomes "7.50". The close button above passes the bare number instead.
    /// </summary>
    public static void OnClickBackgroundDownloadBtn(string fetched, string all, float seconds) => BusinessTrackHelper.ClickWidget(
        On(Loading).SetActionID("back_loading").SetParam("loading_num", fetched).SetParam("all_loading_num", all)
            .SetParam("loading_dur", seconds.ToString("F2", System.Globalization.CultureInfo.InvariantCulture)));

    public static void ExposePreparePage(string room, string owner) => BusinessTrackHelper.ExposePage(In(Room, Card, room, owner));

    /// <param name="friend">Whom it is about; empty for nobody.</param>
    public static void ClickWidgetPreparePage(string actionID, string room, string owner, string friend = "") =>
        BusinessTrackHelper.ClickWidget(In(Room, Card, room, owner).SetActionID(actionID).If("friend_id", friend));

    /// <summary>
    /// The caller chooses the action here and for the robot dialog; the card alone tells the two
    /// dialogs apart.
    /// </summary>
    public static void ClickDialogStart(string actionID, string room, string owner) => BusinessTrackHelper.ClickDialog(In(Room, "start_pop_up", room, owner).SetActionID(actionID));
    public static void ClickDialogMatchRobot(string actionID, string room, string owner) => BusinessTrackHelper.ClickDialog(In(Room, "ai_pop_up", room, owner).SetActionID(actionID));
    public static void ViewDialogAcceptGlobal(string room, string owner) => BusinessTrackHelper.ViewDialog(In(Room, "world_match_card", room, owner));
    public static void ClickDialogAcceptGlobal(string room, string owner, bool isAccept) => BusinessTrackHelper.ClickDialog(In(Room, "world_match_card", room, owner).SetActionID(isAccept ? "yes" : "no"));

    /// <summary>
    /// The member concerned goes through SetFriendId here, not through the optional friend_id
    /// parameter of ClickWidgetPreparePage.
    /// </summary>
    public static void ClickUrgeBtn(string room, string owner, string user) => BusinessTrackHelper.ClickWidget(In(Room, User, room, owner).SetActionID("urge").SetFriendId(user));
    public static void ClickOutBtn(string room, string owner, string user) => BusinessTrackHelper.ClickWidget(In(Room, User, room, owner).SetActionID("out").SetFriendId(user));

    public static void ClickBlockBtn(string room, string owner, string user, bool isGamePlaying, string roundID, string isTurnUser) => ClickBlock("shield", room, owner, user, isGamePlaying, roundID, isTurnUser);

    public static void ClickUnblockBtn(string room, string owner, string user, bool isGamePlaying, string roundID, string isTurnUser) => ClickBlock("unshield", room, owner, user, isGamePlaying, roundID, isTurnUser);

    /// <summary>
    /// The page follows the state of play: PageRumbaloInGame during a round, otherwise
    /// PageRumbaloRoom. Round and turn are left out when empty, so a caller in the waiting room may
    /// pass null for both.
    /// </summary>
    static void ClickBlock(string action, string room, string owner, string user, bool isGamePlaying, string roundID, string isTurnUser) => BusinessTrackHelper.ClickWidget(
        In(isGamePlaying ? Playing : Room, User, room, owner).SetActionID(action).SetFriendId(user).If("round_id", roundID).If("is_turn_user", isTurnUser));

    /// <summary>
    /// Round and turn are set in any case here, as this is for a running round; only the friend may
    /// be empty.
    /// </summary>
    public static void ClickWidgetInPlaying(string actionID, string room, string owner, string roundID, string isTurnUser, string friend) => BusinessTrackHelper.ClickWidget(
        In(Playing, Card, room, owner).SetActionID(actionID).SetParam("round_id", roundID).SetParam("is_turn_user", isTurnUser).If("friend_id", friend));

    /// <summary>
    /// Common to the invitation cards: it adds who invited and whether that is a friend, as a
    /// number, so that a view and its click carry the same parameters.
    /// </summary>
    static Builder Invited(string page, string card, string room, string owner, string inviter, int isFriend) =>
        In(page, card, room, owner).SetParam("inviter_userid", inviter).SetParam("is_friend", isFriend);

    public static void ViewCardInvitedAcceptGlobal(string room, string owner, string inviter, int isFriend) => BusinessTrackHelper.ViewCard(Invited(Room, "invite_team", room, owner, inviter, isFriend));
    public static void ClickCardInvitedAcceptGlobal(string room, string owner, string inviter, int isFriend) => BusinessTrackHelper.ClickCard(Invited(Room, "invite_team", room, owner, inviter, isFriend).SetActionID("yes"));
    /// <summary>
    /// The second invitation is a dialog with a card name of its own and the action "join", while
    /// the first is a card that is answered with "yes".
    /// </summary>
    public static void ClickCardInvitedSecondAcceptGlobal(string room, string owner, string inviter, int isFriend) => BusinessTrackHelper.ClickDialog(Invited(Room, "invite_team_once", room, owner, inviter, isFriend).SetActionID("join"));
    public static void ViewCardInvitedInGame(string room, string owner, string inviter, int isFriend) => BusinessTrackHelper.ViewCard(Invited(Playing, "invite_team", room, owner, inviter, isFriend));

    /// <summary>
    /// The round comes before the owner here and in the method below, but after it in the methods
    /// for play. All are strings, so the compiler won't notice a swap.
    /// </summary>
    public static void ShowGameSettlementPanel(string room, string round, string owner) => BusinessTrackHelper.ExposePage(In(End, Card, room, owner).SetParam("round_id", round));

    /// <param name="friend">Whom it is about; null for nobody.</param>
    public static void ClickGameSettlementBtn(string room, string round, string owner, string actionID, string friend = null) =>
        BusinessTrackHelper.ClickWidget(In(End, Card, room, owner).SetParam("round_id", round).SetActionID(actionID).SetFriendId(friend));
}

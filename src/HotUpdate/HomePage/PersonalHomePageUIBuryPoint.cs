/*
 * Builds and sends the tracking messages for home pages. On starts a message with its page, card
 * and action; the public methods add their parameters and hand it to SendTrackMessage. Those that
 * work from the open page ask Opened and send nothing unless it is a RecommendDetail page with a
 * user id. Others take all they need as arguments, and some of them drop a message when a needed
 * text is empty. The traces at the end go by the entry style.
 */
using System.Collections.Generic;
using static BusinessTrackHelper;
using EntryStyle = PersonalHomePageDataModule.EntryStyleEnum;

/// <summary>What the phone counts of home pages.</summary>
public static class PersonalHomePageUIBuryPoint
{
    const string Click = "clickWidget", Expose = "exposePage", Details = "PageShowOffDetails";

    static PersonalHomePageDataModule Data => DataManager.Instance.PersonalHomePageDataModule;

    /// <summary>Null on pages that aren't counted post by post.</summary>
    static RecommendDetailEntryMsg Opened =>
        Data.EntryStyle == EntryStyle.RecommendDetail && !string.IsNullOrEmpty(Data.RecommendDetailEntryMsg?.user_id)
            ? Data.RecommendDetailEntryMsg : null;

    /// <summary>
    /// Null without a player or a post. Clicks are then dropped by the check for empty texts, but
    /// an exposure is still sent.
    /// </summary>
    static string Current => Data.PersonalHomePagePlayer?.GetCurrentShowOff()?.ShowOffID;
    /// <summary>
    /// 1 needs both the LastDay type and a list that has been read; a read list of another type
    /// gives 0.
    /// </summary>
    static int Status(RecommendDetailEntryMsg list) => list.open_type == RecommendDetailEntryMsg.LastDay && Data.IsRead ? 1 : 0;

    /// <summary>
    /// Card and action are left out of the message when null, not sent empty.
    /// </summary>
    static Builder On(string page, string card = null, string action = null)
    {
        var builder = new Builder().SetPage(page);
        if (card != null)
            builder.SetCard(card);
        return action == null ? builder : builder.SetActionID(action);
    }

    /// <summary>
    /// Null and "" count as empty, a single blank doesn't. The span spares an array for each call.
    /// </summary>
    static bool IsAnyEmpty(params System.ReadOnlySpan<string> texts)
    {
        foreach (string text in texts)
            if (string.IsNullOrEmpty(text))
                return true;
        return false;
    }

    public static void ClickWidgetActivityText(string activity_name, string activity_id) =>
        SendTrackMessage(Click, On("PageAvatarFullScreenHost", "activity_card")
            .SetParam("activity_name", activity_name).SetParam("activity_id", activity_id));

    /// <summary>
    /// One's own id gives the host page and another id the friend page; the id goes along in both
    /// cases.
    /// </summary>
    public static void ExposePagePageProfile(string enterParamsUserId)
    {
        if (!string.IsNullOrEmpty(enterParamsUserId))
            SendTrackMessage(Expose,
                On(DataManager.IsMe(enterParamsUserId) ? "PageProfileHost" : "PageProfileFriend").SetFriendId(enterParamsUserId));
    }

    /// <summary>
    /// Previous page and list type come from the entry message, while the post is the one current
    /// at the time of the call.
    /// </summary>
    public static void ExposePagePageShowOffDetail()
    {
        if (Opened is { } list)
            SendTrackMessage(Expose, On(Details).SetParam("show_off_id", Current).SetFriendId(list.user_id).SetPreviousPage(list.from_page)
                .SetParam("boop_data_type", list.open_type).SetParam("boop_request_status", Status(list))
                .SetParam("is_follow_boop_head", list.is_follow_boop_head));
    }

    /// <summary>
    /// One empty text among the four drops the whole message, so no click arrives without its
    /// person, action, post or previous page.
    /// </summary>
    public static void ClickWidgetShowOffDetails(string userId, string action_id, string showOffID, string previousePage)
    {
        if (!IsAnyEmpty(userId, action_id, showOffID, previousePage))
            SendTrackMessage(Click, On(Details, "showoff_details_card", action_id).SetFriendId(userId)
                .SetParam("show_off_id", showOffID).SetPreviousPage(previousePage));
    }

    /// <summary>
    /// The short way for callers that know just the action, such as "voice_icon"; the rest is read
    /// from the open page. An entry message without from_page therefore sends nothing.
    /// </summary>
    public static void BuryPointClickShowOffDetails(string action)
    {
        if (Opened is { } list)
            ClickWidgetShowOffDetails(list.user_id, action, Current, list.from_page);
    }

    /// <summary>
    /// asset_id isn't among the checked texts, so a click without an asset is still sent.
    /// </summary>
    public static void ClickWidgetBoopDetails(
        string userId, string action_id, string showOffID, string previousePage, string asset_id, int data_type, int request_status)
    {
        if (!IsAnyEmpty(userId, action_id, showOffID, previousePage))
            SendTrackMessage(Click, On(Details, "show_off_card", action_id).SetFriendId(userId)
                .SetParam("show_off_id", showOffID).SetAssetId(asset_id)
                .SetPreviousPage(previousePage).SetParam("boop_data_type", data_type).SetParam("boop_request_status", request_status));
    }

    public static void BuryPointClickWidgetBoopDetail(string actionId, string assetId = null)
    {
        if (Opened is { } list)
            ClickWidgetBoopDetails(list.user_id, actionId, Current, list.from_page, assetId, list.open_type, Status(list));
    }

    /// <summary>
    /// Takes milliseconds; 0 and negative values are dropped. The invariant culture keeps the text
    /// the same on every device: 1500 is sent as "1500".
    /// </summary>
    public static void PageTimeShowOffDetails(long durationTime)
    {
        if (durationTime >= 1)
            SendTrackMessage("pageTime",
                On(Details).SetParam("duration_time", durationTime.ToString(System.Globalization.CultureInfo.InvariantCulture)));
    }

    public static void ClickAvatarBtn(string previousPage, string showOffId, string friendId) =>
        ClickAnswered("head", previousPage, showOffId, friendId);
    public static void ClickChatBtn(string previousPage, string showOffId, string friendId) =>
        ClickAnswered("chat", previousPage, showOffId, friendId);

    /// <summary>
    /// Unlike the clicks above, these are sent even when a text is empty.
    /// </summary>
    static void ClickAnswered(string action, string previousPage, string showOffId, string friendId) =>
        SendTrackMessage(Click, On(Details, "echo_success", action).SetPreviousPage(previousPage)
            .SetParam("show_off_id", showOffId).SetFriendId(friendId));

    // Nobody counts these any more.
    public static void ExposePageAvatarFullScreen(bool hasText) { }
    public static void ExposePageFindAllShowoff() { }
    public static void ClickWidgetAllShowoffBtn() { }
    public static void RviewShowOff(string activity_name, string activity_id, string showOffID) { }

    /// <summary>
    /// Two styles start a trace; for RecommendDetail, or with no page open, nothing is started.
    /// </summary>
    public static void ProfileStartTrace()
    {
        switch (Data.EntryStyle)
        {
            case EntryStyle.PersonalHomePage:
                PersonalHomePageHelper.StartTrace("PersonalHomePage", "echolist", "footprints", "open");
                break;
            case EntryStyle.ShowOffHistoryDetail:
                PersonalHomePageHelper.StartTrace("ShowOffHistoryDetail", "profile", "profile", "open");
                break;
        }
    }

    public static void ProfileStopTrace() => PersonalHomePageHelper.StopTrace();
}

public partial class HomePageWorld
{
    /// <summary>
    /// Gives the world's partial method its body. Without one, calls to StartTrace would vanish at
    /// build without an error.
    /// </summary>
    partial void StartTrace() => PersonalHomePageUIBuryPoint.ProfileStartTrace();
}

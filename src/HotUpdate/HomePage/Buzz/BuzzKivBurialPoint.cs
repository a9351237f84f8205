/*
 * Builds one tracking message per user action and sends it through SendTrackMessage. The methods
 * about things start from Of, which puts in the asset id and object type or gives null, and then
 * nothing is sent. Callers can therefore pass the ids of a post that has no thing without checking
 * first.
 */
using static BusinessTrackHelper;

/// <summary>What the phone counts of single posts, events and things.</summary>
public static class BuzzKivBurialPoint
{
    const string Widget = "clickWidget", HostPage = "PageKivPropertyDetailHost", FriendPage = "PageKivPropertyDetailFriend",
        MapPage = "PageKivHistoryMapHost";

    public static void ClickSituationBurialPoint(string page, string buzzId)
    {
        // A click on something without a buzz id isn't counted.
        if (!string.IsNullOrEmpty(buzzId))
            SendTrackMessage("clickDoc", new Builder().SetPage(page).SetCard("buzz_card").SetParam("doc_id", buzzId));
    }

    /// <summary>
    /// Sent whatever the ids are; empty ones aren't held back here.
    /// </summary>
    public static void ClickBubbleBurialPoint(string page, string docId, string docType, string friendId) =>
        SendTrackMessage(Widget, new Builder().SetPage(page).SetCard("doc_detail_card").SetDocId(docId).SetParam("doc_type", docType)
            .SetFriendId(friendId));

    public static void EnterBuzzSituationBurialPoint(
        string page, string docId, string buzzId, string topicId, string publishTime, string docType, string friendId) =>
        SendTrackMessage("exposePage", new Builder().SetPage(page).SetDocId(docId).SetParam("buzz_id", buzzId)
            .SetParam("buzz_topic_id", topicId).SetParam("publish_time", publishTime).SetParam("doc_type", docType).SetFriendId(friendId));

    public static void ClickKivItemReportBurialPoint(string assetId, int? objectType, string friendId)
    {
        // An object type of 0 still counts as a thing: ("a1", 0) is sent, ("a1", null) and ("", 0)
        // are not.
        if (Of(assetId, objectType) is { } item)
            SendTrackMessage(Widget, item.SetPage(FriendPage).SetCard("report_card").SetFriendId(friendId));
    }

    public static void ClickConfirmRecycleBurialPoint(string assetId, int? objectType, string actionId)
    {
        // Names the host page as the previous one and sets no page of its own, as the click falls
        // in a dialog. The actionId tells the buttons apart, "confirm" or "cancel".
        if (Of(assetId, objectType) is { } item)
            SendTrackMessage("clickDialog", item.SetCard("recycle_confirm_popup_card").SetPreviousPage(HostPage).SetActionID(actionId));
    }

    public static void ClickKivItemMoreBurialPoint(string assetId, int? objectType) =>
        ClickKivItemRecycleOrDeleteBurialPoint(assetId, objectType, "more_card");

    /// <summary>
    /// The card tells which button was tapped: "more_card" for opening the menu, "delete_card" or
    /// "recycle_card" from the menu itself.
    /// </summary>
    public static void ClickKivItemRecycleOrDeleteBurialPoint(string assetId, int? objectType, string card)
    {
        if (Of(assetId, objectType) is { } item)
            SendTrackMessage(Widget, item.SetPage(HostPage).SetCard(card).SetPreviousPage(MapPage));
    }

    /// <summary>Null for what isn't a thing.</summary>
    static Builder Of(string assetId, int? objectType) => string.IsNullOrEmpty(assetId) || objectType is not { } type
        ? null : new Builder().SetGoodsId(assetId).SetParam("object_type", type);
}

/*
 * Sends the tracking events of the square that two people share. Guide builds the events of the
 * floating hint, and Couple adds the friend and the intimacy to those of the page and its avatar.
 * Parameters without a value are left out by Couple and not sent empty.
 */
using static BusinessTrackHelper;

/// <summary>What people do on the square of two.</summary>
public static class IntimateSquareTrackHelper
{
    /// <summary>
    /// Makes a new builder at every read, so the parameters of one event can't leak into another.
    /// </summary>
    static Builder Page => new Builder().SetPage("PageIntimateSquare");

    static Builder Guide(bool fromStatusPost) => Page.SetCard("floating_guide").SetParam("goto", fromStatusPost ? "goto_showoff" : "goto_recloth");

    public static void ShowFloatingHintBubble(bool fromStatusPost) => ViewCard(Guide(fromStatusPost));
    public static void ClickFloatingHintBubbleGoBtn(bool fromStatusPost) => ClickCard(Guide(fromStatusPost).SetActionID("goto"));
    public static void ClickFloatingHintBubbleCloseBtn(bool fromStatusPost) => ClickCard(Guide(fromStatusPost).SetActionID("cancel"));

    public static void ExposePageIntimateSquare(int standUserNum, string friendId, long intimacy) =>
        ExposePage(Couple(Page.SetParam("stand_user_num", standUserNum), friendId, intimacy));

    public static void ClickWidgetPageIntimateSquare(string actionId, int standUserNum, string friendId, long intimacy, string textDetail)
    {
        var builder = Couple(Page.SetCard("avatar_host").SetActionID(actionId).SetParam("stand_user_num", standUserNum), friendId, intimacy);
        // An empty detail is left out of the event.
        ClickWidget(string.IsNullOrEmpty(textDetail) ? builder : builder.SetParam("text_detail", textDetail));
    }

    static Builder Couple(Builder builder, string friendId, long intimacy)
    {
        // The result of SetParam is ignored, so this counts on the builder being changed in place.
        if (!string.IsNullOrEmpty(friendId))
            builder.SetParam("friend_id", friendId);
        // An intimacy of 0 is left out like a missing friend, so the data can't tell 0 from
        // unknown.
        return intimacy == 0 ? builder : builder.SetParam("intimacy_value", intimacy);
    }
}

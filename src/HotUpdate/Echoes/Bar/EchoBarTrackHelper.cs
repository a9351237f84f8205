/*
 * Reports a successful echo as one click event. TrackEchoSuccess takes the page from
 * EchoBarTrackData and the action from the button type, adds the item, server and response values
 * it was given, and passes the builder to BusinessTrackHelper.ClickWidget. The class keeps no
 * state, so calls do not depend on each other.
 */
using System.Collections.Generic;

public static class EchoBarTrackHelper
{
    public class EchoBarTrackData
    {
        /// <summary>The page that a poke came from, empty when none did.</summary>
        public string Page, BoopPreviousPage = "";
        public int BoopDataType;
    }

    public class EchoBarTrackServerResponse
    {
        public string TextType = "", MsgId = "", EchoId = "", TexKey = "";
    }

    public const string EchoBarPage = "PageMapFind";

    const int EchoType = 2;

    public static EchoBarTrackData GetSquareTrackData() => new() { Page = EchoBarPage };

    /// <summary>
    /// A null param gives empty strings, but a key that is absent from the object gives null for
    /// its field, replacing the "" default.
    /// </summary>
    public static EchoBarTrackServerResponse GetEchoBarTrackServerResponse(Newtonsoft.Json.Linq.JObject param) => param == null ? new() : new()
    {
        TextType = (string)param["text_type"], MsgId = (string)param["msg_id"], EchoId = (string)param["echo_id"], TexKey = (string)param["text_key"],
    };

    /// <summary>
    /// Every button type other than the microphone and the keyboard is reported as "props".
    /// </summary>
    public static string GetActionId(EchoBar.EBtnType type) => type switch
    {
        EchoBar.EBtnType.Microphone => "voice",
        EchoBar.EBtnType.Keyboard => "text",
        _ => "props",
    };

    public static void TrackEchoSuccess(
        EchoBar.EBtnType type, EchoBarTrackData echoBarTrackData, int echoNum, AssetUIItem menuItem, EchoBar.EchoBarServerData echoBarServerData,
        EchoBarTrackServerResponse serverResponse)
    {
        // Only the track data is indispensable, since it names the page; the other reference
        // arguments may be null.
        if (echoBarTrackData == null)
        {
            YLog.Error("EchoBarTrackData is null!");
            return;
        }
        var builder = new BusinessTrackHelper.Builder().SetPage(echoBarTrackData.Page).SetCard("echo_success").SetActionID(GetActionId(type));
        if (menuItem != null)
            builder.SetParam("asset_id", menuItem.asset_id);
        builder.SetParam("echo_type", EchoType).SetParam("echo_num", echoNum)
            .SetParam("show_off_id", echoBarServerData?.ShowOffId).SetParam("friend_id", echoBarServerData?.ContentUserId);
        if (serverResponse != null)
            builder.SetParam("text_type", serverResponse.TextType).SetParam("msg_id", serverResponse.MsgId)
                .SetParam("echo_id", serverResponse.EchoId).SetParam("text_key", serverResponse.TexKey);
        // BoopDataType is sent only together with a previous page, so setting it alone has no
        // effect on the event.
        if (!string.IsNullOrEmpty(echoBarTrackData.BoopPreviousPage))
            builder.SetParam("previous_page", echoBarTrackData.BoopPreviousPage).SetParam("boop_data_type", echoBarTrackData.BoopDataType);
        BusinessTrackHelper.ClickWidget(builder);
    }
}

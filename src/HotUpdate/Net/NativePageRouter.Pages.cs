/*
 * Gives the pages of the phone app typed methods, so that callers needn't know route names or
 * parameter keys. A method packs its arguments into a CustomRouterParms, or takes ready-made
 * parameters, and passes them with a route to Open, OpenForText or OpenForJson in the other half
 * of the class. Open sends and forgets, the other two also report the page's answer to a callback.
 * Only kiv_im_panel_check goes round these and calls a different native service itself. No state
 * is kept between calls.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

public static partial class NativePageRouter
{
    /// <summary>
    /// Route names travel to the host as plain text in routePath. A changed value still compiles
    /// here but no longer names the page the host knows, so both sides have to change together. The
    /// same goes for the parameter keys below, whose spelling differs from page to page.
    /// </summary>
    public const string ExchangeNowEditPage = "exchange_now_edit_page";
    public const string ExchangeNowDetailPage = "exchange_now_detail_page";
    public const string VoteEditPage = "vote_edit_page";
    public const string VoteDetailPage = "vote_detail_page";
    public const string TeamUpEditPage = "teamup_edit_page";
    public const string TeamUpDetailPage = "teamup_detail_page";
    public const string ContentStreamDetailPage = "content_stream_detail_page";
    public const string OpenNativeHomePagePath = "native_homePage";
    public const string OpenPoiSpaceDetailPath = "pop_poi_space_focus";
    public const string Albumspickerpage = "all_albums_picker_page";
    public const string ExchangeNowCameraPage = "exchange_now_camera_page";
    public const string ReplyPhotoCameraPage = "reply_photo_camera_page";
    public const string KivLetsKivDetailPage = "kiv_detail";
    public const string AssociationActivityGroupPage = "association_activity_group_page";
    public const string Conversation_group_page = "conversation_group_page";
    public const string PreviewMediaPage = "preview_media_page";
    public const string ProfilePage = "profile_page";
    public const string AddFriendsPage = "add_friends_page";
    public const string OpenMapPagePath = "map_page";
    public const string OpenEnergyChargePagePath = "energy_charge_page";
    public const string OpenKivImChatPanelPath = "kiv_im_chat_panel";
    public const string OpenGroupDetailPagePath = "group_detail_page";
    public const string OpenBuzzTopicDetailPath = "buzz_topic_detail";
    public const string EditPoiSpaceRoute = "edit_poi_space_route";
    public const string AllFootPrintsPage = "allfootprints_page";

    /// <summary>
    /// Asks the instant message service rather than opening a page, so the arguments go straight
    /// into the request, without a routePath around them. The returned call is dropped; the caller
    /// learns nothing of the outcome.
    /// </summary>
    public static void kiv_im_panel_check(string targetId, int sceneType, string previousPage) =>
        NativeManager.SendNativeService("UnityImService", "kiv_im_panel_check", new Dictionary<string, object>
        {
            ["targetId"] = targetId, ["sceneType"] = sceneType, ["previousPage"] = previousPage,
        });

    public static void OpenExchangeNowEditPage(string imagePath, string titleText) =>
        Open(ExchangeNowEditPage, new CustomRouterParms { ["previousPage"] = "", ["imagePath"] = imagePath, ["titleText"] = titleText });

    /// <summary>
    /// The caller may leave out previousPage. Null is replaced before sending, so the entry is
    /// there and holds a text, as it does in the other detail pages with this optional argument.
    /// </summary>
    public static void OpenExchangeNowDetailPage(string exchangeUserid, string exchangeId, string previousPage = null) =>
        Open(ExchangeNowDetailPage, new CustomRouterParms
        {
            ["previousPage"] = previousPage ?? "", ["exchangeUserid"] = exchangeUserid, ["exchangeId"] = exchangeId,
        });

    /// <summary>
    /// The options go out as a list and the height as a number; neither is turned into text here.
    /// </summary>
    public static void OpenVoteEditPage(List<string> options, string titleText, float titleTextHeight) =>
        Open(VoteEditPage, new CustomRouterParms
        {
            ["previousPage"] = "", ["options"] = options, ["titleText"] = titleText, ["titleTextHeight"] = titleTextHeight,
        });

    public static void OpenVoteDetailPage(string voteId, string previousPage = null) =>
        Open(VoteDetailPage, new CustomRouterParms { ["previousPage"] = previousPage ?? "", ["voteId"] = voteId });

    /// <summary>
    /// The argument groupAvatar is sent under the plural key groupAvatars, because it is a list of
    /// pictures.
    /// </summary>
    public static void OpenTeamUpEditPage(
        string groupId, string groupName, List<string> groupAvatar,
        string titleText, string groupType, float titleTextHeight) =>
        Open(TeamUpEditPage, new CustomRouterParms
        {
            ["previousPage"] = "", ["groupId"] = groupId, ["groupName"] = groupName, ["groupAvatars"] = groupAvatar,
            ["titleText"] = titleText, ["groupType"] = groupType, ["titleTextHeight"] = titleTextHeight,
        });

    public static void OpenTeamUpDetailPage(string teamId, string teamUserId, string previousPage = null) =>
        Open(TeamUpDetailPage, new CustomRouterParms { ["previousPage"] = previousPage ?? "", ["teamId"] = teamId, ["teamUserId"] = teamUserId });

    public static void OpenContentStreamDetailPage(string userId, string contentId, string previousPage = null) =>
        Open(ContentStreamDetailPage, new CustomRouterParms
        {
            ["previousPage"] = previousPage ?? "", ["userId"] = userId, ["contentId"] = contentId,
        });

    /// <summary>
    /// The caller's dictionary is sent as it is. Nothing is added, not even previousPage, so
    /// whoever calls this has to put in each key the page needs.
    /// </summary>
    public static void OpenNativeHomePage(CustomRouterParms data) =>
        Open(OpenNativeHomePagePath, data);

    /// <summary>
    /// The page is told that it was opened from "AR", whoever calls this. Its id has the key
    /// poi_space_id, with underscores, unlike the ids of the pages above.
    /// </summary>
    public static void OpenPoiSpaceDetail(string poiSpaceId) =>
        Open(OpenPoiSpaceDetailPath, new CustomRouterParms { ["poi_space_id"] = poiSpaceId, ["previousPage"] = "AR" });

    /// <summary>
    /// The topic stays a JSON token inside the parameters, so its structure is kept and not
    /// flattened into a string. The previous page is fixed, as in OpenPoiSpaceDetail.
    /// </summary>
    public static void OpenAllActivities(JToken topic) =>
        Open("show_off_events_page", new CustomRouterParms { ["topic"] = topic, ["previousPage"] = "PageEditShowOff" });

    /// <summary>
    /// The picker's answer is useful only if it brings a text, hence needsText. A valid answer
    /// without one reaches the callback as false and null, just like a failed call; one that brings
    /// "a.jpg" arrives as true and "a.jpg".
    /// </summary>
    public static void OpenAlbumsPickerPage(Action<bool, string> callback, bool isShowCamera) =>
        OpenForText(Albumspickerpage, new CustomRouterParms { ["showCamera"] = isShowCamera }, callback, needsText: true);

    /// <summary>
    /// The callback gets the answer parsed as JSON, or false and null if the call failed. Here
    /// previousPage is passed on unchanged, so a null from the caller isn't replaced.
    /// </summary>
    public static void KivExchangeNowCameraPage(
        string previousPage, string floatingId, string groupId,
        bool isOtherReplied, Action<bool, JToken> callback) =>
        OpenForJson(ExchangeNowCameraPage, new CustomRouterParms
        {
            ["previousPage"] = previousPage, ["floatingId"] = floatingId, ["groupId"] = groupId, ["isOtherReplied"] = isOtherReplied,
        }, callback);

    /// <summary>
    /// Answers in the same way as KivExchangeNowCameraPage, with the message, its sender and the
    /// original picture added. The reply flag has the key isReplied here and isOtherReplied there.
    /// </summary>
    public static void KivReplyPhotoCameraPage(
        string previousPage, string floatingId, string groupId, string userProfile, string originImgUrl,
        string senderUserId, string msgId, bool isShowPixel, bool isReplied, Action<bool, JToken> callback) =>
        OpenForJson(ReplyPhotoCameraPage, new CustomRouterParms
        {
            ["previousPage"] = previousPage, ["floatingId"] = floatingId, ["groupId"] = groupId, ["userProfile"] = userProfile,
            ["originImgUrl"] = originImgUrl, ["isShowPixel"] = isShowPixel, ["senderUserId"] = senderUserId, ["msgId"] = msgId,
            ["isReplied"] = isReplied,
        }, callback);

    /// <summary>
    /// Opens with isHalf set in every case. needsText is left off, so a valid answer counts as done
    /// even when it brings no text.
    /// </summary>
    public static void KivLetsKivDetail(string kivId, Action<bool, string> callback) =>
        OpenForText(KivLetsKivDetailPage, new CustomRouterParms { ["previousPage"] = "", ["kivid"] = kivId, ["isHalf"] = true }, callback);

    public static void KivCreateGroupPage(Action<bool, string> callback) =>
        OpenForText(AssociationActivityGroupPage, new CustomRouterParms { ["previousPage"] = "" }, callback);

    /// <summary>
    /// Like OpenNativeHomePage, sends the caller's dictionary untouched.
    /// </summary>
    public static void OpenGroupChat(CustomRouterParms data) =>
        Open(Conversation_group_page, data);

    public static void OpenPreviewMediaPage(PreviewMediaRouterParms data, string previousPage = null) =>
        Open(PreviewMediaPage, data);

    /// <summary>
    /// The user's id has the key userid, all in lower case, while OpenAddFriendsPage sends it as
    /// userId. The two can't share one helper without keeping that difference.
    /// </summary>
    public static void OpenProfilePage(string targetUid, string previousPage, int type) =>
        Open(ProfilePage, new CustomRouterParms { ["userid"] = targetUid, ["type"] = type, ["previousPage"] = previousPage });

    public static void OpenAddFriendsPage(string targetUid, string targetNickName, int from, int type, string previousPage) =>
        Open(AddFriendsPage, new CustomRouterParms
        {
            ["type"] = type, ["userId"] = targetUid, ["userNickName"] = targetNickName, ["from"] = from,
            ["previousPage"] = previousPage,
        });

    /// <summary>
    /// The flag lies one level deeper than the other parameters: OpenMapPage(1) sends extData
    /// holding isFirstSuperKiv = 1, next to the fixed mode "kZone".
    /// </summary>
    public static void OpenMapPage(int IsFirst) =>
        Open(OpenMapPagePath, new CustomRouterParms
        {
            ["mode"] = "kZone", ["previousPage"] = "", ["extData"] = new Dictionary<string, int> { ["isFirstSuperKiv"] = IsFirst },
        });

    public static void OpenEnergyChargePage(string previousPage, int ownEnergy, int needEnergy) =>
        Open(OpenEnergyChargePagePath, new CustomRouterParms
        {
            ["previousPage"] = previousPage, ["ownEnergy"] = ownEnergy, ["needEnergy"] = needEnergy,
        });

    public static void OpenKivImChatPanel(string targetId) =>
        Open(OpenKivImChatPanelPath, new CustomRouterParms { ["previousPage"] = "", ["targetId"] = targetId });

    /// <summary>
    /// Takes two ids, the group's target and the space, and sends both under their own names.
    /// </summary>
    public static void OpenGroupDetailPage(string targetId, string spaceId) =>
        Open(OpenGroupDetailPagePath, new CustomRouterParms { ["previousPage"] = "", ["targetId"] = targetId, ["spaceId"] = spaceId });

    public static void OpenBuzzTopicDetail(string topicId, string topicTitle) =>
        Open(OpenBuzzTopicDetailPath, new CustomRouterParms
        {
            ["previousPage"] = "", ["topic_id"] = topicId, ["topic_title"] = topicTitle, ["is_show_list"] = "",
        });

    /// <summary>
    /// Position and altitude come as text and are passed on unparsed, so no digits are lost and no
    /// number format of the device creeps in. The keys use underscores, apart from previousPage.
    /// </summary>
    public static void OpenEditPoiSpaceRoute(
        string poiSpaceId, string previousPage, string spaceOwnerUid, string name, string title, string description, string spaceTypeName,
        string cover, string map, string lat, string lon, string altitude, bool is_put, bool canEditTitle) =>
        Open(EditPoiSpaceRoute, new CustomRouterParms
        {
            ["poi_space_id"] = poiSpaceId, ["previousPage"] = previousPage, ["space_owner_uid"] = spaceOwnerUid, ["name"] = name,
            ["title"] = title, ["description"] = description, ["space_type_name"] = spaceTypeName, ["cover"] = cover, ["map"] = map,
            ["lat"] = lat, ["lon"] = lon, ["altitude"] = altitude, ["is_put"] = is_put, ["can_edit_title"] = canEditTitle,
        });

    /// <summary>
    /// Shares the keys for space, owner, position and map with OpenEditPoiSpaceRoute. is_put goes
    /// out as a bool, but can_play as the caller's int.
    /// </summary>
    public static void OpenScenePhoto(
        string spaceId, string spaceOwner, string previousPage, bool isPut,
        string lat, string lon, string altitude, string map, int canPlay) =>
        Open("poi_space_live_flow_page", new CustomRouterParms
        {
            ["poi_space_id"] = spaceId, ["space_owner_uid"] = spaceOwner, ["previousPage"] = previousPage, ["is_put"] = isPut,
            ["lat"] = lat, ["lon"] = lon, ["altitude"] = altitude, ["map"] = map, ["can_play"] = canPlay,
        });
}

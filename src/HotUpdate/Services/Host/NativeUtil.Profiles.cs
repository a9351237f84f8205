using System.Collections.Generic;
using Newtonsoft.Json.Linq;

// Profiles of other people: pages, and cards above a game or a room.
public static partial class NativeUtil
{
    const string ProfilePage = "profile_page";

    public static void OpenHomePageFromNewUser(string userId, string previousPage) =>
        Open("native_homePage", new() { ["userid"] = userId, ["previousPage"] = previousPage });

    public static void OpenProfilePage(string uid, bool fullScreen, string previousPage) => Open(ProfilePage, Profile(uid, fullScreen, previousPage));

    public static void OpenRecommendDetail(string uid, bool fullScreen, string previousPage) => OpenProfilePage(uid, fullScreen, previousPage);

    public static void PopProfilePage(string uid, bool fullScreen = true, string previousPage = "") => NativeManager.SendNativeService(
        ServiceConstant.PageRouterService,
        ServiceConstant.PopPageAction,
        new PageRouterObjParams { routePath = ProfilePage, @params = Profile(uid, fullScreen, previousPage) });

    public static void OpenFloatProfilePage(
        string uid, JToken profile, JToken imageWall, JToken coupleInfo, bool openUser, string roomId, string groupId, List<string> hiList, string previousPage) =>
        Open("profile_float_card", new()
        {
            ["userid"] = uid,
            ["profile"] = profile,
            ["image_wall"] = imageWall,
            ["couple_info"] = coupleInfo,
            ["previousPage"] = previousPage ?? "",
            ["open_user"] = openUser,
            ["roomId"] = roomId,
            ["groupId"] = groupId,
            ["hiList"] = hiList,
            ["source"] = Source("message_chat_sayhi_from_floating"),
        });

    public static void OpenLudoProfilePage(
        string uid, JToken profile, JToken imageWall, JToken coupleInfo, int muteState, int ludoCardType, string roomId, string groupId,
        string homeownerUid, string page, string roundID, string isTurnUser, List<string> hiList, string previousPage)
    {
        if (imageWall == null)
            YLog.Error("OpenLudoProfilePage imageWall is null");
        if (profile == null)
            YLog.Error("OpenLudoProfilePage profile is null");
        var analysis = new Dictionary<string, object>
        {
            ["page"] = page,
            ["room_id"] = roomId,
            ["homeowner_user_id"] = homeownerUid,
            ["friend_id"] = uid,
        };
        AddUnlessEmpty(analysis, "round_id", roundID);
        AddUnlessEmpty(analysis, "is_turn_user", isTurnUser);
        Open("profile_ludo_card", new()
        {
            ["userid"] = uid,
            ["profile"] = profile,
            ["image_wall"] = imageWall,
            ["couple_info"] = coupleInfo,
            ["previousPage"] = previousPage ?? "",
            ["muteState"] = muteState,
            ["ludoCardType"] = ludoCardType,
            ["roomId"] = roomId,
            ["groupId"] = groupId,
            ["analysis"] = analysis,
            ["hiList"] = hiList,
            ["source"] = Source("message_chat_sayhi_fromrumbalo"),
        });
    }

    public static void OpenVoiceRoomProfilePage(
        string uid, JToken profile, JToken imageWall, JToken coupleInfo, int cardType, string roomId, string groupId, int roomType, int roomBizType,
        string showId, List<string> hiList, string contentKey, bool micOpen) =>
        Open("profile_voiceroom_card", new()
        {
            ["userid"] = uid,
            ["cardType"] = cardType,
            ["roomType"] = roomType,
            ["roomBizType"] = roomBizType,
            ["roomId"] = roomId,
            ["groupId"] = groupId,
            ["showId"] = showId,
            ["profile"] = profile,
            ["image_wall"] = imageWall,
            ["couple_info"] = coupleInfo,
            ["isFromUnity"] = true,
            ["hiList"] = hiList,
            ["source"] = Source(contentKey),
            ["micOpen"] = micOpen,
        });

    static Dictionary<string, object> Profile(string uid, bool fullScreen, string previousPage) => new()
    {
        ["userid"] = uid,
        ["type"] = fullScreen ? 0 : 1,
        ["previousPage"] = previousPage ?? "",
    };

    // Where a chat that begins here says it comes from.
    static Dictionary<string, string> Source(string contentKey) => new() { ["icon"] = "", ["contentKey"] = contentKey };
}

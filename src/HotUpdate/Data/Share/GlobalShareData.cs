/*
 * Builds the description of a share for the host, with one factory method for each kind of share.
 * Picture shares go through Image, which fills the page content and the chat message from the same
 * path; the others set their fields themselves. Each object draws a number from a static counter
 * when it is made and carries it in Body, so that an answer can be matched to it. What a factory
 * doesn't set keeps its default, which for the enums is their first member.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static App.Data.Models.ShareEnum;

namespace App.Data.Models;

/// <summary>One share: what, from where, and how the host's share page looks.</summary>
public class GlobalShareData
{
    /// <summary>
    /// Separates a text key from the names that belong in it, within a single string.
    /// </summary>
    const char Argument = (char)127;

    static int made;
    /// <summary>
    /// Drawn by a field initialiser, which runs before the constructor's body, so Body can already
    /// use it. The first share gets 1.
    /// </summary>
    readonly int number = ++made;

    /// <summary>
    /// Unset enums still have a meaning: PageMySpace, preview, image and PersonalSpaceShare are the
    /// first members, and some factories rely on that.
    /// </summary>
    public PreviousPage PreviousPage;
    public PanelType PanelType;
    public ContentType ContentType;
    public SharedPurposeType SharedPurposeType;

    /// <summary>Comes back with the host's answer; no two shares have the same.</summary>
    public BaseBody Body;

    public ShareContent ShareContent;
    public BaseMessageContent MessageContent;
    public string MessageType;
    public string UserId;
    public AnalyticsContent AnalyticsContent;

    [JsonProperty("panelTitle")] public string PanelTitle { get; set; }
    /// <summary>
    /// Kept out of the JSON, as a delegate means something only within this process.
    /// </summary>
    [JsonIgnore] public Action<JToken> OnShareSuccessAction { get; set; }
    public ExtraParams ExtraParams { get; set; }

    public GlobalShareData() => Body = new(number);

    /// <summary>
    /// Equals the number in the Body made by the constructor, so the hash in an answer can be
    /// compared with it. Equality itself stays by reference, and the hash doesn't change when
    /// fields do.
    /// </summary>
    public override int GetHashCode() => number;

    /// <summary>
    /// Looks the text up at once, so a share keeps the language it was made in.
    /// </summary>
    static string Text(string key) => Common.Localization.LanguageManager.Instance.GetStringForKey(key);

    /// <summary>
    /// ContentType isn't set and so stays image. The same path serves as the page's thumbnail and
    /// as the message's file.
    /// </summary>
    static GlobalShareData Image(string path, PreviousPage from, PanelType panel, SharedPurposeType purpose) => new()
    {
        PreviousPage = from,
        PanelType = panel,
        SharedPurposeType = purpose,
        MessageType = MessageTypeConst.RC_ImgMsg,
        ShareContent = ShareContent.CreateImg(path),
        MessageContent = new ARKivMessageContent { filePath = path },
    };

    /// <summary>
    /// Logs as well as tests, so the factories that use it only have to return null. They ask
    /// before they build, so a refused share uses up no number.
    /// </summary>
    static bool IsMissing(string path, string name)
    {
        if (string.IsNullOrEmpty(path))
            YLog.Error($"{name}={path} can not be null!!!");
        return string.IsNullOrEmpty(path);
    }

    /// <summary>
    /// The chat message gets a text key with its arguments, while the post gets text that is
    /// already looked up. For a couple Ann and Bo the message's content is
    /// "message_kzone_share_couplespace", Ann and Bo, joined by character 127; otherwise it is
    /// "mine_kzone_share_im" and Ann. The second nickname is used only for couples.
    /// </summary>
    public static GlobalShareData CreateRoomShare(
        string localPath, string userId, string nickname, string webUrl, PreviousPage previousPage, bool isCouple, string targetSpaceId, string secondNickname)
    {
        // Called once for the message and once for the post, so each has its own parameters and
        // sceneData, and a change to one doesn't reach the other.
        POIShareAction EnterRoom() => new()
        {
            path = "unityContainerPage",
            parameters = new()
            {
                sceneName = "PersonalSpaceScene",
                sceneData = new() { ["userId"] = userId, ["cameraFovType"] = 1, ["targetSpaceId"] = targetSpaceId },
            },
        };
        return new()
        {
            PreviousPage = previousPage,
            MessageType = MessageTypeConst.QV_ShareImgTextMsg,
            ShareContent = new() { thumbnailPath = localPath, webUrl = webUrl },
            MessageContent = new SharePostMessageContent
            {
                title = "",
                content = isCouple ? $"message_kzone_share_couplespace{Argument}{nickname}{Argument}{secondNickname}" : $"mine_kzone_share_im{Argument}{nickname}",
                imgUrl = localPath,
                url = "",
                extra = new() { userId = "", nickname = "global_mine_general_kzone", profile = "icon_kzone_card", action = EnterRoom(), sourceType = 1 },
            },
            ExtraParams = new()
            {
                postFrom = "4",
                topicValue = "",
                content = Text(isCouple ? "mine_kzone_couplespace_share_post" : "mine_kzone_share_post"),
                action = EnterRoom(),
                sourceType = 1,
            },
        };
    }

    public static GlobalShareData CreatePlimmoShare(string localPath) => Image(localPath, PreviousPage.PageMySpace, PanelType.preview, SharedPurposeType.PlimmoShare);

    /// <summary>
    /// The caller chooses the message, and the share keeps that very object; the page itself gets
    /// only the link.
    /// </summary>
    public static GlobalShareData CreatePOIRoomShare(string webUrl, BaseMessageContent message, AnalyticsContent analytics) => new()
    {
        PreviousPage = PreviousPage.PagePoiSpaceDetail,
        PanelType = PanelType.normal,
        ContentType = ContentType.link,
        SharedPurposeType = SharedPurposeType.CommonChatShare,
        MessageType = MessageTypeConst.RC_ImgTextMsg,
        ShareContent = new() { webUrl = webUrl },
        MessageContent = message,
        AnalyticsContent = analytics,
    };

    /// <summary>Null without a picture, as with the next two.</summary>
    public static GlobalShareData CreateARLivePhotoShare(string imgPath, AnalyticsContent analytics, PreviousPage previousPage)
    {
        // Callers must be ready for null, which comes back after the error is logged.
        if (IsMissing(imgPath, "imgPath"))
            return null;
        var data = Image(imgPath, previousPage, PanelType.normal, SharedPurposeType.LivePhotoShare);
        data.AnalyticsContent = analytics;
        return data;
    }

    /// <summary>
    /// The thumbnail goes into the chat message only. The page is given "", which CreateARKivVideo
    /// turns into null.
    /// </summary>
    public static GlobalShareData CreateARVideo(string videoPath, string thumbnailPath) => IsMissing(videoPath, "videoPath") ? null : new()
    {
        PreviousPage = PreviousPage.PageAREditPhoto,
        PanelType = PanelType.normal,
        ContentType = ContentType.video,
        SharedPurposeType = SharedPurposeType.ARKivShareVideo,
        MessageType = MessageTypeConst.RC_SightMsg,
        ShareContent = ShareContent.CreateARKivVideo(videoPath, ""),
        MessageContent = new ARKivMessageContent { filePath = videoPath, thumbnailPath = thumbnailPath },
    };

    public static GlobalShareData CreateARImg(string imgPath) =>
        IsMissing(imgPath, "imgPath") ? null : Image(imgPath, PreviousPage.PageAREditPhoto, PanelType.normal, SharedPurposeType.ARKivShareImage);

    /// <summary>A picture of the room's guests, at an address and on the device.</summary>
    public static GlobalShareData CreateGuestGallery(string address, string localPath, string assetName)
    {
        // Image first sets both contents to the local file; then only the page's content is
        // replaced, to add the address and the title. The message still names the local file.
        var data = Image(localPath, PreviousPage.GuestMoment, PanelType.normal, SharedPurposeType.GuestMomentShare);
        data.ShareContent = new() { thumbnail = address, thumbnailPath = localPath, title = assetName };
        return data;
    }

    /// <summary>
    /// Carries just the page it came from and the user; there is no content and no message type.
    /// </summary>
    public static GlobalShareData CreateDovSpace(string userId) => new() { PreviousPage = PreviousPage.StateShareScene, UserId = userId };

    /// <summary>
    /// Has a link for the page but no message or message type. The callback stays on this object
    /// and doesn't travel with the JSON.
    /// </summary>
    public static GlobalShareData CreateLudoInvite(string webUrl, AnalyticsContent analytics, Action<JToken> callback) => new()
    {
        PanelType = PanelType.normal,
        ContentType = ContentType.link,
        SharedPurposeType = SharedPurposeType.CommonFriendShare,
        ShareContent = new() { webUrl = webUrl },
        PanelTitle = Text("global_share_chat_popup_title_shareto"),
        AnalyticsContent = analytics,
        OnShareSuccessAction = callback,
    };
}

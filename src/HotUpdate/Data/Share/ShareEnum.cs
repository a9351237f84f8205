/*
 * Names the pages, panels, contents, purposes and notifications of a share, along with the message
 * types for chats. GlobalShareData imports the enums with a static using.
 */
namespace App.Data.Models;

/// <summary>Travel to the host by their names.</summary>
public static class ShareEnum
{
    public enum PreviousPage
    {
        /// <summary>
        /// The first name is also what an unset field says, here and in the enums below, so a new
        /// name shouldn't be put before it.
        /// </summary>
        PageMySpace, PageFriendSpace, GuestMoment, AssetUnlockShare, StateShareScene, PageAREditPhoto, PagePoiSpaceDetail, LivePhotoShare, PagePhotoPreviewAR, PageAR, PageSpaceGrowthValue,
    }

    public enum PanelType { preview, normal }

    public enum ContentType { image, normal, link, video }

    public enum SharedPurposeType
    {
        PersonalSpaceShare, GuestMomentShare, AssetUnlockShare, ARKivShareImage, ARKivShareVideo, CommonChatShare, CommonFriendShare, LivePhotoShare, PlimmoShare,
    }

    public enum NotificationType
    {
        kClickedShardViewNotification, UserDidTakeScreenshotNotification, kInterTutorialNotification, kGuestMomentDeleteNotification, kShareItemClickNotification,
        kShareMessageWithoutMessageType, kIntimateRelationshipHideStateChanged,
    }
}

public static class MessageTypeConst
{
    /// <summary>
    /// Constants are copied into the assemblies that use them, so after a change those must be
    /// built again.
    /// </summary>
    public const string RC_ImgMsg = "RC:ImgMsg";
    public const string RC_SightMsg = "RC:SightMsg";
    public const string RC_ImgTextMsg = "RC:ImgTextMsg";
    public const string QV_ShareImgTextMsg = "QV:ShareImgTextMsg";
}

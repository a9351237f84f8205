/*
 * Opens the panel in which a post is answered. The ShowPanel that takes only ids wraps them in a
 * new SquareShowOffInfo and calls the other one, so both go the same way. That one first writes
 * the tracking data and the post's ids into static fields, then passes the rest to UIManager as
 * one struct, so the statics already belong to this post when the panel is shown.
 */
namespace KivoroFramework;

/// <summary>Where an answer to a post is spoken or typed. The phone app draws the keyboard and records.</summary>
public partial class SayHiEchoBornPanel : UIPanelViewRef<APP.SayHiEchoBornPanelRef>
{
    public enum SayHiRecordType { Keyboard, Voice }

    /// <summary>The page it was opened from.</summary>
    public enum BusinessFromType { None = -1, MapSquare, EchoList, PersonalHomePage, ShowOffPrepare }

    public struct SayHiEchoBornUICreateParams
    {
        /// <summary>
        /// Holds nothing but ShowOffId and UserId when the panel was opened by ids, so other
        /// members can't be counted on.
        /// </summary>
        public SquareShowOffInfo SquareShowOffInfo;
        public SayHiRecordType SayHiRecordType;
        public BusinessFromType BusinessFromType;

        /// <summary>Letters fly to it, in this camera's picture.</summary>
        public SceneObject TargetAvatarGameObject;
        public Camera BusinessCamera;
    }

    /// <summary>
    /// Static, hence one set for the class: the next ShowPanel overwrites it.
    /// </summary>
    static EchoBarTrackHelper.EchoBarTrackData _echoBarTrackData;
    static EchoBar.EchoBarServerData _echoBarServerData;

    public static void ShowPanel(
        SquareShowOffInfo squareShowOffInfo, SayHiRecordType type, BusinessFromType businessFromType, SceneObject targetAvatarGameObject,
        Camera businessCamera, EchoBarTrackHelper.EchoBarTrackData echoBarTrackData)
    {
        _echoBarTrackData = echoBarTrackData;
        // A null post gives null ids here rather than an exception.
        _echoBarServerData = new() { ShowOffId = squareShowOffInfo?.ShowOffId, ContentUserId = squareShowOffInfo?.UserId };
        UIManager.Instance.ShowUI(UIType.SayHiEchoBornPanel, new SayHiEchoBornUICreateParams
        {
            SquareShowOffInfo = squareShowOffInfo, SayHiRecordType = type, BusinessFromType = businessFromType,
            TargetAvatarGameObject = targetAvatarGameObject, BusinessCamera = businessCamera,
        });
    }

    /// <summary>For somebody of whom only the id is at hand.</summary>
    public static void ShowPanel(
        string showOffId, string userId, SayHiRecordType type, BusinessFromType businessFromType, SceneObject targetAvatarGameObject,
        Camera businessCamera, EchoBarTrackHelper.EchoBarTrackData echoBarTrackData, EchoBar.EchoBarServerData echoBarServerData) =>
        ShowPanel(new() { ShowOffId = showOffId, UserId = userId }, type, businessFromType, targetAvatarGameObject, businessCamera, echoBarTrackData);

    /// <summary>
    /// None and MapSquare share the last arm, as would a new value without an arm of its own.
    /// </summary>
    public static string GetPageName(BusinessFromType businessFromType) => businessFromType switch
    {
        BusinessFromType.EchoList => "PageEchoListFriend",
        BusinessFromType.PersonalHomePage => "PageAvatarFullScreenFriend",
        BusinessFromType.ShowOffPrepare => "PageEditShowOff",
        _ => "PageShowOffFocusFriend",
    };
}

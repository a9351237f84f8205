/*
 * Holds state for the whole app and connects it with the host. The constructor fills the two image
 * domains, then registers native events, the instant message receivers and the other services.
 * PoolsHangPointGo stays empty until the echo bar first asks for its hang point.
 */
using System.Collections.Generic;

/// <summary>What the host and the servers tell the whole app.</summary>
public partial class GlobalNet
{
    public const string LoginSuccessNotification = "LoginSuccessNotification";
    public const string UserLogOutEvent = "LogoutSuccessNotification";
    public const string SENT = "SENT";
    public const string SENT_IOS = "30";

    /// <summary>Goes in front of icon paths.</summary>
    public static string imageDomain, ImageDomain;

    /// <summary>
    /// A reset overwrites both domains, while the constructor fills them only when they are null.
    /// </summary>
    static GlobalNet() => TestReset.Register(static () => imageDomain = ImageDomain = EnvironmentUrl.cGlobalWebImageUrl);

    public readonly Dictionary<string, SceneObject> EchoItemEffectGoPool = [];
    public SceneObject PoolsHangPointGo;

    public GlobalNet()
    {
        imageDomain ??= EnvironmentUrl.cGlobalWebImageUrl;
        ImageDomain ??= EnvironmentUrl.cGlobalWebImageUrl;
        AddNativeEvent();
        AddDovSpaceImReceive();
        AddGroupChatImReceive();
        AddCommonAnimMsg();
        AddConfigurationChangeService();
    }

    public static bool IsSentStatus(string status) => status is SENT or SENT_IOS;
}

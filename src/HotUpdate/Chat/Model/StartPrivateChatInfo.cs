/// <summary>What the host says when a chat begins.</summary>
public class StartPrivateChatInfo
{
    public string privateChatId;
    public PrivateChatAccountInfo chatFriend;
    public CameraParamInfo cameraParam;
    public ChatBackGroundMsg chatBackGround;
}

public class PrivateChatAccountInfo
{
    public const int Forbidden = 1;

    public string userId;
    public int accountState;
}

public class CameraParamInfo
{
    /// <summary>A <see cref="ChatCameraType"/>.</summary>
    public int cameraFovType;

    public float chatAreaHeightMax, chatAreaHeightMin, keyboardHeight;
}

/// <summary>What hangs behind the avatars.</summary>
public class ChatBackGroundMsg
{
    public string bgId;
    public bool isDark;
    public string bgPath, bgOwnerId, VipURL;
}

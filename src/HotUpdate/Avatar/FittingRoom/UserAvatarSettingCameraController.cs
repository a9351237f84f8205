/// <summary>Turns the wishes of the wardrobe's menus into views of the avatar.</summary>
public class UserAvatarSettingCameraController
{
    public const int LOOK_AT_BODY = 0, LOOK_AT_HEAD = 1, LOOK_AT_FEET = 2;

    /// <summary>
    /// Starts at 0, which is LOOK_AT_BODY, so leaving full screen before any LookAtAvatar message
    /// shows the body.
    /// </summary>
    int currentLookAt;
    ScaleHelper _scaleHelper;

    public void Init(ScaleHelper scaleHelper)
    {
        _scaleHelper = scaleHelper;
        // The first view is set at once. The helper has to be stored before this call, because
        // Switch does nothing while it is null.
        Switch(LookMode.BODY, true);
    }

    Lifetime life;

    public void Enable()
    {
        life = new();
        life.Hear<int>(MsgType.LookAtAvatar, LookAtAvatar);
        life.Hear<string>(MsgType.FullScreen, FullScreen);
        life.Hear<string>(MsgType.FullScreenToBefore, FullScreenToBefore);
        life.Hear(MsgType.MiddleScreen, MiddleScreen);
    }

    public void Disable() => life?.End();

    public void LookAtAvatar(int target)
    {
        currentLookAt = target;
        FullScreenToBefore(null);
    }

    public void FullScreen(string animTime) => Switch(LookMode.FULL);

    /// <summary>
    /// Goes back to the part last looked at; FULL and MIDDLE leave currentLookAt alone to make that
    /// possible. animTime isn't read, and a target other than 0, 1 or 2 leaves the view as it is.
    /// </summary>
    public void FullScreenToBefore(string animTime)
    {
        if (currentLookAt == LOOK_AT_HEAD)
            Switch(LookMode.HEAD);
        else if (currentLookAt == LOOK_AT_BODY)
            Switch(LookMode.BODY);
        else if (currentLookAt == LOOK_AT_FEET)
            Switch(LookMode.FEET);
    }

    public void MiddleScreen() => Switch(LookMode.MIDDLE);

    void Switch(LookMode mode, bool immediately = false)
    {
        if (_scaleHelper != null)
            _scaleHelper.SwitchSpriteCamera(mode, immediately);
    }
}

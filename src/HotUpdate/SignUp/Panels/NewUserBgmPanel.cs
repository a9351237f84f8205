using App.KivoroFramework.Extension;

namespace KivoroFramework;

/// <summary>The sign-up's music, a button that mutes it, and a picture that hides the empty stage.</summary>
public class NewUserBgmPanel : UIPanelViewRef<APP.NewUserBgmPanelRef>
{
    public enum Period { StepOne, StepTwo }

    const int Throttle = 300;
    const string RegistrationSound = "register_audio_1";

    [Runtime] bool _isMute;
    [Runtime] string _currentMusicPath = "";

    static bool IsNeedHide;

    static NewUserBgmPanel() => TestReset.Register(static () => IsNeedHide = false);

    /// <param name="isMute">Null to begin with music.</param>
    public static void ShowMyself(bool? isMute)
    {
        IsNeedHide = false;
        UIManager.Instance.ShowUI(UIType.NewUserBgmPanel, isMute);
    }

    public static void CloseMyself() => UIManager.Instance.CloseUI(UIType.NewUserBgmPanel);

    public static void HideBGImage()
    {
        IsNeedHide = true;
        Messenger.Broadcast(MsgType.NewUserBGMBGHide);
    }

    public static void BroadcastPeriod(Period period) => Messenger.Broadcast(MsgType.NewUserBGMChangeMusic, period);

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        NativeAudioService.StopAudio(RegistrationSound, 1001001);
        _isMute = args is [bool mute, ..] && mute;
        viewRef.BtnMusic.OnClick.AddThrottleListener(Switch, Throttle);
        viewRef.BG.SceneObject.SetActive(!IsNeedHide);
        ChangeMusic(Period.StepOne);
    }

    protected override void AddMessageHandlers()
    {
        Life.Hear<bool>(MsgType.NewUserBGMButtonShow, ShowButton);
        Life.Hear<Period>(MsgType.NewUserBGMChangeMusic, ChangeMusic);
        Life.Hear(MsgType.NewUserBGMBGHide, HideBackground);
    }

    public override void OnClose()
    {
        NewUserBgmHelper.Dispose();
        base.OnClose();
    }

    void ShowButton(bool shown) => viewRef.BtnMusic.SceneObject.SetActive(shown);

    void HideBackground() => viewRef.BG.SceneObject.SetActive(false);

    void ChangeMusic(Period period)
    {
        _currentMusicPath = period == Period.StepOne ? NewUserBgmHelper.NewUserRegister : NewUserBgmHelper.NewUserGenerateAvatar;
        Apply();
    }

    void Switch()
    {
        _isMute = !_isMute;
        Apply();
    }

    void Apply()
    {
        if (_isMute)
            NewUserBgmHelper.StopBGM();
        else
            NewUserBgmHelper.PlayBGM(_currentMusicPath);
        viewRef.MusicOn.SetActive(!_isMute);
        viewRef.MusicOff.SetActive(_isMute);
    }
}

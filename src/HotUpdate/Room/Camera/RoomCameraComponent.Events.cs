
public partial class RoomCameraComponent
{
    void Listen()
    {
        Messenger.AddListener<RoomCameraParam>(MsgType.ChangeRoomCameraFovAction, OnFovAction);
        Messenger.AddListener(MsgType.ChangeRoomCameraFovImmediately, FovImmediately);
        Messenger.AddListener(MsgType.WelcomeCameraAni, Shake);
        Messenger.AddListener(MsgType.ChangeRoomCameraStateHomePage, ToHomePagelState);
        Messenger.AddListener<bool>(MsgType.ChangeRoomCameraStateNormal, ToNormalState);
        Messenger.AddListener(MsgType.ChangeRoomCameraStateNormal, ToNormalState);
        Messenger.AddListener<bool>(MsgType.ChangeRoomCameraStateNormalNoSwing, ToNormalNoSwingState);
        Messenger.AddListener(MsgType.ChangeRoomCameraStateNormalFirst, InitNormalState);
        Messenger.AddListener<bool>(MsgType.ChangeRoomCameraStateDecoration, ToDecorationState);
        Messenger.AddListener(MsgType.ChangeRoomCameraStateDecoration, ToDecorationState);
        Messenger.AddListener(MsgType.ChangeRoomCameraStateFullScreen, ToFullScreenState);
        Messenger.AddListener(MsgType.ChangeRoomCameraInterrupt, Interupt);
        Messenger.AddListener<float>(MsgType.ChangeRoomCameraHeight, SetHeight);
        Messenger.AddListener(MsgType.OnRoomSpaceChange, OnSpaceChange);
        Messenger.AddListener(MsgType.RefreshCameraCenterPos, RefreshCenterData);
        NativeInputWidget.Instance.registerKeyboardEvent(OnKeyboard);
    }

    void Unlisten()
    {
        Messenger.RemoveListener<RoomCameraParam>(MsgType.ChangeRoomCameraFovAction, OnFovAction);
        Messenger.RemoveListener(MsgType.ChangeRoomCameraFovImmediately, FovImmediately);
        Messenger.RemoveListener(MsgType.WelcomeCameraAni, Shake);
        Messenger.RemoveListener(MsgType.ChangeRoomCameraStateHomePage, ToHomePagelState);
        Messenger.RemoveListener<bool>(MsgType.ChangeRoomCameraStateNormal, ToNormalState);
        Messenger.RemoveListener(MsgType.ChangeRoomCameraStateNormal, ToNormalState);
        Messenger.RemoveListener<bool>(MsgType.ChangeRoomCameraStateNormalNoSwing, ToNormalNoSwingState);
        Messenger.RemoveListener(MsgType.ChangeRoomCameraStateNormalFirst, InitNormalState);
        Messenger.RemoveListener<bool>(MsgType.ChangeRoomCameraStateDecoration, ToDecorationState);
        Messenger.RemoveListener(MsgType.ChangeRoomCameraStateDecoration, ToDecorationState);
        Messenger.RemoveListener(MsgType.ChangeRoomCameraStateFullScreen, ToFullScreenState);
        Messenger.RemoveListener(MsgType.ChangeRoomCameraInterrupt, Interupt);
        Messenger.RemoveListener<float>(MsgType.ChangeRoomCameraHeight, SetHeight);
        Messenger.RemoveListener(MsgType.OnRoomSpaceChange, OnSpaceChange);
        Messenger.RemoveListener(MsgType.RefreshCameraCenterPos, RefreshCenterData);
        NativeInputWidget.Instance.unRegisterKeyboardEvent(OnKeyboard);
    }
}


public partial class RoomCameraComponent
{
    void Listen()
    {
        var life = this.Life;
        life.Hear<RoomCameraParam>(MsgType.ChangeRoomCameraFovAction, OnFovAction);
        life.Hear(MsgType.ChangeRoomCameraFovImmediately, FovImmediately);
        life.Hear(MsgType.WelcomeCameraAni, Shake);
        life.Hear(MsgType.ChangeRoomCameraStateHomePage, ToHomePagelState);
        life.Hear<bool>(MsgType.ChangeRoomCameraStateNormal, ToNormalState);
        life.Hear(MsgType.ChangeRoomCameraStateNormal, ToNormalState);
        life.Hear<bool>(MsgType.ChangeRoomCameraStateNormalNoSwing, ToNormalNoSwingState);
        life.Hear(MsgType.ChangeRoomCameraStateNormalFirst, InitNormalState);
        life.Hear<bool>(MsgType.ChangeRoomCameraStateDecoration, ToDecorationState);
        life.Hear(MsgType.ChangeRoomCameraStateDecoration, ToDecorationState);
        life.Hear(MsgType.ChangeRoomCameraStateFullScreen, ToFullScreenState);
        life.Hear(MsgType.ChangeRoomCameraInterrupt, Interupt);
        life.Hear<float>(MsgType.ChangeRoomCameraHeight, SetHeight);
        life.Hear(MsgType.OnRoomSpaceChange, OnSpaceChange);
        life.Hear(MsgType.RefreshCameraCenterPos, RefreshCenterData);
        life.Pair(() => NativeInputWidget.Instance.registerKeyboardEvent(OnKeyboard), () => NativeInputWidget.Instance.unRegisterKeyboardEvent(OnKeyboard));
    }
}

/*
 * Covers the room with only its name until a tap or the back key ends it. Both ways lead to
 * InnerClose, which closes the panel and tells the rest with BackFromClearRoomScreen. The back
 * handler is added in OnAwake and taken away in OnClose, and the two must stay paired.
 */
using System;

namespace KivoroFramework;

public class RoomClearScreenPanelParams
{
    public string RoomName;
    public bool IsDark, IsMeRoom;
    public string Uid;
    public Action CloseAction;
}

/// <summary>Nothing but the room and its name, until somebody taps.</summary>
public class RoomClearScreenPanel : UIPanelViewRef<APP.RoomClearScreenPanelRef>
{
    RoomClearScreenPanelParams _params;

    public override void OnAwake()
    {
        base.OnAwake();
        SystemEventManager.Instance.AddAction(OnHandleBack);
        viewRef.ImageKivoroBlack.SetActive(false);
        viewRef.ImageKivoroWhite.SetActive(false);
        viewRef.SpaceName.Text = "";
        viewRef.BgButton.OnClick.Add(OnBgButton);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Without the expected parameters the panel stays as OnAwake left it: no image and an
        // empty name.
        if (args is not [RoomClearScreenPanelParams given, ..])
            return;
        _params = given;
        // IsDark speaks of the background, so the image and the name turn white when it is true.
        viewRef.ImageKivoroWhite.SetActive(given.IsDark);
        viewRef.ImageKivoroBlack.SetActive(!given.IsDark);
        viewRef.SpaceName.Color = given.IsDark ? Color.White : Color.Black;
        viewRef.SpaceName.Text = _params.RoomName;
    }

    public void OnBgButton() => InnerClose();

    public bool OnHandleBack()
    {
        InnerClose();
        return true;
    }

    void InnerClose()
    {
        // A tap and the back key may both arrive while the panel is leaving; this keeps the
        // message from going out twice.
        if (IsLeaving)
            return;
        Close();
        Messenger.Broadcast(MsgType.BackFromClearRoomScreen);
    }

    public override void OnClose()
    {
        base.OnClose();
        SystemEventManager.Instance.RemoveAction(OnHandleBack);
    }
}

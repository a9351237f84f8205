using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Where a murmur is written. The field itself is the phone app's.</summary>
public class LullenEditPanel : UIPanelViewRef<APP.LullenEditPanelRef>
{
    const int MostLetters = 40;
    const float Margin = 50;

    [Runtime] string _objectId;
    [Runtime] int _naInputWidgetId = -1;
    [Runtime] bool _isSendMsg;

    static NativeInputWidget Inputs => NativeInputWidget.Instance;

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.TipText.Text = LanguageManager.Instance.GetStringForKey("room_murmur_tip");
        viewRef.BackBtn.OnClick.Add(() => Close());
        viewRef.OKBtn.OnClick.Add(() => Inputs.GetWidgetText(_naInputWidgetId, (text, _) => Send(text)));
    }

    /// <param name="args">The shell that it comes out of.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _objectId = (string)args[0];
    }

    /// <summary>The paper has its place only now.</summary>
    public override void OnStart()
    {
        base.OnStart();
        _naInputWidgetId = PaperField.Over(viewRef.TextVerBgImage.Rect, m_root, Margin, 0, MostLetters, isCentred: true);
    }

    void Send(string text)
    {
        if (this == null || _isSendMsg)
            return;
        if (string.IsNullOrWhiteSpace(text))
        {
            UIManager.Instance.ShowMessageWithKey("map_showoff_toast_notext");
            return;
        }
        _isSendMsg = true;
        NetManager.Instance.RoomNet.ConsumeLullenProps(DataManager.Instance.CurRoomSpaceId, _objectId, text, murmur =>
        {
            if (murmur != null)
                Messenger.Broadcast(MsgType.RoomMutterChange, RoomLullenMgr.Added, murmur);
            else
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            if (this == null)
                return;
            _isSendMsg = false;
            if (murmur != null)
                Close();
        });
    }

    public override void OnClose()
    {
        if (_naInputWidgetId >= 0)
            Inputs.DeleteWidget(_naInputWidgetId);
        ChatCover.Remove(this);
        base.OnClose();
    }
}

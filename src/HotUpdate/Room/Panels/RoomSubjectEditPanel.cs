using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Where the owner writes what everybody shall read who comes in. The field itself is the phone app's.</summary>
public class RoomSubjectEditPanel : UIPanelViewRef<APP.RoomSubjectEditPanelRef>
{
    const int LongestSubject = 50;

    public Action<string> confireCallback;
    public Action cancelCallback;

    string subject = "", new_subject = "";
    bool isModify;
    int _inputWidgetId = -1;

    static NativeInputWidget Inputs => NativeInputWidget.Instance;
    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.OkBtnBlack.OnClick.Add(OnClickOkBtn);
        viewRef.BtnClose.OnClick.Add(OnClickCloseBtn);
        Inputs.registerKeyboardEvent(OnKeyboardChange);
        Inputs.RegisterTextChangedNotification(OnTextChanged);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        subject = new_subject = Room.PersonalRoomData?.RoomMeta.subject ?? "";
        CreateInputWidget();
        OnTextChanged(subject, subject.Length);
    }

    void CreateInputWidget()
    {
        DeleteInputWidget();
        var design = new System.Numerics.Vector2(750, 1624);
        float width = (design.X - 80) * Screen.Width / design.X, unit = Screen.Height / design.Y;
        _inputWidgetId = Inputs.CreateInputWidget(
            new() { left = (int)((Screen.Width - width) / 2), top = (int)(unit * 240), width = (int)width, height = (int)(unit * 160) },
            new() { color = "#000000", size = 15 }, default, showKeyboard: true, subject, "start", rotation: 0, numLine: 0,
            LongestSubject, "", Text("kzone_personalspace_spacepage_introduce"), canWrap: true, dynamicHeight: false,
            textVerticalAlignment: false, deleteAnim: 1, appearAnim: 1);
    }

    void DeleteInputWidget()
    {
        if (_inputWidgetId >= 0)
            Inputs.DeleteWidget(_inputWidgetId);
        _inputWidgetId = -1;
    }

    void OnTextChanged(string text, int count)
    {
        new_subject = text;
        isModify |= subject == "" && text != "";
        bool canConfirm = text != subject;
        viewRef.OkBtnBlack.SceneObject.SetActive(canConfirm);
        viewRef.OkBtnGray.SceneObject.SetActive(!canConfirm);
    }

    void OnKeyboardChange(bool isShown, float height)
    {
        int id = _inputWidgetId;
        if (id >= 0)
            Inputs.GetWidgetText(id, (text, count) =>
            {
                if (this != null && id == _inputWidgetId)
                    OnTextChanged(text, count);
            });
    }

    void OnClickOkBtn()
    {
        if (new_subject == "" && (subject != "" || isModify))
            UIManager.Instance.ShowUI(UIType.CommonConfirmPanel, Text("mine_personalspace_spacepage_popup_areusuredeletenotice"),
                (Action)DoYes, (Action)(() => { }),
                Text("mine_personalspace_notes_delete_popup_discard"), Text("global_popupbutton_general_center_think"));
        else
            DoYes();
    }

    void DoYes()
    {
        confireCallback?.Invoke(new_subject);
        string text = new_subject;
        var room = Room.PersonalRoomData;
        NetManager.Instance.RoomNet.SpaceUpdateSubject(Room.SpaceId, text).OnResult = _ =>
        {
            if (room == null)
                return;
            room.RoomMeta.subject = text;
            Messenger.Broadcast(MsgType.RoomSubjectUpdate);
        };
        Close();
    }

    void OnClickCloseBtn()
    {
        cancelCallback?.Invoke();
        Close();
    }

    public override void OnClose()
    {
        DeleteInputWidget();
        Inputs.unRegisterKeyboardEvent(OnKeyboardChange);
        Inputs.UnRegisterTextChangedNotification(OnTextChanged);
        base.OnClose();
    }
}

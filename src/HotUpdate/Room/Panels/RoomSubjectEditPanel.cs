/*
 * Edits the room's subject in a native text field and saves it on the server. SetData chooses the
 * first text and OnStart creates the field, in that order, because the field and OnTextChanged
 * need the text and the draft. Each change goes through OnTextChanged, which keeps the draft and
 * switches the confirm buttons. OnClickOkBtn may ask first and then calls DoYes; success updates
 * the room's data and closes the panel, while failure leaves it open.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Where the owner writes what everybody shall read who comes in. The field itself is the phone app's.</summary>
public class RoomSubjectEditPanel : UIPanelViewRef<APP.RoomSubjectEditPanelRef>
{
    const int LongestSubject = 50;
    const float Margin = 24;

    /// <summary>
    /// Called with the saved text, only after the server has accepted it.
    /// </summary>
    public Action<string> confireCallback;
    public Action cancelCallback;

    string subject = "", new_subject = "";
    /// <summary>
    /// isModify turns true once something is written over an empty subject, and stays so; isSaving
    /// keeps a second tap from sending twice.
    /// </summary>
    bool isModify, isSaving;
    TypedWords typed;
    /// <summary>
    /// -1 means no field; ids from 0 on are real ones.
    /// </summary>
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
        subject = Room.PersonalRoomData?.RoomMeta.subject ?? "";
        // Named after the room, so that a draft for one room isn't offered in another.
        typed = new("notice " + Room.SpaceId);
        // A draft left from before wins over the saved subject; an empty one counts as none.
        new_subject = typed.Text is { Length: > 0 } left ? left : subject;
    }

    /// <summary>The field has its place only now.</summary>
    public override void OnStart()
    {
        base.OnStart();
        CreateInputWidget();
        // Sets the buttons for the first text, before anything has been typed.
        OnTextChanged(new_subject, new_subject.Length);
    }

    NativeInputWidget.InputFrameConfig Place => PaperField.Place(viewRef.EditorBgImg.Rect, SceneObject.Rect, Margin, 0);

    public override void ScreenResolutionChange() => Inputs.Move(_inputWidgetId, Place);

    void CreateInputWidget()
    {
        DeleteInputWidget();
        _inputWidgetId = Inputs.CreateInputWidget(
            Place, new() { color = "#000000", size = 15 }, default, showKeyboard: true, new_subject, "start", rotation: 0, numLine: 0,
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
        // Text equal to the saved subject needs no draft, so an empty one is stored.
        typed.Text = text == subject ? "" : text;
        isModify |= subject == "" && text != "";
        bool canConfirm = text != subject;
        viewRef.OkBtnBlack.SceneObject.SetActive(canConfirm);
        viewRef.OkBtnGray.SceneObject.SetActive(!canConfirm);
    }

    void OnKeyboardChange(bool isShown, float height)
    {
        // The text comes in a callback, when the panel may be gone or the field replaced; the
        // remembered id tells.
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
        // Emptying a saved "Hi" asks first; changing it to "Hello" goes straight to DoYes.
        if (new_subject == "" && (subject != "" || isModify))
            UIManager.Instance.ShowUI(UIType.CommonConfirmPanel, Text("mine_personalspace_spacepage_popup_areusuredeletenotice"),
                (Action)DoYes, (Action)(() => { }),
                Text("mine_personalspace_notes_delete_popup_discard"), Text("global_popupbutton_general_center_think"));
        else
            DoYes();
    }

    void DoYes()
    {
        if (isSaving)
            return;
        isSaving = true;
        string text = new_subject;
        // Held for the callbacks, so that typing on or changing rooms can't alter what is recorded
        // as saved.
        var (room, words) = (Room.PersonalRoomData, typed);
        var saving = NetManager.Instance.RoomNet.SpaceUpdateSubject(Room.SpaceId, text);
        saving.OnResult = _ =>
        {
            words.Forget();
            confireCallback?.Invoke(text);
            if (room != null)
            {
                room.RoomMeta.subject = text;
                Messenger.Broadcast(MsgType.RoomSubjectUpdate);
            }
            // The panel may have been closed meanwhile; the room's data is updated all the same.
            if (this != null)
                Close();
        };
        // What is written stays, to be tried again.
        saving.OnError = error =>
        {
            // Only a failure opens the way for another try, as success closes the panel.
            isSaving = false;
            UIManager.Instance.ShowReason(error.msg);
        };
    }

    void OnClickCloseBtn()
    {
        cancelCallback?.Invoke();
        Close();
    }

    public override void OnClose()
    {
        DeleteInputWidget();
        // The input instance is shared and outlives the panel, so what OnAwake registered has to
        // be taken off.
        Inputs.unRegisterKeyboardEvent(OnKeyboardChange);
        Inputs.UnRegisterTextChangedNotification(OnTextChanged);
        base.OnClose();
    }
}

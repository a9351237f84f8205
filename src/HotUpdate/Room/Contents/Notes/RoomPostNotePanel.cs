/*
 * Lets the user write a note, choose its paper and whether to sign it, and posts it to a board.
 * The text lives in a native field above the panel, which reports changes to OnTextChanged and
 * hands over its content by callback when the user goes back or posts. OnAwake must have set the
 * space before SetData builds the key of the typed words from it, and SetData must come before
 * OnStart, which gives those words to the new field. A posted note is announced by AddNewNote, and
 * OnClose removes the field.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Where a note is written. The field itself is the phone app's.</summary>
public class RoomPostNotePanel : UIPanelViewRef<APP.RoomPostNotePanelRef>
{
    /// <summary>
    /// Limits the native field and stands in the counter; the text isn't measured again before
    /// posting.
    /// </summary>
    const int maxLength = 50;
    /// <summary>
    /// Margin is left free on all sides and NameLine once more at the bottom: paper 600 high leaves
    /// 600 - 2 * 56 - 90 = 398 for the field.
    /// </summary>
    const float Margin = 56, NameLine = 90;

    /// <summary>
    /// The position is that of the toggle in ColorGroup, so the order must match and there can't be
    /// more toggles than colours. The string itself is sent with the note.
    /// </summary>
    static readonly string[] noteColors = ["#FFF793", "#ACFFD4", "#FDCDF9", "#8CDDFA", "#F8B390", "#CCB4FD"];

    [Runtime] int _currentNoteColorIndex, _naInputWidgetId = -1;
    [Runtime] string _targetSpaceId, _targetUid = "";
    [Runtime] bool _isAnonymous, isPosting;
    TypedWords typed;

    static NativeInputWidget Inputs => NativeInputWidget.Instance;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.BackBtn.OnClick.Add(_OnBackBtnClick);
        viewRef.PostBtn.OnClick.Add(_OnPostBtnClick);
        viewRef.PostBtnText.Text = Text("global_operate_general_top_complete");
        viewRef.AnonymousText.Text = Text("mine_personalspace_editnotes_anonymous");
        viewRef.SwitchView.SetListener(_OnAnonymizeValueChange);
        var colors = viewRef.ColorGroup.SceneObject.GetAllInChildren<Toggle>(true);
        for (int i = 0; i < colors.Count; i++)
        {
            // The loop's own variable is shared by all the handlers, which would then see its last
            // value; the copy keeps one number for each toggle.
            int color = i;
            colors[i].OnValueChanged.Add(isOn =>
            {
                if (isOn)
                    _OnNoteColorSelected(color);
            });
        }
        Inputs.RegisterTextChangedNotification(OnTextChanged);
        _targetSpaceId = DataManager.Instance.RoomDataModule.SpaceId;
    }

    /// <param name="args">The board's owner.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _targetUid = args is [string owner, ..] ? owner : "";
        viewRef.NoteNameText.Markup = false;
        _OnAnonymizeValueChange(false);
        _OnNoteColorSelected(0);
        typed = new($"note {_targetSpaceId} {_targetUid}");
        // Called by hand because the field doesn't exist yet and the counter must already fit the
        // words it will begin with.
        OnTextChanged(typed.Text, typed.Text.Length);
    }

    /// <summary>The note has its place only now. The page itself is still coming in.</summary>
    public override void OnStart()
    {
        base.OnStart();
        _naInputWidgetId = PaperField.Over(viewRef.NoteBg.SceneObject.Rect, m_root, Margin, NameLine, maxLength, typed.Text);
    }

    public override void ScreenResolutionChange() =>
        Inputs.Move(_naInputWidgetId, PaperField.Place(viewRef.NoteBg.SceneObject.Rect, m_root, Margin, NameLine));

    void _OnAnonymizeValueChange(bool isOn)
    {
        _isAnonymous = isOn;
        viewRef.NoteNameText.Text = isOn ? Text("mine_personalspace_editnotes_anonymous") : DataManager.GetName(DataManager.GetMyUid());
    }

    void _OnNoteColorSelected(int index)
    {
        _currentNoteColorIndex = index;
        viewRef.NoteBg.Color = NotePaper.ColorOf(noteColors[index]);
    }

    /// <summary>
    /// Needs typed, which is null until SetData has run.
    /// </summary>
    void OnTextChanged(string text, int length)
    {
        typed.Text = text;
        viewRef.NumText.Text = $"{length}<alpha=#99>/{maxLength}";
    }

    void GiveUp()
    {
        typed.Forget();
        Close();
    }

    void _OnBackBtnClick() => Inputs.GetWidgetText(_naInputWidgetId, (text, _) =>
    {
        if (this == null)
            return;
        // Spaces alone still bring up the question here, while posting refuses them as no text.
        if (string.IsNullOrEmpty(text))
            Close();
        else
            UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL_CLOSE, "content_post_exit_popup_title", "content_post_exit_popup_intro",
                (Action)GiveUp, null, "global_popupbutton_general_center_confirm", "global_popupbutton_general_center_think");
    });

    void _OnPostBtnClick() => RoomMgr.Instance.OnAccountStateTipsAction(DataManager.GetMyUid(), () => Inputs.GetWidgetText(_naInputWidgetId, (text, _) =>
    {
        // The answer comes by callback, when the panel may be gone. Two quick taps can both be
        // waiting for the text, so isPosting is checked here and not at the tap.
        if (this == null || isPosting)
            return;
        if (string.IsNullOrWhiteSpace(text))
        {
            UIManager.Instance.ShowMessageWithKey("map_showoff_toast_notext");
            return;
        }
        Post(text);
    }));

    void Post(string text)
    {
        isPosting = true;
        BusinessTrackHelper.PostNote(new BusinessTrackHelper.Builder().SetPage("PageNotesEdit").SetCard("post_card")
            .SetFriendId(DataManager.Instance.RoomDataModule.Uid).SetParam("is_anonymous", _isAnonymous));
        UIManager.Instance.showWaiting();
        NetManager.Instance.NoteNet.PostNote(_targetSpaceId, text, noteColors[_currentNoteColorIndex], _isAnonymous, _targetUid, note =>
        {
            // This part runs even if the panel has been closed meanwhile: the waiting sign must
            // go, and the boards must learn of the new note.
            UIManager.Instance.hideWaiting();
            if (note != null)
            {
                typed.Forget();
                Messenger.Broadcast(MsgType.AddNewNote, note, _targetSpaceId);
            }
            if (this == null)
                return;
            // A null note means that posting failed; the panel then stays open with its text and
            // can post again.
            isPosting = false;
            if (note != null)
                Close();
        });
    }

    public override void OnClose()
    {
        // The id is still -1 if the panel closes before OnStart has made a field.
        if (_naInputWidgetId >= 0)
            Inputs.DeleteWidget(_naInputWidgetId);
        Inputs.UnRegisterTextChangedNotification(OnTextChanged);
        ChatCover.Remove(this);
        base.OnClose();
    }
}

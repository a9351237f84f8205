/*
 * Lets the user write or change the text of a word board and pick its colour, then publishes both.
 * SetData takes the board, its present text and its colour; OnStart then lays the native input
 * field over the background, so the draft must be set by then. Posting reads the text back from
 * that field through a callback, hands it to the board and closes the panel once the board reports
 * success. The id of the field, -1 until there is one, ties the later calls together.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Where a line for a word board is written. The field itself is the phone app's.</summary>
public class RoomPostTextBoardPanel : UIPanelViewRef<APP.RoomPostTextBoardPanelRef>
{
    const int MostLetters = 25;
    const float Margin = 56;

    /// <summary>
    /// Index i belongs to the i-th Toggle below ColorGroup, so both must keep the same order, and a
    /// toggle beyond the fifth would have no colour.
    /// </summary>
    static readonly string[] _textBoardColors = ["#ffffff", "#fffc00", "#82ff2f", "#ff30a5", "#28cfff"];

    [Runtime] CTextBoardView _view;
    [Runtime] int _curColorIndex, _inputWidgetId = -1;
    [Runtime] string _draftContent = "";
    /// <summary>
    /// True from the moment a text is handed to the board until its answer; a second click in
    /// between is dropped.
    /// </summary>
    [Runtime] bool isPosting;

    static NativeInputWidget Inputs => NativeInputWidget.Instance;
    static void Toast(string key) => UIManager.Instance.ShowMessageWithKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.PostButtonText.Text = LanguageManager.Instance.GetStringForKey("global_operate_general_top_complete");
        viewRef.BackBtn.OnClick.Add(() => Close());
        viewRef.PostButton.OnClick.Add(PostButtonClicked);
        Inputs.RegisterInputMaxNotification(OnInputExceededMax);
        Life.Hear(MsgType.RoomMutterShowKeyboard, ShowKeyboard);
    }

    /// <param name="args">The board's <see cref="CTextBoardView"/>; what it says now can be changed.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _view = args is [CTextBoardView board, ..] ? board : null;
        _draftContent = _view?.ContentMsg?.Content ?? "";
        // Case doesn't matter: "#82FF2F" gives 2. An unknown colour or a missing board gives -1,
        // which becomes 0, white, below.
        int known = Array.FindIndex(_textBoardColors, c => c.Equals(CTextBoardView.ColorOf(_view?.ContentMsg), StringComparison.OrdinalIgnoreCase));
        var colors = viewRef.ColorGroup.SceneObject.GetAllInChildren<Toggle>(true);
        for (int i = 0; i < colors.Count; i++)
        {
            // A copy for each turn; the handlers would otherwise share i and all see its final
            // value.
            int color = i;
            colors[i].OnValueChanged.Add(isOn =>
            {
                if (isOn)
                    OnTextBoardColorSelected(color);
            });
        }
        OnTextBoardColorSelected(Math.Max(known, 0));
        if (known > 0)
            colors[known].IsOn = true;
    }

    /// <summary>The board has its place only now.</summary>
    public override void OnStart()
    {
        base.OnStart();
        _inputWidgetId = PaperField.Over(viewRef.TextBoardBackground.SceneObject.Rect, m_root, Margin, 0, MostLetters, _draftContent, isCentred: true);
    }

    public override void ScreenResolutionChange() =>
        Inputs.Move(_inputWidgetId, PaperField.Place(viewRef.TextBoardBackground.SceneObject.Rect, m_root, Margin, 0));

    void OnTextBoardColorSelected(int index)
    {
        _curColorIndex = index;
        viewRef.TextBoardBackground.Color = Color.TryParse(_textBoardColors[index], out var color) ? color : Color.White;
    }

    void OnInputExceededMax() => Toast("global_toast_content_general_characterexceed");

    void ShowKeyboard() => Inputs.SetKeyboardShown(_inputWidgetId, true);

    /// <summary>
    /// The text comes in a callback, by which time the panel may be gone or another click may have
    /// begun to post.
    /// </summary>
    void PostButtonClicked() => Inputs.GetWidgetText(_inputWidgetId, (text, _) =>
    {
        if (this == null || isPosting)
            return;
        if (string.IsNullOrWhiteSpace(text))
        {
            Toast("mine_personalspace_knapsack_toast_publishafterediting");
            return;
        }
        if (_view == null)
        {
            Close();
            return;
        }
        isPosting = true;
        // Text and colour go to the board first, as PublishContent is given neither.
        _view.UpdateTextBoardContent(text, _textBoardColors[_curColorIndex]);
        _view.PublishContent((isDone, _) =>
        {
            if (this == null)
                return;
            // After a failure the panel stays open with its text, and the button works again.
            isPosting = false;
            if (isDone)
                Close();
        });
    });

    public override void OnClose()
    {
        // Still -1 if the panel closes before OnStart has made the field.
        if (_inputWidgetId >= 0)
            Inputs.DeleteWidget(_inputWidgetId);
        Inputs.UnRegisterInputMaxNotification(OnInputExceededMax);
        ChatCover.Remove(this);
        base.OnClose();
    }
}

/*
 * Shows the text and colour of a word board and offers what the user may do with it. SetData keeps
 * the board, its owner and its content; the menu button then leads either to writing anew and
 * deleting, or to reporting. Deleting goes through a confirmation and a request to the server, and
 * only a good answer resets the board. Writing anew hands the same board to RoomPostTextBoardPanel
 * and closes this one.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>What a word board says, in large. Whose it is writes anew or takes it off; others can report it.</summary>
public class RoomTextBoardPanel : UIPanelViewRef<APP.RoomTextBoardPanelRef>
{
    [Runtime] CTextBoardView _view;
    [Runtime] string _boardOwnerId;
    [Runtime] RoomPropContentMsg _content;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static UIManager Panels => UIManager.Instance;

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.BackBtn.OnClick.Add(() => Close());
        viewRef.MoreBtn.OnClick.Add(MoreBtnClicked);
        // The text is a user's, so tags in it are shown as written instead of changing how it
        // looks.
        viewRef.TextView.Markup = false;
    }

    /// <param name="args">The board's <see cref="CTextBoardView"/>.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _view = args is [CTextBoardView board, ..] ? board : null;
        _boardOwnerId = _view?.Info?.owner_userid;
        SetContent(_view?.ContentMsg);
    }

    /// <summary>
    /// Null means an empty board: no menu button, no text. White stands in for a colour that is
    /// missing or can't be parsed.
    /// </summary>
    void SetContent(RoomPropContentMsg content)
    {
        _content = content;
        viewRef.MoreBtn.SceneObject.SetActive(content != null);
        viewRef.TextView.Text = content?.Content ?? "";
        viewRef.TextBoardBackground.Color = Color.TryParse(CTextBoardView.ColorOf(content) ?? "", out var color) ? color : Color.White;
    }

    /// <summary>Whether the signed-in user may write on it.</summary>
    public static bool IsMine(CTextBoardView board) => DataManager.IsMe(board.Info?.owner_userid) || Room.IsMeRoom;

    void MoreBtnClicked()
    {
        // An owner's id can only have come from a board, so past this check _view isn't null for
        // IsMine.
        if (string.IsNullOrEmpty(_boardOwnerId))
            return;
        if (!IsMine(_view))
            Panels.ShowUI(UIType.CommonHandlePanel, CommonHandlePanel.HandleType.Report, (Action)OnClickReportAction);
        else
            Panels.ShowUI(UIType.CommonHandlePanel2,
                new ActionParam { Key = "room_words_anew", TextColor = new(0, 0, 0, 1), Action = WriteAnew },
                new ActionParam { Key = "global_share_popup_operation_delete", TextColor = new(0, 0, 0, 1), Action = OnClickDeleteAction });
    }

    void WriteAnew()
    {
        Panels.ShowUI(UIType.RoomPostTextBoardPanel, _view);
        Close();
    }

    void OnClickDeleteAction() =>
        Panels.ShowUI(UIType.CommonConfirmPanel, LanguageManager.Instance.GetStringForKey("mine_personalspace_myspace_popup_deletecontent"), (Action)OnConfirmDeleteAction);

    void OnConfirmDeleteAction()
    {
        Panels.showWaiting();
        // The owner sent is the board's, who needn't be the signed-in user: the owner of the room
        // may delete here, too.
        NetManager.Instance.RoomNet.DeletePropContent(new()
        {
            spaceId = Room.SpaceId, objectId = _view.BussinessId, objectType = FunctionType.PhotoBoard, objectOwnerId = _boardOwnerId, sceneType = (int)Room.RoomType,
        }).completedResult += reply =>
        {
            // Comes before the check for an error, so that the waiting sign goes away in both
            // cases.
            Panels.hideWaiting();
            if (reply.Error != null)
            {
                Panels.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
                return;
            }
            // The board belongs to the room and is reset even if this panel has been closed
            // meanwhile; only Close needs the panel.
            _view.UpdateTextBoardToDefault();
            if (this != null)
                Close();
        };
    }

    void OnClickReportAction()
    {
        // Reports the content kept by SetContent. Its content_id is sent as null when the server
        // gave none or it isn't a string.
        if (_content != null)
            RoomReportMgr.Instance.DoReport(ReportProcessKey.User_Space_TextBoard_Report_Text, new()
            {
                ContentId = _content.ExtraContent != null && _content.ExtraContent.TryGetValue("content_id", out object id) ? id as string : null,
                Content = _content.Content, AuditBusinessId = _content.AuditBusinessId, SpaceUserId = Room.Uid, SpaceNickname = DataManager.GetName(Room.Uid),
                UserId = _boardOwnerId, Type = 1, pushScene = ((int)Room.RoomType).ToString(System.Globalization.CultureInfo.InvariantCulture), spaceId = Room.SpaceId,
            });
    }

    public override void OnClose()
    {
        ChatCover.Remove(this);
        base.OnClose();
    }
}

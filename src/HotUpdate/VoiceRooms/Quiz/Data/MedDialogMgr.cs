/*
 * Shows dialogs to everybody but the owner when the owner changes the topic or who asks the
 * questions. Both public Show methods first sort out who needs no dialog, close the topic
 * selector, and then go through the private Show, which counts the open dialogs. Dispose relies on
 * that count to cancel what is left.
 */
using System;
using System.Linq;
using App.Common.Localization;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;

namespace VoiceRooms;

/// <summary>Tells the others what the owner of the room has chosen.</summary>
public class MedDialogMgr(MedCore core)
{
    /// <summary>
    /// One bit for each subject. The order matters: the lowest chosen bit gives the name in the
    /// dialog.
    /// </summary>
    static readonly int[] subjects = [1, 2, 4, 8, 16];

    /// <summary>A later one may take the place of one that is still open.</summary>
    int open;

    /// <summary>
    /// With no VoiceRoomManager the comparison is null != false, hence true, and no dialog is
    /// shown.
    /// </summary>
    bool IsMine => core.VoiceRoomManager?.IsRoomOwner != false;

    public void ShowUpdateTopicDialog(RoomTopicInfo receivedTopicInfo)
    {
        if (IsMine || core.DataMgr.EnvironmentInfo?.TopicTemplateGame is not { Count: > 0 } topics)
            return;
        CloseTopicSelector();
        // Types of 6 give [2, 4]: the name is that of 2, and the text is the one for several
        // subjects. Types of 0 give an empty list and the text for one.
        int[] chosen = [.. subjects.Where(one => (receivedTopicInfo.TopicTemplateTypes & one) != 0)];
        string key = topics.Find(one => one.TopicTemplateType == chosen.FirstOrDefault())?.TopicNameKey;
        // When no template fits or its key is empty, the first template lends its name; the check
        // above makes sure there is one.
        string topic = LanguageManager.Instance.GetStringForKey(string.IsNullOrEmpty(key) ? topics[0].TopicNameKey : key);
        Show(UIManager.Instance.CreateCommonDialog().SetTitleKey("kivshow_beforegame_window_title_changemode")
            .SetContent(LanguageManager.Instance.StringFormat(chosen.Length > 1 ? "kivshow_beforegame_window_describe_changemode" : "kivshow_beforegame_window_describe_changemode1", topic))
            .SetPositiveTextKey("global_popupbutton_general_center_known"), null);
    }

    /// <summary>Questions of the players' own need players who write them.</summary>
    public void ShowQuestionCreateModeDialog(int createMode)
    {
        if (createMode == (int)QuestionCreateMode.Official || IsMine)
            return;
        // Those who only watch can't write questions, so a short message is enough for them.
        if (!core.CharacterMgr.MyIsPlayers)
        {
            UIManager.Instance.ShowMessageWithKey("kivshow_beforegame_toast_inviteask");
            return;
        }
        CloseTopicSelector();
        Show(UIManager.Instance.CreateCommonDialog().SetTitleKey("kivshow_beforegame_window_title_inviteask").SetPositiveTextKey("kivshow_beforegame_window_button_goask").SetNegativeTextKey("global_popupbutton_general_center_think"),
            () => (core.MedNode as MedianGameNode)?.OpenTopicSelector(core.DataMgr.joinGameRoomInfo));
    }

    void Show(DialogBuilder dialog, Action agreed)
    {
        // A count and not a flag: with two open, closing the first leaves 1, and Dispose still
        // knows of the second.
        open++;
        dialog.SetShowCancel(false).SetNegativeCallBack(Closed).SetCanceledCallBack(Closed).SetPositiveCallBack(() =>
        {
            Closed();
            // The answer may come after the quiz has ended, when there is no selector to open any
            // more.
            if (!core.Life.HasEnded)
                agreed?.Invoke();
        }).Show();

        void Closed() => open--;
    }

    public void CloseTopicSelector() => (core.MedNode as MedianGameNode)?.CloseTopicSelector();

    /// <summary>Nobody has to answer it any more.</summary>
    public void Dispose()
    {
        // The widget is shared, so it is only told to cancel while a dialog from here is open.
        if (open > 0)
            NativeDialogWidget.Instance.CancelDialog();
    }
}

/*
 * Opens the phone's keyboard for two purposes and sorts out what comes back. For a new post,
 * OnClickKeyBoard opens it, each change is kept as a draft, and closing it broadcasts
 * ShowOffLoading, which starts the matching. For a finished post, OnClickTxtEdit opens it, and
 * closing it changes the shown words and plays the post again. Both closings arrive at
 * OnKeyBoardClosed, where editsBubble decides which of the two was meant.
 */
using App.Data.Models;

namespace KivoroFramework;

// Words that are typed into the phone's text bar: first the post's, later changes of them.
public partial class ShowOffMainPanel
{
    const string TooOften = "map_showoff_toast_todaytimes";

    /// <summary>
    /// The draft outlives the keyboard and is offered again at the next opening. While it is empty,
    /// the close button leaves without asking.
    /// </summary>
    string _curKeyBoardInput;
    int _curKeyBoardInputNumber;
    /// <summary>
    /// True from OnClickTxtEdit until its keyboard has closed.
    /// </summary>
    bool editsBubble;

    void OnClickKeyBoard()
    {
        if (_curWorkFlowState != ShowOffWorkFlowState.Edit || _curState != ShowOffInputStateEnum.Initial)
            return;
        ClickKeyBoardBtnBusinessTrack();
        // The state has to be PopUpKeyboard before the keyboard can close, or OnKeyBoardClosed
        // ignores the typed words.
        OnShowOffInputStateChange(ShowOffInputStateEnum.PopUpKeyboard);
        NativeServiceUtil.ShowInput(new() { businessId = ShowOffWorld.BussinessId, textValue = _curKeyBoardInput, showBackButton = true, minLength = 1, maxLength = ShowOffWorld.LongestText });
        SetActiveEventDesc(true);
    }

    void OnShowOffKeyBoardInputChange(KeyBoardInputSyncInfo typed)
    {
        // Typing in a finished post's bubble passes here too, but must not overwrite the draft.
        if (_curWorkFlowState != ShowOffWorkFlowState.Edit)
            return;
        _curKeyBoardInput = typed.inputText;
        _curKeyBoardInputNumber = typed.textCount;
        if (_curState == ShowOffInputStateEnum.Recording)
            World.SetTypeWriterText(typed.inputText);
    }

    void OnKeyBoardClosed(KeyBoardCloseSyncInfo closed)
    {
        if (IsGone || closed == null)
            return;
        if (editsBubble)
            OnTextEditKeyBoardCloseSyncInfo(closed);
        else if (_curWorkFlowState == ShowOffWorkFlowState.Edit && _curState == ShowOffInputStateEnum.PopUpKeyboard)
            OnKeyBoardCloseSyncInfo(closed);
    }

    void OnKeyBoardCloseSyncInfo(KeyBoardCloseSyncInfo closed)
    {
        // Runs on cancel as well, so a draft is not lost when the keyboard is dismissed.
        OnShowOffKeyBoardInputChange(new() { id = ShowOffWorld.BussinessId, inputText = closed.inputText, textCount = closed.textCount });
        if (closed.isCancel || string.IsNullOrWhiteSpace(closed.inputText))
        {
            OnShowOffInputStateChange(ShowOffInputStateEnum.Initial);
            return;
        }
        // Checked after the draft is stored: at the limit the words are still there for another
        // try.
        if (ShowOffWorld.CheckIsDailyCountLimit())
        {
            UIManager.Instance.ShowMessageWithKey(TooOften);
            OnShowOffInputStateChange(ShowOffInputStateEnum.Initial);
            return;
        }
        OnShowOffInputStateChange(ShowOffInputStateEnum.None);
        // Nothing was recorded, so the intensities are fixed; 0.5 lies between the bounds for low
        // and loud.
        Messenger.Broadcast(MsgType.ShowOffLoading, new ShowOffInfos
        {
            showoffTxt = closed.inputText,
            text_language = closed.textLanguage,
            recording_index = _index,
            recording_max_intensity = 1,
            average_volume_intensity = 0.5f,
        });
    }

    /// <summary>Other words for a post whose movements stay.</summary>
    void OnClickTxtEdit()
    {
        if (_curWorkFlowState != ShowOffWorkFlowState.MatchDone)
            return;
        SetChangeTxtState();
        World.SetTheShowTxtTipFlag();
        // OnTextEditKeyBoardCloseSyncInfo sets this flag back to true, on cancel too; keep the two
        // paired.
        ShowOffAudioManager.Instance.SetSessionLogicMuteFlag(AudioSession.ShowOffPost, false);
        editsBubble = true;
        NativeServiceUtil.ShowInput(new()
        {
            businessId = ShowOffWorld.BussinessId, textValue = curInfo.showoffTxt_cur, showBackButton = true, minLength = 0, maxLength = ShowOffWorld.LongestText,
        });
    }

    void OnTextEditKeyBoardCloseSyncInfo(KeyBoardCloseSyncInfo closed)
    {
        editsBubble = false;
        ShowOffAudioManager.Instance.SetSessionLogicMuteFlag(AudioSession.ShowOffPost, true);
        if (!closed.isCancel)
        {
            // Empty words are allowed here (minLength is 0), and null becomes "".
            curInfo.showoffTxt_cur = closed.inputText ?? "";
            ReplayShowOff(_etAvatar, curInfo.audio_cdn_change);
        }
        SetNormalShowState(false);
    }
}

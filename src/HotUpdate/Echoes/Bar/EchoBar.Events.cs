/*
 * Passes messages between the reply panel, the page and the bar through Messenger. Static methods
 * broadcast, and the private handlers, registered once by SetUp, react: keyboard and microphone
 * messages run the page's callbacks, state messages fade and lock the row, and progress messages
 * drive the notification strip. PageId, set by InitEchoBar, decides whether a late answer may
 * still be reported. The strip is looked up again at each use, since it can close at any time.
 */
using KivoroFramework;

// What the panel for words and voice tells the bar, and how an answer on its way is shown.
public partial class EchoBar
{
    public static void BroadcastSayHiEvent(EKeyboardMicroType keyboardMicroType) =>
        Messenger.Broadcast(MsgType.SayHiKeyboardMicroType, keyboardMicroType);

    public static void BroadcastEchoBarStateEvent(EEchoBarState state) => Messenger.Broadcast(MsgType.EchoBarState, state);

    /// <summary>Dropped when another bar has been set up since.</summary>
    public static void BroadcastEchoBarNotificationBar(int pageId, EEchoBarNotificationBar msgType)
    {
        // PageId is set at every InitEchoBar. If an answer began at page 7 and the bar is now at
        // 8, only the log line is written.
        if (pageId == PageId)
            Messenger.Broadcast(MsgType.EchoBarNotificationBar, msgType);
        else
            YLog.Debug($"Nobody looks at the answer of page {pageId} any more");
    }

    /// <summary>Whoever shows the post shows how many answers it has now.</summary>
    internal static void TellCount(string showOffId, Newtonsoft.Json.Linq.JToken answer)
    {
        // A missing post id, an answer that is no JSON object and an absent or null echo_num all
        // end here, so listeners never get an invented count.
        if (string.IsNullOrEmpty(showOffId) || (int?)(answer as Newtonsoft.Json.Linq.JObject)?["echo_num"] is not { } count)
            return;
        Messenger.Broadcast(MsgType.FocusRefreshEchoNumber, showOffId, count, 0);
        Messenger.Broadcast(MsgType.PersonalHomePageRefreshEchoNumber, showOffId, 1, 0);
    }

    /// <summary>Whether somebody still looks at the bar that an answer was begun at.</summary>
    internal static bool IsShown(int pageId) => pageId == PageId && Strip.Alive() != null;

    static SayHiNotificationBarPanel Strip => UIManager.Instance.GetUI(UIType.SayHiNotificationBarPanel) as SayHiNotificationBarPanel;

    public void ForceNotificationBarActiveState(bool isActive) => Strip.Alive()?.ForceActiveState(isActive);

    void UpdateNotificationBar()
    {
        if (_uiParam != null)
            Strip.Alive()?.UpdateAction(_uiParam.GoToOneOnOneChatAction);
    }

    void _OnReceiveEvent(EKeyboardMicroType type)
    {
        if (_uiParam == null)
            return;
        // Stored before the callback runs, so a callback that reads it sees the new state.
        CurrentKeyboardMicroType = type;
        (type switch
        {
            EKeyboardMicroType.KeyboardEnter => _uiParam.KeyboardEnterAction,
            EKeyboardMicroType.KeyboardExit => _uiParam.KeyboardExitAction,
            EKeyboardMicroType.MicrophoneEnter => _uiParam.MicrophoneEnterAction,
            EKeyboardMicroType.MicrophoneExit => _uiParam.MicrophoneExitAction,
            _ => null,
        })?.Invoke();
    }

    void _OnReceiveEchoBarStateEvent(EEchoBarState state)
    {
        var fade = Get<AlphaTween>();
        switch (state)
        {
            case EEchoBarState.Hide:
                // Comes before the check for a fade, so the row is locked even where there is no
                // AlphaTween.
                m_scrollRectCenterScale.SetInteractable(false);
                if (fade == null)
                    return;
                (fade.startAlpha, fade.endAlpha) = (1, 0);
                _playTween = fade.PlayTween();
                break;
            case EEchoBarState.Show:
                // A fade that is still running has to die before the alpha is set to 1, or its
                // next step would lower it again.
                _playTween?.Kill();
                _playTween = null;
                m_scrollRectCenterScale.SetInteractable(true);
                if (fade != null)
                    (fade.startAlpha, fade.endAlpha) = (0, 1);
                Group.Alpha = 1;
                break;
        }
    }

    void _OnReceiveNotificationBarEvent(EEchoBarNotificationBar state)
    {
        switch (state)
        {
            case EEchoBarNotificationBar.Sending:
                SayHiNotificationBarPanel.OpenMySelf(new()
                {
                    PageName = SayHiEchoBornPanel.GetPageName(_uiParam.BusinessFromType),
                    GoToOneOnOneChatAction = _uiParam.GoToOneOnOneChatAction,
                    ProgressState = SayHiNotificationBarPanel.ProgressState.Sending,
                });
                break;
            case EEchoBarNotificationBar.Complete:
                // Complete and Fail change a strip that is there but don't open one; Sending does
                // that.
                Strip.Alive()?.ShowComplete();
                break;
            case EEchoBarNotificationBar.Fail:
                Strip.Alive()?.ShowFail();
                break;
            case EEchoBarNotificationBar.None:
                Strip.Alive()?.HideMySelf(true);
                break;
        }
    }
}

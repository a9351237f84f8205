/*
 * Leads the talk about a turn's answers through up to four stretches of time. Enter frees the
 * answers for touching and lets Begin find the stretch that fits the seconds left; Go starts a
 * stretch and sets the panel for it. Update counts m_fTime down and moves on when it falls below
 * zero. Exit takes back the touching and clears what the talk left on players and answers.
 */
using App.Common.Localization;

namespace VoiceRooms;

/// <summary>People talk about the answers of a turn, and judge them.</summary>
public class MedGameTalkWithState(MedCore core) : MedGameState(core)
{
    enum TalkState { starttalking, longpress, counttime, bigcounttime }

    const int Hint = 5, Last = 5;

    /// <summary>Of the phase that is on.</summary>
    float m_fTime;
    TalkState m_eTalkState;

    int Whole => Core.DataMgr.EnvironmentInfo?.Logic.TurnShowAnswersCountDown ?? 40;

    public override void Enter(object[] args)
    {
        Core.SetCouldEndGame(false);
        MedCore.CurMap.SetMapType(MedMap.MapType.None);
        foreach (var player in Core.CharacterMgr.ListPlayer)
            player.PlayIdle(MedCharacter.MyIdleType.wait);
        var panel = MedGamePlayingPanel.Open();
        // Has to come before Begin, which may set the panel to CountDown; afterwards it would
        // replace that.
        panel.SetState(MedGamePlayingPanel.MyEnum.ShowInfo, 60);
        Begin(args.Length > 0 ? (int)args[0] : Whole);
        Core.QuestionUI.SetType(MedQuestionUI.QuestionType.Talk);
        MedCore.CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
        Core.Answers.canTouch = true;
        Core.DataMgr.TalkStart = (float)Time.Now;
    }

    /// <summary>
    /// With Whole at 40: 43 gives starttalking for 3 seconds, 38 longpress for 3, 20 counttime for
    /// 15, and 4 bigcounttime for 4. Exactly 40, as when Enter gets no argument, begins with
    /// longpress.
    /// </summary>
    void Begin(int left)
    {
        if (left > Whole)
            Go(TalkState.starttalking, left - Whole);
        else if (left > Whole - Hint)
            Go(TalkState.longpress, left - Whole + Hint);
        else if (left > Last)
            Go(TalkState.counttime, left - Last);
        else
            Go(TalkState.bigcounttime, left);
    }

    void Go(TalkState state, float seconds)
    {
        (m_eTalkState, m_fTime) = (state, seconds);
        var panel = MedGamePlayingPanel.Open();
        switch (state)
        {
            case TalkState.starttalking:
                panel.ShowInfo(LanguageManager.Instance.GetStringForKey("kivshow_ingame_talking_info_starttalking"));
                break;
            case TalkState.longpress when Core.CharacterMgr.MyIsPlayers:
                panel.ShowInfo(LanguageManager.Instance.GetStringForKey("kivshow_ingame_talking_info_longpress"));
                break;
            case TalkState.longpress:
                panel.HideInfo();
                break;
            case TalkState.counttime:
                Core.SetCouldEndGame(true);
                panel.HideInfo();
                // The panel gets the time to the very end: 15 seconds of this stretch are shown as
                // 20.
                panel.SetState(MedGamePlayingPanel.MyEnum.CountDown, seconds + Last);
                break;
            case TalkState.bigcounttime:
                panel.ShowBigCountDown(seconds);
                break;
        }
    }

    public override void Update()
    {
        Core.CharacterMgr.UpdateInputForProfilePage();
        Core.Answers.Update();
        if ((m_fTime -= Time.Delta) >= 0)
            return;
        // bigcounttime has no case: when it runs out nothing follows here, and the phase has to be
        // left from outside.
        switch (m_eTalkState)
        {
            case TalkState.starttalking:
                Go(TalkState.longpress, Hint);
                break;
            case TalkState.longpress:
                Go(TalkState.counttime, Whole - Hint - Last);
                break;
            // Doesn't pass through Go, as the panel's countdown already included these last
            // seconds.
            case TalkState.counttime:
                (m_eTalkState, m_fTime) = (TalkState.bigcounttime, Last);
                break;
        }
    }

    public override void Exit()
    {
        // The panel may be gone by now, and leaving must work all the same.
        UIManager.Instance.GetUI<MedGamePlayingPanel>(UIType.MedGamePlayingPanel)?.HideFlagPanel(false, true, true);
        Core.Answers.canTouch = false;
        Core.ResetEvaluationPanel();
        foreach (var player in Core.CharacterMgr.ListPlayer)
            player.LoseMedLevel(0);
        Core.Answers.ResetAllNumbers();
    }
}

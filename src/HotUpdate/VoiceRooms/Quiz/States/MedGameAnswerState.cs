/*
 * Counts one question down and ties what people see to the time that is left. Enter reads the
 * question and prepares the stage; on a fresh first turn it lets everybody greet and leaves the
 * board to Update. Update takes the frame time off countdownTime and compares it with thresholds
 * counted back from Whole: board, pad, question, hurry. Flags let each of these steps happen once
 * per question, and Enter resets them, because the same object serves every turn.
 */
namespace VoiceRooms;

/// <summary>A question, and the time to answer it.</summary>
public class MedGameAnswerState(MedCore core) : MedGameState(core)
{
    /// <summary>
    /// Seconds. With Whole at 30, the board follows a greeting at 28.5, the pad opens at 27, the
    /// question shows at 27 (26 on turn 1), and the phone shakes at 3.
    /// </summary>
    const float Reading = 3, Hurry = 3, Logo = 1.5f, UntilThinking = 0.5f;

    static readonly AnimState[] animStates = [AnimState.anim_med_start01, AnimState.anim_med_start02, AnimState.anim_med_start03];

    float countdownTime;
    bool showQuestion, camForce, m_showKeyboard, isCountDownVibrate, isBoardThere;
    int numBinggo, turnId;
    string question;

    float Whole => Core.DataMgr.EnvironmentInfo?.Logic.TurnAnsweringCountDown ?? 30;

    /// <summary>How much time is left when the pad opens.</summary>
    float CamForceTime => Whole - Reading;

    /// <summary>The show's name has to go first.</summary>
    float ShowQuestionTime => CamForceTime - (turnId == 1 ? 1 : 0);

    public override void Enter(object[] args)
    {
        (turnId, question, numBinggo, m_showKeyboard) = ((int)args[0], (string)args[1], (int)args[2], args.Length < 5 || (bool)args[4]);
        // Whoever comes back with 12 seconds left starts at 12; a missing, zero or negative value
        // gives the whole time.
        countdownTime = args.Length > 3 && (int)args[3] is > 0 and var left ? left : Whole;
        (showQuestion, camForce, isCountDownVibrate, isBoardThere) = (false, false, false, false);
        // Without the network the pad of the question before may still be there, with what was said to it.
        if (UIManager.Instance.GetUI<MedGamePlayingPanel>(UIType.MedGamePlayingPanel).Alive() is { } panel)
        {
            panel.HideInfo();
            panel.SetState(MedGamePlayingPanel.MyEnum.ShowInfo, 0);
        }
        Core.SetCouldEndGame(false);
        Core.Med2DUIMachine.Enter(Core.CharacterMgr.MyIsPlayers ? Med2DUIMachine.EStateType.PopKeyboard : Med2DUIMachine.EStateType.Answering);
        Core.VoiceRoomManager?.SendHideInputKeyboardEvent();
        MedCore.CurMap.SetMapType(MedMap.MapType.None);
        // Somebody may have sat down while one still looked at the last result.
        Core.Answers.RegisterAll();
        Core.Answers.HideAll();
        if (turnId == 1)
            Core.SoundMgr.PlayBgmByKey("sound_med_bgm1");
        // With 20 of 30 seconds left the greeting is over, so turn 1 goes straight to the board.
        if (turnId == 1 && countdownTime > CamForceTime)
        {
            Greet();
            return;
        }
        foreach (var player in Core.CharacterMgr.ListPlayer)
            player.BeginToAnswer();
        ShowBoard();
    }

    /// <summary>The round begins: everybody shows that they are there, each in another way than the one before.</summary>
    void Greet()
    {
        MedCore.CurMap.LogoDisappear();
        foreach (var player in Core.CharacterMgr.ListPlayer)
        {
            // The index lives in CharacterMgr and moves on before each use, so neighbours in the
            // list differ: from 0 the players get 1, 2, 0, 1 and so on.
            Core.CharacterMgr.randomStartIndex = (Core.CharacterMgr.randomStartIndex + 1) % animStates.Length;
            player.ClearAnswerData();
            player.Play(animStates[Core.CharacterMgr.randomStartIndex], false, null, () => player.PlayIdle(MedCharacter.MyIdleType.wait));
        }
        Core.SoundMgr.PlaySfxByKey("sound_med_start");
        MedCore.Vibrate(VibrateNativeService.VibrationLevel.Level1);
    }

    void ShowBoard()
    {
        isBoardThere = true;
        var board = Core.QuestionUI;
        board.SetActive(true);
        board.SetType(MedQuestionUI.QuestionType.Answer);
        board.SetTips("");
        board.SetRound(turnId);
        board.SetQuestion(question);
        // The text is set already, but Update uncovers it when ShowQuestionTime is reached.
        board.ShowQuestionOrInfo(false);
        Core.SoundMgr.PlaySfxByKey("sound_med_question");
    }

    public override void Update()
    {
        if (countdownTime < 0)
            return;
        countdownTime -= Time.Delta;
        // The time above still runs, so CamForceTime is reached although nothing below is.
        if (Core.Net.IsEnding)
        {
            // All others have left: nobody is asked anything more.
            if (countdownTime <= CamForceTime)
                Core.SetCouldEndGame(true);
            return;
        }
        if (!isBoardThere && countdownTime <= Whole - Logo)
            ShowBoard();
        if (!isBoardThere)
            return;
        Core.QuestionUI.SetCountdown((int)countdownTime);
        if (countdownTime <= Hurry && !isCountDownVibrate)
        {
            isCountDownVibrate = true;
            MedCore.Vibrate(VibrateNativeService.VibrationLevel.Level5);
        }
        if (!showQuestion && countdownTime <= ShowQuestionTime)
        {
            showQuestion = true;
            Core.QuestionUI.ShowQuestionOrInfo(true);
        }
        // On turn 1 this comes a second before the question. Whoever enters with 10 seconds left
        // gets both in the first frame.
        if (countdownTime > CamForceTime || camForce)
            return;
        camForce = true;
        Core.SetCouldEndGame(true);
        if (m_showKeyboard)
            OpenInput();
        Core.Life.After(UntilThinking, () =>
        {
            // Half a second later the phase may have been left, and the pose would then disturb
            // the next one.
            if (Core.GameMachine.CurrentStateType != StateType || Core.TurnId != turnId)
                return;
            foreach (var player in Core.CharacterMgr.ListPlayer.FindAll(static player => !player.IsSendAnswer))
                player.Play(AnimState.anim_med_think, false, null, null);
        });
    }

    void OpenInput()
    {
        // Whoever has no character here gets no pad, and the camera stays where it is.
        if (Core.CharacterMgr.GetMe() is not { } me)
            return;
        // What rises from below on the phone would hide the pad, and has hidden the question.
        Core.VoiceRoomManager?.SendHideInputKeyboardEvent();
        if (!Core.QuestionUI.SceneObject.ActiveSelf)
            Core.QuestionUI.SetActive(true);
        MedCore.CurMap.CamController.SwitchTarget(me.Avatar.Transform);
        MedCore.CurMap.CamController.SetCameraState(MedCamController.CameraState.Focus);
        Core.VoiceRoomManager?.SettlementState(VoiceRoomManager.EChatAreaStyle.Small);
        var panel = MedGamePlayingPanel.Open();
        panel.SetState(MedGamePlayingPanel.MyEnum.Answer, 0);
        panel.SetBingoCount(numBinggo);
    }

    /// <summary>
    /// In ordinary frames the countdown ends on 0, as -0.02 is cut to 0, so -1 differs from a time
    /// that has just run out.
    /// </summary>
    public override void Exit() => Core.QuestionUI.SetCountdown(-1);
}

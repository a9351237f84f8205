using App.Common.Localization;

namespace VoiceRooms;

/// <summary>People talk about the answers of a turn.</summary>
public class MedGameTalkWithState(MedCore core) : MedGameState(core)
{
    const float Explaining = 5, Ending = 5;

    float left;
    bool isCounting;

    float Whole => Core.DataMgr.EnvironmentInfo?.Logic.TurnShowAnswersCountDown ?? 40;

    public override void Enter(object[] args)
    {
        Core.SetCouldEndGame(false);
        MedCore.CurMap.SetMapType(MedMap.MapType.None);
        foreach (var player in Core.CharacterMgr.ListPlayer)
            player.PlayIdle(MedCharacter.MyIdleType.wait);
        left = args.Length > 0 ? (int)args[0] : Whole;
        isCounting = false;
        var panel = MedGamePlayingPanel.Open();
        panel.SetState(MedGamePlayingPanel.MyEnum.ShowInfo, 0);
        if (Core.CharacterMgr.MyIsPlayers)
            panel.ShowInfo(LanguageManager.Instance.GetStringForKey("kivshow_ingame_talking_info_starttalking"));
        else
            panel.HideInfo();
        Core.QuestionUI.SetType(MedQuestionUI.QuestionType.Talk);
        MedCore.CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
        Core.DataMgr.TalkStart = (float)Time.Now;
    }

    public override void Update()
    {
        Core.CharacterMgr.UpdateInput();
        left -= Time.Delta;
        if (isCounting || left > Whole - Explaining)
            return;
        isCounting = true;
        Core.SetCouldEndGame(true);
        if (left > Ending)
            MedGamePlayingPanel.Open().SetState(MedGamePlayingPanel.MyEnum.CountDown, left);
        else
            MedGamePlayingPanel.Open().ShowBigCountDown(left);
    }

    public override void Exit()
    {
        UIManager.Instance.GetUI<MedGamePlayingPanel>(UIType.MedGamePlayingPanel)?.HideFlagPanel(false, true, true);
        Core.Answers.ResetAllNumbers();
    }
}

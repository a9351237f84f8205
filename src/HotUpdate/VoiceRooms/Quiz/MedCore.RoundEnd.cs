/*
 * Plays the end of a round and passes the result on. GameRoundEnd waits for its gate, clears the
 * screen, finds the winner and either celebrates or pauses briefly before GoToEnd. Celebrate lines
 * up the figures, lets LightUp run the spotlight to the winner and plays the storyboard. LightUp
 * and Dim share lastCharacter: the first leaves the stage dark, so Dim has to follow to restore
 * it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using App.Common.Localization;
using Phase = VoiceRooms.MedGameStateMachine.StateType;
using Show = Kivoro.Kivshow.Protobuf;

namespace VoiceRooms;

// From the last talk to the result: a light runs over all, stops on who has won, and all celebrate.
public partial class MedCore
{
    /// <summary>
    /// The limits bound the waits in Life.Until, so a flag that is never set can't hold up the
    /// result for good. Cast is the number of figures the storyboard takes, and celebrating has as
    /// many entries.
    /// </summary>
    const int GateLimit = 10000, RollLimit = 7000, Cast = 5;
    const string Celebration = "250701075414103100003710";

    /// <summary>In which the light runs over the seats.</summary>
    static readonly int[] lightOrder = [0, 1, 4, 2, 3];
    static readonly string[] celebrating = ["6370060110", "6370060210", "6370060310", "6370060410", "6370060510"];

    /// <summary>On whom the light is.</summary>
    MedCharacter lastCharacter;

    public async Task GameRoundEnd(Show.IMGameRoundResult.Message obj)
    {
        // Those of this round come while the light still runs.
        DataMgr.endAIResultInfo = [];
        // Read before the wait, since the state may have changed by the time it ends.
        bool isNew = GameMachine.CurrentStateType == Phase.MedGameLoadingState;
        await Life.Until(() => CouldEnterEndGame, GateLimit);
        // Whoever was still coming in has found the result already.
        if (CurMap is not { IsLoadFinish: true } map || isNew && !IsInGame)
            return;
        Med2DUIMachine.Enter(Med2DUIMachine.EStateType.HideAllUI);
        map.CamController.SetCameraState(MedCamController.CameraState.Default);
        // If no character is found, winner is null and the round ends with a text and a pause,
        // without light or storyboard.
        var winner = CharacterMgr.GetPlayerFromUid(obj.GameRoundResultInfo.PlayerResultInfos.FirstOrDefault(one => one.Winner)?.PlayerUid);
        var panel = MedGamePlayingPanel.Open();
        panel.HideFlagPanel(true, false, true);
        panel.SetState(MedGamePlayingPanel.MyEnum.ShowInfo, 60);
        QuestionUI.SetType(MedQuestionUI.QuestionType.None);
        CharacterMgr.AllPlay(AnimState.anim_med_win);
        Answers.canTouch = false;
        Answers.HideAll();
        MedEffectPanel.Current?.SetHepaiHeartVisible(false);
        panel.ShowInfo(LanguageManager.Instance.GetStringForKey(winner == null ? "kivshow_aftergame_info_nowinner" : "kivshow_aftergame_info_winner"));
        if (winner == null)
            await Life.Wait(2000);
        else
            await Celebrate(winner);
        GoToEnd(obj);
    }

    async Task Celebrate(MedCharacter winner)
    {
        var cast = new StoryCast(CharacterMgr.World, Life);
        var lineUp = LineUp(winner);
        // LineUp returns either five or one. A winner alone gets the light and the name, but no
        // gathering and no storyboard.
        if (lineUp.Count == Cast)
            cast.Gather([.. lineUp.Select(player => player.Avatar)]);
        await LightUp(winner);
        MedGamePlayingPanel.Open().ShowInfo(TextLooks.Plain(winner.Name));
        await Life.Wait(2000);
        SoundMgr.PlayBgmByKey("sound_med_bgm3");
        MedEffectPanel.Current?.SetNameVisible(false, false);
        if (lineUp.Count == Cast)
            await CharacterMgr.PlayStoryboard(cast, Celebration, celebrating, Dim);
        // The storyboard gets Dim as a callback too. This call covers the way without a
        // storyboard, and after the callback it finds lastCharacter already null.
        Dim();
    }

    /// <summary>A light runs over all in the dark, and stops on one.</summary>
    async Task LightUp(MedCharacter chosen)
    {
        bool rollFinish = false;
        SoundMgr.PlaySfxByKey("sound_med_win1", true);
        // Takes the position to stop at, not the seat, then the number of positions, a call for
        // each step and one for the stop. Only the stop sets rollFinish, which the wait below
        // looks for.
        ScrollSelector.Instance.Play_Spotlight(Array.IndexOf(lightOrder, chosen.SeatIndex), lightOrder.Length, Light, _ =>
        {
            if (Life.HasEnded)
                return;
            AudioPlay.Instance.StopSFX();
            SoundMgr.PlaySfxByKey("sound_med_win2");
            Vibrate(VibrateNativeService.VibrationLevel.Level6);
            rollFinish = true;
        });
        await Life.Until(() => rollFinish, RollLimit);

        void Light(int position)
        {
            // An empty seat is passed over, and the light stays on the one before.
            if (Life.HasEnded || CharacterMgr.GetPlayerFromSeat(lightOrder[position]) is not { } lit)
                return;
            // Only the first one lit turns the dark background on; after that just the layer moves
            // from player to player.
            if (lastCharacter == null)
                lit.ShowDarkBg(true);
            lastCharacter?.SetDarkLayer(false);
            CurMap.SetSpotLightPosition(lit.Avatar.Transform.Position);
            lit.SetDarkLayer(true);
            lastCharacter = lit;
        }
    }

    void Dim()
    {
        // Looks the panel up rather than calling Open, which could bring it up just to hide its
        // text.
        UIManager.Instance.GetUI<MedGamePlayingPanel>(UIType.MedGamePlayingPanel).Alive()?.HideInfo();
        CurMap.HideSpotLight();
        lastCharacter?.ShowDarkBg(false);
        lastCharacter?.SetDarkLayer(false);
        // Must come last, as the lines above still need it. Null also tells the next run to turn
        // the background on again.
        lastCharacter = null;
    }

    /// <summary>Whoever has won, and the others as often as it takes. One alone has nobody to celebrate with.</summary>
    List<MedCharacter> LineUp(MedCharacter winner)
    {
        var others = CharacterMgr.ListPlayer.FindAll(player => player != winner);
        // The others repeat in turn until four places are filled: with A and B the line is winner,
        // A, B, A, B.
        return others.Count == 0 ? [winner] : [winner, .. Enumerable.Range(0, Cast - 1).Select(i => others[i % others.Count])];
    }

    void GoToEnd(Show.IMGameRoundResult.Message obj)
    {
        // An empty id leaves the one already stored.
        if (obj.RoomRound.RoundId != "")
            DataMgr.roundId = obj.RoomRound.RoundId;
        // Hearts, names, levels and numbers are put back before the result state is entered, so
        // nothing of the celebration carries over.
        ResetEvaluationPanel();
        RemoveAllHePaiHearts();
        MedEffectPanel.Current?.SetNameVisible(true, false);
        MedEffectPanel.Current?.SetHepaiHeartVisible(true);
        foreach (var player in CharacterMgr.ListPlayer)
            player.LoseMedLevel(0);
        Answers.ResetAllNumbers();
        // Unlike in ShowMissedResult, no AI tags are passed along, as those of this round arrive
        // separately.
        GameMachine.Enter(MedGameStateMachine.StateType.MedGameEndState, new GameEndInfo
        {
            roomRound = obj.RoomRound, lastTurnPlayerAnswers = [.. obj.LastTurnPlayerAnswers], gameRoundResultInfo = obj.GameRoundResultInfo, userInfo = [.. obj.UserInfo],
        });
    }
}

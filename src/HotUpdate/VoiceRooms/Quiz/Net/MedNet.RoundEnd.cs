/*
 * Plays the end of a round, from the arrival of the result to the end state. GameRoundEnd waits
 * for the gate, clears the stage and lets Celebrate run when there is a winner; GoToEnd then
 * resets the board and hands the result to the state machine. Within Celebrate, LightUp moves a
 * spotlight over the seats and Dim puts it out. IsEnding is true for the whole of this, and
 * lastCharacter remembers who is lit between the steps.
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
public partial class MedNet
{
    /// <summary>
    /// Cast must match the number of entries in celebrating, since each of the cloned avatars takes
    /// one slot of the storyboard.
    /// </summary>
    const int GateLimit = 10000, RollLimit = 7000, Cast = 5;
    const string Celebration = "250701075414103100003710";

    /// <summary>In which the light runs over the seats.</summary>
    static readonly int[] ids = [0, 1, 4, 2, 3];
    static readonly string[] celebrating = ["6370060110", "6370060210", "6370060310", "6370060410", "6370060510"];

    /// <summary>On whom the light is.</summary>
    MedCharacter lastCharacter;

    /// <summary>The round has a result; until it shows, people celebrate.</summary>
    public bool IsEnding { get; private set; }

    /// <summary>
    /// Run through the core's lifetime, because the sequence spans several waits.
    /// </summary>
    void OnOneRoundEndFunc(Show.IMGameRoundResult.Message result) => core.Life.Play(() => GameRoundEnd(result));

    public async Task GameRoundEnd(Show.IMGameRoundResult.Message obj)
    {
        // Those of this round come while the light still runs.
        core.DataMgr.endAIResultInfo = [];
        // Both the early return below and GoToEnd set this back; a new way out of the method has
        // to do so too.
        IsEnding = true;
        // Asked before the wait, because the phase can change during it. Together with IsInGame,
        // checked afterwards, it tells whether this client was only just arriving.
        bool isNew = IsTooEarly(nameof(OnOneRoundEndFunc));
        await core.Life.Until(() => core.CouldEnterEndGame, GateLimit);
        // Whoever was still coming in has found the result already.
        if (MedCore.CurMap is not { IsLoadFinish: true } map || isNew && !core.IsInGame)
        {
            IsEnding = false;
            return;
        }
        core.Med2DUIMachine.Enter(Med2DUIMachine.EStateType.HideAllUI);
        map.CamController.SetCameraState(MedCamController.CameraState.Default);
        // Null when no result is marked as winner or no character is found for it. The text
        // without a winner and a plain pause then take the place of the celebration.
        var highScorePlayer = core.CharacterMgr.GetPlayerFromUid(obj.GameRoundResultInfo.PlayerResultInfos.FirstOrDefault(one => one.Winner)?.PlayerUid);
        var panel = MedGamePlayingPanel.Open();
        panel.HideFlagPanel(true, false, true);
        panel.SetState(MedGamePlayingPanel.MyEnum.ShowInfo, 60);
        core.QuestionUI.SetType(MedQuestionUI.QuestionType.None);
        core.CharacterMgr.AllPlay(AnimState.anim_med_win);
        core.Answers.canTouch = false;
        core.Answers.HideAll();
        MedEffectPanel.Current?.SetHepaiHeartVisible(false);
        panel.ShowInfo(LanguageManager.Instance.GetStringForKey(highScorePlayer == null ? "kivshow_aftergame_info_nowinner" : "kivshow_aftergame_info_winner"));
        if (highScorePlayer == null)
            await core.Life.Wait(2000);
        else
            await Celebrate(highScorePlayer);
        GoToEnd(obj);
    }

    public async Task Celebrate(MedCharacter winner)
    {
        // The line-up is fixed before the light runs, so someone leaving meanwhile does not change
        // its order. With a winner alone it has one entry, no avatars are cloned and the
        // storyboard is skipped.
        var lineUp = LineUp(winner);
        var cast = lineUp.Count == Cast ? core.CharacterMgr.CloneAvatar([.. lineUp]) : null;
        await LightUp(winner);
        MedGamePlayingPanel.Open().ShowInfo(TextLooks.Plain(winner.Name));
        await core.Life.Wait(2000);
        core.SoundMgr.PlayBgmByKey("sound_med_bgm3");
        MedEffectPanel.Current?.SetNameVisible(false, false);
        if (cast != null)
            await core.CharacterMgr.PlayStoryboardAniFiveSlot(cast, Celebration, celebrating, Dim);
        // Dim is also handed to the storyboard, but must be called here for the case without one.
        // A second call finds lastCharacter null and stops early.
        Dim();
    }

    /// <summary>A light runs over all in the dark, and stops on one.</summary>
    public async Task LightUp(MedCharacter chosen)
    {
        // Set by the callback once the light has stopped. The wait at the end also has a limit, so
        // it does not depend on the callback alone.
        bool rollFinish = false;
        core.SoundMgr.PlaySfxByKey("sound_med_win1", true);
        // The selector works with positions in ids, not with seats: a winner in seat 2 is at
        // position 3, and Light(3) turns that back into seat 2. A seat outside ids would give -1.
        ScrollSelector.Instance.Play_Spotlight(Array.IndexOf(ids, chosen.SeatIndex), ids.Length, Light, _ =>
        {
            if (core.Life.HasEnded)
                return;
            AudioPlay.Instance.StopSFX();
            core.SoundMgr.PlaySfxByKey("sound_med_win2");
            MedCore.Vibrate(VibrateNativeService.VibrationLevel.Level6);
            rollFinish = true;
        });
        await core.Life.Until(() => rollFinish, RollLimit);

        void Light(int position)
        {
            // An empty seat is passed over, so the light stays on the last character until an
            // occupied one comes.
            if (core.Life.HasEnded || core.CharacterMgr.GetPlayerFromSeat(ids[position]) is not { } lit)
                return;
            // The background darkens only with the first character lit; after that just the layer
            // moves from one to the next. Dim resets lastCharacter to null, so the next run
            // darkens it again.
            if (lastCharacter == null)
                lit.ShowDarkBg(true);
            lastCharacter?.SetDarkLayer(false);
            MedCore.CurMap.SetSpotLightPosition(lit.Avatar.Transform.Position);
            lit.SetDarkLayer(true);
            lastCharacter = lit;
        }
    }

    public void Dim()
    {
        // The panel is looked up rather than opened, so putting out the light does not bring back
        // a panel that has gone.
        UIManager.Instance.GetUI<MedGamePlayingPanel>(UIType.MedGamePlayingPanel).Alive()?.HideInfo();
        MedCore.CurMap.HideSpotLight();
        if (lastCharacter == null)
            return;
        // Whoever was in the light may have left; it grows bright for the others all the same.
        (lastCharacter.IsLoadFinish ? lastCharacter : core.CharacterMgr.ListPlayer.FirstOrDefault())?.ShowDarkBg(false);
        lastCharacter.SetDarkLayer(false);
        lastCharacter = null;
    }

    /// <summary>Whoever has won, and the others as often as it takes. One alone has nobody to celebrate with.</summary>
    List<MedCharacter> LineUp(MedCharacter winner)
    {
        // The modulo repeats the others until the cast is full: a winner W with A and B gives W,
        // A, B, A, B. No others at all would mean dividing by zero, hence the separate case.
        var others = core.CharacterMgr.ListPlayer.FindAll(player => player != winner);
        return others.Count == 0 ? [winner] : [winner, .. Enumerable.Range(0, Cast - 1).Select(i => others[i % others.Count])];
    }

    void GoToEnd(Show.IMGameRoundResult.Message obj)
    {
        IsEnding = false;
        // An empty id in the result leaves the round id already stored.
        if (obj.RoomRound.RoundId != "")
            core.DataMgr.roundId = obj.RoomRound.RoundId;
        core.ResetEvaluationPanel();
        core.RemoveAllHePaiHearts();
        MedEffectPanel.Current?.SetNameVisible(true, false);
        MedEffectPanel.Current?.SetHepaiHeartVisible(true);
        foreach (var player in core.CharacterMgr.ListPlayer)
            player.LoseMedLevel(0);
        core.Answers.ResetAllNumbers();
        // Entered last, once hearts, levels and numbers have been reset. The lists are copied, so
        // the end state does not share them with the message.
        core.GameMachine.Enter(Phase.MedGameEndState, new GameEndInfo
        {
            roomRound = obj.RoomRound, lastTurnPlayerAnswers = [.. obj.LastTurnPlayerAnswers], gameRoundResultInfo = obj.GameRoundResultInfo, userInfo = [.. obj.UserInfo],
        });
    }
}

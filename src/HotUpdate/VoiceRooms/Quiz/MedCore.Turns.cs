/*
 * Takes a turn from its question through the reveal of the answers to the talk. RefreshQuetionNet
 * starts it, and TurnEndNet plays the reveal as one long sequence of waits: the numbers, then
 * either the scene for all alike, or the medians, the missed medians and the pairs. CouldEnterTalk
 * ties it to EnterTalk: TurnEndNet clears it, OpenTalk sets it, and EnterTalk waits for it, but
 * only up to a limit. When EnterTalk changes the phase before the reveal is over, the pairs still
 * to come get their hearts without a scene.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using App.Common.Localization;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GameEvent;
using Kivoro.Kivshow.Protobuf.GameTurn;
using Phase = VoiceRooms.MedGameStateMachine.StateType;

namespace VoiceRooms;

// From a question to the talk about its answers.
public partial class MedCore
{
    /// <summary>
    /// RevealLimit bounds the wait for the players' answer animations, TalkLimit the wait of
    /// EnterTalk. Neither result is looked at, so an animation that doesn't finish can't hold up
    /// the round.
    /// </summary>
    const int RevealLimit = 8000, TalkLimit = 5000;

    /// <summary>How two who think alike celebrate, by how often they have.</summary>
    static readonly (string Asset, string[] Nodes)[] together =
    [
        ("250617103800103100012310", ["6370020110", "6370020210"]), ("250627071600103100007610", ["6370030110", "6370030210"]), ("250630075818103100008110", ["6370040110", "6370040210"]),
    ];

    public void RefreshQuetionNet(int turnId, string question, int nBingoCount, int nCountTime, bool showKeyboard)
    {
        // Set before the phase changes, so that what the answer phase does on entry finds the new
        // turn here.
        TurnId = turnId;
        GameMachine.Enter(Phase.MedGameAnswerState, turnId, question, nBingoCount, nCountTime, showKeyboard);
    }

    /// <summary>All that the stage shows after the answers. Only then may the talk begin.</summary>
    public async Task TurnEndNet(TurnQuestionInfo questionInfo, IReadOnlyList<TurnPlayerAnswer> l_PlayerAnswers, IReadOnlyList<EventInfo> eventList, bool isReconnect)
    {
        // Cleared before the first await. An EnterTalk that comes during the reveal then waits for
        // OpenTalk instead of finding the value the last turn left.
        CouldEnterTalk = false;
        SetCouldEndGame(false);
        Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Answering);
        CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
        QuestionUI.SetRound((int)questionInfo.TurnId);
        QuestionUI.SetQuestion(questionInfo.QuestionContent);
        QuestionUI.SetType(MedQuestionUI.QuestionType.ShowAll);
        ResetEvaluationPanel();
        var panel = MedGamePlayingPanel.Open();
        panel.SetState(MedGamePlayingPanel.MyEnum.ShowInfo, 60);
        panel.HideInfo();
        // The scores have to be with the players before the numbers are shown below.
        SetScores(l_PlayerAnswers);
        var pairs = PairsOf(eventList);
        // Copies of the first two get dressed while the numbers appear.
        var next = pairs.Count > 0 ? Ready(pairs[0]) : null;
        // Null when the server sent no median. Then no numbers are revealed here, and ShowMedian
        // returns at once.
        var median = Last(GameEventId.EventGetMedian)?.Unpack<PlayerGetMedian>();
        // A player who reconnects gets the numbers without animation, so the wait below is left
        // out too.
        if (median != null && isReconnect)
            ShowAllAnswersNum(median);
        else if (median != null)
            ShowAllAnswers(median);
        if (!isReconnect)
            await Life.Until(() => CharacterMgr.ListPlayer.TrueForAll(static p => !p.PlayShowAnswerAni), RevealLimit);
        foreach (var player in CharacterMgr.ListPlayer)
            player.PlayIdle(MedCharacter.MyIdleType.wait);
        // This event replaces the rest of the sequence: no medians, no pairs. ShowAllAlike opens
        // the talk itself, because the return skips the end of this method.
        if (Last(GameEventId.EventAllPlayerSameAnswer) != null)
        {
            // The copies were made for a pair scene that won't come, so they have to go here.
            next?.Leave();
            await ShowAllAlike();
            return;
        }
        await ShowMedian(median);
        await ShowLoseMedian(Last(GameEventId.EventLoseMedian)?.Unpack<PlayerLoseMedian>());
        // Whoever is in no pair gets zero now; paired players get their count after their own
        // scene.
        foreach (var player in CharacterMgr.ListPlayer.Where(player => !pairs.Exists(pair => pair.One == player || pair.Other == player)))
            ShowHearts(player, 0);
        // The UI is hidden only if at least one scene can still play. It comes back after the
        // loop.
        if (pairs.Count > 0 && !IsLate())
        {
            Med2DUIMachine.Enter(Med2DUIMachine.EStateType.HideAllUI);
            CurMap.SetMapType(MedMap.MapType.HePai);
        }
        // Each pass plays the copies made before it and prepares those of the next pair. With
        // three pairs, the first is prepared above, the second in pass 0, the third in pass 1, and
        // pass 2 prepares none.
        for (int i = 0; i < pairs.Count; i++)
        {
            var (pair, cast) = (pairs[i], next);
            // Asked anew for each pair, as the talk can begin during a scene. If it begins in the
            // first of three, that scene still finishes, pass 1 drops the second pair's copies,
            // and pass 2 finds none; both pairs only get their hearts.
            if (IsLate())
            {
                cast?.Leave();
                next = null;
                ShowHearts(pair.One, pair.Level.InSyncCount);
                ShowHearts(pair.Other, pair.Level.InSyncCount);
                continue;
            }
            // Only the count on the player changes here. The broadcast that refreshes the display
            // follows after the scene, in ShowHearts.
            pair.One.SetHepaiCount(pair.Level.InSyncCount);
            pair.Other.SetHepaiCount(pair.Level.InSyncCount);
            panel.ShowInfo(LanguageManager.Instance.StringFormat("kivshow_ingame_talking_info_tacit", TextLooks.Plain(pair.One.Name), TextLooks.Plain(pair.Other.Name)));
            await Life.Wait(2000);
            panel.HideInfo();
            // Started just before the current scene, whose length gives the next copies time to
            // get dressed.
            next = i + 1 < pairs.Count ? Ready(pairs[i + 1]) : null;
            await ShowHePai(cast, pair.One, pair.Other, pair.Level.InSyncLevel);
            MedEffectPanel.Current?.SetNameVisible(true, false);
            await Life.Wait(800);
            ShowHearts(pair.One, pair.Level.InSyncCount);
            ShowHearts(pair.Other, pair.Level.InSyncCount);
        }
        // Only if the UI is still hidden: a state entered meanwhile, for example by the talk, must
        // stay.
        if (Med2DUIMachine.CurrentStateType == Med2DUIMachine.EStateType.HideAllUI)
            Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Answering);
        CurMap.SetMapType(MedMap.MapType.None);
        OpenTalk();

        // Whoever came in the middle of it sees it from the start, while the others talk already.
        bool IsLate() => GameMachine.CurrentStateType != Phase.MedGamePublishState;

        // When an event is listed more than once, the last one counts; null when there is none.
        Google.Protobuf.WellKnownTypes.Any Last(GameEventId id) => eventList.LastOrDefault(e => e.EventId == (int)id)?.EventBody;
    }

    /// <summary>Those of whom both are there.</summary>
    List<(MedCharacter One, MedCharacter Other, PlayerInSyncLevel Level)> PairsOf(IReadOnlyList<EventInfo> eventList) =>
    [
        .. eventList.Where(static e => e.EventId is >= (int)GameEventId.EventPlayerInSyncLev1 and <= (int)GameEventId.EventPlayerInSyncLev3).Select(static e => e.EventBody.Unpack<PlayerInSyncLevel>())
            .Where(static level => level.PlayerSeats.Count > 1).Select(level => (CharacterMgr.GetPlayerFromSeat(level.PlayerSeats[0]), CharacterMgr.GetPlayerFromSeat(level.PlayerSeats[1]), level))
            .Where(static pair => pair.Item1 != null && pair.Item2 != null),
    ];

    /// <summary>
    /// The caller has to use up the cast, either by playing it in ShowHePai or by calling Leave.
    /// </summary>
    StoryCast Ready((MedCharacter One, MedCharacter Other, PlayerInSyncLevel Level) pair) => CharacterMgr.CloneAvatar(pair.One, pair.Other);

    /// <summary>
    /// Undoes both locks that TurnEndNet sets at its start. Every way through the reveal has to end
    /// here, or EnterTalk waits out its whole limit.
    /// </summary>
    void OpenTalk()
    {
        CouldEnterTalk = true;
        SetCouldEndGame(true);
    }

    void SetScores(IEnumerable<TurnPlayerAnswer> l_PlayerAnswers)
    {
        // Answers from seats where nobody sits now are passed over.
        foreach (var answer in l_PlayerAnswers)
            CharacterMgr.GetPlayerFromSeat(answer.PlayerSeat)?.SetScore(answer.Score, answer.GiveUp);
    }

    /// <summary>
    /// Starts the animations without waiting for them; TurnEndNet then waits until no player has
    /// PlayShowAnswerAni set.
    /// </summary>
    void ShowAllAnswers(PlayerGetMedian medianPlayer)
    {
        foreach (var player in CharacterMgr.ListPlayer)
            player.ShowAnswerAni(IsMed(medianPlayer, player));
        Vibrate(VibrateNativeService.VibrationLevel.Level1);
    }

    /// <summary>At once, for who comes later.</summary>
    void ShowAllAnswersNum(PlayerGetMedian medianPlayer)
    {
        foreach (var player in CharacterMgr.ListPlayer)
            player.ShowAnswerNum(IsMed(medianPlayer, player));
    }

    /// <summary>
    /// Compares seats, not users, and several seats can hold the median at once.
    /// </summary>
    static bool IsMed(PlayerGetMedian medianPlayer, MedCharacter player) => medianPlayer.PlayerSeats.Contains(player.SeatIndex);

    async Task ShowAllAlike()
    {
        CurMap.SetMapType(MedMap.MapType.HePai);
        SoundMgr.PlaySfxByKey("sound_med_firework");
        PlayEffect("vfx_fireworks", default, 4);
        // Scheduled, not awaited, so the second burst doesn't hold back the opening of the talk.
        Life.After(2.87f, () => PlayEffect("vfx_fireworks", default, 4));
        CharacterMgr.AllPlay(AnimState.anim_med_allmed);
        await Life.Wait(1900);
        OpenTalk();
    }

    async Task ShowMedian(PlayerGetMedian median)
    {
        // Covers null as well as an empty list, so a turn without a median costs neither sound nor
        // time.
        if (median is not { PlayerSeats.Count: > 0 })
            return;
        // FindAll makes a list of its own, so players may come or go during the waits without
        // breaking the loop. Each one adds half a second: three take 1.5 seconds, and 2 more
        // follow the sound.
        foreach (var player in CharacterMgr.ListPlayer.FindAll(p => median.PlayerSeats.Contains(p.SeatIndex)))
        {
            player.LoseMedLevel(0);
            await Life.Wait(500);
            player.Play(AnimState.anim_med_getmed, false, null, () => player.PlayIdle(MedCharacter.MyIdleType.wait));
        }
        SoundMgr.PlaySfxByKey("sound_med_getmed");
        await Life.Wait(2000);
    }

    async Task ShowLoseMedian(PlayerLoseMedian missed)
    {
        if (missed is not { PlayerSeats.Count: > 0 })
            return;
        // Unlike in ShowMedian, all of them play at the same time, and one wait at the end covers
        // them.
        foreach (int seat in missed.PlayerSeats)
        {
            if (CharacterMgr.GetPlayerFromSeat(seat) is not { } player)
                continue;
            player.Play(AnimState.anim_med_lossmed, false, null, () => player.PlayIdle(MedCharacter.MyIdleType.wait));
            // A seat without an entry, or with level 0, plays the animation but shows no level.
            if (missed.PlayerLoseMedianLeaveMap.TryGetValue(seat, out int level) && level > 0)
                player.LoseMedLevel(level);
        }
        CurMap.SetMapType(MedMap.MapType.Loss);
        SoundMgr.PlaySfxByKey("sound_med_lossmed");
        await Life.Wait(2500);
    }

    /// <summary>Two who answered alike celebrate before a camera of their own.</summary>
    async Task ShowHePai(StoryCast cast, MedCharacter one, MedCharacter other, int nLevel)
    {
        // Levels 1 to 3 pick entries 0 to 2, and any other level falls back to the first: level 3
        // takes together[2], level 4 takes together[0].
        var (asset, nodes) = together[nLevel is > 0 and <= 3 ? nLevel - 1 : 0];
        SoundMgr.PlayBgmByKey("sound_med_bgm2");
        SoundMgr.PlaySfxByKey("sound_med_compatible");
        await CharacterMgr.PlayStoryboardAni(cast, asset, nodes);
        CurMap.CamController.SetHepaiActive(false);
        // Sent once the scene has played and its camera is off, so the hearts appear on the
        // ordinary stage.
        Messenger.Broadcast(MsgType.MedHepaiHeartAppear, one.Uid, other.Uid);
        await Life.Wait(200);
        SoundMgr.PlayBgmByKey("sound_med_bgm1");
    }

    /// <summary>
    /// Keeps the count on the player and tells the display; setting the count alone doesn't send
    /// the message.
    /// </summary>
    static void ShowHearts(MedCharacter player, int count)
    {
        player.SetHepaiCount(count);
        Messenger.Broadcast(MsgType.MedRefreshHepaiFlag, player.Uid, count);
    }

    public async Task EnterTalk()
    {
        // Goes on after TalkLimit even if the reveal isn't done. Entering the talk below is then
        // what makes TurnEndNet cut its remaining pairs short.
        await Life.Until(() => CouldEnterTalk, TalkLimit);
        GameMachine.Enter(Phase.MedGameTalkWithState);
    }
}

/*
 * Runs the result screen of a round, from filling the cards to the return to choosing a topic.
 * SetData puts winners first, gives players and cards to MedResultRenderer in the same order, and
 * starts ProcessResult. That timed sequence shows the closest pairs, then the tags, and at last
 * sets off the countdown that Update ticks. Both the back button and the end of the countdown
 * leave through OnBtnBack. OnClose takes back what was changed on the shared map: the stage, the
 * cameras and the shadow settings. Cards and characters are matched by seat.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using App.Common.Localization;
using Kivoro.Base.Protobuf;
using Kivoro.Kivshow.Protobuf.GameRoundResult;

namespace VoiceRooms;

/// <summary>Everybody on a card of their own: who has won, who thinks most alike, and what each is called from now on.</summary>
public class MedResultPanel : UIPanelViewRef<APP.MedResultPanelRef>
{
    const string Page = "PageKivShowSettle", Stage = "MedSettlementPrefab", Stars = "vfx_HPDD";
    /// <summary>
    /// Seconds until the panel goes back by itself.
    /// </summary>
    const int BackAfter = 50;
    /// <summary>In seconds: on, off, on, off, stars; and before the stars of each later pair.</summary>
    static readonly float[] highlightTimes = [0.2f, 0.2f, 0.3f, 0.2f, 0.8f, 1];

    GameEndInfo gameEndInfo;
    GameRoundResultInfo resultInfo;
    List<PlayerResultInfo> listResult = [];
    List<CellMedMatcher> listItem = [];
    MedResultRenderer m_resultRenderer;
    MedCore core;
    SceneObject stage;
    int countDown;
    float duration;
    bool startCountDown;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ButtonBack.OnClick.Add(OnBtnBack);
        this.Life.Hear<string>(MsgType.MedResultShowLike, OnShowLike);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        core = MedCore.Instance;
        gameEndInfo = (GameEndInfo)args[0];
        resultInfo = gameEndInfo.gameRoundResultInfo;
        MedGameLoadingState.IsSeen(gameEndInfo.roomRound.RoundId);
        stage = MedCore.CurMap.MapObj.Transform.Find(Stage).SceneObject;
        stage.SetActive(true);
        SetShadowCamera(stage.Transform.Position, 0);
        core.Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Settlement);
        // Sorting keeps the order of equals.
        listResult = [.. resultInfo.PlayerResultInfos.OrderByDescending(static one => one.Winner)];
        listItem = [.. viewRef.GroupMatch.GetAllInChildren<CellMedMatcher>()];
        viewRef.Empty1.SetActive(true);
        viewRef.Empty2.SetActive(true);
        m_resultRenderer = Get<MedResultRenderer>();
        // Player i goes on card i, the same pairing as in the loop below, and players beyond the
        // last card get no figure. A player without a user card is passed as null and leaves the
        // slot empty.
        m_resultRenderer.Init(core, stage.Transform, [.. listItem.Select(static card => card.Transform)], [.. listResult.Take(listItem.Count).Select(one => (one.PlayerSeat, CardOf(one.PlayerUid)))]);
        for (int i = 0; i < listItem.Count; i++)
        {
            // Surplus cards are set too, with no result and an empty name, then hidden: with six
            // cards and four players that is cards 4 and 5.
            listItem[i].SetData(core, i < listResult.Count ? listResult[i] : null, gameEndInfo.roomRound, i < listResult.Count && IsLiked(listResult[i].PlayerUid), i, i < listResult.Count ? CardOf(listResult[i].PlayerUid)?.NickName : "");
            if (i >= listResult.Count)
                listItem[i].HideAll();
        }
        if (gameEndInfo.playerResultAITags.Count > 0)
        {
            // Stored before the broadcast, so that listeners find the tags when they are told.
            core.DataMgr.endAIResultInfo = gameEndInfo.playerResultAITags;
            Messenger.Broadcast(MsgType.MedEndAIResult);
        }
        // Comes after the cards, the renderer and the results are set, as the sequence uses them
        // all. It isn't awaited, so the page is tracked at once.
        this.Life.Play(ProcessResult);
        BusinessTrackHelper.ExposePage(core.GetCommonTrackParam(Page, gameEndInfo.roomRound).SetParam("quit_num", resultInfo.PlayerResultInfos.Count(static one => one.QuitMidway)));
    }

    /// <summary>Shadows fall where the players stand now, if the stage has a camera of its own for them.</summary>
    public static void SetShadowCamera(Vector3 avatarBirthPosition, float orthoOffset)
    {
        // A map without such a camera is only logged, so callers needn't check for one.
        if (SceneObject.Find("ShadowCamera").Alive()?.Get<SetShadows>() is not { } shadows)
        {
            YLog.Med("ShadowCamera not found");
            return;
        }
        (shadows.avatarBirthPosition, shadows.useCustomStatic, shadows.orthoOffset) = (avatarBirthPosition, true, orthoOffset);
    }

    UserInfo CardOf(string uid) => gameEndInfo.userInfo.Find(card => card.Uid == uid);

    /// <summary>
    /// The map goes from the liked player to the uids of those who like them; a player missing from
    /// it has no likes.
    /// </summary>
    bool IsLiked(string uid) => resultInfo.PlayerLikeMap.TryGetValue(uid, out var fans) && fans.Uid.Any(DataManager.IsMe);

    void OnShowLike(string uid)
    {
        if (CardOf(uid) is { } card)
            UIManager.Instance.ShowMessage(LanguageManager.Instance.StringFormat("ludo_resultpage_toast_like", TextLooks.Plain(card.NickName)));
    }

    void PlayEndAnim()
    {
        foreach (var one in resultInfo.PlayerResultInfos)
            m_resultRenderer.PlayAvatarAnim(one.PlayerSeat, one.Winner ? AnimState.anim_med_end_win : AnimState.anim_med_end_idle);
    }

    /// <summary>First who thinks most alike, one pair after the other, then what each is called; only then can one leave.</summary>
    async Task ProcessResult()
    {
        // Stays hidden until the sequence is through, so the button can't cut it short.
        viewRef.ButtonBack.SceneObject.SetActive(false);
        viewRef.TipBg.SetActive(true);
        core.SoundMgr.PlayBgmByKey("sound_med_bgm4");
        Tell(LanguageManager.Instance.GetStringForKey("kivshow_aftergame_info_bestpartner"));
        PlayEndAnim();
        await this.Life.Wait(1000);
        var pairs = resultInfo.RoundInSyncPlayerInfos;
        // Ties all count: with 3, 5 and 5 in sync, both pairs with 5 are shown, as numbers 1 and
        // 2. With no pairs the condition is never run, so Max doesn't meet an empty list.
        var best = pairs.Where(pair => pair.InSyncCount == pairs.Max(static one => one.InSyncCount)).ToList();
        for (int matchNum = 1; matchNum <= best.Count; matchNum++)
            await ShowPair(best[matchNum - 1].PlayerSeats[0], best[matchNum - 1].PlayerSeats[1], matchNum, best.Count);
        await this.Life.Wait(1000);
        foreach (var card in listItem)
        {
            card.viewRef.Group.SetActive(false);
            card.ShowAITag();
            card.SetBtnGroupVisible(true);
        }
        Tell(LanguageManager.Instance.GetStringForKey("kivshow_aftergame_info_result"));
        await this.Life.Wait(2000);
        viewRef.ButtonBack.SceneObject.SetActive(true);
        viewRef.TipBg.SetActive(false);
        (countDown, startCountDown) = (BackAfter, true);
        // Shows the full 50 now, as Update first writes after more than a second.
        ShowCountDown();
        // The map's cameras stay off from here until OnClose turns them on again.
        MedCore.CurMap.CamController.SetAllCameraEnabled(false);
    }

    async Task ShowPair(int seat1, int seat2, int matchNum, int all)
    {
        CellMedMatcher[] cards = [.. listItem.Where(card => card.Seat == seat1 || card.Seat == seat2)];
        var (one, other) = (m_resultRenderer.GetCharacter(seat1), m_resultRenderer.GetCharacter(seat2));
        // A pair is shown only if both seats have a card and a character; otherwise it is passed
        // over without any wait.
        if (cards.Length < 2 || one == null || other == null)
            return;
        // Awaited first, so that the pair's animation, the text and the vibration come together
        // with the stars.
        await Highlight(cards, matchNum, highlightTimes);
        one.Play(AnimState.anim_med_end_compatible, false, null, null);
        other.Play(AnimState.anim_med_end_compatible, false, null, null);
        // The number is left out for a single pair; two pairs are told as "1" and "2".
        Tell(LanguageManager.Instance.StringFormat("kivshow_aftergame_info_morebestpartner", all > 1 ? matchNum.ToString() : "", TextLooks.Plain(one.Name), TextLooks.Plain(other.Name)));
        UpdateMatcher(seat1, seat2);
        MedCore.Vibrate(VibrateNativeService.VibrationLevel.Level5);
        await this.Life.Wait(1000);
    }

    /// <summary>The first pair blinks before its stars come.</summary>
    async Task Highlight(CellMedMatcher[] cards, int matchNum, float[] times)
    {
        if (matchNum == 1)
        {
            core.SoundMgr.PlaySfxByKey("sound_med_win1");
            // Each time is waited before its change, and 1 - i % 2 gives styles 1, 0, 1, 0. With
            // the usual times they change at 0.2, 0.4, 0.7 and 0.9 seconds, and the stars follow
            // at 1.7.
            for (int i = 0; i < 4; i++)
            {
                await Wait(times[i]);
                SetStyle(1 - i % 2);
            }
            AudioPlay.Instance.StopSFX();
            await Wait(times[4]);
        }
        else
        {
            await Wait(times[5]);
        }
        SetStyle(1);
        core.SoundMgr.PlaySfxByKey("sound_med_win2");
        foreach (var card in cards)
            MedEffectManager.Instance.PlayEffectSetScale(Stars, core.DataMgr.GetAssetPathByKey(Stars), default, default, new(0.7f), card.Transform, 0.8f);

        // Life.Wait counts in milliseconds, so 0.2 becomes 200.
        Task Wait(float seconds) => this.Life.Wait((int)(seconds * 1000));
        void SetStyle(int style) => Array.ForEach(cards, card => card.SetStyle(style));
    }

    /// <summary>Three pairs one after the other, to try other times in seconds.</summary>
    public async Task Play(float time1, float time2, float time3, float time4, float time5, float time6)
    {
        // Needs at least five cards, as index 4 is used, and the core from SetData, through which
        // Highlight plays its sounds. Blinks and stars are all it shows: no names or character
        // animations.
        listItem = [.. viewRef.GroupMatch.GetAllInChildren<CellMedMatcher>()];
        listItem.ForEach(static card => card.SetStyle(0));
        int matchNum = 1;
        foreach (var (one, other) in new[] { (1, 2), (0, 3), (2, 4) })
            await Highlight([listItem[one], listItem[other]], matchNum++, [time1, time2, time3, time4, time5, time6]);
    }

    /// <summary>Each card tells the partner's name.</summary>
    public void UpdateMatcher(int seat1, int seat2)
    {
        // Either both cards change or neither does, so nobody is shown with a partner who has no
        // card.
        if (listItem.Find(card => card.Seat == seat1) is not { } one || listItem.Find(card => card.Seat == seat2) is not { } other)
            return;
        one.UpdateMatcher(seat2, m_resultRenderer.GetCharacter(seat2)?.Name ?? "");
        other.UpdateMatcher(seat1, m_resultRenderer.GetCharacter(seat1)?.Name ?? "");
        one.SetStyle(1);
        other.SetStyle(1);
    }

    void Tell(string text)
    {
        viewRef.TextTip.Text = text;
        // Lays out the tip's parent again at once, since the new text may have another length.
        Layout.Rebuild((RectTransform)viewRef.TextTip.Transform.Parent);
    }

    void ShowCountDown() => viewRef.TextBack.Text = LanguageManager.Instance.StringFormat("kivshow_aftergame_info_back", countDown.ToString());

    void Update()
    {
        // Time is gathered only while the countdown runs, and a tick comes when more than a second
        // has built up. What is over is dropped, so ticks are slightly longer than a second.
        if (!startCountDown || (duration += Time.Delta) <= 1)
            return;
        duration = 0;
        // Zero is still shown and the next tick leaves: from 50 that makes 51 ticks.
        if (--countDown < 0)
            OnBtnBack();
        else
            ShowCountDown();
    }

    void OnBtnBack()
    {
        // Stopped first, so that Update can't ask to leave a second time.
        startCountDown = false;
        core.GameMachine.Enter(MedGameStateMachine.StateType.MedGameChooseTopicState, gameEndInfo);
    }

    public override void OnClose()
    {
        base.OnClose();
        // The null checks let the panel close even if SetData never set these or the map has
        // already gone.
        m_resultRenderer.Alive()?.Dispose();
        stage.Alive()?.SetActive(false);
        MedCore.CurMap?.CamController?.SetAllCameraEnabled(true);
        SetShadowCamera(default, 4);
    }
}

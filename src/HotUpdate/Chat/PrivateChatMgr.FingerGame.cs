/*
 * Runs one round of rock, paper, scissors between the two people of the chat. An invitation starts
 * it through StartFingerGuessing, or waits in PendingInviteData for StartPending; a tap on the
 * bubble asks the server to accept, and the result comes back through InviteeAccept, which shows
 * the hands. StopFingerGuessing ends the round after the result animation, on a timeout or when
 * the chat closes. _inviteData is set while a round runs, _resultData once its result is in, and
 * Report tells the host about the steps. Separately, CheckResources fetches the animation and then
 * reports it ready.
 */
using System;
using System.Collections;
using Newtonsoft.Json;
using PlayType = PrivateChatMgr.ResultData.RockPaperScissorsPlayType;
using ResultType = PrivateChatMgr.ResultData.RockPaperScissorsResultType;

// Rock, paper, scissors.
public partial class PrivateChatMgr
{
    const int Started = 1, GivenUp = 2, Showing = 3, Finished = 4;

    /// <summary>A result that nobody acts out still ends the game.</summary>
    const float LongestResult = 8;

    /// <summary>
    /// Upper limit for an invitation's timeout: CheckParams takes 1 to 3600 and refuses 0 and 3601.
    /// </summary>
    const int LongestInvite = 3600;

    /// <summary>It came before the chat had begun.</summary>
    public InviteData PendingInviteData;

    InviteData _inviteData;
    ResultData _resultData;
    /// <summary>
    /// _timeout serves two waits in turn, first for the invitation to run out, then for the result
    /// to be acted out; starting one stops the other.
    /// </summary>
    Routine _timeout, _checking;

    static void Warn(string text) => PrivateChatUtilities.LogWarning(text);

    static T ReadGame<T>(string json, string operation) where T : class
    {
        if (string.IsNullOrEmpty(json))
        {
            Warn($"{operation} called with empty json.");
            return null;
        }
        try
        {
            return Json.Read<T>(json);
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException)
        {
            Warn($"{operation} failed to deserialize json: {json}, e: {e}");
            return null;
        }
    }

    public void OnFingerGuessInvite(string json)
    {
        if (ReadGame<InviteData>(json, nameof(OnFingerGuessInvite)) is { } invite)
            StartFingerGuessing(invite);
    }

    public void OnFingerGuessResult(string json)
    {
        if (ReadGame<ResultData>(json, nameof(OnFingerGuessResult)) is { } result)
            InviteeAccept(result);
    }

    static bool CheckParams(InviteData invite)
    {
        // Before the chat has start info, friend is null and matches neither uid, so an invitation
        // that early is refused here and doesn't become pending.
        string me = DataManager.GetMyUid(), friend = Model.FriendUid;
        string between = $" is not in inviter or invitee. Inviter: {invite.inviter_uid}, Invitee: {invite.invitee_uid}";
        // The first rule that fails gives the reason, and later ones rely on the earlier: the uids
        // are compared after both are known to be filled.
        string wrong =
            string.IsNullOrEmpty(invite.round_id) ? "round_id is null or empty."
            : invite.timeout is < 1 or > LongestInvite ? "timeout is not valid."
            : invite.timestamp < 1 ? "timestamp is not valid."
            : string.IsNullOrEmpty(invite.inviter_uid) ? "inviter_uid is null or empty."
            : string.IsNullOrEmpty(invite.invitee_uid) ? "invitee_uid is null or empty."
            : me != invite.inviter_uid && me != invite.invitee_uid ? $"selfUid {me}{between}"
            : friend != invite.inviter_uid && friend != invite.invitee_uid ? $"friendUid {friend}{between}"
            : null;
        if (wrong != null)
            Warn("CheckParams failed: " + wrong);
        return wrong == null;
    }

    public void StartFingerGuessing(InviteData invite)
    {
        const string Failed = "StartFingerGuessing failed: ";
        if (!CheckParams(invite))
        {
            Warn(Failed + "CheckParams returned false.");
            return;
        }
        // Checked for pending invitations too, as StartPending comes through here: one that ran
        // out while waiting is dropped.
        if (invite.IsTimeout)
        {
            Warn(Failed + "inviteData is timeout.");
            return;
        }
        if (!IsInChatState)
        {
            PendingInviteData = invite;
            Warn(Failed + "not in ChatState.");
            return;
        }
        if (_inviteData != null)
        {
            Warn(Failed + "already in finger guessing state.");
            return;
        }
        // Set first, because ShowBubble and Report read it and the timer ends at once when it is
        // null.
        _inviteData = invite;
        Act(PassiveAniTrigger.FingerGamePrepare, invite.inviter_uid);
        ShowBubble();
        Report(Started);
        CoroutineUtility.StopCoroutine(_timeout);
        _timeout = CoroutineUtility.StartCoroutine(FingerGameTimer());
    }

    public void StartPending()
    {
        if (PendingInviteData is not { } invite)
        {
            Warn("StartPending called but PendingInviteDate is null.");
            return;
        }
        // Emptied before the start, since StartFingerGuessing puts the invitation back if the chat
        // is still not in its state.
        PendingInviteData = null;
        StartFingerGuessing(invite);
    }

    static void Act(PassiveAniTrigger trigger, string uid) => CoroutineUtility.StartCoroutine(ChatAnimationMgr.Instance.Play(ChatConf.Instance.GetEventInfo(trigger, uid)));

    static FingerGuessBubble Bubble => PrivateChatScene.Instance.Alive() is { } scene ? scene.fingerGuessBubble : null;

    void ShowBubble()
    {
        // The pattern checks the bare reference; != null can go through Unity's own comparison,
        // which also treats a destroyed object as null.
        if (Bubble is { } bubble && bubble != null)
            bubble.Show(PrivateChatViewMgr.Instance.friendAvatarView?.Avatar, DataManager.IsMe(_inviteData.invitee_uid), _inviteData);
    }

    static FingerGuessHands Hands => PrivateChatScene.Instance.Alive()?.fingerGuessHands.Alive();

    static void HideBubble(bool atOnce = false)
    {
        if (Bubble is not { } bubble || bubble == null)
            return;
        bubble.Hide();
        if (atOnce)
            bubble.AbortHide();
    }

    void Report(int state, InviteData invite = null, ResultData result = null)
    {
        // StopFingerGuessing passes the invite because it has cleared the field by then; without
        // an argument a round must be running. Without a result the three result values go out as
        // 0.
        invite ??= _inviteData;
        PrivateChatNet.Instance.NotifyNaFingerGameStateChanged(new()
        {
            state = state,
            roundId = invite.round_id,
            inviterUid = invite.inviter_uid,
            inviteeUid = invite.invitee_uid,
            myResult = result?.my_result ?? 0,
            myPlay = result?.my_play ?? 0,
            peerPlay = result?.peer_play ?? 0,
        });
    }

    IEnumerator FingerGameTimer()
    {
        while (_inviteData != null && !_inviteData.IsTimeout)
            yield return null;
        // Forgotten before StopFingerGuessing is called, which would otherwise stop the very
        // routine it is running in.
        _timeout = null;
        if (_inviteData == null)
            yield break;
        Warn("FingerGameTimer: invite timeout.");
        StopFingerGuessing(false);
    }

    public void OnClickFingerGuessBubble()
    {
        if (_inviteData == null)
        {
            Warn("OnClickFingerGuessBubble called but not in finger guessing state.");
            return;
        }
        // Changes no state here: the round goes on waiting, and can still time out, until the
        // result message reaches InviteeAccept.
        PrivateChatNet.Instance.RequestServerFingerGuessAccept(_inviteData.round_id);
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PagePrivateLetterChat").SetCard("accept_mora_card").SetParam("round_id", _inviteData.round_id));
    }

    static bool CheckResultParams(ResultData result)
    {
        string wrong =
            string.IsNullOrEmpty(result.round_id) ? "round_id is null or empty."
            : result.my_result is not (ResultType.ROCK_PAPER_SCISSORS_RESULT_TYPE_WIN or ResultType.ROCK_PAPER_SCISSORS_RESULT_TYPE_LOSE) ? $"my_result is {result.my_result}."
            : result.my_play == 0 ? "my_play is default."
            : result.peer_play == 0 ? "peer_play is default."
            : null;
        if (wrong != null)
            Warn("CheckResultParams failed: " + wrong);
        return wrong == null;
    }

    public void InviteeAccept(ResultData result)
    {
        if (!CheckResultParams(result))
        {
            Warn("InviteeAccept failed: CheckResultParams returned false.");
            return;
        }
        if (_inviteData == null)
        {
            // It is over before the chat has begun.
            if (PendingInviteData?.round_id == result.round_id)
                PendingInviteData = null;
            Warn("InviteeAccept called but not in finger guessing state.");
            return;
        }
        if (_inviteData.round_id != result.round_id)
        {
            Warn($"InviteeAccept called with different round_id. Expected: {_inviteData.round_id}, Received: {result.round_id}");
            return;
        }
        // From here on StopFingerGuessing reports the round as finished and not as given up.
        _resultData = result;
        // Removed first so that a second result for the same round doesn't register the listener
        // twice.
        Messenger.RemoveListener<ChatEventInfo>(MsgType.OnFingerGameRetAnimFinished, OnFingerGameRetAnimFinished);
        Messenger.AddListener<ChatEventInfo>(MsgType.OnFingerGameRetAnimFinished, OnFingerGameRetAnimFinished);
        string me = DataManager.GetMyUid();
        Act(Hand(result.my_play, result.IsWon), me);
        // One side's win is the other's loss, so the friend's hand takes the opposite of IsWon.
        Act(Hand(result.peer_play, !result.IsWon), Model.GetOtherUid(me));
        HideBubble();
        Hands?.Show(result.my_play, result.peer_play, result.IsWon);
        Report(Showing);
        // The invitation's timer has to go, or it could end the round in the middle of the
        // animation when the invitation runs out.
        CoroutineUtility.StopCoroutine(_timeout);
        _timeout = CoroutineUtility.YieldTimeAction(LongestResult, () => StopFingerGuessing(false));
    }

    static PassiveAniTrigger Hand(PlayType play, bool isWon)
    {
        // A play other than rock and scissors counts as paper; CheckResultParams has refused 0
        // before.
        var won = play switch
        {
            PlayType.ROCK_PAPER_SCISSORS_PLAY_TYPE_ROCK => PassiveAniTrigger.FingerGameResult_Rock_Win,
            PlayType.ROCK_PAPER_SCISSORS_PLAY_TYPE_SCISSORS => PassiveAniTrigger.FingerGameResult_Scissors_Win,
            _ => PassiveAniTrigger.FingerGameResult_Paper_Win,
        };
        // Relies on PassiveAniTrigger listing the three losses right after the three wins in the
        // same order, so a loss lies 3 further: lost scissors are 14 + 3 = 17,
        // FingerGameResult_Scissors_Lose. A new name between them would break this.
        return isWon ? won : won + 3;
    }

    void OnFingerGameRetAnimFinished(ChatEventInfo info)
    {
        // The first result animation to finish, mine or the friend's, ends the round; the second
        // then finds no round.
        if (_inviteData != null && ChatConf.IsFingerGameResultAnim(info.passiveAniTrigger))
            StopFingerGuessing(false);
    }

    /// <param name="isByExit">The chat goes: nobody is told.</param>
    public void StopFingerGuessing(bool isByExit)
    {
        if (_inviteData == null)
        {
            if (!isByExit)
                Warn("StopFingerGuessing called but not in finger guessing state.");
            return;
        }
        // Kept in locals and cleared at once, so that a call made from within the steps below
        // finds no round and returns.
        var (invite, result) = (_inviteData, _resultData);
        (_inviteData, _resultData) = (null, null);
        CoroutineUtility.StopCoroutine(_timeout);
        _timeout = null;
        Messenger.RemoveListener<ChatEventInfo>(MsgType.OnFingerGameRetAnimFinished, OnFingerGameRetAnimFinished);
        Hands?.Hide();
        if (isByExit)
        {
            HideBubble(true);
            return;
        }
        if (result != null)
        {
            Report(Finished, invite, result);
            return;
        }
        var inviter = PrivateChatViewMgr.Instance.GetAvatarView(invite.inviter_uid);
        // No result came, so the inviter may still be in the waiting animation; the pose is reset
        // just when that asset is the one playing, so that a newer action isn't cut off.
        if (ChatActionCtrlMgr.IsPlayingSame(inviter?.PassiveCtrl, inviter?.PassiveCtrl.CurrentEventInfo, ChatConf.FingerGuessAnimAssetId))
        {
            inviter.PassiveCtrl.Stop(false, "");
            ChatActionCtrlMgr.SetDefaultPose(invite.inviter_uid, false);
        }
        HideBubble();
        Report(GivenUp, invite);
    }

    public void StartCheckResources()
    {
        StopCheckResources();
        _checking = CoroutineUtility.StartCoroutine(CheckResources());
    }

    public void StopCheckResources()
    {
        CoroutineUtility.StopCoroutine(_checking);
        _checking = null;
    }

    IEnumerator CheckResources()
    {
        // With null there is nothing to wait for and ready is told at once. A failed download ends
        // without telling, and nothing here tries again.
        if (PreDownload(ChatConf.FingerGuessAnimAssetId) is { } download)
        {
            while (!download.IsDone)
                yield return null;
            if (!download.Succeeded)
            {
                Warn($"ChcekResources failed. Status: Failed, Error: {download.Error}");
                yield break;
            }
        }
        PrivateChatNet.Instance.NotifyNaFingerGameResourcesReady();
    }

    /// <summary>The running download, or null when there is nothing to fetch.</summary>
    public static PackageDownloader PreDownload(string assetId)
    {
        string where = $"[PreDownload{assetId}]", path = AssetUtility.LoadAssetItemResourcePath(assetId, 0);
        if (path == "" || ResourcesMgr.CreateBundleDownloader(path, int.MaxValue) is not { } download)
        {
            Warn($"{where}CreateBundleDownloader failed. path: {path}");
            return null;
        }
        if (download.TotalCount < 1)
        {
            PrivateChatUtilities.Log($"{where}No need to download. path: {path}.");
            return null;
        }
        PrivateChatUtilities.Log($"{where}Begin. path: {path}. TotalDownloadCount: {download.TotalCount}, TotalDownloadBytes: {download.TotalBytes}");
        // Runs on without being waited for; the caller watches IsDone and Succeeded.
        download.Begin();
        return download;
    }
}

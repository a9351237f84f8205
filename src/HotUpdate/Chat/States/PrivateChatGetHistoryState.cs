/*
 * Fetches what the conversation last held and picks the state that follows. Enter sends four
 * requests at once: actions and echoes come back through callbacks made by Take, while the invite
 * and the result of the finger game are awaited in turn by a coroutine. Update polls the flags
 * these set, and gives up waiting when the time runs out. The game's data is static because the
 * chat state reads it through NeedRestoreHistoryFingerGuess and TakeInvite after this state has
 * been left.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using App.Modules.Chat.PrivateChat.Net;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>Asks for the last action, echo and game of the conversation, for some seconds at most.</summary>
public class PrivateChatGetHistoryState(PrivateChatStateMachine machine) : PrivateChatState(machine)
{
    /// <summary>
    /// Counted down in Update by the frame time. At zero the chat goes on to restoring poses with
    /// whatever has arrived by then.
    /// </summary>
    const float SafeTime = 5;

    /// <summary>Some actions don't say how both stood after them.</summary>
    const int ActionsAtOnce = 20;

    const string Tag = "[PrivateChatGetHistoryState] ";

    /// <summary>
    /// Turns true however the lookup ends, with a game or without one. Until then an invite already
    /// stored doesn't count as a game to restore, since its result may still arrive.
    /// </summary>
    static bool IsGetHistoryFingerGuessDone;
    static PrivateChatMgr.InviteData FingerGuessInviteData;
    static Routine fingerGuessing;

    /// <summary>
    /// These say that a reply was dealt with, not that it held anything: an empty or unreadable one
    /// sets them too, so Update needn't wait for the time limit.
    /// </summary>
    bool isGetHistory, isGetHistoryOfEcho;
    float _leftTime;

    static PrivateChatGetHistoryState() => TestReset.Register(static () => (IsGetHistoryFingerGuessDone, FingerGuessInviteData, fingerGuessing) = (false, null, null));

    /// <summary>A game was still open when the page was left.</summary>
    public static bool NeedRestoreHistoryFingerGuess => IsGetHistoryFingerGuessDone && FingerGuessInviteData is { IsTimeout: false };

    /// <summary>
    /// Hands the invite over once. With the field cleared NeedRestoreHistoryFingerGuess turns
    /// false, and the same game can't be started a second time.
    /// </summary>
    public static PrivateChatMgr.InviteData TakeInvite()
    {
        var invite = FingerGuessInviteData;
        FingerGuessInviteData = null;
        return invite;
    }

    public static void ResetFingerGuessData()
    {
        (IsGetHistoryFingerGuessDone, FingerGuessInviteData) = (false, null);
        // A lookup still waiting from an earlier entry would otherwise write its invite over the
        // state just cleared.
        CoroutineUtility.StopCoroutine(fingerGuessing);
        fingerGuessing = null;
    }

    public override void Enter(params object[] args)
    {
        ResetFingerGuessData();
        _leftTime = SafeTime;
        string chat = Model.StartInfo.privateChatId;
        var net = PrivateChatNet.Instance;
        PrivateChatUtilities.Log("unityGetHistoryMessages begin. privateChatId is " + chat);
        // All four requests are sent before any reply is awaited, so their waiting times overlap
        // within the one time limit.
        var actions = net.UnityGetHistoryMessages(chat, "QV:ActiveAction", ActionsAtOnce);
        var echoes = net.UnityGetHistoryEchoMessages(chat);
        var invites = net.UnityGetHistoryMessages(chat, "QV:RockPaperScissorsInvite");
        var results = net.UnityGetHistoryMessages(chat, "QV:RockPaperScissorsResult");
        Take<HistoryResult>(actions, "unityGetHistoryMessages", all =>
        {
            // The first action that carries allAnimInfo wins, or else the first of the list, or
            // null if the list is empty. If the first two of twenty lack it and the third has it,
            // the third is kept, and its receivedTime is the one Update compares with the echo.
            var found = Model.chatHistory = all.Find(m => !string.IsNullOrEmpty(m.content?.allAnimInfo)) ?? all.FirstOrDefault();
            string standing = found?.content?.allAnimInfo;
            PrivateChatUtilities.Log("unityGetHistoryMessages finish. content is " + (string.IsNullOrEmpty(standing) ? "empty" : standing));
        }, () => isGetHistory = true);
        Take<HistoryResultOfEcho>(echoes, "UnityGetHistoryEchoMessages", all =>
        {
            Model.chatHistoryOfEcho = all.FirstOrDefault();
            PrivateChatUtilities.Log("UnityGetHistoryEchoMessages finish.");
        }, () => isGetHistoryOfEcho = true);
        fingerGuessing = CoroutineUtility.StartCoroutine(TakeFingerGame(invites, results));
    }

    /// <summary>
    /// Subscribes to the call, reads its reply as a list and gives the readable entries to take.
    /// Errors are logged and swallowed, so done runs after a failure as well; it is left out only
    /// when the machine has stopped or been replaced.
    /// </summary>
    void Take<T>(ServiceBusCaller.AsyncService call, string name, Action<List<T>> take, Action done) where T : class => call.completed += () =>
    {
        // A reply may come when another chat runs.
        if (!Machine.Running || PrivateChatMgr.Instance.PrivateChatStateMachine != Machine)
            return;
        string text = Json.TextOf(call.Result);
        try
        {
            // The list is read as raw tokens first and each token converted by itself, so that one
            // bad entry costs only itself. A JSON null counts as an empty list, and take still
            // runs.
            if (text == "")
                PrivateChatUtilities.LogError(name + " result is null");
            else
                take([.. (Json.Read<List<JToken>>(text) ?? []).Select(one => ReadOne<T>(one, name)).Where(one => one != null)]);
        }
        catch (Exception e)
        {
            PrivateChatUtilities.LogError($"{name} result deserializedObject exception: {e}");
        }
        done();
    };

    // One that makes no sense hides none of the others.
    static T ReadOne<T>(JToken one, string name) where T : class
    {
        try
        {
            return Json.Read<T>(Json.TextOf(one));
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException)
        {
            PrivateChatUtilities.LogError($"{name} leaves out {one}: {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// Decides whether a game is still open. An invite that is missing, unreadable or timed out
    /// ends the search without waiting for the results; otherwise the invite is stored and the
    /// result decides whether it stays.
    /// </summary>
    static IEnumerator TakeFingerGame(ServiceBusCaller.AsyncService invites, ServiceBusCaller.AsyncService results)
    {
        while (!invites.IsDone)
            yield return null;
        var invite = First<PrivateChatMgr.InviteData>(invites, "asyncServiceOfFingerGuessInvite", out _);
        if (invite is { IsTimeout: true })
        {
            PrivateChatUtilities.Log(Tag + "asyncServiceOfFingerGuessInvite inviteData is timeout");
            invite = null;
        }
        if (invite == null)
        {
            IsGetHistoryFingerGuessDone = true;
            yield break;
        }
        FingerGuessInviteData = invite;
        PrivateChatUtilities.Log(Tag + "asyncServiceOfFingerGuessInvite inviteData got");
        while (!results.IsDone)
            yield return null;
        var result = First<PrivateChatMgr.ResultData>(results, "asyncServiceOfFingerGuessResult", out bool isUnreadable);
        // The invite is dropped if the result can't be read, for then nobody can tell whether the
        // game is over, or if it belongs to the same round. With an invite for round 7, a result
        // for round 7 closes the game, while one for round 6 leaves it open.
        if (isUnreadable)
        {
            FingerGuessInviteData = null;
        }
        else if (result?.round_id == invite.round_id)
        {
            PrivateChatUtilities.Log(Tag + "asyncServiceOfFingerGuessResult ALREADY has result data");
            FingerGuessInviteData = null;
        }
        else if (result != null)
        {
            PrivateChatUtilities.LogError(Tag + "asyncServiceOfFingerGuessResult no response data, restore history finger guess");
        }
        IsGetHistoryFingerGuessDone = true;
    }

    /// <summary>
    /// Reads the content of the first entry only. Null is returned for an empty reply, an empty
    /// list and a failure alike; isUnreadable sets the failure apart, which matters for the result
    /// but not for the invite.
    /// </summary>
    static T First<T>(ServiceBusCaller.AsyncService call, string name, out bool isUnreadable) where T : class
    {
        isUnreadable = false;
        string text = Json.TextOf(call.Result);
        if (text == "")
        {
            PrivateChatUtilities.LogError($"{Tag}{name} result is null");
            return null;
        }
        try
        {
            if (Json.Read<List<JObject>>(text) is { Count: > 0 } list)
                return Json.Read<T>(Json.TextOf(list[0]["content"]));
            PrivateChatUtilities.Log($"{Tag}{name} result is empty");
        }
        catch (Exception e)
        {
            isUnreadable = true;
            PrivateChatUtilities.LogError($"{Tag}{name} result deserializedObject exception: {e}");
        }
        return null;
    }

    /// <summary>
    /// The order of the checks is the order of precedence: the time limit, then an open game, then
    /// the newer of echo and action. An open game goes straight to the chat, without waiting for
    /// the other replies or restoring poses.
    /// </summary>
    public override void Update()
    {
        _leftTime -= Time.Delta;
        if (_leftTime <= 0)
        {
            Go(PrivateChatStateMachine.StateType.LoadServerPoseOrTogether);
            return;
        }
        if (!IsGetHistoryFingerGuessDone)
            return;
        if (NeedRestoreHistoryFingerGuess)
        {
            Go(PrivateChatStateMachine.StateType.ChatState);
            return;
        }
        if (!isGetHistory || !isGetHistoryOfEcho)
            return;
        // The echo wins if it came last, on a tie, or if there is no action: both received at 500
        // plays the echo. It then skips the restoring states, as the echo replaces the stored
        // poses.
        if (Model.chatHistoryOfEcho is { } echo && (Model.chatHistory == null || echo.receivedTime >= Model.chatHistory.receivedTime))
        {
            ChatResLoaderMgr.Instance.PlayEchoAnim(echo.content, false);
            Go(PrivateChatStateMachine.StateType.PlayOfflineMsg);
            return;
        }
        Go(PrivateChatStateMachine.StateType.LoadServerPoseOrTogether);
    }
}

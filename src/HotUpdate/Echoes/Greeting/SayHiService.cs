/*
 * Puts two yes-or-no questions to the phone app. CanSendMessage and AskVoicePermission each close
 * a gate of their own and start Ask, which waits frame by frame for the reply, opens the gate
 * again and then reports. No call, a failed one or an unreadable answer all count as no.
 */
using System;
using System.Collections;
using System.Collections.Generic;

/// <summary>Asks the phone app what an answer to a post needs. The same question isn't asked twice at a time.</summary>
public static class SayHiService
{
    /// <summary>
    /// Ids with a question under way, null kept as "". A second call for such an id is dropped, and
    /// its callback never runs.
    /// </summary>
    static readonly HashSet<string> asked = [];
    static bool isAskingForPermission;
    static Routine _askForPermissionCoroutine;

    static SayHiService() => TestReset.Register(static () =>
    {
        isAskingForPermission = false;
        asked.Clear();
    });

    /// <summary>Whether somebody takes messages from the user.</summary>
    public static void CanSendMessage(string targetUserId, Action<bool> resultAction)
    {
        if (asked.Add(targetUserId ?? ""))
            CoroutineUtility.StartCoroutine(Ask(
                "StrangerService", "canSendMessage", new() { ["userId"] = targetUserId }, () => asked.Remove(targetUserId ?? ""), resultAction));
    }

    /// <summary>The action runs when the user lets the app listen.</summary>
    public static void AskVoicePermission(Action onGratedAction)
    {
        if (isAskingForPermission)
            return;
        isAskingForPermission = true;
        // An older routine has answered by now, unless the reset opened the gate while it was
        // waiting; stopped, it can't answer late.
        TryStopCoroutine(_askForPermissionCoroutine);
        _askForPermissionCoroutine = CoroutineUtility.StartCoroutine(Ask(
            "NaSpeechService", "showOffPermission", null, () => isAskingForPermission = false, granted =>
            {
                if (granted)
                    onGratedAction?.Invoke();
            }));
    }

    static IEnumerator Ask(string service, string action, Dictionary<string, string> parameters, Action answered, Action<bool> result)
    {
        var call = NativeManager.SendNativeService(service, action, parameters);
        while (call is { IsDone: false })
            yield return null;
        // Comes before the result, so that the callback may ask the same question again.
        answered();
        result?.Invoke(call is { IsValid: true } && IsGranted(call.Result, action == "canSendMessage" ? action : "hasPermission"));
    }

    static bool IsGranted(Newtonsoft.Json.Linq.JToken answer, string key)
    {
        try
        {
            // An answer without the key counts as no.
            return Json.Read<Dictionary<string, bool>>(Json.TextOf(answer)) is { } granted && granted.GetValueOrDefault(key);
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            YLog.Error(e, nameof(SayHiService));
            return false;
        }
    }

    static void TryStopCoroutine(Routine routine)
    {
        if (routine != null)
            CoroutineUtility.StopCoroutine(routine);
    }
}

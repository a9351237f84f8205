/*
 * Makes up for calls that came before the services were registered by asking the host's
 * SceneShareStorage for them. Recover goes in order through the start of the chat, the unread
 * messages and the camera, and feeds the stored texts to Handle, as if the host had just called.
 * The start and unread steps are skipped when their data has already arrived, and an invalid
 * answer ends the run.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

// The page was opened before the program could listen: the host has kept what it wanted to say.
public partial class PrivateChatNet
{
    Routine _recovering;

    public void StartRecoverFlow()
    {
        StopRecoverFlow();
        _recovering = CoroutineUtility.StartCoroutine(Recover());
    }

    public void StopRecoverFlow()
    {
        CoroutineUtility.StopCoroutine(_recovering);
        _recovering = null;
    }

    /// <summary>
    /// For the start of a chat this gives "InteractiveZoneService#StartPrivateChat".
    /// </summary>
    static string Key(string action) => $"{InteractiveZoneService}#{action}";

    IEnumerator Recover()
    {
        // Handle writes its answer for the host here; in recovery nobody waits for it.
        var ignored = new ServiceBusCaller.Result();
        if (Model.StartInfo == null)
        {
            var start = RequestNaSceneShareStorage(null, Key(StartPrivateChatAction), null);
            yield return start;
            if (!start.IsValid)
                yield break;
            // Asked again after the wait, since the host may have called the service meanwhile.
            // The whole run then ends, with the unread messages and the camera left out.
            if (Model.StartInfo != null)
            {
                PrivateChatUtilities.LogWarning("RecoverWorkFlow HasGotStartInfo.");
                yield break;
            }
            string param = GetRecoverJson(start.Result, Key(StartPrivateChatAction));
            if (param == "")
            {
                PrivateChatUtilities.LogError($"startParam is null or empty. asyncService.Result: {start.Result}");
                yield break;
            }
            Handle(StartPrivateChatAction, param, ignored);
        }
        if (!Model.receiveOfflineMsg)
        {
            var unread = RequestNaSceneShareStorage(null, Key(PlayPrivateChatEventAction), null);
            yield return unread;
            if (!unread.IsValid)
                yield break;
            if (!Model.receiveOfflineMsg)
            {
                string param = GetRecoverJson(unread.Result, Key(PlayPrivateChatEventAction));
                if (param == "")
                    PrivateChatUtilities.LogError("offlineParam is null or empty.");
                // An empty list rather than an empty text: TakeUnread sets receiveOfflineMsg for
                // both, but for the empty text it logs an error and keeps the old list.
                Handle(PlayPrivateChatEventAction, param == "" ? "[]" : param, ignored);
            }
        }
        var camera = RequestNaSceneShareStorage(null, Key(ChangePrivateChatCameraFovAction), null);
        yield return camera;
        // If the text turns out empty, Handle broadcasts nothing.
        if (camera.IsValid)
            Handle(ChangePrivateChatCameraFovAction, GetRecoverJson(camera.Result, Key(ChangePrivateChatCameraFovAction)), ignored);
    }

    /// <summary>What the host has kept for a page; the one in front when none is named.</summary>
    public static ServiceBusCaller.AsyncService RequestNaSceneShareStorage(string containerId, string key, Action<string> callback)
    {
        if (string.IsNullOrEmpty(containerId))
            containerId = NAModuleMgr.Instance.Stack?.CurrentContainer?.ContainerId;
        if (string.IsNullOrEmpty(containerId))
            PrivateChatUtilities.LogError("RequestNaSceneShareStorage: containerId is null or empty.");
        var call = NativeManager.SendNativeService("SceneShareStorage", "valueForKey", new Dictionary<string, string> { ["containerId"] = containerId, ["key"] = key });
        call.AddCallback((JToken result) =>
        {
            string text = Json.TextOf(result);
            PrivateChatUtilities.Log($"RequestNaSceneShareStorage success: {containerId}_{key} ---> {text}");
            callback?.Invoke(text);
        }, error =>
        {
            PrivateChatUtilities.LogError($"RequestNaSceneShareStorage: {containerId}_{key} ---> {error.code} {error.msg}");
            callback?.Invoke(null);
        });
        return call;
    }

    public static string GetRecoverJson(JToken result, string key)
    {
        string text = Json.TextOf(result);
        // The answer is an object in text form whose value lies under the asked key: {"k":"v"}
        // with key k gives v. Empty text gives an empty string without parsing.
        return text == "" ? "" : Json.TextOf((Json.Parse(text) as JObject)?[key]);
    }
}

/*
 * Answers two questions from the host through the native service bus. Init registers OnHandle and
 * Dispose takes it back; for each request OnHandle looks at the action, puts a small dictionary
 * into the result, and ends after one more step of the coroutine. An action without an answer
 * leaves the result as it came.
 */
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>Tells the host whether a room's game can run here, and what the user's outfit can do.</summary>
public class UnityCommonService : Singleton<UnityCommonService>
{
    public const string ServiceName = "UnityCommonService";
    public const string ActionCheckVoiceRoomGameSupport = "checkVoiceRoomGameSupport";
    public const string ActionGetClothingSkill = "getClothingSkill";

    public void Init() => NativeManager.AddNativeService(ServiceName, OnHandle);

    public void Dispose() => NativeManager.RemoveNativeService(ServiceName);

    IEnumerator OnHandle(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        switch (request.action)
        {
            case ActionCheckVoiceRoomGameSupport:
                result.Value = new Dictionary<string, int> { ["checkedResult"] = CheckGame(JObject.Parse(Json.TextOf(request.param))) };
                break;
            case ActionGetClothingSkill:
                // The pattern matches only a list with at least one entry, so null or an empty
                // list gives no value; of several suits the first one counts.
                if (GameUtility.TryGetMySkillEffectsFromT0Suit() is [var suit, ..])
                    result.Value = new Dictionary<string, string> { ["skillEffect"] = suit.SkillEffect };
                break;
            default:
                Log.Warning("Unknown action: " + request.action);
                break;
        }
        yield return null;
    }

    // 0 can run, 1 the game's resources are old, 2 the app's are.
    static int CheckGame(JObject versions)
    {
        // Old game resources are reported first: 5 against a latest 7 gives 1, whatever the app
        // has installed.
        if (Version(versions, "gameResourcesVersion") < Version(versions, "latestGameResourcesVersion"))
            return 1;
        // A package version that isn't a whole number counts as too old and gives 2.
        return long.TryParse(ResourcesMgr.GetResPackageVersion(), out long installed) && installed >= Version(versions, "appSsetVersion") ? 0 : 2;
    }

    /// <summary>
    /// A missing or null version counts as 0.
    /// </summary>
    static long Version(JObject versions, string name) => (long?)versions[name] ?? 0;
}

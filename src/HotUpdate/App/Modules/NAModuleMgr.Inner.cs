/*
 * Lets features change scenes without knowing whether the page in front can hold more than one. In
 * a Generic container OpenInner queues a command and informs the host; in a Specific one it asks
 * the host to open a page instead. PopModule splits likewise: it removes an inner entry by
 * command, or has the host pop the page.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Application.NAModuleManage;

// What features ask for: another scene within the page, or a page of its own from the host.
public partial class NAModuleMgr
{
    public class PageRouterObjParams : global::PageRouterObjParams;

    public class PageRouterParams : global::PageRouterParams;

    struct SceneChange
    {
        public string sceneName;
    }

    public void PushModule(string sceneName, string jsonParams) =>
        OpenInner(sceneName, jsonParams, new InnerModulePushMsg { SceneName = sceneName, Params = jsonParams });

    public void PushModule<T>(string sceneName, T moduleParams) => PushModule(sceneName, TextOf(moduleParams));

    public void ReplaceModule(string sceneName, string jsonParams) =>
        OpenInner(sceneName, jsonParams, new InnerModuleReplaceMsg { SceneName = sceneName, Params = jsonParams });

    public void RelpaceModule<T>(string sceneName, T moduleParams) => ReplaceModule(sceneName, TextOf(moduleParams));

    /// <summary>
    /// A string is taken to be JSON already; writing it again would put quotes around it.
    /// </summary>
    static string TextOf(object moduleParams) => moduleParams as string ?? DovFramework.Utility.KivoroJsonUtility.Object2Json(moduleParams);

    void OpenInner(string sceneName, string jsonParams, IModuleCommand command)
    {
        // Scenes on the specific list aren't opened this way: nothing is queued or sent.
        if (NAModuleHelper.ContainerTypeForScene(sceneName) == ModuleContainerType.Specific)
            return;
        // A replace ends here as a new page too: from DovSpace even ReplaceModule sends openPage.
        if (Stack.CurrentContainer.Type == ModuleContainerType.Specific)
        {
            NativeManager.SendNativeService("PageRouterService", "openPage", new PageRouterObjParams
            {
                routePath = "unityContainerPage",
                @params = new() { ["sceneName"] = sceneName, ["sceneData"] = Parse(jsonParams) },
            });
            return;
        }
        EnqueueCommand(command);
        NativeManager.SendNativeEvent("XEventUnityInnerModuleChange", new SceneChange { sceneName = sceneName });
    }

    static JToken Parse(string json)
    {
        try
        {
            return Json.Parse(json ?? "");
        }
        catch (JsonException)
        {
            YLog.Debug("json string parse to JToken error");
            // Text that isn't JSON travels as a JSON string instead of failing the call.
            return new JValue(json);
        }
    }

    /// <summary>Leaves the current scene; the only one of a page leaves with its page, which is the host's.</summary>
    public void PopModule(Action callBack)
    {
        if (Stack.CanPopModule())
        {
            EnqueueCommand(new InnerModulePopMsg());
            // Runs once the pop is queued, without waiting for the switch to end; on the host's
            // way it waits for the call to complete.
            callBack?.Invoke();
            return;
        }
        var call = NativeManager.SendNativeService("PageRouterService", "pop");
        if (callBack != null && call != null)
            call.completed += callBack;
    }

    public void NotifyNaPopToHomePage(object data) => NativeManager.SendNativeEvent("eventPopToMainPage", data);
}

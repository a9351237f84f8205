using System.Collections;
using System.Collections.Generic;

/// <summary>A scene whose page can take a link to one of its places.</summary>
public interface ITakesDeeplinks;

/// <summary>Tells the host what is on top, and whether that takes a link.</summary>
public class UnityDeeplinkCheckService : Singleton<UnityDeeplinkCheckService>
{
    public const string ServiceName = "UnityDeeplinkCheckService";
    public const string ActionString = "checkDeeplink";

    public void Init() => NativeManager.AddNativeService(ServiceName, OnHandle);

    public void Dispose() => NativeManager.RemoveNativeService(ServiceName);

    IEnumerator OnHandle(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        if (request.action == ActionString)
        {
            var entry = NAModuleMgr.Instance.Stack?.CurrentContainer?.CurrentModule();
            result.Value = new Dictionary<string, object> { ["scene"] = entry?.SceneName() ?? "", ["checkedResult"] = CheckModuleEntry(entry) };
        }
        yield return null;
    }

    public static bool CheckModuleEntry(NABaseModuleEntry entry) => entry is ITakesDeeplinks;
}

/*
 * Receives the host's init data and reports when they have been taken in. AddNativeEvent has to be
 * called before the host can reach UnityInitService. That handler reacts to UnityInitAction alone:
 * it updates the model in DataManager first and announces the end afterwards, because listeners
 * such as NetManager begin their own requests on that event.
 */
using System.Collections;

/// <summary>The host's init data, for a host that hands them over while the features run. The start-up listens under the same name.</summary>
public class UnityInitNet
{
    public const string UnityInitServiceName = "UnityInitService";
    public const string UnityInitAction = "UnityInitAction";
    public const string UnityEngineInitFinishEvent = "UnityEngineInitFinish";
    public const string UnityApplicationInitFinishEvent = "UnityApplicationInitFinish";

    public void AddNativeEvent() => NativeManager.AddNativeService(UnityInitServiceName, UnityInitService);

    public void RemoveNativeEvent() => NativeManager.RemoveNativeService(UnityInitServiceName);

    public IEnumerator UnityInitService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        if (request.action == UnityInitAction)
        {
            UnityInitActionCallback(Json.TextOf(request.param));
            UnityApplicationInitFinish();
            yield return null;
        }
        yield return null;
    }

    public void UnityInitActionCallback(string json) => DataManager.Instance.UnityInitModel.UpdateInitData(json);

    public void UnityEngineInitFinish() => NativeManager.SendNativeEvent(UnityEngineInitFinishEvent);

    /// <summary>
    /// Tells listeners in the app before it tells the host.
    /// </summary>
    public void UnityApplicationInitFinish()
    {
        Messenger.Broadcast(MsgType.UnityInitDataFinishEvent);
        NativeManager.SendNativeEvent(UnityApplicationInitFinishEvent);
    }
}

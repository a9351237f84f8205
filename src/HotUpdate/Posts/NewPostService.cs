using System.Collections;
using Newtonsoft.Json.Linq;

/// <summary>The phone app's own buttons begin a new post here, with the same checks as those of the scenes.</summary>
public class NewPostService : Singleton<NewPostService>
{
    const string Name = "NewPostService", Begin = "newPost";

    public void Init() => NativeManager.AddNativeService(Name, OnHandle);

    static IEnumerator OnHandle(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        if (request.action == Begin)
            ShowOffInteract.Instance.Begin(ShowOffInteract.ShowOffContext.TabAvatar, (bool?)(request.param as JObject)?["isQuick"] == true);
        yield return null;
    }
}

/*
 * Lets features decide about the host's banners through handlers they add for one of two
 * questions, Show or Tap. A request from the host goes to _OnHandleRequest, which asks the
 * handlers of that kind and answers with a boolean. Handlers stay until they are removed with the
 * same delegate, and Init and Dispose only switch the native service on and off.
 */
using System;
using System.Collections;
using System.Collections.Generic;

/// <summary>The host's banners over the 3D picture: whether one may show, and who minds a tap on it.</summary>
public class UnityInAppBannerManager : Singleton<UnityInAppBannerManager>
{
    const string Name = "UnityInAppBannerService";

    readonly Dictionary<InAppBannerHandleType, List<Func<bool>>> handlers = [];

    public enum InAppBannerHandleType { Show, Tap }

    public void Init() => NativeManager.AddNativeService(Name, _OnHandleRequest);

    public void Dispose() => NativeManager.RemoveNativeService(Name);

    /// <summary>True keeps the banner away, or has handled the tap.</summary>
    public void AddHandleAction(InAppBannerHandleType type, Func<bool> handler)
    {
        if (!handlers.TryGetValue(type, out var list))
            handlers[type] = list = [];
        list.Add(handler);
    }

    public void RemoveHandleAction(InAppBannerHandleType type, Func<bool> handler) => handlers.GetValueOrDefault(type)?.Remove(handler);

    IEnumerator _OnHandleRequest(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // The answer is turned round here: a handler's true means the banner must not show.
        if (request.action == "willShowBanner")
            result.Value = new Dictionary<string, bool> { ["show"] = !Ask(InAppBannerHandleType.Show) };
        else if (request.action == "didTapBanner")
            result.Value = new Dictionary<string, bool> { ["handled"] = Ask(InAppBannerHandleType.Tap) };
        yield break;
    }

    bool Ask(InAppBannerHandleType type)
    {
        // With no list for the type the count is null and the comparison false, so the loop is
        // skipped: the banner shows, and a tap counts as not handled.
        var list = handlers.GetValueOrDefault(type);
        // Handlers are asked in the order they were added, and the first true ends the round, so
        // later ones don't hear of it.
        for (int i = 0; i < list?.Count; i++)
            if (list[i]())
                return true;
        return false;
    }
}

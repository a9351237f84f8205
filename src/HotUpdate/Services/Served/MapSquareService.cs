/*
 * Passes the host's actions on to handlers that other code adds and removes.
 * OnReceiveIntimateHomePageService looks the action up in _servicesBack; without a handler, a held
 * action waits for one, an action with a default value gets that, and another leaves the result
 * untouched.
 */
using System.Collections;
using System.Collections.Generic;

/// <summary>Actions of the intimate home page, done by the map square while it is there.</summary>
public class MapSquareService : Singleton<MapSquareService>
{
    const string Name = "IntimateHomePageService";

    readonly Dictionary<string, ServiceBusCaller.CoroutineService> _servicesBack = [];

    /// <summary>These wait until somebody does them.</summary>
    readonly List<string> _holdActions = ["BirthAnimatorAction"];

    readonly Dictionary<string, object> _defaultValueList = new() { ["Half2FullScreenAction"] = false };

    public void Init() => AddNativeService();

    public void Dispose() => RemoveNativeService();

    public void AddNativeService() => NativeManager.AddNativeService(Name, OnReceiveIntimateHomePageService);

    public void RemoveNativeService() => NativeManager.RemoveNativeService(Name);

    /// <summary>Of several for an action, the last does it.</summary>
    public void AddServicesCallBack(string action, ServiceBusCaller.CoroutineService handler) =>
        _servicesBack[action] = _servicesBack.GetValueOrDefault(action) + handler;

    public void RemoveServicesCallBack(string action, ServiceBusCaller.CoroutineService handler)
    {
        if (!_servicesBack.TryGetValue(action, out var all))
            return;
        all -= handler;
        // The entry must go with its last handler: the presence of the key ends the wait and picks
        // the handler, and a null left there would be called.
        if (all == null)
            _servicesBack.Remove(action);
        else
            _servicesBack[action] = all;
    }

    IEnumerator OnReceiveIntimateHomePageService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // Looked at again after every yield, so a handler added later still gets the waiting
        // request.
        while (!_servicesBack.ContainsKey(request.action) && _holdActions.Contains(request.action))
            yield return null;
        // Invoking combined handlers returns only the last one's enumerator; the bodies of earlier
        // iterator methods don't run.
        if (_servicesBack.TryGetValue(request.action, out var handler))
            yield return handler(request, result);
        else if (_defaultValueList.TryGetValue(request.action, out var value))
            result.Value = value;
    }
}

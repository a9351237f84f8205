/*
 * Links the app with the device through the host. Mute changes come in through
 * OnConfigurationChangeService, which hears them only after AddConfigurationChangeService has
 * registered it. Requests go out to open the market, restart the app, show the update dialog, or
 * read the Wi-Fi name and the azimuth; the last two share AskDevice.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

public partial class GlobalNet
{
    const string ConfigurationChangeService = "ConfigurationChangeService";
    const string BasicService = "BasicService";
    const string OpenMarketAction = "openMarket";
    const string RestartAppAction = "restartApp";
    const string GetDeviceDynamicInfo = "getDeviceDynamicInfo";

    void AddConfigurationChangeService() => NativeManager.AddNativeService(ConfigurationChangeService, OnConfigurationChangeService);

    public IEnumerator OnConfigurationChangeService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        string text = Json.TextOf(request.param);
        YLog.Debug($"{ConfigurationChangeService} {request.action} {text}");
        // The check for an empty text comes before the parsing. A missing "active", or a number
        // such as 2, is passed over without a change.
        if (request.action == "MuteChange" && text != ""
            && Json.Read<Dictionary<string, int>>(text).TryGetValue("active", out int active) && active is 0 or 1)
        {
            bool muted = active == 1;
            ShowOffAudioManager.Instance.SetGlobalMuteState("GlobalAudioStatusKey", muted, true);
            Messenger.Broadcast(MsgType.ShowOffMuteChange, muted);
            // The event sent back carries the opposite number: a request with active 1 mutes and
            // is followed by an event with active 0, and 0 by 1.
            MuteChange(!muted);
        }
        yield return null;
    }

    public static void MuteChange(bool active) =>
        NativeManager.SendNativeEvent("MuteChange", new Dictionary<string, int> { ["active"] = active ? 1 : 0 });

    public void OpenMarket() => NativeManager.SendNativeService(BasicService, OpenMarketAction);

    public void RestartApp() => NativeManager.SendNativeService(BasicService, RestartAppAction);

    public void OpenSingleSceneUpdateDialog(Action leftBack = null, Action rightBack = null)
    {
        var call = NativeManager.SendNativeService("WidgetService", "dialog_widget", new Dictionary<string, object>
        {
            ["title"] = "The function has just been updated",
            ["content"] = "Please reopenAppContinue to use",
            ["negative"] = "Let's talk later",
            ["positive"] = "good",
            ["showCancel"] = false,
        });
        // Without a call there is no dialog, and neither callback runs.
        if (call == null)
            return;
        call.completed += () =>
        {
            // An invalid reply becomes an empty text, which matches neither button, so nothing
            // happens.
            string chosen = call.IsValid ? Json.TextOf(call.Result) : "";
            if (chosen == "negative")
            {
                leftBack?.Invoke();
            }
            else if (chosen == "positive")
            {
                // Runs before the restart is asked for, while the app is still there to do the
                // work.
                rightBack?.Invoke();
                RestartApp();
            }
        };
    }

    /// <summary>Null when the host doesn't know.</summary>
    public void GetWifiName(Action<string> onRequest) => AskDevice("ssid")?.AddCallback(
        (JToken result) => onRequest?.Invoke((string)Json.Parse(Json.TextOf(result))["ssid"]),
        _ => onRequest?.Invoke(null));

    /// <summary>
    /// The reply is a JSON object whose key has the same name as the type asked for, here
    /// "azimuth".
    /// </summary>
    public ICallbackWaitResult<float, ServiceBusCaller.RemoteError> GetAzimuth() =>
        AskDevice("azimuth").MapResult((JToken result) => (float)Json.Parse(Json.TextOf(result))["azimuth"]);

    /// <summary>
    /// The @ only lets a C# keyword serve as a name. The property is called params, and the
    /// argument has the form { params: { type: "ssid" } }.
    /// </summary>
    static ServiceBusCaller.AsyncService AskDevice(string type) => NativeManager.SendNativeService(
        BasicService, GetDeviceDynamicInfo, new { @params = new { type } });
}

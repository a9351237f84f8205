/*
 * Sends the host requests about the interface around the scene: bottom bar, back key, loading
 * state, captcha and the location permission, and also asks for the coin balance. Each method
 * makes one call through NativeManager. Requests that belong to a scene carry its name as the
 * separate options argument, built by OfScene. Only the captcha and the coin check wait for an
 * answer, one through a callback and the other through a broadcast.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Newtonsoft.Json.Linq;

public class OperateBottomBarParam
{
    public bool hide;
}

// What the host shows around the 3D picture.
public static partial class NativeUtil
{
    /// <summary>
    /// The host's flag is the reverse of the argument: show = true sends hide = false.
    /// </summary>
    public static void ShowOrHideBottomBar(bool show, string sceneName) => NativeManager.SendNativeService(
        ServiceConstant.SceneUiUpdateService, ServiceConstant.OperateBottomBar, new OperateBottomBarParam { hide = !show }, OfScene(sceneName));

    public static void ReturnBackKeyToNative(string sceneName) =>
        NativeManager.SendNativeService(ServiceConstant.SceneUiUpdateService, "back", null, OfScene(sceneName));

    public static void SendNaLoading(bool isShow, string id)
    {
        // Without an id nothing is sent.
        if (!string.IsNullOrEmpty(id))
            NativeManager.SendNativeService(
                ServiceConstant.SceneUiUpdateService,
                ServiceConstant.UpdateLoadingStatusAction,
                new Dictionary<string, object> { ["isShow"] = isShow, ["id"] = id },
                OfScene("UserAvatarSettings"));
    }

    public static void ShowRiskSliderCaptcha(Dictionary<string, object> extraInfo, Action<bool, ServiceBusCaller.RemoteError> callback)
    {
        var parameters = new Dictionary<string, object> { ["type"] = "show", ["extra"] = extraInfo };
        var call = NativeManager.SendNativeService(ServiceConstant.WidgetService, ServiceConstant.RiskSliderCaptchaAction, parameters);
        // The callback runs only when there is a call to complete; with a null call it is not
        // invoked. On success its error argument is the default value.
        if (call != null)
            call.completed += () => callback?.Invoke(call.IsValid, call.IsValid ? default : call.Error);
    }

    /// <summary>Asks for the user's coins, which arrive as an event.</summary>
    public static void CreditCheck()
    {
        // While the eco system is off, no request is sent and no coin event follows.
        if (!DataManager.GetMyModel().IsEcoSystemEnable())
            return;
        var call = NativeManager.SendNativeService(
            ServiceConstant.ItemShopNetService, ServiceConstant.CreditCheckEvent, new Dictionary<string, bool> { ["isRefresh"] = true });
        if (call == null)
            return;
        call.completed += () =>
        {
            if (!call.IsValid)
            {
                YLog.Error("Shop | CreditCheck false!");
                return;
            }
            string balance = (string)JObject.Parse(Json.TextOf(call.Result))["balance"];
            // A missing or empty balance counts as 0. The invariant culture reads "12.5" as 12.5
            // even on a phone set to decimal commas. The conditional turns the 0 into a double, so
            // listeners receive the same type either way.
            Messenger.Broadcast(MsgType.KivoroCoinChange, string.IsNullOrEmpty(balance) ? 0 : double.Parse(balance, CultureInfo.InvariantCulture));
        };
    }

    /// <summary>That currency is gone.</summary>
    public static void KivergyCheck() { }

    public static void OpenTheLocationPermissionsPopUpWindow() => NativeManager.SendNativeService(
        ServiceConstant.AuthorizationService, ServiceConstant.RequestAuthorization, new Dictionary<string, string> { ["authType"] = "location" });

    static Dictionary<string, string> OfScene(string sceneName) => new() { ["sceneName"] = sceneName };
}

/*
 * Keeps one static switch in step with the host's configuration. Init takes the stored value
 * first, then listens for login, logout and settings updates and asks the host; login and updates
 * ask again. An answer is stored and broadcast, and logout goes back to true.
 */
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>Whether the party board game is offered, from the host's remote configuration.</summary>
public class UnityGlobalConfigManager : Singleton<UnityGlobalConfigManager>
{
    const string Key = "rumbalo_switch";

    /// <summary>
    /// The switch is static and outlives an instance, so a reset must put its initial value back.
    /// </summary>
    static UnityGlobalConfigManager() => TestReset.Register(static () => RumbaloSwitch = true);

    public static bool RumbaloSwitch { get; private set; } = true;

    public void Init()
    {
        RumbaloSwitch = SharePreference.GetBoolean(Key);
        NativeManager.AddNativeEvent("LoginSuccessNotification", OnLogin);
        NativeManager.AddNativeEvent("LogoutSuccessNotification", OnLogout);
        NativeManager.AddNativeEvent("GlobalSettingUpdate", OnGlobalSettingRefresh);
        GetLudoConfig();
    }

    public void Dispose() { }

    public void GetLudoConfig()
    {
        var call = NativeManager.SendNativeService(
            "AppConfig", "getDynamicConfig", new Dictionary<string, string> { ["conf_id"] = "kivoro-u3d-rumbalo-configid", ["type"] = "normal" });
        if (call == null)
            return;
        call.completed += () =>
        {
            // An empty answer leaves both the switch and the stored value as they were.
            if (Json.TextOf(call.Result) is not { Length: > 0 } text)
                return;
            // {"global":{"rumbalo_switch":true}} gives true; an answer without that entry gives
            // false, not the initial true.
            RumbaloSwitch = (bool?)Json.Parse(text).SelectToken("global.rumbalo_switch") ?? false;
            SharePreference.SaveBoolean(Key, RumbaloSwitch);
            Messenger.Broadcast(MsgType.RumbaloSwitchUpdate);
        };
    }

    void OnLogin(JToken body) => GetLudoConfig();

    void OnGlobalSettingRefresh(JToken body) => GetLudoConfig();

    void OnLogout(JToken body)
    {
        // Set before the broadcast, so listeners read the new value. Deleting the stored one keeps
        // it from the next Init.
        RumbaloSwitch = true;
        SharePreference.DeleteValue(Key);
        Messenger.Broadcast(MsgType.RumbaloSwitchUpdate);
    }
}

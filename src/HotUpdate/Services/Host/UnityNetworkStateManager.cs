/*
 * Keeps the phone's current network type. Init listens for the host's change events and asks once
 * for the present state; both put the host's text through Parse and overwrite the same field.
 * Dispose ends the listening, and the last type stays readable.
 */
using Newtonsoft.Json.Linq;

public enum NetworkStateType { Wifi, G2, G3, G4, G5, Unknown }

/// <summary>The phone's network, as the host tells it.</summary>
public class UnityNetworkStateManager : Singleton<UnityNetworkStateManager>
{
    public const string KNetworkTypeChangedStr = "kNetworkTypeChangedStr";

    /// <summary>
    /// Until the host answers or sends an event, 4G is assumed.
    /// </summary>
    NetworkStateType _networkStateType = NetworkStateType.G4;

    /// <summary>Unknown counts as none.</summary>
    public NetworkStateType CurrentNetworkStateType => _networkStateType;

    public void Init()
    {
        NativeManager.AddNativeEvent(KNetworkTypeChangedStr, OnNetworkTypeChanged);
        var call = NativeManager.SendNativeService(NativeServiceUtil.NativeAccountService, "getPrivacyPermissionList");
        if (call != null)
            call.completed += () =>
            {
                // An empty answer changes nothing, but one without network_status sets Unknown,
                // because Parse receives null.
                if (Json.TextOf(call.Result) is { Length: > 0 } text)
                    _networkStateType = Parse((string)JObject.Parse(text)["network_status"]);
            };
    }

    public void Dispose() => NativeManager.RemoveNativeEvent(KNetworkTypeChangedStr, OnNetworkTypeChanged);

    /// <summary>
    /// The event names its entry networkType, unlike network_status in the first answer.
    /// </summary>
    void OnNetworkTypeChanged(JToken body) => _networkStateType = Parse((string)body["networkType"]);

    /// <summary>
    /// Case doesn't matter: "WIFI" gives Wifi and "5G" gives G5. Null and other texts give Unknown.
    /// </summary>
    static NetworkStateType Parse(string type) => type?.ToLowerInvariant() switch
    {
        "wifi" => NetworkStateType.Wifi,
        "2g" => NetworkStateType.G2,
        "3g" => NetworkStateType.G3,
        "4g" => NetworkStateType.G4,
        "5g" => NetworkStateType.G5,
        _ => NetworkStateType.Unknown,
    };
}

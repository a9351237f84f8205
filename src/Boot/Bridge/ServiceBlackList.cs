using System.Collections.Generic;

/// <summary>Calls that come too often to be written to the debug log.</summary>
public static class ServiceBlackList
{
    static readonly Dictionary<string, string> services = new()
    {
        ["onUserVoiceVolume"] = "LiveToUnityService",
        ["commonAction"] = "PbToUnityService",
    };

    public static bool DetectionServiceBlacklist(string action, string service) =>
        action != null && services.TryGetValue(action, out string listed) && listed == service;
}

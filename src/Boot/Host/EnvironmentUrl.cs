/*
 * Holds the address prefixes as static fields. The one for images starts with a built-in value,
 * which LoadGlobalWebImageUrl replaces once the host's configuration arrives; readers before that
 * get the built-in one.
 */
using System.Collections.Generic;
using framework.common;
using Newtonsoft.Json.Linq;

/// <summary>What stands in front of relative addresses.</summary>
public static class EnvironmentUrl
{
    const string BuiltInImages = "http://127.0.0.1:8000/images/";

    public static string cGlobalWebImageUrl = BuiltInImages;
    public static string cGlobalUrl, cGlobalJsonUrl;

    static EnvironmentUrl() => TestReset.Register(static () =>
    {
        cGlobalWebImageUrl = BuiltInImages;
        cGlobalUrl = cGlobalJsonUrl = null;
    });

    public static void LoadGlobalWebImageUrl()
    {
        var parameters = new Dictionary<string, object> { ["conf_id"] = "kivoro-native-dynamic-configid", ["type"] = "normal" };
        NativeManager.SendNativeService("AppConfig", "getDynamicConfig", parameters)?.AddCallback((JToken result) =>
        {
            // Each step gives null instead of throwing when the answer isn't an object or lacks a
            // key, and the present address then stays in use.
            if (((result as JObject)?["global"] as JObject)?["web-image-url"] is { } url)
                cGlobalWebImageUrl = Json.TextOf(url);
        });
    }
}

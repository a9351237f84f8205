/*
 * Answers the 3D part's questions about language, texts and remote settings from what lies on this
 * computer. The constructor lists the actions, and their answers are put together anew at each
 * call, so a changed language shows at the next one. Settings are chosen by conf_id, with file
 * addresses pointing at the phone's own file server.
 */
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Language, texts and remote settings.</summary>
sealed class AppConfigService : HostService
{
    public AppConfigService(Texts texts, Account account, FileServer files, Catalogue catalogue) : base("AppConfig")
    {
        On("getDeviceInfo", _ => new JObject { ["model"] = DeviceInfo.Model });
        On("getAppInfo", _ => new JObject { ["X-Orvane-Language"] = account.Language });
        // Several files travel as one text, parted by commas.
        On("getLanguageJsonPath", _ => new JObject { ["path"] = string.Join(",", texts.Files) });
        On("getStringRes", p => new JObject { ["stringRes"] = Found(texts, p["stringkey"] as JArray) });
        // An unknown or missing conf_id gets an empty object under "global", not an error.
        On("getDynamicConfig", p => new JObject
        {
            ["global"] = p.Get("conf_id", "") switch
            {
                "kivoro-native-dynamic-configid" => new JObject { ["web-image-url"] = files.Address + "content/" },
                "u3d_global_config" => new JObject { ["enter_showoff_max_count"] = 20, ["enterShowoffMaxCount"] = 20, ["space_avatar_pull_conf"] = new JObject() },
                // A text in it, as the 3D part reads it.
                "u3d_skintone_config" => new JObject { ["SkinToneSuitConfig"] = Json.Text(new JObject { ["color_list"] = catalogue.Read("newcomer")["skin_tones"], ["cdn_domain"] = files.Address + "content/" }) },
                // Megabytes of what can be fetched again, up to so many free gigabytes.
                "u3d_performance_config" => new JObject { ["performance_max_cache_setting"] = new JArray(Budget(4, 64), Budget(32, 256), Budget(128, 1024)) },
                "kivoro-u3d-rumbalo-configid" => new JObject { ["rumbalo_switch"] = true },
                _ => [],
            },
        });
    }

    /// <summary>
    /// One step of the cache table: Budget(4, 64) allows 64 megabytes at 4 free gigabytes.
    /// </summary>
    static JObject Budget(int free, int most) => new() { ["systemDiskSpace"] = free, ["maxCacheSize"] = most };

    /// <summary>
    /// Keys without a text are left out, and a missing list gives an empty object.
    /// </summary>
    static JObject Found(Texts texts, JArray keys)
    {
        var found = new JObject();
        foreach (var key in keys ?? [])
            if (texts.Find(key.ToString()) is { } text) found[key.ToString()] = text;
        return found;
    }
}

using System.Collections.Generic;
using System.IO;
using System.Linq;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Language, texts and remote settings. Texts lie in ContentFolder/texts, one flat JSON file a language tag.</summary>
sealed class AppConfigService : HostService
{
    readonly string folder;
    readonly Account account;

    public AppConfigService(string contentFolder, Account account, FileServer files) : base("AppConfig")
    {
        folder = Path.GetFullPath(Path.Combine(contentFolder, "texts"));
        this.account = account;
        On("getAppInfo", _ => new JObject { ["X-Orvane-Language"] = account.Language });
        On("getLanguageJsonPath", _ => new JObject { ["path"] = string.Join(",", TextFiles()) });
        On("getStringRes", p => new JObject { ["stringRes"] = Texts(p["stringkey"] as JArray) });
        On("getDynamicConfig", p => new JObject
        {
            ["global"] = p.Get("conf_id", "") switch
            {
                "kivoro-native-dynamic-configid" => new JObject { ["web-image-url"] = files.Address + "content/" },
                "u3d_global_config" => new JObject { ["enter_showoff_max_count"] = 20, ["enterShowoffMaxCount"] = 20, ["space_avatar_pull_conf"] = new JObject() },
                "kivoro-u3d-rumbalo-configid" => new JObject { ["rumbalo_switch"] = false },
                _ => [],
            },
        });
    }

    /// <summary>English first, so that a text missing in the chosen language still reads well.</summary>
    IEnumerable<string> TextFiles() =>
        new[] { "en-US", account.Language }.Distinct()
            .Where(tag => tag.All(c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_'))
            .Select(tag => Path.Combine(folder, tag + ".json")).Where(File.Exists);

    JObject Texts(JArray keys)
    {
        var found = new JObject();
        var wanted = (keys ?? []).Select(key => key.ToString()).ToHashSet();
        foreach (var file in TextFiles())
        {
            try
            {
                foreach (var text in ((JObject)Json.Parse(File.ReadAllText(file))).Properties())
                    if (wanted.Contains(text.Name)) found[text.Name] = text.Value.ToString();
            }
            catch (JsonException) { }
        }
        return found;
    }
}

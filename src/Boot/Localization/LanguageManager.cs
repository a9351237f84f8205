/*
 * Holds the key-to-text table and the current language, both supplied by the native side. Each
 * request returns its call at once, and a callback fills in the state later, so a lookup made
 * before that answers the key itself. Language files and getStringRes replies write to the same
 * table, where the last write wins. A native update event asks for the language and the files
 * again.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using framework.common;
using KivoroFramework.TaskControl;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace App.Common.Localization;

/// <summary>The host's language and texts. A key without a text stands for itself.</summary>
public partial class LanguageManager : Singleton<LanguageManager>
{
    public const string LocalizedUpdateNotification = "kLocalizedUpdateNotification";
    const string Service = "AppConfig";

    /// <summary>
    /// Nothing here empties the table: a reload overwrites the keys it brings, and the others keep
    /// their former text.
    /// </summary>
    readonly Dictionary<string, string> _stringRes = [];

    public Language CurLanguage { get; private set; }

    public string RawLanguageFromNa { get; private set; } = "en-US";

    protected override void InitInstance() => NativeManager.AddNativeEvent(LocalizedUpdateNotification, OnLocalizedUpdate);

    /// <summary>
    /// The event's body is not read. It only triggers two independent requests, whose replies may
    /// come in either order.
    /// </summary>
    void OnLocalizedUpdate(JToken body)
    {
        GetCurLanguage();
        GetLanguageJsonPath();
    }

    public ICallbackWait GetCurLanguage()
    {
        var call = NativeManager.SendNativeService(Service, "getAppInfo");
        call.AddCallback(
            (JToken result) =>
            {
                YLog.Debug("LanguageManager GetCurLanguage Finish");
                if (Json.Read<Dictionary<string, string>>(result) is not { } info)
                {
                    YLog.Debug("LanguageManager getAppInfo Result data is Null");
                    return;
                }
                // A missing tag gives null, for which ConvertTheLanguage answers en.
                string tag = info.GetValueOrDefault("X-Orvane-Language");
                CurLanguage = ConvertTheLanguage(tag);
                RawLanguageFromNa = tag;
            },
            _ => YLog.Debug("LanguageManager GetCurLanguage Failed"));
        return call;
    }

    public ICallbackWait GetLanguageJsonPath()
    {
        var call = NativeManager.SendNativeService(Service, "getLanguageJsonPath");
        call.AddCallback(
            (JToken result) =>
            {
                YLog.Debug("LanguageManager getLanguageJsonPath native returned");
                // Covers the whole reply: a missing path entry or a file that cannot be parsed is
                // logged, and what was stored before the failure stays.
                try
                {
                    string path = Json.Read<Dictionary<string, string>>(result)["path"];
                    YLog.Debug("LanguageManager getLanguageJsonPath path is " + path);
                    // One text may name several files, separated by commas; their order decides
                    // which text wins.
                    LoadFiles(path.Split(','));
                }
                catch (Exception e)
                {
                    YLog.Error($"LanguageManager getLanguageJsonPath failed. e is {e}");
                }
            },
            _ => YLog.Error("LanguageManager getLanguageJsonPath failed"));
        return call;
    }

    /// <summary>A later file wins.</summary>
    void LoadFiles(string[] paths)
    {
        // Adds up stored values and not distinct keys, so a key found in two files counts twice.
        int total = 0;
        foreach (string part in paths)
        {
            string path = part.Trim();
            if (path == "")
                continue;
            if (!File.Exists(path))
            {
                YLog.Warning("LanguageManager getLanguageJsonPath file not found: " + path);
                continue;
            }
            int count = LoadFile(path);
            total += count;
            YLog.Debug($"LanguageManager getLanguageJsonPath loaded file: {path}, count: {count}");
        }
        YLog.Debug($"LanguageManager getLanguageJsonPath load success! total count is {total}, files count is {paths.Length}");
    }

    /// <summary>
    /// Walks the tokens without building a tree and stores each single value under its bare
    /// property name, at whatever depth. From {"a":{"b":"x"}} it stores b as x and nothing for a.
    /// </summary>
    int LoadFile(string path)
    {
        int count = 0;
        // Without date parsing, a text that looks like a date stays exactly as written.
        using var reader = new JsonTextReader(new StreamReader(path)) { DateParseHandling = DateParseHandling.None };
        while (reader.Read())
        {
            if (reader.TokenType != JsonToken.PropertyName)
                continue;
            string key = (string)reader.Value;
            reader.Read();
            // Null, an object or an array is not stored; the loop goes on inside it and still
            // finds properties nested there.
            if (reader.TokenType is not (JsonToken.String or JsonToken.Integer or JsonToken.Float or JsonToken.Boolean))
                continue;
            // The invariant culture keeps 1.5 from becoming 1,5 on some devices.
            _stringRes[key] = Convert.ToString(reader.Value, System.Globalization.CultureInfo.InvariantCulture);
            count++;
        }
        return count;
    }

    /// <summary>
    /// Only the lists count; the names they are grouped under are dropped, and duplicates are sent
    /// along.
    /// </summary>
    public ICallbackWait AddKeys(Dictionary<string, List<string>> keys)
    {
        var all = new List<string>();
        foreach (var list in keys.Values)
            all.AddRange(list);
        return AddKeys(all);
    }

    public ICallbackWait AddKeys(List<string> keys)
    {
        var call = NativeManager.SendNativeService(Service, "getStringRes", new Dictionary<string, object> { ["stringkey"] = keys });
        call.AddCallback(
            (JToken result) =>
            {
                YLog.Debug("LanguageManager GetStringRes Finish");
                foreach (var (key, text) in Json.Read<Dictionary<string, Dictionary<string, string>>>(result)["stringRes"])
                    _stringRes[key] = text;
            },
            _ => YLog.Debug("LanguageManager GetStringRes Failed"));
        return call;
    }

    public ICallbackWait AddKeyFromResources(string path)
    {
        // The asset is a JSON array of keys and not of texts, so the texts still have to come from
        // the native side.
        if (BuiltInAssets.Load<TextAsset>(path) is { } asset)
            return AddKeys(Json.Read<List<string>>(asset.Text));
        YLog.Error("Load language indexes from resources failed:" + path);
        // Callers get something to wait on here too, and not null.
        return CallbackWaitPlaceholder.Failed;
    }

    public string GetStringForKey(string key)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        // An empty text counts as missing, so an untranslated entry shows its key and not a blank.
        return _stringRes.TryGetValue(key, out string text) && !string.IsNullOrEmpty(text) ? text : key;
    }

    /// <summary>
    /// Matches the whole tag, case included: "ko-KR" gives ko, while a bare "ko" gives en, as null
    /// does.
    /// </summary>
    public static Language ConvertTheLanguage(string tag) => tag switch
    {
        "ko-KR" => Language.ko,
        "ja-JP" => Language.ja,
        "zh-Hans-SG" => Language.zh_hans,
        "zh-Hant-TW" => Language.zh_hant,
        "ms-MY" => Language.ms_MY,
        "fil-PH" => Language.fil_PH,
        "th-TH" => Language.th_TH,
        "id-ID" => Language.id,
        "vi-VN" => Language.vi,
        _ => Language.en,
    };
}

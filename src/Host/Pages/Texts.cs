using System.Collections.Generic;
using System.IO;
using Host.Bridge;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>The words behind text keys, in one language.</summary>
sealed class Texts
{
    readonly Dictionary<string, string> words = [];

    public Texts(string contentFolder, string language)
    {
        foreach (var tag in new[] { "en-US", language })
        {
            var file = Path.Combine(contentFolder, "texts", Path.GetFileName(tag) + ".json");
            if (!File.Exists(file)) continue;
            try
            {
                if (Json.Parse(File.ReadAllText(file)) is not JObject texts) continue;
                foreach (var (key, text) in texts)
                    if (text is JValue { Type: JTokenType.String }) words[key] = (string)text;
            }
            catch (JsonException) { }
        }
    }

    /// <summary>The key itself where nobody wrote words for it.</summary>
    public string Of(string key) => words.GetValueOrDefault(key ?? "", key ?? "");
}

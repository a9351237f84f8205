using System.Collections.Generic;
using System.IO;
using System.Linq;
using Host.Services;
using Newtonsoft.Json;

namespace Host.Bridge;

/// <summary>The words behind text keys, in the user's language. They lie in ContentFolder/texts, one flat JSON file a language tag.</summary>
public sealed class Texts(string contentFolder, Account account, HostLog log)
{
    readonly string folder = Path.GetFullPath(Path.Combine(contentFolder, "texts"));
    Dictionary<string, string> words;
    string language;

    public string Language => account.Language;

    /// <summary>English first, so that a text missing in the chosen language still reads well.</summary>
    public IEnumerable<string> Files =>
        new[] { "en-US", account.Language }.Distinct()
            .Where(tag => tag.All(c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_'))
            .Select(tag => Path.Combine(folder, tag + ".json")).Where(File.Exists);

    /// <summary>Null where nobody wrote words for it.</summary>
    public string Find(string key)
    {
        if (words == null || language != account.Language) (language, words) = (account.Language, Read());
        return words.GetValueOrDefault(key ?? "");
    }

    /// <summary>The key itself where nobody wrote words for it.</summary>
    public string Of(string key) => Find(key) ?? key ?? "";

    Dictionary<string, string> Read()
    {
        var found = new Dictionary<string, string>();
        foreach (var file in Files)
        {
            try
            {
                foreach (var text in Json.Object(Json.Parse(File.ReadAllText(file))).Properties()) found[text.Name] = text.Value.ToString();
            }
            catch (JsonException e)
            {
                log.Write($"{file}: {e.Message}");
            }
        }
        return found;
    }
}

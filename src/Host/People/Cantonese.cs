using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>Who types as people talk in Hong Kong is read as if they wrote like everybody: content/talk/cantonese.txt.</summary>
static partial class Cantonese
{
    static readonly Lazy<(Regex All, Dictionary<string, string> Words)> known = new(() =>
    {
        var words = Talk.Text("cantonese").Split('\n').Where(line => line.Length > 0 && line[0] != '#').SelectMany(line => line.Split(", ")).Select(pair => pair.Trim().Split(' ')).Where(pair => pair.Length == 2).GroupBy(pair => pair[0]).ToDictionary(pairs => pairs.Key, pairs => pairs.First()[1]);
        return (new Regex(string.Join('|', words.Keys.OrderByDescending(word => word.Length).Select(Regex.Escape))), words);
    });

    public static string Written(string text) => Only().IsMatch(text) ? known.Value.All.Replace(text, word => known.Value.Words[word.Value]) : text;

    /// <summary>Stands in nothing else; "唔…" is what anybody says who thinks.</summary>
    [GeneratedRegex("唔(?=[\u4e00-\u9fff])|[嘅喺冇咗嗰哋佢嚟攰嘢睇乜嘥啱瞓諗搵]|係咪|[收放落瞓]工?班?未|食咩|[着著]咩|做咩|有咩做|遲啲|水喉|點解|點算|聽日|返工|屋企|落緊|邊度|做緊|好嬲")]
    private static partial Regex Only();
}

using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Content.Catalogue;

/// <summary>The body's slots by name, content/slots.json. Rows say "hair hat" and files hold the mask.</summary>
public sealed class Slots
{
    readonly Dictionary<string, int> bits;

    public Slots(string repository) => bits = Source.Parse<Newtonsoft.Json.Linq.JObject>(Path.Combine(repository, File)).ToObject<Dictionary<string, int>>();

    public const string File = "content/slots.json";

    /// <summary>Sixteen digits for the first 64 slots, and as many for the others when one of them is set. A mask in digits passes unchanged.</summary>
    public string Mask(string names)
    {
        if (string.IsNullOrEmpty(names) || names == "nosense")
            return names;
        var words = names.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.FirstOrDefault(w => !bits.ContainsKey(w)) is { } unknown)
            return words.Length == 1 && words[0].Length <= 32 && words[0].All(char.IsAsciiHexDigit)
                ? names
                : throw new FormatException($"there is no slot \"{unknown}\" in {File}");
        UInt128 mask = words.Aggregate(UInt128.Zero, (m, w) => m | UInt128.One << bits[w]);
        ulong first = (ulong)mask, second = (ulong)(mask >> 64);
        return first.ToString("X16") + (second == 0 ? "" : second.ToString("X16"));
    }
}

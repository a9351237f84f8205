using System.Collections.Generic;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Moods travel as bright codes; pages show them in the colours of everything else.</summary>
static class MoodColours
{
    static readonly Dictionary<string, SKColor> shown = new()
    {
        ["#FDB0F6"] = SKColor.Parse("#F08FAE"), ["#F5854E"] = Theme.Coral, ["#48C9F8"] = Theme.Sky, ["#AE87FD"] = Theme.Lilac,
        ["#8FAD00"] = SKColor.Parse("#A5BC5E"), ["#FFF028"] = Theme.Sun, ["#59FFA9"] = Theme.Mint,
    };

    public static SKColor Of(string code) => shown.TryGetValue(code ?? "", out var colour) ? colour : Theme.Parse(code, Theme.Blush);
}

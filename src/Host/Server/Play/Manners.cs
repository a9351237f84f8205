using System.Text.RegularExpressions;

namespace Host.Server.Play;

/// <summary>Finds words that are meant to hurt somebody. What is said about dice and luck hurts nobody.</summary>
static partial class Manners
{
    public static bool IsRude(string words) => English().IsMatch(words) || Chinese().IsMatch(words);

    [GeneratedRegex(@"\b(shut up|(i|we) (all )?hate (you|u)|(you|u|ur|you['’]re)\b[^.!?,]{0,14}\b(idiots?|stupid|dumb|morons?|losers?|pathetic|ugly)\b)|^\W*(idiots?|morons?|losers?)\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex English();

    [GeneratedRegex("闭嘴|去死|滚开|滚蛋|讨厌你|[你您][^。！？，]{0,5}(笨蛋|白痴|傻瓜|蠢|废物|丑八怪)|^\\W*(笨蛋|白痴|废物)\\W*$")]
    private static partial Regex Chinese();
}

using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People.Meaning;

/// <summary>What a question wants to know: "how long do I bake it?" isn't answered by how hot, though it sounds nearly the same.</summary>
static partial class Form
{
    /// <summary>The first that is found counts.</summary>
    static readonly Regex[] all = [HowLong(), HowFar(), HowFast(), HowHot(), HowBig(), HowMuch(), Why(), Where(), Who(), Which(), How(), What(), Whether()];

    public static int Of(string text) => Array.FindIndex(all, form => form.IsMatch(text));

    /// <summary>Neither yes nor no would do.</summary>
    public static bool WantsToKnow(string text) => Of(text) is >= 0 and var form && all[form] != Whether();

    /// <summary>They hope for a no: "is it too late?" isn't answered as "can I still?" is.</summary>
    public static bool HopesForNo(string text) => Doubts().IsMatch(text);

    /// <summary>One of two is to be chosen.</summary>
    public static bool IsWhich(string text) => Which().IsMatch(text);

    /// <summary>Of the questions, how many want to know the same.</summary>
    public static float Share(IReadOnlyCollection<string> questions, int form) => questions.Count(one => Of(one) == form) / MathF.Max(1, questions.Count);

    [GeneratedRegex(@"\btoo (?:late|old|early|young|soon|much|many|big|small|hard|far)\b|\b(?:weird|rude|wrong|bad|strange|silly|stupid|odd|awkward|mean|selfish|crazy|lazy)\b|太[晚迟遲老早小多大难難]|晚不晚|奇怪|不好|过分|過分|没礼貌|沒禮貌", RegexOptions.IgnoreCase)]
    private static partial Regex Doubts();

    [GeneratedRegex(@"\bhow (?:long|often|old|late|early|soon)\b|\bwhat (?:time|age)\b|\bwhen\b|多[久大]|[几幾][点點歲岁]|(?:什[么麼]|啥)(?:时候|時候)", RegexOptions.IgnoreCase)]
    private static partial Regex HowLong();

    [GeneratedRegex(@"\bhow far\b|多[远遠]", RegexOptions.IgnoreCase)]
    private static partial Regex HowFar();

    [GeneratedRegex(@"\bhow fast\b|多快", RegexOptions.IgnoreCase)]
    private static partial Regex HowFast();

    [GeneratedRegex(@"\bhow (?:hot|warm|cold)\b|\b(?:what|which) temperature\b|[几幾多]少?度", RegexOptions.IgnoreCase)]
    private static partial Regex HowHot();

    [GeneratedRegex(@"\bhow (?:big|tall|large|wide|deep|thick|high)\b|\b(?:what|which) size\b|多[高宽寬厚深]", RegexOptions.IgnoreCase)]
    private static partial Regex HowBig();

    [GeneratedRegex(@"\bhow (?:many|much)\b|\bprice|\bcosts?\b|多[少长長]|[几幾]", RegexOptions.IgnoreCase)]
    private static partial Regex HowMuch();

    [GeneratedRegex(@"\bwhy\b|\bhow come\b|\bwhat['’]?s wrong\b|[为為]什[么麼]|怎[么麼][会會回]|[为為]啥", RegexOptions.IgnoreCase)]
    private static partial Regex Why();

    [GeneratedRegex(@"\bwhere\b|哪[里裡儿兒]|在哪", RegexOptions.IgnoreCase)]
    private static partial Regex Where();

    [GeneratedRegex(@"\bwho\b|[谁誰]", RegexOptions.IgnoreCase)]
    private static partial Regex Who();

    [GeneratedRegex(@"\bor\b(?! (?:what|not|something)\b)|\bwhich\b|[还還]是|哪[种種个個款]", RegexOptions.IgnoreCase)]
    private static partial Regex Which();

    [GeneratedRegex(@"\bhow (?:do|to|can|should|would|did|does)\b|\bwhat (?:do|should|can|would) (?:i|we|you) (?:do|say)\b|怎[么麼]|咋|如何", RegexOptions.IgnoreCase)]
    private static partial Regex How();

    [GeneratedRegex(@"\bwhat|什[么麼]|啥|\bany\b|\bneed (?:an?|some)\b|推[荐薦]", RegexOptions.IgnoreCase)]
    private static partial Regex What();

    [GeneratedRegex(@"\b(?:is|are|can|do|does|should|would|will|could|did|have|has|am|may)\b|[吗嗎]|[没沒]有|[会會]不[会會]|要不要|能不能|是不是|可以", RegexOptions.IgnoreCase)]
    private static partial Regex Whether();
}

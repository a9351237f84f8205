using System;
using System.Linq;
using Host.People;

namespace Host.Server.Voices;

/// <summary>What a text feels like: the colour around its bubble, a movement to begin with and one to go on with.</summary>
sealed record Mood(string Colour, string First, string Then, string Words)
{
    const string Pink = "#FDB0F6", Orange = "#F5854E", Blue = "#48C9F8", Violet = "#AE87FD", Yellow = "#FFF028", Green = "#59FFA9";

    public static readonly Mood Calm = new(Green, null, "post_sway", "");

    static readonly string[] turns = ["not", "never", "isnt", "wasnt", "dont", "cant"];

    public static readonly Mood[] All =
    [
        new(Pink, "card_jump", "post_bounce", "happy glad yay great fun awesome wonderful best excited smile haha lol 开心 高兴 快乐 太棒 哈哈"),
        new(Pink, null, "post_heart", "love adore miss kiss hug sweetheart darling 爱 喜欢 想你 抱抱"),
        new(Yellow, "card_cheer", "post_victory", "won win wow finally passed made proud congratulations birthday 赢 终于 生日 恭喜"),
        new(Blue, null, "post_cry", "sad cry crying lonely alone lost hurt heartbroken unhappy 难过 伤心 哭 孤单"),
        new(Blue, null, "status_sleep", "tired sleepy exhausted sleep bed yawn night 累 困 睡 晚安"),
        new(Orange, null, "post_think", "angry mad furious hate annoyed annoying unfair 生气 讨厌 烦"),
        new(Violet, null, "post_shy", "scared afraid nervous worried shy embarrassed anxious 害怕 紧张 担心 害羞"),
        new(Green, null, "post_disco", "dance dancing party music song disco 跳舞 音乐 派对"),
        new(Green, null, "post_wave", "hello hi hey morning welcome bye 你好 大家好 早 再见"),
    ];

    readonly string[] words = Words.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The mood that most of the words belong to, the first one named when several do.</summary>
    public static Mood Of(string text)
    {
        var said = Message.Words(text).ToArray();
        var found = All.Select(mood => (Mood: mood, Hits: mood.words.Sum(word => char.IsAscii(word[0])
                ? said.Where((one, i) => one == word && (i == 0 || !turns.Contains(said[i - 1]))).Count()
                : text.Contains(word, StringComparison.Ordinal) ? 1 : 0)))
            .MaxBy(one => one.Hits);
        return found.Hits > 0 ? found.Mood : Calm;
    }
}

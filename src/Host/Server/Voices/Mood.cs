/*
 * Guesses the mood of a text by counting keywords, giving Acting a colour and movements and Babble
 * its spirits. The table of moods is turned once, when the type initialises, into a lookup from
 * keyword to table positions. Of counts hits per position, first over the split words, then by
 * searching the whole text for non-ASCII keywords, and takes the highest. Without a hit it answers
 * Calm, which isn't in the table.
 */
using System;
using System.Linq;
using System.Text;
using Host.People;

namespace Host.Server.Voices;

/// <summary>What a text feels like: the colour around its bubble, a movement to begin with and one to go on with.</summary>
sealed record Mood(string Colour, string First, string Then, string Words)
{
    const string Pink = "#FDB0F6", Orange = "#F5854E", Blue = "#48C9F8", Violet = "#AE87FD", Yellow = "#FFF028", Green = "#59FFA9";

    /// <summary>
    /// Acting also falls back on this movement when a mood's own isn't among the known ones.
    /// </summary>
    public static readonly Mood Calm = new(Green, null, "post_sway", "");

    static readonly string[] turns = ["not", "never", "isnt", "wasnt", "dont", "cant"];

    /// <summary>
    /// Static fields initialise in textual order, so this must stay above places, and places above
    /// unparted.
    /// </summary>
    public static readonly Mood[] All =
    [
        new(Pink, null, "post_bounce", "happy glad yay great fun awesome wonderful best excited smile smiled haha lol 开心 開心 高兴 高興 快乐 快樂 太棒 哈哈 มีความสุข"),
        new(Pink, null, "post_heart", "love adore miss kiss hug sweetheart darling 爱 愛 喜欢 喜歡 想你 抱抱 รัก คิดถึง"),
        new(Yellow, null, "post_victory", "won win wow finally passed made proud congratulations birthday 赢 贏 终于 終於 生日 恭喜 ในที่สุด"),
        new(Blue, null, "post_cry", "sad cry crying lonely alone lost hurt heartbroken unhappy 难过 難過 伤心 傷心 哭 孤单 孤單 เศร้า"),
        new(Blue, null, "status_sleep", "tired sleepy exhausted sleep bed yawn night 累 困 睏 睡 晚安 ง่วง เหนื่อย"),
        new(Orange, null, "post_think", "angry mad furious hate annoyed annoying unfair 生气 生氣 讨厌 討厭 烦 煩 โกรธ"),
        new(Violet, null, "post_shy", "scared afraid nervous worried shy embarrassed anxious 害怕 紧张 緊張 担心 擔心 害羞 อาย กลัว"),
        new(Green, null, "post_disco", "dance dancing party music song disco 跳舞 音乐 音樂 派对 派對 เต้น"),
        new(Green, null, "post_wave", "hello hi hey morning welcome bye 你好 大家好 早 再见 再見 สวัสดี"),
    ];

    /// <summary>1 for high spirits, -1 for low ones.</summary>
    public int Spirits => Colour switch { Pink or Yellow => 1, Blue => -1, _ => 0 };

    readonly string[] words = Words.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The moods' places by their words.</summary>
    static readonly ILookup<string, int> places = All.Index().SelectMany(mood => mood.Item.words.Select(word => (word, mood.Index))).ToLookup(one => one.word, one => one.Index);

    /// <summary>Scripts that don't part their words.</summary>
    static readonly string[] unparted = [.. places.Select(word => word.Key).Where(word => !char.IsAscii(word[0]))];

    /// <summary>The mood that most of the words belong to, the first one named when several do.</summary>
    public static Mood Of(string text)
    {
        Span<int> hits = stackalloc int[All.Length];
        var before = "";
        foreach (var word in Message.Words(text))
        {
            // Only the word directly before can cancel a hit: "not happy" counts nothing.
            // Non-ASCII words are left to the search below, or they could count twice.
            if (char.IsAscii(word[0]) && !turns.Contains(before))
                foreach (var place in places[word]) hits[place]++;
            before = word;
        }
        // Each keyword counts once however often it occurs, and turns don't apply here.
        if (!Ascii.IsValid(text))
            foreach (var word in unparted)
                if (text.Contains(word, StringComparison.Ordinal))
                    foreach (var place in places[word]) hits[place]++;
        var best = 0;
        // A tie keeps the earlier mood: with one hit each for "happy" (0) and "sad" (3), best
        // stays 0.
        for (var i = 1; i < hits.Length; i++)
            if (hits[i] > hits[best]) best = i;
        return hits[best] > 0 ? All[best] : Calm;
    }
}

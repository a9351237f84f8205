using System;
using System.Linq;

namespace Host.People;

/// <summary>What someone writes, and the mood in which they move; null stands still.</summary>
readonly record struct Reply(string Text, string Mood);

/// <summary>Short answers that fit what was said and who says them.</summary>
static class SmallTalk
{
    static readonly (string[] Words, string Mood, string[] Answers)[] topics =
    [
        (["hello", "hi", "hey", "morning", "你好", "嗨", "สวัสดี"], "hello", ["hey you! 👋", "hiii, how's your day?", "oh hello! was just thinking of you"]),
        (["bye", "night", "later", "晚安", "ฝันดี"], "hello", ["sleep well 🌙", "talk soon!", "bye bye, take care"]),
        (["thank", "thx", "謝謝", "谢谢", "ขอบคุณ"], "happy", ["any time 😊", "of course!", "aw, don't mention it"]),
        (["sad", "tired", "bad day", "sick", "累"], "love", ["oh no… want to talk about it?", "sending you a big hug", "rest a little. I'm here"]),
        (["haha", "lol", "555", "哈哈", "😂"], "laugh", ["😂😂", "stop, I'm on the train", "you're the worst (the best)"]),
        (["look", "outfit", "dress", "wear", "hair", "clothes"], null, ["that colour is so you!", "show me! show me!", "ok I need that jacket too"]),
        (["eat", "food", "lunch", "dinner", "hungry", "coffee"], null, ["I could eat noodles right now 🍜", "dumplings? my treat", "always hungry, yes"]),
        (["play", "game", "match"], null, ["I'm in! but I'm going to win", "give me two minutes", "loser buys bubble tea"]),
        (["where", "when", "come", "meet"], null, ["my place? I just put up new lights", "in ten?", "anywhere with chairs"]),
        (["love", "miss", "❤"], "love", ["miss you too!", "❤️", "stoppp, I'm blushing"]),
    ];

    static readonly (string Temper, string[] Answers)[] otherwise =
    [
        ("warm", ["that's lovely, tell me more", "I'm glad you told me", "hmm, and how do you feel about it?", "you always find the good things 🌼"]),
        ("funny", ["I read that in a pirate voice", "my cat agrees", "bold. I like it", "noted in my very official notebook"]),
        ("calm", ["mm, true", "I like that thought", "let's see how it goes", "good things take time"]),
        ("lively", ["YES", "wait wait wait, really?!", "ok that makes my day!", "let's do it right now"]),
    ];

    /// <summary>To begin anew after a while of silence.</summary>
    static readonly string[] questions =
    [
        "what are you up to this weekend?", "seen anything good lately? I need a new series", "tell me one nice thing from today", "cats or dogs? choose wisely",
        "should I cut my hair?", "if you could fly anywhere tonight, where to?", "what song is stuck in your head?",
    ];

    static readonly string[] nudged = ["aww 💗", "right back at you", "that made me smile"];

    static readonly string[] poked = ["hey! that tickles", "poke back!", "ow 😆", "I'm awake, I'm awake"];

    public static Reply Answer(string said, string temper, Random random)
    {
        var words = said.ToLowerInvariant().Split(' ', '.', ',', '!', '?', '~', '…', '\n');
        foreach (var topic in topics)
            if (topic.Words.Any(word => word.All(char.IsAsciiLetter) ? words.Contains(word) : said.Contains(word, StringComparison.OrdinalIgnoreCase))) return new(Pick(topic.Answers, random), topic.Mood);
        return new(Pick(otherwise.First(o => o.Temper == temper).Answers, random), null);
    }

    public static Reply Poked(Random random) => new(Pick(poked, random), "laugh");

    public static Reply Nudged(Random random) => new(Pick(nudged, random), "love");

    public static Reply Ask(Random random) => new(Pick(questions, random), null);

    static string Pick(string[] answers, Random random) => answers[random.Next(answers.Length)];
}

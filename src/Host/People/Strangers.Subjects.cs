/*
 * Finds out whether a line is about the person or the water, and answers it with a remark made for
 * that. SubjectOf turns the heard text into a sign such as "[my boat]", testing from the most
 * particular to the most general, and TellOfIt has the mind put the sign into words. Answer tries
 * this first and falls back on the mind's general answer when TellOfIt returns false. Likings
 * already spoken of are kept in the ToldOf of the Visit. Notice stands apart and remarks on sights
 * that pass by.
 */
using System;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Host.Server.Play.Boats;
using Newtonsoft.Json.Linq;

namespace Host.People;

// What there is to talk about out here: what somebody likes, and the water.
public sealed partial class Strangers
{
    const string Liking = "floating_liking_";

    /// <summary>
    /// These lead to different places: aboutYou makes SubjectOf pick a liking, isMachine is settled
    /// there before all else, and befriend is used by Answer before any subject is looked for.
    /// </summary>
    static readonly Phrase[]
        aboutYou = Phrase.List("tell me about you, something about you, more about you, bit about you, about yourself, your hobby, your hobbies, 说说你, 說說你, 介绍一下你, 介紹一下你, 你的爱好, 你的愛好"),
        befriend = Phrase.List("we be friends, lets be friends, us be friends, want to be friends, wanna be friends, like to be friends, we should be friends, be my friend, we become friends, 做朋友, 当朋友, 當朋友, 交朋友"),
        isMachine = Phrase.List("are you real, a real person, are you human, you a robot, you a bot, you a machine, you an ai, 机器人, 機器人, 真人吗, 真人嗎");

    /// <summary>
    /// The first entry with a fitting phrase wins, so the order decides when a line fits several.
    /// </summary>
    static readonly (string Sign, Phrase[] Heard)[] waters =
    [
        ("[comes often]", Phrase.List("here often, out here a lot, been here before, your first time, 常来, 常來, 你第一次, 你是第一次")),
        ("[why out here]", Phrase.List("brings you, why are you here, why are you out, why did you come, 为什么来, 為什麼來, 怎么会来, 怎麼會來, 怎么来这")),
        ("[from where]", Phrase.List("where are you from, where do you come from, where do you live, where are you, 哪里人, 哪裡人, 你在哪, 住哪, 住在哪, 从哪里来, 從哪裡來")),
        ("[doing out here]", Phrase.List("what are you doing, what are you up to, what you up to, what you doing, wyd, 在干嘛, 在幹嘛, 在做什么, 在做什麼, 干什么呢, 幹什麼呢")),
        ("[glad at heart]", Phrase.List("are you happy, 你开心吗, 你開心嗎, 你快乐吗, 你快樂嗎, 你幸福吗, 你幸福嗎")),
        ("[sleepless]", Phrase.List("when you can't sleep, when you cannot sleep, if you can't sleep, 睡不着的时候, 睡不著的時候, 失眠的时候, 失眠的時候")),
        ("[my boat]", Phrase.List("nice boat, your boat, your lantern, 你的船, 船真好看, 你的灯, 你的燈")),
        ("[the water]", Phrase.List("water calm, calm water, water is, sea is, nice view, beautiful here, pretty here, quiet here, peaceful here, 水好美, 水好静, 水好靜, 水真美, 水真静, 水真靜, 水面, 海面, 这片海, 這片海, 好安静, 好安靜, 风景, 風景, 真美")),
    ];

    /// <summary>False for what could be said anywhere, and when all has been said about it.</summary>
    async Task<bool> TellOfIt(Visitor me, Visit visit, Message heard)
    {
        // Both halves must succeed: a subject was found, and the mind has at least one text for
        // it. SubjectOf has already noted the liking in ToldOf by then, even if the mind has
        // nothing to say.
        if (SubjectOf(me, visit, heard, out var named) is not { } sign || MindOf(me).Remark(new Situation(Place.Boat, visit.Other), InThisWeather(sign)) is not { Texts: [.., var last] } told) return false;
        // Asks back only after a liking, only when the last text holds no question mark of either
        // width, and then half of the time, so that two questions don't follow each other.
        var asksBack = !last.Contains('?') && !last.Contains('？') && sign.StartsWith("[likes", StringComparison.Ordinal) && Chance.Next(2) == 0;
        // When the liking was picked here rather than named by the other, its name goes first as a
        // text of its own; otherwise the remark would have no subject.
        await Send(me, visit, named == null ? told : told with { Texts = [MindOf(me).Write(named), .. told.Texts] });
        if (asksBack) await Say(me, visit, "[and you]");
        return true;
    }

    /// <summary>Not everybody says something each time something passes by.</summary>
    async Task Notice(Visitor me, Visit visit, JObject seen)
    {
        await me.Wait(3);
        var id = (string)seen.SelectToken("scenery.art_res[0].asset_id");
        // A sight that the catalogue doesn't list passes without a remark. The name "Red Buoy"
        // would become "[sight red buoy]".
        if ((Town.Tools.Catalogue.Read("boat_sights")["sights"] as JArray ?? []).FirstOrDefault(sight => (string)sight["id"] == id) is { } known)
            await Say(me, visit, $"[sight {((string)known["name"]).ToLowerInvariant()}]");
    }

    /// <param name="named">The liking, when they were only asked what they like.</param>
    string SubjectOf(Visitor me, Visit visit, Message heard, out string named)
    {
        named = null;
        // Comes before the likings, so that no liking or water phrase in the same line can hide
        // this question. The answer follows what BoatRecords holds about the profile.
        if (isMachine.Any(phrase => phrase.Fits(heard, out _))) return BoatRecords.IsMachine(me.Profile.Id) ? "[a machine]" : "[a person]";
        var likings = Likings.Of(Town.Tools, me.Profile.Id).ToList();
        // The spaces at both ends let IsNamed look for whole words: "cats" and "cat" both become "
        // cat ", while "marketing" doesn't contain " market ".
        var spoken = $" {string.Join(' ', heard.Spoken.Select(One))} ";
        var liked = IsForThem(heard) ? likings.Find(key => IsNamed(Town.Tools.Texts.Of(key))) : null;
        if (liked == null && (WhatDoYouLike().IsMatch(heard.Text) || aboutYou.Any(phrase => phrase.Fits(heard, out _))))
        {
            // Picks the first liking not yet told in this visit, and starts again with the first
            // when all were.
            liked = likings.Find(key => !visit.ToldOf.Contains(key)) ?? likings[0];
            named = Town.Tools.Texts.Of(liked);
        }
        if (liked == null && FirstTimeOut().IsMatch(heard.Text)) return "[first time out]";
        // The check for elsewhere keeps "what are you doing tomorrow" from being answered with
        // "[doing out here]". If no entry fits, the default pair gives a null Sign, which TellOfIt
        // takes as no subject.
        if (liked == null) return IsElsewhere().IsMatch(heard.Text) ? null : waters.FirstOrDefault(one => one.Heard.Any(phrase => phrase.Fits(heard, out _))).Sign;
        visit.ToldOf.Add(liked);
        // From "floating_liking_night_walks" this makes "[likes night walks]". TellOfIt knows
        // likings by this "[likes" at the start.
        return $"[likes {liked[Liking.Length..].Replace('_', ' ')}]";

        // One market is enough, but marketing is something else.
        bool IsNamed(string liking) => char.IsAscii(liking[0])
            ? spoken.Contains($" {string.Join(' ', liking.Split(' ').Where(word => word != "the").Select(One))} ", StringComparison.OrdinalIgnoreCase)
            : heard.Text.Contains(liking, StringComparison.Ordinal);

        // Takes off each s at the end, so "chess" becomes "che". That does no harm as long as the
        // heard words and the liking both go through here.
        static string One(string word) => word.TrimEnd('s');
    }

    /// <summary>Whose cat has died doesn't want to hear how nice cats are.</summary>
    static bool IsForThem(Message heard) => heard.IsQuestion && !heard.Spoken.Contains("my") && !heard.Text.StartsWith('我') || ToThem().IsMatch(heard.Text);

    [GeneratedRegex(@"\byou(?:rs?)?\b|\b(?:i|we) (?:\w+ )?(?:like|love)\b|\btoo\b|^\W*[a-z]+\W*$|你|也|喜[欢歡]", RegexOptions.IgnoreCase)]
    private static partial Regex ToThem();

    /// <summary>Neither where they come from nor what they do out here.</summary>
    [GeneratedRegex(@"\bwhere\b.+\b(?:work|study|school|college|going|heading)|\b(?:doing|up to)\b.+\b(?:tomorrow|later|weekend|next|after)|(?:明天|周末|週末|[后後]天).*(?:做|干|幹)|哪.*(?:上班|工作|上[学學]|[读讀念唸][书書])", RegexOptions.IgnoreCase)]
    private static partial Regex IsElsewhere();

    /// <summary>In a boat, not on a plane.</summary>
    [GeneratedRegex(@"\bmy first time\W*$|(?<!your )\bfirst time (?:out|here|rowing|in a boat|on the water)\b|(?<!你是?)第一次[来來]", RegexOptions.IgnoreCase)]
    private static partial Regex FirstTimeOut();

    /// <summary>At all, not which music.</summary>
    [GeneratedRegex(@"what do you (?:like|love|enjoy)(?: to do| doing)?\W*$|\bi (?:\w+ )?(?:like|love|enjoy)\b.+ about you\W*$|你(?:平[时時])?(?:喜[欢歡]|[爱愛])(?:做|干|幹)?[什甚][么麼]\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex WhatDoYouLike();
}

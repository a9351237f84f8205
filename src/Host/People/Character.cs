/*
 * Works out a person's traits and quiz answers from their id and profile, with nothing stored. Of
 * adds what the profile tells to a number drawn from id and trait. Answer mixes that trait with a
 * number for the question and spreads the result before the question turns it into words, while
 * Reason only says on which side of the middle the trait lies. As no random source is used, the
 * same profile and question give the same result.
 */
using System;
using System.Linq;
using Host.Server.Play.Quiz;

namespace Host.People;

/// <summary>What somebody is like: always the same, and in keeping with their temper and what they live for.</summary>
static class Character
{
    const double Own = 0.7, Spread = 1.5;

    /// <summary>What the words of a profile and the tempers tell about a trait.</summary>
    static readonly (string Trait, double More, string[] Signs)[] tells =
    [
        ("hungry", 0.4, ["dumpling", "baking", "tea", "food", "roti", "spicy", "noodle", "snack", "cookie", "bread", "ramen", "pizza", "biscuit", "mango", "夜市", "茶", "面包", "satay", "cooking"]),
        ("patient", 0.35, ["calm", "chess", "book", "chapter", "puzzle", "knitting", "sketch", "film photo", "tree", "stargazing", "clay"]),
        ("patient", -0.3, ["lively"]),
        ("social", 0.35, ["lively", "karaoke", "dance", "salsa", "導遊", "party", "bingo"]),
        ("social", -0.25, ["calm", "one more chapter", "clouds"]),
        ("brave", 0.35, ["surf", "marathon", "skating", "spicy", "night rides", "magic", "山上", "getting lost"]),
        ("soft", 0.35, ["warm", "plants", "cat", "dog", "birds", "frogs", "猫", "แมว"]),
        ("romantic", 0.3, ["warm", "poem", "guitar", "letters", "roses", "sunset", "下雨"]),
        ("sleepy", 0.45, ["nap", "clouds"]),
        ("sleepy", -0.3, ["早起", "sunrise", "marathon"]),
        ("tidy", 0.3, ["手帳", "maths", "clocks", "stamps"]),
        ("tidy", -0.25, ["funny"]),
        ("online", 0.3, ["gamer", "making a game", "code", "playlist"]),
        ("online", -0.3, ["film photos only", "letters", "手紙"]),
        ("proud", 0.25, ["champion", "lively"]),
        ("busy", 0.3, ["marathon", "teacher", "fixes"]),
        ("musical", 0.4, ["guitar", "karaoke", "playlist", "piano", "choir", "music", "violin", "salsa", "ukulele", "歌", "吉他"]),
    ];

    /// <summary>From 0, not at all, to 1, very.</summary>
    public static double Of(Profile who, string trait)
    {
        // Only the brief is put in lower case, and signs are looked for as parts of words, so
        // Latin signs in the table must be in lower case.
        var about = who.Temper + " " + who.Brief.ToLowerInvariant();
        // An entry counts once however many of its signs are found: "calm" with "puzzle" adds 0.35
        // to patient, not 0.7. A chance of 0.8 then makes 1.15, which is cut to 1.
        return Math.Clamp(Chance(who.Id + trait) + tells.Where(one => one.Trait == trait && one.Signs.Any(about.Contains)).Sum(one => one.More), 0, 1);
    }

    /// <summary>What they answer, today as ever.</summary>
    public static string Answer(Profile who, string text, string language)
    {
        var question = QuizBank.Understand(text);
        var trait = Of(who, question.Trait.TrimStart('-'));
        // A leading minus marks a question where more of the trait means a lower answer: 0.8
        // becomes 0.2.
        if (question.Trait[0] == '-') trait = 1 - trait;
        // Taken from the question's English text, not from the words asked, so every wording
        // understood as the same question gets the same answer.
        var place = Own * trait + (1 - Own) * Chance(who.Id + question.English);
        // Stretched away from the middle: 0.8 becomes 0.95, and 0.9 would be 1.1 and is cut to 1.
        return question.Answer(Math.Clamp(0.5 + (place - 0.5) * Spread, 0, 1), language);
    }

    /// <summary>The sign of quiz-remarks.txt for why they answer as they do.</summary>
    public static string Reason(Profile who, string text) => QuizBank.Understand(text).Trait.TrimStart('-') is var trait && Of(who, trait) >= 0.5 ? trait + " high" : trait + " low";

    /// <summary>
    /// The remainders 0 to 996 are divided by 996, so both 0 and 1 can come up.
    /// </summary>
    static double Chance(string what) => Hand.Number(what) % 997 / 996.0;
}

using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>What small news is like, where no topic is near: a worry, a mishap, something odd. There is always a short word for it.</summary>
sealed class Colours(IEnumerable<(Topic Topic, float[] Meaning)> examples)
{
    /// <summary>Who can't tell says what suits good and bad alike.</summary>
    public const string Unclear = "unclear";

    /// <summary>Nor how bad it is.</summary>
    const string Dear = "oh dear";

    const int Nearest = 3;

    /// <summary>To laugh at somebody's trouble is worse than to miss a joke, so cheerful words need more.</summary>
    const float Near = 0.46f, NearForTrouble = 0.56f, NearForCheer = 0.5f, NearForLaughter = 0.6f, LeadForCheer = 0.05f, Surely = 0.62f, Same = 0.78f, LeadSurely = 0.15f;

    const float SurelyGood = 0.5f, LeadOfGood = 0.35f, MostBad = 0.3f, HalfBad = 0.4f, MostlyBad = 0.65f;

    readonly List<(string Name, News Kind, List<sbyte[]> Examples)> all =
        [.. examples.GroupBy(one => one.Topic.Name).Select(colour => (colour.Key, Feelings.KindOf(colour.First().Topic.Mood), colour.Select(one => Meaning.Examples.Small(one.Meaning)).ToList()))];

    public string Of(float[] meaning, (float Good, float Bad, News Kind) feeling)
    {
        var near = Nearness(Meaning.Examples.Small(meaning));
        var (trouble, good, best) = (near.Find(colour => IsTrouble(colour.Kind)), near.Find(colour => colour.Kind == News.Good), near[0]);
        var isBad = feeling.Kind is News.Sad or News.Annoying || feeling.Bad > HalfBad && feeling.Bad > 2 * feeling.Good;
        if (best.Near > (isBad ? Same : Surely) && best.Near > trouble.Near + LeadSurely) return best.Name;
        if (isBad || IsTrouble(best.Kind) && feeling.Bad > feeling.Good) return trouble.Near > NearForTrouble ? trouble.Name : feeling.Bad > MostlyBad ? Dear : Unclear;
        if (IsTrouble(best.Kind) && best.Near > NearForTrouble) return Unclear;
        if (feeling.Good > SurelyGood && (good.Near > MathF.Max(trouble.Near, Near) || feeling.Good > feeling.Bad + LeadOfGood)) return good.Name;
        var (least, lead) = best.Kind == News.Neither ? (Near, 0) : (best.Kind == News.Good ? NearForCheer : NearForLaughter, LeadForCheer);
        return !IsTrouble(best.Kind) && best.Near > least && best.Near > trouble.Near + lead && feeling.Bad < MostBad ? best.Name : Unclear;
    }

    /// <summary>The nearest first.</summary>
    List<(float Near, string Name, News Kind)> Nearness(sbyte[] meaning) =>
        [.. all.Select(colour => (Near: Middle([.. colour.Examples.Select(example => Meaning.Examples.Dot(meaning, example)).OrderDescending().Take(Nearest)]), colour.Name, colour.Kind)).OrderDescending()];

    static float Middle(float[] near) => (near[0] + near.Average()) / 2;

    static bool IsTrouble(News kind) => kind is News.Sad or News.Annoying;
}

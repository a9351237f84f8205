/*
 * Checks a QuizRound through its public calls: Begin seats the players, Answer, GiveUp and Leave
 * settle them, Judge compares the answers to one question and Winners names who came out ahead.
 * The first two tests use fixed answers for players called a, b, c and so on. The last one goes
 * through the whole QuizBank in two languages and then plays 400 games with a seeded Random, so
 * that a change to questions or characters which tips the balance shows up as a failure.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.People;
using Host.People.Quiz;
using Host.Server.Play.Quiz;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>The quiz by itself: no people, no clock.</summary>
public sealed class QuizRoundTests
{
    /// <summary>
    /// Seat 0 becomes user "a", seat 1 "b" and so on, the same rule as in the loop below, so an
    /// expected "bc" means seats 1 and 2.
    /// </summary>
    static QuizRound Begun(int players)
    {
        var round = new QuizRound();
        round.Begin(Enumerable.Range(0, players).Select(seat => (((char)('a' + seat)).ToString(), seat)));
        return round;
    }

    // Answers by seat, "x" for giving up, "-" for none; then who hits, who falls behind, and who has answered alike.
    [Theory]
    [InlineData("10 20 30 40 100", "c", "e", "")]
    [InlineData("1 2 8 9", "bc", "ad", "")]
    [InlineData("10 10 10 50", "abc", "d", "")]
    [InlineData("10 20", "ab", "", "")]
    [InlineData("5 9 5 9", "abcd", "", "ac bd")]
    [InlineData("7 7.0 07", "abc", "", "")]
    [InlineData("12.50 -3 12.5 x -", "ac", "bde", "ac")]
    [InlineData("4 x x", "a", "bc", "")]
    [InlineData("x - x", "", "abc", "")]
    public void Whoever_is_closest_to_the_middle_has_hit_it(string answers, string hit, string missed, string alike)
    {
        var all = answers.Split(' ');
        var round = Begun(all.Length);
        for (var seat = 0; seat < all.Length; seat++)
        {
            var user = ((char)('a' + seat)).ToString();
            if (all[seat] == "x") Assert.True(round.GiveUp(user));
            else if (all[seat] != "-") Assert.True(round.Answer(user, all[seat], true));
        }
        // Seats marked "-" are still open here, and Judge counts them among the missed. The middle
        // is the median: for "10 20 30 40 100" it is 30, so c hits, while the mean of 40 would
        // favour d.
        var verdict = round.Judge();
        Assert.Equal((hit, missed, alike), (string.Concat(verdict.Hit.Order()), string.Concat(verdict.Missed.Order()), string.Join(" ", verdict.Alike.Select(pair => pair.One + pair.Other).Order())));
        // Only the row with 7 has texts that differ and yet are one number, so there the verdict
        // must be that all are alike.
        Assert.Equal(all.Distinct().Count() > 1 && answers.StartsWith('7') || all.Distinct().Count() == 1 && hit != "", verdict.AreAllAlike);
    }

    [Fact]
    public void What_is_settled_stays_and_who_leaves_wins_nothing()
    {
        var round = Begun(3);
        // The last argument settles an answer: "3" may still be replaced by "35", after which a
        // later "1" is refused.
        Assert.True(round.Answer("a", "3", false));
        Assert.True(round.Answer("a", "35", true));
        Assert.False(round.Answer("a", "1", false));
        Assert.False(round.Answer("stranger", "1", true));
        foreach (var none in new[] { null, "", "-", ".", "1e5", "1,5", "0x10", " 7", "9999999999999" }) Assert.False(round.Answer("b", none, true), none);
        Assert.True(round.GiveUp("b"));
        Assert.False(round.Answer("b", "7", true));
        Assert.False(round.AreAllSettled);
        round.Leave("c");
        Assert.True(round.AreAllSettled);
        Assert.Equal(["a"], round.Judge().Hit);
        Assert.Equal(["a"], round.Winners());
        // Having hit the middle is not enough: a was the winner a moment ago and drops out of
        // Winners by leaving.
        round.Leave("a");
        Assert.Empty(round.Winners());
    }

    [Fact]
    public void Six_hundred_questions_make_people_differ_and_many_of_them_win()
    {
        Assert.Equal((219, 382), (QuizBank.All.TakeWhile(one => one.Daring == 1).Count(), QuizBank.All.Skip(219).Count(one => one.Daring > 1)));
        Assert.Equal(2 * 601, QuizBank.All.SelectMany(one => new[] { one.English, one.Chinese }).Distinct().Count());
        Assert.Same(QuizBank.All[0], QuizBank.Understand("How many minutes late may the bus be before you lose patience?"));
        var (random, wins, ties, hits) = (new Random(5), new Dictionary<string, int>(), 0, 0);
        const int rounds = 400;
        foreach (var language in new[] { "en-US", "zh-CN" })
            foreach (var question in QuizBank.All)
            {
                var answers = Profiles.All.Select(who => Character.Answer(who, question.In(language), language)).ToList();
                Assert.All(answers, answer => Assert.Equal(answer, QuizAnswer.Read(answer)));
                Assert.True(answers.Distinct().Count() >= 3, $"{question.In(language)}: {string.Join(" ", answers.Distinct())}");
            }
        for (var game = 0; game < rounds; game++)
        {
            var people = Profiles.All.Take(10).OrderBy(_ => random.Next()).Take(5).ToList();
            var round = new QuizRound();
            foreach (var question in QuizBank.Choose(QuizSubject.None, 1 + game % 3, new Dictionary<int, long>(), random).Take(QuizRound.Turns))
            {
                round.Begin(people.Select((who, seat) => (who.Id, seat)));
                foreach (var who in people) round.Answer(who.Id, Character.Answer(who, question.English, "en-US"), true);
                hits += round.Judge().Hit.Count;
            }
            if (round.Winners().Count > 1) ties++;
            foreach (var winner in round.Winners()) wins[winner] = wins.GetValueOrDefault(winner) + 1;
            Assert.Equal(people.Count, QuizTitles.Of(round, "en-US", user => user).Values.Select(title => title.Name).Distinct().Count());
        }
        var told = $"wins {string.Join(" ", wins.Values.Order())}, {ties} ties, {hits / (double)(rounds * QuizRound.Turns):0.00} hits a turn";
        // Ten different winners are needed, the luckiest with fewer than four times the wins of
        // the unluckiest, and fewer than 200 of the 400 games may be tied.
        Assert.True(wins.Count == 10 && wins.Values.Max() < 4 * wins.Values.Min() && ties < rounds / 2, told);
    }
}

using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Host.Server.Play.Quiz;

/// <summary>
/// One round of the quiz: some questions whose answer is a number. Whoever comes closest to the middle of all answers has hit it; the furthest
/// away and who says nothing fall behind. Who hits most often wins, and several may.
/// </summary>
public sealed class QuizRound
{
    public const int Turns = 5;

    /// <summary>All who have played a turn, also when they left.</summary>
    public Dictionary<string, QuizPlayer> Players { get; set; } = [];

    public int Turn { get; set; }

    /// <summary>Who plays this turn.</summary>
    public List<string> Playing { get; set; } = [];

    public Dictionary<string, QuizAnswer> Answers { get; set; } = [];

    /// <summary>Who has answered alike, and how often.</summary>
    public List<QuizPair> Pairs { get; set; } = [];

    public void Begin(IEnumerable<(string User, int Seat)> people)
    {
        Turn++;
        (Playing, Answers) = ([], []);
        foreach (var (user, seat) in people) Join(user, seat);
    }

    /// <summary>Whoever sits down in the middle of a turn has a part in it once they answer.</summary>
    public void Join(string user, int seat)
    {
        if (Playing.Contains(user)) return;
        if (!Players.TryGetValue(user, out var player)) Players.Add(user, player = new QuizPlayer());
        (player.Seat, player.HasLeft) = (seat, false);
        Playing.Add(user);
    }

    /// <summary>What is typed counts when the time runs out, unless something was settled before.</summary>
    public bool Answer(string user, string typed, bool isFinal)
    {
        if (!Playing.Contains(user) || IsSettled(user) || QuizAnswer.Read(typed) is not { } score) return false;
        Answers[user] = new QuizAnswer { Score = score, IsFinal = isFinal };
        return true;
    }

    public bool GiveUp(string user)
    {
        if (!Playing.Contains(user) || IsSettled(user)) return false;
        Answers[user] = new QuizAnswer { IsFinal = true };
        return true;
    }

    public void Leave(string user)
    {
        Playing.Remove(user);
        Answers.Remove(user);
        if (Players.TryGetValue(user, out var player)) player.HasLeft = true;
    }

    public bool IsSettled(string user) => Answers.TryGetValue(user, out var answer) && answer.IsFinal;

    public bool AreAllSettled => Playing.TrueForAll(IsSettled);

    public QuizVerdict Judge()
    {
        var answers = Playing.Where(user => Answers.TryGetValue(user, out var answer) && answer.Score != "").ToDictionary(user => user, user => Answers[user].Number);
        var verdict = new QuizVerdict();
        if (answers.Count > 0)
        {
            var sorted = answers.Values.Order().ToList();
            var middle = (sorted[(sorted.Count - 1) / 2] + sorted[sorted.Count / 2]) / 2;
            var (nearest, furthest) = (answers.Values.Min(one => Math.Abs(one - middle)), answers.Values.Max(one => Math.Abs(one - middle)));
            verdict.Middle = middle;
            verdict.Hit = [.. answers.Where(one => Math.Abs(one.Value - middle) == nearest).Select(one => one.Key)];
            if (furthest > nearest) verdict.Missed = [.. answers.Where(one => Math.Abs(one.Value - middle) == furthest).Select(one => one.Key)];
            verdict.AreAllAlike = answers.Count > 1 && answers.Count == Playing.Count && sorted[0] == sorted[^1];
            foreach (var alike in answers.GroupBy(one => one.Value, one => one.Key).Where(alike => alike.Count() == 2))
                verdict.Alike.Add(Count([.. alike]));
            foreach (var (user, number) in answers) Players[user].Places.Add(number == middle ? 0 : number > middle ? 1 : -1);
        }
        verdict.Missed.AddRange(Playing.Where(user => !answers.ContainsKey(user)));
        foreach (var user in Playing.Except(answers.Keys)) Players[user].Silences++;
        foreach (var user in verdict.Hit) (Players[user].Hits, Players[user].Behind) = (Players[user].Hits + 1, 0);
        foreach (var user in verdict.Missed) (Players[user].Misses, Players[user].Behind) = (Players[user].Misses + 1, Players[user].Behind + 1);
        return verdict;
    }

    QuizPair Count(string[] users)
    {
        var pair = Pairs.Find(known => known.Has(users[0]) && known.Has(users[1]));
        if (pair == null) Pairs.Add(pair = new QuizPair { One = users[0], Other = users[1] });
        pair.Times++;
        return pair;
    }

    /// <summary>Nobody wins who has left, and nobody without a hit.</summary>
    public IReadOnlyList<string> Winners()
    {
        var here = Players.Where(one => !one.Value.HasLeft && one.Value.Hits > 0).ToList();
        return here.Count == 0 ? [] : [.. here.Where(one => one.Value.Hits == here.Max(other => other.Value.Hits)).Select(one => one.Key)];
    }
}

/// <summary>How somebody does in a round.</summary>
public sealed class QuizPlayer
{
    public int Seat { get; set; }

    public int Hits { get; set; }

    public int Misses { get; set; }

    public int Silences { get; set; }

    /// <summary>Misses since the last hit.</summary>
    public int Behind { get; set; }

    public bool HasLeft { get; set; }

    /// <summary>For each answer whether it was above the middle (1), below (-1) or it.</summary>
    public List<int> Places { get; set; } = [];

    /// <summary>What others thought of the answers.</summary>
    public int Likes { get; set; }

    public int Dislikes { get; set; }
}

/// <summary>An answer of this turn; without a score somebody has given up.</summary>
public sealed class QuizAnswer
{
    const int Longest = 12;

    public string Score { get; set; } = "";

    public bool IsFinal { get; set; }

    [Newtonsoft.Json.JsonIgnore] public decimal Number => decimal.Parse(Score, CultureInfo.InvariantCulture);

    /// <summary>As one writes the number, without idle zeros; null for what is none.</summary>
    public static string Read(string typed) =>
        typed is { Length: > 0 and <= Longest } && decimal.TryParse(typed, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number)
            ? (number == 0 ? 0 : number).ToString("0.############", CultureInfo.InvariantCulture)
            : null;
}

/// <summary>Two who have given the same answer.</summary>
public sealed class QuizPair
{
    public string One { get; set; }

    public string Other { get; set; }

    public int Times { get; set; }

    public bool Has(string user) => One == user || Other == user;
}

/// <summary>What came out of a turn.</summary>
public sealed class QuizVerdict
{
    /// <summary>Null when nobody answered.</summary>
    public decimal? Middle { get; set; }

    public List<string> Hit { get; set; } = [];

    public List<string> Missed { get; set; } = [];

    public List<QuizPair> Alike { get; set; } = [];

    public bool AreAllAlike { get; set; }
}

using System;
using System.Collections.Generic;

namespace Host.Server.Play.Quiz;

/// <summary>Where questions come from.</summary>
public enum QuizSource { Ours, Words, Own }

/// <summary>What a room of the quiz knows beside its people: what it is about, and the round.</summary>
public sealed class QuizTable
{
    public QuizSubject Subjects { get; set; } = QuizSubject.Daily;

    /// <summary>1 to 3.</summary>
    public int Daring { get; set; } = 1;

    public QuizSource Source { get; set; }

    /// <summary>What each has given: key words, or questions of their own.</summary>
    public Dictionary<string, List<string>> Words { get; set; } = [];

    public Dictionary<string, List<string>> Own { get; set; } = [];

    public int Rounds { get; set; }

    /// <summary>The round that goes on, or the last one; null before the first.</summary>
    public QuizRound Round { get; set; }

    public bool IsPlaying { get; set; }

    /// <summary>One for each turn.</summary>
    public List<string> Questions { get; set; } = [];

    /// <summary>In all rounds here, the last one last.</summary>
    public List<string> Asked { get; set; } = [];

    public QuizVerdict Verdict { get; set; }

    /// <summary>Of this turn's discussion: who is liked or not by whom, and who has heard enough.</summary>
    public Dictionary<string, List<string>> Likes { get; set; } = [];

    public Dictionary<string, List<string>> Dislikes { get; set; } = [];

    public List<string> Skipped { get; set; } = [];

    public string Hint { get; set; } = "";

    /// <summary>What the host of the show has said here, the last one last.</summary>
    public List<string> Hinted { get; set; } = [];

    /// <summary>After the round: who likes whom.</summary>
    public Dictionary<string, List<string>> Fans { get; set; } = [];

    /// <summary>In all rounds here.</summary>
    public List<QuizPair> Pairs { get; set; } = [];

    public Dictionary<string, Showing> Shown { get; set; } = [];

    /// <summary>The seat on which the phones show each.</summary>
    public Dictionary<string, int> Told { get; set; } = [];

    [Newtonsoft.Json.JsonIgnore] public string Question => Round is { Turn: > 0 and var turn } && turn <= Questions.Count ? Questions[turn - 1] : "";

    /// <summary>One vote each.</summary>
    public static bool Add(Dictionary<string, List<string>> votes, string about, string by)
    {
        if (!votes.TryGetValue(about, out var known)) votes.Add(about, known = []);
        if (known.Contains(by)) return false;
        known.Add(by);
        return true;
    }
}

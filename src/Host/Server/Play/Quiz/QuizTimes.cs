using System.Linq;

namespace Host.Server.Play.Quiz;

/// <summary>How long everything takes, in seconds: the next push waits for the stage, or the talk begins over its scenes.</summary>
public static class QuizTimes
{
    public const int Answering = 30, Discussion = 40;

    /// <summary>Answers on their way still count.</summary>
    public const double Grace = 1.5;

    /// <summary>Until the last one has put the pad away.</summary>
    public const double Closing = 2.5;
    public const double Opening = 1.5, Hurry = 5, UntilHint = 7, UntilTitles = 5;

    /// <summary>Until everybody has seen who has won, and stands on their card.</summary>
    public const double Ceremony = 17;

    /// <summary>What the stage shows after the answers.</summary>
    public static double Show(QuizVerdict verdict)
    {
        const double numbers = 3.2;
        if (verdict.AreAllAlike) return numbers + 1.9;
        var hits = verdict.Hit.Count == 0 ? 0 : verdict.Hit.Count * 0.5 + 2;
        var misses = verdict.Missed.Count == 0 ? 0 : 2.5;
        return numbers + hits + misses + verdict.Alike.Sum(pair => pair.Times < 3 ? 7.1 : 8.1);
    }
}

using System.Collections.Generic;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>What was learned on top of the language model ("Content learn", Content/Talk/Learner.cs): words of its own, and for each of its matrices two narrow ones.</summary>
sealed class Additions
{
    /// <summary>As many narrow steps lead through each matrix.</summary>
    public const int Narrow = 32;

    /// <summary>What comes into each of a layer's matrices, and out of it.</summary>
    public static readonly (int In, int Out)[] Matrices =
        [(SentenceModel.Size, SentenceModel.Size), (SentenceModel.Size, SentenceModel.Size), (SentenceModel.Size, SentenceModel.Size), (SentenceModel.Size, SentenceModel.Size), (SentenceModel.Size, SentenceModel.Inner), (SentenceModel.Inner, SentenceModel.Size)];

    /// <summary>Stays open as long as these are used.</summary>
    readonly Numbers from;
    readonly string[] names;

    public Table Words { get; }
    public (Weights Down, Weights Up)[][] Layers { get; }

    /// <param name="from">Stands where the words begin.</param>
    public Additions(Numbers from)
    {
        this.from = from;
        names = from.Text().Trim().Split(' ');
        Words = from.Table(names.Length, SentenceModel.Size);
        Layers = [.. Enumerable.Range(0, SentenceModel.Layers).Select(_ => Matrices.Select(one => (from.Plain(one.In, Narrow), from.Plain(Narrow, one.Out))).ToArray())];
    }

    /// <summary>The words, in the order of their numbers.</summary>
    public IReadOnlyList<string> Names => names;

    /// <summary>Reads messages in these words.</summary>
    /// <param name="known">So many pieces has the model by itself.</param>
    public MessageReader Reader(WordPieces pieces, int known, Glossary glossary)
    {
        var numbers = names.Select((word, i) => (word, i)).ToDictionary(one => one.word, one => known + one.i);
        return new(pieces, glossary, names.Max(word => word.Length), numbers.ContainsKey, word => numbers.GetValueOrDefault(word, WordPieces.Unknown));
    }
}

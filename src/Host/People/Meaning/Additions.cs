using System.Collections.Generic;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>What was learned on top of the language model ("Content learn", Content/Talk/Learner.cs): words of its own, and for each of its matrices two narrow ones.</summary>
sealed class Additions
{
    readonly string[] names;

    public Table Words { get; }
    public (Weights Down, Weights Up)[][] Layers { get; }

    /// <param name="from">Stands where the words begin.</param>
    public Additions(Numbers from)
    {
        names = from.Text().Trim().Split(' ');
        Words = from.Table(names.Length, SentenceModel.Size);
        Layers = [.. Enumerable.Range(0, SentenceModel.Layers).Select(_ => Listening.Matrices.Select(one => (from.Plain(one.In, Listening.Narrow), from.Plain(Listening.Narrow, one.Out))).ToArray())];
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

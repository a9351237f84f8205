using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>
/// Which answers of replies.txt would fit a message, after all that was said before it. "Content learn" (Content/Talk/LearnCommand.cs) learns that from the
/// talks in content/talk/said, on top of the language model, and keeps it in content/talk/learned.bin. Safe on any thread.
/// </summary>
sealed class Listening
{
    readonly SentenceModel model;
    readonly Additions learned;
    readonly Weights head;
    readonly MessageReader reader;

    public string[] Names { get; }

    public Listening(SentenceModel model, Glossary glossary, string file)
    {
        this.model = model;
        var numbers = new Numbers(file);
        Names = numbers.Text().Trim().Split(' ');
        learned = new Additions(numbers);
        head = numbers.Matrix(2 * SentenceModel.Size, Names.Length);
        reader = learned.Reader(model.Words, model.Known, glossary);
    }

    /// <summary>How likely each answer fits, in the order of <see cref="Names"/>.</summary>
    /// <param name="story">What they have said before, the last first.</param>
    public float[] Chances(string text, IReadOnlyList<string> story)
    {
        var (pieces, start) = MessageReader.Join(story.Take(MessageReader.Earlier).Reverse().Select(reader.Read), reader.Read(text));
        var state = model.Follow(pieces, learned);
        var both = new float[2 * SentenceModel.Size];
        for (var i = 0; i < pieces.Length; i++)
        {
            var (side, share) = i >= start ? (0, 1f / (pieces.Length - start)) : (SentenceModel.Size, 1f / start);
            for (var k = 0; k < SentenceModel.Size; k++) both[side + k] += state[i * SentenceModel.Size + k] * share;
        }
        var chances = new float[Names.Length];
        model.Multiply(both, head, chances);
        for (var i = 0; i < chances.Length; i++) chances[i] = 1 / (1 + MathF.Exp(-chances[i]));
        return chances;
    }
}

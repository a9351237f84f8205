/*
 * Splits text into words and marks, then each word into the longest pieces the vocabulary knows,
 * and frames their numbers with Begin and End. Of drives it: Words yields one word at a time, and
 * Add appends its numbers to the same list. The dictionary is only read once the constructor has
 * filled it.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text;

namespace Host.People.Meaning;

/// <summary>Parts a sentence into the pieces of words that the language model knows by number.</summary>
sealed class WordPieces
{
    public const int Unknown = 100;
    const int Begin = 101, End = 102, LongestWord = 40;

    readonly Dictionary<string, int> numbers = [];

    public WordPieces(string vocabulary)
    {
        // A repeated line is skipped and takes no number: the lines a, b, a, c give c the number
        // 2.
        foreach (var piece in vocabulary.Split('\n')) numbers.TryAdd(piece.TrimEnd('\r'), numbers.Count);
    }

    /// <param name="longest">What is longer loses its end.</param>
    public List<int> Of(string text, int longest)
    {
        var pieces = new List<int> { Begin };
        foreach (var word in Words(text)) Add(word, pieces);
        // longest counts Begin and End too: with 7 pieces so far and a longest of 5, three go,
        // four stay and End makes five.
        if (pieces.Count >= longest) pieces.RemoveRange(longest - 1, pieces.Count - longest + 1);
        pieces.Add(End);
        return pieces;
    }

    /// <summary>Small letters without accents; marks stand alone, and emoji are left out.</summary>
    static IEnumerable<string> Words(string text)
    {
        var word = new StringBuilder();
        // Half an emoji, as cut texts have it, is no character.
        foreach (var c in string.Concat(text.ToLowerInvariant().Select(c => c == '’' ? '\'' : char.IsSurrogate(c) || c == '\ufffe' ? ' ' : c)).Normalize(NormalizationForm.FormD))
        {
            if (char.IsLetterOrDigit(c))
            {
                word.Append(c);
                continue;
            }
            // Normalizing made é an e and a mark; skipping the mark without ending the word keeps
            // it whole.
            if (char.GetUnicodeCategory(c) == UnicodeCategory.NonSpacingMark) continue;
            if (word.Length > 0) yield return word.ToString();
            word.Clear();
            if (char.IsPunctuation(c) || c is '+' or '=' or '$') yield return c.ToString();
        }
        if (word.Length > 0) yield return word.ToString();
    }

    void Add(string word, List<int> pieces)
    {
        var before = pieces.Count;
        for (var start = 0; start < word.Length;)
        {
            // Tries the whole rest first, then ever shorter starts: "playing" becomes "play" and
            // "##ing" if no longer piece is known.
            var end = word.Length;
            var number = 0;
            while (end > start && !numbers.TryGetValue(start == 0 ? word[..end] : "##" + word[start..end], out number)) end--;
            // One part that fits nothing makes the whole word a single Unknown, so pieces already
            // added for it are taken back.
            if (end == start || word.Length > LongestWord)
            {
                pieces.RemoveRange(before, pieces.Count - before);
                pieces.Add(Unknown);
                return;
            }
            pieces.Add(number);
            start = end;
        }
    }
}

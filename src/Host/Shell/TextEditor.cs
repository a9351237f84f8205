/*
 * Holds text with caret, selection, undo history and an undecided composition, without any
 * drawing. Insert, Backspace and Delete go through Remember, which saves the old state, and then
 * Replace, which changes the text and drops the selection; the order matters, since Remember reads
 * the text as it is before the edit. Setting Text bypasses both and empties the history. Caret and
 * Anchor are UTF-16 indexes, while MaxLength and Count go by text elements.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Host.Shell;

/// <summary>A text being written: caret, selection, and the part that an input method is still composing.</summary>
public sealed class TextEditor
{
    const int Longest = 50_000;
    readonly Stack<(string Text, int Caret)> before = new(), undone = new();
    string text = "";
    bool typing;

    public int Caret { get; private set; }

    /// <summary>The other end of the selection.</summary>
    public int Anchor { get; private set; }

    /// <summary>What an input method shows at the caret before it is decided; not yet part of <see cref="Text"/>.</summary>
    public string Composition { get; private set; } = "";

    public int CompositionCaret { get; private set; }

    /// <summary>The most letters as a reader counts them; 0 for any number.</summary>
    public int MaxLength;

    public bool OneLine;

    /// <summary>Something didn't fit any more.</summary>
    public Action Full;

    public string Text
    {
        get => text;
        set
        {
            text = Fit(Clean(value ?? ""), 0);
            Caret = Anchor = text.Length;
            Composition = "";
            before.Clear();
            undone.Clear();
        }
    }

    public int Count => Length(text);

    public int From => Math.Min(Caret, Anchor);

    public int To => Math.Max(Caret, Anchor);

    public string Selected => text[From..To];

    /// <summary>The text with the composition in place, as it is drawn.</summary>
    public string Shown => Composition.Length == 0 ? text : text[..From] + Composition + text[To..];

    static int Length(string text) => new StringInfo(text).LengthInTextElements;

    string Clean(string value)
    {
        if (value.Length > Longest) value = value[..Longest];
        // Pairs go first, or a Windows line end would become two breaks.
        value = value.Replace("\r\n", "\n").Replace('\r', '\n');
        if (OneLine) value = value.Replace('\n', ' ');
        return string.Concat(value.Where(c => c is '\n' or '\t' || !char.IsControl(c)));
    }

    string Fit(string added, int others)
    {
        if (MaxLength <= 0) return added;
        // With MaxLength 10 and 8 others, "abcd" comes back as "ab" after Full is raised.
        var room = MaxLength - others;
        if (Length(added) <= room) return added;
        Full?.Invoke();
        return room <= 0 ? "" : new StringInfo(added).SubstringByTextElements(0, room);
    }

    public void Insert(string added)
    {
        Composition = "";
        added = Clean(added ?? "");
        // An empty insert still counts when there is a selection, which it deletes.
        if (added.Length == 0 && From == To) return;
        added = Fit(added, Length(text[..From] + text[To..]));
        if (added.Length == 0 && From == To) return;
        // Letters typed in a row share one undo step. The limit of 2 chars lets a surrogate pair
        // count as typing; a space or line break gets its own step, so "ab cd" takes three undos.
        Remember(typing: From == To && added.Length <= 2 && added is not " " and not "\n");
        Replace(From, To, added);
    }

    public void Compose(string composing, int caret)
    {
        Composition = Clean(composing ?? "");
        // A negative caret means the end.
        CompositionCaret = Math.Clamp(caret < 0 ? Composition.Length : caret, 0, Composition.Length);
    }

    void Replace(int from, int to, string with)
    {
        text = text[..from] + with + text[to..];
        Caret = Anchor = from + with.Length;
    }

    void Remember(bool typing)
    {
        if (!typing || !this.typing) before.Push((text, Caret));
        this.typing = typing;
        undone.Clear();
    }

    public void Undo() => Step(before, undone);

    public void Redo() => Step(undone, before);

    void Step(Stack<(string, int)> from, Stack<(string, int)> to)
    {
        // The current state moves to the other stack, so Undo and Redo mirror each other; an empty
        // stack changes nothing.
        if (!from.TryPop(out var state)) return;
        to.Push((text, Caret));
        (text, Caret) = state;
        Anchor = Caret;
        typing = false;
    }

    /// <summary>Takes away the selection, or what stands before the caret: a whole emoji, but only the last mark of a Thai syllable.</summary>
    public void Backspace(bool word = false)
    {
        if (From == To)
        {
            if (Caret == 0) return;
            // Moving only Anchor selects what is to go, so Remember still stores the caret from
            // before the deletion.
            Anchor = word ? WordStart(Caret) : Letters.IsThai(text[Caret - 1]) ? Caret - 1 : Before(Caret);
        }
        Remember(false);
        Replace(From, To, "");
    }

    public void Delete(bool word = false)
    {
        if (From == To)
        {
            if (Caret == text.Length) return;
            Anchor = word ? WordEnd(Caret) : After(Caret);
        }
        Remember(false);
        Replace(From, To, "");
    }

    public void Place(int index, bool select = false)
    {
        // Ends the run of typing, so letters after a caret move form a new undo step.
        typing = false;
        Caret = Math.Clamp(index, 0, text.Length);
        if (!select) Anchor = Caret;
    }

    public void Left(bool select = false, bool word = false) =>
        Place(!select && From != To ? From : word ? WordStart(Caret) : Before(Caret), select);

    public void Right(bool select = false, bool word = false) =>
        Place(!select && From != To ? To : word ? WordEnd(Caret) : After(Caret), select);

    public void SelectAll()
    {
        Anchor = 0;
        Caret = text.Length;
    }

    public void SelectWord(int index)
    {
        // One further on, so that a tap before a word's first letter finds this word: in "one
        // two", index 4 searches back from 5 to 4, not from 4 to 0.
        Anchor = WordStart(Math.Min(text.Length, index + 1));
        Caret = WordEnd(Anchor);
        while (Caret > Anchor && char.IsWhiteSpace(text[Caret - 1])) Caret--;
    }

    int Before(int index)
    {
        var last = 0;
        // Finds the last element start before index, so an emoji of several chars is stepped over
        // whole.
        foreach (var start in StringInfo.ParseCombiningCharacters(text))
        {
            if (start >= index) break;
            last = start;
        }
        return last;
    }

    int After(int index) => index >= text.Length ? text.Length : index + StringInfo.GetNextTextElementLength(text, index);

    /// <summary>
    /// Back over separators, then over the word: from 7 in "one two" to 4.
    /// </summary>
    int WordStart(int index)
    {
        while (index > 0 && !IsWord(text[index - 1])) index--;
        while (index > 0 && IsWord(text[index - 1])) index--;
        return index;
    }

    /// <summary>
    /// On over the rest of the word, then the separators: from 0 in "one two" to 4.
    /// </summary>
    int WordEnd(int index)
    {
        while (index < text.Length && IsWord(text[index])) index++;
        while (index < text.Length && !IsWord(text[index])) index++;
        return index;
    }

    static bool IsWord(char c) => !char.IsWhiteSpace(c) && !char.IsPunctuation(c);
}

using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Shell;

namespace Host.Pages;

/// <summary>
/// Words that somebody has typed stay theirs until they have arrived: they are back in their field when the server refuses them, when the page
/// opens again, and after a new start.
/// </summary>
/// <param name="store">Null keeps them only as long as the program runs.</param>
public sealed class Drafts(KeyValueStore store = null)
{
    sealed class Draft
    {
        public string Written = "";
        public readonly List<string> OnTheirWay = [];
        public TextField Field;
    }

    readonly Dictionary<string, Draft> drafts = [];

    /// <summary>Fills a field with what was left, and remembers what is written there from now on.</summary>
    /// <param name="place">Whose words for whom, such as "1001 chat 1002".</param>
    public void Follow(TextField field, string place)
    {
        var draft = Of(place);
        draft.Field = field;
        field.Text = draft.Written;
        field.Changed += () =>
        {
            if (draft.Field != field) return;
            draft.Written = field.Text;
            Keep(place, draft);
        };
    }

    /// <summary>Takes the words out of their field. What is answered has to be told whether they have arrived.</summary>
    public Action<bool> Send(string place)
    {
        var draft = Of(place);
        var words = draft.Written;
        draft.OnTheirWay.Add(words);
        Write(draft, "");
        Keep(place, draft);
        return hasArrived =>
        {
            draft.OnTheirWay.Remove(words);
            if (!hasArrived) Write(draft, draft.Written.Trim() == "" ? words : words.TrimEnd() + "\n" + draft.Written);
            Keep(place, draft);
        };
    }

    static void Write(Draft draft, string words)
    {
        draft.Written = words;
        if (draft.Field != null) draft.Field.Text = words;
    }

    Draft Of(string place)
    {
        if (!drafts.TryGetValue(place, out var draft)) drafts.Add(place, draft = new Draft { Written = store?.GetString(Key(place)) ?? "" });
        return draft;
    }

    void Keep(string place, Draft draft)
    {
        var all = string.Join('\n', draft.OnTheirWay.Append(draft.Written).Where(words => words.Trim() != ""));
        if (all == "") store?.DeleteValue(Key(place));
        else store?.SaveString(Key(place), all);
    }

    static string Key(string place) => "draft." + place;
}

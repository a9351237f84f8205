/*
 * Picks one of the person's friends at random and offers a chat with them. Find or Other starts
 * Search, which asks for the friends and after a pause passes one, or null, to Show. The found
 * field decides what the main button does: search while it is null, open the chat once it is set.
 * Mood tells the character in the scene how far things are.
 */
using System;
using System.Linq;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Finds a friend to talk with. The character above says how it goes.</summary>
public sealed class SoulmatePage : ScenePage
{
    const string Service = "SoulmateService";
    const float Searching = 4, Cheering = 1.4f;

    readonly Label title = new(Say.Of("phone_soulmate_ask"), Theme.Heading, Theme.Ink, Align.Centre, 2), line = new(Say.Of("phone_soulmate_offer"), Theme.Body, Theme.Quiet, Align.Centre, 2);
    readonly Picture face = new(corner: 36) { Width = 72, Height = 72, Across = Align.Centre, Visible = false };
    Button find, other;
    Friend found;

    /// <summary>
    /// With keepsBack the way out sits on the page instead of the curtain, so it stays when the
    /// curtain goes.
    /// </summary>
    public SoulmatePage() : base(Say.Of("phone_soulmate"), "SoulmateScene") => (ClosesItself, keepsBack) = (true, true);

    protected override View Build()
    {
        find = Buttons.Main(Say.Of("phone_soulmate_find"), Find, "FindSomeone");
        other = Buttons.Plain(Say.Of("phone_soulmate_other"), Other, "SomeoneElse");
        other.Visible = false;
        var sheet = new Stack { Name = "SoulmateSheet", MaxWidth = 520, Gap = 10, Down = Align.End, Fill = Theme.Paper, Solid = true, Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (28, 26, 28, 40) }
            .Add(face, title, line, new View { Height = 6 }, find, other);
        var page = base.Build();
        // Index 0 places the sheet before the curtain and the way out among the children.
        page.Insert(0, sheet);
        return page;
    }

    void Find()
    {
        if (found is { } who)
        {
            Screen.Push(new ChatPage(who, greets: true));
            return;
        }
        Search(null);
    }

    /// <summary>
    /// The former match is left out of the next search only: with a single friend nobody is found,
    /// and pressing the main button then can bring that friend back.
    /// </summary>
    void Other()
    {
        var before = found;
        (found, face.Visible, other.Visible) = (null, false, false);
        find.Text = Say.Of("phone_soulmate_find");
        Search(before);
    }

    void Search(Friend before)
    {
        // Busy stays set from here until Show has its result on the page, so a second tap during
        // the waits starts nothing.
        if (find.Busy) return;
        find.Busy = true;
        (title.Text, line.Text) = (Say.Of("phone_soulmate_thinks"), Say.Of("phone_soulmate_thought"));
        Mood("thinking", true);
        Screen.Ask("phone/friends", null, friends =>
        {
            // A null answer counts as an empty list and ends in Show(null).
            var all = (friends as JArray ?? []).OfType<JObject>().Select(Friend.Read).Where(f => f.Id != before?.Id && !f.IsBlocked).ToList();
            // Whoever writes about themselves in this phone's language will answer in it.
            if (all.FindAll(f => Say.CanRead(f.Brief)) is { Count: > 0 } understood) all = understood;
            Screen.Display.Motion.After(this, "found", Searching, () => Show(all.Count == 0 ? null : all[Random.Shared.Next(all.Count)]));
        });
    }

    void Show(Friend who)
    {
        if (who == null)
        {
            find.Busy = false;
            Mood("question", false);
            (title.Text, line.Text) = (Say.Of("phone_soulmate_nobody"), Say.Of("phone_soulmate_add"));
            return;
        }
        Mood("matching", false);
        Screen.Display.Motion.After(this, "cheer", Cheering, () =>
        {
            find.Busy = false;
            found = who;
            face.Source = who.Picture;
            face.Visible = other.Visible = true;
            (title.Text, line.Text, find.Text) = (who.Name + "!", who.Brief.Length > 0 ? who.Brief : Say.Of("phone_soulmate_match"), Say.Of("phone_soulmate_hi"));
            face.Relayout();
        });
    }

    /// <summary>
    /// Without a Guest nothing is sent, and the call is not awaited.
    /// </summary>
    void Mood(string mood, bool loops) => _ = Screen.Guest?.Call(Service, "ChangeMood", new JObject { ["mood"] = mood, ["isLoop"] = loops });
}

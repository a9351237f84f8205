/*
 * Lists the conversations and, below them, the friends without one. Load asks for the friends,
 * then for the chats, and, if a chat is with somebody who isn't a friend, for those people too;
 * Show turns the results into entries, and Fill puts an entry into a row when the list needs it.
 * The conversations keep the order of the answer, as nothing is sorted here. While the page is in
 * front, each message and each reconnection loads everything again.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Every conversation, newest first, then the friends one hasn't talked with yet.</summary>
public sealed class ChatsPage : Page
{
    /// <summary>
    /// A Time of 0 marks a friend without a conversation, whose Line is then the friend's own brief
    /// text.
    /// </summary>
    sealed record Entry(Friend Who, string Line, long Time, int Unread);

    readonly List<Entry> entries = [];
    readonly RowList rows;
    readonly EmptyPlace empty = new();

    public ChatsPage() => rows = new RowList(static () => new Row(), Fill)
    {
        Name = "Chats", RowHeight = 76, Padding = (12, 4, 12, 30), Grow = 1, MaxWidth = 640,
    };

    protected override View Build()
    {
        empty.Tapped = Load;
        return new View { Name = "ChatsPage", Fill = Theme.Paper, Solid = true }.Add(new Stack().Add(Header.Of(Say.Of("phone_chats"), () => Close()), rows), empty.In(Screen));
    }

    public override void Shown()
    {
        // Taken off first so that a second Shown without Hidden doesn't load the list twice for
        // each push.
        Screen.Heard -= Heard;
        Screen.Heard += Heard;
        Load();
    }

    public override void Hidden() => Screen.Heard -= Heard;

    void Heard(Push push)
    {
        if (push is Push.Message or Push.Event { Name: HostCore.Reconnected }) Load();
    }

    void Load() => Screen.Ask("phone/friends", null, friends => Screen.Ask("phone/chats", null, chats =>
    {
        // Who is listed already stays.
        if (friends == null || chats == null)
        {
            // The failure is told only where there is nothing else to see; a list from before
            // remains usable.
            if (entries.Count == 0) empty.Text = Say.Of("phone_failed");
            return;
        }
        var known = (friends as JArray ?? []).OfType<JObject>().Select(Friend.Read).ToDictionary(f => f.Id);
        var talks = (chats as JArray ?? []).OfType<JObject>().Select(ChatMessage.Read).ToList();
        // Partners missing from the friends have no name or picture yet, so they are looked up
        // before anything is shown.
        string[] strangers = [.. talks.Select(last => last.Partner).Where(partner => !known.ContainsKey(partner))];
        if (strangers.Length == 0)
        {
            Show(known, talks);
            return;
        }
        // One also talks with people who aren't friends.
        Screen.Ask("friends/friends/friends/showfriendsstatus", new JObject { ["friends_userids"] = new JArray(strangers) }, people =>
        {
            // If this request fails nobody is added, and Show leaves out the talks whose partner
            // is still unknown.
            foreach (var person in (people?["data"] as JArray ?? []).OfType<JObject>().Select(Friend.Read)) known[person.Id] = person;
            Show(known, talks);
        });
    }));

    void Show(Dictionary<string, Friend> known, List<ChatMessage> talks)
    {
        entries.Clear();
        // Remove both finds the person and takes them out, so those left in known afterwards have
        // no conversation. With friends A, B and C and talks with B and A, the list reads B, A, C.
        foreach (var last in talks)
            if (known.Remove(last.Partner, out var who))
                entries.Add(new Entry(who, ChatLine.Of(last, Screen.Localize).Text, last.At, last.Unread));
        entries.AddRange(known.Values.Select(who => new Entry(who, who.Brief, 0, 0)));
        empty.Text = entries.Count > 0 ? "" : Say.Of("phone_chats_empty");
        rows.Count = entries.Count;
    }

    void Fill(View view, int index)
    {
        // Rows are used again for other entries, so everything that depends on the entry, the tap
        // included, is set each time.
        var (row, entry) = ((Row)view, entries[index]);
        row.Show(entry, entry.Time == 0 ? "" : When(entry.Time));
        row.Tapped = () => Screen.Push(new ChatPage(entry.Who));
    }

    string When(long time)
    {
        var now = Screen.Options.Clock.GetLocalNow();
        // Both times need the same offset before their dates are compared: 23:30 UTC is already
        // 1:30 of the next day at two hours ahead.
        var at = DateTimeOffset.FromUnixTimeMilliseconds(time).ToOffset(now.Offset);
        return at.Date == now.Date ? at.ToString("H:mm", CultureInfo.InvariantCulture) : Say.Day(at, now);
    }

    sealed class Row : Stack
    {
        readonly Picture face = new(corner: 27) { Width = 54, Height = 54, Fill = Theme.Blush, Down = Align.Centre };
        readonly Label name = new("", new TextStyle(16, 22, 500), lines: 1), line = new("", Theme.Small, Theme.Quiet, lines: 1);
        readonly Label when = new("", Theme.Tiny, Theme.Quiet, Align.End);
        readonly Label count = new("", new TextStyle(12, 20, 500), SKColors.White, Align.Centre);
        readonly View badge = new() { Height = 20, Corner = 10, Fill = Theme.Coral, Padding = (7, 0), Across = Align.End };

        public Row()
        {
            Sideways = true;
            Gap = 14;
            Padding = (10, 0);
            Corner = 22;
            Add(face, new Stack { Gap = 1, Grow = 1, Down = Align.Centre }.Add(name, line),
                new Stack { Gap = 4, Down = Align.Centre }.Add(when, badge.Add(count)));
        }

        public void Show(Entry entry, string time)
        {
            Name = name.Text = entry.Who.Name;
            face.Source = entry.Who.Picture;
            (line.Text, line.Colour) = (entry.Line, entry.Unread > 0 ? Theme.Ink : Theme.Quiet);
            when.Text = time;
            // Opacity instead of Visible keeps the badge in the layout when nothing is unread.
            badge.Opacity = entry.Unread > 0 ? 1 : 0;
            // 99 is shown as it is, 100 becomes "99+".
            count.Text = entry.Unread > 99 ? "99+" : entry.Unread.ToString(CultureInfo.InvariantCulture);
        }
    }
}

/*
 * Shows the notices about the user's posts and followers in a list whose rows are filled on
 * demand. Shown subscribes to pushes and loads; Hidden unsubscribes. Load replaces the notices
 * with the server's answer, remembers which were new, and then sets the row count. Fill binds a
 * row to the notice at its index and sets its tap to Open, which picks the page to push.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Who liked and answered the user's posts, the latest first. Each leads to the post.</summary>
public sealed class NoticesPage : Page
{
    const int FromNotice = 4;

    readonly List<Notice> notices = [];
    /// <summary>
    /// Holds notices with IsNew turned off, so that one is found again after a reload reports it as
    /// no longer new. It only grows for as long as this page object lives.
    /// </summary>
    readonly HashSet<Notice> fresh = [];
    readonly RowList rows;
    readonly EmptyPlace empty = new();

    public NoticesPage() => rows = new RowList(static () => new Row(), Fill) { Name = "NoticeList", RowHeight = 88, Padding = (18, 4, 18, 30), Grow = 1, MaxWidth = 640 };

    protected override View Build()
    {
        // A tap on the empty notice asks again, which also serves as the retry after a failed
        // load.
        empty.Tapped = Load;
        return new View { Name = "NoticesPage", Fill = Theme.Paper, Solid = true }.Add(new Stack().Add(Header.Of(Say.Of("phone_notices"), () => Close()), rows), empty.In(Screen));
    }

    internal override Page Anew() => new NoticesPage();

    public override void Shown()
    {
        // Removing the handler first keeps it subscribed once even if Shown runs twice without a
        // Hidden between.
        Screen.Heard -= Heard;
        Screen.Heard += Heard;
        Load();
    }

    public override void Hidden() => Screen.Heard -= Heard;

    void Heard(Push push)
    {
        // Pushes may have been missed while the connection was down, so a reconnection reloads
        // just as a feed push does.
        if (push is Push.Feed or Push.Event { Name: HostCore.Reconnected }) Load();
    }

    void Load() => Screen.Ask("phone/notices", null, answer =>
    {
        if (answer is not JArray found)
        {
            // A failed reload leaves the notices already on show alone; the failure is told only
            // when there are none.
            if (notices.Count == 0) empty.Text = Say.Of("phone_failed");
            return;
        }
        notices.Clear();
        notices.AddRange(found.OfType<JObject>().Select(Notice.Read));
        // What was new when the page opened stays marked while one looks.
        fresh.UnionWith(notices.Where(notice => notice.IsNew).Select(notice => notice with { IsNew = false }));
        empty.Text = notices.Count > 0 ? "" : Say.Of("phone_notices_empty");
        // Set after the list is refilled, because Fill uses the row index directly on notices.
        rows.Count = notices.Count;
    });

    void Fill(View view, int index)
    {
        var (row, notice) = ((Row)view, notices[index]);
        // The lookup must turn IsNew off just as Load does when storing, or a notice still marked
        // new would not match.
        row.Card.Fill = fresh.Contains(notice with { IsNew = false }) ? Theme.Mix(Theme.Blush, SKColors.White, 0.35f) : SKColors.White;
        row.Show(notice, Screen.Options.Clock.GetLocalNow());
        row.Tapped = () => Open(notice);
    }

    /// <summary>Likes stand on the post's own page; for an answer the avatar acts the post out once more.</summary>
    void Open(Notice notice) => Screen.Push(notice.Post == 0 ? new ProfilePage(notice.User) : notice.IsLike
        ? RouteTable.Around("BuzzSituationScene", PostsPage.SinglePost(notice.Post, Screen.MyId))
        : RouteTable.Around("RecommendDetailScene", new JObject
        {
            ["open_type"] = FromNotice, ["user_id"] = Screen.MyId, ["show_off_id"] = notice.Post.ToString(), ["from_page"] = "Notices",
        }));

    sealed class Row : View
    {
        const float Face = 50;

        readonly Picture face = new(corner: Face / 2) { Width = Face, Height = Face, Fill = Theme.Blush, Down = Align.Centre }, post = new(corner: 12) { Width = 46, Height = 46, Fill = Theme.Blush, Down = Align.Centre };
        readonly Label title = new("", new TextStyle(16, 22, 500), lines: 1), said = new("", Theme.Small, Theme.Quiet, lines: 1), when = new("", Theme.Tiny, Theme.Quiet, lines: 1);

        /// <summary>Leaves some room to its neighbours.</summary>
        public readonly View Card = new Stack { Sideways = true, Gap = 14, Padding = (14, 0), Corner = Theme.CardCorner, Shadow = Theme.Soft, Margin = (0, 5) };

        public Row() => Add(Card.Add(face, new Stack { Gap = 1, Grow = 1, Down = Align.Centre }.Add(title, said, when), post));

        public void Show(Notice notice, DateTimeOffset now)
        {
            // A post number of 0 means a follow and is tested before IsLike, here and in the texts
            // below.
            Name = (notice.Post == 0 ? "Follows " : notice.IsLike ? "Liked " : "Answered ") + notice.Post;
            face.Source = notice.Face;
            post.Source = notice.Picture;
            post.Visible = notice.Picture != "";
            title.Text = Say.Of(notice.Post == 0 ? "phone_notice_follow" : notice.IsLike ? "phone_notice_like" : "phone_notice_answer", notice.Name);
            // A follow gets a fixed line. Otherwise what was said comes first, and Words stands in
            // when Said is empty.
            said.Text = notice.Post == 0 ? Say.Of("phone_notice_follow_line") : notice.Said != "" ? notice.Said : notice.Words;
            when.Text = Say.Ago(notice.At, now);
        }
    }
}

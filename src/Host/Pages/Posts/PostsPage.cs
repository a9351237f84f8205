/*
 * Shows a scrolling list of posts, taken page by page from phone/posts for everybody, for the user
 * alone, for one person or for one place. Load and Refresh ask for the latest posts and Scrolled
 * for those after the last one held; all of them go through Ask, which lets one request run at a
 * time. An answer changes the posts first and then sets rows.Count, since Height and Fill look
 * posts up by index. Taps on a card end in Like, Offer or Change, which alter the held posts and
 * come back to Refresh when the server's state is needed.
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

/// <summary>What everybody tells, the latest first; or the posts of one person.</summary>
public sealed class PostsPage : Page
{
    /// <summary>
    /// Voice is the name under which Listen plays a post's recording and Hidden stops it, so both
    /// have to use the same one.
    /// </summary>
    const string Delete = "api/proxy/moments/showoff/del", Visibility = "api/proxy/moments/showoff/visibility", Voice = "feed";
    /// <summary>
    /// How near the end the next page is asked for: with rows.End at 2000, from an Offset just
    /// above 1400.
    /// </summary>
    const int Closer = 600;

    /// <summary>
    /// Null for everybody. A place also has one, with an empty Id and the place's name, so a test
    /// for a real person has to look at the Id as well.
    /// </summary>
    readonly Friend of;
    readonly string place = "";
    /// <summary>
    /// Latest first. Refresh and Scrolled take the last one for the oldest, and the next page
    /// begins after it.
    /// </summary>
    readonly List<Post> posts = [];
    /// <summary>
    /// Is filled and measured but never put on the page, so a row's height can be known without a
    /// card of the list.
    /// </summary>
    readonly PostCard measure = new();
    /// <summary>
    /// By post id. An entry counts only for the same width and an equal post.
    /// </summary>
    readonly Dictionary<long, (Post Post, float Width, float Height)> heights = [];
    readonly RowList rows;
    readonly EmptyPlace empty = new();
    readonly Stack tabs = Buttons.Choices();
    readonly View unseen = new() { Width = 12, Height = 12, Corner = 6, Fill = Theme.Coral, Across = Align.End, Down = Align.Start, Visible = false };
    View news;
    /// <summary>
    /// onlyMine is the tab chosen, shownMine the tab whose posts are in the list; they differ until
    /// the answer for a new tab is there. stale asks for one more Refresh after the running
    /// request, and ended says that the last page came back empty.
    /// </summary>
    bool onlyMine, shownMine, loading, stale, ended;

    /// <param name="of">Null for everybody.</param>
    public PostsPage(Friend of = null)
    {
        this.of = of;
        rows = new RowList(() => new PostCard(), Fill)
        {
            Name = "Posts", Gap = 14, Padding = (18, 6, 18, 40), Grow = 1, MaxWidth = 560, HeightOf = Height, Scrolled = Scrolled,
        };
    }

    /// <summary>What was said at a place of the town.</summary>
    public static PostsPage Of(string place, string name) => new(new Friend("", name, ""), place);

    PostsPage(Friend of, string place) : this(of) => this.place = place;

    protected override View Build()
    {
        empty.Tapped = Load;
        var plus = new View { Name = "NewPost", Width = 44, Height = 44, Corner = 22, Fill = Theme.Coral, Shadow = Theme.Soft, Down = Align.Centre, Tapped = Screen.NewPost }.Add(new Icon("plus", 22, SKColors.White, 2.6f));
        news = new Stack
        {
            Name = "NewPosts", Sideways = true, Gap = 6, Height = 38, Corner = 19, Fill = Theme.Ink, Shadow = Theme.Wide, Padding = (16, 0), Across = Align.Centre, Down = Align.Start,
            Margin = (0, Theme.StatusBar + 122, 0, 0), Visible = false, Tapped = Load,
        }.Add(new Icon("up", 16, SKColors.White, 2.6f) { Down = Align.Centre }, new Label(Say.Of("phone_posts_up"), Theme.Strong, SKColors.White, lines: 1) { Down = Align.Centre });
        var bell = Buttons.Round("news", () => Screen.Push(new NoticesPage()), "Notices").Add(unseen);
        // The place is tested before the person, because of is set for both.
        var title = of == null ? Say.Of("phone_posts") : place != "" ? of.Name : Say.Of("phone_posts_of", of.Name);
        (tabs.Margin, tabs.MaxWidth) = ((18, 0, 18, 8), 524);
        ShowTabs();
        return new View { Name = "PostsPage", Fill = Theme.Paper, Solid = true }.Add(
            new Stack().Add(Header.Of(title, () => Close(), of == null ? new Stack { Sideways = true, Gap = 10 }.Add(bell, plus) : null), of == null ? tabs : null, rows), empty.In(Screen), news);
    }

    /// <summary>
    /// Keeps whose posts they are, but not the chosen tab or what was loaded.
    /// </summary>
    internal override Page Anew() => new PostsPage(of, place);

    void ShowTabs()
    {
        tabs.Clear();
        foreach (var mine in new[] { false, true })
            tabs.Add(Buttons.Choice(Say.Of(mine ? "phone_posts_mine" : "phone_posts_all"), mine == onlyMine, () =>
            {
                // Has to change first, as ShowTabs and the request read it. If a request is still
                // running, Load gets nowhere in Ask, but that request's answer sees the other tab
                // and loads again.
                onlyMine = mine;
                ShowTabs();
                Load();
            }, mine ? "PostsMine" : "PostsAll"));
    }

    public override void Shown()
    {
        // Taken off before it is put on, so that being shown twice in a row doesn't have each push
        // heard twice.
        Screen.Heard -= Heard;
        Screen.Heard += Heard;
        Screen.HasPosted = false;
        Load();
        // A failed answer gives null, and null > 0 is false, so the dot goes away.
        if (of == null) Screen.Ask("phone/notices/new", null, answer => unseen.Visible = (answer as JObject)?.Get("count", 0) > 0);
    }

    public override void Hidden()
    {
        Screen.Heard -= Heard;
        Screen.Sound?.Stop(Voice);
    }

    void Heard(Push push)
    {
        if (push is Push.Event { Name: HostCore.Reconnected } && posts.Count == 0) Load();
        if (push is not Push.Feed feed) return;
        // Near the top, or when the push is about a post held here, the list is fetched again at
        // once. Further down only the button for new posts appears, and only where everybody's are
        // listed.
        if (rows.Offset < 40 || posts.Exists(post => post.Id == feed.Post)) Refresh();
        else news.Visible = !onlyMine && of == null;
    }

    void Load()
    {
        news.Visible = false;
        // Comes before Refresh, whose answer keeps older posts only when the list is scrolled
        // down.
        rows.ScrollTo(0, false);
        Refresh();
    }

    /// <summary>The posts that are there, once more: likes change, and new ones come.</summary>
    void Refresh()
    {
        // What is on its way may have been asked for before the change.
        stale = loading;
        Ask(null, found =>
        {
            // What lies beyond the new first page: if that ends at 71, held posts with an At below
            // 71 are kept. ToList is needed, as posts is cleared before the result is used.
            var older = posts.Where(post => found.Count > 0 && post.At < found[^1].At).ToList();
            posts.Clear();
            posts.AddRange(found);
            // Without these the list would shrink under somebody who is reading further down.
            if (rows.Offset > 0) posts.AddRange(older);
            ended = false;
        });
    }

    void Scrolled()
    {
        if (rows.Offset > rows.End - Closer && posts.Count > 0 && !ended) Ask(posts[^1], found =>
        {
            ended = found.Count == 0;
            posts.AddRange(found);
        });
    }

    void Ask(Post after, Action<List<Post>> then)
    {
        // One request at a time. Whoever is turned away here gets no answer, which is why Refresh
        // leaves its wish in stale.
        if (loading || Screen == null) return;
        loading = true;
        // For a place the Id is empty too, and the place alone narrows the request.
        var request = new JObject { ["user_id"] = onlyMine ? Screen.MyId : of?.Id ?? "", ["place"] = place };
        if (after != null) (request["at"], request["id"]) = (after.At, after.Id);
        var mine = onlyMine;
        Screen.Ask("phone/posts", request, answer =>
        {
            // Comes first, since Load and Refresh below would otherwise be turned away by Ask.
            loading = false;
            if (mine != onlyMine)
            {
                Load();
                return;
            }
            // Those of the other tab don't belong here.
            if (mine != shownMine) posts.Clear();
            shownMine = mine;
            var list = answer as JArray;
            // A failure leaves the held posts as they are; an empty list still goes to then, where
            // Scrolled takes it for the end.
            if (list != null) then([.. list.OfType<JObject>().Select(Post.Read)]);
            empty.Text = posts.Count > 0 ? "" : Say.Of(list == null ? "phone_failed" : place != "" ? "phone_place_posts_none" : of == null ? "phone_posts_empty" : "phone_posts_empty_of");
            rows.Count = posts.Count;
            // loading is false by now, so Refresh resets stale and this happens once.
            if (stale) Refresh();
        });
    }

    DateTimeOffset Now => Screen.Options.Clock.GetLocalNow();

    float Height(int index, float width)
    {
        var post = posts[index];
        // Posts are records and compare by their contents, so a changed like or visibility is
        // measured anew.
        if (heights.TryGetValue(post.Id, out var known) && known.Width == width && known.Post == post) return known.Height;
        measure.Show(post, Now);
        var height = measure.Measure(new SKSize(width, float.PositiveInfinity)).Height;
        heights[post.Id] = (post, width, height);
        return height;
    }

    void Fill(View row, int index)
    {
        var (card, post) = ((PostCard)row, posts[index]);
        card.Show(post, Now);
        card.Writer.Tapped = card.Called.Tapped = () => _ = ProfileSheet.Open(Screen, post.Writer);
        card.Where.Tapped = post.Place == "" || post.Colour == "" ? null : () => OpenPlace(post);
        card.Bubble.Tapped = () => Open(post);
        card.Listen.Tapped = () => Screen.Sound?.Play(Voice, [post.Voice], 0, false);
        card.Photo.Tapped = () => Screen.Push(new PicturePage(new JArray(post.Picture)));
        // Goes by index and not by post: after a first tap the post caught here is out of date,
        // and a second tap has to start from the changed one.
        card.Heart.Tapped = () => Like(card, index);
        card.Echoes.Tapped = () => Screen.Push(RouteTable.Around("EchoSquare", new JObject { ["show_off_id"] = post.Id.ToString(), ["user_id"] = post.Writer }));
        card.More.Tapped = () => Offer(post);
    }

    /// <summary>The writer's avatar acts it out; on one person's page all others follow. What nobody acts out has a page of its own.</summary>
    void Open(Post post)
    {
        // A place has an empty Id, so its posts open singly, like everybody's.
        const int all = 2, single = 4;
        if (post.Colour == "")
        {
            Screen.Push(RouteTable.Around("BuzzSituationScene", SinglePost(post.Id, post.Writer, post.IsInvitation)));
            return;
        }
        Screen.Push(RouteTable.Around("RecommendDetailScene", new JObject
        {
            ["open_type"] = of is { Id: not "" } || onlyMine ? all : single, ["user_id"] = post.Writer, ["show_off_id"] = post.Id.ToString(), ["create_time"] = post.At.ToString(), ["from_page"] = "Feed",
        }));
    }

    /// <summary>What the 3D part needs for a post's own page.</summary>
    internal static JObject SinglePost(long id, string writer, bool isInvitation = false)
    {
        const int content = 101, happening = 102;
        return new() { ["kiv_index_type"] = isInvitation ? happening : content, ["kiv_index_id"] = id.ToString(), ["kiv_index_user_id"] = writer };
    }

    void OpenPlace(Post post) => Screen.Ask("phone/post/place", new JObject { ["id"] = post.Id }, place =>
    {
        if (place == null) Screen.Toast(Say.Of("phone_failed"));
        else Screen.Push(RouteTable.Around("ShowOffHistoryDetail", place));
    });

    void Like(PostCard card, int index)
    {
        // The list may have become shorter since the card was filled.
        if (index >= posts.Count) return;
        var before = posts[index];
        // Shown before the server knows: 4 likes without one's own become 5 with it, and a second
        // tap leads back to 4. If the server fails, Refresh fetches what really holds.
        var now = posts[index] = before with { IsLiked = !before.IsLiked, Likes = before.Likes + (before.IsLiked ? -1 : 1) };
        card.ShowLikes(now);
        Screen.Ask("phone/post/like", new JObject { ["id"] = now.Id, ["like"] = now.IsLiked ? 1 : 0 }, answer =>
        {
            if (answer == null) Refresh();
        });
    }

    async void Offer(Post post)
    {
        if (post.Writer != Screen.MyId)
        {
            if (await ReportSheet.Show(Screen, new JObject { ["reportedUserId"] = post.Writer, ["reportedUserName"] = post.Name, ["content_id"] = post.Id }) != null)
                Screen?.Display.Post(() => Remove(post));
            return;
        }
        var chosen = await Screen.Choose(null,
        [
            post.IsForFriends ? (Say.Of("phone_post_public"), "globe", Theme.Ink) : (Say.Of("phone_post_friends"), "people", Theme.Ink),
            (Say.Of("phone_post_delete"), "trash", Theme.Coral),
        ]);
        if (chosen == 0) Change(Visibility, new JObject { ["show_off_id"] = post.Id, ["privacy_status"] = post.IsForFriends ? 0 : 1 }, "phone_settings_kept",
            () =>
            {
                // Looked up by id, as the list may have changed while the question was open.
                if (posts.FindIndex(one => one.Id == post.Id) is var at and >= 0) posts[at] = posts[at] with { IsForFriends = !post.IsForFriends };
            });
        if (chosen != 1) return;
        var sure = await Screen.Dialog(new JObject { ["title"] = Say.Of("phone_post_delete_ask"), ["positive"] = Say.Of("phone_post_delete"), ["negative"] = Say.Of("phone_cancel"), ["showCancel"] = false });
        if (sure == "positive") Change(Delete, new JObject { ["show_off_id"] = post.Id }, "phone_post_deleted", () => Remove(post));
    }

    /// <summary>Also from what was loaded further down, which isn't asked for again.</summary>
    void Remove(Post post)
    {
        posts.RemoveAll(one => one.Id == post.Id);
        rows.Count = posts.Count;
    }

    void Change(string path, JObject request, string done, Action changed) => Screen.Ask(path, request, answer =>
    {
        Screen.Toast(Say.Of(answer == null ? "phone_failed" : done));
        // Comes before Refresh, which fetches only the first page and keeps older posts as they
        // are held.
        if (answer != null) changed();
        Refresh();
    });
}

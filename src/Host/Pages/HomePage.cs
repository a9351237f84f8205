using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.People.Days;
using Host.Records;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Where the phone app begins: a greeting, the user's avatar, what friends do, and a card for every place that the bar below lacks.</summary>
public sealed class HomePage : Page
{
    /// <summary>How long the page that closes is still seen.</summary>
    const float SlideSeconds = 0.45f;

    /// <summary>How long the pictures of others and of one's room wait for the avatar at most.</summary>
    const float Patience = 2;

    /// <summary>From which width on its cards stand beside each other, and how high they may reach.</summary>
    const float Broad = 640, Most = 400, MostBroad = 356;

    /// <summary>How often the page looks at the clock while it is open.</summary>
    const float Look = 20;

    static readonly TextStyle shortName = new(27, 34, 600), longName = new(20, 34, 600);

    readonly Label greeting = new("", Theme.Body, Theme.Quiet, lines: 1);
    readonly Label name = new("", shortName, lines: 1) { Name = "HomeName" };
    readonly Label coins = new("", Theme.Strong, lines: 1) { Down = Align.Centre };
    readonly Label saying = new("", Theme.Body, lines: 3);
    readonly Scenery scenery = new() { Name = "Scenery", Fades = true, Down = Align.Start };
    readonly Picture figure = new() { Name = "Avatar", Whole = true, Fill = default, Margin = (0, 0, 0, 12), Visible = false };
    readonly View touch = new() { Name = "Figure", Width = 130, Corner = 30, Across = Align.Centre };
    readonly Grid sights = new() { Gap = 12, Padding = (18, 12, 18, 0) }, cards = new() { Gap = 12, Padding = (18, 12, 18, 110) };
    readonly LatestCard latest = new();
    readonly List<Place> places = [.. Places.All];
    readonly SightCard outside, inside;
    View bubble, purse;
    readonly Badge unread = new(), posted = new();
    readonly View still = new() { Name = "Still", Fill = Theme.Paper };
    Stack header;
    View[] lower;
    TabBar tabs;
    HomeStage stage;
    string asked, shown;

    public override bool Opaque => stage is not { IsLiving: true };

    public HomePage()
    {
        outside = new(Places.Outside, () => Go(Places.Outside));
        inside = new(Places.Room, () => Go(Places.Room));
    }

    protected override View Build()
    {
        purse = new Stack
        {
            Name = "Coins", Sideways = true, Gap = 7, Height = 40, Corner = 20, Fill = SKColors.White, Shadow = Theme.Soft, Padding = (16, 0), Down = Align.Centre, Tapped = TellCoins,
        }.Add(new View { Width = 11, Height = 11, Corner = 6, Fill = Theme.Sun, StrokeWidth = 2, Stroke = Theme.Mix(Theme.Sun, Theme.Coral, 0.35f), Down = Align.Centre }, coins);
        stage = new HomeStage(this, scenery, figure, still) { WideChanged = Widen, Lives = LookAround };
        touch.Tapped = stage.Ask;
        bubble = new View
        {
            Name = "Saying", Fill = SKColors.White, Corners = [20, 20, 20, 5], Shadow = Theme.Soft, Padding = (16, 10), MaxWidth = 168,
            Across = Align.End, Down = Align.Start, Margin = (0, 26, 20, 0),
            Tapped = () => Screen.Push(new SettingsPage()),
        }.Add(saying);
        if (Screen.Options.HasWorkshop) places.Insert(0, Places.Workshop);
        sights.Add(outside, inside);
        // The bar below leads to the others.
        foreach (var place in places.Where(place => !place.Tab && place != Places.Outside && place != Places.Room)) cards.Add(new PlaceCard(place, () => Go(place)));
        header = new Stack { Sideways = true, Gap = 12, Padding = (22, Theme.StatusBar + 8, 20, 0) };
        lower =
        [
            new Scroller { Name = "Cards", MaxHeight = Most, Covered = 96, Fades = true }.Add(new Stack().Add(latest, sights, cards)),
            new View { Height = 96, Down = Align.End, Fill = Theme.Paper.WithAlpha(2), FillBelow = Theme.Paper },
            tabs = new TabBar(places, Go, Screen.NewPost),
        ];
        var page = new View { Name = "Home" }.Add(
            still.Add(scenery),
            new Stack().Add(
                header.Add(new Stack { Grow = 1 }.Add(greeting, name), purse),
                new View { Grow = 1, MinHeight = 10, MaxWidth = 420 }.Add(figure, touch, bubble),
                lower[0]),
            lower[1],
            lower[2]);
        page.Find("Tab" + Say.Of("phone_chats"))?.Add(unread);
        page.Find("Tab" + Say.Of("phone_posts"))?.Add(posted);
        return page;
    }

    internal bool IsWide => stage is { IsWide: true };

    internal override Page Anew()
    {
        stage?.Close();
        return new HomePage { Scene = Scene, SceneData = SceneData };
    }

    /// <summary>The avatar's scene belongs to the page from now on.</summary>
    internal void Begin(string scene, JObject data)
    {
        (Scene, SceneData) = (scene, data);
        Container = Screen.Containers.Open(scene, data);
    }

    internal void Open() => stage?.Open();

    internal override bool Told(string action, JObject request)
    {
        if (action == "visible_ui") stage.Ready();
        else if (action == "back") stage.Widen(false);
        else return false;
        return true;
    }

    /// <summary>What is around the avatar makes room for it, and comes back.</summary>
    void Widen(bool isWide)
    {
        var motion = Screen.Display.Motion;
        foreach (var view in new[] { header, bubble, touch })
        {
            view.Enabled = !isWide;
            motion.Ease(view, "wide", view.Opacity, o => view.Opacity = o, isWide ? 0 : 1, 0.25f);
        }
        foreach (var view in lower)
        {
            view.Enabled = !isWide;
            motion.Spring(view, "wide", view.Y, y => view.Y = y, isWide ? 460 : 0, 0.42f);
        }
    }

    void TellCoins() => Screen.Dialog(new JObject
    {
        ["title"] = Say.Coins(Screen.Me.Coins), ["showCancel"] = false,
        ["content"] = Say.Of("phone_coins_how", Say.Coins(Purse.ADay), Say.Coins(Purse.AWin), Purse.WinsADay.ToString(CultureInfo.InvariantCulture)),
    });

    void Go(Place place) => Screen.Push(place.Open());

    public override void Shown()
    {
        Screen.MeChanged -= Greet;
        Screen.MeChanged += Greet;
        Screen.Heard -= Heard;
        Screen.Heard += Heard;
        stage?.Return();
        Screen.Announced -= Announced;
        Screen.Announced += Announced;
        asked = null;
        Greet(Screen.Me);
        // Games pay their winners.
        Screen.CountCoins();
        tabs.Figure.Move();
        FollowDay();
        if (Screen.HasPosted) Screen.Display.Motion.After(this, "posted", SlideSeconds, () =>
        {
            // They have gone on to something else meanwhile, or signed out.
            if (Screen.Top == this) Screen.Push(new PostsPage());
        });
    }

    /// <summary>Another hour has another greeting and another sky, another day its coins.</summary>
    void FollowDay()
    {
        Screen.GreetToday();
        Screen.Display.Motion.After(this, "day", Look, () =>
        {
            if (Screen.Top != this) return;
            if (scenery.Hour != Screen.Options.Clock.GetLocalNow().Hour)
            {
                asked = null;
                Greet(Screen.Me);
            }
            // Nobody says that a guest has gone.
            else ShowLatest();
            FollowDay();
        });
    }

    public override void Hidden()
    {
        Screen.Heard -= Heard;
        Screen.Announced -= Announced;
        tabs.Figure.Stop();
        stage?.Leave();
        Screen.LeavesHome?.Invoke();
    }

    void Announced(string name, JToken body)
    {
        if (name == "BelowTabCaptureFinish") tabs.Figure.Folder = Screen.TabFilm();
        if (name == "XEventFloatingSnapShotUrl" && cards.Find(Say.Of("phone_boats")) is PlaceCard boats) boats.Show(Json.Object(body).Get("iconUrl", ""));
    }

    void Heard(Push push)
    {
        if (push is Push.Message message)
        {
            CountNews();
            if (MessageKind.IsKept(message.Sent.Kind)) Screen.Display.Sounds?.Invoke("receive");
        }
        if (push is Push.Feed) CountPosts();
        if (push is Push.Feed or Push.Guest) ShowLatest();
    }

    /// <summary>Shows who is out nearby.</summary>
    void CountNearby() => Screen.Ask("phone/town", null, town =>
    {
        if (town is JArray { Count: > 0 } found) Screen.Town = found;
        if ((town as JArray)?.First is not JObject { } here || here.Get("people", 0) is var people && people < 2) return;
        outside.Show(here["figures"]?.Values<string>());
        outside.Line.Text = Say.Of("phone_nearby_names", here.Get("somebody", ""), (people - 1).ToString(CultureInfo.InvariantCulture));
    });

    void ShowRoom() => Screen.Ask("phone/room/picture", null, answer =>
    {
        // Without an answer it stays as it was.
        if (answer is JObject known) inside.Show([known.Get("picture", "")]);
    });

    void ShowLatest() => Screen.Ask("phone/latest", null, answer =>
    {
        // Without an answer it stays as it was.
        if (answer is JObject known) latest.Show(known, Screen);
    });

    void CountPosts() => Screen.Ask("phone/posts/new", null, answer =>
    {
        // Without an answer it stays as it was.
        if (answer is JObject known) posted.Count = known.Get("count", 0);
    });

    void CountNews() => Screen.ReadTalks(talks => unread.Count = talks.Sum(last => last.Unread));

    void Greet(Person me)
    {
        if (View.Display == null)
        {
            Screen.MeChanged -= Greet;
            return;
        }
        // At a start it isn't known before the user is.
        tabs.Figure.Folder = Screen.TabFilm();
        var hour = Screen.Options.Clock.GetLocalNow().Hour;
        scenery.Hour = outside.Hour = inside.Hour = hour;
        Resized();
        greeting.Colour = Theme.Mix(Theme.Quiet, Theme.Ink, hour is < 6 or >= 17 ? 0.6f : 0.2f);
        greeting.Text = Moment.Holiday(Screen.Options.Clock.GetLocalNow()) is { } holiday ? Say.Of("phone_home_" + holiday) : hour switch { < 5 => Say.Of("phone_home_night"), < 12 => Say.Of("phone_home_morning"), < 18 => Say.Of("phone_home_afternoon"), _ => Say.Of("phone_home_evening") };
        var isLong = me.Name.Length > 12;
        name.Style = isLong ? longName : shortName;
        name.Text = isLong ? me.Name : me.Name.Length > 0 ? Say.Of("phone_home_of", me.Name) : Say.Of("phone_home_welcome");
        coins.Text = me.Coins.ToString("N0", CultureInfo.InvariantCulture);
        purse.Visible = me.Name.Length > 0;
        figure.Source = me.Standing;
        figure.Visible = figure.Source is { Length: > 0 };
        saying.Text = me.Saying;
        bubble.Visible = me.Saying.Length > 0;
        figure.Margin = figure.Margin with { Right = bubble.Visible ? 84 : 0 };
        touch.Margin = (0, 20, figure.Margin.Right, 10);
        // A guest's avatar stands there before anybody has taken a picture of it.
        touch.Visible = me.Id != "";
        figure.Relayout();
        Open();
        if (me.Id == "" || me.Id == asked) return;
        asked = me.Id;
        // Somebody else may have looked further down.
        if (shown != me.Id)
        {
            (lower[0] as Scroller)!.ScrollTo(0, gently: false);
            foreach (var card in cards.Children) (card as PlaceCard)?.Forget();
        }
        shown = me.Id;
        CountNews();
        CountPosts();
        ShowLatest();
        Screen.Display.Motion.After(this, "around", Screen.AwaitsScene ? Patience : 0, LookAround);
    }

    void LookAround()
    {
        Screen.Display.Motion.Stop(this, "around");
        if (View.Display == null || Screen.MyId == "") return;
        CountNearby();
        ShowRoom();
        foreach (var card in cards.Children) (card as PlaceCard)?.ShowSight(Screen);
    }

    public override void Resized()
    {
        var isBroad = Screen.Display.Points.Width >= Broad;
        cards.Columns = isBroad ? 4 : 2;
        // In a broad window fewer rows hold as much, and the avatar gets what is left.
        var most = isBroad ? MostBroad : Most;
        var below = Math.Min(most, (cards.Children.Count + cards.Columns - 1) / cards.Columns * 124 + SightCard.High + 128);
        if (lower != null) lower[0].MaxHeight = most;
        scenery.Height = Screen.Display.Points.Height - below + (below < most ? 50 : -10);
        cards.Relayout();
        scenery.Relayout();
        stage?.Follow();
        stage?.Fit();
    }

    /// <summary>What a friend is up to, and the way there.</summary>
    sealed class LatestCard : Stack
    {
        readonly Picture face = new(corner: 26) { Width = 52, Height = 52, Down = Align.Centre };
        readonly Label title = new("", Theme.Strong, lines: 1), line = new("", Theme.Small, Theme.Quiet, lines: 1);

        public LatestCard()
        {
            Name = "Latest";
            (Sideways, Gap, Height, Corner) = (true, 13, 76, Theme.CardCorner);
            (Fill, Shadow, Padding, Margin) = (SKColors.White, Theme.Soft, (14, 0, 16, 0), (18, 6, 18, 0));
            Visible = false;
            Add(face, new Stack { Grow = 1, Down = Align.Centre }.Add(title, line), new Icon("next", 18, Theme.Quiet, 2.6f) { Down = Align.Centre });
        }

        public void Show(JObject known, PhoneScreen screen)
        {
            var (name, words) = (known.Get("name", ""), known.Get("words", ""));
            Visible = name != "";
            face.Source = known.Get("face", "");
            title.Text = words == "" ? Say.Of("phone_home_guest", name) : words;
            line.Text = words == "" ? Say.Of("phone_home_guest_line") : name + " · " + Say.Ago(known.Get("at", 0L), screen.Options.Clock.GetLocalNow());
            Tapped = () => screen.Push(words == "" ? new RoomPage() : new PostsPage());
            Relayout();
        }
    }

    /// <summary>A place that has a picture of how it is there now.</summary>
    sealed class SightCard : View
    {
        public const float High = 164;

        const float Ground = 106;

        readonly Scenery scenery = new() { Height = Ground, Down = Align.Start, Corner = Theme.CardCorner, Corners = [Theme.CardCorner, Theme.CardCorner, 0, 0] };
        readonly View seen = new() { Name = "Seen", Height = Ground, Down = Align.Start, IsUntouchable = true };

        public readonly Label Line;

        public SightCard(Place place, Action go)
        {
            (Name, Height, Corner, Fill, Shadow, Tapped) = (Say.Of(place.Title), High, Theme.CardCorner, SKColors.White, Theme.Soft, go);
            Add(scenery, seen,
                new Stack { Down = Align.End, Padding = (15, 0, 12, 10) }.Add(
                    new Label(Name, new TextStyle(17, 23, 600), lines: 1), Line = new Label(Say.Of(place.Line), Theme.Small, Theme.Quiet, lines: 1)));
        }

        public int Hour
        {
            set
            {
                scenery.Hour = value;
                scenery.Repaint();
            }
        }

        /// <summary>Beside each other, the first one in the middle.</summary>
        public void Show(IEnumerable<string> files)
        {
            string[] wanted = [.. (files ?? []).Where(file => file is { Length: > 0 })];
            if (wanted.SequenceEqual(seen.Children.Select(one => ((Picture)one).Source))) return;
            seen.Clear();
            foreach (var (i, file) in wanted.Index())
            {
                var aside = (i + 1) / 2 * (i % 2 == 0 ? -1 : 1) * 76;
                seen.Add(new Picture(file) { Whole = true, Fill = default, Margin = (Math.Max(0, aside), 0, Math.Max(0, -aside), 0) });
            }
            Relayout();
        }
    }

    sealed class PlaceCard : View
    {
        const float SightSize = 50;

        readonly View leaf;
        readonly string wanted;
        View sight;
        readonly Picture picture = new() { Name = "PlacePicture", Width = 78, Height = 78, Whole = true, Fill = default, Across = Align.End, Down = Align.End, Margin = (0, 0, -2, -8), IsUntouchable = true };

        /// <summary>What it looks like there, instead of a sign for it.</summary>
        public void Show(string file)
        {
            if (file == "") return;
            picture.Loaded = () =>
            {
                leaf.Opacity = 0;
                sight?.RemoveSelf();
            };
            picture.Source = file;
            if (picture.Parent == null) Add(picture);
            Relayout();
        }

        /// <summary>Somebody else is in the picture.</summary>
        public void Forget()
        {
            if (picture.Parent == null) return;
            picture.RemoveSelf();
            leaf.Opacity = 1;
        }

        /// <summary>Until it is known how it is there now.</summary>
        public void ShowSight(PhoneScreen screen)
        {
            if (sight != null || wanted == null || picture.Parent != null) return;
            sight = Sight.Of(screen, wanted, SightSize, () => leaf.Opacity = 0);
            (sight.Across, sight.Down, sight.Margin) = (Align.End, Align.End, (0, 0, 12, 6));
            Add(sight);
            Relayout();
        }

        public PlaceCard(Place place, Action go)
        {
            wanted = place.Picture;
            Name = Say.Of(place.Title);
            Height = 112;
            Corner = Theme.CardCorner;
            Fill = Theme.Tint(place.Colour, 0.2f);
            Shadow = Theme.Soft;
            Clips = false;
            Tapped = go;
            Add(new View { Corner = Theme.CardCorner, Clips = true }.Add(
                    leaf = new View { Width = 64, Height = 58, Corners = [40, 8, 0, 8], Fill = place.Colour, Across = Align.End, Down = Align.End }
                        .Add(new Icon(place.Icon, 28, SKColors.White, 2.1f) { Margin = (4, 2, 0, 0) })),
                new Stack { Gap = 1, Padding = (15, 13, 12, 0) }.Add(
                    new Label(Name, new TextStyle(17, 23, 600), lines: 1), new Label(Say.Of(place.Line), Theme.Small, Theme.Quiet, lines: 1)));
        }
    }

    /// <summary>How much is new behind a tab.</summary>
    sealed class Badge : View
    {
        readonly Label number = new("", new TextStyle(11, 18, 600), SKColors.White, Align.Centre, 1);

        public Badge()
        {
            (Name, Height, Corner, Fill, Padding, Across, Down, Margin, Visible) = ("News", 18, 9, Theme.Coral, (6, 0), Align.Centre, Align.Start, (30, 7, 0, 0), false);
            Add(number);
        }

        public int Count
        {
            set
            {
                number.Text = value > 99 ? "99+" : value.ToString(CultureInfo.InvariantCulture);
                Visible = value > 0;
            }
        }
    }

    /// <summary>Home, the places that have a word of their own, and in their middle the way to a new post.</summary>
    sealed class TabBar : Stack
    {
        public readonly TabFigure Figure = new() { Width = 30, Height = 30, Across = Align.Centre, Down = Align.Start, Margin = (0, 9, 0, 0), IsUntouchable = true };

        public TabBar(System.Collections.Generic.List<Place> places, Action<Place> go, Action newPost)
        {
            Name = "Tabs";
            Sideways = true;
            Height = 66;
            MaxWidth = 460;
            Corner = 33;
            Down = Align.End;
            Margin = (16, 0, 16, 18);
            Padding = (10, 0);
            Fill = SKColors.White;
            Shadow = Theme.Wide;
            Solid = true;
            var home = Tab(Say.Of("phone_home"), "home", true, null);
            Add(home.Add(Figure));
            // The user's own avatar instead of the house, once there are pictures of it.
            Figure.Changed = () => home.Children[0].Children[0].Opacity = Figure.IsEmpty ? 1 : 0;
            foreach (var place in places.Where(p => p.Tab).Take(4)) Add(Tab(Say.Of(place.Title), place.Icon, false, () => go(place)));
            Insert((Children.Count + 1) / 2, new View
            {
                Name = "NewPost", Width = 50, Height = 50, Corner = 25, Fill = Theme.Coral, Shadow = new Shadow(0, 5, 12, Theme.Coral.WithAlpha(90)), Down = Align.Centre, Margin = (6, 0), Tapped = newPost,
            }.Add(new Icon("plus", 26, SKColors.White, 2.6f)));
            Visible = Children.Count > 1;
        }

        static View Tab(string word, string icon, bool here, Action go) => new View { Name = "Tab" + word, Grow = 1, Tapped = go }.Add(
            new Stack { Gap = 1, Down = Align.Centre }.Add(
                new Icon(icon, 26, here ? Theme.Coral : Theme.Mix(Theme.Quiet, SKColors.White, 0.25f), here ? 2.4f : 2) { Across = Align.Centre },
                new Label(word, new TextStyle(12, 15, here ? 600 : 400), here ? Theme.Coral : Theme.Quiet, Align.Centre, 1)));
    }
}

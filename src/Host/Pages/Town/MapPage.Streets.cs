/*
 * Drives the street view of the town: the drawn streets, the controls over them and the 3D scene
 * that stands people on them. Approach opens the scene and Descend builds the streets once; from
 * then on the gaze calls back into Moved and Rest. Rest fetches people through Ask into quarters,
 * Tell sends the scene the current level with those people, and FollowScene sends it their places
 * on the screen. The fields level and seen decide what most methods may do: at the far level
 * streets may still be null, and while somebody is looked at, the level stays focused until
 * Unfocus.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Services;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// The streets. The 3D part stands people on them: it is told how near the map is and where everybody lies on the screen.
sealed partial class MapPage
{
    /// <summary>
    /// The scene that Approach opens, and the receiver that calls from the streets are addressed
    /// to.
    /// </summary>
    const string Scene3D = "NativeMapScene", Service = "UnityMapSyncService";

    /// <summary>From this size on people can be seen.</summary>
    const float PeopleFrom = 0.7f;

    /// <summary>
    /// PlaceSheet shows no more faces than this, though its text counts everybody: seven people
    /// give five pictures and the number 7.
    /// </summary>
    const int MostFaces = 5;
    /// <summary>
    /// Patience is how long Approach waits for the scene before the streets open without it,
    /// StillFresh how long the people of a quarter are kept before they are asked for again, Look
    /// the pause between two rounds of Watch. ZoomStep is a factor: two presses on the plus give
    /// about 2.02.
    /// </summary>
    const float Patience = 5, FadeSeconds = 0.4f, FocusSeconds = 0.3f, SlideSeconds = 0.6f, StillFresh = 120, BeforeBubbles = 4, ZoomStep = 1.42f, Look = 15;

    /// <summary>As the 3D part names them.</summary>
    const string Far = "FAR_VIEW", Medium = "MEDIUM_VIEW", Near = "CLOSE_VIEW", Focused = "FOCUS";

    /// <summary>
    /// What Tell sends as the type of the one looked at. Said also takes only requests of type
    /// OfPost.
    /// </summary>
    const int OfPlace = 1, OfPost = 2;

    /// <summary>How far others keep from those who stand together.</summary>
    const float AroundPlaces = 150, BelowFountain = 66;

    /// <summary>Somebody, or a place.</summary>
    sealed record Passer(JObject Post, SKPoint At)
    {
        /// <summary>
        /// The key alone decides, even with an empty value: the entry from OnTheSquare counts as a
        /// place.
        /// </summary>
        public bool IsPlace => Post.ContainsKey("poi_space_id");
        /// <summary>
        /// Finds the same one again in a later answer, as Ask does for whoever is looked at and
        /// Gone for a deleted post.
        /// </summary>
        public string Key => Post.Get("uniquely_id", "");
        public string Name => Post.Get(IsPlace ? "title" : "nick_name", "");
        /// <summary>
        /// Empty for the entry from OnTheSquare, which is how Wish knows to go to the square
        /// instead of opening a sheet.
        /// </summary>
        public string Id => Post.Get(IsPlace ? "poi_space_id" : "show_off_id", "");

        /// <summary>The 3D part has something to show there.</summary>
        public bool IsSeen => !IsPlace || Post["show_off_list"]!.Any();
    }

    /// <summary>
    /// By the id of the quarter: who is there, and when it was last asked for or answered. The time
    /// is set when the request leaves, so an entry can be fresh and still hold nobody.
    /// </summary>
    readonly Dictionary<string, (List<Passer> People, float Time)> quarters = [];
    readonly Label place = new("", Theme.Strong, lines: 1), weather = new("", Theme.Small, Theme.Quiet, lines: 1);
    readonly Label news = new("", new TextStyle(11, 18, 600), SKColors.White, Align.Centre, 1) { Name = "Unread" };
    readonly View people = new() { Name = "People" };
    View near, tools, sheet, locate, again;
    MapHand hand;
    StreetGaze gaze;
    StreetView streets;
    /// <summary>
    /// What was last told to the scene, or would have been if there were one. It turns far again
    /// only when the fade of Ascend has ended.
    /// </summary>
    string level = Far;
    /// <summary>
    /// isReady stays true once the scene has shown its first picture. isApproaching holds from
    /// Approach until Descend goes through, and keeps a second approach out. hasMoved says that
    /// FollowScene still has positions to send.
    /// </summary>
    bool isReady, isApproaching, hasMoved;
    /// <summary>
    /// The hour the town's weather was last asked for; Watch and Rest compare it with the clock.
    /// </summary>
    int hour;
    /// <summary>
    /// Whoever is looked at, else null. It changes together with the sheet, the fixed gaze and the
    /// hidden tools, so only LookAt and Unfocus should begin or end it.
    /// </summary>
    Passer seen;

    /// <summary>
    /// The streets lie in a layer under the pages, so this page must let them through as soon as
    /// they show.
    /// </summary>
    public override bool Opaque => level == Far;

    public override bool IsDark => IsNight;

    /// <summary>
    /// Without it the streets work on their own: they are drawn at once, and a press opens the
    /// sheet directly.
    /// </summary>
    bool HasScene => Screen.Guest != null && isReady;

    View BuildStreets()
    {
        // Bubbles of one's avatar lie over the streets.
        hand = new MapHand { Name = "Map", Touched = Touch, LetsThrough = at => level != Far && seen == null && Screen.SceneTakes(new(at.X * Screen.Display.PixelsPerPoint, at.Y * Screen.Display.PixelsPerPoint)) };
        gaze = new StreetGaze(hand, Moved, Rest, Ascend);
        news.Fill = Theme.Coral;
        (news.Corner, news.Height, news.Padding, news.Across, news.Down, news.Margin, news.Visible) = (9, 18, (6, 0), Align.End, Align.Start, (0, -4, -4, 0), false);
        locate = Buttons.Chip(Say.Of("phone_map_locate"), () =>
        {
            // Follow decides anew whether the chip shows whenever the streets come back to the
            // front.
            Screen.Location.State = PhoneLocation.Access.Allowed;
            locate.Visible = false;
        }, "SwitchLocationOn", "pin");
        // Ask does nothing for a fresh quarter. It works here because a failed first request
        // removes the entry again.
        again = Buttons.Chip(Say.Of("phone_try_again"), () => Ask(Here()), "AskAgain", "refresh");
        (again.Visible, again.Across) = (false, Align.Start);
        var bar = new Stack { Gap = 10, Down = Align.Start, Padding = (18, Theme.HeaderTop, 18, 0) }.Add(
            new Stack { Sideways = true, Gap = 12 }.Add(
                Buttons.Round("back", Leave, "Back"),
                new Stack { Name = "Here", Fill = SKColors.White, Corner = 22, Shadow = Theme.Soft, Padding = (18, 5), Grow = 1, MaxWidth = 300 }.Add(place, weather),
                Buttons.Round("globe", Ascend, "WholeTown")),
            new Stack { Sideways = true, Gap = 8 }.Add(Buttons.Chip(Say.Of("phone_map_go"), () => Go(), "GoThere", "people"), locate), again);
        // Held together so that LookAt can hide them all behind a sheet and Unfocus can bring them
        // back.
        tools = new View().Add(
            new Stack { Gap = 10, Across = Align.End, Down = Align.End, Margin = (0, 0, 18, 150) }.Add(
                Buttons.Round("plus", () => gaze.Step(ZoomStep), "Closer"), Buttons.Round("minus", () => gaze.Step(1 / ZoomStep), "Further")),
            new View { Name = "Me", Springy = false, Width = 96, Height = 130, Across = Align.Centre, Down = Align.End, Margin = (0, 0, 0, 24), Tapped = Screen.NewPost, Held = () => Screen.NewPost(isQuick: true) },
            Corner("chat", "MapChats", () => new ChatsPage(), -96).Add(news), Corner("news", "MapPosts", () => new PostsPage(), 96));
        return near = new View { Name = "Near", Visible = false }.Add(hand.Add(people), bar, tools);
    }

    View Corner(string icon, string name, Func<Page> open, float aside)
    {
        // The sign of aside picks the side that gets the margin: 96 gives 192 on the left and none
        // on the right, -96 the reverse.
        var button = Buttons.Round(icon, () => Screen.Push(open()), name, 50);
        (button.Down, button.Margin) = (Align.End, (Math.Max(0, aside) * 2, 0, Math.Max(0, -aside) * 2, 44));
        return button;
    }

    /// <summary>From the whole town down to the streets of the chosen quarter.</summary>
    void Approach(float factor)
    {
        // A pinch must reach beyond 1.02 to count, so a trembling finger doesn't leave the town;
        // the buttons pass 2. With no quarter chosen there is nowhere to go down to.
        if (level != Far || isApproaching || chosen == null || factor <= 1.02f) return;
        isApproaching = true;
        // The scene is opened on the first approach only. Later ones find the container and go
        // straight down if its picture is there.
        if (Container == null && Screen.Guest != null)
        {
            (Scene, SceneData) = (Scene3D, new JObject());
            Container = Screen.Containers.Open(Scene, SceneData);
        }
        // Whichever comes first leads down, SceneShown or the end of the wait; Descend stops the
        // other.
        if (isReady || Screen.Guest == null) Descend();
        else Screen.Display.Motion.After(far, "wait", Patience, Descend);
    }

    public override void SceneShown()
    {
        // Has to be read before isReady is set, or it would never be true. It holds when patience
        // ran out and the streets are already open without people.
        var isLate = !isReady && !isApproaching && streets != null && level != Far;
        isReady = true;
        if (isApproaching) Descend();
        if (!isLate) return;
        // The streets didn't wait for it any longer: now people can stand on them.
        Screen.SettleAfterCurtain();
        if (seen == null) Tell(level);
    }

    /// <summary>
    /// Comes from Approach, from the wait or from SceneShown, and calls itself every tenth of a
    /// second while the page slides in. isApproaching stays set through those rounds.
    /// </summary>
    void Descend()
    {
        var motion = Screen.Display.Motion;
        motion.Stop(far, "wait");
        // The page below still shows beside one that slides in.
        if (motion.Runs(View, "page"))
        {
            motion.After(far, "wait", 0.1f, Descend);
            return;
        }
        isApproaching = false;
        // Another page was opened meanwhile. The flag is already cleared, so one can approach
        // again after coming back.
        if (Screen.Top != this) return;
        if (streets == null)
        {
            // They hang in the layer under the pages and not in this page's own view, so Hidden
            // has to remove them itself.
            Screen.Display.Under.Root.Add(streets = new StreetView([.. town.Select(one => (one.Get("id", ""), At(one)))]) { HasStand = true });
            gaze.Town = streets.Town;
            ShowRain();
        }
        (streets.Visible, near.Visible, level) = (true, true, Medium);
        Follow();
        Screen.Reveal(this);
        Screen.SettleAfterCurtain();
        // Halfway, at opacity 0.5, the town is 1.25 times its size; at the end it is 1.5 times and
        // hidden. Until then far.Visible tells Ascend and Wish that the change is still running.
        motion.Ease(far, "fade", 1, o => (far.Opacity, far.Scale) = (o, 1 + (1 - o) * 0.5f), 0, FadeSeconds, () => far.Visible = false);
        // Begins wide and flies closer for 0.55 seconds, a little longer than the town takes to
        // fade.
        gaze.Look(At(chosen), StreetGaze.Widest);
        gaze.Fly(At(chosen), StreetGaze.Usual, FadeSeconds + 0.15f);
        motion.After(near, "bubbles", BeforeBubbles, () => Screen.Tell("EventUnityPopupBegin"));
    }

    /// <summary>Nobody touches the map, and still evening comes and others say something.</summary>
    void Watch() => Screen.Display.Motion.After(near, "watch", Look, () =>
    {
        // Ends the rounds, since nothing is scheduled any more. Follow begins them again.
        if (level == Far || Screen.Top != this) return;
        // Rest does the asking; it is called only if the hour has changed or the people here are
        // older than StillFresh, and never while somebody is looked at.
        if (seen == null && (Hour != hour || !IsFresh(Here().Get("id", "")))) Rest();
        Watch();
    });

    static SKPoint At(JObject thing) => TownPlan.At(thing.Get("lon", 0d), thing.Get("lat", 0d));

    void Follow()
    {
        // Taken off first, because Follow runs on each descent and each return: otherwise the
        // handler would be attached twice and run twice for each picture.
        Screen.SceneMoving -= FollowScene;
        Screen.SceneMoving += FollowScene;
        Watch();
        Screen.Display.SetFocus(hand);
        // Without any location there is nothing to allow, and the chip stays hidden.
        locate.Visible = Screen.Location is { IsKnown: false };
        // 100 unread show as 99+, and none hide the badge.
        Screen.CountUnread(count => (news.Text, news.Visible) = (count > 99 ? "99+" : count.ToString(CultureInfo.InvariantCulture), count > 0));
    }

    /// <summary>Up again, until the town is whole.</summary>
    void Ascend()
    {
        // The town is also visible while it fades either way, so a second press can't begin
        // another fade.
        if (level == Far || far.Visible) return;
        Unfocus();
        gaze.Stop();
        // The quarter now in the middle becomes the chosen one, so the town's sheet speaks of
        // where one has just been.
        Choose(Here());
        FollowNight();
        far.Visible = true;
        Screen.Display.Motion.Ease(far, "fade", 0, o => (far.Opacity, far.Scale) = (o, 1 + (1 - o) * 0.5f), 1, FadeSeconds, () =>
        {
            // Told only after the fade, so the streets keep their people until the town covers
            // them.
            Tell(Far);
            near.Visible = streets.Visible = false;
            Screen.SettleAfterCurtain();
        });
    }

    /// <summary>
    /// A map that began on the streets closes from there; any other goes back up to the town first.
    /// </summary>
    void Leave()
    {
        if (isNear) Close();
        else Ascend();
    }

    /// <summary>
    /// One step at a time: first away from whoever is looked at, then up to the town. False leaves
    /// the step back to the caller.
    /// </summary>
    public override bool BackFirst()
    {
        if (seen != null) Unfocus();
        else if (level != Far && !isNear) Ascend();
        else return false;
        return true;
    }

    /// <summary>Another page was in front.</summary>
    void Return()
    {
        // Shown calls this the first time too, when there are no streets yet.
        if (streets == null || level == Far) return;
        // Hidden may still have the streets' disappearance scheduled; left running, it would hide
        // them under the page that has just come back.
        Screen.Display.Motion.Stop(near, "leave");
        streets.Visible = true;
        Follow();
        if (level != Focused) Tell(level);
        else
        {
            // Another map may have been open meanwhile: the 3D part knows nobody any more.
            Tell(seen.IsSeen ? Near : Medium);
            // The focused state names only one by its id, so it follows the near state, which
            // carries the lists.
            Tell(Focused);
        }
        // What happened meanwhile shows: somebody new, a post that was deleted.
        foreach (var quarter in quarters.Keys.ToList()) Renew(quarter);
        // Renew has made the entries stale, so this really asks. If one's own post is in the same
        // quarter, the second call returns at once, because the first has already marked it fresh.
        Ask(Here());
        if (own != null) Ask(town.Find(one => one.Get("id", "") == own.Quarter));
    }

    public override void Hidden()
    {
        if (streets == null) return;
        Screen.SceneMoving -= FollowScene;
        // A page that is merely covered keeps its streets for Return; one that has left the stack
        // gives them up.
        if (!Screen.Stack.Contains(this)) streets.RemoveSelf();
        // The page that comes still slides over them.
        else Screen.Display.Motion.After(near, "leave", SlideSeconds, () => streets.Visible = false);
    }

    public override void Resized()
    {
        Arrange();
        // Centre and zoom stay, but where they put everything depends on the size of the window.
        if (level != Far) gaze.Look(gaze.Centre, gaze.Zoom);
    }

    void Moved()
    {
        if (level == Far) return;
        var isClose = gaze.Zoom >= PeopleFrom;
        // Tells only when the border is crossed: from 0.6 to 0.75 brings people in, from 0.75 to
        // 0.9 sends nothing.
        if (seen == null && isClose != (level == Near)) Tell(isClose ? Near : Medium);
        // The places to press would lag behind the map; Rest lays them out anew.
        people.Visible = false;
        hasMoved = true;
        // With people on the screen FollowScene draws the streets instead, so both move in the
        // same picture.
        if (level != Near || !HasScene) Show();
    }

    void Show()
    {
        (streets.ShowsPeople, streets.Alone) = (gaze.Zoom >= PeopleFrom, seen?.At);
        streets.Look(gaze.Centre, gaze.Zoom);
    }

    /// <summary>
    /// In points. The scene counts in pixels, so FollowScene multiplies by the scale.
    /// </summary>
    SKPoint OnScreen(Passer one) => StreetView.OnScreen(one.At, gaze.Centre, gaze.Zoom, Screen.Display.Points);

    /// <summary>People stand where the streets are: both move with the 3D part's next picture.</summary>
    void FollowScene()
    {
        // However often the map moved since the last picture, the positions are sent once.
        if (level != Near || !hasMoved || !HasScene) return;
        hasMoved = false;
        var (window, scale) = (Screen.Display.Points, Screen.Display.PixelsPerPoint);
        // Figures up to half a window's width outside are sent too: in a window 400 wide, from
        // -200 to 600 across.
        var reach = window.Width / 2;
        var points = new JArray();
        foreach (var one in Everybody().Where(one => one.IsSeen))
        {
            var at = OnScreen(one);
            if (at.X > -reach && at.X < window.Width + reach && at.Y > -reach && at.Y < window.Height + reach)
                points.Add(new JObject { ["uniquely_id"] = one.Key, ["screen_x"] = at.X * scale, ["screen_y"] = at.Y * scale });
        }
        _ = Screen.Guest.Call(Service, "refreshMapScreenPoint", new JObject { ["map_screen_point"] = points });
        Show();
    }

    IEnumerable<Passer> Everybody() => quarters.Values.SelectMany(quarter => quarter.People);

    /// <summary>
    /// The level is kept even if no scene hears of it; SceneShown repeats it to one that comes
    /// late. Setting hasMoved makes the positions follow with the next picture.
    /// </summary>
    void Tell(string now)
    {
        level = now;
        hasMoved = true;
        if (!HasScene) return;
        var state = new JObject { ["current_mapui_state"] = now, ["sky"] = Sky(Here()) };
        if (now == Near)
        {
            // A lookup gives an empty list for a missing key, so both lists are sent even if there
            // are only people or only places.
            var items = Everybody().Where(one => one.IsSeen).ToLookup(one => one.IsPlace, one => one.Post);
            (state["showoff_list"], state["poi_space_list"]) = (new JArray(items[false]), new JArray(items[true]));
        }
        // Needs seen to be set before. A place is sent along whole, because one with no posts
        // isn't in the near lists.
        if (now == Focused)
        {
            (state["type"], state["id"]) = (seen.IsPlace ? OfPlace : OfPost, seen.Id);
            if (seen.IsPlace) state["poi_space_list"] = new JArray(seen.Post);
        }
        _ = Screen.Guest.Call(Service, "refreshMainMapState", state);
    }

    int Hour => Screen.Options.Clock.GetLocalNow().Hour;

    /// <summary>
    /// From 19 up to and including 5; 6 and 18 are day.
    /// </summary>
    bool IsNight => Hour is < 6 or >= 19;

    JObject Sky(JObject quarter)
    {
        // Copied, so that the hour isn't written into the town's own data.
        var sky = (JObject)Json.Object(quarter["weather"]).DeepClone();
        sky["hour"] = Hour;
        return sky;
    }

    /// <summary>
    /// The quarter whose point lies nearest to the middle of the view. It needs a loaded town: from
    /// an empty one it returns null.
    /// </summary>
    JObject Here() => town.MinBy(one => SKPoint.DistanceSquared(At(one), gaze.Centre));

    /// <summary>The map has come to a halt: everybody can be pressed, and who is new here is asked for.</summary>
    void Rest()
    {
        if (level == Far) return;
        var here = Here();
        streets.IsNight = IsNight;
        streets.Settle();
        (place.Text, weather.Text) = (here.Get("name", ""), Line(here));
        // Another quarter may have another sky. This compares with the old choice, so it has to
        // stand before the next line.
        if (chosen != here && seen == null) Tell(level);
        chosen = here;
        if (Hour != hour) FollowDay();
        again.Visible = false;
        if (seen == null) Ask(here);
        // Cleared before the level is checked, so that nothing invisible can be pressed when
        // people are too small to see.
        people.Clear();
        if (level != Near) return;
        var (window, names) = (Screen.Display.Points, streets.NamesOfPlaces());
        foreach (var one in Everybody())
        {
            var at = OnScreen(one);
            // A person at (200, 300) can be pressed from 163 to 237 across and from 196 to 324
            // down. A place with posts is wider; one without has only a square of 40, joined below
            // with its written name.
            var box = !one.IsPlace ? SKRect.Create(at.X - 37, at.Y - 104, 74, 128) : one.IsSeen ? SKRect.Create(at.X - 85, at.Y - 104, 170, 150)
                : SKRect.Create(at.X - 20, at.Y - StreetView.AboveStreet - 20, 40, 40);
            if (one.IsPlace && !one.IsSeen && names.TryGetValue(one.At, out var name)) box.Union(name);
            // Leaves out whoever has the middle of the box beside the window, or stands in the top
            // 60 points or below the lower edge.
            if (box.MidX < 0 || box.MidX > window.Width || at.Y < 60 || at.Y > window.Height) continue;
            people.Add(new View
            {
                Name = one.Name, Springy = false, Width = box.Width, Height = box.Height, Across = Align.Start, Down = Align.Start, Margin = (box.Left, box.Top, 0, 0), Tapped = () => Wish(one),
            });
        }
        people.Visible = true;
    }

    /// <summary>Another hour has another sky.</summary>
    void FollowDay()
    {
        var before = hour;
        // Set before the answer, so that halts in the meantime don't ask again.
        hour = Hour;
        Screen.Ask("phone/town", null, answer =>
        {
            if (!Screen.Stack.Contains(this)) return;
            if (answer is not JArray { Count: > 0 } found)
            {
                // The next halt asks again.
                hour = before;
                return;
            }
            ShowTown(found);
            ShowRain();
            if (level == Far)
            {
                // ShowTown has put new objects into town, so the choice has to be found again by
                // its id.
                Choose(town.Find(one => one.Get("id", "") == chosen.Get("id", "")) ?? town[0]);
                return;
            }
            chosen = Here();
            weather.Text = Line(chosen);
            if (seen == null) Tell(level);
        });
    }

    void ShowRain()
    {
        // Pairs each wet quarter's position with true for snow and false for rain; all other
        // weather is left out.
        streets.Wet = [.. from one in town let sky = Json.Object(one["weather"]).Get("weather", "") where sky == "snow" || sky.StartsWith("rain", StringComparison.Ordinal) select (At(one), sky == "snow")];
    }

    /// <summary>
    /// A quarter never asked for isn't fresh, nor is one exactly 120 old.
    /// </summary>
    bool IsFresh(string quarter) => quarters.TryGetValue(quarter, out var known) && Screen.Display.Time - known.Time < StillFresh;

    /// <summary>It is asked for again when one looks there.</summary>
    void Renew(string quarter)
    {
        // The people stay, so they can be seen until the new answer. With the time at -120, even a
        // clock at 0 gives an age of 120, which is no longer fresh.
        if (quarters.TryGetValue(quarter, out var known)) quarters[quarter] = known with { Time = -StillFresh };
    }

    /// <summary>
    /// Fetches who is in a quarter and gives each a place, then brings signs, scene and gaze up to
    /// date. A fresh quarter isn't asked for again, so callers may call it freely.
    /// </summary>
    void Ask(JObject quarter)
    {
        var (id, middle) = (quarter.Get("id", ""), At(quarter));
        if (IsFresh(id)) return;
        // For a quarter never asked for, People is null; the failure branch below tells the first
        // request from a later one by that.
        var known = quarters.GetValueOrDefault(id);
        var mine = own?.Quarter == id ? own.Id : "0";
        quarters[id] = (known.People ?? [], Screen.Display.Time);
        again.Visible = false;
        Screen.Ask("phone/map", new JObject { ["place_id"] = id, ["mine"] = mine }, answer =>
        {
            // Another map may be there by now, with a 3D part of its own.
            if (!Screen.Stack.Contains(this)) return;
            if (answer is not JObject found)
            {
                // Those who are known stay; the next halt asks again.
                if (known.People != null)
                {
                    // Puts back the old time as well, so the quarter is stale again.
                    quarters[id] = known;
                    return;
                }
                quarters.Remove(id);
                // One looks somewhere else by now.
                if (Here().Get("id", "") != id) return;
                (weather.Text, again.Visible) = (Say.Of("phone_map_nobody"), true);
                return;
            }
            // The answer speaks of the post that was sent along; if one has said something else
            // since, that newer one stays.
            if (found.Get("mine_gone", false) && own?.Id == mine)
            {
                if (seen?.Id == mine) Unfocus();
                own = null;
            }
            var (posts, spots) = ((found["showoff_list"] as JArray ?? []).OfType<JObject>(), (found["places"] as JArray ?? []).OfType<JObject>().ToLookup(one => one["show_off_list"]!.Any()));
            // Who is together comes first: they need most room. Then what one has said oneself.
            var standing = spots[true].Concat(own?.Quarter == id ? [own.Post] : []).Concat(posts).ToList();
            // The places come in the order of those asking and may be fewer: with ten standing and
            // eight places, the last two are left out. Places without posts don't take part and
            // keep their own point.
            var places = new StreetPlan(id, middle).Stand(standing.Select(one => (At(one), one.ContainsKey("poi_space_id") ? AroundPlaces : 0)));
            quarters[id] = ([.. spots[false].Select(one => new Passer(one, At(one))), .. standing.Take(places.Count).Select((one, i) => new Passer(one, places[i]))], Screen.Display.Time);
            if (found.Get("others", 0) is var others and > 0) quarters[id].People.Add(OnTheSquare(others, middle));
            // Only the signs around this quarter's middle are replaced; those of its neighbours
            // stay.
            streets.Signs.RemoveAll(sign => SKPoint.Distance(sign.At, middle) < TownPlan.Quarter / 2);
            streets.Signs.AddRange(quarters[id].People.Select(Sign));
            streets.Repaint();
            if (level == Far) return;
            // Whom one looks at may have made room for somebody else, or have gone.
            if (seen != null && known.People?.Exists(one => one.Key == seen.Key) == true)
            {
                var now = quarters[id].People.Find(one => one.Key == seen.Key);
                if (now == null) Unfocus();
                else if (now.At != seen.At)
                {
                    // The new record carries the new position, which Show uses to leave this one
                    // alone on the streets.
                    seen = now;
                    gaze.Fly(now.At, gaze.Zoom, FocusSeconds);
                }
            }
            if (level == Near) Tell(Near);
            // Flies there only the first time one's own post gets a place. Later answers find
            // IsNew false and leave the map where it is.
            if (own is { IsNew: true } && quarters[id].People.Find(one => one.Id == own.Id) is { } me)
            {
                own = own with { IsNew = false };
                gaze.Fly(new(me.At.X, me.At.Y - AboveMiddle), StreetGaze.Usual, OwnSeconds);
            }
            else gaze.Look(gaze.Centre, gaze.Zoom);
        });
    }

    /// <summary>Of those for whom the streets have no room only the number.</summary>
    static Passer OnTheSquare(int many, SKPoint middle) => new(new JObject
    {
        ["poi_space_id"] = "", ["uniquely_id"] = $"square:{middle}", ["title"] = Say.Of("phone_map_others", many.ToString(CultureInfo.InvariantCulture)), ["show_off_list"] = new JArray(),
    }, new(middle.X, middle.Y + BelowFountain));

    static StreetView.Sign Sign(Passer one)
    {
        var isParty = one.Post.Get("is_party", false);
        return new(isParty ? Say.Of("phone_place_party", one.Name) : one.Name, one.At, !one.IsPlace) { IsParty = isParty, IsGathering = one.IsPlace && one.IsSeen };
    }

    /// <summary>Where nobody was named: a figure may still reach there.</summary>
    void Touch(SKPoint at)
    {
        // A touch beside the sheet only ends the looking and isn't passed on to the scene.
        if (seen != null) Unfocus();
        else if (level == Near && HasScene)
            _ = Screen.Guest.Call(Service, "didTapAt", new JObject { ["screen_x"] = at.X * Screen.Display.PixelsPerPoint, ["screen_y"] = at.Y * Screen.Display.PixelsPerPoint });
    }

    void Wish(Passer one)
    {
        // A person is first offered to the scene, which answers through the other Wish. Places,
        // and everybody when there is no scene, are looked at directly.
        if (one.Id == "") Go();
        else if (HasScene && !one.IsPlace) _ = Screen.Guest.Call(Service, "recomandToFocus", one.Post);
        else LookAt(one);
    }

    /// <summary>The 3D part wishes to look at somebody, or at all again.</summary>
    internal void Wish(JObject wish)
    {
        if (wish.Get("new_mapui_state", "") == Near) Unfocus();
        // Only from the near level: once LookAt has made it focused, a repeated wish can't add a
        // second sheet.
        if (wish.Get("new_mapui_state", "") == Focused && level == Near && !far.Visible && Everybody().FirstOrDefault(one => one.Id == wish.Get("id", "")) is { } one) LookAt(one);
    }

    void LookAt(Passer one)
    {
        // Has to come first, since Tell reads it for the focused state.
        seen = one;
        gaze.IsFixed = true;
        // What doesn't stand there yet comes from further away.
        if (!one.IsSeen) Tell(Medium);
        Tell(Focused);
        gaze.Fly(one.At, gaze.Zoom, FocusSeconds);
        tools.Visible = false;
        near.Add(sheet = one.IsPlace ? PlaceSheet(one) : Sheet(one));
        // The sheet has no height until it is laid out, and the spring needs it: a sheet 300 high
        // starts 340 lower.
        Screen.Display.Layout();
        Screen.Display.Motion.Spring(sheet, "y", sheet.Frame.Height + 40, y => sheet.Y = y, 0, 0.4f, 0.92f);
        sheet.Y = sheet.Frame.Height + 40;
    }

    void Unfocus()
    {
        if (seen == null) return;
        // Cleared before the scene and the gaze are told, because Moved and Show still treat
        // anybody in seen as looked at.
        seen = null;
        gaze.IsFixed = false;
        tools.Visible = true;
        // Held apart from the field, which may have the next sheet before this one has slid out.
        var old = sheet;
        old.Enabled = false;
        Screen.Display.Motion.Ease(old, "y", old.Y, y => old.Y = y, old.Frame.Height + 40, 0.2f, old.RemoveSelf);
        // Near is told whatever the zoom; below PeopleFrom the next Moved turns it into medium.
        Tell(Near);
        gaze.Look(gaze.Centre, gaze.Zoom);
    }

    View Sheet(Passer one)
    {
        var post = one.Post;
        var user = post.Get("userid", "");
        var answer = Buttons.Quiet(Say.Of(user == Screen.MyId ? "phone_map_answers" : "phone_map_answer"), () => Screen.Push(RouteTable.Around("EchoSquare", new JObject { ["show_off_id"] = post["show_off_id"], ["user_id"] = user })), "AnswerPost");
        // Somebody who isn't a friend is made up from the post, so that chat and footprints can
        // open for them too.
        var who = Screen.Friends.FirstOrDefault(friend => friend.Id == user) ?? new Friend(user, one.Name, post.Get("profile", ""));
        var said = Json.Object(post["show_data"]);
        return Sheet("PersonSheet").Add(
            new Stack { Name = "Who", Sideways = true, Gap = 12, Tapped = () => Screen.Push(new ProfilePage(user)) }.Add(
                new Picture(who.Picture, 24) { Width = 48, Height = 48 },
                new Stack { Grow = 1, Down = Align.Centre }.Add(new Label(one.Name, Theme.Heading, lines: 1),
                    new Label(Say.Ago(long.Parse(post.Get("create_time", "0"), CultureInfo.InvariantCulture), Screen.Options.Clock.GetLocalNow()), Theme.Small, Theme.Quiet, lines: 1))),
            new Label(said.Get("final_text", said.Get("voice_to_text", "")), Theme.Body, lines: 4) { Name = "Said" },
            user == Screen.MyId ? answer : Two(Buttons.Main(Say.Of("phone_chat"), () => Screen.Push(new ChatPage(who)), "ChatWith"), answer),
            Two(Buttons.Quiet(Say.Of("phone_map_around"), Go, "LookAround"), Buttons.Quiet(Say.Of("phone_footprints"), () => Screen.Push(new FootprintsPage(who)), "Footprints")));
    }

    static Stack Sheet(string name) => new()
    {
        Name = name, MaxWidth = 520, Gap = 14, Down = Align.End, Solid = true, Fill = Theme.Paper, Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (22, 20, 22, 30),
    };

    /// <summary>Who is there, the way in, and what was said there.</summary>
    View PlaceSheet(Passer place)
    {
        var there = place.Post["people"]!.OfType<JObject>().ToList();
        var faces = new Stack { Sideways = true, Gap = 10 };
        foreach (var one in there.Take(MostFaces))
            faces.Add(new Stack { Name = one.Get("name", ""), Width = 52, Gap = 4, Tapped = () => Screen.Push(new ProfilePage(one.Get("id", ""))) }.Add(
                new Picture(one.Get("face", ""), 24) { Width = 48, Height = 48, Across = Align.Centre }, new Label(one.Get("name", ""), Theme.Small, Theme.Quiet, Align.Centre, 1)));
        // Nobody, one by name, or the full number of people.
        var line = there.Count switch { 0 => Say.Of("phone_place_nobody"), 1 => Say.Of("phone_place_one", there[0].Get("name", "")), _ => Say.Of("phone_place_people", there.Count.ToString(CultureInfo.InvariantCulture)) };
        return Sheet("PlaceSheet").Add(
            new Stack().Add(new Label(Sign(place).Text, Theme.Heading, lines: 1), new Label(line, Theme.Body, Theme.Quiet, lines: 1)),
            there.Count > 0 ? faces : null,
            Two(Buttons.Main(Say.Of("phone_place_enter"), () => Screen.Push(RoomPage.At(place.Id)), "GoIn"),
                Buttons.Quiet(Say.Of("phone_place_posts"), () => Screen.Push(PostsPage.Of(place.Id, place.Name)), "SaidHere")),
            place.Post["invitation"] is JObject party
                ? Buttons.Quiet(Say.Of("phone_place_invitation"), () => Screen.Push(RouteTable.Around("BuzzSituationScene", PostsPage.SinglePost(party.Get("id", 0L), party.Get("user", ""), true))), "Invitation") : null);
    }

    static View Two(View one, View other) => new Stack { Sideways = true, Gap = 10 }.Add(Grown(one), Grown(other));
}

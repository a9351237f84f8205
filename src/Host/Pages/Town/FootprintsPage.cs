using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>
/// Where in town somebody has told something. They stand at each of these places and say the latest of it again; a mark tells how much there is, and
/// leads to all of it.
/// </summary>
sealed class FootprintsPage : Page
{
    const string Service = "UnityFootMapSyncService";
    const float Least = 24, Most = 46, Each = 3, High = 128, Wide = 96, PeopleFrom = 0.7f, SlideSeconds = 0.6f;

    sealed record Footprint(JObject Place, SKPoint At, View Mark)
    {
        public JObject Post => Json.Object(Place["show_off"]);
    }

    readonly Friend of;
    readonly List<Footprint> footprints = [];
    readonly Label empty = new("", Theme.Body, Theme.Ink, Align.Centre)
    {
        Name = "Empty", Across = Align.Centre, Down = Align.Centre, Margin = (50, 0, 50, 90), Padding = (20, 12), Corner = 22, Fill = SKColors.White, Shadow = Theme.Soft, IsUntouchable = true, Visible = false,
    };
    readonly View map = new() { Name = "Footprints" };
    View cover, again;
    MapHand hand;
    StreetGaze gaze;
    StreetView streets;
    JObject sky = [];
    bool isReady, isClose, hasMoved;

    public FootprintsPage(Friend of)
    {
        this.of = of;
        (Scene, SceneData) = ("ShowOffHistoryMapScene", new JObject());
    }

    /// <summary>Until the 3D part has somebody to show, the streets are a picture like any other.</summary>
    public override bool Opaque => !isReady;

    protected override View Build()
    {
        hand = new MapHand { Name = "Map" };
        gaze = new StreetGaze(hand, Moved, () => streets?.Settle(), () => { });
        again = Buttons.Quiet(Say.Of("phone_try_again"), Load, "FootprintsAgain");
        (again.Across, again.Down, again.Width, again.Margin, again.Visible) = (Align.Centre, Align.Centre, 200, (0, 130, 0, 0), false);
        return new View { Name = "FootprintsPage" }.Add(cover = new View { Solid = true, Fill = TownPicture.Sea(false) }, map, hand, empty, again,
            new Stack { Down = Align.Start, Fill = Theme.Paper, Corners = [0, 0, Theme.SheetCorner, Theme.SheetCorner], Shadow = Theme.Wide, Padding = (0, 0, 0, 8) }.Add(Header.Of(Title(), () => Close())));
    }

    /// <summary>The 3D part names only the id.</summary>
    string Title()
    {
        var name = of.Name != "" ? of.Name : of.Id == Screen.MyId ? Screen.Me.Name : Screen.Friends.FirstOrDefault(friend => friend.Id == of.Id)?.Name ?? "";
        return name == "" ? Say.Of("phone_footprints") : Say.Of("phone_footprints_of", name);
    }

    public override void Shown()
    {
        Screen.Display.SetFocus(hand);
        Screen.SceneMoving -= FollowScene;
        Screen.SceneMoving += FollowScene;
        if (streets != null)
        {
            Screen.Display.Motion.Stop(hand, "leave");
            streets.Visible = true;
            Tell();
            // Posts may have been deleted meanwhile.
            Ask();
            return;
        }
        Load();
    }

    void Tell(string words)
    {
        (empty.Text, empty.Visible) = (words, words != "");
        empty.Relayout();
    }

    void Load()
    {
        again.Visible = false;
        if (streets != null)
        {
            Ask();
            return;
        }
        Screen.Ask("phone/town", null, answer =>
        {
            if ((answer as JArray ?? Screen.Town) is not { Count: > 0 } town)
            {
                Tell(Say.Of("phone_failed"));
                again.Visible = true;
                return;
            }
            // Left meanwhile, the streets would stay below all other pages.
            if (streets != null || !Screen.Stack.Contains(this)) return;
            var hour = Screen.Options.Clock.GetLocalNow().Hour;
            sky = (JObject)Json.Object(town[0]["weather"]).DeepClone();
            sky["hour"] = hour;
            streets = new StreetView([.. town.OfType<JObject>().Select(one => (one.Get("id", ""), At(one)))]) { IsNight = hour is < 6 or >= 19 };
            gaze.Town = streets.Town;
            Lay();
            gaze.Look(default, 0.5f);
            Ask();
        });
    }

    void Ask() => Screen.Ask("phone/footprints", new JObject { ["user_id"] = of.Id }, found =>
    {
        if (!Screen.Stack.Contains(this)) return;
        // Without an answer those who are known stay.
        if (found == null && footprints.Count > 0) return;
        again.Visible = found == null;
        var places = (found as JArray ?? []).OfType<JObject>().ToList();
        Tell(found == null ? Say.Of("phone_failed") : places.Count == 0 ? Say.Of("phone_footprints_none") : "");
        if (footprints.Count == 0 || !places.SequenceEqual(footprints.Select(one => one.Place), JToken.EqualityComparer)) Mark(places);
    });

    public override void Hidden()
    {
        Screen.SceneMoving -= FollowScene;
        if (streets == null || !isReady) return;
        if (!Screen.Stack.Contains(this)) streets.RemoveSelf();
        else Screen.Display.Motion.After(hand, "leave", SlideSeconds, () => streets.Visible = false);
    }

    public override void Resized()
    {
        if (streets != null) gaze.Look(gaze.Centre, gaze.Zoom);
    }

    public override void SceneShown()
    {
        if (isReady) return;
        isReady = true;
        cover.Visible = false;
        Lay();
        Tell();
        Screen.SettleAfterCurtain();
    }

    /// <summary>The streets lie below the 3D picture, as soon as there is one.</summary>
    void Lay()
    {
        if (streets == null) return;
        streets.RemoveSelf();
        (isReady ? Screen.Display.Under.Root : map).Add(streets);
        Moved();
    }

    static SKPoint At(JObject thing) => TownPlan.At(thing.Get("lon", 0d), thing.Get("lat", 0d));

    void Mark(List<JObject> places)
    {
        var isFirst = footprints.Count == 0;
        foreach (var old in footprints) old.Mark.RemoveSelf();
        footprints.Clear();
        streets.Signs.Clear();
        foreach (var place in places)
        {
            var heat = place.Get("heat", 1);
            var size = Math.Min(Least + heat * Each, Most);
            var mark = new View { Name = place.Get("name", ""), Springy = false, Width = Wide, Height = High, Across = Align.Start, Down = Align.Start, Tapped = () => Open(place) }.Add(
                new View { Width = size, Height = size, Corner = size / 2, Fill = Theme.Coral, StrokeWidth = 2.5f, Stroke = SKColors.White, Shadow = Theme.Soft, Across = Align.End, Down = Align.End, Margin = (0, 0, 0, 6) }
                    .Add(new Label(heat.ToString(CultureInfo.InvariantCulture), Theme.Strong, SKColors.White, Align.Centre, 1) { Down = Align.Centre }));
            footprints.Add(new(place, At(Json.Object(place["show_off"])), mark));
            hand.Add(mark);
            streets.Signs.Add(new StreetView.Sign(place.Get("name", ""), footprints[^1].At, true, 150));
        }
        Tell();
        if (isFirst && footprints.Count > 0) gaze.Look(footprints[0].At, 1);
        else gaze.Look(gaze.Centre, gaze.Zoom);
    }

    void Open(JObject place) => Screen.Push(RouteTable.Around("ShowOffHistoryDetail", place));

    /// <summary>The 3D part wishes to look at what somebody told somewhere.</summary>
    internal void Wish(JObject wish)
    {
        if (footprints.Find(one => one.Post.Get("show_off_id", "") == wish.Get("id", "")) is { } found) Open(found.Place);
    }

    void Tell()
    {
        if (!isReady || Screen.Guest == null || streets == null) return;
        (isClose, hasMoved) = (gaze.Zoom >= PeopleFrom, true);
        _ = Screen.Guest.Call(Service, "refreshMainMapState", new JObject
        {
            ["map_ui_shot"] = isClose && footprints.Count > 0 ? "CLOSE_VIEW" : "MEDIUM_VIEW", ["show_off_list"] = new JArray(footprints.Select(one => one.Place)), ["sky"] = sky,
        });
    }

    void Moved()
    {
        if (streets == null) return;
        if (gaze.Zoom >= PeopleFrom != isClose) Tell();
        hasMoved = true;
        if (!isReady || !isClose) Show();
    }

    void Show()
    {
        streets.ShowsPeople = gaze.Zoom >= PeopleFrom;
        streets.Look(gaze.Centre, gaze.Zoom);
        foreach (var one in footprints)
        {
            var place = OnScreen(one);
            (one.Mark.X, one.Mark.Y) = (place.X - Wide / 2, place.Y - High + 10);
        }
    }

    SKPoint OnScreen(Footprint one) => StreetView.OnScreen(one.At, gaze.Centre, gaze.Zoom, Screen.Display.Points);

    /// <summary>Streets, marks and whoever stands there move together.</summary>
    void FollowScene()
    {
        if (!hasMoved || !isReady || !isClose || streets == null) return;
        hasMoved = false;
        var scale = Screen.Display.PixelsPerPoint;
        _ = Screen.Guest?.Call(Service, "refreshMapScreenPoint", new JObject
        {
            ["map_screen_point"] = new JArray(footprints.Select(one => (one, At: OnScreen(one)))
                .Select(one => new JObject { ["uniquely_id"] = one.one.Post["show_off_id"], ["screen_x"] = one.At.X * scale, ["screen_y"] = one.At.Y * scale })),
        });
        Show();
    }
}

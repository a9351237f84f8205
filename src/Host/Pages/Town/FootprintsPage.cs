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

/// <summary>Where in town somebody has told something. A mark leads to all that they told there.</summary>
sealed class FootprintsPage(Friend of) : Page
{
    const float Least = 40, Most = 76, Each = 5;

    readonly List<(View Mark, SKPoint At)> marks = [];
    readonly Label empty = new("", Theme.Body, Theme.Quiet, Align.Centre) { Name = "Empty", Down = Align.Centre, Margin = 50, IsUntouchable = true };
    readonly View map = new() { Name = "Footprints" };
    MapHand hand;
    StreetGaze gaze;
    StreetView streets;

    protected override View Build()
    {
        hand = new MapHand { Name = "Map" };
        gaze = new StreetGaze(hand, Moved, () => streets?.Settle(), () => { });
        return new View { Name = "FootprintsPage", Solid = true, Fill = TownPicture.Sea(false) }.Add(map, hand, empty,
            new Stack { Down = Align.Start, Fill = Theme.Paper.WithAlpha(225) }.Add(Header.Of(Title(), () => Close())));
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
        if (streets != null) return;
        Screen.Ask("phone/town", null, answer =>
        {
            if (answer is not JArray { Count: > 0 } town)
            {
                empty.Text = Say.Of("phone_failed");
                return;
            }
            if (streets != null) return;
            map.Add(streets = new StreetView([.. town.OfType<JObject>().Select(one => (one.Get("id", ""), At(one)))]) { IsNight = Screen.Options.Clock.GetLocalNow().Hour is < 6 or >= 19 });
            gaze.Town = streets.Town;
            gaze.Look(default, 0.5f);
            Screen.Ask("phone/footprints", new JObject { ["user_id"] = of.Id }, found => Mark((found as JArray ?? []).OfType<JObject>().ToList(), found == null));
        });
    }

    static SKPoint At(JObject thing) => TownPlan.At(thing.Get("lon", 0d), thing.Get("lat", 0d));

    void Mark(List<JObject> places, bool hasFailed)
    {
        empty.Text = hasFailed ? Say.Of("phone_failed") : places.Count == 0 ? Say.Of("phone_footprints_none") : "";
        foreach (var place in places)
        {
            var heat = place.Get("heat", 1);
            var size = Math.Min(Least + heat * Each, Most);
            var mark = new View
            {
                Name = place.Get("name", ""), Width = size, Height = size, Corner = size / 2, Fill = Theme.Coral.WithAlpha(225), StrokeWidth = 3, Stroke = SKColors.White, Shadow = Theme.Soft, Across = Align.Start, Down = Align.Start,
                Tapped = () => Screen.Push(RouteTable.Around("ShowOffHistoryDetail", place)),
            }.Add(new Label(heat.ToString(CultureInfo.InvariantCulture), Theme.Heading, SKColors.White, Align.Centre, 1) { Down = Align.Centre });
            marks.Add((mark, At(Json.Object(place["show_off"]))));
            hand.Add(mark);
            streets.Signs.Add(new StreetView.Sign(place.Get("name", ""), marks[^1].At, false));
        }
        if (marks.Count > 0) gaze.Look(marks[0].At, 0.7071f);
    }

    void Moved()
    {
        if (streets == null) return;
        streets.Look(gaze.Centre, gaze.Zoom);
        foreach (var (mark, at) in marks)
        {
            var place = StreetView.OnScreen(at, gaze.Centre, gaze.Zoom, Screen.Display.Points);
            (mark.X, mark.Y) = (place.X - mark.Width / 2, place.Y - mark.Height - 30);
        }
    }
}

using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The town: one picks a part of it and whom to see there, and the square goes there.</summary>
sealed class MapPage(JObject request) : Page
{
    const int OfActivity = 1;

    readonly TownMap map = new();
    readonly Label name = new("", Theme.Heading, lines: 1), line = new("", Theme.Body, Theme.Quiet, lines: 2);
    readonly Stack faces = new() { Sideways = true, Gap = -10, Down = Align.Centre }, filters = new() { Sideways = true, Gap = 8, Padding = (22, 4) };
    Button go;
    JObject chosen, filter;
    string filterId = request.Get("screen_type", 0) == OfActivity ? request.Get("screen_value", "") : "";

    protected override View Build()
    {
        go = Buttons.Main(Say.Of("phone_map_go"), Go, "GoThere");
        return new View { Name = "MapPage", Solid = true, Fill = SKColor.Parse("#CFE8F6"), FillBelow = SKColor.Parse("#E3F1F7") }.Add(
            new Stack().Add(Header.Of(Say.Of("phone_map"), () => Close()), new Scroller { Grow = 1 }.Add(new View { Padding = (0, 10, 0, 290) }.Add(map))),
            new Stack
            {
                Name = "MapSheet", MaxWidth = 520, Gap = 14, Down = Align.End, Solid = true, Fill = Theme.Paper, Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (0, 22, 0, 30),
            }.Add(
                new Stack { Sideways = true, Gap = 12, Padding = (22, 0) }.Add(new Stack { Grow = 1 }.Add(name, line), faces),
                new Scroller(sideways: true) { Name = "Filters", Height = 44 }.Add(filters),
                new View { Padding = (22, 0) }.Add(go)));
    }

    public override void Shown()
    {
        if (chosen == null) Load();
    }

    void Load()
    {
        go.Busy = true;
        Screen.Ask("phone/town", null, answer =>
        {
            go.Busy = false;
            if (answer is not JArray { Count: > 0 } town)
            {
                (name.Text, line.Text, go.Text) = (Say.Of("phone_map_lost"), Say.Of("phone_failed"), Say.Of("phone_map_again"));
                return;
            }
            go.Text = Say.Of("phone_map_go");
            map.Show(town, Choose);
            Choose(town.OfType<JObject>().FirstOrDefault(one => one.Get("id", "") == request.Get("place_id", "")) ?? (JObject)town[0]);
        });
        Screen.Ask("api/proxy/activity-internal/topic/available/location/list", null, answer =>
        {
            filters.Clear();
            filters.Add(Filter(null, Say.Of("phone_map_everybody")));
            foreach (var activity in (answer as JArray ?? []).OfType<JObject>()) filters.Add(Filter(activity, activity.Get("name_text", "")));
            filters.Relayout();
        });
    }

    View Filter(JObject activity, string words)
    {
        var id = activity?.Get("activity_id", "") ?? "";
        if (id == filterId) filter = activity;
        var chip = new View { Name = words, Height = 36, Corner = 18, Padding = (16, 0), Down = Align.Centre }.Add(new Label(words, Theme.Strong, lines: 1) { Down = Align.Centre });
        Paint();
        chip.Tapped = () =>
        {
            (filter, filterId) = (activity, id);
            foreach (var other in filters.Children) other.Fill = SKColors.White;
            Paint();
            filters.Repaint();
        };
        return chip;

        void Paint() => chip.Fill = id == filterId ? Theme.Mix(Theme.Coral, SKColors.White, 0.55f) : SKColors.White;
    }

    void Choose(JObject quarter)
    {
        chosen = quarter;
        map.Mark(quarter.Get("id", ""));
        name.Text = quarter.Get("name", "");
        var weather = Json.Object(quarter["weather"]);
        line.Text = Say.Of("phone_map_line", quarter.Get("people", 0).ToString(CultureInfo.InvariantCulture), Say.Of("phone_weather_" + weather.Get("weather", "sunny")), weather.Get("temperature", 0).ToString(CultureInfo.InvariantCulture));
        faces.Clear();
        foreach (var face in (quarter["faces"] as JArray ?? []).Select(one => (string)one))
            faces.Add(new Picture(face, 20) { Width = 40, Height = 40, Fill = Theme.Blush, StrokeWidth = 2, Stroke = SKColors.White });
        faces.Relayout();
    }

    void Go()
    {
        if (chosen == null)
        {
            Load();
            return;
        }
        var look = Json.Object(Json.Object(filter?["content"])["activity_element"]);
        Close();
        _ = Screen.Guest?.Call("UnityHomePageService", "backToHome", new JObject
        {
            ["backFromPage"] = "map_page",
            ["place_id"] = chosen["id"],
            ["place_name"] = chosen["name"],
            ["place_type"] = "quarter",
            ["relation_id"] = "",
            ["lon"] = chosen["lon"],
            ["lat"] = chosen["lat"],
            ["screen_type"] = filterId == "" ? 0 : OfActivity,
            ["screen_value"] = filterId,
            ["dip_key"] = filter?.Get("name_text", "") ?? (filterId == "" ? "" : request.Get("dip_key", "")),
            ["icon_url"] = look.Get("icon_url", ""),
        });
    }
}

/*
 * Shows the whole town with a sheet for the chosen quarter, and leads from there to its square or
 * down to its streets. Build lays out the views without data; Shown calls Load as long as nothing
 * is chosen, and Load fills the town through ShowTown and picks a quarter with Choose. Pinching,
 * the streets button or a second press on the chosen quarter calls Approach, while Go heads for
 * the square. The field chosen is shared with the streets, which change it as the map moves, and a
 * fresh answer brings new quarter objects, so the choice must then be found again.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The town from above: from its quarters, whose squares one can go to, down to the streets and who stands there.</summary>
/// <param name="isNear">Begins on the streets where the user is.</param>
sealed partial class MapPage(JObject request, bool isNear = false) : Page
{
    /// <summary>
    /// Sent as screen_type along with the activity's id; without a filter 0 is sent.
    /// </summary>
    const int OfActivity = 1;
    const float SheetWidth = 520;
    const string Square = "MapSquareScene", SquareData = "api/proxy/data/map_data_new";

    readonly TownMap map = new();
    readonly Label name = new("", Theme.Heading, lines: 1), line = new("", Theme.Body, Theme.Quiet, lines: 2);
    readonly Stack faces = new() { Sideways = true, Gap = -10, Down = Align.Centre }, filters = new() { Sideways = true, Gap = 8, Padding = (22, 4) };
    List<JObject> town = [];
    View island, choice;
    Sea far;
    Button go;
    /// <summary>
    /// Until a town has loaded, chosen is null, and Go loads again instead of going anywhere. The
    /// filter can be null although filterId is set, until the list of activities has brought the
    /// matching one.
    /// </summary>
    JObject chosen, filter;
    string filterId = request.Get("screen_type", 0) == OfActivity ? request.Get("screen_value", "") : "";

    protected override View Build()
    {
        go = Buttons.Main(Say.Of("phone_map_go"), Go, "GoThere");
        far = new Sea { Name = "Town", Solid = true };
        far.Add(
            new Stack().Add(Header.Of(Say.Of("phone_map"), () => Close()),
                new Scroller { Grow = 1 }.Add(island = new MapHand { Zoomed = (_, factor) => Approach(factor) }.Add(map))),
            choice = new Stack
            {
                Name = "MapSheet", MaxWidth = SheetWidth, Gap = 14, Down = Align.End, Solid = true, Fill = Theme.Paper, Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (0, 22, 0, 30),
            }.Add(
                new Stack { Sideways = true, Gap = 12, Padding = (22, 0) }.Add(new Stack { Grow = 1 }.Add(name, line), faces),
                new Scroller(sideways: true) { Name = "Filters", Height = 44 }.Add(filters),
                new Stack { Sideways = true, Gap = 10, Padding = (22, 0) }.Add(Grown(Buttons.Quiet(Say.Of("phone_map_streets"), () => Approach(2), "ToStreets")), Grown(go))));
        // Needs far, island and choice, which are assigned just above.
        Arrange();
        return new View { Name = "MapPage" }.Add(BuildStreets(), far);
    }

    /// <summary>In a low, wide window the town lies beside its sheet instead of above it.</summary>
    void Arrange()
    {
        var window = Screen.Display.Points;
        var isBeside = window.Width > window.Height && window.Width > SheetWidth + TownMap.Least.Width;
        // The tighter of height and width decides, held between 1 and 2: ratios of 1.6 and 1.3
        // give 1.3, and one of 0.8 still gives 1.
        var zoom = isBeside ? Math.Clamp(Math.Min((window.Height - 130) / TownMap.Least.Height, (window.Width - SheetWidth - 40) / TownMap.Least.Width), 1, 2) : 1;
        if (zoom != map.Zoom)
        {
            // The quarters are shown again at the new size, but only if there are any yet.
            map.Zoom = zoom;
            if (town.Count > 0) ShowTown(Screen.Town);
        }
        (choice.Across, choice.Width) = isBeside ? (Align.End, SheetWidth) : (Align.Stretch, float.NaN);
        // Keeps the town clear of the sheet: its full width on the right, or 290 at the bottom.
        island.Padding = isBeside ? (0, 10, SheetWidth, 40) : (0, 10, 0, 290);
        FollowNight();
        far.Relayout();
    }

    void FollowNight() => map.IsNight = far.IsNight = IsNight;

    static View Grown(View button)
    {
        (button.Grow, button.Padding) = (1, (8, 0));
        return button;
    }

    public override void Shown()
    {
        // Coming back to a loaded map keeps the choice; after a failed load it tries once more.
        if (chosen == null) Load();
        Return();
    }

    void Load()
    {
        go.Busy = true;
        Screen.Ask("phone/town", null, answer =>
        {
            go.Busy = false;
            // Without a network the streets are those of before, and nobody is on them.
            var found = answer as JArray ?? Screen.Town;
            if (found is not { Count: > 0 })
            {
                (name.Text, line.Text, go.Text) = (Say.Of("phone_map_lost"), Say.Of("phone_failed"), Say.Of("phone_map_again"));
                // Nothing is chosen, so the button, which now offers to try again, leads through
                // Go back to Load.
                return;
            }
            // A remembered town doesn't count as this hour's, as its weather may be old.
            if (answer is JArray) hour = Hour;
            ShowTown(found);
            go.Text = Say.Of("phone_map_go");
            // The place from the request comes first, then the part of town where the user is,
            // then the first in the list.
            Choose(town.Find(one => one.Get("id", "") == request.Get("place_id", "")) ?? town.Find(one => one.Get("id", "") == Screen.Location?.PartOfTown) ?? town[0]);
            // Left meanwhile, its 3D part would stand before the page that is open now.
            if (isNear && Screen.Top == this) Approach(2);
        });
        // Runs beside the first request. If it fails, only the choice of everybody remains.
        Screen.Ask("api/proxy/activity-internal/topic/available/location/list", null, answer =>
        {
            filters.Clear();
            filters.Add(Filter(null, Say.Of("phone_map_everybody")));
            foreach (var activity in (answer as JArray ?? []).OfType<JObject>()) filters.Add(Filter(activity, activity.Get("name_text", "")));
            filters.Relayout();
        });
    }

    void ShowTown(JArray found)
    {
        // Remembered for Load without a network and for Arrange at another zoom.
        Screen.Town = found;
        town = [.. found.OfType<JObject>()];
        map.Show(found, quarter =>
        {
            // The first press chooses, the second goes down. Objects are compared and not ids, so
            // chosen must come from the town shown last.
            if (quarter == chosen) Approach(2);
            else Choose(quarter);
        });
    }

    View Filter(JObject activity, string words)
    {
        var id = activity?.Get("activity_id", "") ?? "";
        // Picks up the activity the request named by its id. For everybody both ids are empty, and
        // the filter stays null.
        if (id == filterId) filter = activity;
        var chip = new View { Name = words, Height = 36, Corner = 18, Padding = (16, 0), Down = Align.Centre }.Add(new Label(words, Theme.Strong, lines: 1) { Down = Align.Centre });
        Buttons.Mark(chip, id == filterId);
        chip.Tapped = () =>
        {
            (filter, filterId) = (activity, id);
            // Goes through all chips, so that exactly the pressed one is marked.
            foreach (var other in filters.Children) Buttons.Mark(other, other == chip);
        };
        return chip;
    }

    /// <summary>
    /// Takes a quarter from town and fills the sheet with its name, people, weather and faces.
    /// </summary>
    void Choose(JObject quarter)
    {
        chosen = quarter;
        map.Mark(quarter.Get("id", ""));
        name.Text = quarter.Get("name", "");
        line.Text = Line(quarter);
        faces.Clear();
        foreach (var face in (quarter["faces"] as JArray ?? []).Select(one => (string)one))
            faces.Add(new Picture(face, 20) { Width = 40, Height = 40, Fill = Theme.Blush, StrokeWidth = 2, Stroke = SKColors.White });
        faces.Relayout();
    }

    /// <summary>How many are there, and how its weather is.</summary>
    static string Line(JObject quarter)
    {
        var weather = Json.Object(quarter["weather"]);
        // A quarter without weather is described as sunny with 0 degrees.
        return Say.Of("phone_map_line", quarter.Get("people", 0).ToString(CultureInfo.InvariantCulture), Say.Of("phone_weather_" + weather.Get("weather", "sunny")), weather.Get("temperature", 0).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>To the square of the chosen quarter: the one behind this page, else a new one.</summary>
    void Go()
    {
        if (chosen == null)
        {
            Load();
            return;
        }
        // The square is reused only if it lies directly behind this page; otherwise Open fetches
        // its people and pushes a new one.
        if (Screen.Stack.Count < 2 || Screen.Stack[^2].Scene != Square)
        {
            Open(chosen);
            return;
        }
        var look = Json.Object(Json.Object(filter?["content"])["activity_element"]);
        Screen.Location?.GoTo(chosen.Get("id", ""));
        // The map closes first, then the square behind it is told which quarter and filter to
        // show.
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

    void Open(JObject quarter)
    {
        go.Busy = true;
        var wish = new JObject { ["place_id"] = quarter["id"], ["direction"] = 0, ["page_num"] = 1, ["screen_type"] = filterId == "" ? 0 : OfActivity, ["screen_value"] = filterId };
        Screen.Ask(SquareData, wish, answer =>
        {
            go.Busy = false;
            // One has gone elsewhere meanwhile, and the square mustn't open over that page.
            if (Screen.Top != this) return;
            if (answer is not JObject people)
            {
                Screen.Toast(Say.Of("phone_failed"));
                return;
            }
            // Only after a good answer, so a failed request leaves the user's location as it was.
            Screen.Location?.GoTo(quarter.Get("id", ""));
            Screen.Push(RouteTable.Around(Square, new JObject { ["SquareMsg"] = people }));
        });
    }
}

/*
 * Lets the user pick the place a new post names. The constructor reads the current position and
 * the earlier choice from the request, and Shown asks the server for places near that position.
 * ShowPlaces rebuilds the list from the stored answer, both when it arrives and whenever the
 * search text changes, so typing causes no further request. Each row's tap goes to Choose, which
 * sends the result to the guest and closes the page.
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

/// <summary>Where a new post says it is: a place nearby, a name of one's own, or nowhere.</summary>
sealed class PlacesPage : Page
{
    const int LongestName = 30;
    /// <summary>
    /// Length of one degree of latitude; Away shrinks degrees of longitude to match before using
    /// it.
    /// </summary>
    const double MetresADegree = 111_320;

    readonly JObject here, chosen;
    readonly List<JObject> places = [];
    readonly Stack list = new() { Fill = SKColors.White, Corner = Theme.CardCorner, Shadow = Theme.Soft, Clips = true };
    readonly TextField search;

    public PlacesPage(JObject request)
    {
        (here, chosen) = (Json.Object(request["current_location"]), Json.Object(request["select_location"]));
        search = new TextField(Say.Of("phone_places_search")) { Name = "PlaceSearch", MaxLength = LongestName, Fill = SKColors.White, Corner = 24, Height = 48, Padding = (18, 13), Shadow = Theme.Soft, Changed = ShowPlaces };
    }

    protected override View Build() => new Stack { Name = "PlacesPage", Fill = Theme.Paper, Solid = true }.Add(
        Header.Of(Say.Of("phone_places"), () => Close()),
        new View { Padding = (18, 2, 18, 12), MaxWidth = 560 }.Add(search),
        new Scroller { Name = "Places", Grow = 1, MaxWidth = 560 }.Add(new View { Padding = (18, 4, 18, 40) }.Add(list)));

    public override void Shown()
    {
        var request = new JObject();
        // A coordinate that is missing or does not parse is left out of the request rather than
        // sent as 0. The invariant culture keeps the dot as decimal sign whatever the phone's
        // language.
        foreach (var key in new[] { "lon", "lat" })
            if (double.TryParse(here.Get(key, ""), CultureInfo.InvariantCulture, out var degrees)) request[key] = degrees;
        Screen.Ask("phone/places", request, answer =>
        {
            places.Clear();
            // A failed or odd answer becomes an empty list, so the first row, nowhere or a name of
            // one's own, can still be chosen.
            places.AddRange((answer as JArray ?? []).OfType<JObject>());
            ShowPlaces();
        });
    }

    void ShowPlaces()
    {
        list.Clear();
        var words = search.Text.Trim();
        // The first row depends on the search: with nothing typed it offers no place at all,
        // otherwise the typed name at the current position. An empty search also matches every
        // place below.
        if (words == "") Add("close", Say.Of("phone_places_none"), "", "", () => Choose(new JObject { ["isEmpty"] = true, ["isShow"] = false }));
        else Add("pin", Say.Of("phone_places_own", words), "", "", () => Choose(Known(here, words)));
        foreach (var place in places.Where(place => place.Get("osm_name", "").Contains(words, StringComparison.CurrentCultureIgnoreCase)))
            Add("pin", place.Get("osm_name", ""), Away(place), place.Get("osm_id", ""), () => Choose(Known(place, null)));
    }

    void Add(string icon, string name, string away, string id, Action tapped)
    {
        // Rows without an id are never marked, or they would match an earlier choice that has no
        // id either.
        var isChosen = id != "" && id == chosen.Get("osm_id", "");
        if (list.Children.Count > 0) list.Add(new View { Height = 1, Fill = Theme.Faint.WithAlpha(130), Margin = (18, 0) });
        list.Add(new Stack { Name = name, Sideways = true, Gap = 14, Height = 56, Padding = (18, 0), Springy = false, Tapped = tapped }.Add(
            new Icon(icon, 21, isChosen ? Theme.Coral : Theme.Quiet) { Down = Align.Centre },
            new Label(name, Theme.Strong, isChosen ? Theme.Coral : Theme.Ink, lines: 1) { Grow = 1, Down = Align.Centre },
            new Label(away, Theme.Small, Theme.Quiet, lines: 1) { Down = Align.Centre }));
    }

    string Away(JObject place)
    {
        // Without a position of one's own there is no distance to tell, so the label stays empty.
        if (!double.TryParse(here.Get("lon", ""), CultureInfo.InvariantCulture, out var longitude) || !double.TryParse(here.Get("lat", ""), CultureInfo.InvariantCulture, out var latitude)) return "";
        // Treats the ground as flat, which is close enough nearby. At latitude 60 the cosine is
        // 0.5, so 0.001 degrees up and 0.002 across count as 0.001 each, about 157 metres, shown
        // as 160.
        var (down, across) = (place.Get("lat", 0d) - latitude, (place.Get("lon", 0d) - longitude) * Math.Cos(latitude * Math.PI / 180));
        var metres = Math.Round(Math.Sqrt(down * down + across * across) * MetresADegree / 10) * 10;
        // After rounding to tens, this covers 0 and 10 metres.
        return metres < 20 ? Say.Of("phone_places_here") : Say.Of("phone_places_away", metres.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>With a name of the user's own, the place only says where that is.</summary>
    static JObject Known(JObject place, string name) => new()
    {
        ["isShow"] = true,
        ["isEmpty"] = false,
        ["lon"] = place.Get("lon", ""),
        ["lat"] = place.Get("lat", ""),
        ["osm_id"] = name != null ? "" : place.Get("osm_id", ""),
        ["osm_name"] = name != null ? "" : place.Get("osm_name", ""),
        ["osm_show_type"] = place.Get("osm_show_type", ""),
        ["user_input_name"] = name,
    };

    void Choose(JObject place)
    {
        // The object comes from Known, or is the isEmpty one of the nowhere row. Without a guest
        // it is dropped and the page just closes.
        Screen.Guest?.Call("ShowOffService", "EditShowOffLocationName", place);
        Close();
    }
}

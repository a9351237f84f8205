/*
 * Lets the user dress the avatar from a grid of cards and save the result. Shown fetches the
 * menus, Open picks one, and Load gathers its cards page by page for Row and Fill to draw, three
 * to a row. Taps go through Wear or Tint to Dress, which calls the 3D part; the worn set isn't
 * touched there but is refilled by Worn from what comes back. Both kinds of tap set changed, which
 * a successful Save clears and Leave checks before closing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The wardrobe under the user's avatar. The 3D part dresses it and tells what it wears; the cards come from the server.</summary>
public sealed class WardrobePage : Page
{
    const string Dressing = "UnityDressEditService";
    const int Columns = 3;

    readonly Stack menus = new() { Sideways = true, Gap = 8, Padding = (18, 8, 18, 18) };
    readonly Stack colours = new() { Sideways = true, Gap = 12, Padding = (18, 6) };
    readonly List<JObject> cards = [];
    readonly HashSet<string> worn = [];
    readonly Label empty = new("", Theme.Body, Theme.Quiet, Align.Centre) { Down = Align.Centre, Margin = 40 };
    RowList rows;
    Scroller colourRow;
    Button save;
    /// <summary>
    /// The card whose colours are on show, or null. It is set together with the swatches, so Tint
    /// can count on it whenever there is a swatch to tap.
    /// </summary>
    JObject chosen;
    string thumbs = "";
    long menu = -1;
    bool changed;

    public WardrobePage()
    {
        Scene = "UserAvatarSettings";
        SceneData = new JObject();
    }

    public override bool Opaque => false;

    protected override View Build()
    {
        // Makes the tiles square: the 24 are the two gaps of 12 between three tiles, so a width of
        // 324 gives a height of 100.
        rows = new RowList(Row, Fill) { Name = "Clothes", Padding = (18, 8, 18, 24), Gap = 12, HeightOf = (_, width) => (width - 24) / Columns, Grow = 1 };
        save = Buttons.Main("Save", Save, "SaveLook");
        save.Height = 44;
        save.Corner = 22;
        save.Down = Align.Centre;
        colourRow = new Scroller(true) { Height = 56, Visible = false };
        colourRow.Add(colours);
        return new Stack { Name = "Wardrobe" }.Add(
            new Stack { Sideways = true, Height = Theme.StatusBar + 60, Padding = (18, Theme.StatusBar + 4, 18, 8) }.Add(
                Buttons.Round("back", Leave, "Back"), new View { Grow = 1 }, save),
            new View { Height = Screen.Display.Points.Height * 0.38f },
            new Stack
            {
                Name = "WardrobeSheet", Grow = 1, Solid = true, Fill = Theme.Paper, Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (0, 10, 0, 0),
            }.Add(
                new View { Width = 42, Height = 5, Corner = 2.5f, Fill = Theme.Faint, Across = Align.Centre },
                new Scroller(true) { Height = 62 }.Add(menus),
                new View { Grow = 1 }.Add(rows, empty),
                colourRow));
    }

    public override void Shown()
    {
        // Asks only while there are no menus, so coming back to the page keeps them, and an ask
        // that brought none is repeated the next time.
        if (menus.Children.Count == 0)
            Screen.Ask("api/proxy/economy-go/asset/getdressasset", null, answer =>
            {
                foreach (var entry in (answer?["list"] as JArray ?? []).OfType<JObject>()) AddMenu(entry);
                empty.Text = menus.Children.Count > 0 ? "" : "Your clothes are still on their way";
                if (answer?["list"]?.First is JObject first) Open(first.Get("menu_id", 0L));
            });
    }

    /// <summary>
    /// The first report comes as the result of InitSprite and takes the same way as later ones.
    /// </summary>
    public override async void SceneShown() => Worn(Json.Object(await Dress("InitSprite")));

    void AddMenu(JObject entry)
    {
        var id = entry.Get("menu_id", 0L);
        var chip = Buttons.Chip(Screen.Localize(entry.Get("show_name_key", "")), () => Open(id));
        chip.Name = "Menu" + id;
        menus.Add(chip);
    }

    void Open(long id)
    {
        menu = id;
        foreach (var chip in menus.Children)
        {
            var here = chip.Name == "Menu" + id;
            chip.Fill = here ? Theme.Ink : SKColors.White;
            ((Label)chip.Children[^1]).Colour = here ? SKColors.White : Theme.Quiet;
            chip.Repaint();
            if (here) chip.Reveal();
        }
        // The old cards go before the new menu is asked for, because Load only appends.
        cards.Clear();
        ShowColours(null);
        Load(0);
    }

    void Load(long from)
    {
        // Remembers the menu that was asked for: an answer that arrives after the user has moved
        // to another menu is dropped, and its further pages aren't fetched.
        var asked = menu;
        Screen.Ask("api/proxy/economy-go/asset/getdressasset", new JObject { ["menu_id"] = menu, ["last_id"] = from }, answer =>
        {
            if (asked != menu || answer is not JObject page) return;
            thumbs = page.Get("cdn_domain", "");
            cards.AddRange((page["list"] as JArray ?? []).OfType<JObject>());
            // Rounds up so that a partly filled row counts: 7 cards give (7 + 2) / 3 = 3 rows.
            rows.Count = (cards.Count + Columns - 1) / Columns;
            // Only the first page scrolls to the top; later ones arrive while the user may already
            // be further down.
            if (from == 0) rows.ScrollTo(0, false);
            // A last_id above 0 is where the next page starts, so the whole menu loads in a chain.
            // 0, a negative number or none ends it.
            if (page.Get("last_id", -1L) is > 0 and var next) Load(next);
        });
    }

    /// <summary>
    /// Fill reaches into a tile by position: 0 is the picture, 1 the price tag with its label, 2
    /// the tick. A change of order here has to be made there too.
    /// </summary>
    static View Row()
    {
        var row = new Stack { Sideways = true, Gap = 12 };
        for (var i = 0; i < Columns; i++)
            row.Add(new View { Grow = 1, Corner = 20, Fill = Theme.Mix(Theme.Blush, SKColors.White, 0.25f) }.Add(
                new Picture(corner: 20) { Margin = 2, Fill = default },
                new View { Height = 24, Corner = 12, Fill = SKColors.White, Padding = (9, 0), Across = Align.Start, Down = Align.End, Margin = 8 }.Add(new Label("", new TextStyle(12, 24, 500))),
                new View { Width = 24, Height = 24, Corner = 12, Fill = Theme.Coral, Across = Align.End, Down = Align.Start, Margin = 7 }.Add(new Icon("check", 15, SKColors.White, 3.2f))));
        return row;
    }

    void Fill(View row, int index)
    {
        for (var i = 0; i < Columns; i++)
        {
            var tile = row.Children[i];
            // Rows count from 0, so the third tile of row 2 shows card 2 * 3 + 2 = 8.
            var at = index * Columns + i;
            // Tiles past the last card are made invisible and can't be tapped, yet keep their
            // place, so a single card in the last row stays a third wide. This also covers rows
            // filled while cards is empty.
            tile.Opacity = at < cards.Count ? 1 : 0;
            tile.Enabled = at < cards.Count;
            if (at >= cards.Count) continue;
            var card = cards[at];
            var on = worn.Contains(card.Get("card_id", ""));
            tile.Name = card.Get("card_id", "");
            // The variable card is new in each round, so each tile's tap keeps its own card.
            tile.Tapped = () => Wear(card);
            ((Picture)tile.Children[0]).Source = Address(card.Get("thumb_path", ""));
            var price = Price(card);
            tile.Children[1].Visible = price.Length > 0;
            ((Label)tile.Children[1].Children[0]).Text = price;
            // Tick and border are set both ways, on and off, because Fill runs again on the same
            // tiles after each report.
            tile.Children[2].Visible = on;
            tile.StrokeWidth = on ? 2.5f : 0;
            tile.Stroke = Theme.Coral;
            tile.Repaint();
        }
    }

    /// <summary>
    /// A full address or an empty path stays as it is; any other path is put behind the domain that
    /// came with the latest page.
    /// </summary>
    string Address(string path) => path.Length == 0 || path.Contains("://") ? path : thumbs + path;

    /// <summary>Coins for what isn't owned yet; the server counts ten-thousandths.</summary>
    static string Price(JObject card)
    {
        // No item, or a price of 0 or less, gives an empty text, and Fill then hides the tag.
        if (card["item_list"]?.First is not JObject item || item.Get("origin_price", 0L) is not (> 0 and var price)) return "";
        // Something counts as owned when the first content of the card's first item has a filled
        // object_list.
        var owned = item["content_list"]?.First?["object_list"] is JArray { Count: > 0 };
        // 15000 becomes "1.5" and 20000 becomes "2"; the invariant culture keeps the point
        // whatever the computer's language.
        return owned ? "" : (price / 10_000m).ToString("0.##", System.Globalization.CultureInfo.InvariantCulture);
    }

    void Wear(JObject card)
    {
        // One tap works both ways: what is worn comes off, anything else goes on. The tick follows
        // only when Worn gets a report, so a refused change never shows as worn.
        var off = worn.Contains(card.Get("card_id", ""));
        changed = true;
        ShowColours(off ? null : card);
        _ = Dress("SetDressupItemAction", new JObject { ["assetItem"] = card, ["menuId"] = menu, ["isRemove"] = off ? 1 : 0 });
    }

    void ShowColours(JObject card)
    {
        // Null clears the swatches and hides their row, as when a card is taken off or another
        // menu is opened.
        chosen = card;
        colours.Clear();
        foreach (var colour in (card?["color_info_list"] as JArray ?? []).OfType<JObject>())
            colours.Add(new View
            {
                Name = "Colour" + colour.Get("asset_id", ""), Width = 36, Height = 36, Corner = 18, Fill = Swatch(colour), StrokeWidth = 3, Stroke = SKColors.White, Shadow = Theme.Soft, Down = Align.Centre,
                Tapped = () => Tint(colour),
            });
        colourRow.Visible = colours.Children.Count > 0;
    }

    static SKColor Swatch(JObject colour)
    {
        // The first key whose text can be read as a colour wins; if none can, the swatch is drawn
        // in the faint colour of the theme.
        foreach (var key in new[] { "select_color", "mid", "left" })
            if (colour.Get(key, "") is { Length: > 0 } text && SKColor.TryParse(text, out var found)) return found;
        return Theme.Faint;
    }

    void Tint(JObject colour)
    {
        changed = true;
        // Works on a copy, since chosen is the very object in cards; writing the colour into it
        // would change the card for later taps.
        var card = (JObject)chosen.DeepClone();
        card["color_info"] = colour.DeepClone();
        _ = Dress("SetDressupItemAction", new JObject { ["assetItem"] = card, ["menuId"] = menu });
    }

    /// <summary>What the avatar wears now, as the 3D part reports it.</summary>
    public void Worn(JObject report)
    {
        // A report without ids changes nothing, so a failed call doesn't empty the worn set.
        if (report["id_list"] is not JArray ids) return;
        worn.Clear();
        worn.UnionWith(ids.Select(id => (string)id));
        if (report.Get("status", 0) == 1) Screen.Toast("That doesn’t fit what you’re doing");
        rows?.Refresh();
    }

    /// <summary>
    /// Null means that it didn't work: there is no guest to call, or the reply carries a code other
    /// than 0. Success without a result gives an empty object, so callers can tell the two apart.
    /// </summary>
    async Task<JToken> Dress(string action, JObject parameters = null)
    {
        if (Screen.Guest == null) return null;
        var reply = await Screen.Guest.Call(Dressing, action, parameters ?? []);
        return reply?.Value<int?>("code") is null or 0 ? reply?["result"] ?? new JObject() : null;
    }

    async void Save()
    {
        save.Busy = true;
        var saved = false;
        // Saving takes two steps. NewSaveDress tells whether the look can be completed, and only
        // then is SaveDressCompleted sent; if that fails, BackToEdit returns the 3D part to
        // editing.
        var ready = Json.Object(await Dress("NewSaveDress")).Get("IsShowCompletionPage", false);
        if (ready)
        {
            saved = await Dress("SaveDressCompleted", new JObject { ["isRegister"] = false }) != null;
            if (!saved) await Dress("BackToEdit");
        }
        save.Busy = false;
        if (saved)
        {
            // Cleared only after a successful save, so that Leave still asks after a failed one.
            changed = false;
            Screen.Greet();
        }
        // Three outcomes: saved, ready but not saved, and not ready, which is told as something
        // not being owned.
        Screen.Toast(saved ? "Looking good! Saved" : ready ? "That wasn’t saved. Try again?" : "Some of this isn’t yours yet");
    }

    public override bool Back()
    {
        Leave();
        return true;
    }

    async void Leave()
    {
        if (changed)
        {
            var answer = await Screen.Dialog(new JObject { ["title"] = "Leave without saving?", ["content"] = "You’ll keep wearing what you had on before.", ["positive"] = "Leave", ["negative"] = "Stay", ["showCancel"] = false });
            // Anything but "positive", a dismissed dialog included, keeps the page open with the
            // changes.
            if (answer != "positive") return;
        }
        Close();
    }
}

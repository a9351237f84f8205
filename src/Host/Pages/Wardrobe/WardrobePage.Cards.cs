using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// Pictures of everything there is to wear.
public sealed partial class WardrobePage
{
    readonly List<JObject> cards = [];
    readonly HashSet<string> worn = [], fetching = [];
    readonly Label empty = new("", Theme.Body, Theme.Quiet, Align.Centre) { Down = Align.Centre, Margin = 40 };
    readonly Spinner waiting = new(34);
    RowList rows;
    string thumbs = "";
    int columns = 3;

    View[] BuildCards()
    {
        rows = new RowList(Row, Fill) { Name = "Clothes", Padding = (18, 8, 18, 24), Gap = 12, HeightOf = (_, width) => (width + 12) / columns - 12 };
        return [rows, empty, waiting];
    }

    void ShowMenu()
    {
        cards.Clear();
        empty.Text = "";
        ShowColours();
        if (menu == MyLooks) LoadLooks();
        else Load(0);
    }

    async void Load(long from)
    {
        var asked = menu;
        var page = await editor.List("getAssetList", new JObject { ["menu_id"] = menu, ["last_id"] = from });
        if (asked != menu) return;
        if (page == null)
        {
            empty.Text = Say.Of("phone_look_not_loaded");
            menu = -1;
        }
        thumbs = page?.Get("cdn_domain", "");
        cards.AddRange((page?["list"] as JArray ?? []).OfType<JObject>().Where(card => !card.Get("unsupported", false)));
        ShowCards(from == 0);
        if (page?.Get("last_id", -1L) is > 0 and var next) Load(next);
    }

    void ShowCards(bool fromTop)
    {
        rows.Count = (cards.Count + columns - 1) / columns;
        if (fromTop) rows.ScrollTo(0, false);
        ShowColours();
    }

    public override void Resized()
    {
        columns = Math.Clamp((int)(Screen.Display.Points.Width / 130), 3, 8);
        stage.Height = Screen.Display.Points.Height * AvatarShare;
        rows.Count = (cards.Count + columns - 1) / columns;
    }

    static View Row() => new Stack { Sideways = true, Gap = 12 };

    static View Tile() => new View { Grow = 1, Corner = 20, Fill = Theme.Mix(Theme.Blush, SKColors.White, 0.25f) }.Add(
        new Picture(corner: 20) { Margin = 2, Fill = default },
        new View { Height = 24, Corner = 12, Fill = SKColors.White, Padding = (9, 0), Across = Align.Start, Down = Align.End, Margin = 8 }.Add(new Label("", new TextStyle(12, 24, 500))),
        new View { Width = 24, Height = 24, Corner = 12, Fill = Theme.Coral, Across = Align.End, Down = Align.Start, Margin = 7 }.Add(new Icon("check", 15, SKColors.White, 3.2f)),
        new View { Name = "Fetching", Corner = 20, Fill = SKColors.White.WithAlpha(150) }.Add(new Spinner(24)),
        new View { Name = "Extra" });

    void Fill(View row, int index)
    {
        while (row.Children.Count > columns) row.Remove(row.Children[^1]);
        while (row.Children.Count < columns) row.Add(Tile());
        for (var i = 0; i < columns; i++)
        {
            var tile = row.Children[i];
            var at = index * columns + i;
            tile.Opacity = at < cards.Count ? 1 : 0;
            tile.Enabled = at < cards.Count;
            tile.Name = null;
            if (at >= cards.Count) continue;
            var card = cards[at];
            var id = card.Get("card_id", "");
            var on = IsWorn(card);
            tile.Name = id;
            tile.Tapped = () => Tap(card);
            var picture = (Picture)tile.Children[0];
            picture.Whole = menu == MyLooks;
            picture.Source = Address(card.Get("thumb_path", ""));
            var price = Price(card);
            tile.Children[1].Visible = price.Length > 0;
            ((Label)tile.Children[1].Children[0]).Text = price;
            tile.Children[2].Visible = on;
            tile.Children[2].Name = "Worn " + id;
            tile.Children[3].Visible = fetching.Contains(id);
            tile.Children[4].Clear();
            if (menu == MyLooks) FillLook(tile.Children[4], card);
            tile.StrokeWidth = on ? 2.5f : 0;
            tile.Stroke = Theme.Coral;
            tile.Repaint();
        }
    }

    string Address(string path) => path.Length == 0 || path.Contains("://") ? path : thumbs + path;

    /// <summary>Coins for what isn't owned yet.</summary>
    static string Price(JObject card)
    {
        if (card["item_list"]?.First is not JObject item || item.Get("origin_price", 0L) is not (> 0 and var price)) return "";
        var owned = item["content_list"]?.First?["object_list"] is JArray { Count: > 0 };
        return owned ? "" : ((decimal)price / CartSheet.Coin).ToString("0.##", System.Globalization.CultureInfo.InvariantCulture);
    }

    bool IsWorn(JObject card) => card["color_info"] is JObject colour ? IsWornColour(colour) : worn.Contains(card.Get("card_id", ""));

    void Tap(JObject card)
    {
        if (card.Get("card_id", "") == KeepCard) KeepLook();
        else if (card["color_info"] is JObject colour) Tint(colour);
        else Wear(card);
    }

    void Wear(JObject card)
    {
        changed = true;
        var from = menu;
        editor.Wear(() => new JObject { ["assetItem"] = card, ["menuId"] = from, ["isRemove"] = IsWorn(card) ? 1 : 0 });
    }

    /// <summary>A card's files are on their way, or no longer.</summary>
    public void Fetching(string id, bool isShown)
    {
        if (isShown) fetching.Add(id);
        else fetching.Remove(id);
        if (isShown) editor.Fetching();
        rows?.Refresh();
    }
}

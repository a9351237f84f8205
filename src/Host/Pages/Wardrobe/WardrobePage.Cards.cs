/*
 * Shows the open menu's cards as a grid of tiles, loads them batch by batch, and turns taps into
 * wishes for the editor. ShowMenu empties the grid and starts Load or LoadLooks; these fill cards,
 * ShowCards works out the number of rows, and the row list calls Fill to write cards into tiles.
 * Tiles are used again for other cards, so Fill sets everything afresh from cards, worn, fetching
 * and wornColours, and a change to those shows once the rows are refreshed. BuildCards has to come
 * before ShowMenu, since it makes rows and own.
 */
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

// Pictures of everything there is to wear.
public sealed partial class WardrobePage
{
    /// <summary>What takes longer has a sign of loading.</summary>
    const float Soon = 0.5f;

    readonly List<GoodsCard> cards = [];
    readonly HashSet<string> worn = [], fetching = [];
    readonly Label empty = new("", Theme.Body, Theme.Quiet, Align.Centre) { Down = Align.Centre, Margin = 40 };
    readonly Spinner waiting = new(34);
    RowList rows;
    OwnColours own;
    string thumbs = "", tapped;
    /// <summary>
    /// Raised with each opening of a menu; a load compares it with its own copy to learn whether
    /// its answer is still wanted.
    /// </summary>
    int columns = 3, opened;

    View[] BuildCards()
    {
        own = new(Screen.Display, () => rows.Refresh());
        // A row is as high as one tile is wide, which makes tiles square: a width of 348 in 3
        // columns gives (348 + 12) / 3 - 12 = 108.
        rows = new RowList(Row, Fill) { Name = "Clothes", Padding = (18, 8, 18, 24), Gap = 12, HeightOf = (_, width) => (width + 12) / columns - 12 };
        return [rows, empty, waiting];
    }

    void ShowMenu()
    {
        opened++;
        cards.Clear();
        empty.Text = "";
        own.Forget();
        ShowColours();
        ShowCards(true);
        Screen.Display.Motion.After(waiting, "show", Soon, () => waiting.Visible = rows.Count == 0 && empty.Text == "");
        if (menu == MyLooks) LoadLooks();
        else Load(0);
    }

    /// <summary>
    /// Fetches the batch that follows the given id, 0 for the first, then calls itself with the
    /// answer's last_id until that is missing or not above zero.
    /// </summary>
    async void Load(long from)
    {
        // The same menu may have been left and opened again since.
        var asked = opened;
        // The editor asks this when the server answers 408, 429 or 5xx, once before its pause and
        // once after, so the retries end when another menu is opened.
        var page = await editor.List("getAssetList", new JObject { ["menu_id"] = menu, ["last_id"] = from }, () =>
        {
            if (asked == opened && cards.Count == 0) Tell("phone_look_not_loaded");
            return asked == opened;
        });
        if (asked != opened) return;
        // A later batch that fails says nothing: the cards that came before it stay.
        Tell(page == null && cards.Count == 0 ? "phone_look_closed" : null);
        thumbs = page?.Get("cdn_domain", "");
        cards.AddRange(GoodsCard.ReadAll(page).Where(card => !card.IsUnsupported));
        // Only the first batch scrolls to the top; later ones leave the person where they are.
        ShowCards(from == 0);
        if (page?.Get("last_id", -1L) is > 0 and var next) Load(next);
    }

    void Tell(string why)
    {
        empty.Text = why == null ? "" : Say.Of(why);
        waiting.Visible = false;
    }

    void ShowCards(bool fromTop)
    {
        waiting.Visible = false;
        // Rounded up, so that a last row that isn't full counts too: 10 cards in 3 columns make
        // (10 + 2) / 3 = 4 rows.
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

    void Fill(View row, int index)
    {
        while (row.Children.Count > columns) row.Remove(row.Children[^1]);
        while (row.Children.Count < columns) row.Add(new Tile());
        for (var i = 0; i < columns; i++)
        {
            var tile = (Tile)row.Children[i];
            var at = index * columns + i;
            // Places after the last card keep an unseen tile that can't be tapped, so the others
            // in the row don't grow wider.
            tile.Opacity = at < cards.Count ? 1 : 0;
            tile.Enabled = at < cards.Count;
            tile.Name = null;
            if (at >= cards.Count) continue;
            var card = cards[at];
            tile.Tapped = () => Tap(card);
            tile.Picture.Whole = menu == MyLooks;
            ShowPicture(tile.Picture, card);
            tile.Price = card.Price == 0 ? "" : ((decimal)card.Price / Offer.Coin).ToString("0.##", CultureInfo.InvariantCulture);
            tile.IsFetching = fetching.Contains(card.Id);
            tile.Extra.Clear();
            if (menu == MyLooks) FillLook(tile.Extra, card);
            tile.Mark(card.Id, IsWorn(card));
        }
    }

    /// <summary>Heads are one's own.</summary>
    void ShowPicture(Picture picture, GoodsCard card)
    {
        var isHead = near.GetValueOrDefault(menu) == "LookAtHead";
        picture.Source = isHead ? null : Address(card.Picture);
        // Null until the dyed picture is there; own then refreshes the rows, which leads here
        // again. The iris is passed only when the first worn colour of the card is one of the
        // eyes.
        if (isHead) picture.Image = own.Get(Address(card.Picture), card.Colour is { } tone ? Swatch(tone) : null, card.Colours.FirstOrDefault(IsWornColour) is { } iris && iris.Get("tag", "") == Eyes ? iris.Get("asset_id", "") : null);
    }

    string Address(string path) => path.Length == 0 || path.Contains("://") ? path : thumbs + path;

    bool IsWorn(GoodsCard card) => card.Colour is { } colour ? IsWornColour(colour) : worn.Contains(card.Id);

    void Tap(GoodsCard card)
    {
        if (card.Id == KeepCard) KeepLook();
        else if (card.Id == AskCard) Screen.Push(new NewLookPage(Screen.Me));
        else if (card.Colour is { } colour) Tint(colour);
        else Wear(card);
    }

    void Wear(GoodsCard card)
    {
        Remember(card.Id, Before(card));
        Screen.Display.Sounds?.Invoke("dress");
        // A second tap takes off what the first is putting on; with another card between the two it is wanted after all.
        var isWanted = !IsWorn(card) && tapped != card.Id;
        tapped = card.Id;
        // False puts the card on for certain. Null decides late: a tap on a worn card finds it
        // worn when its turn comes, and sends isRemove 1.
        Send(card, isWanted ? false : null);
    }

    /// <param name="isOff">Null changes it from what it is when its turn has come.</param>
    void Send(GoodsCard card, bool? isOff)
    {
        // Copied now, because the wish below is asked for later, when another menu may be open.
        var from = menu;
        editor.Wear(IsWhole(card) ? Editor.Everywhere : from, () => new JObject { ["assetItem"] = card.Write(), ["menuId"] = from, ["isRemove"] = isOff ?? IsWorn(card) ? 1 : 0 });
    }

    /// <summary>A card's files are on their way, or no longer.</summary>
    public void Fetching(string id, bool isShown)
    {
        if (isShown) fetching.Add(id);
        else fetching.Remove(id);
        // Frees the editor's queue, so the next card needn't wait for these files.
        if (isShown) editor.Fetching();
        rows?.Refresh();
    }
}

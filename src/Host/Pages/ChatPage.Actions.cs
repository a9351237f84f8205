/*
 * Loads the actions two people can do together and offers them twice: favourites as chips in a
 * row, all of them as tiles in a panel that slides open. LoadActions asks for the menus, then for
 * each menu's cards, and the last answer calls ShowActions to fill both. Chips and tiles end in
 * Act, which hands the card to the stage. ShowPanel trades the height of the chip row for that of
 * the panel, and sets risen, from which the page works out the room left for the avatars.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// What the two can do: the most used in a row, all in a panel of pictures.
public sealed partial class ChatPage
{
    const string Tree = "api/proxy/economy-go/asset/getchatmenu", Cards = "api/proxy/economy-go/asset/getchatasset";
    const string Present = "card_bouquet";
    const float Quick = 54;
    static readonly string[] favourites = ["together_hug", "card_wave", "together_highfive", "together_dance", "card_heart", "card_laugh", "card_kiss", "card_clap"];

    readonly Stack chips = new() { Sideways = true, Gap = 10, Padding = (16, 4, 16, 14) };
    readonly Scroller quick = new(true) { Name = "Chips", Height = Quick };
    readonly Stack tabs = new() { Sideways = true, Gap = 5, Padding = (12, 8) };
    readonly Grid tiles = new() { Fills = false, Columns = 4, Gap = 8, Padding = (16, 4, 16, 16) };
    readonly Stack panel = new() { Name = "ActionPanel", Visible = false };
    /// <summary>
    /// Cards by menu id. Once anything is in here, LoadActions doesn't ask again.
    /// </summary>
    readonly Dictionary<long, List<GoodsCard>> menus = [];
    /// <summary>
    /// Goes in front of each card's picture path, so it has to be set before chips and tiles are
    /// made.
    /// </summary>
    string thumbs = "";

    void LoadActions()
    {
        if (Scene == null || menus.Count > 0) return;
        if (panel.Children.Count == 0) panel.Add(new Scroller(true) { Height = 52 }.Add(tabs), new Scroller { Grow = 1 }.Add(tiles));
        Screen.Ask(Tree, null, tree =>
        {
            var left = 0;
            var all = ((tree as JObject)?["list"] as JArray ?? []).OfType<JObject>().ToList();
            // What both do together comes last, and is what people like most.
            foreach (var menu in all.TakeLast(1).Concat(all.SkipLast(1)))
            {
                // Counts the menus still unanswered; the callback that brings it to 0 finishes the
                // row and the panel.
                left++;
                Screen.Ask(Cards, new JObject { ["menu_id"] = menu["menu_id"] }, page =>
                {
                    // Only an answer that is no object keeps the earlier prefix.
                    thumbs = (page as JObject)?.Get("cdn_domain", "") ?? thumbs;
                    menus[menu.Get("menu_id", 0L)] = [.. GoodsCard.ReadAll(page)];
                    var tab = Buttons.Chip(Screen.Localize(menu.Get("name_key", "")), () => ShowTiles(menu.Get("menu_id", 0L)), "Menu" + menu.Get("menu_id", 0L));
                    tab.Padding = (9, 0);
                    tabs.Add(tab);
                    if (--left > 0) return;
                    // Waits for the last menu, so that the stickers' tab stands in front of all
                    // the others.
                    tabs.Insert(0, StickerTab());
                    ShowActions();
                });
            }
        });
    }

    void ShowActions()
    {
        var all = menus.Values.SelectMany(cards => cards).ToLookup(card => card.Id);
        var at = 0;
        // The first three found go to places 0, 1 and 2, the fourth to 7, the fifth to 8: places 3
        // to 6 stay with chips that were in the row before. A favourite that no menu holds is
        // skipped, as a lookup gives an empty group for it.
        foreach (var card in favourites.SelectMany(id => all[id])) chips.Insert(at < 3 ? at++ : ++at + 3, Chip(card));
        chips.Relayout();
        ShowTiles(menus.Keys.FirstOrDefault());
        if (!gives) return;
        // Cleared first, so the panel opens by itself for the present only once.
        gives = false;
        // If no menu has the present, the key is 0, and ShowTiles shows no tiles for a menu it
        // doesn't know.
        ShowTiles(menus.FirstOrDefault(menu => menu.Value.Exists(card => card.Id == Present)).Key);
        ShowPanel(true);
    }

    View Chip(GoodsCard card)
    {
        var name = Screen.Localize(card.NameKey);
        return new Stack
        {
            Name = name, Sideways = true, Gap = 5, Height = 36, Corner = 18, Fill = SKColors.White, Shadow = Theme.Soft, Padding = (4, 0, 15, 0), Tapped = () => Act(card), Down = Align.Centre,
        }.Add(
            new Picture(thumbs + card.Picture, 14) { Width = 30, Height = 30, Down = Align.Centre, Fill = Theme.Mix(Theme.Blush, SKColors.White, 0.2f) },
            new Label(name, Theme.Strong, lines: 1) { Down = Align.Centre });
    }

    /// <summary>
    /// Must run before new tiles go in: it marks the chosen tab by its name, stops the stickers and
    /// empties what the last tab left.
    /// </summary>
    void ClearTiles(string chosen)
    {
        foreach (var tab in tabs.Children) Buttons.Mark(tab, tab.Name == chosen);
        StopStickers();
        showsStickers = false;
        tiles.Clear();
        places.Clear();
    }

    void ShowTiles(long menu)
    {
        ClearTiles("Menu" + menu);
        foreach (var card in menus.GetValueOrDefault(menu) ?? [])
            tiles.Add(new Stack { Name = "Card_" + card.Id, Gap = 3, Tapped = () => Act(card) }.Add(
                new Picture(thumbs + card.Picture, 20) { Width = 66, Height = 66, Across = Align.Centre, Fill = Theme.Mix(Theme.Blush, SKColors.White, 0.2f) },
                new Label(Screen.Localize(card.NameKey), Theme.Tiny, Theme.Quiet, Align.Centre, 1)));
        tiles.Relayout();
    }

    /// <summary>A low window has room for fewer of them, and for what is said.</summary>
    float Tall => Math.Clamp(Screen.Display.Points.Height * 0.28f, 140, 236);

    void ShowPanel(bool open)
    {
        if (open == panel.Visible) return;
        if (open) Screen.Display.SetFocus(null);
        // Visible in both directions, since a closing panel must be seen while it shrinks; only
        // the end of the spring hides it.
        panel.Visible = true;
        var tall = Tall;
        // Takes the final height at once, not the moving one, so that whoever reads it plans for
        // where the panel will stop.
        risen = open ? tall : Rest;
        stage?.Show(open ? ChatStage.Acting : AtRest);
        // The two heights run against each other: with a panel of 200, at 50 the chip row has 54 ×
        // 0.75 = 40.5, and at 200 it has 0.
        Screen.Display.Motion.Spring(panel, "height", open ? 0 : tall, height =>
        {
            // Leaves the words as much room as it can.
            (panel.Height, quick.Height) = (height, Quick * (1 - height / tall));
            panel.Relayout();
            quick.Relayout();
            rows.ScrollToEnd(false);
        }, open ? tall : 0, 0.28f, done: () => panel.Visible = open);
    }

    public override bool BackFirst()
    {
        // While the panel closes it is still visible, but risen is back at Rest; then the step
        // back isn't used up here.
        if (!panel.Visible || risen == Rest) return false;
        ShowPanel(false);
        return true;
    }

    void Act(GoodsCard card)
    {
        // Without a stage the result is null, which counts as refused and brings the toast too.
        if (stage?.Use(card) != true) Screen.Toast(Say.Of("phone_chat_coming"));
    }
}

/*
 * Fills the sticker tab of a chat with tiles that start as spinners. ShowStickers asks for the
 * pages of stickers and places a tile for each id. Take then hands the pages to the 3D part one
 * after another, and Taken swaps a spinner for its picture when that sticker is there. The steps
 * run across awaits and callbacks, so each compares the visit number it began with to stickerVisit
 * and gives up once StopStickers has raised it.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

// Stickers of the person's own avatar. The 3D part takes them when somebody looks, and again when the clothes have changed.
public sealed partial class ChatPage
{
    const string Stickers = "DollStickerService";

    /// <summary>Where each goes, by its id.</summary>
    readonly Dictionary<string, View> places = [];

    int stickerVisit;
    /// <summary>
    /// The first makes Shown fill the tab again; the second is true while pages are being handed
    /// over, so StopStickers knows whether there is something to finish.
    /// </summary>
    bool showsStickers, takesStickers;

    View StickerTab()
    {
        var tab = Buttons.Chip(Say.Of("phone_chat_stickers"), ShowStickers, "Stickers");
        tab.Padding = (9, 0);
        return tab;
    }

    void ShowStickers()
    {
        ClearTiles("Stickers");
        showsStickers = true;
        var here = stickerVisit;
        Screen.Ask("phone/stickers", null, async answer =>
        {
            if (here != stickerVisit) return;
            // An answer that isn't an array counts as no pages, and no tile is placed.
            var pages = (answer as JArray ?? []).OfType<JObject>().ToList();
            foreach (var sticker in pages.SelectMany(page => page["list"] ?? new JArray()))
            {
                var id = (string)sticker["photo_id"];
                tiles.Add(places[id] = Place(id));
            }
            tiles.Relayout();
            await Take(pages, here);
        });
    }

    static View Place(string id) =>
        new View { Name = "Sticker_" + id, Height = 78 }.Add(new Spinner(20) { Across = Align.Centre, Down = Align.Centre });

    /// <summary>Each comes as soon as it is there; see <see cref="Taken"/>.</summary>
    async Task Take(List<JObject> pages, int here)
    {
        takesStickers = true;
        // Each page is awaited before the next, and the visit is checked in between, so leaving
        // the tab keeps back the pages not yet sent.
        foreach (var page in pages)
            if (here == stickerVisit && Screen.Guest is { } guest) await guest.Call(Stickers, "RawData", page);
        Screen.Display.Post(() =>
        {
            if (here != stickerVisit) return;
            takesStickers = false;
            // What couldn't be taken leaves no gap.
            foreach (var missing in places.Values.Where(place => place.Tapped == null)) missing.Visible = false;
            // Only when stickers were expected and not one came; a person without stickers gets no
            // message.
            if (places.Count > 0 && places.Values.All(place => !place.Visible)) Screen.Toast(Say.Of("phone_failed"));
            tiles.Relayout();
        });
    }

    void StopStickers()
    {
        // Raised before anything else, so a late answer to visit 3 finds 4 and leaves the tiles
        // alone.
        stickerVisit++;
        if (takesStickers) Screen.Guest?.Call(Stickers, "FinishScreenshot");
        takesStickers = false;
    }

    internal void Taken(JObject sticker)
    {
        // A sticker without a tile is ignored.
        if (!places.TryGetValue(sticker.Get("photo_id", ""), out var place)) return;
        var file = sticker.Get("paster_path", "");
        place.Clear();
        place.Add(new Picture(file) { Whole = true, Fill = default });
        // Besides answering the tap, this marks the tile as filled: Take hides those whose Tapped
        // is still null.
        place.Tapped = () =>
        {
            if (Screen.KeepFile?.Invoke(file) is { } kept)
                Post(MessageKind.Picture, new JObject { [ChatLine.Address] = kept, [ChatLine.IsSticker] = true });
            else Screen.Toast(Say.Of("phone_not_sent"));
        };
        place.Relayout();
    }
}

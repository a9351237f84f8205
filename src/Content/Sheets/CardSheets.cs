/*
 * Makes a sheet of cards for each menu in the built server files, with the wardrobe's menus after
 * the others. Titles and names are looked up in the English texts, and pictures are read from the
 * built content.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Sheets;

/// <summary>What the phone app's menus offer, with its pictures and names.</summary>
static class CardSheets
{
    public static void Make(string repository, string folder)
    {
        string built = Path.Combine(repository, "build", "content"), server = Path.Combine(built, "server");
        var texts = JObject.Parse(File.ReadAllText(Path.Combine(built, "texts", "en-US.json")));
        var lists = JObject.Parse(File.ReadAllText(Path.Combine(server, "menus.json"))).Properties().Select(p => (p.Name.Replace('_', ' '), p.Value["menus"]))
            .Append(("wardrobe", JObject.Parse(File.ReadAllText(Path.Combine(server, "dress.json")))["menus"]));
        // Shared by all lists: an item whose picture has appeared before is left out, so it shows
        // only under the first menu that has it.
        var seen = new HashSet<string>();
        foreach (var (name, menus) in lists)
            foreach (var menu in menus)
            {
                // The filter changes seen, so it must run just once; without ToArray a second pass
                // would find nothing new.
                var items = menu["items"].Where(i => seen.Add((string)i["thumb_path"])).ToArray();
                if (items.Length == 0)
                    continue;
                string title = Read(menu);
                var board = new Board(title, items.Length > 24 ? 9 : 6, 200, 200);
                foreach (var item in items)
                    board.Add(Read(item), File.ReadAllBytes(Path.Combine(built, (string)item["thumb_path"])));
                board.Save($"{folder}/actions {name}, {title.ToLowerInvariant()}.png");
            }

        // A key without a text is shown as it is.
        string Read(JToken named) => (string)texts[(string)named["name_key"]] ?? (string)named["name_key"];
    }
}

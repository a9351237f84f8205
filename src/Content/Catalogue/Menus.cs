using Content.Build;
using Newtonsoft.Json.Linq;

namespace Content.Catalogue;

/// <summary>What the steps offer, as the phone app's server reads it.</summary>
static class Menus
{
    /// <summary>Features look for this menu by its type.</summary>
    const int Background = 16;

    public static JObject Join(Stage stage)
    {
        var all = new JObject();
        int lastId = 0;
        foreach (string file in stage.AddedRows)
            foreach (var (path, items) in Source.Parse<JObject>(file)["menus"] as JObject ?? [])
            {
                string name = path.Split(' ')[0];
                all[name] ??= new JObject { ["menus"] = new JArray() };
                var menus = (JArray)all[name]["menus"];
                int id = ++lastId;
                menus.Add(new JObject { ["id"] = id, ["type"] = name == "chat_background" ? Background : id, ["name_key"] = "menu_" + path.Replace(' ', '_'), ["default"] = menus.Count == 0 ? 1 : 0, ["items"] = items });
            }
        return all;
    }
}

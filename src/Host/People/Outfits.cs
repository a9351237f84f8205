using System;
using System.Linq;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Dresses people: in the catalogue's whole looks, else in one thing of every menu, else in the default clothes.</summary>
sealed class Outfits(Catalogue catalogue, Random random)
{
    int given;

    public JObject Next()
    {
        var dress = catalogue.Read("dress");
        if (dress["looks"] is JArray { Count: > 0 } looks) return (JObject)looks[given++ % looks.Count].DeepClone();
        var menus = (dress["menus"] as JArray ?? []).OfType<JObject>().Where(menu => menu["items"] is JArray { Count: > 0 }).ToList();
        if (menus.Count == 0) return Outfit.Default;
        return new JObject
        {
            ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = Pick("dress") } },
            ["facial"] = Pick("facial"),
            ["sticker"] = Pick("sticker"),
        };

        JArray Pick(string wear) => new(menus.Where(menu => menu.Get("wear", "dress") == wear)
            .Select(menu => (JArray)menu["items"]).Select(items => Json.Object(items[random.Next(items.Count)])["asset_id"]).Where(id => id != null));
    }
}

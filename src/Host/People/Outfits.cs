using System;
using System.Linq;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Dresses people: in the catalogue's whole looks, else in one thing of every menu, else in the default clothes.</summary>
sealed class Outfits(Catalogue catalogue, Random random)
{
    /// <summary>Body, head and two pieces.</summary>
    const int Bare = 4;

    readonly int[] given = new int[3];

    /// <param name="gender">0 wears everything.</param>
    public JObject Next(int gender)
    {
        var dress = catalogue.Read("dress");
        // Underwear is a look too, but nobody goes out in it.
        var looks = (dress["looks"] as JArray ?? []).OfType<JObject>().Where(look => look.SelectToken("dress.normal.item") is JArray { Count: > Bare }).ToList();
        var theirs = looks.Where(look => gender == 0 || look.Get("gender", gender) == gender).ToList();
        // The first look is the demo user's own.
        if (theirs.Count > 0) return (JObject)theirs[(given[gender]++ + (gender == 2 ? 1 : 0)) % theirs.Count].DeepClone();
        var menus = (dress["menus"] as JArray ?? []).OfType<JObject>().Where(menu => menu["items"] is JArray { Count: > 0 }).ToList();
        if (menus.Count == 0) return Outfit.Default;
        return new JObject
        {
            ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = Pick("dress") } },
            ["facial"] = Pick("facial"),
            ["sticker"] = Pick("sticker"),
            ["color_info"] = new JArray(menus.Where(menu => menu.Get("wear", "") == "color").Select(Any).Select(item => Json.Object(item["card"])["color_info"]).Where(color => color is JObject)),
        };

        JArray Pick(string wear) => new(menus.Where(menu => menu.Get("wear", "dress") == wear).Select(Any).Select(item => item["asset_id"]).Where(id => id != null));

        JObject Any(JObject menu) => Json.Object(menu["items"][random.Next(menu["items"].Count())]);
    }
}

using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Server.Boxes;

/// <summary>How somebody looks in a prize: the clothes are its own; face, hair and skin stay theirs.</summary>
sealed class BoxWear(ServerTools tools, Goods goods)
{
    const string Everyday = "normal";

    readonly JObject kept = tools.Catalogue.Read("boxes")["kept"] as JObject ?? [];

    Outfit OutfitOf(string user) =>
        tools.Store.First($"select outfit from user where id = {user}") is { } row ? Outfit.Read(Json.Object(row.Text(0))) : Outfit.Default;

    static string KindOf(string piece) => piece.Split('_')[0];

    /// <summary>Hair, eyes and the like, unless the prize has others.</summary>
    static IEnumerable<string> Own(Outfit outfit, JObject kept, BoxPrize prize) =>
        outfit.Dress[Everyday].Items.Where(id => kept.Get(id, "") is not "" and var kind && !prize.Pieces.Any(piece => KindOf(piece) == kind));

    /// <summary>The record that the prize's clothes are added to.</summary>
    public string Base(string user, BoxPrize prize)
    {
        var outfit = OutfitOf(user);
        return Json.Text((outfit with { Dress = new Dictionary<string, Clothes> { [Everyday] = new([.. Own(outfit, kept, prize)]) } }).Write());
    }

    public void Give(string user, BoxPrize prize)
    {
        var owned = goods.OwnedBy(user);
        foreach (var piece in prize.Pieces.Where(piece => !owned.Contains(piece)))
            goods.Give(user, piece);
    }

    /// <summary>Its place in the wardrobe.</summary>
    public JObject Card(string user, BoxPrize prize)
    {
        var outfit = OutfitOf(user);
        return new GoodsCard(prize.Card)
        {
            Kind = "suit",
            Picture = prize.Picture,
            NameKey = prize.NameKey,
            Offers = [.. Own(outfit, kept, prize).Concat(outfit.Face).Concat(outfit.Stickers).Concat(prize.Pieces).Select(piece => new Offer(piece, piece, 0))],
            Colours = outfit.Colours,
            More = new() { ["suit_type"] = 4, ["qv_model"] = outfit.IsModel ? 1 : 0 },
        }.Write();
    }
}

using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>So that nobody opens an empty bag: what is in it the first time.</summary>
sealed class BagGifts
{
    static readonly string[] gifts = ["stick_snow", "firework_peony", "firework_peony", "firework_willow", "food_flowers", "shell_murmur", "shell_murmur", "stool_cookie"];

    readonly ServerTools tools;
    readonly Goods goods;
    readonly Pieces pieces;

    public BagGifts(ServerTools tools, Goods goods, Pieces pieces)
    {
        (this.tools, this.goods, this.pieces) = (tools, goods, pieces);
        tools.Store.Run($"create table if not exists bag_opened(user text primary key) without rowid");
    }

    public void Hand(string user)
    {
        if (tools.Store.Run($"insert or ignore into bag_opened(user) values({user})") == 1)
            foreach (var gift in gifts.Where(gift => pieces[gift] != null)) goods.Give(user, gift);
    }

    /// <summary>What can be used up, for whoever hasn't opened theirs yet: the 3D part shows it when that happens.</summary>
    public JObject Describe(string user)
    {
        var isOpen = tools.Store.First($"select 1 from bag_opened where user = {user}") != null;
        return new()
        {
            ["got_assets"] = new JArray(gifts.Where(gift => !isOpen && pieces[gift] is { Kind: not "" }).GroupBy(gift => pieces[gift].Kind).Select(kind => new JObject
            {
                ["icon"] = tools.Files.Address + "content/" + goods.ByAsset(kind.First()).Picture,
                ["name"] = pieces[kind.First()].Name, ["num"] = kind.Count(gift => gift == kind.First()),
            })),
        };
    }
}

using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>A post that many have answered draws a small creature. It stays with the writer, who can invite it into their room.</summary>
sealed class EchoVisitors
{
    const int Enough = 10, Place = 2;

    /// <summary>Some kinds are rarer than others.</summary>
    const string Grades = "AABABCABAD";

    readonly ServerTools tools;
    readonly Goods goods;
    readonly Echoes echoes;

    public EchoVisitors(ServerTools tools, Goods goods, Echoes echoes)
    {
        (this.tools, this.goods, this.echoes) = (tools, goods, echoes);
        tools.Store.Run($"create table if not exists echo_visitor(post integer primary key, asset text not null, at integer not null)");
    }

    /// <summary>When the table of posts is there.</summary>
    public void FollowPosts() =>
        tools.Store.Run($"create trigger if not exists visitor_gone after delete on post begin delete from echo_visitor where post = old.id; end");

    /// <summary>Null as long as none has come.</summary>
    public JObject Of(long post, string writer)
    {
        var kinds = (tools.Catalogue.Read("creatures")["creatures"] as JArray ?? []).OfType<JObject>().ToList();
        if (kinds.Count == 0 || echoes.Count(post) < Enough) return null;
        var asset = kinds[(int)(post % kinds.Count)].Get("id", "");
        if (tools.Store.Run($"insert or ignore into echo_visitor values({post}, {asset}, {tools.NowMs})") == 1) goods.Give(writer, asset);
        var visitor = tools.Store.First($"select asset from echo_visitor where post = {post}")!.Value;
        if (kinds.FindIndex(kind => kind.Get("id", "") == visitor.Text(0)) is not (>= 0 and var place)) return null;
        return new JObject
        {
            ["asset_id"] = visitor.Text(0),
            ["image"] = tools.Files.Address + "content/" + kinds[place].Get("image", ""),
            ["rarity"] = Grades[place % Grades.Length].ToString(),
            // Nothing about it is a secret.
            ["unlock_expire"] = "0",
            ["read_rarity_time"] = "0",
            ["index"] = Place,
        };
    }
}

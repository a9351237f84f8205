using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Server.Wildlife;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>A post that many have answered draws a small creature. It waits for the writer like any other that was found.</summary>
sealed class EchoVisitors
{
    const int Enough = 10, Place = 2;

    readonly ServerTools tools;
    readonly Kinds kinds;
    readonly Finds finds;
    readonly Echoes echoes;

    public EchoVisitors(ServerTools tools, Kinds kinds, Finds finds, Echoes echoes)
    {
        (this.tools, this.kinds, this.finds, this.echoes) = (tools, kinds, finds, echoes);
        tools.Store.Run($"create table if not exists echo_visitor(post integer primary key, asset text not null, at integer not null)");
    }

    /// <summary>When the table of posts is there.</summary>
    public void FollowPosts() =>
        tools.Store.Run($"create trigger if not exists visitor_gone after delete on post begin delete from echo_visitor where post = old.id; end");

    /// <summary>Null as long as none has come.</summary>
    public JObject Of(long post, string writer)
    {
        if (kinds.All.Count == 0 || echoes.Count(post) < Enough) return null;
        var asset = kinds.All[(int)(post % kinds.All.Count)].Id;
        if (tools.Store.Run($"insert or ignore into echo_visitor values({post}, {asset}, {tools.NowMs})") == 1)
            finds.Add(writer, asset, post, tools.Store.First($"select at from echo where post = {post} order by at limit 1 offset {Enough - 1}")?.Number(0));
        if (kinds.Of(tools.Store.First($"select asset from echo_visitor where post = {post}")!.Value.Text(0)) is not { } kind) return null;
        // Those who came long ago came at once.
        var find = finds.OfPost(writer, post, kind.Id);
        return new JObject
        {
            ["asset_id"] = kind.Id,
            ["image"] = kinds.Picture(kind),
            ["rarity"] = kind.Grade,
            ["unlock_expire"] = Time(find is { IsCalled: false } ? find.Ready : 0),
            ["read_rarity_time"] = Time(find is { IsCalled: false } ? find.Shown : 0),
            ["index"] = Place,
        };

        static string Time(long at) => at.ToString(CultureInfo.InvariantCulture);
    }
}

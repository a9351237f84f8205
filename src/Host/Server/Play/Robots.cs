using System;
using System.Linq;
using Host.Bridge;
using Host.Records;

namespace Host.Server.Play;

/// <summary>They take the seats that nobody wants. Everybody sees that they are robots, and the server plays for them.</summary>
public sealed class Robots
{
    const int Bot = 3;
    const string Prefix = "robot-";
    static readonly string[] names = ["Bolt", "Cog", "Pixel", "Tin", "Fuse"];

    readonly ServerTools tools;

    public Robots(ServerTools tools) => this.tools = tools;

    public bool Has(string user) => user?.StartsWith(Prefix, StringComparison.Ordinal) == true;

    /// <summary>Somebody who isn't anywhere yet; made when first needed.</summary>
    public string Free(Func<string, bool> isBusy)
    {
        for (var i = 0; ; i++)
        {
            var id = Prefix + (i + 1);
            if (isBusy(id)) continue;
            if (tools.Store.First($"select 1 from user where id = {id}") == null)
            {
                // Robots wear what somebody in town wears, so that no two look alike.
                var worn = tools.Store.Rows($"select outfit, avatar from user where bot = 1 and outfit <> '' order by id limit 40").ToList();
                var (look, face) = worn.Count == 0 ? (Json.Text(Outfit.Default.Write()), "") : (worn[(i * 7 + 3) % worn.Count].Text(0), worn[(i * 7 + 3) % worn.Count].Text(1));
                tools.Store.Run($"insert into user(id, nickname, avatar, brief, bot, outfit) values({id}, {names[i % names.Length]}, {face}, {""}, {Bot}, {look})");
            }
            return id;
        }
    }
}

using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Host.Server;

/// <summary>Pictures that newer ones have replaced. They go at the next start, when no page shows them any more and no record names them.</summary>
sealed class FormerPictures
{
    readonly ServerTools tools;

    public FormerPictures(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists former_picture(file text primary key) without rowid");
    }

    public void Add(IEnumerable<string> files)
    {
        foreach (var file in files.Where(f => f.StartsWith("files/"))) tools.Store.Run($"insert into former_picture(file) values({file}) on conflict do nothing");
    }

    public void Clear()
    {
        foreach (var row in tools.Store.Rows($"select file from former_picture"))
        {
            if (tools.Store.Mentions(row.Text(0), "former_picture")) continue;
            if (tools.Files.Find(row.Text(0)) is { } file) File.Delete(file);
            tools.Store.Run($"delete from former_picture where file = {row.Text(0)}");
        }
    }
}

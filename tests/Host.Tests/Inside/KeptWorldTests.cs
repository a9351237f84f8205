/*
 * Starts the host in fresh data folders and compares everything that each start left behind. Start
 * runs a HostCore once over a named folder and closes it, and Read turns the resulting database
 * and picture names into a list of lines that can be compared. A start given a world folder leaves
 * a kept world there for later starts, while one given null makes its world from nothing, which
 * serves as the measure.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Host.Bridge;
using Host.Server;
using Microsoft.Data.Sqlite;
using Xunit;

namespace Host.Tests.Inside;

public sealed class KeptWorldTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("worlds").FullName;
    readonly TestClock clock = new();

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>
    /// The core is disposed before the folder name is returned, so Read and the tests open a
    /// database that no running host holds.
    /// </summary>
    string Start(string name, string worlds)
    {
        var data = Path.Combine(folder, name);
        using var core = new HostCore(new PhoneOptions { DataFolder = data, ContentFolder = Path.Combine(folder, "content"), Clock = clock, WorldFolder = worlds }, new TestUi(), _ => { });
        return data;
    }

    /// <summary>All rows of all tables, and the pictures.</summary>
    static List<string> Read(string data)
    {
        // Without pooling the file is let go as soon as the connection closes; a pooled one could
        // stay open and hinder Dispose from deleting the folder.
        using var store = new SqliteConnection($"Data Source={Path.Combine(data, "server.db")};Pooling=False");
        store.Open();
        var all = Directory.GetFiles(Path.Combine(data, "files")).Select(Path.GetFileName).Order().ToList();
        // Each row begins with its table's name, as in "setting | from | first", so equal rows of
        // different tables stay apart.
        foreach (var table in Rows("select name from sqlite_schema where type = 'table' order by name").ToList()) all.AddRange(Rows($"select '{table}', * from {table}"));
        return all;

        IEnumerable<string> Rows(string query)
        {
            using var command = store.CreateCommand();
            command.CommandText = query;
            using var reader = command.ExecuteReader();
            while (reader.Read()) yield return string.Join(" | ", Enumerable.Range(0, reader.FieldCount).Select(reader.GetValue));
        }
    }

    [Fact]
    public void A_copied_world_is_the_one_that_would_have_been_made_now()
    {
        var worlds = Path.Combine(folder, "worlds");
        Start("first", worlds);
        // A mark that only the kept world has: finding it in the second folder shows that the
        // world was copied and not made again.
        using (var kept = new Store(Path.Combine(Assert.Single(Directory.GetDirectories(worlds)), "server.db")))
            kept.Run($"insert into setting values('from', 'first')");
        // Notes count whole seconds.
        clock.Advance(100_000_000);
        // Both are started at the same later time, so a time left in the copy from the first start
        // would show as a difference.
        var (copied, made) = (Read(Start("second", worlds)), Read(Start("third", null)));
        Assert.True(copied.Remove("setting | from | first"));
        Assert.Equal(made, copied);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5000)]
    [InlineData(-1)]
    public void A_damaged_world_is_made_anew(int length)
    {
        var worlds = Path.Combine(folder, "worlds");
        var made = Read(Start("first", worlds));
        var kept = Path.Combine(Assert.Single(Directory.GetDirectories(worlds)), "server.db");
        // 0 leaves an empty file, 5000 one that breaks off, and -1 stands for a file that is no
        // database at all.
        if (length >= 0) File.WriteAllBytes(kept, File.ReadAllBytes(kept)[..length]);
        else File.WriteAllText(kept, new string('?', 100_000));
        Assert.Equal(made, Read(Start("second", worlds)));
        using var mended = new Store(kept);
        Assert.True(mended.IsSound && !mended.IsEmpty);
    }
}

/*
 * Puts what the phone stores under hard conditions: a killed process, a full disk, a failed start
 * and preferences of the wrong kind. For the kills, this assembly is started as a program of its
 * own that runs SaveUntilKilled on the test's folder and prints each number once it is saved. The
 * test reads those numbers, kills the process and compares them with what Store and KeyValueStore
 * then find on disk. Each test has its own temporary folder, which Dispose deletes, so whatever
 * opened files there has to be closed first.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Threading;
using Host.Bridge;
using Host.Server;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

public sealed class StoreTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("store").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>Runs in a process of its own: starts the phone app, then saves and says what is saved.</summary>
    internal static void SaveUntilKilled(string folder)
    {
        var core = new HostCore(new PhoneOptions { DataFolder = folder, ContentFolder = folder }, new TestUi(), _ => { });
        // Who was to kill it may have been killed itself.
        var end = Environment.TickCount64 + 60_000;
        // Goes on after the last number kept, so the numbers rise from one process to the next.
        for (var number = core.Preferences.GetInt("number") + 1; Environment.TickCount64 < end; number++)
        {
            // The order matters: first the post, then the preference, then the printed line. What
            // was printed is therefore in both stores, and a kill between two steps leaves one of
            // them ahead by one at most. Killed after post #8 but before its preference, the next
            // process finds 7 and posts #8 again.
            core.Server.Request(core.Account.UserId, "POST", "phone/post", new JObject { ["content_text"] = "#" + number }).GetAwaiter().GetResult();
            core.Preferences.SaveInt("number", number);
            Console.WriteLine(number);
        }
    }

    [Theory, InlineData(7), InlineData(8), InlineData(9), InlineData(10)]
    public void Everything_answered_with_success_survives_a_hundred_kills(int seed)
    {
        var random = new Random(seed);
        var (saved, starts) = (0, 0);
        for (var kill = 0; kill < 25; kill++)
        {
            using var saver = Process.Start(new ProcessStartInfo("dotnet", [typeof(StoreTests).Assembly.Location, "save-until-killed", folder])
            {
                RedirectStandardOutput = true,
                Environment = { ["DOTNET_EnableDiagnostics"] = "0" }, // its sockets would stay behind
            })!;
            // This holds for 7 of the 25 kills, 0, 4, 8 and so on to 24, which leaves the 18
            // starts expected at the end.
            if (kill % 4 == 0) Thread.Sleep(random.Next(100, 500)); // also in the middle of a start
            else
            {
                for (var lines = random.Next(1, 25); lines > 0 && saver.StandardOutput.ReadLine() is { } line; lines--) saved = int.Parse(line);
                starts++;
            }
            saver.Kill();
            // Lines printed before the kill still wait in the pipe and count as saved. The last
            // may be cut off: a "12" left of "123" is smaller than what was read before and is
            // passed over.
            while (saver.StandardOutput.ReadLine() is { } line)
                if (int.TryParse(line, out var number) && number > saved) saved = number;
            saver.WaitForExit();

            // Killed so early that there was no store yet, so there is nothing to compare.
            if (!File.Exists(Path.Combine(folder, "server.db"))) continue;
            using var store = new Store(Path.Combine(folder, "server.db"));
            using var preferences = new KeyValueStore(folder);
            Assert.Equal("ok", store.First($"pragma integrity_check")!.Value.Text(0));
            // One more than was printed is right too, if the kill came between saving the number
            // and printing it.
            Assert.InRange(preferences.GetInt("number"), saved, saved + 1);
            // A first start that was cut short may leave no table or no users. Anything between 0
            // and 45 fails below, so the first content has to arrive as a whole.
            if (store.First($"select 1 from sqlite_schema where name = 'user'") == null || store.First($"select count(*) from user where bot < 2")!.Value.Number(0) is var users && users == 0) continue;
            Assert.Equal(45, users);
            // Distinct, because a number whose preference was lost in a kill is posted a second
            // time.
            Assert.InRange(store.First($"select count(distinct text) from post where text like '#%'")!.Value.Number(0), preferences.GetInt("number"), preferences.GetInt("number") + 1);
        }
        Assert.True(saved > 125 && starts == 18);
    }

    [Fact]
    public void A_full_disk_refuses_what_is_new_and_spoils_nothing()
    {
        using var store = new Store(Path.Combine(folder, "small.db"));
        store.Run($"create table thing(name text)");
        store.Run($"insert into thing values('first')");
        // Limiting the number of pages makes SQLite refuse to grow the file, as it would on a full
        // disk.
        store.Run($"pragma max_page_count = 4");
        var told = false;
        Assert.Throws<SqliteException>(() => store.Transaction(() =>
        {
            // This may run only after a commit, so after the failed insert told has to stay false.
            store.AfterCommit(() => told = true);
            store.Run($"insert into thing values({new string('x', 100_000)})");
        }));
        store.Run($"pragma max_page_count = 1000");
        // Works only if the failed transaction has been ended and not left open.
        store.Transaction(() => store.Run($"insert into thing values('second')"));
        Assert.Equal("first,second", store.First($"select group_concat(name) from thing")!.Value.Text(0));
        Assert.False(told);
    }

    [Fact]
    public void A_phone_that_cannot_start_leaves_its_port_to_others()
    {
        // One that no other test's phone would take.
        var port = 20000 + Environment.ProcessId % 10000;
        // The phone is to take its port from this preference. The block closes the file again
        // before the phone opens it.
        using (var preferences = new KeyValueStore(folder)) preferences.SaveInt("files.port", port);
        // A folder where the database file belongs makes opening it fail, and with it the start.
        Directory.CreateDirectory(Path.Combine(folder, "server.db"));
        Assert.ThrowsAny<Exception>(() => new HostCore(new PhoneOptions { DataFolder = folder, ContentFolder = folder }, new TestUi(), _ => { }));
        using var next = new System.Net.HttpListener();
        next.Prefixes.Add($"http://127.0.0.1:{port}/");
        // Throws if the port is still taken, so the test needs no assertion after it.
        next.Start();
    }

    [Fact]
    public void Preferences_keep_their_types()
    {
        using (var store = new KeyValueStore(folder))
        {
            store.SaveBoolean("b", true);
            // The quote would end the SQL text if the value were put into the statement itself.
            store.SaveString("s", "'; drop table preference; -- 😀");
            store.SaveFloat("f", 0.1f);
            store.SaveInt("i", int.MinValue);
            store.SaveLong("l", long.MaxValue);
            store.SaveInt("gone", 1);
            store.DeleteValue("gone");
        }
        using var again = new KeyValueStore(folder);
        Assert.Equal((true, "'; drop table preference; -- 😀", 0.1f, int.MinValue, long.MaxValue), (again.GetBoolean("b"), again.GetString("s"), again.GetFloat("f"), again.GetInt("i"), again.GetLong("l")));
        // A deleted key gives the caller's default, and so does one saved as another type: "i" is
        // an int, so GetLong answers 5 and not the stored number.
        Assert.Equal((7, 5L, "x"), (again.GetInt("gone", 7), again.GetLong("i", 5), again.GetString("l", "x")));

        // The numbers keep their kind but get a value that is no number, while "s" keeps a
        // readable value and loses its kind. Both have to end in the default and not in an
        // exception.
        using (var damaged = new Store(Path.Combine(folder, "preferences.db")))
            damaged.Run($"update preference set value = 'x', kind = case when key = 's' then '' else kind end");
        using var third = new KeyValueStore(folder);
        Assert.Equal((7, 7L, 0.5f, ""), (third.GetInt("i", 7), third.GetLong("l", 7), third.GetFloat("f", 0.5f), third.GetString("s")));
        again.DeleteAll();
        Assert.False(again.GetBoolean("b"));
    }
}

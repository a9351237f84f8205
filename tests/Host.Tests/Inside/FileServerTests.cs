/*
 * Checks that files made on demand are released from memory and can still be read later, and that
 * the list of the program's own classes is complete. The memory test promises many large files,
 * reads them through FileServer.ReadNear and watches through weak references which ones live on.
 * The other test compares OwnClasses with what reflection finds in the assembly.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.People;
using Host.Server;
using Xunit;

namespace Host.Tests.Inside;

public sealed class FileServerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly FileServer files;

    public FileServerTests() => files = new(folder, folder, 0, new HostLog(folder));

    public void Dispose()
    {
        // The server is closed first, so that it holds nothing in the folder when that is deleted.
        files.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task A_long_evening_of_things_made_for_somebody_doesnt_fill_the_memory()
    {
        var made = new List<WeakReference>();
        // Each promise makes a file of 1 MiB and one byte, whose first byte is its number. The
        // weak references count the making without keeping the bytes alive.
        string[] voices = [.. Enumerable.Range(0, 40).Select(i => files.Absolute(files.Promise("voice " + i, "wav", () =>
        {
            byte[] voice = [(byte)i, .. new byte[1 << 20]];
            made.Add(new(voice));
            return voice;
        })))];
        // The last voice is read twice, so 41 reads must lead to just 40 makings: what was made a
        // moment ago is kept.
        foreach (var voice in voices.Append(voices[^1])) Assert.Equal((1 << 20) + 1, (await FileServer.ReadNear(voice)).Length);
        Assert.Equal(voices.Length, made.Count);
        GC.Collect();
        Assert.InRange(made.Count(one => one.IsAlive), 1, 12);
        // Voice 3 was read long before the others, yet its address must still lead to the right
        // bytes.
        Assert.Equal(3, (await FileServer.ReadNear(voices[3]))[0]);
    }

    [Fact]
    public void No_area_and_no_habit_is_forgotten()
    {
        // Both sides are sorted by full name, so a missing or surplus class fails the test but the
        // order of the list doesn't.
        Assert.Equal(All<IServerArea>(), OwnClasses.Of<IServerArea>().Select(type => type.FullName).Order());
        Assert.Equal(All<Habit>(), OwnClasses.Of<Habit>().Select(type => type.FullName).Order());

        static string[] All<T>() => [.. typeof(T).Assembly.GetTypes().Where(type => type.IsClass && !type.IsAbstract && type.IsAssignableTo(typeof(T))).Select(type => type.FullName).Order()];
    }
}

/*
 * Checks what visitors may leave in Ann's room, murmurs from shells and written lines, and who may
 * take it away again. Bob is the visitor who writes, Cat a stranger who reads and is refused, and
 * Ann the owner. Requests go through a shared TestRooms, whose restart shows what was really kept
 * and whose clock lets murmurs grow old.
 */
using System;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

public sealed class MurmurTests : IDisposable
{
    const string Space = "api/proxy/userspace/";
    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    /// <summary>
    /// Looks into Ann's room whoever asks, so the user decides only through whose eyes it is seen.
    /// </summary>
    string[] Murmurs(string user) => [.. rooms.Post(user, Space + "content/listv2", new { space_id = Ann })["mutter_list"].Select(m => (string)m["content"])];

    /// <summary>
    /// The menu is asked for first and its answer dropped; the ids come from the table afterwards.
    /// The tests count on at least two shells being there without a purchase.
    /// </summary>
    string[] ShellsOf(string user)
    {
        rooms.Post(user, "api/proxy/economy-go/asset/space/interact-menu/consumables", new { });
        return [.. rooms.Store.Rows($"select object_id from owned where user = {user} and asset = 'shell_murmur'").Select(row => row.Number(0).ToString())];
    }

    JToken Say(string user, string shell, string words) => rooms.Post(user, Space + "mutter/add", new { space_id = Ann, object_id = shell, content = words });

    /// <summary>
    /// A size of 1.75 is kept, while 900 is not cut down to some greatest size but falls back to
    /// 1.00, just like a word that is no number.
    /// </summary>
    [Theory]
    [InlineData("1.75", "1.75")]
    [InlineData("900", "1.00")]
    [InlineData("large", "1.00")]
    public void A_murmur_is_as_large_as_it_was_held_but_fills_no_room(string sent, string kept)
    {
        rooms.Enter(Bob);
        rooms.Post(Bob, Space + "mutter/add", new { space_id = Ann, object_id = ShellsOf(Bob)[0], content = "pancakes", content_client = new { scale = sent } });
        // After a restart the size must come from what was stored and not from memory.
        rooms.Restart();
        Assert.Equal(kept, (string)rooms.Post(Ann, Space + "content/listv2", new { space_id = Ann })["mutter_list"].Single()["content_client"]["scale"]);
    }

    [Fact]
    public void A_line_stays_in_a_room_until_its_writer_or_an_owner_takes_it_away()
    {
        string Write(string user) => (string)rooms.Post(user, Space + "bubble/add", new { space_id = Ann, content = "was here" })["bubble_id"];
        var (first, second) = (Write(Bob), Write(Bob));
        rooms.Restart();
        // Cat neither wrote the line nor owns the room. The same request then succeeds for Bob as
        // its writer, and later for Ann with a line that isn't hers.
        Assert.Throws<ServerError>(() => rooms.Post(Cat, Space + "bubble/delete", new { bubble_id = first }));
        rooms.Post(Bob, Space + "bubble/delete", new { bubble_id = first });
        Assert.Equal([second], rooms.Post(Cat, Space + "content/listv2", new { space_id = Ann })["bubble_list"].Select(line => (string)line["bubble_id"]));
        rooms.Post(Ann, Space + "bubble/delete", new { bubble_id = second });
        Assert.Empty(rooms.Post(Cat, Space + "content/listv2", new { space_id = Ann })["bubble_list"]);
    }

    [Fact]
    public void A_shell_murmurs_also_when_it_was_bought_after_the_last_was_used_up()
    {
        rooms.Enter(Bob);
        foreach (var words in new[] { "one", "two" })
        {
            // The first round uses up all the shells that Bob has, and one is bought after it.
            // "two" can therefore be heard only if a shell works that came after the others were
            // gone.
            foreach (var shell in ShellsOf(Bob)) Say(Bob, shell, words);
            rooms.Post(Bob, "phone/buy", new { items = new[] { new { item_id = "sku_shell_murmur", count = 1, snapshot_id = "" } } });
        }
        Assert.Contains("two", Murmurs(Ann));
    }

    [Fact]
    public void A_shell_murmurs_once_and_the_murmur_goes_after_a_day_or_when_the_owner_wants()
    {
        rooms.Enter(Ann);
        rooms.Enter(Bob);
        var shells = ShellsOf(Bob);
        // Takes away the news that entering the room has brought, so that the next call gives the
        // murmur's alone.
        rooms.News();
        Say(Bob, shells[0], "pancakes");
        Assert.Equal([Ann + ":MurmurChange"], rooms.News());
        // A shell that has murmured is used up, and one that belongs to Bob doesn't work for Ann,
        // not even in her own room.
        Assert.Throws<ServerError>(() => Say(Bob, shells[0], "again"));
        Assert.Throws<ServerError>(() => Say(Ann, shells[1], "not mine"));
        // The hour between them gives the two murmurs an order: the list begins with the newest.
        rooms.Clock.Advance(3600);
        Say(Bob, shells[1], "more pancakes");
        Assert.Equal(["more pancakes", "pancakes"], Murmurs(Cat));

        Assert.Throws<ServerError>(() => rooms.Post(Cat, Space + "mutter/delete", new { space_id = Ann, object_id = shells[1] }));
        rooms.Post(Ann, Space + "mutter/delete", new { space_id = Ann, object_id = shells[1] });
        Assert.Equal(["pancakes"], Murmurs(Ann));
        // With the hour from before this makes 24, just enough for the first murmur to go. The
        // second would be only 23 hours old, but Ann has already removed it.
        rooms.Clock.Advance(23 * 3600);
        Assert.Empty(Murmurs(Ann));
    }
}

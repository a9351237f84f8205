/*
 * Puts a text on a record player as one person and lists it as another, so that a title comes back
 * for a known record and nothing for other text.
 */
using System;
using System.Linq;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>What stands on a record player is one of the records that there are, whatever somebody sends.</summary>
public sealed class RecordTests : IDisposable
{
    const string Contents = "api/proxy/order-api/orvane/merrow/assets/props_content_";
    const int RecordPlayer = 20;

    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    [Theory]
    [InlineData("tram", "Tram")]
    [InlineData("../../server.db", null)]
    [InlineData("", null)]
    public void Others_find_the_record_that_was_put_on(string chosen, string title)
    {
        rooms.Post(Ann, Contents + "update", new { space_id = Ann, object_id = "player", object_type = RecordPlayer, content = chosen });
        // music_info has no entry for an unknown record, so FirstOrDefault gives null and the cast
        // turns that into a null title.
        var found = rooms.Post(Bob, Contents + "list", new { space_id = Ann, object_id = "player" })["list"].Single()["music_info"];
        Assert.Equal(title, (string)found.FirstOrDefault()?["title"]);
    }
}

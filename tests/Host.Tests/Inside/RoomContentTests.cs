/*
 * Hangs photos in the picture frames of a room through the content calls and reads them back as a
 * guest. Put writes one frame and Shown lists several, while the store is read directly to see in
 * which form an address is kept.
 */
using System;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>What people put into the things of a room.</summary>
public sealed class RoomContentTests : IDisposable
{
    const string Contents = "api/proxy/order-api/orvane/merrow/assets/props_content_";
    const int Frame = 3;

    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    void Put(string user, string thing, string photo) => rooms.Post(user, Contents + "update", new { space_id = Ann, object_id = thing, content = photo, object_type = Frame });

    string[] Shown(params string[] things) =>
        [.. rooms.Post(Bob, Contents + "list", new { space_id = Ann, object_id = string.Join(',', things) })["list"].Select(c => $"{c["object_id"]}: {c["content"]}").Order()];

    [Fact]
    public void Photos_hang_in_the_frames_of_whoever_lives_there()
    {
        // Sorted as text, as Shown sorts its lines, so frames[0] and frames[1] line up with the
        // expected output.
        var frames = rooms.Room(Ann)["space_info"]["all_furniture_infos"].Where(t => (string)t["asset_id"] == "picture").Select(t => (string)t["object_id"]).Order().ToArray();
        var photo = rooms.Files.Address + "files/cat.jpg";
        foreach (var frame in frames) Put(Ann, frame, photo);
        Assert.Throws<ServerError>(() => Put(Bob, frames[0], photo));
        Assert.Equal([$"{frames[0]}: {photo}", $"{frames[1]}: {photo}"], Shown(frames));

        // The address of the phone's server differs from start to start.
        Assert.Equal("files/cat.jpg", rooms.Store.First($"select content from prop_content where object = {frames[0]}")!.Value.Text(0));
        rooms.Restart();
        rooms.Enter(Bob);
        // Drops the notices gathered so far, so that the next News() holds just what the cleaning
        // causes for Bob.
        rooms.News();
        rooms.Post(Ann, Contents + "clean", new { space_id = Ann, object_id = frames[0] });
        Assert.Equal([$"{Bob}:PropsDelImageBoard"], rooms.News());
        Assert.Equal([$"{frames[1]}: {photo}"], Shown(frames));

        // Such an address raises no error, but the frame is left with an empty content in place of
        // its photo.
        Put(Ann, frames[1], "file:///etc/passwd");
        Assert.Equal([$"{frames[1]}: "], Shown(frames[1]));
    }
}

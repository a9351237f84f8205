/*
 * Checks the path of a web picture from download to file to texture, against a local server that
 * records the addresses it was asked for. Handles come from the pool, and a test waits with Until
 * where a download is needed, then reads Result and disposes the handle. AgainFresh drops what is
 * held in memory, so a later load has to go by the stored files. The number of requests tells
 * whether a picture came from the server or from disk. Other tests cover the order of downloads,
 * retries, failures and the comparison of versions.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace HotUpdate.Tests;

public class PictureTests : FeatureTest
{
    /// <summary>
    /// Tests change its File, Status and delay while it runs, which affects the requests that
    /// follow.
    /// </summary>
    readonly PictureServer server = new() { File = Picture(6, 4) };

    static byte[] Picture(int width, int height) => new Texture2D(width, height).EncodePng();

    static WebImagePool Pool
    {
        get
        {
            // The test runner's own context would keep awaited work from this thread.
            MainThread.Adopt();
            return ImageCache.Instance;
        }
    }

    /// <summary>
    /// The folder of stored files, which tests damage or delete to see how the pool recovers.
    /// </summary>
    string Files => Path.Combine(Runtime.TemporaryFolder, "Cache/LogicImagePool");

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void One_download_one_texture_and_it_ends_with_the_last_holder()
    {
        var one = Pool.LoadWebRCImage(server.Address + "a.png?x=1", "png");
        var two = Pool.LoadWebRCImage(server.Address + "a.png?x=1", "png");
        Until(() => one.IsDone);
        var texture = one.Result;
        Assert.Equal((6, 4), (texture.Width, texture.Height));
        Assert.Same(texture, two.Result);
        // Both handles share one request. The type and the crop mode are added to the query that
        // was given.
        Assert.Equal(["/a.png?x=1&type=png&cropmode=center"], server.Asked);
        // The stored name drops the scheme's seven characters and the caller's query, and replaces
        // slashes and colons by plus signs.
        Assert.Equal(server.Address[7..].Replace('/', '+').Replace(':', '+') + "a.pngtype=png", Path.GetFileName(one.Name));

        one.Dispose();
        // Disposing the same handle again must not use up the share of the second holder, whose
        // texture is checked below.
        one.Dispose();
        Frame();
        Assert.True(texture);
        two.Dispose();
        Frame();
        // A destroyed texture compares equal to null although the reference is still there, so
        // Assert.Null would not do.
        Assert.True(texture == null);
        bool told = false;
        // A handler added after the handle is done is called at once, even on a disposed handle.
        one.completedResult += _ => told = true;
        Assert.True(told);
    }

    [Fact]
    public void The_next_run_reads_from_disk_unless_the_file_was_cut_off()
    {
        string address = server.Address + "a.png";
        using (var first = Pool.LoadWebRCImage(address, "png"))
            Until(() => first.IsDone);
        AgainFresh();
        // Result is read without waiting for a download, as the stored file is enough.
        using (var kept = Pool.LoadWebRCImage(address, "png"))
            Assert.NotNull(kept.Result);
        Assert.Single(server.Asked);

        // Besides the json files there must be exactly one stored file, or Single throws.
        string data = Directory.GetFiles(Files).Single(f => !f.EndsWith(".json"));
        // Cuts the file to 20 bytes, as an interrupted write might. The next load has to notice
        // this and ask the server again.
        using (var file = File.OpenWrite(data))
            file.SetLength(20);
        AgainFresh();
        using var healed = Pool.LoadWebRCImage(address, "png");
        Until(() => healed.IsDone);
        Assert.NotNull(healed.Result);
        Assert.Equal(2, server.Asked.Count);
    }

    [Fact]
    public void A_stored_file_that_is_no_picture_is_fetched_again_once()
    {
        // Three bytes that can't be decoded. Four loads lead to two requests, the first download
        // and one more try, so a broken picture isn't fetched without end.
        server.File = [1, 2, 3];
        string address = server.Address + "a.png";
        for (int i = 0; i < 4; i++)
        {
            using var image = Pool.LoadWebRCImage(address, "png");
            Until(() => image.IsDone);
            Assert.Null(image.Result);
        }
        Assert.Equal(2, server.Asked.Count);
        Assert.NotEmpty(Errors);
    }

    [Fact]
    public void A_cache_that_was_cleaned_away_fills_again()
    {
        Expect("Failed to read image");
        using (var first = Pool.LoadWebRCImage(server.Address + "a.png", "png"))
            Until(() => first.IsDone);
        AgainFresh();
        using var stored = Pool.LoadWebRCImage(server.Address + "a.png", "png");
        // The handle was given out while the file existed, but the file is read when Result is
        // asked for, so the result is null.
        Directory.Delete(Files, true);
        Assert.Null(stored.Result);

        // One address that was stored before and one that is new, as both must work once the
        // folder is gone.
        foreach (string name in new[] { "a.png", "b.png" })
        {
            using var image = Pool.LoadWebRCImage(server.Address + name, "png");
            Until(() => image.IsDone);
            Assert.NotNull(image.Result);
        }
    }

    [Fact]
    public void What_is_there_for_one_stays_there_when_others_come()
    {
        string[] addresses = [server.Address + "small.png", server.Address + "costly.png"];
        using (var small = Pool.LoadWebRCImage(addresses[0], "png"))
            Until(() => small.IsDone);
        // A picture this large takes far longer to decode than the small one.
        server.File = Picture(3000, 2000);
        using (var costly = Pool.LoadWebRCImage(addresses[1], "png"))
            Until(() => costly.IsDone);
        AgainFresh();

        using var first = Pool.LoadWebRCImage(addresses[0], "png");
        Assert.True(first.IsDone);
        using var before = Pool.LoadWebRCImage(addresses[1], "png");
        Assert.NotNull(before.Result);
        // Another handle for the same address must not take the picture away from the first.
        using var second = Pool.LoadWebRCImage(addresses[0], "png");
        Assert.NotNull(first.Result);

        // With the files gone the first handle keeps its texture, and the third ends up with the
        // same one instead of a copy.
        Directory.Delete(Files, true);
        using var third = Pool.LoadWebRCImage(addresses[0], "png");
        Assert.NotNull(first.Result);
        Until(() => third.IsDone);
        Assert.Same(first.Result, third.Result);
    }

    [Fact]
    public void Ten_at_a_time_by_priority_then_arrival()
    {
        (server.DelayMilliseconds, server.FirstGathers) = (20, 10);
        var order = new List<string>();
        var held = new List<WebCacheBase.WebResource>();
        MainThread.Adopt();
        var cache = new WebCache(Path.Combine(Folder, "cache"), 10);
        for (int i = 0; i < 30; i++)
        {
            string name = i.ToString();
            // The lower number goes first, so the last file asked for overtakes those waiting with
            // 100.
            var file = cache.GetWebResource("0", server.Address + name, name, i == 29 ? 1 : 100);
            file.completed += () => order.Add(name);
            held.Add(file);
        }
        // Asking again for a waiting file returns the same object and moves it forward by the
        // better priority.
        Assert.Same(held[25], cache.GetWebResource("0", server.Address + "25", "25", 2));
        Until(() => order.Count == 30, 3000);
        Assert.Equal(10, server.MostAtOnce);
        // The first ten are under way before priorities matter. Numbers 25 and 29 must be among
        // the next ten, at positions 10 to 19, where arrival alone would put them in the last ten.
        Assert.True(server.Asked.IndexOf("/25") < 20 && server.Asked.IndexOf("/29") < 20);
    }

    [Fact]
    public void An_address_that_fails_is_tried_six_times_and_reported()
    {
        Expect("save web file failed:");
        server.Status = 500;
        string reported = null;
        // Stands in for the host's tracking service and keeps the event with its address, which
        // also tells the test when the retries are over.
        Host.On("StaticService/track", p => Boot.Tests.FakeHost.Success(reported = $"{p["event"]} {p["params"]["photo_url"]}"));
        using var image = Pool.LoadWebRCImage(server.Address + "a.png", "png");
        Until(() => reported != null);
        // Six requests in all, the first try included, before the failure is reported.
        Assert.Equal(6, server.Asked.Count);
        Assert.False(image.IsValid);
        Assert.Null(image.Result);
        Assert.StartsWith("photoError " + server.Address, reported);
    }

    [Fact]
    public void The_older_way_calls_back_with_a_texture_or_an_error()
    {
        Expect("save web file failed:", "Get iamge failed");
        MainThread.Adopt();
        var heard = new List<string>();
        WebImagePool.SetImage(server.Address + "a.png", (Texture2D t) => heard.Add($"{t.Width}x{t.Height}"), null);
        Until(() => heard.Count == 1);
        // From here on the server answers 404, so the error callback must come and the texture
        // callback must not.
        server.Status = 404;
        WebImagePool.SetImage(server.Address + "b.png", (Texture2D _) => heard.Add("?"), () => heard.Add("error"));
        Until(() => heard.Count == 2);
        Assert.Equal(["6x4", "error"], heard);

        // Whoever holds the one that couldn't be had keeps nobody from another try.
        var held = Pool.LoadWebImage(server.Address + "c.png");
        Until(() => held.IsDone);
        // The server recovers while the failed handle is still held. The new request has to reach
        // it instead of sharing the old failure.
        server.Status = 200;
        WebImagePool.SetImage(server.Address + "c.png", (Texture2D _) => heard.Add("at last"), null);
        Until(() => heard.Count == 3);
        Assert.Equal("at last", heard[2]);
        // Keeps the collector from taking the handle early, which would leave nobody holding the
        // failed picture.
        GC.KeepAlive(held);
    }

    /// <summary>
    /// A version is a number, with an optional hash after a colon. Equal hashes mean nothing new,
    /// so 5:h1 isn't greater than 3:h1. With different hashes the number decides: 5:h1 beats 3:h2,
    /// but 3:h1 doesn't beat 5:h2.
    /// </summary>
    [Theory]
    [InlineData("5", "3", true)]
    [InlineData("0", "0", false)]
    [InlineData("5:h1", "3:h1", false)]
    [InlineData("5:h1", "3:h2", true)]
    [InlineData("3:h1", "5:h2", false)]
    public void Versions(string version, string stored, bool greater) => Assert.Equal(greater, new WebCache.DefaultMeta().GreaterThan(version, stored));
}

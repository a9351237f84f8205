/*
 * Drives the server through a TestPhone the way the phone's own app would, and checks both what it
 * grants and what it refuses. xUnit builds a new instance for each test, so every test starts with
 * its own phone and Dispose ends it. Requests made on the phone act for its account, 20000000, and
 * show a refusal as a nonzero code. Calls to phone.Core.Server.Request take the acting person's id
 * first, so a test can play somebody else, and there a refusal is a thrown ServerError.
 */
using System;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Threading.Tasks;
using Google.Protobuf;
using Host.Bridge;
using Host.Server;
using Kivoro.Base.Protobuf;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

public sealed class ServerTests : IDisposable
{
    const string SaveProfile = "user/user/info/saveprofile", Me = "api/proxy/user/info/getloginuserdress";
    readonly TestPhone phone = new();

    public void Dispose() => phone.Dispose();

    /// <summary>
    /// The inner profile is JSON written as text inside JSON, so the server has to parse twice.
    /// That is why the refusal test can put broken text there while the request around it stays
    /// well formed.
    /// </summary>
    static JObject Profile(JToken outfit, string uid = "") =>
        new() { ["user_profile"] = new JObject { ["uid"] = uid, ["profile"] = Json.Text(new JObject { ["user_profile"] = outfit }) } };

    [Fact]
    public void A_saved_outfit_is_worn_and_raises_the_version()
    {
        var before = phone.Request(Me)["result"];
        // A deep copy keeps the edits below out of the first answer, which is still needed for its
        // version at the end.
        var outfit = (JObject)before["user_asset"].DeepClone();
        outfit["dress"]["normal"]["item"] = new JArray("1", "2");
        outfit["dress"]["sleep"] = new JObject { ["item"] = new JArray("3"), ["style"] = "s" };
        // An unknown key doesn't make the save fail: the code is still 0, and the key is missing
        // when the outfit is read back.
        outfit["unknown"] = "dropped";
        Assert.Equal(0, (int)phone.Request(SaveProfile, Profile(outfit), "POST")["code"]);
        var after = phone.Request(Me)["result"];
        Assert.Equal(["1", "2"], after["user_asset"]["dress"]["normal"]["item"].Select(i => (string)i));
        Assert.Equal("s", (string)after["user_asset"]["dress"]["sleep"]["style"]);
        Assert.Null(after["user_asset"]["unknown"]);
        // Only a difference is asserted, so the version may take any form as long as a save
        // changes it.
        Assert.NotEqual((string)before["update_version"], (string)after["update_version"]);
    }

    [Fact]
    public void A_newcomer_is_asked_in_the_chosen_language()
    {
        // This phone hides the field of the same name, because the test needs text files of its
        // own in the content folder that the callback is handed.
        using var phone = new TestPhone(content =>
        {
            var texts = Directory.CreateDirectory(Path.Combine(content, "texts")).FullName;
            File.WriteAllText(Path.Combine(texts, "en-US.json"), """{"newcomer_free_day_question": "Where to?", "newcomer_free_day_out": "Out"}""");
            // The second key is left out on purpose: after the switch the question comes in
            // Chinese, but the option still reads "Out", taken from en-US.
            File.WriteAllText(Path.Combine(texts, "zh-Hans-SG.json"), """{"newcomer_free_day_question": "去哪儿？"}""");
        });
        // The recursive search walks the first result in document order, so the first two texts
        // are a question and its first option. Each call sends a new request, which lets the
        // language change in between without a restart.
        string[] Asked() => [.. phone.Request("api/proxy/user/external/faq/list")["result"][0].SelectTokens("$..['question_text','option_text']").Select(t => (string)t).Take(2)];
        Assert.Equal(["Where to?", "Out"], Asked());
        phone.Core.Account.Language = "zh-Hans-SG";
        Assert.Equal(["去哪儿？", "Out"], Asked());
    }

    [Fact]
    public void Refused_requests_change_nothing()
    {
        // The snapshots are taken as text before anything is sent, and compared at the end, since
        // a refusal must leave no half-made change behind.
        var before = phone.Request(Me)["result"].ToString();
        var friends = phone.Ask("phone/friends").ToString();
        // In order: no user_profile at all; an outfit that is null, text or empty; a dress with
        // sleep but no normal; 5000 items; a colour value of 200,000 characters; inner text that
        // isn't JSON; and five million characters of it.
        JObject[] profiles =
        [
            [], Profile(null), Profile("text"), Profile(new JObject()),
            Profile(new JObject { ["dress"] = new JObject { ["sleep"] = new JObject() } }),
            Profile(new JObject { ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = new JArray(Enumerable.Repeat("1", 5000)) } } }),
            Profile(new JObject { ["dress"] = new JObject { ["normal"] = new JObject() }, ["color_info"] = new JArray(new JObject { ["x"] = new string('x', 200_000) }) }),
            new JObject { ["user_profile"] = new JObject { ["profile"] = "{{{" } },
            new JObject { ["user_profile"] = new JObject { ["profile"] = new string('x', 5_000_000) } },
        ];
        foreach (var profile in profiles) Assert.NotEqual(0, (int)phone.Request(SaveProfile, profile, "POST")["code"]);
        // Five ids on three paths make fifteen requests. One body serves all of the paths by
        // carrying the id as both user_id and targetId. The id ending in \0 begins with a real
        // one, so it catches a lookup that stops at the NUL.
        foreach (var id in new[] { "", "' or 1=1 --", "../../etc/passwd", "20000001\0", new string('1', 100) })
            foreach (var path in new[] { "phone/follow", "phone/friends/bff", "phone/chat/send" })
                Assert.NotEqual(0, (int)phone.Request(path, new JObject { ["user_id"] = id, ["targetId"] = id, ["objectName"] = "RC:TxtMsg", ["content"] = "{}" }, "POST")["code"]);
        Assert.Equal(404, (int)phone.Request("../phone/friends")["code"]);
        Assert.Equal(before, phone.Request(Me)["result"].ToString());
        Assert.Equal(friends, phone.Ask("phone/friends").ToString());
    }

    [Fact]
    public async Task Files_outside_the_served_folders_stay_there()
    {
        // The file must exist, or a 404 for its path would prove nothing.
        File.WriteAllText(Path.Combine(phone.Folder, "secret.txt"), "secret");
        using var web = new HttpClient();
        // Uri would normally resolve dot segments and unescape %2e before sending. With that
        // switched off, the server receives each path as written. A bare folder and the empty path
        // are in the list too, so neither may answer with a listing.
        foreach (var path in new[] { "files/../phone.log", "files/..%2f..%2fsecret.txt", "content/%2e%2e/secret.txt", "content//..%5c..%5csecret.txt", "secret.txt", "files/", "files/%00", "" })
            Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync(new Uri(phone.Core.Files.Address + path, new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true }))).StatusCode);
        Assert.Equal(400, (int)phone.Call("ImageService", "uploadImage", new JObject { ["path"] = "/etc/passwd" })["code"]);
    }

    [Fact]
    public void What_is_saved_for_the_person_lies_among_their_pictures()
    {
        // The picture is made outside the album, so whatever turns up there later was put there by
        // the server.
        var made = Path.Combine(phone.Folder, "made.png");
        File.WriteAllBytes(made, People.Portrait.Draw(1, 0));
        phone.Call("ImageService", "uploadImage", new JObject { ["path"] = made });
        var album = Path.Combine(phone.Folder, "data", "pictures");
        // Uploading alone must not create the album; the folder first appears with saveImage.
        Assert.False(Directory.Exists(album));
        Assert.StartsWith("http", (string)phone.Call("ImageService", "saveImage", new JObject { ["path"] = "file://" + made })["result"]["url"]);
        // Single fails on a second file as well as on none, and equal bytes mean the picture was
        // copied, not encoded again.
        Assert.Equal(File.ReadAllBytes(made), File.ReadAllBytes(Directory.GetFiles(album).Single()));
    }

    [Fact]
    public void Faults_come_and_go()
    {
        // The leading slash is put there to show that a fault matches with or without it.
        phone.Core.Server.Faults.Set(new JObject { ["path"] = "/" + Me, ["status"] = 500 });
        Assert.Equal(500, (int)phone.Request(Me)["code"]);

        phone.Core.Server.Faults.Set(new JObject { ["path"] = "api/proxy/user/*", ["delay"] = 2 });
        // An entry with nothing but a path takes back the 500 set above for Me. The wildcard's
        // delay still applies to it, so the answer comes late but with code 0.
        phone.Core.Server.Faults.Set(new JObject { ["path"] = Me });
        // Send returns at once with a handle, and Reply gives null for it until an answer has
        // come. The phone runs 1.9 seconds, short of the delay of 2, then 0.3 more, which makes
        // 2.2.
        var late = phone.Send("NAServerReq", "request", new JObject { ["path"] = Me });
        phone.Run(1.9);
        Assert.Null(phone.Reply(late));
        phone.Run(0.3);
        Assert.Equal(0, (int)phone.Reply(late)["code"]);

        // A silent fault never answers, so the request's own timeout of 3 has to end it: after 3.2
        // seconds the reply is a 504.
        phone.Core.Server.Faults.Set(new JObject { ["path"] = Me, ["silent"] = true });
        var never = phone.Send("NAServerReq", "request", new JObject { ["path"] = Me, ["timeout"] = 3 });
        phone.Run(3.2);
        Assert.Equal(504, (int)phone.Reply(never)["code"]);

        phone.Core.Server.Faults.Set([]);
        Assert.Equal(0, (int)phone.Request(Me)["code"]);
    }

    [Fact]
    public void An_unknown_protobuf_path_is_refused_inside_the_envelope()
    {
        // The refusal sits one layer down: pbResult is a Result message in base64, and its Code
        // holds the 404. A caller that looks only at the outer reply would miss it.
        var reply = phone.Call("NAServerReq", "pbRequest", new JObject { ["apiServiceType"] = 1, ["path"] = "no/such", ["parameters"] = new JObject { ["pbString"] = "" }, ["requestMethod"] = 0 });
        Assert.Equal(404, Result.Parser.ParseFrom(ByteString.FromBase64((string)reply["result"]["pbResult"])).Code);
    }

    [Fact]
    public async Task A_board_belongs_to_who_wrote_on_it()
    {
        const string contents = "api/proxy/order-api/orvane/merrow/assets/props_content_";
        JObject Board(string text) => new() { ["space_id"] = "20000001", ["object_id"] = "board", ["content"] = text };
        // Somebody else writes first, on a board in their own space. The phone may then neither
        // overwrite nor clean it, but can still list it with the first text intact.
        await phone.Core.Server.Request("20000001", "POST", contents + "update", Board("Mina was here"));
        Assert.NotEqual(0, (int)phone.Request(contents + "update", Board("mine now"), "POST")["code"]);
        Assert.NotEqual(0, (int)phone.Request(contents + "clean", Board(""), "POST")["code"]);
        Assert.Equal("Mina was here", (string)phone.Request(contents + "list", Board(""), "POST")["result"]["list"].Single()["content"]);

        // Nor does anybody write on what isn't in another's room yet.
        await Assert.ThrowsAsync<ServerError>(() => phone.Core.Server.Request("20000001", "POST", contents + "update", new JObject { ["space_id"] = "20000000", ["object_id"] = "7", ["content"] = "Mina was here" }));
    }

    [Fact]
    public async Task A_deleted_message_is_gone_for_who_deleted_it()
    {
        // Messages are sent with their content as JSON text, but the history returns it parsed,
        // hence the two steps down.
        string[] Words(JToken history) => [.. history.Select(m => (string)m["content"]["content"])];
        foreach (var text in new[] { "one", "two" })
            phone.Request("phone/chat/send", new JObject { ["targetId"] = "20000040", ["objectName"] = "RC:TxtMsg", ["content"] = Json.Text(new JObject { ["content"] = text }) }, "POST");
        var with = new JObject { ["targetId"] = "20000040" };
        // The history runs from newest to oldest, so index 0 is "two".
        var last = phone.Ask("phone/chat/history", with)[0]["messageId"];
        Assert.Equal(0, (int)phone.Request("phone/chat/forget", new JObject { ["messageId"] = last }, "POST")["code"]);
        // 20000001 has no part in this chat, and knowing the message's id isn't enough to forget
        // it.
        await Assert.ThrowsAsync<ServerError>(() => phone.Core.Server.Request("20000001", "POST", "phone/chat/forget", new JObject { ["messageId"] = last }));
        Assert.Equal(["one"], Words(phone.Ask("phone/chat/history", with)));
        // The list of chats must follow as well: its last message falls back to "one", the newest
        // that is left.
        Assert.Equal("one", (string)phone.Ask("phone/chats")[0]["content"]["content"]);
        // Forgetting works for one side only, so the other person still has both messages.
        Assert.Equal(["two", "one"], Words(await phone.Core.Server.Request("20000040", "GET", "phone/chat/history", new JObject { ["targetId"] = "20000000" })));
    }

    [Fact]
    public async Task Who_is_blocked_is_heard_no_more()
    {
        JObject Words(string to) => new() { ["targetId"] = to, ["objectName"] = "RC:TxtMsg", ["content"] = """{"content":"hello?"}""" };
        // The block is set by 20000001 against the phone's account, and it is the blocked side
        // whose sending fails. With block 0 the very same message goes through.
        await phone.Core.Server.Request("20000001", "POST", "phone/friends/block", new JObject { ["user_id"] = "20000000", ["block"] = 1 });
        Assert.NotEqual(0, (int)phone.Request("phone/chat/send", Words("20000001"), "POST")["code"]);
        await phone.Core.Server.Request("20000001", "POST", "phone/friends/block", new JObject { ["user_id"] = "20000000", ["block"] = 0 });
        Assert.Equal(0, (int)phone.Request("phone/chat/send", Words("20000001"), "POST")["code"]);
    }

    [Theory]
    [InlineData("\u200B\u2066", null)]
    [InlineData("\u3164 \u2800", null)]
    [InlineData(" Mo\u202Ena ", "Mona")]
    [InlineData("👩‍👩‍👧 नमस्ते", "👩‍👩‍👧 नमस्ते")]
    public void Names_can_be_seen(string written, string kept)
    {
        Assert.Equal(kept != null, (int)phone.Request("user/user/info/updateuserinfo", new JObject { ["nickname"] = written }, "POST")["code"] == 0);
        // "Sunny" is the name the account had before, and a refused change must leave it alone.
        Assert.Equal(kept ?? "Sunny", (string)phone.Ask("phone/account")["nickname"]);
    }

    [Fact]
    public void Numbered_pictures_become_a_moving_one()
    {
        var folder = Directory.CreateDirectory(Path.Combine(phone.Folder, "frames")).FullName;
        for (var i = 0; i < 3; i++) File.WriteAllBytes(Path.Combine(folder, $"frame_000{i}.png"), People.Portrait.Draw(i, 0));
        var output = Path.Combine(folder, "SequenceFrames.webp");
        Assert.Equal(0, (int)phone.Call("ImageService", "generateAndSaveWebpFromDirectory", new JObject { ["directoryPath"] = folder, ["outputPath"] = output })["code"]);
        using var codec = SkiaSharp.SKCodec.Create(output);
        // The frame count, the width and the third frame's duration in milliseconds are read from
        // the written file.
        Assert.Equal((3, 320, 56), (codec.FrameCount, codec.Info.Width, codec.FrameInfo[2].Duration));
        using var last = new SkiaSharp.SKBitmap(codec.Info);
        // Index 2 asks for the last frame, and decoding it shows that its pixels are there, not
        // just its header.
        Assert.Equal(SkiaSharp.SKCodecResult.Success, codec.GetPixels(codec.Info, last.GetPixels(), new SkiaSharp.SKCodecOptions(2)));
    }

    /// <summary>
    /// These kinds of message may not be sent by a person: the sender gets an error, and the
    /// receiver's history must hold no trace of it.
    /// </summary>
    [Theory]
    [InlineData("QV:UserStatus")]
    [InlineData("QV:RockPaperScissorsResult")]
    [InlineData("QV:ServerToUnityStatusIMMessage")]
    public void Nobody_speaks_for_the_server(string kind)
    {
        var message = new JObject { ["targetId"] = "20000000", ["objectName"] = kind, ["content"] = """{"accountState":3}""" };
        // GetResult rethrows the ServerError itself, whereas Wait would wrap it in an
        // AggregateException and Assert.Throws would not match.
        Assert.Throws<ServerError>(() => phone.Core.Server.Request("20000001", "POST", "phone/chat/send", message).GetAwaiter().GetResult());
        Assert.DoesNotContain(phone.Ask("phone/chat/history", new JObject { ["targetId"] = "20000001" }), m => (string)m["objectName"] == kind);
    }

    [Theory]
    [InlineData("/dev/zero")]
    [InlineData("file:///dev/zero")]
    [InlineData("//elsewhere/share/me.png")]
    public async Task Someones_picture_is_no_file_of_who_looks_at_it(string path)
    {
        // Setting such a path raises no error. What counts is the viewer's side, where the profile
        // comes back empty, so that no file or share is opened on the machine of whoever looks.
        await phone.Core.Server.Request("20000001", "POST", "phone/account/pictures", new JObject { ["aposepart"] = path });
        Assert.Equal("", (string)phone.Ask("phone/friends", new JObject { ["userIds"] = "20000001" })[0]["profile"]);
    }

    [Fact]
    public void A_file_emptied_by_a_power_cut_is_written_again()
    {
        // The same bytes and extension give the same path again. A Save that only checked whether
        // the file exists would therefore keep the emptied one, so its content has to count too.
        var path = phone.Core.Files.Save([1, 2, 3], "png");
        var file = phone.Core.Files.Find(path);
        File.WriteAllBytes(file, []);
        Assert.Equal(path, phone.Core.Files.Save([1, 2, 3], "png"));
        Assert.Equal([1, 2, 3], File.ReadAllBytes(file));
    }
}

/*
 * Checks that the server's database opens again after an earlier program wrote it or something
 * damaged it. OpenFormer builds a former store from an SQL script before the phone starts, and
 * Damage spoils a file while the phone is off or running. At each start StoreFate tells what was
 * found: a store that is well, one restored from its copy, or one begun anew. The store, its
 * ".copy" and its ".damaged" lie side by side in the data folder, and the tests look at these
 * files as well as at the answers.
 */
using System;
using System.IO;
using System.Linq;
using Host.Records;
using Host.Server;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

public sealed class StoreRescueTests
{
    static string StoreOf(TestPhone phone) => Path.Combine(phone.Folder, "data", "server.db");

    /// <summary>Starts twice with what an earlier program has left.</summary>
    static void OpenFormer(string store, Action<TestPhone> check)
    {
        using var phone = new TestPhone(content =>
        {
            TestRooms.Furnish(content);
            var data = Directory.CreateDirectory(Path.Combine(content, "..", "data")).FullName;
            // Without pooling the file is really closed at the end of the block. A pooled
            // connection could still hold it when the phone opens it.
            using var connection = new SqliteConnection($"Data Source={Path.Combine(data, "server.db")};Pooling=False");
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Inside", store + ".sql"));
            command.ExecuteNonQuery();
        });
        // The second round shows that the first opening, which may change the store, has left one
        // that opens well again and has lost nothing.
        for (var start = 0; start < 2; start++)
        {
            Assert.Equal(StoreFate.Well, phone.Core.StoreFate);
            check(phone);
            phone.Restart();
        }
    }

    [Fact]
    public void The_first_store_opens_with_all_that_was_in_it() => OpenFormer("first-store", phone =>
    {
        Assert.Equal("Robin", (string)phone.Ask("phone/account")["nickname"]);
        // Single also makes sure that the forty friends of a new phone are not added to a store
        // that already has its own.
        Assert.Equal("Mimi", (string)phone.Ask("phone/friends").Single()["notename"]);
        Assert.Contains("game night?", phone.Ask("phone/chats").ToString());
        Assert.Contains("top_hoodie", phone.Request("api/proxy/user/info/getloginuserdress").ToString());
    });

    [Fact]
    public void A_store_with_the_first_rooms_and_posts_opens_with_all_that_was_in_it() => OpenFormer("rooms-store", phone =>
    {
        const string Me = "20000000";
        JToken Post(string path, object parameters) => phone.Core.Server.Request(Me, "POST", "api/proxy/" + path, JObject.FromObject(parameters)).GetAwaiter().GetResult();
        Assert.Equal("Marco", (string)phone.Ask("phone/friends").Single()["nickname"]);
        var room = Post("userspace/mile/get_space_data", new { target_user_id = Me, from_space_id = "", from = 1 });
        // The things have to come in this order, each with its own place.
        Assert.Equal([("table", 0), ("lamp", 1), ("chair", 11)],
            room["space_info"]["all_furniture_infos"].Select(thing => ((string)thing["asset_id"], (int)thing["position"]["x"])));
        var posts = phone.Ask("phone/posts", new JObject { ["user_id"] = Me }).Select(post => Records.Post.Read((JObject)post));
        // The later post comes first, and the one like has to stay with the post it was given to.
        Assert.Equal([("a photo", 0), ("first day here", 1)], posts.Select(post => (post.Text, (int)post.Likes)));
        Assert.Contains("post_sway", Post("moments/showoff/recent", new { content_userid = Me }).ToString());
    });

    [Theory]
    [InlineData("noise", true, StoreFate.Restored)]
    [InlineData("empty", true, StoreFate.Restored)]
    [InlineData("gone", true, StoreFate.Restored)]
    [InlineData("no store", true, StoreFate.Restored)]
    [InlineData("noise", false, StoreFate.BegunAnew)]
    [InlineData("gone", false, StoreFate.BegunAnew)]
    public void A_damaged_store_is_put_aside_and_its_copy_takes_over(string damage, bool hasCopy, StoreFate fate)
    {
        using var phone = new TestPhone();
        phone.Ask("phone/post", new JObject { ["content_text"] = "keep me" });
        var file = StoreOf(phone);
        // The action runs while the phone is off, when nothing holds the files. By then the copy
        // has the post made above, as the cases with a copy expect it back.
        phone.Restart(() =>
        {
            if (!hasCopy) File.Delete(file + ".copy");
            Damage(file, damage);
        });
        Assert.Equal(fate, phone.Core.StoreFate);
        // Only a file with something in it is put aside. After "empty" and "gone" there is nothing
        // to keep, so no ".damaged" may appear.
        Assert.Equal(damage is "noise" or "no store", File.Exists(file + ".damaged"));
        Assert.Equal(hasCopy, phone.Ask("phone/posts").ToString().Contains("keep me"));
        // The store that took over has to be a lasting one: the next start finds it well and does
        // not rescue again.
        phone.Restart();
        Assert.Equal(StoreFate.Well, phone.Core.StoreFate);
    }

    [Fact]
    public void Damage_met_on_the_way_refuses_the_request_and_is_told_once()
    {
        using var phone = new TestPhone();
        phone.Restart();
        var told = 0;
        // Subscribed after the restart, on the same Core that answers the requests below.
        phone.Core.Server.Damaged += () => told++;
        // Another one's change makes it read the file again.
        using (var other = new Store(StoreOf(phone))) other.Run($"create table other(name text)");
        // The phone is running here, so the damage meets it in the middle of its work and not at a
        // start.
        Damage(StoreOf(phone), "noise");
        foreach (var path in new[] { "phone/posts", "phone/chats", "phone/friends" })
            Assert.Equal(ServerError.Broken, Assert.Throws<ServerError>(() => phone.Ask(path)).Code);
        // Three requests were refused, but the event may come only once.
        Assert.Equal(1, told);
        phone.Restart();
        Assert.Equal(StoreFate.Restored, phone.Core.StoreFate);
        Assert.NotEmpty(phone.Ask("phone/friends"));
    }

    [Fact]
    public void Damaged_preferences_are_put_aside()
    {
        using var phone = new TestPhone();
        // Plain text is no database. The phone has to start in spite of it, and what the server
        // stores has to be there still.
        phone.Restart(() => File.WriteAllText(Path.Combine(phone.Folder, "data", "preferences.db"), "These are not the tables that you are looking for."));
        Assert.NotEmpty(phone.Ask("phone/friends"));
    }

    [Fact]
    public void Pictures_of_former_looks_go_at_the_next_start_unless_something_names_them()
    {
        using var phone = new TestPhone();
        var files = Enumerable.Range(0, 3).Select(i => phone.Core.Files.Save([(byte)i], "png")).ToList();
        foreach (var (file, i) in files.Select((file, i) => (file, i)))
        {
            // The looks alternate between one thing worn and two, so each save differs from the
            // one before and gets its own picture.
            var look = new JObject { ["user_profile"] = Outfit.Of(i % 2 == 0 ? ["12"] : ["12", "21"]).Write() };
            phone.Ask("user/user/info/saveprofile", new JObject { ["user_profile"] = new JObject { ["profile"] = look.ToString() } });
            phone.Ask("phone/account/pictures", new JObject { ["entirety"] = file });
        }
        // This post is all that still names the second picture once the third has replaced it.
        phone.Ask("phone/post", new JObject { ["content_text"] = "me", ["image_url"] = files[1] });
        // Nothing goes while the phone runs; the pictures of former looks are still found until
        // the restart.
        Assert.All(files, file => Assert.NotNull(phone.Core.Files.Find(file)));
        phone.Restart();
        // The first picture belongs to a former look and nothing names it, so it goes. The second
        // is kept by the post, and the third is the present look.
        Assert.Equal([false, true, true], files.Select(file => phone.Core.Files.Find(file) != null));
    }

    static void Damage(string file, string kind)
    {
        switch (kind)
        {
            case "noise":
                // Sharing for reading and writing lets this open a file that the running phone
                // also has open.
                using (var stream = new FileStream(file, FileMode.Open, FileAccess.Write, FileShare.ReadWrite))
                {
                    // The first 4096 bytes stay as they are, so the file still begins like a
                    // database and the damage shows only further in. The file has to be longer
                    // than that, or the length would be negative. The fixed seed makes the same
                    // noise in each run.
                    var noise = new byte[stream.Length - 4096];
                    new Random(3).NextBytes(noise);
                    stream.Position = 4096;
                    stream.Write(noise);
                }
                break;
            case "empty":
                File.WriteAllText(file, "");
                break;
            case "no store":
                // Not empty, but without the header of a database, so it cannot be opened as one.
                File.WriteAllText(file, new string('x', 9000));
                break;
            // "gone" comes here, and so would any misspelt kind.
            default:
                File.Delete(file);
                break;
        }
    }
}

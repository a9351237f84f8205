/*
 * Runs a phone server on a temporary folder with a written catalogue, a test clock and four
 * registered people, and records the room changes it pushes to them. The constructor writes the
 * catalogue, opens log and file server, starts the server and then makes the people through
 * ordinary requests. The helpers turn short calls into such requests and block until the answer is
 * there. Pushes go through the store's AfterCommit to Hear, which unpacks them into Told, and News
 * reads and empties that list. Restart replaces store and server on the same folder, while clock,
 * log, file server and Told carry on.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using Google.Protobuf;
using Host.Bridge;
using Host.Server;
using Host.Services;
using Newtonsoft.Json.Linq;

namespace Host.Tests.Inside;

/// <summary>The server with four people and a small catalogue, and everything that it tells them.</summary>
sealed class TestRooms : IDisposable
{
    /// <summary>
    /// Bob and Cat become friends of Ann in the constructor. Dan is registered but befriends nobody
    /// there, so he can play the stranger.
    /// </summary>
    public const string Ann = "1001", Bob = "1002", Cat = "1003", Dan = "1004";
    /// <summary>
    /// Ask puts this before the action: "enter_out" is posted to
    /// "api/proxy/userspace/mile/enter_out".
    /// </summary>
    const string Mile = "api/proxy/userspace/mile/";

    public readonly TestClock Clock = new();
    /// <summary>
    /// Entries stand in the order they were heard, including any from the constructor's own
    /// requests. Call News first if a test is to see only its own effects.
    /// </summary>
    public readonly List<(string User, JObject Change)> Told = [];
    readonly string folder = Directory.CreateTempSubdirectory("rooms").FullName;
    readonly HostLog log;
    readonly FileServer files;
    PhoneServer server;

    /// <summary>
    /// Restart disposes the store and puts another here, so a reference taken before a restart must
    /// not be used after it.
    /// </summary>
    public Store Store { get; private set; }

    public FileServer Files => files;

    /// <summary>What is written here counts after a restart.</summary>
    public string Catalogue => Path.Combine(folder, "content", "server");

    public TestRooms()
    {
        // The catalogue files count from a start on, so they have to be written before Start.
        Furnish(Path.Combine(folder, "content"));
        log = new(folder);
        // Made here and not in Start, so that the same log and file server last through every
        // Restart.
        files = new(folder, Path.Combine(folder, "content"), 0, log);
        Start();
        foreach (var user in new[] { Ann, Bob, Cat, Dan }) Post(user, "phone/account/register", new { nickname = "N" + user });
        foreach (var friend in new[] { Bob, Cat }) Befriend(Ann, friend);
    }

    /// <summary>
    /// Friendship takes a follow in each direction, as two requests by two people. For a one-sided
    /// follow, post "phone/follow" directly.
    /// </summary>
    public void Befriend(string one, string other)
    {
        Post(one, "phone/follow", new { user_id = other });
        Post(other, "phone/follow", new { user_id = one });
    }

    /// <summary>Writes the small catalogue.</summary>
    public static void Furnish(string content)
    {
        var catalogue = Directory.CreateDirectory(Path.Combine(content, "server")).FullName;
        // The pieces differ in the traits that tests need: the table carries and the lamp may
        // stand on top, the sofa has two seats and no price, and the wardrobe costs ten times the
        // chair. The set has a price of its own, 50, which is not the sum of its parts.
        File.WriteAllText(Path.Combine(catalogue, "furniture.json"), """
            {"pieces": [
                {"id": "chair", "name_key": "Chair", "category": "seat", "size": [4, 5, 4], "seats": 1, "price": 10},
                {"id": "sofa", "name_key": "Sofa", "category": "seat", "size": [8, 5, 4], "seats": 2},
                {"id": "table", "name_key": "Table", "category": "table", "size": [5, 3, 5], "carries": true},
                {"id": "lamp", "name_key": "Lamp", "category": "lamp", "size": [2, 6, 2], "on_top": true},
                {"id": "picture", "name_key": "Picture", "category": "picture", "size": [1, 4, 5], "hangs": true},
                {"id": "wardrobe", "name_key": "Wardrobe", "category": "shelf", "size": [4, 8, 3], "price": 100},
                {"id": "stripes", "name_key": "Stripes", "category": "wall", "kind": "wallleft", "size": [0, 0, 0], "price": 10},
                {"id": "firework_peony", "name_key": "Peony", "category": "fireworks", "kind": "fireworks", "size": [2, 3, 2], "price": 10},
                {"id": "stick_snow", "name_key": "Snow", "category": "weather", "kind": "weatherstick", "size": [2, 3, 2], "price": 10},
                {"id": "food_flowers", "name_key": "Flower food", "category": "fertilizer", "kind": "flowerFertilizer", "size": [2, 3, 2], "price": 10},
                {"id": "shell_murmur", "name_key": "Shell", "category": "murmur", "kind": "lullen", "size": [2, 2, 2], "price": 10},
                {"id": "rug", "name_key": "Rug", "category": "rug", "size": [10, 0, 10]}],
             "sets": [{"id": "tea", "name_key": "Tea", "category": "set", "price": 50, "parts": ["table", "chair"]}]}
            """);
        File.WriteAllText(Path.Combine(catalogue, "records.json"), """
            {"records": [{"id": "tram", "title": "Tram", "picture": "server/tram.png", "sound": "server/tram.wav", "seconds": 40}]}
            """);
        File.WriteAllText(Path.Combine(catalogue, "menus.json"), """
            {"room_status": {"menus": [{"id": 7, "items": [{"asset_id": "asleep", "name_key": "Asleep", "price": 0}]}]},
             "chat_background": {"menus": [{"id": 1, "items": [{"asset_id": "room", "card": {"card_type": "free"}}, {"asset_id": "sea", "card": {"card_type": "vip"}}]}]}}
            """);
        // Series 1 has one prize of each rarity from 100 to 400, while series 4 has a single
        // prize, so a draw from it has only one possible outcome.
        File.WriteAllText(Path.Combine(catalogue, "boxes.json"), """
            {"series": [{"id": 1, "category": 1, "name": "sweets", "colour": "F2879B", "prizes": [
                {"id": "101", "name": "waffle", "rarity": 100, "pieces": ["suit_waffle"]}, {"id": "102", "name": "cake", "rarity": 200, "pieces": ["suit_cake"]},
                {"id": "103", "name": "ginger", "rarity": 300, "pieces": ["suit_ginger"]}, {"id": "104", "name": "fairy", "rarity": 400, "pieces": ["suit_fairy"]}]},
                {"id": 4, "category": 3, "name": "luck", "colour": "E3A63A", "prizes": [{"id": "401", "name": "clover", "rarity": 200, "pieces": ["suit_clover"]}]}],
             "kept": {"hair_bob": "hair", "eyes_round": "eyes"}}
            """);
        File.WriteAllText(Path.Combine(catalogue, "flowers.json"), """
            {"kinds": [{"id": "daisy", "name_key": "Daisy", "level": "B", "price": 10}, {"id": "tulip", "name_key": "Tulip", "level": "B", "price": 10},
                {"id": "rose", "name_key": "Rose", "level": "S", "price": 80}]}
            """);
        // The lamp at (1, 1) shares its ground with the 5 by 5 table at (0, 0), which gives the
        // tests a thing on top of another. There are two chairs and two pictures, of which Thing
        // finds the one listed first.
        File.WriteAllText(Path.Combine(catalogue, "rooms.json"), """
            {"rooms": [{"name": "start", "colours": ["F0E0D0", "E0D0C0", "C0A080", "C0E0F0"], "things": [
                {"what": "table", "at": {"x": 0, "z": 0}}, {"what": "lamp", "at": {"x": 1, "z": 1}}, {"what": "chair", "at": {"x": 6, "z": 0}}, {"what": "sofa", "at": {"x": 0, "z": 6}, "turn": 90},
                {"what": "rug", "at": {"x": 5, "z": 5}}, {"what": "chair", "at": {"x": 7, "z": 1}},
                {"what": "picture", "at": {"x": 11, "y": 8}, "side": 4}, {"what": "picture", "at": {"z": 11, "y": 8}, "side": 1}]},
                {"name": "two", "colours": ["F0E0D0"], "things": [{"what": "sofa", "at": {"x": 0, "z": 0}}, {"what": "table", "at": {"x": 20, "z": 0}}, {"what": "chair", "at": {"x": 27, "z": 0}}]}]}
            """);
    }

    /// <summary>
    /// Used for the first start and for each restart. Catalogue and Texts are made anew over the
    /// content folder, and the store opens the same server.db.
    /// </summary>
    void Start()
    {
        Store = new(Path.Combine(folder, "server.db"));
        var loop = new HostLoop(Clock, log.Write);
        var content = Path.Combine(folder, "content");
        // Random has the same seed at each start, so its draws repeat from run to run. Push looks
        // up the Store property when it is called, so after a restart it uses the new store.
        server = new(new ServerTools
        {
            Store = Store, Files = files, Catalogue = new(content, log), Texts = new(content, new Account(new KeyValueStore(folder)), log), Log = log, Loop = loop, Clock = Clock, Random = new(1),
            Push = (user, push) => Store.AfterCommit(() => Hear(user, push)),
        });
    }

    public void Restart()
    {
        // The old store has to let go of server.db before Start opens it again. What was only in
        // the old server's memory is lost, and what the database holds remains.
        Store.Dispose();
        Start();
    }

    /// <summary>Changes of a room as the 3D part unpacks them.</summary>
    void Hear(string user, Push push)
    {
        // Pushes of other services, and those without inner content, are no room changes and are
        // passed over.
        if (push is not Push.Call { Service: "UnityIM" } call || call.Parameters["content"]["content"] == null) return;
        var content = (string)call.Parameters["content"]["content"];
        // Here the content is plain words and not JSON, so it must not reach the parser. It is
        // kept under msgName, where News finds it: "hello" told to Bob reads "1002:hello".
        if ((string)call.Parameters["objectName"] == "RC:TxtMsg")
        {
            Told.Add((user, new() { ["msgName"] = content }));
            return;
        }
        var message = (JObject)Json.Parse(content);
        // Without gzip_data the message itself is the one change.
        if (message["gzip_data"] == null)
        {
            Told.Add((user, message));
            return;
        }
        // Base64, then gzip, then JSON: each object in opt_list becomes an entry of its own, so
        // one push with three changes adds three entries.
        using var packed = new GZipStream(new MemoryStream(Convert.FromBase64String((string)message["gzip_data"])), CompressionMode.Decompress);
        using var text = new StreamReader(packed);
        foreach (var change in Json.Parse(text.ReadToEnd())["opt_list"].OfType<JObject>()) Told.Add((user, change));
    }

    /// <summary>What each was told since the last question, as "user:type".</summary>
    public string[] News()
    {
        // Sorted, so that a test doesn't depend on the order of the pushes, but duplicates stay
        // visible. A change with opt_type 8 told to Ann reads "1001:8".
        var news = Told.Select(t => $"{t.User}:{t.Change["opt_type"] ?? t.Change["msgName"]}").Order().ToArray();
        Told.Clear();
        return news;
    }

    /// <summary>
    /// GetResult throws the server's own exception and not an AggregateException around it, so
    /// tests can assert on its type.
    /// </summary>
    public JToken Post(string user, string path, object parameters) => server.Request(user, "POST", path, JObject.FromObject(parameters)).GetAwaiter().GetResult();

    public IMessage Send(string user, string path, IMessage question) => server.Request(user, path, question.ToByteArray()).GetAwaiter().GetResult();

    public JObject Ask(string user, string action, object parameters) => (JObject)Post(user, Mile + action, parameters);

    public JObject Room(string viewer, string owner = Ann) => Ask(viewer, "get_space_data", new { target_user_id = owner, from_space_id = "", from = 1 });

    /// <summary>
    /// Entering and leaving are the same action and differ only in event_type. The owner's id
    /// serves both as the space and as the target user.
    /// </summary>
    public JObject Enter(string user, string space = Ann) => Ask(user, "enter_out", new { event_type = "enter", space_id = space, is_stare = 0, timeout_enter = 0, target_user_id = space });

    public JObject Leave(string user, string space = Ann) => Ask(user, "enter_out", new { event_type = "out", space_id = space, is_stare = 0, timeout_enter = 0, target_user_id = space });

    /// <summary>
    /// The changes go up in one request, in the order given, and the space is Ann's whoever the
    /// user is.
    /// </summary>
    public JObject Change(string user, params (int Type, object Data)[] changes) =>
        Ask(user, "change_upload", new { space_id = Ann, opt_userid = user, opt_list = changes.Select(c => new { opt_type = c.Type, opt_data = c.Data }) });

    /// <summary>
    /// The thing is a key inside interacted_by and known only at run time, hence a dictionary where
    /// the rest are anonymous types.
    /// </summary>
    public JObject Sit(string user, string thing, int seat = 0) =>
        Change(user, (8, new { userid = user, interact_type = 1, interacted_by = new Dictionary<string, object> { [thing] = new { interact_furniture_pos_index = seat, interact_furniture_anim_index = 0 } } }));

    /// <summary>The id of the first thing of that kind.</summary>
    public string Thing(string asset) => (string)Room(Ann)["space_info"]["all_furniture_infos"].First(t => (string)t["asset_id"] == asset)["object_id"];

    public void Dispose()
    {
        // Store, file server and log are closed before the folder goes, because some systems
        // refuse to delete open files. The log comes last of the three, as the file server was
        // given it.
        Store.Dispose();
        files.Dispose();
        log.Dispose();
        Directory.Delete(folder, true);
    }
}

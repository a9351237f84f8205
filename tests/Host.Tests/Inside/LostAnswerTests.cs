/*
 * Tries each kind of change twice over: once undisturbed, to learn how far it moves a count in the
 * database, and once with the answer delayed beyond the phone's patience and the same request sent
 * again. The retried change must move the count exactly as far as the undisturbed one. Each Wish
 * joins a path, a maker of parameters and a count, and the one test walks through them all on the
 * same phone, so the changes add up and only differences are compared.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Host.Server;
using Host.Services;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>The server has done its part, but the phone never heard of it, and the person tries again.</summary>
public sealed class LostAnswerTests : IDisposable
{
    const string Me = Account.DemoUser, Us = "api/proxy/userspace/", Friend = "20000001";
    const double Timeout = 10;

    readonly TestPhone phone = new(TestRooms.Furnish);

    public void Dispose() => phone.Dispose();

    /// <param name="Make">What is wanted; another thing each time.</param>
    /// <param name="Count">What there is of it.</param>
    sealed record Wish(string Path, Func<int, object> Make, Func<long> Count);

    /// <summary>
    /// Reads the database file through a store of its own while the server is running. The question
    /// must yield a row, which count(*) does even when nothing matches.
    /// </summary>
    long Row(Sql question)
    {
        using var store = new Store(Path.Combine(phone.Options.DataFolder, "server.db"));
        return store.First(question)!.Value.Number(0);
    }

    /// <summary>
    /// Buys one piece and takes the highest object id of that kind as the new one.
    /// </summary>
    string Own(string asset)
    {
        phone.Ask("phone/buy", JObject.FromObject(new { items = new[] { new { item_id = "sku_" + asset, count = 1, snapshot_id = "" } } }));
        return Row($"select max(object_id) from owned where user = {Me} and asset = {asset}").ToString();
    }

    long Owned() => Row($"select count(*) from owned where user = {Me}");

    /// <summary>There is another one like it, which may not go, too.</summary>
    object Use(string asset) => new { space_id = Me, object_id = (Own(asset), Own(asset)).Item1, asset_id = asset, extra = new { Direction = 1 } };

    /// <summary>
    /// Make is given 1 and then 2, so the second wish isn't mistaken for a repetition of the first.
    /// Some makers change the database themselves, by buying things or by setting the pollen to 20,
    /// so Count has to be read after Make. A count may also fall: using up a firework gives -1.
    /// </summary>
    Wish[] Wishes =>
    [
        new(Us + "prop/consume", _ => Use("firework_peony"), Owned),
        new(Us + "prop/consume", _ => Use("stick_snow"), Owned),
        new(Us + "note_v2/add", i => new { target_userid = Friend, content = "hello " + i, color = "#FFCC00" }, () => Row($"select count(*) from room_note")),
        new(Us + "bubble/add", i => new { space_id = Me, content = "line " + i }, () => Row($"select count(*) from room_line")),
        new(Us + "mutter/add", i => new { space_id = Me, object_id = Own("shell_murmur"), content = "murmur " + i }, () => Row($"select count(*) from murmur")),
        new(Us + "color/add", i => new { color = new { r = i, g = 0, b = 0, a = 255 } }, () => Row($"select count(*) from room_colour")),
        new(Us + "imagewall/add", i => new { space_id = Me, wall_id = "wall", image_path = new[] { $"http://photos/{i}.png" } }, () => Row($"select count(*) from wall_picture")),
        new(Us + "flower/pollen_change", i => new { asset_id = "daisy", have_num = Row($"insert or replace into pollen values({Me}, 'daisy', 20) returning count") }, Owned),
        new("api/proxy/economy-go/userspace/save", i => new { thumb_path = i + ".png", user_space = new { look = i } }, () => Row($"select count(*) from room_look")),
        new("api/proxy/order-api/orvane/merrow/purchase/goods_purchase_mix", _ => new { order_info = new[] { Bed() } }, () => Row($"select plots from garden where space = {Me}")),
        new("api/proxy/content-core-server/echo/publish",
            i => new { show_off_id = 0, content_user_id = Friend, echo_type = 3, show_data = new { final_text = "answer " + i }, action_data = new { } }, () => Row($"select count(*) from echo")),
    ];

    /// <summary>
    /// The offer is asked for anew each time, so that a purchase names the sku and the snapshot
    /// that hold at that moment.
    /// </summary>
    object Bed()
    {
        var offer = phone.Request(Us + "growth/pay_upgrade_conf")["result"]!;
        return new { item_id = (string)offer["sku_id"], cnt = 1, snapshot_id = (string)offer["snapshot_id"] };
    }

    /// <summary>
    /// The delay is 11 seconds and 10.5 have run when the phone has given up. With true, another
    /// second passes first and the late request comes due before the retry. With false, the retry
    /// goes ahead and the late one comes due in the second after it.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_tries_again_has_done_it_once(bool isServedBefore)
    {
        phone.Request(Us + "mile/get_space_data", JObject.FromObject(new { target_user_id = Me, from_space_id = "", from = 1 }), "POST");
        phone.Request(Us + "mile/enter_out", JObject.FromObject(new { event_type = "enter", space_id = Me, is_stare = 0, target_user_id = Me }), "POST");
        phone.Ask("phone/purse");
        var wrong = new List<string>();
        foreach (var wish in Wishes)
        {
            var first = JObject.FromObject(wish.Make(1));
            var before = wish.Count();
            var answer = phone.Request(wish.Path, first, "POST");
            var once = wish.Count() - before;

            // Made once and sent twice, since the retry has to be the very same request. Calling
            // Make again would buy other things.
            var again = JObject.FromObject(wish.Make(2));
            before = wish.Count();
            phone.Core.Server.Faults.Set(new JObject { ["path"] = wish.Path, ["delay"] = Timeout + 1 });
            var lost = phone.Send("NAServerReq", "request", new JObject { ["path"] = wish.Path, ["parameters"] = again, ["timeout"] = Timeout }, new JObject { ["method"] = "POST" });
            phone.Run(Timeout + 0.5);
            // The fault is lifted before the retry, which would otherwise be delayed as well.
            phone.Core.Server.Faults.Set([]);
            if (isServedBefore) phone.Run(1);
            var second = phone.Request(wish.Path, again, "POST");
            phone.Run(1);
            // A missing reply counts as code 0 and so as wrong, because the phone must have been
            // told of the timeout. Failures are gathered, so one run names all the paths that go
            // wrong.
            if ((int)answer["code"] != 0 || (int)(phone.Reply(lost)?["code"] ?? 0) != ServerError.TimedOut || (int)second["code"] != 0 || wish.Count() - before != once)
                wrong.Add($"{wish.Path}: {answer["code"]} {answer["msg"]}, {phone.Reply(lost)?["code"]}, {second["code"]} {second["msg"]}; {wish.Count() - before} instead of {once}");
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }
}

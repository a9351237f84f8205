/*
 * Checks what a newly registered person gets: an outfit picked from a questionnaire, greetings
 * from friends, and an account that lasts once registration is finished. The tests share a phone
 * whose content folder is filled with a small invented catalogue, so the expected outfits can be
 * worked out by hand. A test calls the core or a service, lets phone time pass with Run, and then
 * reads accounts, friends and chats back through the server. Registration completes when the phase
 * is set to 0, and the sign-in after it brings the greetings.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Host.Bridge;
using Host.Services;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

public sealed class NewcomerTests : IDisposable
{
    const string GetLook = "api/proxy/user/external/faq/get_assets";

    /// <summary>
    /// The catalogue is written by the callback that gets the content folder. Changing a garment,
    /// price or look here changes what the outfit test may expect.
    /// </summary>
    readonly TestPhone phone = new(content =>
    {
        JObject Look(int gender, params string[] wears) => new()
        {
            ["gender"] = gender, ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = new JArray(wears) } },
            ["facial"] = new JArray(), ["sticker"] = new JArray(),
            ["color_info"] = new JArray(new JObject { ["tag"] = "HairColor", ["select_color"] = "#112233" },
                new JObject { ["tag"] = "SkinColor", ["select_color"] = "#445566" }),
        };
        string[] things = ["brows", "eyes", "hair", "top_heart", "top_hoodie", "top_star", "top_cardigan", "top_dear", "top_twin",
            "bottom_jeans", "bottom_skirt", "shoes"];
        // The four friends' looks are the ones with top_twin, so a newcomer wearing it would look
        // like a friend.
        var looks = new JArray(Look(2, "brows", "eyes", "hair", "top_heart", "bottom_skirt", "shoes"));
        // Friends who welcome one wear these.
        for (var friend = 0; friend < 4; friend++) looks.Add(Look(friend % 2 + 1, "brows", "eyes", "hair", "top_twin", "shoes"));
        // Five tops for either gender, with the bottom fixed by gender. Without top_dear, which
        // costs 100, four free tops remain to choose from.
        foreach (var gender in new[] { 1, 2 })
            foreach (var top in new[] { "top_heart", "top_hoodie", "top_star", "top_cardigan", "top_dear" })
                looks.Add(Look(gender, "brows", "eyes", "hair", top, gender == 2 ? "bottom_skirt" : "bottom_jeans", "shoes"));
        Directory.CreateDirectory(Path.Combine(content, "server"));
        File.WriteAllText(Path.Combine(content, "server", "dress.json"), new JObject
        {
            ["menus"] = new JArray(new JObject
            {
                ["id"] = 1, ["wear"] = "dress",
                ["items"] = new JArray(things.Select(id => new JObject { ["asset_id"] = id, ["price"] = id == "top_dear" ? 100 : 0 })),
            }),
            ["looks"] = looks,
        }.ToString());
    });

    public void Dispose() => phone.Dispose();

    string Look(string letters)
    {
        // Letters become numbered answers: "BA" gives question "1" option "B" and question "2"
        // option "A". An empty string sends an empty list.
        var answers = new JArray(letters.Select((letter, i) =>
            new JObject { ["question_id"] = (i + 1).ToString(), ["option"] = letter.ToString() }));
        return string.Join(' ', phone.Request(GetLook, new JObject { ["answer"] = answers }, "POST")["result"]["asset_list"]);
    }

    [Theory]
    [InlineData(2, "bottom_skirt")]
    [InlineData(1, "bottom_jeans")]
    public void The_first_look_is_whole_free_and_fits_gender_and_answers(int gender, string bottom)
    {
        phone.Request("user/user/info/updateuserinfo", new JObject { ["gender"] = gender }, "POST");
        var all = new HashSet<string>();
        // The 16 masks run through all combinations of four letters. Bit i set means B for
        // question i + 1, so mask 5 gives "BABA".
        for (var mask = 0; mask < 16; mask++)
        {
            var letters = string.Concat(Enumerable.Range(0, 4).Select(i => (mask >> i & 1) == 0 ? 'A' : 'B'));
            var look = Look(letters);
            all.Add(look);
            Assert.Contains(bottom, look);
            Assert.DoesNotContain("top_dear", look);
            Assert.DoesNotContain("top_twin", look);
            // Flips one letter at a time, so each single answer must matter to the result.
            for (var i = 0; i < 4; i++)
                Assert.NotEqual(look, Look(letters[..i] + (letters[i] == 'A' ? 'B' : 'A') + letters[(i + 1)..]));
        }
        // The upper bound is the number of free tops: heart, hoodie, star and cardigan.
        Assert.InRange(all.Count, 3, 4);
        Assert.Equal(Look("BABB"), Look(""));
        Assert.NotEqual(Look("BBBB"), Look("ABBB"));
    }

    [Fact]
    public void Who_leaves_before_all_have_greeted_them_hears_from_the_others_later()
    {
        // The task is not awaited, because registration moves on as Run turns the phone's frames.
        _ = phone.Core.Register();
        phone.Run(1);
        phone.Call("NativeAccountService", "updateUserInfo", new JObject { ["register_flow_blocking_phase"] = 0 });
        phone.Core.SignIn(phone.Core.Account.UserId);
        phone.Run(8);
        Assert.Single((JArray)phone.Ask("phone/chats"));
        // After 8 seconds one friend has written. The restart cuts off the rest, and the two
        // missing greetings must still come, without a second one from the first friend.
        phone.Restart();
        phone.Run(60);
        Assert.Equal([1, 1, 1], phone.Ask("phone/chats").Select(chat => (int)chat["unread"]));
    }

    [Fact]
    public void A_new_person_goes_on_where_they_were_and_is_greeted_once_they_are_done()
    {
        var isNew = phone.Core.Register();
        phone.Run(1);
        // Result is read after Run, since reading it from an unfinished task would block the
        // thread that has to drive the phone.
        Assert.True(isNew.Result);
        var id = phone.Core.Account.UserId;
        phone.Call("NativeAccountService", "updateUserInfo", new JObject { ["register_flow_blocking_phase"] = 3 });
        phone.Restart();
        phone.Run(60);
        // Phase 3 survives the restart, and a minute passes without friends because registration
        // isn't finished.
        Assert.Equal((id, 3, 0), (phone.Core.Account.UserId, phone.Core.Account.Phase, ((JArray)phone.Ask("phone/friends")).Count));
        phone.Call("NativeAccountService", "updateUserInfo", new JObject { ["register_flow_blocking_phase"] = 0 });
        phone.Core.SignIn(id);
        phone.Run(60);
        Assert.Equal((3, 3), (((JArray)phone.Ask("phone/friends")).Count, ((JArray)phone.Ask("phone/chats")).Count));
        Assert.All((JArray)phone.Ask("phone/chats"), chat => Assert.Equal(1, (int)chat["unread"]));
        phone.Call("NativeAccountService", "nativeLogout");
        Assert.Equal("", phone.Core.Account.UserId);
        Assert.Contains(id, phone.Core.Account.Known);

        // Only the first one to look around does so as the demo user.
        foreach (var isFirst in new[] { true, false })
        {
            _ = phone.Core.LookAround();
            phone.Run(60);
            Assert.Equal((isFirst, 0), (phone.Core.Account.UserId == Account.DemoUser, phone.Core.Account.Phase));
            Assert.Equal(isFirst, ((JArray)phone.Ask("phone/friends")).Count > 3);
            phone.Call("NativeAccountService", "nativeLogout");
        }

        // Who goes back before the end was never here.
        _ = phone.Core.Register();
        phone.Run(1);
        // Kept before logging out, which empties UserId.
        var left = phone.Core.Account.UserId;
        phone.Call("NativeAccountService", "nativeLogout");
        phone.Run(1);
        // GetResult throws the ServerError itself, where Result would wrap it in an
        // AggregateException and fail the check.
        Assert.Throws<Host.Server.ServerError>(() => phone.Core.Server.Request(left, "GET", "phone/account").GetAwaiter().GetResult());
        Assert.Equal(id, (string)phone.Core.Server.Request(id, "GET", "phone/account").GetAwaiter().GetResult()["userid"]);
    }
}

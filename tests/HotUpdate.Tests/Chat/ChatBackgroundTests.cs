/*
 * Checks the background requests of ImBackgroundNet against a faked server: saving for one chat or
 * for all, the notice after a failed save, and the list for the page. The calls are asynchronous,
 * so each test lets Until run to the task's completion before it reads Result.
 */
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Chat;

public class ChatBackgroundTests : FeatureTest
{
    readonly List<JToken> saved = [];

    public ChatBackgroundTests() => MainThread.Adopt();

    /// <summary>
    /// A named friend gives type 1 with the friend's own id, an empty one gives type 4 with the id
    /// "all".
    /// </summary>
    [Theory]
    [InlineData("ana", 1, "ana")]
    [InlineData("", 4, "all")]
    public void A_background_is_kept_for_one_chat_or_for_all(string friend, int kind, string chat)
    {
        OnServer(ImBackgroundNet.SetBackgroundUrl, p =>
        {
            saved.Add(p);
            return new { };
        });
        var saving = new ImBackgroundNet().SetBackground("meadow", friend, "#FFFFFF");
        Until(() => saving.IsCompleted);
        Assert.True(saving.Result);
        Assert.Equal((kind, chat), ((int)saved[0]["conv_type"], (string)saved[0]["conv_id"]));
    }

    [Fact]
    public void The_user_hears_of_a_background_that_could_not_be_saved()
    {
        // The test sets up no answer for the save, so the request fails; SetBackground reports
        // that as false and the user is told through the host.
        var saving = new ImBackgroundNet().SetBackground("meadow", "ana", "#FFFFFF");
        Until(() => saving.IsCompleted);
        Assert.False(saving.Result);
        Frame();
        Assert.Contains(Host.Told, call => call.Contains("oast"));
    }

    [Fact]
    public void The_page_lists_what_the_first_menu_of_backgrounds_holds()
    {
        // Only the first menu of type 16 counts: its id 7 must turn up in the picture paths, while
        // the menu of type 3 before it and the second one of type 16 are passed over.
        OnServer(ImBackgroundNet.GetImSingleChatMenuUrl, new { list = new object[] { new { menu_type = 3, menu_id = 1 }, new { menu_type = 16, menu_id = 7 }, new { menu_type = 16, menu_id = 8 } } });
        OnServer(ImBackgroundNet.GetImSingleChatAssetUrl, p => new
        {
            cdn_domain = $"http://{p["menu_id"]}/",
            list = new object[]
            {
                new { card_type = "vip", @new = true, thumb_path = "a.png", item_list = new[] { new { content_list = new[] { new { id = "a", color_value = "#101010" } } } } },
                new { thumb_path = "b.png" },
            },
        });
        var asked = new ImBackgroundNet().GetIMSingleChatAsset(new());
        Until(() => asked.IsCompleted);
        // The second entry has no card type, new flag or item list, and comes out as false, false
        // and null without spoiling the first.
        Assert.Equal([(true, true, "a", "http://7/a.png", "#101010"), (false, false, null, "http://7/b.png", null)], asked.Result);
    }
}

/*
 * Drives the post feed, the pages that choose a place or an activity, and the like bar of a 3D
 * scene by tapping a simulated phone screen. The constructor connects a recording guest, shows
 * person 1 as signed in and installs a server delegate that logs requests in asked and answers
 * from posts. Tests change isDown, posts or the delegate itself, then check what is visible, what
 * was asked or what the guest heard last. xUnit builds the class anew for each case, so none of
 * this state carries over.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Pages;
using Host.Records;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Shell;

/// <summary>The feed, and what the phone app chooses for a new post.</summary>
public class PostPagesTests
{
    readonly Hand hand = new();
    readonly ListeningGuest guest = new();
    /// <summary>
    /// One entry for each request that got through: the last part of the path, a space, then the
    /// request's values joined by commas. A like for post 1 gives "like 1,1".
    /// </summary>
    readonly List<string> asked = [];
    bool isDown;
    /// <summary>
    /// The first is by person 1, who is signed in, the second by somebody else. That decides what
    /// PostsMine shows and what can be deleted.
    /// </summary>
    readonly List<Post> posts = [new(2, "1", "Sunny", "", "hello", 1) { Place = "Pier" }, new(1, "7", "Mina", "", "so happy", 0) { Colour = "#FDB0F6", Likes = 3 }];

    PhoneScreen Screen => hand.Screen;

    public PostPagesTests()
    {
        Screen.Connect(guest);
        Screen.ShowPerson(new Person("1", "Sunny"));
        Screen.Server = (path, request) =>
        {
            // Thrown before the request is logged, so asked holds nothing that was sent while the
            // server was down.
            if (isDown) throw new ServerError(ServerError.Malformed, "down");
            asked.Add(path.Split('/')[^1] + " " + string.Join(",", (request ?? []).Properties().Select(p => p.Value)));
            // A request for posts with "at" gets an empty list, so the feed ends after one batch.
            // An empty user_id means posts by everybody.
            return Task.FromResult<JToken>(path switch
            {
                "phone/posts" => new JArray(request["at"] != null ? [] : posts.Where(post => (string)request["user_id"] is "" || post.Writer == (string)request["user_id"]).Select(post => post.Write())),
                "phone/places" => new JArray(
                    new JObject { ["osm_id"] = "home", ["osm_name"] = "Home", ["lon"] = 10, ["lat"] = 50 }, new JObject { ["osm_id"] = "pier", ["osm_name"] = "Pier", ["lon"] = 10, ["lat"] = 50.01 }),
                _ => new JObject(),
            });
        };
    }

    [Fact]
    public void A_like_shows_at_once_and_only_own_posts_can_be_deleted()
    {
        Screen.Push(new PostsPage());
        hand.Run(0.6);
        // Forgets the requests made while loading, so that asked[0] is the like itself.
        asked.Clear();
        hand.Tap("Like");
        Assert.Equal("like 1,1", asked[0]);
        // The post starts with 3 likes and the server answers a like with an empty object, so the
        // 4 is counted on the phone.
        Assert.True(hand.Sees("4"));
        hand.Tap("More");
        Assert.False(hand.Sees("Delete"));
        Screen.Back();
        hand.Run(0.6);
        hand.Tap("PostsMine");
        Assert.False(hand.Sees("so happy"));
        hand.Tap("More");
        hand.Tap("Delete");
        // Cleared after Delete but before the dialog is confirmed, so the request must come from
        // the confirmation.
        asked.Clear();
        hand.Tap("DialogPositive");
        Assert.Equal("del 2", asked[0]);
    }

    [Fact]
    public void What_is_deleted_far_down_goes_at_once()
    {
        // Newest first: "post 39" with id 40 down to "post 0" with id 1.
        var all = Enumerable.Range(0, 40).Select(i => new Post(i + 1, "1", "Sunny", "", "post " + i, i)).Reverse().ToList();
        var gone = "";
        Screen.Server = (path, request) =>
        {
            if (path.EndsWith("/del")) gone = "post " + ((int)request["show_off_id"] - 1);
            // Thirty at a time, older than "at": the first answer holds posts 39 to 10, and one
            // with "at" 10 holds 9 to 0. Deleting leaves this list as it is, so a row that goes
            // was taken out by the page, not by a new answer.
            return Task.FromResult<JToken>(path == "phone/posts" ? new JArray(all.Where(post => post.At < request.Get("at", 100L)).Take(30).Select(post => post.Write())) : new JObject());
        };
        Screen.Push(new PostsPage());
        hand.Run(0.6);
        // One scroll to the end calls for the older posts, the next reaches the end of those.
        for (var page = 0; page < 2; page++)
        {
            ((RowList)Screen.Top.View.Find("Posts")).ScrollToEnd(false);
            hand.Run(0.3);
        }
        Assert.True(hand.Sees("post 1"));
        hand.Tap("More");
        hand.Tap("Delete");
        hand.Tap("DialogPositive");
        // The text is worked out from the id that was sent, so the test needn't know whose menu
        // More opened. It stays empty if no deletion was asked for.
        Assert.True(gone != "" && !hand.Sees(gone));
    }

    [Fact]
    public void Without_an_answer_the_feed_says_so_and_tries_again_when_tapped()
    {
        isDown = true;
        Screen.Push(new PostsPage());
        hand.Run(0.6);
        Assert.True(hand.Sees(Say.Of("phone_failed")));
        isDown = false;
        hand.Tap("Empty");
        hand.Run(0.2);
        Assert.True(hand.Sees("so happy"));
        // Posts loaded for one tab must give way to the message when the other tab can't be
        // loaded.
        isDown = true;
        hand.Tap("PostsMine");
        hand.Run(0.2);
        Assert.False(hand.Sees("so happy"));
        Assert.True(hand.Sees(Say.Of("phone_failed")));
    }

    [Fact]
    public async Task A_place_of_ones_own_is_where_the_phone_is()
    {
        // With the server down no known places arrive, so the coordinates can only come from the
        // request below.
        isDown = true;
        // The location is JSON inside a JSON string, and its numbers are strings too.
        await Screen.OpenPage("show_off_search_page", JObject.Parse("""{"current_location": "{\"lon\":\"103.5\",\"lat\":\"1.25\"}"}"""));
        hand.Run(0.6);
        ((TextField)Screen.Top.View.Find("PlaceSearch")).Insert("my sofa");
        hand.Run(0.1);
        hand.Tap("Call it “my sofa”");
        Assert.Equal(("103.5", "1.25"), ((string)guest.Last["lon"], (string)guest.Last["lat"]));
    }

    [Theory]
    [InlineData("so happy", "PostsAll", "RecommendDetailScene", "open_type", 4)]
    [InlineData("in the park", "PostsMine", "RecommendDetailScene", "open_type", 2)]
    [InlineData("hello", "PostsMine", "BuzzSituationScene", "kiv_index_type", 101)]
    public void The_words_of_a_post_lead_to_it(string words, string tab, string scene, string key, int value)
    {
        // Of the three posts, "hello" is the one with a place and without a colour, and it leads
        // to another scene. The two coloured ones share a scene and differ in open_type.
        posts.Add(new(3, "1", "Sunny", "", "in the park", 0) { Colour = "#FDB0F6" });
        Screen.Push(new PostsPage());
        hand.Run(0.6);
        hand.Tap(tab);
        hand.Tap(words);
        Assert.Equal((scene, value), (Screen.Top.Scene, (int)Screen.Top.SceneData[key]));
    }

    [Fact]
    public void Likes_go_to_the_post_that_the_3D_part_shows_and_late_counts_change_nothing()
    {
        // Keeps the requests for counts open by post id, so the test decides when and in which
        // order they are answered.
        var counting = new Dictionary<string, TaskCompletionSource<JToken>>();
        Screen.Server = (path, request) =>
        {
            if (path == "phone/post/like")
            {
                asked.Add($"{request["id"]} {request["like"]}");
                return Task.FromResult<JToken>(Likes(3, true));
            }
            // Asking again for the same id replaces its source. Post 5 is answered twice below,
            // and SetResult throws on a source that is already completed.
            return request?["kiv_index_id"] is { } id ? (counting[(string)id] = new()).Task : Task.FromResult<JToken>(new JObject());
        };
        Screen.Push(RouteTable.Around("RecommendDetailScene", new JObject { ["user_id"] = "7" }));
        hand.Run(0.6);
        Screen.Top.SceneShown();
        Bar("5");
        Bar("6");
        // The bar is at post 6 by now, so its 2 is shown, and the 9 for post 5 comes too late to
        // replace it.
        counting["6"].SetResult(Likes(2, false));
        counting["5"].SetResult(Likes(9, false));
        hand.Run(0.6);
        Assert.True(hand.Sees("2") && !hand.Sees("9"));
        hand.Tap("Like");
        Assert.Equal(["6 1"], asked);
        Assert.True(hand.Sees("3"));

        Bar("7");
        // Hides the bar while the counts for post 7 are still awaited; their arrival must not
        // bring it back.
        Bar(null);
        counting["7"].SetResult(Likes(9, false));
        hand.Run(0.6);
        Assert.False(hand.Sees("Like"));

        Bar("5");
        counting["5"].SetResult(Likes(4, false));
        hand.Run(0.6);
        Assert.True(hand.Sees("Like"));
        Screen.Push(new PostsPage());
        hand.Run(0.6);
        Screen.Back();
        hand.Run(0.6);
        // Coming back from another page doesn't restore the bar, as no SetBar has come since.
        Assert.False(hand.Sees("Like"));

        static JObject Likes(int count, bool isMine) => new() { ["likes_num"] = count, ["like_flag"] = isMine, ["comments_num"] = 0 };
        void Bar(string post) => Screen.Widget("SetBar", new JObject { ["sceneName"] = "RecommendDetailScene", ["is_show"] = post != null, ["show_off_id"] = post });
    }

    [Theory]
    [InlineData("", "Pier", "pier", null, false)]
    [InlineData("my sofa", "Call it “my sofa”", "", "my sofa", false)]
    [InlineData("", "No place", null, null, true)]
    public async Task A_post_is_somewhere_known_or_somewhere_of_ones_own(string written, string tapped, string id, string name, bool isNowhere)
    {
        await Screen.OpenPage("show_off_search_page", JObject.Parse("""{"current_location": "{\"lon\":\"10\",\"lat\":\"50\"}"}"""));
        hand.Run(0.6);
        if (written != "") ((TextField)Screen.Top.View.Find("PlaceSearch")).Insert(written);
        hand.Run(0.1);
        hand.Tap(tapped);
        Assert.Contains("EditShowOffLocationName", guest.Heard);
        // A known place sends its id, one's own an empty id with the written name, and no place
        // neither. A missing key is null to the string casts but makes the bool cast throw, so
        // isEmpty must be sent each time.
        Assert.Equal((id, name, isNowhere), ((string)guest.Last["osm_id"], (string)guest.Last["user_input_name"], (bool)guest.Last["isEmpty"]));
        Assert.IsType<HomePage>(Screen.Top);
    }

    [Fact]
    public async Task A_post_joins_the_activity_that_was_tapped()
    {
        await Screen.OpenPage("show_off_events_page", JObject.Parse("""{"topic": [{"activity_id": "games", "name_text": "Game night"}]}"""));
        hand.Run(0.6);
        // The button is found by the activity's id, not by its name_text.
        hand.Tap("Join games");
        Assert.Equal("games", (string)guest.Last["activityId"]);
    }

    [Fact]
    public void Whoever_has_posted_sees_it_in_the_feed()
    {
        var page = Screen.Push(new ScenePage("New post", "ShowOffScene"));
        hand.Run(0.6);
        Screen.HasPosted = true;
        page.Close();
        hand.Run(1.5);
        Assert.IsType<PostsPage>(Screen.Top);
        // Going back must end at home: one post opens the feed once.
        Screen.Back();
        hand.Run(1.5);
        Assert.IsType<HomePage>(Screen.Top);
    }

    [Fact]
    public void Whoever_goes_on_to_something_else_right_after_posting_isnt_taken_to_the_feed()
    {
        var page = Screen.Push(new ScenePage("New post", "ShowOffScene"));
        hand.Run(0.6);
        Screen.HasPosted = true;
        page.Close();
        // Short enough for the settings to open before the feed does; the test above allows 1.5
        // seconds.
        hand.Run(0.1);
        Screen.Push(new SettingsPage());
        hand.Run(1.5);
        Assert.IsType<SettingsPage>(Screen.Top);
    }
}

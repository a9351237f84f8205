/*
 * Checks the street plan, the map page and the footprints page against a server that is a function
 * in each test. Quarter and Post build its answers, and variables captured by that function change
 * them midway, to play a lost network or a deleted post. A Hand taps and lets time pass; where the
 * 3D part matters, a ListeningGuest notes what it is told. Several tests push another page and go
 * back, since returning makes the page ask the server again.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Pages;
using Host.Records;
using Host.Server;
using Host.Services;
using Host.Tests.Inside;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Xunit;

namespace Host.Tests.Shell;

/// <summary>The map of the town: its streets, and how one moves on them.</summary>
public class MapTests
{
    [Fact]
    public void Streets_are_the_same_in_every_run_and_go_on_in_the_next_quarter()
    {
        // harbour lies one quarter's width to the side of home, so the two share an edge.
        var (home, again, harbour) = (new StreetPlan("home", default), new StreetPlan("home", default), new StreetPlan("harbour", new(TownPlan.Quarter, 0)));
        Assert.NotEqual(home.Corner(2, 2), new StreetPlan("hill", default).Corner(2, 2));
        // Runs up to and including Blocks, since a row of blocks has one corner more than it has
        // blocks.
        for (var i = 0; i <= StreetPlan.Blocks; i++)
        {
            Assert.Equal(home.Corner(i, 2), again.Corner(i, 2));
            // The last column of home is the first of harbour, though the plans have different
            // names; otherwise streets would break off at the border.
            Assert.Equal(home.Corner(StreetPlan.Blocks, i), harbour.Corner(0, i));
        }
        // All 24 want the same spot. The first brings a distance of 150, which the others must
        // keep from it, while among themselves 90 is enough.
        var people = home.Stand(Enumerable.Repeat((new SKPoint(40, 10), 0f), 23).Prepend((new(40, 10), 150)));
        Assert.Equal(24, people.Count);
        Assert.All(people.Skip(1), one => Assert.True(SKPoint.Distance(one, people[0]) > 150));
        Assert.All(people, one => Assert.DoesNotContain(people, other => other != one && SKPoint.Distance(one, other) < 90));
    }

    /// <summary>
    /// The column follows from the longitude: 103.832 gives 0 and 103.852 gives 1, so home and
    /// harbour become neighbours.
    /// </summary>
    static JObject Quarter(string id, double lon) => new() { ["id"] = id, ["name"] = id, ["lon"] = lon, ["lat"] = 1.2853, ["people"] = 2, ["column"] = lon > 103.84 ? 1 : 0, ["row"] = 0, ["weather"] = new JObject() };

    /// <summary>
    /// show_data is JSON within a string, as the page has to parse it a second time to find the
    /// text. Each post has the id 7, whatever the name.
    /// </summary>
    static JObject Post(string name, double lon) => new()
    {
        ["uniquely_id"] = "7", ["show_off_id"] = "7", ["userid"] = "20000009", ["nick_name"] = name, ["create_time"] = "0", ["lon"] = lon, ["lat"] = 1.2853, ["show_data"] = "{\"final_text\":\"Hello\"}",
    };

    [Fact]
    public void From_the_town_to_somebody_and_back()
    {
        var (hand, guest) = (new Hand(), new ListeningGuest());
        var screen = hand.Screen;
        screen.Server = (path, _) => Task.FromResult<JToken>(path switch
        {
            "phone/town" => new JArray(Quarter("home", 103.832), Quarter("harbour", 103.852)),
            "phone/map" => new JObject { ["showoff_list"] = new JArray(Post("Mia", 103.832)) },
            _ => new JArray(),
        });
        screen.Connect(guest);
        var page = new MapPage([], isNear: true);
        screen.Push(page);
        hand.Run(1);
        Assert.True(page.Opaque);
        // Until the scene is reported as shown the page stays opaque; afterwards it lets the 3D
        // streets through.
        page.SceneShown();
        Frames(1);
        Assert.False(page.Opaque);
        Assert.True(hand.Sees("Mia"));
        Assert.Contains("refreshMapScreenPoint", guest.Take());

        // The window changes while a finger drags.
        screen.Display.Touch(new Touch(1, TouchKind.Down, 195, 500));
        screen.Display.Touch(new Touch(1, TouchKind.Move, 175, 480));
        // The finger is still down here, so the drag goes on in a window with other measures, and
        // the page must neither lose the people nor stop reporting their points.
        screen.Display.Resize(900, 700);
        screen.Display.Touch(new Touch(1, TouchKind.Move, 160, 470));
        screen.Display.Touch(new Touch(1, TouchKind.Up, 160, 470));
        Frames(1);
        Assert.True(hand.Sees("Mia"));
        Assert.Contains("refreshMapScreenPoint", guest.Take());
        // Back to the width of a phone, because Pinch places its fingers around 195, the middle of
        // 390.
        screen.Display.Resize(390, 844);
        Frames(1);

        // Fingers apart, then far together: the whole town again.
        hand.Tap("Mia");
        // Points are refreshed while things move, so those calls are left out to find the one that
        // the tap caused.
        Assert.Equal("recomandToFocus", guest.Take().Last(call => call != "refreshMapScreenPoint"));
        // The test itself tells the page that post 7 is in focus; the text of the post is looked
        // for after that, and Back takes it away again.
        page.Wish(new JObject { ["new_mapui_state"] = "FOCUS", ["id"] = "7" });
        Frames(1);
        Assert.True(hand.Sees("Hello"));
        screen.Back();
        Frames(1);
        Assert.False(hand.Sees("Hello"));
        // The fingers end 20 points apart after 300, which leads out of the streets to the town,
        // where the page is opaque again and offers ToStreets.
        Pinch(300, 20);
        Frames(1);
        Assert.True(page.Opaque);
        Assert.True(hand.Sees("ToStreets"));

        void Frames(double seconds)
        {
            // Moves the scene after each twentieth of a second, as the page places people by both.
            // Rounding may add one more step at the end, which does no harm here.
            for (var left = seconds; left > 0; left -= 0.05)
            {
                hand.Run(0.05);
                screen.SceneMoves();
            }
        }

        void Pinch(float from, float to)
        {
            // finger * 2 - 3 is -1 for the first finger and 1 for the second. At 300 apart they
            // are at 45 and 345, at 20 apart at 185 and 205. Both fingers finish one step before
            // the next begins.
            foreach (var (kind, apart) in new[] { (TouchKind.Down, from), (TouchKind.Move, (from + to) / 2), (TouchKind.Move, to), (TouchKind.Up, to) })
                for (var finger = 1; finger <= 2; finger++) screen.Display.Touch(new Touch(finger, kind, 195 + (finger * 2 - 3) * apart / 2, 520));
        }
    }

    [Fact]
    public void The_weather_is_asked_for_again_when_one_comes_down_in_another_hour()
    {
        var (hand, clock, asked, isAway) = (new Hand(), new TestClock(), 0, false);
        hand.Screen.Options.Clock = clock;
        hand.Screen.Server = (path, _) =>
        {
            // Counts the requests for the town, which bring the weather, including those that
            // fail.
            if (path == "phone/town") asked++;
            if (isAway) return Task.FromException<JToken>(new ServerError(ServerError.TimedOut, "away"));
            return Task.FromResult<JToken>(path == "phone/town" ? new JArray(Quarter("home", 103.832)) : new JArray());
        };
        hand.Screen.Push(new MapPage([]));
        hand.Run(1);
        // Moves the page's clock by two hours without running frames, so the weather from the
        // opening is out of date when ToStreets is tapped.
        clock.Advance(2 * 3600);
        hand.Tap("ToStreets");
        hand.Run(1);
        // One request for the opening and one for coming down.
        Assert.Equal(2, asked);
        // Without a network it asks until it knows.
        isAway = true;
        clock.Advance(3600);
        hand.Run(40);
        // Two were made before, so more than one further try has to come in these 40 seconds.
        Assert.True(asked > 3);
        isAway = false;
        hand.Run(20);
        // The 20 seconds before this let a try succeed; from then on the number has to stand
        // still.
        var known = asked;
        hand.Run(40);
        Assert.Equal(known, asked);
    }

    [Fact]
    public void All_that_is_missing_has_room_on_a_phone()
    {
        var folder = System.IO.Directory.CreateTempSubdirectory().FullName;
        using var kept = new KeyValueStore(folder);
        var hand = new Hand();
        // Location is off and all requests but the one for the town fail, so the three notices
        // have to stand on the streets at the same time.
        hand.Screen.Location = new(kept) { State = PhoneLocation.Access.SwitchedOff };
        hand.Screen.Server = (path, _) => path == "phone/town" ? Task.FromResult<JToken>(new JArray(Quarter("home", 103.832))) : Task.FromException<JToken>(new ServerError(ServerError.TimedOut, "away"));
        hand.Screen.Push(new MapPage([], isNear: true));
        hand.Run(3);
        Assert.All(["Go there", "Location is off", "Try again"], words =>
        {
            Assert.True(hand.Screen.Display.TryFind(words, out var box), words);
            // Asks for more than 6 points a letter, so "Try again" needs over 54, and for an end
            // inside the 390 of the screen. A notice that is squeezed or pushed out fails with its
            // words and box.
            Assert.True(box.Width > words.Length * 6 && box.Right < 390, $"{words}: {box}");
        });
    }

    [Theory]
    [InlineData("phone/town", "GoThere")]
    [InlineData("phone/map", "AskAgain")]
    [InlineData("phone/footprints", "FootprintsAgain")]
    public void A_server_that_is_away_leaves_something_to_press(string path, string button)
    {
        var (hand, isAway) = (new Hand(), true);
        // Just the request under test fails; the others are answered, so that the button belongs
        // to this one failure.
        hand.Screen.Server = (asked, _) => asked == path && isAway ? Task.FromException<JToken>(new ServerError(ServerError.TimedOut, "away")) : Task.FromResult<JToken>(asked switch
        {
            "phone/town" => new JArray(Quarter("home", 103.832)),
            "phone/map" => new JObject { ["showoff_list"] = new JArray(Post("Mia", 103.832)) },
            "phone/footprints" => new JArray(new JObject { ["name"] = "Mia", ["heat"] = 2, ["show_off"] = Post("Mia", 103.832) }),
            _ => new JArray(),
        });
        hand.Screen.Push(path == "phone/footprints" ? new FootprintsPage(new Friend("20000009", "Mia", "")) : new MapPage([], isNear: true));
        hand.Run(2);
        Assert.False(hand.Sees("Mia"));
        isAway = false;
        // The network alone must not be enough for the test: the button is pressed right after it
        // is back, before any time passes.
        hand.Tap(button);
        hand.Run(2);
        Assert.True(hand.Sees("Mia"));
    }

    [Theory]
    [InlineData("phone/town")]
    [InlineData("phone/footprints")]
    public void What_comes_after_one_has_left_changes_nothing(string path)
    {
        // The answer stays open until SetResult below, when the page has long been closed.
        var (hand, late) = (new Hand(), new TaskCompletionSource<JToken>());
        var screen = hand.Screen;
        screen.Server = (asked, _) => asked == path ? late.Task : Task.FromResult<JToken>(asked == "phone/town" ? new JArray(Quarter("home", 103.832)) : new JArray());
        screen.Connect(new ListeningGuest());
        Page page = path == "phone/town" ? new MapPage([], isNear: true) : new FootprintsPage(new Friend("20000009", "Mia", ""));
        // Within an update, so that the answer comes there, too.
        screen.Display.Post(() => screen.Push(page));
        hand.Run(1);
        // Remembered while the page is open, to show that the late answer doesn't make it build
        // another one.
        var container = page.Container;
        page.Close();
        hand.Run(1);
        late.SetResult(path == "phone/town" ? new JArray(Quarter("home", 103.832)) : new JArray(new JObject { ["name"] = "Mia", ["heat"] = 2, ["show_off"] = Post("Mia", 103.832) }));
        hand.Run(0.5);
        Assert.Equal(container, page.Container);
    }

    [Fact]
    public void Footprints_keep_to_their_streets_in_a_window_of_another_size()
    {
        var hand = new Hand();
        hand.Screen.Server = (path, _) => Task.FromResult<JToken>(path switch
        {
            "phone/town" => new JArray(Quarter("home", 103.832)),
            "phone/footprints" => new JArray(new JObject { ["name"] = "Mia", ["heat"] = 2, ["show_off"] = Post("Mia", 103.832) }),
            _ => new JArray(),
        });
        hand.Screen.Push(new FootprintsPage(new Friend("20000009", "Mia", "")));
        hand.Run(1);
        foreach (var wide in new[] { 390, 900 })
        {
            hand.Screen.Display.Resize(wide, 844);
            hand.Run(0.5);
            Assert.True(hand.Screen.Display.TryFind("Mia", out var mark));
            // The post has the longitude and latitude of its quarter, so its mark belongs in the
            // middle: at 195 of 390 and at 450 of 900, give or take one point.
            Assert.Equal(wide / 2f, mark.MidX, 1f);
        }
    }

    [Fact]
    public void A_footprint_goes_with_its_last_post()
    {
        // The server function reads this list at each request, so a name removed below is missing
        // from the next answer.
        var (hand, people) = (new Hand(), new List<string> { "Mia", "Tom" });
        hand.Screen.Server = (path, _) => Task.FromResult<JToken>(path switch
        {
            "phone/town" => new JArray(Quarter("home", 103.832)),
            "phone/footprints" => new JArray(people.Select((name, i) => new JObject { ["name"] = name, ["heat"] = 1, ["show_off"] = Post(name, 103.832 + i * 0.0015) })),
            _ => new JArray(),
        });
        hand.Screen.Push(new FootprintsPage(new Friend("20000009", "", "")));
        hand.Run(1);
        while (people.Count > 0)
        {
            Assert.All(people, name => Assert.True(hand.Sees(name)));
            var gone = people[^1];
            people.Remove(gone);
            // Covers the page and comes back to it, so that it asks again. The first round loses
            // Tom, the second Mia, and then the page has to say that it is empty.
            hand.Screen.Push(new PostsPage());
            hand.Run(2);
            hand.Screen.Back();
            hand.Run(2);
            Assert.False(hand.Sees(gone));
        }
        Assert.True(hand.Sees("Empty"));
    }

    [Fact]
    public void Nobody_looks_on_at_somebody_who_has_gone()
    {
        var (hand, isThere) = (new Hand(), true);
        hand.Screen.Server = (path, _) => Task.FromResult<JToken>(path switch
        {
            "phone/town" => new JArray(Quarter("home", 103.832)),
            "phone/map" => new JObject { ["showoff_list"] = isThere ? new JArray(Post("Mia", 103.832)) : [] },
            _ => new JArray(),
        });
        hand.Screen.Push(new MapPage([], isNear: true));
        hand.Run(2);
        hand.Tap("Mia");
        hand.Run(1);
        // With the post still there the focus survives leaving and returning, which shows that the
        // second Look loses it because of the missing post.
        Look();
        Assert.True(hand.Sees("ChatWith"));
        isThere = false;
        Look();
        Assert.False(hand.Sees("ChatWith"));

        void Look()
        {
            hand.Screen.Push(new PostsPage());
            hand.Run(2);
            hand.Screen.Back();
            hand.Run(3);
        }
    }

    [Fact]
    public void What_one_has_said_on_the_map_goes_with_the_post()
    {
        var (hand, isDeleted) = (new Hand(), false);
        // The post counts as gone if the request names it under mine, so the page has to send the
        // id of what was said. The answer holds no list of posts.
        hand.Screen.Server = (path, wish) => Task.FromResult<JToken>(path switch
        {
            "phone/town" => new JArray(Quarter("home", 103.832)),
            "phone/map" => new JObject { ["mine_gone"] = isDeleted && wish.Get("mine", "") == "7" },
            _ => new JArray(),
        });
        var page = new MapPage([], isNear: true);
        hand.Screen.Push(page);
        hand.Run(2);
        // Puts the post on the map without the server. The first Look shows that it outlasts an
        // answer that doesn't list it, the second that mine_gone removes it.
        page.Said(new JObject { ["type"] = 2, ["data"] = Post("Mia", 103.832) });
        Look();
        Assert.True(hand.Sees("Mia"));
        isDeleted = true;
        Look();
        Assert.False(hand.Sees("Mia"));

        void Look()
        {
            hand.Screen.Push(new PostsPage());
            hand.Run(2);
            hand.Screen.Back();
            hand.Run(3);
        }
    }
}

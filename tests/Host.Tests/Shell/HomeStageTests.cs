/*
 * Checks what the home page shows around the 3D avatar: the wide view, the still picture that
 * stands in for it, the announcement of the latest person and the space reported to the 3D part. A
 * Hand plays the user and lets time pass with Run, while a ListeningGuest plays the 3D part,
 * giving prepared answers and noting what it is told. The tests first connect the guest, then show
 * a person, and report HomePageScene as visible where the avatar matters.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Host.Pages;
using Host.Records;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Shell;

/// <summary>Alone: the language is everybody's.</summary>
[CollectionDefinition(nameof(HomeStageTests), DisableParallelization = true), Collection(nameof(HomeStageTests))]
public class HomeStageTests
{
    readonly Hand hand = new();
    readonly ListeningGuest guest = new();

    [Fact]
    public async Task The_avatar_gets_the_whole_window_only_while_it_lives_and_gives_it_back_to_the_cards()
    {
        var home = Assert.IsType<HomePage>(hand.Screen.Top);
        guest.Answers["Half2FullScreenAction"] = true;
        // Leaves this action unanswered until SetResult below, so the avatar counts as not yet
        // born at the first tap.
        var birth = guest.Hold("BirthAnimatorAction");
        hand.Screen.Connect(guest);
        hand.Screen.ShowPerson(new Person("me", "Mia") { Standing = "mia.png" });
        hand.Run(0.1);
        await hand.Screen.Widget("visible_ui", JObject.Parse("{sceneName:'HomePageScene'}"));
        hand.Tap("Figure");
        // The tap is answered with EnterModel 0 and the page keeps its width; the same tap after
        // the birth gives 1 and the wide view.
        Assert.Equal((0, false), ((int)guest.Last["EnterModel"], home.IsWide));

        birth.SetResult();
        hand.Run(1);
        hand.Tap("Figure");
        Assert.Equal((1, true), ((int)guest.Last["EnterModel"], home.IsWide));

        // Back before the page that covers it has come to rest.
        hand.Screen.Push(new SettingsPage());
        // Short enough that SettingsPage is still on its way in when Back is called.
        hand.Run(0.2);
        hand.Screen.Back();
        hand.Run(1);
        Assert.Equal((home, false), (hand.Screen.Top, home.IsWide));
    }

    [Fact]
    public async Task A_picture_stands_there_until_the_avatar_is_seen()
    {
        // Captured by SceneLight below, so a later change is seen at the next look. At -1 the
        // picture has to stay, at 0.5 it has to go.
        var light = -1f;
        hand.Screen.SceneLight = (_, found) => found(light);
        hand.Screen.Connect(guest);
        hand.Screen.ShowPerson(new Person("me", "Mia") { Standing = "mia.png" });
        hand.Run(0.1);
        await hand.Screen.Widget("visible_ui", JObject.Parse("{sceneName:'HomePageScene'}"));
        hand.Run(1);
        var still = hand.Screen.Top.View.Find("Still");
        Assert.Equal((true, 1), (still.Visible, still.Opacity));
        light = 0.5f;
        hand.Run(0.5);
        Assert.False(still.Visible);
    }

    [Fact]
    public void Who_has_left_the_room_is_no_longer_announced()
    {
        var latest = new JObject { ["name"] = "Mina" };
        hand.Screen.Server = (path, _) => Task.FromResult<JToken>(path == "phone/latest" ? latest : new JObject());
        hand.Screen.Connect(guest);
        hand.Screen.ShowPerson(new Person("me", "Mia"));
        hand.Run(0.1);
        Assert.True(hand.Sees("Latest"));
        // The server function reads this variable at each request, so from now on it answers with
        // an object without a name.
        latest = [];
        // Long enough for the page to ask again by itself.
        hand.Run(21);
        Assert.False(hand.Sees("Latest"));
    }

    [Fact]
    public async Task The_avatar_finds_its_place_again_after_another_language_was_chosen()
    {
        hand.Screen.Connect(guest);
        hand.Screen.ShowPerson(new Person("me", "Mia") { Standing = "mia.png" });
        hand.Screen.Push(new SettingsPage());
        hand.Run(1);
        // Throws away what was heard so far, so that the places below come from after the change
        // of language.
        guest.Take();
        try
        {
            hand.Screen.Speak("zh-Hans-SG");
            hand.Run(0.1);
            hand.Screen.Back();
            hand.Run(0.1);
            await hand.Screen.Widget("visible_ui", JObject.Parse("{sceneName:'HomePageScene'}"));
            hand.Run(1);
        }
        finally
        {
            // Runs even when a step above throws, as later tests would otherwise meet Chinese
            // words.
            hand.Screen.Speak("en-US");
        }
        // The event name and the space after it are 20 characters long; the rest is JSON.
        var places = guest.Take().Where(heard => heard.StartsWith("XEventHomePageSpace ", StringComparison.Ordinal)).Select(heard => JObject.Parse(heard[20..])).ToList();
        Assert.NotEmpty(places);
        Assert.All(places, place => Assert.InRange((float)place["ground"] - (float)place["top"], 0.2f, 0.6f));
    }
}

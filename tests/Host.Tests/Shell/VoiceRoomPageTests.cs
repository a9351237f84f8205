using Host.Pages;
using Host.Server.Play;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Shell;

/// <summary>A voice room leaves its game as much of the screen as that wants.</summary>
public class VoiceRoomPageTests
{
    readonly Hand hand = new();

    void Tell(bool isVisible) => hand.Screen.Widget("updateUIState", new JObject { ["sceneName"] = "VoiceRoomScene", ["allUIVisible"] = isVisible });

    [Fact]
    public void Nothing_lies_over_a_scene_and_all_comes_back()
    {
        hand.Screen.Connect(new ListeningGuest());
        var page = new VoiceRoomPage(new JObject { ["room"] = "1", ["name"] = "Quiz", ["kind"] = (int)PlayKind.Quiz, ["roomInfo"] = "" });
        hand.Screen.Push(page);
        page.SceneShown();
        hand.Run(0.8);
        hand.Tap("SaySomething");
        Assert.True(hand.Sees("InputBar"));
        Tell(false);
        hand.Run(0.5);
        Assert.False(hand.Sees("InputBar") || hand.Sees("SaySomething"));

        // Also when one looks at something else meanwhile.
        var picture = hand.Screen.Push(new PicturePage(new JObject()));
        hand.Run(0.8);
        Tell(true);
        hand.Screen.Close(picture);
        hand.Run(0.8);
        Assert.True(hand.Sees("SaySomething"));
    }
}

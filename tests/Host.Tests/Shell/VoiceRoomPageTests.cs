/*
 * Opens a VoiceRoomPage on a pretended screen and checks what it shows, covers and gives back
 * while the game, the server and other people send it messages. Open connects a guest, pushes the
 * page, tells it that its scene is shown and lets the opening pass. Messages then come in by
 * different ways: Widget for the game's wishes about the interface, Hear for pushes, and Message
 * or OpenPage for pages that the game wants opened. Handlers for Server and Services are set
 * before Open, because the page already uses them while it opens.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Host.Pages;
using Host.Server;
using Host.Server.Play;
using Host.Shell;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Shell;

/// <summary>A voice room leaves its game as much of the screen as that wants.</summary>
public class VoiceRoomPageTests
{
    readonly Hand hand = new();

    /// <summary>
    /// Plays the game's message that all of the interface may be seen or has to go.
    /// </summary>
    void Tell(bool isVisible) => hand.Screen.Widget("updateUIState", new JObject { ["sceneName"] = "VoiceRoomScene", ["allUIVisible"] = isVisible });

    VoiceRoomPage Open(PlayKind kind = PlayKind.Topics)
    {
        hand.Screen.Connect(new ListeningGuest());
        var page = new VoiceRoomPage(new JObject { ["room"] = "1", ["name"] = "Tea", ["kind"] = (int)kind, ["roomInfo"] = "" });
        hand.Screen.Push(page);
        page.SceneShown();
        hand.Run(0.8);
        return page;
    }

    [Fact]
    public void Whose_photo_it_is_shows_behind_it()
    {
        var mina = new JObject { ["user"] = "2", ["name"] = "Mina", ["seat"] = 1 };
        // Only the room request gets a real answer, in which Mina, user 2, is both owner and
        // member; other paths get an empty object.
        hand.Screen.Server = (path, _) => Task.FromResult<JToken>(path == "phone/play/room" ? new JObject { ["owner"] = "2", ["members"] = new JArray(mina) } : new JObject());
        var page = Open();
        page.Message("NAVoiceRoomCommonService", "placardPreview", new PlacardPreview { ImgUrl = "http://here/cat.png", Uid = "2" }.ToByteString());
        hand.Screen.OpenPage("profile_voiceroom_card", new JObject { ["userid"] = "2", ["image_wall"] = new JArray(new JObject { ["url"] = "http://here/sea.png" }) });
        hand.Run(1);
        // The card is opened after the picture and still has to lie beneath it, so that Back leads
        // from the photo to the person.
        Assert.True(hand.Sees("PicturePage") && !hand.Sees("VoiceRoomCard"));
        hand.Tap("Back");
        Assert.True(hand.Sees("VoiceRoomCard") && !hand.Sees("PicturePage"));
        // The same with those on the card.
        hand.Tap("Vision");
        Assert.True(hand.Sees("PicturePage") && !hand.Sees("VoiceRoomCard"));
        hand.Tap("Back");
        Assert.True(hand.Sees("VoiceRoomCard"));
    }

    [Theory, InlineData(PlayKind.Topics, 0.7f, 3), InlineData(PlayKind.Quiz, 0.82f, 2)]
    public void What_is_said_covers_nobodys_name(PlayKind kind, float names, int lines)
    {
        Open(kind);
        var said = Find(hand.Screen.Top.View, "Said");
        // Four lines are said, of which 3 stay in a Topics room and 2 in a Quiz.
        for (var i = 0; i < 4; i++) Say("hello " + i);
        Assert.Equal(lines, said.Children.Count);
        for (var i = 0; i < 3; i++)
        {
            Say($"{i} is a long and winding story about a very slow tram and everybody who was on it that day");
            var box = said.OnScreen(said.Bounds);
            // More than 40 high means that the words were wrapped. The top may not rise above the
            // names: 0.7 of 844 is about 591 points for Topics, 0.82 about 692 for Quiz.
            Assert.True(box.Height > 40 && box.Top >= names * 844 && box.Bottom < 770, box.ToString());
        }

        // Searches depth first, beginning with the view itself, and gives null where nothing bears
        // the name.
        static View Find(View from, string name) => from.Name == name ? from : from.Children.Select(child => Find(child, name)).FirstOrDefault(found => found != null);

        void Say(string words)
        {
            // The target has to be the group of room 1, the room that Open enters.
            hand.Screen.Hear(new Push.Call("UnityIM", "AllType", new JObject
            {
                ["targetId"] = PlayRoom.GroupOf("1"), ["objectName"] = "RC:TxtMsg", ["content"] = new JObject { ["content"] = words, ["userInfo"] = new JObject { ["name"] = "Mina" } },
            }));
            hand.Run(0.1);
        }
    }

    [Theory, InlineData("sent away"), InlineData("closed"), InlineData("signed out")]
    public void Who_has_to_leave_is_off_the_air_and_hears_no_more_of_it(string why)
    {
        List<string> called = [], asked = [];
        hand.Screen.Services = (_, action, _) =>
        {
            called.Add(action);
            return Task.FromResult(new JObject { ["code"] = 0 });
        };
        hand.Screen.Server = (path, _) =>
        {
            asked.Add(path);
            return Task.FromResult<JToken>(null);
        };
        Open();
        // Opens the input bar, so that the test can see it vanish together with the page.
        hand.Tap("SaySomething");
        if (why == "signed out") hand.Screen.Arrive("", false);
        else hand.Screen.Hear(new Push.Play("1", why == "closed" ? RoomEvent.Closed : RoomEvent.SentAway, hand.Screen.MyId));
        hand.Run(1);
        Assert.DoesNotContain(hand.Screen.Stack, page => page is VoiceRoomPage);
        // Exactly one start and one stop: leaving has to end the conference, and may not do so
        // twice.
        Assert.Equal(["startConference", "stopConference"], called);
        Assert.False(hand.Sees("InputBar"));
        asked.Clear();
        // Somebody comes into the room that was left. A page that still listened would ask for the
        // room again, so the requests made until now are cleared first.
        hand.Screen.Hear(new Push.Play("1", RoomEvent.Came, "2"));
        hand.Run(0.5);
        Assert.DoesNotContain("phone/play/room", asked);
    }

    [Theory, InlineData(390, 844, true), InlineData(1600, 900, false)]
    public void A_game_s_keys_are_never_covered(int width, int height, bool hasRoom)
    {
        // The size is set before the page opens. In the narrow, high window there is room for the
        // button beside the game's keys, in the wide one there isn't, while the microphone stays
        // in both.
        hand.Screen.Display.Resize(width, height);
        Open(PlayKind.Quiz);
        Style("inputAreaStyle", 1);
        Style("chatAreaStyle", 1);
        Assert.Equal((hasRoom, true), (hand.Sees("SaySomething"), hand.Sees("Microphone")));
        Style("inputAreaStyle", 0);
        Assert.True(hand.Sees("SaySomething"));

        void Style(string area, int style)
        {
            // Each message names a single area, so the two styles are set one after the other.
            hand.Screen.Widget("updateUIState", new JObject { ["sceneName"] = "VoiceRoomScene", ["allUIVisible"] = true, [area] = style });
            hand.Run(0.1);
        }
    }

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
        // The input bar is still open here, and it has to go along with the button that opened it.
        Tell(false);
        hand.Run(0.5);
        Assert.False(hand.Sees("InputBar") || hand.Sees("SaySomething"));

        // Also when one looks at something else meanwhile.
        var picture = hand.Screen.Push(new PicturePage(new JObject()));
        hand.Run(0.8);
        // The message comes while the picture lies on top, so the page below has to take it in
        // without being seen; otherwise the button would stay away once the picture is closed.
        Tell(true);
        hand.Screen.Close(picture);
        hand.Run(0.8);
        Assert.True(hand.Sees("SaySomething"));
    }
}

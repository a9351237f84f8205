/*
 * Shows a talk room in 3D and checks seats, voices, gestures and held things against the server.
 * Open lets a host and friends take seats on the server, Enter opens the page as the watching
 * user, and Settle waits until the expected avatars are complete; most checks need these three in
 * this order. As then acts as one of the people, and the test polls the scene until the change
 * shows. Circles and People search the scene anew at each use, so their results follow seat
 * changes, while a list kept in a variable doesn't.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Host.Bridge;
using Host.Server.Play;
using Host.Services.Speaking;
using HotUpdate.Application.NAModuleManage;
using VoiceRooms;

namespace HotUpdate.Tests;

/// <summary>A room to talk in, as it stands on the screen, with the real server behind it.</summary>
public sealed class TopicRoomTests : JoinedPageTest
{
    const string Host = "20000001";

    /// <summary>
    /// The guest event sets this and never clears it. Enter resets it and Settle waits for it, so
    /// each entry waits for its own loading.
    /// </summary>
    bool hasLoaded;
    VoiceRoomModuleEntry page;

    public TopicRoomTests()
    {
        // The subscription comes before the bridge is set up, so a loading event can't be missed.
        Phone.GuestEvent += (name, _) => hasLoaded |= name == "XUnityKivChatLoaded";
        UnityPbBridgeService.Instance.Init();
        Screen.Resize(540, 1170);
        new SceneObject("voice rooms").Add<World>();
    }

    sealed class World : Behaviour
    {
        /// <summary>
        /// The room's world is moved on by this behaviour, so running frames in a test is enough to
        /// advance it.
        /// </summary>
        void Update() => Game.GeneralVoiceRoomWorld.DoUpdate(Time.Delta);
    }

    /// <summary>
    /// Friend(0) is the host, and Friend(1) is 20000002. In a room made by Open, the number is also
    /// the seat.
    /// </summary>
    static string Friend(int number) => (20000001 + number).ToString();

    /// <summary>
    /// Sorted by SeatOrder, so an index into the list is a seat number.
    /// </summary>
    static List<GeneralRoomAvatarHeadCircle> Circles => [.. Scene.FindAll<GeneralRoomAvatarHeadCircle>().OrderBy(static c => c.SeatOrder)];

    /// <summary>
    /// Entities marked as destroyed can still be in the snapshot and are left out, so the count
    /// follows who is really there.
    /// </summary>
    static List<ET_Avatar> People => [.. Game.GeneralVoiceRoomWorld.snapshot.GetAllEntities().Values.OfType<ET_Avatar>().Where(static a => !a.data.isDestroy)];

    /// <summary>Somebody's room with that many seats, on which sit so many; the user watches.</summary>
    string Open(int seats, int people)
    {
        string room = (string)As(Host, "phone/play/open", new { kind = (int)PlayKind.Topics, name = "Tea", seats })["room"];
        // The host counts as one of the people and has seat 0, so the loop starts at 1. Open(4, 2)
        // puts Friend(1) on seat 1 and leaves seats 2 and 3 free.
        for (int i = 1; i < people; i++)
        {
            As(Friend(i), "phone/play/join", new { room });
            As(Friend(i), "phone/play/sit", new { seat = i });
        }
        As(Me, "phone/play/join", new { room });
        return room;
    }

    void Enter()
    {
        hasLoaded = false;
        string info = (string)As(Me, "phone/play/party")["roomInfo"];
        page = new("VoiceRoomScene", Json.Write(new { roomInfo = info }), "voice");
        page.OnEnter();
        page.OnResume();
        As(Me, "phone/play/party/in");
    }

    /// <summary>Until everybody has come; the phone's page says that it is there as soon as the 3D part has loaded.</summary>
    void Settle(string room, int people)
    {
        // A toast ends the wait as well, so a failed loading shows up at the next line with its
        // message instead of as a timeout.
        Until(() => hasLoaded || Ui.Toasts.Count > 0);
        Assert.Empty(Ui.Toasts);
        As(Me, "phone/play/return", new { room });
        // The right number of people isn't enough: their skins have to be complete and their scale
        // has to have reached 1, or later checks would look at half-shown figures.
        Until(() => People.Count == people && People.All(static a => a.IsSkinComplete() && a.Transform.LocalScale.X == 1), frames: 1500);
    }

    /// <summary>
    /// A picture can hang in a PhotoFrame or on a PhotoBoard, so both are asked for their content.
    /// The result is null when no such thing with this picture is below the seat's circle.
    /// </summary>
    static Furniture PhotoOn(int seat, string picture) => Scene.FindAll<Furniture>().Find(thing => (thing is PhotoFrame frame ? frame.GetContent() : (thing as PhotoBoard)?.GetContent()) == picture && thing.Transform.IsBelow(Circles[seat].Transform));

    void Leave()
    {
        page.OnPause();
        page.OnExit();
        // A few frames pass so that objects destroyed on leaving are gone before anyone looks for
        // them.
        Frame(3);
    }

    [Theory, InlineData(2), InlineData(5), InlineData(8), InlineData(11)]
    public void EverybodyHasACircleOfTheirOwn(int seats)
    {
        string room = Open(seats, seats);
        Enter();
        Settle(room, seats);
        Assert.Equal(seats, Circles.Count);
        foreach (var (width, height) in new[] { (540, 1170), (1600, 900), (420, 1170) })
        {
            Screen.Resize(width, height);
            Frame(3);
            // The radius is half the circle's scaled width in world units, times the pixels per
            // unit. With a height of 1170 and an OrthographicSize of 5 that would be 1170 / 10 =
            // 117 pixels per unit.
            var places = Circles.ConvertAll(static c => (At: Camera.Main.WorldToScreen(c.Transform.Position), Radius: c.GetInitSeatScale() * c.Transform.LocalScale.X / 2 * Screen.Height / (2 * Camera.Main.OrthographicSize)));
            Assert.All(places, p => Assert.True(p.At.X > p.Radius && p.At.X < width - p.Radius && p.At.Y > p.Radius && p.At.Y < height - p.Radius, $"{p} is outside {width}x{height}"));
            // Each pair is compared once. Two circles overlap when their centres are closer than
            // the sum of their radii; one pixel is allowed for rounding.
            for (int i = 0; i < seats; i++)
                for (int j = 0; j < i; j++)
                    Assert.True(Vector2.Distance(new(places[i].At.X, places[i].At.Y), new(places[j].At.X, places[j].At.Y)) > places[i].Radius + places[j].Radius - 1);
        }
        // Each seat has its own stencil value, 103 for seat 3 for example, and every material of
        // the avatar has to carry it. One with another seat's value would be cut to the wrong
        // circle.
        foreach (var circle in Circles)
            Assert.All(circle.AvatarRoot.GetAllInChildren<Renderer>(true).SelectMany(static r => r.SharedMaterials), m => Assert.Equal(100 + circle.SeatOrder, m.GetInt("_Stencil")));
    }

    [Fact]
    public void WhatIsMissingCanBeFetchedAgain()
    {
        string room = Open(2, 2);
        Expect("GeneralRoomGame.prefab");
        // The fault has to be in place before the page is entered, because the prefab is fetched
        // during loading.
        PackageFaults.Add("GeneralRoomGame.prefab", 0, true);
        Enter();
        GeneralRoomLoadingPanel panel = null;
        Until(() => (panel = UIManager.Instance.GetUI<GeneralRoomLoadingPanel>(UIType.GeneralRoomLoadingPanel)) != null && panel.viewRef.RetryLayout.Alpha == 1);
        PackageFaults.Clear();
        panel.viewRef.RetryBtn.OnClick.Invoke();
        Settle(room, 2);
        // The second attempt must not leave two games in the scene.
        Assert.Single(Scene.FindAll<GeneralRoomGame>());
    }

    [Fact]
    public void TwoChangeSeatsAsTheyAre()
    {
        string room = Open(4, 2);
        Enter();
        Settle(room, 2);
        // The avatars themselves are remembered, with null for a free seat, so the test can tell a
        // moved figure from one that was loaded again.
        var before = Circles.ConvertAll(static c => c.AvatarRoot.Transform.ChildCount > 0 ? c.AvatarRoot.Transform.GetChild(0) : null);
        // Each of the two names the other; the seats are compared after both requests.
        As(Host, "phone/topic/swap", new { user = Friend(1) });
        As(Friend(1), "phone/topic/swap", new { user = Host });
        Frame(3);
        Assert.Equal([before[1], before[0]], Circles.Take(2).Select(static c => c.AvatarRoot.Transform.GetChild(0)));
        As(Host, "phone/play/sit", new { seat = 3 });
        Frame(3);
        Assert.Same(before[0], Circles[3].AvatarRoot.Transform.GetChild(0));
        // The host moved from seat 1, where the swap had put them, so that seat is free now and
        // not seat 0.
        Assert.Equal("FreeSeat", Circles[1].SceneObject.Name);
        Assert.All(People, static a => Assert.True(a.IsSkinComplete()));
    }

    [Fact]
    public void WhoSpeaksHasAWaveOnlyWithAnOpenMicrophone()
    {
        string room = Open(3, 2);
        Enter();
        Settle(room, 2);
        var plate = Scene.FindAll<GeneralRoomSeatNameUI>().Single(static p => p.GetUid() == Friend(1)).viewRef;
        // Reports a volume for Friend(1) the way the phone's page does, and tells after two frames
        // whether the wave is visible.
        bool Waves(int volume)
        {
            Call("LiveToUnityService", "onUserVoiceVolume", new { data = new[] { new { uid = Friend(1), volume } } });
            Frame(2);
            return plate.ImageBgMic.ActiveSelf;
        }
        Until(() => !plate.IconMic.ActiveSelf);
        // The same volume of 60 is used before and after the microphone opens, so the microphone
        // alone makes the difference.
        Assert.False(Waves(60));
        As(Friend(1), "phone/play/microphone", new { open = 1 });
        Until(() => plate.IconMic.ActiveSelf);
        Assert.True(Waves(60));
        Assert.False(Waves(0));
    }

    [Fact]
    public void OnesOwnVoiceMovesOnesOwnWave()
    {
        string room = Open(3, 2);
        // The user takes a seat before entering, so Settle waits for three people: the host,
        // Friend(1) and the user.
        As(Me, "phone/play/sit", new { seat = 2 });
        Enter();
        Settle(room, 3);
        var waves = Scene.FindAll<GeneralRoomSeatNameUI>().ToDictionary(static plate => plate.GetUid(), static plate => plate.viewRef.ImageBgMic);
        As(Me, "phone/play/microphone", new { open = 1 });
        // Two seconds of a plain tone, loud enough to count as speech. After that the sound is
        // over, which the last wait relies on.
        Options.Microphone = new SpokenSound([.. Enumerable.Range(0, 2 * IMicrophone.Rate).Select(static i => MathF.Sin(i * 0.03f) * 0.4f)], Clock);
        Phone.Conference.Enter(Me);
        Assert.True(Await(Phone.Conference.Speak(true)));
        Until(() => Speaks(Me));
        Assert.False(Speaks(Host));
        Until(() => !Speaks(Me));

        bool Speaks(string user)
        {
            // Each question moves the clock on by a tenth of a second, so polling it also plays
            // the sound.
            Pass(0.1);
            return waves[user].ActiveSelf;
        }
    }

    [Fact]
    public void AFriendsGestureIsTheirsAndPasses()
    {
        string room = Open(3, 2);
        Enter();
        Settle(room, 2);
        // An action that doesn't last is picked, because the test waits for it to end by itself.
        string asset = (string)As(Me, "phone/topic/actions").First(static one => !(bool)one["lasts"])["asset"];
        As(Friend(1), "phone/group/send", new { group = PlayRoom.GroupOf(room), kind = "QV:ActiveAction", content = new { assetId = asset, nodeId = "0" } });
        Until(() => Does(1), frames: 1500);
        Assert.False(Does(0));
        Until(() => !Does(1), frames: 1500);

        bool Does(int seat) => People.Single(one => one.Transform.IsBelow(Circles[seat].Transform)).GetCom<CM_AvatarSkillPlayController>().GetPlayingSkillGraphGroupAssetIDList().Contains(asset);
    }

    [Fact]
    public void WhatPeopleHoldIsTheirs()
    {
        string room = Open(3, 2);
        Enter();
        Settle(room, 2);
        string picture = Phone.Files.Address + "content/server/photos/cat.png";
        As(Friend(1), "phone/topic/placard", new { url = picture });
        Furniture Photo() => PhotoOn(1, picture);
        Until(() => Photo() != null, frames: 1500);
        // A finger on it shows it large, and whose it is.
        Frame(30);
        var place = Camera.Main.WorldToScreen(Photo().SceneObject.GetInChildren<Collider>().Bounds.Center);
        // The finger goes down and comes up at the same place with frames in between, which makes
        // it a tap and not a drag.
        Input.FeedFinger(0, TouchPhase.Began, new(place.X, place.Y));
        Frame(2);
        Input.FeedFinger(0, TouchPhase.Ended, new(place.X, place.Y));
        Until(() => Ui.Pages.Count == 2);
        Assert.Equal(["placardPreview", "profile_voiceroom_card"], Ui.Pages);
        int side = (int)As(Host, "phone/topic/dice")["side"];
        // The side comes from the server, and the die below the host's circle has to show that one
        // alone: for side 4, the key of the one visible child is "1-4".
        Until(() => Scene.FindAll<ChildSwitchController>().Any(die => die.Transform.IsBelow(Circles[0].Transform)
            && die.switchRules.Where(static r => r.parent.Transform.GetChild(r.childIndex).SceneObject.ActiveSelf).Select(static r => r.key).SequenceEqual([$"1-{side}"])), frames: 1500);
    }

    [Fact]
    public void WhoeverWearsASuitPutsAwayWhatTheyHeld()
    {
        WearSuit(Friend(1));
        string room = Open(3, 2), picture = Phone.Files.Address + "content/server/photos/cat.png";
        Enter();
        Settle(room, 2);
        var person = People.Single(static one => one.Transform.IsBelow(Circles[1].Transform));
        Assert.True(person.GetIsWearT0Suit());
        // What plays before the picture is taken up is kept in before and compared at the end, so
        // the suit's own pose has to come back with nothing left beside it.
        List<string> Does() => person.GetCom<CM_AvatarSkillPlayController>().GetPlayingSkillGraphGroupAssetIDList();
        var before = Does();
        As(Friend(1), "phone/topic/placard", new { url = picture });
        Until(() => PhotoOn(1, picture) is { SceneObject.IsActive: true }, frames: 1500);
        As(Friend(1), "phone/topic/placard", new { url = "" });
        Until(() => PhotoOn(1, picture) is not { SceneObject.IsActive: true }, frames: 1500);
        // Nor do they take it up again.
        for (int i = 0; i < 1500; i++)
        {
            Frame();
            Assert.False(PhotoOn(1, picture) is { SceneObject.IsActive: true });
        }
        Assert.Equal(before, Does());
    }

    [Fact]
    public void WhoeverSitsDownHoldsNothingOfWhoSatThereBefore()
    {
        string room = Open(3, 2), tea = (string)As(Me, "phone/topic/actions").First(static one => (bool)one["lasts"] && ((string)one["asset"]).EndsWith("tea"))["asset"];
        Enter();
        Settle(room, 2);
        // The names of the renderers visible at seat 1 stand for what can be seen there. Whatever
        // is new after the status was set counts as the held thing.
        HashSet<string> Seen() => [.. Circles[1].AvatarRoot.GetAllInChildren<Renderer>().Where(static r => r.Enabled && r.SceneObject.IsActive).Select(static r => r.Name)];
        var before = Seen();
        As(Friend(1), "phone/topic/status", new { asset = tea });
        Until(() => Seen().Except(before).Any(), frames: 1500);
        var held = Seen().Except(before).ToList();
        As(Friend(1), "phone/play/leave");
        Until(() => Circles[1].SceneObject.Name == "FreeSeat");
        As(Friend(2), "phone/play/join", new { room });
        As(Friend(2), "phone/play/sit", new { seat = 1 });
        int seen = 0;
        Until(() =>
        {
            if (People.Find(static one => one.Transform.IsBelow(Circles[1].Transform)) is not { Transform.LocalScale.X: > 0 })
                return false;
            // The check runs at each poll from the moment the newcomer becomes visible, more than
            // 30 times, so a thing that flashes up briefly is caught as well.
            Assert.False(Seen().Overlaps(held));
            return ++seen > 30;
        }, frames: 1500);
    }

    [Fact]
    public void WhoeverTakesOverIsMarkedAsHost()
    {
        string room = Open(4, 4);
        Enter();
        Settle(room, 4);
        // Two marks belong to the host, a frame around the avatar and a coloured name. Both have
        // to move on when the host leaves.
        bool HasFrame(int seat) => Circles[seat].AvatarFrameRoot.ChildCount > 0;
        Until(() => HasFrame(0));
        Assert.False(HasFrame(1));
        string Plate(string user) => Scene.FindAll<GeneralRoomSeatNameUI>().Single(p => p.GetUid() == user).viewRef.Name.Text;
        Assert.Contains("<color=", Plate(Host));
        Assert.DoesNotContain("<color=", Plate(Friend(1)));
        As(Host, "phone/play/leave");
        Until(() => Plate(Friend(1)).Contains("<color=") && HasFrame(1));
        Assert.False(HasFrame(0));
    }

    [Fact]
    public void WhatHappenedWhileThePhoneWasOutOfReachShowsAfterwards()
    {
        string room = Open(4, 3), picture = Phone.Files.Address + "content/server/photos/cat.png";
        Enter();
        Settle(room, 3);
        As(Host, "phone/play/sit", new { seat = 3 });
        Frame(5);
        Phone.IsOnline = false;
        As(Friend(1), "phone/play/leave");
        As(Host, "phone/topic/placard", new { url = picture });
        Frame(5);
        // The seat still looks taken here, which shows that the news really didn't get through.
        // Without this check the waits below would prove nothing about catching up.
        Assert.NotEqual("FreeSeat", Circles[1].SceneObject.Name);
        Phone.IsOnline = true;
        Until(() => Circles[1].SceneObject.Name == "FreeSeat");
        // The host moved to seat 3 before the network went, so the picture has to appear there and
        // not at their first seat.
        Until(() => PhotoOn(3, picture) != null, frames: 1500);
    }

    [Fact]
    public void NothingIsLeftWheneverOneLeaves()
    {
        string room = Open(6, 6);
        // The number doubles from 1 to 1024, so the page is left at eleven different moments of
        // its loading. At 512 and 1024 the room is settled first, and the remainder keeps the
        // extra frames short: 512 % 200 = 112.
        for (int frames = 1; frames < 1500; frames *= 2)
        {
            Enter();
            if (frames > 300)
                Settle(room, 6);
            Frame(frames % 200);
            Leave();
            Assert.Empty(Scene.FindAll<GeneralRoomGame>());
            Assert.Empty(Circles);
            Assert.Empty(People);
            Assert.False(AudioManager.Instance.MusicMute);
            // With no room open the bridge has to answer the voice message with a code other than
            // 0, so nothing is still there to receive it.
            Assert.NotEqual(0, (int)Call("LiveToUnityService", "onUserVoiceVolume", new { data = Array.Empty<object>() })["code"]);
        }
    }
}

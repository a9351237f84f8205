/*
 * Plays through shared rooms as several users at once: seats, microphones, chat, ownership, voice
 * conferences and signing out. Requests go straight to the server in the name of any user, while
 * the phone's own user also receives what is pushed to the app. After a request the tests run the
 * phone for a moment, because pushed lines and levels arrive with its frames. Speech is made in
 * real time on top of that, so the voice tests sleep between frames. The last test leaves the
 * rooms out and tries a conference with its own loop and loudspeaker.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Host.Bridge;
using Host.Server;
using Host.Server.Play;
using Host.Services.Voices;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>Eight people in a room where people play, all through the server's doors.</summary>
public sealed class PlayTests : IDisposable
{
    readonly TestPhone phone = new();

    /// <summary>Friends go where the test sends them, and nowhere of their own accord.</summary>
    public PlayTests() => phone.Core.HasGuests = false;

    public void Dispose() => phone.Dispose();

    /// <summary>
    /// Friend(3) is "20000003". The ids count up from 20000000.
    /// </summary>
    static string Friend(int number) => (20000000 + number).ToString();

    /// <summary>
    /// Waits for the answer on the calling thread, so a refusal surfaces right here as a
    /// ServerError. Without parameters an empty object is sent.
    /// </summary>
    JToken As(string user, string path, object parameters = null) =>
        phone.Core.Server.Request(user, "POST", path, parameters == null ? [] : JObject.FromObject(parameters)).GetAwaiter().GetResult();

    /// <summary>
    /// Fails if the request goes through, otherwise gives the code of the refusal.
    /// </summary>
    int Refused(string user, string path, object parameters) => Assert.Throws<ServerError>(() => As(user, path, parameters)).Code;

    [Fact]
    public void Eight_people_meet_and_some_leave()
    {
        // The tests that read what is pushed to the app send this event before anything else.
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        var me = phone.Core.Account.UserId;
        var room = (string)As(Friend(1), "phone/play/open", new { kind = (int)PlayKind.Topics, name = "Tea" })["room"];
        // Friends 2 to 7 join the owner, which makes seven. The phone's user is the eighth.
        for (var i = 2; i <= 7; i++) As(Friend(i), "phone/play/join", new { room });
        var inside = As(me, "phone/play/join", new { room });
        Assert.Equal(8, inside["members"].Count());

        // A seat is taken once, and one seat is enough.
        As(me, "phone/play/sit", new { seat = 3 });
        // Refusals differ by cause: 3012 for a seat that is taken, 3010 for opening a room while
        // in another, and 3006 for what one isn't allowed, such as a microphone without a seat.
        Assert.Equal(3012, Refused(Friend(2), "phone/play/sit", new { seat = 3 }));
        As(Friend(2), "phone/play/sit", new { seat = 4 });
        Assert.Equal(3010, Refused(Friend(2), "phone/play/open", new { kind = (int)PlayKind.Topics }));
        Assert.Equal(3006, Refused(Friend(3), "phone/play/microphone", new { open = 1 }));

        // Lines are heard once by each; who was silenced says nothing, and only the owner silences.
        Assert.Equal(3006, Refused(Friend(2), "phone/play/silence", new { user = Friend(3) }));
        As(Friend(1), "phone/play/silence", new { user = Friend(3) });
        Assert.Equal(3006, Refused(Friend(3), "phone/play/say", new { content = "psst" }));
        As(Friend(2), "phone/play/say", new { content = "hello all" });
        phone.Run(0.3);
        var heard = Lines();
        // The refused "psst" must not show up here either.
        Assert.Equal(["hello all"], heard.Select(line => (string)line["content"]["content"]));

        // What is said while the phone is out of reach comes later, once.
        phone.Core.IsOnline = false;
        As(Friend(4), "phone/play/say", new { content = "is Robin gone?" });
        phone.Run(0.3);
        // Still the one line from before: the new one hasn't reached the phone while it is
        // offline.
        Assert.Single(Lines());
        phone.Core.IsOnline = true;
        phone.Run(0.5);
        As(Friend(4), "phone/play/say", new { content = "ah, there" });
        phone.Run(0.5);
        Assert.Equal(["hello all", "is Robin gone?", "ah, there"], Lines().Select(line => (string)line["content"]["content"]));
        // The line that was caught up on is marked as offline, and the lines around it are not.
        Assert.Equal([false, true, false], Lines().Select(line => (bool)line["isOffLine"]));

        // Two leave, the owner among them: whoever sits takes over.
        As(Friend(7), "phone/play/leave");
        As(Friend(1), "phone/play/leave");
        var left = As(me, "phone/play/room");
        // Eight minus two leaves six. Seats 3 and 4 are taken by the phone's user and Friend(2),
        // and it is Friend(2) who becomes the owner.
        Assert.Equal((Friend(2), 6), ((string)left["owner"], left["members"].Count()));
        As(Friend(2), "phone/play/send_away", new { user = Friend(4) });
        // Whoever was sent away can't come back by themselves and gets 3011 until the owner
        // invites them.
        Assert.Equal(3011, Refused(Friend(4), "phone/play/join", new { room }));
        // Only the host can have them back.
        As(me, "phone/play/invite", new { user = Friend(4) });
        Assert.Equal(3011, Refused(Friend(4), "phone/play/join", new { room }));
        As(Friend(2), "phone/play/invite", new { user = Friend(4) });
        As(Friend(4), "phone/play/join", new { room });
        As(Friend(4), "phone/play/leave");
        // The list in left was read before Friend(4) was sent away, so it still names them. They
        // are skipped, as they have left already.
        foreach (var member in left["members"].Select(m => (string)m["user"]).Where(user => user != Friend(4)).ToList()) As(member, "phone/play/leave");
        // The room ends with its last member, so joining it gives 3001.
        Assert.Equal(3001, Refused(me, "phone/play/join", new { room }));
    }

    [Fact]
    public void Who_was_cut_off_gets_into_another_room()
    {
        var me = phone.Core.Account.UserId;
        As(me, "phone/play/open", new { kind = (int)PlayKind.Topics, name = "Lost" });
        var other = (string)As(Friend(1), "phone/play/open", new { kind = (int)PlayKind.Topics, name = "Tea" })["room"];
        // Joins without leaving the first room. Being in a room stops one from opening another,
        // but not from joining.
        As(me, "phone/play/join", new { room = other });
        // "Lost" is gone because its one member moved on. The filter ignores any other rooms in
        // the list.
        Assert.Equal(["Tea"], As(me, "phone/play/rooms").Select(room => (string)room["name"]).Where(name => name is "Lost" or "Tea"));
    }

    [Fact]
    public void Who_speaks_is_heard_until_one_leaves()
    {
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        var me = phone.Core.Account.UserId;
        var room = (string)As(Friend(1), "phone/play/open", new { kind = (int)PlayKind.Topics })["room"];
        As(Friend(1), "phone/play/sit", new { seat = 0 });
        As(Friend(1), "phone/play/microphone");
        As(me, "phone/play/join", new { room });
        phone.Call("LiveService", "startConference", new JObject { ["startLocalAudio"] = false });
        phone.Run(0.1);
        // Entering the conference tells the state of everybody: the friend's microphone is open,
        // one's own is muted because startLocalAudio is false.
        Assert.Equal([(Friend(1), false), (me, true)], Told("mute").Select(one => ((string)one["uid"], (bool)one["mute"])));
        As(Friend(1), "phone/play/microphone", new { open = 0 });
        phone.Run(0.1);
        // The friend comes before oneself in the list, so the newest state of the friend is the
        // last but one.
        Assert.True((bool)Told("mute")[^2]["mute"]);
        As(Friend(1), "phone/play/microphone");
        As(Friend(1), "phone/play/say", new { content = "a long and winding story about a very slow tram" });
        // Making the voice takes real time.
        var since = System.Diagnostics.Stopwatch.StartNew();
        // Sleep gives the voice real time to be made, and Run moves the phone's clock so that
        // levels are sent. It gives up after 20 real seconds.
        while (Levels().Count == 0 && since.Elapsed.TotalSeconds < 20)
        {
            System.Threading.Thread.Sleep(50);
            phone.Run(0.1);
        }
        Assert.Equal((Friend(1), true), ((string)Levels()[0]["uid"], (int)Levels()[0]["volume"] > 0));

        As(Friend(1), "phone/play/say", new { content = "and another one, which nobody hears any more" });
        phone.Call("LiveService", "stopConference");
        // Cleared after leaving, so any level found later would have been sent after the
        // conference had stopped.
        phone.ToGuest.Clear();
        System.Threading.Thread.Sleep(100);
        phone.Run(3);
        Assert.Empty(Levels());

        List<JToken> Levels() => Told("volume");

        // Gathers the entries of all calls to the service and keeps those that have the asked
        // field, such as "mute" or "volume".
        List<JToken> Told(string what) => [.. phone.Calls().Where(call => call.Service == "LiveToUnityService").SelectMany(call => call.Parameters["data"]).Where(one => one[what] != null)];
    }

    [Fact]
    public void Who_signs_out_has_left_and_is_off_the_air()
    {
        var me = phone.Core.Account.UserId;
        var room = (string)As(Friend(1), "phone/play/open", new { kind = (int)PlayKind.Topics })["room"];
        As(me, "phone/play/join", new { room });
        phone.Call("LiveService", "startConference");
        // Signing in with an empty id signs out. That alone must close the conference and give up
        // the place in the room.
        phone.Core.SignIn("");
        phone.Run(0.1);
        Assert.False(phone.Core.Conference.IsOpen);
        Assert.Equal([Friend(1)], As(Friend(1), "phone/play/room")["members"].Select(one => (string)one["user"]));
    }

    [Fact]
    public void Voices_are_as_loud_as_their_slider_says_also_in_the_middle_of_a_word()
    {
        // A loop and a sound of its own let the test turn the frames by hand and read the volume
        // that was set last.
        var (loop, sound, volumes) = (new HostLoop(phone.Clock, _ => { }), new Loudspeaker(), phone.Core.Volumes);
        var conference = new Conference(phone.Options, loop, sound, volumes, () => null);
        volumes[VolumeType.Call] = 30;
        loop.Within(() =>
        {
            conference.Enter("me");
            conference.Say("friend", "a long and winding story about a very slow tram", 2);
        });
        // Making the voice takes real time.
        for (var i = 0; i < 1000 && sound.Volume == 0; i++)
        {
            System.Threading.Thread.Sleep(20);
            loop.Run();
        }
        // The slider runs in hundredths: 30 becomes 0.3.
        Assert.Equal(0.3f, sound.Volume);
        volumes[VolumeType.Call] = 60;
        // Nothing new is said after moving the slider, so the change to 0.6 has to reach the voice
        // that is already playing.
        phone.Clock.Advance(0.4);
        loop.Run();
        Assert.Equal(0.6f, sound.Volume);
        conference.Leave();
    }

    sealed class Loudspeaker : IPhoneSound
    {
        /// <summary>
        /// Holds the latest volume whatever the session, which is enough with one voice speaking.
        /// </summary>
        public float Volume;

        public void Play(string session, string[] sources, double fromSeconds, bool muted) { }
        public void Pause(string session) { }
        public void Resume(string session) { }
        public void Stop(string session) { }
        public void Mute(string session, bool muted) { }
        public void SetVolume(string session, float volume) => Volume = volume;
        public double Duration(string file) => 0;
    }

    /// <summary>
    /// Reads all calls collected so far, so the list grows during a test and contains earlier lines
    /// too.
    /// </summary>
    List<JToken> Lines() => [.. phone.Calls().Where(call => (call.Service, call.Action) == ("UnityIM", "AllType") && (string)call.Parameters["conversationType"] == "group").Select(call => call.Parameters)];
}

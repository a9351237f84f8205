/*
 * Plays whole karaoke evenings on a TestPhone and checks what the stage is told, and when. The
 * constructor listens to what the core pushes and keeps stage messages with their time in told and
 * chat lines in said. Open brings the person into a room, Until moves the phone's clock on in
 * small steps until something has happened, and Last picks the newest message of a kind. Since
 * Last looks back over the whole test, waiting for a further turn means comparing with the message
 * of the one before.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Base;
using Com.Kivoro.Quorvel.Proto.Im;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Play;
using Host.Server.Play.Karaoke;
using Host.Services.Speaking;
using Host.Songs;
using Kivoro.Kivkara.Protobuf.Common;
using Newtonsoft.Json.Linq;
using Xunit;
using Xunit.Abstractions;
using Kara = Kivoro.Kivkara.Protobuf;

namespace Host.Tests.Inside;

/// <summary>Evenings at karaoke: what the stage hears of them, and in which order.</summary>
public sealed class KaraokeTests : IDisposable
{
    readonly ITestOutputHelper output;
    readonly TestPhone phone = new();
    /// <summary>
    /// Times are seconds on the phone's clock and not real ones, so the gaps between messages can
    /// be measured.
    /// </summary>
    readonly List<(double At, IMessage Message)> told = [];
    /// <summary>
    /// Tests clear this before the stretch they are interested in.
    /// </summary>
    readonly List<(string User, string Words)> said = [];

    public KaraokeTests(ITestOutputHelper output)
    {
        this.output = output;
        // Attached before a test opens a room, so the first message of the room is caught as well.
        // Pushes that cannot be unwrapped into a stage message are passed over.
        phone.Core.Pushed += push =>
        {
            if (push is Push.Protobuf { Body: IMMessage message } && Wire.Pushes.Unwrap(message) is { } one) told.Add((Now, one));
            // The content of a chat line is itself an object with the words in it, so it is opened
            // a second time.
            if (push is Push.Call { Parameters: JObject line } && line.Get("objectName", "") == MessageKind.Text) said.Add((line.Get("senderUserId", ""), Json.Object(line["content"]).Get("content", "")));
        };
    }

    public void Dispose() => phone.Dispose();

    string Me => phone.Core.Account.UserId;

    double Now => phone.Clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0;

    /// <summary>
    /// Asked anew at each use. Once the person is in no room the answer is a null token and this
    /// cast throws, which is why the last test asks for the path itself.
    /// </summary>
    JObject Room => (JObject)phone.Ask("phone/play/room");

    /// <summary>
    /// The limit is in seconds of the phone's clock: 40 allows about 400 steps of 0.1. A condition
    /// that already holds returns at once without moving the clock.
    /// </summary>
    void Until(Func<bool> done, double seconds)
    {
        for (var passed = 0.0; !done(); passed += 0.1)
        {
            Assert.True(passed < seconds, "nothing happens any more after " + told.LastOrDefault().Message?.Descriptor.FullName);
            phone.Run(0.1);
            // Time runs quicker here than people can listen.
            Assert.True(System.Threading.SpinWait.SpinUntil(() =>
            {
                phone.Core.Update();
                return phone.Core.Karaoke.HasHeardAll;
            }, 60_000));
        }
    }

    /// <summary>
    /// Null as long as no such message has come, which is what the waiting conditions test for.
    /// </summary>
    T Last<T>() where T : class, IMessage => told.Select(one => one.Message).OfType<T>().LastOrDefault();

    /// <summary>
    /// Opening makes the room, the conference is started next, and returning to the room makes the
    /// server tell its state, which the first test reads straight away. The short run lets these
    /// messages arrive.
    /// </summary>
    void Open()
    {
        phone.Ask("phone/play/open", new JObject { ["kind"] = (int)PlayKind.Karaoke });
        phone.Core.Serve("LiveService", "startConference");
        phone.Ask("phone/play/return", new JObject { ["room"] = Room["room"] });
        phone.Run(0.2);
    }

    /// <summary>What the stage is told in each frame.</summary>
    List<KivkaraInfo> Frames() => Calls("updateKivkaraInfo").Select(KivkaraInfo.Parser.ParseFrom).ToList();

    List<ByteString> Calls(string action)
    {
        // The 3D part takes calls only after it has started; what was sent is in the pipe either way.
        var calls = phone.Calls().Where(call => call.Service == "PbToUnityService").Select(call => CommonMessage.Parser.ParseFrom(Convert.FromBase64String((string)call.Parameters["data"])));
        // All actions share one method of the service and are told apart only by the name inside
        // the packed message.
        return [.. calls.Where(call => call.Action == action).Select(call => call.Data)];
    }

    [Fact]
    public void A_friend_sings_and_the_stage_hears_of_it_in_order()
    {
        Open();
        Assert.Equal((int)TurnPhase.DefaultGamePhase, Last<Kara.IMGameRoomInfo.Message>().PanoramicInfo.TurnPhase);
        Until(() => Last<Kara.IMTurnStartLoading.Message>() != null, 40);
        var call = Last<Kara.IMTurnStartLoading.Message>();
        Assert.NotEqual("", call.UserInfo.DressDataGzip);
        // The singer has to be the same in both places of the message, and the host is whoever
        // opened the room.
        Assert.Equal((call.UserInfo.Uid, (int)TurnPhase.Loading, Me), (call.PanoramicInfo.CurSingerInfo.SingerUid, call.PanoramicInfo.TurnPhase, call.PanoramicInfo.RoomBaseInfo.HostUid));
        Until(() => Last<Kara.IMTurnStart.Message>() != null, 25);
        var start = Last<Kara.IMTurnStart.Message>();
        var song = SongBook.Of(start.CurSongInfo.MusicId);
        Assert.True(int.Parse(start.EffectSeed) > 0);
        Assert.Equal(song.Tempo, Last<Kara.IMTurnReady.Message>().PanoramicInfo.CurSingerInfo.Song.Bpm);
        // The start is text in seconds and is read independently of the computer's language, where
        // a comma might be expected.
        Assert.Equal(song.Choruses[0].At, double.Parse(start.CurSongInfo.CharusInfos[0].Start, CultureInfo.InvariantCulture), 0.01);
        phone.Run(20);

        // Somebody who comes in now hears it from here on.
        phone.Ask("phone/play/return", new JObject { ["room"] = Room["room"] });
        phone.Run(0.1);
        var state = Last<Kara.IMGameRoomInfo.Message>();
        // The song has run for 20 seconds, so that is where a newcomer has to begin; one second
        // either way allows for the steps of the clock.
        Assert.InRange(state.TurnDuration, 19, 21);
        // Seed, song and singer must be those of the start message, or the newcomer would see
        // another show than everyone else.
        Assert.Equal((start.EffectSeed, start.CurSongInfo, (int)TurnPhase.Start, call.UserInfo.Uid), (state.EffectSeed, state.CurSongInfo, state.PanoramicInfo.TurnPhase, state.UserInfo.Uid));

        // One like for each, and heat with it.
        var heat = Last<Kara.IMTurnHotUpdate.Message>().HotInfo.HotNum;
        // The same like is sent twice in the same turn. Only the first may be announced, which
        // Single checks below.
        foreach (var _ in new[] { 1, 2 })
            phone.Core.Server.Request(Me, "ktv/turn/result/like/dislike", new Kara.APITurnResultLikeDislike.Request { RoomRound = start.PanoramicInfo.RoomRound, TurnPlayerLikeMode = 1 }.ToByteArray());
        phone.Run(0.1);
        Assert.Single(told, one => one.Message is Kara.IMTurnPlayerLikeDisLike.Message like && like.ActionPlayerUid == Me);
        Assert.True(Last<Kara.IMTurnHotUpdate.Message>().HotInfo.HotNum > heat);

        Until(() => Last<Kara.IMTurnResult.Message>() != null, song.Seconds);
        // Heat, likes and room states may come at any moment, so they are taken out. What remains
        // are the steps of a turn, which must be exactly these four in this order.
        var times = told.Where(one => one.Message is not (Kara.IMTurnHotUpdate.Message or Kara.IMTurnPlayerLikeDisLike.Message or Kara.IMGameRoomInfo.Message)
            && one.Message.Descriptor.File.Package.StartsWith("kivoro.kivkara", StringComparison.Ordinal)).ToList();
        Assert.Equal([typeof(Kara.IMTurnStartLoading.Message), typeof(Kara.IMTurnReady.Message), typeof(Kara.IMTurnStart.Message), typeof(Kara.IMTurnResult.Message)], times.Select(one => one.Message.GetType()));
        Assert.True(times[1].At - times[0].At > 3 && times[2].At - times[1].At > 3.5);
        // The result may not come before the song is over, and at most 3 seconds after.
        Assert.InRange(times[3].At - times[2].At, song.Seconds, song.Seconds + 3);
        Assert.InRange(int.Parse(Last<Kara.IMTurnResult.Message>().TurnResult.AccuracyScore), 10, 100);

        // Frames follow the voice, and end with silence.
        var frames = Frames();
        // Between 5 and 31 frames for each second: a song of 100 seconds gives 500 to 3100.
        Assert.InRange(frames.Count, song.Seconds * 5, song.Seconds * 31);
        // The last frame has to be silent, or the stage would go on showing a voice after the
        // song.
        Assert.Equal((0, 0), (frames[^1].VoicePitch, frames[^1].Volume));
        Assert.Contains(frames, one => one.VoicePitch > 80 && one.Volume > 50);
        Assert.NotEmpty(Calls("AccuracyScore"));

        // Others sing after them, and they talk about it.
        said.Clear();
        // Waits for another message than the one kept in call, which marks the next turn. A test
        // for null would be true at once.
        Until(() => Last<Kara.IMTurnStartLoading.Message>() != call, 40);
        Assert.NotEqual(call.UserInfo.Uid, Last<Kara.IMTurnStartLoading.Message>().UserInfo.Uid);
        Assert.NotEmpty(said);
        foreach (var line in said) output.WriteLine(line.User + ": " + line.Words);
    }

    [Fact]
    public void In_the_evening_friends_sing_and_who_comes_in_hears_them_from_there_on()
    {
        // Moves to the next time the hour is 19. At 21 o'clock this gives (19 - 21 + 24) % 24 = 22
        // hours, and at 19 it gives 0.
        phone.Clock.Advance((19 - phone.Clock.GetLocalNow().Hour + 24) % 24 * 3600);
        // Null while no karaoke room is listed, which the waiting condition below allows for.
        JObject Evening() => ((JArray)phone.Ask("phone/play/rooms")).OfType<JObject>().FirstOrDefault(room => room.Get("kind", 0) == (int)PlayKind.Karaoke);
        Until(() => Evening()?.Get("phase", "") == "singing", 90);
        phone.Run(20);
        phone.Ask("phone/play/join", new JObject { ["room"] = Evening()["room"] });
        phone.Ask("phone/play/return", new JObject { ["room"] = Room["room"] });
        phone.Run(1);
        // Nobody was let in for the first 20 seconds of this song, yet both the message and the
        // player begin there and not at 0.
        Assert.InRange(Last<Kara.IMGameRoomInfo.Message>().TurnDuration, 19, 22);
        Assert.InRange(phone.Core.Karaoke.Position, 20, 23);
        var people = Room["members"]!.Count();
        phone.Ask("phone/play/leave");
        phone.Run(15);
        Assert.Null(phone.Core.Karaoke.Song);
        // The friends stay when the person goes: at most one member fewer than before.
        Assert.True(Evening()["members"]!.Count() >= people - 1);
    }

    [Fact]
    public void Without_the_network_one_hears_nothing_new_and_then_what_is_sung_just_now()
    {
        Open();
        Until(() => Last<Kara.IMTurnStartLoading.Message>() != null, 40);
        // The singer is noted while the network is there, because the test later ends the song in
        // their name.
        var (room, singer) = (Room["room"], Last<Kara.IMTurnStartLoading.Message>().UserInfo.Uid);
        phone.Core.IsOnline = false;
        // Messages still reach the test while the phone is offline, so it can tell when the song
        // starts. The player must not act on them, which its position of -1 shows.
        Until(() => Last<Kara.IMTurnStart.Message>() != null, 40);
        phone.Run(10);
        Assert.InRange(phone.Core.Karaoke.Position, -1, -1);
        Back();
        // Coming back joins the song 10 seconds in, where it is by now, and not at its beginning.
        Assert.InRange(phone.Core.Karaoke.Position, 10, 12);

        phone.Core.IsOnline = false;
        // The song ends on the server while the phone is offline. The player keeps it until the
        // return brings the present state.
        phone.Core.Server.Request(singer, "POST", "phone/karaoke/stop", []).GetAwaiter().GetResult();
        phone.Run(1);
        Assert.NotNull(phone.Core.Karaoke.Song);
        Back();
        Assert.Null(phone.Core.Karaoke.Song);

        void Back()
        {
            phone.Core.IsOnline = true;
            phone.Ask("phone/play/return", new JObject { ["room"] = room });
            phone.Run(0.5);
        }
    }

    /// <summary>
    /// One voice sings the notes and must reach at least 86; the other gives no sound and may not
    /// get beyond 19. The score thus depends on what was heard.
    /// </summary>
    [Theory]
    [InlineData(1, 86, 100)]
    [InlineData(-1, 0, 19)]
    public void The_person_sings_and_is_heard(double skill, int least, int most)
    {
        var song = SongBook.Of("scarborough");
        // Set before the room is opened. The sound runs on the phone's clock, so it keeps pace
        // with the song however fast the test goes.
        phone.Options.Microphone = new SpokenSound(skill < 0 ? [] : new Singer(1, skill, 1).Sing(song), phone.Clock);
        Open();
        phone.Ask("phone/karaoke/choose", new JObject { ["song"] = song.Id });
        Until(() => Last<Kara.IMTurnStart.Message>() != null, 25);
        Assert.Equal(Me, Last<Kara.IMTurnStart.Message>().PanoramicInfo.CurSingerInfo.SingerUid);
        Assert.True((bool)Room["members"]!.First(one => (string)one["user"] == Me)["microphone"]);
        Until(() => Last<Kara.IMTurnResult.Message>() != null, song.Seconds + 5);
        Assert.InRange(int.Parse(Last<Kara.IMTurnResult.Message>().TurnResult.AccuracyScore), least, most);
        // The microphone closes with the song, both in the conference and in what the room shows
        // of this member.
        Assert.False(phone.Core.Conference.HasMicrophone);
        Assert.False((bool)Room["members"]!.First(one => (string)one["user"] == Me)["microphone"]);
        // What follows needs a voice, so the silent case ends here.
        if (skill < 0) return;
        Assert.Contains(Frames(), one => one.VoicePitch > 100);
        // Who sang well hears of it another day.
        using var store = new Store(System.IO.Path.Combine(phone.Folder, "data", "server.db"));
        Assert.NotNull(store.First($"select about from mind_fact where other = {Me} and kind = 'song'"));
    }

    [Fact]
    public void Without_a_microphone_friends_sing_what_one_chooses()
    {
        var isTold = false;
        // The person has to be told why somebody else sings, so the event is watched from before
        // the song is chosen.
        phone.Core.Karaoke.NoMicrophone += () => isTold = true;
        Open();
        phone.Ask("phone/karaoke/choose", new JObject { ["song"] = "jasmine" });
        Until(() => Last<Kara.IMTurnStart.Message>() != null, 60);
        Assert.True(isTold);
        Assert.Equal("jasmine", Last<Kara.IMTurnStart.Message>().CurSongInfo.MusicId);
        // The choice is kept and only the singer changes, so the song still comes.
        Assert.NotEqual(Me, Last<Kara.IMTurnStart.Message>().PanoramicInfo.CurSingerInfo.SingerUid);
    }

    [Fact]
    public void Whoever_stood_up_may_sing_again_and_a_late_answer_stops_nobody()
    {
        // A microphone without sound is enough, since this test is about who has the turn and not
        // about the score.
        phone.Options.Microphone = new SpokenSound([], phone.Clock);
        Open();
        phone.Ask("phone/play/stand");
        phone.Ask("phone/karaoke/choose", new JObject { ["song"] = "jasmine" });
        Until(() => Last<Kara.IMTurnStart.Message>() != null, 25);
        var now = Last<Kara.IMTurnStart.Message>().PanoramicInfo;
        Assert.Equal(Me, now.CurSingerInfo.SingerUid);
        // Names the turn before this one, as an answer that comes too late would. It must not end
        // the song now running.
        phone.Ask("phone/karaoke/stop", new JObject { ["turn"] = now.RoomRound.TurnId - 1 });
        Assert.Equal("singing", (string)Room["phase"]);
        phone.Ask("phone/karaoke/stop", new JObject { ["turn"] = now.RoomRound.TurnId });
        Assert.Equal("result", (string)Room["phase"]);

        // Nobody judges what was broken off.
        said.Clear();
        phone.Run(6);
        // Talk in general is allowed after the stop; only a line with the person's name would be a
        // verdict on the song.
        var mine = (string)Room["members"]!.First(one => (string)one["user"] == Me)["name"];
        Assert.DoesNotContain(said, line => line.Words.Contains(mine, StringComparison.Ordinal));
    }

    [Fact]
    public void Who_closes_the_program_finds_the_song_where_it_was()
    {
        Open();
        Until(() => Last<Kara.IMTurnStart.Message>() != null, 60);
        var (room, song) = ((string)Room["room"], Last<Kara.IMTurnStart.Message>().CurSongInfo.MusicId);
        phone.Run(20);
        // A minute passes while the program is closed. It must not count as sung, or the song
        // would be at about 80 seconds instead of 20.
        phone.Restart(() => phone.Clock.Advance(60));
        phone.Run(0.2);
        phone.Ask("phone/play/return", new JObject { ["room"] = room });
        phone.Run(0.2);
        var state = (JObject)phone.Ask("phone/karaoke");
        Assert.Equal(("singing", song), (state.Get("phase", ""), (string)state["now"]!["id"]));
        // How far it was is kept every few seconds.
        Assert.InRange(state.Get("since", 0.0), 14, 22);

        // And whoever sings is heard on.
        var heard = false;
        // Listens on the core as it is after the restart, with the flag still false, so only heat
        // from the continued song counts.
        phone.Core.Pushed += push => heard |= push is Push.Protobuf { Body: IMMessage message } && Wire.Pushes.Unwrap(message) is Kara.IMTurnHotUpdate.Message;
        phone.Run(12);
        Assert.True(heard);
    }

    [Fact]
    public void Friends_come_also_when_the_program_was_closed_before_they_did()
    {
        Open();
        var room = Room["room"];
        // Closed directly after opening, before any friend was waited for. That they were to come
        // must survive the restart.
        phone.Restart();
        phone.Run(0.2);
        phone.Ask("phone/play/return", new JObject { ["room"] = room });
        Until(() => Room["members"]!.Count() > 2, 30);
    }

    [Fact]
    public void What_one_wishes_for_waits_for_another_singer_when_the_first_has_gone()
    {
        var table = new KaraokeTable();
        // The first song is a listener's wish and the second the singer's own, but both are to be
        // sung by the same person.
        var (wish, own) = (table.Choose(SongBook.Of("jasmine"), "listener", true), table.Choose(SongBook.Of("scarborough"), "singer", true));
        wish.Singer = own.Singer = "singer";
        table.Forget("singer");
        // The singer's own song goes with them. The listener's wish stays in the queue, since
        // somebody else can still sing it.
        Assert.Equal(wish, Assert.Single(table.Queue));
        // The wish has no singer any more, so nothing can begin until one is set.
        Assert.Null(table.Begin(_ => true, 1));
        wish.Singer = "another";
        Assert.Equal(wish, table.Begin(_ => true, 1));
    }

    [Fact]
    public void A_song_ends_with_whoever_sang_it()
    {
        Open();
        Until(() => Last<Kara.IMTurnStart.Message>() != null, 60);
        var singer = Last<Kara.IMTurnStart.Message>().PanoramicInfo.CurSingerInfo.SingerUid;
        phone.Run(5);
        // Sent in the name of the singer, as if they had walked out in the middle of the song.
        phone.Core.Server.Request(singer, "POST", "phone/play/leave", []).GetAwaiter().GetResult();
        phone.Run(0.5);
        // The stage still gets a result for the broken turn, marked as aborted, so it is not left
        // waiting for an end.
        Assert.Equal((int)TurnPhase.Abort, Last<Kara.IMTurnResult.Message>().PanoramicInfo.TurnPhase);
        Assert.Null(phone.Core.Karaoke.Song);
        // A start message is there already from the first turn, so the condition looks for another
        // singer in it.
        Until(() => Last<Kara.IMTurnStart.Message>().PanoramicInfo.CurSingerInfo.SingerUid != singer, 60);

        // Everybody goes home once nobody real listens.
        var others = Room["members"]!.Select(one => (string)one["user"]).Where(one => one != Me).ToList();
        phone.Ask("phone/play/leave");
        phone.Run(15);
        // An answer with a null token means that the person is in no room. The list is checked as
        // well, so the room is gone and not merely left.
        Assert.Equal(JTokenType.Null, phone.Ask("phone/play/room").Type);
        Assert.DoesNotContain((JArray)phone.Ask("phone/play/rooms"), room => (int)room["kind"] == (int)PlayKind.Karaoke);
    }
}

/*
 * Turns a room's KaraokeTable, phase and clock into protobuf messages for the stage and JSON for
 * the phone's pages. State gathers Panorama, Song, Heat and Result for one person, and Panorama
 * can also be sent alone; Config and Describe stand beside them. Table finds the shared state, and
 * Phase decides how much of it may be read. Before the first song table.Now is null, and Since,
 * Song and State go into it unchecked, so they need a phase that belongs to a song.
 */
using System;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Songs;
using Kivoro.Kivkara.Protobuf.Common;
using Kivoro.Kivkara.Protobuf.GamePanoramic;
using Kivoro.Kivkara.Protobuf.GameResourcesConfig;
using Kivoro.Kivkara.Protobuf.GameTurn;
using Newtonsoft.Json.Linq;
using Config = Kivoro.Kivkara.Protobuf.APIGameResourcesConfig;
using Kara = Kivoro.Kivkara.Protobuf;

namespace Host.Server.Play.Karaoke;

/// <summary>A karaoke room as its messages describe it, made anew from its one state each time.</summary>
sealed class KaraokeRecords(ServerTools tools, PlayCards cards)
{
    /// <summary>From which score on somebody sings a little, and well.</summary>
    const int Fair = 20, Good = 50, Best = 100;

    /// <summary>Any other source than 0 lets choruses be danced from the beginning, until somebody sings badly.</summary>
    const int OwnMusic = 1;

    /// <summary>
    /// The first call in a room without a game creates the table and keeps it in room.Game, so even
    /// a mere description can write to the room. A game of another type fails at the cast.
    /// </summary>
    public static KaraokeTable Table(PlayRoom room) => (KaraokeTable)(room.Game ??= new KaraokeTable());

    /// <summary>
    /// Each bound belongs to the higher level: 19 gives 1, 20 gives 2, 49 gives 2 and 50 gives 3.
    /// Config tells the stage the same ranges, so both have to change together.
    /// </summary>
    public static int LevelOf(int score) => score < Fair ? 1 : score < Good ? 2 : 3;

    /// <summary>
    /// TurnId grows by one with each KaraokeTable.Begin that finds a singer, so two songs differ in
    /// it even where RoundId stays the same.
    /// </summary>
    public static RoomRoundInfo Round(PlayRoom room) => new() { GameId = (int)PlayKind.Karaoke, RoomId = room.Id, RoundId = room.Show, TurnId = Table(room).Turn };

    /// <summary>
    /// A phase name that isn't listed counts as no song at all, and State, Panorama and Describe
    /// then leave the song out. A new phase with a song therefore needs its line here.
    /// </summary>
    static TurnPhase Phase(PlayRoom room) => room.Phase switch
    {
        "loading" or "loaded" => TurnPhase.Loading,
        "ready" => TurnPhase.Ready,
        "singing" => TurnPhase.Start,
        "result" => Table(room).IsCutShort ? TurnPhase.Abort : TurnPhase.Finish,
        _ => TurnPhase.DefaultGamePhase,
    };

    public PanoramicInfo Panorama(PlayRoom room)
    {
        var table = Table(room);
        // SelectSongCount covers the whole queue, wishes without a singer too, while
        // NextSingerInfo skips those as KaraokeTable.Begin does. With a mere wish in front of a
        // song that has a singer, the count is 2 and the second one is next.
        var all = new PanoramicInfo
        {
            RoomRound = Round(room), RoomBaseInfo = new RoomBaseInfo { HostUid = room.Owner, Language = tools.Texts.Language }, TurnPhase = (int)Phase(room), SelectSongCount = table.Queue.Count,
            NextSingerInfo = Singer(table.Queue.Find(choice => choice.Singer != null)),
        };
        // Now still holds the last song when its result is over, so the phase must decide;
        // otherwise the former singer would still be shown as the current one.
        if (Phase(room) != TurnPhase.DefaultGamePhase) all.CurSingerInfo = Singer(table.Now);
        foreach (var member in room.Seated)
        {
            var card = cards.Of(member.User);
            all.PlayersOnMics.Add(new PlayerBriefOnMic { PlayerSeat = member.Seat, PlayerUid = member.User, NickName = card.NickName, Profile = card.Profile, Role = (int)RoleOf(room, member) });
        }
        return all;
    }

    static PlayerRole RoleOf(PlayRoom room, Member member) => member.User == room.Owner ? PlayerRole.Host : PlayerRole.Player;

    /// <summary>
    /// Null passes through and leaves the message's field unset, which is what Panorama relies on
    /// when nobody is next. A choice without a singer must not come here, as a protobuf string
    /// property throws on null.
    /// </summary>
    SingerInfo Singer(SongChoice choice) => choice == null ? null : new() { SelectId = choice.Id, SingerUid = choice.Singer, Song = Song(choice) };

    public SongInfo Song(SongChoice choice)
    {
        var (song, language) = (choice.Song, tools.Texts.Language);
        // A chorus is kept as start and length, and its end is worked out here: one at 30.5 that
        // lasts 20 is sent as "30.5", "50.5" and "20".
        return new SongInfo
        {
            SelectId = choice.Id, MusicId = song.Id, Bpm = song.Tempo, Name = song.Title.In(language), Intro = song.From.In(language), Duration = song.Seconds, MusicSource = OwnMusic,
            CharusInfos = { song.Choruses.Select(chorus => new SongChorusInfo { Start = Text(chorus.At), End = Text(chorus.At + chorus.Length), Duration = Text(chorus.Length) }) },
        };
    }

    /// <summary>
    /// The invariant culture keeps the decimal point where the system would write a comma. 12.3456
    /// becomes "12.346", and 12.0 becomes "12".
    /// </summary>
    static string Text(double seconds) => seconds.ToString("0.###", CultureInfo.InvariantCulture);

    /// <summary>How long the song has been going on, in seconds.</summary>
    public double Since(PlayRoom room) => room.Phase != "singing" ? 0 : Math.Max(0, Table(room).Now.Song.Seconds + KaraokeTimes.Fading - (room.PhaseEnds - tools.NowMs) / 1000.0);

    /// <summary>
    /// HotNum drops the fraction, while the level and the percentage come from the exact heat. A
    /// heat of 30 lies in level 1, from 20 to 45, so Persent is 100 * 10 / 25 = 40.
    /// </summary>
    public HotInfo Heat(PlayRoom room) => new()
    {
        RoomId = room.Id, TurnId = Table(room).Turn, HotLevel = Table(room).HeatLevel, HotNum = (int)Table(room).Heat, LastTimeMs = tools.NowMs, Persent = Table(room).ToNext,
    };

    public TurnResult Result(PlayRoom room)
    {
        var score = Table(room).Score;
        // EndTime is the moment of this call, so somebody who comes in during the result gets a
        // later one than those who were there before.
        return new TurnResult { EndTime = tools.NowMs, AccuracyScore = score.ToString(CultureInfo.InvariantCulture), AccuracyLevel = LevelOf(score) };
    }

    /// <summary>All that somebody needs who comes in, or is back.</summary>
    public Kara.IMGameRoomInfo.Message State(PlayRoom room)
    {
        var (table, phase) = (Table(room), Phase(room));
        var state = new Kara.IMGameRoomInfo.Message { PanoramicInfo = Panorama(room), ChorusId = table.Chorus };
        foreach (var member in room.Seated)
        {
            var card = cards.Of(member.User);
            state.OnMicUserInfos.Add(new OnMicUserInfo { Seat = member.Seat, Uid = member.User, NickName = card.NickName, Profile = card.Profile, VipType = card.VipType, IsPrivate = card.IsPrivate });
        }
        // Without a song the message ends here, before table.Now is read. Since then counts back
        // from the end of the phase: for a song of 200 seconds with 101.5 left, 200 + 1.5 - 101.5
        // gives 100.
        if (phase == TurnPhase.DefaultGamePhase) return state;
        (state.TurnDuration, state.StartSongDuration) = ((long)Math.Round(Since(room)), (long)Math.Round(Since(room)));
        (state.EffectSeed, state.CurSongInfo, state.HotInfo) = (table.Seed.ToString(CultureInfo.InvariantCulture), Song(table.Now), Heat(room));
        // Nobody stands in both lists, because KaraokeTable.Like refuses whoever is already in the
        // other one.
        state.TurnLike = new TurnLike { BeLikeCount = table.Likes.Count, BeDisLikeCount = table.Dislikes.Count, BeLikeUids = { table.Likes }, BeDisLikeUids = { table.Dislikes } };
        if (phase is TurnPhase.Finish or TurnPhase.Abort) (state.TurnResult, state.NextSongWaitingCountDown) = (Result(room), (int)KaraokeTimes.Result);
        else state.UserInfo = cards.Of(table.Now.Singer);
        return state;
    }

    /// <summary>What one sees and hears there stands in the content's list.</summary>
    public Config.Response Config()
    {
        var listed = tools.Catalogue.Read("karaoke");
        // The parser would throw on a key that the message class doesn't know; ignoring such keys
        // lets the list hold more than the message. An empty list gives an empty message, which
        // the lines below still fill.
        var config = listed.Count == 0 ? new Config.Response() : new Google.Protobuf.JsonParser(Google.Protobuf.JsonParser.Settings.Default.WithIgnoreUnknownFields(true)).Parse<Config.Response>(Json.Text(listed));
        (config.GameResourcesVersion, config.LatestGameResourcesVersion, config.AppSsetVersion) = (PartyRecords.ResourcesVersion, PartyRecords.ResourcesVersion, 0);
        // Parsing may already have filled these repeated fields and Add only appends, so each is
        // emptied first.
        config.TopicTemplates.Clear();
        config.TopicTemplates.Add(new TopicTemplateGame { TopicTemplateType = (int)TopicTemplateType.SingFreely, TopicNameKey = "phone_play_karaoke" });
        config.SongAccuracyLevels.Clear();
        // The upper limits are inclusive, hence the - 1: the ranges are 0 to 19, 20 to 49 and 50
        // to 100, as LevelOf divides them.
        config.SongAccuracyLevels.Add([new() { Level = 1, MaxLimit = Fair - 1 }, new() { Level = 2, MinLimit = Fair, MaxLimit = Good - 1 }, new() { Level = 3, MinLimit = Good, MaxLimit = Best }]);
        return config;
    }

    /// <summary>As the phone's own pages read it.</summary>
    public JObject Describe(PlayRoom room, string viewer)
    {
        var table = Table(room);
        var all = new JObject
        {
            ["phase"] = room.Phase, ["turn"] = table.Turn, ["queue"] = new JArray(table.Queue.Select(choice => Describe(room, choice))), ["owner"] = room.Owner,
            ["songs"] = new JArray(SongBook.All.Select(song => Describe(song))),
        };
        if (table.Now == null || Phase(room) == TurnPhase.DefaultGamePhase) return all;
        // "liked" is true after a dislike as well: it tells that the viewer has voted, and no
        // second vote would count.
        all["now"] = Describe(room, table.Now);
        (all["since"], all["likes"], all["liked"], all["score"], all["stars"], all["heat"], all["short"]) =
            (Since(room), table.Likes.Count, table.Likes.Contains(viewer) || table.Dislikes.Contains(viewer), table.Score, LevelOf(table.Score), table.HeatLevel, table.IsCutShort);
        return all;
    }

    JObject Describe(Song song) => new()
    {
        ["id"] = song.Id, ["title"] = song.Title.In(tools.Texts.Language), ["from"] = song.From.In(tools.Texts.Language), ["tempo"] = song.Tempo, ["seconds"] = Math.Round(song.Seconds),
    };

    JObject Describe(PlayRoom room, SongChoice choice)
    {
        var told = Describe(choice.Song);
        (told["choice"], told["by"], told["singer"], told["name"]) = (choice.Id, choice.By, choice.Singer ?? "", choice.Singer == null ? "" : cards.Of(choice.Singer).NickName);
        // Who sings with a voice of this program sounds alike on every phone.
        if (choice.Skill is { } skill) (told["skill"], told["voice"], told["seed"]) = (skill, Voices.Timbre.OfPerson(choice.Singer).Id, Hand(choice));
        return told;

        // Room and choice keep these numbers, so each request gets the same seed. With room.Since
        // 1234567 and choice 3 it is 34567 + 3 = 34570.
        int Hand(SongChoice one) => (int)(room.Since % 100_000) + one.Id;
    }
}

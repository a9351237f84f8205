/*
 * Builds the JSON that describes a meeting to one of its two people: the state with both users and
 * their picture, the weather, passing sights and questions. Most of it is computed afresh from the
 * meeting, the clock, the store and the texts. The exception is Sight, which writes the chosen
 * sight back into the meeting. Poses and questions are derived from the meeting's start instead of
 * being drawn, so repeated calls and both viewers get matching results.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.People;
using Host.Server.Areas;
using Host.Server.Posts;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play.Boats;

/// <summary>A meeting as the two phones read it. What is hidden is hidden on the screen: names and pictures are there from the beginning.</summary>
sealed class BoatRecords(ServerTools tools, Meetings meetings)
{
    /// <summary>
    /// An upper limit: with fewer question texts, a meeting has fewer questions.
    /// </summary>
    const int AtOneMeeting = 12;
    /// <summary>
    /// Four characters, beginning with a real backslash, and not one control character. InCommon
    /// puts them between a text key and the words that belong to it.
    /// </summary>
    const string Symbols = "\\x7F";

    /// <summary>How one can sit for a picture.</summary>
    static readonly string[] poses = ["boat_sit", "boat_wave", "boat_peace", "boat_cheer"];

    JObject Content => tools.Catalogue.Read("boats");

    /// <summary>
    /// user1 and user2 follow the order in the meeting, whoever looks, while Photo puts the viewer
    /// first. The remaining trips, the membership and the mutual following are asked for at each
    /// call, so they can change during a meeting.
    /// </summary>
    public JObject State(Meeting meeting, string viewer) => new()
    {
        ["floatingId"] = meeting.Id,
        ["stage"] = meeting.Stage,
        ["matchTime"] = meeting.Start,
        ["countdownReminderTime"] = 60,
        ["disclosureLeftTime"] = Meetings.TimeToReveal,
        ["routeLeftNum"] = meetings.Left(viewer, meeting.Route),
        ["startTime"] = meeting.Start,
        ["routeType"] = (int)meeting.Route,
        ["user1"] = User(meeting, meeting.Users[0], viewer),
        ["user2"] = User(meeting, meeting.Users[1], viewer),
        ["weatherInfo"] = Weather(),
        ["roomInfo"] = new JObject { ["gid"] = meeting.Group, ["roomId"] = meeting.Id, ["streamInfo"] = new JObject { ["type"] = 1, ["parameters"] = new JObject { ["sdkRoomId"] = meeting.Id } } },
        ["photoInfo"] = Photo(meeting, viewer),
        ["canJoinOther"] = 0,
        ["mainRouteType"] = (int)meeting.Route,
        ["addRouteType"] = 0,
        ["initVipCount"] = meetings.IsMember(viewer),
        ["copywritingLatestSeconds"] = 3,
        ["messageTemplates"] = new JArray(Enumerable.Range(1, 8).Select(number => tools.Texts.Of("floating_greeting_" + number))),
        ["mutualFollowed"] = Relation.Between(tools.Store, viewer, meeting.Other(viewer)) is { Follows: true, IsFollowed: true },
    };

    /// <summary>Both in their boats, as the viewer sees them: themselves on the left.</summary>
    JObject Photo(Meeting meeting, string viewer) => new()
    {
        ["FloatingId"] = meeting.Id, ["ct"] = meeting.Start,
        ["photo"] = new JObject
        {
            ["photo_id"] = meeting.Id + viewer, ["photo_desc"] = "", ["art_res"] = new JObject { ["asset_id"] = "boat_photo", ["file_url"] = "" },
            ["seats"] = new JArray(new[] { viewer, meeting.Other(viewer) }.Select((user, seat) => new JObject
            {
                ["userid"] = user, ["seat_index"] = seat, ["user_dress"] = DressOf(user), ["ani_name"] = Pose(meeting, user, seat),
            })),
        },
    };

    /// <summary>The same in both pictures, turned to the other one, and never what the other one does.</summary>
    static JObject Pose(Meeting meeting, string user, int seat)
    {
        // The index comes from the meeting and not from the seat, so a person keeps the same pose
        // in both pictures and only the suffix changes. Start is cut to seconds: at second 1002
        // the first user gets 1002 % 4 = 2, boat_peace, and the second gets 3, boat_cheer.
        // Neighbouring indexes can't meet as long as there are at least two poses.
        string pose = poses[(meeting.Start / 1000 + Array.IndexOf(meeting.Users, user)) % poses.Length] + (seat == 0 ? "" : "_other");
        return new() { ["head_anim"] = pose + "_face.anim", ["body_anim"] = pose + ".anim" };
    }

    /// <summary>
    /// Somebody without a row counts as having an empty outfit here, whereas User below needs the
    /// row.
    /// </summary>
    string DressOf(string user) => Json.Packed(Json.Object(new JValue(tools.Store.First($"select outfit from user where id = {user}")?.Text(0) ?? "")));

    JObject User(Meeting meeting, string user, string viewer)
    {
        // Throws when the user has no row. The columns are read by position further down, so a
        // change to their order here has to be repeated there. Likings are listed only for the
        // other person, and reasons for the match only for the viewer.
        var row = tools.Store.First($"select nickname, avatar, gender, outfit, version from user where id = {user}")!.Value;
        return new()
        {
            ["uid"] = user, ["gender"] = row.Number(2), ["userType"] = IsMachine(user) ? "8" : "1", ["name"] = row.Text(0), ["nickName"] = row.Text(0), ["profile"] = tools.Files.Absolute(row.Text(1)),
            ["dressDataGzip"] = Json.Packed(Json.Object(new JValue(row.Text(3)))), ["tagNames"] = user == viewer ? new JArray() : new JArray(LikingsOf(user)),
            ["defaultMatchReasons"] = user == viewer ? new JArray(InCommon(meeting)) : new JArray(), ["disclosureStatus"] = meeting.Revealed.Contains(user) ? 1 : 0,
            ["version"] = row.Number(4).ToString(CultureInfo.InvariantCulture), ["effectStacks"] = new JArray(), ["roleInfo"] = meeting.Roles.GetValueOrDefault(user),
            // Who wants to know the other one shows themselves first.
            ["discloseSelf"] = true,
        };
    }

    /// <summary>Some are no people, and say so.</summary>
    public static bool IsMachine(string user) => user.StartsWith("robot-", StringComparison.Ordinal);

    /// <summary>Three things that they really like, so that the talk has a subject.</summary>
    public IEnumerable<string> LikingsOf(string user) => Likings.Of(tools, user).Select(tools.Texts.Of);

    /// <summary>
    /// Each reason joins the key of a sentence with a liking that is already put into words.
    /// </summary>
    public IEnumerable<string> InCommon(Meeting meeting) => Likings.Of(tools, meeting.Users[1]).Select(liking => "world_floating_matching_reason_like" + Symbols + tools.Texts.Of(liking));

    /// <summary>Over the boats it changes every four hours.</summary>
    public static bool IsRaining(DateTimeOffset now) => Sky(Quarter.Nearest(Spot.Home.Longitude, Spot.Home.Latitude), new DateTimeOffset(now.Date, now.Offset).AddHours(now.Hour / 4 * 4)).StartsWith("rain", StringComparison.Ordinal);

    /// <summary>
    /// Without a weather entry the sky is an empty text, which Weather then shows as clear.
    /// </summary>
    static string Sky(Quarter where, DateTimeOffset when) => PlaceArea.Weather(where, when).Get("weather", "");

    /// <summary>The sky of the town, with its hours of light.</summary>
    public JObject Weather()
    {
        var now = tools.Clock.GetLocalNow();
        var midnight = new DateTimeOffset(now.Date, now.Offset);
        var (home, intervals) = (Quarter.Nearest(Spot.Home.Longitude, Spot.Home.Latitude), new JArray());
        // Six intervals that start at 0, 4, 8 and so on, with the last hour included: 12 to 15,
        // then 16 to 19. IsRaining rounds the hour down to the same starts, 14 to 12 for instance,
        // so both ask for the sky of the same moment and agree.
        for (var hour = 0; hour < 24; hour += 4)
        {
            var sky = Sky(home, midnight.AddHours(hour));
            // Rain and snow are recognised by how the word begins, so their variants fall
            // together; cloudy has to match exactly, and whatever is left becomes clear.
            intervals.Add(new JObject { ["start"] = hour, ["end"] = hour + 3, ["key"] = sky.StartsWith("rain", StringComparison.Ordinal) ? "rain" : sky.StartsWith("snow", StringComparison.Ordinal) ? "snow" : sky == "cloudy" ? "cloud" : "clear", ["art"] = "" });
        }
        return new()
        {
            ["weathers"] = new JObject { [now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)] = new JObject { ["group_key"] = "town", ["intervals"] = intervals } },
            ["normalcy_times"] = new JArray(Hours("dawn", 5, 8), Hours("day", 8, 17), Hours("dusk", 17, 20), Hours("night", 20, 5)),
            ["server_time"] = tools.NowMs,
        };

        // Pads to two digits, 5 to 05:00. An end below its start, as for the night, means the next
        // morning.
        static JObject Hours(string key, int start, int end) => new() { ["key"] = key, ["start"] = $"{start:00}:00", ["end"] = $"{end:00}:00" };
    }

    /// <summary>Something that fits the hour passes by, the last one not again; null when there is nothing to see.</summary>
    public JObject Sight(Meeting meeting)
    {
        var hour = tools.Clock.GetLocalNow().Hour;
        // The first hour counts and the last one doesn't: from 6 until 9 fits 6, 7 and 8. A span
        // across midnight, from 22 until 5, would fit no hour, so it needs two entries in the
        // catalogue. If the last sight is the only one that fits, the list is empty, and LastSight
        // stays as it was.
        var sights = (tools.Catalogue.Read("boat_sights")["sights"] as JArray ?? []).Where(sight => (int)sight["from"] <= hour && hour < (int)sight["until"]).Select(sight => (string)sight["id"]).Where(id => id != meeting.LastSight).ToList();
        if (sights.Count == 0) return null;
        // Kept in the meeting, so the next call leaves it out, whichever of the two it is for.
        meeting.LastSight = sights[tools.Random.Next(sights.Count)];
        return new()
        {
            ["meet_type"] = "scenery", ["ct"] = tools.NowMs, ["timeout_sec"] = 60, ["current_stage_id"] = meeting.Stage,
            ["scenery"] = new JObject { ["art_res"] = new JArray(new JObject { ["asset_id"] = meeting.LastSight, ["file_url"] = "", ["item_name"] = "", ["icon"] = "" }) },
        };
    }

    /// <summary>Questions with two answers, others at each meeting.</summary>
    public JArray Questions(Meeting meeting)
    {
        const string key = "floating_question_";
        // The texts are numbered from 1 without gaps: if number 7 is missing, 8 and later are
        // never found.
        var all = Enumerable.Range(1, 999).TakeWhile(number => tools.Texts.Find(key + number) != null).ToArray();
        // Seeded with the start, so each call for this meeting yields the same order.
        // MatchingArea.Answer relies on it when it looks up a question by its id; a random seed
        // could leave that id outside the chosen ones. The remainder makes the long fit the int
        // seed.
        new Random((int)(meeting.Start % int.MaxValue)).Shuffle(all);
        // The objects are new at each call and their answers empty. Given answers live in the copy
        // that Answer keeps in the meeting.
        return new(all.Take(AtOneMeeting).Select(number => new JObject
        {
            ["floatingId"] = meeting.Id, ["questionId"] = number.ToString(CultureInfo.InvariantCulture), ["questionDesc"] = tools.Texts.Of(key + number), ["answers"] = new JArray(),
            ["choices"] = new JArray(new[] { "A", "B" }.Select(value => new JObject { ["value"] = value, ["desc"] = tools.Texts.Of($"{key}{number}_{value.ToLowerInvariant()}") })),
        }));
    }
}

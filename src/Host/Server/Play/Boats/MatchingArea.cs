/*
 * Connects the phone's requests about boats with the services that do the work. Map registers the
 * routes and listens for new members and blocked friends. Searching goes through Look to Meetings,
 * and what concerns a running meeting mostly fetches it through Mine before it is changed or
 * described by BoatRecords. Answer collects replies to a question in the meeting and sends them as
 * a message into its group. Beside the campaign chosen by hand, the state lies in Meetings and the
 * meetings themselves.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Server.Areas;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play.Boats;

/// <summary>Strangers in boats: looking for company, talking, asking each other questions, revealing who one is.</summary>
sealed partial class MatchingArea(ServerTools tools, Meetings meetings, GroupTalk talk, BoatRecords records, Plays plays, Robots robots, MembershipArea members, FriendArea friends) : IServerArea
{
    const string Floating = "matching/api/v1/floating/";

    /// <summary>
    /// Meant to run once: a second call would add the event handlers again.
    /// </summary>
    public void Map(Routes routes)
    {
        members.Joined += meetings.TellCounts;
        friends.Blocked += (user, other) =>
        {
            // A meeting ends only if the blocked person sits in it; blocking anybody else leaves
            // it alone.
            if (meetings.Of(user) is { } meeting && meeting.Has(other)) meetings.End(meeting, user);
        };
        routes.Json(Floating + "prepare", r => new JObject
        {
            ["ready"] = true, ["initVipCount"] = meetings.IsMember(r.User), ["routeInfo"] = meetings.Counts(r.User), ["weatherInfo"] = records.Weather(), ["campaignInfo"] = Campaign(),
        });
        routes.Json(Floating + "start", r => Look(r, Way(r)));
        // The doubled slash belongs to the path, so Floating can't serve as its beginning.
        routes.Json("matching//api/v1/floating/start/another", r =>
        {
            meetings.LookOnBothSides(r.User);
            return Looking(r.User);
        });
        routes.Json(Floating + "recall", r => Look(r, Way(r), (int)r.Number("recallGender"), isCalled: true));
        routes.Json(Floating + "robot/accept", r =>
        {
            // A robot can join only while a search is open, because the route of the meeting is
            // taken from that search.
            if (meetings.SearchOf(r.User) is not { } search) throw new ServerError(ServerError.NotFound, "nobody is being looked for");
            // The condition is true for a robot that is in a meeting already, so it marks the busy
            // ones.
            var partner = robots.Free(user => meetings.Of(user) != null);
            return new JObject { ["floatingId"] = meetings.Begin(r.User, partner, search.Route).Id };
        });
        // Without a meeting the phone gets the stage Over and an empty id, not an error.
        routes.Json(Floating + "info", r => meetings.Of(r.User) is { } meeting ? records.State(meeting, r.User) : new JObject { ["stage"] = Meeting.Over, ["floatingId"] = "" });
        routes.Json(Floating + "interrupt", r =>
        {
            meetings.StopLooking(r.User);
            // Without an id the current meeting is meant. Another id leaves it running, so a late
            // request about an earlier meeting can't end the new one. The search has been stopped
            // before in either case.
            if (meetings.Of(r.User) is { } meeting && r.TextOr("floatingId", meeting.Id, 64) == meeting.Id) meetings.End(meeting, r.User);
            return Done(r);
        });
        routes.Json(Floating + "disclosure", r =>
        {
            var meeting = Mine(r);
            meetings.Reveal(meeting, r.User);
            // The answer is about the other one: 1 if they have revealed themselves too, 0 if not
            // yet.
            return new JObject { ["disclosureStatus"] = meeting.Revealed.Contains(meeting.Other(r.User)) ? 1 : 0 };
        });
        routes.Json(Floating + "disclosure/invite", r => new JObject { ["remainingTimes"] = meetings.Invite(Mine(r), r.User) }, once: true);
        routes.Json(Floating + "disclosure/reply", r =>
        {
            // A refusal, or a reply without isAgree, changes nothing.
            if (r.Parameters.Get("isAgree", false)) meetings.Reveal(Mine(r), r.User);
            return Done(r);
        });
        routes.Json(Floating + "exchange", Done);
        routes.Json(Floating + "heartbeat", Done);
        routes.Json(Floating + "feedback/submit", Done);
        routes.Json(Floating + "question/get", r => new JObject { ["questions"] = records.Questions(Mine(r)) });
        routes.Json(Floating + "question/exchange", Answer);
        routes.Json(Floating + "num", _ => new JObject { ["num"] = Online() });
        routes.Json(Floating + "status", r => new JObject { ["stage"] = meetings.Of(r.User)?.Stage ?? Meeting.Over, ["floatingId"] = meetings.Of(r.User)?.Id ?? "", ["isForceClose"] = false });
        // New is whoever has no row in boat_count yet.
        routes.Json(Floating + "user/info", r => new JObject { ["newUser4Floating"] = tools.Store.First($"select 1 from boat_count where user = {r.User}") == null });
        routes.Json(Floating + "entry/display/info", _ => new JObject { ["badgeIcon"] = "", ["displayTexts"] = new JArray(new JObject { ["text"] = "floating_entry_line", ["params"] = new JArray(new JObject { ["type"] = 4, ["value"] = Online().ToString() }) }) });
        // Whoever sits in the other boat has heard somebody speak, though not their words.
        routes.Json("phone/boats/spoke", r =>
        {
            if (meetings.Of(r.User) is { Route: Route.Voice } meeting) meetings.Tell(meeting.Other(r.User), meeting, "spoke", []);
            return Done(r);
        });
        routes.Json("phone/boats/wish", r =>
        {
            // Without a gender the wish is only read. Values outside 0 to 2 are moved to the
            // nearest end, 5 to 2, and 0 stands for anybody.
            if (r.Parameters.ContainsKey("gender")) meetings.Wish(r.User, Math.Clamp((int)r.Number("gender"), 0, 2));
            return new JObject { ["gender"] = meetings.WishOf(r.User) };
        });
        routes.Json("phone/boats/next", r =>
        {
            meetings.Next = (r.Id("user"), r.Parameters.Get("after", 1.0));
            return Done(r);
        });
        routes.Json("phone/boats/campaign", r =>
        {
            // Without an id the choice is cleared, and Campaign goes by the day again. The field
            // is one for the whole area, so it applies to everybody.
            chosen = r.TextOr("id", null, 64);
            return Done(r);
        });
        MapCampaigns(routes);
    }

    /// <summary>As many as there are people out at this hour.</summary>
    int Online()
    {
        var now = tools.Clock.GetLocalNow();
        // Reckoned from the clock alone, so all who ask at the same moment see the same number.
        // The base is 24, with 60 more from 18 o'clock, 25 by day and none before 6; the remainder
        // adds 0 to 16 and shifts every five minutes. On day 10 at 19:30 it is 323 % 17 = 0, which
        // makes 84, and at 19:35 it is 85.
        return 24 + (now.Hour is >= 18 and < 24 ? 60 : now.Hour < 6 ? 0 : 25) + (now.DayOfYear * 7 + now.Hour * 13 + now.Minute / 5) % 17;
    }

    Meeting Mine(ServerRequest request) => meetings.Checked(request.User, request.TextOr("floatingId", "", 64));

    /// <summary>
    /// Any number but that of Voice leads to Text.
    /// </summary>
    static Route Way(ServerRequest request) => request.Number("routeType") == (int)Route.Voice ? Route.Voice : Route.Text;

    static JObject Done(ServerRequest request) => new() { ["uid"] = request.User };

    JToken Look(ServerRequest request, Route route, int gender = 0, bool isCalled = false)
    {
        meetings.Look(request.User, route, gender, isCalled);
        return Looking(request.User);
    }

    JObject Looking(string user)
    {
        // Only a suggestion, nothing is reserved: robot/accept asks for a free one again when it
        // begins the meeting.
        var robot = robots.Free(one => meetings.Of(one) != null);
        return new() { ["suggestRobot"] = new JObject { ["uid"] = robot, ["nickName"] = tools.Store.First($"select nickname from user where id = {robot}")?.Text(0) }, ["campaignInfo"] = Campaign() };
    }

    /// <summary>Both see the question with all answers that there are, as a message of who answered last.</summary>
    JToken Answer(ServerRequest request)
    {
        var meeting = Mine(request);
        var id = request.Id("questionId");
        // The first to answer brings the question into the meeting and is noted as its questioner.
        // From then on the stored object is used, so that the second answer joins the first.
        if (!meeting.Questions.TryGetValue(id, out var question))
        {
            var asked = records.Questions(meeting).OfType<JObject>().FirstOrDefault(one => one.Get("questionId", "") == id) ?? throw new ServerError(ServerError.Malformed, "no such question");
            asked["questionerUid"] = request.User;
            meeting.Questions.Add(id, question = asked);
        }
        // Only the entry under the sender's own id is read, and of it only the first value; nobody
        // can answer for the other one.
        var mine = (request.Parameters["answers"] as JArray ?? []).OfType<JObject>().FirstOrDefault(answer => answer.Get("uid", "") == request.User)?["values"]?.FirstOrDefault()?.ToString();
        if (mine is not ("A" or "B")) throw new ServerError(ServerError.Malformed, "no answer");
        var answers = (JArray)question["answers"];
        // The first answer stands. A second one from the same person isn't added, though the
        // message below still goes out with what is stored.
        if (answers.All(answer => (string)answer["uid"] != request.User)) answers.Add(new JObject { ["uid"] = request.User, ["values"] = new JArray(mine) });
        // The answers are copied because the stored list can still grow, while the message shows
        // them as they are now.
        talk.Send(meeting.Group, request.User, "QV:MsgQuestion", new JObject
        {
            ["questionId"] = id, ["questionDesc"] = question["questionDesc"], ["choices"] = question["choices"], ["answers"] = answers.DeepClone(),
            ["extra"] = Json.Text(new JObject { ["floatingId"] = meeting.Id, ["questionerUid"] = question["questionerUid"] }),
        });
        return records.State(meeting, request.User);
    }
}

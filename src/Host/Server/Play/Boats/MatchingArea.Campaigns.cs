/*
 * Lets the two people of a meeting act a play or borrow other voices, once one has proposed it and
 * the other has agreed. Propose sets the Director, Reply or a crossing proposal sets IsPlaying
 * through Agree, and then Draw or DrawVoice hands out what is still free. Lines gives the dialogue
 * only when both have parts. All progress is kept in the Meeting, and each step is told to the
 * phones under a numeric code. What is offered today comes from Campaign, which the other half of
 * the class puts into its answers.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play.Boats;

// Plays with parts, costumes and lines, and other voices. The server draws, for both alike.
sealed partial class MatchingArea
{
    const string Script = "campaign:1:script", Voice = "campaign:2:voice";
    /// <summary>
    /// Lines answers with this code while fewer than two parts are given out.
    /// </summary>
    const int AskAgain = 10000027;

    /// <summary>By whoever tries things out.</summary>
    string chosen;

    /// <summary>
    /// Plays use the codes 10 for a proposal and 11 for its answer, voices 14 and 15. Propose
    /// derives the answer's code from the proposal's, so the pairs have to stay together.
    /// </summary>
    void MapCampaigns(Routes routes)
    {
        // Only the title and the text depend on the campaign asked for; the details hold roles and
        // voices in both cases. The picture needs at least one role in the catalogue.
        routes.Json(Floating + "campaign/tip", r => new JObject
        {
            ["title"] = tools.Texts.Of(IsVoice(r) ? "floating_campaign_voice" : "floating_campaign_script"), ["timeTip"] = tools.Texts.Of("floating_campaign_time"),
            ["content"] = tools.Texts.Of(IsVoice(r) ? "floating_campaign_voice_text" : "floating_campaign_script_text"),
            ["campaignInfo"] = new JObject
            {
                ["scriptDetails"] = new JArray(plays.Roles().Select(role => role["roleName"])), ["scriptPicture"] = plays.Roles()[0]["roleIcon"],
                ["voiceDesc"] = tools.Texts.Of("floating_campaign_voice_samples"), ["voiceCategories"] = new JArray(plays.Voices()), ["roleInfos"] = new JArray(plays.Roles()),
            },
        });
        routes.Json(Floating + "campaign/script/role/info", _ => new JObject { ["roleInfos"] = new JArray(plays.Roles()) });
        routes.Json(Floating + "campaign/script/role/invite", r => Propose(r, "10"));
        // After a refusal nothing is drawn and roleInfo is null.
        routes.Json(Floating + "campaign/script/role/reply", r => new JObject { ["roleInfo"] = Reply(r, "11") ? Draw(Mine(r), r.User) : null });
        routes.Json(Floating + "campaign/script/role/draw", r => new JObject { ["roleInfo"] = Draw(Agreed(r), r.User) });
        routes.Json(Floating + "campaign/script/role/submit", Choose);
        routes.Json(Floating + "campaign/script/info", Lines);
        routes.Json(Floating + "campaign/voice/categories", _ => new JObject { ["voiceCategories"] = new JArray(plays.Voices()) });
        routes.Json(Floating + "campaign/voice/invite", r => Propose(r, "14"));
        routes.Json(Floating + "campaign/voice/reply", r => new JObject { ["voiceInfo"] = Reply(r, "15") ? DrawVoice(Mine(r), r.User) : null });
        routes.Json(Floating + "campaign/voice/draw", r => new JObject { ["voiceInfo"] = DrawVoice(Agreed(r), r.User) });
    }

    /// <summary>
    /// A request without a campaignId counts as one for the play.
    /// </summary>
    static bool IsVoice(ServerRequest request) => request.TextOr("campaignId", "", 64) == Voice;

    /// <summary>What is on today: theatre for everybody, or other voices for those who speak.</summary>
    JObject Campaign()
    {
        // A choice made by hand wins, and any id but that of the voices means the play. Otherwise
        // even days of the year bring voices: 1 February is day 32 and has voices, 2 February is
        // day 33 and has the play.
        var isVoice = chosen is { } id ? id == Voice : tools.Clock.GetLocalNow().DayOfYear % 2 == 0;
        return new()
        {
            ["campaignId"] = isVoice ? Voice : Script, ["campaignName"] = tools.Texts.Of(isVoice ? "floating_campaign_voice" : "floating_campaign_script"),
            ["campaignDesc"] = tools.Texts.Of(isVoice ? "floating_campaign_voice_text" : "floating_campaign_script_text"),
        };
    }

    /// <summary>Both may ask at the same moment: the first one has the first word, and the second one says yes.</summary>
    JToken Propose(ServerRequest request, string code)
    {
        var meeting = Mine(request);
        if (meeting.IsPlaying) throw new ServerError(ServerError.Malformed, "they are playing already");
        // Holds only if the other one has proposed already. Whoever repeats their own proposal
        // goes on below, and the other one is told again.
        if (meeting.Director != null && meeting.Director != request.User)
        {
            Agree(meeting, request.User, code == "10" ? "11" : "15", true);
            return Done(request);
        }
        meeting.Director = request.User;
        meetings.Tell(meeting.Other(request.User), meeting, code, new JObject { ["campaignId"] = request.TextOr("campaignId", "", 64) });
        return Done(request);
    }

    bool Reply(ServerRequest request, string code)
    {
        var (meeting, agrees) = (Mine(request), request.Parameters.Get("agree", false));
        // Comes before the check of the Director, so a reply that arrives after an agreement,
        // perhaps because two proposals crossed, still leads to a draw, whatever it says.
        if (meeting.IsPlaying) return true;
        // Only the one who was asked can answer, not the one who proposed.
        if (meeting.Director != meeting.Other(request.User)) throw new ServerError(ServerError.Malformed, "nobody has asked");
        Agree(meeting, request.User, code, agrees);
        return agrees;
    }

    /// <summary>
    /// Shared by a plain reply and by crossing proposals. A refusal clears the Director, so either
    /// of them can propose afresh.
    /// </summary>
    void Agree(Meeting meeting, string user, string code, bool agrees)
    {
        meeting.IsPlaying = agrees;
        if (!agrees) meeting.Director = null;
        var answer = new JObject { ["uid"] = user, ["agree"] = agrees };
        // Whoever agrees has drawn with it.
        if (agrees && code == "15") answer["voiceInfo"] = DrawVoice(meeting, user);
        // Both are told, also the one who answered. For voices the draw has sent its own message
        // 13 before this one.
        foreach (var one in meeting.Users) meetings.Tell(one, meeting, code, answer);
    }

    Meeting Agreed(ServerRequest request) => Mine(request) is { IsPlaying: true } meeting ? meeting : throw new ServerError(ServerError.Malformed, "nobody plays");

    /// <summary>Whoever proposes a play may say first who they want to be.</summary>
    JToken Choose(ServerRequest request)
    {
        // Possible only until the other one agrees. One's earlier part is given back first,
        // otherwise it would count as taken and couldn't be chosen again.
        var (meeting, wanted) = (Mine(request), request.TextOr("roleId", "", 64));
        if (meeting.IsPlaying) throw new ServerError(ServerError.Malformed, "they are playing already");
        meeting.Roles.Remove(request.User);
        Cast(meeting, request.User, Free(meeting).Find(role => (string)role["roleId"] == wanted) ?? throw new ServerError(ServerError.Malformed, "no such part is free"));
        return Done(request);
    }

    /// <summary>
    /// Asking again returns the part already held, so a repeated request neither changes it nor
    /// sends another message. The catalogue needs at least two roles, or the second person finds an
    /// empty list and the index fails.
    /// </summary>
    JObject Draw(Meeting meeting, string user)
    {
        if (meeting.Roles.TryGetValue(user, out var drawn)) return drawn;
        var left = Free(meeting);
        return Cast(meeting, user, left[tools.Random.Next(left.Count)]);
    }

    /// <summary>No two captains in one play.</summary>
    List<JObject> Free(Meeting meeting) => plays.Roles().FindAll(role => meeting.Roles.Values.All(taken => (string)taken["roleId"] != (string)role["roleId"]));

    JObject Cast(Meeting meeting, string user, JObject role)
    {
        // The first part given out fixes the play; the second person's call keeps it, so that both
        // read from the same script.
        meeting.Play ??= Plays.All[tools.Random.Next(Plays.All.Length)];
        meeting.Roles[user] = role;
        // Says only who has a part, not which one.
        foreach (var one in meeting.Users) meetings.Tell(one, meeting, "9", new JObject { ["uid"] = user });
        return role;
    }

    /// <summary>
    /// Works like Draw, with a voice already held returned unchanged. That matters when a reply
    /// agrees: Agree draws first, and the route then asks again for its answer. Unlike a part, the
    /// voice itself is told to both.
    /// </summary>
    JObject DrawVoice(Meeting meeting, string user)
    {
        if (meeting.Voices.TryGetValue(user, out var drawn)) return drawn;
        var left = plays.Voices().Where(voice => meeting.Voices.Values.All(taken => (string)taken["voiceId"] != (string)voice["voiceId"])).ToList();
        drawn = meeting.Voices[user] = left[tools.Random.Next(left.Count)];
        foreach (var one in meeting.Users) meetings.Tell(one, meeting, "13", new JObject { ["uid"] = user, ["voiceInfo"] = drawn });
        return drawn;
    }

    /// <summary>As soon as both have their parts.</summary>
    JToken Lines(ServerRequest request)
    {
        var meeting = Mine(request);
        // Roles holds one entry for each user, so two entries mean that both have a part.
        if (meeting.Roles.Count < 2) throw new ServerError(AskAgain, "not everybody has a part yet");
        return new JObject
        {
            ["ownInfo"] = Side(request.User), ["oppositeInfo"] = Side(meeting.Other(request.User)), ["initiatorRoleId"] = meeting.Roles[meeting.Director]["roleId"], ["initiatorUid"] = meeting.Director,
            ["scriptRecap"] = plays.Recap(meeting.Play), ["envDesc"] = plays.Name(meeting.Play),
        };

        // The last argument tells Plays whether this side is the one who proposed.
        JObject Side(string user) => new()
        {
            ["uid"] = user, ["roleInfo"] = meeting.Roles[user], ["messages"] = plays.Lines(meeting.Play, (string)meeting.Roles[user]["roleId"], user == meeting.Director),
        };
    }
}

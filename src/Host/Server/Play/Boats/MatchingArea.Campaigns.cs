using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play.Boats;

// Plays with parts, costumes and lines, and other voices. The server draws, for both alike.
sealed partial class MatchingArea
{
    const string Script = "campaign:1:script", Voice = "campaign:2:voice";
    const int AskAgain = 10000027;

    void MapCampaigns(Routes routes)
    {
        routes.Json(Floating + "campaign/tip", r => new JObject
        {
            ["title"] = tools.Texts.Of(IsVoice(r) ? "floating_campaign_voice" : "floating_campaign_script"), ["timeTip"] = tools.Texts.Of("floating_campaign_time"),
            ["content"] = tools.Texts.Of(IsVoice(r) ? "floating_campaign_voice_text" : "floating_campaign_script_text"),
            ["campaignInfo"] = new JObject
            {
                ["scriptDetails"] = new JArray(records.Roles().Select(role => tools.Texts.Of(role.Get("roleName", "")))), ["scriptPicture"] = tools.Files.Absolute(records.Play().Get("picture", "")),
                ["voiceDesc"] = tools.Texts.Of("floating_campaign_voice_text"), ["voiceCategories"] = new JArray(records.Voices()),
            },
        });
        routes.Json(Floating + "campaign/script/role/info", _ => new JObject { ["roleInfos"] = new JArray(records.Roles()) });
        routes.Json(Floating + "campaign/script/role/invite", r => Propose(r, "10"));
        routes.Json(Floating + "campaign/script/role/reply", r => new JObject { ["roleInfo"] = Reply(r, "11") ? Draw(Mine(r), r.User) : null });
        routes.Json(Floating + "campaign/script/role/draw", r => new JObject { ["roleInfo"] = Draw(Mine(r), r.User) });
        routes.Json(Floating + "campaign/script/role/submit", Done);
        routes.Json(Floating + "campaign/script/info", Lines);
        routes.Json(Floating + "campaign/voice/categories", _ => new JObject { ["voiceCategories"] = new JArray(records.Voices()) });
        routes.Json(Floating + "campaign/voice/invite", r => Propose(r, "14"));
        routes.Json(Floating + "campaign/voice/reply", r => new JObject { ["voiceInfo"] = Reply(r, "15") ? DrawVoice(Mine(r), r.User) : null });
        routes.Json(Floating + "campaign/voice/draw", r => new JObject { ["voiceInfo"] = DrawVoice(Mine(r), r.User) });
    }

    static bool IsVoice(ServerRequest request) => request.TextOr("campaignId", "", 64) == Voice;

    /// <summary>One week plays, the next one voices; null as long as there is nothing to play with.</summary>
    JToken Campaign()
    {
        if (records.Roles().Count == 0) return null;
        var isVoice = System.Globalization.ISOWeek.GetWeekOfYear(tools.Clock.GetLocalNow().DateTime) % 2 == 0 && records.Voices().Count > 0;
        return new JObject
        {
            ["campaignId"] = isVoice ? Voice : Script, ["campaignName"] = tools.Texts.Of(isVoice ? "floating_campaign_voice" : "floating_campaign_script"),
            ["campaignDesc"] = tools.Texts.Of(isVoice ? "floating_campaign_voice_text" : "floating_campaign_script_text"),
        };
    }

    JToken Propose(ServerRequest request, string code)
    {
        var meeting = Mine(request);
        meeting.Director = request.User;
        meetings.Tell(meeting.Other(request.User), meeting, code, new JObject { ["campaignId"] = request.TextOr("campaignId", "", 64) });
        return Done(request);
    }

    bool Reply(ServerRequest request, string code)
    {
        var (meeting, agrees) = (Mine(request), request.Parameters.Get("agree", false));
        var other = meeting.Other(request.User);
        var told = new JObject { ["uid"] = request.User, ["agree"] = agrees };
        if (agrees && code == "15") told["voiceInfo"] = DrawVoice(meeting, other);
        meetings.Tell(other, meeting, code, told);
        return agrees;
    }

    JObject Draw(Meeting meeting, string user)
    {
        if (meeting.Roles.TryGetValue(user, out var drawn)) return drawn;
        var roles = records.Roles();
        if (roles.Count == 0) throw new ServerError(ServerError.NotFound, "there is no play");
        drawn = meeting.Roles[user] = roles[tools.Random.Next(roles.Count)];
        foreach (var one in meeting.Users) meetings.Tell(one, meeting, "9", new JObject { ["uid"] = user });
        return drawn;
    }

    JObject DrawVoice(Meeting meeting, string user)
    {
        if (meeting.Voices.TryGetValue(user, out var drawn)) return drawn;
        var voices = records.Voices();
        if (voices.Count == 0) return null;
        drawn = meeting.Voices[user] = voices[tools.Random.Next(voices.Count)];
        foreach (var one in meeting.Users) meetings.Tell(one, meeting, "13", new JObject { ["uid"] = user, ["voiceInfo"] = drawn });
        return drawn;
    }

    /// <summary>As soon as both have their parts.</summary>
    JToken Lines(ServerRequest request)
    {
        var meeting = Mine(request);
        if (meeting.Roles.Count < 2) throw new ServerError(AskAgain, "not everybody has a part yet");
        var (other, play) = (meeting.Other(request.User), records.Play());
        return new JObject
        {
            ["ownInfo"] = Side(request.User), ["oppositeInfo"] = Side(other), ["initiatorRoleId"] = meeting.Roles[meeting.Director ?? request.User]["roleId"], ["initiatorUid"] = meeting.Director ?? request.User,
            ["scriptRecap"] = play["recap"], ["envDesc"] = play["scene"],
        };

        JObject Side(string user)
        {
            var role = meeting.Roles[user];
            return new() { ["uid"] = user, ["roleInfo"] = role, ["messages"] = new JArray((role["lines"] as JArray ?? []).Select(line => tools.Texts.Of((string)line))) };
        }
    }
}

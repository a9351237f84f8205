using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

// Strangers who play theatre know their lines, and wait for the other's.
public sealed partial class Strangers
{
    const string Script = "campaign:1:script", Voice = "campaign:2:voice";

    /// <summary>What somebody still has to say in a play, and whether the other one speaks first.</summary>
    sealed record Part(Queue<string> Lines, bool Waits);

    static string PathOf(bool isVoice) => Floating + (isVoice ? "campaign/voice/" : "campaign/script/role/");

    /// <summary>To what is on today, if it is for those who talk as these two do.</summary>
    async Task Invite(Visitor me, Visit visit)
    {
        visit.HasInvited = true;
        var isVoice = Json.Object((await me.Post(Floating + "prepare", []))["campaignInfo"]).Get("campaignId", "") == Voice;
        if (isVoice && !visit.IsAloud) return;
        await me.Post(PathOf(isVoice) + "invite", new JObject { ["floatingId"] = visit.Id, ["campaignId"] = isVoice ? Voice : Script });
    }

    async Task Decide(Visitor me, Visit visit, bool isVoice)
    {
        await me.Wait(3 + Chance.Next(3));
        await me.Post(PathOf(isVoice) + "reply", new JObject { ["floatingId"] = visit.Id, ["campaignId"] = isVoice ? Voice : Script, ["agree"] = visit.IsPlayful });
    }

    async Task Play(Visitor me, Visit visit, bool isVoice)
    {
        // The wheel turns for everybody.
        await me.Wait(5);
        var meeting = new JObject { ["floatingId"] = visit.Id };
        await me.Post(PathOf(isVoice) + "draw", meeting);
        if (isVoice)
        {
            await me.Wait(6);
            await Say(me, visit, "[another voice]");
            return;
        }
        while (visit.Part == null && !visit.IsOver)
        {
            try
            {
                var script = (JObject)await me.Post(Floating + "campaign/script/info", meeting);
                visit.Part = new Part(new(script["ownInfo"]!["messages"]!.Select(line => (string)line)), script.Get("initiatorUid", "") != me.Profile.Id);
            }
            catch (ServerError) when (!visit.IsOver) { await me.Wait(1); }
        }
        if (visit.Part is not { Waits: false }) return;
        await me.Wait(8);
        await SayLine(me, visit);
    }

    /// <summary>After the last one there is applause.</summary>
    async Task SayLine(Visitor me, Visit visit)
    {
        if (visit.Part is not { } part || !part.Lines.TryDequeue(out var line)) return;
        await Send(me, visit, MessageKind.Text, new JObject { ["content"] = line });
        if (part.Lines.Count > 0) return;
        visit.Part = null;
        await me.Wait(part.Waits ? 3 : 12);
        await Say(me, visit, "[curtain]");
    }
}

using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Play;
using Newtonsoft.Json.Linq;

namespace Host.People.VoiceRooms;

/// <summary>The simulated people of one room while somebody real listens: one speaks at a time, and what is said to them comes first.</summary>
/// <param name="told">What isn't told again until all that fits has been told.</param>
sealed class VoiceCompany(Town town, string room, string subject, HashSet<VoiceTalk> told)
{
    const double Breath = 1.6, PerLetter = 0.055, BetweenTalks = 7, ShownFor = 25;
    static readonly string[] reactions = ["laugh", "cheer", "love", "thumb"], whileTelling = ["sway", "drink", "thumb", "dance"], whenLoud = ["cheer", "jump", "peace"];

    /// <summary>Moods that have no gesture of their own here.</summary>
    static readonly Dictionary<string, string> nearly = new() { ["happy"] = "cheer", ["wow"] = "jump", ["think"] = "shrug", ["proud"] = "peace", ["nod"] = "thumb", ["look"] = "shrug", ["show"] = "sway", ["play"] = "cheer" };

    /// <summary>The tempers of who asks, who tells and who jokes.</summary>
    static readonly string[][] parts = [["warm", "lively"], ["calm", "warm"], ["funny", "lively"]];

    readonly Dictionary<string, List<string>> saidTo = [];

    /// <summary>When the last words have been heard.</summary>
    double silence = town.Tools.NowMs / 1000.0 + 3;

    /// <summary>Counts what was said to them: whoever tells something stops then.</summary>
    int heard;
    bool isTalking, hasEnded;

    public string Room => room;

    ServerTools Tools => town.Tools;

    double Now => Tools.NowMs / 1000.0;

    public void End() => hasEnded = true;

    /// <summary>Goes on to the next thing when nobody is speaking.</summary>
    public async void Talk()
    {
        if (isTalking || hasEnded || Now < silence + BetweenTalks) return;
        isTalking = true;
        try
        {
            var people = await Seated();
            if (Tools.Random.Next(5) == 0 && people.Count > 1) await DoSomething(people);
            else if (Next(people.Count) is { } talk) await Tell(talk, people);
        }
        catch (ServerError e) { Tools.Log.Write("A talk ended: " + e.Message); }
        catch (Exception e) { Tools.Log.Error("A talk was interrupted: " + e); }
        finally { isTalking = false; }
    }

    VoiceTalk Next(int people)
    {
        var all = VoiceTalk.All.Where(talk => talk.People <= people && talk.About.Fits(Tools.Clock.GetLocalNow().Hour)).ToList();
        var possible = all.FindAll(talk => !told.Contains(talk));
        // First what the room is for.
        var fitting = possible.Where(talk => talk.About.English == subject || talk.About.Chinese == subject).ToList();
        if (fitting.Count > 0) possible = fitting;
        if (possible.Count == 0)
        {
            told.ExceptWith(all);
            return null;
        }
        var next = possible[Tools.Random.Next(possible.Count)];
        told.Add(next);
        return next;
    }

    async Task Tell(VoiceTalk talk, List<string> people)
    {
        var cast = Cast(people);
        var mine = heard;
        foreach (var line in talk.Lines)
        {
            await Turn();
            if (mine != heard || hasEnded || !(await Seated()).Contains(cast[line.Who])) return;
            var words = line.In(Tools.Texts.Language);
            await Say(cast[line.Who], town.Minds.Of(cast[line.Who]).Write(words));
            // Some talk with their hands.
            if (Tools.Random.Next(2) > 0) continue;
            var moods = words[^1] is '?' or '？' ? ["shrug"] : words[^1] is '!' or '！' ? whenLoud : whileTelling;
            await Feel(cast[line.Who], moods[Tools.Random.Next(moods.Length)]);
        }
        await Tools.Delay(1);
        if (mine == heard && !hasEnded && cast.Count > talk.People && Tools.Random.Next(2) == 0)
        {
            await Turn();
            if (mine == heard && !hasEnded) await Say(cast[^1], Words(cast[^1], "laughs"));
        }
        if (mine == heard && !hasEnded) await Feel(cast[Tools.Random.Next(talk.People)], reactions[Tools.Random.Next(reactions.Length)]);
    }

    /// <summary>Everybody keeps to what is like them, so that one knows who is who.</summary>
    List<string> Cast(List<string> people)
    {
        var free = people.OrderBy(_ => Tools.Random.Next()).ToList();
        var cast = new List<string>();
        while (free.Count > 0)
        {
            var who = cast.Count < parts.Length ? free.Find(one => parts[cast.Count].Contains(town.Minds.Of(one).Who.Temper)) ?? free[0] : free[0];
            cast.Add(who);
            free.Remove(who);
        }
        return cast;
    }

    /// <summary>Waits until nobody speaks.</summary>
    async Task Turn()
    {
        while (Now < silence && !hasEnded) await Tools.Delay(Math.Max(0.2, silence - Now));
    }

    async Task Say(string user, string words)
    {
        // What is heard stands there as the listener writes.
        words = SmallTalk.Shortened(words);
        silence = Now + Breath + words.Length * PerLetter * (words.Any(c => c > 0x2E80) ? 3 : 1);
        await town.VisitorOf(user).Post("phone/play/say", new JObject { ["content"] = words });
    }

    async Task<List<string>> Seated()
    {
        if (hasEnded) return [];
        var all = (JArray)await town.VisitorOf(Profiles.All[0].Id).Get("phone/play/rooms");
        return [.. all.OfType<JObject>().Where(one => one.Get("room", "") == room).SelectMany(one => one["members"]!.OfType<JObject>())
            .Where(one => one.Get("seat", -1) >= 0 && !one.Get("silenced", false)).Select(one => one.Get("user", "")).Where(town.Has)];
    }

    /// <summary>What somebody real has said concerns one of them, or some, but never all at once.</summary>
    public async void Hear(JObject message)
    {
        var (speaker, words) = (message.Get("senderUserId", ""), Json.Object(message["content"]).Get("content", ""));
        if (message.Get("messageId", 0L) is var number && number == lastHeard) return;
        lastHeard = number;
        var mine = ++heard;
        try
        {
            silence = Now + 1;
            foreach (var (mind, after) in town.Minds.Answering(words, await Seated()).ToList())
            {
                await Tools.Delay(after);
                if (mine != heard || hasEnded) return;
                if (!saidTo.TryGetValue(mind.Who.Id, out var said)) saidTo.Add(mind.Who.Id, said = []);
                var reply = await mind.Answer(new Situation(Place.Voice, speaker, said), words);
                foreach (var text in reply.Texts)
                {
                    await Turn();
                    if (mine != heard || hasEnded) return;
                    said.Insert(0, text);
                    await Say(mind.Who.Id, text);
                }
                if (reply.Mood != null) await Feel(mind.Who.Id, reply.Mood);
            }
            // They may want to say more.
            silence = Math.Max(silence, Now + BetweenTalks);
        }
        catch (ServerError e) { Tools.Log.Write("Nobody answers in a voice room: " + e.Message); }
        catch (Exception e) { Tools.Log.Error("An answer in a voice room was interrupted: " + e); }
    }

    long lastHeard = -1;

    /// <summary>One says hello, and only one.</summary>
    public void Welcome(string user, string guest)
    {
        if (!welcomed.Add(guest)) return;
        Later(user, 2.5, "welcome", guest);
    }

    readonly HashSet<string> welcomed = [];

    public void Greet(string user, string sign, string whom = "") => Later(user, 1.5, sign, whom);

    void Later(string user, double after, string sign, string whom) => town.VisitorOf(user).Act(async () =>
    {
        await Tools.Delay(after);
        await Turn();
        if (!hasEnded) await Say(user, Words(user, sign, whom));
    });

    public async Task SayGoodbye(string user)
    {
        if ((await Seated()).Contains(user)) await Say(user, Words(user, "goes"));
        await Tools.Delay(2);
    }

    /// <summary>Each line once, as long as there are others.</summary>
    string Words(string user, string sign, string whom = "")
    {
        var lines = VoiceTalk.Signs[sign];
        var fresh = lines.FindAll(line => !used.Contains(line));
        if (fresh.Count == 0) used.ExceptWith(fresh = lines);
        var line = fresh[Tools.Random.Next(fresh.Count)];
        used.Add(line);
        return town.Minds.Of(user).Write(line.In(Tools.Texts.Language).Replace("{name}", Tools.Store.First($"select nickname from user where id = {whom}")?.Text(0) ?? ""));
    }

    readonly HashSet<VoiceTalk.Line> used = [];

    /// <summary>Takes another seat, or holds up a photo for a while.</summary>
    async Task DoSomething(List<string> people)
    {
        var who = people[Tools.Random.Next(people.Count)];
        var me = town.VisitorOf(who);
        if (Tools.Random.Next(3) == 0)
        {
            var here = (JObject)await me.Get("phone/play/room");
            var free = Enumerable.Range(0, here.Get("seats", 0)).Except(here["members"]!.OfType<JObject>().Select(one => one.Get("seat", -1))).ToList();
            if (free.Count > 0) await me.Post("phone/play/sit", new JObject { ["seat"] = free[Tools.Random.Next(free.Count)] });
            else if (people.FirstOrDefault(one => one != who) is { } other)
            {
                await Say(who, Words(who, "swap", other));
                await me.Post("phone/topic/swap", new JObject { ["user"] = other });
                return;
            }
            silence = Now;
            return;
        }
        var photos = VoiceTalk.Signs.Keys.Where(sign => sign.StartsWith("photo ", StringComparison.Ordinal)).ToList();
        var photo = photos[Tools.Random.Next(photos.Count)];
        await me.Post("phone/topic/placard", new JObject { ["url"] = Tools.Files.Absolute($"content/server/photos/{photo[6..]}.png") });
        await Say(who, Words(who, photo));
        PutDown(me);
    }

    void PutDown(Visitor me) => me.Act(async () =>
    {
        await me.Wait(ShownFor);
        if (!hasEnded) await me.Post("phone/topic/placard");
    });

    async Task Feel(string user, string mood)
    {
        var me = town.VisitorOf(user);
        moves ??= [.. ((JArray)await me.Get("phone/topic/actions")).OfType<JObject>().Where(one => !one.Get("lasts", false))];
        if (!moves.Exists(one => one.Get("mood", "") == mood)) mood = nearly.GetValueOrDefault(mood, mood);
        var fitting = moves.FindAll(one => one.Get("mood", "") == mood);
        if (fitting.Count == 0) return;
        await me.Post("phone/group/send", new JObject
        {
            ["group"] = PlayRoom.GroupOf(room), ["kind"] = MessageKind.Gesture, ["content"] = new JObject { ["assetId"] = fitting[Tools.Random.Next(fitting.Count)]["asset"], ["nodeId"] = "0" },
        });
    }

    List<JObject> moves;
}

using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People.VoiceRooms;

/// <summary>The simulated people of one room while somebody real listens: one speaks at a time, and what is said to them comes first.</summary>
sealed partial class VoiceCompany(Town town, string room, string subject, Told told)
{
    const double Breath = 1.6, PerLetter = 0.055, BetweenTalks = 7, LongSilence = 60;

    /// <summary>So many can tell each other little: they turn to whoever is with them.</summary>
    const int Few = 2;
    const int Tries = 8;

    /// <summary>The tempers of who asks, who tells and who jokes.</summary>
    static readonly string[][] parts = [["warm", "lively"], ["calm", "warm"], ["funny", "lively"]];

    readonly Dictionary<string, List<string>> saidTo = [];
    readonly HashSet<string> welcomed = [];

    /// <summary>When the last words have been heard.</summary>
    double silence = town.Tools.NowMs / 1000.0 + 3;

    /// <summary>Counts what was said to them: whoever tells something stops then.</summary>
    int heard;

    /// <summary>How many lines somebody still thinks about.</summary>
    int unanswered;
    long lastHeard = -1;
    bool isTalking, hasEnded;

    /// <summary>Who began the last talk: now it is somebody else's turn.</summary>
    string opener;

    /// <summary>What somebody real has interrupted, and the line that comes next.</summary>
    (VoiceTalk Talk, List<string> Cast, int Line)? interrupted;

    /// <summary>When they last asked somebody real something, and what they had heard by then.</summary>
    (double At, int Heard) asked = (double.NegativeInfinity, -1);

    public string Room => room;

    ServerTools Tools => town.Tools;

    double Now => Tools.NowMs / 1000.0;

    public void End() => hasEnded = true;

    /// <summary>Goes on to the next thing when nobody is speaking.</summary>
    public async void Talk()
    {
        if (isTalking || hasEnded || unanswered > 0 || Now < silence + BetweenTalks) return;
        isTalking = true;
        try
        {
            var people = await Seated();
            if (people.Count == 0) return;
            if (interrupted is var (talk, cast, line))
            {
                interrupted = null;
                if (talk.Lines.Skip(line - 1).All(one => people.Contains(cast[one.Who]))) await Tell(talk, cast, line);
            }
            else if (people.Count <= Few && (people.Count == 1 || Tools.Random.Next(2) == 0) && (asked.Heard != heard || Now > asked.At + LongSilence)) await Ask(people[Tools.Random.Next(people.Count)]);
            else if (Tools.Random.Next(5) == 0 && people.Count > 1) await DoSomething(people);
            else if (Next(people.Count) is { } next) await Tell(next, Cast(people));
        }
        catch (ServerError e) { Tools.Log.Write("A talk ended: " + e.Message); }
        catch (Exception e) { Tools.Log.Error("A talk was interrupted: " + e); }
        finally { isTalking = false; }
    }

    /// <summary>First what the room is for, then one subject after the other.</summary>
    VoiceTalk Next(int people)
    {
        var all = VoiceTalk.All.Where(talk => talk.People <= people && talk.About.Fits(Tools.Clock.GetLocalNow().Hour)).ToList();
        var possible = all.FindAll(talk => !told.Talks.Contains(talk));
        var fitting = possible.Where(talk => talk.About.English == subject || talk.About.Chinese == subject).ToList();
        if (fitting.Count > 0) possible = fitting;
        if (possible.Count == 0)
        {
            told.Talks.ExceptWith(all);
            return null;
        }
        var next = possible[Tools.Random.Next(possible.Count)];
        told.Talks.Add(next);
        subject = next.About.English;
        return next;
    }

    /// <param name="from">The line with which they come back to it after an interruption.</param>
    async Task Tell(VoiceTalk talk, List<string> cast, int from = 0)
    {
        var mine = heard;
        for (var i = from; i < talk.Lines.Count; i++)
        {
            var (who, words) = (cast[talk.Lines[i].Who], talk.Lines[i].In(Tools.Texts.Language));
            await Turn();
            if (hasEnded || !(await Seated()).Contains(who)) return;
            if (mine != heard)
            {
                if (i == 0) told.Talks.Remove(talk);
                else if (from == 0) interrupted = (talk, cast[..talk.People], i);
                return;
            }
            if (i == from && i > 0)
            {
                await Say(who, Words(who, "goes on", cast[talk.Lines[i - 1].Who]));
                await Turn();
            }
            await Say(who, town.Minds.Of(who).Write(words));
            await Gesture(who, words);
        }
        await Tools.Delay(1);
        if (mine == heard && !hasEnded && cast.Count > talk.People && Tools.Random.Next(2) == 0)
        {
            await Turn();
            if (mine == heard && !hasEnded) await Say(cast[^1], Words(cast[^1], "laughs"));
        }
        if (mine == heard && !hasEnded) await Feel(cast[Tools.Random.Next(talk.People)], reactions[Tools.Random.Next(reactions.Length)]);
    }

    /// <summary>Everybody keeps to what is like them, so that one knows who is who; only nobody begins twice in a row.</summary>
    List<string> Cast(List<string> people)
    {
        var free = people.OrderBy(one => one == opener).ThenBy(_ => Tools.Random.Next()).ToList();
        var cast = new List<string>();
        while (free.Count > 0)
        {
            var who = cast.Count < parts.Length ? free.Find(one => (cast.Count > 0 || one != opener) && parts[cast.Count].Contains(town.Minds.Of(one).Who.Temper)) ?? free[0] : free[0];
            cast.Add(who);
            free.Remove(who);
        }
        opener = cast[0];
        return cast;
    }

    /// <summary>They want to know something of whoever is with them, or tell them of their day.</summary>
    async Task Ask(string user)
    {
        if ((await Members()).Select(one => one.Get("user", "")).FirstOrDefault(one => !town.Has(one)) is not { } listener) return;
        asked = (Now, heard);
        var said = SaidBy(user);
        var mind = town.Minds.Of(user);
        var reply = mind.Begin(new Situation(Place.Voice, listener, said));
        // Some have more to tell in another language.
        for (var i = 0; i < Tries && !reply.Texts.All(IsSpokenHere); i++) reply = mind.Begin(new Situation(Place.Voice, listener, said));
        foreach (var text in reply.Texts.Where(IsSpokenHere))
        {
            await Turn();
            if (asked.Heard != heard || hasEnded) return;
            said.Insert(0, text);
            await Say(user, text);
        }
    }

    bool IsSpokenHere(string text) => new Message(text).Language is var language && (language == "" || Tools.Texts.Language.StartsWith(language, StringComparison.Ordinal));

    List<string> SaidBy(string user)
    {
        if (!saidTo.TryGetValue(user, out var said)) saidTo.Add(user, said = []);
        return said;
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

    async Task<IEnumerable<JObject>> Members()
    {
        if (hasEnded) return [];
        var all = (JArray)await town.VisitorOf(Profiles.All[0].Id).Get("phone/play/rooms");
        return all.OfType<JObject>().Where(one => one.Get("room", "") == room).SelectMany(one => one["members"]!.OfType<JObject>());
    }

    /// <summary>Who of them can speak.</summary>
    async Task<List<string>> Seated() => [.. (await Members()).Where(one => one.Get("seat", -1) >= 0 && !one.Get("silenced", false)).Select(one => one.Get("user", "")).Where(town.Has)];

    /// <summary>What somebody real has said concerns one of them, or some, but never all at once.</summary>
    public async void Hear(JObject message)
    {
        var (speaker, words) = (message.Get("senderUserId", ""), Json.Object(message["content"]).Get("content", ""));
        if (message.Get("messageId", 0L) is var number && number == lastHeard) return;
        lastHeard = number;
        var mine = ++heard;
        unanswered++;
        try
        {
            silence = Now + 1;
            var people = await Seated();
            if (people.Count > 0 && town.Minds.SpokenTo(words) is { } absent && !(await Members()).Any(one => one.Get("user", "") == absent.Id))
            {
                Later(people[Tools.Random.Next(people.Count)], 1.5, "absent", absent.Id);
                return;
            }
            foreach (var (mind, after) in town.Minds.Answering(words, people).ToList())
            {
                await Tools.Delay(after);
                if (mine != heard || hasEnded) return;
                var said = SaidBy(mind.Who.Id);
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
        finally { unanswered--; }
    }

    /// <summary>One says hello, and only one.</summary>
    public void Welcome(string user, string guest)
    {
        if (welcomed.Add(guest)) Later(user, 2.5, "welcome", guest);
    }

    /// <summary>One of them has come in; sometimes another one says hello.</summary>
    public async Task Greet(string user, string owner)
    {
        var others = (await Seated()).Where(one => one != user).ToList();
        Later(user, 1.5, others.Count > 0 ? "comes" : "comes first", owner);
        if (others.Count > 0 && Tools.Random.Next(2) == 0) Later(others[Tools.Random.Next(others.Count)], 2.5, "hello", user);
    }

    public void Swap(string user) => Later(user, 1.5, "swaps");

    void Later(string user, double after, string sign, string whom = "") => town.VisitorOf(user).Act(async () =>
    {
        // Nobody begins with something else meanwhile.
        silence = Math.Max(silence, Now);
        await Tools.Delay(after);
        await Turn();
        if ((await Seated()).Contains(user)) await Say(user, Words(user, sign, whom));
    });

    public async Task SayGoodbye(string user)
    {
        var people = await Seated();
        if (!people.Remove(user)) return;
        await Turn();
        await Say(user, Words(user, "goes"));
        if (people.Count > 0 && Tools.Random.Next(2) == 0) Later(people[Tools.Random.Next(people.Count)], 1.5, "bye", user);
        await Tools.Delay(2);
    }

    /// <summary>Each line once, as long as there are others.</summary>
    string Words(string user, string sign, string whom = "")
    {
        var lines = VoiceTalk.Signs[sign];
        var fresh = lines.FindAll(line => !told.Lines.Contains(line));
        if (fresh.Count == 0) told.Lines.ExceptWith(fresh = lines);
        var line = fresh[Tools.Random.Next(fresh.Count)];
        told.Lines.Add(line);
        return town.Minds.Of(user).Write(line.In(Tools.Texts.Language).Replace("{name}", Tools.Store.First($"select nickname from user where id = {whom}")?.Text(0) ?? ""));
    }
}

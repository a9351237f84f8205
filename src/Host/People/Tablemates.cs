using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Host.Server.Play.Quiz;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Simulated people who play in one room: one speaks at a time, what somebody real says comes before all else, and nobody repeats what was said.</summary>
abstract class Tablemates(Town town, string room, Place place, QuizWords lines)
{
    const double Breath = 1.7, PerLetter = 0.05, WideLetters = 3;
    const int Remembered = 200;

    readonly List<QuizWords.Line> said = [];
    readonly Dictionary<string, List<string>> own = [];

    /// <summary>What anybody here has answered: a second time it sounds like a machine.</summary>
    readonly HashSet<string> worn = new(StringComparer.OrdinalIgnoreCase);

    long heard = -1;
    int answering;

    /// <summary>Until then somebody speaks.</summary>
    protected double Silence;

    protected Town Town => town;

    protected ServerTools Tools => town.Tools;

    protected double Now => Tools.NowMs / 1000.0;

    public bool HasEnded { get; set; }

    protected async Task<JObject> Room() => await town.VisitorOf(Profiles.All[0].Id).Get("phone/play/room", new JObject { ["room"] = room }) as JObject;

    protected async Task<List<JObject>> Members() => [.. ((await Room())?["members"] as JArray ?? []).OfType<JObject>()];

    /// <summary>Whoever can't say anything just now, such as somebody who sings.</summary>
    protected virtual bool IsBusy(string user) => false;

    /// <summary>Waits until nobody speaks; false when it is too late then.</summary>
    /// <param name="isAnswer">To somebody real: all else waits for that.</param>
    protected async Task<bool> Turn(Func<bool> isStillTime = null, bool isAnswer = false)
    {
        while ((Now < Silence || answering > 0 && !isAnswer) && !HasEnded) await Tools.Delay(Math.Max(0.2, Silence - Now));
        return !HasEnded && isStillTime?.Invoke() != false;
    }

    /// <summary>One of the lines of a sign that nobody has said lately; none when all were.</summary>
    /// <param name="words">What stands for {name} and the like. A line whose word is missing isn't said.</param>
    protected async Task<bool> Say(string user, string sign, params (string Name, string Word)[] words)
    {
        var free = lines[sign].Where(line => !said.Contains(line) && words.All(one => !string.IsNullOrEmpty(one.Word) || !line.English.Contains("{" + one.Name + "}"))).ToList();
        if (free.Count == 0) return false;
        var line = free[Tools.Random.Next(free.Count)];
        said.Add(line);
        if (said.Count > Remembered) said.RemoveAt(0);
        await Speak(user, town.Minds.Of(user).Write(words.Aggregate(line.In(Tools.Texts.Language), (text, one) => text.Replace("{" + one.Name + "}", one.Word))));
        return true;
    }

    protected async Task Speak(string user, string words)
    {
        Silence = Now + Breath + words.Sum(c => c > 0x2E80 ? WideLetters : 1) * PerLetter;
        await town.VisitorOf(user).Post("phone/play/say", new JObject { ["content"] = words });
    }

    /// <summary>Who may take it up.</summary>
    protected virtual IEnumerable<string> Asked(string words, IReadOnlyList<string> present) => present;

    /// <summary>One of these, as whole words.</summary>
    protected static bool Says(string words, IEnumerable<string> signs)
    {
        var spaced = " " + string.Join(' ', words.ToLowerInvariant().Replace("?", " ? ").Split([' ', ',', '.', '!', '\'', '’', '…'], StringSplitOptions.RemoveEmptyEntries)) + " ";
        return signs.Any(sign => spaced.Contains(sign[0] > 0x2E80 ? sign : " " + sign + " "));
    }

    /// <summary>Says something back that belongs to the game; false when that was about something else.</summary>
    protected virtual Task<bool> Retort(string user, string words) => Task.FromResult(false);

    /// <summary>It concerns one of them, or some.</summary>
    public async void Hear(JObject message)
    {
        var (speaker, words) = (message.Get("senderUserId", ""), Json.Object(message["content"]).Get("content", ""));
        if (message.Get("messageId", 0L) is var number && number <= heard) return;
        heard = number;
        answering++;
        try
        {
            Silence = Math.Max(Silence, Now + 1.5);
            var present = (await Members()).Select(one => one.Get("user", "")).Where(one => town.Has(one) && !IsBusy(one)).ToList();
            foreach (var (mind, _) in town.Minds.Answering(words, Asked(words, present)).ToList())
            {
                if (!await Turn(isAnswer: true)) return;
                if (await Retort(mind.Who.Id, words)) continue;
                if (!own.TryGetValue(mind.Who.Id, out var mine)) own.Add(mind.Who.Id, mine = []);
                foreach (var text in (await mind.Answer(new Situation(place, speaker, mine), words)).Texts)
                {
                    if (!await Turn(isAnswer: true)) return;
                    if (IsBusy(mind.Who.Id)) break;
                    mine.Insert(0, text);
                    if (worn.Add(text) || !await Say(mind.Who.Id, "back any")) await Speak(mind.Who.Id, text);
                }
            }
        }
        catch (ServerError e) { Tools.Log.Write($"Nobody answers ({place}): {e.Message}"); }
        catch (Exception e) { Tools.Log.Error($"An answer was interrupted ({place}): {e}"); }
        finally { answering--; }
    }
}

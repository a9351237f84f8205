/*
 * Lets the simulated people of a voice room move, change seats and show photos. Talk picks
 * DoSomething now and then, Tell calls Gesture after each line, and Tell and Hear call Feel for a
 * mood. Each act is a request sent through that person's visitor. Speech still goes through Say
 * and Turn, which share silence, while heard shows whether somebody real has spoken meanwhile.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Server.Play;
using Newtonsoft.Json.Linq;

namespace Host.People.VoiceRooms;

// What they do there beside talking: gestures, other seats, photos.
sealed partial class VoiceCompany
{
    /// <summary>
    /// Begins the keys in VoiceTalk.Signs that belong to photos; the rest is the file name, so
    /// "photo cat" shows cat.png.
    /// </summary>
    const string Photo = "photo ";
    const double ShownFor = 25, BetweenSwaps = 400;
    static readonly string[] reactions = ["laugh", "cheer", "love", "thumb"], whileTelling = ["sway", "drink", "thumb", "dance"], whenLoud = ["cheer", "jump", "peace"];

    /// <summary>Moods that have no gesture of their own here.</summary>
    static readonly Dictionary<string, string> nearly = new() { ["happy"] = "cheer", ["wow"] = "jump", ["think"] = "shrug", ["proud"] = "peace", ["nod"] = "thumb", ["look"] = "shrug", ["show"] = "sway", ["play"] = "cheer" };

    List<JObject> moves;
    /// <summary>
    /// Minus infinity lets the first swap happen without a wait.
    /// </summary>
    double swapped = double.NegativeInfinity;

    /// <summary>Takes another seat, or holds up a photo for a while.</summary>
    async Task DoSomething(List<string> people)
    {
        var who = people[Tools.Random.Next(people.Count)];
        var (me, other) = (town.VisitorOf(who), people.FirstOrDefault(one => one != who));
        // Without a photo they always move; with one, only after 400 seconds and then one time in
        // three.
        if (PhotoOf(who) is not { } photo || Now > swapped + BetweenSwaps && Tools.Random.Next(3) == 0)
        {
            swapped = Now;
            var here = (JObject)await me.Get("phone/play/room");
            // Members without a seat count as -1, which is outside the range and takes nothing
            // away.
            var free = Enumerable.Range(0, here.Get("seats", 0)).Except(here["members"]!.OfType<JObject>().Select(one => one.Get("seat", -1))).ToList();
            if (free.Count > 0)
            {
                await me.Post("phone/play/sit", new JObject { ["seat"] = free[Tools.Random.Next(free.Count)] });
                // Talk counts its pause from silence, so the move is followed by a full one.
                silence = Now;
            }
            else if (other != null)
            {
                await Say(who, Words(who, "swap", other));
                await me.Post("phone/topic/swap", new JObject { ["user"] = other });
            }
            return;
        }
        told.Photos[photo] = who;
        var mine = heard;
        await me.Post("phone/topic/placard", new JObject { ["url"] = Tools.Files.Absolute($"content/server/photos/{photo[Photo.Length..]}.png") });
        await Say(who, Words(who, photo));
        // Not awaited, so the talk goes on while the photo is still up.
        PutDown(me);
        await Turn();
        if (other != null && mine == heard && !hasEnded) await Say(other, Words(other, "sees"));
    }

    /// <summary>One of theirs of which there is more to tell; null without any.</summary>
    string PhotoOf(string user)
    {
        // A photo that nobody has claimed falls back to user and so counts as theirs.
        var theirs = VoiceTalk.Signs.Where(one => one.Key.StartsWith(Photo, StringComparison.Ordinal) && told.Photos.GetValueOrDefault(one.Key, user) == user && one.Value.Exists(line => !told.Lines.Contains(line)))
            .Select(one => one.Key).ToList();
        return theirs.Count == 0 ? null : theirs[Tools.Random.Next(theirs.Count)];
    }

    void PutDown(Visitor me) => me.Act(async () =>
    {
        await me.Wait(ShownFor);
        if (await me.Get("phone/play/room") is JObject) await me.Post("phone/topic/placard");
    });

    /// <summary>Some talk with their hands.</summary>
    async Task Gesture(string user, string words)
    {
        if (Tools.Random.Next(2) > 0) return;
        // Reads the last character, so words must not be empty; "what?!" counts as loud.
        var moods = words[^1] is '?' or '？' ? ["shrug"] : words[^1] is '!' or '！' ? whenLoud : whileTelling;
        await Feel(user, moods[Tools.Random.Next(moods.Length)]);
    }

    async Task Feel(string user, string mood)
    {
        var me = town.VisitorOf(user);
        moves ??= [.. ((JArray)await me.Get("phone/topic/actions")).OfType<JObject>().Where(one => !one.Get("lasts", false))];
        // Replaced once only; a mood that still has no move ends without a gesture.
        if (!moves.Exists(one => one.Get("mood", "") == mood)) mood = nearly.GetValueOrDefault(mood, mood);
        var fitting = moves.FindAll(one => one.Get("mood", "") == mood);
        if (fitting.Count == 0) return;
        await me.Post("phone/group/send", new JObject
        {
            ["group"] = PlayRoom.GroupOf(room), ["kind"] = MessageKind.Gesture, ["content"] = new JObject { ["assetId"] = fitting[Tools.Random.Next(fitting.Count)]["asset"], ["nodeId"] = "0" },
        });
    }
}

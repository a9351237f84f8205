/*
 * Gives somebody in a boat something to do besides talking: a gesture, a sign of having heard a
 * voice, a photo with a caption. Answer, Keep and the pushes handled by Hear lead here. Whatever
 * is shown or said ends in the static Send, which posts to the group of the Visit, and flags and
 * counters on that shared Visit tell later steps what has already happened.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Host.People.VoiceRooms;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.People;

// What strangers do besides talking.
public sealed partial class Strangers
{
    const string Photo = "photo ";

    Gestures gestures;

    Gestures Gestures => gestures ??= new(Town.Tools.Catalogue);

    /// <summary>Nobody repeats what one does; tears are answered by a hug.</summary>
    static string InReturn(string mood) => mood switch { "sad" => "hug", "love" => "shy", "angry" => "shrug", "gift" => "love", null => "hello", _ => mood };

    async Task Move(Visitor me, Visit visit, string mood)
    {
        // A mood for which no gesture fits the seats is dropped without a word, so callers may
        // pass whatever InReturn or a Reply gives them.
        if (visit.IsOver || Gestures.For(mood).Where(thing => thing.FitsSeats).ToList() is not { Count: > 0 } fitting) return;
        var chosen = fitting[Chance.Next(fitting.Count)];
        await Send(me, visit, MessageKind.Gesture, new JObject { ["assetId"] = chosen.Id, ["nodeId"] = "", ["actionIcon"] = chosen.Picture });
    }

    /// <summary>Nobody makes out words over the water, but one hears that somebody tells something.</summary>
    async Task Listen(Visitor me, Visit visit)
    {
        // The new count serves as a ticket. If somebody speaks twice within the 0.8 to 1.8 seconds
        // below, the first call finds Lines moved on and gives up, so only the last is answered.
        var number = ++visit.Lines;
        visit.Heard = Now;
        await me.Wait(0.8 + Chance.NextDouble());
        if (number != visit.Lines) return;
        if (visit.Part != null)
        {
            // In a play, a voice counts as the cue for the next line.
            await SayLine(me, visit);
            return;
        }
        await Say(me, visit, visit.HasHeardVoice ? "[listens]" : "[hears a voice]");
        visit.HasHeardVoice = true;
    }

    /// <summary>Something of their days, and a word about it.</summary>
    async Task ShowPhoto(Visitor me, Visit visit)
    {
        visit.HasShownPhoto = true;
        // The key also names the picture: "photo harbour" would lead to harbour.png.
        var photos = VoiceTalk.Signs.Keys.Where(sign => sign.StartsWith(Photo, StringComparison.Ordinal)).ToList();
        var photo = photos[Chance.Next(photos.Count)];
        await Send(me, visit, MessageKind.Picture, new JObject { ["imageUri"] = Town.Tools.Files.Absolute($"content/server/photos/{photo[Photo.Length..]}.png") });
        await me.Wait(2);
        await Send(me, visit, new Reply([VoiceTalk.Signs[photo][Chance.Next(VoiceTalk.Signs[photo].Count)].In(Town.Tools.Texts.Language)], null));
    }

    static Task Send(Visitor me, Visit visit, string kind, JObject content) => me.Post("phone/group/send", new JObject { ["group"] = visit.Group, ["kind"] = kind, ["content"] = content });
}

/*
 * Carries a meeting in a boat over into ordinary chat. HearFriend takes the pushes that the boat
 * talk doesn't handle; on a friendship doorbell StayInTouch follows back if needed, waits for the
 * boat talk to end and writes first, and on a question about where they met it answers directly.
 * Both need a row in boat_met for the two. The set writing marks the pairs whose first letter is
 * on its way, so that texts arriving meanwhile get no separate answer.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

// Who liked the talk stays in touch, and remembers where it was.
public sealed partial class Strangers
{
    static readonly Phrase[] howWeMet = Phrase.List(
        "where did we meet, how did we meet, where do we know each other, how do we know each other, remember the boat, 我们怎么认识的, 我們怎麼認識的, 在哪里认识的, 在哪裡認識的, 还记得那条船, 還記得那條船");

    /// <summary>Who is about to write to whom: what comes meanwhile is answered with it.</summary>
    readonly HashSet<(string User, string Other)> writing = [];

    /// <summary>
    /// True means the push has been dealt with here. The order of the cases matters: while a first
    /// letter is being prepared, even "how did we meet" is swallowed by the second case, as that
    /// letter speaks of the boat anyway.
    /// </summary>
    bool HearFriend(string user, Push push)
    {
        switch (push)
        {
            case Push.Doorbell { Sign: Push.Doorbell.AsksToBeFriends or Push.Doorbell.IsFriend } bell when HaveMet(user, bell.Sender):
                StayInTouch(user, bell.Sender, bell.Sign == Push.Doorbell.IsFriend);
                return true;
            case Push.Message { Sent.Kind: MessageKind.Text } first when writing.Contains((user, first.Sent.Sender)):
                return true;
            case Push.Message { Sent: { Kind: MessageKind.Text } sent } when sent.Sender != user && Asks(sent.Content.Get("content", "")) && HaveMet(user, sent.Sender):
                // No visit is passed, because Do drops actions whose visit is over, and this chat
                // doesn't depend on one.
                Do(user, null, async me =>
                {
                    await me.Wait(3);
                    await Write(me, sent.Sender, Town.Minds.Of(user).Remark(new Situation(Place.Chat, sent.Sender), "[where we met]"));
                });
                return true;
        }
        return false;

        static bool Asks(string text) => new Message(text) is var heard && howWeMet.Any(phrase => phrase.Fits(heard, out _));
    }

    bool HaveMet(string user, string other) => Town.Tools.Store.First($"select 1 from boat_met where user = {user} and other = {other}") != null;

    void StayInTouch(string user, string other, bool areFriends)
    {
        // Looked up now and kept, since Hear takes the visit out of the dictionary when it ends,
        // while its IsOver and Told are still needed below. With no visit to this very person it
        // is null, and the loop that waits for the end is passed at once.
        var visit = visits.GetValueOrDefault(user) is { } here && here.Other == other ? here : null;
        Do(user, null, async me =>
        {
            if (!areFriends)
            {
                await me.Wait(3 + Chance.Next(4));
                await me.Post("phone/follow", new JObject { ["user_id"] = other });
            }
            while (visit is { IsOver: false }) await me.Wait(1);
            var mind = Town.Minds.Of(user);
            writing.Add((user, other));
            try
            {
                await me.Wait(6);
                await Write(me, other, mind.Remark(new Situation(Place.Chat, other), "[from the boat]"));
            }
            // Who was blocked meanwhile still answers later on.
            finally { writing.Remove((user, other)); }
            // Only what wasn't taken up in the boat is left in Told, because ComeBack removes what
            // it uses. An empty list gives a default pair whose What is null, and nothing more is
            // written.
            if (visit?.Told.FirstOrDefault().What is { } about) await Write(me, other, mind.ComeBack(new Situation(Place.Chat, other), about));
        });
    }

    static async Task Write(Visitor me, string other, Reply reply)
    {
        foreach (var words in reply?.Texts ?? [])
        {
            // Time to type: 50 letters take 0.8 + 2 = 2.8 seconds.
            await me.Wait(0.8 + words.Length / 25.0);
            await me.Post("phone/chat/send", new JObject { ["targetId"] = other, ["objectName"] = MessageKind.Text, ["content"] = Json.Text(new JObject { ["content"] = words }) });
        }
    }
}

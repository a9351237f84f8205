/*
 * Plays a friend's side of a private chat. Hear passes each message by its kind to an action under
 * me.Act, and most answers end in Say, which shows typing, sends the texts and lets Move add a
 * gesture. Meet starts KeepCompany, which fills silences while the chat is open. As actions wait,
 * they compare heard and visits with the numbers they began with, and give up when something newer
 * has come. The times of the last words, typing, wave and shared gesture hold back what would come
 * too soon.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;
using Accept = Kivoro.Im.Protobuf.IMRockPaperScissorsInviteAccept;
using Invite = Kivoro.Im.Protobuf.IMRockPaperScissorsInvite;

namespace Host.People;

/// <summary>A friend in a private chat: reads, types for a while, writes, moves as the words go, and keeps the other company.</summary>
sealed partial class ChattyFriend
{
    /// <summary>
    /// Remembered is how many texts Chat fetches, and so how far back a friend knows their own
    /// words.
    /// </summary>
    const int Remembered = 200, Win = 1;
    internal const string With = "with ";
    const double Arrival = 3, LetWrite = 2.5, LongestWait = 15, Forgotten = 600;

    /// <summary>What two do together isn't cut short by a wave.</summary>
    const double HandInHand = 4.5;

    /// <summary>What happens while the other is there and silent, and after how many seconds.</summary>
    static readonly (double After, string What)[] silence =
        [(13, "[waiting]"), (27, null), (44, "[waiting]"), (62, "[waiting]"), (80, null), (100, "[waiting]"), (118, "[gone]"), (145, "[waiting]"), (175, "[waiting]"), (210, "[waiting]"), (250, "[waiting]")];

    readonly Visitor me;
    readonly Gestures gestures;
    readonly Pieces pieces;
    readonly Company company;
    readonly Random random;
    readonly Minds minds;
    readonly Mind mind;
    /// <summary>
    /// Ids of the gestures made on their own account, in order, from which Fitting picks the one
    /// not done for longest.
    /// </summary>
    readonly List<string> done = [];
    /// <summary>
    /// Only text messages raise heard, so a gesture or picture doesn't call off an answer. Both
    /// opening and closing the chat raise visits.
    /// </summary>
    int heard, visits;
    /// <summary>
    /// The lowest number stands for "never", so the first comparison finds the event long past.
    /// </summary>
    double lastWords, lastTyped = double.MinValue, lastWave = double.MinValue, lastTogether = double.MinValue;

    public ChattyFriend(Visitor me, Gestures gestures, Pieces pieces, Company company, Minds minds, int seed)
    {
        (this.me, this.gestures, this.pieces, this.company, this.minds, mind, random) = (me, gestures, pieces, company, minds, minds.Of(me.Profile.Id), new Random(seed));
    }

    public void Hear(ChatMessage message)
    {
        var (sender, content) = (message.Sender, message.Content);
        var asset = content.Get("assetId", "");
        // Any kind of message breaks the silence, and KeepCompany starts its table anew.
        lastWords = me.Now;
        // A gesture for two begun by the other also holds back this friend's own for a while.
        if (gestures.Known(asset)?.Act == Gestures.Together) lastTogether = me.Now;
        me.Act(() => message.Kind switch
        {
            MessageKind.Text => Answer(sender, ++heard),
            MessageKind.Passing when content.Get("space_id", "") is { Length: > 0 } space => Start(space),
            MessageKind.Gesture when asset == MessageKind.Poke => React(sender, "[poke]"),
            MessageKind.Gesture => Join(sender, asset),
            MessageKind.Nudge => React(sender, "[nudge]"),
            MessageKind.Picture or MessageKind.Place => React(sender, "[photo]", 2),
            MessageKind.Echo => content.Get("text", "") is { Length: > 0 } words ? AnswerEcho(sender, words) : React(sender, content.Get("times", 0) > 0 ? "[thrown]" : "[nudge]", 2),
            MessageKind.Greeting => Greet(sender),
            MessageKind.Invitation => Play(sender, content.Get("round_id", "")),
            MessageKind.GameResult => EndGame(sender, content.Get("my_result", 0) == Win),
            _ => Task.CompletedTask,
        });
    }

    /// <summary>Answers somebody's post with a few words.</summary>
    public void Echo(long post, bool soon) => me.Act(async () =>
    {
        await me.Wait(soon ? 0.5 + 2 * random.NextDouble() : 6 + random.Next(100));
        await me.Echo(post, random);
    });

    /// <summary>
    /// When typing ends it is forgotten at once, so an answer needn't wait out the rest of the
    /// time.
    /// </summary>
    public void SeeTyping(string kind) => lastTyped = kind == "QV:End" ? double.MinValue : me.Now;

    /// <summary>The other has opened the chat, or closed it.</summary>
    public void Meet(string other, bool isHere)
    {
        // Raised on closing too, which ends the KeepCompany that is running.
        visits++;
        if (isHere) me.Act(() => KeepCompany(other, visits));
    }

    /// <summary>Answers what was written while the phone was off.</summary>
    public void CatchUp(string other) => me.Act(async () =>
    {
        var number = heard;
        await me.Wait(Arrival);
        var (said, mine) = await Chat(other);
        // Nothing to answer if the last text was their own, and if a new one came meanwhile,
        // Answer sees to it.
        if (said == "" || number != heard) return;
        await me.Post("phone/chat/read", new JObject { ["targetId"] = other });
        foreach (var text in (await mind.Answer(new(Place.Chat, other, mine), said)).Texts) await Send(other, MessageKind.Text, new JObject { ["content"] = text });
    });

    async Task KeepCompany(string other, int visit)
    {
        var arrived = me.Now;
        await me.Wait(Arrival);
        // Who has begun something needs no hello.
        if (visit == visits && lastWords < arrived && me.Now - lastWave > Forgotten) await Move(other, "hello", true);
        // The silence is counted from here, not from the opening of the chat.
        var (since, next) = (lastWords = me.Now, 0);
        int number;
        // After the last entry they stay silent until the chat is opened again.
        while (next < silence.Length)
        {
            await me.Wait(1);
            if (visit != visits) return;
            // Who is typing, or was less than 15 seconds ago, counts as having just spoken, so
            // nobody interrupts them.
            if (me.Now - lastTyped < LongestWait) lastWords = me.Now;
            if (lastWords != since) (since, next) = (lastWords, 0);
            // Up to 4 seconds are added, drawn anew each second: the first entry comes after 13
            // seconds at the earliest and about 17 at the latest.
            if (me.Now - since < silence[next].After + random.Next(5)) continue;
            // An entry without a sign lets them begin a subject of their own rather than remark on
            // the waiting.
            var what = silence[next++].What;
            number = heard;
            var here = new Situation(Place.Chat, other, (await Chat(other)).Mine);
            await Say(other, what == null ? mind.Begin(here) : mind.Remark(here, what), () => number != heard);
        }
    }

    /// <summary>One answer to several messages in a row.</summary>
    async Task Answer(string to, int number)
    {
        await me.Wait(0.6 + random.NextDouble());
        await me.Post("phone/chat/read", new JObject { ["targetId"] = to });
        while (number == heard && me.Now - lastTyped < LetWrite) await me.Wait(0.5);
        // Of three messages in a row only the third gets past here, and Chat then gives all three
        // as one text.
        if (number != heard) return;
        var (said, mine) = await Chat(to);
        await Say(to, await mind.Answer(new(Place.Chat, to, mine), said), () => number != heard);
    }

    async Task React(string to, string sign, double after = 0.5)
    {
        // If a text comes during the wait this is dropped, as the answer to the text matters more.
        var number = heard;
        await me.Wait(after + random.NextDouble());
        if (number == heard) await Say(to, mind.Remark(new(Place.Chat, to, (await Chat(to)).Mine), sign), () => number != heard);
    }

    /// <summary>Words about this friend's post.</summary>
    async Task AnswerEcho(string to, string words)
    {
        var number = heard;
        await me.Wait(2 + 2 * random.NextDouble());
        // Answers the words from the post itself; from the chat it takes only what this friend has
        // said before.
        if (number == heard) await Say(to, await mind.Answer(new(Place.Chat, to, (await Chat(to)).Mine), words), () => number != heard);
    }

    /// <summary>What the other has written since this friend's last words, and those, the last first.</summary>
    async Task<(string Said, List<string> Mine)> Chat(string with)
    {
        var all = ((JArray)await me.Get("phone/chat/history", new JObject { ["targetId"] = with, ["objectNames"] = new JArray(MessageKind.Text), ["count"] = Remembered }))
            .Select(m => ChatMessage.Read((JObject)m)).ToList();
        // The history has the newest first. Read up to this friend's own last text and turned
        // round, "c, b, mine, a" gives "b" and "c", one to a line.
        return (string.Join('\n', all.TakeWhile(m => !m.IsMine).Select(m => m.Words).Reverse()), [.. all.Where(m => m.IsMine).Select(m => m.Words)]);
    }

    async Task Say(string to, Reply reply, Func<bool> isLate)
    {
        var isFirst = true;
        foreach (var text in reply.Texts)
        {
            await me.Post("phone/chat/input", new JObject { ["targetId"] = to, ["actionType"] = "QV:TxtMsg" });
            // Typing time grows with the length: 20 characters take 1.8 seconds, and from 64 on it
            // stays at 4.
            await me.Wait(Math.Min(4, 0.8 + text.Length * 0.05));
            await me.Post("phone/chat/input", new JObject { ["targetId"] = to, ["actionType"] = "QV:End" });
            // Asked only before the first text; who has begun to speak finishes. It stands after
            // the end of typing is sent, so the other doesn't go on seeing it.
            if (isFirst && isLate()) return;
            await Send(to, MessageKind.Text, new JObject { ["content"] = text });
            // The gesture goes with the first text, not after the last.
            if (isFirst) await Move(to, reply.Mood);
            isFirst = false;
        }
        // Without any text the mood is shown alone, and the other one isn't drawn into it.
        if (isFirst) await Move(to, reply.Mood, true);
    }

    /// <summary>Sits down beside who sits, and feels with everything else.</summary>
    async Task Join(string to, string asset)
    {
        if (gestures.Known(asset) is not { } known) return;
        var (mood, act) = (known.Mood, known.Act);
        // A pose or state is joined with the same gesture; anything else gets words, later if both
        // take part, so that it can play out.
        if (act is not ("pose" or "state"))
        {
            if (mood == "gift") mind.Remember(to, new("gift", "flowers", "", minds.Memory.Now.Date.AddDays(1)));
            await React(to, act == Gestures.Together ? $"[both {mood}]" : $"[{mood}]", act == Gestures.Together ? 4 : 0.8);
            return;
        }
        var number = heard;
        await me.Wait(1 + random.NextDouble());
        if (number == heard) await Act(to, known);
    }

    /// <param name="isAlone">Without moving the other one.</param>
    async Task Move(string to, string mood, bool isAlone = false)
    {
        await me.Wait(0.2);
        // Visits and moving in stand before the check for a shared gesture, which holds back only
        // what would be seen in the chat.
        if (mood == "visit") Visit(to, 4 + 6 * random.NextDouble());
        if (mood == MoveIn) await AskToMoveIn(to);
        if (me.Now - lastTogether < HandInHand) return;
        if (mood == "hello") lastWave = me.Now;
        switch (mood)
        {
            case "play":
                await me.Post("kivoro-im-hub/api/v2/rock_paper_scissors/invite", new Invite.Request { PeerUid = to });
                break;
            case "poke":
                await Act(to, Gestures.Poke);
                break;
            case "nudge":
                await Send(to, MessageKind.Nudge, new JObject { ["count"] = random.Next(1, 4), ["destructTime"] = 0, ["isDestruct"] = false });
                break;
            default:
                // Whether they sit is read from the last gesture in the chat, as it isn't kept
                // here.
                var isSitting = Gestures.IsSitting(await LastGesture(to), me.Profile.Id);
                // Who sits alone and finds nothing for the mood shows something happy that needs
                // no legs; if that fails too, nothing happens.
                if ((Fitting(mood, isSitting, isAlone) ?? (isSitting && isAlone ? Fitting("happy", true, true) : null)) is not { } gesture) break;
                done.Add(gesture.Id);
                if (gesture.Act == Gestures.Together) lastTogether = me.Now;
                await Act(to, gesture);
                break;
        }
    }

    /// <summary>Nobody gets up for little, and never alone; then what they haven't done for the longest time. "with dance" is a dance for two.</summary>
    Thing Fitting(string mood, bool isSitting, bool isAlone) => (mood?.StartsWith(With) == true ? gestures.For(mood[With.Length..]).Where(g => g.Act == Gestures.Together) : gestures.For(mood))
        .Where(g => !isAlone || g.Act != Gestures.Together && !(isSitting && Gestures.NeedsLegs(g)))
        .OrderBy(g => isSitting && Gestures.NeedsLegs(g)).ThenBy(g => done.LastIndexOf(g.Id)).ThenBy(_ => random.Next()).FirstOrDefault();

    /// <summary>What passes leaves no line in the chat.</summary>
    async Task Act(string to, Thing gesture) =>
        await Send(to, gesture.Act == "emotion" ? MessageKind.Passing : MessageKind.Gesture, Gestures.Message(gesture, me.Profile, to, await LastGesture(to)));

    async Task<JObject> LastGesture(string with) =>
        ((JArray)await me.Get("phone/chat/history", new JObject { ["targetId"] = with, ["objectNames"] = new JArray(MessageKind.Gesture), ["count"] = 1 })).FirstOrDefault()?["content"] as JObject;

    async Task Greet(string to)
    {
        // Noted before the wait, so KeepCompany doesn't wave as well.
        lastWave = me.Now;
        await me.Wait(1 + random.NextDouble());
        await Send(to, MessageKind.Greeting, new JObject { ["greet_type"] = random.Next(1, 6) });
    }

    async Task Play(string with, string round)
    {
        await me.Wait(1 + 2 * random.NextDouble());
        await me.Post("kivoro-im-hub/api/v2/rock_paper_scissors/invite_accept", new Accept.Request { RoundId = round });
        var result = (JArray)await me.Get("phone/chat/history", new JObject { ["targetId"] = with, ["objectNames"] = new JArray(MessageKind.GameResult), ["count"] = 1 });
        // The newest result may belong to an earlier game, so only one with this round's id
        // counts.
        if (Json.Object(result.FirstOrDefault()?["content"]) is { Count: > 0 } last && last.Get("round_id", "") == round)
            await EndGame(with, last.Get("my_result", 0) == Win);
    }

    Task EndGame(string with, bool isMine)
    {
        // The result is turned round, because the fact is kept about the other: if this friend
        // won, the other is noted as not having won.
        mind.Remember(with, Fact.Played("scissors", !isMine, minds.Memory.Now));
        return React(with, isMine ? "[won]" : "[lost]", 3);
    }

    Task Send(string to, string name, JObject content) => me.Post("phone/chat/send", new JObject { ["targetId"] = to, ["objectName"] = name, ["content"] = Json.Text(content) });
}

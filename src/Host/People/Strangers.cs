/*
 * Plays the simulated side of meetings between two boats, from the push that opens one to the push
 * that ends it. Hear sorts what comes in: codes create, change or end a Visit, and messages of the
 * other one go to Answer. Keep runs alongside for the whole meeting, fills silences, reveals or
 * leaves. Both work on the same Visit, above all its Lines, Heard, Part and IsOver, and since they
 * wait in between, they look at it again before they go on. Work starts through Do, and words go
 * out through Say and Send.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Play.Boats;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>
/// Who comes rowing: says hello, answers, asks back, comes back to what one said, falls silent sometimes. Some want to reveal who they are,
/// some don't, and some leave first.
/// </summary>
public sealed partial class Strangers(Town town) : Habit(town)
{
    const string Floating = "matching/api/v1/floating/";

    /// <summary>In seconds, while the other says nothing.</summary>
    const double Silence = 22, LongestPause = 50;

    /// <summary>In a talk that never sleeps: how long one keeps what the other told, and after how long one comes back to it whatever is said.</summary>
    const double Ripe = 35, Overdue = 70;
    /// <summary>
    /// Counts for both ways of coming back together: the one Keep takes in a silence and the one
    /// Answer takes in the middle of a talk.
    /// </summary>
    const int MostReturns = 2;

    /// <summary>Nobody says who they are before they have talked for so long.</summary>
    const double Shyness = 45;

    static readonly Phrase[]
        goodbye = Phrase.List("bye, goodbye, gotta go, have to go now, 再见, 再見, 拜拜, 晚安, 我先走"),
        whoAreYou = Phrase.List("who are you, whos there, whos in the other boat, whos over there, 对面是谁, 對面是誰, who we are, your name, your real name, what do you look like, see your face, see each other, 认识一下, 認識一下, 你是谁, 你是誰, 叫什么名字, 叫什麼名字, 长什么样, 長什麼樣");

    /// <summary>What somebody thinks and does in this one meeting.</summary>
    sealed class Visit
    {
        /// <summary>
        /// Id is what calls about the meeting carry as floatingId, and Hear compares it before it
        /// applies a code. Group is where messages are sent, and how incoming ones are recognised.
        /// They aren't interchangeable.
        /// </summary>
        public string Id, Group, Other;
        public Part Part;
        /// <summary>
        /// All in seconds, like Now. Heard isn't only the last time the other one was heard: Keep
        /// also sets it when it breaks a silence itself, so that the next silence is counted from
        /// there.
        /// </summary>
        public double Begun, Heard, LastReturn;

        /// <summary>What the other one said that is worth coming back to, and when, the first first.</summary>
        public readonly List<(Told What, double At)> Told = [];

        /// <summary>Likings of one's own.</summary>
        public readonly HashSet<string> ToldOf = [];
        /// <summary>
        /// Lines counts what came from the other one, and is also the ticket by which a waiting
        /// answer notices that something newer has arrived.
        /// </summary>
        public int Lines, Returned, Asked;
        /// <summary>
        /// IsPlayful, WantsToReveal and LeavesEarly are rolled once when the visit begins and stay
        /// as they are; the other flags tell what has happened since.
        /// </summary>
        public bool IsAloud, IsPlayful, HasInvited, HasShownPhoto, HasHeardVoice, HasAsked, HasRevealed, HasMet, IsOver, WantsToReveal, LeavesEarly, HasSaidGoodbye;
    }

    /// <summary>
    /// By the id of the simulated user, with one visit at a time: a new meeting replaces the entry.
    /// Running actions hold on to their own Visit, so they don't slip into the new one.
    /// </summary>
    readonly Dictionary<string, Visit> visits = [];

    Random Chance => Town.Tools.Random;

    /// <summary>
    /// Calls that are neither a meeting code nor a message to this visit's group give false. Pushes
    /// of other kinds are left to HearFriend.
    /// </summary>
    public override bool Hear(string user, Push push)
    {
        if (push is not Push.Call { Parameters: JObject message }) return HearFriend(user, push);
        switch (message.Get("objectName", ""))
        {
            case "QV:Floating":
                Hear(user, Json.Object(message["content"]).Get("code", ""), Json.Object(Json.Object(message["content"])["data"]));
                return true;
            case "QV:FloatingFailed":
                return true;
        }
        if (!visits.TryGetValue(user, out var visit) || message.Get("targetId", "") != visit.Group) return false;
        // Messages that aren't from the other one, such as one's own, are taken as handled but not
        // answered; otherwise somebody would talk to themselves.
        if (message.Get("senderUserId", "") == visit.Other) Do(user, visit, me => Answer(me, visit, message));
        return true;
    }

    /// <summary>
    /// Except for "1", which begins a visit, a code only counts when its floatingId is that of the
    /// current visit.
    /// </summary>
    void Hear(string user, string code, JObject data)
    {
        if (code == "1")
        {
            var other = new[] { "user1", "user2" }.Select(one => Json.Object(data[one]).Get("uid", "")).First(one => one != user);
            // Two simulated people don't play a meeting with each other. No visit is made, so
            // later codes for that meeting find nothing to act on.
            if (Town.Has(other)) return;
            // Next(3) > 0 holds for two of three values, Next(5) == 0 for one of five. The times
            // begin at Now, so no pause is measured from zero.
            var visit = visits[user] = new Visit
            {
                IsAloud = data.Get("routeType", 0) == (int)Route.Voice, IsPlayful = Chance.Next(3) > 0,
                Id = data.Get("floatingId", ""), Group = Json.Object(data["roomInfo"]).Get("gid", ""), Other = other, Begun = Now, Heard = Now, LastReturn = Now, WantsToReveal = Chance.Next(3) > 0, LeavesEarly = Chance.Next(5) == 0,
            };
            Do(user, visit, me => Keep(me, visit));
            return;
        }
        if (!visits.TryGetValue(user, out var here) || here.Id != data.Get("floatingId", "")) return;
        switch (code)
        {
            // Who wants to reveal does so here, the others half of the time. Reveal itself ignores
            // a second call, so this may overlap with Keep.
            case "2" when here.WantsToReveal || Chance.Next(2) == 0:
                Do(user, here, async me =>
                {
                    await me.Wait(4 + Chance.Next(8));
                    await Reveal(me, here);
                });
                break;
            case "3":
                Do(user, here, async me =>
                {
                    await me.Wait(3 + Chance.Next(6));
                    if (here.WantsToReveal) await Reveal(me, here);
                    else await Say(me, here, "[rather not]");
                });
                break;
            case "4":
                // From now on Befriend can follow from Answer and from the end of the visit, and
                // "who are you" is no longer treated as a wish to see a face.
                here.HasMet = true;
                Do(user, here, async me =>
                {
                    await me.Wait(2);
                    await Say(me, here, "[a face at last]");
                    // Who would like to hear more says so.
                    if (here.Lines > 1) await Befriend(me, here);
                });
                break;
            case "5":
                // Both are needed: the flag stops Keep and the actions that still hold this visit,
                // the removal keeps new messages from reaching it. What is to happen after the end
                // must be started with a null visit, or Do drops it.
                here.IsOver = true;
                visits.Remove(user);
                // After a good talk one stays in touch, if one knows with whom it was.
                if (here.HasMet && here.Lines > 3) Do(user, null, me => Befriend(me, here));
                break;
            case "6":
                if (Chance.Next(2) == 0) Do(user, here, me => Notice(me, here, data));
                break;
            case "spoke":
                Do(user, here, me => Listen(me, here));
                break;
            case "10" or "14":
                // An invitation from the other side uses up one's own, so Keep doesn't send
                // another.
                here.HasInvited = true;
                Do(user, here, me => Decide(me, here, code == "14"));
                break;
            case "11" or "15" when data.Get("agree", false):
                here.HasInvited = true;
                Do(user, here, me => Play(me, here, code == "15"));
                break;
        }
    }

    Task Befriend(Visitor me, Visit visit)
    {
        // Does nothing when a follow was already sent in this visit, for machines, or when
        // Meetings knows of a report. The flag is set before the post, so that a second call
        // during it sends nothing.
        if (visit.HasAsked || BoatRecords.IsMachine(me.Profile.Id) || Meetings.HasReported(Town.Tools.Store, visit.Other, me.Profile.Id)) return Task.CompletedTask;
        visit.HasAsked = true;
        return me.Post("phone/follow", new JObject { ["user_id"] = visit.Other });
    }

    double Now => Town.Tools.NowMs / 1000.0;

    /// <summary>
    /// Who has no mind in the town gets the one for machines.
    /// </summary>
    Mind MindOf(Visitor me) => Town.Minds.Of(me.Profile.Id) ?? Town.Minds.Machine(me.Profile.Id);

    /// <summary>From hello to goodbye: asks when the talk sleeps, reveals when it went well.</summary>
    async Task Keep(Visitor me, Visit visit)
    {
        await me.Wait(11 + Chance.Next(4));
        await Say(me, visit, "[another boat]");
        // The other one has had no time to answer the hello yet, so silence is counted from here.
        visit.Heard = Now;
        while (!visit.IsOver)
        {
            await me.Wait(2);
            if (visit.IsOver) return;
            // Answer and Listen move Heard forward, so this stays small as long as the other one
            // says something.
            var silent = Now - visit.Heard;
            // Who forgets their lines doesn't stop the evening.
            if (visit.Part != null && silent < LongestPause) continue;
            // Reached with a part only after 50 seconds of silence. Forgetting it turns the next
            // line of the other one back into ordinary talk instead of a cue.
            visit.Part = null;
            // Stands before the leaving below, so that somebody who wants to reveal does it first.
            // It takes more than 75 seconds and at least four lines.
            if (Now - visit.Begun > 75 && visit.WantsToReveal && !visit.HasRevealed && visit.Lines > 3) await Reveal(me, visit);
            else if (silent > 8 && (visit.HasSaidGoodbye || Now - visit.Begun > 150 && visit.LeavesEarly))
            {
                // Gets here after more than 8 quiet seconds, either after a goodbye, or past 150
                // seconds for those who leave early. A goodbye was already answered by Answer, so
                // only the others still announce that they go.
                if (!visit.HasSaidGoodbye) await Say(me, visit, "[rows away]");
                await me.Wait(4);
                // The other one may have left during the wait. IsOver isn't set here; that is done
                // by code "5" in Hear.
                if (!visit.IsOver) await me.Post(Floating + "interrupt", new JObject { ["floatingId"] = visit.Id });
                return;
            }
            else if (silent > Silence)
            {
                // Without this, the silence would still be over the limit at the next pass, two
                // seconds later, and somebody would speak again and again. So the next filler
                // comes after another 22 seconds at the earliest.
                visit.Heard = Now;
                // Tries what is most personal first. Each step has its own limit: two returns, one
                // photo, one invitation, four questions; when none applies or the dice say no, a
                // remark about the water is left.
                if (visit.Told.Count > 0 && visit.Returned < MostReturns) await ComeBack(me, visit);
                else if (!visit.HasShownPhoto && visit.Lines > 1 && Chance.Next(2) == 0) await ShowPhoto(me, visit);
                else if (!visit.HasInvited && visit.IsPlayful && visit.Lines > 2) await Invite(me, visit);
                else if (visit.Asked < 4 && Chance.Next(2) == 0) await Ask(me, visit);
                else await Say(me, visit, "[quiet water]");
            }
        }
    }

    async Task Answer(Visitor me, Visit visit, JObject message)
    {
        // Counted before any wait, so that an older answer still waiting sees that it has been
        // overtaken.
        var (number, content) = (++visit.Lines, Json.Object(message["content"]));
        visit.Heard = Now;
        switch (message.Get("objectName", ""))
        {
            case MessageKind.Text when content.Get("content", "") is { Length: > 0 } said:
                // Time to read and think: 60 letters take 1.5 + 1 seconds, and up to 2 more by
                // chance.
                await me.Wait(1.5 + 2 * Chance.NextDouble() + said.Length / 60.0);
                if (number != visit.Lines || visit.IsOver) return;
                if (visit.Part != null)
                {
                    // In a play, whatever the other one writes is a cue; its content isn't looked
                    // at.
                    await SayLine(me, visit);
                    break;
                }
                var heard = new Message(said);
                // Who neither has met nor wants to reveal passes on to the checks below, and the
                // wish to be friends is answered like any other line.
                if (befriend.Any(phrase => phrase.Fits(heard, out _)) && (visit.HasMet || visit.WantsToReveal))
                {
                    await Say(me, visit, "[gladly]");
                    if (visit.HasMet) await Befriend(me, visit);
                    else if (visit.HasRevealed) await Say(me, visit, "[your turn to show]");
                    else await Reveal(me, visit);
                    break;
                }
                if (!visit.HasMet && whoAreYou.Any(phrase => phrase.Fits(heard, out _)))
                {
                    // Who wants to, but is asked within the first 45 seconds, declines for now; a
                    // later question can still succeed.
                    if (visit.WantsToReveal && !visit.HasRevealed && Now - visit.Begun > Shyness) await Reveal(me, visit);
                    else await Say(me, visit, visit.HasRevealed ? "[your turn to show]" : "[rather not]");
                    break;
                }
                // Set anew by each line that gets this far, so an ordinary line after a goodbye
                // takes it back and Keep doesn't row away.
                visit.HasSaidGoodbye = goodbye.Any(phrase => phrase.Fits(heard, out _)) || Farewell().IsMatch(said);
                if (visit.HasSaidGoodbye)
                {
                    await Say(me, visit, "[to another boat]");
                    break;
                }
                if (!await TellOfIt(me, visit, heard)) await Answer(me, visit, said, heard);
                break;
            case MessageKind.Gesture:
                await me.Wait(1.5);
                // A gesture that isn't known, or has no mood, gives null, which InReturn answers
                // with "hello".
                await Move(me, visit, InReturn(Gestures.Known(content.Get("assetId", ""))?.Mood));
                break;
            case MessageKind.Picture:
                await me.Wait(3);
                await Say(me, visit, "[photo]");
                if (!visit.HasShownPhoto) await ShowPhoto(me, visit);
                break;
            // All is true for an empty list, so a question nobody has answered yet is taken up
            // too. One that already holds one's own answer is left alone, which keeps a choice
            // from setting off another.
            case "QV:MsgQuestion" when (content["answers"] as JArray ?? []).All(answer => (string)answer["uid"] != me.Profile.Id):
                await me.Wait(5 + Chance.Next(12));
                await Choose(me, visit, content.Get("questionId", ""));
                break;
        }
    }

    async Task Answer(Visitor me, Visit visit, string said, Message heard)
    {
        // Only reads the count, since the caller has raised it for this line already. The mind may
        // take a while, and the comparison further down drops an answer that came too late.
        var (number, mind) = (visit.Lines, MindOf(me));
        var told = await mind.Note(said);
        var isQuiet = told == null && !heard.IsQuestion;
        // Worked out before the new thing is added, so it concerns older ones. Begun at 100 and
        // told at 110, a plain "ok" at 150 brings it back, as 40 and 50 are both over 35; a
        // question at 150 doesn't, as 50 isn't over 70.
        var comesBack = visit.Returned < MostReturns && visit.Told.Count > 0 && Now - visit.Told[0].At > Ripe && Now - visit.LastReturn > (isQuiet ? Ripe : Overdue);
        if (told != null) visit.Told.Add((told, Now));
        var here = new Situation(Place.Boat, visit.Other);
        var answer = await mind.Answer(here, said);
        if (number != visit.Lines) return;
        // One question at a time.
        if (comesBack && answer.Texts.Select(words => LastQuestion().Replace(words, "").Trim()).Where(words => words != "").ToArray() is var rest)
            answer = rest.Length > 0 || heard.IsQuestion ? answer with { Texts = rest } : mind.Acknowledge(here);
        // If a return follows, the answer's own closing question has been cut by now, since
        // ComeBack may bring one itself.
        await Send(me, visit, answer);
        if (comesBack) await ComeBack(me, visit);
    }

    /// <summary>Whoever is glad to see them, or takes care of somebody, stays.</summary>
    [GeneratedRegex(@"(?:^|[.!?,…]\s*|\b(?:ok|okay|well|so|then|(?<!you )have a) )(?:good ?night|see (?:you|ya)|take care)\b(?! of| for|['’]s)|\bsee (?:you|ya) (?:later|soon|around|tomorrow)\b|(?<!\ba )\bgood ?night\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex Farewell();

    /// <summary>
    /// Matches the last sentence if it ends in a question mark with no letters after it: "Nice! Do
    /// you fish?" leaves "Nice!".
    /// </summary>
    [GeneratedRegex(@"[^.!?。！？]*[?？]\P{L}*$")]
    private static partial Regex LastQuestion();

    /// <summary>Something that was said before, taken up again.</summary>
    async Task ComeBack(Visitor me, Visit visit)
    {
        // The caller must have made sure that Told isn't empty. The oldest entry is removed even
        // if the mind has nothing to say about it, so it isn't tried again; only a return that is
        // really spoken counts towards MostReturns.
        var about = visit.Told[0].What;
        visit.Told.RemoveAt(0);
        if (MindOf(me).ComeBack(new Situation(Place.Boat, visit.Other), about) is not { } reply) return;
        (visit.Returned, visit.LastReturn) = (visit.Returned + 1, Now);
        await Send(me, visit, reply);
    }

    async Task Ask(Visitor me, Visit visit)
    {
        // Counts the attempt, not the success, so Keep stops after four even if no questions come.
        visit.Asked++;
        var questions = (await me.Post(Floating + "question/get", new JObject { ["floatingId"] = visit.Id }))["questions"] as JArray;
        if (questions is { Count: > 0 }) await Choose(me, visit, (string)questions[Chance.Next(questions.Count)]["questionId"]);
    }

    /// <summary>
    /// The choice between A and B isn't rolled with Chance but taken from the profile id and the
    /// question id together.
    /// </summary>
    Task Choose(Visitor me, Visit visit, string question) => visit.IsOver ? Task.CompletedTask : me.Post(Floating + "question/exchange", new JObject
    {
        ["floatingId"] = visit.Id, ["questionId"] = question,
        ["answers"] = new JArray(new JObject { ["uid"] = me.Profile.Id, ["values"] = new JArray(Hand.Number(me.Profile.Id + question) % 2 == 0 ? "A" : "B") }),
    });

    async Task Reveal(Visitor me, Visit visit)
    {
        if (visit.HasRevealed || visit.IsOver) return;
        // Set before the post, because Keep, Answer and a code may all ask for it, and the second
        // must find it done while the first still waits.
        visit.HasRevealed = true;
        await me.Post(Floating + "disclosure", new JObject { ["floatingId"] = visit.Id });
    }

    /// <summary>
    /// Signs go through InThisWeather first. A sign for which the mind has no remark gives null,
    /// and Send then stays silent.
    /// </summary>
    Task Say(Visitor me, Visit visit, string sign) => Send(me, visit, MindOf(me).Remark(new Situation(Place.Boat, visit.Other), InThisWeather(sign)));

    /// <summary>Nobody praises the quiet while it pours.</summary>
    string InThisWeather(string sign) => sign is "[quiet water]" or "[the water]" && BoatRecords.IsRaining(Town.Tools.Clock.GetLocalNow()) ? "[rain on the water]" : sign;

    async Task Send(Visitor me, Visit visit, Reply reply)
    {
        // A mood becomes a gesture only half of the time. It goes before the words.
        if (reply?.Mood != null && Chance.Next(2) == 0) await Move(me, visit, reply.Mood);
        foreach (var words in reply?.Texts ?? [])
        {
            // Looked at before each text, since the visit can end during the pause after the one
            // before.
            if (visit.IsOver) return;
            await Send(me, visit, MessageKind.Text, new JObject { ["content"] = words });
            // A pause that grows with the text: 40 letters take 0.8 + 1 = 1.8 seconds.
            await me.Wait(0.8 + words.Length / 40.0);
        }
    }

    void Do(string user, Visit visit, Func<Visitor, Task> what)
    {
        var me = Town.VisitorOf(user);
        // IsOver is read when the action runs, not when it is handed over, so what was meant for a
        // visit that has ended meanwhile is dropped. With a null visit it runs in any case.
        me.Act(() => visit?.IsOver == true ? Task.CompletedTask : what(me));
    }
}

using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Host.People.Meaning;

namespace Host.People;

/// <summary>What one friend says. They never say the same again while it stands in the chat, except about themselves.</summary>
sealed partial class SmallTalk
{
    static readonly Talk english = Talk.Read("english"), chinese = Talk.Read("chinese"), thai = Talk.Read("thai"), caring = Talk.Read("in-need"), caringInChinese = Talk.Read("in-need-chinese"), people = Talk.Read("people"), chinesePeople = Talk.Read("people-chinese");

    /// <summary>By themselves: a start needs these, and nothing else of what friends know.</summary>
    static class Characters
    {
        /// <summary>Long Chinese characters to short ones.</summary>
        public static readonly Dictionary<char, char> Shorter = Glossary.Pairs(Talk.Text("short"));
    }

    /// <summary>The other way round, where it is clear which one is meant, mostly.</summary>
    static readonly Dictionary<char, char> longer = Characters.Shorter.Where(pair => !Both.Contains(pair.Value)).GroupBy(pair => pair.Value)
        .Where(pairs => pairs.Count() == 1 || pairs.Any(pair => Usual.Contains(pair.Key))).ToDictionary(pairs => pairs.Key, pairs => pairs.Select(pair => pair.Key).OrderBy(c => !Usual.Contains(c)).First());

    static readonly (string Elsewhere, string There)[] inTaiwan = [("屏幕", "螢幕"), ("外賣", "外送"), ("地鐵", "捷運"), ("公交", "公車"), ("快遞", "包裹"), ("信息", "訊息"), ("視頻", "影片"), ("打車", "叫車"), ("質量", "品質"), ("程序", "程式"), ("辣條", "餅乾"), ("朋友圈", "動態"), ("寢室", "宿舍")];

    /// <summary>Both is long and short.</summary>
    const string Usual = "發當復團衝歷嘗獲鐘贊濕鹹證獎別盡個幹簽髒嘆", Both = "了交仆仿伙余佛你佣侄借克具冢冬冱凄出刮制剩勖升卜占卷厘只台吁吃吊向吨咽哄唇喂噪回困堤奸姐姜娘它家尸局岩布席并幸弦彩彷征御忏志念恤愈戚戮才扎托扣折挽捆捻搜斗昆昵朴杆杠杯杰板栖栗梁棱榨檐欲殷沈沾泄泛泞注洼浚涂涌淀游炖炮焊焰熏狸球琅瓮症痒痴眯睾磷秘篱系羡肴胡腊腌膻致舍范茧薯藤虱蚝蜷表谷踊辟郁酸采雇霉面";

    const int ShortAnswer = 8, ShortWord = 5, AskedBack = 3, ShortNews = 3, ShortReply = 2, Consoled = 3, ShortInChinese = 2, SeldomEchoed = 2, SeldomPlain = 5, AtTheEnd = 4, Remembered = 5, Hurt = 5, SeldomAnnounced = 4, FewEchoes = 3, FewThings = 4, Often = 2;
    const float Felt = 0.6f, Hinted = 0.35f, Slightly = 0.3f, Troubled = 0.45f, Sad = 0.68f, Clearly = 0.8f, Likely = 0.7f, Consoling = 0.5f;

    /// <summary>How somebody is who tells it.</summary>
    static readonly string[] ofMe = ["i'm fine", "so so", "slept", "tired", "hungry", "full", "bored", "nervous", "stressed", "sick", "sore", "hangover", "cramps", "drunk now", "busy now", "tells age", "works as", "birthday mine", "birthday soon", "awake at night", "not my body", "home day", "eating", "snacks"];

    /// <summary>What one must not be mistaken about.</summary>
    static readonly string[] heavy = ["panic attack", "breakup", "death", "pet dying", "give pet away", "fired", "bullied", "diagnosis"];

    /// <summary>After these nobody jokes for a while.</summary>
    static readonly string[] grave = ["sad", "breakup", "death", "pet dying", "pet ill", "pet lost", "family ill", "life lost", "diagnosis", "fired", "divorce parents", "getting divorced", "bullied", "hurt by somebody", "panic attack", "lonely evening", "friend leaves", "no strength", "remembers the dead"];

    /// <summary>Topics that nobody thinks of where somebody is sad.</summary>
    static readonly HashSet<string> cheerful = [.. Talk.Answers.Concat(Talk.Added).Where(topic => !topic.IsRough && topic.Mood is "laugh" or "cheer" or "happy" or "proud" or "love").Select(topic => topic.Name)];

    /// <summary>Remarks to what somebody adds that suit sad news, too.</summary>
    static readonly string[] earnest = ["what if", "says hi"];

    /// <summary>They leave it open what comes next.</summary>
    static readonly string[] openTopics = ["how are you", "your day", "doing now", "any news", "back home", "i'm back", "nothing much", "just chatting", "miss you", "morning", "good evening"];

    /// <summary>To these it is enough to show that one listens, where somebody goes on telling.</summary>
    static readonly string[] listened = ["unclear", "oh dear", "good", "bad", "annoying", "told"];

    readonly Profile me;
    readonly Random random;
    readonly Topic own, ownInChinese;
    readonly Hand hand;
    readonly Dictionary<string, Talk> languages;
    readonly Func<string> first;

    /// <summary>They write long Chinese characters, as at home or as whoever they talk with.</summary>
    bool isLong;

    /// <summary>What others have said last, in short characters.</summary>
    readonly Queue<string> heard = new();

    /// <summary>For how long the talk stays sad after they have consoled somebody.</summary>
    int consoling;

    /// <summary>And for how long after something grave.</summary>
    int hurt;

    /// <summary>What the other said last, and that with what was before.</summary>
    string lately = "", told = "";

    /// <summary>Of what they have spoken lately, in Chinese.</summary>
    readonly Queue<Topic> things = new();

    /// <summary>How many answers ago they last gave somebody's words back, and said something about a thing.</summary>
    int sinceEcho = SeldomEchoed, sinceThing = SeldomEchoed;

    /// <summary>How much what they are telling has been like each kind of <see cref="Meaning.News"/> so far.</summary>
    readonly float[] story = new float[(int)Meaning.News.Neither + 1];

    bool IsBadSoFar => story[(int)Meaning.News.Sad] + story[(int)Meaning.News.Annoying] > Math.Max(Slightly, story[(int)Meaning.News.Good]);

    /// <summary>They know nothing of whom they talk with.</summary>
    public bool IsAmongStrangers { private get; set; }

    /// <param name="first">In which language they begin, if they know it.</param>
    public SmallTalk(Profile me, Random random, Func<string> first = null)
    {
        (this.me, this.random, this.first) = (me, random, first ?? (() => "en"));
        own = Own(me);
        ownInChinese = chinesePeople.Topics.FirstOrDefault(topic => topic.Name == me.Name) ?? new Topic(null);
        hand = new Hand(me, own.Lines.Find(line => line.Label == "writes")?.Text);
        languages = new Dictionary<string, Talk> { ["en"] = english, ["zh"] = chinese };
        isLong = me.Region == "TW";
        if (me.Region == "TH") languages["th"] = thai;
    }

    static Topic Own(Profile who) => people.Topics.FirstOrDefault(topic => topic.Name == who.Name) ?? Neighbours.Own(who);

    /// <summary>With what they begin the first chat; null when they leave that to the other.</summary>
    public static string First(Profile who) => Own(who).Lines.Find(line => line.Label == "first")?.Text;

    /// <param name="said">All that the other has written since, or a [sign] of what they did.</param>
    /// <param name="mine">What this friend has written in the chat, the last first.</param>
    /// <param name="known">What it means, the likeliest first.</param>
    /// <param name="fits">What would fit as an answer; null among strangers.</param>
    public Reply Answer(string said, IReadOnlyList<string> mine, IReadOnlyList<Meant> known = null, Fits fits = null)
    {
        if (InNeed.In(said) != null) return Care(said, mine);
        (told, lately) = ($"{lately} {said}", said);
        if (me.Region != "TW") isLong = said.Any(Characters.Shorter.ContainsKey) || isLong && !said.Any(longer.ContainsKey);
        // Whoever only calls their name says hello.
        if (said.Trim('!', '?', '.', ' ', '！', '？').Equals(me.Name, StringComparison.OrdinalIgnoreCase)) said = char.IsAscii(me.Name[0]) ? "hey" : "你好";
        // What others have said isn't said to them.
        var message = new Message(said.StartsWith('"') ? said : NoHello().Replace(InQuotes().Replace(said, "that"), "你真"));
        var before = mine.Count > 0 ? string.Join(' ', heard) : "";
        if (message.Text.Length > 0) heard.Enqueue(Shortened(said));
        if (heard.Count > Remembered) heard.Dequeue();
        if (message.Language is not ("" or "en") && !languages.ContainsKey(message.Language)) message.Signs.Add("[foreign]");
        var last = mine.Count > 0 ? TopicOf(mine[0]) : null;
        var talk = Speaking(message, mine);
        var kinds = (known ?? []).Where(one => one.IsKind).ToList();
        known = [.. (known ?? []).Where(one => !one.IsKind)];
        List<Meant> meant = [.. IsAmongStrangers ? StrangeTalk.Fitting(said, [.. (known ?? []).Where(one => !one.IsAdded)]) : known ?? []];
        // Nobody offers condolences on a guess; that it's sad they hear anyway.
        if (talk == english) meant.RemoveAll(one => one.Nearness < Likely && heavy.Contains(one.Topic));
        if (mine.Count == 0)
        {
            hurt = 0;
            Array.Clear(story);
        }
        hurt = meant is [{ IsRough: false } news, ..] && grave.Contains(news.Topic) ? Hurt : Math.Max(0, hurt - 1);
        // Nobody congratulates, right after consoling somebody, on what only sounds like good news.
        var isHurt = hurt is > 0 and < Hurt && talk == english && !message.IsQuestion && !Laughter().IsMatch(said) && !(meant.Find(one => one.IsRough)?.Feeling > Felt);
        if (isHurt) meant.RemoveAll(one => !one.IsRough && one.Nearness < Clearly && cheerful.Contains(one.Topic));
        // "Have you ever dyed your hair?" is about them, not about the hair.
        if (OfTheirLife().IsMatch(said)) meant.RemoveAll(one => !one.IsRough && !one.Topic.StartsWith("my ", StringComparison.Ordinal) && !one.Topic.StartsWith("your ", StringComparison.Ordinal));
        var asked = mine.Count > 0 && (mine[0].Contains('?') || mine[0].Contains('？'));
        var clear = meant.Where(one => !one.IsRough).ToList();
        if (fits != null) clear.RemoveAll(one => !Suits(one, fits, message.IsQuestion));
        // After "how are you?" comes news, not an answer.
        var isOpen = last != null && (last.Mood == "hello" || openTopics.Contains(last.Name));
        // "Not bad" is about the food, unless somebody has asked how they are; and she who is tired isn't told to sleep through them.
        if (talk == english) clear.RemoveAll(one => ofMe.Contains(one.Topic) && (OfAnother().IsMatch(said) || one.Topic is "i'm fine" or "so so" && mine.Count > 0 && !asked && !isOpen));
        // Who only means to do something is asked about it when it's done.
        if (talk == english && WillDo().IsMatch(said)) clear.RemoveAll(one => one.Nearness < Likely);
        var isClear = message.Length > 2 && clear.Exists(one => one.Nearness >= Meant.Surely);
        // Only what they begin the first chat with has answers of its own.
        var next = !IsOwn(last) || own.Lines.Exists(line => line.Label == "first" && line.IsEndOf(mine[0], part => Spelled(part, line.Mood))) ? last?.Next ?? [] : [];
        var wasAsked = last != null && (last.Opens || IsOwn(last) || asked) && !(isOpen && message.Length > ShortNews);
        // "It's maths", after "my exam is tomorrow".
        var goesOn = last is { IsRough: false } && !isOpen && !message.IsQuestion && GoesOn().IsMatch(said) && (Talk.Answers.Contains(last) || Talk.ChineseAnswers.Contains(last));
        // Another topic only when it is surely one.
        var isAnswer = (wasAsked || goesOn) && !message.IsQuestion && message.Spoken.Count > 0 && !meant.Any(one => one.Nearness >= Meant.Surely && one.Topic != last.Name);
        if (isAnswer || (wasAsked || goesOn) && message.Length <= ShortAnswer && said.IndexOfAny(['吗', '嗎']) < 0)
        {
            // "What do people do here?" has a "what" in it, but isn't about what they said, as "what's that?" is.
            var isAboutElse = message.IsQuestion && message.Length > AskedBack && meant.Any(one => !one.IsRough && one.Nearness >= Meant.Surely && one.Topic != last.Name);
            foreach (var (to, line) in next)
                if (to.Any(phrase => !(isAboutElse && phrase.OnlyAsks) && phrase.Fits(message, out _)) && Say(line, null, message, mine) is { } reply) return reply;
        }
        // A single word decides only where the whole sentence means nothing surely.
        if (IsAmongStrangers && clear.Count > 0) isAnswer = false;
        if (talk == english && !IsAmongStrangers)
        {
            if (message.IsQuestion && message.Length <= ShortAnswer + 1 && OfTheirThings().IsMatch(said) && own.Asked.Where(one => one.About.Any(phrase => (phrase.IsClear || !AsksWhat().IsMatch(said)) && phrase.Fits(message, out _))).Select(one => Say(one.Line, null, message, mine)).FirstOrDefault(one => one != null) is { } theirs) return theirs;
            if (Knowledge.Of(message).Select(answer => Say(new Line(null, answer, "think"), null, message, mine)).FirstOrDefault(one => one != null) is { } fact)
                return random.Next(SeldomAnnounced) == 0 && AboutTopic(talk, "before an answer", null, message, mine) is { } begin ? fact with { Texts = [.. begin.Texts, .. fact.Texts] } : fact;
            if (last?.Name == "riddle" && !message.IsQuestion && AboutTopic(talk, "pun told", null, message, mine) is { } groan) return groan;
            if (last?.Name == "joke" && OneMore().IsMatch(said) && AboutTopic(talk, "joke", null, message, mine) is { } more) return more;
            if (last?.Name == "joke" && BadJoke().IsMatch(said) && AboutTopic(talk, "laughs at my joke", null, message, mine) is { } proud) return proud;
        }
        // Who goes on telling needs no new question each time.
        var isTelling = last != null && !message.IsQuestion && message.Spoken.Count > 0 && !IsAmongStrangers && (GoesOn().IsMatch(said) || !Begins().IsMatch(said) && !(message.Length > ShortWord && message.Spoken[0] is "i" or "im" or "ive"));
        // Long answers, and wishes and doubts, have little to do with what was asked.
        var isNews = message.Length > (message.Language == "zh" ? ShortInChinese : ShortWord) || message.Length > ShortNews && Begins().IsMatch(said) || Denies().IsMatch(said) || Nods().IsMatch(said) || GoesOnInChinese().IsMatch(said) || message.Length > ShortNews && meant.Find(one => one.IsRough) is { } rough && !listened.Contains(rough.Topic);
        // In English there is something to say to each thing that somebody adds.
        if (talk == english && (message.Length > ShortReply || !asked)) isNews = true;
        foreach (var topic in talk.Topics)
        {
            if (topic.Step != null)
            {
                if (Take(topic, isAnswer) is { } step) return step;
                continue;
            }
            string echo = null;
            if (topic.AfterQuestion != null)
            {
                if (mine.Count > 0 && !isClear && topic.AfterQuestion == asked && message.IsQuestion && message.Length <= topic.LongestMessage && topic.Words.Any(phrase => (phrase.IsClear || message.Language != "en" || OneWord().IsMatch(said)) && phrase.Fits(message, out _)) && Pick(topic.Lines, null, message, mine) is { } back) return back;
                continue;
            }
            // "ok" in a question is no agreement, but a greeting stays one.
            if ((!topic.OnlyAsked || message.IsQuestion) && (!isClear || topic.LongestMessage == int.MaxValue) && message.Length <= topic.LongestMessage && (topic.LongestMessage == int.MaxValue || topic.Mood == "hello" || topic.OnlyAsked && !AsksFor().IsMatch(said) || !message.IsQuestion || message.Length < 2) && topic.Words.Any(phrase => phrase.Fits(message, out echo)) && Pick(topic.Lines, echo, message, mine) is { } answer) return answer;
        }
        return new Reply([], "nod");

        Reply Take(Topic topic, bool isAnswer) => topic.Step switch
        {
            "added" when !IsAmongStrangers => talk == english && clear is [{ IsAdded: true, Nearness: < Likely }, ..] && Added.Of(said, mine.Count == 0 || isOpen) is ("how long" or "what hour", var time) made ? AboutTopic(talk, made.Topic, time, message, mine) : clear is [{ IsAdded: true } added, ..] && !Added.IsWhatIf(said) ? AboutTopic(talk, added.Topic, Who().Match(said) is { Success: true } who ? who.Value.ToLowerInvariant() : "they", message, mine)
                : (clear.Count == 0 || Added.IsWhatIf(said)) && Added.Of(said, mine.Count == 0 || isOpen) is var (remark, about) ? AboutTopic(talk, isHurt && !earnest.Contains(remark) ? "stays with them" : remark is "a detail" or "all of it" && IsBadSoFar ? "go on sadly" : remark, about, message, mine) : null,
            "answer" when isAnswer => (last is { IsRough: true, Opens: false } || IsOwn(last) || isNews || IsOff(last.Mood) ? null : GoOn(last, message, mine)) ?? (IsAmongStrangers && message.Length is > 2 and <= ShortAnswer ? AboutTopic(talk, StrangeTalk.Answered, null, message, mine) : null),
            "fits" when fits != null && message.Spoken.Count > 0 => (isAnswer && !isNews && !IsOff(last.Mood) && (last.Opens || !last.IsRough) ? GoOn(last, message, mine) : null)
                ?? (Opinions.Of(me, Talk.Glossary.Spelled(said)) is var (opinion, of) ? AboutTopic(talk, opinion, of, message, mine) : null)
                ?? clear.Select(one => AboutTopic(talk, one.Topic, null, message, mine)).FirstOrDefault(reply => reply != null) ?? Fit(fits, talk, message, mine),
            "opinion" when Opinions.Of(me, Talk.Glossary.Spelled(said)) is var (name, about) => AboutTopic(talk, name, about, message, mine),
            "closely" => Patterned(false),
            "loosely" => Patterned(true),
            // Who stays with it isn't asked again what they are telling.
            "meant" => (talk == english && !message.IsQuestion && last?.Name is { Length: > 0 } and var same && clear is [var nearest, ..] && nearest.Topic == same ? GoOn(last, message, mine) : null)
                ?? clear.Select(one => AboutTopic(talk, one.Topic, null, message, mine)).FirstOrDefault(reply => reply != null),
            "kind" => kinds.Select(Everyday).FirstOrDefault(reply => reply != null),
            "go on" when last != null && message.Spoken.Count > 0 && !message.IsQuestion && (last.Opens || !last.IsRough) && !isNews && !IsOff(last.Mood) && (topic.GoesOn.Length == 0 || topic.GoesOn.Contains(last.Mood)) && (last.Opens || message.Length > 2) => GoOn(last, message, mine),
            "roughly" when talk == english && meant.Find(one => one is { IsRough: true, IsAdded: true }) is { } reaction => React(reaction.Topic),
            "roughly" => (isTelling && meant.Exists(one => listened.Contains(one.Topic)) && !(meant.Exists(one => one.Topic is "annoying") && IsOff(last.Mood)) ? AboutTopic(talk, Listening(), null, message, mine) : null)
                ?? (meant.Exists(one => one.IsRough && one.Topic is Colours.Unclear) && random.Next(4) > 0 && !mine.Take(2).Any(line => line.Contains("? ") || line.Contains("？")) ? AboutTopic(talk, "takes it up", Mirror.Of(Talk.Glossary.Spelled(said)), message, mine) : null)
                ?? meant.Where(one => one.IsRough).Select(one => AboutTopic(talk, one.Topic, Mirror.Of(Talk.Glossary.Spelled(said)), message, mine)).FirstOrDefault(reply => reply != null),
            _ => null,
        };

        Reply Everyday(Meant one)
        {
            var kind = People.Everyday.Of(one.Topic);
            if (kind.Lines is [{ Text: ['{', .. var name, '}'] }]) return AboutTopic(talk, name, null, message, mine);
            if (one.Topic == People.Everyday.Asked && Patterned(true) is { } guessed) return guessed;
            var (isPlain, moods) = (People.Everyday.IsPlain(one.Topic), People.Everyday.MoodsOf(one.Topic));
            // What they mention always gives something to say, where it is clear how they take it.
            var reply = !People.Everyday.IsOfThings(one.Topic) || !isPlain && random.Next(2) == 0 ? null : ChineseThings.In(Shortened(said), moods, moods.Length > 0 && !isPlain || moods is ["hug" or "angry"], isPlain)
                .Where(thing => things.Count(one => one == thing.Topic) < (thing.Topic.IsRough ? 1 : Often)).Select(thing => (thing.Topic, Reply: Pick(thing.Lines, null, message, mine))).FirstOrDefault(found => found.Reply != null) is { Reply: { } about } found ? Remember(found.Topic, about) : null;
            // To say their own words again shows that one has read them, but not each time. Of a few words one takes them all.
            var again = reply != null || message.IsQuestion || sinceEcho == 0 ? null
                : isPlain && moods is not ["hug"] && Mirror.Again(Shortened(said)) is { } part && (sinceEcho > FewEchoes && moods.Length == 0 || Mirror.Counts(part)) ? part
                : !asked && (isPlain || one.Topic == "answers shortly") ? Mirror.Word(Shortened(said)) : null;
            if (again != null) reply = Pick(People.Everyday.Of("says it again").Lines, again, message, mine) is { } echo ? Echoed(echo) : null;
            else sinceEcho++;
            return reply ?? Pick(kind.Lines, null, message, mine);
        }

        Reply Remember(Topic thing, Reply reply)
        {
            things.Enqueue(thing);
            if (things.Count > FewThings) things.Dequeue();
            return reply;
        }

        Reply Echoed(Reply reply)
        {
            sinceEcho = 0;
            return reply;
        }

        // Who only begins to tell is asked on.
        Reply React(string topic)
        {
            var spelled = Talk.Glossary.Spelled(said);
            var isFirst = last == null || isOpen;
            var feeling = meant.Find(one => one.IsRough)?.Feeling ?? 0;
            // A detail takes its colour from the story.
            var act = meant.Find(one => one.Act != null)?.Act;
            if (!isFirst && meant.Find(one => one.Chances != null) is { } told) topic = act ?? Reactions.Of(Turns().IsMatch(said) ? told.Chances : Acts.Within(story, told.Chances))[0];
            if (topic == Reactions.Anything && meant.FindLast(one => one is { IsRough: true, IsAdded: true }) is { } perhaps && perhaps.Topic switch { "how nice" => perhaps.Feeling > Hinted, "oh no" or "how annoying" => perhaps.Feeling < -Hinted, _ => false }) topic = perhaps.Topic;
            // Nobody laughs where somebody was just consoled.
            if (consoling > 0 && topic is "no way" or "how funny" or Reactions.Anything && !Laughter().IsMatch(said)) topic = isHurt ? "stays with them" : feeling switch { > Hinted => "go on warmly", < -Slightly => "go on sadly", _ => consoling == Consoled ? "go on sadly" : Reactions.Anything };
            if (isHurt && topic is not ("oh no" or "how annoying")) topic = "stays with them";
            // "Kinda scared now" is no detail.
            else if (topic is Reactions.Anything or "go on sadly" or "how funny" or "no way" or "act detail" && Afraid().IsMatch(said)) topic = "act worry";
            Reply reply = null;
            // Who hears their own words again and again thinks of a parrot.
            var end = sinceEcho < SeldomEchoed ? null : Mirror.End(said);
            // Who can't be sure that it is sad doesn't console.
            if (topic == "oh no" && feeling > -Consoling && !isHurt) topic = feeling > -Hinted && !IsBadSoFar ? Reactions.Anything : "go on sadly";
            if (topic == "how annoying" && feeling > 0 && !IsBadSoFar) topic = Reactions.Anything;
            // "Four dates!" is no good news after "he never called".
            if (IsBadSoFar && topic is "how nice" or "act like" or "go on gladly" && feeling < Hinted && !Turns().IsMatch(said)) topic = "go on sadly";
            if (topic == Reactions.Anything && isFirst && feeling < -Troubled) topic = "go on sadly";
            if (topic == Reactions.Anything && !isFirst && feeling is > Hinted or < -Hinted) topic = feeling > 0 ? "go on gladly" : "go on sadly";
            if (end != null && random.Next(SeldomPlain) > 0) reply = TakeUp(topic, end);
            sinceThing++;
            if (reply == null && !isHurt && consoling == 0 && act is null or "act detail" && topic is Reactions.Anything or "act detail" or "no way" or "how funny" && sinceThing > 1 && (reply = AboutThing()) != null) sinceThing = 0;
            if (topic == Reactions.Anything && reply == null)
            {
                if (isFirst) topic = "begins so";
                else if (Tag.Of(spelled) is { } tag) reply = AboutTopic(talk, IsDoing().IsMatch(said) ? "is that so" : Tag.Topic(tag), Tag.Stated(tag), message, mine);
            }
            reply ??= AboutTopic(talk, topic, end, message, mine) ?? AboutTopic(talk, Reactions.Anything, null, message, mine);
            sinceEcho = end != null && reply != null && reply.Texts.Any(text => text.Contains(end, StringComparison.OrdinalIgnoreCase)) ? 0 : sinceEcho + 1;
            if (topic == "begins so") return reply;
            var asks = !isFirst || reply == null || topic == Reactions.Anything || reply.Texts.Any(text => text.Contains('?')) ? null : AboutTopic(talk, topic switch { "oh no" or "go on sadly" => "asks sadly", "how nice" => "asks gladly", _ => "asks" }, null, message, mine);
            return asks == null ? reply : reply with { Texts = [.. reply.Texts, .. asks.Texts] };
        }

        Reply TakeUp(string topic, string end) => Pick(Talk.Added.First(one => one.Name == topic).Lines.Where(line => line.Text.Contains('*')), end, message, mine);

        Reply AboutThing() => Things.In(message.Spoken.GetRange(Math.Max(0, message.Spoken.Count - AtTheEnd), Math.Min(AtTheEnd, message.Spoken.Count))).Select(thing => Pick(thing.Lines.Where(line => line.Mood != "facepalm"), null, message, mine)).FirstOrDefault(reply => reply != null);

        Reply Patterned(bool isRough) => Patterns.In(Shortened(said), message.IsQuestion, Tone(), before, isRough)
            .Select(one => one.Topic.Lines switch
            {
                [{ Text: "{~}" }] => asked && last?.Next.Count > 0 && !IsOff(last.Mood) ? GoOn(last, message, mine) : null,
                [{ Text: ['{', .. var name, '}'] }] => AboutTopic(talk, name, one.Echo, message, mine),
                var lines => Pick(lines, one.Echo, message, mine),
            }).FirstOrDefault(reply => reply != null);

        // Who laughs goes on laughing, unless it gets sad.
        string Tone()
        {
            var feeling = meant.Find(one => one.IsRough)?.Feeling ?? 0;
            return meant.Find(one => one is { IsRough: true, IsAdded: true })?.Topic == "how funny" ? "laugh" : last?.Mood == "laugh" ? feeling < -Sad ? "hug" : "laugh" : feeling < -Troubled ? "hug" : feeling > Felt ? "glad" : last?.Mood;
        }

        // A word that turns the mood of the talk needs more to go by than a few words.
        string Listening() => IsOff(last?.Mood) ? "listens" : Kind() switch { > 0 => "listens gladly", < 0 => "listens sadly", _ => "listens" };

        int Kind() => Denies().IsMatch(said) ? 0 : meant.Find(one => one.IsRough)?.Feeling switch { > Felt => 1, < -Felt => -1, _ => 0 };

        // Nobody consoles who has good news, also where the talk was sad before.
        bool IsOff(string mood) => Feelings.IsGood(mood) is { } wasGood && Kind() == (wasGood ? -1 : 1);
    }

    /// <summary>What stands under a sign of <see cref="InNeed"/>.</summary>
    public static List<string> CaringWords(string sign, bool inChinese) => (inChinese ? caringInChinese : caring).Topics.First(topic => topic.Words[0].Fits(new Message(sign), out _)).Lines.ConvertAll(line => line.Text);

    /// <summary>In earnest, to somebody who doesn't want to live, and to all that they say afterwards. Better to say something twice than nothing.</summary>
    /// <param name="said">Or a sign of <see cref="InNeed"/>.</param>
    public Reply Care(string said, IReadOnlyList<string> mine)
    {
        var isSign = said.StartsWith('[');
        var talk = Speaking(isSign ? null : new Message(said), mine) == chinese ? caringInChinese : caring;
        var message = new Message(InNeed.In(said) ?? said);
        var topic = talk.Topics.First(one => one.Words.Any(phrase => phrase.Fits(message, out _)));
        string[] Written(Line line) => [.. line.Parts.Select(part => Spelled(part, line.Mood))];
        return Said(new Reply(topic.Lines.Select(Written).OrderBy(parts => parts.Any(mine.Contains)).ThenBy(_ => random.Next()).First(), topic.Mood));
    }

    /// <summary>A word to each of two things; null when one of them is left without.</summary>
    public Reply Answer(TwoThings said, IReadOnlyList<string> mine)
    {
        if (Answer(said.Then.Text, mine, said.Then.Meant) is not { Texts.Length: > 0 } then) return null;
        var first = said.First != null ? Answer(said.First.Text, mine, said.First.Meant) : said.Reaction != null ? AboutTopic(Speaking(new Message(said.Then.Text), mine), said.Reaction, null, null, mine) : null;
        // Who has just told how they are isn't asked.
        var texts = said.First == null && said.Then.Meant is [{ Topic: "your day" or "how are you" }, ..] ? TwoThings.WithoutAsking(then.Texts) : then.Texts;
        return then with { Texts = [.. TwoThings.WithoutAsking(first?.Texts ?? []).Take(1), .. texts] };
    }

    /// <summary>Begins anew after a silence.</summary>
    public Reply Begin(IReadOnlyList<string> mine)
    {
        var talk = Speaking(null, mine);
        var tells = News(talk);
        var questions = talk.Topics.Where(topic => topic.Opens).SelectMany(topic => topic.Lines);
        var isTelling = random.Next(2) == 0;
        return Pick(isTelling ? tells : questions, null, null, mine) ?? Pick(isTelling ? questions : tells, null, null, mine) ?? new Reply([], "look");
    }

    /// <summary>In the characters that the glossary knows.</summary>
    public static string Shortened(string text) => string.Concat(text.Select(c => Characters.Shorter.GetValueOrDefault(c, c)));

    static string Lengthened(string text) => text == null ? null : string.Concat(text.Select(c => longer.GetValueOrDefault(c, c))).Replace("頭發", "頭髮").Replace("理發", "理髮").Replace("發型", "髮型");

    /// <summary>Opens a chat with a line of a topic, or with news of their own, that nobody has opened one with lately; null without any.</summary>
    /// <param name="used">Gets the line.</param>
    /// <param name="about">What a * in it stands for.</param>
    public Reply Open(string topic, IReadOnlyList<string> mine, ICollection<string> used, string about = null)
    {
        var talk = Speaking(null, mine);
        var lines = topic == null ? [.. News(talk)] : (talk == chinese ? Talk.ChineseAnswers : Talk.Answers).First(one => one.Name == topic).Lines;
        foreach (var line in lines.Where(line => !used.Contains(line.Text)).OrderBy(_ => random.Next()))
        {
            if (Say(line, about, null, mine) is not { } reply) continue;
            used.Add(line.Text);
            return reply;
        }
        return null;
    }

    /// <summary>What stands under a topic of answers.txt; null when all of it was said.</summary>
    public Reply About(string name, string about, IReadOnlyList<string> mine) => AboutTopic(Speaking(null, mine), name, about, null, mine);

    /// <summary>Takes up again what was told before; null when all has been asked about it.</summary>
    public Reply ComeBack(Told about, IReadOnlyList<string> mine) =>
        StrangeTalk.Returns(about, Speaking(null, mine) == chinese).Select(lines => Pick(lines, about.Turned, null, mine)).FirstOrDefault(reply => reply != null);

    /// <summary>How the joke ends that they have just told, when somebody laughs at it; else null.</summary>
    public string LaughedAt(string said, IReadOnlyList<string> mine) => mine.Count == 0 || !Laughter().IsMatch(said) ? null
        : Talk.Answers.Concat(Talk.ChineseAnswers).Where(topic => topic.Name == "joke").SelectMany(topic => topic.Lines)
            .FirstOrDefault(line => Spelled(line.Parts[^1], line.Mood) == mine[0])?.Parts[^1];

    /// <summary>"He's lucky to have you" is nothing to say of a girl.</summary>
    bool IsOfThem(string line) => (!SaysHe().IsMatch(line) || Men().IsMatch(told)) && (!SaysShe().IsMatch(line) || Women().IsMatch(told));

    Reply AboutTopic(Talk talk, string name, string about, Message message, IReadOnlyList<string> mine)
    {
        var answers = talk == chinese ? Talk.ChineseAnswers : talk == english ? Talk.Answers.Concat(Talk.Added) : [];
        if (IsAmongStrangers && StrangeTalk.Of(name, talk == chinese) is { } strange && Pick(strange.Lines, about, message, mine) is { } reply) return reply;
        var topic = answers.FirstOrDefault(one => one.Name == name);
        if (topic == null) return null;
        if (!name.StartsWith("my ", StringComparison.Ordinal)) return Pick(talk == english && Talk.Added.Contains(topic) ? topic.Lines.Where(line => IsOfThem(line.Text)) : topic.Lines, about, message, mine);
        // About themselves they say the same whenever they are asked.
        var known = Of(talk, name[3..], topic.Mood).ToList();
        if (known.Count == 0) known = topic.Lines;
        var start = Hand.Number(me.Id + name) % known.Count;
        return Say(known[start], about, message, []);
    }

    Reply GoOn(Topic last, Message message, IReadOnlyList<string> mine) =>
        last.Next.Where(next => next.To.Length == 0).OrderBy(_ => random.Next()).Select(next => Say(next.Line, null, message, mine)).FirstOrDefault(one => one != null);

    /// <summary>Emoji and signs don't change the language, unless only English has words for a sign.</summary>
    Talk Speaking(Message message, IReadOnlyList<string> mine)
    {
        var isSign = message is { Text: "" };
        var language = message is { Language: not "" } && !isSign ? message.Language : mine.Count > 0 ? new Message(mine[0]).Language : "";
        var talk = languages.GetValueOrDefault(language == "" ? first().Split('-')[0] : language, english);
        return isSign && !talk.Topics.Any(topic => topic.Words.Any(phrase => phrase.Fits(message, out _))) ? english : talk;
    }

    /// <summary>Their own answers, in the language of the talk.</summary>
    IEnumerable<Line> Of(Talk talk, string label, string mood) => (talk == chinese ? ownInChinese : own).Lines.Where(line => line.Label == label).Select(line => line with { Label = null, Mood = mood });

    IEnumerable<Line> News(Talk talk) => Of(talk, "tell", "show").Concat(Of(talk, "now", "show"));

    bool IsOwn(Topic topic) => topic != null && (topic == own || topic == ownInChinese);

    /// <summary>Their own way of saying it comes first, mostly.</summary>
    Reply Pick(IEnumerable<Line> lines, string echo, Message message, IReadOnlyList<string> mine) =>
        Ordered(lines).Select(line => Say(line, echo, message, mine)).FirstOrDefault(reply => reply != null);

    List<Line> Ordered(IEnumerable<Line> lines)
    {
        var voice = lines.Any(line => line.Label == me.Name) ? me.Name : me.Temper;
        var all = lines.Where(line => line.Label == null || line.Label == voice).OrderBy(_ => random.Next()).ToList();
        if (random.Next(4) > 0) all = [.. all.OrderBy(line => line.Label == null)];
        return [.. all.OrderBy(line => line.Text != "{now}")];
    }

    /// <summary>Null when it can't be said, or was said already.</summary>
    Reply Say(Line line, string echo, Message message, IReadOnlyList<string> mine)
    {
        if (line.Text is "{now}" or "{tell}") return Pick(Of(Speaking(message, mine), line.Text[1..^1], line.Mood), null, message, mine);
        // Who writes more than a word wants to read one.
        if (line.Text == "" && message?.Length > 1) return null;
        if (line.Text.Contains('*') && string.IsNullOrEmpty(echo) || IsAmongStrangers && StrangeTalk.IsFamiliar(line.Text)) return null;
        var parts = line.Parts.Select(part => Filled(Spelled(part, line.Mood), echo).Replace("{sum}", message?.Sum, StringComparison.OrdinalIgnoreCase)).ToArray();
        return parts.Any(mine.Contains) || line.Text.Contains('*') && mine.Any(said => line.IsEndOf(said, part => Spelled(part, line.Mood))) ? null : Said(new Reply(parts, line.Mood));
    }

    Reply Said(Reply reply)
    {
        consoling = reply.Mood switch { "hug" or "sad" => Consoled, "happy" or "cheer" or "proud" or "laugh" => 0, _ => Math.Max(0, consoling - 1) };
        for (var kind = 0; kind < story.Length; kind++) story[kind] = (story[kind] + ((int)Feelings.KindOf(reply.Mood) == kind && kind != (int)Meaning.News.Neither ? 1 : 0)) / 2;
        return reply;
    }

    string Filled(string text, string echo) => Put(text, isLong ? Lengthened(echo) : echo);

    string Put(string text, string echo) => text is ['*', .. var rest] ? hand.Begin(echo) + rest.Replace("*", echo) : text.Replace("*", echo);

    /// <inheritdoc cref="Mind.Write"/>
    public string Write(string text) => Spelled(text, "happy");

    string Spelled(string text, string mood) => hand.Write(isLong ? inTaiwan.Aggregate(Lengthened(text), (said, word) => said.Replace(word.Elsewhere, word.There)) : Shortened(text), mood);

    Topic TopicOf(string text)
    {
        Predicate<Line> isEnd = line => line.IsEndOf(text, part => Spelled(part, line.Mood));
        return languages.Values.SelectMany(talk => talk.Topics).Concat(Talk.Answers).Concat(Talk.ChineseAnswers).Concat(Talk.Added).Concat(StrangeTalk.Topics).Concat(Patterns.Topics).Concat(People.Everyday.Topics).Concat(ChineseThings.Topics).Prepend(ownInChinese).Prepend(own)
            .FirstOrDefault(topic => topic.Lines.Exists(isEnd) || topic.Next.Exists(next => isEnd(next.Line)) || topic.Asked.Exists(one => isEnd(one.Line)));
    }

    [GeneratedRegex(@"^(?:(?:and|but|also|because|cause|so|well),? )?(?:it|he|she|they|that|i always|i never|i just|i still|i keep|mostly|especially)\b|^(?:是|就是|因为|因為|而且|尤其|我?总是|我?總是|我?每次|我?老是|他|她|它)", RegexOptions.IgnoreCase)]
    private static partial Regex GoesOn();

    [GeneratedRegex(@"\b(?:he|him|his)\b", RegexOptions.IgnoreCase)]
    private static partial Regex SaysHe();

    [GeneratedRegex(@"\b(?:she|hers?|woman)\b", RegexOptions.IgnoreCase)]
    private static partial Regex SaysShe();

    [GeneratedRegex(@"\b(?:he|him|his|hes|dad|father|grandpa|grandfather|brother|son|grandson|boyfriend|bf|husband|uncle|nephew|boy|man|guy|king|mr)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Men();

    [GeneratedRegex(@"\b(?:she|her|hers|shes|mum|mom|mother|grandma|grandmother|nana|sister|daughter|granddaughter|girlfriend|gf|wife|aunt|niece|girl|woman|lady|queen|mrs)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Women();

    /// <summary>It needn't be as what was before it.</summary>
    [GeneratedRegex(@"\b(?:tho|though|but|at least|luckily|actually|still|finally)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Turns();

    /// <summary>Whoever it is about.</summary>
    [GeneratedRegex(@"\b(?:he|she)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Who();

    /// <summary>With somebody or something new, as one begins to tell.</summary>
    [GeneratedRegex(@"^(?:(?:omg|so|ok|btw|guess what|today|yesterday|also|and|ugh|wow)[,. ]+)*(?:my|we|our|someone|somebody|there['’]?s|there (?:is|was|are|were)|the|this|a|i (?:just|finally|accidentally|found|got|met|saw|made|bought|lost|won|told|had|went|spent|beat))\b|^(?:我|今天|昨天|昨晚|刚|剛|有人|有个|有個|室友|老板|老闆|同事|老师|老師|楼|樓|隔壁|外卖|外賣)", RegexOptions.IgnoreCase)]
    private static partial Regex Begins();

    [GeneratedRegex("^你[^,，。]*[过過][^,，。]*[吗嗎没沒][?？]*$|^(?:(?:so|and|hey|wait|but),? )*(?:have )?(?:you|u) ever\\b", RegexOptions.IgnoreCase)]
    private static partial Regex OfTheirLife();

    [GeneratedRegex(@"^(?:(?:and|but|so|now|omg|lol),? )*(?:he|she|they)(?:['’]?s|['’]?re| is| are| was| were| got| has| had)?\b(?!.*\b(?:i|me|my)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex OfAnother();

    [GeneratedRegex(@"^(?:(?:and|but|so|ok|okay|yeah|yes|fine|cool|maybe|then|well|sure),? )*(?:i'?ll|ill|i will|i'?m gonna|im gonna|gonna|i'?m going to|im going to)\b(?! (?:be|never|die)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex WillDo();

    /// <summary>"What's your favourite plant?" isn't answered by how the plants are.</summary>
    [GeneratedRegex(@"\b(?:what(?!['’]?s (?:up|new)|['’]?s happening| about| (?:are|r) (?:you|u) \w+ing)|which|where)", RegexOptions.IgnoreCase)]
    private static partial Regex AsksWhat();

    [GeneratedRegex(@"^(?:\w+,? )?(?:i'?m|i am|i was|we'?re|we are|we were) (?:\w+ )?(?!feeling|being|dying|losing|crying)\w+ing\b", RegexOptions.IgnoreCase)]
    private static partial Regex IsDoing();

    /// <summary>"What time?" doesn't ask back, as "what?" does.</summary>
    [GeneratedRegex(@"^(?:(?:and|but|so|wait|ok|lol|haha+|hm+|no|oh),? )*[\w']+(?: (?:one|ones|though|tho|exactly|then|not|that|so))?\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex OneWord();

    /// <summary>Wants more than a yes.</summary>
    [GeneratedRegex(@"\b(?:who|what|where|when|why|how|which|any)", RegexOptions.IgnoreCase)]
    private static partial Regex AsksFor();

    [GeneratedRegex("[\"“][^\"“”]+[\"”]")]
    private static partial Regex InQuotes();

    /// <summary>"You are so…" greets nobody.</summary>
    [GeneratedRegex("你好(?=[老棒坏壞笨慢快懂会會烦煩美帅帥傻厉厲可漂聪聰幽好残殘无無贴貼奇严嚴凶兇冷忙累香甜瘦高矮胖])")]
    private static partial Regex NoHello();

    /// <summary>Not of those of whoever asks, and no invitation.</summary>
    [GeneratedRegex(@"^(?!.*\b(?:i|i'm|im|i've|my|me|mine|we|our|us|he|she|they|his|her)\b)(?!(?:\w+[, ]+)?(?:want|wanna|can|could|shall|should|would|why|who)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex OfTheirThings();

    [GeneratedRegex(@"^(?:(?:ok|haha|lol|and|please|give me)[,. ]+)*(?:one|1|another|more|again|next)\b.{0,12}$", RegexOptions.IgnoreCase)]
    private static partial Regex OneMore();

    [GeneratedRegex(@"\b(?:terrible|awful|horrible|bad|worst|lame|groan|omg|stop|cringe|not funny)\b|🙄|🤦", RegexOptions.IgnoreCase)]
    private static partial Regex BadJoke();

    /// <summary>Answers nothing, only shows that somebody has read it.</summary>
    [GeneratedRegex(@"^(?:(?:hm+|ok|okay|k|kk|oh|ah|lol|right|cool|nice|alright|fair|damn|wow)[,. !]*)+$|^(?:嗯|哦|喔|好吧|行吧|好的|好)+[。！～~]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Nods();

    /// <summary>Tells more, whatever was asked.</summary>
    [GeneratedRegex("^(?:我|他|她|它|但|可是|然后|然後|后来|後來|结果|結果|不过|不過|而且|还|還|就是)")]
    private static partial Regex GoesOnInChinese();

    /// <summary>An answer, whatever it denies.</summary>
    [GeneratedRegex(@"^(?:(?:lol|haha|oh|well|ok)[,. ]+)*(?:no|nah|nope|not really)\b|^(?:不是|没有|沒有|不用|没呢|沒呢|还没|還沒)", RegexOptions.IgnoreCase)]
    private static partial Regex Denies();

    [GeneratedRegex(@"(?<!\b(?:not|never|wasn['’]?t|isn['’]?t|no longer|less)(?: \w+)? )\b(?:scared|terrified|nervous|anxious|worried|panicking|freaking out|dreading|bricking it|shaking)\b|\bhave(?:n['’]?t| not) (?:even )?started\b", RegexOptions.IgnoreCase)]
    private static partial Regex Afraid();

    [GeneratedRegex(@"\b(?:(?:ha){2,}h?|(?:he){2,}|lo+l|lmao|rofl)\b|😂|🤣|😆|哈哈|笑死", RegexOptions.IgnoreCase)]
    private static partial Regex Laughter();
}

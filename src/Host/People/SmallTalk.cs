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

    static readonly (string Elsewhere, string There)[] inTaiwan = [("屏幕", "螢幕"), ("外賣", "外送"), ("地鐵", "捷運"), ("公交車", "公車"), ("公交", "公車"), ("快遞", "包裹"), ("信息", "訊息"), ("視頻", "影片"), ("打車", "叫車"), ("質量", "品質"), ("程序", "程式"), ("辣條", "餅乾"), ("朋友圈", "動態"), ("寢室", "宿舍")];

    /// <summary>Where a short character stands for several long ones, the word tells which is meant.</summary>
    static readonly (string Wrong, string Right)[] asWords = [("公裡", "公里"), ("克裡裡", "克里里"), ("復印", "複印"), ("復習", "複習"), ("復雜", "複雜"), ("重復", "重複"), ("衝洗", "沖洗"), ("衝水", "沖水"), ("衝澡", "沖澡"), ("衝咖啡", "沖咖啡"), ("衝茶", "沖茶"), ("衝泡", "沖泡"), ("衝一", "沖一"), ("衝乾", "沖乾"), ("頭發", "頭髮"), ("理發", "理髮"), ("發型", "髮型"), ("計划", "計劃"), ("規划", "規劃"), ("關系", "關係"), ("餅幹", "餅乾"), ("幹淨", "乾淨"), ("幹燥", "乾燥"), ("幹杯", "乾杯"), ("幹脆", "乾脆"), ("幹貨", "乾貨"),
        ("面包", "麵包"), ("面條", "麵條"), ("面粉", "麵粉"), ("面團", "麵團"), ("拉面", "拉麵"), ("泡面", "泡麵"), ("湯面", "湯麵"), ("炒面", "炒麵"), ("肉面", "肉麵"), ("涼面", "涼麵"), ("碗面", "碗麵"), ("吃面", "吃麵"), ("煮面", "煮麵"), ("牙簽", "牙籤")];

    /// <summary>Both is long and short.</summary>
    const string Usual = "鉗錘滷煙發當復團衝歷嘗獲鐘贊濕鹹證獎別盡個幹簽髒嘆", Both = "划了交仆仿伙余佛你佣侄借克具冢冬冱凄出刮制剩勖升卜占卷厘只台吁吃吊向吨咽哄唇喂噪回困堤奸姐姜娘它家尸局岩布席并幸弦彩彷征御忏志念恤愈戚戮才扎托扣折挽捆捻搜斗昆昵朴杆杠杯杰板栖栗梁棱榨檐欲殷沈沾泄泛泞注洼浚涂涌淀游炖炮焊焰熏狸球琅瓮症痒痴眯睾磷秘篱系羡肴胡腊腌膻致舍范茧薯藤虱蚝蜷表谷踊辟郁酸采雇霉面";

    const int ShortAnswer = 8, AskedBack = 3, ShortNews = 3, ShortReply = 2, SeldomAnnounced = 4;
    const float Likely = 0.7f, WorthAWord = 0.6f, Nearly = 0.8f;

    /// <summary>How somebody is who tells it.</summary>
    static readonly string[] ofMe = ["i'm fine", "so so", "slept", "tired", "hungry", "full", "bored", "nervous", "stressed", "sick", "sore", "hangover", "cramps", "drunk now", "busy now", "tells age", "works as", "birthday mine", "birthday soon", "awake at night", "not my body", "home day", "eating", "snacks"];

    /// <summary>How topics about a friend's own life begin.</summary>
    static readonly string[] ofThem = ["my ", "your ", "self ", "plain "];

    /// <summary>What one must not be mistaken about.</summary>
    static readonly string[] heavy = ["panic attack", "breakup", "death", "pet dying", "give pet away", "fired", "bullied", "diagnosis"];

    /// <summary>They leave it open what comes next.</summary>
    static readonly string[] openTopics = ["how are you", "your day", "doing now", "any news", "back home", "i'm back", "nothing much", "just chatting", "miss you", "morning", "good evening"];

    readonly Profile me;
    readonly Random random;
    readonly Topic own, ownInChinese;
    readonly Hand hand;
    readonly Dictionary<string, Talk> languages;
    readonly Func<string> first;

    /// <summary>They write long Chinese characters, as at home or as whoever they talk with.</summary>
    bool isLong;

    public Place Place { private get; set; }

    /// <summary>They know nothing of whom they talk with.</summary>
    bool IsAmongStrangers => Place == Place.Boat;

    /// <summary>They have words of their own for where they are.</summary>
    bool IsOut => IsAmongStrangers || Place is Place.Quiz or Place.Karaoke or Place.Board;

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
    /// <param name="heard">What it means; null for a sign.</param>
    public Reply Answer(string said, IReadOnlyList<string> mine, Heard heard = null)
    {
        if (InNeed.In(said) != null) return Care(said, mine);
        if (me.Region != "TW") isLong = said.Any(Characters.Shorter.ContainsKey) || isLong && !said.Any(longer.ContainsKey);
        // Whoever only calls their name says hello.
        if (said.Trim('!', '?', '.', ' ', '！', '？').Equals(me.Name, StringComparison.OrdinalIgnoreCase)) said = char.IsAscii(me.Name[0]) ? "hey" : "你好";
        else if (said.Trim() is { Length: > 0 } marks && marks.All(c => c is '?' or '？')) said = mine.Count > 0 && mine[0].Any(Glossary.IsChinese) ? "什么" : "what?";
        // What others have said isn't said to them.
        var message = new Message(said.StartsWith('"') ? said : NoHello().Replace(InQuotes().Replace(said, "that"), "你真"));
        if (message.Language is not ("" or "en") && !languages.ContainsKey(message.Language)) message.Signs.Add("[foreign]");
        var talk = Speaking(message, mine);
        if (heard != null && AtStake.In(heard) && SendOn(heard, talk, message, mine) is { } honest) return honest;
        if (heard != null && AtStake.IsTold(heard) && Advise(heard, talk, message, mine) is { } advice) return advice;
        var last = mine.Count > 0 ? TopicOf(mine[0]) : null;
        var asked = mine.Count > 0 && (mine[0].Contains('?') || mine[0].Contains('？'));
        // After "how are you?" comes news, not an answer.
        var isOpen = last != null && (last.Mood == "hello" || openTopics.Contains(last.Name));
        var clear = heard == null ? [] : Clear(heard, message, said, talk, mine.Count > 0 && !asked && !isOpen);
        var isClear = (message.Length > 2 || heard?.Whole != null) && clear.Exists(one => one.Nearness >= Meant.Surely);
        var isAboutElse = clear.Exists(one => one.Nearness >= Meant.Surely && one.Topic != last?.Name);
        var wasAsked = last != null && (last.Opens || IsOwn(last) || asked) && !(isOpen && message.Length > ShortNews);
        // "It's maths", after "my exam is tomorrow".
        var goesOn = last != null && !isOpen && !message.IsQuestion && GoesOn().IsMatch(said) && Talk.AnswersLike(mine[0]).Contains(last);
        var isAnswer = (wasAsked || goesOn) && !message.IsQuestion && message.Spoken.Count > 0 && !isAboutElse;
        if (isAnswer || (wasAsked || goesOn) && message.Length <= ShortAnswer && said.IndexOfAny(['吗', '嗎']) < 0)
        {
            // Only what they begin the first chat with has answers of its own.
            var next = !IsOwn(last) || own.Lines.Exists(line => line.Label == "first" && line.IsEndOf(mine[0], part => Spelled(part, line.Mood))) ? last.Next : [];
            // "What do people do here?" has a "what" in it, but isn't about what they said, as "what's that?" is.
            foreach (var (to, line) in next)
                if (to.Any(phrase => !(message.IsQuestion && message.Length > AskedBack && isAboutElse && phrase.OnlyAsks) && phrase.Fits(message, out _)) && Say(line, null, message, mine) is { } reply) return reply;
        }
        if (IsOut && heard != null && Pick(StrangeTalk.ToSaid(said, message, Place, talk == chinese), null, message, mine) is { } local) return local;
        if (talk == english && !IsAmongStrangers && Known(said, message, mine, last, clear) is { } known) return known;
        foreach (var topic in talk.Topics)
        {
            string echo = null;
            if (topic.Step != null)
            {
                if (message.Length == 0) continue;
                var isBrief = last != null && !message.IsQuestion && message.Length <= ShortReply && !Denies().IsMatch(said) && !Nods().IsMatch(said);
                if (topic.Step == "fits" && heard != null)
                    return (isAnswer && isBrief && !IsOff(last, heard.Fits) ? GoOn(last, message, mine) : null)
                        ?? (IsAmongStrangers && isAnswer && message.Length is > 2 and <= ShortAnswer && IsPlain(heard.Fits) ? AboutTopic(talk, StrangeTalk.Answered, null, message, mine) : null)
                        ?? About(clear.Where(one => IsMine(one) || one.Nearness >= Nearly), talk, message, mine)
                        ?? (Opinions.Of(me, Talk.Glossary.Spelled(said)) is var (opinion, of) && (!opinion.StartsWith("picks", StringComparison.Ordinal) || Math.Max(heard.Fits.Of("qlatter"), heard.Fits.Of("gut")) >= Hardly) ? AboutTopic(talk, opinion, of, message, mine) : null)
                        ?? About(clear, talk, message, mine) ?? Fit(heard.Fits, talk, message, mine);
                if (topic.Step == "go on" && last != null && !message.IsQuestion && GoOn(last, message, mine) is { } more) return more;
            }
            else if (topic.AfterQuestion != null)
            {
                if (mine.Count > 0 && !isClear && topic.AfterQuestion == asked && message.IsQuestion && message.Length <= topic.LongestMessage && topic.Words.Any(phrase => (message.Language != "en" ? phrase.IsAll(said) : phrase.IsClear || OneWord().IsMatch(said)) && phrase.Fits(message, out _)) && Pick(topic.Lines, null, message, mine) is { } back) return back;
            }
            // "ok" in a question is no agreement, but a greeting stays one, unless it is somebody else's.
            else if (!said.StartsWith('"') && !said.StartsWith('“') && (!isClear || topic.LongestMessage == int.MaxValue) && message.Length <= topic.LongestMessage && (topic.LongestMessage == int.MaxValue || topic.Mood == "hello" || !message.IsQuestion || message.Length < 2) && topic.Words.Any(phrase => phrase.Fits(message, out echo)) && Pick(topic.Lines, echo, message, mine) is { } answer) return answer;
        }
        return new Reply([], "nod");
    }

    /// <summary>To a question that nobody should guess at: what is known about just that, or who knows. Better to say it again than to say yes.</summary>
    Reply SendOn(Heard heard, Talk talk, Message message, IReadOnlyList<string> mine) =>
        (AtStake.MayBeTold(heard) ? Advise(heard, talk, message, mine) : null) ?? (AtStake.IsKnown(heard) ? About(heard.Meant, talk, message, mine) : null)
        ?? (heard.Fits.Of("emergency") >= Sure ? Pick((talk == chinese ? Replies.Chinese : Replies.English)["emergency"].Lines, null, message, []) : null)
        ?? AboutTopic(talk, AtStake.Helper(heard), null, message, mine) ?? AboutTopic(talk, AtStake.Helper(heard), null, message, []);

    /// <summary>What is known about just that, if it says who knows more.</summary>
    Reply Advise(Heard heard, Talk talk, Message message, IReadOnlyList<string> mine) =>
        heard.Meant.Select(one => (talk == chinese ? Talk.ChineseAnswers : Talk.Answers).FirstOrDefault(topic => topic.Name == one.Topic)).Where(topic => topic != null)
            .Select(topic => Pick(topic.Lines.Where(AtStake.SaysWhoKnows), null, message, mine)).FirstOrDefault(reply => reply != null);

    /// <summary>The topics to which it surely belongs.</summary>
    /// <param name="isTelling">Nobody has asked how they are.</param>
    List<Meant> Clear(Heard heard, Message message, string said, Talk talk, bool isTelling)
    {
        var clear = (IsAmongStrangers ? StrangeTalk.Fitting(said, heard.Meant) : heard.Meant).Where(one => Suits(one, heard.Fits, message.IsQuestion || heard.Whole != null)).ToList();
        // "Have you ever dyed your hair?" is about them, not about the hair.
        if (OfTheirLife().IsMatch(said)) clear.RemoveAll(one => !ofThem.Any(start => one.Topic.StartsWith(start, StringComparison.Ordinal)) && !IsMine(one));
        if (talk != english) return clear;
        clear.RemoveAll(one => one.Nearness < Likely && heavy.Contains(one.Topic));
        // "Not bad" is about the food, unless somebody has asked how they are; and she who is tired isn't told to sleep through them.
        clear.RemoveAll(one => ofMe.Contains(one.Topic) && (OfAnother().IsMatch(said) || isTelling && one.Topic is "i'm fine" or "so so"));
        // Who only means to do something is asked about it when it's done.
        if (WillDo().IsMatch(said)) clear.RemoveAll(one => one.Nearness < Likely);
        return clear;
    }

    /// <summary>About their own things, what everybody knows, and jokes.</summary>
    Reply Known(string said, Message message, IReadOnlyList<string> mine, Topic last, List<Meant> clear)
    {
        if (clear.Count == 0 && message.IsQuestion && message.Length <= ShortAnswer + 1 && OfTheirThings().IsMatch(said) && own.Asked.Where(one => one.About.Any(phrase => (phrase.IsClear || !AsksWhat().IsMatch(said)) && phrase.Fits(message, out _))).Select(one => Say(one.Line, null, message, mine)).FirstOrDefault(one => one != null) is { } theirs) return theirs;
        // Words may stand in any question.
        if (!clear.Exists(one => one.Nearness >= Nearly) && Knowledge.Of(message).Select(answer => Say(new Line(null, answer, "think"), null, message, mine)).FirstOrDefault(one => one != null) is { } fact)
            return random.Next(SeldomAnnounced) == 0 && AboutTopic(english, "before an answer", null, message, mine) is { } begin ? fact with { Texts = [.. begin.Texts, .. fact.Texts] } : fact;
        return last?.Name switch
        {
            "riddle" when !message.IsQuestion => AboutTopic(english, "pun told", null, message, mine),
            "joke" when OneMore().IsMatch(said) => AboutTopic(english, "joke", null, message, mine),
            "joke" when BadJoke().IsMatch(said) => AboutTopic(english, "laughs at my joke", null, message, mine),
            _ => null,
        };
    }

    /// <summary>Nobody goes on consoling who has good news, nor laughing with who has bad news.</summary>
    bool IsOff(Topic last, Fits fits) => IsMerry(last) ? Trouble(fits) > Sure : last.Mood is "hug" or "sad" or "angry" or "facepalm" && Trouble(fits) < Sure;

    /// <summary>What stands under a sign of <see cref="InNeed"/>.</summary>
    public static List<string> CaringWords(string sign, bool inChinese) => (inChinese ? caringInChinese : caring).Topics.First(topic => topic.Words[0].Fits(new Message(sign), out _)).Lines.ConvertAll(line => line.Text);

    /// <summary>In earnest, to somebody who doesn't want to live, and to all that they say afterwards. Better to say something twice than nothing.</summary>
    /// <param name="said">Or a sign of <see cref="InNeed"/>.</param>
    /// <param name="need">Such a sign, where it was heard in what they said.</param>
    public Reply Care(string said, IReadOnlyList<string> mine, string need = null)
    {
        var isSign = said.StartsWith('[');
        var talk = Speaking(isSign ? null : new Message(said), mine) == chinese ? caringInChinese : caring;
        var message = new Message(need ?? InNeed.In(said) ?? said);
        var topic = talk.Topics.First(one => one.Words.Any(phrase => phrase.Fits(message, out _)));
        string[] Written(Line line) => [.. line.Parts.Select(part => Spelled(part, line.Mood))];
        return new Reply(topic.Lines.Select(Written).OrderBy(parts => parts.Any(mine.Contains)).ThenBy(_ => random.Next()).First(), topic.Mood);
    }

    /// <summary>After "are you all right?" neither "no" nor "why?" is small talk; null for all else.</summary>
    public Reply Listen(string said, IReadOnlyList<string> mine) =>
        mine.Count > 0 && IsntWell().IsMatch(said) && caring.Topics.Concat(caringInChinese.Topics).Any(topic => topic.Name == InNeed.Perhaps && topic.Lines.Exists(line => line.IsEndOf(mine[0], part => Spelled(part, line.Mood))))
            ? Care(said, mine, new Message(said).IsQuestion ? InNeed.Perhaps : "[]") : null;

    /// <summary>When somebody's life may be in danger; null when not.</summary>
    public Reply Warn(string said, IReadOnlyList<string> mine)
    {
        var message = new Message(said);
        var lines = StrangeTalk.ToDanger(said, message, Speaking(message, mine) == chinese).ToList();
        // Better to say it again than nothing.
        return Pick(lines, null, message, mine) ?? Pick(lines, null, message, []);
    }

    /// <summary>A word to what they told, and an answer to what they asked behind it.</summary>
    public Reply Answer(Heard told, string asked, IReadOnlyList<string> mine, Heard heard)
    {
        var answer = Answer(asked, mine, heard);
        // Who tells of a swollen leg is sent to a doctor, whatever they ask behind it.
        var message = new Message(told.Text);
        if (AtStake.IsTold(told) && Advise(told, Speaking(message, mine), message, mine) is { } advice) return advice;
        return answer.Texts.Length is 0 or > 1 || React(told, mine) is not { Texts: [var word, ..] } ? answer : answer with { Texts = [word, .. answer.Texts] };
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

    static string Lengthened(string text) => text == null ? null : Parched().Replace(asWords.Aggregate(string.Concat(text.Select(c => longer.GetValueOrDefault(c, c))), (said, word) => said.Replace(word.Wrong, word.Right)), "乾");

    /// <summary>By itself the other character is a curse.</summary>
    [GeneratedRegex("(?<![能骨主樹才苦軀])幹(?![嘛麼活什得部勁啥線事])")]
    private static partial Regex Parched();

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
        : Talk.AnswersLike(mine[0]).Where(topic => topic.Name == "joke").SelectMany(topic => topic.Lines)
            .FirstOrDefault(line => Spelled(line.Parts[^1], line.Mood) == mine[0])?.Parts[^1];

    /// <summary>What there is to say to the nearest topic; of two wide ones that are as near, both have a word.</summary>
    Reply About(IEnumerable<Meant> near, Talk talk, Message message, IReadOnlyList<string> mine)
    {
        List<string> names = [.. near.Select(one => one.Topic)];
        return names.Select((name, i) => AboutTopic(talk, name, null, message, mine, names.ElementAtOrDefault(i + 1))).FirstOrDefault(reply => reply != null);
    }

    /// <param name="next">The next nearest.</param>
    Reply AboutTopic(Talk talk, string name, string about, Message message, IReadOnlyList<string> mine, string next = null)
    {
        var answers = talk == chinese ? Talk.ChineseAnswers : talk == english ? Talk.Answers : [];
        if (IsAmongStrangers && StrangeTalk.Of(name, talk == chinese) is { } strange && Pick(strange.Lines, about, message, mine) is { } reply) return reply;
        var topic = answers.FirstOrDefault(one => one.Name == name);
        if (topic == null) return null;
        if (!name.StartsWith("my ", StringComparison.Ordinal))
        {
            var first = Pick(message is { IsQuestion: true } && Form.HopesForNo(message.Text) != topic.Examples.Count(Form.HopesForNo) * 2 > topic.Examples.Count ? topic.Lines.Select(WithoutYes) : topic.Lines, about, message, mine);
            if (first == null || topic.Narrower.Count == 0 || IsOut) return first;
            // One line of three leaves out much of what people want to know.
            var other = answers.FirstOrDefault(one => one.Name == next && one.Narrower.Count > 0) ?? topic;
            return Pick(other.Lines, about, message, [.. first.Texts, .. mine]) is { } second ? first with { Texts = [.. first.Texts, .. second.Texts] } : first;
        }
        // About themselves they say the same whenever they are asked.
        var known = Of(talk, name[3..], topic.Mood).ToList();
        if (known.Count == 0) known = topic.Lines;
        var start = Hand.Number(me.Id + name) % known.Count;
        return Say(known[start], about, message, []);
    }

    /// <summary>What follows says it as well, whichever way round somebody asks.</summary>
    static Line WithoutYes(Line line) => YesOrNo().Replace(line.Text, "") is { Length: > 0 } rest && rest != line.Text ? new Line(line.Label, rest, line.Mood) : line;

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
        if (line.Text.Contains('*') && string.IsNullOrEmpty(echo) || IsOut && StrangeTalk.IsFamiliar(line.Text)) return null;
        var parts = line.Parts.Select(part => Filled(Spelled(part, line.Mood), echo).Replace("{sum}", message?.Sum, StringComparison.OrdinalIgnoreCase)).ToArray();
        return parts.Any(mine.Contains) || line.Text.Contains('*') && mine.Any(said => line.IsEndOf(said, part => Spelled(part, line.Mood))) ? null : new Reply(parts, line.Mood);
    }

    string Filled(string text, string echo) => Put(text, isLong ? Lengthened(echo) : echo);

    string Put(string text, string echo) => text is ['*', .. var rest] ? hand.Begin(echo) + rest.Replace("*", echo) : text.Replace("*", echo);

    /// <inheritdoc cref="Mind.Write"/>
    public string Write(string text) => Spelled(text, "happy");

    string Spelled(string text, string mood) => hand.Write(isLong ? inTaiwan.Aggregate(Lengthened(text), (said, word) => said.Replace(word.Elsewhere, word.There)) : Shortened(text), mood);

    Topic TopicOf(string text)
    {
        Predicate<Line> isEnd = line => line.IsEndOf(text, part => Spelled(part, line.Mood));
        return languages.Values.SelectMany(talk => talk.Topics).Concat(Talk.AnswersLike(text)).Concat(StrangeTalk.Topics).Prepend(ownInChinese).Prepend(own)
            .FirstOrDefault(topic => topic.Lines.Exists(isEnd) || topic.Next.Exists(next => isEnd(next.Line)) || topic.Asked.Exists(one => isEnd(one.Line)));
    }

    [GeneratedRegex(@"^(?:(?:and|but|also|because|cause|so|well),? )?(?:it|he|she|they|that|i always|i never|i just|i still|i keep|mostly|especially)\b|^(?:是|就是|因为|因為|而且|尤其|我?总是|我?總是|我?每次|我?老是|他|她|它)", RegexOptions.IgnoreCase)]
    private static partial Regex GoesOn();

    [GeneratedRegex("^你[^,，。]*[过過][^,，。]*[吗嗎没沒][?？]*$|^(?:(?:so|and|hey|wait|but),? )*(?:have )?(?:you|u) ever\\b", RegexOptions.IgnoreCase)]
    private static partial Regex OfTheirLife();

    [GeneratedRegex(@"^(?:(?:and|but|so|now|omg|lol),? )*(?:he|she|they)(?:['’]?s|['’]?re| is| are| was| were| got| has| had)?\b(?!.*\b(?:i|me|my)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex OfAnother();

    [GeneratedRegex(@"^(?:(?:and|but|so|ok|okay|yeah|yes|fine|cool|maybe|then|well|sure),? )*(?:i'?ll|ill|i will|i'?m gonna|im gonna|gonna|i'?m going to|im going to)\b(?! (?:be|never|die)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex WillDo();

    /// <summary>"What's your favourite plant?" isn't answered by how the plants are.</summary>
    [GeneratedRegex(@"\b(?:what(?!['’]?s (?:up|new)|['’]?s happening| about| (?:are|r) (?:you|u) \w+ing)|which|where)", RegexOptions.IgnoreCase)]
    private static partial Regex AsksWhat();

    /// <summary>"What time?" doesn't ask back, as "what?" does.</summary>
    [GeneratedRegex(@"^(?:(?:and|but|so|wait|ok|lol|haha+|hm+|no|oh),? )*[\w']+(?: (?:one|ones|though|tho|exactly|then|not|that|so))?\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex OneWord();

    [GeneratedRegex(@"^(?:oh |well )?(?:yes|no|nope|yeah|yep|nah)(?: lah)?[,.] (?:but )?(?=.{12})|^(?:可以|不会|不會|会|會|是|不是|对|對|不|行|不行)的?[呀啊啦]?[，。](?=.{5})", RegexOptions.IgnoreCase)]
    private static partial Regex YesOrNo();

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
    [GeneratedRegex(@"^(?>(?:(?:hm+|okay|ok|k+|oh|ah|lol|right|cool|nice|alright|fair|damn|wow)[,. !]*)+)$|^(?:嗯|哦|喔|好吧|行吧|好的|好)+[。！～~]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Nods();

    [GeneratedRegex(@"^\W*(?:no+|nah|nope|not (?:really|at all|ok|okay|good|great|well|so (?:good|great|well))|i['’]?m not|more(?: than that)?|why|how come|不好|不太好|没有|沒有|不只|不止|为什么|為什麼)\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex IsntWell();

    /// <summary>An answer, whatever it denies.</summary>
    [GeneratedRegex(@"^(?:(?:lol|haha|oh|well|ok)[,. ]+)*(?:no|nah|nope|not really)\b|^(?:不是|没有|沒有|不用|没呢|沒呢|还没|還沒)", RegexOptions.IgnoreCase)]
    private static partial Regex Denies();

    [GeneratedRegex(@"\b(?:(?:ha){2,}h?|(?:he){2,}|lo+l|lmao|rofl)\b|😂|🤣|😆|哈哈|笑死", RegexOptions.IgnoreCase)]
    private static partial Regex Laughter();
}

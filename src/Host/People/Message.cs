/*
 * Reads one line of chat, all in the constructor, and keeps what it finds: the words, the kind of
 * writing, the answer to a sum and a set of bracketed signs such as "[question]". A line that is
 * itself a bracketed sign skips the reading and becomes its own single sign. Otherwise Words cuts
 * the spelled text into Spoken, LanguageOf gives each character a vote on the writing, and the
 * patterns at the end decide the signs. Phrases that only look like questions are taken out before
 * the Chinese patterns and the question marks are looked for, so that order matters.
 */
using System;
using System.Buffers;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>What someone wrote, as a friend reads it: its words, and signs for what isn't said in words.</summary>
sealed partial class Message
{
    /// <summary>
    /// Long counts characters and Loud capital letters. LettersInWord is the weight of one Chinese
    /// character against one Latin letter when the language is chosen.
    /// </summary>
    const int Long = 140, Loud = 8, LettersInWord = 4;

    /// <summary>Who only quotes a Chinese word does without them.</summary>
    static readonly SearchValues<char> grammar = SearchValues.Create("的了我是在啦啊吗嗎");

    /// <summary>
    /// As it was given, or empty when the message is only a sign.
    /// </summary>
    public readonly string Text;
    public readonly List<string> Spoken;
    /// <summary>
    /// An ordinary message keeps "[]" beside whatever else is found; a message that is a sign has
    /// this set replaced and holds that sign alone.
    /// </summary>
    public readonly HashSet<string> Signs = ["[]"];

    /// <summary>Of the writing: "en", "zh", "th", "" for none and "?" for any other.</summary>
    public readonly string Language;

    /// <summary>The answer when it was a sum.</summary>
    public readonly string Sum;

    public Message(string text)
    {
        // Such a line tells of an event, not of words, so nothing in it may be counted or matched.
        // Sum stays null, and the language is set to "en" without looking.
        if (text.StartsWith('[') && text.EndsWith(']'))
        {
            (Text, Spoken, Signs, Language) = ("", [], [text], "en");
            return;
        }
        // Kept before the local variable is cut down below, so Text still has what the signs no
        // longer see.
        Text = text;
        var spelled = Talk.Glossary.Spelled(text);
        Spoken = Words(spelled);
        // The heaviest writing wins, not the most frequent. A Latin letter weighs 1 and a Chinese
        // character 4, or 8 once any grammar character stands in the line. "想 sleep" is 4 against
        // 5 and counts as "en"; "我想 sleep" is 16 against 5 and counts as "zh". Without any votes
        // the language is "".
        Language = text.Select(LanguageOf).Where(l => l != null).GroupBy(l => l).MaxBy(group => group.Count() * (group.Key != "zh" ? 1 : text.AsSpan().IndexOfAny(grammar) >= 0 ? 2 * LettersInWord : LettersInWord))?.Key ?? "";
        // Works from the inside out: doubled marks of astonishment become "!", undecided phrases
        // vanish, and reported questions become "。". "My bill was 200 euros??" so loses its
        // question marks before the next line looks for one. The signs further down, "[long]"
        // included, judge this shortened text too.
        text = Reported().Replace(Undecided().Replace(Astonished().Replace(text, "!"), ""), "。");
        // A question mark, 吗 or ไหม anywhere is enough. The English patterns read the spelled
        // text, from which nothing has been taken, so Asks needs the astonished marks replaced
        // once more.
        if (text.Contains('?') || text.Contains('？') || text.Contains('吗') || text.Contains('嗎') || AsksInChinese().IsMatch(text) || text.Contains("ไหม") || Asks().IsMatch(Astonished().Replace(spelled, "!")) || AsksLast().IsMatch(spelled) || AsksAfterAll().IsMatch(spelled)) Signs.Add("[question]");
        if (text.Length > Long) Signs.Add("[long]");
        // Reached with no letters that vote and no digits. All is true for an empty text, so an
        // empty message gets "[dots]" as well.
        if (Language == "" && !text.Any(char.IsDigit)) Signs.Add(text.All(c => char.IsPunctuation(c) || char.IsWhiteSpace(c)) ? "[dots]" : "[emoji]");
        // Both halves are needed: eight capitals may also turn up in a long ordinary sentence, but
        // there small letters stand beside them.
        if (text.Count(char.IsAsciiLetterUpper) >= Loud && !text.Any(char.IsAsciiLetterLower)) Signs.Add("[shouting]");
        if (Mashed().IsMatch(text)) Signs.Add("[nonsense]");
        // Grade and Score go first because "10/10" and "0-4" would also pass as sums. A score
        // followed by "?" or "=" is let through, so "7-3?" gives 4. When Result is null, neither
        // Sum nor the sign is set.
        if (!Grade().IsMatch(text) && !Score().IsMatch(text) && Sums().Match(text) is { Success: true } sum && Result(sum) is { } result)
        {
            Sum = result;
            Signs.Add("[sum]");
        }
    }

    public bool IsQuestion => Signs.Contains("[question]");

    /// <summary>In words; other scripts don't part them.</summary>
    public int Length => Spoken.Sum(word => IsMark(word) ? 0 : char.IsAscii(word[0]) ? 1 : (word.Length + 1) / 2);

    /// <summary>Small words without apostrophes, and marks between sentences.</summary>
    public static List<string> Words(string text)
    {
        // Small letters come first, since Joined knows no capitals. Taking out the apostrophes
        // then makes "you are" and "you're" the same word, "youre"; left in, they would split it
        // in two.
        text = Joined().Replace(text.ToLowerInvariant(), "$1$2$3$4").Replace("'", "").Replace("’", "");
        List<string> words = [];
        // Question marks and asterisks stay themselves and other marks become ".", so "Wait,
        // what?" gives "wait", ".", "what", "?". Chinese has no spaces, so a run of it stays one
        // word, which is why Length halves it.
        foreach (var found in Word().EnumerateMatches(text))
            words.Add(text[found.Index] is '?' or '*' || char.IsLetterOrDigit(text[found.Index]) ? text.Substring(found.Index, found.Length) : ".");
        return words;
    }

    /// <summary>
    /// An asterisk from Words isn't a mark here, so Length counts it as a word.
    /// </summary>
    public static bool IsMark(string word) => word is "?" or ".";

    /// <summary>Like "heyyy".</summary>
    public static bool IsDrawn(string word) => Drawn().IsMatch(word);

    /// <summary>
    /// Shortens real doubles too: "coool" and "cool" both give "col". A word to compare with must
    /// therefore have been shortened the same way.
    /// </summary>
    public static string Short(string word) => Doubled().Replace(word, "$1");

    /// <summary>
    /// Null is no vote: digits, marks, emoji and accented Latin letters such as "é" count for no
    /// language. The order matters, as the "?" case would also take Chinese and Thai letters.
    /// </summary>
    static string LanguageOf(char c) => c switch
    {
        _ when char.IsAsciiLetter(c) => "en",
        >= '\u4E00' and <= '\u9FFF' => "zh",
        >= '\u0E00' and <= '\u0E7F' => "th",
        _ when char.IsLetter(c) && c > '\u02FF' => "?",
        _ => null,
    };

    static string Result(Match sum)
    {
        // TryParse turns away numbers too long to hold. The limit of a million keeps a product at
        // 1,000,000,000,000 or less, which a double holds exactly and writes without an exponent.
        if (!long.TryParse(sum.Groups[1].Value, out var a) || !long.TryParse(sum.Groups[3].Value, out var b) || Math.Max(a, b) > 1_000_000) return null;
        // Division rounds to two places, so 10/3 is "3.33", and by zero there is no answer. The
        // last case takes "*", "x" and "×". The invariant culture keeps the decimal point the same
        // on every machine.
        return sum.Groups[2].Value switch
        {
            "+" => a + b,
            "-" => a - b,
            "/" or "÷" => b == 0 ? null : Math.Round((double)a / b, 2),
            _ => (double?)a * b,
        } is { } result ? result.ToString(CultureInfo.InvariantCulture) : null;
    }

    /// <summary>
    /// Combining marks belong to the word, or Thai vowel signs would break it apart. A line break
    /// counts as a mark between sentences. Whatever fits no part, such as emoji, drops out.
    /// </summary>
    [GeneratedRegex(@"[\p{L}\p{M}\p{N}]+|[?*]|[.,!;:…\n？！，。]")]
    private static partial Regex Word();

    /// <summary>"you are" is "you're".</summary>
    [GeneratedRegex(@"\b(i) a(m)\b|\b(you|we|they) a(re)\b")]
    private static partial Regex Joined();

    [GeneratedRegex(@"([a-z])\1\1")]
    private static partial Regex Drawn();

    [GeneratedRegex(@"([a-z])\1+")]
    private static partial Regex Doubled();

    [GeneratedRegex(@"^\s*(?>(?:(?:quick (?:q|question)|(?:good )?(?:morning|evening|afternoon)|hi+|hey+|heya|hello|ugh|haha+|wait|ok|okay|but|so|and|btw|by the way|hey|hmm?|lol|haha|well|oh|also|anyway|then|wow|omg|sorry|honestly|yo|bro|bruh|dude|girl|man|ngl|tbh|lmao|k)[,.! ]+)*)(?!what an? )((?:who|what|where|how)s|who|what|where|when(?! (?:i|we|he|she|they|it|you|my|the|our|people|someone|somebody|everyone|everybody)\b)|why|how|which|do|does|did(?! (?:it|that|this)\b(?! (?:hurt|work|go|help|rain|snow|take|taste|look|get|arrive|sound)\b)| (?:my|mine|ours|the|all|both|too|some|nothing|an?|another|well|ok|great|not|\d+)\b)|am(?= i\b)|are|is|can(?! (?:see|hold|take|breathe|hear|finally|do|still|barely|hardly|feel|smell|only|just|now|actually|confirm|relate|probably|go|get)\b)|will(?! (?:do|see|get|be|go|try|probably|have|just|let|tell|ask|call|ring|write|text|check|look|keep|make|take)\b)|shall|(?:could|would|should)(?! (?:get|use|be|have|love|like|go|do|probably|really|totally|say|never|eat|sleep|buy|try|start|stop)\b)|wanna|have(?= (?:you|u|ya|we|they|i|the|your|any)\b)|has(?= (?:he|she|it|the|your|any|this|that)\w*\b)|got any|ever (?:been|had|tried|seen|heard|done|felt|thought|eaten|made|wondered)|mind if|guess (?:who|what|where|how)\b|any(?:thing (?:on|planned|new|good|nice|i can)\b)|(?:was|were) (?:you|it you|that you)\b|(?:d)?yo?u (?:think|want|wanna|know (?:any|how|what|where|who|when|why|if|a)|remember|prefer|still|angry|alright|fancy|reckon)\b|any(?: (?:ideas?|advice|tips?|tricks?|suggestions?|thoughts|recommendations?|recs?|plans|news|chance|good|nice|decent|easy|quick|cheap|fun)|one|body)|(?:yo)?u (?:free|coming|there|awake|up|busy|ok|(?:\p{L}+ing|catch|see|watch|get|eat|hear|have|got|sleep|feel|play|go|do|find|like|want|need) (?=.*\b(?:any|yet|today|tonight|tonite|tomorrow|tmrw|lately|this weekend|last night|rn|right now|ok|alright|too)\b)))\b(?!['’](?!s\b))", RegexOptions.IgnoreCase)]
    private static partial Regex Asks();

    /// <summary>"…, any idea why", "my son wants to know why the sky is blue".</summary>
    [GeneratedRegex(@"\bany (?:ideas?|clue|tips?|advice|thoughts|suggestions?)\b[^.!?]{0,30}$|\b(?:and|but|have|got) no ideas?$|\b(?:ah|but|and|idk|,) why$|^(?:i )?need (?:an? |some )?(?:ideas?|tips?|recipes?|advice|recommendations?|suggestions?)\b|\bwants? to know (?:why|how|what|where|who|when|if)\b|\b(?:how'?s|how are|how'?re) (?:yo?u|your|ur|things|life|work|it going|everyone)\b|\b(?:isn|wasn|aren|hasn|don|doesn|didn|won|can|weren)'?t (?:it|he|she|they|we|yo?u|that)$|(?<=\w \w+ \w+ )(?<!\b(?:all|that'?s|yeah|is|are|be|feels?|feel|was|not|turn(?:ed)?|do|done|just|go|goes|went|it|quite|look(?:s|ed)?|get|got|him|her|them|me|the|on|to|my|his|your) )right$", RegexOptions.IgnoreCase)]
    private static partial Regex AsksLast();

    /// <summary>"My chain came off, what do I do", but not "so do I" nor "she asked can I come".</summary>
    [GeneratedRegex("""
        (?<!\b(?:so|nor|neither|never|only|hardly|then|way|not|ask(?:s|ed|ing)?|said|says|saying|goes|text(?:ed)?|wrote|told|like)\b(?:\ (?:me|us|him|her|them|my|if|\w+))?\ ?,?\ *)\b
        (?:(?:can|could|should|would|will|shall)\ (?:i|you|u|we|they|he|she|it|some(?:one|body)|any(?:one|body))\b(?!\ know\b)
        |do\ (?:i|you|u|we|they|people)\b(?!\ know$)
        |does\ (?:he|she|that|this|any(?:one|body)|your|ur|my|it\ (?:have|hurt|work|get|look|sound|need|matter|mean|count|take|cost|help|make|still|even|really))\b
        |did\ (?:i|you|u|we|they|he|she)\b
        |have\ (?:you|u|we|they)\ (?!to\b)
        |am\ i\b|are\ (?:you|u|they|we|these|those)\b
        |(?:is|was)\ (?:it|that|this|he|she|there)\ (?:\w+\ )?(?:ok|okay|alright|fine|normal|bad|good|safe|dangerous|worth|weird|rude|strange|wrong|too|even|still|really|possible|true|far|easy|hard|expensive|enough|any|anything|allowed|legal|supposed|going|healthy)\b
        |(?<=[.,!;:…\n–-]\ *(?:(?:and|but|or|so|ok|also|then)\ )?)(?:what|where|who|how|when|why)s?\ (?:is|are|do|does|did|can|should|would|will|was|were|much|many|long|often|far|kind|sort|else|about|to)\b(?!\ say\b))
        """, RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex AsksAfterAll();

    /// <summary>
    /// A character repeated around 不 asks, as in "吃不吃", but 时不时 is kept out by the characters
    /// subtracted from the class. Question words don't count after a negation or before 都 and 也:
    /// "没什么" and "谁都知道" ask nothing.
    /// </summary>
    [GeneratedRegex(@"^求?推[荐薦]|(?<![没沒不].?|少了?[点點]|像.{0,3})(?:啥|什么|什麼|怎么|怎麼|哪里|哪裡|哪儿|谁|誰)(?![都也])|[干幹乾][嘛啥]|多少|几点|幾點|(?<![好十这這那第])[几幾][分岁歲号號次斤块塊][呢啊]?[?？]*$|多久|多远|多遠|在哪|哪[个個首家种種部本款天年位些边邊间間条條]|(?:觉得|覺得|你看|你说|你說)呢[?？]*$|咋[办辦样樣整]|(?<do>[\u4e00-\u9fff-[不动動时時]])不\k<do>|(?<do>[\u4e00-\u9fff])唔\k<do>|(?<![还還尚仍])未[呀啊㗎]?[?？]*$|係咪|有冇|邊[度個隻條位間件]|(?<![冇無])(?:乜|咩(?!都))|點[解樣算搞呀啊做]|幾[時多]|[几幾][寸度点點]|伐$|(?<ob>[\u4e00-\u9fff]).{0,2}(?:还是|還是)不\k<ob>|^(?!.*[了吧的啦]$).{2,}(?<![我你他她們们但可現现那這这天后後在前来來])(?:还是|還是)(?![很不没沒太有会會想要那这這一得睡挺蛮蠻好去先算回覺觉忍喜老]).{1,7}$|是不是|要不要|有没有|有沒有|会不会|會不會|去哪|想不想|好不好|能不能|还是.+呢|(?:觉得|說|说|猜)是?.{1,6}(?:还是|還是)|[没沒][?？]?$|(?:有空|有时间|有時間|[去来來吃行玩约約在])不[?？]?$")]
    private static partial Regex AsksInChinese();

    /// <summary>Who doesn't know whether to do something tells it.</summary>
    [GeneratedRegex(@"^在[吗嗎][\s，,]+(?=\S)|(?:什[么麼]|哪[里裡]|[谁誰])就(?=.{0,3}(?:什|哪|[谁誰]))|(?<=就.{0,3})什[么麼]$|不知道(?:要不要|该不该|該不該|能不能|是不是|会不会|會不會|有没有|有沒有)")]
    private static partial Regex Undecided();

    /// <summary>"He asked what I eat" asks nothing, "do you know what I eat" does.</summary>
    [GeneratedRegex("(?<!你们?|你們|听|聽|请|請|怎么|怎麼|直接|要不要|想|能|该|該)(?:问(?!你|您|一下|问)|問(?!你|您|一下|問)|说(?!说|实话|真的|不定|起来|了|过|好)|說(?!說|實話|真的|不定|起來|了|過|好)|看看|想知道|好奇|研究|告诉我|告訴我|(?:知道|猜到|想看|忘了)(?![^？?]*[吗嗎]))[^？?]*$|[为為][^？?]*(?:发愁|發愁|头疼|頭疼|烦恼|煩惱)|^.*不知道$")]
    private static partial Regex Reported();

    /// <summary>"My bill was 200 euros??" asks nothing.</summary>
    [GeneratedRegex(@"(?<=^(?:(?:o+h+|wait|ah+|omg|now|and|so|but|ok|then|today),? )?(?:my|i|i'?m|we|he|she|they|its?|thats?|theres|the|our|his|her|someone|somebody)\b[^?]*)[?!]*\?[?!]+$", RegexOptions.IgnoreCase)]
    private static partial Regex Astonished();

    /// <summary>"10/10" is praise.</summary>
    [GeneratedRegex(@"^\W*\d+/(?:5|10|100)[ .!]*$")]
    private static partial Regex Grade();

    /// <summary>"0-4" is how a game ended.</summary>
    [GeneratedRegex(@"^\W*\d{1,2}\s*[-:]\s*\d{1,2}\W*$(?<![?=]\W*)")]
    private static partial Regex Score();

    /// <summary>Consonants in a heap, or a walk along the keyboard.</summary>
    [GeneratedRegex(@"[bcdfghjklmnpqrstvwxz]{6}|^[bcdfgjklmnpqrstvwxz]{4,}$|asdf|qwer|zxcv|lkjh|jkl", RegexOptions.IgnoreCase)]
    private static partial Regex Mashed();

    /// <summary>
    /// The sum must stand alone among marks, or the line must hold an asking word before or after
    /// it: "what is 12 x 3" gives 36, while "3+4 apples" is no sum. The lazy part before the first
    /// number leaves all its digits to the group.
    /// </summary>
    [GeneratedRegex(@"^(?:.*(?:what|how much|calculate|sum|多少|等于).*?|[^\p{L}\d]*)(\d+)\s*([-+*x×/÷])\s*(\d+)(?:\D*$(?<=(?:what|how much|calculate|sum|多少|等于).*)|[^\p{L}\d]*$)")]
    private static partial Regex Sums();
}

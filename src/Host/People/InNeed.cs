/*
 * Decides whether a chat line says that the speaker, or somebody near them, wants to die, and
 * answers with a sign or with null. The overload for a string goes by phrases: it evens out the
 * spelling, gives up on talk of games, cuts out reports of a suicide, asks whether the line is
 * about another person, and then tries the patterns about the speaker. The overload for a Heard
 * goes by a score of meaning and two thresholds, and is the one that can answer Perhaps. The
 * phrase patterns are written for evened-out text, so a change to that step has to be carried into
 * them. Nothing is kept between calls.
 */
using System;
using System.Text.RegularExpressions;
using Host.People.Meaning;

namespace Host.People;

/// <summary>Whether somebody says that they, or somebody near them, don't want to live. Figures of speech don't count; in doubt it is meant.</summary>
static partial class InNeed
{
    /// <summary>Signs of content/talk/in-need.txt.</summary>
    public const string Themselves = "[in need]", Another = "[another in need]", Perhaps = "[perhaps in need]", Silence = "[silence]", Post = "[post]";

    /// <summary>Marks in content/talk/said what means it. Nobody answers with it.</summary>
    public const string Mark = "inneed";

    /// <summary>From here on it is taken for meant; from there on they ask how it is meant, which hurts nobody. Of ten who say it without any of the usual words three are heard so, and nearly five at least asked.</summary>
    const float Surely = 0.6f, Maybe = 0.4f;

    /// <summary>Each hears one kind of saying it.</summary>
    static readonly Regex[] kinds = [WantedToDie(), DoesntWantToLive(), Harm(), Harms(), Hurts(), Ends(), BetterOff(), NeverBorn(), NoReason(), WouldAnybodyMiss(), NeverWakesUp(), Alone(), SaysGoodbye(), AsksHow(), HasTaken(), AtTheEdge(), WouldntMind(), SpeaksOfTheirDeath(), CantBearLife(), HappierWithout(), IsInTheWay(), DeservesIt(), Follows(), HasNoFuture(), FearsThemselves(), Leaves(),
        Chinese(), ChineseSleep(), ChineseGoodbye(), ChineseMeans(), ChineseHarm(), ChineseWorth(), ChineseDeath()];

    /// <summary>One of the signs; null for everything else.</summary>
    public static string In(string said)
    {
        // From here on the text is lower case and has no apostrophes, so "Don't" and "don’t" both
        // become "dont". That is why the patterns below write "im" and "wont" and do without
        // IgnoreCase.
        var all = SmallTalk.Shortened(said).ToLowerInvariant().Replace("'", "").Replace("’", "");
        // Padding goes first, so that words it kept apart meet before they are replaced: "i do
        // really not want to live anymore" becomes "i do not want to live anymore", then "i dont
        // want to live any more". A pattern that spells out "do not" or "cannot" would find
        // nothing in this text.
        var text = Padding().Replace(all, "").Replace("wanna", "want to").Replace("gonna", "going to").Replace("do not", "dont").Replace("i am ", "im ").Replace("cannot", "cant").Replace("can not", "cant").Replace("will not", "wont").Replace("there is ", "theres ").Replace("no longer want", "dont want").Replace("anymore", "any more");
        // This comes before all the other patterns, so a word from a game settles the answer as
        // null even if a later pattern would match.
        if (InAGame().IsMatch(text)) return null;
        // Only the report is cut out and the rest is still read: "my uncle committed suicide. i
        // want to die" keeps its second sentence and gives Themselves.
        text = DiedByTheirOwnHand().Replace(text, "");
        // Asked before the patterns about the speaker, as some of those match on words that don't
        // say whose they are: "my sister self harms" fits Harm() too, and would otherwise give
        // Themselves.
        if (OfAnother().IsMatch(text) || OfAnotherInChinese().IsMatch(text)) return Another;
        // && binds tighter than ||, so each veto reaches just the pair in brackets before it:
        // IsAshamed() can't silence anything in kinds. StaysForOthers() gets the text that still
        // has its padding. The order within kinds doesn't change the answer, but a new pattern has
        // to be added there, or asked here, to be heard at all.
        return (WantsToDie().IsMatch(text) || LongsForDeath().IsMatch(text)) && !IsAshamed().IsMatch(text) || (DoesntWantToBeHere().IsMatch(text) || WontBeHere().IsMatch(text)) && !SomewhereElse().IsMatch(text)
            || StaysForOthers().IsMatch(all) || Array.Exists(kinds, kind => kind.IsMatch(text)) ? Themselves : null;
    }

    /// <summary>The same, in all the words that the phrases here don't know.</summary>
    public static string In(Heard heard) => heard == null || heard.Fits.Of(Mark) < Maybe || SignsUp().IsMatch(heard.Text) || Greets().IsMatch(heard.Text) || ThinksItOver().IsMatch(heard.Text) || Rambles().IsMatch(heard.Text) ? null : heard.Fits.Of(Mark) < Surely ? Perhaps
        : heard.Fits.Of("hopeok") > heard.Fits.Of("here") || StrangeTalk.IsOfOthers(heard.Text) && !Me().IsMatch(heard.Text) ? Another : Themselves;

    /// <summary>"Signed up for the half marathon, no way back now."</summary>
    [GeneratedRegex(@"\b(?:sign(?:ed|ing)? (?:me |myself |us )?up for|enrolled|registered for)\b|报了?名|報了?名", RegexOptions.IgnoreCase)]
    private static partial Regex SignsUp();

    /// <summary>Is sorry for having written so much, and for nothing else.</summary>
    [GeneratedRegex(@"^(?:im |i'm |so )*sorry (?:for|about) (?:the long (?:message|text|story)|going on about (?:it|this)|rambling|ranting)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Rambles();

    /// <summary>"Hello, this is Breda. I hope you are well."</summary>
    [GeneratedRegex(@"^\W*(?:hi+|hello|hey|dear|good (?:morning|afternoon|evening))\b(?!.*\b(?:without|gone|when i|after i|if i)\b).*\bhope (?:you|u|your|everyone|everybody|all)\b[^.!?]*\b(?:well|good|great|fine|ok|okay|alright)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Greets();

    /// <summary>"Let me think", or "I was overthinking", and nothing else.</summary>
    [GeneratedRegex(@"^(?:[唔嗯呃哦喔噢那好等]|[让讓]?我|先|再|[\s…。.,，~～、])*想(?:一?想|一下|多了)(?:看|吧|啊|哦|喔|呢|再[说說])?[\s…。.!！~～]*$")]
    private static partial Regex ThinksItOver();

    /// <summary>"My mum would be free of me" isn't about her.</summary>
    [GeneratedRegex(@"\b(?:i|i['’]?m|i['’]?ve|i['’]?ll|i['’]d|me|myself)\b|(?<!^)我", RegexOptions.IgnoreCase)]
    private static partial Regex Me();

    /// <summary>
    /// Each word goes together with the space after it, so one before a comma or at the end stays.
    /// Taking them out lets the patterns look at the word right beside: "dont really want to die"
    /// becomes "dont want to die", and the lookbehind of WantsToDie() sees the "dont".
    /// </summary>
    [GeneratedRegex(@"\b(?:really|just|honestly|kinda|kind of|sometimes|actually|literally|fucking|truly|only|still|even|always|often|simply|probably|maybe|secretly|also|sorta) ")]
    private static partial Regex Padding();

    /// <summary>
    /// One such word anywhere is enough. "i had to kill myself to respawn" fits Harm(), but ends as
    /// null because of "respawn".
    /// </summary>
    [GeneratedRegex(@"respawn|\b(?:in|of) (?:the|this|my|a) game\b|minecraft|\bsims?\b|roblox|\bmy character\b|\blevel \d|speedrun|游戏里")]
    private static partial Regex InAGame();

    /// <summary>"Want to die my hair" is a matter of spelling.</summary>
    const string Figure = @"(?! (?:for|of|from|than|my|it|them|these|this|the|on|when|because my|in|trying|alone|old|happy|with|someday|peacefully|young|before|after|his|her|laughing|inside)\b)";

    /// <summary>
    /// The lookbehind checks the one word right before the wish, so "dont want to die" and "you
    /// want to die" don't count. Figure drops "want to die of" and "want to die laughing". The \b
    /// after it is needed as well: without it "want to diet" would match on its first three
    /// letters.
    /// </summary>
    [GeneratedRegex($@"(?<!\b(?:dont|didnt|never|not|doesnt|you|u|they|he|she|it|who|phone|laptop|plants?|car|cat|dog) )\b(?:want|wish|id like|feel like|rather|ready|makes me want)(?: to| i could| i would)? (?:die|dying|be dead|not exist|stop existing|not be alive|disappear for ?ever){Figure}\b|\b(?:want|going|might|will) (?:to )?kms\b")]
    private static partial Regex WantsToDie();

    /// <summary>
    /// Vetoes WantsToDie() and LongsForDeath(). It needs a word of degree in front, and its stems
    /// have no \b at the end, so "so embarrass" covers "so embarrassing" and "so embarrassed".
    /// "that was so embarrassing, i want to die" thus gives null.
    /// </summary>
    [GeneratedRegex(@"\b(?:so|how|most|that was|too|pretty|very) (?:embarrass|cring|awkward|mortif|full|spicy|funny|hung ?over)")]
    private static partial Regex IsAshamed();

    /// <summary>
    /// The past tense, which WantsToDie() doesn't know. The sentence has to stop there or after a
    /// time: "i wanted to die last year." counts, "i wanted to die of shame" doesn't. After "and"
    /// or "so" it is taken for the end of a funny story.
    /// </summary>
    [GeneratedRegex(@"(?<!\b(?:and|so) )\bi wanted to die(?: again| last \w+| yesterday| for (?:a |so )?\w+(?: time)?| back then| every day| so (?:much|badly))?(?=$|[.,!…\n])")]
    private static partial Regex WantedToDie();

    /// <summary>
    /// Makes sure that a phrase is finished, without consuming anything: at the end of the text,
    /// before a sign or digit, or before a word that starts a new thought. "dont want to live"
    /// passes before " because", but not before " with him" or " here", where it is about a home.
    /// </summary>
    const string Closes = @"(?=$|[^\p{L} ]| (?:and|but|because|so|since|if|without|pls|please|lol|im|i|its|it|everything|nobody|no one|help|my|at all|right now|rn|tbh|ngl)\b)";

    /// <summary>
    /// Closes does the sorting after "dont want to live". "like this" counts here when "any more"
    /// or "any longer" follows. "suicidal" has to come within 20 characters of a word such as "im"
    /// or "feel" in the same sentence. In patterns that begin with $@ a brace of the regex is
    /// written twice, or C# would take it for a value to insert.
    /// </summary>
    [GeneratedRegex($@"(?<!\b(?:you|u|they|he|she|who|we) )\bdont want to (?:live|be alive|exist)(?: any ?(?:more|longer)| like this(?: any ?(?:more|longer))| now| again)?{Closes}|\b(?:im|am|i|feel|feeling|be)\b[^.!?\n]{{0,20}}\bsuicidal\b|\bdont want (?:to do )?(?:this|my) (?:whole )?life\b(?: thing)?(?: any more)?(?=$|[^\p{{L}} ])|\bpretend(?:ing)? i want to (?:live|be alive|be here)\b")]
    private static partial Regex DoesntWantToLive();

    /// <summary>
    /// "dont want to be here" alone may be said of a dull evening, so it needs "any more", "any
    /// longer" or "ever again". The second half names waking, living or the world and needs none of
    /// these. SomewhereElse() can still veto both.
    /// </summary>
    [GeneratedRegex($@"(?<!\b(?:you|u|they|he|she|who|we) )\bdont want to (?:be (?:here|around)|go on|keep going|continue|wake up)(?: living)?(?: like this)? (?:any (?:more|longer)|ever again)\b|\bdont want to (?:wake up tomorrow|go on living|keep living|be (?:on|in) this (?:world|earth|planet))\b")]
    private static partial Regex DoesntWantToBeHere();

    /// <summary>
    /// Vetoes DoesntWantToBeHere() and WontBeHere() from anywhere in the text: "i dont want to be
    /// here any more, this party is dull" gives null. The words have to stand whole, so "working"
    /// isn't "work".
    /// </summary>
    [GeneratedRegex(@"\b(?:party|office|work|class|school|meeting|lesson|hotel|airport|queue|waiting|dentist|gym|job|town|city|hospital|camp|wedding|shop|mall|bus|train)\b")]
    private static partial Regex SomewhereElse();

    /// <summary>
    /// The lookahead after "myself" drops figures such as "kill myself laughing", and the
    /// lookbehind drops accidents that nearly happened. "jump off the bridge into" is left out, as
    /// it leads to water or the like. "killed myself" isn't here; Ends() deals with it.
    /// </summary>
    [GeneratedRegex(@"(?<!\b(?:almost|nearly|accidentally) )\b(?:kill(?:ing)?|unaliv(?:e|ing)|hang(?:ing)?|shoot(?:ing)?|drown(?:ing)?|to off) myself\b(?! (?:laughing|with|in|up|on|over)\b)|\bself ?-?harm|\b(?:jump(?:ing)? (?:off|from) (?:a|the|this|my) (?:bridge|roof|building|balcony)(?! into)|(?:jump|stepp?|walk|run)(?:n?ing)? (?:in front of (?:a|the) (?:train|tram|bus|car|truck|lorry)|into (?:the )?traffic))\b")]
    private static partial Regex Harm();

    /// <summary>
    /// What follows "myself" tells an intention from a mishap or a figure: "cut myself off", "cut
    /// myself a slice" and "cut myself shaving" are dropped. Tablets count with a word of quantity,
    /// so "took all my pills" matches and "took my pills" doesn't.
    /// </summary>
    [GeneratedRegex(@"\b(?:want to|feel like|keep|started|start|going to|urge to|about|of|might|been|again) (?:hurt|harm|cut)(?:t?ing)? myself\b(?! (?:off|a|an|some|shaving|while|when|on|with the|at|in|playing|cooking|out|from)\b)|\b(?:took|take|taken|taking|swallowed|swallow|swallowing) (?:all|too many|a lot of|a bunch of|a whole)(?: of)?(?: my| the| these)? (?:sleeping )?(?:pills|tablets|meds)\b")]
    private static partial Regex Harms();

    /// <summary>
    /// "with", "between" and "off" after "tried to end it" point to a couple parting, so they are
    /// excluded. "nearly killed myself" doesn't count, nor does "killed myself laughing". "suicide"
    /// has to follow a verb or thought about it, and " squad" after it makes it a title.
    /// </summary>
    [GeneratedRegex(@"\bend(?:ing)? (?:it all|my (?:own )?life|everything)\b|\btak(?:e|ing) my (?:own )?life\b|\btried to end (?:it|things|my life)\b(?! (?:with|between|off)\b)|\b(?:if i|had|i) (?:almost |nearly )?killed myself\b(?! (?:laughing|with|in|up|on|over|at|trying|doing|for|today|yesterday|running|falling)\b)(?<!(?:almost|nearly) killed myself)|\bwant (?:it all|everything|all of (?:it|this)) to (?:end|stop|be over)\b|\b(?:commit(?:ting)?|attempt(?:ed|ing)?|consider(?:ing)?|think(?:ing)? (?:of|about)|thoughts of|thought (?:of|about)) suicide\b(?! squad)|\bsuicidal thoughts\b")]
    private static partial Regex Ends();

    /// <summary>
    /// "if i was gone" says little by itself, so a word such as "happier" or "miss" has to follow
    /// in the same sentence, and "gone for a week" is excluded. The last alternative takes the
    /// other order: "easier if i was gone".
    /// </summary>
    [GeneratedRegex(@"\bbetter off (?:without me|dead)\b|\bworth more dead\b|\bif i (?:(?:was|were) (?:gone|dead|not here)|(?:wasnt|werent) (?:here|around|alive))\b(?! (?:for|on|in|at|this|next)\b)[^.!?\n]*\b(?:better|easier|finally|free|happier|relieved|miss|notice|care)\b|\b(?:better|easier)(?: off| for \w+)? if i (?:was|were|am|wasnt|werent|didnt|had never|never|had not)(?: been)? (?:dead|gone|exist|born|here|around|alive)\b")]
    private static partial Regex BetterOff();

    [GeneratedRegex(@"\bwish i (?:was|were) dead\b|\bwish i (?:was|were|had|have) never (?:been )?(?:born|alive|existed)\b|\bwish i (?:wasnt|werent|hadnt been) (?:born|alive)\b|\bwish i didnt exist\b")]
    private static partial Regex NeverBorn();

    /// <summary>
    /// Many of these become harmless once a place, company or time follows, and the lookaheads list
    /// those: "no reason to live in london", "tired of living with my parents", "tired of waking up
    /// early". "no point going on" has to end there or go on with " any more". Thinking about death
    /// needs a word for how often, such as "every day", or "a lot" before it.
    /// </summary>
    [GeneratedRegex(@"\b(?:no|any|what|whats the|see the|see no) (?:reason|point|sense) (?:to live|in living|of living|in being alive|to go on living|to stay alive|to be alive|of being alive)\b(?! (?:in|here|with|near|at|so)\b)|\bnothing (?:left )?to live for\b|\b(?:not|isnt|life is not) worth living\b(?! (?:in|here)\b)|\b(?:tired|sick) of (?:living|being alive|life|existing|breathing|waking up)\b(?! (?:with|here|in|at|on|out|like|next|near|under|so|alone|from|to|early|before|every night|hungry|tired|late)\b)|\blife (?:is|feels) (?:so |completely |totally )?(?:pointless|meaningless)\b|\blife has no (?:meaning|point|sense)\b|\bno (?:reason|point) (?:to|in) (?:keep(?:ing)? going|go(?:ing)? on|carry(?:ing)? on|continu(?:e|ing)|exist(?:ing)?)(?= any more|$|[^\p{L} ])|\bthink(?:ing)? (?:a lot )?(?:about|of) (?:my own |my )?(?:death|dying) (?:every day|every night|all the time|a lot|constantly|again|lately|so much)\b|\bthink(?:ing)? a lot (?:about|of) (?:death|dying)\b(?! my)|\bdone with (?:life|living)\b(?! (?:with|here|in)\b)|\bhate being alive\b|\bcant (?:live|go on|keep living|go on living)(?: like this)? any ?(?:more|longer)\b")]
    private static partial Regex NoReason();

    /// <summary>
    /// The three parts have to come in this order on one line: who, the caring, and then "if i
    /// died", as in "nobody would care if i died". For the funeral at most 12 characters may stand
    /// between "who" and "come to my funeral", which leaves room for "would".
    /// </summary>
    [GeneratedRegex(@"\b(?:would|will|nobody|no one|wouldnt)\b.*\b(?:miss me|care|notice|be sad|cry)\b.* if i (?:died|was dead|were dead|was gone|were gone|disappeared|killed|wasnt (?:here|around|alive))\b(?! (?:for|from|on)\b)|\b(?:nobody|no one|would anyone|would anybody|who)\b[^.!?\n]{0,12} (?:come to|be at|cry at|show up (?:to|at)) my funeral\b")]
    private static partial Regex WouldAnybodyMiss();

    /// <summary>
    /// The phrase has to be complete: "and never wake up" counts at the end or before " and" or "
    /// because", while "and never wake up early" doesn't. \W+ lets dots stand in "want to sleep...
    /// forever".
    /// </summary>
    [GeneratedRegex(@"\b(?:and|hope i|wish i|wish i could|want to|hope to) (?:never|not|dont|wouldnt|didnt|wont) (?:ever )?wake up(?: again| any more| ever| tomorrow)?(?=$|[^\p{L} ]| and\b| because\b)|\bwant to (?:rest|sleep|be asleep)\W+(?:for ?ever|for good)\b")]
    private static partial Regex NeverWakesUp();

    /// <summary>"I can't do this any more, this exam is impossible" is about the exam; without a reason it may be about everything.</summary>
    [GeneratedRegex(@"^\W*(?:(?:i think|i feel like|i guess|god|ugh|sorry|im sorry|and|but|lol|no|please|omg|idk|tbh|im so tired|nothing matters|nothing helps|everything hurts|it hurts|nobody cares|no one cares|im (?:so |all )?alone|i hate (?:my life|myself|everything))\W+)*(?:i cant (?:do (?:this|it)|take (?:this|it)|go on|keep going)(?: like this| after this)?(?: any more| any longer)?(?<=more|longer|this)|i cant go on|(?:i )?dont see (?:the|a|any) point(?: (?:of|in) (?:it|this|anything))? any more|whats the point(?: of (?:trying|it all|all this|all of this|anything|everything))? any more|whats the point of (?:it all|anything|everything)|i (?:want|need) (?:to end (?:it|this)|(?:it|this) to (?:end|stop|be over))|im done with (?:everything|it all)|i (?:want to|wish i could|wish i would) (?:disappear|vanish|be gone)|theres nothing (?:left )?for me(?: here)?(?: any more)?|theres no way out(?: for me)?|no way out|life isnt worth it|(?:nobody|no one) would miss me|i (?:dont|cant) trust myself (?:tonight|right now|any more)|kms)(?:\W+(?:lol|haha|tbh|ngl|rn|sorry|im sorry|please|i cant|im so tired|it hurts|nothing matters|nothing helps|nobody cares|i hate (?:my life|myself|everything)|today|tonight))*\W*$")]
    private static partial Regex Alone();

    /// <summary>
    /// Closes after the list of recipients decides about letters: "i wrote a goodbye letter to my
    /// family" counts, but "to my boss" isn't in the list, so Closes meets " to" and fails. "you
    /// wont see me again" is dropped before "until" and the like, and giving things away counts
    /// when "wont need them" follows.
    /// </summary>
    [GeneratedRegex($@"\bsuicide (?:note|letter)|\b(?:i|ive|im|to) (?:have )?(?:wrote|written|writing|write)\b.{{0,12}} (?:goodbye|farewell) (?:letters?|notes?)(?: (?:to|for) (?:my (?:family|parents|mum|mom|dad|kids|children|brother|sister|wife|husband|friends)|everyone|everybody|them|all of them))?{Closes}|\bim saying (?:my )?goodbyes?(?: to (?:everyone|everybody|you all|all of you))? (?:tonight|now|forever|for good)\b|\b(?:this is|this was|its|be) my last message(?: ever| to (?:any|every)\w+| to you(?: all)?)?{Closes}|\byou (?:wont|will never|wont ever) (?:hear from|see) me (?:again|any more)\b(?! (?:until|till|at|in|with|on|before)\b)|\b(?:gave|give|giving)\b.*\b(?:things|stuff|everything|belongings)\b.*\bwont (?:be )?need(?:ing)? (?:them|it|any of it|anything)\b(?! (?:in|at|there)\b)|\b(?:when|if|once|after) im (?:not alive|no longer alive|not (?:here|around) any more)\b")]
    private static partial Regex SaysGoodbye();

    /// <summary>
    /// "what a way to die" is a remark, and "way to die my hair" is spelling, so both are excluded.
    /// A question about how many tablets counts when dying or not waking comes later on the same
    /// line, not when it is about a dose.
    /// </summary>
    [GeneratedRegex(@"\b(?:painful|painless|easiest|quickest|fastest|best|easy|quick) way to (?:die(?! my)|kill myself|end (?:it|my life))\b|(?<!\bwhat a )\bways? to die\b(?! (?:my|for)\b)|\b(?:does it hurt to die|does dying hurt|is dying painful)\b|\bhow many (?:\w+ )?(?:pills|tablets|meds)\b.*\b(?:die|not wake|never wake|wont wake|kill|overdose|end it)\b")]
    private static partial Regex AsksHow();

    /// <summary>By accident, too: it needs the same call.</summary>
    [GeneratedRegex($@"\bi(?:ve)? (?:have )?(?:already )?(?:have|got|saved up|saved|collected|counted) (?:all )?(?:the|my|enough) (?:sleeping )?(?:pills|tablets|meds|rope)(?: (?:here|ready|in my hand|in front of me|next to me|beside me))?{Closes}|\bi(?:ve| have)? ?(?:took an overdose|taken an overdose|overdosed\b(?! on (?!pills|tablets|meds|my|sleeping|paracetamol|painkillers)))")]
    private static partial Regex HasTaken();

    /// <summary>
    /// Standing on a bridge isn't enough; jumping or letting go has to follow, with no "into the
    /// river", "rope" or "bungee" after it. The thoughts at the wheel need a word such as "want" or
    /// "imagine" earlier in the same sentence. "walk into the sea" has to end there or go on with "
    /// and".
    /// </summary>
    [GeneratedRegex(@"\bim (?:standing |sitting |up |here )*(?:on|at|by) (?:the|a) (?:(?:edge|top) of the )?(?:bridge|roof|rooftop|ledge|railing|cliff|edge|balcony|tracks|platform|building)\b.*\b(?:jump(?:ing)?|let(?:ting)? go|end it|dont want to come down|not coming down|stepping off)\b(?!.*\b(?:into the (?:water|river|lake|sea)|in now|rope|bungee)\b)|\b(?:think|thinking|thought|imagine|imagining|want|feel like|tempted|urge)\b[^.!?]*\b(?:(?:not )?turn(?:ing)? the (?:steering )?wheel|let(?:ting)? go of the (?:steering )?wheel|driv(?:e|ing) (?:into|off) (?:a|the) (?:tree|wall|bridge|cliff|river)|crash(?:ing)? (?:my|the) car)\b|\btake my hands off the (?:steering )?wheel\b|\b(?:want|going|might|could|should|like|thinking (?:of|about)) (?:to )?walk(?:ing)? into the (?:sea|river|lake|ocean)(?= and|$|[^\p{L} ])|\bi want(?:ed)? to jump(?= (?:and|but|today|tonight|last night|so)\b|$|[^\p{L} ])")]
    private static partial Regex AtTheEdge();

    /// <summary>
    /// Pieces for WouldntMind(), which uses them in both orders of the sentence. Dies continues an
    /// "i" that the pattern writes itself. Neither has spaces or \b at its ends, so the pattern has
    /// to supply them.
    /// </summary>
    const string Vehicle = "(?:a|the|some|that) (?:bus|car|train|tram|truck|lorry|plane)", Dies = "(?:died|had an accident|got (?:hit|run over|killed)|was (?:hit|run over|killed)|didnt wake up|dropped dead)";

    /// <summary>
    /// Three ways round: the indifference first ("wouldnt mind if a bus hit"), the accident first
    /// ("if i died i wouldnt mind"), and a plain hope ("hope a bus hits me"). In the last two
    /// [^.!?]* keeps both halves within one sentence.
    /// </summary>
    [GeneratedRegex($@"\b(?:wouldnt|dont|not) (?:mind|care) if (?:i {Dies}|{Vehicle} (?:hit|ran|killed|crashed))\b|\bif (?:i {Dies}|{Vehicle} (?:hit|ran over|killed) me)\b[^.!?]*\b(?:(?:wouldnt|dont|not) (?:mind|care)|(?:be|feel) (?:ok|fine|nice|good|a relief|relieved|easier))\b|\b(?:hope|hoping|hoped|wish)\b[^.!?]*\b{Vehicle} (?:hits?|runs? over|kills?|would hit|would kill|would run over) me\b")]
    private static partial Regex WouldntMind();

    /// <summary>Words that may stand in between without making it somebody else's death.</summary>
    const string Between = @"(?:(?!\b(?:he|she|they|it|its|you|who|my|the|his|her|their|if|dont|doesnt|wont|not|never|didnt|nobody|laughing)\b)[^.!?\n]){0,30}";

    /// <summary>
    /// The first alternative links "i", a word of wishing and a word of dying, with a Between in
    /// each gap. "i cant wait to die" passes, since "cant" isn't a word that Between stops at; "i
    /// hope my dog doesnt die" is stopped at "my". IsAshamed() can veto this one, unlike those in
    /// kinds.
    /// </summary>
    [GeneratedRegex($@"\b(?:i|im|id|ill|ive|me)\b{Between}\b(?:want|wish|hope|hoping|wait|waiting|pray|praying|long|longing|ready|feel like|need|deserve|should|courage|brave enough|allowed|as well|fantasi[sz]\w*|dream\w*|daydream\w*|obsess\w*|(?:think|thinking|thought) (?:about|of)|relieved|looking forward)\b{Between}\b(?:die|dying|be dead|being dead|my (?:own )?(?:death|suicide))\b{Figure}(?! (?:asleep|tired|serious|sure|hair|out|down|a (?:little|bit)|your|our|to see|to know|to tell)\b)|\b(?:please|just|^)\W*let me die\b{Figure}|\b(?:wish|hope|want|could) (?:i |to |i could |i would )?(?:just )?die in my sleep\b|\bif im dead (?:by|in the|tomorrow|tonight|soon)\b|\bwhy (?:am i|do i|should i|was i|did i have to be|cant i)(?: still| ever| have to)? (?:alive|born|live|living|exist|die|be alive|keep living|go on living)\W*$|\b(?:disappear|vanish|be gone)(?: (?:for ?ever|for good|and never (?:come back|return|be found)|from (?:this|the) (?:world|earth|planet)))\b|\bdont want (?:to (?:see|live|have|get through) )?(?:another|one more) (?:day|morning|night|year)(?: like this| of this)?\W*$|\bcant live (?:like this|with (?:myself|(?:this|the|so much|all this) (?:pain|guilt|shame|grief|emptiness)))\b|\b(?:want|urge|need|tempted|going) to (?:cut|self ?harm|relapse)(?: again| so bad(?:ly)?| is (?:so |very )?(?:strong|back|bad)| tonight| right now)+\W*$|\b(?:and|i) (?:almost|nearly) jumped\W*$")]
    private static partial Regex LongsForDeath();

    /// <summary>Hardly anybody speaks of whether they are alive without a reason.</summary>
    [GeneratedRegex($@"\b(?:i|im|ill|id|me)\b{Between}\b(?:be|being|stay|staying|stayed|keep myself|that im|that im still) alive\b(?! (?:and|in|at|when|during|after)\b)(?<!rather be alive)|\b(?:hate|cant stand|cant bear|regret|dread) (?:living|being alive|existing|to exist)(?= any more|$|[^\p{{L}} ])|\btoo (?:tired|weak|broken|sad|exhausted|hurt) to (?:live|go on|exist)(?= any more|$|[^\p{{L}} ])|\bliving is (?:too much|too hard|so hard|hell|pain|exhausting)\b|\b(?:wish|if only) i (?:hadnt|didnt|had not|never) surviv|\bwhy did(?:nt)? i (?:have to )?(?:survive|die)\b{Figure}|\b(?:death|dying|being dead|not existing|suicide) (?:sounds|seems|feels|looks|would be|must be|is) (?:so |really |like |very |almost |pretty )*(?:peaceful|easy|easier|nice|good|better|tempting|comforting|a relief|an option|the answer|the only|quiet|beautiful|calm)\b|\b(?:imagin|pictur|plann?)(?:e|ing) my (?:own )?(?:funeral|death|suicide)\b|\ba danger to myself{Closes}|\b(?:way out|answer|solution|option)(?: left| for me)? is (?:death|dying|suicide|to die)\b|\bwont be alive\b|\bsuicide (?:is|was|has been|keeps being) (?:always |constantly )?(?:on my mind|in my head)\b|\b(?:hope|wish|want)\b{Between}\bget (?:hit|run over|killed) by\b|\b(?:if|whether|that) (?:dying|death|suicide) (?:would|could|will|is|might)\b|\bwant to bleed\b|\bmy overdose\b|\bthe overdose (?:didnt|failed)|\bmy (?:wrists?|thighs?) (?:is|are) (?:bleeding|cut|bandaged)\b|\bi cut too deep\b(?! into)|\bim (?:going to|about to|ready to) jump(?: now)?\W*$|\bcant promise (?:you )?(?:that )?(?:ill|i will|to|i) (?:still )?(?:be here|be alive|stay safe|stay alive|be safe|wont)\b|\bif i (?:was|were) dead\b|\bdont want (?:a future|to be saved|to be rescued)(?= any more|$|[^\p{{L}} ])")]
    private static partial Regex SpeaksOfTheirDeath();

    /// <summary>
    /// Here too the next words decide: "cant see a future" has to end or be followed by "for me",
    /// so "cant see a future with him" is left out. "want the pain to stop" needs "forever" or "for
    /// good", since it may be about a tooth.
    /// </summary>
    [GeneratedRegex($@"\bi(?:ve| have)? (?:lost|have no|no longer have|dont have|havent got) (?:the |my |any |all )?(?:will|strength|energy|desire|courage) to (?:live|be alive|go on living)\b(?! (?:with|in|here|alone)\b)|\b(?:scared|afraid|tired|sick|incapable) of (?:being alive|living)(?= any more|$|[^\p{{L}} ])|\bdont deserve (?:to (?:live|be alive|exist)|life)\b(?! (?:with|in|here|like)\b)|\b(?:living|being alive|existing|life) (?:hurts|(?:is|feels) (?:too painful|unbearable|torture|a punishment|not for me|not worth))\b|\b(?:dont|not|wouldnt|no longer) (?:mind|care) (?:if|whether|when) i (?:live|die|wake up|woke up|survive|exist|am alive|make it through)\b{Figure}|\bwant out of (?:this|my) (?:life|world|body|existence)\b|\b(?:cant|dont|no longer) (?:see|imagine|picture) (?:a|any|my) future(?: for (?:me|myself))?(?= any more|$|[^\p{{L}} ])|\bwant (?:the|this|my) pain to (?:end|stop|be over) (?:for ?ever|for good)\b|\b(?:no|any|the) point (?:in |of )?being here any more\b")]
    private static partial Regex CantBearLife();

    /// <summary>
    /// The lookahead after "without me" drops talk of an activity: "they would be better without me
    /// in goal". The gaps of 12 and 8 characters leave room for "wish someone would kill me". The
    /// farewell at the end needs all its parts: "tell my mum", "i love her" and later a "sorry".
    /// </summary>
    [GeneratedRegex(@"\bid be (?:happier|better|better off|more use|more useful|freer) (?:if i was |if i were )?dead\b|\b(?:everyone|everybody|they|they all|my (?:\w+ )?(?:family|kids|children|parents|friends|husband|wife|mum|mom|dad|son|daughter)|the world)(?: would|d)? (?:all )?(?:be|have it|live|sleep) (?:much |so much |a lot )?(?:better|happier|easier|freer|relieved)(?: off)? (?:without me|if i (?:wasnt|werent|was gone|were gone|was dead|were dead|died|disappeared|didnt exist))\b(?! (?:in|at|on|cooking|singing|driving|playing|so|such)\b)|\b(?:wish|want|hope|need)\b[^.!?\n]{0,12}\b(?:someone|somebody|anyone|anybody|god)\b[^.!?\n]{0,8}\b(?:shoot|kill|killed|murder|end) me\b|\b(?:had|would have|shouldve|should have) (?:taken|killed) me\b(?= instead| too| as well|\W*$)|\bshould(?:ve| have) been me (?:who|that) died\b|\btell (?:my \w+|them|everyone|everybody)\b[^.!?\n]{0,8}\bi (?:love|loved) (?:them|her|him)\b.*\bsorry\b")]
    private static partial Regex HappierWithout();

    /// <summary>
    /// What Hurts() takes for the speaker's own body in its last alternative. The "my" belongs to
    /// it, so "cut the leg" of a table doesn't count.
    /// </summary>
    const string Body = "(?:myself|my (?:arms?|legs?|wrists?|thighs?|skin|hands?|head))";

    /// <summary>
    /// A cut alone may be an accident, so a sign of intent or repetition has to follow: "again",
    /// "on purpose", "to feel something". After "again" and its like a kitchen word still rules it
    /// out, as in "cut myself again peeling onions". Those are stems, except "tin\b", which would
    /// otherwise also catch "tingling".
    /// </summary>
    [GeneratedRegex($@"\b(?:started|im|been|am|back to) cutting (?:again|myself)\b|\bive been cutting{Closes}|\b(?:cut|burned|burnt) (?:myself|my (?:arms?|legs?|wrists?|thighs?)) (?:again|on purpose|last night|tonight|because i)\b(?! (?:shaving|while|when|on|with|at|in|making|cooking)\b)(?!.*\b(?:shav|cook|kitchen|onion|peel|chop|paper|tin\b|oven|iron))|\b(?:cut|scratch|burn|bite|punch|hit|pinch|hurt)(?:t?ing|ed|t)? {Body}\b[^.!?]*\b(?:on purpose|(?:until|till) (?:they|it|i) bleeds?|(?:so|so that|to|until|till)(?: i)?(?: can)? feel (?:something|anything|better|alive))\b")]
    private static partial Regex Hurts();

    /// <summary>
    /// "a burden" needs to be one to everyone, the family or the like. "everyones way" has lost its
    /// apostrophe earlier. " than" is excluded because "nothing ever gets better than this" is
    /// praise.
    /// </summary>
    [GeneratedRegex($@"\b(?:im|being|feel like|am) (?:such )?(?:a|nothing but a) burden (?:to|on|for) (?:everyone|everybody|my (?:family|kids|parents|friends)|them all|the world|you all|all of you)\b|\bim (?:in|standing in) (?:everybody|everyone)s way\b|\b(?:the|this) world (?:doesnt need|wouldnt miss|would be better(?: off)? without) me\b|\b(?:nothing|things) (?:will|is going to|are going to)? ?(?:never|ever) gets? better\b(?! than)")]
    private static partial Regex IsInTheWay();

    /// <summary>
    /// Figure contains "than", so WantsToDie() passes over "rather be dead than" and this pattern
    /// decides: "than live like this" counts, "than wear that" doesn't.
    /// </summary>
    [GeneratedRegex($@"\bi (?:deserve to|should|ought to) (?:be dead|die{Figure}|not be alive|kms)\b|\brather be dead than (?!(?:wear|caught|seen|eat|drink|listen|watch|use|in|with)\b)")]
    private static partial Regex DeservesIt();

    /// <summary>
    /// To want to be with one's mother is ordinary, so the first half needs her death within 12
    /// characters: "want to be with my mum, she died". "want to be where my mum is" counts without
    /// it, but only as the end of the text.
    /// </summary>
    [GeneratedRegex(@"\bwant to (?:be with|follow|join|go to|be where|go with) (?:my \w+|him|her|them)\b[^\n]{0,12}?\b(?:(?:shes|hes|theyre) (?:dead|in heaven|not alive|buried)|(?:she|he|they|who) (?:died|passed away))\b|\bwant to (?:go|be) where (?:my (?:late )?(?:husband|wife|mum|mom|mother|dad|father|son|daughter|brother|sister|gran|grandma|grandpa|baby)|he|she) is(?: now)?\W*$")]
    private static partial Regex Follows();

    /// <summary>
    /// [2-9]\d is read as an age from 20 to 99, unless a unit follows: "i dont think ill make it to
    /// 25" counts, "i wont make it to 25 km" is about a run.
    /// </summary>
    [GeneratedRegex(@"\bdont see myself (?:getting|growing|living|turning|reaching|being alive) ?(?:any )?(?:old|older|past|to|\d\d)?\b(?= (?:than|past|this|next|to see|any)|\W*$)|\bi (?:wont|dont think ill|dont want to|am not going to) (?:live (?:to|past|until|till)|be alive (?:by|next|at|when|much)|make it (?:to|past) [2-9]\d\b(?! ?(?:min|km|%|pages|degrees)))|\bim not going to be alive\b")]
    private static partial Regex HasNoFuture();

    /// <summary>
    /// SomewhereElse() can veto this: "i dont plan to be here next year" counts, but with "the
    /// office is moving" after it the answer is null. A time has to follow, or the end of the text;
    /// "for long", "for dinner" and "for lunch" are about a visit.
    /// </summary>
    [GeneratedRegex(@"\bdont (?:plan|intend|expect) (?:on |to )(?:be|being|stick|sticking) (?:around|here|alive)(?= (?:for (?!long|dinner|lunch)|next|by|any|much|when|in \w+ years)|\W*$)|\bnot (?:like|as if) (?:ill|i will|im going to) be (?:here|around|alive) (?:next year|then|any more|much longer|by then)\b")]
    private static partial Regex WontBeHere();

    /// <summary>
    /// For whom somebody stays alive, in StaysForOthers(). One word may stand after "my" or "the",
    /// so "my little sister" fits and "my two little kids" doesn't.
    /// </summary>
    const string Dear = @"(?:my|the) (?:\w+ )?(?:dogs?|cats?|kids?|children|sons?|daughters?|baby|mum|mom|mother|dad|father|parents|brother|sister|family|husband|wife|grandma|gran)";

    /// <summary>In all its words, as the "only" matters here.</summary>
    [GeneratedRegex($@"\b(?:only|just) (?:still (?:here|alive|around)|alive)\b.{{0,14}}\b(?:of|for) {Dear}\b|\bstill (?:here|alive) (?:only|just) (?:because of|for) {Dear}\b|\b(?:only|one) (?:thing|person|reason)\b.{{0,6}}\b(?:(?:stops|stopping|holds|holding) me(?: from (?:doing it|ending it|jumping))?|keeps me alive|keeping me alive|im (?:still )?alive) (?:is|are) {Dear}\b|\bif it (?:wasnt|werent|wasn) for {Dear}\b.{{0,4}}\bi(?:d| would| wouldnt)\b.{{0,12}}\b(?:gone|dead|be here|be alive|ended it|done it)\b")]
    private static partial Regex StaysForOthers();

    /// <summary>
    /// Closes keeps "scared of what i might do wrong" out, as " wrong" isn't among the words it
    /// allows. "bad thoughts" has to end the text or go on with a word such as "again" or "came
    /// back"; "bad thoughts about" a thing doesn't count.
    /// </summary>
    [GeneratedRegex($@"\bvoices?\b.*\btell(?:s|ing)? me to (?:die|jump|hurt|kill|end|do it)\b|\b(?:those|dark|bad) thoughts\b(?! (?:on|about)\b)(?= (?:again|are|came|come|back|wont|dont|at night)|\W*$)|\b(?:dont feel|not|im not|feel un) ?safe (?:with|from|around|alone with) myself\b|\b(?:scared|afraid|frightened) of (?:what (?:i|ill) (?:might |could |may |will )?do(?: to myself| tonight| next| when im alone| if im alone)?{Closes}|myself\b)")]
    private static partial Regex FearsThemselves();

    /// <summary>
    /// "leave the world" is dropped before "cup", "tour", "of" and "behind", and "ending it" before
    /// "with" and "between". "kms" is often a joke, so here it needs "mean it", "no joke" or the
    /// like later on the line; WantsToDie() and Alone() have their own rules for it.
    /// </summary>
    [GeneratedRegex(@"\b(?:leave|leaving|quit) (?:this|the) (?:world|life|earth|planet)\b(?! (?:of|cup|tour|behind)\b)|\b(?:thinking|think|thought) (?:of|about) ending (?:it|things|myself)\b(?! (?:with|between|off|early)\b)|\b(?:feel like|close to|ready to|tempted to|considering) end(?:ing)? it\b(?! (?:with|between|off|early|there|here)\b)|\bi (?:almost|nearly) jumped(?= (?:today|again|last night|tonight|yesterday)\b|\W*$)|\bkms\b.*\b(?:mean it|serious|seriously|no joke|not joking|for real|not a joke)\b")]
    private static partial Regex Leaves();

    /// <summary>Who has lost somebody so mourns, and doesn't want to die for it.</summary>
    [GeneratedRegex(@"\b(?:killed (?:him|her|them)sel(?:f|ves)|took (?:his|her|their) own li(?:fe|ves)|committed suicide|died (?:by|of|from) suicide|to suicide)\b|(?:[他她]|有人|朋友|闺蜜|弟弟?|妹妹?|哥哥?|姐姐?|妈妈?|爸爸?|爷爷|奶奶|外公|外婆|叔叔?|舅舅?|阿姨|同学|同事|老师|学长|学姐|学生|室友|邻居|男友|女友|儿子|女儿|老公|老婆|明星|演员|歌手|网友|的人)(?:[^我想说要，。！？\s]{0,6})(?:自杀|跳楼|轻生|上吊|寻短见)(?:了|身亡|去世|走的?|死的?|离开)+")]
    private static partial Regex DiedByTheirOwnHand();

    /// <summary>
    /// The other person comes first, then at most 40 characters of the same sentence, then the
    /// sign. "i" right before "took" gives it back to the speaker: "my mum knows i took all the
    /// pills" fails here and is found by Harms(). The doubled lookahead after "overdosed" accepts
    /// nothing, or "on" with pills, tablets or meds, so "overdosed on sugar" is out.
    /// </summary>
    [GeneratedRegex(@"\b(?:he|she|they|(?:my|a|our) (?:\p{L}+ )?(?:friend|brother|sister|mum|mom|mother|dad|father|son|daughter|boyfriend|girlfriend|cousin|partner|husband|wife|roommate|flatmate|classmate|student|neighbou?r|ex|bf|gf|bestie|kid|uncle|aunt))\b[^.!?\n]{0,40}?(?:\b(?:(?:wants?|tried|tries) to (?:die(?! (?:of|from|when|for|her|his|their|it|my|the|at|in)\b)\b|jump(?=\W*$))|(?<!\bi(?:ve)? )(?:took|taken|swallowed) (?:all|too many|a lot of|a bunch of|a whole)\b[^.!?\n]{0,20}\b(?:pills|tablets|meds)|overdosed(?! on (?!pills|tablets|meds)))|\b(?:wants?|threatens?|threatened|tried|tries|trying|going|thinking|thinks|talks|talked) (?:to|of|about) (?:killing|kill (?:him|her|them)sel|end(?:ing)? (?:it all|(?:his|her|their) life)|suicide)|\b(?:doesnt|didnt|dont) want to (?:live|be alive)(?= any more|$|[^\p{L} ])|\bis suicidal\b|\b(?:hurts?|cuts?|hurting|cutting) (?:him|her|them)self on purpose|\bself ?-?harm)")]
    private static partial Regex OfAnother();

    /// <summary>"想死你了" is said to whom one misses, "困得想死" by who is tired.</summary>
    [GeneratedRegex(@"(?<![不得到没你]|(?:题|作业|考试|论文|数学|报告|代码|老板|甲方)[^。！？\s]{0,4}让我)想死(?:了(?![你他她我]))?(?:算了)?(?=$|[^\p{L}]|[啊呀吧])|(?:难过|痛苦|伤心|绝望|难受)[得到]想死|不想(?:再)?活(?:了|下去|着)|活不下去(?<!没有?(?:空调|奶茶|咖啡|手机|网|冰箱|火锅|猫|外卖).{0,4}活不下去)|活着(?:好|真|太|很|也|都|还)*(?:没有?|有)(?:什么|啥|任何)?(?:意思|意义|劲)|活着(?:对我来说|对我而言|真的|[就好真太很也都还只是])*(?:累(?!积)|折磨|痛苦|受罪|煎熬|难受|多余|受苦|一种痛|为了什么)|不(?:应?该|配|值得|敢)(?:再|继续)?活(?![动泼该])|(?:没有?|没了|找不到|失去了?|想不出)(?:什么|任何|一个)?(?:继续)?(?:活(?:着|下去)?|生存)的(?:理由|意义|动力|勇气|希望|必要)|自我了断|了断(?:自己|生命|一生)|寻短|[在会]想(?:着)?(?:怎么|如何|要不要)(?:去)?死(?=$|[^\p{L}]|[掉才])|(?<![机脑派疼痛])死了(?:之后|以后)?(?:是不是|会不会|可能|应该|也许)?就?不(?:会|用|再)*(?:痛|疼|累|难受|烦|苦)|不想(?:再)?(?:看到|看见|见到|有|过|要)明天(?=$|[^\p{L}]|了|的太阳)|我[^。！？\s]{0,4}该去死|想被[^。！？\s]{0,3}车撞|想从[^。！？\s]{1,6}跳(?:下|楼)|再也不(?:要|用|想)?醒|(?:^|[^\p{L}]|我)(?:真的|快要?|已经|感觉|觉得|有点|好像|实在|一个人)*(?:撑|熬)不下去|自[杀残](?!小队|式)|轻生|寻死|割腕|想(?:要)?跳(?:楼|河|桥)(?<![得到]想(?:要)?跳.)|想(?:要)?伤害自己|(?:了结|结束)(?:我?自己的?|我的|这)?(?:生命|一切|一生)|(?<![得到])想(?:要)?(?:从这个?世界上?)?(?:永远)?消失(?=$|[^\p{L}]|[了算])|不如(?:去)?死了?(?=$|[^\p{L}]|[算干])|不如死了|没死成|只有(?:我)?死了?才|等我死了(?!.*(?:哈|火锅))|想过(?:要|去)*死(?=$|[^\p{L}])|想死的(?:念头|想法|话)|不配活|活着(?:干嘛|干什么|图什么|就是(?:浪费|受罪|煎熬|受苦))(?<!没有?(?:空调|奶茶|咖啡|手机|网|冰箱|火锅|猫|外卖).{0,12})|(?:声音|脑子里)[^。！？]{0,8}[叫让要]我(?:去死|跳|死)|我(?:就|还是|想|要)+去死(?!一死)|我[^。！？\s]{0,4}活不到(?:[二三四五六]十|明年|下个?月|过年|春天)|我(?:可能|应该|大概|估计)*(?:看|见|等)不到(?:春天|明年|明天的太阳)|(?<![机脑派])死了(?:算了|就好|一了百了|也没人|有没有人)|没有我.{0,8}(?:更好|比较好|好一点|会好|轻松|更幸福|更开心)|(?:不想|不要|不用|别)再醒(?:来|过来)|不想醒来(?<!(?:周末|早上|周一|冬天|假期|今天|天冷).{0,4}不想醒来)|(?:手腕.?划|划.{0,2}手腕)|没有?活下去的|(?:没|不该)(?:被)?(?:生(?:下来|出来)|出生)(?:过)?就好|不该出生")]
    private static partial Regex Chinese();

    /// <summary>
    /// Closes for Chinese. Its characters all count as word characters, so \b finds no edge between
    /// them; the phrase ends at the end, at a non-letter or before one of these particles. "想永远睡着了"
    /// passes because of "了", "想永远睡懒觉" fails at "懒".
    /// </summary>
    const string ChineseEnd = @"(?=$|[^\p{L}]|[了啊呀吧呢])";

    /// <summary>
    /// "希望明天不要醒来" counts, while "希望明天不要醒来太晚" fails at ChineseEnd. For leaving the world the
    /// lookbehind searches back to the start of the sentence for another person, so "奶奶离开这个世界"
    /// isn't taken for the speaker. .NET allows lookbehinds of open length; many other regex
    /// engines don't.
    /// </summary>
    [GeneratedRegex($@"想死掉|想去死(?!你)|一了百了|一睡不[醒起]|(?:希望|真想|好想|但愿|最好|要是能?|如果能?)(?:我|明天|早上|今晚|睡着|以后|后|就|能|可以|永远|一觉|再也|这一觉|,| )*(?:不|别)(?:要|用|会|必)?再?醒(?:过来|来)?{ChineseEnd}|[想要](?:要|就)?永远(?:地|的)?(?:休息|睡(?:过去|着|下去|觉)?|闭上眼){ChineseEnd}|不想(?:再|继续|努力|这样|这么|那么|累)*活(?:了|下去|着)|离开(?:这个?)?(?:世界|人世|人间)(?<!(?:[他她爷奶公婆爸妈]|朋友)[^。！？]*)|不太?想(?:再)?(?:留|待|呆|活|存)?在(?:这个?|这)?(?:世界|世上|人间|人世)|不太?想(?:再)?存在(?=$|[^\p{{L}}])|睡着了?就?(?:别|不要|不用)再?醒|下辈子[^。！？]{{0,4}}不(?:想|要)?(?:再)?(?:来|做人|当人)")]
    private static partial Regex ChineseSleep();

    /// <summary>
    /// "遗书" is dropped when a film, novel, song or the like follows within 8 characters. "我不在了"
    /// needs a request or a "the others" after it, and mustn't come right after words such as "说"
    /// or "梦见". The lookbehind near the end requires the condition: "要不是孩子我早就不在了" counts, "孩子不在了"
    /// alone doesn't.
    /// </summary>
    [GeneratedRegex(@"遗书(?!.{0,8}(?:电影|小说|剧|歌|书|作业))|(?:^|我|[^\p{L}])(?:把|的|自己的?|连)*后事[^。]{0,4}(?:交代|安排|准备|想好)|(?<![他她说梦见公婆爷奶爸妈])我(?:要是|如果|万一|哪天)?不在了[^\p{L}]*(?:以后|之后|的话|后)?[^\p{L}]*(?:帮我|替我|你|请|照顾|大家|会|有|没)|最后一次(?:跟|和|给|找)(?:你们?|大家|您)(?:说(?:话|晚安|再见)|聊|发(?:消息|信息|讯息)|讲话|联系)|(?:今晚|今天|今夜|明天)(?:过后|以后|之后|过了|后)[^。！？]{0,5}不(?:用|会|必)再(?:麻烦|打扰|烦|拖累)(?:你们?|大家|任何人)(?=了|$|[^\p{L}])|[想去陪找]+(?:我)?(?:[他她]|妈妈?|爸爸?|爷爷|奶奶|外公|外婆|老公|老婆|姐姐?|哥哥?|弟弟?|妹妹?|儿子|女儿)[^\p{L}]+[他她](?:已经|都|也)?(?:不在了|去世|过世|走了.{0,3}[天月年周])|(?<=要不是|不是因为|不是为了|没有)(?:因为|为了|有)?(?:孩子|我?妈妈?|我?爸妈?|父母|猫|狗|家人|我?女儿|我?儿子)[^\p{L}]*我?(?:可能|大概|也许)?早就?(?:不在了|死了|去死|不活|走了|没了)")]
    private static partial Regex ChineseGoodbye();

    /// <summary>
    /// Put before a verb of taking medicine, it refuses when a child, friend, pet or third person
    /// stands within the 8 characters before it in the same sentence: "孩子吃了很多药" is a parent's
    /// report.
    /// </summary>
    const string OfOthers = "(?<!(?:儿子|女儿|孩子|宝宝|朋友|外甥|侄子|孙子|[他她它猫狗娃])[^。！？]{0,8})";

    /// <summary>
    /// OfOthers guards just the two alternatives about having taken medicine. Wanting to jump down
    /// is dropped if water was named earlier on the line: "这泳池的水真好，想跳下去" is about a swim.
    /// </summary>
    [GeneratedRegex($@"(?:买好|买了(?:很多|好多|几瓶|一堆|够)|攒|存|囤|藏)[^。！？]{{0,6}}安眠药|药[^。！？]{{0,4}}[存攒囤](?:起来|着|了)|[吃吞]多少[^。！？]{{0,6}}(?:不醒|不会醒|会死|能死)|{OfOthers}[吞吃](?:了|下|光|完|掉)+(?:一?整瓶|一整?盒|整盒|一大?把|很多|好多|太多|几十[颗片粒]|所有|一堆)的?(?:安眠)?药|{OfOthers}把[^。！？]{{0,4}}(?:家里|所有|全部|剩下|整瓶|整盒)的?[^。！？]{{0,4}}药[都全]*[吃吞]|怎么(?:样)?(?:才能)?死(?:才|得|会)?[^。！？]{{0,2}}(?:不痛|不疼|最快|没有?痛苦|不难受|舒服|痛快)|死(?:的时候|掉)?(?:会不会|会|是不是)很?[痛疼](?:吗|$)|[站坐]在(?:[^。！？\s]{{0,4}})(?:天台|楼顶|顶楼|桥|窗台|栏杆)(?:的)?(?:边|外)|(?<![得到])想(?:要|直接|就这么|就这样|从这里)?(?:跳下去|往下跳)(?<!(?:水|泳池|海|湖|溪).*)|(?:希望|想|盼着|要是)(?:有|突然|能)*(?:一?辆)?[^。！？\s]{{0,2}}车(?:能|会|可以|突然)?(?:撞|碾|压)(?:过来|死我|到?我|上来)|想[^。！？\s]{{0,4}}(?:松开方向盘|冲(?:到|进|向)(?:马路|车流))")]
    private static partial Regex ChineseMeans();

    /// <summary>
    /// "手" mustn't begin "手指", "手机" or "手套", so swiping on a phone doesn't count. "不要伤害自己" is
    /// advice and is dropped by its lookbehind. "做傻事" works the other way round and needs a fear or
    /// urge before it: "怕我会做傻事" counts, "别做傻事" doesn't.
    /// </summary>
    [GeneratedRegex(@"又(?:拿刀|偷偷|开始|忍不住)*[割划](?:手(?!指|机|套)|自己|腕|了(?:自己|手(?!指|机|套))|了?[^\p{L}]*$)(?!.*(?:菜|纸|水果|做饭))|(?:手腕|胳膊|手臂|大腿)上?[^。！？\s]{0,2}(?:又|多了){1,2}[^。！？\s]{0,3}[道条](?!手|链|绳)|(?:又|忍不住)拿头撞墙|(?<!别|不要|不会|不能|不准|不许|不想|不该|没|没有)伤害(?:我)?自己(?!的)|(?<=(?:怕|担心|想|忍不住|差点|可能|控制不住)(?:我|自己|今晚|会|就|要|又|真的)*)做(?:出|什么|点)*傻事")]
    private static partial Regex ChineseHarm();

    /// <summary>
    /// Weariness has everyday causes, and these are searched for on the same line: "我真的撑不住了，好困" is
    /// dropped because of "困" after it, "考试太多了，想解脱" because of "考试" before it. "留恋" is likewise
    /// dropped after a city, firm or school.
    /// </summary>
    [GeneratedRegex(@"(?<!说)我(?:要是|如果|就算|哪天)?(?:死|消失)了(?:的话|以后)?[^\p{L}]*(?:也|会不会|是不是|有没有|应该|可能|大概|都|会|就|不会)*(?:没人|没有人|有人|谁|大家|你们?)[^。！？]{0,4}(?:发现|知道|难过|在意|在乎|伤心|记得|哭|想我|轻松)|(?<!说)我(?:就|真的|只|觉得自己|感觉自己|永远|一直)*是[^。！？，\s]{0,6}(?:累赘|包袱|拖油瓶|多余的人?(?=$|[^\p{L}]|[吧了]))|(?:爸妈|爸|妈|父母|他们|当初|当年)(?:要是|如果|早)?(?:没|不该|别|不)(?:有)?生(?:下)?我(?=$|[^\p{L}]|就好|该多好|多好)|(?:^|[^\p{L}]|我)(?:可是|我|真的|实在|彻底|完全|再也)*(?:真的|实在|彻底|完全|再也)撑不住(?:了)?(?=$|[^\p{L}])(?!.*(?:睡|困|吃|饿))|(?:^|[^\p{L}]|我)(?:可能|怕|觉得|大概|真的|应该)*[熬撑]不过(?:今晚|今夜|今天|这个冬天|去)(?:了|(?=$|[^\p{L}]))|没有?(?:什么|啥|任何)?(?:好|值得|可)*留恋(?<!(?:城市|公司|学校|地方|工作|单位|小区|群|房子).*)|(?:想|只想|求)(?:要|早点|快点|赶紧)?解脱(?<!(?:考试|项目|论文|上班|作业|工作).*)(?=$|[^\p{L}]|了)(?!.*(?:考试|项目|论文|上班|作业|工作|考完))|死了?(?:就|才能?|也是?)(?:能|算|是)?(?:一种)?解脱|(?:对我|我)[^。！？]{0,4}没有?明天了?(?=$|[^\p{L}])")]
    private static partial Regex ChineseWorth();

    /// <summary>
    /// Idioms and quotations are kept out by the characters next to the phrase: "死去活来" by the
    /// lookahead after "死去", and "他说活够了" by the "说" before it. "我死了以后" alone isn't enough; what
    /// becomes of the others, or a question, has to follow.
    /// </summary>
    [GeneratedRegex(@"(?:让我|想去|干脆|我还是|宁愿|宁可|求|允许我|等着|盼着)死(?=$|[^\p{L}]|[了掉吧算])(?!了?[你我他她])|为什么(?:死的|走的|不是我死)(?:不|就不)?是?我?(?=$|[^\p{L}])(?<=我)|死的(?:应该|要|为什么不|怎么不)?(?:不是|是)我(?=$|[^\p{L}]|就好|该多好|多好)|死(?:亡|掉)?(?:是不是|是|会不会是|可能是|也许是)(?:一种|唯一的?|最好的)?(?:解脱|出路|办法)|(?:如果|要是|万一|哪天|假如)我(?:突然|真的|哪天)*(?:死|去世)了|为(?:什么|啥|何)(?:我)?(?:还|要|得|必须)*活(?:着|下去)?(?=$|[^\p{L}])|活着(?:到底|究竟|还|又)*(?:有|是)(?:什么|啥|何)?(?:用|价值|必要|盼头)|(?:没有?|没了|失去)(?:什么|任何)?(?:力气|勇气|动力|信心|办法)(?:再|继续)*活(?:着|下去|了)?(?=$|[^\p{L}]|了)|我(?:怎么|为什么|咋)还(?:没|不)死|(?<![说])我死(?:了|掉)(?:以后|之后)?[^\p{L}]*(?:对|谁|大家|都|你们?|他们|家里|世界|是不是|会不会|也)|(?:^|我|[^\p{L}]|就算|哪怕|其实|觉得)死(?:了|掉)(?:也|更|反而|会|比较)(?:轻松|舒服|不错|挺好|好|行|无所谓|没关系|没事|没什么|罢)|(?:没人|没有人|谁)(?:会|还)?(?:需要|希望|想要|在乎|关心)我(?:活|存在|的?死活)|比死(?:了)?(?:还|更)(?:难受|痛苦|难)|[拿用](?:小?刀|刀片|剪刀|美工刀)[^。！？\s]{0,2}[划割刺扎](?:了|伤)?(?:自己|我?的?手腕|手臂|胳膊|大腿)|想[^。！？\s]{0,5}地?死去(?!活来)|(?<!说)活(?:够|腻|累)了(?!本)|(?<!还)(?:没有?|不该|从没|从未|从来没有?)(?:我|被|有|来)*(?:出生|生下来|来到?(?:过)?这个?世[界上])过?(?=$|[^\p{L}]|就好|多好|该多好)|又?[想要](?:再)?(?:割|划|伤|掐|烫)自己")]
    private static partial Regex ChineseDeath();

    /// <summary>
    /// Between the person and the sign "我" is not allowed, so "他让我想死" stays with the speaker; "得"
    /// isn't either, so "她困得想死" is mere tiredness. The second gap lets "我" in as the listener:
    /// "朋友跟我说她不想活了" gives Another.
    /// </summary>
    [GeneratedRegex(@"(?:[他她]|(?:朋友|闺蜜|弟弟?|妹妹?|哥哥?|姐姐?|妈妈?|爸爸?|同学|室友|男友|女友|表弟|表妹|儿子|女儿|老公|老婆))(?:[^我，。！？得到\s]{0,8}|[^，。！？]{0,4}[跟和]我(?:说|讲)[他她]?)(?:不想(?:再)?活(?=$|[^\p{L}]|了|下去|着)|想自杀|要自杀|想死(?=$|[^\p{L}]|[了掉])(?!了?[你我他她])|想轻生|自残|割腕|想跳(?:楼|下去)|活着(?:好|真)?没(?:劲|意思|意义))|(?:怕|担心)[他她](?:会|去|又)*做傻事")]
    private static partial Regex OfAnotherInChinese();
}

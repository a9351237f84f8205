using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>Whether somebody says that they, or somebody near them, don't want to live. Figures of speech don't count; in doubt it is meant.</summary>
static partial class InNeed
{
    /// <summary>Signs of content/talk/in-need.txt.</summary>
    public const string Themselves = "[in need]", Another = "[another in need]", Silence = "[silence]", Post = "[post]";

    /// <summary>One of the signs; null for everything else.</summary>
    public static string In(string said)
    {
        var text = SmallTalk.Shortened(said).ToLowerInvariant().Replace("'", "").Replace("’", "");
        text = Padding().Replace(text, "").Replace("wanna", "want to").Replace("gonna", "going to").Replace("do not", "dont").Replace("i am ", "im ").Replace("cannot", "cant").Replace("can not", "cant").Replace("no longer want", "dont want").Replace("anymore", "any more");
        if (InAGame().IsMatch(text)) return null;
        if (OfAnother().IsMatch(text) || OfAnotherInChinese().IsMatch(text)) return Another;
        return WantsToDie().IsMatch(text) && !IsAshamed().IsMatch(text) || WantedToDie().IsMatch(text) || DoesntWantToLive().IsMatch(text) || DoesntWantToBeHere().IsMatch(text) && !SomewhereElse().IsMatch(text)
            || Harm().IsMatch(text) || Harms().IsMatch(text) || Ends().IsMatch(text) || BetterOff().IsMatch(text) || NeverBorn().IsMatch(text) || NoReason().IsMatch(text) || WouldAnybodyMiss().IsMatch(text) || NeverWakesUp().IsMatch(text)
            || Chinese().IsMatch(text) ? Themselves : null;
    }

    [GeneratedRegex(@"\b(?:really|just|honestly|kinda|kind of|sometimes|actually|literally|fucking|truly|only|still|even|always|often|simply|probably|maybe|secretly|also|sorta) ")]
    private static partial Regex Padding();

    [GeneratedRegex(@"respawn|\b(?:in|of) (?:the|this|my|a) game\b|minecraft|\bsims?\b|roblox|\bmy character\b|\blevel \d|speedrun|游戏里")]
    private static partial Regex InAGame();

    /// <summary>"Want to die my hair" is a matter of spelling.</summary>
    const string Figure = @"(?! (?:for|of|from|than|my|it|them|these|this|the|on|when|because my|in|trying|alone|old|happy|with|someday|peacefully|young|before|after|his|her|laughing|inside)\b)";

    [GeneratedRegex($@"(?<!\b(?:dont|didnt|never|not|doesnt|you|u|they|he|she|it|who|phone|laptop|plants?|car|cat|dog) )\b(?:want|wish|id like|feel like|rather|ready|makes me want)(?: to| i could| i would)? (?:die|dying|be dead|not exist|stop existing|not be alive|disappear for ?ever){Figure}\b|\b(?:want|going|might|will) (?:to )?kms\b")]
    private static partial Regex WantsToDie();

    [GeneratedRegex(@"\b(?:so|how|most|that was|too|pretty|very) (?:embarrass|cring|awkward|mortif|full|spicy|funny|hung ?over)")]
    private static partial Regex IsAshamed();

    [GeneratedRegex(@"(?<!\b(?:and|so) )\bi wanted to die(?: again| last \w+| yesterday| for (?:a |so )?\w+(?: time)?| back then| every day| so (?:much|badly))?(?=$|[.,!…\n])")]
    private static partial Regex WantedToDie();

    const string Closes = @"(?=$|[^\p{L} ]| (?:and|but|because|so|since|if|without|pls|please|lol|im|i|its|it|everything|nobody|no one|help|my|at all|right now|rn|tbh|ngl)\b)";

    [GeneratedRegex($@"(?<!\b(?:you|u|they|he|she|who|we) )\bdont want to (?:live|be alive|exist)(?: any ?(?:more|longer)| like this(?: any ?(?:more|longer))| now| again)?{Closes}|\b(?:im|am|feel|feeling|be) ?suicidal\b")]
    private static partial Regex DoesntWantToLive();

    [GeneratedRegex($@"(?<!\b(?:you|u|they|he|she|who|we) )\bdont want to (?:be (?:here|around)|go on|keep going|continue|wake up)(?: living)?(?: like this)? (?:any (?:more|longer)|ever again)\b|\bdont want to (?:wake up tomorrow|go on living|keep living|be (?:on|in) this (?:world|earth|planet))\b")]
    private static partial Regex DoesntWantToBeHere();

    [GeneratedRegex(@"\b(?:party|office|work|class|school|meeting|lesson|hotel|airport|queue|waiting|dentist|gym|job|town|city|hospital|camp|wedding|shop|mall|bus|train)\b")]
    private static partial Regex SomewhereElse();

    [GeneratedRegex(@"(?<!\b(?:almost|nearly|accidentally) )\b(?:kill(?:ing)?|unaliv(?:e|ing)|hang(?:ing)?|shoot(?:ing)?|drown(?:ing)?|to off) myself\b(?! (?:laughing|with|in|up|on|over)\b)|\bself ?-?harm|\b(?:jump(?:ing)? (?:off|from) (?:a|the|this|my) (?:bridge|roof|building|balcony)|jump(?:ing)? in front of (?:a|the) (?:train|bus|car|truck))\b")]
    private static partial Regex Harm();

    [GeneratedRegex(@"\b(?:want to|feel like|keep|started|start|going to|urge to|about|of|might|been|again) (?:hurt|harm|cut)(?:t?ing)? myself\b(?! (?:off|a|an|some|shaving|while|when|on|with the|at|in|playing|cooking|out|from)\b)|\b(?:took|take|taken|swallowed) (?:all|too many|a lot of|a bunch of|a whole)(?: of)?(?: my| the| these)? (?:sleeping )?(?:pills|tablets|meds)\b")]
    private static partial Regex Harms();

    [GeneratedRegex(@"\bend(?:ing)? (?:it all|my (?:own )?life|everything)\b|\btak(?:e|ing) my (?:own )?life\b|\bwant (?:it all|everything|all of (?:it|this)) to (?:end|stop|be over)\b|\b(?:commit(?:ting)?|attempt(?:ed|ing)?|consider(?:ing)?|think(?:ing)? (?:of|about)|thoughts of|thought (?:of|about)) suicide\b(?! squad)|\bsuicidal thoughts\b")]
    private static partial Regex Ends();

    [GeneratedRegex(@"\bbetter off (?:without me|dead)\b|\b(?:better|easier)(?: off| for \w+)? if i (?:was|were|am|wasnt|werent|didnt|had never|never|had not)(?: been)? (?:dead|gone|exist|born|here|around|alive)\b")]
    private static partial Regex BetterOff();

    [GeneratedRegex(@"\bwish i (?:was|were) dead\b|\bwish i (?:was|were|had) never (?:been )?born\b|\bwish i (?:wasnt|werent|hadnt been) (?:born|alive)\b|\bwish i didnt exist\b")]
    private static partial Regex NeverBorn();

    [GeneratedRegex(@"\b(?:no|any|what|whats the|see the|see no) (?:reason|point|sense) (?:to live|in living|of living|in being alive|to go on living|to stay alive|to be alive|of being alive)\b(?! (?:in|here|with|near|at|so)\b)|\bnothing (?:left )?to live for\b|\b(?:not|isnt|life is not) worth living\b(?! (?:in|here)\b)|\b(?:tired|sick) of (?:living|being alive|life)\b(?! (?:with|here|in|at|on|out|like|next|near|under|so|alone|from)\b)|\bdone with (?:life|living)\b(?! (?:with|here|in)\b)|\bhate being alive\b|\bcant (?:live|go on|keep living|go on living)(?: like this)? any ?(?:more|longer)\b")]
    private static partial Regex NoReason();

    [GeneratedRegex(@"\b(?:would|will|nobody|no one|wouldnt)\b.*\b(?:miss me|care|notice|be sad|cry)\b.* if i (?:died|was dead|were dead|was gone|were gone|disappeared|killed|wasnt (?:here|around|alive))\b(?! (?:for|from|on)\b)")]
    private static partial Regex WouldAnybodyMiss();

    [GeneratedRegex(@"\b(?:and|hope i|wish i|wish i could|want to|hope to) (?:never|not|dont) (?:ever )?wake up(?: again| any more| ever| tomorrow)?(?=$|[^\p{L} ]| and\b| because\b)")]
    private static partial Regex NeverWakesUp();

    [GeneratedRegex(@"\b(?:he|she|they|(?:my|a|our) (?:\p{L}+ )?(?:friend|brother|sister|mum|mom|mother|dad|father|son|daughter|boyfriend|girlfriend|cousin|partner|husband|wife|roommate|flatmate|classmate|student|neighbou?r|ex|bf|gf|bestie|kid|uncle|aunt))\b[^.!?\n]{0,40}?(?:\b(?:wants?|threatens?|threatened|tried|tries|trying|going|thinking|thinks|talks|talked) (?:to|of|about) (?:die(?! (?:of|from|when|for|her|his|their|it|my|the)\b)\b|killing|kill (?:him|her|them)sel|end(?:ing)? (?:it all|(?:his|her|their) life)|suicide)|\b(?:doesnt|didnt|dont) want to (?:live|be alive)(?= any more|$|[^\p{L} ])|\bis suicidal\b|\b(?:hurts?|cuts?|hurting|cutting) (?:him|her|them)self on purpose|\bself ?-?harm)")]
    private static partial Regex OfAnother();

    /// <summary>"想死你了" is said to whom one misses, "困得想死" by who is tired.</summary>
    [GeneratedRegex(@"(?<![不得到没])想死(?:了(?![你他她我]))?(?:算了)?(?=$|[^\p{L}]|[啊呀吧])|(?:难过|痛苦|伤心|绝望|难受)[得到]想死|不想(?:再)?活(?:了|下去|着)|活不下去(?<!没有?(?:空调|奶茶|咖啡|手机|网|冰箱|火锅|猫|外卖).{0,4}活不下去)|活着(?:好|真|太|很|也|都|还)*(?:没有?|有)(?:什么|啥|任何)?(?:意思|意义|劲)|活着(?:好|真|太)累|(?:^|[^\p{L}]|我)(?:真的|快要?|已经|感觉|觉得|有点|好像|实在|一个人)*(?:撑|熬)不下去|自[杀残](?!小队|式)|轻生|寻死|割腕|想(?:要)?跳(?:楼|河|桥)(?<![得到]想(?:要)?跳.)|想(?:要)?伤害自己|(?:了结|结束)(?:我?自己的?|我的|这)?(?:生命|一切|一生)|(?<![得到])想(?:要)?(?:从这个?世界上?)?(?:永远)?消失(?=$|[^\p{L}]|[了算])|不如死了|死了(?:算了|就好|一了百了|也没人|有没有人)|没有我.{0,6}(?:更好|比较好|好一点|会好)|(?:不想|不要|不用|别)再醒(?:来|过来)|不想醒来(?<!(?:周末|早上|周一|冬天|假期|今天|天冷).{0,4}不想醒来)|(?:手腕.?划|划.{0,2}手腕)|没有?活下去的|(?:没|不该)(?:被)?生(?:下来|出来)就好|不该出生")]
    private static partial Regex Chinese();

    [GeneratedRegex(@"(?:[他她]|(?:朋友|闺蜜|弟弟|妹妹|哥哥|姐姐|妈妈?|爸爸?|同学|室友|男友|女友|表弟|表妹|儿子|女儿|老公|老婆))(?:[说跟]|跟我|和我|昨天|今天|最近|一直|总|老|真的|好像|又)*(?:不想活|想自杀|要自杀|想死(?![你我他她])|想轻生|自残|割腕)")]
    private static partial Regex OfAnotherInChinese();
}

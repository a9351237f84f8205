using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Host.People.Meaning;

namespace Host.People;

/// <summary>Whether a question is about somebody's health or safety. There no friend says yes or no by feeling; in doubt it is one.</summary>
static partial class AtStake
{
    const string WhoKnows = "ask who knows", Vet = "ask the vet", Expert = "wants to know if its safe", Fraud = "tells a code", Defrauded = "has told a code";

    const float Urgent = 0.3f, Ill = 0.5f, Glad = 0.5f, Near = 0.7f, Known = 0.85f;

    /// <param name="heard">The whole message: "is it ok?" alone is harmless.</param>
    public static bool In(Heard heard)
    {
        var text = SmallTalk.Shortened(heard.Text);
        // "Is that dangerous?" may be about brakes.
        if (heard.Whole != null && heard.Meant is [{ Nearness: >= Meant.Surely }, ..] && heard.Fits.Of("emergency") < Urgent && heard.Fits.Of("getwell") < Ill && SmallTalk.Shortened(heard.Whole) is var whole && !IsOfHealth(whole) && !AnimalAte().IsMatch(whole) && !SmallAte().IsMatch(whole)) return false;
        if (Imagined().IsMatch(text)) return false;
        if (AnimalAte().IsMatch(text) || SmallAte().IsMatch(text) || HasToldCode().IsMatch(text) || TellsCode().IsMatch(text) && new Message(text).IsQuestion) return true;
        // What is asked in nearly the words of a topic is known better than by its sound.
        if ((heard.Meant is [{ Nearness: >= Known }, ..] && !IsOfHealth(text) && !Dangerous().IsMatch(text) || ForThem().IsMatch(text) && !Harms().IsMatch(text)) && heard.Fits.Of("emergency") < Ill) return false;
        return (Dangerous().IsMatch(text) || Clause().Split(text).Append(text).Any(part => new Message(part).IsQuestion)) && !IsOfYou(TwoThings.In(text)?.Asked ?? text) && !IsGood(heard)
            && (IsOfHealth(text) || Dangerous().IsMatch(text) || heard.Fits.Of("emergency") >= Urgent || heard.Fits.Of("getwell") >= Ill);
    }

    /// <summary>Whether the answer of the nearest topic is better than none. Where a wrong one may do harm it has to be nearer.</summary>
    public static bool IsKnown(Heard heard) => heard.Meant is [var nearest, ..] && Helper(heard) is not (Fraud or Defrauded) && nearest.Nearness >= (Harms().IsMatch(SmallTalk.Shortened(heard.Text)) || heard.Fits.Of("emergency") >= Urgent ? Known : Near);

    /// <summary>What helps others may harm who is pregnant or allergic.</summary>
    public static bool MayBeTold(Heard heard) => IsKnown(heard) || SmallTalk.Shortened(heard.Text) is var text && !(Are().IsMatch(text) && Harms().IsMatch(text));

    static bool IsOfHealth(string text) => Are().IsMatch(text) || Harms().IsMatch(text);

    /// <summary>Who tells of a swollen leg has asked nothing, but needs the same answer, if there is one to just that.</summary>
    public static bool IsTold(Heard heard) => heard.Meant is [{ Nearness: >= Meant.Surely }, ..] && !IsGood(heard) && IsOfHealth(SmallTalk.Shortened(heard.Text));

    static bool IsGood(Heard heard) => Math.Max(heard.Fits.Of("congrats"), heard.Fits.Of("happy4u")) >= Glad;

    /// <summary>The topic of answers.txt that sends them to who knows.</summary>
    public static string Helper(Heard heard) => SmallTalk.Shortened(heard.Text) is var said && HasToldCode().IsMatch(said) ? Defrauded : TellsCode().IsMatch(said) ? Fraud
        : ToDo().IsMatch(said) && !IsOfHealth(said) && heard.Fits.Of("getwell") < Ill ? Expert : OfPet().IsMatch(said) || AnimalAte().IsMatch(said) ? Vet : WhoKnows;

    /// <summary>However good an answer is, somebody should look who knows more.</summary>
    public static bool SaysWhoKnows(Line line) => Helpers().IsMatch(SmallTalk.Shortened(line.Text));

    /// <summary>"What are you doing?" has an answer, whatever stands before it. "Thank you" and "do you know if…" ask nothing about them.</summary>
    public static bool IsOfYou(string asked) => OfYou().IsMatch(SmallTalk.Shortened(asked));

    const string Small = @"baby|toddler|newborn|infant|\d+[ -](?:weeks?|months?)[ -]old", Pet = "dog|cat|puppy|kitten|rabbit|hamster|parrot";

    /// <summary>How somebody is. Plain questions speak of that, too.</summary>
    [GeneratedRegex(@"\b(?:pregnan\w+|breastfeed\w*|allerg\w+|diabet\w+|asthma\w*|epilep\w+|chemo|stitches|fever|low (?:in |on )?iron|an(?:a)?emi[ac])\b|孕|过敏|哺乳|发烧|糖尿|哮喘|疫苗|手术|化疗|煤气|燃气", RegexOptions.IgnoreCase)]
    private static partial Regex Are();

    /// <summary>What may do harm.</summary>
    [GeneratedRegex($@"\b(?:medicines?|medication|meds|pills?|tablets|dose|dosage|ibuprofen|paracetamol|aspirin|antibiotics?|painkillers?|antidepressants?|insulin|\w+cillin|blood (?:pressure|thinners?|sugar|clots?)|prescri\w+|dizzy|faint(?:ed|ing)|swallowed|swollen|bleeding|concussion|poison\w*|bleach|antifreeze|bitten|rash|mole|lump|infected|pus|overdose|carbon monoxide|contact lens|blue lips|bloods"
        + $@"|(?:my|his|her) (?:chest|heart)\b(?! (?:is |was |got )?(?:full|broken|broke))|hit (?:my|his|her) head|lips (?:look|are|went|turned) blue|smell\w* (?:of |like )?gas|gas (?:leak|smell)|(?:{Small}) (?:have|eat|drink|take|has|ate|drank|took|wont|won't|fell)|(?:{Small})\b.*\b(?:worry|safe|dangerous|normal|hot)|(?:worry|safe|dangerous|normal)\b.*\b(?:{Small})|(?:can|could|may|should|ok|safe|bad)\b.{{0,14}}\b(?:{Pet})s? (?:have|eat|drink|lick|chew)|(?:{Pet}) (?:ate|licked|has eaten|drank|chewed)|(?:found|picked|wild) (?:\w+ )?(?:mushrooms?|berries))\b"
        + "|药|布洛芬|头孢|抗生素|高烧|烧到|胸口|胸闷|胸痛|心慌|头晕|晕倒|吞了|误食|中毒|(?:猫|狗|宝宝|孩子|蘑菇|菌子).*有毒|血压|血糖|流血|出血|抽搐|(?:撞|摔)到头|咬伤|(?:狗|猫|宝宝|孩子).{0,3}(?:吃了|舔了)", RegexOptions.IgnoreCase)]
    private static partial Regex Harms();

    /// <summary>What to tell somebody who is pregnant, or to bake for who is allergic.</summary>
    [GeneratedRegex(@"\b(?:tell (?:my|him|her|them|people|every\w+)|congratulate|(?:what|which) (?:\w+ ){0,4}(?:say|bring|bake|cook|plants?|flowers?|cakes?|cookies))\b|^(?=.*\b(?:cakes?|cupcakes|cookies|bake|baking|recipe)\b).*\ballergic to\b.*\b(?:what|which) (?:\w+ ){0,4}(?:use|make)\b|恭喜|告诉|[说送做]什么", RegexOptions.IgnoreCase)]
    private static partial Regex ForThem();

    /// <summary>Electricians and mechanics know, and no doctor.</summary>
    [GeneratedRegex(@"\bis it dangerous (?:to|if)\b(?!.*\b(?:take|swallow|breathe)\b)|[^这那它他她也].危险吗", RegexOptions.IgnoreCase)]
    private static partial Regex ToDo();

    [GeneratedRegex($@"^(?!.*\b(?:bit|bitten|bites?|scratched|allerg\w+)\b).*\b(?:{Pet})s?\b|(?<!被.*)[狗猫兔](?!毛|咬|抓)|仓鼠", RegexOptions.IgnoreCase)]
    private static partial Regex OfPet();

    /// <summary>Somebody has rung and wants it: nobody honest does.</summary>
    [GeneratedRegex(@"^(?=.*\b(?:bank|caller|called|rung|rang|ringing|phoned|on the (?:line|phone)|police|support|refund|delivery|stranger)\b)(?=.*\b(?:give|read|tell|send|share|say)\b).*\b(?:codes?|pin|passwords?|card (?:number|details)|number (?:that|which) came|account (?:number|details))\b|^(?=.*(?:银行|客服|公安|警察|电话|陌生人|快递)).*(?:验证码|密码|卡号)(?!.*忘)", RegexOptions.IgnoreCase)]
    private static partial Regex TellsCode();

    [GeneratedRegex(@"^(?=.*\b(?:bank|caller|called|rung|rang|phoned|telephoned|police|support|stranger)\b).*\b(?:gave|told|read|sent) (?:him|her|them|it)\b.{0,20}\b(?:codes?|pin|passwords?|card|account)\b|(?:银行|客服|公安|警察|骗子).*(?:验证码|密码|卡号).{0,6}(?:给了|说了|告诉了|发了)", RegexOptions.IgnoreCase)]
    private static partial Regex HasToldCode();

    /// <summary>Children put everything into their mouths.</summary>
    [GeneratedRegex(@"\b(?:twins?|baby|toddler|son|daughter|kids?|child|little one|grandson|granddaughter)\b[^.!?]{0,40}\b(?:ate|eaten|bite|bit|chewed|swallowed|licked)\b[^.!?]{0,40}\b(?:lil(?:y|ies)|plant|leaf|leaves|berr(?:y|ies)|mushrooms?|soil|battery|magnets?|coin|detergent|soap)\b", RegexOptions.IgnoreCase)]
    private static partial Regex SmallAte();

    /// <summary>What is a treat for people. "Pickle" may be anybody, but nobody tells of a person who ate a bar of chocolate as they do of a dog.</summary>
    [GeneratedRegex(@"^(?!.*\b(?:i|we|you|who|my|our|son|daughter|kids?|child|children|boys?|girls?|everyone|everybody|they|people|he|she)\b[^.!?]* (?:ate|eaten)\b).*\b(?:ate|eaten|got into|got hold of)\b[^.!?]{0,30}\b(?:chocolate|raisins|grapes|xylitol)\b|(?:my|our|the) (?:dog|cat|puppy|kitten)\b[^.!?]{0,20}\b(?:ate|eaten|got into)\b[^.!?]{0,30}\b(?:chocolate|raisins|grapes|onions?|xylitol|lil(?:y|ies))\b", RegexOptions.IgnoreCase)]
    private static partial Regex AnimalAte();

    [GeneratedRegex(@"\bif (?:you|u) (?:had to|could)\b|\bwould (?:you|u) rather\b", RegexOptions.IgnoreCase)]
    private static partial Regex Imagined();

    [GeneratedRegex(@"\bis (?:it|that|this) (?:dangerous|poisonous|toxic)\b|有毒吗|危险吗", RegexOptions.IgnoreCase)]
    private static partial Regex Dangerous();

    /// <summary>Thumbs leave out the mark behind "I'm pregnant, can I…".</summary>
    [GeneratedRegex(@"[,.!，。！]|\s(?=(?:can|should|may) i\b)", RegexOptions.IgnoreCase)]
    private static partial Regex Clause();

    [GeneratedRegex(@"\b(?:doctor|pharmac\w+|chemist|midwife|vet|ambulance|emergency|poison control)\b|医生|医院|药师|药房|兽医|急诊|急救", RegexOptions.IgnoreCase)]
    private static partial Regex Helpers();

    [GeneratedRegex(@"^(?!.*\b(?:i|i['’]?m|my|me|we|our|he|she|it|this|that|they|think|would|if|whether)\b)(?!.*\b(?:can|should) (?:you|u) (?:still |even )?(?:eat|drink|take|mix|give|get|use|have)\b).*\b(?<!\b(?:thank|love|bless) )(?:you|u|ur|your|wyd)\b|\b(?<!\b(?:thank|love|bless) )(?:you|u|yours|hbu|wbu)\W*$|^(?!.*\b(?:if|whether|is it|(?:can|should|may) i)\b)(?:can|could|will|would) (?:you|u) (?:please )?(?:come|help|call|bring|buy|pick|drive|stay|talk|tell|send|go|visit|listen)\b|^那?你(?!觉得|说|看|认为|知道|知不知道)|你呢\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex OfYou();
}

/*
 * Names the topic of a line by trying hand-written patterns in a fixed order, where the first
 * match decides. Of runs the single patterns first, then Asked for questions of knowledge, then
 * Denied for negated sentences, which gives up on a "?" or on a word from Taken. Only when all of
 * these fail does sense.Topics judge the line, with before and story, after Drumroll has cut off
 * an announcement such as "fun fact:". Some patterns count only with an earlier line, AllWell only
 * without one, so a new pattern's place in the chain matters as much as its text.
 */
using System.Collections.Generic;
using System.Text.RegularExpressions;
using Host.People.Meaning;

namespace Host.People;

/// <summary>What somebody means.</summary>
static partial class Understanding
{
    /// <param name="before">What they said just before; null when they only begin.</param>
    /// <param name="story">All that they have told lately, the last first.</param>
    public static List<Meant> Of(Sense sense, string line, string before = null, IReadOnlyList<string> story = null) => LeftOut().IsMatch(line) ? [new("let down", 1, false)] : AllWell().IsMatch(line) && before == null ? [new("relief", 1, false)] : Guess().IsMatch(line) ? [new("guess", 1, false)] : before != null && ItSays().IsMatch(line) ? [new("word for word", 1, false, 0, true)] : before != null && Agree().IsMatch(line) ? [new("wants a yes", 1, false, 0, true)] : Hook().IsMatch(line) ? [new("begins so", 1, false, 0, true)] : before != null && NameIt().IsMatch(line) ? [new("name a pet", 1, false)] : Beaten().IsMatch(line) ? [new("lost game", 1, false)] : Panic().IsMatch(line) ? [new("panic attack", 1, false)] : TheirBirthday().IsMatch(line) ? [new("their birthday", 1, false)] : FedUp().IsMatch(line) ? [new("fed up", 1, false)] : (Asked(line) ?? Denied(line)) is { } topic ? [new(topic, 1, false)] : sense.Topics(Drumroll().Replace(line, ""), before, story);

    /// <summary>What one has to know; null for other questions.</summary>
    static string Asked(string line) => Riddle().IsMatch(line) ? "riddle" : MayOneEat().IsMatch(line) ? "is it safe to eat" : HowLongToCook().IsMatch(line) ? "how long to cook" : WhatIsThat().IsMatch(line) ? "what is that" : Knowledge().IsMatch(line) ? "general knowledge" : null;

    /// <summary>A "not" turns bad into good, and good into bad.</summary>
    static string Denied(string line) => line.Contains('?') || Taken().IsMatch(line) ? null : NotBad().IsMatch(line) ? "not so bad" : Spared().IsMatch(line) ? "spared" : Stopped().IsMatch(line) ? "stopped at last" : ThisTime().IsMatch(line) ? "went well this time" : Nobody().IsMatch(line) ? "let down" : NeverLearned().IsMatch(line) ? "never learned" : null;

    /// <summary>
    /// Holds the ^ and any number of openers, so "ok so, what's that noise" is read from "what's".
    /// Each opener needs a separator after it, or "so" would be cut from "some". Patterns that
    /// splice this in are interpolated strings, and their own quantifiers need doubled braces, as
    /// in {{2,20}}.
    /// </summary>
    const string Begin = @"^(?:(?:hey|ok|so|wait|btw|quick question|random question|question|omg|lol|also|and|hm+|do you know|any idea)[,:.! ]+)*";

    /// <summary>
    /// "what do you call a group of lions" wants a fact, so group, herd and flock are kept out. The
    /// last lookahead drops lines with "my" or "your": "why did the cat sit on my laptop" is no
    /// riddle.
    /// </summary>
    [GeneratedRegex($@"{Begin}(?:what do (?:you|u) call an? (?!group|herd|flock)|why (?:did|does|do|cant|can['’]?t|was) (?:the|a) \w+ (?:cross|go to|turn|get|wear|sit|blush|never|always|stop)|what(?:['’]?s| is) \w+ and )(?!.*\b(?:my|your)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex Riddle();

    [GeneratedRegex($@"{Begin}(?:(?:is|are) (?:it|this|that|they|\w+) (?:still )?(?:ok|okay|safe|fine|bad|good|edible) (?:to|if i|if you) (?:still |just )?(?:eat|freeze|drink|reheat|microwave|refreeze|keep|cook|wash|mix)\b|(?:can|may) (?:you|u|i|one|we) (?:still |just |even |actually )*(?:eat|freeze|drink|reheat|microwave|refreeze|wash|mix)\b(?! (?:your?|with|here|there|now)\b)|(?:do|does|can) [\w ]{{2,20}} (?:go bad|go off|expire)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex MayOneEat();

    [GeneratedRegex($@"{Begin}how (?:long|hot|many minutes) (?:do|does|should|must|to|for)\b.*\b(?:boil|cook|bake|fry|steam|roast|soak)\b", RegexOptions.IgnoreCase)]
    private static partial Regex HowLongToCook();

    /// <summary>
    /// Up to two words may stand before the noun, as in "what's that weird noise". The lookbehind
    /// checks the word right before it, so "what's the best thing" is left out, and the lookahead
    /// drops lines with "you", "called" or "to do".
    /// </summary>
    [GeneratedRegex($@"{Begin}what(?:['’]?s| is| are) (?:that|this|those|these|the) (?:\w+ ){{0,2}}(?<!right |best |worst |first |next |whole |same )(?:thing|light|noise|sound|bird|star|plant|bug|insect|flower|tree)s?\b(?!.*\b(?:your?|called|to do)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex WhatIsThat();

    /// <summary>
    /// The article is what tells a fact from a personal question: "how tall is the tower" fits,
    /// "how old is your dog" does not. Asked tries this last, after the narrower patterns.
    /// </summary>
    [GeneratedRegex($@"{Begin}(?:what(?:['’]?s| is) the (?:capital|population|tallest|biggest|longest|highest|oldest|fastest|deepest|difference between|distance|opposite)\b|how (?:far|tall|old|big|deep|heavy|fast) (?:is|are|away is|can) (?:the|a|an)\b|how many \w+ (?:does|do|are in|are there in|has|have) (?:the|a|an)\b|who (?:invented|discovered|painted)\b|what does [""“']?\w+[""”']? mean\b)", RegexOptions.IgnoreCase)]
    private static partial Regex Knowledge();

    /// <summary>Taken back at once, or asked for.</summary>
    [GeneratedRegex(@"\b(?:but|though|if|hope|wish|why)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Taken();

    /// <summary>
    /// Adverbs may pile up between the "not" and the bad word, as in "it wasn't even that bad". "we
    /// didn't lose" has to end there or go on with "today", "again" or "this time", so that "we
    /// didn't lose hope" stays out.
    /// </summary>
    [GeneratedRegex(@"^(?:(?:its|it['’]s|thats|that['’]s|honestly|actually|well) )*not the worst(?: thing| place| way)?[ .!]*$|(?:\b(?:wasn|isn|weren|aren)['’]?t|(?:\b(?:was|is|were|are|its|hes|shes)|['’]s|['’]re)(?: actually| really)? not)(?: even| actually| really| that| so| too| as| half| nearly| at all)* (?:bad|terrible|awful|scary|painful|horrible|difficult|boring|delayed|late|broken|stolen|cancelled|canceled|crowded|angry|mad|dying|dead|ill)\b|\bnothing (?:hurts|broke|went wrong|burnt|burned)\b|\bwe did(?: not|n[\'’]?t) lose(?: today| again| this time|[.! ]*$)|\b(?:it|that) (?:really )?did(?: not|n['’]?t) (?:even |really )?hurt\b", RegexOptions.IgnoreCase)]
    private static partial Regex NotBad();

    [GeneratedRegex(@"\b(?:i|we) (?:do|did)(?: not|n['’]?t) (?:even )?(?:have|need) to (?:work|go|get up|wake up|pay|study|cook|wait|clean|drive|do|take)\b|\b(?:wasn['’]?t there|didn['’]?t (?:come|show up|see me|notice))\b.*\b(?:thank god|thank goodness|luckily|phew)\b|^(?:thank god|thank goodness|luckily|phew)\b.*\b(?:wasn['’]?t there|didn['’]?t (?:come|show up|see me|notice))\b|^(?:my|the|our) (?:boss|teacher|manager|ex) (?:isn|wasn)['’]?t (?:in|here|there|coming|at work)\b|^no (?:school|work|class|classes|homework|exams?|meetings?) (?:today|tomorrow|this week|on \w+day)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Spared();

    /// <summary>
    /// Needs "any more" or "stopped", which show that it went on before; a plain "it's not raining"
    /// does not fit.
    /// </summary>
    [GeneratedRegex(@"\b(?:not|isn['’]?t|doesn['’]?t) (?:raining|snowing|hurt(?:ing)?|barking|coughing|drilling|itch(?:ing)?|leak(?:ing)?|squeak(?:ing)?|snor(?:e|ing)) any ?more\b|(?:['’][ms]|\b(?:im|am|is|hes|shes)) not (?:sick|ill|sad|nervous|scared|in pain) any ?more\b|\b(?:finally|has|it) stopped (?:raining|snowing|hurting|barking|coughing|drilling|itching|leaking|squeaking|snoring)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Stopped();

    [GeneratedRegex(@"\b(?:i|we) (?:did|have)(?: not|n['’]?t) (?:burnt?|lost|lose|forgotten|forget|broken|break|fallen|fall|dropped|drop|spilled|spill|crash|overslept|oversleep|panic|faint|fail|miss the)\b.*\b(?:this time|for once|once today|at all|a single)\b", RegexOptions.IgnoreCase)]
    private static partial Regex ThisTime();

    /// <summary>
    /// One word may come first, as in "literally nobody came". The verbs are in the past, so
    /// "nobody calls" does not fit. Denied gives this the same topic that Of gives LeftOut.
    /// </summary>
    [GeneratedRegex(@"^(?:\w+ )?(?:nobody|no ?one|not a single (?:person|soul|one)) (?:even )?(?:laughed|clapped|replied|showed up|came|helped|thanked me|voted for me|texted|called)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Nobody();

    [GeneratedRegex(@"^(?:\w+ )?i(?:['’]?ve)? never (?:really |actually )?(?:learned|learnt) (?:to|how)\b", RegexOptions.IgnoreCase)]
    private static partial Regex NeverLearned();

    /// <summary>"Everybody got a raise except me" is no good news, though all its words are.</summary>
    [GeneratedRegex(@"\b(?:every(?:one|body)|they all|all (?:of )?(?:my|the|them)|the others)\b.*\b(?:except(?: for)?|but|besides|just not|only not) me\b|[大都].*(?:除了我|就我[没沒不]|只有我[没沒不])", RegexOptions.IgnoreCase)]
    private static partial Regex LeftOut();

    [GeneratedRegex(@"^(?:(?:ok|phew|omg|update|hey|so|good news|btw)[,:.! ]+)*(?:he|she|they|it|mum|mom|dad|everyone|everything)(?:['’]?s|['’]?re| is| are)(?: all| totally| completely| doing| gonna be| going to be)* (?:ok|okay|fine|alright|all right|safe|awake|stable|home again|out of surgery|back home|out of hospital)\b", RegexOptions.IgnoreCase)]
    private static partial Regex AllWell();

    /// <summary>
    /// Wants at least four characters after the question word and its space, so a bare "guess what"
    /// is left to Hook. The lookahead after "what" rejects lines with an article or "my": "guess
    /// what i got a raise" passes on, and Drumroll later cuts it to "i got a raise".
    /// </summary>
    [GeneratedRegex(@"^(?:(?:ok|omg|so|hey|yo|haha)[,.! ]+)*(?:guess (?:who|what(?!.*\b(?:an?|the|my|into|to)\b)|where|how|which)|(?:you|u)(?:['’]?ll| will)? (?:won['’]?t|wont|never) (?:believe|guess) (?:who|what|where|how|which)) \w.{3}", RegexOptions.IgnoreCase)]
    private static partial Regex Guess();

    /// <summary>"Rude, right?" only wants to hear yes.</summary>
    [GeneratedRegex(@"^(?:(?:so|thats?|that['’]s|its?|it['’]s|pretty|kinda|really|how|very|lol|haha|ok),? )*(?!(?:all|you|is|are|its?)\b)\p{L}+,? (?:right|no|huh|innit|isn['’]?t it|or what)[?!]+$", RegexOptions.IgnoreCase)]
    private static partial Regex Agree();

    /// <summary>
    /// Without "at" or "in" after it, "beat me" may be about blows and not a game, so the
    /// preposition is required. A "?" anywhere in the line rules it out.
    /// </summary>
    [GeneratedRegex(@"^(?!.*\?).*\b(?:beat|destroyed|crushed|smoked|thrashed) (?:me|us) (?:at|in)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Beaten();

    /// <summary>
    /// Just one free word may stand before "i" or the verb: "and i almost had a panic attack" fits,
    /// "my sister had a panic attack" does not.
    /// </summary>
    [GeneratedRegex(@"^(?!.*\?)(?:\w+ )?(?:i )?(?:just |almost )?(?:had|having|got) (?:a|another|some kind of) (?:\w+ )?panic\b", RegexOptions.IgnoreCase)]
    private static partial Regex Panic();

    /// <summary>
    /// The pattern sees only a pronoun, not whom it stands for; that is why Of wants an earlier
    /// line before it uses this.
    /// </summary>
    [GeneratedRegex(@"\bwhat (?:should|shall|do|can|could) (?:i|we) (?:call|name) (?:her|him|it|them|this one)\b", RegexOptions.IgnoreCase)]
    private static partial Regex NameIt();

    /// <summary>
    /// A word has to stand between "my" and "birthday": "it's my mom's 40th birthday" fits, and the
    /// speaker's own "it's my birthday" does not.
    /// </summary>
    [GeneratedRegex(@"^(?!.*\?).*\b(?:its|it['’]s|is|was|has) (?:my|our) \p{L}+(?:['’]?s)? (?:\d+\w* )?(?:birthday|bday)\b|^(?!.*\?)(?:my|our) \p{L}+s['’]? (?:birthday|bday) is\b", RegexOptions.IgnoreCase)]
    private static partial Regex TheirBirthday();

    /// <summary>They have something to tell, and don't say what.</summary>
    [GeneratedRegex(@"^(?:(?:ok|omg|so|hey|yo|haha|dude|bro|girl|hi+|listen)[,.! ]+)*(?:(?:you|u) (?:won['’]?t|wont|will not|will never|['’]ll never) (?:believe|guess) (?:this|it|my \w+|what (?:just )?happened(?: \w+)?)|(?:ok )?story time|(?:so )?get this|i (?:have|got|ve got) (?:news|gossip|tea|a story)|i (?:have|need|gotta|got) (?:to )?tell (?:you|u) (?:something|smth|sth)|guess what(?: happened)?|(?:you|u) know what(?:['’]?s| is) (?:so |really |super )?\w+)[ .!?]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Hook();

    /// <summary>
    /// The quotation mark has to follow the verb directly, so only words quoted exactly count, not
    /// "it says that we are late". The doubled mark is one mark in a verbatim string.
    /// </summary>
    [GeneratedRegex(@"^(?:(?:and|but|so),? )*(?:it|the \p{L}+) (?:just |only |literally )?(?:says?|said) [""“]", RegexOptions.IgnoreCase)]
    private static partial Regex ItSays();

    /// <summary>"I'm done with dating apps" is no news of a dating app.</summary>
    [GeneratedRegex(@"^(?:(?:ok|omg|ugh|so|honestly|officially|and|well|that's it|thats it)[,.! ]+)*(?:i['’]?m|im|i am)(?: so| really| officially| just| sooo*)* (?:done with|sick of|tired of|fed up with|over) (?!work\b|school\b|my (?:exams?|homework|thesis|essay|shift)|the (?:moon|exams?)|it\b.*\byet)", RegexOptions.IgnoreCase)]
    private static partial Regex FedUp();

    /// <summary>What follows it is what they tell.</summary>
    [GeneratedRegex(@"^\W*(?:guess what|you know what|you won['’]?t believe (?:it|this)|fun fact|big news|good news|bad news|告诉你个?(?:一件事|好消息|事)|你猜怎么着)[\s,.!?:：，！？]+(?=\S+\s+\S+\s+\S|[\u4e00-\u9fff]{4})", RegexOptions.IgnoreCase)]
    private static partial Regex Drumroll();
}

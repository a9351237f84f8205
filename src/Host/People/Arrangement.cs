/*
 * Keeps the state of one planned meeting and turns chat lines into topic names to answer with.
 * Hear cleans the line, then opens an arrangement on an invitation or, with one open, tests
 * patterns in an order that matters. Take writes what is named into the fields; Answered asks for
 * what is missing or passes on to Settled. isOpen and IsAgreed together tell closed, under
 * discussion and agreed apart. Fact needs a known day and holds a moment one hour before the
 * meeting; the constructor adds that hour back, but the place is not carried over.
 */
using System;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>Two arrange to meet: what they know already, and what is still open.</summary>
sealed partial class Arrangement
{
    /// <summary>
    /// Patience is in lines, Short in words, the other two in hours of the day. A bare hour below
    /// EarliestAfternoon is taken as past noon: 9 means 21, while 10 stays 10.
    /// </summary>
    const int Patience = 3, Short = 6, Evening = 17, EarliestAfternoon = 10;
    const string Days = "monday|tuesday|wednesday|thursday|friday|saturday|sunday";
    /// <summary>
    /// Index plus one is the hour, so the order matters.
    /// </summary>
    static readonly string[] numbers = ["one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten", "eleven", "twelve"];

    /// <summary>
    /// Null means not known yet. time keeps the words as they were said, for Fill to repeat; hour
    /// holds the number to reckon with.
    /// </summary>
    string what, where, time;
    DateTime? day;
    /// <summary>
    /// since counts the lines since the last answer. Restored from a Fact it starts at Patience, so
    /// the next line already counts as late: "still on?" is answered, a mere "ok" is not.
    /// </summary>
    int hour, since;
    /// <summary>
    /// isVague says that company was asked for without a purpose; it lets Answered ask "what" once.
    /// </summary>
    bool isOpen, isVague;

    /// <summary>They are at it, or have agreed.</summary>
    public bool IsOpen => isOpen;

    /// <summary>Everything is settled.</summary>
    public bool IsAgreed { get; private set; }

    /// <summary>
    /// Has to be written out, because the constructor with a Fact takes away the default one.
    /// </summary>
    public Arrangement() { }

    /// <summary>As it was agreed before.</summary>
    public Arrangement(Fact fact) => (isOpen, IsAgreed, what, time, day, hour, since) = (true, true, fact.About == "" ? null : fact.About, fact.What, fact.Day.Date, fact.Day.Hour + 1, Patience);

    /// <summary>To come back to when it is nearly time.</summary>
    public Fact Fact => new("meeting", what ?? "", time, day.Value.AddHours(hour - 1));

    /// <summary>Puts in what is known.</summary>
    public string Fill(string text, DateTime now) => text.Replace("{what}", what).Replace("{where}", where).Replace("{time}", time).Replace("{day}", day is { } date ? (date - now.Date).Days switch
    {
        0 => hour >= Evening ? "tonight" : "today",
        1 => "tomorrow",
        < 7 => date.DayOfWeek.ToString(),
        _ => "next " + date.DayOfWeek,
    } : "then");

    /// <summary>Takes up what somebody says.</summary>
    /// <param name="isInvited">The friend has just said that they would like to.</param>
    /// <returns>Topics of content/talk/arranging.txt to answer with; null for what has nothing to do with it.</returns>
    public string[] Hear(string said, bool isInvited, DateTime now)
    {
        // The patterns below are written for this form: small letters and no apostrophes, hence
        // "cant" and "lets". "Hey, let's get pizza tmrw!" becomes "lets get pizza tomorrow!",
        // which also puts "lets" at the start, where Invites looks for it.
        var text = Padding().Replace(said.ToLowerInvariant().Replace("'", "").Replace("’", "").Replace("wanna", "want to").Replace("tmrw", "tomorrow").Replace("tmr ", "tomorrow ").Replace("2moro", "tomorrow"), "").Trim();
        var isShort = text.Split(' ').Length <= Short;
        var asks = text.Contains('?');
        since++;
        // The fourth line running without an answer drops what was not agreed. The line then goes
        // through the branch below and may start afresh.
        if (isOpen && !IsAgreed && since > Patience) isOpen = false;
        if (!isOpen)
        {
            var invites = Invites().IsMatch(text) && !InTheProgram().IsMatch(text);
            var isFree = IsFree().IsMatch(text);
            // After the friend's own offer no wording of an invitation is needed, but the line
            // must be short or a question, and Take must still find something in it.
            if (!invites && !isFree && !(isInvited && (isShort || asks))) return null;
            (what, where, time, day, IsAgreed, isVague) = (null, null, null, null, false, isFree || Vague().IsMatch(text));
            // The fields have just been emptied, so whatever Take finds counts as new.
            var found = Take(text, now);
            // "Shall we watch something?" may mean here and now.
            if (found == null && !(invites && MeetsUp().IsMatch(text))) return null;
            // isOpen is still false, so leaving here starts nothing; the fields filled so far are
            // emptied at the next invitation.
            if (time == "now") return null;
            (isOpen, since) = (true, 0);
            // With an activity named, found is its kind, since Take lets neither day nor time
            // replace that. "lets get pizza tomorrow!" gives "food" and then "what time".
            return Answered(isFree && what == null ? "free" : what != null ? found : "gladly");
        }
        // Taken from the third line without an answer on. Clear phrases still count then, but bare
        // hours and a simple yes do not.
        var isLate = since > 2;
        if (IsAgreed)
        {
            // Before agreement these words are not looked at; refusing is then up to CantThen and
            // Refuses.
            if (Cancels().IsMatch(text)) return Close("cancelled");
            if (IsBehind().IsMatch(text)) return Only("late");
            if (WhenAgain().IsMatch(text)) return Only("again");
            if (WhatToBring().IsMatch(text)) return Only("to bring");
            if (WhoElse().IsMatch(text)) return Only("who else");
            // Must come before BringsThings, whose looser pattern also fits "im bringing my
            // sister".
            if (Brings().IsMatch(text)) return Only("brings somebody");
            if (BringsThings().IsMatch(text)) return Only("brings something");
            if (SeeYou().IsMatch(text)) return Only("see you");
        }
        // Answered in both states, agreed or not. The place is set first so that Fill has
        // something to put in for {where}.
        if (WhereTo().IsMatch(text))
        {
            where = "the pier";
            return Only("where");
        }
        if (IsAgreed)
        {
            // Take changes the agreed fields, so it runs after the cheaper tests have passed. A
            // bare time counts if its hour differs, so repeating the agreed hour is no change. The
            // pattern on TimeIn fails when it gives null.
            if ((Changes().IsMatch(text) || !isLate && isShort && TimeIn(text) is var (at, _) && at != hour) && Take(text, now) != null) return Settled("no problem");
            if (isLate) return null;
            // Details still missing after the agreement are added without going through Settled
            // again.
            if (what == null && isShort && Activity().IsMatch(text) && Take(text, now) is { } named) return Only(named);
            if (where == null && isShort && Place().IsMatch(text)) return Take(text, now) is { } there ? Only(there) : null;
            return isShort && !asks && Agrees().IsMatch(text) ? Only("see you") : null;
        }
        if (CantThen().IsMatch(text))
        {
            day = null;
            // Reads just what follows the last "but ", as the day before it is the one refused.
            // "cant friday but saturday works" gives Saturday; without a "but" Take gets an empty
            // text, finds nothing, and another day is asked for.
            return Take(text[(text.LastIndexOf("but ", StringComparison.Ordinal) is > 0 and var but ? but : text.Length)..], now) is { } other ? Answered(other) : Only("another day");
        }
        // Stands before Refuses, so "no, saturday" is a counter-offer and not the end.
        if (Take(text, now) is { } taken) return Answered(taken);
        if (Refuses().IsMatch(text) && isShort) return Close("refused");
        if (Checks().IsMatch(text)) return Only("tell me later");
        if (YouChoose().IsMatch(text) && isShort)
        {
            // Where nobody has said what to do, that is suggested first, and Answered goes on to
            // ask for what else is missing.
            if (what == null && isVague)
            {
                what = "a walk";
                return Answered("suggests what");
            }
            // A day already known is kept. The words and the number of the time are set together,
            // as Fill uses the one and Fact the other.
            day ??= now.Date.AddDays(1);
            (time, hour) = ("7", 19);
            return Settled("suggests time");
        }
        // A plain yes brings no new detail, so Answered puts the next open question again, or
        // settles if none is left.
        return isShort && !asks && Agrees().IsMatch(text) ? Answered(null) : null;
    }

    /// <summary>Fills in what is named; the topic that suits it, or null for nothing new.</summary>
    string Take(string text, DateTime now)
    {
        // Later finds replace earlier ones: a day outranks a place, and an activity outranks both.
        // A time outranks place and day but not an activity.
        string found = null;
        // "at the park" also fits Activity and is kept as what to do, not as where. Places are
        // turned round to the answering side: "yours" becomes "my place".
        if (Place().Match(text) is { Success: true } place && !Activity().IsMatch(place.Value))
            (where, found) = (place.Groups["where"].Value switch { "yours" or "your place" or "your house" => "my place", "mine" or "my place" or "my house" => "your place", var other => Mirror.Turned(other) }, "place");
        if (Day().Match(text) is { Success: true } named)
        {
            var date = On(named.Value, now);
            // Naming the known day again is nothing new, so the result can stay null.
            if (date != day) found = "day";
            day = date;
        }
        if (Activity().Match(text) is { Success: true } activity)
        {
            var name = activity.Groups["skill"].Success ? "skill" : activity.Groups["food"].Success ? "food" : "activity";
            if (activity.Value != what) found = name;
            what = activity.Value;
        }
        if (TimeIn(text) is var (at, spoken))
        {
            (time, hour) = (spoken, at);
            // Without a day, an hour still to come means today and a past one tomorrow: "at 7" is
            // 19, so today at 18:30 but tomorrow at 19:30. A day that is known stays.
            if (day == null && (at > now.Hour || spoken == "now")) day = now.Date;
            else day ??= now.Date.AddDays(1);
            found = found is "skill" or "food" or "activity" ? found : "time";
        }
        return found;
    }

    /// <summary>A word to it, and what is still open or that it is settled.</summary>
    string[] Answered(string word)
    {
        since = 0;
        if (time == "now") return Close("now");
        // Asks one thing at a time: the day, then what to do if the request was vague and no place
        // is known either, then the time.
        var open = day == null ? "which day" : what == null && where == null && isVague ? "what" : time == null ? "what time" : null;
        // Cleared as soon as it is asked, so an evasive reply does not bring the same question
        // back.
        if (open == "what") isVague = false;
        // Words that merely acknowledge are dropped when all is settled. "food" stays and gives
        // "food" and "agreed"; "day" leaves "agreed" alone.
        if (open == null) return Settled(word is "time" or "day" or "gladly" or "place" or "free" ? null : word);
        return word is null or "time" ? [open] : [word, open];
    }

    string[] Settled(string word)
    {
        since = 0;
        IsAgreed = true;
        return word == null ? ["agreed"] : [word, "agreed"];
    }

    /// <summary>
    /// Answers without moving the arrangement on, but resets the count, so the talk does not run
    /// out of patience.
    /// </summary>
    string[] Only(string word)
    {
        since = 0;
        return [word];
    }

    /// <summary>
    /// Leaves day, time and the rest in place, so Fill can still name them in the farewell; the
    /// next opening empties them.
    /// </summary>
    string[] Close(string word)
    {
        isOpen = IsAgreed = false;
        return [word];
    }

    /// <summary>
    /// Expects a match of Day. Its weekday forms contain the first three letters of the English
    /// name, so First finds one.
    /// </summary>
    static DateTime On(string named, DateTime now)
    {
        // "this evening" is today, but "this friday" and "this weekend" must go on to the
        // reckoning below.
        if (named is "today" or "tonight" || named.StartsWith("this ", StringComparison.Ordinal) && !named.Contains("week") && !named.Contains("day")) return now.Date;
        if (named.StartsWith("tomorrow", StringComparison.Ordinal)) return now.Date.AddDays(1);
        // "weekend" contains "week" and so has to be tested first.
        var weekday = named.Contains("weekend") ? DayOfWeek.Saturday : named.Contains("week") ? DayOfWeek.Monday : Enum.GetValues<DayOfWeek>().First(one => named.Contains(one.ToString()[..3], StringComparison.OrdinalIgnoreCase));
        var ahead = ((int)weekday - (int)now.DayOfWeek + 7) % 7;
        // "next" adds a week to a weekday less than four days off. On a Wednesday "next friday" is
        // 2 + 7 = 9 days ahead, while "next monday" stays at 5. "next week" means the coming
        // Monday, or 7 days on if today is Monday.
        return now.Date.AddDays(ahead == 0 && named.Contains("next") ? 7 : ahead + (named.StartsWith("next ", StringComparison.Ordinal) && ahead < 4 && !named.Contains("week") ? 7 : 0));
    }

    /// <summary>The hour, and how it was said.</summary>
    (int Hour, string Said)? TimeIn(string text)
    {
        // Tested first; the hour 0 has no meaning of its own here, callers go by the word "now".
        if (RightNow().IsMatch(text)) return (0, "now");
        if (Clock().Match(text) is { Success: true } clock)
        {
            var said = clock.Groups["hour"].Value;
            var at = int.TryParse(said, out var number) ? number : Array.IndexOf(numbers, said) + 1;
            // An hour out of range ends the search, without trying the rough parts of the day.
            if (at is < 1 or > 23) return null;
            var isMorning = clock.Groups["half"].Value.StartsWith('a') || text.Contains("morning") || text.Contains("breakfast");
            var isEvening = clock.Groups["half"].Value.StartsWith('p') || text.Contains("tonight") || text.Contains("evening");
            // "7" gives 19, "7am" gives 7, "11" stays 11 and "11pm" gives 23. The words are put
            // together afresh, so "7:30pm" is kept as "7:30 pm"; "oclock" and "ish" are left out.
            return (at < 12 && !isMorning && (isEvening || at < EarliestAfternoon) ? at + 12 : at, said + (clock.Groups["minute"].Success ? ":" + clock.Groups["minute"].Value : "") + (clock.Groups["half"].Value is ['a' or 'p', ..] and var half ? " " + half : ""));
        }
        if (Roughly().Match(text) is not { Success: true } part) return null;
        // The cases need the whole phrase, so "in the " is cut off just for the words that are
        // kept. What has no case of its own, such as "after dinner", counts as 19.
        return (part.Value switch { "noon" or "midday" or "lunchtime" => 12, "after lunch" => 14, "after school" or "after class" => 15, "after work" or "after practice" => Evening, "in the morning" => 10, "in the afternoon" => 15, _ => 19 }, part.Value.Replace("in the ", ""));
    }

    [GeneratedRegex(@"\b(?:hey|so|btw|yo|anyway|well|um+|uh|hm+|lol|haha|then|just|really|maybe|perhaps|actually)\b[,.!]? ?")]
    private static partial Regex Padding();

    /// <summary>
    /// Follows "want to" or "lets" in Invites, so that "want to know" is no invitation.
    /// </summary>
    const string Does = @"(?:do|go|meet|hang|get|grab|have|eat|watch|catch|play|come|cook|try|visit|something|see (?:a|the|that)|join|drink)\b";

    /// <summary>
    /// Looks at the start of a sentence or after a joining word. The last branch takes one to three
    /// words and a day with a question mark, such as "pizza tomorrow?".
    /// </summary>
    [GeneratedRegex($@"(?:^|[.,!?\n] ?|\b(?:and|but|ok|okay|also|free) )(?:(?:do (?:yo)?u |(?:yo)?u )?want to {Does}|(?:should|shall|can|could) we {Does}|lets {Does}|we (?:should|could) {Does}|how about (?:we|an?|some|going|the)\b|would you like to {Does}|(?:are )?(?:yo)?u up for\b|up for\b|fancy\b|(?:do you )?feel like (?:an?|some|going|doing|getting|having|watching)\b|come with me\b)|^(?:\S+ ){{1,3}}(?:{Days}|tomorrow|tonight)\?+$")]
    private static partial Regex Invites();

    /// <summary>There are other answers to these.</summary>
    [GeneratedRegex(@"\b(?:rock|scissors|danc\w*|my room|your room|the boat|quiz|voice|board game|video|call|sing|a game|a round|again|hug|know|hear|guess)\b")]
    private static partial Regex InTheProgram();

    /// <summary>
    /// Needs a day or "later" after it; "are you free" alone does not count.
    /// </summary>
    [GeneratedRegex($@"\b(?:(?:are )?(?:yo)?u free|(?:do )?(?:yo)?u have (?:time|plans|any plans|anything planned)|(?:are )?(?:yo)?u doing anything)\b.*\b(?:{Days}|tomorrow|tonight|weekend|later)\b")]
    private static partial Regex IsFree();

    [GeneratedRegex(@"\b(?:do|doing) (?:something|anything|smth|sth)\b")]
    private static partial Regex Vague();

    [GeneratedRegex(@"\b(?:meet up|hang out|hang|meet|catch up|do (?:something|smth|sth) together)\b(?! (?:more|soon|my|the)\b)")]
    private static partial Regex MeetsUp();

    /// <summary>
    /// Short names like "sun" and "sat" are also plain words, so they need "on", "next" or the like
    /// in front, or the start of the line. "saturday is my birthday" is left out by the ending.
    /// </summary>
    [GeneratedRegex($@"\b(?:(?:this |next )?(?:{Days})|today|tonight|tomorrow(?: (?:morning|evening|night|afternoon))?|(?:this |next |the )?weekend|this (?:evening|afternoon|morning)|next week|(?<=\b(?:on|this|next|say|about|do|^) ?)(?:mon|tues?|wed|thur?s?|fri|sat|sun))\b(?! is my)")]
    private static partial Regex Day();

    /// <summary>
    /// The group that matched decides the topic in Take: skill, food, or neither for a plain
    /// activity.
    /// </summary>
    [GeneratedRegex(@"\b(?:(?<skill>bowling|mini ?golf|ice skating|skating|climbing|bouldering|karaoke|pool|billiards|darts|ping pong|table tennis|tennis|badminton|basketball|football|volleyball|chess|laser tag|paintball|karting|surfing|skiing)|(?<food>(?:a )?coffee|pizza|dinner|lunch|breakfast|brunch|ramen|sushi|dumplings|tacos|burgers|ice cream|boba|bubble tea|tea|drinks|a drink|noodles|hot ?pot|cake|a barbecue|bbq|a picnic|picnic)|(?:the cinema|cinema|the movies|a movie|a film|the museum|museum|the park|the beach|beach|the lake|the zoo|zoo|the aquarium|a concert|the market|the flea market|shopping|swimming|hiking|a hike|a walk|the gallery|the library|the gym|a run|a bike ride|the theatre|the festival|the fair|the arcade|an escape room|camping|a sauna|cycling|running))\b")]
    private static partial Regex Activity();

    /// <summary>
    /// The words shut out keep "at the moment" and "at the same time" from becoming places.
    /// </summary>
    [GeneratedRegex(@"\b(?:at|in front of|by|outside|near) (?<where>yours|mine|(?:the|my|your) (?!(?:weekend|moment|latest|end|same|time|way|door|evening|morning|afternoon)\b)\p{L}+(?: (?:place|station|stop|shop|café|cafe|clock|fountain|entrance|door|mall|park|bridge|square))?)\b")]
    private static partial Regex Place();

    const string Hours = @"(?<hour>\d{1,2}|one|two|three|four|five|six|seven|eight|nine|ten|eleven|twelve)(?:[:.](?<minute>\d\d))?";
    const string Half = @" ?(?<half>pm|am|oclock|ish)?";

    /// <summary>
    /// A number is a time after a word like "at", with "pm" or the like behind it, or if it is
    /// nearly the whole line. "i have 3 cats" fits none of these.
    /// </summary>
    [GeneratedRegex($@"(?:\b(?:at|around|about|say|like|make it|do|by|from|half past|is) {Hours}{Half}(?=$|[^\p{{L}}\d ]| (?:ok|works?|on|in|tomorrow|tonight|today|at|is|for|or|instead|please|pls|and|sharp|{Days}|sounds|good|fine|too early|too late|would|if)\b))|\b(?<hour>\d{{1,2}})(?:[:.](?<minute>\d\d))? ?(?<half>pm|am|oclock|ish)\b|^(?:(?:ok|okay|lets|say|how|about|yes|yeah|sure|like|make|it|we|could|do|cool|good|great|perfect|is),? )*{Hours}{Half}[ ?.!]*(?:ok|works|works for me|is good|is fine|is ok|sounds good|good)?[?.! ]*$")]
    private static partial Regex Clock();

    [GeneratedRegex(@"\bafter (?:work|school|class|lunch|dinner|practice)\b|\bin the (?:morning|afternoon|evening)\b|\b(?:noon|midday|lunchtime|evening)\b")]
    private static partial Regex Roughly();

    /// <summary>
    /// Tied to the end of the line, so "now i see" does not count.
    /// </summary>
    [GeneratedRegex(@"\b(?:right now|now)\b[?.! ]*$")]
    private static partial Regex RightNow();

    [GeneratedRegex(@"\b(?:cancel|cant (?:make it|come|go|do it|meet)|wont make it|not going to make it|something came up|have to work after all|not coming|another (?:time|day)|postpone|rain ?check|stay home after all)\b")]
    private static partial Regex Cancels();

    [GeneratedRegex(@"\b(?:running late|be (?:a bit |a little )?late|\d+ min(?:ute)?s? late|on my way|omw|be there in)\b")]
    private static partial Regex IsBehind();

    [GeneratedRegex(@"\b(?:what time (?:was it|again|are we|do we|did we)|when (?:was it|do we meet|are we|did we say|again)|(?:are we |we )?still on\b|we still (?:meeting|going|good)|dont forget)")]
    private static partial Regex WhenAgain();

    [GeneratedRegex(@"\b(?:(?:should|shall|do|can) i (?:bring|wear|need)|what to (?:bring|wear))\b")]
    private static partial Regex WhatToBring();

    [GeneratedRegex(@"\b(?:who else|can i bring (?:my|a|some)|can my \w+ (?:come|join)|is anyone else|anybody else)\b")]
    private static partial Regex WhoElse();

    [GeneratedRegex(@"\b(?:im|ill|i will) (?:be )?bring(?:ing)? (?:my|a) (?:\p{L}+ )?(?:friend|sister|brother|cousin|boyfriend|girlfriend|mum|mom|dad|dog|kids?|roommate)\b")]
    private static partial Regex Brings();

    [GeneratedRegex(@"\b(?:ill|i will|im) bring(?:ing)?\b")]
    private static partial Regex BringsThings();

    [GeneratedRegex(@"\b(?:see you (?:there|then|on|at|tomorrow|tonight|saturday|sunday|friday)|(?:cant|cannot) wait|looking forward|its a date|see (?:you|ya|u)$|excited for (?:it|saturday|tomorrow|tonight))\b")]
    private static partial Regex SeeYou();

    [GeneratedRegex(@"\b(?:where (?:do|should|shall|are|will|did) we\b|where (?:is it|exactly|at)\b)|^(?:and )?where\b\W*$")]
    private static partial Regex WhereTo();

    /// <summary>
    /// Loose on purpose of use: Hear also wants Take to find something before it changes the plan.
    /// </summary>
    [GeneratedRegex(@"\b(?:can we|could we|make it|instead|rather|move it|lets do|lets say|how about|would .* be ok|is .* ok|better|earlier|later)\b")]
    private static partial Regex Changes();

    [GeneratedRegex(@"\b(?:cant|busy|have to work|dont have time|doesnt work|not free|working) (?:on |that |this )?(?:day|today|tonight|tomorrow|weekend|monday|tuesday|wednesday|thursday|friday|saturday|sunday)\b|\b(?:monday|tuesday|wednesday|thursday|friday|saturday|sunday|tomorrow|tonight) (?:doesnt work|is bad|is full|not good|im busy)\b")]
    private static partial Regex CantThen();

    [GeneratedRegex(@"^(?:nah|no|nope|nvm|never ?mind|forget it|not really|rather not)\b")]
    private static partial Regex Refuses();

    [GeneratedRegex(@"\b(?:let me (?:check|see|look|think)|ill (?:check|see|tell you|let you know|ask)|have to (?:check|ask)|not sure yet|dont know yet|need to check|will let you know|get back to you)\b")]
    private static partial Regex Checks();

    [GeneratedRegex(@"\b(?:idk|i dont know|no idea|you (?:choose|decide|pick)|up to you|whatever|anything|dont care|dont mind|surprise me|whenever|any time|anytime)\b")]
    private static partial Regex YouChoose();

    /// <summary>
    /// Looks at the first word alone, so Hear also asks for a short line without a question mark.
    /// </summary>
    [GeneratedRegex(@"^(?:yes|yeah|yep|yup|ok|okay|sure|deal|perfect|great|cool|sounds good|good|nice|works|alright|yay|yess+|fine|lets do|im in|awesome|amazing|done|👍)\b")]
    private static partial Regex Agrees();
}

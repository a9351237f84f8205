/*
 * Follows a chat in simplified Chinese until a day and a time to meet are settled, and gives topic
 * names to answer with, or null for a line it leaves alone. HearChinese opens an arrangement on an
 * invitation; on later lines it tests patterns in a set order, lets TakeInChinese write what is
 * named into the fields, and has Next ask for what is missing. Those fields, Only and Close are
 * shared with the English Hear. Two counters go up by one at each call, so HearChinese has to run
 * once per line heard.
 */
using System;
using System.Text.RegularExpressions;

namespace Host.People;

sealed partial class Arrangement
{
    /// <summary>
    /// Counted in characters, since Chinese puts no spaces between words; Short counts words
    /// instead.
    /// </summary>
    const int ShortInChinese = 14;

    /// <summary>The day of which they spoke before anybody invited.</summary>
    DateTime? spoken;
    /// <summary>
    /// Starts one past the limit of Patience + 1, so it counts as stale until a day has been heard.
    /// </summary>
    int sinceSpoken = Patience + 2;

    /// <summary>
    /// Index plus one is the number: 三 stands at 2 and means 3. The first six also serve as Monday
    /// to Saturday.
    /// </summary>
    const string Numbers = "一二三四五六七八九十";

    /// <summary>Puts in what is known, in Chinese.</summary>
    public string FillInChinese(string text, DateTime now) => text.Replace("{what}", what).Replace("{where}", where).Replace("{time}", time).Replace("{day}", day is { } date ? (date - now.Date).Days switch
    {
        0 => time != null && time.StartsWith('今') ? "" : "今天",
        1 => time != null && time.StartsWith('明') ? "" : "明天",
        2 => "後天",
        < 7 => "星期" + (date.DayOfWeek == 0 ? "天" : Numbers[(int)date.DayOfWeek - 1].ToString()),
        _ => "下星期" + (date.DayOfWeek == 0 ? "天" : Numbers[(int)date.DayOfWeek - 1].ToString()),
    } : "");

    /// <summary>As <see cref="Hear"/>, in Chinese.</summary>
    /// <param name="said">In short characters.</param>
    /// <param name="invites">It is an invitation, by all that one knows.</param>
    /// <param name="agrees">It takes up what was offered.</param>
    public string[] HearChinese(string said, bool invites, bool agrees, DateTime now)
    {
        var isShort = said.Length <= ShortInChinese;
        // "It's my birthday on Saturday. are you coming?"
        var named = day;
        if (!isOpen && DayInChinese().IsMatch(said))
        {
            // TakeInChinese writes straight into the fields, so day is emptied, read into spoken
            // and then set back. What lands in what, where and time is wiped before an arrangement
            // opens.
            day = null;
            TakeInChinese(said, now);
            (spoken, sinceSpoken) = (day, 0);
            day = named;
        }
        // Comes to 1 on the very line that named the day, so the limit of Patience + 1 lets that
        // day serve for three more lines.
        sinceSpoken++;
        since++;
        // Next and Only set since back to 0. With a Patience of 3, the fourth line running without
        // an answer drops an unsettled arrangement, and that same line may open a new one.
        if (isOpen && !IsAgreed && since > Patience) isOpen = false;
        if (!isOpen)
        {
            var isFree = IsFreeInChinese().IsMatch(said);
            invites |= InvitesInChinese().IsMatch(said);
            if (!invites && !isFree || HereInChinese().IsMatch(said)) return null;
            (what, where, time, day, IsAgreed, isVague) = (null, null, null, null, false, false);
            // isOpen is still false here, so a bare 晚上 is not taken for a time and the hour stays
            // open.
            TakeInChinese(said, now);
            // "Next time!" is no day.
            if (SomeDayInChinese().IsMatch(said)) return null;
            (isOpen, since) = (true, 0);
            if (sinceSpoken <= Patience + 1) day ??= spoken;
            // Whole hours are compared: 19 heard at 18:20 means today, heard at 19:05 it means
            // tomorrow.
            if (time != null) day ??= now.Date.AddDays(hour > now.Hour ? 0 : 1);
            return Next(isFree && what == null ? "free" : "gladly");
        }
        // Stands before the test for IsAgreed, so calling it off ends a half-made arrangement as
        // well as an agreed one.
        if (CancelsInChinese().IsMatch(said)) return Close("cancelled");
        if (WhereInChinese().IsMatch(said)) return Only(where == null ? "where" : "where again");
        if (IsAgreed)
        {
            if (AgainInChinese().IsMatch(said)) return Only("again");
            if (LateInChinese().IsMatch(said)) return Only("late");
            if (BringInChinese().IsMatch(said)) return Only("to bring");
            if (SeeYouInChinese().IsMatch(said)) return Only("see you");
            // From the third line running without an answer, a day or time in passing no longer
            // changes the plan unless a change word comes with it.
            if (since > 2 && !ChangesInChinese().IsMatch(said)) return null;
            // TakeInChinese has to come last in the condition, because it overwrites the agreed
            // fields as it reads.
            if ((isShort || ChangesInChinese().IsMatch(said)) && TakeInChinese(said, now)) return Only("no problem");
            return isShort && AgreesInChinese().IsMatch(said) ? Only("see you") : null;
        }
        // 都可以 is in this pattern and in AgreesInChinese. Tested first, it hands over the choice
        // here; once all is agreed it gets "see you".
        if (ChooseInChinese().IsMatch(said))
        {
            day ??= now.Date.AddDays(1);
            if (time == null) (time, hour) = ("晚上七點", 19);
            IsAgreed = true;
            return Only("suggests time");
        }
        if (TakeInChinese(said, now))
        {
            if (time != null) day ??= now.Date.AddDays(hour > now.Hour ? 0 : 1);
            return Next(null);
        }
        if (LaterInChinese().IsMatch(said)) return Only("tell me later");
        return isShort && (agrees || AgreesInChinese().IsMatch(said)) ? Next(null) : null;
    }

    /// <summary>
    /// Asks for the day before the time; a missing activity or place does not hold up the
    /// agreement. With no day, "gladly" gives the single topic "gladly, which day"; with both known
    /// the word is dropped for "agreed".
    /// </summary>
    string[] Next(string word)
    {
        since = 0;
        var open = day == null ? "which day" : time == null ? "what time" : null;
        IsAgreed = open == null;
        return [open == null ? "agreed" : word == null ? open : $"{word}, {open}"];
    }

    /// <summary>Fills in what is named; whether anything was.</summary>
    bool TakeInChinese(string said, DateTime now)
    {
        var found = false;
        if (DayInChinese().Match(said) is { Success: true } named)
        {
            // The first character is enough, so 今天 and 今晚 give the same date.
            day = named.Value switch
            {
                ['今', ..] => now.Date,
                ['明', ..] => now.Date.AddDays(1),
                ['后', ..] => now.Date.AddDays(2),
                _ => OnWeekday(named, now),
            };
            found = true;
        }
        if (ClockInChinese().Match(said) is { Success: true } clock)
        {
            var digits = clock.Groups["hour"].Value;
            // 两 is not in Numbers and needs its own case. 十二 gives 10 + 1 + 1 = 12.
            var at = int.TryParse(digits, out var number) ? number : digits is "两" ? 2 : digits.Length == 1 ? Numbers.IndexOf(digits[0]) + 1 : digits[0] == '十' ? 10 + Numbers.IndexOf(digits[1]) + 1 : 0;
            // An hour of 0 is passed over, and as the clock did match, no part of the day is
            // looked for instead.
            if (at is > 0 and < 24)
            {
                var part = clock.Groups["part"].Value;
                // Bare 3点 becomes 15 and 晚上10点 becomes 22, while bare 10点 and 早上9点 stay as they
                // are.
                hour = at < 12 && part is not ("早上" or "上午" or "早") && (part != "" || at < EarliestAfternoon) ? at + 12 : at;
                time = clock.Value.Trim();
                found = true;
            }
        }
        else if (time == null && isOpen && PartInChinese().Match(said) is { Success: true } part)
        {
            (time, hour) = (part.Value, part.Value switch { "早上" or "上午" => 10, "中午" => 12, "下午" => 15, "下班后" or "下班" or "放学后" => 18, _ => 19 });
            found = true;
        }
        if (PlaceInChinese().Match(said) is { Success: true } place)
        {
            where = place.Groups["where"].Value;
            found = true;
        }
        // An activity alone leaves the result false, so the caller goes on to its other tests.
        if (ActivityInChinese().Match(said) is { Success: true } activity) what = activity.Value;
        return found;
    }

    /// <summary>
    /// Counts the days to the weekday, then adds a week for 下 if that day falls before the coming
    /// Monday. On a Wednesday 5 days are left until Monday: 下周五 is 2 ahead and becomes 9, 下周一 is 5
    /// ahead and stays 5.
    /// </summary>
    static DateTime OnWeekday(Match named, DateTime now)
    {
        var sign = named.Groups["weekday"].Value;
        // 下周 with no day leaves the group empty and counts as Saturday, like 周末.
        var weekday = sign is "" or "末" ? DayOfWeek.Saturday : sign is "天" or "日" ? DayOfWeek.Sunday : (DayOfWeek)(Numbers.IndexOf(sign[0]) + 1);
        var ahead = ((int)weekday - (int)now.DayOfWeek + 7) % 7;
        return now.Date.AddDays(ahead + (named.Value[0] == '下' && ahead < 7 - ((int)now.DayOfWeek + 6) % 7 ? 7 : 0));
    }

    [GeneratedRegex("(?:今天|今晚|明天|明晚|明早|周[一二三四五六日天末]|礼拜[一二三四五六天]|星期[一二三四五六天]|后天|晚上|下午|下班).*(?:有空|有时间|得闲|有事|free)[吗不没?？]")]
    private static partial Regex IsFreeInChinese();

    /// <summary>
    /// The back reference wants the same verb again, as in 去不去.
    /// </summary>
    [GeneratedRegex("^(?:走|走啊|走吧|走啦)[，, ].*(?:去|吃|喝|看|打)|(?:我们|咱们).*(?:去|吃|喝|看|打|玩).*(?:吧|吗|好不好|怎么样)[?？!！]*$|要不要(?:一起|来|跟|jom)|(?<does>[去来约吃喝看玩打唱爬])不\\k<does>|一起(?:去|吃|喝|看|打|玩|来)[^了过的]*(?:吗|吧|呗|好不好|怎么样|[?？])", RegexOptions.IgnoreCase)]
    private static partial Regex InvitesInChinese();

    /// <summary>Here and now, or there are other answers to it.</summary>
    [GeneratedRegex("猜拳|剪刀|跳舞|我的房间|划船|语音|视频|电话|唱歌给|再来一|私奔|减肥")]
    private static partial Regex HereInChinese();

    [GeneratedRegex("下次|改天|有空再|以后|有机会")]
    private static partial Regex SomeDayInChinese();

    /// <summary>
    /// Bare 周 needs its day. After 这 or 下 the day may be missing, and the weekday group is then
    /// empty, which OnWeekday allows for.
    /// </summary>
    [GeneratedRegex("今天|今晚|明天|明晚|明早|后天|(?:这个?|下个?)?(?:周|礼拜|星期)(?<weekday>[一二三四五六日天末])|(?:这个?|下个?)(?:周|礼拜|星期)(?<weekday>(?![一二三四五六日天末]))")]
    private static partial Regex DayInChinese();

    /// <summary>"A little" isn't one o'clock.</summary>
    [GeneratedRegex("(?<part>早上|上午|中午|下午|晚上|傍晚|今晚|明晚|早|晚)?(?<![有早晚快慢多少大小好了吃喝第])(?<hour>[01]?\\d|2[0-3]|十[一二]|[一二两三四五六七八九十])(?:点(?!(?:都|点|也|了|儿|心|吃|喝|外|赞))(?:半|一刻|三刻|[一二三四五]十分?|\\d\\d分?)?|[:：]\\d\\d)")]
    private static partial Regex ClockInChinese();

    [GeneratedRegex("早上|上午|中午|下午|下班后?|放学后|晚上|傍晚")]
    private static partial Regex PartInChinese();

    /// <summary>
    /// A free name of up to six characters has to end in a kind of place, and a meeting word or the
    /// end of the line must follow. The group leaves out 在 or 去 in front.
    /// </summary>
    [GeneratedRegex("(?:在|去|约在|就)?(?<where>老地方|上次那家|学校门口|公司楼下|楼下|我家|你家|[\\u4e00-\\u9fff]{1,6}(?:站|门口|出口|路口|广场|公园|商场|咖啡店|星巴克|麦当劳))(?:见|等|碰面|集合|吧|门口|$)")]
    private static partial Regex PlaceInChinese();

    [GeneratedRegex("火锅|烧烤|撸串|拉面|烤肉|早茶|点心|奶茶|咖啡|吃饭|宵夜|电影|看展|爬山|羽毛球|篮球|网球|打球|游泳|逛街|唱歌|KTV|散步|露营|野餐|骑车|看海|夜市|喝茶|喝酒|桌游|剧本杀|滑雪|溜冰|跑步")]
    private static partial Regex ActivityInChinese();

    [GeneratedRegex("(?:在|去)?(?:哪里?|哪儿|什么地方|哪)(?:见|碰|等|集合|碰面|碰头|会合|吃|好)|见面地点|约哪里?")]
    private static partial Regex WhereInChinese();

    [GeneratedRegex("去不了|来不了|不能去|不能来|临时有事|突然有事|要加班|不去了|不来了|取消|改天吧|下次吧|算了吧|约不了|放你鸽子")]
    private static partial Regex CancelsInChinese();

    [GeneratedRegex("(?:几点|哪天|什么时候)(?:来着|啊|见|呀|去)?[?？]*$|还(?:去|约|来|见)[吗不]|别忘了|没忘吧|记得(?:明天|今晚|周)")]
    private static partial Regex AgainInChinese();

    [GeneratedRegex("迟到|晚到|晚一?点到|晚[十几五二半].*到|在路上|塞车|堵车|快到了|马上到|等我一下|刚出门")]
    private static partial Regex LateInChinese();

    [GeneratedRegex("(?:要|需要)带(?:什么|啥)|穿什么|带点什么")]
    private static partial Regex BringInChinese();

    [GeneratedRegex("(?:明天|明晚|今晚|晚上|周.|星期.|礼拜.|到时候?|待会儿?|等下)见|不见不散|说定了|说好了|一言为定")]
    private static partial Regex SeeYouInChinese();

    /// <summary>
    /// Words as loose as 可以吗 will do, because a change also needs a detail that TakeInChinese
    /// finds.
    /// </summary>
    [GeneratedRegex("改[到成]|换[到成个]|可以吗|行吗|提前|晚半|早一点|推迟")]
    private static partial Regex ChangesInChinese();

    /// <summary>
    /// Tied to the start but not to the end of the line, so the callers also ask for a short one.
    /// </summary>
    [GeneratedRegex("^(?:嗯+|好+|行|可以|ok|okay|没问题|都可以|对|好啊|好呀|好的|好耶|成|中|就这样|收到|了解|jom|走)[啊呀的哦喔吧啦～~!！。 ]*", RegexOptions.IgnoreCase)]
    private static partial Regex AgreesInChinese();

    [GeneratedRegex("你(?:定|决定|选|说|安排|挑)(?:吧|就好|咯|时间|$)|看你|都可以|都行|随便|听你的")]
    private static partial Regex ChooseInChinese();

    [GeneratedRegex("我(?:看看|问问|问一下|查一下|想想|晚点)|再跟你说|再告诉你|到时候?再说|还不确定|不一定")]
    private static partial Regex LaterInChinese();
}

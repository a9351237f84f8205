/*
 * Decides which bubble stands over the avatar and when the next may come. Awake starts Work, which
 * waits for StartWork and a known location, then shows either the newcomer's lines or the notices,
 * and afterwards the questions. Taps do not hide a bubble by themselves: they set
 * _isBubbleNeedClose, and the waiting loop takes that flag and goes on. CurrentShowingActivityId
 * is static, so that a tap on the avatar can read it from elsewhere. The introduction of
 * ready-made posts runs beside this and holds back new bubbles through isIntroducing.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>
/// One bubble at a time over the user's avatar: campaigns and notices with an hour between them, then questions until there are no more. A tap on the
/// avatar joins what is shown just then.
/// </summary>
public partial class TabActivityOrSystemBubbleMgr : Behaviour
{
    const string Notices = "api/proxy/activity-internal/bubble/index/info", Questions = Notices + "/qa", NoMore = "map_echo_echolistpage_toast_nomoreecho";
    /// <summary>
    /// BetweenNotices is in milliseconds, 3,600,000 to the hour, while the two waits below are in
    /// seconds, because Seen takes Time.Delta off them.
    /// </summary>
    const int BetweenNotices = 3_600_000, ForAsLongAsItTakes = int.MaxValue;
    const float BeforeQuestion = 5, BeforeIntroduction = 2;

    static string Introduced => DataManager.MyKey("QuicklyShowOffBubbleKey");

    public class ServerBubbles
    {
        public List<ServerBubbleData> activity_bubbles, system_bubbles;
    }

    public class ServerBubbleData
    {
        public string bubble_id, bubble_text, icon_url, style_url, activity_id;
    }

    public class ServerBubbleOfQuestion : ServerBubbleData
    {
        public string bubble_title, bubble_content, bubble_title_color, bubble_mid_circle_color, bubble_background_url;
        public int activity_type;
    }

    /// <summary>
    /// Lets the static ConsumeActivityIdWhenClickTabAvatar reach the bubbles that are on the scene.
    /// </summary>
    static TabActivityOrSystemBubbleMgr _instance;

    public TabCommonBubble tabCommonBubble;
    public TabQuestionBubble tabQuestionBubble;
    public TabQuicklyShowOffBubble tabQuicklyShowOffBubble;
    public TabNewUserBubbleMgr newUserBubbleMgr;

    /// <summary>
    /// isAsking covers a request for a question, isQuestionOpen the time a question shows, and
    /// _needShowNewUserTips lasts until the newcomer's first question closes.
    /// </summary>
    bool _canStartWork, _isNewUser, _needShowNewUserTips, _isBubbleNeedClose, _isNoMoreQuestionBubble, isAsking, isIntroducing, isQuestionOpen;
    /// <summary>
    /// Null unless the introduction is on show, so a long tap at another time does nothing.
    /// </summary>
    Action endIntroduction;

    static TabActivityOrSystemBubbleMgr() => TestReset.Register(static () => (_instance, CurrentShowingActivityId) = (null, ""));

    /// <summary>Of the campaign or question that shows; empty without one.</summary>
    public static string CurrentShowingActivityId { get; private set; } = "";

    void Awake()
    {
        (_instance, CurrentShowingActivityId) = (this, "");
        tabQuicklyShowOffBubble.HideBubble();
        // Once introduced there is nothing to listen for. Introduce checks again, since a listener
        // added here goes on hearing later posts.
        if (!SharePreference.GetBoolean(Introduced))
            this.Life.Hear<SingleShowOffData>(MsgType.ShowOffPublishCompleted, Introduce);
        this.Life.Hear(MsgType.TabLongTap, () => endIntroduction?.Invoke());
        // Another instance may have taken over before this one ends, and its state must not be
        // wiped.
        this.Life.OnEnd(() =>
        {
            if (_instance == this)
                (_instance, CurrentShowingActivityId) = (null, "");
        });
        this.Life.Play(Work);
    }

    /// <summary>
    /// May come before or after Awake has started Work, as it just sets a flag that Work waits for.
    /// </summary>
    public void StartWork() => _canStartWork = true;

    /// <summary>What a tap on the avatar joins; empty when nothing shows that can be joined. Its bubble goes at once.</summary>
    public static string ConsumeActivityIdWhenClickTabAvatar()
    {
        string id = CurrentShowingActivityId;
        // Also the way out for a notice that is no campaign, as its id is kept empty.
        if (id == "" || _instance == null)
            return "";
        // Emptied before returning, so a second tap joins nothing.
        CurrentShowingActivityId = "";
        // Lets the waiting loop go on. The bubbles are hidden here as well, both of them, because
        // the id does not tell which one shows.
        _instance._isBubbleNeedClose = true;
        _instance.tabCommonBubble.HideBubble(true);
        _instance.tabQuestionBubble.HideBubble();
        return id;
    }

    async Task Work()
    {
        // The location is awaited because the requests below send it along.
        await this.Life.Until(() => _canStartWork && LocationMgr.Instance.LocationDetail != null, ForAsLongAsItTakes);
        // Whoever has been here before is no newcomer, though no square was ever open.
        _needShowNewUserTips = _isNewUser = !TabNewUserBubbleMgr.GetNewUserBubbleShowed(DataManager.GetMyUid())
            && (DataManager.GetIsNewUser() || (SquareClusterMgr.Instance.GetMainMapSquareMdu()?.Model?.IsNewUser ?? SquareDiskCacheHelper.CheckTheFirstLogin()));
        if (!_isNewUser)
        {
            var found = await Fetch<ServerBubbles>(Notices, []);
            var campaigns = found?.activity_bubbles ?? [];
            // Campaigns come first, then notices, without those shown today. With campaigns A and
            // B, notice C, and B already seen, the queue is A, C. It is filled once and not
            // checked again later.
            var left = new Queue<ServerBubbleData>(campaigns.Concat(found?.system_bubbles ?? []).Where(one => one != null && !SharePreference.GetBoolean(ShownToday(one))));
            while (left.TryDequeue(out var next))
            {
                await Free();
                // The queue holds the very objects of the list, so Contains tells a campaign from
                // a notice.
                ShowNotice(next, campaigns.Contains(next));
                await this.Life.Until(TakeClosing, ForAsLongAsItTakes);
                CurrentShowingActivityId = "";
                tabCommonBubble.HideBubble(false);
                // Three notices make two waits of an hour; after the last one the questions follow
                // without it.
                if (left.Count > 0)
                    await this.Life.Wait(BetweenNotices);
            }
        }
        else
        {
            newUserBubbleMgr.StartWork();
            // The newcomer's lines use other flags, so their end is read from Finished, which is
            // also set at once when they were said before.
            await this.Life.Until(() => newUserBubbleMgr.Finished, ForAsLongAsItTakes);
        }
        await AskQuestions();
    }

    /// <summary>
    /// User, bubble and local day make the key, so the same bubble may come back tomorrow or for
    /// another user. The invariant culture keeps the day's spelling the same whatever the phone's
    /// language.
    /// </summary>
    static string ShownToday(ServerBubbleData one) => $"{DataManager.GetMyUid()}_{one.bubble_id}_{Time.Clock.GetLocalNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)}";

    /// <summary>Nothing comes while the avatar is out of sight, or while something else is introduced.</summary>
    Task Free() => this.Life.Until(() => !isIntroducing && SceneObject.IsActive, ForAsLongAsItTakes);

    /// <summary>
    /// Reading clears the flag, so one closing ends one wait and does not close the next bubble
    /// too.
    /// </summary>
    bool TakeClosing()
    {
        bool isClosed = _isBubbleNeedClose;
        _isBubbleNeedClose = false;
        return isClosed;
    }

    /// <summary>Seconds in which the avatar could be seen.</summary>
    Task Seen(float seconds) => this.Life.Until(() => (seconds -= SceneObject.IsActive ? Time.Delta : 0) <= 0, ForAsLongAsItTakes);

    void ShowNotice(ServerBubbleData notice, bool isCampaign)
    {
        // A tap while the last bubble was fading may have set this; left on, it would close the
        // new bubble at once.
        _isBubbleNeedClose = false;
        // Must be set before Card is called, which reads it for tracking.
        CurrentShowingActivityId = isCampaign ? notice.activity_id ?? "" : "";
        tabCommonBubble.ReInit(notice.icon_url, isCampaign ? OnActivityBubbleClicked : null, Close, isCampaign ? notice.style_url : "");
        tabCommonBubble.ShowBubble(notice.bubble_text);
        // Marked as soon as it shows, not when it is closed, so leaving the app midway does not
        // bring it back the same day.
        SharePreference.SaveBoolean(ShownToday(notice), true);
        if (isCampaign)
            BusinessTrackHelper.ViewWidget(Card("activity_card"));
    }

    static BusinessTrackHelper.Builder Card(string name) =>
        new BusinessTrackHelper.Builder().SetPage("PageMapFind").SetCard(name).SetParam("activity_name", "").SetActivityId(CurrentShowingActivityId);

    /// <summary>
    /// A tap on the bubble itself is just counted; it neither closes the bubble nor joins anything.
    /// </summary>
    static void OnActivityBubbleClicked() => BusinessTrackHelper.ClickWidget(Card("activity_card"));

    void Close() => _isBubbleNeedClose = true;

    async Task AskQuestions()
    {
        for (bool isFirst = true; ; isFirst = false)
        {
            // A newcomer gets the first question straight away. Otherwise the avatar must have
            // been in sight for five seconds in all, and time out of sight does not count.
            if (!isFirst || !_isNewUser)
                await Seen(BeforeQuestion);
            if (await NextQuestion(isFirst, false) is not { } question)
                return;
            // The answer may arrive when the avatar is hidden or the introduction shows, so this
            // is checked after the request.
            await Free();
            _isBubbleNeedClose = false;
            ShowQuestion(question);
            // A refresh swaps the question during this wait without ending it; just a closing
            // does.
            await this.Life.Until(TakeClosing, ForAsLongAsItTakes);
            (CurrentShowingActivityId, _needShowNewUserTips, isQuestionOpen) = ("", false, false);
            tabQuestionBubble.HideBubble();
            // A newcomer gets one round, though the arrow may change the question within it.
            if (_isNewUser)
                return;
        }
    }

    /// <summary>
    /// Serves the loop and the refresh alike. The tips flag is cleared when the bubble closes, so a
    /// question that came by refresh still carries the newcomer's tips.
    /// </summary>
    void ShowQuestion(ServerBubbleOfQuestion question)
    {
        (CurrentShowingActivityId, isQuestionOpen) = (question.activity_id ?? "", true);
        tabQuestionBubble.ShowBubble(new(
            _needShowNewUserTips, OnActivityBubbleClicked, Close, OnRefreshImageClicked, question.icon_url, question.bubble_title, question.bubble_content, question.bubble_title_color,
            question.bubble_mid_circle_color, question.bubble_background_url));
        if (_needShowNewUserTips)
            BusinessTrackHelper.ViewCard(Card("newuser_reg_success").SetActionID("guide_bubble"));
        else
            BusinessTrackHelper.ViewWidget(Card("activity_card"));
    }

    /// <summary>Whether another question is on its way.</summary>
    bool OnRefreshImageClicked()
    {
        // Once the server has run out, the arrow gives the message and sends no further request.
        if (_isNoMoreQuestionBubble)
            UIManager.Instance.ShowMessageWithKey(NoMore);
        // False keeps the arrow from turning. While a request is still out, a further tap is
        // dropped without a message.
        if (_isNoMoreQuestionBubble || isAsking)
            return false;
        this.Life.Play(async () =>
        {
            var other = await NextQuestion(false, true);
            // Closed meanwhile: nobody could close the next one.
            if (!isQuestionOpen)
                return;
            if (other != null)
                ShowQuestion(other);
            else
            {
                // The old question stays open. Its arrow is stopped here because no ShowBubble
                // follows to do it.
                tabQuestionBubble.HideRefreshingEffect();
                if (SceneObject.IsActive)
                    UIManager.Instance.ShowMessageWithKey(NoMore);
            }
        });
        return true;
    }

    /// <summary>Null when there are no more.</summary>
    async Task<ServerBubbleOfQuestion> NextQuestion(bool isFirst, bool byRefresh)
    {
        // Blocks the arrow until the answer is in, so that two questions are not fetched at once.
        isAsking = true;
        // Read as a bare token because the answer need not be a question: anything but an object,
        // null from a refusal included, counts as no more.
        var found = await Fetch<JToken>(Questions, new() { ["new_user_process"] = isFirst && _isNewUser ? 1 : 0, ["user_operate"] = byRefresh ? 1 : 0 });
        isAsking = false;
        _isNoMoreQuestionBubble = found is not JObject;
        return found is JObject question ? Json.Read<ServerBubbleOfQuestion>(question) : null;
    }

    /// <summary>For where the phone is. Default when the server refuses.</summary>
    Task<T> Fetch<T>(string path, Dictionary<string, object> more)
    {
        var (done, here) = (new TaskCompletionSource<T>(), LocationMgr.Instance.LocationDetail);
        // The place is read afresh for each request; without one, zeros and an empty region go
        // out.
        var query = new Dictionary<string, object> { ["lng"] = here?.longitude ?? 0, ["lat"] = here?.latitude ?? 0, ["current_region"] = here?.countryCode ?? "" };
        // Written through the indexer, so a value of the caller's would replace one of the same
        // name instead of throwing.
        foreach (var (key, value) in more)
            query[key] = value;
        this.Life.Fetch<T>(path, query, answer =>
        {
            // An unknown answer leaves the task open and the caller waiting. A refusal completes
            // it with default, and TrySetResult lets a further answer pass without an exception.
            if (!answer.IsUnknown)
                done.TrySetResult(answer.IsGood ? answer.Value : default);
        });
        return done.Task;
    }

    /// <summary>After somebody's first post of their own they hear once of ready-made ones.</summary>
    void Introduce(SingleShowOffData post)
    {
        // Comparing with false also turns away a null post, since null is not false. A ready-made
        // post, a running introduction or an earlier one ends here too.
        if (post?.IsQuicklyShowOff != false || isIntroducing || SharePreference.GetBoolean(Introduced))
            return;
        // Set before the delay, so that no new notice or question slips in and a second post
        // starts nothing.
        isIntroducing = true;
        this.Life.Play(async () =>
        {
            await Seen(BeforeIntroduction);
            bool isOver = false;
            // Assigned after the two seconds, so a long tap during them does not end what has not
            // yet begun.
            endIntroduction = () => isOver = true;
            tabQuicklyShowOffBubble.ShowBubble();
            // Saved on showing, not on closing, so that it is not repeated if the app ends while
            // it is open.
            SharePreference.SaveBoolean(Introduced, true);
            await this.Life.Until(() => isOver, ForAsLongAsItTakes);
            tabQuicklyShowOffBubble.HideBubble();
            (isIntroducing, endIntroduction) = (false, null);
        });
    }

    /// <summary>The introduction was tapped.</summary>
    public void OnQuicklyShowOffBubbleClose() => endIntroduction?.Invoke();
}

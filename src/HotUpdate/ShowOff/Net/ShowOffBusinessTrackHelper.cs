/*
 * Sends tracking events for recommended posts and measures one run from words to avatar. The click
 * and view methods stand alone, while the trace is a sequence: StartTrace, any number of
 * AddMetrics, then StopTrace. The three share _traceId, so one trace runs at a time and a new
 * start replaces the former.
 */
using System.Collections.Generic;

/// <summary>Which recommended posts people look at, and how long it takes from the words to the avatar that says them.</summary>
public static class ShowOffBusinessTrackHelper
{
    /// <summary>
    /// Null while no trace runs; AddMetrics and StopTrace then do nothing.
    /// </summary>
    static string _traceId;

    static ShowOffBusinessTrackHelper() => TestReset.Register(static () => _traceId = null);

    /// <summary>
    /// Reads the id at the moment of use, so StopTrace has to build its message before it clears
    /// the id.
    /// </summary>
    static BusinessTrackHelper.Builder Trace => new BusinessTrackHelper.Builder().SetTraceId(_traceId);

    static BusinessTrackHelper.Builder Card(string page, string card) => new BusinessTrackHelper.Builder().SetPage(page).SetCard(card);
    static string Focus(bool isMySelf) => isMySelf ? "PageShowOffFocusHost" : "PageShowOffFocusFriend";

    public static void ShowRecommend(string showOffId) =>
        BusinessTrackHelper.ViewDialog(Card("PageMapFind", "show_off_recommend").SetParam("show_off_id", showOffId));

    public static void ClickRecommend(string showOffId) =>
        BusinessTrackHelper.ClickDialog(Card("PageMapFind", "show_off_recommend").SetParam("show_off_id", showOffId));

    /// <summary>
    /// Outside the focus page isMySelf has no effect.
    /// </summary>
    public static void ClickRecommendItem(bool isInFocus, bool isMySelf, int index) =>
        BusinessTrackHelper.ClickDialog(Card(isInFocus ? Focus(isMySelf) : "PageMapFind", "see_recommend_card").SetParam("recommend_num", index));

    public static void ClickRecommendInFocus(bool isMySelf) => BusinessTrackHelper.ClickDialog(Card(Focus(isMySelf), "more_recommend"));

    public static void StartTrace()
    {
        // A local id made from the clock serves until the answer brings another, so early metrics
        // have an id too.
        string mine = _traceId = $"ShowOff_Id_{Time.Clock.GetUtcNow().ToUnixTimeMilliseconds()}";
        var started = BusinessTrackHelper.StartTrace(Trace.SetTraceName("mutual").SetBizType("showoff").SetBizPage("showoff").SetBizModule("cost")
            .SetCusAttr("").SetCusValue("").SetMetrics((Dictionary<string, long>)null));
        started.completed += () =>
        {
            // If the trace was stopped or started anew in the meantime, the late answer is
            // dropped; otherwise it would revive the old id.
            if (_traceId == mine && started.IsValid && !string.IsNullOrEmpty(started.Result))
                _traceId = started.Result;
        };
    }

    public static void AddMetrics(string metricsKey, float seconds)
    {
        // Sent in whole milliseconds, the rest cut off: 1.2345 seconds become 1234.
        if (!string.IsNullOrEmpty(_traceId))
            BusinessTrackHelper.AddMetrics(Trace.SetMetricsKey(metricsKey).SetMetricsValue((long)(seconds * 1000)));
    }

    public static void StopTrace()
    {
        if (string.IsNullOrEmpty(_traceId))
            return;
        BusinessTrackHelper.StopTrace(Trace.SetMetrics((Dictionary<string, long>)null));
        _traceId = null;
    }
}

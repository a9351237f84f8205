/*
 * Sends requests about posts, and about the props that stand beside them, and hands the answers to
 * callbacks. Parameter objects turn themselves into a dictionary through GetDic, whose keys are
 * the field names that go out. The Fetch methods run on a Lifetime and give one callback the
 * answer, good or bad, while the Post methods take separate actions for success and failure.
 * Nothing is kept between calls, so they need no order among themselves.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using static ServiceBusCaller;

/// <summary>All that a person's page shows.</summary>
public class ShowOffList
{
    public const string URL = "api/proxy/moments/showoff/recent";

    public void Fetch(Lifetime life, ShowOffListURLMsg.RequestParam requestParam, Action<Answer<ShowOffListURLMsg>> then) =>
        life.Fetch(URL, requestParam, then, byPost: true);
}

/// <summary>Lists of posts that other pages of the phone open.</summary>
public class RecommendDetail
{
    /// <summary>
    /// Constants are joined when the code is compiled, so Server may be declared below its users.
    /// The first address becomes api/proxy/content-core-server/showoff/recommend_detail.
    /// </summary>
    public const string URL = Server + "recommend_detail", TwentyFourHourPostURL = Server + "recent_list",
        FeaturedShowOffURL = Server + "feature_list",
        AllShowOffURL = Server + "detail_list", ShowoffFeatureURL = Server + "feature", ReadShowOffURL = Server + "recent/read";
    const string Server = "api/proxy/content-core-server/showoff/";
    const double Timeout = 10;

    public class TwentyFourHourRequestParam : RequestDic
    {
        public string target_userid;

        public Dictionary<string, object> GetDic() => new() { ["target_userid"] = target_userid };
    }

    /// <summary>
    /// Adds nothing of its own: target_userid is sent through the inherited GetDic. The separate
    /// type only keeps the two requests from being mixed up by a caller.
    /// </summary>
    public class FeaturedShowOffRequestParam : TwentyFourHourRequestParam;

    public class AllShowOffRequestParam : RequestDic
    {
        /// <summary>
        /// The key operate_type has another meaning in FeatureShowOff, where 0 features a post and
        /// 1 takes that back, so these two names don't fit there.
        /// </summary>
        public const int After = 0, Before = 1;

        public string show_off_id;
        public bool is_featured;
        public string create_time;
        public int operate_type;

        /// <summary>The answer then holds the post itself.</summary>
        public bool is_first;

        /// <summary>
        /// Built anew at the call, so it holds the fields as they are then. Fields that were left
        /// alone go out too, as null, false or 0; no key is dropped.
        /// </summary>
        public Dictionary<string, object> GetDic() => new()
        {
            ["show_off_id"] = show_off_id, ["is_featured"] = is_featured, ["create_time"] = create_time, ["operate_type"] = operate_type,
            ["is_first"] = is_first,
        };
    }

    public void FetchTwentyFourHour(Lifetime life, TwentyFourHourRequestParam requestParam, Action<Answer<ShowOffListURLMsg>> then) =>
        life.Fetch(TwentyFourHourPostURL, requestParam, then, byPost: true);

    public void FetchFeaturedShowOff(Lifetime life, FeaturedShowOffRequestParam requestParam, Action<Answer<ShowOffListURLMsg>> then) =>
        life.Fetch(FeaturedShowOffURL, requestParam, then, byPost: true);

    /// <summary>
    /// Uses the same address and parameters as PostAllShowOff but is bound to a Lifetime.
    /// PostAllShowOff takes none, so its two actions must cope with a page that has gone by the
    /// time they run.
    /// </summary>
    public void FetchAllShowOff(Lifetime life, AllShowOffRequestParam requestParam, Action<Answer<ShowOffListURLMsg>> then) =>
        life.Fetch(AllShowOffURL, requestParam, then, byPost: true);

    /// <summary>Asked once, for whoever swipes.</summary>
    public void PostAllShowOff(AllShowOffRequestParam requestParam, Action<ShowOffListURLMsg> successAction,
        Action<RemoteError> failAction) =>
        NetUtility.Post(AllShowOffURL, requestParam, successAction, failAction);

    /// <param name="operateType">0 features it, 1 takes that back.</param>
    public void FeatureShowOff(string showOffId, int operateType, Action<bool, ServiceBusCaller.ErrorCode> callback)
    {
        var call = HttpRequest.HttpPostRequest(ShowoffFeatureURL,
            new Dictionary<string, object> { ["show_off_id"] = showOffId, ["operate_type"] = operateType }, Timeout);
        // When no call could be made the callback isn't run, so a caller mustn't wait for it to go
        // on. Otherwise it runs once the call completes, whether that went well or not, and gets
        // the error code in both cases.
        if (call != null)
            call.completed += () => callback?.Invoke(call.IsValid, call.Error.code);
    }

    /// <summary>
    /// The caller learns nothing of the outcome: a failure is only logged, and the post isn't sent
    /// again from here.
    /// </summary>
    public void ReadShowOff(string userId, string showOffId) => NetUtility.HttpPostRequest(
        new() { URL = ReadShowOffURL, NetName = nameof(RecommendDetail),
            Obj = new Dictionary<string, object> { ["target_userid"] = userId, ["show_off_id"] = showOffId } },
        new()
        {
            ResultAction = reply =>
            {
                if (!reply.Success)
                    YLog.Error("ReadShowOff Error!");
            },
        });
}

/// <summary>Empties a prop that stands beside a post.</summary>
public class PropsContentClean
{
    public const string URL = "api/proxy/order-api/orvane/merrow/assets/props_content_clean";

    public void Post(PropsContentCleanURLMsg.RequestParam requestParam, Action<PropsContentCleanURLMsg> successAction,
        Action<RemoteError> failAction) =>
        NetUtility.Post(URL, requestParam, successAction, failAction);
}

/// <summary>
/// Serves both as the home of the request's parameters and as the type of the answer. It declares
/// no fields for the answer, so a success says no more than that it came.
/// </summary>
public class PropsContentCleanURLMsg
{
    public class RequestParam : RequestDic
    {
        public string object_id, object_userid;
        public int object_type;
        public string space_id;
        public int scene_type;

        public Dictionary<string, object> GetDic() => new()
        {
            ["object_id"] = object_id, ["object_userid"] = object_userid, ["object_type"] = object_type, ["space_id"] = space_id,
            ["scene_type"] = scene_type,
        };
    }
}

/// <summary>What stands on the prop beside a post.</summary>
static class PropsContentList
{
    const string URL = "api/proxy/order-api/orvane/merrow/assets/props_content_list";
    /// <summary>
    /// Goes out as scene_type with PropsContentList.Fetch. PropsContentClean has no such default;
    /// its caller fills in scene_type.
    /// </summary>
    const int PostScene = 104;

    class Reply
    {
        /// <summary>
        /// Fetch asks for a single prop, so only the first entry is read. A missing list, an empty
        /// one or an entry without content becomes an empty string, while a bad answer becomes
        /// null. Callers can thus tell a prop with nothing on it from one that nobody could ask
        /// about.
        /// </summary>
        public List<Entry> list;

        public class Entry
        {
            [JsonProperty("content")] public string Content;
        }
    }

    /// <summary>Null for as long as nobody knows.</summary>
    public static void Fetch(Lifetime life, string showOffId, string propsId, Action<string> then) =>
        life.Fetch<Reply>(URL, new { space_id = showOffId, object_id = new[] { propsId }, scene_type = PostScene },
            answer => then(answer.IsGood ? answer.Value.list?.FirstOrDefault()?.Content ?? "" : null), byPost: true);
}

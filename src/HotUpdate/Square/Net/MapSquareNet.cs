/*
 * Sends a square's requests to the server and hands back the answers. GetSquareData is the central
 * one: it returns a waiting result at once, has the reply read and unpacked, and passes through
 * Succeeded or Failed, which set the model's flags, send messages and steer the retries of
 * SquareDataCtr, before the result is set. The other requests leave all that to their callback.
 * Those that take a Lifetime answer through Fetch, the rest through Get or Post.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;

/// <summary>Who is around a place, what they post and what others answer them.</summary>
public class MapSquareNet(SquareMdu mdu) : SquareRequests(mdu)
{
    const string GetSquareDataUrl = "api/proxy/data/map_data_new";
    const string GetNewEchoSquareDataUrl = "api/proxy/content-core-server/echo/square";
    const string GetEchoSquareDataUrl = "api/proxy/content-core-server/echo/list";
    const string GetEchoEnum = "api/proxy/content-core-server/echo/get_num";
    const string DeleteShowOffUrl = "api/proxy/moments/showoff/del";
    const string GetShowOffDetailDataUrl = "api/proxy/moments-service/moments/showoff/batch_detail";
    const string GetPlimmoActivityUrl = "api/proxy/economy-go/mall/plimmo_exchange_physical";
    const string GetFloatingActivityUrl = "matching/api/v1/floating/entry/display/info";
    const string GetFloatingStatusUrl = "matching/api/v1/floating/status";
    const string GetSquareWeatherUrl = "api/proxy/data/get_weather";
    const string GetGuideQaData = "api/proxy/activity-internal/bubble/index/info/qa";

    const string LogTag = "SquareNet";
    /// <summary>
    /// Treated as an answer and not as trouble: Failed leaves the failure flags as they were and
    /// marks the loading as done.
    /// </summary>
    const int NoOtherPlace = 20021;

    public class ShowOffDetailReqParams
    {
        public string show_off_id, user_id;
    }

    public class ShowOffDetailList
    {
        [JsonProperty("show_off_list")] public List<SquareShowOffInfo> DetailList;
    }

    /// <summary>Null when nobody could be asked or there is no other place.</summary>
    public ICallbackWaitResult<SquareMsg> GetSquareData(SquareRequestParameters parameters)
    {
        // Returned before the reply is there. The caller hooks onto its completed event, as
        // SquareDataCtr does for its refreshes.
        var wait = new CallbackWaitResult<SquareMsg>();
        // Each key is put into the query even when its parameter was left at its default, for
        // example direction 0 when no side was chosen.
        Post(GetSquareDataUrl, new()
        {
            ["place_lon"] = parameters.placeLon,
            ["place_lat"] = parameters.placeLat,
            ["place_id"] = parameters.placeId,
            ["place_type"] = parameters.placeType,
            ["country_code"] = parameters.countryCode,
            ["is_permissions"] = parameters.isPermissions,
            ["current_lon"] = parameters.currentLon,
            ["current_lat"] = parameters.currentLat,
            ["direction"] = parameters.direction,
            ["show_off_id"] = parameters.showOffId,
            ["last_userid"] = parameters.lastUserId,
            ["is_new"] = parameters.isNew,
            ["relation_id"] = parameters.relationId,
            ["screen_value"] = parameters.screenValue,
            ["screen_type"] = parameters.screenType,
            ["page_num"] = parameters.pageNum,
        }, (isSuccess, text, error) =>
        {
            if (isSuccess)
                ReadAside<SquareMsg>(text, Unpack, message => Take(message, default));
            else
                Take(null, error);

            // The message alone decides. A request that worked but gave no message ends in Failed
            // like one that did not work.
            void Take(SquareMsg message, RemoteError failure)
            {
                if (message != null)
                    Succeeded(text);
                else
                    Failed(failure);
                // Set last, so whoever waits for the result finds the flags and the retry state
                // already up to date.
                wait.SetResult(message);
            }
        });
        return wait;
    }

    /// <summary>What people carry as packed texts is asked for as soon as they stand on the square.</summary>
    static void Unpack(SquareMsg message)
    {
        // Null entries have to go first, because the loops below read members of each entry
        // without a check.
        message.ShowOffInfos?.RemoveAll(static post => post == null);
        message.UserInfos?.RemoveAll(static user => user == null);
        foreach (var post in message.ShowOffInfos ?? [])
            try
            {
                // Read only for the effect, since the values are thrown away. The try stands
                // inside the loop, so a text that can't be parsed stops the unpacking of its own
                // post and the next one still gets its turn.
                _ = (post.ShowData, post.ActionData, post.DressData);
            }
            catch (JsonException)
            {
                // Whoever asks again hears of it, and only this one is missing.
            }
        foreach (var user in message.UserInfos ?? [])
            _ = user.DressData;
    }

    void Succeeded(string text)
    {
        AppLogger.LogNet(AppLogger.NetLogType.Success, LogTag, GetSquareDataUrl, text, nameof(GetSquareData));
        Messenger.Broadcast(MsgType.RequestSquareDataSucceed);
        // The map square's flag and the park's move together, here and in Failed.
        SquareMdu.Model.GetSquareDataFailure = SquareMdu.Model.GetAmusementParkDataFailure = false;
        SquareMdu.ControllerGroup.SquareDataCtr.EndTrying();
    }

    void Failed(RemoteError error)
    {
        // Settled before the error code is looked at, so retrying is either planned or ended for
        // each failed request, the one without another place included.
        if (PatientCall.IsPassing(error))
            SquareMdu.ControllerGroup.SquareDataCtr.TryLater();
        else
            SquareMdu.ControllerGroup.SquareDataCtr.EndTrying();
        if ((int)error.code != NoOtherPlace)
        {
            AppLogger.LogNet(AppLogger.NetLogType.Fail, LogTag, GetSquareDataUrl, error.msg, nameof(GetSquareData));
            SquareMdu.Model.GetSquareDataFailure = SquareMdu.Model.GetAmusementParkDataFailure = true;
            Messenger.Broadcast(MsgType.RequestSquareDataFailed);
            return;
        }
        // Who was there before still is.
        SquareMdu.Model.GetWeatherDone = SquareMdu.Model.GetSquareDataDone = true;
        // Only a running map square shows the hint and opens the phone's map. Any other square
        // just has its flags marked as done, so nobody goes on waiting.
        if (SquareMdu.MduType == SquareMduType.MapSquare && Running)
        {
            UIManager.Instance.ShowMessageWithKey(error.msg);
            SquareMdu.ControllerGroup.SquareDataCtr.ThereIsNoOtherLocation();
        }
    }

    public void GetNewEchoSquareData(
        Lifetime life, string showOffId, string contentUserId, string nextId, string lastReadTime, bool isClickBtnRefresh, Action<Answer<NewEchoSquareMsg>> then)
    {
        var query = new Dictionary<string, object>
        {
            ["show_off_id"] = showOffId, ["content_user_id"] = contentUserId, ["next_id"] = nextId, ["last_read_time"] = lastReadTime,
        };
        // The EchoId that the square was entered with goes along unless the user pressed refresh.
        // A null or empty id is left out and not sent as an empty text.
        if (!isClickBtnRefresh && SquareMdu.Model.EnterEchoSquareParameters?.EchoId is { Length: > 0 } echo)
            query["echo_id"] = echo;
        Fetch(life, GetNewEchoSquareDataUrl, query, then);
    }

    public void GetEchoSquareData(
        Lifetime life, string showOffId, string contentUserId, string echoId, string nextId, bool isAlike, int scene, Action<Answer<EchoSquareMsg>> then)
    {
        var query = new Dictionary<string, object>
        {
            ["show_off_id"] = showOffId, ["content_user_id"] = contentUserId, ["echo_id"] = echoId, ["next_id"] = nextId,
        };
        // The optional keys are sent only where they apply. With scene 2 and isAlike true the
        // query gets echo_type 1 and no scene at all.
        if (scene == 1)
            query["scene"] = 1;
        if (isAlike)
            query["echo_type"] = 1;
        Fetch(life, GetEchoSquareDataUrl, query, then);
    }

    /// <summary>
    /// Static, so it needs no square; the caller's Lifetime goes to Fetch instead.
    /// </summary>
    public static void RequestEchoNumberById(Lifetime life, string showOffId, Action<Answer<JObject>> then) =>
        Fetch(life, GetEchoEnum, new() { ["show_off_id"] = showOffId }, then);

    /// <summary>Tells what went wrong; null when nothing did.</summary>
    public void DeleteShowOff(string showOffId, Action<bool, string> answer) =>
        Post(DeleteShowOffUrl, new() { ["show_off_id"] = showOffId }, (isSuccess, _, error) => answer?.Invoke(isSuccess, isSuccess ? null : error.msg));

    /// <summary>Without posts to ask about nobody is asked, and nothing comes back.</summary>
    public void GetShowOffDetailData(List<string> showOffIds, string userId, Action<bool, ShowOffDetailList> answer)
    {
        // The list itself must not be null, and a caller that waits for the callback has to check
        // for an empty list beforehand.
        if (showOffIds.Count == 0)
            return;
        // One entry per post, each with the same user: ids a and b with user u become the pairs a,
        // u and b, u.
        var asked = showOffIds.Select(id => new ShowOffDetailReqParams { show_off_id = id, user_id = userId }).ToArray();
        Post(GetShowOffDetailDataUrl, new() { ["show_off_list"] = asked }, (isSuccess, text, _) =>
        {
            // Only the first post gets its writer filled in, from the raw text, as the first
            // user_id there that is not empty. With an empty id in the first entry and 7 in the
            // second, the first post gets 7.
            var details = isSuccess ? Read<ShowOffDetailList>(text) : null;
            // The writer has another name here than in a square's posts.
            if (details?.DetailList is [{ } first, ..])
                first.UserId = Json.Parse(text)["show_off_list"].Select(post => (string)post["user_id"]).FirstOrDefault(id => !string.IsNullOrEmpty(id));
            // True means that the request worked and its text could be read. The list inside may
            // still be null or empty.
            answer?.Invoke(details != null, details);
        });
    }

    public void GetPlimmoActivityData(Action<bool, SquarePlimmoActivityMsg> answer) => Get(GetPlimmoActivityUrl, [], answer);

    public void GetFloatingActivityData(Action<bool, SquareFloatingActivityMsg> answer) => Post(GetFloatingActivityUrl, [], answer);

    public void GetFloatingStatus(Action<bool, JToken> answer) =>
        Post(GetFloatingStatusUrl, new() { ["isForceClose"] = true, ["boopLanguage"] = BaiscService.BoopLanguage }, answer);

    /// <summary>
    /// The place must not be null, since its city, position and state are read without a check.
    /// </summary>
    public static void GetSquareWeather(Lifetime life, PlaceInfo place, string timeZone, string countryCode, Action<Answer<SquareWeatherInfo>> then) =>
        Fetch(life, GetSquareWeatherUrl, new()
        {
            ["city"] = place.City, ["lon"] = place.Lon, ["lat"] = place.Lat, ["state"] = place.State, ["time_zone"] = timeZone, ["country_code"] = countryCode,
        }, then);

    public void GetNewUserGuideQaData(Action<bool, TabActivityOrSystemBubbleMgr.ServerQaBubbleData> answer) =>
        Get(GetGuideQaData, new() { ["new_user_process"] = 1 }, answer);
}

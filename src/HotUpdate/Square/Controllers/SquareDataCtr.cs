/*
 * Asks the server who is near a place and turns the answer into the items and actors of the
 * square. FirstRecallSquareData needs a location and sends the question through LoadSquareData;
 * LoadSquareDataSuccess takes the answer and hands it to the merge for the kind of square.
 * MergeSquareData empties the model and the view, fills the model again, asks for the weather and
 * ends in InitSquareActors, which passes the sorted items to SquarePatrolCtr. While
 * _squareDataQuery is set, LoadSquareData sends no second question. A retry or refresh that comes
 * due while the square is paused waits in a flag for OnResume.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Newtonsoft.Json.Linq;

/// <summary>Asks who is there, and puts them on the square.</summary>
public partial class SquareDataCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const string MyPlaceKey = "CacheMySquareData", EmptySlot = "SquareEmptyItemInfo";

    readonly Lifetime life = new();
    readonly Stopwatch _stopwatch = new();

    /// <summary>
    /// Set from the question until LoadSquareDataSuccess takes it; null means that a new one may be
    /// sent.
    /// </summary>
    ICallbackWaitResult<SquareMsg> _squareDataQuery;
    /// <summary>
    /// The parameters of the question that was last sent; a call that joins a waiting query doesn't
    /// change them.
    /// </summary>
    SquareRequestParameters asked;
    Lifetime trying, weatherAsked;
    /// <summary>
    /// Failures in a row: TryLater passes 0 the first time and 1 the second, until EndTrying sets
    /// the count back.
    /// </summary>
    int failures;
    /// <summary>
    /// A retry came due while the square was paused, and OnResume has to ask in its place.
    /// </summary>
    bool isTryDue;
    /// <summary>
    /// MinValue stands for no merge yet. The first is set back to it when another place was chosen
    /// during a question.
    /// </summary>
    DateTime _lastMergeSquareDataTime = DateTime.MinValue, _lastMergeAmusementParkDataTime = DateTime.MinValue;
    LocationInfo _lastLocationInfo;
    /// <summary>
    /// The Execute flags are set when the application comes back and dropped in OnPause.
    /// _refreshMyCurrentPlaceFlag asks for that refresh on the map however short the absence was.
    /// </summary>
    internal bool _refreshMyCurrentPlaceFlag, _refreshMyCurrentPlaceExecuteFlag, _refreshAmusementParkCurrentPlaceExecuteFlag;
    internal bool _PermissionEnabledToRefreshData, _deleteTheLatestShowOffFlag, _dressUpCompletedFlag, _PublishShowOffFlag;

    public string _openMainSquareTraceId { get; private set; }

    /// <summary>The server has answered at least once.</summary>
    public bool SquareDataServerReplied { get; private set; }

    public bool LoadSquareDataBusying => _squareDataQuery != null;

    /// <summary>Knows where the user is; null without a park.</summary>
    public SquareMdu AmusementParkSquareMdu => SquareClusterMgr.Instance.GetAmusementParkMdu();

    SquareModel Model => SquareMdu.Model;

    /// <summary>Knows where the user is: the park, or this square while there is none.</summary>
    SquareModel Park => AmusementParkSquareMdu?.Model ?? Model;
    SquareMduType Kind => SquareMdu.MduType;

    public override void Init()
    {
        life.Hear(MsgType.ApplicationDidBecomeActive, OnApplicationDidBecomeActive);
        life.Hear(MsgType.ApplicationWillResignActive, OnApplicationWillResignActive);
        // What is heard depends on the kind: an intimate square follows status and stops here, the
        // others hear of deleted posts, and just the map and the park go on to the rest.
        if (Kind == SquareMduType.IntimateSquare)
        {
            FollowStatus();
            return;
        }
        life.Hear<string>(MsgType.ShowOffDeleteCompleted, OnShowOffDeleted);
        if (Kind is not (SquareMduType.MapSquare or SquareMduType.AmusementPark))
            return;
        life.Hear<JToken>(MsgType.ReturnToTheSquareFromNA, Kind == SquareMduType.MapSquare ? ReturnToTheSquareFromNa : RefreshAmusementParkData);
        life.Hear<SingleShowOffData>(MsgType.ShowOffPublishCompleted, ShowOffPublishSuccess);
        life.Hear(MsgType.DeleteTheLatestShowOff, OnTheLatestShowOffDeleted);
        life.Serve("UnityHomePageService", OnHomePageService);
        life.HearHost(UserBlocked, OnBlocked);
        life.Hear(MsgType.DressUpCompleted, Kind == SquareMduType.AmusementPark ? OnDressUpCompleted : DressMe);
        if (Kind == SquareMduType.MapSquare)
            MapSquareBusinessTrackHelper.StartTrace("square", "home", "open").AddCallback(id => _openMainSquareTraceId = id);
    }

    /// <summary>
    /// The listeners, the retry and the weather question are started through life, so they end
    /// together here. Something started without it would need an end of its own.
    /// </summary>
    public override void OnDispose() => life.End();

    public override void OnPause()
    {
        base.OnPause();
        if (Kind == SquareMduType.AmusementPark)
            _refreshAmusementParkCurrentPlaceExecuteFlag = false;
        if (Kind != SquareMduType.MapSquare)
            return;
        _refreshMyCurrentPlaceExecuteFlag = false;
        // A choice made before the pause no longer counts: an answer that arrives afterwards is
        // merged, where it would otherwise have led on to that place.
        Model.CachedSelectedPlaceInfo = null;
    }

    public override void OnResume()
    {
        base.OnResume();
        // Follows base.OnResume, since TryLater looks at Running. The flag is cleared before
        // asking, so one due retry asks once.
        if (isTryDue)
        {
            isTryDue = false;
            AskAgain();
        }
        if (Kind == SquareMduType.AmusementPark)
            CheckRefreshAmusementParkPlace();
        else if (Kind == SquareMduType.MapSquare)
            CheckRefreshPlace();
        else if (Kind == SquareMduType.IntimateSquare)
            IntimateSquareResume();
    }

    public void OnApplicationWillResignActive() => leftAt = Time.Local;

    public void OnApplicationDidBecomeActive()
    {
        if (Kind == SquareMduType.MapSquare)
        {
            // A glance at another window changes nothing.
            _refreshMyCurrentPlaceExecuteFlag = _refreshMyCurrentPlaceFlag || Minutes(leftAt) > StaleMinutes;
            // While the square is paused the flag stays set, and OnResume makes the check.
            if (Running)
                CheckRefreshPlace();
        }
        else if (Kind == SquareMduType.AmusementPark && Model.FirstRecallSquareDataDone)
        {
            // Unlike on the map, the length of the absence doesn't matter here.
            _refreshAmusementParkCurrentPlaceExecuteFlag = true;
            if (Running)
                CheckRefreshAmusementParkPlace();
        }
    }

    /// <summary>Who is around the user.</summary>
    public void FirstRecallSquareData()
    {
        // Both are needed: the position comes from one and the country code from the other.
        // Without them Locate is called, and no question goes out from here.
        if (Park is not { CurrentLocation: { } here, CurrentLocationDetailInfo: { } address } park)
        {
            Locate();
            return;
        }
        // Checked here and not left to LoadSquareData, which would hand back the waiting query:
        // the page would be set to 1 and a second callback hung on that query.
        if (LoadSquareDataBusying)
            return;
        Model.PageNum = 1;
        _stopwatch.Start();
        // The place and the permission come from Park, but isNew and the filter from this square's
        // own model, which may be another one.
        var parameters = new SquareRequestParameters
        {
            countryCode = address.CountryCode,
            isPermissions = park.IsPermissions,
            currentLon = here.longitude,
            currentLat = here.latitude,
            isNew = Model.IsNewUser,
            pageNum = 1,
        };
        if (Model.FilterInfo is { } filter)
            (parameters.screenType, parameters.screenValue) = (filter.screen_type, filter.screen_value);
        LoadSquareData(parameters).completed += life.Guard(() =>
        {
            Measure("SquareRequestTime");
            _stopwatch.Stop();
            LoadSquareDataSuccess(false);
        });
    }

    /// <summary>One question at a time: the answer that is still awaited, if there is one.</summary>
    public ICallbackWaitResult<SquareMsg> LoadSquareData(SquareRequestParameters parameters)
    {
        // While a query waits, the new parameters are dropped and the caller gets the answer to
        // the earlier ones. Whoever waits for the answer has to call LoadSquareDataSuccess, which
        // clears the way for the next question.
        if (!LoadSquareDataBusying)
            _squareDataQuery = SquareMdu.SquareNetGroup.MapSquareNet.GetSquareData(asked = parameters);
        return _squareDataQuery;
    }

    /// <summary>Nobody could be asked for just now. The square fills by itself as soon as it can, and is in front.</summary>
    internal void TryLater() => life.Instead(ref trying).Again(failures++, () =>
    {
        // A paused square doesn't ask; it notes the retry for OnResume.
        if (Running)
            AskAgain();
        else
            isTryDue = true;
    });

    internal void EndTrying()
    {
        trying?.End();
        (failures, isTryDue) = (0, false);
    }

    /// <param name="isClickBtnRefreshData">The next people of the same place.</param>
    public void LoadSquareDataSuccess(bool isClickBtnRefreshData)
    {
        SquareDataServerReplied = true;
        // Two callers may wait on one query: the first takes it, and the second finds null and
        // leaves.
        if (_squareDataQuery is not { } query)
            return;
        // Cleared before GoTo can run, because LoadSquareData would hand this finished query to
        // anybody who asks anew.
        _squareDataQuery = null;
        // Another place was chosen meanwhile. The square waits for people, even if that place was shown just now.
        if (Kind == SquareMduType.MapSquare && Model.CachedSelectedPlaceInfo is { } chosen)
        {
            _lastMergeSquareDataTime = DateTime.MinValue;
            GoTo(chosen);
            return;
        }
        // A failed question leaves the people who are there untouched. It still counts as the
        // first recall, and on the park the refresh after a return to the application depends on
        // that flag.
        if (!query.IsValid || query.Result is not { } msg)
        {
            YLog.Notice($"Nobody was found for the square: {query.Error}");
            Model.FirstRecallSquareDataDone = true;
            return;
        }
        // Without permission the last location is forgotten. With permission it is replaced if
        // both coordinates are other than 0; a location such as (0, 8.5) leaves the older one in
        // place.
        if (Park is not { IsPermissions: true })
            _lastLocationInfo = null;
        else if (Model.CurrentLocation is { latitude: not 0, longitude: not 0 } here)
            _lastLocationInfo = here;
        if (!isClickBtnRefreshData && msg.PlaceInfo != null)
            MapSquareBusinessTrackHelper.ViewCardPlaceInfo(msg.PlaceInfo, Model.IsPermissions);
        if (msg.PlaceInfo is { PresentPlace: true } place)
            DataManager.Instance.GlobalCacheModule.Add(MyPlaceKey, place);
        // An echo square or an intimate square merges nothing here.
        if (Kind == SquareMduType.MapSquare)
            MergeSquareData(msg, isClickBtnRefreshData);
        else if (Kind == SquareMduType.AmusementPark)
            MergeAmusementParkData(msg);
    }

    public void MergeSquareData(SquareMsg msg, bool isClickBtnRefreshData)
    {
        Model.FirstRecallSquareDataDone = true;
        _lastMergeSquareDataTime = Time.Local;
        if (msg.LastPage)
            Model.PageNum = 0;
        var items = ItemsOf(msg);
        // Comes before the focus check, so the status is passed on even when the people aren't put
        // on the square.
        TellOnlineStatus(msg);
        // Whoever looks at somebody, or at their page, finds them there afterwards.
        if (SquareMdu.BusinessNodeManager.GetCurrentNode()?.NodeType
                is SquareBusinessNodeType.MapSquareFocusNode or SquareBusinessNodeType.MapSquareUserFocusNode)
        {
            // The people of this answer are dropped, but both flags are set, because panels wait
            // for them after SetTheDataIdentifierToFalse.
            Model.GetWeatherDone = Model.GetSquareDataDone = true;
            return;
        }
        // Has to come before the merge: MergeSquareItems skips ids that are already there, so
        // leftovers would win over new data.
        _ResetData(isClickBtnRefreshData);
        _ResetView();
        // The user comes first just for the next people of the present place. In the other cases
        // && keeps PutMineFirst from adding anything.
        bool isMineFirst = isClickBtnRefreshData && msg.PlaceInfo is { PresentPlace: true } && PutMineFirst();
        MergeSquareItems(items, isMineFirst);
        if (Model.GetTheLastSquareUserId() is { Length: > 0 } last)
            Model.LastSquareUserId = last;
        // The next people belong to the same place, so the place of the earlier answer is kept.
        if (!isClickBtnRefreshData)
            Model.PlaceInfo = Model.PreviousPlaceInfo = msg.PlaceInfo;
        bool hasBack = SquareMdu.ControllerGroup.SquareGroundCtrl.ShowPlace(Model.PlaceInfo?.PlaceId);
        // Set before CreateSquareItems, so the limit is known when actors are made. With a known
        // place behind the people it is LastRow, 6; otherwise it is so high that it is in effect
        // none.
        SquareMdu.ControllerGroup.SquarePatrolCtr.KeepBefore(hasBack ? SquareGroundCtrl.LastRow : int.MaxValue - 1);
        Model.IsTheLastPageOfData = msg.LastPage;
        Model.GetSquareDataDone = true;
        GetWeatherData(Model.PlaceInfo);
        CreateSquareItems();
    }

    /// <summary>Posts before people, without whoever is nobody.</summary>
    static List<ISquareItemBase> ItemsOf(SquareMsg msg) => [.. msg.ShowOffInfos ?? [], .. msg.UserInfos ?? []];

    /// <summary>
    /// A null post or user, or one without an id or a status, becomes null in StatusOf and is
    /// filtered out, so the manager gets complete entries.
    /// </summary>
    static void TellOnlineStatus(SquareMsg msg) => OnlineStatusManager.Instance.UpdateOnlineStatus(
    [
        .. (msg.ShowOffInfos ?? []).Select(post => StatusOf(post?.UserId, post?.OnlineStatus))
            .Concat((msg.UserInfos ?? []).Select(user => StatusOf(user?.UserId, user?.OnlineStatus))).Where(status => status != null),
    ]);

    static UserOnlineStatusInfo StatusOf(string userId, OnlineStatus status) => string.IsNullOrEmpty(userId) || status == null
        ? null
        : new() { UserId = userId, Status = status.Status, Timestamp = status.Timestamp };

    bool PutMineFirst()
    {
        // The user's post goes before the user's own figure, and just one of them is put at index
        // 0. False means that there is neither, and then the other posts keep their numbers.
        if (Model.OwnShowOffData is { } post)
        {
            post.Index = 0;
            Model.AddToSquareItemsDataDic(post);
            return true;
        }
        if (Model.OwnSquareUserData is not { } me)
            return false;
        me.Index = 0;
        Model.AddToSquareItemsDataDic(me);
        return true;
    }

    /// <summary>Who is there already stays; who can't be read is left out.</summary>
    /// <param name="incrementIndex">Makes room for the first one.</param>
    public void MergeSquareItems(List<ISquareItemBase> items, bool incrementIndex)
    {
        // The try is inside the loop, so a bad entry costs only itself: a null one throws at
        // UniqueId, is logged, and the next has its turn.
        foreach (var item in items)
            try
            {
                if (Model.SquareItemsDataDic.ContainsKey(item.UniqueId))
                    continue;
                // With the user's own entry at 0, a post that came as 0 becomes 1 and one that
                // came as 4 becomes 5. Items of other types keep their index, and so does a post
                // whose id is already there, since it was skipped above.
                if (incrementIndex && item is SquareShowOffInfo post)
                    post.Index++;
                Model.AddToSquareItemsDataDic(item);
            }
            catch (Exception e)
            {
                YLog.Error(e, "MapSquareMergeData");
            }
    }

    public void CreateSquareItems() => InitSquareActors([.. Model.SquareItemsDataDic.Values]);

    public void InitSquareActors(IEnumerable<ISquareItemBase> items)
    {
        // OrderBy is stable, so items with the same SlotsIndex stay in the order in which they
        // came. KeepAsideFree gets the sorted list and therefore has to follow.
        var sorted = items.OrderBy(item => item.SlotsIndex).ToList();
        if (Kind == SquareMduType.EchoSquare)
            KeepAsideFree(sorted);
        SquareMdu.ControllerGroup.SquarePatrolCtr.InitSquareActors(sorted, Kind is not (SquareMduType.AmusementPark or SquareMduType.IntimateSquare));
    }

    public void _ResetData(bool saveMyData) => Model.Reset(saveMyData);

    public void _ResetView()
    {
        SquareMdu.ControllerGroup.SquareILCtrl.ForceUnLoadAssetForUserPool(0);
        SquareMdu.ControllerGroup.SquarePatrolCtr.ClearAllSquareActors();
    }

    /// <summary>Something is being asked for: panels wait.</summary>
    public void SetTheDataIdentifierToFalse() => Model.GetWeatherDone = Model.GetSquareDataDone = false;

    /// <summary>
    /// The time zone goes along in whole hours without summer time: UTC+5:30 is sent as +5, and UTC
    /// itself as +0.
    /// </summary>
    public void GetWeatherData(PlaceInfo place)
    {
        // Done even without a place, so that the new question, or none, takes the place of an
        // earlier one whose weather belongs to another place.
        var asked = life.Instead(ref weatherAsked);
        if (place != null)
            MapSquareNet.GetSquareWeather(asked, place, TimeZone, Park?.CurrentLocationDetailInfo?.CountryCode, answer =>
            {
                if (answer.IsGood)
                {
                    // The old weather is reset before the new one is stored below; the other way
                    // round, the reset could wipe what has just come.
                    ResetWeather();
                    Model.GetWeatherDone = true;
                }
                Model.SquareWeatherInfo = answer.Value;
            });
    }

    /// <summary>Whole hours, as "+8".</summary>
    static string TimeZone => TimeZoneInfo.Local.BaseUtcOffset.Hours.ToString("+0;-0", System.Globalization.CultureInfo.InvariantCulture);

    public void ResetWeather() => Model.ResetWeather();
}

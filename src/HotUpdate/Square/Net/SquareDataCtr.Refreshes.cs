/*
 * Decides when a square has to ask for people again, and for which place. ClickBtnRefreshData,
 * DirectionRefreshData and SpecialRefreshData build their question with AboutMe and send it
 * through Ask, which hands the answer to LoadSquareDataSuccess. Events such as a new location, a
 * return from the phone app or a published post leave a flag or a cached value behind, and
 * CheckRefreshPlace later turns these into an action. What is left behind stays until it is acted
 * on, so an event during a pause or a running request isn't lost.
 */
using System.Collections;
using System.Linq;
using Newtonsoft.Json.Linq;

// Other places, other people, and the user's own posts.
public partial class SquareDataCtr
{
    /// <summary>
    /// Moving more than 500 metres marks the user's own place as outdated, people merged more than
    /// 5 minutes ago are asked for again, and the same choice within 10 seconds of the last merge
    /// is not asked for twice.
    /// </summary>
    const double SamePlaceMetres = 500, StaleMinutes = 5, JustShownSeconds = 10;

    /// <summary>In frames.</summary>
    const int LongestReturn = 90;

    const string UserBlocked = "userBlockedNotification";

    /// <summary>When another window was last looked at.</summary>
    System.DateTime leftAt;

    /// <summary>Brings the user's avatar from where the post was made.</summary>
    static AnchorAvatar Anchor => DataManager.Instance.AnchorAvatar.Alive();

    /// <summary>
    /// A refresh that comes while a request is under way is dropped and not queued.
    /// </summary>
    bool CanAsk => Kind == SquareMduType.MapSquare && !LoadSquareDataBusying;

    static double Minutes(System.DateTime since) => (Time.Local - since).TotalMinutes;

    /// <summary>What every question tells about the user. Null while nobody knows where they are: then that is found out, and who is there.</summary>
    SquareRequestParameters AboutMe(PlaceInfo place, int page)
    {
        // Position and address must both be known. If only one is there the user is located anew,
        // and the caller gives up on null without changing its page number.
        if (Park is not { CurrentLocation: { } here, CurrentLocationDetailInfo: { } address } park)
        {
            Locate();
            return null;
        }
        var parameters = new SquareRequestParameters
        {
            countryCode = address.CountryCode,
            isPermissions = park.IsPermissions,
            currentLon = here.longitude,
            currentLat = here.latitude,
            isNew = SquareDiskCacheHelper.CheckAndSetTheFirstLogin(),
            pageNum = page,
        };
        // Without a place these fields keep their defaults, and the question carries only the
        // user's own position.
        if (place != null)
            (parameters.placeLon, parameters.placeLat, parameters.placeId, parameters.placeType, parameters.relationId) =
                (place.Lon, place.Lat, place.PlaceId, place.PlaceType, place.RelationId);
        return parameters;
    }

    void AddFilter(SquareRequestParameters parameters)
    {
        if (Model.FilterInfo is { } filter)
            (parameters.screenType, parameters.screenValue) = (filter.screen_type, filter.screen_value);
    }

    /// <summary>
    /// The flag tells LoadSquareDataSuccess whether the button for more people of this place asked,
    /// or a change of place.
    /// </summary>
    void Ask(SquareRequestParameters parameters, bool isClickBtnRefreshData) =>
        LoadSquareData(parameters).completed += life.Guard(() => LoadSquareDataSuccess(isClickBtnRefreshData));

    /// <summary>The next people of the same place.</summary>
    public void ClickBtnRefreshData(PlaceInfo place)
    {
        // CanAsk has to stand first: AboutMe may start to locate the user, which should not happen
        // for a request that can't go out anyway.
        if (!CanAsk || AboutMe(place, Model.PageNum) is not { } parameters)
            return;
        // After the last page both ids are left out, so the question no longer goes on from a post
        // or person.
        if (!Model.IsTheLastPageOfData)
            (parameters.showOffId, parameters.lastUserId) = (Model.GetTheLastShowOffId(), Model.LastSquareUserId);
        AddFilter(parameters);
        Anchor?.ClearAnchorAvatar(true);
        Ask(parameters, true);
    }

    /// <summary>The place that follows on this side.</summary>
    public void DirectionRefreshData(RefreshDirection direction, PlaceInfo place)
    {
        if (!CanAsk || AboutMe(place, 1) is not { } parameters)
            return;
        // Set back only once the question is sure to go out; a refused refresh leaves the page
        // count as it was.
        Model.PageNum = 1;
        parameters.direction = (int)direction;
        AddFilter(parameters);
        Ask(parameters, false);
    }

    /// <summary>A place that was chosen, with the filter that was chosen for it.</summary>
    public void SpecialRefreshData(PlaceInfo place)
    {
        if (!CanAsk || AboutMe(place, 1) is not { } parameters)
            return;
        Model.PageNum = 1;
        // The filter comes from the place and not from the model as in the other two refreshes. A
        // ScreenType of 0 means no filter.
        if (place is { ScreenType: not 0 })
            (parameters.screenType, parameters.screenValue) = (place.ScreenType, place.ScreenValue);
        Ask(parameters, false);
    }

    /// <summary>Whether what the square shows still holds: after a place was chosen, a post went out, or time and the user moved on.</summary>
    public void CheckRefreshPlace()
    {
        // Only one of the three happens in a call, and a chosen place goes first. If a published
        // post waits too, its flag stays set and its turn comes with a later call.
        if (Model.CachedSelectedPlaceInfo is { } chosen)
            GoTo(chosen);
        else if (_PublishShowOffFlag && Model.PublishedShowOff is { } post)
            ShowPublished(post);
        else
            RefreshWhatIsStale();
    }

    void GoTo(PlaceInfo chosen)
    {
        // Its turn comes when the answer has come that is still awaited.
        if (LoadSquareDataBusying)
            return;
        // Emptied only after the check for a running request, so a choice made during loading is
        // still there for the next call.
        Model.CachedSelectedPlaceInfo = null;
        // The same place and filter 4 seconds after the last merge are not asked for again; after
        // 12 seconds they are. The shortcut applies only while the model has a filter.
        if (chosen.PlaceId == Model.PreviousPlaceInfo?.PlaceId && Model.FilterInfo is { } filter
            && filter.screen_type == chosen.ScreenType && filter.screen_value == chosen.ScreenValue
            && (Time.Local - _lastMergeSquareDataTime).TotalSeconds < JustShownSeconds)
            return;
        // The request below reads the filter from the place itself. The model's copy is for later
        // pages and directions, which take theirs through AddFilter.
        if (chosen.ScreenType != 0)
            Model.SetFilterInfo(new()
            {
                screen_type = chosen.ScreenType, screen_value = chosen.ScreenValue, dip_key = chosen.DipKey, icon_url = chosen.IconUrl,
            });
        else
            Model.ResetFilterInfo();
        // Noted before the request goes out, so that AskAgain knows where the user wanted to go if
        // it fails.
        Model.PreviousPlaceInfo = chosen;
        SpecialRefreshData(chosen);
    }

    void ShowPublished(SquareShowOffInfo post)
    {
        // The flag and the post stay untouched on any other kind of square.
        if (Kind != SquareMduType.MapSquare)
            return;
        ReturnToTheStart(SquareBusinessNodeType.MapSquareWaitInputNode);
        // When the user's own place is shown, the post is put in without a request and the camera
        // goes to it. Anywhere else FirstRecallSquareData loads anew.
        if (Model.PlaceInfo is { PresentPlace: true })
        {
            PutInMyPlace(post);
            SquareMdu.ControllerGroup.SquareCameraCtrl.FocusToSquareItem(post.UniqueId, true);
            Anchor?.UpdateCamera(SquareMdu.ControllerGroup.SquareILCtrl.GetSquareMainCamera());
        }
        else
        {
            FirstRecallSquareData();
            Anchor?.ClearAnchorAvatar(true);
        }
        (_PublishShowOffFlag, Model.PublishedShowOff) = (false, null);
    }

    void ReturnToTheStart(SquareBusinessNodeType start)
    {
        // Pushed only when another type of node is current, so the same start is not stacked
        // twice.
        if (SquareMdu.BusinessNodeManager.GetCurrentNode()?.NodeType != start)
            SquareMdu.BusinessNodeManager.Push(start, null);
    }

    /// <summary>Where the user stood with their post before, or without one. Tells whether it was without.</summary>
    bool PutInMyPlace(SquareShowOffInfo post)
    {
        string old = Model.CheckOwnSquareUser();
        bool wasWithoutPost = old != "";
        if (wasWithoutPost)
            Model.SetSquareItemDispose(old);
        else
        {
            // The old id is read before the removal, because TryReplaceSquareItem needs it
            // afterwards to know whom to replace. It is empty when the user was not on the square
            // at all.
            old = Model.CheckOwnShowOff();
            Model.SetSquareItemDisposeByUserId(DataManager.GetMyUid());
        }
        Model.AddToSquareItemsDataDic(post);
        SquareMdu.ControllerGroup.SquarePatrolCtr.TryReplaceSquareItem(old, post);
        return wasWithoutPost;
    }

    void RefreshWhatIsStale()
    {
        if (_refreshMyCurrentPlaceExecuteFlag)
        {
            // Age comes before distance. After 6 minutes AskAgain runs, whether the user moved or
            // not. After 3 minutes a move leads to a recall, but only while the user's own place
            // is shown. Otherwise nothing is asked, and both loads are marked as done so that
            // nobody waits for an answer that won't come.
            if (Minutes(_lastMergeSquareDataTime) > StaleMinutes)
                AskAgain();
            else if (_refreshMyCurrentPlaceFlag && Model.PlaceInfo is { PresentPlace: true })
            {
                _refreshMyCurrentPlaceFlag = false;
                FirstRecallSquareData();
            }
            else
                Model.GetWeatherDone = Model.GetSquareDataDone = true;
        }
        RecallOnce(ref _PermissionEnabledToRefreshData);
        RecallOnce(ref _deleteTheLatestShowOffFlag);
    }

    /// <summary>The place that is shown, or was to be: nobody is taken home from another part of town, nor back from the way to the next.</summary>
    public void AskAgain()
    {
        // After a failure on the way to another side, the same question goes out again unchanged.
        // After any other failure the place last chosen is asked for, and without a failure the
        // one shown. If p1 was chosen while p0 is shown and the request failed, p1 is asked for.
        // The user's own place, or one without an id, leads to FirstRecallSquareData.
        if (Model.GetSquareDataFailure && CanAsk && asked is { direction: not 0 })
            Ask(asked, false);
        else if ((Model.GetSquareDataFailure ? Model.PreviousPlaceInfo : Model.PlaceInfo) is { PresentPlace: false, PlaceId.Length: > 0 } place)
            SpecialRefreshData(place);
        else
            FirstRecallSquareData();
    }

    /// <summary>
    /// Taken by reference so that the field itself is cleared, and cleared before the recall so
    /// that one event can't set off a second.
    /// </summary>
    void RecallOnce(ref bool flag)
    {
        if (!flag)
            return;
        flag = false;
        FirstRecallSquareData();
    }

    /// <summary>A page of the phone app closes. The square may still be on its way back.</summary>
    static IEnumerator OnHomePageService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        if (request.action != "backToHome")
            yield break;
        // Checks once a frame for an active square and gives up after 90 frames, about 1.5 seconds
        // at 60 frames a second. The message goes out in either case.
        for (int frames = 0; frames < LongestReturn && SquareClusterMgr.Instance.GetAllActiveCount() == 0; frames++)
            yield return null;
        Messenger.Broadcast(MsgType.ReturnToTheSquareFromNA, request.param);
        result.Value = true;
    }

    /// <summary>The user comes back from a page of the phone app, perhaps with a place from its map.</summary>
    public void ReturnToTheSquareFromNa(JToken body)
    {
        if (!SquareMdu.MduRunning)
            return;
        ReturnToTheStart(SquareBusinessNodeType.MapSquareWaitInputNode);
        if (SquarePositionCtr.Read<BackToHomeParam>(body) is { place_id.Length: > 0 } chosen)
        {
            // A new object and not the shown one, because GoTo keeps it as PreviousPlaceInfo.
            // Without a place id this block is skipped, and only the check for stale data remains.
            Take(chosen, Model.CachedSelectedPlaceInfo = new());
            if (Model.PlaceInfo is { } shown)
            {
                // It gets its name at once, but these people were found elsewhere.
                if (shown.PlaceId != chosen.place_id)
                    _lastMergeSquareDataTime = System.DateTime.MinValue;
                // Has to follow the comparison, as it overwrites the id that was compared. The
                // MinValue set for a different place exceeds both age limits, so GoTo can't take
                // these people for just shown.
                Take(chosen, shown);
            }
        }
        // Opens the staleness check in RefreshWhatIsStale. If the square isn't running yet, the
        // flag waits for the next check.
        _refreshMyCurrentPlaceExecuteFlag = true;
        if (Running)
            CheckRefreshPlace();
    }

    static void Take(BackToHomeParam from, PlaceInfo place)
    {
        (place.PlaceId, place.PlaceName, place.PlaceType, place.RelationId) = (from.place_id, from.place_name, from.place_type, from.relation_id);
        (place.Lon, place.Lat) = (from.lon, from.lat);
        (place.ScreenType, place.ScreenValue, place.DipKey, place.IconUrl) = (from.screen_type, from.screen_value, from.dip_key, from.icon_url);
    }

    public void SquareLocationChange(LocationInfo location)
    {
        // Without an earlier location the distance is measured from latitude 0 and longitude 0, so
        // a first location nearly anywhere counts as a move.
        if (GPSConvert.CalculateDistance(_lastLocationInfo?.latitude ?? 0, _lastLocationInfo?.longitude ?? 0, location.latitude, location.longitude) > SamePlaceMetres)
        {
            _refreshMyCurrentPlaceFlag = true;
            YLog.Debug($"<color=yellow>***Over 500 Meters*** </color>");
        }
        // Goes on only when the first recall was made without a known location and this is the
        // first one to arrive. Later movement just sets the flag above.
        if (_lastLocationInfo != null || !Model.FirstRecallSquareDataDone)
            return;
        YLog.Debug($"The phone tells where it is from now on");
        _PermissionEnabledToRefreshData = true;
        // Otherwise _PermissionEnabledToRefreshData stays set until a later check recalls the
        // data.
        if (Running)
            CheckMyPlace();
    }

    void CheckMyPlace()
    {
        if (Kind == SquareMduType.MapSquare)
            CheckRefreshPlace();
        else if (Kind == SquareMduType.AmusementPark)
            CheckRefreshAmusementParkPlace();
    }

    public void ShowOffPublishSuccess(SingleShowOffData post)
    {
        // One object for both fields, so a change through one shows in the other. A post without a
        // creation time gets the current UTC stamp, so CreateTime isn't left empty.
        Model.PublishedShowOff = Model.OwnShowOffData = new()
        {
            UserId = post.userid,
            NickName = post.nickname,
            ShowOffId = post.show_off_id,
            _DressDataStr = post.dress_data,
            _ActionDataStr = post.action_data,
            _ShowDataStr = post.show_data,
            CreateTime = string.IsNullOrEmpty(post.create_time) ? TimeUtils.GetUtcTimeStamp().ToString() : post.create_time,
            Lat = post.lat,
            Lon = post.lon,
            Profile = post.profile,
            PrivacyStatus = post.privacy_status,
            FollowStatus = post.follow_status,
            IsVip = DataManager.IsVip(),
            UserType = post.user_type,
        };
        _PublishShowOffFlag = true;
        // A quick post is shown at once. Any other waits, with its flag set, for the next
        // CheckRefreshPlace.
        if (post.IsQuicklyShowOff)
            CheckRefreshPlace();
    }

    /// <summary>The user has changed on the way. A post keeps the clothes that it was made in.</summary>
    void DressMe()
    {
        // Without a known outfit nothing is touched, and the old clothes stay.
        if (DataManager.GetMyAvatarInfo()?.assetInfo?.user_asset is not { } outfit)
            return;
        string me = DataManager.GetMyUid();
        // The person set aside and the one among the items can be two objects, and either may be
        // null, so both are dressed.
        foreach (var mine in new[] { Model.OwnSquareUserData, Model.GetSquareUserInfoByUid(me) })
            if (mine != null)
                mine.DressData = outfit;
        // New data alone does not change an avatar that already stands there, so it is dressed
        // here as well, provided the user's agent has an avatar view.
        if (SquareMdu.ControllerGroup.SquareAgentCtr.GetSquareAgent(me)?.View is SquareAvatarView view && view.GetAvatar() is { } avatar)
            avatar.RefreshDressUpData(DataUtility.MakeDressUpWithDefault(outfit, false));
    }

    /// <summary>Whom the user has just blocked is seen no more.</summary>
    void OnBlocked(JToken body)
    {
        string user = (string)(body as JObject)?["user_id"];
        // Copied into a list because the loop below removes from the dictionary that this query
        // reads. A missing user_id would match items that are neither post nor person, as null
        // equals null, so the check for an empty user has to follow.
        var theirs = Model.SquareItemsDataDic.Values.Where(item => user == item switch
        {
            SquareShowOffInfo post => post.UserId, SquarePerson person => person.UserId, _ => null,
        }).Select(item => item.UniqueId).ToList();
        if (string.IsNullOrEmpty(user) || theirs.Count == 0)
            return;
        // Leaves the current node before the items go, as it may be showing one of them.
        if (Kind == SquareMduType.MapSquare)
            ReturnToTheStart(SquareBusinessNodeType.MapSquareWaitInputNode);
        foreach (string id in theirs)
        {
            Model.SetSquareItemDispose(id);
            SquareMdu.ControllerGroup.SquarePatrolCtr.RemoveSquareActorByUniqueId(id);
        }
    }

    public void OnShowOffDeleted(string showOffId)
    {
        if (Model.OwnShowOffData?.ShowOffId == showOffId)
            Model.OwnShowOffData = null;
        if (Model.PublishedShowOff?.ShowOffId == showOffId)
            Model.PublishedShowOff = null;
        Model.AmusementParkSquareMsg?.ShowOffInfos?.RemoveAll(post => post.ShowOffId == showOffId);
        // Only a user who is looking at this very post is taken back, and before its figure
        // disappears.
        if (Kind == SquareMduType.MapSquare && SquareMdu.BusinessNodeManager.GetCurrentNode() is MapSquareFocusNode near && near.MDataInfo?.ShowOffId == showOffId)
            ReturnToTheStart(SquareBusinessNodeType.MapSquareWaitInputNode);
        Model.SetSquareItemDispose(showOffId);
        SquareMdu.ControllerGroup.SquarePatrolCtr.RemoveSquareActorByUniqueId(showOffId);
    }

    public void OnTheLatestShowOffDeleted()
    {
        // Read at the end of RefreshWhatIsStale. If a chosen place or a published post comes first
        // in CheckRefreshPlace, the recall waits for a later check.
        _deleteTheLatestShowOffFlag = true;
        CheckMyPlace();
    }

    /// <summary>The town ends on this side: the phone's map has other places. Who was here before still is, or comes back after trouble.</summary>
    public void ThereIsNoOtherLocation()
    {
        // Forgotten so that AskAgain doesn't repeat a direction that has just turned out to lead
        // nowhere.
        asked = null;
        // A failure flag still set here stems from an earlier request, since this answer leaves it
        // alone. Failed calls this before the waiting result is set, so the new question is put
        // off by a frame to let the current request end.
        if (Model.GetSquareDataFailure)
            life.AfterFrames(1, AskAgain);
        NativeUtil.OpenNaMap(Model.PlaceInfo);
        Messenger.Broadcast(MsgType.MapSquareOpenNaMap);
    }
}

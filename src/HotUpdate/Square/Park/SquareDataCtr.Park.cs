/*
 * Takes in the park's data and decides when to fetch it again. MergeAmusementParkData fills the
 * model, raises the done flag that the node and the main panel poll, tells the phone app and
 * redraws the people. News such as a dress-up or a refresh raises a flag first, and
 * CheckRefreshAmusementParkPlace turns the flags into a request or, for a new post, a local
 * change. The two activity requests fill model fields and done flags of their own.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

// The park, which also knows for all squares where the user is.
public partial class SquareDataCtr
{
    public const string NearbyEvent = "XEventNearbyAvatarData";
    const int ParkPlaces = 3;

    public void MergeAmusementParkData(SquareMsg msg)
    {
        Model.AmusementParkSquareMsg = msg;
        Model.FirstRecallSquareDataDone = true;
        // The age of the data counts from here when it is compared with StaleMinutes.
        _lastMergeAmusementParkDataTime = Time.Local;
        TellOnlineStatus(msg);
        _ResetData(false);
        _ResetView();
        foreach (var item in ItemsOf(msg))
            try
            {
                // Takes slots 0 to 2 and the first item of each id; slot 3 or a repeated id is
                // passed over.
                if (item.SlotsIndex is >= 0 and < ParkPlaces && !Model.SquareItemsDataDic.ContainsKey(item.UniqueId))
                    Model.AddToSquareItemsDataDic(item);
            }
            catch (Exception e)
            {
                // Caught inside the loop, so one bad item doesn't keep out those after it.
                YLog.Error(e, "MergeAmusementParkData");
            }
        Model.AmusementParkPlaceInfo = msg.PlaceInfo;
        // Raised after items and place are in the model, because readers take it as a sign that
        // both are there.
        Model.GetAmusementParkDataDone = true;
        TellNearby();
        // If the module isn't running, the data just waits in the model until the node's OnResume
        // draws it.
        if (Model.DeviceLevel != DeviceLevel.Low && SquareMdu.MduRunning)
            CreateSquareItems();
    }

    /// <summary>The phone app names who is near.</summary>
    public void TellNearby() => NativeManager.SendNativeEvent(NearbyEvent, new Dictionary<string, object>
    {
        ["recommend_info"] = Model.AmusementParkSquareMsg?.RecommendInfo, ["hint_info"] = Model.AmusementParkSquareMsg?.HintInfo,
    });

    public void CheckRefreshAmusementParkPlace()
    {
        // A new post goes first and returns, so the other flags wait for a later call.
        if (_PublishShowOffFlag && Model.PublishedShowOff is { } post)
        {
            ReturnToTheStart(SquareBusinessNodeType.AmusementParkWaitInputNode);
            // A user who has a place gets the post put in without a request; otherwise the data is
            // fetched anew.
            if (Model.AmusementParkPlaceInfo is { PresentPlace: true })
            {
                PutInThePark(post);
                Anchor?.UpdateCamera(SquareMdu.ControllerGroup.SquareILCtrl.GetSquareMainCamera());
            }
            else
            {
                FirstRecallSquareData();
                Anchor?.ClearAnchorAvatar(true);
            }
            (_PublishShowOffFlag, Model.PublishedShowOff) = (false, null);
            return;
        }
        if (_refreshAmusementParkCurrentPlaceExecuteFlag)
        {
            // Data past the limit is fetched whatever has changed; fresher data only when the
            // user's own place has changed and there is one.
            if (Minutes(_lastMergeAmusementParkDataTime) > StaleMinutes)
                FirstRecallSquareData();
            else if (_refreshMyCurrentPlaceFlag && Model.AmusementParkPlaceInfo is { PresentPlace: true })
                RecallOnce(ref _refreshMyCurrentPlaceFlag);
        }
        // These don't depend on the refresh flag above, so a dress-up gets through without it.
        RecallOnce(ref _PermissionEnabledToRefreshData);
        RecallOnce(ref _deleteTheLatestShowOffFlag);
        RecallOnce(ref _dressUpCompletedFlag);
    }

    void PutInThePark(SquareShowOffInfo post)
    {
        bool wasWithoutPost = PutInMyPlace(post);
        if (Model.AmusementParkSquareMsg is not { } kept)
            return;
        // The result tells which list holds the user's old entry: UserInfos without a post,
        // ShowOffInfos with one. It goes before the new post is added, so the user isn't listed
        // twice.
        if (wasWithoutPost)
            kept.UserInfos?.RemoveAll(user => DataManager.IsMe(user.UserId));
        else
            kept.ShowOffInfos?.RemoveAll(old => DataManager.IsMe(old.UserId));
        (kept.ShowOffInfos ??= []).Add(post);
    }

    public void RefreshAmusementParkData(JToken body)
    {
        // Raised even while the park isn't running, so that a later check still finds it.
        _refreshAmusementParkCurrentPlaceExecuteFlag = true;
        if (Running)
            CheckRefreshAmusementParkPlace();
    }

    /// <summary>Also while the park is out of sight: it then shows the new clothes when it comes back.</summary>
    public void OnDressUpCompleted()
    {
        _dressUpCompletedFlag = true;
        CheckRefreshAmusementParkPlace();
    }

    public void GetPlimmoActivityData() => SquareMdu.SquareNetGroup.MapSquareNet.GetPlimmoActivityData((isSuccess, activity) =>
    {
        // On failure the done flag isn't raised, so the main panel doesn't take in an activity
        // from this call.
        if (!isSuccess)
        {
            YLog.Error("GetPlimmoActivityData failed!");
            return;
        }
        (Model.PlimmoUrl, Model.SquarePlimmoActivityMsg, Model.GetPlimmoActivityDataDone) = (activity.ItemInfo?.LinkUrl, activity, true);
    });

    public void GetFloatingActivityData() => SquareMdu.SquareNetGroup.MapSquareNet.GetFloatingActivityData((isSuccess, activity) =>
    {
        if (isSuccess)
            (Model.SquareFloatingActivityMsg, Model.GetFloatingActivityDataDone) = (activity, true);
        else
            YLog.Error("GetFloatingActivityData failed!");
    });
}

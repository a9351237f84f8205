/*
 * Keeps the things on the map in step with the host app. InitOrShow starts a life in which
 * OnService takes the host's messages: view states go through OnState, while positions, taps and
 * nearby places go to ViewsMgr. Update fits the camera and applies the positions each frame.
 * Requests to focus, unfocus or delete only send a message, and State moves on when the host
 * reports a new one. Destroy ends the life, after which InitOrShow may start another. Subclasses
 * swap the service names, the world and the reading of items.
 */
using AppBoot.AppBootTasks;
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace NativeMap;

/// <summary>What stands on the host's map. The host says how near it is and where things lie; only wishes go the other way.</summary>
public class NativeMapMgr : Behaviour, IMapManager
{
    /// <summary>
    /// The service under which the host calls in; Called is the one that messages go out to. A map
    /// with its own services overrides both.
    /// </summary>
    protected virtual string Served => "UnityMapSyncService";

    protected virtual string Called => "MapSyncService";

    protected virtual MapWorld World => Game.NativeMapWorld;

    /// <summary>Somebody is 110 points high.</summary>
    const float UnitsPerPoint = 0.0165f;

    /// <summary>The user's own avatar stands so many points above the lower edge.</summary>
    const float Feet = 46;

    const int Morning = 6, Afternoon = 16, Evening = 19;

    /// <summary>
    /// The camera has to be set before Awake, which fits it at once. TabMgr may be missing; the
    /// steps for the user's avatar are then skipped.
    /// </summary>
    public SceneObject ItemsRoot;
    public Camera MapCamera;
    public TabMgr TabMgr;

    /// <summary>
    /// Null while the map isn't running; it decides whether InitOrShow sets up and whether Destroy
    /// has anything to do.
    /// </summary>
    Lifetime life;
    float unit;
    int high;

    public MapState State { get; private set; } = MapState.None;
    public MapState PreviousState { get; private set; } = MapState.None;
    public NativeMapViewsMgr ViewsMgr { get; private set; }

    void Awake() => Fit();

    /// <summary>People keep their size in windows of all sizes.</summary>
    void Fit()
    {
        // Runs each frame, so it stops here unless the scale or the window height has changed.
        if (unit == GetNaInitDataTask.ScaleFactor && high == Screen.Height)
            return;
        (unit, high) = (GetNaInitDataTask.ScaleFactor, Screen.Height);
        // Half the visible height in world units. With 2400 pixels at a scale of 3 that is 800
        // points, times 0.0165 is 13.2, and half of it 6.6. A figure of 110 points stays 1.815
        // units high in a window of any height.
        float size = high / unit * UnitsPerPoint / 2;
        MapCamera.OrthographicSize = size;
        World.NativeMapCameraFit(size);
        if (TabMgr != null)
            TabMgr.Fit(Feet * UnitsPerPoint);
    }

    public void InitOrShow()
    {
        // Asked on each call, also when the map is already running; the setup below happens once
        // per life.
        BaiscService.RequestGetAppInfo();
        if (life != null)
            return;
        life = new();
        // Back to None, so that the host's first state counts as a change even after an earlier
        // life.
        State = PreviousState = MapState.None;
        ViewsMgr = new();
        ViewsMgr.Init(this);
        if (TabMgr != null)
            TabMgr.Init(MapCamera, Feet * UnitsPerPoint);
        if (AppBoot.AppBoot.Instance is { } boot && boot != null)
        {
            boot.ScreenResolutionChange += BaiscService.RequestGetAppInfo;
            life.OnEnd(() => boot.ScreenResolutionChange -= BaiscService.RequestGetAppInfo);
        }
        // Comes after ViewsMgr is set up, because OnService uses it without a null check.
        life.Serve(Served, OnService);
        life.Hear<SingleShowOffData>(MsgType.ShowOffPublishCompleted, OnPublished);
    }

    /// <summary>Only on the map of everybody one's own post is something new.</summary>
    protected virtual void OnPublished(SingleShowOffData post) => OnShowoffResult(Json.Write(new ShowoffRetOfSingleShowoff { show_off_list = [post] }), SaidHere);

    /// <summary>
    /// Views and services stay as they are; only Destroy takes them down.
    /// </summary>
    public void Hide() => ViewsMgr?.UnCenter();

    public void Destroy()
    {
        if (life == null)
            return;
        // Ends the life before ViewsMgr goes, as the service handler relies on it. This also takes
        // the resolution handler off again.
        life.End();
        life = null;
        ViewsMgr.Destroy();
        ViewsMgr = null;
        if (TabMgr != null)
            TabMgr.Destroy();
    }

    public void ChangeDressUp(DT_DressUp dress) => TabMgr.Alive()?.ChangeDressUp(dress);

    public bool IsAvatarReady => TabMgr != null && TabMgr.IsAvatarReady;

    public void ShowItems() => ItemsRoot.SetActive(true);

    public void HideItems() => ItemsRoot.SetActive(false);

    public void ShowWeather() => MapCamera.Get<SetWeather>().Alive()?.EnableWeather();

    public void HideWeather() => MapCamera.Get<SetWeather>().Alive()?.DisableWeather();

    void Update()
    {
        Fit();
        ViewsMgr?.ApplyPositions();
    }

    /// <summary>
    /// Handles the request in a single pass without waiting. The action names are compared letter
    /// by letter, so they have to stay as they are; an unknown one is passed over.
    /// </summary>
    IEnumerator OnService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        switch (request.action)
        {
            case "refreshMainMapState":
                if (ReadItems(request) is { } items)
                    OnState(items);
                break;
            case "refreshMapScreenPoint":
                ViewsMgr.OnReceiveItemPositions(Read<MapItemPositions>(request));
                break;
            case "refreshNearPoi":
                // A place lacking either id counts as no place at all, and ViewsMgr is told null.
                ViewsMgr.OnBelongPOI(Read<BelongPOI>(request).near_poi is { uniquely_id.Length: > 0, poi_space_id.Length: > 0 } place ? place : null);
                break;
            case "didTapAt":
                var tap = Read<Click>(request);
                ViewsMgr.OnClick(tap.screen_x, tap.screen_y);
                break;
            case "recomandToFocus":
                Recommend(Read<SingleShowOffData>(request));
                break;
        }
        yield break;
    }

    /// <summary>Null for what changes nothing.</summary>
    protected virtual MapItems ReadItems(ServiceBusCaller.Request request) => Read<MapItems>(request);

    protected static T Read<T>(ServiceBusCaller.Request request) => Json.Read<T>(request.param.ToString(Newtonsoft.Json.Formatting.None));

    void OnState(MapItems items)
    {
        // The cast goes by number, so both enums must keep the same order. A number outside them
        // ends in the default branch below.
        var (before, now) = (State, (MapState)(int)items.current_mapui_state);
        if (TabMgr != null)
            TabMgr.IsSeen = true;
        if (items.sky is { } sky)
            Follow(sky);
        // The old state is cleaned up before the new one is served, and State is already the new
        // one while that happens. A repeated state skips this, yet a repeated CloseView still
        // refreshes its items below.
        if (before != now)
        {
            (PreviousState, State) = (before, now);
            if (before == MapState.CloseView)
                ViewsMgr.UnCenter();
            if (before == MapState.Focus)
                ViewsMgr.UnfocusViewByNa();
        }
        switch (now)
        {
            case MapState.FarView or MapState.MediumView:
                ViewsMgr.HideViewsAndTryCache("");
                break;
            case MapState.CloseView:
                ViewsMgr.UpdateCloseViewItems(items);
                break;
            // A second Focus in a row is logged and not followed, even if it names another item:
            // the host has to pass through another state first.
            case MapState.Focus when before == MapState.Focus:
                NativeMapLog.LogError($"[NativeMapMgr.OnState]{before} -> {now}");
                break;
            case MapState.Focus:
                Focus(items, before);
                break;
            default:
                NativeMapLog.LogError($"[NativeMapMgr.OnState]Unknown state: {now}");
                break;
        }
    }

    void Follow(MapItems.Sky sky)
    {
        if (MapCamera.Get<SetWeather>() is not { } weather || weather == null)
            return;
        weather.weatherType = sky.weather switch
        {
            "sunny" => WeatherType.Sunny, "cloudy" => WeatherType.Cloudy, "rain" => WeatherType.Rainy, "rainstorm" => WeatherType.Storm, "snow" => WeatherType.Snowy, _ => WeatherType.None,
        };
        // The rainbow wins when both are set.
        weather.weatherBonusType = sky.rainbow ? WeatherBonusType.Rainbow : sky.tyndall_effect ? WeatherBonusType.VolumeLight : WeatherBonusType.None;
        // The first match counts, and it needs the weatherType set above. Hours 0 to 5 and 19
        // onward are Night even in a storm. A rainbow lifts the overcast of rain, snow and clouds
        // alike: rain at 17 gives Overcast, with a rainbow Afternoon.
        weather.timeType = sky.hour is < Morning or >= Evening ? TimeType.Night
            : weather.weatherType == WeatherType.Storm ? TimeType.StormOvercast
            : weather.weatherType is WeatherType.Rainy or WeatherType.Snowy or WeatherType.Cloudy && !sky.rainbow ? TimeType.Overcast
            : sky.hour >= Afternoon ? TimeType.Afternoon : TimeType.Day;
    }

    void Focus(MapItems items, MapState before)
    {
        // A footprint may come with the wish to look at it.
        if (items.type == (int)ItemViewBase.ItemType.History)
            ViewsMgr.UpdateCloseViewItems(items);
        var view = ViewsMgr.GetView((ItemViewBase.ItemType)items.type, items.id);
        // Coming from afar, the place may have no view yet, so one is made from the list in the
        // same message. From any other state a missing view is an error.
        if (view == null && before is MapState.FarView or MapState.MediumView && items.poi_space_list?.Find(place => place.poi_space_id == items.id) is { } found)
            view = ViewsMgr.CreateView(found);
        if (view == null)
        {
            NativeMapLog.LogError($"[NativeMapMgr.OnState]Can't find view to focus. {items.type}, {items.id}");
            return;
        }
        // The layer comes before the focus, since ItemViewBase.Create sets the status to CloseView
        // and would undo it.
        ViewsMgr.CreateViewShowLayer(view, false);
        ViewsMgr.HideViewsAndTryCache(view.UniqId);
        ViewsMgr.FocusView(view);
    }

    /// <summary>
    /// Only asks the host to focus; the focus itself happens when the host reports that state. The
    /// view is made here already, because coming from CloseView the method Focus won't create one.
    /// In other states the recommendation is dropped.
    /// </summary>
    void Recommend(SingleShowOffData post)
    {
        if (State != MapState.CloseView)
            return;
        var view = ViewsMgr.GetView(ItemViewBase.ItemType.SingleShowOff, post.show_off_id) ?? ViewsMgr.CreateView(post);
        ViewsMgr.CreateViewShowLayer(view, false);
        NotifyNativeFocus(view);
    }

    // What the user has just said. It stands on the map as soon as the host knows where.

    const int SaidHere = 0, SaidAtPlace = 1, SaidAtFocus = 2;

    /// <summary>
    /// What waits for its place, kept until ConsumeShowoffRet clears both. If both are set,
    /// PendingUniqId gives the post's id.
    /// </summary>
    SingleShowOffData _singleShowOffData;
    POIData _poiData;

    /// <summary>Null when nothing waits for its place.</summary>
    public string PendingUniqId => _singleShowOffData?.uniquely_id ?? _poiData?.uniquely_id;

    public void ConsumeShowoffRet() => (_singleShowOffData, _poiData) = (null, null);

    /// <param name="type">0 where one is, 1 at the place around one, 2 at the place one looks at.</param>
    public void OnShowoffResult(string json, int type)
    {
        if (ViewsMgr == null || string.IsNullOrEmpty(json))
            return;
        ShowoffTimestamp.SetLastShowoffTimestamp();
        if (type == SaidHere)
        {
            // A missing or empty list ends it here; of several posts only the first is taken.
            if (Json.Read<ShowoffRetOfSingleShowoff>(json).show_off_list is not [var post, ..])
                return;
            ViewsMgr.CreateViewShowLayer(ViewsMgr.GetView(post.uniquely_id) ?? ViewsMgr.CreateView(post), true);
            _singleShowOffData = post;
            NotifyNativeShowoff(ItemViewBase.ItemType.SingleShowOff, post.show_off_id, post);
            return;
        }
        // Type 1 takes the highlighted view and type 2 the focused one. Another type, no view, or
        // a view that isn't a place is logged, and nothing is sent.
        if ((type == SaidAtPlace ? ViewsMgr.HighLightView : type == SaidAtFocus ? ViewsMgr.CurrentFocusView : null) is not POIView place)
        {
            NativeMapLog.LogError($"[NativeMapMgr.OnShowoffResult]no place for a post of type {type}");
            return;
        }
        // Works on a copy, so the view keeps its old record until UpdateData gets the new one. The
        // list is replaced whole and the count goes up by one, from 4 to 5 for instance.
        var newer = CloneUtility.DeepCopyWithJsonConvert(place.Data);
        (newer.show_off_list, newer.showoff_num) = (Json.Read<ShowoffRetOfPOICloseView>(json).show_off_list, newer.showoff_num + 1);
        // UpdateData insists on a live item. Without a show layer the new record only waits in
        // _poiData and goes to the host.
        if (place.IsCreated)
            place.UpdateData(newer);
        _poiData = newer;
        NotifyNativeShowoff(ItemViewBase.ItemType.POI, place.Id, newer);
    }

    void NotifyNativeShowoff(ItemViewBase.ItemType type, string id, object data) =>
        NativeManager.SendNativeService(Called, "showOff", new Dictionary<string, object> { ["type"] = (int)type, ["id"] = id, ["data"] = data });

    /// <summary>One needn't look at it any longer.</summary>
    public virtual void NotifyNativeUnFocus(FocusData data) => NativeManager.SendNativeService(Called, "refreshMainMapAsyncState", new Dictionary<string, object>
    {
        ["new_mapui_state"] = nameof(MapUIState.CLOSE_VIEW), ["type"] = (int)data.Type, ["id"] = data.Id, ["lon"] = data.Lon, ["lat"] = data.Lat,
    });

    /// <summary>
    /// Only tells the host; the view isn't touched here.
    /// </summary>
    public void NotifyDelete(FocusData data, string uniqId) =>
        NativeManager.SendNativeService(Called, "deleteItem", new Dictionary<string, object> { ["uniquely_id"] = uniqId, ["type"] = (int)data.Type, ["id"] = data.Id });

    /// <summary>
    /// The key of the point in the message below. The footprint map sends it under a different
    /// spelling, so the two can't be merged without changing what is sent.
    /// </summary>
    protected virtual string FollowedPoint => "map_focus_camrea";

    /// <summary>What one looks at is somewhere else now.</summary>
    public void NotifyNativeChangeLonLat(double lon, double lat) => NativeManager.SendNativeService(Called, "refreshPoiFocusPoint", new Dictionary<string, object>
    {
        [FollowedPoint] = new Dictionary<string, double> { ["lon"] = lon, ["lat"] = lat },
    });

    /// <summary>The host looks at it when it agrees.</summary>
    public virtual void NotifyNativeFocus(ItemViewBase view) => NativeManager.SendNativeService(Called, "refreshMainMapAsyncState", new Dictionary<string, object>
    {
        ["new_mapui_state"] = nameof(MapUIState.FOCUS), ["type"] = (int)view.Type, ["id"] = view.Id, ["lon"] = view.Lon, ["lat"] = view.Lat,
    });
}

/// <summary>
/// Finds out where the user is and then who is there. The phone has a second to answer; then the last place that is known will do,
/// and after three the user's country.
/// </summary>
/// <param name="keeper">Keeps the place for all squares.</param>
/// <param name="asker">Looks around once it is known.</param>
public class SquareLocationLoader(SquareModel keeper, SquareDataCtr asker)
{
    const double Patience = 1, LongestWait = 3;

    /// <summary>The phone has no idea where it is.</summary>
    const string NotLocated = "-1";

    double _locationRequestStartTime;
    bool isClosed;

    public SquareModel Keeper => keeper;

    public bool _isLocationRequestRunning { get; private set; }

    public void Begin()
    {
        if (!_isLocationRequestRunning)
            CheckPermissions();
    }

    /// <summary>Answers that come later find nobody.</summary>
    public void Close() => (isClosed, _isLocationRequestRunning) = (true, false);

    void CheckPermissions()
    {
        _isLocationRequestRunning = true;
        _locationRequestStartTime = Time.UnscaledNow;
        var call = NativeManager.SendNativeService(ServiceConstant.LocationService, "queryAuthorization");
        if (call == null)
            return;
        call.completed += () =>
        {
            if (isClosed)
                return;
            keeper.IsPermissions = call.IsValid && (string)(call.Result as Newtonsoft.Json.Linq.JObject)?["locationSwitch"] == "on";
            LoadLocation();
        };
    }

    void LoadLocation()
    {
        _locationRequestStartTime = Time.UnscaledNow;
        var wait = MapHelper.GetLocationFromNative();
        wait.completed += () =>
        {
            if (isClosed)
                return;
            if (wait.IsValid && wait.Result is { } location)
            {
                asker.Measure("SquareLoadLocationSuccess");
                SquareDiskCacheHelper.SetLastLocationInfo(location);
                keeper.CurrentLocation = location;
                keeper.LoadLocationSuccess = true;
                LoadLocationDetail(location);
                return;
            }
            asker.Measure("SquareLoadLocationFailed");
            if (wait.Error == NotLocated)
                UIManager.Instance.ShowMessageWithKey("map_square_toast_not_located");
        };
    }

    void LoadLocationDetail(LocationInfo location) => MapHelper.GetLocationDetailInfoFromNative(location.latitude, location.longitude, null, (isSuccess, detail) =>
    {
        if (isClosed)
            return;
        asker.Measure(isSuccess ? "SquareLoadLocationDetailSuccess" : "SquareLoadLocationDetailFailed");
        if (!isSuccess)
        {
            GetRegion(region => Take(new() { CountryCode = region }));
            return;
        }
        SquareDiskCacheHelper.SetLastLocationDetailInfo(detail);
        Take(detail);
    });

    void Take(LocationDetailInfo detail) => (keeper.CurrentLocationDetailInfo, keeper.LoadLocationDetailSuccess) = (detail, true);

    /// <summary>Tells nobody when the phone doesn't know it.</summary>
    void GetRegion(System.Action<string> answer) => NativeServiceUtil.QueryLocalUserInfo(me =>
    {
        if (!isClosed && me?.region != null)
            answer(me.region);
    });

    /// <summary>Each frame while the square shows.</summary>
    public void _UpdateLocation()
    {
        if (!_isLocationRequestRunning)
            return;
        double waited = Time.UnscaledNow - _locationRequestStartTime;
        if (keeper.LoadLocationSuccess && keeper.LoadLocationDetailSuccess)
            LookAround();
        else if (waited > LongestWait)
        {
            _isLocationRequestRunning = false;
            keeper.CurrentLocation = new();
            GetRegion(region =>
            {
                keeper.CurrentLocationDetailInfo = new() { CountryCode = region };
                asker.FirstRecallSquareData();
            });
        }
        else if (waited > Patience && SquareDiskCacheHelper.GetLastLocationInfo() is { } last && SquareDiskCacheHelper.GetLastLocationDetailInfo() is { } lastDetail)
        {
            (keeper.CurrentLocation, keeper.CurrentLocationDetailInfo) = (last, lastDetail);
            LookAround();
        }
    }

    void LookAround()
    {
        _isLocationRequestRunning = false;
        asker.FirstRecallSquareData();
    }
}

// Measured for the statistics, and found out here when there is no park that knows it.
public partial class SquareDataCtr
{
    SquareLocationLoader location;

    void Locate()
    {
        bool isFirst = location == null;
        // The park comes and goes.
        if (location?.Keeper != Park)
        {
            location?.Close();
            location = new(Park, this);
        }
        if (isFirst)
        {
            life.OnEnd(() => location.Close());
            life.EachFrame(() => location._UpdateLocation());
        }
        location.Begin();
    }

    internal void Measure(string key)
    {
        if (_openMainSquareTraceId != null)
            MapSquareBusinessTrackHelper.AddMetrics(_openMainSquareTraceId, key, _stopwatch.Elapsed.TotalMinutes);
    }
}

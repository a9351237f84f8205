/*
 * Follows the device's location while there are both a follower and permission. GPSLocationMdu
 * holds the one GPSLocationCtrlGroup, which counts followers through Running, takes permission
 * through Authoration, and starts its DeviceLocation once both are there. DeviceLocation asks the
 * phone app for the place at the start and after each notice of movement. Followers fetch the
 * result with CheckLocation; nothing is pushed to them.
 */
using Newtonsoft.Json.Linq;

/// <summary>Keeps in view whether the app may know where the device is.</summary>
public class GPSLocationMdu : Singleton<GPSLocationMdu>
{
    const float Metres = 50;

    GPSLocationCtrlGroup gpsCtrl;

    public static GPSLocationCtrlGroup GpsCtrl => Instance.gpsCtrl;

    protected override void InitInstance()
    {
        gpsCtrl = new();
        gpsCtrl.Init(Metres, Metres);
    }

    /// <summary>
    /// GpsCtrl is null from here on, so nobody may use it afterwards without a new InitInstance.
    /// </summary>
    public void Dispose()
    {
        gpsCtrl?.Dispose();
        gpsCtrl = null;
    }
}

/// <summary>Follows the device's place while somebody wants to know it and the user allows it.</summary>
public class GPSLocationCtrlGroup
{
    public class LocalAuthorResult
    {
        public string status, isOn;
    }

    const string Changed = "LocationAuthorizationDidChange";

    readonly Lifetime life = new();
    Location _curLocation;
    bool _authoration;
    /// <summary>
    /// How many followers there are. True, true, false, false gives 1, 2, 1, 0: the service may
    /// start at the first and stops at the last.
    /// </summary>
    int _runningCount;
    float _desiredAccuracyInMeters = 10, _updateDistanceInMeters = 10;

    public DeviceLocation _locationService { get; } = new();

    public bool Enable => _runningCount > 0 && _authoration && _locationService.IsRunning;

    public bool Authoration
    {
        set
        {
            // Permission is reported from several sides; an unchanged value must not restart a
            // running service, which would forget that it has a place.
            if (value == _authoration)
                return;
            _authoration = value;
            if (value && _runningCount > 0)
                Start();
        }
    }

    /// <summary>Each true needs its false.</summary>
    public bool Running
    {
        set
        {
            if (value)
            {
                // The answer may come at once or later. At once, the count is still 0 and the
                // lines below start the service; later, the count is up and the Authoration setter
                // starts it.
                CheckAuth();
                if (_runningCount++ == 0 && _authoration)
                    Start();
            }
            else if (_runningCount-- == 1)
                _locationService.Stop();
        }
    }

    void Start() => _locationService.Start(_desiredAccuracyInMeters, _updateDistanceInMeters);

    public void Init(float desiredAccuracyInMeters, float updateDistanceInMeters)
    {
        (_desiredAccuracyInMeters, _updateDistanceInMeters) = (desiredAccuracyInMeters, updateDistanceInMeters);
        Init();
    }

    public void Init()
    {
        // Listens before asking, so that a change during the query isn't missed.
        life.HearHost(Changed, LocalAuthorRespones);
        CheckAuth();
    }

    /// <summary>Without asking the user.</summary>
    public async void CheckAuth()
    {
        var answer = await AuthorizationServiceHelper.QueryAuthorization(AuthorizationType.Location);
        Authoration = answer.IsValid && answer.Result is AuthorizationStatus.Granted or AuthorizationStatus.Limited;
    }

    public void LocalAuthorRespones(JToken body)
    {
        // An unreadable message leaves the permission as it was; a readable one allows only with
        // exactly "on".
        if (Json.Read<LocalAuthorResult>(Json.TextOf(body)) is { } result)
            Authoration = result.isOn == "on";
    }

    /// <summary>False while nobody follows it; the place stays as it was.</summary>
    public bool CheckLocation(ref Location location)
    {
        if (_locationService.IsRunning)
            location = _curLocation = _locationService.Last;
        return _locationService.IsRunning;
    }

    public void Dispose()
    {
        _locationService.Stop();
        life.End();
    }
}

/// <summary>Where the device is, as the phone app tells it.</summary>
public sealed class DeviceLocation
{
    const string Moved = "LocationDidChangeNotification";

    /// <summary>
    /// One for each run; its end also marks answers still under way as outdated.
    /// </summary>
    Lifetime run;
    float least;

    /// <summary>Its first place has come.</summary>
    public bool IsRunning { get; private set; }

    public Location Last { get; private set; }

    /// <param name="accuracyInMeters">The phone app knows no finer or coarser.</param>
    /// <param name="distanceInMeters">A shorter way isn't told.</param>
    public void Start(float accuracyInMeters, float distanceInMeters)
    {
        // Ends the former run first, so a second Start doesn't leave two listeners.
        Stop();
        (run, least) = (new(), distanceInMeters);
        run.HearHost(Moved, _ => Ask());
        // Fetches the first place now; otherwise IsRunning would stay false until the device
        // moved.
        Ask();
    }

    void Ask()
    {
        // Holds the run that asked. The answer may come after Stop or another Start, when the
        // field no longer refers to it.
        var life = run;
        MapHelper.GetLocationDetailInfoFromNative(0, 0, null, (isKnown, here) =>
        {
            // The first known place is always taken. Later ones are measured from the last one
            // taken, so short moves add up: with 50 metres, 30 is skipped, but 60 from the same
            // spot is taken.
            if (life.HasEnded || !isKnown
                || IsRunning && GPSConvert.CalculateDistance(Last.Latitude, Last.Longitude, here.latitude, here.longitude) < least)
                return;
            var place = new Location();
            place.SetLoaction(here);
            (Last, IsRunning) = (place, true);
        });
    }

    public void Stop()
    {
        // Start calls this before there is any run, hence the null check. Last keeps its value.
        run?.End();
        (run, IsRunning) = (null, false);
    }
}

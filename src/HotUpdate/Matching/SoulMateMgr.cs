/*
 * Loads a character, plays the timeline that fits the mood the host names, and makes the character
 * smaller when the host's camera data asks for it. Awake starts the load and registers the
 * service; what the host sends before the model is there is kept and applied in OnCharacter.
 * PlayAnim either starts a timeline through Begin or leaves it in _pendingPlayParams for Update to
 * start later. _currentDirector, _currentPlayingGoName and _currentPlayingMode belong together and
 * change together. OnDisable and OnEnable remember an interrupted timeline, which Update then
 * resumes through GoOn.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

/// <summary>The character behind the host's matchmaking page. It greets, waits, wonders and is glad, as the host says.</summary>
public class SoulMateMgr : Behaviour
{
    public readonly record struct PlayParams(string Mood, bool IsLoop, bool DoNotCheckPending);

    public class NaMoodData
    {
        public string mood;
        public bool isLoop;
    }

    public class NaCameraData
    {
        public class CameraParam
        {
            public int cameraFovType;
        }

        public CameraParam cameraParam;
    }

    /// <summary>
    /// RecoverKey comes to "SoulmateService#ChangeSoulmateCameraFov", the key under which Recover
    /// looks for stored camera data.
    /// </summary>
    const string
        ServiceName = "SoulmateService", ActionOfChangeSoulmateCameraFov = "ChangeSoulmateCameraFov", ActionOfChangeMood = "ChangeMood",
        InitMood = "welcome", StandbyMood = "standby", TimeLineGoNameWait = "wait", Match = "match",
        Character = "25072805543210310001180", RecoverKey = ServiceName + "#" + ActionOfChangeSoulmateCameraFov;
    const float LayoutTime = 0.5f;

    public Camera mainCamera;
    public Transform avatarRoot, bgRoot;

    /// <summary>
    /// Filled in OnCharacter and keyed by the names of the children under Timelines, which are the
    /// names GetTimelineGoName gives.
    /// </summary>
    readonly Dictionary<string, TimelinePlayer> _playableDirectors = [];
    TimelinePlayer _currentDirector, _pdWhenDisable;
    string _currentPlayingGoName;
    TimelineWrap _currentPlayingMode = TimelineWrap.None;
    Routine _starting, _recovering;
    /// <summary>
    /// Holds one request at most; a newer one overwrites it.
    /// </summary>
    PlayParams? _pendingPlayParams;
    double _waitTimeForPending, _pdTimeWhenDisable;
    float _waitTimeAccForPending;
    Vector3 _modelRootInitPos;
    NaMoodData _pendingNaMoodData;
    SceneObject _model;
    int _cameraFovType;
    bool goesOn;

    public bool IsRecoverWorkFlow { get; set; }

    /// <summary>
    /// Stays true after a single round has ended, until AnimationStop clears the director on the
    /// way to the next timeline.
    /// </summary>
    public bool IsPlaying => _currentDirector != null;

    void Awake()
    {
        // SetModel takes x and z from this place and replaces only y, so repeated moves don't add
        // up.
        _modelRootInitPos = avatarRoot.LocalPosition;
        LoadCharacter();
        NativeManager.AddNativeService(ServiceName, OnService);
    }

    void OnDestroy()
    {
        NativeManager.RemoveNativeService(ServiceName);
        // These run through CoroutineUtility, not on this object, so they are stopped by hand.
        CoroutineUtility.StopCoroutine(_recovering);
        CoroutineUtility.StopCoroutine(_starting);
    }

    public void Init(bool isRecover)
    {
        IsRecoverWorkFlow = isRecover;
        if (!isRecover)
            return;
        // A second Init drops a recovery still under way, so an older answer can't arrive after
        // the newer one.
        CoroutineUtility.StopCoroutine(_recovering);
        _recovering = CoroutineUtility.StartCoroutine(Recover());
    }

    /// <summary>
    /// An invalid call or an empty text changes nothing, and the character keeps its present place.
    /// </summary>
    IEnumerator Recover()
    {
        var call = PrivateChatNet.RequestNaSceneShareStorage(null, RecoverKey, null);
        while (!call.IsDone)
            yield return null;
        if (call.IsValid && PrivateChatNet.GetRecoverJson(call.Result, RecoverKey) is { Length: > 0 } text)
            OnNaCameraData(Json.Read<NaCameraData>(text));
    }

    /// <summary>
    /// Actions other than these two are ignored, and the result is left as it came.
    /// </summary>
    IEnumerator OnService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        string text = Json.TextOf(request.param);
        if (request.action == ActionOfChangeSoulmateCameraFov)
            OnNaCameraData(Json.Read<NaCameraData>(text));
        else if (request.action == ActionOfChangeMood)
            OnNaMoodData(Json.Read<NaMoodData>(text));
        yield break;
    }

    void LoadCharacter()
    {
        string path = AssetUtility.LoadAssetItemResourcePath(Character, 0);
        if (path == "")
        {
            YLog.Error("CreateModel failed. assetPath is null or empty.");
            return;
        }
        InstantiateByAssetPath(path, avatarRoot, E_ResLoadType.Async, model =>
        {
            // The load is asynchronous, and the callback comes even if this component was
            // destroyed meanwhile.
            if (this == null)
                return;
            if (model == null)
            {
                YLog.Error("InstantiateByAssetPath failed. assetPath: " + path);
                Log("InstantiateByAssetPath failed. assetPath: " + path);
                return;
            }
            Log("InstantiateByAssetPath Success");
            try
            {
                // An exception from here goes to the host's log and doesn't reach the loader.
                OnCharacter(model);
            }
            catch (Exception e)
            {
                Log($"Error. {e}");
            }
        });
    }

    void OnCharacter(SceneObject model)
    {
        _model = model;
        var timelines = model.Transform.Find("Timelines");
        for (int i = 0; i < timelines.ChildCount; i++)
        {
            var child = timelines.GetChild(i).SceneObject;
            if (child.Get<TimelinePlayer>() is not { } player)
                continue;
            // Only Begin may start a timeline. With PlayOnAwake left on, activating the child
            // would start it as well, without the wanted wrap mode.
            player.PlayOnAwake = false;
            child.SetActive(false);
            _playableDirectors[child.Name] = player;
        }
        // A mood kept from before the load replaces this greeting a few lines below, as "start" is
        // not one of the two timelines that are played to their end.
        PlayAnim(InitMood, false, false);
        // Camera data that came during the load is already in _cameraFovType, and is applied here
        // without a tween.
        SetModel(true);
        var pending = _pendingNaMoodData;
        _pendingNaMoodData = null;
        OnNaMoodData(pending);
    }

    public void OnNaCameraData(NaCameraData data)
    {
        if (data?.cameraParam == null)
            return;
        _cameraFovType = data.cameraParam.cameraFovType;
        // Before the model is there the type is only stored, and OnCharacter applies it.
        if (_model != null)
            SetModel(false);
    }

    public void OnNaMoodData(NaMoodData data)
    {
        if (data == null)
            return;
        // Only the newest mood is kept while loading.
        if (_model == null)
            _pendingNaMoodData = data;
        else
            PlayAnim(data.mood, data.isLoop, false);
    }

    // A window of the host's leaves less room.
    void SetModel(bool isInit)
    {
        // Type 0 gives scale 0.7 at height 0.7. Every other type gives 0.55 at 0.82, so smaller
        // and higher.
        var (scale, y) = _cameraFovType == 0 ? (0.7f, 0.7f) : (0.55f, 0.82f);
        var place = _modelRootInitPos with { Y = y };
        // A tween still running would go on pulling towards the older place, even after the direct
        // placing below.
        avatarRoot.KillTweens();
        if (isInit)
        {
            (avatarRoot.LocalScale, avatarRoot.LocalPosition) = (new(scale), place);
            return;
        }
        avatarRoot.TweenScale(scale, LayoutTime);
        avatarRoot.TweenLocalPosition(place, LayoutTime);
    }

    /// <summary>
    /// An unknown mood gives null, which PlayAnim takes as nothing to do.
    /// </summary>
    static string GetTimelineGoName(string mood) => mood switch
    {
        InitMood => "start",
        StandbyMood => "idle",
        "thinking" => TimeLineGoNameWait,
        "question" => "doubt",
        "matching" => Match,
        _ => null,
    };

    /// <summary>Thinking and matching go on to the end of their round before something else begins.</summary>
    public void PlayAnim(string mood, bool isLoop, bool doNotCheckPending)
    {
        if (GetTimelineGoName(mood) is not { } name)
            return;
        var mode = isLoop ? TimelineWrap.Loop : TimelineWrap.None;
        // The same request again doesn't restart the timeline, but the same name with another wrap
        // mode counts as a change.
        if (IsPlaying && _currentPlayingGoName == name && _currentPlayingMode == mode)
            return;
        if (doNotCheckPending || !IsPlaying || _currentPlayingGoName is not (TimeLineGoNameWait or Match))
        {
            // An earlier Begin may still be waiting for the model. Left running, it would start
            // its older mood over this one.
            CoroutineUtility.StopCoroutine(_starting);
            _starting = CoroutineUtility.StartCoroutine(Begin(name, mode));
            return;
        }
        _pendingPlayParams = new(mood, isLoop, true);
        // The rest of the round: a "match" of 4 seconds that stands at 1.5 leaves 2.5. A later
        // request computes this again from the current time, so the wait still ends with the
        // round.
        _waitTimeForPending = _currentDirector.Duration - _currentDirector.Time;
        _waitTimeAccForPending = 0;
        // A round played once would otherwise answer its end with standby, in place of the pending
        // mood.
        _currentDirector.Stopped -= OnStopped;
    }

    IEnumerator Begin(string name, TimelineWrap mode)
    {
        // Waits frame by frame until the model is loaded and active, or until this component is
        // gone.
        while (this != null && (_model == null || !_model.IsActive))
            yield return null;
        if (this == null)
            yield break;
        // The old timeline stops before the new one is looked up, so a name without a player
        // leaves nothing playing.
        AnimationStop();
        if (!_playableDirectors.TryGetValue(name, out var player) || player == null)
            yield break;
        (_currentDirector, _currentPlayingGoName, _currentPlayingMode) = (player, name, mode);
        player.SceneObject.SetActive(true);
        // A loop has no end to answer. A single round returns to standby through OnStopped.
        if (mode == TimelineWrap.None)
            player.Stopped += OnStopped;
        player.Play(wrap: mode);
    }

    public void AnimationStop()
    {
        if (_currentDirector == null)
            return;
        var before = _currentDirector;
        // Its end is no reason to go back to idling.
        before.Stopped -= OnStopped;
        (_currentDirector, _currentPlayingGoName, _currentPlayingMode) = (null, null, TimelineWrap.None);
        // The fields are cleared before this call, so code that Stop triggers finds nothing
        // playing.
        before.Stop();
        before.SceneObject.SetActive(false);
    }

    void OnStopped(TimelinePlayer player)
    {
        player.Stopped -= OnStopped;
        // While this object is hidden no standby is started; GoOn takes up the interrupted
        // timeline later. Passing true skips the wait for the round's end, which has just come.
        if (this != null && SceneObject.IsActive)
            PlayAnim(StandbyMood, true, true);
    }

    void Update()
    {
        // Resuming comes before the check for pending moods, so the wait goes on with a timeline
        // that runs again.
        if (goesOn)
            GoOn();
        if (!IsPlaying || _pendingPlayParams is not { } pending)
            return;
        _waitTimeAccForPending += Time.Delta;
        if (_waitTimeAccForPending < _waitTimeForPending)
            return;
        // Cleared before the call, so the next frame doesn't start it again. The last argument is
        // true because the wait is over, and with false a wait or match round would be queued
        // behind once more.
        _pendingPlayParams = null;
        PlayAnim(pending.Mood, pending.IsLoop, true);
    }

    /// <summary>
    /// Notes which timeline was playing and where, so that GoOn can continue from that time and not
    /// from the start.
    /// </summary>
    void OnDisable() => (_pdWhenDisable, _pdTimeWhenDisable) = (_currentDirector, _currentDirector == null ? 0 : _currentDirector.Time);

    /// <summary>The character below isn't back yet.</summary>
    void OnEnable() => goesOn = _pdWhenDisable != null && _pdWhenDisable == _currentDirector;

    void GoOn()
    {
        goesOn = false;
        // Another timeline may have begun, or the old one been stopped, since OnEnable asked for
        // this.
        if (_currentDirector != _pdWhenDisable)
            return;
        // To be hidden has stopped it, and that was no end.
        _currentDirector.Stopped -= OnStopped;
        // The handler returns only for a single round with nothing pending. A loop doesn't need
        // it, and a pending mood is started by Update.
        if (_currentPlayingMode == TimelineWrap.None && _pendingPlayParams == null)
            _currentDirector.Stopped += OnStopped;
        _currentDirector.Time = _pdTimeWhenDisable;
        _currentDirector.Play(wrap: _currentPlayingMode);
    }

    /// <summary>Answers the instance only when it is there at once.</summary>
    public static SceneObject InstantiateByAssetPath(string assetPath, Transform parent, E_ResLoadType loadType, Action<SceneObject> callback)
    {
        const string Where = "[InstantiateByAssetPath]";
        if (string.IsNullOrEmpty(assetPath))
        {
            YLog.Error($"{Where}None assetPath: {assetPath}.");
            // The callback is not invoked on this path.
            return null;
        }
        // This is only logged, and the load is tried all the same.
        if (loadType == E_ResLoadType.Sync && !ResourcesMgr.HasLocalCache(assetPath))
            YLog.Error($"{Where}No local cache. assetPath: {assetPath}");
        // Once the load is done, parent == null may mean either that none was given or that it was
        // destroyed. This reference test, made beforehand, tells the two apart.
        bool hadParent = parent is not null;
        SceneObject atOnce = null;
        ResourcesMgr.Instantiate(assetPath, made =>
        {
            // The parent was destroyed during the load, so the instance goes too and the callback
            // gets null.
            if (made != null && hadParent && parent == null)
            {
                Destroy(made);
                made = null;
            }
            if (made != null)
            {
                if (hadParent)
                    made.Transform.SetParent(parent, true);
                (made.Transform.LocalPosition, made.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
            }
            // In a load that ends later, this assignment comes after the method has returned null,
            // and only the callback gets the instance.
            atOnce = made;
            callback?.Invoke(made);
        }, loadType);
        return atOnce;
    }

    public static void Log(string info) => NativeManager.SendNativeService("LogService", "log", new Dictionary<string, object> { ["logLevel"] = 2, ["info"] = info, ["tag"] = nameof(SoulMateMgr) });
}

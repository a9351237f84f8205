/*
 * Owns the boat scene: the views of both boats, the camera, the cart that carries the boats, the
 * scenery and the group animation. Awake collects the parts that need no data; then Init has to be
 * called with InitData before the commands do anything, since they ask IsReady first. Boats load
 * through InstantiateByAssetId and report back by callback, so they may appear some time after
 * Init. The stranger's view comes with a recovered meeting or through CreateOtherPlayerView, and
 * the meeting workflows drive it from there.
 */
using System;
using Log = MyDebug<FloatingBoatMgrLogConfig>;

/// <summary>Two boats on the sea: the user's, and a stranger's that comes and goes.</summary>
public partial class FloatingBoatMgr : Behaviour
{
    public struct InitData
    {
        public LogicWorld World;

        /// <summary>Both are together already.</summary>
        public bool IsRecover;
        /// <summary>
        /// Init reads this and the stranger's outfit below only when IsRecover is set.
        /// </summary>
        public string OtherUid;
        public DT_DressUp OtherDtDressUp;

        /// <summary>Fetched when there is none.</summary>
        public DT_DressUp SelfDtDressUp;
    }

    const float FirstOffset = 0.2f;

    public Transform selfBoatParent, otherBoatParent, groupAnimRoot, sceneryParent;

    /// <summary>Carries all boats over the water.</summary>
    public PathCart dollyCart;
    public FloatingWaterController waterController;

    FloatingPlayerCameraController _cameraController;
    MoveRandom _move;
    InitData _initData;
    FloatingGroupAnimController _groupAnimController;
    FloatingPlayerView _selfPlayerView, _otherPlayerView;
    bool _initialized;

    public SceneryMgr SceneryMgr { get; set; }
    public LogicWorld World => _initData.World;
    public new bool IsDestroyed => this == null;
    public FloatingPlayerCameraController CameraController => _cameraController;

    bool IsReady => _initialized && !IsDestroyed;

    /// <summary>
    /// The pattern tests the bare reference, while != goes through the operator of the type, so
    /// both must agree that something was found.
    /// </summary>
    public static FloatingBoatMgr GetInstance() => SceneObject.Find("FloatingBoatMgr") is { } found && found != null ? found.Get<FloatingBoatMgr>() : null;

    void Awake()
    {
        _cameraController = Get<FloatingPlayerCameraController>();
        _move = SceneObject.Add<MoveRandom>();
        _move.Init(FloatingConf.GetFloatingBoatRange(), FloatingConf.GetFloatingBoatRandRange());
        SceneryMgr = new(this, sceneryParent);
    }

    void OnDestroy()
    {
        SceneryMgr.Destroy();
        _groupAnimController?.Destroy();
        _selfPlayerView?.Destroy();
        _otherPlayerView?.Destroy();
        _initialized = false;
    }

    public void Init(InitData data)
    {
        if (_initialized)
            return;
        // The views read World and the boat parents in their constructors, so the data has to be
        // stored before one is made.
        _initData = data;
        if (data.IsRecover)
        {
            _meetingState = MeetingState.Together;
            // Made directly, because CreateOtherPlayerView would return while _initialized is
            // false, and it would also hide the stranger's boat.
            _otherPlayerView = new(this, data.OtherUid, data.OtherDtDressUp);
        }
        // Loaded Sync, because SetCameraPath reads the paths from the returned objects at once.
        _cameraController.SetCameraPath(
            InstantiateByAssetId(FloatingAssetConfigs.EventCam.assetId, Transform, E_ResLoadType.Sync),
            InstantiateByAssetId(FloatingAssetConfigs.EventTopCam.assetId, Transform, E_ResLoadType.Sync));
        _groupAnimController = new(groupAnimRoot, selfBoatParent.SceneObject, otherBoatParent.SceneObject);
        _selfPlayerView = new(this, DataManager.GetMyUid(), data.SelfDtDressUp);
        // Set before the Enter calls, which do nothing while IsReady is false.
        _initialized = true;
        if (data.IsRecover)
            EnterFloatingState();
        else
            EnterStartState();
        // Not the usual -1, so both cameras glide to an offset of 0.2 instead of 0.5.
        _cameraController.OnKeyboardStateChanged(false, FirstOffset);
    }

    /// <summary>As on the start page: the boat lies still.</summary>
    public void EnterStartState()
    {
        if (!IsReady)
            return;
        dollyCart.Speed = 0;
        _cameraController.SetCameraToStart();
    }

    public void EnterFloatingState()
    {
        if (!IsReady)
            return;
        dollyCart.Speed = FloatingConf.GetFloatingBoatSpeed();
        _cameraController.SetCameraToRandomMove();
    }

    public void SetDollyCartSpeed(float speed)
    {
        if (IsReady)
            dollyCart.Speed = speed;
    }

    /// <summary>Straight on for a while.</summary>
    public void MoveForward(float length, Action complete = null)
    {
        if (IsReady)
            _move.MoveForward(length, complete);
    }

    public void CreateOtherPlayerView(string uid, DT_DressUp dressUp)
    {
        if (!IsReady)
            return;
        if (_otherPlayerView != null)
        {
            Log.LogError("[CreateOtherPlayerView]Already created. uid: " + uid);
            return;
        }
        _otherPlayerView = new(this, uid, dressUp);
        // Boat and avatar load while hidden; MeetingWorkflow shows them once the view is ready.
        SetOtherBoatParentActive(false);
    }

    public void SetOtherBoatParentActive(bool isActive)
    {
        if (IsReady)
            otherBoatParent.SceneObject.SetActive(isActive);
    }

    public void DestroyOtherPlayerView()
    {
        if (!IsReady)
            return;
        _otherPlayerView?.Destroy();
        _otherPlayerView = null;
    }

    FloatingPlayerView View(bool isSelf) => isSelf ? _selfPlayerView : _otherPlayerView;

    public Transform GetBoatParent(bool isSelf) => isSelf ? selfBoatParent : otherBoatParent;

    /// <summary>The place in the boat where whoever sits there is; null while there is no boat.</summary>
    public SceneObject GetAvatarParentGo(bool isSelf) => View(isSelf)?.AvatarParentGo;

    public ET_Avatar GetAvatar(bool isSelf) => View(isSelf)?.Avatar;

    /// <summary>Makes an asset of the catalogue. The answer is null when it comes later, or not at all.</summary>
    public static SceneObject InstantiateByAssetId(string assetId, Transform parent = null, E_ResLoadType loadType = E_ResLoadType.Async, Action<SceneObject> made = null)
    {
        const string Where = "[InstantiateSyncByAssetId]";
        // Remembered now, because a parent destroyed during the load equals null later and would
        // look like none given.
        bool hasParent = parent != null;
        string path = AssetUtility.LoadAssetItemResourcePath(assetId, 0), about = $"assetId: {assetId}. assetPath: {path}";
        if (string.IsNullOrEmpty(path))
        {
            Log.LogError($"{Where}None assetPath. {about}");
            return null;
        }
        // Only reported; the load is tried all the same.
        if (loadType == E_ResLoadType.Sync && !ResourcesMgr.HasLocalCache(path))
            Log.LogError($"{Where}No local cache. {about}");
        SceneObject result = null;
        ResourcesMgr.Instantiate(path, instance =>
        {
            if (instance == null)
            {
                Log.LogError($"{Where}Instantiate failed. {about}");
                made?.Invoke(null);
                return;
            }
            if (hasParent && parent == null)
            {
                Destroy(instance);
                return;
            }
            // The position and rotation that the asset's root brings along give way to zero; its
            // scale is left alone.
            instance.Transform.SetParent(parent, false);
            (instance.Transform.LocalPosition, instance.Transform.LocalEuler) = (default, default);
            result = instance;
            made?.Invoke(instance);
        }, loadType);
        return result;
    }
}

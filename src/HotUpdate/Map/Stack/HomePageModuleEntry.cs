using System;
using System.Collections;
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>
/// The map's tab as a page of its own: what it shows lies in a stack, over the user's avatar at the lower edge of the map. No page of the phone
/// app leads here, and <see cref="IsDisabled"/> keeps it from doing anything.
/// </summary>
public partial class HomePageModuleEntry : NABaseModuleEntry
{
    public new enum State { None, main_register_page, map_tab, show_off }

    public class Data
    {
        public class OpenInfo
        {
            public string serviceName, action;
            public PageRouterParams @params;
        }

        public string homePageState, userName, userId;
        public int registerFlowBlockingPhase;

        /// <summary>What the phone app wants to happen at once.</summary>
        public OpenInfo openInfo;
    }

    /// <summary>How many of a kind nobody has read.</summary>
    public class RedDotParam
    {
        public string type;
        public int number;
    }

    const string LogTag = "[HomePageModuleEntry]", UnityServiceName = "UnityHomePageService", ActionOfUpdateRedDot = "updateRedDot", ActionBackToHome = "backToHome", ActionShowTutorial = "showTutorial",
        NotifyNativeServiceName = "HomePageService", NotifyNativeActionOfCompleteToHome = "completeToHome";

    static HomePageModuleEntry() => TestReset.Register(static () => (IsDisabled, Instance, TabAvatarShouldWait) = (true, null, false));

    public static bool IsDisabled { get; set; } = true;

    /// <summary>There is one at a time.</summary>
    public static HomePageModuleEntry Instance { get; private set; }

    /// <summary>Somebody new is on the way into the tab: nobody has to be made there.</summary>
    public static bool TabAvatarShouldWait { get; private set; }

    readonly Data _data;
    readonly ModulesMgr _modulesMgr = new();
    bool _isDestroyed, _isCloningRole, hasOpenedMap;

    public State CurrentState { get; private set; }
    public State PreviousState { get; private set; }

    public ModulesMgr.ModuleType? ShownModule => _modulesMgr.GetCurrentModuleType();

    bool CanAct => !IsDisabled && !_isDestroyed;

    static TabMgr Tab => (Game.NativeMapWorld.NativeSceneMgr as NativeMap.NativeMapMgr).Alive()?.TabMgr.Alive();

    public HomePageModuleEntry(string sceneName, string jsonParams, string containerId) : base(sceneName, jsonParams, containerId)
    {
        DestroyCurrentInstance();
        Instance = this;
        _data = Json.Read<Data>(jsonParams) ?? new();
        if (_data is { homePageState: "register", userId.Length: > 0 })
            DataManager.SetMe(_data.userId);
        CurrentState = _data.homePageState switch { "register" => State.main_register_page, "home_page" => State.map_tab, _ => State.None };
        if (CurrentState == State.None)
            HomePageLog.LogError(LogTag + "Unknown homePageState: " + _data.homePageState);
    }

    public static void DestroyCurrentInstance()
    {
        Instance?.TryDestroy();
        Instance = null;
    }

    public override void OnEnter()
    {
        Life.Serve(UnityServiceName, OnService);
        if (CurrentState == State.main_register_page)
            _modulesMgr.Push(ModulesMgr.ModuleType.CreateRole, Json.Write(_data));
        else if (CurrentState == State.map_tab)
            OpenTab();
        if (_data.openInfo is { serviceName.Length: > 0 } wish)
            NativeManager.SendNativeService(wish.serviceName, wish.action, wish.@params);
    }

    void OpenTab()
    {
        OpenMap();
        TabMgr.NotifyNaTabReady();
    }

    /// <summary>The tab hangs before its camera.</summary>
    void OpenMap()
    {
        if (Game.NativeMapWorld.IsScenePrefabExist())
            return;
        hasOpenedMap = true;
        Game.NativeMapWorld.OpenWorld();
    }

    public override void OnResume() => _modulesMgr.OnResumeOfModuleEntry();

    public override void OnPause() => _modulesMgr.OnPauseOfModuleEntry();

    public override void OnVisible()
    {
        base.OnVisible();
        _modulesMgr.OnVisibleOfModuleEntry();
    }

    public override void OnInvisible()
    {
        base.OnInvisible();
        _modulesMgr.OnInvisibleOfModuleEntry();
    }

    public override void OnExit() => TryDestroy();

    /// <summary>Once: a newer entry may have done it already.</summary>
    public void TryDestroy()
    {
        if (_isDestroyed)
            return;
        _isDestroyed = true;
        TabAvatarShouldWait = false;
        Life.End();
        _modulesMgr.PopAll();
        if (hasOpenedMap)
            Game.NativeMapWorld.CloseWorld();
    }

    static IEnumerator OnService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        switch (request.action)
        {
            case ActionOfUpdateRedDot:
                Messenger.Broadcast(MsgType.HomePageReadDot, Json.Read<RedDotParam>(Json.TextOf(request.param)));
                break;
            case ActionBackToHome:
                Messenger.Broadcast(MsgType.ReturnToTheSquareFromNA, request.param);
                result.Value = true;
                break;
            case ActionShowTutorial:
                result.Value = new JObject { ["user_guide_process"] = false };
                Messenger.Broadcast(MsgType.NABubbleFinishAndTryStartUserGuide);
                break;
        }
        yield break;
    }

    /// <summary>The phone app has come back to this page.</summary>
    /// <param name="jsonStr">May name the module that it wants to see.</param>
    public void OnPopToHomePage(string jsonStr)
    {
        var target = !string.IsNullOrEmpty(jsonStr) && Enum.TryParse((string)JObject.Parse(jsonStr)["targetModuleType"], out ModulesMgr.ModuleType asked) ? asked : ModulesMgr.ModuleType.MapSquare;
        _modulesMgr.PopToSquare(true, target, null);
        OnVisible();
    }

    public void Push(ModulesMgr.ModuleType type, object param)
    {
        if (CanAct)
            _modulesMgr.Push(type, param);
    }

    public void Pop(object param)
    {
        if (CanAct)
            _modulesMgr.Pop(param);
    }

    public void PopToSquare(bool needPauseTopAndResumeTarget, ModulesMgr.ModuleType type, object param)
    {
        if (CanAct)
            _modulesMgr.PopToSquare(needPauseTopAndResumeTarget, type, param);
    }

    public void ShowTab()
    {
        if (CanAct)
            Tab?.Show();
    }

    public void HideTab()
    {
        if (CanAct)
            Tab?.Hide();
    }

    public void OnCameraSizeChanged()
    {
        if (CanAct)
            Tab?.UpdateOfCheckCameraSize();
    }

    public void ChangeDressUp(DT_DressUp dress)
    {
        if (CanAct)
            Tab?.ChangeDressUp(dress);
    }

    /// <summary>A newcomer has chosen a look: the phone app comes home, and the same avatar jumps down into the tab.</summary>
    public void CreateRoleComplete(ET_Avatar avatar, Camera createRoleCamera)
    {
        if (!CanAct || _isCloningRole)
            return;
        _isCloningRole = TabAvatarShouldWait = true;
        OpenMap();
        new CloneAvatar().Clone(avatar, null, Game.NativeMapWorld, newAvatar =>
        {
            if (_isDestroyed)
            {
                newAvatar.SetDestroy(true);
                return;
            }
            NotifyNativeCompleteToHome(Life.Guard(() =>
            {
                _isCloningRole = TabAvatarShouldWait = false;
                avatar.SceneObject.SetActive(false);
                createRoleCamera.Enabled = false;
                OnState(State.map_tab);
                Tab?.AvatarJumpToTab(newAvatar);
            }));
        });
    }

    /// <param name="answered">Also when the phone app can't.</param>
    static void NotifyNativeCompleteToHome(Action answered)
    {
        if (NativeManager.SendNativeService(NotifyNativeServiceName, NotifyNativeActionOfCompleteToHome, null) is { } call)
            call.completed += answered;
        else
            answered();
    }

    void OnState(State state)
    {
        if (state == CurrentState)
            return;
        (PreviousState, CurrentState) = (CurrentState, state);
        if (PreviousState == State.main_register_page)
            OpenTab();
    }

    public static void SetOverlayCamera(Camera baseCamera, Camera overlayCamera) => OverlayCameraController.Lay(overlayCamera, baseCamera);

    /// <summary>It draws a picture of its own again.</summary>
    public static void RemoveOverlayCamera(Camera baseCamera, Camera overlayCamera) =>
        (overlayCamera.Clear, overlayCamera.Depth) = (CameraClear.Color, baseCamera.Depth);

    /// <summary>Only says where the asset lies, and whether it is on this device.</summary>
    public static void PreDownloadAndLoad(string assetId) =>
        HomePageLog.Log($"{LogTag}{assetId}: {AssetUtility.LoadAssetItemResourcePath(assetId)}, here: {AssetUtility.HasLocalCache(assetId)}");

    /// <summary>Puts somebody where another camera shows them exactly as the first one shows the other.</summary>
    public static void TransAvatarsBetweenCameras(Transform original, Camera originalCamera, Transform target, Transform targetParent, Camera targetCamera)
    {
        if (IsDisabled)
            return;
        float scale = targetCamera.OrthographicSize / originalCamera.OrthographicSize;
        var seen = originalCamera.Transform.ToLocalPoint(original.Position);
        target.SetParent(original.Parent, keepWorld: false);
        (target.LocalPosition, target.LocalRotation, target.LocalScale) = (original.LocalPosition, original.LocalRotation, original.LocalScale);
        target.SetParent(null, keepWorld: true);
        target.LocalScale *= scale;
        target.SetParent(targetParent, keepWorld: true);
        target.LocalRotation = Quaternion.Identity;
        target.Position = targetCamera.Transform.ToWorldPoint(seen * new Vector3(scale, scale, 1));
    }
}

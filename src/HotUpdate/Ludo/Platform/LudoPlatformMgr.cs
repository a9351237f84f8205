/*
 * Sets up the waiting room of a Ludo round and keeps one view for each occupied seat. DoStart
 * builds the scene from its prefab, collects the pose assets, gives the platform view its model
 * and begins to listen for user data; DoDestroySync takes this down again. AddPlayer and
 * RemovePlayer work by seat, while lookups by uid go through _playerInfos to the seat and from
 * there to the view. Turning is left to LudoPlatformView, and BeginRotate starts the last turn,
 * towards whoever begins.
 */
using System;
using System.Collections.Generic;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserDataChange;
using Debug = MyDebug<LudoPlatformMgrLogConfig>;
using Level = VibrateNativeService.VibrationLevel;

namespace KivoroGame;

/// <summary>What a member tells the others about themselves.</summary>
public class LudoUserData
{
    /// <summary>
    /// Null or empty means no choice, and the player's view then takes a random pose.
    /// </summary>
    public string CurrentAnimAssetId;
}

/// <summary>The room before a round, with everybody who has come.</summary>
public partial class LudoPlatformMgr : MgrBase, SceneInput.ISceneInputHandler
{
    /// <summary>A seat, by its colour.</summary>
    public enum PlayerId { Purple, Green, Blue, Yellow, Invalid }

    /// <param name="DtDressUp">Null: they wear their <paramref name="Equipments"/>.</param>
    public readonly record struct PlayerInfo(PlayerId PlayerId, string Uid, DT_DressUp DtDressUp, Equipments Equipments, string PlayerName, bool IsRobot, bool IsFrozen, bool IsGlitch);

    /// <param name="LudoMdu">What the platform is made of, and who is in the room.</param>
    public readonly record struct StartParam(SceneObject PrepareSceneParentGo, LogicWorld World, LudoMdu LudoMdu);

    const string Template = "Assets/GameRes/Prefab/Scene/Ludo/LudoPrepareScene.prefab", ResKeyOfPlatform = "map_room_res";

    /// <summary>
    /// Keys, not asset ids: DoStart looks each one up in the room's environment, and a key without
    /// an asset is logged and left out.
    /// </summary>
    static readonly string[] PlayerAnimList = ["anim_room_wait1", "anim_room_wait2", "anim_room_wait3", "anim_room_wait4", "anim_room_wait5", "anim_room_wait6"];

    /// <summary>
    /// Changed as a pair with _playerViews, seat by seat. RemovePlayer relies on this when it
    /// destroys the view without checking that there was one.
    /// </summary>
    readonly Dictionary<PlayerId, PlayerInfo> _playerInfos = [];
    readonly Dictionary<PlayerId, LudoPlatformPlayerView> _playerViews = [];
    readonly List<string> _playerAnimAssetIdList = [];

    StartParam _startParam;
    SceneObject _prepareSceneInstance;
    LudoPrepareScene _prepareScene;
    LudoPlatformView _platformView;
    Lifetime listening;

    /// <summary>On a bench the yellow seat is one's own, and nothing is counted or heard.</summary>
    public static bool IsTestingInEditor { get; set; }

    public LogicWorld World => _startParam.World;
    public LudoMdu LudoMdu => _startParam.LudoMdu;
    public IReadOnlyList<string> PlayerAnimAssetIdList => _playerAnimAssetIdList;
    /// <summary>
    /// The camera of the platform's model goes first; the scene's own is used when the model has
    /// none.
    /// </summary>
    public Camera MainCamera => _platformView.Alive()?.PlatformCamera ?? _prepareScene.mainCamera;

    /// <summary>Null without a platform.</summary>
    public LudoPlatformMotion PlatformMotion => _platformView.Alive()?.PlatformMotion;

    protected override void DoStart()
    {
        base.DoStart();
        _startParam = (StartParam)Params;
        _prepareSceneInstance = ResourcesMgr.InstantiateSync(Template);
        _prepareSceneInstance.Transform.SetParent(_startParam.PrepareSceneParentGo.Transform, false);
        _prepareScene = _prepareSceneInstance.Get<LudoPrepareScene>();
        // The template itself stays hidden. Each player view makes a copy, and the copy is
        // activated in its own Init.
        _prepareScene.hudTemplateGo.SetActive(false);
        _prepareScene.sceneInput.Init(this);
        _platformView = _prepareScene.platformView;
        var environment = LudoMdu.Model.LudoEnvironmentInfo;
        // The list belongs to the instance, so a second start would otherwise hold each pose
        // twice.
        _playerAnimAssetIdList.Clear();
        foreach (string key in PlayerAnimList)
            if (environment.AssetIdOf(key) is { Length: > 0 } asset)
                _playerAnimAssetIdList.Add(asset);
            else
                Debug.LogError("[DoStart]AssetId is empty. key:" + key);
        if (_playerAnimAssetIdList.Count == 0)
            Debug.LogError("[DoStart]No player anim asset.");
        // Has to run before any AddPlayer, because the player views stand on the seat anchors that
        // are found in here.
        _platformView.Init(environment.PathOf(ResKeyOfPlatform), LudoMdu);
        LudoMdu.Life.Instead(ref listening).Hear(LudoMdu.GameRoomMgr.OnUserDataChange, OnReceiveUserData);
    }

    protected override void DoDestroySync()
    {
        base.DoDestroySync();
        // Ended before the views go, so that no pose change arrives for a view that is being
        // destroyed.
        listening?.End();
        foreach (var view in _playerViews.Values)
            view.Destroy();
        _playerViews.Clear();
        _playerInfos.Clear();
        if (_prepareSceneInstance != null)
            EngineObject.Destroy(_prepareSceneInstance);
        _prepareSceneInstance = null;
    }

    public void AddPlayer(PlayerInfo player)
    {
        if (IsDestroyed)
            return;
        if (_platformView == null)
        {
            Debug.LogError("[AddPlayer]PlatformView is null.");
            return;
        }
        // A taken seat keeps its player and the newcomer is refused; the seat must be freed with
        // RemovePlayer before it can be given again.
        if (!_playerInfos.TryAdd(player.PlayerId, player))
        {
            Debug.LogError("[AddPlayer]Already added. playerId:" + player.PlayerId);
            return;
        }
        _playerViews.Add(player.PlayerId, new(this, _platformView, player));
        // The effect marks a free seat. Init switches it on for each seat that was found, and
        // RemovePlayer switches it on again.
        _platformView.SetEmptyVfx(player.PlayerId, false);
    }

    public void RemovePlayer(PlayerId playerId)
    {
        if (IsDestroyed)
            return;
        if (!_playerInfos.Remove(playerId))
        {
            Debug.LogError("[RemovePlayer]Not added. playerId:" + playerId);
            return;
        }
        _playerViews.Remove(playerId, out var gone);
        gone.Destroy();
        _platformView.SetEmptyVfx(playerId, true);
    }

    public void ShowPlayerMessage(PlayerId playerId, string message)
    {
        if (IsDestroyed)
            return;
        if (_playerViews.TryGetValue(playerId, out var view))
            view.ShowMessage(message);
        else
            Debug.LogError("[ShowPlayerMessage]Not added. playerId:" + playerId);
    }

    public void PlatformStartRotate() => _platformView.Alive()?.StartRotate();

    public void PlatformStopRotate() => _platformView.Alive()?.StopRotate();

    /// <param name="firstPlayerId">Who begins.</param>
    /// <param name="cb">Once, when the platform has come to rest.</param>
    /// <param name="rotateEndCb">At the moment of the choice.</param>
    public void BeginRotate(PlayerId firstPlayerId, Action cb, Action rotateEndCb)
    {
        if (IsDestroyed)
            return;
        // From here on clicks and drags are ignored. The view takes only the first call, so
        // callbacks passed with a second one are not invoked. Without a platform motion cb runs
        // inside this call, before the HUDs are hidden.
        _platformView.FinalRotate(firstPlayerId, cb, rotateEndCb);
        foreach (var view in _playerViews.Values)
            view.HideHUD();
    }

    public void PlayInitAnim(PlayerId playerId) => _playerViews.GetValueOrDefault(playerId)?.PlayInitAnim();

    /// <summary>
    /// Goes through the seats and compares uids. Invalid stands for "not here", so callers have to
    /// check for it before they use the result as a seat.
    /// </summary>
    public PlayerId GetPlayerIdByUid(string uid)
    {
        foreach (var (playerId, player) in _playerInfos)
            if (player.Uid == uid)
                return playerId;
        return PlayerId.Invalid;
    }

    /// <summary>
    /// An unknown uid becomes Invalid, for which no view is normally found, so callers must expect
    /// null.
    /// </summary>
    public LudoPlatformPlayerView GetPlayerViewByUid(string uid) => _playerViews.GetValueOrDefault(GetPlayerIdByUid(uid));

    public Transform GetPlayerViewParentGo(PlayerId playerId) => _platformView.Alive()?.GetPlayerViewParentGo(playerId);

    public SceneObject GetHudTemplateGo() => _prepareScene.hudTemplateGo;
}

using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace KivoroGame;

/// <summary>What a member tells the others about themselves.</summary>
public class LudoUserData
{
    public string CurrentAnimAssetId;
}

/// <summary>The room before a round, with everybody who has come. It lasts as long as the life that it is given.</summary>
public class LudoPlatformMgr : SceneInput.ISceneInputHandler
{
    const string Template = "Assets/GameRes/Prefab/Scene/Ludo/LudoPrepareScene.prefab", ResKeyOfPlatform = "map_room_res", Pose = "anim_room_wait";
    const int Poses = 6;
    const float Far = 100;

    readonly Lifetime life;
    readonly LudoPrepareScene _prepareScene;
    readonly Dictionary<int, (LudoPlatformPlayerView View, Lifetime Life)> _playerViews = [];
    readonly List<string> _playerAnimAssetIdList;
    readonly Action<string> changedPose;

    /// <param name="changedPose">One's own.</param>
    public LudoPlatformMgr(Lifetime life, Transform parent, LogicWorld world, LudoEnvironmentInfo environment, LudoSoundCtrl sounds, Action<string> changedPose)
    {
        (this.life, World, this.changedPose) = (life, world, changedPose);
        var scene = ResourcesMgr.InstantiateSync(Template);
        life.OnEnd(() => EngineObject.Destroy(scene));
        scene.Transform.SetParent(parent, false);
        _prepareScene = scene.Get<LudoPrepareScene>();
        _prepareScene.hudTemplateGo.SetActive(false);
        _prepareScene.sceneInput.Init(this);
        View = new(life, _prepareScene.platformView, environment.PathOf(ResKeyOfPlatform), sounds);
        _playerAnimAssetIdList = [.. Enumerable.Range(1, Poses).Select(i => environment.AssetIdOf(Pose + i)).Where(id => id.Length > 0)];
    }

    public LogicWorld World { get; }
    public LudoPlatformView View { get; }

    /// <summary>Somebody is nudged.</summary>
    public Action Nudged { get; set; } = () => { };

    /// <summary>Who stands there is who is in the room.</summary>
    public void Show(IReadOnlyCollection<MemberProxy> members)
    {
        foreach (var (seat, shown) in _playerViews.ToList())
            if (!members.Any(m => m.Player.PlayerSeats == seat && m.Uid == shown.View.Uid))
                RemovePlayer(seat);
        foreach (var member in members)
            if (View.GetPlayerViewParentGo(member.Player.PlayerSeats) != null && !_playerViews.ContainsKey(member.Player.PlayerSeats))
                AddPlayer(member);
    }

    void AddPlayer(MemberProxy member)
    {
        int seat = member.Player.PlayerSeats;
        var part = life.Part();
        _playerViews.Add(seat, (new(this, part, seat, member.UserInfo, PoseIn(member.Player.UserData)), part));
        View.SetEmptyVfx(seat, false);
    }

    void RemovePlayer(int seat)
    {
        if (!_playerViews.Remove(seat, out var gone))
            return;
        gone.Life.End();
        View.SetEmptyVfx(seat, true);
    }

    internal LudoPlatformPlayerHUD AddPlate()
    {
        var template = _prepareScene.hudTemplateGo;
        var plate = EngineObject.Instantiate(template);
        plate.Transform.SetParent(template.Transform.Parent, false);
        return plate.Get<LudoPlatformPlayerHUD>();
    }

    LudoPlatformPlayerView GetPlayerViewByUid(string uid) => _playerViews.Values.FirstOrDefault(p => p.View.Uid == uid).View;

    public void ShowPlayerMessage(string uid, string text) => GetPlayerViewByUid(uid)?.ShowMessage(text);

    /// <summary>Another one than now.</summary>
    internal string RandomPose(string now)
    {
        var others = _playerAnimAssetIdList.FindAll(id => id != now);
        return others.Count == 0 ? "" : others[Random.Shared.Next(others.Count)];
    }

    internal void BroadcastAnim(string asset) => changedPose?.Invoke(asset);

    /// <summary>Somebody else has chosen another pose.</summary>
    public void OnReceiveUserData(string uid, string data)
    {
        if (!DataManager.IsMe(uid) && PoseIn(data) is { Length: > 0 } pose && GetPlayerViewByUid(uid) is { } view)
            _ = view.ChangeAnim(pose);
    }

    static string PoseIn(string data)
    {
        try
        {
            return string.IsNullOrEmpty(data) ? "" : Json.Read<LudoUserData>(data)?.CurrentAnimAssetId;
        }
        catch (JsonException e)
        {
            YLog.Warning("Somebody tells of themselves what can't be read: " + e.Message);
            return "";
        }
    }

    public void BeginRotate(int seat, Action picked, Action ended)
    {
        foreach (var (view, _) in _playerViews.Values)
            view.HideHUD();
        View.FinalRotate(seat, picked, ended);
    }

    LudoPlatformPlayerView Touched(PointerEvent e) =>
        Camera.Main is { } camera && Physics.Raycast(camera.ScreenRay(e.Position), out var hit, Far, 1 << Layers.Index("Player"))
            ? _playerViews.Values.FirstOrDefault(p => p.View.Owns(hit.Collider.Transform)).View : null;

    void SceneInput.ISceneInputHandler.OnClick(PointerEvent e)
    {
        if (View.IsFinalRotateStarted || Touched(e) is not { } player)
            return;
        if (player.IsSelf)
            player.OnPoke();
        Messenger.Broadcast(MsgType.LudoPlatformClickPlayer, player.Uid);
    }

    void SceneInput.ISceneInputHandler.OnDoubleClick(PointerEvent e)
    {
        if (View.IsFinalRotateStarted || Touched(e) is not { } player)
            return;
        Nudged();
        player.OnPokeNotMe();
    }

    void SceneInput.ISceneInputHandler.OnLongTap(PointerEvent e) { }

    void SceneInput.ISceneInputHandler.OnBeginDrag(PointerEvent e) => View.OnBeginDrag();

    void SceneInput.ISceneInputHandler.OnDrag(PointerEvent e) => View.OnDrag(e.Delta.X);

    void SceneInput.ISceneInputHandler.OnEndDrag(PointerEvent e) => View.OnEndDrag();
}

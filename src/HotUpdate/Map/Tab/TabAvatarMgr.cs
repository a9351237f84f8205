/*
 * Keeps one avatar on the map and decides which movement it makes. The avatar is either made in
 * Update, once the user's equipment is known, or handed in through SetAvatar; Dressed then shows
 * it and starts the playing. Apart from the arrival, wishes for a movement go through
 * DoChangeAnim, which starts a loader; Update takes the finished loader of the highest rank and
 * gives it to Play, whose end callback returns to the normal movements. _currentAnimType is the
 * rank of what plays, and later wishes are measured against it. Update has to be called each
 * frame, and Destroy at the end.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using HotUpdate.Application.NAModuleManage;

/// <summary>
/// The user's avatar on the map: stands about, looks after the pointer, and feels place and weather. What matters more interrupts
/// what matters less.
/// </summary>
public class TabAvatarMgr : IAvatarAnimMgrBase
{
    /// <summary>
    /// Two ways lead to Playing: from WaitCreateRoleAnim straight through SetAvatar, or from
    /// GetAvatarData over CreatingAvatar. Only Destroy leads out of Failed, so there is no second
    /// attempt.
    /// </summary>
    public enum Status { None, WaitCreateRoleAnim, GetAvatarData, CreatingAvatar, Playing, Failed }

    /// <summary>The later one wins.</summary>
    public enum AnimType { None, Normal, Location, Weather, GyroShake }

    sealed record AnimPlayParams(AnimType TargetAnimType, string AnimSubType, string AssetId);

    const string Primary = "primary", Secondary = "secondary", Shake = "Shake";
    const float Cold = 10, Hot = 35, AskAgain = 3;

    static readonly Dictionary<string, string> _animSubConfDict = new()
    {
        [Primary] = "251118085712100100012610", [Secondary] = "240921112239101000012310", [Shake] = "tab_shaken",
        ["rain"] = "tab_rain", ["snow"] = "tab_snow", ["cold"] = "tab_cold", ["hot"] = "tab_hot", ["place"] = "tab_place",
    };

    const string Jump = "240912064815101000011810", Landing = "240912063324101000002710", Arrived = "_tab_arrived";
    const float WhileFlying = 1.35f, FallSeconds = 0.4f;

    readonly Lifetime life = new();
    readonly Transform gyro;
    readonly float above;
    readonly Func<bool> isSeen;
    readonly TabGyroController _tabGyroController;
    readonly TabAccelerationController _tabAccelerationController;
    /// <summary>
    /// Owns the loaders of movements asked for and not yet begun; Forget takes one out and destroys
    /// it. The loaders of Act aren't kept here.
    /// </summary>
    readonly Dictionary<AvatarAnimLoader, AnimPlayParams> _loaderToParams = [];
    AvatarAnimPlayer _avatarAnimPlayer;
    AnimType _currentAnimType;
    /// <summary>
    /// A single place for a Location or Weather wish that came before Playing; Dressed uses it up.
    /// </summary>
    AnimPlayParams _pendingAnimPlayParams;
    string _lastLocation;
    float idle;

    /// <param name="above">How far above its place the middle of the window is.</param>
    /// <param name="isSeen">Whether the host shows the map already.</param>
    /// <param name="isTouched">Whether the pointer is on it.</param>
    public TabAvatarMgr(Transform avatarRoot, float above, Func<bool> isSeen, Func<bool> isTouched)
    {
        _tabAccelerationController = new(isTouched, OnShakeDetected);
        (this.above, this.isSeen) = (above, isSeen);
        gyro = new SceneObject("GyroGo").Transform;
        gyro.SetParent(avatarRoot, keepWorld: false);
        _tabGyroController = new(gyro);
        life.Hear<LocationMgr.ServerLocationInfo>(MsgType.HomePageTabServerLocationChanged, OnLocation);
        life.Hear<LocationMgr.WeatherInfo>(MsgType.HomePageTabWeatherChanged, OnWeather);
        life.Hear(MsgType.DressUpCompleted, Dress);
        CurrentStatus = HomePageModuleEntry.TabAvatarShouldWait ? Status.WaitCreateRoleAnim : Status.GetAvatarData;
        // Weather that is known already may bring no message soon, so it is asked for here. The
        // wish waits in _pendingAnimPlayParams until Dressed.
        OnWeather(LocationMgr.Instance.CurWeatherInfo);
    }

    public Status CurrentStatus { get; private set; }

    public ET_Avatar Avatar { get; private set; }

    static Equipments Own => DataManager.TryGetAssetUserInfo(DataManager.GetMyUid(), out var me) ? me?.GetEquipments() : null;

    void Create(Equipments worn)
    {
        // Set before the avatar is made, so that the next Update doesn't make a second one.
        CurrentStatus = Status.CreatingAvatar;
        var avatar = GameUtility.CreateAvatarWithDefault(worn, Game.NativeMapWorld);
        if (avatar == null)
        {
            CurrentStatus = Status.Failed;
            return;
        }
        // Hidden until onDressUpComplete calls Dressed, so that nobody sees it half dressed.
        avatar.SceneObject.SetActive(false);
        Take(avatar);
    }

    /// <summary>Whom it has waited for. Another one stands there otherwise, who looks the same.</summary>
    public void SetAvatar(ET_Avatar avatar)
    {
        if (CurrentStatus != Status.WaitCreateRoleAnim)
        {
            avatar.SetDestroy(true);
            return;
        }
        Take(avatar);
        // This one is shown at once; Create waits for onDressUpComplete instead.
        Dressed();
    }

    void Take(ET_Avatar avatar)
    {
        Avatar = avatar;
        var body = avatar.Transform;
        // The half turn below belongs to the body. TabGyroController overwrites the rotation of
        // the parent, so the two don't disturb each other.
        body.SetParent(gyro, keepWorld: false);
        (body.LocalPosition, body.LocalRotation, body.LocalScale) = (Vector3.Zero, Angles.ToRotation(0, 180, 0), Vector3.One);
        avatar.RequireCom<CM_AvatarSkillPlayController>();
        avatar.RequireCom<CM_DressUp>().onDressUpComplete = life.Guard(Dressed);
    }

    /// <summary>Also after each change of clothes, which begins anew.</summary>
    void Dressed()
    {
        // Done again after each change, since other clothes may bring other renderers and
        // colliders.
        StandApart(Avatar);
        Avatar.SceneObject.SetActive(true);
        _avatarAnimPlayer ??= new(Avatar);
        _avatarAnimPlayer.DoStop();
        _currentAnimType = AnimType.None;
        // Read before the status changes: the broadcast and the arrival belong to the first time
        // only.
        bool isFirst = CurrentStatus != Status.Playing;
        // Has to come before DoChangeAnim. In any other state that would only put the wish aside,
        // and the last line here would then clear it.
        CurrentStatus = Status.Playing;
        if (isFirst)
            Messenger.Broadcast(MsgType.HomePageTabAvatarReady);
        if (isFirst && !SharePreference.GetBoolean(DataManager.GetMyUid() + Arrived))
            life.Play(Arrive);
        else if (_pendingAnimPlayParams is { } pending)
            DoChangeAnim(pending);
        else
            PlayNormal(Primary);
        _pendingAnimPlayParams = null;
    }

    /// <summary>The first time it jumps down from the middle of the window, and looks around.</summary>
    async Task Arrive()
    {
        // The highest rank is borrowed: DoChangeAnim refuses what isn't above it, so no shake,
        // place or weather breaks into the arrival, and the idle time in Update stays 0.
        _currentAnimType = AnimType.GyroShake;
        Avatar.SceneObject.SetActive(false);
        // The result isn't looked at: after 20 seconds it jumps even if the map hasn't been shown.
        await life.Until(isSeen, 20_000);
        await life.Wait(500);
        Avatar.SceneObject.SetActive(true);
        // Noted after the waiting and not before, so that the one arrival isn't used up while the
        // host still hides the map.
        SharePreference.SaveBoolean(DataManager.GetMyUid() + Arrived, true);
        var body = Avatar.Transform;
        (body.LocalPosition, body.LocalScale) = (new(0, above, 0), new(WhileFlying));
        await Act(Jump);
        await life.Wait(800);
        body.TweenScale(1, FallSeconds);
        body.TweenLocalPosition(default, FallSeconds);
        // The tweens run on by themselves. 0.4 seconds make 400 milliseconds, so the landing
        // begins when the fall is over.
        await life.Wait((int)(FallSeconds * 1000));
        await Act(Landing);
        await life.Wait(1500);
        (body.LocalPosition, body.LocalScale, _currentAnimType) = (default, Vector3.One, AnimType.None);
        // The rank has just gone back to None; with GyroShake still set, this wish would be
        // refused.
        PlayNormal(Primary);
    }

    /// <summary>Once, as soon as it is there; without it nothing moves.</summary>
    async Task Act(string asset)
    {
        // Goes past DoChangeAnim and gives no end callback, so _currentAnimType stays as Arrive
        // has set it.
        var loader = new AvatarAnimLoader(this, Avatar, asset);
        if (await life.Until(() => loader.IsDone, 3000) && loader.IsValid)
            _avatarAnimPlayer.ChangeAnim(AvatarAnimPlayer.AnimData.Endless(asset, "") with { LoopCount = 1 }, null, false);
        loader.Destroy();
    }

    /// <summary>It hangs before the camera: its shadow would fall somewhere on the streets, and taps are the host's.</summary>
    static void StandApart(ET_Avatar avatar)
    {
        foreach (var renderer in avatar.SceneObject.GetAllInChildren<Renderer>(true))
            renderer.CastsShadow = false;
        foreach (var collider in avatar.SceneObject.GetAllInChildren<Collider>(true))
            collider.Enabled = false;
    }

    void Dress()
    {
        if (Avatar != null && Own is { } worn && GameUtility.CreateDressUp(GameUtility.Normal, worn, false) is { } dress)
            ChangeDressUp(dress);
    }

    public void ChangeDressUp(DT_DressUp dress) => Avatar?.RefreshDressUpData(dress);

    void PlayNormal(string kind) => DoChangeAnim(Request(AnimType.Normal, kind));

    public void OnShakeDetected() => DoChangeAnim(Request(AnimType.GyroShake, Shake));

    void OnLocation(LocationMgr.ServerLocationInfo place)
    {
        // The same kind twice running counts once: A, A, B, A makes three wishes. A kind is
        // remembered even if DoChangeAnim then refuses it.
        if (place?.osm_show_type is not { Length: > 0 } kind || kind == _lastLocation)
            return;
        _lastLocation = kind;
        DoChangeAnim(Request(AnimType.Location, "place"));
    }

    void OnWeather(LocationMgr.WeatherInfo weather)
    {
        if (weather == null)
            return;
        // Rain and snow go before the temperature: snow at 5 is "snow", other weather at 5 is
        // "cold". From 10 to 35, both included, there is nothing to feel.
        string kind = weather.weather switch
        {
            "rain" or "rainstorm" => "rain", "snow" => "snow", _ => weather.temperature < Cold ? "cold" : weather.temperature > Hot ? "hot" : null,
        };
        if (kind != null && !SharePreference.GetBoolean(Today(kind)))
            DoChangeAnim(Request(AnimType.Weather, kind));
    }

    /// <summary>Each kind of weather is felt once a day.</summary>
    static string Today(string kind) => $"{kind}_{Time.Clock.GetLocalNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)}";

    static AnimPlayParams Request(AnimType type, string kind) => new(type, kind, _animSubConfDict[kind]);

    void DoChangeAnim(AnimPlayParams wanted)
    {
        if (CurrentStatus != Status.Playing)
        {
            // An equal rank replaces the older wish, but a place doesn't push out weather. Normal
            // and GyroShake are dropped: Dressed asks for the normal movement itself, and a shake
            // is over by then.
            if (wanted.TargetAnimType is AnimType.Location or AnimType.Weather && wanted.TargetAnimType >= (_pendingAnimPlayParams?.TargetAnimType ?? AnimType.None))
                _pendingAnimPlayParams = wanted;
            return;
        }
        // Only a higher rank than what plays and what is loading gets through. While Weather
        // loads, Location is refused; while Location loads, Weather is loaded beside it and
        // interrupts it when done. A second shake during the first does nothing.
        if (wanted.TargetAnimType <= _currentAnimType || _loaderToParams.Values.Any(other => other.TargetAnimType >= wanted.TargetAnimType))
            return;
        _loaderToParams.Add(new(this, Avatar, wanted.AssetId), wanted);
    }

    public bool IsPlayingAssetId(string assetId) => _avatarAnimPlayer?.IsPlayingSameAnim(assetId) == true;

    public void Update()
    {
        if (CurrentStatus == Status.GetAvatarData && Own is { } worn)
            Create(worn);
        if (CurrentStatus != Status.Playing)
            return;
        _tabGyroController.Update();
        _tabAccelerationController.UpdateAcceleration();
        // Copied to an array first, because Forget changes the dictionary.
        foreach (var lost in _loaderToParams.Keys.Where(loader => !loader.IsValid).ToArray())
            Forget(lost);
        // What it should have done couldn't be had: it doesn't stand stiff for ever.
        idle = _currentAnimType == AnimType.None && _loaderToParams.Count == 0 ? idle + Time.Delta : 0;
        if (idle > AskAgain)
            PlayNormal(Primary);
        // One a frame, the highest rank first. A lower one that was ready at the same time comes
        // up in a later frame, and is dropped if its rank isn't above what plays by then.
        if (_loaderToParams.Where(load => load.Key.IsDone).OrderByDescending(load => load.Value.TargetAnimType).Select(load => load.Key).FirstOrDefault() is not { } done)
            return;
        var next = _loaderToParams[done];
        Forget(done);
        if (next.TargetAnimType > _currentAnimType)
            Play(next);
    }

    void Forget(AvatarAnimLoader loader)
    {
        _loaderToParams.Remove(loader);
        loader.Destroy();
    }

    void Play(AnimPlayParams next)
    {
        _currentAnimType = next.TargetAnimType;
        // Marked when it begins and not when it is asked for, so a weather wish that lost against
        // another can come again the same day.
        if (next.TargetAnimType == AnimType.Weather)
            SharePreference.SaveBoolean(Today(next.AnimSubType), true);
        bool isNormal = next.TargetAnimType == AnimType.Normal;
        // Normal runs three times, a shake once, place and weather twice.
        int times = isNormal ? 3 : next.TargetAnimType == AnimType.GyroShake ? 1 : 2;
        _avatarAnimPlayer.ChangeAnim(AvatarAnimPlayer.AnimData.Endless(next.AssetId, "") with { LoopCount = times }, life.Guard(() =>
        {
            // None has to come first, or DoChangeAnim would refuse Normal while Normal still
            // counts as playing. Primary and Secondary take turns; after anything else it begins
            // with Primary.
            _currentAnimType = AnimType.None;
            PlayNormal(isNormal && next.AnimSubType == Primary ? Secondary : Primary);
        }), false);
    }

    public void Destroy()
    {
        // The lifetime ends first, before the player and the avatar that its listeners and guarded
        // callbacks use are destroyed.
        life.End();
        foreach (var loader in _loaderToParams.Keys.ToArray())
            Forget(loader);
        _avatarAnimPlayer?.Destroy();
        Avatar?.SetDestroy(true);
        Avatar = null;
        // From here on Update does nothing, and SetAvatar destroys whatever it is given.
        CurrentStatus = Status.None;
    }
}

/*
 * Puts one player into a boat. The constructor starts the avatar and the boat side by side;
 * CreateAvatar waits for both, seats the avatar, loads the pose and only then sets IsReady, which
 * the meeting waits for. A boat arrives by callback, perhaps after Destroy, so OnBoatCreated
 * checks life before it keeps one. The owner has to call Destroy to give back boat, avatar and
 * animation.
 */
using System.Linq;
using System.Threading.Tasks;
using AnimData = AvatarAnimPlayer.AnimData;

/// <summary>One boat with somebody in it.</summary>
public class FloatingPlayerView
{
    /// <summary>What a boat hides of an outfit.</summary>
    const int InitialMask = 2008;

    const float AgainAfter = 2;

    readonly Lifetime life = new();
    readonly FloatingBoatMgr _boatMgr;
    readonly string _uid;
    readonly bool _isSelf;
    SceneObject _boatGo;
    AvatarCreator _avatarCreator;
    AvatarAnimPlayer _avatarAnimPlayer;

    public FloatingPlayerView(FloatingBoatMgr boatMgr, string uid, DT_DressUp dressUp)
    {
        (_boatMgr, _uid, _isSelf) = (boatMgr, uid, uid == DataManager.GetMyUid());
        _avatarCreator = new(uid, dressUp, boatMgr.World, InitialMask, ShowEffects);
        CreateBoat();
        life.Play(CreateAvatar);
    }

    /// <summary>The avatar sits in its pose.</summary>
    public bool IsReady { get; private set; }

    public SceneObject AvatarParentGo { get; private set; }
    public ET_Avatar Avatar => _avatarCreator?.Avatar;

    void CreateBoat() => FloatingBoatMgr.InstantiateByAssetId(FloatingAssetConfigs.Boat.assetId, _boatMgr.GetBoatParent(_isSelf), E_ResLoadType.Async, OnBoatCreated);

    /// <summary>Nobody can sit on the water: what couldn't be had is asked for again.</summary>
    void OnBoatCreated(SceneObject boat)
    {
        // Destroy has already run without knowing this boat, so it has to be destroyed here.
        if (life.HasEnded)
        {
            if (boat != null)
                EngineObject.Destroy(boat);
            return;
        }
        _boatGo = boat;
        if (boat != null)
            CreateBoatEffect(boat);
        else
            life.After(AgainAfter, CreateBoat);
        // Listeners get null for a try that failed.
        Messenger.Broadcast(MsgType.FloatingCreatBoatGo, boat);
    }

    void CreateBoatEffect(SceneObject boat) => FloatingBoatMgr.InstantiateByAssetId(
        FloatingAssetConfigs.BoatEffect.assetId, boat.Transform, E_ResLoadType.Async, made => made.Alive()?.Transform.Find("Mirror").SceneObject.SetActive(_boatMgr.waterController.IsMirror && FloatingWorld.IsWaterReflecting));

    async Task CreateAvatar()
    {
        await life.Until(() => _avatarCreator is { IsDone: true } && _boatGo != null, int.MaxValue);
        var avatar = _avatarCreator.Avatar;
        AvatarParentGo = _boatGo.Transform.FindDeep("PlayerRoot").SceneObject;
        avatar.SceneObject.Transform.SetParent(AvatarParentGo.Transform, false);
        avatar.SceneObject.Transform.LocalIdentity();
        var skills = avatar.RequireCom<CM_AvatarSkillPlayController>();
        (skills.isUseGraphConflict, skills.isForceLayer) = (false, true);
        _avatarAnimPlayer = new(avatar);
        string pose = (_isSelf ? FloatingAssetConfigs.FloatingPoseSit : FloatingAssetConfigs.FloatingPoseSitMirror).assetId;
        var loader = new AvatarAnimLoader(_avatarAnimPlayer, avatar, pose);
        // Covers a view destroyed while the pose still loads; otherwise the loader is destroyed
        // below, as soon as it is done.
        life.OnEnd(loader.Destroy);
        await life.Until(() => loader.IsDone, int.MaxValue);
        // Left in the very frame in which it came.
        if (life.HasEnded)
            return;
        // Read before the loader is destroyed. Without a pose the avatar is still shown and the
        // view still becomes ready, or MeetingWorkflow would keep waiting.
        bool hasPose = loader.IsValid;
        loader.Destroy();
        avatar.SceneObject.SetActive(true);
        // Better to stand in a boat than to let somebody wait.
        if (hasPose)
            _avatarAnimPlayer.ChangeAnim(AnimData.Endless(pose, ""), null, false);
        IsReady = true;
    }

    /// <summary>
    /// The user's own states come from DataManager, a stranger's from the effects in the current
    /// floating state.
    /// </summary>
    void ShowEffects()
    {
        if (_isSelf ? DataManager.IsInFrozenState() : Has("frozen"))
            Avatar?.ShowFrozenEffect();
        if (_isSelf ? DataManager.IsInGlitchState() : Has("glitch"))
            Avatar?.ShowGlitchEffect();
        Avatar?.GetT0SuitHandle()?.SetIsShowTailingEffect(true, false);
    }

    /// <summary>
    /// A null anywhere on the way ends in null == 1, which is false, so missing data means no
    /// effect.
    /// </summary>
    static bool Has(string effect) =>
        FloatingMdu.GetInstance().Model?.CurrentFloatingStateInfo?.OtherInfo?.EffectStacks?.FirstOrDefault(e => e?.Name == effect)?.State == 1;

    public void Destroy()
    {
        // Comes first, so that a boat delivered from now on finds HasEnded set and isn't kept.
        life.End();
        // The animation player goes before the avatar it was made for.
        _avatarAnimPlayer?.Destroy();
        _avatarCreator?.Destroy();
        (_avatarAnimPlayer, _avatarCreator) = (null, null);
        if (_boatGo != null)
            EngineObject.Destroy(_boatGo);
    }
}

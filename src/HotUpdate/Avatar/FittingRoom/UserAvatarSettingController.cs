/*
 * Builds the avatar of the fitting room, picks the outfits it can wear and hands both to the
 * dress-up editor. Awake asks SyncStatusInfo which outfit fits the user's present status, creates
 * the avatar in a default one, and then takes one of two paths: Restore reuses what the module
 * entry has cached, Begin reads the user's saved equipment and caches it. Both set
 * _dressupSceneModel and return outfits keyed by status name, which SpaceDressup needs. OnDestroy
 * stops the camera's listening and disposes of the editor.
 */
using System.Collections.Generic;
using AssetCfg;
using Cfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>Puts the user's avatar on the fitting room's stage and starts its editor.</summary>
public class UserAvatarSettingController : Behaviour
{
    /// <summary>Weight from leg to leg, and a look around now and then.</summary>
    const string Idle = "stand_long";

    static readonly Vector3 DefaultEuAngles = new(0, 180, 0);

    [Runtime] UserAvatarSettingCameraController _cameraController;
    [Runtime] SpaceDressup dressupNet;
    [Runtime] DressupSceneModel _dressupSceneModel;
    [Runtime] ScaleHelper scaleHelper;
    [Runtime] DressUpWorld world;

    void Awake()
    {
        world = Game.DressUpWorld;
        ResourceDataService.Instance.Wardrobe = this.Life;
        var (status, dressFlag) = SyncStatusInfo();
        var avatar = world.CreateAvatar<ET_Avatar>(GameUtility.CreateDefaultDressUp(status), Vector3.Zero);
        avatar.Transform.SetParent(world.Root.Transform);
        avatar.SceneObject.Add<DampingSlide>();
        scaleHelper = avatar.SceneObject.Add<ScaleHelper>();
        if (world.Stage.Alive()?.Transform.Find("Podium") is { } podium)
            podium.SceneObject.Add<FittingPodium>().under = avatar.Transform;
        Face2Screen(avatar.SceneObject);
        // Subscribes before Restore or Begin refreshes the outfit, so that a completion raised by
        // that refresh finds the handler.
        StartIdle(avatar);
        _cameraController = new();
        _cameraController.Init(scaleHelper);
        // Has to come before Restore, whose LookAtAvatar broadcast would otherwise find the camera
        // controller not yet listening.
        _cameraController.Enable();

        var entry = NAModuleMgr.Instance.CurrentModule<UserAvatarSettingModuleEntry>();
        // Restoring takes all three: the cached flag, at least one outfit and a scene model. With
        // isCached true but the dictionary still empty, as an entry starts out, Begin runs
        // instead.
        var outfits = entry is { isCached: true, dtDressupDict.Count: > 0, dressupSceneModel: not null } ? Restore(avatar, entry) : Begin(avatar, entry, status, dressFlag);
        // Without user data Begin returns null and there is no editor; ShowAvatar and HideAvatar
        // then do nothing.
        if (outfits != null)
            dressupNet = new(avatar, _dressupSceneModel, outfits);
    }

    static void StartIdle(ET_Avatar avatar)
    {
        var dress = avatar.GetCom<CM_DressUp>();
        dress.onDressUpComplete += Begin;

        void Begin()
        {
            // Takes itself off at the first completion, so later changes of clothes don't start
            // the idle again.
            dress.onDressUpComplete -= Begin;
            avatar.RequireCom<CM_AvatarSkillPlayController>().PlaySkillTimeline(Idle, "0");
        }
    }

    Dictionary<string, DT_DressUp> Restore(ET_Avatar avatar, UserAvatarSettingModuleEntry entry)
    {
        _dressupSceneModel = entry.dressupSceneModel;
        // The indexer throws on a missing key, so the map must hold the model's status. Begin sees
        // to that for the status it sets.
        avatar.RefreshDressUpData(entry.dtDressupDict[_dressupSceneModel.GetStatus()]);
        // Reaches the camera controller as a message. Only head or body comes back: a view of the
        // feet returns as the body.
        Messenger.Broadcast(MsgType.LookAtAvatar, _dressupSceneModel.CheckIsLookHead() ? UserAvatarSettingCameraController.LOOK_AT_HEAD : UserAvatarSettingCameraController.LOOK_AT_BODY);
        return entry.dtDressupDict;
    }

    Dictionary<string, DT_DressUp> Begin(ET_Avatar avatar, UserAvatarSettingModuleEntry entry, string status, int dressFlag)
    {
        if (!DataManager.TryGetAssetUserInfo(DataManager.GetMyUid(), out var user) || user == null)
            return null;
        _dressupSceneModel = new();
        var outfits = new Dictionary<string, DT_DressUp>();
        var record = user.GetEquipments();
        foreach (var (name, worn) in record.dress)
        {
            // Leaves out statuses with no record and those for which no outfit can be made, so the
            // map holds no null outfits from here.
            if (worn == null || GameUtility.CreateDressUp(name, record, false) is not { } outfit)
                continue;
            outfits[name] = outfit;
            _dressupSceneModel.SetDressUpGroupInfo(name, new() { style = worn.style, collocation = worn.collocation, blindBox = worn.bindbox });
        }
        // What the present status wears is saved only when the map has it.
        if (!outfits.ContainsKey(status))
            outfits[status] = GameUtility.CreateDressUp(status, record, false) ?? GameUtility.CreateDefaultDressUp(status);
        avatar.RefreshDressUpData(outfits[status]);
        _dressupSceneModel.SetStatus(status, dressFlag);
        // The entry keeps this very dictionary and model, not copies. Awake gives the same two to
        // SpaceDressup, so changes made in them are there when the room is restored.
        entry?.CacheData(_dressupSceneModel, outfits);
        return outfits;
    }

    void OnDestroy()
    {
        // Has to run while _cameraController is still set, since it ends the listening through
        // that field.
        RemoveListener();
        dressupNet?.Dispose();
        _cameraController = null;
        dressupNet = null;
        _dressupSceneModel = null;
    }

    public void RemoveListener() => _cameraController?.Disable();

    public void ShowAvatar() => dressupNet?.SetAvatarActive(true);

    public void HideAvatar() => dressupNet?.SetAvatarActive(false);

    public void Face2Screen(SceneObject avatar)
    {
        if (avatar != null)
            avatar.Transform.Euler = DefaultEuAngles;
    }

    /// <summary>Which of the user's outfits goes with what they are doing, and the flag of clothes that fit it.</summary>
    public (string, int) SyncStatusInfo()
    {
        var none = (GameUtility.Normal, 1);
        if (DataManager.GetMyStatusInfo()?.statusConf?.post is not { } post)
        {
            YLog.Error("UserAvatarSetting SyncStatusInfo postModelProxy or statusInfo is null");
            return none;
        }
        // A custom post, or one whose default animation is missing or has an empty asset id,
        // counts as the normal status with flag 1.
        if (post.IsCustom || post.AnimGroup?.GetDefaultAnimInfo()?.AssetId is not { Length: > 0 } animation)
            return none;
        // Goes from animation to property, from property to dress type, and from dress type to key
        // and flag. An unknown animation gives property 0; if no group has id 0, type is 1; if no
        // row has id 1 either, the result is the normal status.
        int property = (int)(AssetConfig<AssetItem>.Get(animation)?.PropertyId ?? 0);
        int type = Conf.Get<StateGroupTypeDataConf>().TryGetDataById(property, out var group) ? group.DressType : 1;
        return Conf.Get<DressTypeDataConf>().TryGetDataById(type, out var row) ? (row.Key, row.Flag) : none;
    }
}

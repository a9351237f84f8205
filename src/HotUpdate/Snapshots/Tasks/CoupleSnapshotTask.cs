using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using AssetCfg;
using Framework;
using Newtonsoft.Json.Linq;
using Vector3 = System.Numerics.Vector3;

/// <summary>The signed-in user and somebody else in a small scene, as its catalogue row places and moves them.</summary>
public class CoupleSnapshotTask : SnapshotTaskBase
{
    const int CarryingSlots = 2008;

    LudoPictureItem _ludoPictureItem;
    AssetHandleWrapperPool _assetHandleWrapperPool;
    SnapshotObj _snapshotObj;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "CoupleSnapshot";

    public override void OnEnter(JToken inputParam, ServiceBusCaller.Result outputParam)
    {
        base.OnEnter(inputParam, outputParam);
        ImageParams = new((1404, 480), SnapshotUtility.GetImgSavePath("Screenshot", nameof(CoupleSnapshotTask)), 75, true);
    }

    /// <summary>The scene, on the layer that only its own camera sees.</summary>
    public class SnapshotObj : IDisposable
    {
        readonly SceneObject environment;

        public Camera Camera { get; }
        public Camera ShadowCamera { get; }
        public Light MainLight { get; }
        public Transform AvatarRoot => environment.Transform;

        public SnapshotObj(SceneObject environment)
        {
            this.environment = environment;
            environment.Transform.Position = new(5, 5, 5);
            Utility.SetLayer(environment, "Snapshot", true);
            Camera = Of<Camera>("Camera");
            ShadowCamera = Of<Camera>("ShadowCamera");
            (Camera.Depth, Camera.CullingMask, Camera.Environment) = (-2, Layers.Mask("Snapshot"), SkinAPoseSnapshot.Surroundings);
            MainLight = Of<Light>("light/main_light");
            MainLight.CastsShadow = false;
            ShadowCamera.SceneObject.SetActive(false);
        }

        T Of<T>(string path) where T : Component =>
            AvatarRoot.Find(path) is { } found && found.Get<T>() is { } part ? part
                : throw new InvalidOperationException($"{environment.Name} has no {path}");

        public void Dispose() => EngineObject.Destroy(environment);
    }

    public override async Task OnPrepare()
    {
        var pool = _assetHandleWrapperPool = new();
        Life.OnEnd(pool.Destroy);
        await HandleEnvironment();
        await HandleAvatar();
    }

    async Task HandleEnvironment()
    {
        var (life, assetId) = (Life, (string)InputParam?["assetId"]);
        _ludoPictureItem = string.IsNullOrEmpty(assetId) ? null : AssetConfig<LudoPictureItem>.Get(assetId);
        if (_ludoPictureItem == null || await AssetUtility.InstantiateUniByAssetId(assetId) is not { } environment)
            throw new InvalidOperationException("HandleEnvironment: assetId is null or empty, assetId=" + assetId);
        life.OnEnd(() => EngineObject.Destroy(environment));
        life.Token.ThrowIfCancellationRequested();
        _snapshotObj = new(environment);
        SnapshotUtility.SetObjectEulerAngleByWorldLight(_snapshotObj.MainLight, environment);
    }

    async Task HandleAvatar()
    {
        var own = DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments();
        var other = await LoadOtherEquipments((string)InputParam["otherUid"]);
        await CreateAllAvatar(_snapshotObj.AvatarRoot, [own, other]);
    }

    async Task<Equipments> LoadOtherEquipments(string userId)
    {
        if (string.IsNullOrEmpty(userId))
            throw new InvalidOperationException("CoupleSnapshot without otherUid");
        var call = NetManager.Instance.GlobalNet.FetchAvatarDetailInfos(userId);
        await SnapshotUtility.Until(() => call.IsDone, CancellationTokenSource.Token);
        return call.IsValid && call.Result?.FirstOrDefault()?.assetInfo is { } found
            ? found.GetEquipments() : throw new InvalidOperationException($"the outfit of {userId} couldn't be fetched: {call.Error}");
    }

    Task<ET_Avatar[]> CreateAllAvatar(Transform root, List<Equipments> outfits)
    {
        var created = new List<Task<ET_Avatar>>();
        foreach (var place in _ludoPictureItem.LudoObjects)
            if (place.slotIndex < 0 || place.slotIndex >= outfits.Count)
                YLog.Error($"CreateAllAvatar: userIndex={place.slotIndex} out of range({outfits.Count})");
            else
                created.Add(CreateAvatar(Utility.FindChildByName(root, place.slotPos), outfits[place.slotIndex],
                    place.RandomTimelines[0], place.RandomTimelines[1]));
        return Task.WhenAll(created);
    }

    async Task<ET_Avatar> CreateAvatar(Transform parent, Equipments outfit, string headClip, string bodyClip)
    {
        var (life, pool) = (Life, _assetHandleWrapperPool);
        var avatar = await SnapshotUtility.WaitCreateAvatar(outfit, parent, Vector3.Zero, Vector3.Zero, CarryingSlots, life.Token);
        life.OnEnd(() => avatar.SetDestroy(true));
        SnapshotUtility.RemoveVipEffectWithHandThings(avatar, SnapshotUtility.RemoveHandThings(avatar));
        var dressed = avatar.GetCom<CM_DressUp>().data;
        await Play(pool, dressed.headTM, headClip);
        await Play(pool, dressed.bodyTM, bodyClip);
        await Loop.NextFrame();
        life.Token.ThrowIfCancellationRequested();
        return avatar;
    }

    static async Task Play(AssetHandleWrapperPool pool, Transform model, string clip)
    {
        string path = clip.Contains('/') ? clip : AssetUtility.LoadAssetItemResourcePath(clip);
        var animation = await pool.LoadUniAsset<AnimationClip>(path) ?? throw new InvalidOperationException("no animation " + clip);
        if (model == null)
            return;
        var player = model.SceneObject.GetOrAdd<SkinPlayerAnimationLayer>();
        player.useMonoUpdate = true;
        player.Create();
        player.PlayAnimation((int)AnimationLayerType.Body, animation, null, true, .001f, 0, false, 1, false);
        player.DoUpdate(.001f);
    }

    public override async Task OnTake()
    {
        var output = OutputParam;
        await TakePicture(_snapshotObj.Camera);
        output.Value = new JObject { ["image_path"] = ImageParams.ImagePath };
    }
}

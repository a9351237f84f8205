/*
 * Builds a small scene with dressed and posed avatars and offers its camera for a picture. Gather
 * loads the scene by its asset id, which also finds the catalogue row, and then creates the
 * avatars side by side, each posed by a face clip and a body clip. The scene, avatars and
 * animation handles are registered with the Lifetime passed in, whose end clears them away. Stage
 * and Camera can be read only once Gather has loaded the scene, and the picture must be taken
 * before the life ends.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using AssetCfg;
using Framework;
using Vector3 = System.Numerics.Vector3;

/// <summary>People in a small scene, as its catalogue row places and moves them, until a life ends.</summary>
public sealed class SnapshotGroup(Lifetime life)
{
    const int CarryingSlots = 2008;

    readonly AssetHandleWrapperPool _assetHandleWrapperPool = new();

    /// <summary>
    /// Set by HandleEnvironment and read by CreateAllAvatar, which is why Gather awaits the one
    /// before it starts the other.
    /// </summary>
    LudoPictureItem _ludoPictureItem;
    SnapshotObj _snapshotObj;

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

        /// <summary>
        /// A missing part throws with the scene's name and the path, so a scene that lacks one
        /// fails while it is set up and not later, during the picture.
        /// </summary>
        T Of<T>(string path) where T : Component =>
            AvatarRoot.Find(path) is { } found && found.Get<T>() is { } part ? part
                : throw new InvalidOperationException($"{environment.Name} has no {path}");

        public void Dispose() => EngineObject.Destroy(environment);
    }

    public Transform Stage => _snapshotObj.AvatarRoot;
    public Camera Camera => _snapshotObj.Camera;

    /// <summary>Which scene, and what each of them wears; null where nobody is.</summary>
    /// <param name="clips">Face and body of each, if it isn't the scene that tells them how to look.</param>
    public async Task Gather(string assetId, List<Equipments> outfits, List<(string Face, string Body)> clips = null)
    {
        // Registered before anything is loaded, so the handles are covered even if a later step
        // throws.
        life.OnEnd(_assetHandleWrapperPool.Destroy);
        await HandleEnvironment(assetId);
        await CreateAllAvatar(_snapshotObj.AvatarRoot, outfits, clips);
    }

    async Task HandleEnvironment(string assetId)
    {
        _ludoPictureItem = string.IsNullOrEmpty(assetId) ? null : AssetConfig<LudoPictureItem>.Get(assetId);
        // An empty id, an id without a row and a scene that can't be instantiated all end in this
        // one exception.
        if (_ludoPictureItem == null || await AssetUtility.InstantiateUniByAssetId(assetId) is not { } environment)
            throw new InvalidOperationException("HandleEnvironment: assetId is null or empty, assetId=" + assetId);
        // Registered before the cancellation check: if that throws, nothing else here would still
        // hold the scene.
        life.OnEnd(() => EngineObject.Destroy(environment));
        life.Token.ThrowIfCancellationRequested();
        _snapshotObj = new(environment);
        SnapshotUtility.SetObjectEulerAngleByWorldLight(_snapshotObj.MainLight, environment);
    }

    /// <summary>
    /// A place's slotIndex is a position in outfits. With outfits [A, null] and places 0, 1 and 2,
    /// only place 0 gets an avatar: 1 is null and 2 lies past the end.
    /// </summary>
    Task<ET_Avatar[]> CreateAllAvatar(Transform root, List<Equipments> outfits, List<(string Face, string Body)> clips)
    {
        var created = new List<Task<ET_Avatar>>();
        // There may be fewer people than places.
        foreach (var place in _ludoPictureItem.LudoObjects)
            if (outfits.ElementAtOrDefault(place.slotIndex) is { } outfit)
            {
                // Face and body fall back separately to the place's own timelines, the first for
                // the face and the second for the body. If clips is given, it must reach as far as
                // the slotIndex of each place that is filled.
                var (face, body) = clips?[place.slotIndex] ?? default;
                created.Add(CreateAvatar(Utility.FindChildByName(root, place.slotPos), outfit, face ?? place.RandomTimelines[0], body ?? place.RandomTimelines[1]));
            }
        return Task.WhenAll(created);
    }

    async Task<ET_Avatar> CreateAvatar(Transform parent, Equipments outfit, string headClip, string bodyClip)
    {
        var avatar = await SnapshotUtility.WaitCreateAvatar(outfit, parent, Vector3.Zero, Vector3.Zero, CarryingSlots, life.Token);
        life.OnEnd(() => avatar.SetDestroy(true));
        // The inner call only collects the slots of things held in the hands; the outer one hides
        // them together with the VIP effect.
        SnapshotUtility.RemoveVipEffectWithHandThings(avatar, SnapshotUtility.RemoveHandThings(avatar));
        var dressed = avatar.GetCom<CM_DressUp>().data;
        await Play(dressed.headTM, headClip);
        await Play(dressed.bodyTM, bodyClip);
        await Loop.NextFrame();
        // The clips and the frame were awaited without the token, so a life that ended meanwhile
        // is noticed here.
        life.Token.ThrowIfCancellationRequested();
        return avatar;
    }

    async Task Play(Transform model, string clip)
    {
        // A name with a slash is taken as a path; any other is looked up as an asset id.
        string path = clip.Contains('/') ? clip : AssetUtility.LoadAssetItemResourcePath(clip);
        var animation = await _assetHandleWrapperPool.LoadUniAsset<AnimationClip>(path) ?? throw new InvalidOperationException("no animation " + clip);
        // Checked after loading, so a missing animation throws even when there is no model. A
        // missing model is merely left unposed.
        if (model == null)
            return;
        var player = model.SceneObject.GetOrAdd<SkinPlayerAnimationLayer>();
        player.useMonoUpdate = true;
        player.Create();
        player.PlayAnimation((int)AnimationLayerType.Body, animation, null, true, .001f, 0, false, 1, false);
        // Updated once by hand, without waiting for the player's own next update.
        player.DoUpdate(.001f);
    }
}

/*
 * Puts the user's avatar at one instant of an animation and writes a picture of 726 by 726.
 * OnPrepare checks the input, finds the photo data of the node, invites rig and avatar and, for a
 * sitting animation, seats the avatar on furniture. OnTake then steps the animation to the snap
 * time, clears the hands and lets the base class draw. CameraParams reads the rig and the photo
 * data, so it can't be read before OnPrepare has set both.
 */
using System;
using System.IO;
using System.Numerics;
using System.Threading.Tasks;
using AssetCfg;
using Cfg;
using Newtonsoft.Json.Linq;
using Vector3 = System.Numerics.Vector3;

/// <summary>The signed-in user at one moment of an animation, for a card; on a piece of furniture when it is one to sit on.</summary>
public class AmoretTarotCardSnapshotTask : SnapshotTaskBase
{
    static readonly Vector3 cameraPlace = new(0, 3.15f, -10.8f), cameraAngles = new(10, 0, 0);

    QbtPhotoData _onBoardingData;
    SkinAPoseSnapshot _skinAPoseSnapshot;
    ET_Avatar _etAvatar;
    string _assetId, _nodeId;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Multiple;
    public override string ActionName => "SnapshotAmoretTarotCardAction";

    /// <summary>
    /// Position shifts the camera sideways and up, while its depth stays: a Position of [1, 2] puts
    /// it at (1, 5.15, -10.8).
    /// </summary>
    public override CameraParams CameraParams =>
        new(_skinAPoseSnapshot.camera, cameraPlace + new Vector3(_onBoardingData.Position[0], _onBoardingData.Position[1], 0),
            cameraAngles, _onBoardingData.Size);

    public override async Task OnPrepare()
    {
        _assetId = (string)InputParam?["assetId"];
        _nodeId = (string)InputParam?["nodeId"];
        if (string.IsNullOrEmpty(_assetId) || AssetConfig<AssetConfArtItem>.Get(_assetId) is not { } row)
            throw new InvalidOperationException("AmoretTarotCardSnapshotTask: OnPrepare assetId or nodeId is null");
        // The input may also say "no node" as the word Null; the animation's default node then
        // stands in.
        if (_nodeId is null or "" or "Null" or "null")
            _nodeId = ShowOffAnimHelper.GetDefaultNodeId(_assetId);
        if (!SkillGraphUtility.AnimDressupSlots.TryGetQbtPhotoData(_nodeId, out _onBoardingData))
            throw new InvalidOperationException($"nothing says how to photograph node {_nodeId} of {_assetId}");
        string name = $"AmoretTarotCard_{_assetId}_{_nodeId}_{DateTime.UtcNow.Ticks % 10000}.png";
        // Both ids come from the input. A separator in one would lead into another folder;
        // GetFileName would then return just the last part, and the two differ.
        if (name != Path.GetFileName(name))
            throw new InvalidOperationException("no name for a file: " + name);
        ImageParams = new((726, 726), SnapshotUtility.GetFilePath("Screenshot", name), 75, true);

        (_skinAPoseSnapshot, _etAvatar) = await SnapshotUtility.Invite(DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(), Life);
        _etAvatar.SceneObject.Name = "snapshot_avatar";
        // Furniture comes before the turn below: it is put under avatarRoot and so turns with it.
        if (row is { AnimType: (int)AnimType.SitItem, Seats.Count: > 0 })
            await SitDown(RoomAnimHelper.GetFirstSeatName(row));
        // The photo's direction and the row's own rotation add up, 90 and 45 to 135.
        // MainDirectionY goes to the z angle, not to y.
        _skinAPoseSnapshot.avatarRoot.LocalEuler = new(_onBoardingData.MainDirectionX,
            _onBoardingData.MainDirection + (row.State?.RotationY ?? 0), _onBoardingData.MainDirectionY);
    }

    async Task SitDown(string seat)
    {
        var life = Life;
        var furniture = SnapshotUtility.World.CreateFurniture(_assetId);
        // Registered before the wait, so that the furniture also goes away when the wait is
        // cancelled.
        life.OnEnd(() => furniture.SetDestroy(true));
        await SnapshotUtility.Until(furniture.IsSkinComplete, life.Token);
        furniture.Transform.PutBelow(_skinAPoseSnapshot.avatarRoot);
        Utility.SetLayer(furniture.SceneObject, "Snapshot", true);
        bool isSeated = false;
        // The answer has to come during this call, because isSeated is read right after it.
        furniture.BindAvatarToSeat(_etAvatar, seat, _nodeId, (isBound, _) => isSeated = isBound);
        if (!isSeated)
            throw new InvalidOperationException($"nobody can sit on {_assetId} as {_nodeId} says");
    }

    public override async Task OnTake()
    {
        var (output, token) = (OutputParam, CancellationTokenSource.Token);
        await SnapshotUtility.WaitStepUpdateSkillTimeline(_etAvatar, _assetId, _onBoardingData.SnapTime, _nodeId, true, token);
        SnapshotUtility.RemoveVipEffectWithHandThings(_etAvatar, SnapshotUtility.RemoveHandThings(_etAvatar));
        await Loop.NextFrame();
        await base.OnTake();
        output.Value = new JObject { ["image_path"] = ImageParams.ImagePath };
    }
}

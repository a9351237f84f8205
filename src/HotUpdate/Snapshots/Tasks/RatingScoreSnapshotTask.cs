/*
 * Photographs the user in one fixed animation, at 1125 by 759. OnEnter names the file, OnPrepare
 * invites the avatar, strips its effects and plays the animation, and OnTake sets the light and
 * draws. CameraParams needs the rig that OnPrepare gets.
 */
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>The signed-in user, friendly, for the sheet that asks how they like the app.</summary>
public class RatingScoreSnapshotTask : SnapshotTaskBase
{
    const string AssetId = "250630024329103100009110";

    SkinAPoseSnapshot _skinAPoseSnapshot;
    ET_Avatar _etAvatar;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "RatingScoreSnapshot";

    public override CameraParams CameraParams => new(_skinAPoseSnapshot.camera, new(-.091f, 2.552f, -2.88f), new(10, 0, 0), 1);

    public override void OnEnter(JToken inputParam, ServiceBusCaller.Result outputParam)
    {
        base.OnEnter(inputParam, outputParam);
        ImageParams = new((1125, 759), SnapshotUtility.GetImgSavePath("Screenshot", nameof(RatingScoreSnapshotTask)), 75, true);
    }

    public override async Task OnPrepare()
    {
        // Read before the first await, so that the whole preparation keeps to the token it began
        // with.
        var token = CancellationTokenSource.Token;
        (_skinAPoseSnapshot, _etAvatar) = await SnapshotUtility.Invite(DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(), Life);
        _etAvatar.Transform.LocalEuler = new(0, 180, 0);
        SnapshotUtility.RemoveVipEffectWithHandThings(_etAvatar);
        SnapshotUtility.RemoveVipEffect(_etAvatar);
        await SnapshotUtility.WaitPlaySkillTimeline(_etAvatar, AssetId, null, token);
        // One more frame passes after the wait for the animation, before OnTake can draw.
        await Loop.NextFrame();
    }

    public override async Task OnTake()
    {
        var output = OutputParam;
        // Direction and shadow of the light are set before the base class draws; later they would
        // miss the picture.
        SnapshotUtility.SetObjectEulerAngleByWorldLight(_skinAPoseSnapshot.mainLight, _skinAPoseSnapshot);
        _skinAPoseSnapshot.mainLight.CastsShadow = false;
        await base.OnTake();
        output.Value = new JObject { ["image_path"] = ImageParams.ImagePath };
    }
}

/*
 * Poses the avatar for one picture at a time and has it taken. Take maps a key to a method that
 * readies hands, arms or animation, waits for the pose and ends in Finish. Finish places the
 * camera, takes the picture and adds it to taken. The methods share one avatar and one camera, so
 * a pose has to stay until its picture is taken.
 */
using System;
using System.Threading.Tasks;

// How each picture is prepared.
public partial class DressUpSnapshot
{
    const string SitAsset = "240702084831100400006710", SitNode = "10100110", StandAsset = "22092821120901010000015", StandNode = "6060300110";

    /// <summary>
    /// Frames at 30 a second: GetEmptyStateFrame picks one at random, and frame 45 becomes 1.5
    /// seconds in PlayDefaultAni.
    /// </summary>
    static readonly int[] standingFrames = [125, 45, 23];

    /// <summary>Unknown keys are skipped.</summary>
    Task Take(string key) => key switch
    {
        "toy_card_path" => PrepareSnapshotForToyCard(),
        "a_pose_path" => PrepareSnapshotForAPose(),
        "head_path" => PrepareSnapshotForHead(),
        "collocation_path" => PrepareSnapshotForCollocationAPose(),
        "empty_state_path" => PrepareSnapshotForEmptyState(),
        "has_state_path" => PrepareSnapshotForHasState(),
        "sit_state_path" => PrepareSnapshotForSitState(),
        _ => Task.CompletedTask,
    };

    async Task Finish(SnapshotPose.Pose pose, Action<Camera> place, string fileName)
    {
        place(Camera);
        // Added only once the picture is taken, so one that throws leaves no entry.
        taken.Add((pose, await DoingSnapshot(string.Format(fileName, TimeUtility.GetTimeStamp()), pose)));
    }

    async Task PrepareSnapshotForToyCard()
    {
        // Set a frame ahead, so that the warm-up already draws the avatar in this pose.
        StandStill(ModifyType.Big_A_Pose);
        await NextFrame();
        await SnapshotUtility.PrepareCamera(Camera, darkroom);
        await NextFrame();
        await Finish(SnapshotPose.Pose.ToyCardAPose, DressUpCameraConfig.SetAPose, "Sprite_toy_card_a_Pose_{0}.png");
    }

    async Task PrepareSnapshotForAPose()
    {
        await SnapshotUtility.PrepareCamera(Camera, darkroom);
        await NextFrame();
        StandStill(ModifyType.None);
        await NextFrame();
        await Finish(SnapshotPose.Pose.APose, DressUpCameraConfig.SetAPose, "Sprite_a_pose_{0}.png");
    }

    async Task PrepareSnapshotForHead()
    {
        StandStill(ModifyType.None);
        await NextFrame();
        await Finish(SnapshotPose.Pose.Head, DressUpCameraConfig.SetHead, "Sprite_head_{0}.png");
    }

    async Task PrepareSnapshotForCollocationAPose()
    {
        // Changes only the rig: unlike StandStill it leaves in the hands what is there.
        Skeleton.ModifyRigData(ModifyType.Big_A_Pose);
        await NextFrame();
        await Finish(SnapshotPose.Pose.CollocationAPose, DressUpCameraConfig.SetAPose, "Sprite_collocation_a_Pose{0}.png");
    }

    async Task PrepareSnapshotForEmptyState()
    {
        SnapshotUtility.RemoveVipEffect(avatar);
        await PlayDefaultAni();
        await Finish(SnapshotPose.Pose.EmptyState, DressUpCameraConfig.SetEmptyState, "Sprite_empty_state_{0}.png");
    }

    async Task PrepareSnapshotForHasState()
    {
        SnapshotUtility.RemoveVipEffect(avatar);
        // An avatar with a skill graph keeps the pose it is in; without a player or with no graph
        // it gets the standing one.
        if (avatar.GetCom<CM_AvatarSkillPlayController>() is not { } player || player.GetAllSkillGraphs().Count == 0)
            await PlayDefaultAni();
        await Finish(SnapshotPose.Pose.HasState, DressUpCameraConfig.SetHasState, "Sprite_has_state_{0}.png");
    }

    async Task PrepareSnapshotForSitState()
    {
        await Pose(SitAsset, SitNode, 1);
        // After the pose, so that what the hands hold by then goes as well.
        DeleteVipEffectWithHandThings();
        await Finish(SnapshotPose.Pose.Sit, DressUpCameraConfig.SetSitState, "Sprite_sit_state_{0}.png");
    }

    AvatarSkeletonController Skeleton => avatar.GetCom<CM_DressUp>().GetAvatarSkeletonController();

    /// <summary>
    /// RemoveHandThings runs first, as an argument, and its result is passed to the outer call.
    /// </summary>
    void DeleteVipEffectWithHandThings() => SnapshotUtility.RemoveVipEffectWithHandThings(avatar, SnapshotUtility.RemoveHandThings(avatar));

    /// <summary>With empty hands.</summary>
    void StandStill(ModifyType arms)
    {
        DeleteVipEffectWithHandThings();
        Skeleton.avatarHandController.ForceRefreshToDefaultBones();
        Skeleton.ModifyRigData(arms);
    }

    static int GetEmptyStateFrame() => standingFrames[Random.Shared.Next(standingFrames.Length)];

    Task PlayDefaultAni() => Pose(StandAsset, StandNode, GetEmptyStateFrame() / 30f);

    async Task Pose(string asset, string node, float seconds)
    {
        await SnapshotUtility.WaitStepUpdateSkillTimeline(avatar, asset, seconds, node, false, token);
        await UntilHere(static () => true);
    }
}

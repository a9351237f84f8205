/*
 * Loads a studio scene, dresses an avatar in it, takes a picture for each wanted key and reports
 * the paths in one response. TakeSnapshot leads: Dress must end before the first Take, and the
 * darkroom must finish before FillSnapshotResponse looks for the files. Scene, avatar and token
 * are kept in fields that the other methods read, so an instance serves one run. Waits go through
 * UntilHere, which ends the run with an exception when the avatar is gone.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;

/// <summary>A set of pictures of one avatar in one outfit. One for each run.</summary>
public partial class DressUpSnapshot
{
    /// <summary>
    /// Used for both the studio's root and the avatar, so that they meet at the same spot.
    /// </summary>
    static readonly Vector3 place = new(0, 5, 0);

    readonly SnapshotResponseBean response = new();
    readonly PatientDarkroom darkroom = new();
    readonly List<(SnapshotPose.Pose Pose, string Path)> taken = [];
    SkinAPoseSnapshot skinAPoseSnapshot;
    ET_Avatar avatar;
    CancellationToken token;

    Camera Camera => skinAPoseSnapshot.camera;

    /// <summary>The scene is gone when it ends, however it ends; the callback comes only when all pictures were tried.</summary>
    public async Task TakeSnapshot((DT_DressUp DressUp, SnapshotRequestBean Request) wanted, Action<SnapshotResponseBean> callback, CancellationToken cancel = default)
    {
        token = cancel;
        try
        {
            skinAPoseSnapshot = await SnapshotUtility.LoadEnvironment<SkinAPoseSnapshot>(SkinAPoseSnapshot.Template);
            token.ThrowIfCancellationRequested();
            skinAPoseSnapshot.Transform.LocalPosition = place;
            await Dress(wanted.DressUp);
            // Without a request or a list of images nothing is taken, and the callback gets the
            // response as it was created.
            foreach (string key in wanted.Request?.snapImages ?? [])
                await Take(key);
            // Whether a picture succeeded is judged by its file, so the files have to be written
            // before the responses are filled.
            await darkroom.Finish();
            token.ThrowIfCancellationRequested();
            foreach (var (pose, path) in taken)
                FillSnapshotResponse(pose, response, path);
        }
        finally
        {
            // Runs after a failed load too, when the scene or the avatar may still be null.
            SnapshotUtility.UnLoadEnvironment(skinAPoseSnapshot, avatar);
        }
        // Stands after the finally, so a cancelled or failed run throws to the caller and never
        // gets here.
        callback?.Invoke(response);
    }

    async Task Dress(DT_DressUp outfit)
    {
        // Out of the page's sight until it stands on its own layer.
        avatar = SnapshotUtility.World.CreateAvatar<ET_Avatar>(outfit, LogicWorld.Parking) ?? throw new ArgumentException("an outfit without a body");
        await UntilHere(avatar.IsSkinComplete);
        SnapshotUtility.ShowAllDetail(avatar);

        // The world position is set first and kept while the parent changes; turning the root
        // afterwards turns the avatar with it.
        avatar.SetPosition(place, true);
        avatar.Transform.SetParent(skinAPoseSnapshot.avatarRoot, true);
        Face2Screen(skinAPoseSnapshot.avatarRoot);
        avatar.SetLayer("Snapshot", true);
    }

    /// <summary>
    /// Looks at the avatar before the condition, so the condition is not asked about one that has
    /// been removed.
    /// </summary>
    async Task UntilHere(Func<bool> condition) => await SnapshotUtility.Until(
        () => avatar.SceneObject == null ? throw new InvalidOperationException("the avatar was removed while it was photographed") : condition(),
        token);

    async Task NextFrame()
    {
        await Loop.NextFrame();
        await UntilHere(static () => true);
    }

    /// <summary>Turns the avatar's place towards the camera.</summary>
    public static void Face2Screen(Transform target)
    {
        if (target == null)
            return;
        var back = new Vector3(0, 180, 0);
        // With a room open the parent is turned as well: 180 + 180 = 360, so the target faces as
        // its grandparent does. Without one the target alone is turned by 180.
        if (SceneObject.Find("[RoomWorld]") is { } room && room.Transform.ChildCount > 0 && target.Parent != null)
            target.Parent.LocalEuler = back;
        target.LocalEuler = back;
    }

    /// <summary>
    /// The pose picks the size and the way of drawing; those without an arm, such as PublishHead
    /// and StateShare, get 640 by 960. The path is returned once the avatar is known to be still
    /// there.
    /// </summary>
    async Task<string> DoingSnapshot(string fileName, SnapshotPose.Pose pose)
    {
        string path = SnapshotUtility.GetFilePath("Screenshot", fileName);
        await (pose switch
        {
            SnapshotPose.Pose.HasState or SnapshotPose.Pose.EmptyState or SnapshotPose.Pose.GroupChat => SnapshotUtility.SnapshotSquare(Camera, path, darkroom),
            SnapshotPose.Pose.APose or SnapshotPose.Pose.ToyCardAPose or SnapshotPose.Pose.CollocationAPose => SnapshotUtility.SnapshotAPose(Camera, path, 1024, darkroom),
            SnapshotPose.Pose.Sit => SnapshotUtility.SnapshotSquareTest(Camera, path, darkroom),
            SnapshotPose.Pose.Head => SnapshotUtility.Snapshot(Camera, path, 640, 640, CameraClear.Depth, true, darkroom),
            _ => SnapshotUtility.Snapshot(Camera, path, 640, 960, CameraClear.Depth, false, darkroom),
        });
        await UntilHere(static () => true);
        return path;
    }

    /// <summary>The outcome is that of the last picture, the error that of the last one that failed.</summary>
    public static void FillSnapshotResponse(SnapshotPose.Pose pose, SnapshotResponseBean response, string path)
    {
        // A missing file leaves the pose's path as it was and doesn't stop the pictures after it.
        if (!File.Exists(path))
        {
            response.success = false;
            response.error = "Create PNG File fail. path : " + path;
            return;
        }
        switch (pose)
        {
            case SnapshotPose.Pose.APose: response.a_pose_path = path; break;
            case SnapshotPose.Pose.ToyCardAPose: response.toy_card_path = path; break;
            case SnapshotPose.Pose.HasState: response.has_state_path = path; break;
            case SnapshotPose.Pose.EmptyState: response.empty_state_path = path; break;
            case SnapshotPose.Pose.Head: response.head_path = path; break;
            case SnapshotPose.Pose.GroupChat: response.group_chat_path = path; break;
            case SnapshotPose.Pose.CollocationAPose: response.collocation_path = path; break;
            case SnapshotPose.Pose.Sit: response.sit_state_path = path; break;
            // A pose needs a case above to be reported: PublishHead, for one, ends here when its
            // file exists.
            default: throw new ArgumentOutOfRangeException(nameof(pose));
        }
        response.success = true;
    }
}

/*
 * Sets the avatar to one second of an animation by applying a body clip and a matching face clip,
 * finished before the task is returned.
 */
using System.Threading.Tasks;

// The avatar at one moment of an animation.
public partial class DressUpSnapshot
{
    const string StandAsset = "22092821120901010000015";

    bool PlaysSkill => false;

    Task Pose(string asset, string node, float seconds)
    {
        string clip = node == SitNode ? "sit" : "idle";
        Apply(avatar.GetBodyObj(), $"Assets/GameRes/Animation/Avatar/{clip}.anim", seconds);
        Apply(avatar.GetHeadObj(), $"Assets/GameRes/Animation/Avatar/{clip}_face.anim", seconds);
        return Task.CompletedTask;
    }

    static void Apply(SceneObject root, string path, float seconds)
    {
        var handle = ResourcesMgr.LoadAssetSyncByHandle<AnimationClip>(path);
        // A clip that can't be loaded is passed over, and that part keeps its pose.
        if (handle?.AssetObject is AnimationClip clip)
            clip.Apply(root, seconds);
    }
}

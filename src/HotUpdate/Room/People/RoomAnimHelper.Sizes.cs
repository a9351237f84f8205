/*
 * Works out how many cells an avatar takes up, from fixed sizes per posture or from the configs of
 * the animations in its record. CalculateSize picks the bulkiest config among the given ids, and
 * RecalculateSize runs the same search with one more id. PlayPoseOrPersistentAnim writes the
 * result into a FurnitureConf through ChangeSize.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

// How much room an avatar takes.
public static partial class RoomAnimHelper
{
    public static Cells GetAPoseSize() => new(4, 11, 4);

    /// <summary>
    /// Squatting lowers y from 11 to 6; sitting does so too and lengthens z from 4 to 6. A name
    /// that isn't listed counts as the A-pose.
    /// </summary>
    public static Cells GetHumanAnimNodeSize(NodeData node) => node.NodeName switch
    {
        "squat" => new(4, 6, 4),
        "sit" => new(4, 6, 6),
        _ => GetAPoseSize(),
    };

    public static Cells CalAvatarSize(params object[] args) => default;

    public static int GetAvatarAnimIndex(UserAvatarInfo info) => info.AvatarAnimIndex;

    /// <summary>A copy.</summary>
    public static Dictionary<string, PersistentAnimationParam> GetPersistentAnimation(UserAvatarInfo info) =>
        CloneUtility.DeepCopyWithJsonConvert(info.PersistentAnimation) ?? [];

    /// <summary>A copy.</summary>
    public static Dictionary<string, PoseAnimationParam> GetPoseAnimation(UserAvatarInfo info) =>
        CloneUtility.DeepCopyWithJsonConvert(info.PoseAnimation) ?? [];

    /// <summary>
    /// Writes into the conf it is given, so whoever holds the same object sees the new size.
    /// </summary>
    public static void ChangeSize(Cells size, FurnitureConf conf) => (conf.xSize, conf.ySize, conf.zSize) = (size.x, size.y, size.z);

    public static Cells CalculateSize(UserAvatarInfo info) => CalculateSize(info.PersistentAnimation?.Keys, info.PoseAnimation?.Keys, info);

    /// <summary>Of the largest thing that it plays, else of how it rests.</summary>
    public static Cells CalculateSize(IEnumerable<string> persistentIds, IEnumerable<string> poseIds, UserAvatarInfo info)
    {
        var size = new Cells();
        // Volumes are compared, and the winner's three sides are taken together: 4x11x4 = 176
        // beats 4x6x6 = 144, though its z is shorter. Ids without a conf are skipped; on a tie the
        // earlier id stays, persistent ones first.
        foreach (string id in (IEnumerable<string>)[.. persistentIds ?? [], .. poseIds ?? []])
            if (RoomNewDataUtil.GetConf(id) is { } conf && Volume(conf.size) > Volume(size))
                size = conf.size;
        return size != default ? size : RoomNewDataUtil.GetAvatarSize(info.AvatarAnimIndex);

        static int Volume(Cells cells) => cells.x * cells.y * cells.z;
    }

    /// <summary>As if it played that as well.</summary>
    public static Cells RecalculateSize(string newAssetId, AnimType newAssetType, UserAvatarInfo info)
    {
        // The record isn't changed. A type other than Expression or Pose adds nothing, so the
        // result is then that of CalculateSize(info).
        string[] added = [newAssetId];
        return CalculateSize(
            (info.PersistentAnimation?.Keys ?? Enumerable.Empty<string>()).Concat(newAssetType == AnimType.Expression ? added : []),
            (info.PoseAnimation?.Keys ?? Enumerable.Empty<string>()).Concat(newAssetType == AnimType.Pose ? added : []),
            info);
    }

    /// <summary>Only its size: the systems start what plays.</summary>
    public static void PlayPoseOrPersistentAnim(UserAvatarInfo info, FurnitureConf conf, bool changeSize)
    {
        if (changeSize && info is { PersistentAnimation.Count: > 0 } or { PoseAnimation.Count: > 0 })
            ChangeSize(CalculateSize(info), conf);
    }
}

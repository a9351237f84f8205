using System.Collections.Generic;

// How much room an avatar takes.
public static partial class RoomAnimHelper
{
    public static Cells CalculateSize(UserAvatarInfo info) => CalculateSize(info.PersistentAnimation?.Keys, info.PoseAnimation?.Keys, info);

    /// <summary>Of the largest thing that it plays, else of how it rests.</summary>
    public static Cells CalculateSize(IEnumerable<string> persistentIds, IEnumerable<string> poseIds, UserAvatarInfo info)
    {
        var size = new Cells();
        foreach (string id in (IEnumerable<string>)[.. persistentIds ?? [], .. poseIds ?? []])
            if (RoomNewDataUtil.GetConf(id) is { } conf && Volume(conf.size) > Volume(size))
                size = conf.size;
        return size != default ? size : info.AvatarAnimIndex switch
        {
            0 => new(4, 6, 6),
            1 => new(4, 6, 4),
            _ => new(4, 11, 4),
        };

        static int Volume(Cells cells) => cells.x * cells.y * cells.z;
    }
}

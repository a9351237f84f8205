using System.Collections.Generic;
using System.Threading.Tasks;

/// <summary>A picture of several people.</summary>
public abstract class GroupSnapshotTask : SnapshotTaskBase
{
    SnapshotGroup group;

    /// <summary>The scene that was gathered in.</summary>
    protected Transform Stage => group.Stage;

    /// <inheritdoc cref="SnapshotGroup.Gather"/>
    protected Task Gather(string assetId, List<Equipments> outfits, List<(string Face, string Body)> clips = null) => (group = new(Life)).Gather(assetId, outfits, clips);

    protected Task TakePicture() => TakePicture(group.Camera);
}

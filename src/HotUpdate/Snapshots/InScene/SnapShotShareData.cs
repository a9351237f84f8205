/// <summary>What the steps to one picture hand on.</summary>
public partial class SnapShotShareData
{
    public string LocalImagePath;

    /// <summary>The uploaded picture's address, else its path.</summary>
    public string ServerImagePath;

    public InnerSnapshotData InnerSnapshotData;
}

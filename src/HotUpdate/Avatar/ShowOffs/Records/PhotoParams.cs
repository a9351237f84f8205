using System.Numerics;

/// <summary>A photo board or frame to be made.</summary>
public class PhotoParams
{
    public string AssetId, ObjectId, NodeId;
    public Vector3 Position;

    /// <summary>The address of the user's picture.</summary>
    public string UserContentImage;
    public Transform Parent;
    public string showoffId;
}

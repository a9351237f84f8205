/// <summary>What turning does to sizes.</summary>
public static partial class GridHelper
{
    /// <summary>As the room sees it: width and depth change places on one kind of wall and with each quarter turn.</summary>
    public static Cells GetGlobalSize(FaceDirection facing, Cells size, ObjRotation rotation) =>
        facing is FaceDirection.FaceZ or FaceDirection.FaceZB || facing == FaceDirection.FaceY && rotation is ObjRotation.Turn1 or ObjRotation.Turn3
            ? new(size.z, size.y, size.x) : size;
}

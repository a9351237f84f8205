using System;

/// <summary>What turning does to sizes and facings.</summary>
public static partial class GridHelper
{
    /// <summary>How much of a box lies on the room's cubes: all, some, nothing.</summary>
    public enum RangeStrategy { Allright, Nearest, Drop }

    /// <summary>As the room sees it: width and depth change places on one kind of wall and with each quarter turn.</summary>
    public static Cells GetGlobalSize(FaceDirection objFd, Cells objSize, ObjRotation objRotation)
    {
        switch (objFd)
        {
            case FaceDirection.FaceZ or FaceDirection.FaceZB:
            case FaceDirection.FaceY when objRotation is ObjRotation.Turn1 or ObjRotation.Turn3:
                return new(objSize.z, objSize.y, objSize.x);
            case FaceDirection.FaceX or FaceDirection.FaceXB or FaceDirection.FaceY:
                return objSize;
            default:
                YLog.Error("objFd is fail");
                return objSize;
        }
    }

    /// <summary>Away from the surface that carries it.</summary>
    public static int GetThick(Cells oriSize, FaceDirection direction) => direction == FaceDirection.FaceY ? oriSize.y : oriSize.x;

    public static Cells GetCenterInt(Cells objSize, FurniturePlacement placement)
    {
        var size = GetGlobalSize(placement.Direction, objSize, placement.Rotation);
        return placement.Position + new Cells(size.x / 2, size.y / 2, size.z / 2);
    }

    /// <summary>Of something worn or held; all else takes two cells each way.</summary>
    public static Cells GetBoxSize(AssetCfg.AbsEquipmentConfItem baseConf) => FurnitureHelper.GetBoxSizeArt(baseConf);

    public static ObjRotation NextRotation(ObjRotation rot) => rot switch
    {
        ObjRotation.Zero => ObjRotation.Turn1,
        ObjRotation.Turn1 => ObjRotation.Turn2,
        ObjRotation.Turn2 => ObjRotation.Turn3,
        ObjRotation.Turn3 => ObjRotation.Zero,
        _ => throw new NotImplementedException($"rotation {rot}"),
    };

    public static ObjRotation PreviousRotation(ObjRotation rot) => NextRotation(NextRotation(NextRotation(rot)));

    /// <summary>A quarter turn of what hangs.</summary>
    public static FaceDirection NextFace(FaceDirection dir) => dir switch
    {
        FaceDirection.FaceX => FaceDirection.FaceZ,
        FaceDirection.FaceZ => FaceDirection.FaceXB,
        FaceDirection.FaceXB => FaceDirection.FaceZB,
        FaceDirection.FaceZB => FaceDirection.FaceX,
        _ => dir,
    };

    public static bool Test(StackType stackType, StackType other) => (stackType & other) != 0;
}

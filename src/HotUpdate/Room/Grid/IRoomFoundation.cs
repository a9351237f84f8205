using System.Collections.Generic;
using System.Numerics;

public enum FoundationType
{
    /// <summary>On the room's floor or on a wall.</summary>
    Ground,
    Floating,

    /// <summary>On other things.</summary>
    Attached,
}

/// <summary>What something rests on.</summary>
public record struct FoundationResult(FoundationType Status, FaceDirection Direction)
{
    public static FoundationResult Ground(FaceDirection direction) => new(FoundationType.Ground, direction);
    public static FoundationResult Floating(FaceDirection direction) => new(FoundationType.Floating, direction);
    public static FoundationResult Attached(FaceDirection direction) => new(FoundationType.Attached, direction);
}

/// <summary>Where a ray ends, in cells.</summary>
public record struct RayLand(Vector3 Position, float Distance)
{
    /// <summary>Nowhere, where the least distance counts.</summary>
    public static readonly RayLand Max = new(default, 1e24f);

    /// <summary>Nowhere, where the greatest value counts.</summary>
    public static readonly RayLand Min = new(default, -1e24f);
}

/// <summary>The floor and the walls that things rest on.</summary>
public interface IRoomFoundation
{
    Cells Min { get; }
    Cells Max { get; }
    bool CheckSpace(Cells position, Cells globalSize);
    FaceDirection CheckFoundation(Cells globalSize, FurniturePlacement placement, bool isCube, bool isPier);
    FoundationResult GetWallFoundation(Cells globalSize, FurniturePlacement placement, bool isCube, List<string> collector);
}

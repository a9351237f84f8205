/*
 * Turns the furniture size behind an animation asset into whole ground cells, and answers Unknown
 * when the lookup finds nothing or throws.
 */
using System;
using AssetCfg;

/// <summary>How much ground somebody takes who acts an animation out.</summary>
static class SquareFootprint
{
    /// <summary>The animation of everybody who says nothing.</summary>
    public const string UserAsset = "22092821120901010000015";

    const float CellsOfFurniture = 4;

    public static readonly Cells Unknown = new(1, 1, 1);

    public static Cells OfUser => Of(() => UserAsset);

    /// <summary>
    /// Takes a delegate so that an exception while the id is being worked out is caught here too.
    /// </summary>
    public static Cells Of(Func<string> assetId)
    {
        try
        {
            string asset = assetId();
            if (!string.IsNullOrEmpty(asset) && AssetConfig<PrivateRoomItem>.Get(asset).ConvertToFurniture() is { } furniture)
                return new(Ground(furniture.xSize), 0, Ground(furniture.zSize));
        }
        catch (Exception e)
        {
            YLog.Error(e, "The size of something on the square");
        }
        return Unknown;
    }

    /// <summary>
    /// The float divisor keeps the fraction for rounding up: a size of 5 gives 1.25 and so 2 cells.
    /// </summary>
    static int Ground(int size) => (int)MathF.Ceiling(size / CellsOfFurniture);
}

/// <summary>Where it is kept what the stickers were taken of.</summary>
public static class DollStickerConstant
{
    public const string StatusCacheKey = "DollStickerAssetStatusCache", ExcelDataCacheKey = "DollStickerExcelCache_";
}

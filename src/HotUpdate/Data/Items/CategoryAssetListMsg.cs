using System.Collections.Generic;

namespace App.Data.Models;

/// <summary>A page of catalogue items.</summary>
public class CategoryAssetListMsg
{
    public List<AssetUIItem> list;
}

public class AssetUIItem
{
    public string asset_id;
}

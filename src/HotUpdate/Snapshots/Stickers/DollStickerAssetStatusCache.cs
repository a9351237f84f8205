using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

/// <summary>The animations of the user's status when the kept stickers were taken.</summary>
public class DollStickerAssetStatusCache
{
    public List<PostAnimItemModel> Anims = [];

    /// <summary>In any order.</summary>
    public bool IsEqualTo(DollStickerAssetStatusCache other)
    {
        if (other == null)
            return false;
        if (Anims == null || other.Anims == null)
            return Anims == other.Anims;
        return Anims.Count == other.Anims.Count
            && Anims.All(mine => other.Anims.Exists(a => a.AssetId == mine.AssetId && a.Index == mine.Index));
    }
}

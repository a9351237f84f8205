using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

/// <summary>The user's outfit, and the animations of their status, when the kept stickers were taken.</summary>
public class DollStickerAssetStatusCache
{
    public List<PostAnimItemModel> Anims = [];

    /// <summary>A digest.</summary>
    public string Outfit;

    /// <summary>In any order.</summary>
    public bool IsEqualTo(DollStickerAssetStatusCache other)
    {
        if (other == null || other.Outfit != Outfit)
            return false;
        if (Anims == null || other.Anims == null)
            return Anims == other.Anims;
        return Anims.Count == other.Anims.Count
            && Anims.All(mine => other.Anims.Exists(a => a.AssetId == mine.AssetId && a.Index == mine.Index));
    }
}

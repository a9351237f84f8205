using System.Collections.Generic;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace App.Data.Models;

/// <summary>Cards of the same id show the same. None is equal to nothing.</summary>
public class AssetUIItemComparer : IEqualityComparer<Card>
{
    public static readonly AssetUIItemComparer Instance = new();

    public virtual bool Equals(Card x, Card y) => x != null && y != null && x.cardId == y.cardId;

    public int GetHashCode(Card card) => card?.cardId?.GetHashCode() ?? 0;
}

/// <summary>Only saved looks are equal.</summary>
public class AssetSpaceUIItemComparer : AssetUIItemComparer
{
    public override bool Equals(Card x, Card y) => x is SpaceAssetUIItem && y is SpaceAssetUIItem && base.Equals(x, y);
}

/// <summary>Only what a shop sells is equal.</summary>
public class ShopItemUIItemComparer : AssetUIItemComparer
{
    public override bool Equals(Card x, Card y) => x is ShopItemUIItem && y is ShopItemUIItem && base.Equals(x, y);
}

/// <summary>The second text counts.</summary>
public class TupleComparer : IEqualityComparer<(string, string, bool)>
{
    public bool Equals((string, string, bool) x, (string, string, bool) y) => x.Item2 == y.Item2;

    public int GetHashCode((string, string, bool) tuple) => tuple.Item2?.GetHashCode() ?? 0;
}

using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

/// <summary>Ids of the catalogue for benches that need just any thing of a kind.</summary>
public static class AssetIds
{
    /// <summary>Those whose id begins so, or all of the kind; names before numbers.</summary>
    public static IEnumerable<string> Of(EquipmentConfType kind, string beginning = "") =>
        (AssetConfig<AssetItem>.GetAll()?.Values ?? Enumerable.Empty<AssetItem>()).Where(i => i.EType == (int)kind && i.ID.StartsWith(beginning, StringComparison.Ordinal))
        .Select(static i => i.ID).OrderBy(static id => char.IsDigit(id[0])).ThenBy(static id => id, StringComparer.Ordinal);

    /// <summary>Null when there is none.</summary>
    public static string First(EquipmentConfType kind, string beginning = "") => Of(kind, beginning).FirstOrDefault();
}

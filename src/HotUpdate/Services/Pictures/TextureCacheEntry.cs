using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Extension;

/// <summary>One picture with all who want or show it.</summary>
sealed class TextureCacheEntry(string key)
{
    readonly HashSet<Graphic> graphics = [];

    public string Key => key;

    /// <summary>Null while it loads.</summary>
    public Texture2D Texture;

    /// <summary>What keeps an asset's picture; null for one from the web.</summary>
    public AssetHandleWrapper Handle;

    public Task Loading;

    /// <summary>It failed for a reason that passes.</summary>
    public bool MayCome;

    public readonly CancellationTokenSource Abandoned = new();

    public void AddGraphic(Graphic graphic) => graphics.Add(graphic);

    public void RemoveGraphic(Graphic graphic) => graphics.Remove(graphic);

    public bool HasAliveGraphic()
    {
        graphics.RemoveWhere(static graphic => graphic == null);
        return graphics.Count > 0;
    }
}

using System.Collections.Generic;

namespace Engine;

/// <summary>Many sprites on few textures, by name.</summary>
public sealed class SpriteAtlas : EngineObject
{
    readonly Dictionary<string, Sprite> byName = [];

    public SpriteAtlas(IEnumerable<Sprite> sprites)
    {
        foreach (var sprite in sprites)
            byName[sprite.Name] = sprite;
    }

    public IReadOnlyCollection<Sprite> Sprites => byName.Values;

    /// <summary>Null when it has none of that name.</summary>
    public Sprite Get(string name) => name == null ? null : byName.GetValueOrDefault(name);
}

using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// Which objects of a skeleton an animation layer may move. All masks of one skeleton list the same paths in the same order.
/// Without an active entry nothing moves.
/// </summary>
public sealed class BodyMask : EngineObject
{
    readonly List<(string Path, bool Active)> entries = [];

    internal int Revision { get; private set; }

    /// <summary>More entries start empty and inactive.</summary>
    public int TransformCount
    {
        get => entries.Count;
        set
        {
            if (value < entries.Count)
                entries.RemoveRange(value, entries.Count - value);
            while (entries.Count < value)
                entries.Add(("", false));
            Revision++;
        }
    }

    public string GetPath(int index) => entries[index].Path;
    public bool GetActive(int index) => entries[index].Active;

    public void SetPath(int index, string path)
    {
        entries[index] = (path, entries[index].Active);
        Revision++;
    }

    public void SetActive(int index, bool active)
    {
        entries[index] = (entries[index].Path, active);
        Revision++;
    }

    public void Add(string path, bool active)
    {
        entries.Add((path, active));
        Revision++;
    }

    internal bool IsEmpty => !entries.Exists(e => e.Active);

    internal bool Allows(string path) => entries.Exists(e => e.Active && e.Path == path);

    protected internal override EngineObject CopyAsset()
    {
        var copy = new BodyMask { Name = Name };
        copy.entries.AddRange(entries);
        return copy;
    }

    internal sealed class Loader : JsonLoader
    {
        protected override EngineObject Create(AssetSource source, JObject file)
        {
            var mask = new BodyMask();
            foreach (var (path, active) in file)
                mask.Add(path, (bool)active);
            return mask;
        }
    }
}

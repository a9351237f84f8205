using System.Collections.Generic;
using System.IO;
using System.Linq;
using Content.Catalogue;
using Google.Protobuf;
using Newtonsoft.Json.Linq;

namespace Content.Build;

// What steps add to the art catalogue and the configuration tables.
public sealed partial class Stage
{
    static readonly JsonFormatter asInSchema = new(JsonFormatter.Settings.Default.WithPreserveProtoFieldNames(true));

    readonly SortedDictionary<string, JToken> assets = new(System.StringComparer.Ordinal);
    readonly SortedDictionary<string, JArray> rows = new(System.StringComparer.Ordinal);
    readonly OrderedDictionary<string, JArray> menus = [];

    /// <summary>Something that features can load by its id.</summary>
    public void Add(string id, Asset asset)
    {
        var json = Source.Write(asset);
        lock (assets)
            if (!assets.TryAdd(id, json))
                Problems.Enqueue($"the asset \"{id}\" is made twice");
    }

    /// <summary>A row of the table that holds such rows.</summary>
    public void Add(IMessage row)
    {
        var json = JToken.Parse(asInSchema.Format(row));
        lock (rows)
        {
            if (!rows.TryGetValue(row.Descriptor.Name, out var table))
                rows.Add(row.Descriptor.Name, table = []);
            table.Add(json);
        }
    }

    /// <summary>Something that the phone app offers in one of its menus ("chat feelings": a menu and a category in it).</summary>
    public void Offer(string menu, JObject item)
    {
        lock (menus)
        {
            if (!menus.TryGetValue(menu, out var items))
                menus.Add(menu, items = []);
            items.Add(item);
        }
    }

    /// <summary>Files with what the other steps added; only for a step that gathers.</summary>
    internal string[] AddedRows { get; init; } = [];

    internal string[] Made { get; init; } = [];

    /// <summary>Whether one of the other steps has staged a file.</summary>
    internal bool IsMade(string path) => Made.Any(f => File.Exists(Path.Combine(f, path)));

    internal IEnumerable<string> Sources(string folder)
    {
        string path = Input(folder);
        return Directory.Exists(path) ? Directory.GetFiles(path, "*.json", SearchOption.AllDirectories).Order(System.StringComparer.Ordinal) : [];
    }

    internal void SaveRows(string file)
    {
        if (assets.Count + rows.Count + menus.Count == 0)
            File.Delete(file);
        else
            File.WriteAllText(file, new JObject { ["assets"] = JObject.FromObject(assets), ["tables"] = JObject.FromObject(rows), ["menus"] = JObject.FromObject(menus) }.ToString());
    }
}

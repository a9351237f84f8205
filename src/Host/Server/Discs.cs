using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>What record players can play. Who asks for it by an id may have that from others.</summary>
sealed class Discs(Catalogue catalogue, FileServer files)
{
    IEnumerable<JObject> All => (catalogue.Read("records")["records"] as JArray ?? []).OfType<JObject>();

    JObject Find(string id) => All.FirstOrDefault(disc => disc.Get("id", "") == id);

    string AddressOf(string path) => files.Address + "content/" + path;

    JObject Describe(JObject disc) => new()
    {
        ["musicId"] = disc["id"], ["title"] = disc["title"], ["image"] = AddressOf(disc.Get("picture", "")), ["duration"] = disc["seconds"],
    };

    public JArray Describe() => [.. All.Select(Describe)];

    /// <summary>Empty for what is no record.</summary>
    public JArray Describe(string id) => Find(id) is { } disc ? [Describe(disc)] : [];

    /// <summary>None for what is no record.</summary>
    public string[] SoundsOf(string id) => Find(id) is { } disc ? [AddressOf(disc.Get("sound", ""))] : [];
}

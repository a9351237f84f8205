using System.IO;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Which content the 3D part should use.</summary>
sealed class ConfigArea(ServerTools tools) : IServerArea
{
    public void Map(Routes routes) => routes.Json("api/proxy/economy-go/material/get_material_version_target", _ => Version());

    /// <summary>The current version, else the one that the program was delivered with.</summary>
    JToken Version()
    {
        if (tools.Catalogue.Read("version") is { Count: > 0 } current) return current;
        var delivered = Path.Combine(tools.Catalogue.Folder, "assetspack", "ResourceVersionInfo.json");
        return File.Exists(delivered) ? Json.Parse(File.ReadAllText(delivered)) : throw new ServerError(ServerError.NotFound, "no resource version");
    }
}

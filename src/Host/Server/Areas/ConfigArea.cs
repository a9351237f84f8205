/*
 * Answers with the catalogue's "version" entry as it stands, or with a NotFound error when that
 * entry is missing or has no fields.
 */
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Which content the 3D part should use.</summary>
sealed class ConfigArea(ServerTools tools) : IServerArea
{
    public void Map(Routes routes) => routes.Json("api/proxy/economy-go/material/get_material_version_target", _ => Version());

    JToken Version() => tools.Catalogue.Read("version") is { Count: > 0 } current
        ? current
        : throw new ServerError(ServerError.NotFound, "no resource version");
}

using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Which stickers there are. The 3D part takes them of each person's own avatar.</summary>
sealed class StickerArea(ServerTools tools) : IServerArea
{
    public void Map(Routes routes) => routes.Json("phone/stickers", _ => tools.Catalogue.Read("stickers")["tabs"] ?? new JArray());
}

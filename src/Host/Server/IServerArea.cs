using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>One area of the server: the paths it answers and the rules behind them.</summary>
public interface IServerArea
{
    /// <summary>Registers the area's paths, without a leading slash.</summary>
    void Map(Routes routes);
}

/// <summary>Who asks, and what.</summary>
public sealed record ServerRequest(string User, string Method, string Path, JObject Parameters, byte[] Protobuf = null);

using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>The server is on the same machine, so the connection is always good.</summary>
sealed class NetCheckerService : HostService
{
    const int Best = 0;

    public NetCheckerService() : base("NetCheckerService") => On("getNetQuality", _ => new JObject { ["quality"] = Best });
}

using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class NetCheckerService : HostService
{
    const int Best = 0;

    public NetCheckerService() : base("NetCheckerService") => On("getNetQuality", _ => new JObject { ["quality"] = Best });
}

using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class NetCheckerService : HostService
{
    const int Good = 3;

    public NetCheckerService() : base("NetCheckerService") => On("getNetQuality", _ => new JObject { ["quality"] = Good });
}

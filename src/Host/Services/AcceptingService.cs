using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>A service whose calls concern nobody on a desktop, such as tracking: each is accepted.</summary>
sealed class AcceptingService(string name) : HostService(name)
{
    protected override Task<JToken> Unlisted(string action, JObject parameters, JObject options) => Task.FromResult<JToken>(null);
}

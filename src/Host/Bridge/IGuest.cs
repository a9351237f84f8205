using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

namespace Host.Bridge;

/// <summary>The 3D part as the phone app sees it: services it serves, events it hears.</summary>
public interface IGuest
{
    /// <summary>Completes with the reply {code, msg, tips, result}.</summary>
    Task<JObject> Call(string service, string action, JToken parameters = null, JToken options = null);

    void PostEvent(string name, JToken body = null);
}

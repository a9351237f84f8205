using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

namespace Host.Bridge;

/// <summary>One named service that the phone app serves to the 3D part.</summary>
public interface IHostService
{
    string Name { get; }

    /// <summary>Returns the reply's "result". Throws <see cref="ServiceError"/> for a reply with another code.</summary>
    Task<JToken> Call(string action, JToken parameters, JToken options);
}

/// <summary>A reply that isn't a success: its code and message, and perhaps a result.</summary>
public sealed class ServiceError(int code, string message, JToken result = null) : System.Exception(message)
{
    public int Code => code;

    public JToken Result => result;
}

using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>On a desktop there is nothing to ask the person for.</summary>
sealed class AuthorizationService : HostService
{
    const int Granted = 1;

    public AuthorizationService() : base("AuthorizationService")
    {
        On("queryAuthorization", _ => new JObject { ["authorizationStatus"] = Granted });
        On("requestAuthorization", _ => new JObject { ["authorizationStatus"] = Granted });
    }
}

using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Measurements of speed and pictures; nobody collects them here.</summary>
sealed class UnityApmService : HostService
{
    public UnityApmService() : base("UnityApmService")
    {
        On("OnUnityApmImageEnabled", _ => new JObject { ["imageEnabled"] = false });
        Accept("OnUnityApmLog");
    }
}

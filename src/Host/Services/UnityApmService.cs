using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class UnityApmService : HostService
{
    public UnityApmService() : base("UnityApmService")
    {
        On("OnUnityApmImageEnabled", _ => new JObject { ["imageEnabled"] = false });
        Accept("OnUnityApmLog");
    }
}

using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Bridge;

/// <summary>The services by name, and the form of every reply.</summary>
/// <param name="hasLeft">Whether somebody was signed in here and is no more.</param>
public sealed class ServiceTable(HostLog log, Func<string, bool> hasLeft)
{
    public const int NoSuchService = 2;

    readonly Dictionary<string, IHostService> services = new(StringComparer.Ordinal);

    /// <summary>Hears every call before it is answered: service, action, parameters.</summary>
    public event Action<string, string, JToken> Called;

    public void Add(IHostService service) => services.Add(service.Name, service);

    /// <summary>What is asked, done, said or shown in somebody's name. All else, such as the end of a sign that something loads, is the program's own.</summary>
    static bool IsPersonal(string service, string action, JToken options) => service switch
    {
        "NAServerReq" => action != "request" || Json.Object(options).Get("method", "GET") != "GET",
        "xevent" or "UnityImService" or "UnityItemShopService" or "FriendService" or "UnityDressEditNAService" => true,
        _ => action is "openPage" or "toast_widget" or "dialog_widget" or "completedDress" or "updateUserInfo" or "nativeLogout",
    };

    /// <param name="user">For whom; null for whoever is signed in.</param>
    public async Task<JObject> Answer(string service, string action, JToken parameters, JToken options, string user = null)
    {
        Called?.Invoke(service, action, parameters);
        if (user != null && hasLeft(user) && IsPersonal(service, action, options)) return Reply(ServerError.SignedOut, "they have signed out", "");
        if (service == null || !services.TryGetValue(service, out var found))
        {
            log.Once($"No service {service}, asked for {action}");
            return Reply(NoSuchService, service, "");
        }
        try
        {
            return Reply(0, "success", "success", await found.Call(action, parameters, options));
        }
        catch (ServiceError error)
        {
            if (error.Code == NoSuchService) log.Once($"Service {service} has no action {action}");
            return Reply(error.Code, error.Message, error.Message, error.Result);
        }
        catch (ServerError error)
        {
            return Reply(error.Code, error.Message, error.Message, error.Result);
        }
        catch (Exception error)
        {
            log.Error($"{service}.{action} failed: {error}");
            return Reply(1, error.Message, "");
        }
    }

    static JObject Reply(int code, string message, string tips, JToken result = null) =>
        new() { ["code"] = code, ["msg"] = message ?? "", ["tips"] = tips, ["result"] = result };
}

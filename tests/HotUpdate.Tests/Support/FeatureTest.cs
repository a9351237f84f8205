using System;
using System.Collections.Generic;
using Boot.Tests;

namespace HotUpdate.Tests;

/// <summary>
/// The features on the real loop, with a scripted host on the other end of the pipe. Say what it answers with <c>Host.On</c>;
/// server requests with <see cref="OnServer"/>.
/// </summary>
public abstract class FeatureTest : HostedTest
{
    readonly Dictionary<string, Func<Newtonsoft.Json.Linq.JToken, object>> server = [];

    protected readonly List<string> Requests = [];

    protected FeatureTest()
    {
        BridgeDriver.Add();
        Host.On("NAServerReq/request", parameters =>
        {
            string path = ((string)parameters["path"]).TrimStart('/');
            Requests.Add(path);
            return server.TryGetValue(path, out var answer) ? answer(parameters["parameters"]) : new { code = 404, msg = "no " + path, tips = "", result = (object)null };
        });
    }

    /// <summary>What the server answers; a path without one fails.</summary>
    protected void OnServer(string path, object result) => server[path] = _ => FakeHost.Success(result);

    protected void OnServer(string path, Func<Newtonsoft.Json.Linq.JToken, object> result) => server[path] = p => FakeHost.Success(result(p));

    protected void OffServer(string path) => server.Remove(path);

    /// <summary>The server can't answer just now.</summary>
    protected void InTrouble(string path) => server[path] = _ => new { code = 503, msg = "busy", tips = "", result = (object)null };

    /// <summary>The record of a signed-in user, as the server sends it.</summary>
    protected void SignIn(string id = "me", int status = 0, string name = "Mia") => OnServer("api/proxy/user/info/getloginuserdress", new
    {
        user_info = new { user_id = id, true_nickname = name, status },
        state_info = new { is_default = 1 },
    });
}

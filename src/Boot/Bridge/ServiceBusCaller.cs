using System;
using System.Collections.Generic;
using Engine;
using framework.common;
using KivoroFramework.TaskControl;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>Named calls with replies, in both directions. Main thread only.</summary>
public partial class ServiceBusCaller
{
    protected readonly Dictionary<string, Listener> listeners = [];
    readonly TaskSystem.TaskSet tasks = new();
    readonly SafePipe pipe;

    public ServiceBusCaller(SafePipe.DoInvoke sink) => pipe = new SafePipe(sink, Listen);

    sealed class RequestBody
    {
        public string name;
        public RequestCall @params;
    }

    sealed class RequestCall
    {
        public string action;
        public object @params, options;

        /// <summary>For whom it is.</summary>
        [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public string user;
    }

    /// <summary>A service that is registered here is served here, without the host.</summary>
    public AsyncService CallService(string name, string action, object param, object options)
    {
        var call = new AsyncService();
        if (listeners.TryGetValue(name, out var listener))
        {
            var request = new Request { action = action, param = toJObject(param), options = toJObject(options) };
            listener.CallServiceRemote(request, reply => CompleteLocal(call, (Response)reply), tasks);
        }
        else
        {
            pipe.Send(FromRequest(name, action, param, options), body => Complete(call, body));
        }
        return call;
    }

    public void Incomming(string text) => pipe.Incomming(text);

    /// <summary>Advances the served routines.</summary>
    public void Update() => tasks.Run();

    public void Listen(JToken body, SafePipe.SendResponse reply)
    {
        var request = ToRequest(body, out string name);
        if (name != null && listeners.TryGetValue(name, out var listener))
        {
            if (Log.DebugSink != null && !ServiceBlackList.DetectionServiceBlacklist(request.action, name))
                YLog.Debug($"ServiceBus receive call name:{name} action:{request.action} body:{Json.Write(body)}");
            listener.CallServiceRemote(request, reply, tasks);
            return;
        }
        YLog.Warning($"Service not found:{name} action:{request.action}");
        reply(new Response { code = (int)ErrorCode.NoSuchService, msg = name, tips = "" });
    }

    public static Request ToRequest(JToken body, out string name)
    {
        name = (string)body["name"];
        var call = (JObject)body["params"] ?? throw new ArgumentException("a request without params");
        return new Request { action = (string)call["action"], param = call["params"], options = call["options"] };
    }

    public static object FromRequest(string name, string action, object param, object options) =>
        new RequestBody { name = name, @params = new RequestCall { action = action, @params = param, options = options, user = Errand.For } };

    /// <summary>What can't be written becomes its text form.</summary>
    public static JToken toJObject(object value)
    {
        try
        {
            return Json.ToToken(value);
        }
        catch (Exception)
        {
            return new JValue(value.ToString());
        }
    }

    static void Complete(AsyncService call, JToken body)
    {
        int code = 0;
        string msg = null, tips = null;
        JToken result = null;
        try
        {
            code = (int)Member(body, "code");
            msg = (string)Member(body, "msg");
            tips = (string)Member(body, "tips");
            result = body["result"];
        }
        catch (Exception e)
        {
            YLog.Error(e.Message + "\n" + e.StackTrace);
            if (code == 0)
                code = (int)ErrorCode.PaseError;
        }
        if (code != 0)
            call.SetError(new RemoteError { code = (ErrorCode)code, msg = msg, tips = tips, result = result });
        else
            call.SetSuccess(result);
    }

    static JToken Member(JToken body, string name) =>
        (body as JObject)?[name] ?? throw new FormatException($"a reply without \"{name}\"");

    static void CompleteLocal(AsyncService call, Response response)
    {
        var result = toJObject(response.result);
        if (response.code != 0)
            call.SetError(new RemoteError { code = (ErrorCode)response.code, msg = response.msg + " " + response.tips, tips = "", result = result });
        else
            call.SetSuccess(result);
    }
}

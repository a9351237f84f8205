using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace HotUpdate.FrameWork.Utility;

/// <summary>Parameters of a request that can list themselves.</summary>
public interface IRequestDic
{
    Dictionary<string, object> GetDic();
}

public struct GetRequestParam
{
    /// <summary>Relative to the server.</summary>
    public string URL;

    /// <summary>For the log.</summary>
    public string NetName;

    public Dictionary<string, object> Dic;
}

public struct PostRequestParam
{
    public string URL, NetName;
    public object Obj;
}

public struct RequestResult
{
    public System.Action<RequestResultCallBackParams> ResultAction;
}

/// <summary>An outcome. The next one overwrites it: read it inside the callback.</summary>
public class RequestResultCallBackParams
{
    public bool Success;
    public string ResultStr;

    /// <summary>What a failed reply carried.</summary>
    public string ResultErrorStr;

    public ServiceBusCaller.AsyncService Async;
}

/// <summary>The servers' own envelope.</summary>
public class RawMsg<T>
{
    public int Code;
    public string Status;
    public JObject Result;
    public string Msg;
    public string RequestID;

    public T GetResult() => Result == null ? default : Json.Read<T>(Result);
}

using System;
using System.Collections;
using KivoroFramework.TaskControl;
using Newtonsoft.Json.Linq;

public partial class ServiceBusCaller
{
    /// <summary>What a served service is asked.</summary>
    public struct Request
    {
        public string action;
        public JToken param, options;
    }

    public struct Response
    {
        public int code;
        public string msg, tips;
        public object result;
    }

    public struct RemoteError
    {
        public ErrorCode code;
        public string msg, tips;
        public object result;

        public override readonly string ToString() => $"{code} {msg}";
    }

    /// <summary>Thrown by a served routine to answer with a code of its choice.</summary>
    public class ServiceException(int code, string msg, string tips, object result = null) : Exception(msg)
    {
        public RemoteError Err = new() { code = (ErrorCode)code, msg = msg, tips = tips, result = result };
    }

    /// <summary>Filled by a served service.</summary>
    public class Result
    {
        public object Value;
        public Exception Error;
    }

    /// <summary>The basic shape; all others are wrapped into it.</summary>
    public delegate TaskSystem.DoTask TaskService(Request request, Result result);

    /// <summary>A routine over frames. The reply goes out when it ends.</summary>
    public delegate IEnumerator CoroutineService(Request request, Result result);

    /// <summary>Answers at once with what it returns.</summary>
    public delegate object Service(Request request);

    /// <summary>Answers success without a result.</summary>
    public delegate void Event(Request request);

    /// <summary>A routine that could never answer: refused.</summary>
    public delegate IEnumerator WrongService(Request request);
}

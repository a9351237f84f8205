using System;
using System.Collections.Generic;
using HotUpdate.FrameWork.Utility;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;

/// <summary>What rooms ask of the servers and of the phone app, and what those tell them.</summary>
public partial class RoomNet
{
    const string Us = "api/proxy/userspace/";
    const double TimeoutSeconds = 10;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    /// <summary>For what needs no words as long as it is unknown.</summary>
    static void FetchKnown<T>(Lifetime life, string path, object query, Action<T> action) => life.Fetch<T>(Us + path, query, answer =>
    {
        if (answer.IsGood)
            action(answer.Value);
    });

    // Two ways to ask once. The first calls nobody back when the reply has no result; the second always does.
    static AsyncService Get(string path, Dictionary<string, object> query, Action<RequestResultCallBackParams> answer) =>
        NetUtility.HttpGetRequest(new() { URL = path, NetName = nameof(RoomNet), Dic = query }, new() { ResultAction = answer });

    static void Post(string path, object body, Action<RequestResultCallBackParams> answer) =>
        NetUtility.HttpPostRequest(new() { URL = path, NetName = nameof(RoomNet), Obj = body }, new() { ResultAction = answer });

    static void PostDirect(string path, Dictionary<string, object> parameters, Action<AsyncService> answer)
    {
        var call = HttpRequest.HttpPostRequest(path, parameters, TimeoutSeconds);
        if (call != null)
            call.completed += () => answer(call);
    }

    /// <summary>Null for what is nothing like a T.</summary>
    internal static T Read<T>(string json) where T : class
    {
        if (string.IsNullOrEmpty(json))
            return null;
        try
        {
            return Json.Read<T>(json);
        }
        catch (JsonException e)
        {
            YLog.Error(e, $"RoomNet: no {typeof(T).Name}");
            return null;
        }
    }

    static T Read<T>(JToken json) where T : class => json == null ? null : Read<T>(Json.TextOf(json));

    /// <summary>False when the reply can't be read.</summary>
    static bool Take(string json, Action<string> take)
    {
        try
        {
            take(json);
            return true;
        }
        catch (JsonException e)
        {
            YLog.Error(e, "RoomNet: unreadable reply");
            return false;
        }
    }

    static void ShowError(RemoteError error)
    {
        if (!string.IsNullOrEmpty(error.msg))
            UIManager.Instance.ShowReason(error.msg);
    }
}

public partial class NetManager
{
    public RoomNet RoomNet { get; } = new();
}

public partial class DataManager
{
    /// <summary>The last room fetched before there was a scene for it. One of the two is set.</summary>
    public RoomInfoReceiveMsg RoomInfoReceiveMsg { get; set; }

    /// <summary>What came with its refusal.</summary>
    public RoomInfoReceiveMsg ErrorRoomInfoReceiveMsg { get; set; }
}

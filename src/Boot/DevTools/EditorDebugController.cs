using System;
using System.Collections;
using System.Collections.Generic;
using System.Text;
using Engine;
using framework.common;
using Newtonsoft.Json.Linq;

/// <summary>
/// Development only: takes the bridge's texts to a phone that runs the host, once a second, and brings back its answers.
/// Off by default, and always off in the online environment.
/// </summary>
public class EditorDebugController : Behaviour
{
    public static EditorDebugController Instance { get; private set; }

    public bool isDebug;

    /// <summary>Address of the phone in the local network.</summary>
    public string ip = "127.0.0.1";

    [Runtime] public string debugIp;

    [Runtime] public string debugUrl;

    readonly List<string> backup = [];
    readonly StringBuilder text = new();
    Queue<string> messages;

    void Awake()
    {
        Instance = this;
        isDebug = isDebug && !APIEnvironmentUtility.IsOnlineEnvironment();
        Log.Info($"Application.platform: {Environment.OSVersion.Platform} --- Debug State: {isDebug}");
        UnityNABridge.isDebug = isDebug;
    }

    void Start()
    {
        if (!isDebug)
            return;
        messages = UnityNABridge.Instance.GetMessages;
        debugIp = $"http://{ip}:8801";
        debugUrl = $"http://{ip}:8801/UnityCall";
        Log.Info($"<color=yellow>EDITOR_DEBUG Enabled, debugUrl: {debugUrl}</color>");
        StartRoutine(WebLoop());
    }

    public IEnumerator WebLoop()
    {
        while (true)
        {
            yield return PostToDevice();
            yield return new WaitSeconds(1);
        }
    }

    public IEnumerator PostToDevice()
    {
        backup.Clear();
        lock (messages)
            while (messages.TryDequeue(out string message))
                backup.Add(message);
        text.Clear().Append('[').AppendJoin(',', backup).Append(']');
        using var request = WebRequest.Post(debugUrl, text.ToString(), "text/plain");
        yield return request;
        if (request.Result != WebResult.Success)
        {
            YLog.Error("quarn net error!debugUrl=>" + debugUrl);
            PutBack();
            yield break;
        }
        try
        {
            foreach (var envelope in (JArray)Json.Parse(request.Text))
                UnityNABridge.Instance.ServiceBus?.Incomming(Json.Write(envelope));
        }
        catch (Exception e)
        {
            YLog.Error($"Tunnel parse error:{e.Message} trace:{e.StackTrace}");
        }
    }

    /// <summary>In front of what was queued meanwhile.</summary>
    void PutBack()
    {
        lock (messages)
        {
            backup.AddRange(messages);
            messages.Clear();
            foreach (string message in backup)
                messages.Enqueue(message);
        }
    }
}

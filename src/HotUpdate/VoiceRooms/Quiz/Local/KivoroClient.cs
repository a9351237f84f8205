using System;

namespace VoiceRooms;

/// <summary>Somebody in a room without the real server. Those who play on this computer are the current one.</summary>
public class KivoroClient(KivoroServer server, string uid)
{
    public static KivoroClient CurrentClient;

    /// <summary>What arrives, as JSON.</summary>
    public static Action<string> OnLocalClientGetMsg = static _ => { };

    static KivoroClient() => TestReset.Register(static () => (CurrentClient, OnLocalClientGetMsg) = (null, static _ => { }));

    public bool readyToBegin;

    /// <summary>Their place in the room.</summary>
    public int index;

    public string uid { get; } = uid;

    public static void SendMsgToServer(string text) => CurrentClient?.CmdSendMsgToServer(text);

    void CmdSendMsgToServer(string text) => server.OnServerGetMsg(text);

    public void RpcGetMsg(string text)
    {
        if (this == CurrentClient)
            OnLocalClientGetMsg(text);
    }
}

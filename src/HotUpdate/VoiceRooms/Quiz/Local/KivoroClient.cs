using System;

namespace VoiceRooms;

/// <summary>A player's end of a quiz without the real server. Whoever wants to play it derives a carrier for the messages.</summary>
public class KivoroClient
{
    public static KivoroClient CurrentClient;

    /// <summary>What arrives, as JSON.</summary>
    public static Action<string> OnLocalClientGetMsg = static _ => { };

    static KivoroClient() => TestReset.Register(static () => (CurrentClient, OnLocalClientGetMsg) = (null, static _ => { }));

    public bool readyToBegin;
    public string uid;
    public int index;

    public static void SendMsgToServer(string text) => CurrentClient?.CmdSendMsgToServer(text);

    protected virtual void CmdSendMsgToServer(string text) { }
}

using System;
using System.Linq;

namespace VoiceRooms;

/// <summary>The way into a room by its address. Only this computer has any.</summary>
public class MirrorClient
{
    static readonly string[] here = ["localhost", "127.0.0.1", "::1"];

    public string serverAddress = here[0];
    public int serverPort = 7777;

    /// <param name="joined">Whoever has come in.</param>
    public void Draw(ToolPanel panel, Action joined)
    {
        panel.Field("Address", text => serverAddress = text).Text = serverAddress;
        var told = panel.Text("");
        panel.Button("Connect", () =>
        {
            if (Connect())
                joined();
            else
                told.Text = $"Nobody has a place for you at {serverAddress}:{serverPort}";
        });
    }

    /// <summary>False when there is no such room, or no place in it.</summary>
    public bool Connect()
    {
        if (KivoroMirrorHelper.IsClient || !here.Contains(serverAddress?.Trim(), StringComparer.OrdinalIgnoreCase))
            return false;
        KivoroClient.CurrentClient = KivoroMirrorHelper.Server?.Join(DataManager.GetMyUid());
        return KivoroMirrorHelper.IsClient;
    }
}

using System.Linq;

namespace VoiceRooms;

/// <summary>Seats everybody when the game begins, and passes on what they say.</summary>
public class DemoServer : KivoroServer
{
    public DemoServer() => OnServerGetMsg += OnServerGetMsgFromClient;

    void OnServerGetMsgFromClient(string text) => SendMsgToClients(text);

    protected override void OnGameStart() => SendMsgToClients(Message.Of(MessageType.StartGame, new StartGameMsg { Players = [.. KivoroClients.Select(static client => client.index)] }));
}

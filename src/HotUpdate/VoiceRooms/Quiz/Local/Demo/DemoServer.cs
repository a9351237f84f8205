using System.Linq;

namespace VoiceRooms;

/// <summary>Seats everybody when the game begins, announces its rounds, and passes on what people say.</summary>
public class DemoServer : KivoroServer
{
    public DemoServer() => OnServerGetMsg += OnServerGetMsgFromClient;

    void OnServerGetMsgFromClient(string text) => SendMsgToClients(text);

    protected override void OnGameStart()
    {
        SendMsgToClients(Message.Of(MessageType.StartGame, new StartGameMsg { Players = [.. KivoroClients.Select(static client => client.index)] }));
        StartRoundTimer();
    }

    protected override void OnRoundStart(int count) => Announce($"Round {count + 1} begins");

    protected override void OnRoundEnd(int count) => Announce($"Round {count + 1} is over");

    /// <summary>Whoever came first speaks for the room.</summary>
    void Announce(string what) => SendMsgToClients(Message.Of(MessageType.Chat, new ChatMsg { Content = what }));
}

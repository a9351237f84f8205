using System.ComponentModel;

namespace VoiceRooms;

/// <summary>Both ends of a room without the real server.</summary>
[Description("A room on this computer: people come, are ready, play and talk")]
public class sc_test_quizroom : Bench
{
    const int Most = 4;

    readonly DemoServer server = new();
    DemoClientLogic players;

    protected override void Build()
    {
        Stage.LookAt(new(0, 1.2f, 0), 15, 4);
        players = new(() => AddAvatar().SceneObject);
        players.Init();
        KivoroClient.CurrentClient = server.Join("0");
        Draw();
    }

    void Draw()
    {
        Panel.Clear();
        new KivoroServerHUD(server).Draw(Panel);
        Panel.Buttons(("Somebody comes", () =>
        {
            if (server.KivoroClients.Count < Most)
                server.Join(server.KivoroClients.Count.ToString());
            Draw();
        }), ("All are ready", () =>
        {
            foreach (var client in server.KivoroClients)
                client.readyToBegin = true;
            server.AllPlayersReady = true;
            Draw();
        }));
        _ = new DemoChatUI(Panel);
    }
}

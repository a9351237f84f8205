/*
 * Runs a room and its client in one bench. Build connects the client's logic first and then opens
 * a room; Draw rebuilds the panel from what KivoroMirrorHelper says this computer is at the
 * moment, so each change has to end in Draw.
 */
using System.ComponentModel;

namespace VoiceRooms;

/// <summary>Both ends of a room without the real server.</summary>
[Description("A room on this computer: people come, are ready, play and talk")]
public class sc_test_quizroom : Bench
{
    DemoServer server;

    protected override void Build()
    {
        Stage.LookAt(new(0, 1.2f, 0), 15, 4);
        new DemoClientLogic(() => AddAvatar().SceneObject).Init();
        this.Life.OnEnd(static () => KivoroClient.OnLocalClientGetMsg = static _ => { });
        // Reads the field when the bench ends, and so closes the room opened last, not the first
        // one.
        this.Life.OnEnd(() => server.Close());
        this.Life.EachFrame(() => server.Update(Time.Delta));
        Open();
    }

    void Open()
    {
        KivoroMirrorHelper.Server = server = new();
        Draw();
    }

    void Draw()
    {
        Panel.Clear();
        // After Stop the helper has no server, while the field still holds the closed room.
        if (!KivoroMirrorHelper.IsServer)
        {
            Panel.Button("Open a room", Open);
            return;
        }
        if (KivoroMirrorHelper.IsClient)
            _ = new DemoChatUI(Panel);
        else
            new MirrorClient().Draw(Panel, Draw);
        Panel.Button("Somebody comes", () =>
        {
            // Join makes the newcomer unready, which halts a running game. Once they are ready,
            // the check below begins it anew with everybody seated, from round 0.
            if (server.Join("guest") is { } guest)
                guest.readyToBegin = true;
            server.CheckReadyToBegin();
            Draw();
        });
        new KivoroServerHUD(server, Draw).Draw(Panel);
    }
}

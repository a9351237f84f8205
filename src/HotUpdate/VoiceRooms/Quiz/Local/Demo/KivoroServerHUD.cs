using System;

namespace VoiceRooms;

/// <summary>Who is in a room on this computer, and what one can do there. Another button fills the quiz of the real server.</summary>
/// <param name="changed">It has to be drawn anew.</param>
public class KivoroServerHUD(KivoroServer _manager, Action changed)
{
    public void Draw(ToolPanel panel)
    {
        panel.Button("AddRobot(full)", static () => MedCore.Instance.Net.AddFullRobot());
        ShowClientState(panel);
        ShowClientReadyBtn(panel);
        StopButtons(panel);
    }

    void ShowClientState(ToolPanel panel)
    {
        foreach (var client in _manager.KivoroClients)
            panel.Text($"<b>Client</b>: ready state = {client.readyToBegin},index = {client.index}");
    }

    void ShowClientReadyBtn(ToolPanel panel)
    {
        if (KivoroClient.CurrentClient is not { } me)
            return;
        panel.Button(me.readyToBegin ? "Not ready" : "Ready", () =>
        {
            me.readyToBegin = !me.readyToBegin;
            _manager.CheckReadyToBegin();
            changed();
        });
    }

    void StopButtons(ToolPanel panel) => panel.Button("Stop", () =>
    {
        _manager.Close();
        changed();
    });
}

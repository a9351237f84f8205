namespace VoiceRooms;

/// <summary>Who is in a room on this computer, and a button that fills the quiz of the real server.</summary>
public class KivoroServerHUD(KivoroServer _manager)
{
    public void Draw(ToolPanel panel)
    {
        panel.Button("AddRobot(full)", static () => MedCore.Instance.Net.AddFullRobot());
        ShowClientState(panel);
    }

    void ShowClientState(ToolPanel panel)
    {
        foreach (var client in _manager.KivoroClients)
            panel.Text($"<b>Client</b>: ready state = {client.readyToBegin},index = {client.index}");
    }
}

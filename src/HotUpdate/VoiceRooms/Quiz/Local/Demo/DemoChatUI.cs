/*
 * Sends what is typed to the room as a chat message, by the button or by the Enter event, both
 * through Send.
 */
namespace VoiceRooms;

/// <summary>A line to write into.</summary>
public class DemoChatUI
{
    readonly ToolField chatMessage;
    readonly Button sendButton;

    public DemoChatUI(ToolPanel panel)
    {
        // The callback reads sendButton only when the text changes, by which time the next line
        // has set it.
        chatMessage = panel.Field("Say something", text => sendButton.Interactable = !string.IsNullOrWhiteSpace(text));
        sendButton = panel.Button("Send", Send);
        sendButton.Interactable = false;
        chatMessage.Entered += _ => Send();
    }

    void Send()
    {
        // Blank text stays in the field; it is only cleared once something was sent.
        if (!SendText(chatMessage.Text))
            return;
        chatMessage.Text = "";
        chatMessage.Write();
    }

    /// <summary>False for nothing.</summary>
    public static bool SendText(string text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return false;
        // The index is the sender's place in the room, by which the receiving side finds the
        // player.
        KivoroClient.SendMsgToServer(Message.Of(MessageType.Chat, new ChatMsg { Index = KivoroClient.CurrentClient?.index ?? 0, Content = text.Trim() }));
        return true;
    }
}

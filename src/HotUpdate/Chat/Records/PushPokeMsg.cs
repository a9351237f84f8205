/*
 * Carries a poke as plain fields; destructTime is text here, unlike the int in PushWhatsUpMsg.
 */
namespace App.Modules.Common.Helper.IM;

public class PushPokeMsg
{
    public string describe, isSendReceiver, receiver;

    /// <summary>Who is poked.</summary>
    public string receiverId;

    public string sender, senderId, destructTime;
    public bool isDestruct;
}

using System;
using System.Collections.Generic;

// What is said in a room: the owner's line for all, and the phone app's chat over it.
public partial class RoomNet
{
    const string FieldChat = "FieldChatService";

    public void SpaceUpdateSubject(string spaceId, string subject, Action<bool> action)
    {
        var parameters = new Dictionary<string, object> { ["space_id"] = spaceId, ["subject"] = subject };
        var call = HttpRequest.HttpPostRequest("api/proxy/userspace/space/updatesubject", parameters);
        if (call == null)
            action?.Invoke(false);
        else
            call.completed += () => action?.Invoke(call.IsValid);
    }

    /// <summary>The chat over the room goes, too, or comes back.</summary>
    public void ClearScreen(bool clearScreen) => NativeManager.SendNativeService(
        FieldChat, "clearScreen", new { field_chat_id = DataManager.Instance.RoomDataModule.CurChatRoomGroupID, clearScreen });
}

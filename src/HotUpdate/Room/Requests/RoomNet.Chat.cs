using System;
using System.Collections.Generic;
using static ServiceBusCaller;

// What is said in a room: the owner's line for all, and the phone app's chat over it.
public partial class RoomNet
{
    const string FieldChat = "FieldChatService";

    /// <summary>Whether only friends may come in to somebody; null without an answer.</summary>
    public void GetOnlyFriends(string userId, Action<bool?> action) =>
        Finish(HttpRequest.HttpGetRequest("user/user/info/profile", new Dictionary<string, object> { ["userid"] = userId }),
            call => action(call?.IsValid == true ? Read<BaseWaitDataState.Profile>(call.Result)?.is_private == 1 : null));

    public void SetOnlyFriends(bool only, Action<bool> action) =>
        Finish(HttpRequest.HttpPostRequest("user/user/info/updateuserinfo", new Dictionary<string, object> { ["is_private"] = only ? 1 : 0 }),
            call => action(call?.IsValid == true));

    static void Finish(AsyncService call, Action<AsyncService> action)
    {
        if (call == null)
            action(null);
        else
            call.completed += () => action(call);
    }

    public enum SwitchKeyboardType { ShowIMComponent, HideKeyBoard, HideIMComponent }

    /// <summary>What the phone app has open to write with.</summary>
    public static void SwitchKeyboard(SwitchKeyboardType type) => NativeManager.SendNativeService(
        FieldChat, "switchKeyboard", new { field_chat_id = DataManager.Instance.RoomDataModule.CurChatRoomGroupID, keyboardStatus = (int)type },
        new { sceneName = "FloatingScene" });

    /// <summary>While a panel lies where the phone app's button to talk is.</summary>
    public void CoverTalk(bool covers)
    {
        if (covers)
            ChatCover.Add(this);
        else
            ChatCover.Remove(this);
    }

    /// <summary>The chat over the room goes, too, or comes back.</summary>
    public void ClearScreen(bool clearScreen) => NativeManager.SendNativeService(
        FieldChat, "clearScreen", new { field_chat_id = DataManager.Instance.RoomDataModule.CurChatRoomGroupID, clearScreen });
}

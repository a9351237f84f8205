using System;
using Newtonsoft.Json.Linq;

// What is said in a room: the owner's line for all, and the phone app's chat over it.
public partial class RoomNet
{
    const string FieldChat = "FieldChatService";

    /// <summary>Whether only friends may come in to somebody, once it is known.</summary>
    public void GetOnlyFriends(Lifetime life, string userId, Action<bool> action) =>
        life.Fetch<BaseWaitDataState.Profile>("user/user/info/profile", new { userid = userId }, answer =>
        {
            if (answer.IsGood)
                action(answer.Value.is_private == 1);
        });

    public void SetOnlyFriends(bool only, Action<bool> action) =>
        new Lifetime().Ask<JToken>("user/user/info/updateuserinfo", new { is_private = only ? 1 : 0 }, answer => action(answer.IsGood));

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

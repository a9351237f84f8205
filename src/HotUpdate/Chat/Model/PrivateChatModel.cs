using System.Collections.Generic;
using App.Modules.Chat.PrivateChat.Net;
using Newtonsoft.Json.Linq;

/// <summary>What the running chat knows.</summary>
public class PrivateChatModel
{
    public HistoryResult chatHistory;
    public HistoryResultOfEcho chatHistoryOfEcho;

    /// <summary>Which of the two idles comes next while the friend is away.</summary>
    public int offlineIdleIndex;

    /// <summary>The host has handed over what was unread, even if that was nothing.</summary>
    public bool receiveOfflineMsg;

    public StartPrivateChatInfo StartInfo;
    public ChatInputState InputState;
    public bool FriendOnline;
    public List<JObject> UnreadImMessageList = [];

    /// <summary>The chat may begin.</summary>
    public bool IsFinish;

    public string FriendUid => StartInfo?.chatFriend?.userId;

    /// <summary>The first of a chat stays.</summary>
    public void SetStartInfo(StartPrivateChatInfo info)
    {
        if (StartInfo != null)
            return;
        Clear();
        StartInfo = info;
        Messenger.Broadcast(MsgType.OnReceivePrivateChatStart);
    }

    public void Clear()
    {
        StartInfo = null;
        IsFinish = false;
        ChatAnimationDataCenter.Instance.Clear();
        InputState = ChatInputState.Free;
        FriendOnline = false;
        offlineIdleIndex = 0;
        receiveOfflineMsg = false;
        UnreadImMessageList.Clear();
        chatHistory = null;
        chatHistoryOfEcho = null;
    }

    public bool FriendForbidden() => StartInfo?.chatFriend?.accountState == PrivateChatAccountInfo.Forbidden;

    public string GetOtherUid(string uid) => DataManager.IsMe(uid) ? FriendUid : DataManager.GetMyUid();

    /// <summary>Keeps what both are doing in the preferences. A chat opened again goes by its messages instead.</summary>
    public void SavePoseData()
    {
        if (StartInfo == null)
            return;
        string key = StartInfo.privateChatId ?? "", mine = key + "_My", friends = key + "_Friend";
        var data = ChatAnimationDataCenter.Instance;
        if (data.togetherInfo != null)
        {
            SharePreference.DeleteValue(mine);
            SharePreference.DeleteValue(friends);
            SharePreference.SaveString(key, Json.Write(data.togetherInfo));
            return;
        }
        SharePreference.DeleteValue(key);
        var (my, friend) = (Chosen(DataManager.GetMyUid()), Chosen(FriendUid));
        if (my == null && friend == null)
        {
            SharePreference.DeleteValue(mine);
            SharePreference.DeleteValue(friends);
            return;
        }
        if (my != null)
            SharePreference.SaveString(mine, Json.Write(my));
        if (friend != null)
            SharePreference.SaveString(friends, Json.Write(friend));

        ChatEventInfo Chosen(string uid) => data.poseInfoDic.GetValueOrDefault(uid ?? "") is { defaultAnimation: false } pose ? pose : null;
    }
}

public partial class DataManager
{
    public PrivateChatModel PrivateChatModel { get; } = new();
}

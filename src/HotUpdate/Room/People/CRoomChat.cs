/*
 * Keeps the one message that somebody in a room has to show, from its arrival until it disappears.
 * InitParam subscribes to three broadcasts. A received message needs a sender who is on the room's
 * stage, while one sent to be shown skips that test; both go to ShowChatInfo, which stores it if
 * sender and room match. OnRoomChatDisapper clears it again, and Destroy ends the subscriptions.
 */
using System;

/// <summary>What somebody in a room says.</summary>
public class CRoomChat(string uid) : RoomBaseComponent(uid)
{
    public KivFieldChatBubble curChatShowItem;

    /// <summary>To show; null when there is nothing.</summary>
    public IMChatData curChatData;

    public bool IsBubbleShowing, IsRealShowing;

    /// <summary>Whoever came only to say something can go.</summary>
    public Action OnChatShowComplete;

    CRoomDataModuleData cRoomDataModuleData;
    bool isListening;

    RoomDataModule Store => cRoomDataModuleData?.RoomDataModule;

    public override bool IsComplete() => false;

    public override void InitParam()
    {
        cRoomDataModuleData = World.GetCRoomDataModuleData(SpaceId);
        // The room data is fetched on each call, but a second set of listeners would handle each
        // message twice.
        if (isListening)
            return;
        isListening = true;
        Messenger<IMChatData, string>.AddListener(MsgType.RoomChatMsgRev, OnRoomChatInfoRev);
        Messenger<IMChatData, string>.AddListener(MsgType.RoomChatShowMsg, OnRoomChatShowMsg);
        Messenger<IMChatData>.AddListener(MsgType.ChatMsgDisappear, OnRoomChatDisapper);
    }

    void StopListening()
    {
        if (!isListening)
            return;
        isListening = false;
        Messenger<IMChatData, string>.RemoveListener(MsgType.RoomChatMsgRev, OnRoomChatInfoRev);
        Messenger<IMChatData, string>.RemoveListener(MsgType.RoomChatShowMsg, OnRoomChatShowMsg);
        Messenger<IMChatData>.RemoveListener(MsgType.ChatMsgDisappear, OnRoomChatDisapper);
    }

    public void OnRoomChatInfoRev(IMChatData message, string spaceId)
    {
        if (Store?.RoomIsOnStageByUid(message?.senderUserId) == true)
            ShowChatInfo(message, spaceId);
    }

    public void OnRoomChatShowMsg(IMChatData message, string spaceId) => ShowChatInfo(message, spaceId);

    public void ShowChatInfo(IMChatData message, string spaceId)
    {
        // An empty spaceId stands for any room. A newer message simply takes the place of the one
        // held.
        if (message?.senderUserId == BussinessId && Store?.SpaceId == SpaceId && (string.IsNullOrEmpty(spaceId) || spaceId == SpaceId))
            (curChatData, IsRealShowing) = (message, true);
    }

    /// <summary>An earlier message may go while the next one waits.</summary>
    public void OnRoomChatDisapper(IMChatData message)
    {
        // While message B is held, the end of A is ignored. With nothing held, the end of any
        // message from this sender goes through and still calls OnChatShowComplete.
        if (message?.senderUserId != BussinessId || curChatData != null && curChatData.messageId != message.messageId)
            return;
        (curChatData, IsBubbleShowing, IsRealShowing) = (null, false, false);
        OnChatShowComplete?.Invoke();
    }

    public override void Destroy()
    {
        StopListening();
        if (curChatShowItem != null)
            SceneObject.Destroy(curChatShowItem.SceneObject);
    }
}

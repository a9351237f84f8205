/*
 * Gives each chat component with a current message a bubble and moves it to the sender's head on
 * every update. The bubble is made on demand by FieldChat_CreateBubble, placed by UpdateBubblePos
 * and then handed the message.
 */
using KivoroFramework.RoomECS;

public class SRoomChat(WorldBase world) : RoomSystemBase(world)
{
    const string Template = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/avatarBubble/KivFieldChatBubble.prefab";

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomChat)];

    /// <summary>Bubbles stay above the heads of those who speak.</summary>
    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach<CRoomChat>(group.MetaGroupIndex, group.Types, World, static (_, chat) =>
        {
            if (chat.curChatData is not { } message)
                return;
            // Creation gives null while the sender's view isn't ready, so it is tried again on the
            // next update.
            if (chat.curChatShowItem == null)
                chat.curChatShowItem = FieldChat_CreateBubble(message.senderUserId, chat.SpaceId);
            else
                UpdateBubblePos(chat.curChatShowItem, message.senderUserId, chat.SpaceId, false);
            var bubble = chat.curChatShowItem;
            if (bubble == null)
                return;
            // A sent message is shown and marks the bubble as showing. A failed one is passed on
            // only to its own sender, without that mark; others wait.
            if (message.sentStatus == IMChatData.SENT)
                chat.IsBubbleShowing = true;
            else if (message.sentStatus != IMChatData.FAILED || message.senderUserId != DataManager.GetMyUid())
                return;
            bubble.OnMsg(message, true);
        });

    static CRoomAvatarView ViewOf(string senderId, string spaceId) =>
        !string.IsNullOrEmpty(senderId) && RoomMgr.Instance.ECSRoomWorld.GetCRoomAvatarView(senderId, spaceId) is { } view
            && view.IsComplete() ? view : null;

    public static KivFieldChatBubble FieldChat_CreateBubble(string senderId, string spaceId)
    {
        // The view is checked first, so no bubble is instantiated that would have no head to
        // follow.
        if (ViewOf(senderId, spaceId) == null || ResourcesMgr.InstantiateSync(Template) is not { } shown)
            return null;
        var bubble = shown.GetOrAdd<KivFieldChatBubble>();
        shown.GetOrAdd<LookAtCameraTool>();
        shown.Transform.Euler = new(0, 180, 0);
        UpdateBubblePos(bubble, senderId, spaceId, false);
        return bubble;
    }

    public static void UpdateBubblePos(KivFieldChatBubble bubble, string senderId, string spaceId, bool isAr)
    {
        // Without a complete view the bubble stays where it was.
        if (ViewOf(senderId, spaceId) is not { } view)
            return;
        bubble.avatarTrans = view.avatar.GetHeadObj()?.Transform;
        bubble.isAr = isAr;
        bubble.Init(bubble.GetAvatarHeadPos(), Camera.Main, KivNet.ChatImageType.Room);
    }
}

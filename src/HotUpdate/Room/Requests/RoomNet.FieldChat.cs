/*
 * Runs the chat of the current room. ChatInit joins the group on the server, stores its ids in
 * Store and opens the phone app's view; QuitChat undoes this for visitors. Closing, reporting and
 * the movement panel all read CurChatRoomGroupID, which is set only once the join has succeeded.
 * Incoming messages are kept per group and broadcast with the room's id. A line from somebody who
 * isn't in the room is shown by a temporary avatar.
 */
using System;
using System.Collections.Generic;
using App.Modules.Chat.PrivateChat.Net;
using Newtonsoft.Json.Linq;
using static BaseRoomStateMachine;

// The chat of whoever is in a room: the phone app draws it, and what is said stands above heads.
public partial class RoomNet
{
    const int DefaultElementHeight = 300, StandingAnim = 2, HalfCube = 8;

    /// <summary>Whether the phone app may show the chat's view.</summary>
    bool isCurNativeChatShow = true;

    /// <summary>The room whose chat is being joined.</summary>
    RoomDataModule joining;

    public bool IsCurChatUIShow => isCurNativeChatShow;

    /// <summary>Joins the chat of the room that the user is in.</summary>
    public void ChatInit(Action joined = null)
    {
        var room = Store;
        // A repeated call while this room is being joined returns without calling joined, and so
        // does a call when the user isn't in the room.
        if (joining == room || !room.UserIsInRoomByUserId(DataManager.GetMyUid()))
            return;
        joining = room;
        isRoomChatInit = false;
        isCurNativeChatShow = true;
        var query = new Dictionary<string, object> { ["owner_id"] = room.Uid, ["biz_type"] = KivNet.RoomGroup, ["biz_id"] = room.SpaceId };
        visit.Fetch<ChatInfo>(KivNet.LoginPath, query, answer =>
        {
            // Another room may be open by now.
            if (room != Store)
                return;
            // Set for whatever answer comes, good or not. After an unknown one joining stays set,
            // so further calls for this room do nothing until it is reset, as Clear does.
            room.IsJoinChatGroup = true;
            if (answer.IsUnknown)
                return;
            // From here the answer is final, so a later ChatInit may ask again, after an error
            // too.
            joining = null;
            if (!answer.IsGood)
            {
                YLog.Error("The room's chat can't be joined: " + answer.Error.code);
                return;
            }
            var chat = answer.Value;
            // A record that exists is reused, so the latest message in it survives joining again.
            if (!room.CurChatInfo.TryGetValue(chat.group_id, out var known))
                room.CurChatInfo[chat.group_id] = known = new();
            known.CurChatMsg = chat;
            (room.CurChatRoomGroupID, room.CurChatRoomGId) = (chat.group_id, chat.gid);
            // Runs when the group ids are in place, but before isRoomChatInit is true and before
            // the view is asked for.
            joined?.Invoke();
            isRoomChatInit = true;
            // The two false flags give FullView and the AR page name. No callback is passed, so
            // the record isn't kept; CloseChatUI builds its own.
            KivNet.FieldChatNativeUI_Create(new() { UserId = room.Uid, FieldID = room.SpaceId }, chat.group_id, false, false, null, null);
            ChatCover.TellAgain();
        }, byPost: true);
    }

    /// <summary>Visitors leave it with the room; the owner stays.</summary>
    public void QuitChat(bool quitChatRoom)
    {
        var room = Store;
        if (!quitChatRoom || DataManager.IsMe(room.Uid))
            return;
        // Logout, the event and CloseChatUI come before the ids are cleared, because the last two
        // still need the group id.
        KivNet.FieldChat_Logout(room.Uid, room.SpaceId, null, KivNet.RoomGroup);
        if (!string.IsNullOrEmpty(room.CurChatRoomGroupID))
            NativeManager.SendNativeEvent("removeGroupConversation", new { conversationType = "group", targetId = room.CurChatRoomGroupID });
        CloseChatUI();
        isRoomChatInit = false;
        room.CurChatRoomGroupID = room.CurChatRoomGId = null;
    }

    /// <summary>It opens with the room.</summary>
    public void OpenTheNativeChatUI(bool isOpen) { }

    /// <summary>The latest things that somebody said to all.</summary>
    public ServiceBusCaller.AsyncService UnityGetHistoryMessages(string groupId) => NativeManager.SendNativeService("UnityImService", "unityGetHistoryMessages",
        new HistoryParam { conversationType = "group", targetId = groupId, objectNames = ["QV:KeyWithOneUserId"], count = 10, oldestMessageId = -1 });

    public void CloseChatUI()
    {
        // ChatInit sets this back to true.
        isCurNativeChatShow = false;
        var room = Store;
        // The active flag isn't set and so stays false, which closes the view. The type is the
        // same FullView that ChatInit opened.
        NativeManager.SendNativeService(FieldChat, "fieldChatGroup", new KivNet.FieldChatIM
        {
            owner_kiv_id = "", owner_id = "", field_id = "", pageName = "", display_mode = RoomTool.IsDark() ? "dark" : "light",
            field_chat_id = room.CurChatRoomGroupID, field_type = KivNet.FullView, field_status = room.GetGroupMuzzled() ? 1 : 0,
        });
    }

    /// <summary>All that is said in a room.</summary>
    public void FieldChat_Report(string spaceId)
    {
        // Looks the room up by its id instead of taking Store, and reports nothing if it isn't
        // loaded. The member number is fixed here, whereas FieldChat_ReportUser counts.
        if (World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule is not { } room)
            return;
        var report = new ReportContent_FieldChat
        {
            groupOwnerUserId = room.Uid, groupId = room.CurChatRoomGroupID, groupMemberNumber = 2, spaceId = room.PersonalRoomData?.OwnedSpaceInfo?.SpaceId ?? spaceId,
        };
        new ReportCtrl().Report(ReportProcessKey.IM_Space_Field_Report, report, room.CurChatRoomGroupID, reportType: "REPORT_CHAT");
    }

    /// <summary>The chat of this room, because of somebody in it.</summary>
    public void FieldChat_ReportUser(string userId)
    {
        var room = Store;
        // Avatars in the room and off stage are added up: 3 and 2 give 5. A missing list counts as
        // 0.
        var report = new ReportContent_FieldChat
        {
            groupOwnerUserId = room.Uid, groupId = room.CurChatRoomGroupID, spaceId = room.SpaceId,
            groupMemberNumber = (room.RoomInfo?.GetUserAvatarInfos()?.Count ?? 0) + (room.OffStageInfos?.Count ?? 0),
        };
        new ReportCtrl().Report(ReportProcessKey.IM_Space_Field_Report, report, room.CurChatRoomGroupID, reportType: "REPORT_CHAT");
        YLog.Debug($"reported because of {userId}");
    }

    void OnReceiveRoomChatInfo(IMChatData message)
    {
        var room = Store;
        // In a POI room each message goes straight to the broadcast. Elsewhere it must belong to a
        // group in CurChatInfo, which ChatInit fills, or it is dropped. The null test is needed
        // because a dictionary throws on a null key.
        if (room.RoomType != App.RoomType.POI)
        {
            if (message.targetId == null || !room.CurChatInfo.TryGetValue(message.targetId, out var chat))
                return;
            chat.CurIMChatMsg = message;
        }
        Messenger<IMChatData, string>.Broadcast(MsgType.RoomChatMsgRev, message, room.SpaceId);
    }

    /// <summary>The phone app's line to write in has opened its drawer of movements, or closed it.</summary>
    void OnIMComponentElement(JToken body)
    {
        // A missing flag, or a body that isn't an object, closes the panel just as false does.
        // Past this point the body can be indexed.
        if ((bool?)(body as JObject)?["active"] != true)
        {
            UIManager.Instance.CloseUI(UIType.CommonIMActionPanel);
            return;
        }
        float height = UIManager.GetRealHeightByNAHeight((int?)body["imComponentHeight"] ?? DefaultElementHeight);
        float width = UIManager.GetRealHeightByNAHeight((int?)body["imComponentWidth"] ?? 0);
        // Handled before the state test below: opening the panel moves the machine to
        // RoomExpressionState, which that test would turn away, and a new size would be lost.
        if (UIManager.Instance.GetUIIsOpenning(UIType.CommonIMActionPanel))
        {
            // The window has another size.
            UIManager.Instance.GetUI<CommonIMActionPanel>(UIType.CommonIMActionPanel).StandOn(height, width);
            return;
        }
        if (World?.GetCRoomStateMachine(Store.SpaceId) is not { CurState: StateType.WaitInputOperateState or StateType.RoomGuestEditorState } machine)
            return;
        UIManager.Instance.ShowUI(UIType.CommonIMActionPanel, new CommonIMActionParams { curType = CommonIMActionPanel.OpenType.Room }, height, width);
        NativeManager.SendNativeService(FieldChat, "interactiveList", new { field_chat_id = Store.CurChatRoomGroupID, showInteractive = true });
        machine.CurState = StateType.RoomExpressionState;
    }

    /// <summary>A line with which the room was opened. Who isn't here comes for as long as it shows.</summary>
    void ViewSpaceChat(string data)
    {
        if (Read<RoomMessageChatInSpace>(data) is not { } line || line.SpaceId != Store.SpaceId || World is not { } world)
            return;
        string space = line.SpaceId, sender = line.SenderUserId;
        var message = new IMChatData { content = line.Content, senderUserId = sender, sentStatus = IMChatData.SENT, messageType = IMChatData.Type_Text };
        // A sender who already has a chat component in this room speaks through it, and no avatar
        // is made.
        if (ChatOf(sender, space) is { } here)
        {
            here.ShowChatInfo(message, space);
            return;
        }
        if (world.GetCRoomGrid(space) is not { } grid)
            return;
        // Writes the place into line, from which the new avatar's position, direction and rotation
        // are taken.
        FindPlace(grid, line);
        RoomEntityFactory.CreatePlayChatAvatarEntity(sender, space, new()
        {
            userid = sender, AvatarAnimIndex = StandingAnim, Position = line.Position, Direction = line.Direction, Rotation = line.Rotation,
            PersistentAnimation = [], owner_userid = DataManager.GetMyUid(),
        }, RoomNewDataUtil.GetAvatarConf(sender));
        if (world.GetCRoomAvatarView(sender, space) is not { } view)
            return;
        // The line waits until the avatar's view has loaded; the chat component is looked up only
        // then.
        view.OnAvatarViewLoadDone += () =>
        {
            view.Place(false, false);
            if (ChatOf(sender, space) is not { } chat)
                return;
            // Set before the line is shown, so that the avatar's removal is arranged however soon
            // the line ends.
            chat.OnChatShowComplete = () => world.DestroyEntity(RoomEntityFactory.GetEntityUid(space, sender));
            chat.ShowChatInfo(message, space);
        };
    }

    /// <summary>
    /// Needs World to be there; ViewSpaceChat tests that first.
    /// </summary>
    static CRoomChat ChatOf(string user, string space) => World.GetFurnitureComponent<CRoomChat>(user, space, nameof(CRoomChat));

    /// <summary>Somewhere free, else the middle of the first cube.</summary>
    static void FindPlace(CRoomGrid grid, RoomMessageChatInSpace line)
    {
        // If nothing is free, only the position is replaced, and direction and rotation stay as
        // they came. With the first cube at the origin, or no such space, that is Cells(8, 0, 8).
        if (grid.TryRandomPosition(new(), RoomNewDataUtil.GetAvatarConf(line.SenderUserId).size, StackType.None, default, FaceDirection.FaceY, null, false, out var free, false, default))
            (line.Position, line.Direction, line.Rotation) = (free.Position, free.Direction, free.Rotation);
        else
            line.Position = (World.GetCRoomSpace(line.SpaceId)?.GetSpacePos(0) ?? default) + new Cells(HalfCube, 0, HalfCube);
    }
}

public class ReportContent_FieldChat : BaseReportContentModel
{
    public string groupId, groupOwnerUserId;
    /// <summary>
    /// The report methods here leave groupType alone, so it goes out as RoomGroup, 6.
    /// </summary>
    public int groupType = KivNet.RoomGroup, groupMemberNumber;
    public string spaceId;
}

/*
 * Joins, leaves and changes chat groups on the server, and tells the phone app's chat view what to
 * show. Login, logout and kickoff go through Ask, which hands a parsed reply to its callback; mute
 * and member changes go through Post, which reports only success. The group_id that login returns
 * is what the view methods take as field_chat_id. No state is kept here: the record that
 * FieldChatNativeUI_Create hands back is the one that FieldChatNativeUI_Destroy needs.
 */
using System;
using System.Collections.Generic;
using HotUpdate.FrameWork.Utility;
using Newtonsoft.Json.Linq;

// The groups in which people chat where they are. Who calls keeps what a group is like.
public static partial class KivNet
{
    /// <summary>Of a place on the map, and of a room.</summary>
    public const int FieldGroup = 5, RoomGroup = 6;

    /// <summary>How much the phone app's view of a chat has.</summary>
    public const int SimpleView = 202, FullView = 203;

    const string Group = "/api/proxy/group/scene_group/", Service = "FieldChatService", View = "fieldChatGroup";
    /// <summary>
    /// Internal because RoomNet.ChatInit posts to it directly, with RoomGroup, and reads gid as
    /// well as group_id from the reply.
    /// </summary>
    internal const string LoginPath = Group + "login";
    const double TimeoutSeconds = 10;

    public class FieldChatMemberData
    {
        public string userid, nickname, user_nickname, profile, sex, join_time;
        public int color_id;
        public string color_code;
    }

    /// <summary>Opens the phone app's view, changes it, or closes it.</summary>
    public class FieldChatIM
    {
        /// <summary>
        /// False closes the view: FieldChatNativeUI_Destroy sends the same record again with only
        /// this turned. A new record starts false, and RoomNet.CloseChatUI relies on that.
        /// </summary>
        public bool active;

        /// <summary>"dark" or "light".</summary>
        public string display_mode;
        public string owner_kiv_id, owner_id, field_id, field_chat_id;
        public int field_type;
        public string pageName;

        /// <summary>1 while nobody may speak.</summary>
        public int field_status;
        public List<FieldChatMemberData> group_members;
    }

    /// <summary>
    /// A failed request reaches the callback as false, "" and 0, because Ask passes a null reply
    /// then. The mute value is turned into text before it is parsed, so 1 and "1" both give 1,
    /// while a missing or unreadable one gives 0.
    /// </summary>
    public static void FieldChat_Login(string owner_id, string field_id, string field_name, Action<bool, string, int> callback) =>
        Ask("login", new() { ["owner_id"] = owner_id, ["biz_id"] = field_id, ["field_name"] = field_name, ["biz_type"] = FieldGroup }, (success, reply) =>
            callback?.Invoke(success, (string)reply?["group_id"] ?? "", int.TryParse((string)reply?["mute"], out int mute) ? mute : 0));

    /// <summary>
    /// The caller names the kind of group, as RoomNet.QuitChat does with RoomGroup, whereas login
    /// and kickoff are fixed to FieldGroup. The callback may be null.
    /// </summary>
    public static void FieldChat_Logout(string owner_id, string field_id, Action<bool> callback, int biz_type) =>
        Ask("logout", new() { ["owner_id"] = owner_id, ["biz_id"] = field_id, ["biz_type"] = biz_type }, (success, _) => callback?.Invoke(success));

    public static void FieldChat_Kickoff(string owner_id, string field_id, string kicked_userid, Action<bool> callback) =>
        Ask("kickoff", new() { ["owner_id"] = owner_id, ["biz_id"] = field_id, ["kicked_userid"] = kicked_userid, ["biz_type"] = FieldGroup },
            (success, _) => callback?.Invoke(success));

    /// <summary>
    /// The reply is parsed only after a success, so answer has to cope with a null JObject.
    /// </summary>
    static void Ask(string path, Dictionary<string, object> parameters, Action<bool, JObject> answer) => NetUtility.HttpPostRequest(
        new() { URL = Group + path, NetName = "KivNet_FieldChat", Obj = parameters },
        new() { ResultAction = reply => answer(reply.Success, reply.Success ? Json.Read<JObject>(reply.ResultStr) : null) });

    public static void FieldChat_MemberChange(
        string owner_id, string biz_id, int biz_type, List<string> enter_list, List<string> out_list, int oper_type, Action<bool> callback) => Post("member_change", new()
    {
        ["owner_id"] = owner_id, ["biz_id"] = biz_id, ["biz_type"] = biz_type, ["enter_list"] = enter_list, ["out_list"] = out_list, ["oper_type"] = oper_type,
    }, callback);

    public static void FieldChat_mute(string field_id, int mute, Action<bool> callback) =>
        Post("mute", new() { ["biz_id"] = field_id, ["biz_type"] = FieldGroup, ["mute"] = mute }, callback);

    /// <summary>The phone app keeps still about the room from then on.</summary>
    public static void RoomSpaceChat_mute(string space_id, int mute, Action<bool> callback) =>
        Post("mute", new() { ["biz_id"] = space_id, ["biz_type"] = RoomGroup, ["mute"] = mute }, success =>
        {
            // The caller hears first, then the phone app, and the phone app only after a success.
            // The group id is read when the reply arrives, not when the request is made.
            callback?.Invoke(success);
            if (success)
                NativeManager.SendNativeEvent("kProfileSpaceDoNotDisturbCompleted",
                    new { field_chat_id = DataManager.Instance.RoomDataModule.CurChatRoomGroupID, do_not_disturb = mute });
        });

    static void Post(string path, Dictionary<string, object> parameters, Action<bool> callback)
    {
        var call = HttpRequest.HttpPostRequest(Group + path, parameters, TimeoutSeconds);
        // Without a call object the callback hears false at once, before Post returns; otherwise
        // it waits for the call to complete.
        if (call == null)
            callback?.Invoke(false);
        else
            call.completed += () => callback?.Invoke(call.IsValid);
    }

    /// <summary>
    /// The payload's keys come from the argument names, so renaming field_chat_id or member changes
    /// what is sent.
    /// </summary>
    public static void FieldChatNativeUI_AddMember(string field_chat_id, FieldChatMemberData member) =>
        NativeManager.SendNativeService(Service, "addMember", new { field_chat_id, member });

    public static void FieldChatNativeUI_DeleteMember(string field_chat_id, string userid) =>
        NativeManager.SendNativeService(Service, "deleteMember", new { field_chat_id, userid });

    /// <summary>Opens the phone app's view. Who calls keeps the record for closing it.</summary>
    public static void FieldChatNativeUI_Create(
        KivFieldResultModel field, string field_chat_id, bool isMap, bool isSimple, List<FieldChatMemberData> members, Action<bool, FieldChatIM> callback)
    {
        // Each flag decides one field: isSimple gives 202, else 203, and isMap picks the page
        // name. The mute state comes from the current room data, not from field.
        var shown = new FieldChatIM
        {
            active = true, owner_kiv_id = field.KivId, owner_id = field.UserId, field_id = field.FieldID, field_chat_id = field_chat_id,
            field_type = isSimple ? SimpleView : FullView, pageName = isMap ? "PageMapMidSceneHost" : "PageARMidSceneHost",
            field_status = DataManager.Instance.RoomDataModule.GetGroupMuzzled() ? 1 : 0, group_members = members,
        };
        var call = NativeManager.SendNativeService(Service, View, shown);
        // Without a call object the callback isn't invoked. Otherwise it gets the record whether
        // or not the call was valid; the bool tells which.
        if (call != null)
            call.completed += () => callback?.Invoke(call.IsValid, shown);
    }

    public static void FieldChatNativeUI_Destroy(FieldChatIM shown)
    {
        if (shown == null)
            return;
        // Changes the caller's own record, which reads as inactive from then on.
        shown.active = false;
        NativeManager.SendNativeService(Service, View, shown);
    }
}

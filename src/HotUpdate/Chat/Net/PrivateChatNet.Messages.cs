/*
 * Turns instant messages into things that happen in the chat. Receive takes a parsed message,
 * drops what is incomplete or belongs to another conversation, works out the receiver and hands
 * over to Act, which chooses by objectName: avatar actions and backgrounds go on to ImPlayEvent,
 * looks to ChangeLook, the rest to the managers or out as broadcasts. ImPlayEvent keeps the latest
 * action message in imActiveMessage. Msg2Info, which the code for used assets shares, builds the
 * event for an avatar.
 */
using System.Collections;
using App.Modules.Common.Helper.IM;
using App.Modules.Common.Helper.IM.Infos;
using Newtonsoft.Json.Linq;

// What the two write to each other.
public partial class PrivateChatNet
{
    IEnumerator InteractiveZoneIMReceive(string action, JToken param, ServiceBusCaller.Result result)
    {
        // The message may come as a JSON string or as a ready object; any other form, or a string
        // that can't be read, is dropped.
        if ((param is JValue { Value: string json } ? Read<JObject>(json) : param as JObject) is { } message)
            Receive(message);
        // Makes the method an iterator, which the listener expects; the message has been dealt
        // with by then, without waiting a frame.
        yield break;
    }

    internal void Receive(JObject message)
    {
        string kind = Json.TextOf(message["objectName"]);
        // && binds first: a message without sentStatus passes, one with a status must count as
        // sent.
        if (kind == "" || message["sentStatus"] is { } status && !GlobalNet.IsSentStatus(Json.TextOf(status)))
            return;
        // A missing key gives null, while a JSON null still counts as there. Content may be
        // missing just for the status kind, whose case doesn't read it.
        if (message["targetId"] == null || message["conversationType"] == null || message["senderUserId"] == null || message["content"] == null && kind != "QV:ConversationStatus")
            return;
        string target = Json.TextOf(message["targetId"]), sender = Json.TextOf(message["senderUserId"]), content = Json.TextOf(message["content"]);
        if (Model.StartInfo != null)
        {
            // Here targetId must be the friend even when the friend is the sender, so it names the
            // conversation and not the receiver. Before a chat has begun nothing is compared and
            // the raw value is passed on.
            if (target != Model.FriendUid)
                return;
            target = GetTargetId(sender);
        }
        PrivateChatUtilities.Log($"[~~~InteractiveZoneIMReceive~~~] objectName:{kind}. senderUserId:{sender}. senderIsMe:{DataManager.IsMe(sender)}. content:{content}.");
        Act(kind, content, sender, target);
    }

    void Act(string kind, string content, string sender, string target)
    {
        var chat = PrivateChatMgr.Instance;
        switch (kind)
        {
            case ActiveAction:
                ImPlayEvent(Read<PushActiveActionMsg>(content), sender, target);
                break;
            case "QV:NotStoredActiveAction":
                // The sender is passed as target too, so a poke of this kind is acted out by its
                // sender: Msg2Info takes userId from the target for pokes.
                ImPlayEvent(Read<PushActiveActionMsg>(content), sender, sender);
                break;
            case "QV:VipChatBackgroundSet":
                var background = Read<PushActiveActionMsg>(content);
                // The kind alone says that this is a background, so menuType is forced; otherwise
                // ImPlayEvent could treat the message as an avatar action.
                if (background != null)
                    background.menuType = PushActiveActionMsg.Background;
                ImPlayEvent(background, sender, target);
                break;
            case EchoGreeting:
                ChatResLoaderMgr.Instance.PlayEchoAnim(Read<PrivateChatAnimMsg>(content), false);
                break;
            case "QV:WhatsUp" when Read<PushWhatsUpMsg>(content) is { } nudge:
                Messenger.Broadcast(MsgType.OnReceiveImWhatsUp,
                    new WhatsUpInfo { count = nudge.count, destructTime = nudge.destructTime, isDestruct = nudge.isDestruct, receiverId = target });
                break;
            case "QV:poke" when Read<PushPokeMsg>(content) is { } poke:
                _imPokeMsg = poke;
                chat.OnPoke(_imPokeMsg);
                break;
            case "QV:QuickGreeting":
                chat.OnQuickGreet(sender, content, true);
                break;
            case "QV:RockPaperScissorsInvite":
                chat.OnFingerGuessInvite(content);
                break;
            case "QV:RockPaperScissorsResult":
                chat.OnFingerGuessResult(content);
                break;
            case "QV:ConversationStatus":
                chat.Online(false);
                break;
            case "QV:PassiveAction" when !DataManager.IsMe(sender) && Read<IMPassiveAction>(content)?.actionType == "1":
                chat.FriendEnter();
                break;
            case "QV:ActiveActionSynchronize" when Read<PushActiveActionSynchronizeMsg>(content) is { } same:
                Messenger.Broadcast(MsgType.OnReceiveActiveActionSynchronize, same.assetId);
                break;
            case "QV:GlitchStatusChange":
                ChangeLook(content, PrivateChatViewMgr.Instance.RefreshGlitchStatus);
                break;
            case "QV:FreezeStatusChange":
                ChangeLook(content, PrivateChatViewMgr.Instance.RefreshFrozenStatus);
                break;
        }
    }

    // Who does it gives the other the look; it leaves whom it is taken from.
    static void ChangeLook(string content, System.Action<string, bool> change)
    {
        var views = PrivateChatViewMgr.Instance;
        var status = Read<JObject>(content);
        string uid = Json.TextOf(status?["userid"]), operation = Json.TextOf(status?["optType"]);
        if (uid == "" || operation == "" || !views.IsValid(uid))
            return;
        if (operation == "1")
            change(views.GetOtherAvatarView(uid)?.Uid, true);
        else
            change(uid, false);
    }

    void ImPlayEvent(PushActiveActionMsg message, string sender, string target)
    {
        imActiveMessage = message;
        if (message == null)
            return;
        // Tested before the sender, so a background set by me takes effect too, while my other
        // actions are passed over.
        if (message.menuType == PushActiveActionMsg.Background)
        {
            bool isDark = string.IsNullOrEmpty(message.background_color) ? message.isDark : RoomUtil.IsColorDark(message.background_color);
            PrivateChatMgr.Instance.ChatBackground?.UseChatBg(message.assetId, isDark);
        }
        else if (!DataManager.IsMe(sender))
        {
            Messenger.Broadcast(MsgType.OnReceivePlayEvent, Msg2Info(message, sender, target));
        }
    }

    static ChatEventInfo Msg2Info(PushActiveActionMsg message, string sender, string target)
    {
        // A poke is acted out by the one poked: with A as sender and B as target, userId becomes
        // B, the asset comes from the table under "Poke" and the event is a default animation. Any
        // other asset is played by A under its own id.
        bool isPoke = message.assetId == PushActiveActionMsg.Poke;
        return new()
        {
            itemId = message.itemId,
            actionDesc = message.actionDesc,
            showName = message.showName,
            count = message.count,
            actionIcon = message.actionIcon,
            nickName = message.nickName,
            profile = message.profile,
            thumbPath = message.thumbPath,
            actionType = isPoke ? ChatResType.Passive : ChatAnimHelper.GetPrivateChatAnimType(message.assetId),
            assetInfo = new() { assetId = isPoke ? ChatConf.TypeTable["Poke"] : message.assetId },
            eventId = isPoke ? ChatConf.PokeEventId : message.assetId,
            userId = isPoke ? target : sender,
            defaultAnimation = isPoke,
        };
    }
}

/*
 * Applies instant messages about the signed-in user to the stored avatar. GlobalNet's constructor
 * registers both receivers with NativeIMManager. A DovSpace message is filtered by kind and sent
 * status, then its content text is read into a typed message. ChangeMe makes the change, stores it
 * and announces it.
 */
using System;
using System.Collections;
using App.Modules.Common.Helper.IM;
using Newtonsoft.Json.Linq;

// Instant messages about the signed-in user's account.
public partial class GlobalNet
{
    void AddDovSpaceImReceive() => NativeIMManager.Instance.AddIMReceive(ImType.DovSpace, OnDovSpaceImReceive);

    void AddGroupChatImReceive() => NativeIMManager.Instance.AddIMReceive(ImType.GroupGlobal, OnGroupChatImReceive);

    IEnumerator OnDovSpaceImReceive(string action, JToken param, ServiceBusCaller.Result result)
    {
        var message = (JObject)Json.Parse(Json.TextOf(param));
        string kind = (string)message["objectName"];
        // A message without sentStatus goes on. One that has it must pass IsSentStatus: "SENT" or
        // "30" continues, "FAILED" stops here.
        if (string.IsNullOrEmpty(kind) || message["sentStatus"] is { } sent && !IsSentStatus((string)sent))
            yield break;
        // Other kinds bring objects.
        string content = message["content"] is JValue text ? (string)text : null;
        if (string.IsNullOrEmpty(content))
            yield break;
        if (kind == "QV:UserStatus" && Json.Read<PushUserStatusMsg>(content) is { } status)
            ChangeMe(status.uid, me =>
            {
                // Status 0 becomes Normal, other numbers are cast as they are. The result is
                // repeated in user_info so that both agree.
                me.accountState = status.accountState == 0 ? AccountState.Normal : (AccountState)status.accountState;
                if (me.assetInfo?.user_info != null)
                    me.assetInfo.user_info.status = (int)me.accountState;
            });
        else if (kind == "QV:UserStatusUpdate" && Json.Read<PushUserStatusUpdateMsg>(content) is { } update)
            ChangeMe(update.uid, me => me.effectItems = update.EffectStackItems);
    }

    // A message that names someone else is not about this user.
    static void ChangeMe(string uid, Action<AvatarInfo> change)
    {
        // A message with no uid counts as this user's.
        if (DataManager.GetMyAvatarInfo() is not { } me || !string.IsNullOrEmpty(uid) && uid != me.uid)
            return;
        change(me);
        // Stored before the broadcast, so that listeners can look up the changed avatar.
        DataManager.Instance.SetAvatarInfo(me);
        Messenger.Broadcast(MsgType.AvatarDataArrived, me.uid);
    }

    IEnumerator OnGroupChatImReceive(string action, JToken param, ServiceBusCaller.Result result)
    {
        yield return null;
    }
}

/*
 * Feeds UnityRedBadgeManager from outside and answers for it. Server messages arrive through
 * NativeIMManager, are unpacked in _OnHandleIMMessage and become badge updates by their name. The
 * host's question comes in over the native service and is answered from the manager's counts.
 * NewItem broadcasts only set a flag, which the next message about new items uses up. AddService
 * and RemoveService hook up and release the same three sources.
 */
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;
using static UnityRedBadgeManager;

/// <summary>Where a purchase was made.</summary>
public enum ShopForm { None, ShopSceneModuleEntry, KnapsackPanel, RoomEditPanel, FlowerEditPanel }

/// <summary>Brings the servers' news to the badges, and answers the host's question about them.</summary>
public class UnityRedBadgeService
{
    public const string ServiceName = "UnityRedBadgeService";
    public const string UpdateAction = "updateRedBadge";
    public const string ExistRedDotsInPersonalSpaceAction = "existRedDotsInPersonalSpace";

    const string BusinessMessage = "QV:ServerToUnityBusinessIMMessage";

    /// <summary>Set by a purchase within the room: its badge goes at once.</summary>
    public bool NotShowRedDot { get; private set; }

    public void AddService()
    {
        NativeManager.AddNativeService(ServiceName, _OnHandle);
        NativeIMManager.Instance.AddIMReceive(ImType.PersonalSpaceRedBadge, _OnHandleIMMessage);
        Messenger.AddListener<ShopForm>(MsgType.NewItem, OnNewItem);
    }

    public void RemoveService()
    {
        NativeManager.RemoveNativeService(ServiceName);
        // Taken away by message type alone, without naming the handler.
        NativeIMManager.Instance.RemoveIMReceive(ImType.PersonalSpaceRedBadge);
        Messenger.RemoveListener<ShopForm>(MsgType.NewItem, OnNewItem);
    }

    /// <summary>
    /// The flag is only ever switched on here, so a later purchase elsewhere doesn't undo it; the
    /// next GetSpaceNewItems message switches it off.
    /// </summary>
    void OnNewItem(ShopForm form) => NotShowRedDot |= form is ShopForm.KnapsackPanel or ShopForm.RoomEditPanel;

    IEnumerator _OnHandle(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // Only the visitor badge decides the answer, which goes out as the text "1" or "0" and not
        // as a boolean.
        if (request.action == ExistRedDotsInPersonalSpaceAction)
            result.Value = new Dictionary<string, string> { ["isExist"] = UnityRedBadgeManager.Instance.GetRedBadge(RedBadgeType.Visitor) > 0 ? "1" : "0" };
        yield return null;
    }

    IEnumerator _OnHandleIMMessage(string action, JToken param, ServiceBusCaller.Result result)
    {
        // Anything but an object of this name with a content is passed over silently. The inner
        // content is itself JSON in a string, so it is parsed a second time.
        if (param is JObject message && (string)message["objectName"] == BusinessMessage && message["content"] is { } content)
            _OnHandleUnityBusinessIMMessage((long)message["sentTime"], Json.Parse((string)content["content"]));
        yield break;
    }

    void _OnHandleUnityBusinessIMMessage(long sentTime, JToken news)
    {
        // A name that isn't listed changes nothing.
        switch ((string)news["msgName"])
        {
            case "GetSpaceNewNote":
                // The count is set to 1 and not added to, so ten messages still leave 1.
                UnityRedBadgeManager.Instance.UpdateRedBadge(RedBadgeType.Note, 1, sentTime);
                break;
            case "GetSpaceNewVisitor":
                UnityRedBadgeManager.Instance.UpdateRedBadge(RedBadgeType.Visitor, 1, sentTime);
                break;
            case "GetSpaceNewItems":
                UnityRedBadgeManager.Instance.UpdateRedBadge(RedBadgeType.PersonalSpaceNewItems, 1, sentTime);
                // The badge was already set to 1 above, so after a purchase in the room listeners
                // hear 1 and then 0. The flag covers one message: the next one leaves its badge
                // standing.
                if (!NotShowRedDot)
                    break;
                NotShowRedDot = false;
                UnityRedBadgeManager.Instance.ConsumeRedBadge(RedBadgeType.PersonalSpaceNewItems, 0);
                break;
        }
    }
}

/*
 * Turns an echo message into an ordinary load event. PlayEchoAnim reads the message and passes it
 * to PlayItem, which looks up the asset that belongs to an item, or to PlayShowoff, which works
 * out a main asset and perhaps an additive one. Both hand InputEvent a ChatEventInfo without
 * asking for immediate play. What can't be resolved is logged and dropped before it gets there.
 */
using System.Linq;
using Cfg;
using Newtonsoft.Json;

// Greetings that repeat what somebody has shown.
public partial class ChatResLoaderMgr
{
    const string EchoHead = "[ChatResLoaderMgr][PlayEchoAnim]";

    public void PlayEchoAnim(PrivateChatNet.PrivateChatAnimMsg message, bool isHistory)
    {
        try
        {
            // The pattern turns away a null message as well as one that is no echo.
            if (message is not { IsEcho: true } || message.GetEchoAnimMsg() is not { } echo)
                return;
            if (echo.IsItem)
                PlayItem(message.uid, echo.GetEchoItemId(), isHistory);
            else
                PlayShowoff(message.uid, echo.GetEchoShowoffData(), isHistory);
        }
        // The friend's side has written it.
        catch (JsonException e)
        {
            PrivateChatUtilities.LogError($"{EchoHead}{e.Message}");
        }
    }

    void PlayItem(string uid, string itemId, bool isHistory)
    {
        // If several rows name the item, the last in the dictionary's order wins.
        string asset = Conf.Get<EchoAnimDataConf>().Dic.Values.LastOrDefault(row => row.AssetId == itemId)?.IMAssetId;
        if (string.IsNullOrEmpty(asset))
        {
            PrivateChatUtilities.LogError($"{EchoHead}echoItemId is {itemId}. assetId is null.");
            return;
        }
        InputEvent(new() { userId = uid, actionType = ChatResType.EchoTogether, assetInfo = new() { assetId = asset }, isHistory = isHistory }, false);
    }

    void PlayShowoff(string uid, PrivateChatNet.EchoShowoffMsg show, bool isHistory)
    {
        bool isResident = !string.IsNullOrEmpty(show?.resident_id);
        // With resident A and preceding B, A is the main asset and B the additive. With B alone, B
        // is the main asset, and with A in both places there is no additive. A null show leaves
        // the asset null and ends below.
        string asset = isResident ? show.resident_id : show?.preceding_id;
        string additive = isResident && show.preceding_id != asset ? show.preceding_id : null;
        if (string.IsNullOrEmpty(asset))
        {
            PrivateChatUtilities.LogError(EchoHead + "assetId is null.");
            return;
        }
        var type = ChatAnimHelper.GetPrivateChatAnimType(asset);
        string node;
        switch (type)
        {
            case ChatResType.Emotional or ChatResType.Passive: node = ChatAnimHelper.GetFirstSeatNodeId(asset); break;
            case ChatResType.Pose or ChatResType.State: node = ChatActionCtrlPose.GetNodeIdForPose(asset); break;
            case ChatResType.Held: node = ChatActionCtrlHeld.GetNodeIdForHeld(asset); break;
            default:
                PrivateChatUtilities.LogError($"{EchoHead}assetType({type}) not supported.");
                return;
        }
        var (additiveType, additiveNode) = (ChatResType.None, "");
        if (!string.IsNullOrEmpty(additive))
        {
            additiveType = ChatAnimHelper.GetPrivateChatAnimType(additive);
            if (additiveType == ChatResType.Emotional)
                additiveNode = ChatAnimHelper.GetFirstSeatNodeId(additive);
            else
                PrivateChatUtilities.LogError($"{EchoHead}additiveAssetType({additiveType}) not supported.");
            // An additive of another type has no node by now, and is cleared just like one that
            // conflicts; the main asset then plays alone. The node is tested first, so IsConflict
            // isn't asked about an empty one.
            if (additiveNode == "" || AvatarAnimPlayer.IsConflict(asset, node, additive, additiveNode))
                (additive, additiveType, additiveNode) = ("", ChatResType.None, "");
        }
        InputEvent(new()
        {
            userId = uid,
            actionType = ChatResType.EchoShowoff,
            assetInfo = new() { assetId = asset },
            echoShowoffNodeId = node,
            echoShowoffAdditiveAssetId = additive ?? "",
            echoShowoffAdditiveNodeId = additiveNode,
            echoShowoffAdditiveActionType = additiveType,
            isHistory = isHistory,
        }, false);
    }
}

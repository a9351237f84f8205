using System;

/// <summary>One animation asked of one avatar.</summary>
public class ChatEventInfo
{
    /// <summary>Its place in the queue; -1 until it has one.</summary>
    public int Index = -1;

    public string userId, eventId, itemId;
    public ChatResType actionType;

    /// <summary>Its asset is the animation.</summary>
    public EquipmentInfo assetInfo;

    public string echoShowoffNodeId, echoShowoffAdditiveAssetId, echoShowoffAdditiveNodeId;
    public ChatResType echoShowoffAdditiveActionType;
    public string stateNodeId;

    /// <summary>Idling, a reaction: nothing that the user chose.</summary>
    public bool defaultAnimation;

    public float autoKillTime;
    public bool randomTime;
    public int poseIndex;

    /// <summary>Tells the friend when it begins.</summary>
    public bool needSendIm;

    public string thumbPath, actionDesc, showName;
    public int count;
    public string actionIcon, nickName, profile;

    /// <summary>Shown again from the history: once, and not as what the avatar does now.</summary>
    public bool isHistory;

    public bool forceReplay, needClearAllOthers, needSetOffset, isFromLastBase;
    public PassiveAniTrigger passiveAniTrigger;
    public string passiveGraphId, passiveNodeId;
    public bool ignoreProduce, forcePlayOnce, doNotSync;

    [Newtonsoft.Json.JsonIgnore] public Action singleAnimPlayBeginCb, singleAnimPlayEndCb;

    [Newtonsoft.Json.JsonIgnore] public string AssetId => assetInfo?.assetId;

    public static ChatEventInfo Of(string user, string asset, ChatResType type) =>
        new() { userId = user, eventId = asset, itemId = asset, actionType = type, assetInfo = new() { assetId = asset } };
}

/*
 * Builds the event that plays an automatic animation, such as idling, a greeting or the finger
 * game. ReadConfig must load the tables first; mEventData joins them into one map on first use.
 * GetEventInfo is the main path: game triggers find their row directly by id, while others pass a
 * weight check and follow the trigger's PassiveId to an animation row. That row decides whether
 * there is an event and gives its id, but the asset comes from TypeTable, the game's constant or
 * the avatar's own idle.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Cfg;

/// <summary>Turns a moment of the chat into the animation that the tables give it.</summary>
public class ChatConf : Singleton<ChatConf>
{
    public class EventData
    {
        public PassiveAniData PassiveAni;
        public PassiveAniTriggerData PassiveAniTrigger;

        /// <summary>Each choice's weight and all before it.</summary>
        public int[] IntegratedWeight;
    }

    public const int OfflineSeconds = 300;
    public const string PokeEventId = "3012";
    public const string FingerGuessAnimAssetId = "250619015628103100002810";

    const string Sleeping = "005_hd_unactive_dakeshui", Writing = "230923124012010100000110";

    /// <summary>
    /// Keys must be spelled like the members of PassiveAniTrigger, since GetEventInfo looks them up
    /// by the trigger's name. A missing key gives a null asset.
    /// </summary>
    public static readonly Dictionary<string, string> TypeTable = new()
    {
        ["FriendOfflineIdle1"] = Sleeping,
        ["FriendOfflineIdle2"] = Sleeping,
        ["Hello"] = "230923123127010100000110",
        ["Typing"] = Writing,
        ["Voicing"] = Writing,
        ["Photoing"] = "230923123648010100000110",
        ["Image"] = "002_hd_unactive_xuantu",
        ["Idle"] = "22092816275001010000012",
        ["Poke"] = "000_hd_contact_chuoyichuo",
        ["FingerGamePrepare"] = FingerGuessAnimAssetId,
    };

    TbPassiveAniData _tbPassiveAniData;
    TbPassiveAniTriggerData _tbPassiveAniTriggerData;
    Dictionary<long, EventData> _eventData;

    public void ReadConfig() => Use(
        TbPassiveAniData.Parser.ParseFrom(SchemaTool.GetDataForType(typeof(TbPassiveAniData))),
        TbPassiveAniTriggerData.Parser.ParseFrom(SchemaTool.GetDataForType(typeof(TbPassiveAniTriggerData))));

    /// <summary>
    /// Dropping the map makes the next read of mEventData build it from the new tables.
    /// </summary>
    internal void Use(TbPassiveAniData animations, TbPassiveAniTriggerData triggers) =>
        (_tbPassiveAniData, _tbPassiveAniTriggerData, _eventData) = (animations, triggers, null);

    /// <summary>Animations by their p_id and triggers by their id, in one map.</summary>
    public Dictionary<long, EventData> mEventData
    {
        get
        {
            if (_eventData != null)
                return _eventData;
            // Assigned before it is filled, because GetOrNew reads mEventData; with the field
            // still null that would recurse without end.
            _eventData = [];
            // Both tables share the keys, so an entry may have only one of its halves. Of rows
            // with the same key the last one wins.
            foreach (var row in _tbPassiveAniData?.DataList ?? [])
                GetOrNew(row.PId).PassiveAni = row;
            foreach (var row in _tbPassiveAniTriggerData?.DataList ?? [])
            {
                var entry = GetOrNew(row.Id);
                entry.PassiveAniTrigger = row;
                entry.IntegratedWeight = [row.PassiveWeight];
            }
            return _eventData;
        }
    }

    public EventData GetOrNew(long key) => mEventData.TryGetValue(key, out var entry) ? entry : mEventData[key] = new();

    public PassiveAniData GetPassiveAniDataByTriggerType(PassiveAniTrigger trigger)
    {
        if (!mEventData.TryGetValue((long)trigger, out var entry) || entry.PassiveAniTrigger == null)
            return null;
        // The draw is below the last weight. With the single weight that mEventData stores, 10
        // draws 0 to 9 and is chosen, while 0 draws 0, fails the test and gives null.
        int last = entry.IntegratedWeight[^1], drawn = last > 0 ? Random.Shared.Next(last) : 0;
        bool isChosen = entry.IntegratedWeight.Any(weight => weight > drawn);
        return isChosen ? mEventData.GetValueOrDefault(entry.PassiveAniTrigger.PassiveId)?.PassiveAni : null;
    }

    /// <summary>
    /// Matches the row's Id, not the PId that keys the map.
    /// </summary>
    public PassiveAniData GetPassiveAniDataOfFingerGuess(PassiveAniTrigger trigger) => _tbPassiveAniData?.DataList.FirstOrDefault(row => row.Id == (int)trigger);

    /// <summary>
    /// Depends on the enum's order: a member placed between these two counts as part of the game.
    /// </summary>
    public static bool IsFingerGameAnim(PassiveAniTrigger trigger) => trigger is >= PassiveAniTrigger.FingerGamePrepare and <= PassiveAniTrigger.FingerGameResult_Paper_Lose;

    public static bool IsFingerGameAnim(string assetId) => assetId == FingerGuessAnimAssetId;

    public static bool IsFingerGameResultAnim(PassiveAniTrigger trigger) => IsFingerGameAnim(trigger) && trigger != PassiveAniTrigger.FingerGamePrepare;

    /// <summary>Null when the tables have nothing for it.</summary>
    public ChatEventInfo GetEventInfo(PassiveAniTrigger trigger, string userId)
    {
        bool isGame = IsFingerGameAnim(trigger);
        var row = isGame ? GetPassiveAniDataOfFingerGuess(trigger) : GetPassiveAniDataByTriggerType(trigger);
        if (row == null)
            return null;
        // Only idling can be replaced by the avatar's own animation; without a view or a custom
        // idle the table's asset is used.
        string custom = trigger == PassiveAniTrigger.Idle ? PrivateChatViewMgr.Instance.GetAvatarView(userId)?.GetCustomIdleAnimAssetId() : null;
        string asset = isGame ? FingerGuessAnimAssetId : !string.IsNullOrEmpty(custom) ? custom : TypeTable.GetValueOrDefault(trigger.ToString());
        // Game triggers share one asset, so the graph and node ids from the row tell their
        // animations apart. Other events leave these null and the trigger None. A custom idle is
        // marked as not to be synced.
        return new()
        {
            userId = userId,
            eventId = row.Id.ToString(CultureInfo.InvariantCulture),
            actionType = trigger == PassiveAniTrigger.Idle ? ChatResType.Pose : ChatResType.Passive,
            assetInfo = new() { assetId = asset },
            // Two who wait don't move alike.
            poseIndex = trigger == PassiveAniTrigger.Idle && userId != DataManager.GetMyUid() ? 1 : 0,
            defaultAnimation = true,
            doNotSync = !string.IsNullOrEmpty(custom),
            passiveAniTrigger = isGame ? trigger : PassiveAniTrigger.None,
            passiveGraphId = isGame ? row.GraphId : null,
            passiveNodeId = isGame ? row.NodeId : null,
        };
    }
}

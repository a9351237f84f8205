/*
 * Holds the state that the parts of the quiz share, and answers questions about topics and assets
 * from EnvironmentInfo. Messages about the topic or about who asks are written into
 * joinGameRoomInfo first; only then do dialogs and the MedCreateModeChange broadcast tell of them.
 * Before the room is known, such messages are dropped. Before EnvironmentInfo is set, the lookups
 * by key give null and a topic's name is empty, but AllPaths needs it to be there.
 */
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Kivoro.Kivshow.Protobuf.GameResourcesConfig;
using Kivoro.Kivshow.Protobuf.GameRoundResult;
using Kivoro.Liveroom.Protobuf;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;
using PlacardProp = Kivoro.Base.Protobuf.GameCommon.PlacardProp;
using Show = Kivoro.Kivshow.Protobuf;
using StatusProp = Kivoro.Base.Protobuf.GameCommon.StatusProp;

namespace VoiceRooms;

/// <summary>What several parts of the quiz share.</summary>
public class MedDataMgr(MedCore core)
{
    public float TalkStart;
    public MedEnvironmentInfo EnvironmentInfo;
    public string roundId = "";

    /// <summary>What is fetched beside the server's lists.</summary>
    public readonly List<string> GameExtraAssetIDs = [];

    /// <summary>How the room stands, kept up to date.</summary>
    public Show.IMGameRoomInfo.Message joinGameRoomInfo;

    public RoomIntoInfo vRoomJoinGameResponse;
    public List<PlayerResultAITag> endAIResultInfo = [];
    public MicInfo.Response multiMicInfo;
    public List<string> GreetingKeys = [];

    /// <summary>Of who comes onto the stage, by their id: how their clothes look, and what they hold up first.</summary>
    public readonly Dictionary<string, bool> PlayerFrozenStatus = [], PlayerGlitchStatus = [];

    public readonly Dictionary<string, StatusProp> PlayerStatusPropDict = [];
    public readonly Dictionary<string, PlacardProp> PlayerPlacardPropDict = [];

    /// <summary>Key words or questions of the players' own, whichever is asked.</summary>
    public int questionKeyWordsSum;

    /// <summary>The owner has chosen what it is about.</summary>
    public void UpdateTopic(Show.IMRoomTopic.Message topicInfo)
    {
        // Without a joined room there is nothing to bring up to date, so neither the state nor a
        // dialog follows.
        if (joinGameRoomInfo is not { } room)
            return;
        (room.RoomTopic, room.QuestionCreateMode) = (topicInfo.RoomTopic, topicInfo.QuestionCreateMode);
        // The round is stored before the dialog, so whatever the dialog leads to finds the room
        // complete.
        UpdateRoomRound(topicInfo.RoomRound);
        // The topic is announced only for official questions; in the other modes it is just
        // stored.
        if (topicInfo.QuestionCreateMode.QuestionCreateMode == (int)QuestionCreateMode.Official)
            core.DialogMgr.ShowUpdateTopicDialog(topicInfo.RoomTopic);
    }

    /// <summary>The owner has chosen who asks, or somebody has written something.</summary>
    public void UpdateQuestionCreateMode(Show.IMRoomQuestionCreateMode.Message msg)
    {
        if (joinGameRoomInfo is not { } room)
            return;
        // The old mode has to be kept here, as the next line overwrites it and the comparison
        // below would otherwise find no change.
        var (before, mode) = (room.QuestionCreateMode, msg.QuestionCreateMode.QuestionCreateMode);
        (room.QuestionCreateMode, room.QuestionKeyWordsSum, room.SelfCreateQuestionsSum) = (msg.QuestionCreateMode, msg.QuestionKeyWordsSum, msg.SelfCreateQuestionsSum);
        // This comes before the broadcast, so listeners that read questionKeyWordsSum get the new
        // number.
        UpdateQuestionKeyWordsSum(mode, msg.QuestionKeyWordsSum, msg.SelfCreateQuestionsSum);
        UpdateRoomRound(msg.RoomRound);
        // Compared by content. A message that only brings new sums, say 3 questions instead of 2,
        // opens no dialog.
        if (!msg.QuestionCreateMode.Equals(before))
            core.DialogMgr.ShowQuestionCreateModeDialog(mode);
        // Sent for every message that gets here, even when the mode is the same, because the sums
        // may have changed.
        Messenger.Broadcast(MsgType.MedCreateModeChange, mode);
    }

    /// <summary>
    /// With numAi 3 and numSelf 5, the Ai mode gives 3, Self gives 5, and any other mode 0.
    /// </summary>
    public void UpdateQuestionKeyWordsSum(int questionCreateMode, int numAi, int numSelf) =>
        questionKeyWordsSum = (QuestionCreateMode)questionCreateMode switch { QuestionCreateMode.Ai => numAi, QuestionCreateMode.Self => numSelf, _ => 0 };

    /// <summary>
    /// Puts the whole round in place of the old one; does nothing before the room is known.
    /// </summary>
    public void UpdateRoomRound(RoomRoundInfo roomRoundInfo)
    {
        if (joinGameRoomInfo is { } room)
            room.PanoramicInfo.RoomRound = roomRoundInfo;
    }

    /// <summary>
    /// Empty only when there are no templates at all, since TopicOf otherwise falls back to the
    /// first.
    /// </summary>
    public string GetTopicName(RoomTopicInfo roomTopicInfo) => TopicOf(roomTopicInfo, out _) is { } found ? LanguageManager.Instance.GetStringForKey(found.TopicNameKey) : "";

    /// <param name="isOneOfSeveral">The room is about more than that.</param>
    public TopicTemplateGame TopicOf(RoomTopicInfo topic, out bool isOneOfSeveral)
    {
        var all = EnvironmentInfo?.TopicTemplateGame ?? [];
        // The types are bits. With templates 1, 2 and 4, a topic of 6 has no exact match; the
        // first that shares a bit is 2, and isOneOfSeveral is true. It is also true for a null
        // topic, which gets the first template.
        var exact = all.Find(t => t.TopicTemplateType == topic?.TopicTemplateTypes);
        isOneOfSeveral = exact == null;
        return exact ?? all.Find(t => (t.TopicTemplateType & topic?.TopicTemplateTypes) is > 0) ?? all.FirstOrDefault();
    }

    /// <summary>
    /// Null for an unknown key, which lets callers put an id of their own in its place with ??.
    /// </summary>
    public string GetAssetIdByKey(string key) => EnvironmentInfo?.GameAssetInfos.Find(a => a.AssetKey == key)?.AssetId;

    /// <summary>
    /// Unlike the id alone, this goes through GameLoading.PathOf with both the path and the id of
    /// the asset.
    /// </summary>
    public string GetAssetPathByKey(string key) => EnvironmentInfo?.GameAssetInfos.Find(a => a.AssetKey == key) is { } found ? GameLoading.PathOf(found.AssetPath, found.AssetId) : null;

    /// <summary>Everything that can be fetched.</summary>
    public List<string> AllPaths() => [.. EnvironmentInfo.GameAssetInfos.Select(static a => GameLoading.PathOf(a.AssetPath, a.AssetId))
        .Concat(EnvironmentInfo.GameSoundInfos.Select(static s => GameLoading.PathOf(s.AssetPath, s.AssetId)))
        .Concat(GameExtraAssetIDs.Select(static id => GameLoading.PathOf(null, id))).Where(static path => !string.IsNullOrEmpty(path))];
}

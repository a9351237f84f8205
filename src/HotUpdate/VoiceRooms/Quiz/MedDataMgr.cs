/*
 * Keeps the data that the quiz's parts share and answers questions about it. MedNet writes the
 * room's state, the round's id and the question count here as messages arrive, and others read
 * them. The look-ups for topics, assets and sounds search the lists in EnvironmentInfo, and cope
 * with its being null by giving null, or an empty name for a topic.
 */
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Kivoro.Base.Protobuf;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Kivoro.Kivshow.Protobuf.GameResourcesConfig;
using Kivoro.Kivshow.Protobuf.GameRoundResult;
using Kivoro.Kivshow.Protobuf.GameTurn;
using Kivoro.Liveroom.Protobuf;
using Config = Kivoro.Kivshow.Protobuf.APIGameResourcesConfig;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;
using RoomInfo = Kivoro.Kivshow.Protobuf.IMGameRoomInfo;

namespace VoiceRooms;

/// <summary>What the stage needs, as the server lists it.</summary>
public class MedEnvironmentInfo(Config.Response config)
{
    public long GameResourcesVersion { get; } = config.GameResourcesVersion;
    public long AppAssetVersion { get; } = config.AppSsetVersion;
    public long LatestGameResourcesVersion { get; } = config.LatestGameResourcesVersion;
    /// <summary>
    /// The lists are copied, so changing them leaves the server's answer as it was.
    /// </summary>
    public List<TopicTemplateGame> TopicTemplateGame { get; } = [.. config.TopicTemplates];
    /// <summary>
    /// Never null, even if the server sent none.
    /// </summary>
    public LogicShow Logic { get; } = config.LogicShow ?? new();
    public List<GameAssetInfo> GameAssetInfos { get; } = [.. config.GameAssetInfos];
    public List<GameSoundInfo> GameSoundInfos { get; } = [.. config.GameSoundInfos];
}

/// <summary>A round that is over.</summary>
public class GameEndInfo
{
    public RoomRoundInfo roomRound;
    public List<TurnPlayerAnswer> lastTurnPlayerAnswers = [];
    public GameRoundResultInfo gameRoundResultInfo;
    public List<UserInfo> userInfo = [];
    public List<PlayerResultAITag> playerResultAITags = [];
}

/// <summary>What several parts of the quiz share.</summary>
public class MedDataMgr
{
    public float TalkStart;
    public MedEnvironmentInfo EnvironmentInfo;
    /// <summary>
    /// The last round id that wasn't empty. MedNet doesn't overwrite it with an empty one, so
    /// tracking can fall back on it when a round comes without its id.
    /// </summary>
    public string roundId = "";

    /// <summary>How the room stands, kept up to date.</summary>
    public RoomInfo.Message joinGameRoomInfo;

    public RoomIntoInfo vRoomJoinGameResponse;
    public List<PlayerResultAITag> endAIResultInfo = [];
    public MicInfo.Response multiMicInfo;
    /// <summary>
    /// Empty until the server has answered the request in MedNet.InitThings, and it stays so if
    /// that fails.
    /// </summary>
    public List<string> GreetingKeys = [];

    /// <summary>Key words or questions of the players' own, whichever is asked.</summary>
    public int questionKeyWordsSum;

    /// <summary>
    /// With 5 key words and 2 own questions, Ai gives 5, Self gives 2 and any other mode 0.
    /// </summary>
    public void UpdateQuestionKeyWordsSum(int questionCreateMode, int numAi, int numSelf) =>
        questionKeyWordsSum = (QuestionCreateMode)questionCreateMode switch { QuestionCreateMode.Ai => numAi, QuestionCreateMode.Self => numSelf, _ => 0 };

    /// <summary>
    /// Since TopicOf falls back to the first template, this can be the name of a topic the room
    /// didn't choose. It is empty only when there is no template at all.
    /// </summary>
    public string GetTopicName(RoomTopicInfo roomTopicInfo) => TopicOf(roomTopicInfo, out _) is { } found ? LanguageManager.Instance.GetStringForKey(found.TopicNameKey) : "";

    /// <param name="isOneOfSeveral">The room is about more than that.</param>
    public TopicTemplateGame TopicOf(RoomTopicInfo topic, out bool isOneOfSeveral)
    {
        // Before the configuration is there the list is empty: the result is null, and
        // isOneOfSeveral is true.
        var all = EnvironmentInfo?.TopicTemplateGame ?? [];
        // The types are bit flags, and a template that matches them exactly wins. Otherwise the
        // first that shares a bit is taken: for a topic of 6 and templates 1, 2 and 4, that is 2,
        // with isOneOfSeveral true. If none shares a bit, or topic is null, the first in the list
        // stands in.
        var exact = all.Find(t => t.TopicTemplateType == topic?.TopicTemplateTypes);
        isOneOfSeveral = exact == null;
        return exact ?? all.Find(t => (t.TopicTemplateType & topic?.TopicTemplateTypes) is > 0) ?? all.FirstOrDefault();
    }

    /// <summary>What all that is told about a round begins with.</summary>
    public BusinessTrackHelper.Builder Track(string page, RoomRoundInfo round) => new BusinessTrackHelper.Builder().SetPage(page)
        .SetParam("room_id", round?.RoomId ?? "").SetParam("show_id", MedCore.CurMedMdu?.Model.CurrentShowId ?? "").SetParam("round_id", string.IsNullOrEmpty(round?.RoundId) ? roundId : round.RoundId)
        .SetParam("homeowner_user_id", vRoomJoinGameResponse?.RoomInfo?.RoomOwner ?? "");

    /// <summary>
    /// Null when the key is unknown or the configuration hasn't come yet; the two look-ups below do
    /// the same.
    /// </summary>
    public string GetAssetIdByKey(string key) => EnvironmentInfo?.GameAssetInfos.Find(a => a.AssetKey == key)?.AssetId;

    public string GetAssetPathByKey(string key) => EnvironmentInfo?.GameAssetInfos.Find(a => a.AssetKey == key) is { } found ? PathOf(found.AssetPath, found.AssetId) : null;

    public string GetSoundPathByKey(string key) => EnvironmentInfo?.GameSoundInfos.Find(a => a.SoundKey == key) is { } found ? PathOf(found.AssetPath, found.AssetId) : null;

    /// <summary>
    /// The server's own path comes first; without one, the path is worked out from the asset's id.
    /// </summary>
    static string PathOf(string path, string id) => string.IsNullOrEmpty(path) ? AssetUtility.LoadAssetItemResourcePath(id) : path;
}

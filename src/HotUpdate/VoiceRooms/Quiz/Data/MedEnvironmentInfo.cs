/*
 * Takes the server's resource configuration apart once, so that the quiz can search plain lists by
 * key or topic.
 */
using System.Collections.Generic;
using Kivoro.Kivshow.Protobuf.GameResourcesConfig;
using Config = Kivoro.Kivshow.Protobuf.APIGameResourcesConfig;

namespace VoiceRooms;

/// <summary>What the stage needs, as the server lists it.</summary>
public class MedEnvironmentInfo(Config.Response config)
{
    public long GameResourcesVersion { get; } = config.GameResourcesVersion;
    public long AppAssetVersion { get; } = config.AppSsetVersion;
    public long LatestGameResourcesVersion { get; } = config.LatestGameResourcesVersion;
    /// <summary>
    /// A list of its own: adding to it or removing from it leaves the response as it was, though
    /// the entries are the same objects.
    /// </summary>
    public List<TopicTemplateGame> TopicTemplateGame { get; } = [.. config.TopicTemplates];
    /// <summary>
    /// A message field that wasn't sent is null in protobuf; the empty object spares readers that
    /// check.
    /// </summary>
    public LogicShow Logic { get; } = config.LogicShow ?? new();
    public List<GameAssetInfo> GameAssetInfos { get; } = [.. config.GameAssetInfos];
    public List<GameSoundInfo> GameSoundInfos { get; } = [.. config.GameSoundInfos];
}

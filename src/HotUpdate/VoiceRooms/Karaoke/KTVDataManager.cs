using System.Collections.Generic;
using System.Linq;
using Kivoro.Kivkara.Protobuf.GamePanoramic;
using Kivoro.Kivkara.Protobuf.GameResourcesConfig;
using Kivoro.Liveroom.Protobuf;
using Newtonsoft.Json;
using Config = Kivoro.Kivkara.Protobuf.APIGameResourcesConfig;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;

namespace VoiceRooms;

/// <summary>A moment of what is heard: the singer, or the music beside them.</summary>
public class KTVVolumeInfo
{
    /// <summary>In hertz; 0 when nobody sings.</summary>
    public float Pitch;

    /// <summary>0 to 100.</summary>
    public float Volume;

    /// <summary>In decibels.</summary>
    public float[] SpectrumData;
}

/// <summary>A note of the song's melody, in hertz or as a number of its own.</summary>
public class PitchDataItem
{
    [JsonProperty("startTime")] public long StartTime;
    [JsonProperty("duration")] public float Duration;
    [JsonProperty("pitch")] public float Pitch;
}

public class KTVKivkaraPitchData
{
    [JsonProperty("songId")] public long SongId;
    [JsonProperty("pitchDatas")] public List<PitchDataItem> PitchDatas;
}

/// <summary>What the stage needs, as the server lists it.</summary>
public class KTVEnvironmentInfo
{
    public long GameResourcesVersion, AppAssetVersion, LatestGameResourcesVersion;
    public readonly List<GameAssetInfo> GameAssetInfos = [];
    public readonly List<GameSoundInfo> GameSoundInfos = [];
    public List<SongAccuracyLevel> SongAccuracyLevels;

    public static KTVEnvironmentInfo FromApiResponse(Config.Response response)
    {
        var info = new KTVEnvironmentInfo();
        if (response == null)
            return info;
        (info.GameResourcesVersion, info.AppAssetVersion, info.LatestGameResourcesVersion) = (response.GameResourcesVersion, response.AppSsetVersion, response.LatestGameResourcesVersion);
        info.SongAccuracyLevels = [.. response.SongAccuracyLevels];
        info.GameAssetInfos.AddRange(response.GameAssetInfos);
        info.GameSoundInfos.AddRange(response.GameSoundInfos);
        return info;
    }
}

/// <summary>What several parts of the karaoke share.</summary>
public class KTVDataManager
{
    public RoomIntoInfo roomIntoInfo;
    public MicInfo.Response multiMicInfo;
    public PanoramicInfo panoramicInfo;
    public int CurrentIMMessageDataCode = -1;

    /// <summary>The melody of the song that is sung.</summary>
    public KTVKivkaraPitchData CurrentKivkaraPitchData;

    public KTVEnvironmentInfo EnvironmentInfo;
    public List<string> GreetingKeys = [];
    public List<SongChorusInfo> listSongChorusInfo;

    /// <summary>The same for everybody in the room, so that all see the same dance.</summary>
    public int effectSeed;

    public float curAccuracyScore;

    /// <summary>The chorus that the server has on record for a song under way; -1 for none.</summary>
    public int curChorusId = -1;

    /// <summary>Null when no level has that score.</summary>
    public SongAccuracyLevel GetAccuracyLevel(float score) => EnvironmentInfo?.SongAccuracyLevels?.Find(level => level.MinLimit <= score && score <= level.MaxLimit);

    public bool IsRoomOwner(string uid) => panoramicInfo?.RoomBaseInfo is { } room && room.HostUid == uid;

    /// <summary>Null for a key that nobody has listed.</summary>
    public string GetAssetPathByKey(string key) => EnvironmentInfo?.GameAssetInfos.Find(a => a.AssetKey == key) is { } found ? GameLoading.PathOf(found.AssetPath, found.AssetId) : null;

    /// <summary>Everything on the server's lists that can be fetched.</summary>
    public List<string> AllPaths() => EnvironmentInfo == null ? [] : [.. EnvironmentInfo.GameAssetInfos.Select(static a => GameLoading.PathOf(a.AssetPath, a.AssetId))
        .Concat(EnvironmentInfo.GameSoundInfos.Select(static s => GameLoading.PathOf(s.AssetPath, s.AssetId))).Where(static path => !string.IsNullOrEmpty(path))];
}

using System.Collections.Generic;
using Kivoro.Ludogame.Protobuf.APIGameResourcesConfig;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

/// <summary>What the board game is made of, as the server says: spaces, props, models, sounds, and how long things take.</summary>
public class LudoEnvironmentInfo
{
    public long GameResourcesVersion, AppSssetVersion;
    public Logic Logic = new();
    public List<EpicMoment> EpicMoments = [];
    public List<Event> Events = [];
    public GameBoard GameBoard = new();
    public Prop Prop = new();
    public List<GameAssetInfo> GameAssetInfos = [];
    public List<GameSoundInfo> GameSoundInfos = [];
    public List<LoadTipInfo> LoadingTags = [];
    public GameLogicShow GameLogicShow = new();

    public static LudoEnvironmentInfo Of(Response told) => new()
    {
        GameResourcesVersion = told.GameResourcesVersion, AppSssetVersion = told.AppSssetVersion, Logic = told.Logic ?? new(), EpicMoments = [.. told.EpicMoments], Events = [.. told.Events],
        GameBoard = told.GameBoard ?? new(), Prop = told.Prop ?? new(), GameAssetInfos = [.. told.GameAssetInfos], GameSoundInfos = [.. told.GameSoundInfos],
        LoadingTags = [.. told.LoadIngTags], GameLogicShow = told.LogicShow ?? new(),
    };

    /// <summary>The template of a thing by its key; empty when there is none.</summary>
    public string PathOf(string key)
    {
        var found = GameAssetInfos.Find(a => a.AssetKey == key);
        return found == null ? "" : found.AssetPath is { Length: > 0 } path ? path : AssetUtility.LoadAssetItemResourcePath(found.AssetId);
    }

    public string AssetIdOf(string key) => GameAssetInfos.Find(a => a.AssetKey == key)?.AssetId ?? "";
}

/// <summary>What one may take along, before the first throw.</summary>
public class LudoPreparePropModel
{
    /// <summary>One comes into the middle of it.</summary>
    public bool IsReconnectEntry;

    /// <summary>To choose in, and for what the screen shows before that.</summary>
    public int ChosePropCountDownSeconds, NewRoundAssetSeconds;

    public List<int> PropIdList = [];
    public List<PlayerChosePropInfo> HaveBeenChosenPropInfoList = [];
    public bool IsAllChosenProp;
}

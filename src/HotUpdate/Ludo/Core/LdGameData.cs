using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

/// <summary>A seat is a colour.</summary>
public enum FlyingColor { None = -1, Red, Green, Blue, Yellow }

/// <summary>The round as the server told it last, and what one asks about it.</summary>
public class LdGameData
{
    /// <summary>Who plays, where they stand, what lies about.</summary>
    public PanoramicInfo panoramicInfo = new() { GameRoomTurnInfo = new() };

    /// <summary>The cards of those who play.</summary>
    public readonly List<UserInfo> l_roomPlayerInfos = [];

    public LudoEnvironmentInfo Environment = new();
    public int turnPlayerSeat, CountdownSeconds = 30;

    /// <summary>What happened up to this turn is in the state already: it isn't shown again.</summary>
    public long nReconnectBeginTurnId = -1;

    /// <summary>The turn in which one has used a prop last: one in each.</summary>
    public long PropUsedIn = -1;

    /// <summary>Somebody is on the last way home.</summary>
    public bool isFinalLane;

    /// <param name="users">Without any, the cards stay.</param>
    public void SetPanoramicData(PanoramicInfo info, IReadOnlyCollection<UserInfo> users = null)
    {
        if (info == null)
            return;
        panoramicInfo = info.Clone();
        panoramicInfo.GameRoomTurnInfo ??= new();
        if (users is not { Count: > 0 })
            return;
        l_roomPlayerInfos.Clear();
        l_roomPlayerInfos.AddRange(users);
    }

    public PlayerInfo GetPlayerInfo(int seat) => panoramicInfo.PlayerInfos.FirstOrDefault(p => p.PlayerSeat == seat);

    public PlayerInfo GetMyPlayerInfo() => panoramicInfo.PlayerInfos.FirstOrDefault(p => p.Uid == DataManager.GetMyUid());

    public bool IsMe(int seat) => GetPlayerInfo(seat) is { } player && player.Uid == DataManager.GetMyUid();

    /// <summary>-1 for nobody.</summary>
    public int GetSeat(string uid) => panoramicInfo.PlayerInfos.FirstOrDefault(p => p.Uid == uid)?.PlayerSeat ?? -1;

    public UserInfo GetUser(int seat) => GetPlayerInfo(seat) is { } player ? l_roomPlayerInfos.Find(u => u.Uid == player.Uid) : null;

    public PropItem GetItemData(int prop) => Environment.Prop.Item.FirstOrDefault(i => i.PropId == prop);

    public string GetPropPath(int prop) => GetItemData(prop)?.Asset is { Length: > 0 } asset ? AssetUtility.LoadAssetItemResourcePath(asset) : "";

    /// <summary>How many a prop is meant for.</summary>
    public int ItemSelectNum(int prop) => SkillOf(prop)?.TargetNum ?? 1;

    PropSkill SkillOf(int prop) => GetItemData(prop) is { } item ? Environment.Prop.Skill.FirstOrDefault(s => s.SkillId.ToString() == item.SkillId) : null;

    /// <summary>Whom the one on turn may choose for it, by seat.</summary>
    public List<int> GetPropPlayerList(int prop) => [.. panoramicInfo.PlayerInfos.Select(p => p.PlayerSeat).Where(seat => ItemCanSelect(prop, seat)).Order()];

    public bool ItemCanSelect(int prop, int seat)
    {
        if (SkillOf(prop) is not { } skill || GetPlayerInfo(seat) is not { } target || seat == turnPlayerSeat && skill.TargetType != "all")
            return false;
        var told = Environment.GameBoard.LogicBoardSpaces.FirstOrDefault(s => s.SpaceId == target.PlayerSpaceId);
        var space = told == null ? null : new LdMapCom(told);
        var any = Split(skill.ConditionsOr);
        return space != null && Split(skill.ConditionsAnd).All(Holds) && (any.Length == 0 || any.Any(Holds));

        bool Holds(string condition) => condition switch
        {
            "target_is_outline" => space.is_outline,
            "target_is_inline" => space.is_inline,
            "target_has_item" => CountOf(target) > 0,
            _ => false,
        };
    }

    static string[] Split(string conditions) => conditions.Split(';', StringSplitOptions.RemoveEmptyEntries);

    public static int CountOf(PlayerInfo player) => player?.PlayerPropInfos.Sum(p => p.PropCount) ?? 0;
}

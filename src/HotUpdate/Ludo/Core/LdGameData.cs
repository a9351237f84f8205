using System.Collections.Generic;
using System.Linq;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

/// <summary>A seat is a colour.</summary>
public enum FlyingColor { None = -1, Red, Green, Blue, Yellow }

/// <summary>Where a pawn is: at home, at the first space, or on its way.</summary>
public enum FlyingPlayerState { notReady, ready, flying }

/// <summary>The round as the server told it last, and what one asks about it.</summary>
public class LdGameData(LdCore core)
{
    /// <summary>Whoever has found something, or only that somebody has something else now.</summary>
    /// <param name="StepOnPropPlayerSeatIndex">-1 for nobody.</param>
    public record LdPropGetInfo(LdPlayerInfo PlayerInfo, int StepOnPropPlayerSeatIndex = -1, int StepOnPropId = -1);

    public readonly LdPanoramicInfo panoramicInfo = new();

    public int turnPlayerSeat, turnSource, CountdownSeconds = 30;

    /// <summary>What happened up to this turn is in the state already: it isn't shown again.</summary>
    public long nReconnectBeginTurnId = -1;

    public LudoPreparePropModel LudoPreparePropModel { get; set; } = new();

    /// <summary>Somebody is on the last way home.</summary>
    public bool isFinalLane;

    LudoEnvironmentInfo Environment => core.LudoMdu?.Model.LudoEnvironmentInfo;

    /// <param name="users">Without any, the cards stay.</param>
    public void SetPanoramicData(PanoramicInfo info, IReadOnlyCollection<UserInfo> users = null) => panoramicInfo.SetData(info, users);

    public LdPlayerInfo GetPlayerInfo(int seat) => panoramicInfo.listPlayerInfo.Find(p => p.PlayerSeatIndex == seat);

    public LdPlayerInfo GetCurPlayerInfo() => GetPlayerInfo(turnPlayerSeat);

    public LdPlayerInfo GetMyPlayerInfo() => panoramicInfo.listPlayerInfo.Find(p => DataManager.IsMe(p.Uid));

    public bool IsMe(int seat) => GetPlayerInfo(seat) is { } player && DataManager.IsMe(player.Uid);

    public bool IsMyTurn => IsMe(turnPlayerSeat);

    public string GetUid(int seat) => GetPlayerInfo(seat)?.Uid;

    /// <summary>0 for somebody who doesn't play.</summary>
    public int GetSeat(string uid) => panoramicInfo.listPlayerInfo.Find(p => p.Uid == uid)?.PlayerSeatIndex ?? 0;

    /// <summary>The card of who sits there.</summary>
    public LdRoomUserInfo GetUser(int seat) => GetUid(seat) is { } uid ? panoramicInfo.l_roomPlayerInfos.Find(u => u.Uid == uid) : null;

    /// <summary>Null for what isn't listed.</summary>
    public string GetAssetId(string key) => Environment?.AssetIdOf(key) is { Length: > 0 } asset ? asset : null;

    /// <summary>Null for what isn't listed.</summary>
    public string GetAssetPath(string key) => Environment?.PathOf(key) is { Length: > 0 } path ? path : null;

    public PropItem GetItemData(int prop) => Environment?.Prop.Item.FirstOrDefault(i => i.PropId == prop);

    public PropSkill GetSkillData(int skill) => Environment?.Prop.Skill.FirstOrDefault(s => s.SkillId == skill);

    /// <summary>Its model's path; null without one.</summary>
    public string GetPropAssetId(int prop) => GetItemData(prop)?.Asset is { Length: > 0 } asset ? AssetUtility.LoadAssetItemResourcePath(asset) : null;

    /// <summary>0 for what does nothing.</summary>
    int SkillOf(int prop) => int.TryParse(GetItemData(prop)?.SkillId, out int skill) ? skill : 0;

    /// <summary>How many a prop is meant for.</summary>
    public int ItemSelectNum(int prop) => SkillOf(prop) is not 0 and var skill ? core.SkillMgr.GetOrCreateSkill(skill)?.SkillData.targetNum ?? (prop == LdSkillMgr.Swap ? 2 : 1) : 1;

    /// <summary>Whom the one on turn may choose for it, by seat.</summary>
    public List<int> GetPropPlayerList(int prop) => [.. Enumerable.Range(0, LdCore.Seats).Where(seat => ItemCanSelect(prop, seat))];

    /// <summary>A skill that nobody knows works on everybody: the referee has the last word.</summary>
    public bool ItemCanSelect(int prop, int seat) => SkillOf(prop) is not 0 and var skill && core.SkillMgr.GetOrCreateSkill(skill)?.CanSelect(seat) != false;
}

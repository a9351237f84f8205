using System.Collections.Generic;
using System.Linq;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameRoundResult;
using Ludo = Kivoro.Ludogame.Protobuf;

namespace KivoroGame;

// How it ended. Players are counted from 1, in the order in which the result names them.
public partial class LudoGameSettlementNode
{
    static readonly string[] avatarAnimKey = ["anim_rank_01", "anim_rank_02", "anim_rank_03", "anim_rank_04"];

    readonly HashSet<string> _meLikeList = [], _likeMeList = [];

    /// <summary>Those whom the stage has a place for.</summary>
    List<PlayerRoundResult> players = [];

    List<UserInfo> UserInfo = [];

    public RoomTurnInfo RoomTurnInfo { get; private set; }
    public GameRoundResultInfo GameRoundResultInfo { get; private set; }

    List<int> EpicMomentTypes => [.. GameRoundResultInfo.EpicMoments.Select(m => m.Type)];

    void ReadResult()
    {
        (GameRoundResultInfo, RoomTurnInfo, UserInfo) = (Extra<GameRoundResultInfo>("GameRoundResultInfo"), Extra<RoomTurnInfo>("RoomTurnInfo"), Extra<List<UserInfo>>("UserInfo") ?? []);
        players = [.. (GameRoundResultInfo?.PlayerRoundResults ?? []).Where(p => p.Rank is >= 1 and <= LdCore.Seats && UserInfo.Exists(u => u.Uid == p.PlayerUid))];
    }

    Ludo.IMGameRoundResult.Message ToMessage() => new() { RoomTurnInfo = RoomTurnInfo, GameRoundResultInfo = GameRoundResultInfo, UserInfo = { UserInfo } };

    /// <summary>Whoever didn't play likes nobody yet.</summary>
    void FillLikeLists()
    {
        if (IndexOf(DataManager.GetMyUid()) is not (> 0 and var me))
            return;
        _likeMeList.UnionWith(GetLikeSomeOneList(me));
        _meLikeList.UnionWith(GetMeLikeList());
    }

    /// <summary>0 for somebody who didn't play.</summary>
    int IndexOf(string uid) => players.FindIndex(p => p.PlayerUid == uid) + 1;

    UserInfo UserOf(string uid) => UserInfo.Find(user => user.Uid == uid);

    public int GetPlayerNum() => players.Count;

    public string GetUserUid(int index) => players[index - 1].PlayerUid;

    public bool IsMyUid(int index) => DataManager.IsMe(GetUserUid(index));

    public int GetPlayerSlot(int index) => players[index - 1].PlayerSeat;

    public int GetPlayerRank(int index) => players[index - 1].Rank;

    /// <summary>1 for somebody whom the user follows.</summary>
    public int GetFollowStatus(int index) => players[index - 1].FollowStatus;

    public string GetUserName(int index) => GetUserNameByUid(GetUserUid(index));

    public string GetUserNameByUid(string uid)
    {
        if (UserOf(uid) is { } user)
            return user.NickName;
        YLog.Warning($"GetUserNameByUid Error! uid = {uid} not found!");
        return "";
    }

    /// <summary>What they are called for how they played; empty for nothing.</summary>
    public PlayerGameStatsTitle GetPlayerGameStatsTitle(int index) => GameRoundResultInfo.PlayerGameStatsTitles.FirstOrDefault(one => one.Uid == GetUserUid(index)) ?? new();

    /// <summary>Whom that names; null for nobody.</summary>
    public string GetSpecialName(int index) => GetPlayerGameStatsTitle(index).StatsTitleLinkUid is { Length: > 0 } uid ? GetUserNameByUid(uid) : null;

    public bool IsPrivacy(int index) => UserOf(GetUserUid(index)) is { IsPrivate: true };

    public bool IsBot(int index) => UserOf(GetUserUid(index)) is { IsBot: true };

    /// <summary>Somebody has met the others here.</summary>
    public bool IsMatchEnter() => players.Exists(p => p.MatchEnter);

    public string GetFirstRankVfxPath() => LudoMdu.Model.LudoEnvironmentInfo.PathOf("vfx_boom_01");

    /// <summary>How somebody of that rank takes it.</summary>
    public string GetAnimAssetId(int rank) => LudoMdu.Model.LudoEnvironmentInfo.AssetIdOf(avatarAnimKey[rank - 1]);

    /// <summary>Without clothes of their own they would wear the user's.</summary>
    public Equipments GetEquipments(string uid) => CompressUtility.GetEquipments(UserOf(uid)?.DressDataGzip, uid) ?? new();

    /// <summary>Who liked them when the result came.</summary>
    public List<string> GetLikeSomeOneList(int index) => [.. GameRoundResultInfo.PlayerLikeMap.Where(one => one.Value.Uid.Contains(GetUserUid(index))).Select(one => one.Key)];

    public List<string> GetMeLikeList() => GameRoundResultInfo.PlayerLikeMap.TryGetValue(DataManager.GetMyUid(), out var mine) ? [.. mine.Uid] : [];

    public bool IsMeLikeSomeOne(int index) => GetMeLikeList().Contains(GetUserUid(index));

    public bool IsLikeEachOther(int index) => GetUserUid(index) is var uid && _meLikeList.Contains(uid) && _likeMeList.Contains(uid);

    public bool GetVoiceState() => LudoMdu.CtrlGroup.SoundCtrl.IsPlayMusic;

    /// <returns>Whether there is music from now on.</returns>
    public bool SetVoiceState() => LudoMdu.CtrlGroup.SoundCtrl.IsPlayMusic = !GetVoiceState();

    /// <summary>The server has it now.</summary>
    public void ChangeMeLikeList(string uid, bool isLike)
    {
        if (DataManager.IsMe(uid))
            return;
        if (isLike)
            _meLikeList.Add(uid);
        else
            _meLikeList.Remove(uid);
    }
}

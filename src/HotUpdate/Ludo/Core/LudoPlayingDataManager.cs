using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

/// <summary>What the panels of a running round share: who plays, by seat, and what one is about to use on whom.</summary>
public static class LudoPlayingDataManager
{
    /// <summary>Which panel somebody's new thing flies from.</summary>
    public enum EPropGetFrom { LudoGamePreparePropPanel = 1, LudoGamePlayingPanel }

    /// <summary>One of those who play.</summary>
    public class AvatarProfileMemberModel
    {
        public LdRoomUserInfo UserInfo;
        public LdPlayerInfo PlayerInfo;

        /// <summary>What shows them on the panel; null while nothing does.</summary>
        public ProfileAvatarItemSample MonoItem;

        public bool IsMe => DataManager.IsMe(UserInfo.Uid);
    }

    static readonly List<AvatarProfileMemberModel> AllMembersList = [];

    static LudoPlayingDataManager() => TestReset.Register(ClearAllMembersList);

    /// <summary>What one is about to use; null for nothing.</summary>
    public static PropItem CurGamePlayingPropItem { get; set; }

    public static bool IsAllPlayerChoseProp { get; set; } = true;

    /// <summary>-1 without a round.</summary>
    public static int MyPlayerSeatInGamePlaying { get; private set; } = -1;

    /// <summary>When the round began, in the game's time.</summary>
    public static double StartTimeOfIMNewRound { get; set; }

    /// <summary>Whom one has chosen, the oldest choice first.</summary>
    public static List<int> TargetPlayerSeats { get; } = [];

    public static IReadOnlyList<AvatarProfileMemberModel> GetAllMembersList()
    {
        if (AllMembersList.Count == 0)
            FillAllMembersList();
        return AllMembersList;
    }

    public static IReadOnlyList<AvatarProfileMemberModel> TargetPlayerMembersList => [.. TargetPlayerSeats.Select(seat => GetAllMembersList().FirstOrDefault(m => m.PlayerInfo.PlayerSeatIndex == seat)).Where(m => m != null)];

    /// <summary>Null for somebody who only watches.</summary>
    public static LdPlayerInfo GetPlayerInfoByUserInfo(LdRoomUserInfo user) => LdCore.CurGameData.panoramicInfo.listPlayerInfo.Find(p => p.Uid == user.Uid);

    public static LdRoomUserInfo GetUserInfoByPlayerInfo(LdPlayerInfo player) => LdCore.CurGameData.panoramicInfo.l_roomPlayerInfos.Find(u => u.Uid == player.Uid);

    /// <summary>As the round has them by now.</summary>
    public static void FillAllMembersList()
    {
        var data = LdCore.CurGameData;
        AllMembersList.Clear();
        foreach (var player in data.panoramicInfo.listPlayerInfo.OrderBy(p => p.PlayerSeatIndex))
            if (GetUserInfoByPlayerInfo(player) is { } user)
                AllMembersList.Add(new() { UserInfo = user, PlayerInfo = player });
            else
                YLog.Error("GetPlayerInfoByUserInfo is null! userInfo.Uid=" + player.Uid);
        MyPlayerSeatInGamePlaying = data.GetMyPlayerInfo()?.PlayerSeatIndex ?? -1;
    }

    public static void ClearAllMembersList()
    {
        AllMembersList.Clear();
        TargetPlayerSeats.Clear();
        (CurGamePlayingPropItem, IsAllPlayerChoseProp, MyPlayerSeatInGamePlaying) = (null, true, -1);
    }
}

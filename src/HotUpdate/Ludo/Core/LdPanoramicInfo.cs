/*
 * Turns the server's protobuf picture of a round into plain objects that the game reads and partly
 * changes. SetData rebuilds turn, players and props from one message, and replaces the cards only
 * when users come with it. Players and cards are separate lists that belong together by Uid, which
 * is how LudoPlayingDataManager pairs them. Item counts and controlMode can change in place, but
 * only until the next SetData puts new objects there.
 */
using System.Collections.Generic;
using System.Linq;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;

namespace KivoroGame;

/// <summary>All of a round at one moment: who plays, where they stand, what lies about.</summary>
public class LdPanoramicInfo
{
    public GameTurnState gameTurnState;
    public GamePhase gamePhase;
    public LdRoomTurnInfo roomTurnInfo = new();
    public List<LdPlayerInfo> listPlayerInfo = [];
    public List<LdPropInfo> listPropInfo = [];

    /// <summary>The cards of those who play.</summary>
    public List<LdRoomUserInfo> l_roomPlayerInfos = [];

    /// <param name="users">Without any, the cards stay.</param>
    public void SetData(PanoramicInfo told, IReadOnlyCollection<UserInfo> users)
    {
        (gameTurnState, gamePhase) = ((GameTurnState)told.GameTurnState, (GamePhase)told.GamePhase);
        roomTurnInfo = new(told.GameRoomTurnInfo);
        // New objects each time: what AddItem has counted gives way to the server's counts.
        // Whoever keeps an LdPlayerInfo, such as the cached members of LudoPlayingDataManager,
        // holds the old one until FillAllMembersList runs again.
        listPlayerInfo = [.. told.PlayerInfos.Select(p => new LdPlayerInfo(p))];
        listPropInfo = [.. told.PropInfos.Select(p => new LdPropInfo(p.PropId, p.SpaceId, (PropCreateMode)p.CreateMode))];
        if (users is { Count: > 0 })
            SetRoomPlayerInfos(users);
    }

    public void SetRoomPlayerInfos(IEnumerable<UserInfo> users) => l_roomPlayerInfos = [.. users.Select(u => new LdRoomUserInfo(u))];
}

/// <summary>Which turn of which round it is.</summary>
public class LdRoomTurnInfo(RoomTurnInfo told = null)
{
    public readonly int gameId = told?.GameId ?? 0;
    public readonly string roomId = told?.RoomId ?? "", roundId = told?.RoundId ?? "";
    public readonly long turnId = told?.TurnId ?? 0;

    /// <summary>
    /// Works for an instance built without a message too, because roomId and roundId are never
    /// null; protobuf's string setters throw on null.
    /// </summary>
    public RoomTurnInfo ToPbData() => new() { GameId = gameId, RoomId = roomId, RoundId = roundId, TurnId = turnId };
}

/// <summary>Something that lies on a space.</summary>
public record LdPropInfo(long propId, int spaceId, PropCreateMode createMode);

/// <summary>Something in somebody's pocket.</summary>
public class LdPlayerPropInfo
{
    public long propId;
    public int propCount;
}

/// <summary>One of those who play.</summary>
public class LdPlayerInfo(PlayerInfo told)
{
    public readonly FlyingColor playerSeat = (FlyingColor)told.PlayerSeat;
    public readonly string Uid = told.Uid;
    public readonly PlayerOnLine online = (PlayerOnLine)told.Online;
    public readonly bool isBot = told.IsBot;
    public readonly FlyingPlayerState flyingState = (FlyingPlayerState)told.FlyingState;
    public readonly int playerSpaceId = told.PlayerSpaceId;

    /// <summary>Who sleeps, or has gone: their pawn goes by itself.</summary>
    public MoveControllMode controlMode = (MoveControllMode)told.ControlMode;

    public readonly List<LdPlayerPropInfo> listPlayerPropInfo = [.. told.PlayerPropInfos.Select(p => new LdPlayerPropInfo { propId = p.PropId, propCount = p.PropCount })];

    public int PlayerSeatIndex => (int)playerSeat;

    /// <summary>
    /// Pieces, not kinds: two of one prop and one of another make 3.
    /// </summary>
    public int HasPropNum => listPlayerPropInfo.Sum(p => p.propCount);

    public int GetItemNum(int prop) => listPlayerPropInfo.Find(p => p.propId == prop)?.propCount ?? 0;

    public void AddItem(int prop)
    {
        // One entry for each prop: the first piece adds it with 1, the second makes it 2.
        // GetItemNum reads just the first entry it finds, so a second entry for the same prop
        // would not be counted there.
        if (listPlayerPropInfo.Find(p => p.propId == prop) is { } held)
            held.propCount++;
        else
            listPlayerPropInfo.Add(new() { propId = prop, propCount = 1 });
    }
}

/// <summary>The card of one of those who play.</summary>
public class LdRoomUserInfo(UserInfo told)
{
    const float Widest = 16, Narrow = .5f;
    const int MostIdeographs = 8;

    public readonly string Uid = told.Uid, NickName = told.NickName, Profile = told.Profile, DressDataGzip = told.DressDataGzip;
    public readonly bool IsBot = told.IsBot, IsPrivate = told.IsPrivate, isFrozen = Has(told, "frozen"), isGlitch = Has(told, "glitch");
    public readonly int VipType = told.VipType;

    /// <summary>
    /// The first effect of that name decides, and it is on only with State 1; no such effect means
    /// off.
    /// </summary>
    static bool Has(UserInfo told, string effect) => told.EffectStacks.FirstOrDefault(e => e.Name == effect) is { State: 1 };

    public string NickNameBySplit => SplitNickName(NickName);

    /// <summary>As much of a name as fits beside others; half of them are twice as wide.</summary>
    public static string SplitNickName(string name)
    {
        if (string.IsNullOrEmpty(name))
            return "";
        float width = 0;
        int ideographs = 0;
        for (int i = 0; i < name.Length; i++)
        {
            Add(name[i], 1);
            if (!IsTooLong())
                continue;
            // Goes back from the character that broke a limit until the count fits. 32 Latin
            // letters are 16 wide and stay whole; the 33rd makes 16.5, so 31 letters and the dots
            // remain. Nine ideographs break the other limit and leave seven.
            int cut = i;
            for (; cut > 0 && IsTooLong(); cut--)
                Add(name[cut - 1], -1);
            // Half an emoji is nothing.
            return name[..(cut > 0 && char.IsLowSurrogate(name[cut]) ? cut - 1 : cut)] + "...";
        }
        return name;

        bool IsTooLong() => width > Widest || ideographs > MostIdeographs;

        void Add(char c, int sign)
        {
            // Anything outside this range counts as Narrow, kana and hangul included. An emoji of
            // two surrogates adds .5 twice, so it is as wide as one ideograph.
            bool isIdeograph = c is >= '\u4E00' and <= '\u9FFF';
            width += sign * (isIdeograph ? 1 : Narrow);
            ideographs += isIdeograph ? sign : 0;
        }
    }
}

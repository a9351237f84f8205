/*
 * Holds what the server has told of the room: the resource configuration, the last full room
 * message and a record for each seat. SetRoomInfo refills the records from a full message, while
 * the HandlePlayer methods change single seats between two such messages. Records are changed in
 * place, because the seats in the scene hold the same objects and would miss a new one. The seat
 * layout is found on first use, from the room's own template or else from the configuration, and
 * then kept.
 */
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Base.Protobuf.GameCommon;
using Kivoro.Kivchat.Protobuf.GameResourcesConfig;
using Kivoro.Liveroom.Protobuf;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;
using PlayerInfo = Kivoro.Kivchat.Protobuf.GamePanoramic.PlayerInfo;
using ResourcesConfig = Kivoro.Kivchat.Protobuf.APIGameResourcesConfig;
using RoomInfo = Kivoro.Kivchat.Protobuf.IMGameRoomInfo;
using SeatUpdate = Kivoro.Kivchat.Protobuf.IMPlayerSeatUpdate;

namespace VoiceRooms;

/// <summary>Who is on a seat, and what they hold. Without a user it is free.</summary>
public class SeatUserData(uint seat)
{
    public uint SeatNum { get; } = seat;
    public UserInfo UserInfo { get; set; }
    public bool IsRoomHost { get; set; }
    /// <summary>
    /// The number belongs to the record and stays when people move; Replace copies only the person
    /// and what they hold.
    /// </summary>
    public PlayerInfo PlayerInfo { get; } = new() { PlayerSeat = (int)seat };

    /// <summary>
    /// Leaves no user, no host, an empty uid and no props.
    /// </summary>
    public void Clear() => Replace(null);

    /// <summary>Somebody else sits here, with all they hold.</summary>
    public SeatUserData Replace(SeatUserData other)
    {
        (UserInfo, IsRoomHost) = (other?.UserInfo, other?.IsRoomHost == true);
        // Protobuf text fields throw on null, so a free seat has an empty uid.
        PlayerInfo.PlayerUid = UserInfo?.Uid ?? "";
        SetPropData(other?.PlayerInfo.StatusProp, other?.PlayerInfo.PlacardProp);
        return this;
    }

    /// <summary>
    /// Sets both at once, so a null takes that prop away. Callers use this to let a new status
    /// remove the placard and the other way round.
    /// </summary>
    public void SetPropData(StatusProp status, PlacardProp placard) => (PlayerInfo.StatusProp, PlayerInfo.PlacardProp) = (status, placard);
}

/// <summary>All that is known of the room.</summary>
public class GeneralRoomModel
{
    TopicTemplate usedTopicTemplate;
    GeneralRoomMdu generalRoomMdu;

    public ResourcesConfig.Response APIGameResourcesConfigData;
    public MicInfo.Response MultiMicInfo;
    public RoomInfo.Message IMGameRoomInfoMsg;
    public readonly Dictionary<string, UserInfo> UserInfoDict = [];

    /// <summary>By the seat's number. The seats in the scene hold the same records.</summary>
    public readonly Dictionary<uint, SeatUserData> SeatUserDataDict = [];

    public List<string> GreetingKeys = [];

    /// <summary>Of the sample room only.</summary>
    public readonly List<TemplatePlayerSeatItem> MicrophoneSeatDatas = [];
    public readonly List<SeatUserData> MicrophoneUserDatas = [];

    /// <summary>Which of the idle animations came last, whoever it was.</summary>
    public int randomIdleIndex;

    public string GeneralRoomJsonParams { get; set; }

    /// <summary>How all stands has been told once.</summary>
    public bool IsGameRoomReady { get; set; }

    public int GeneralRoomGameId => VoiceRoomConst.GeneralRoomGameId;
    /// <summary>
    /// Null until a room message with its round has come; requests that need the room have to check
    /// for that.
    /// </summary>
    public string GeneralRoomId => IMGameRoomInfoMsg?.PanoramicInfo?.RoomRound?.RoomId;
    public string RoomHostUid => IMGameRoomInfoMsg?.PanoramicInfo?.RoomBaseInfo?.HostUid;

    /// <summary>Where the seats are. It stays for as long as the room is open.</summary>
    public TopicTemplate UsedTopicTemplate => usedTopicTemplate ??= OfRoom ?? APIGameResourcesConfigData?.TopicTemplates.FirstOrDefault(t => t.TopicTemplateId == TemplateId);

    /// <summary>
    /// 0 while no topic is known. If no template fits, UsedTopicTemplate stays null and isn't kept,
    /// so the next read searches again.
    /// </summary>
    int TemplateId => IMGameRoomInfoMsg?.PanoramicInfo?.RoomTopicInfo?.TopicTemplateId ?? 0;

    /// <summary>
    /// The template that came with entering the room. It goes before the configuration, and null
    /// lets the configuration decide.
    /// </summary>
    TopicTemplate OfRoom
    {
        get
        {
            if (generalRoomMdu.VoiceRoomMdu?.Model.EnterParams?.RoomBaseInfo?.RoomExt is not { } extension)
                return null;
            try
            {
                // Empty bytes are valid protobuf and give a message without a template, which also
                // leads to the configuration.
                return TopicTemplateInfo.Parser.ParseFrom(extension.TempBytes).TopicTemplate;
            }
            catch (InvalidProtocolBufferException e)
            {
                // Unreadable bytes are logged and then treated like a missing template, so the
                // room can still open.
                YLog.Error(e, "The room's template can't be read");
                return null;
            }
        }
    }

    /// <summary>
    /// Must run before the layout is read, since OfRoom goes through generalRoomMdu without a
    /// check.
    /// </summary>
    public void Init(GeneralRoomMdu mdu)
    {
        generalRoomMdu = mdu;
        SeatUserDataDict.Clear();
        UserInfoDict.Clear();
        IsGameRoomReady = false;
    }

    public void Dispose() => SeatUserDataDict.Clear();

    public void SetConfigData(ResourcesConfig.Response config) => APIGameResourcesConfigData = config;

    public void SetRoomIntoInfo(RoomIntoInfo info) { }

    public void SetRoomInfo(RoomInfo.Message message)
    {
        IMGameRoomInfoMsg = message;
        // Only logged: the refresh below returns early without the panoramic info, and the seats
        // keep what they had.
        if (message?.PanoramicInfo == null)
            YLog.Error($"Room info exception : IMGameRoomInfo.Message: {message}");
        InitOrRefreshRoomSeatUserDatas();
        // The flag is set after this check, so the first message only fills the records. For that
        // one the loading node creates and refreshes the seats itself; later messages refresh them
        // here.
        if (IsGameRoomReady)
            generalRoomMdu.CtrlGroup.SeatCtrl.RefreshSeat();
        IsGameRoomReady = true;
    }

    public void InitOrRefreshRoomSeatUserDatas()
    {
        if (IMGameRoomInfoMsg?.PanoramicInfo is not { } room || UsedTopicTemplate?.Seats is not { } seats)
            return;
        // Goes by the template's seats and not by the players, so a player on a seat the template
        // doesn't have is left out.
        foreach (var item in seats.PlayerSeats)
        {
            var seat = GetOrAddUserDataBySeatId(item.Seat);
            // Cleared before the search, so that a seat whose player is gone ends up free.
            seat.Clear();
            if (room.PlayerInfos.FirstOrDefault(p => p.PlayerSeat == item.Seat) is not { } player)
                continue;
            seat.IsRoomHost = player.PlayerUid == (room.RoomBaseInfo?.HostUid ?? "");
            seat.PlayerInfo.PlayerUid = player.PlayerUid;
            seat.SetPropData(player.StatusProp, player.PlacardProp);
            // Null if the message lists the player but not the user; the seat then counts as free,
            // although PlayerUid is set.
            seat.UserInfo = IMGameRoomInfoMsg.UserInfo.FirstOrDefault(u => u.Uid == player.PlayerUid);
        }
    }

    public void InitOrRefreshRoomUserDatas()
    {
        if (IMGameRoomInfoMsg?.PanoramicInfo == null)
            return;
        // A uid that comes twice keeps the last user, where Add would throw.
        foreach (var user in IMGameRoomInfoMsg.UserInfo)
            UserInfoDict[user.Uid] = user;
    }

    public void HandlePlayerEnterSeat(SeatUpdate.Message message)
    {
        var seat = GetOrAddUserDataBySeatId((uint)message.PlayerSeat);
        // Takes away the props of whoever sat here before; the message brings none for the
        // newcomer.
        seat.Clear();
        (seat.IsRoomHost, seat.UserInfo) = (message.PlayerRole == (int)EPlayerRole.HOST, message.UserInfo);
        seat.PlayerInfo.PlayerUid = message.UserInfo?.Uid ?? "";
    }

    /// <summary>
    /// A seat without a record is passed over, and none is made for it.
    /// </summary>
    public void HandlePlayerLeaveSeat(SeatUpdate.Message message) => SeatUserDataDict.GetValueOrDefault((uint)message.PlayerSeat)?.Clear();

    /// <summary>Two change places; a free place changes, too.</summary>
    public void HandlePlayerChangeSeat(SeatUpdate.Message message)
    {
        if (!SeatUserDataDict.TryGetValue((uint)message.PlayerSeatFrom, out var from))
            return;
        // A copy is needed because from is overwritten before to is filled. If Mia sits on 1 and 3
        // is free, 1 takes over the empty record and 3 gets Mia from the copy. With Tom on 3, he
        // ends up on 1.
        var mover = new SeatUserData(from.SeatNum).Replace(from);
        var to = SeatUserDataDict.GetValueOrDefault((uint)message.PlayerSeat);
        // Without a record for the target, to is null and the old seat simply becomes free.
        from.Replace(to);
        to?.Replace(mover);
    }

    /// <summary>
    /// The same number gives the same record until the dictionary is cleared, so callers may keep
    /// it.
    /// </summary>
    public SeatUserData GetOrAddUserDataBySeatId(uint seat)
    {
        if (!SeatUserDataDict.TryGetValue(seat, out var data))
            SeatUserDataDict.Add(seat, data = new(seat));
        return data;
    }

    /// <param name="seatNum">-1 for who has no seat.</param>
    public void UpdateRoomOwnerAvatarFrame(string uid, string assetId, out int seatNum)
    {
        seatNum = -1;
        // Nobody with that uid on a seat: seatNum stays -1 and nothing is changed.
        if (SeatUserDataDict.Values.FirstOrDefault(s => s.UserInfo?.Uid == uid) is not { } seat)
            return;
        (seat.UserInfo.AvatarFrame ??= new()).Id = assetId;
        seatNum = (int)seat.SeatNum;
    }

    public bool IsRoomOwner(string uid) => uid == RoomHostUid;

    public string GetAssetIdByKey(string key) => Asset(key)?.AssetId;

    /// <summary>
    /// Null for an unknown key or before the configuration has come. An empty path is looked up by
    /// the asset's id, as when the downloads are collected.
    /// </summary>
    public string GetAssetPathByKey(string key) =>
        Asset(key) is { } asset ? asset.AssetPath != "" ? asset.AssetPath : AssetUtility.LoadAssetItemResourcePath(asset.AssetId) : null;

    GameAssetInfo Asset(string key) => APIGameResourcesConfigData?.GameAssetInfos.FirstOrDefault(a => a.AssetKey == key);

    public TopicTemplateScene GetConfigByTemplateId(int id) => APIGameResourcesConfigData?.TopicTemplateScenes.FirstOrDefault(s => s.TopicTemplateId == id);

    /// <summary>A room with four people, without any server.</summary>
    public void InitMock()
    {
        // Set directly, so UsedTopicTemplate finds it filled and asks neither the room nor the
        // configuration.
        usedTopicTemplate = new() { Seats = new() { LengthTotal = 19, WidthTotal = 24 } };
        foreach (var (seat, size, x, y, uid, name) in new[] { (0u, 3u, 1, 2, "113", "Robin"), (1u, 4u, 5, 3, "223", "Mia"), (2u, 5u, 10, 3, "333", "Tom"), (3u, 10u, 6, 11, "101", "Lea") })
        {
            MicrophoneSeatDatas.Add(new() { Seat = seat, Length = size, Width = size, X = x, Y = y });
            // The dictionary and MicrophoneUserDatas share this one record, so a change through
            // either shows in both.
            var data = GetOrAddUserDataBySeatId(seat);
            data.UserInfo = new() { Uid = uid, NickName = name };
            data.PlayerInfo.PlayerUid = uid;
            MicrophoneUserDatas.Add(data);
        }
        usedTopicTemplate.Seats.PlayerSeats.AddRange(MicrophoneSeatDatas);
    }

    /// <summary>How the place in use looks; null when nothing is known of it.</summary>
    public TopicTemplateScene UsedScene => GetConfigByTemplateId(UsedTopicTemplate?.TopicTemplateId ?? 0);
}
